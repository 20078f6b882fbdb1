/*
 * Checks the frame that the cockpit script builds around a page: menu, heading, window title,
 * drawer and the aids beside them. Some tests use a real test box, others small servers that
 * answer just what the case needs, such as the account platform or an older page. They wait until
 * the menu is no longer busy and then read the finished page. The last two go through the sample
 * page of the building blocks and measure overflow, contrast, names and touch height.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import { schwacheTexte } from '../../test/kontrast.ts';

const PC = { viewport: { width: 1440, height: 900 } };
const HANDY = { viewport: { width: 390, height: 844 } };

/**
 * Builds a page that asks for the frame itself. The title "Seite" passed in differs from the
 * document's own title, so a test can tell which of the two was used. What is passed as the second
 * argument stands before the body and so can load scripts ahead of the frame.
 */
const seiteMit = (koerper: string, vorspann = '') =>
  `<!doctype html><title>Eigener Titel</title><link rel="stylesheet" href="/ui/layout.css">
  ${vorspann}<body>${koerper}
  <script type="module">import '/ui/huelle.js'; window.HuelleCockpit?.({ titel: 'Seite' });</script>`;

/** The platform that hosts the account: it knows no box mode. */
const konto = seitenServer((app) => {
  app.get('/api/konto', (_, r) => void r.json({ angemeldet: true, name: 'Fotobox Schmidt' }));
  // Both addresses serve the same content, so any difference in heading or menu comes from the
  // address.
  app.get(['/konto.html', '/layout-editor.html'], (_, r) => void r.send(seiteMit('<p>Inhalt')));
  // This page does not call the frame; it brings just the older script and attributes on its body.
  app.get('/alt.html', (_, r) => {
    r.send(`<!doctype html><title>Auswertung — velmaris</title><script src="/vl/vl.js"></script>
      <body class="vl" data-vl-schale="cockpit"><h2>Eins</h2><p>Zwei</p>`);
  });
});

/**
 * The menu carries aria-busy while it is being built. Tests wait for it as attached and not as
 * visible, because on a narrow screen it can be a closed drawer.
 */
const bereit = '#vlNav:not([aria-busy])';

test('at the box: its own menu, named by the menu, with the pages that moved to the account', async () => {
  const b = await testbox({ settings: { boxNurFotobox: true } });
  const { seite, fehler } = await neueSeite(PC);
  // Failed requests go into the same list as the page's errors, so the check at the end covers
  // both.
  seite.on('response', (r) => void (r.status() >= 400 && fehler.push(`${r.status()} ${r.url()}`)));
  await seite.goto(`${b.basis}/im-konto.html?seite=/auftraege.html`);
  await seite.waitForSelector(bereit, { state: 'attached' });
  assert.equal(await seite.title(), 'Cockpit — velmaris');
  assert.equal(await seite.textContent('.kopf > .titel'), 'Cockpit');
  await seite.getByText('Aufträge & Kunden ist im Konto', { exact: true }).waitFor();
  // The link into the account must end in the page that was asked for in the address.
  assert.match((await seite.getAttribute('#konto', 'href')) ?? '', /\/auftraege\.html$/);
  await seite.waitForSelector('.pille--warnung');

  const { imKonto } = (await b.fragen('GET', '/api/box-modus')).antwort;
  // First the rows whose link leads to the notice page, then every row of the menu. Filtering the
  // second list by the paths that the box names keeps the menu's order, so the lists match just
  // when exactly those rows are redirected.
  const umgeleitet = await seite.$$eval('#vlNav [data-pfad]', (zeilen) =>
    zeilen
      .filter((z) => z.getAttribute('href')?.startsWith('/im-konto.html?seite='))
      .map((z) => z.getAttribute('data-pfad')),
  );
  const pfade = imKonto.map((e: { pfad: string }) => e.pfad);
  const erwartet = await seite.$$eval('#vlNav [data-pfad]', (zeilen) =>
    zeilen.map((z) => z.getAttribute('data-pfad') ?? ''),
  );
  assert.deepEqual(
    umgeleitet,
    erwartet.filter((p) => pfade.includes(p)),
  );
  assert.deepEqual(fehler, []);
});

test('in the account: what is still open is left out, and parts of a page have rows of their own', async () => {
  const basis = await konto;
  const { seite } = await neueSeite(PC);
  // Address, heading and window title. An unknown part after "#" falls back to the overview, while
  // the editor page keeps the heading it passed in and its own window title.
  const faelle = [
    ['/konto.html', 'Übersicht', 'Übersicht — velmaris'],
    ['/konto.html#vermietung', 'Vermietung', 'Vermietung — velmaris'],
    ['/konto.html#gibt-es-nicht', 'Übersicht', 'Übersicht — velmaris'],
    ['/layout-editor.html', 'Seite', 'Eigener Titel'],
  ] as const;
  for (const [adresse, titel, fenster] of faelle) {
    // Going from one "#" part to another would not load the page again, so an empty page comes in
    // between.
    await seite.goto('about:blank');
    await seite.goto(basis + adresse);
    await seite.waitForSelector(bereit, { state: 'attached' });
    assert.equal(await seite.textContent('.kopf > .titel'), titel, adresse);
    assert.equal(await seite.title(), fenster, adresse);
  }
  // The name comes from the account's answer and may arrive after the menu is ready, hence a wait
  // of its own.
  await seite.waitForFunction(
    () => document.querySelector('#vlNav .konto')?.textContent === 'Fotobox Schmidt',
  );
  const namen = await seite.$$eval('#vlNav [data-name]', (z) => z.map((e) => e.textContent));
  assert.ok(namen.includes('Gastoberfläche') && !namen.includes('Druck-Editor'));
});

test('an open group is remembered for its view', async () => {
  const b = await testbox();
  const { seite } = await neueSeite(PC);
  await seite.goto(`${b.basis}/cockpit.html`);
  // Opens the group, then reloads, so that what is open afterwards can come only from storage.
  await seite.getByRole('button', { name: 'Gestalten' }).click();
  await seite.reload();
  const offen = () =>
    seite.$$eval('#vlNav [aria-expanded="true"]', (k) => k.map((e) => e.textContent));
  await seite.waitForSelector(bereit, { state: 'attached' });
  assert.deepEqual(await offen(), ['Gestalten']);
  // The key begins with the view, so a group of the same name in another view has a state of its
  // own.
  assert.equal(
    await seite.evaluate(() => localStorage.getItem('vl-nav-offen')),
    '{"box:Gestalten":true}',
  );
});

test('on a phone the menu is a drawer that takes the focus and gives it back', async () => {
  const b = await testbox();
  const { seite } = await neueSeite(HANDY);
  await seite.goto(`${b.basis}/im-konto.html`);
  await seite.waitForSelector(bereit, { state: 'attached' });
  const burger = seite.locator('.md-burger');
  const imFokus = () => seite.evaluate(() => document.activeElement?.textContent);
  await burger.click();
  // Opening the drawer moves the focus to its entry "Cockpit"; Escape below must bring it back to
  // the button.
  assert.equal(await imFokus(), 'Cockpit');
  await seite.keyboard.press('Escape');
  assert.equal(await burger.getAttribute('aria-expanded'), 'false');
  assert.ok(await burger.evaluate((e) => e === document.activeElement));
  await burger.click();
  // At 761 px the menu no longer needs a drawer. One left open has to close by itself, since the
  // button that would close it is gone.
  await seite.setViewportSize({ width: 761, height: 844 });
  await seite.waitForFunction(() => !document.body.classList.contains('nav-offen'));
  assert.equal(await burger.isVisible(), false);

  // Measured at the new width; hidden elements are skipped because they have no height to judge.
  const zuKlein = await seite.$$eval(
    '.nav a, .nav button, .kopf a, .kopf button, .fuss a',
    (alle) =>
      alle.filter((e) => e.checkVisibility() && e.getBoundingClientRect().height < 44).length,
  );
  assert.equal(zuKlein, 0);
});

test('an aid that the page has brought along is offered too, a missing one is not', async () => {
  const basis = await seitenServer((app) => {
    // One aid is brought along by the page as a small script, the other answers 404. An empty
    // object is enough for the first to count as present.
    app.get('/api/box-modus', (_, r) => void r.json({}));
    app.get('/ui/problem.js', (_, r) => void r.type('js').send('window.VLProblem = {}'));
    app.get('/ui/mitdenken.js', (_, r) => void r.sendStatus(404));
    app.get('/seite', (_, r) => {
      r.send(seiteMit('<p>Inhalt', '<script type="module" src="/ui/problem.js"></script>'));
    });
  });
  const { seite } = await neueSeite(PC);
  await seite.goto(`${basis}/seite`);
  await seite.getByTitle('Problem melden').waitFor();
  // isVisible does not wait, so it is asked after the other button has appeared.
  assert.equal(await seite.locator('.md-suchknopf').isVisible(), false);
});

test('an older page is taken into the frame with all its content', async () => {
  const { seite } = await neueSeite(PC);
  await seite.goto(`${await konto}/alt.html`);
  // The selector demands that heading and paragraph are still neighbours inside the frame, so
  // nothing was lost or reordered on the way.
  await seite.waitForSelector('main.arbeitsbereich > .innen > h2 + p');
  // The heading is the document title without the part after the dash.
  assert.equal(await seite.textContent('.kopf > .titel'), 'Auswertung');
  // The page links no stylesheet itself; the frame must add it, and once only.
  assert.equal(await seite.locator('link[href="/ui/layout.css"]').count(), 1);
});

test('the menu of a public web page opens, and closes where it is no longer needed', async () => {
  const basis = await seitenServer((app) => {
    app.get('/web', (_, r) => {
      r.send(`<!doctype html><body class="welt-a"><header class="seitenkopf">
        <button class="kopf-burger">☰</button></header>
        <script type="module">import '/ui/huelle.js'; HuelleWebsite();</script>`);
    });
  });
  const { seite } = await neueSeite(HANDY);
  await seite.goto(`${basis}/web`);
  const burger = seite.locator('.kopf-burger');
  await burger.click();
  assert.deepEqual(
    [await burger.textContent(), await burger.getAttribute('aria-expanded')],
    ['✕', 'true'],
  );
  // Widening the window has to reset the button as well, or it would still show the cross of a
  // menu that has closed.
  await seite.setViewportSize({ width: 1120, height: 800 });
  await seite.waitForFunction(() => document.querySelector('.kopf-burger')?.textContent === '☰');
});

test('the longest words stay inside their card and the page', async () => {
  const basis = await seitenServer((app) => {
    app.get('/api/box-modus', (_, r) => void r.json({}));
  });
  // A phone, and the width at which the menu has just stopped being a drawer.
  for (const width of [390, 761]) {
    const { seite } = await neueSeite({ viewport: { width, height: 800 } });
    await seite.goto(`${basis}/muster/bausteine.html`);
    await seite.waitForSelector(bereit, { state: 'attached' });
    // Texts of several lines leave the icon before them its width.
    await seite.getByRole('tab', { name: 'Melden' }).click();
    // An icon counts as squeezed when it is more than 1 px narrower than high: at 24 px height, 22
    // px is reported and 23.5 px is not.
    const gequetscht = await seite.$$eval('.hinweis .ic', (alle) =>
      alle.map((e) => e.getBoundingClientRect()).filter((k) => k.width < k.height - 1),
    );
    assert.deepEqual(gequetscht, [], `${width} px`);
    await seite.getByRole('tab', { name: 'Bedienen' }).click();
    // Puts a word that cannot break at a space into heading, row, choice, empty notice and dialog,
    // then looks for elements that stick out of the nearest container. With a container ending at
    // 374 px, an element ending at 375 px passes and one at 376 px is reported. Content of tables
    // is left out.
    const hinaus = await seite.evaluate(() => {
      const lang = 'Donaudampfschifffahrtsgesellschaftskapitänsverabschiedungsfeier im Schloss';
      const { zeile, zustand, leer, wahl, el, standSetzen } = window.VLKonsole;
      document.querySelector('.kopf > .titel')?.replaceChildren(lang);
      document.querySelector('.md-aktionen')?.append(el('a', 'knopf', 'Vermietseite öffnen'));
      standSetzen('fehler', 'Nicht gespeichert');
      document.querySelector('#schalter')?.append(
        zeile(lang, lang, [zustand('warn', lang), el('button', 'knopf', lang)]),
        wahl([[1, lang]], 1, () => {}),
        leer(lang, lang, '#', lang),
      );
      // The dialog stays open to be measured, so its answer must not be awaited.
      void window.vlDialog.wahl({ titel: lang, text: lang, optionen: [{ wert: 1, text: lang }] });
      const rechts = (e: Element) => e.getBoundingClientRect().right;
      return [...document.querySelectorAll('.kopf *, .karte *, dialog *')]
        .filter((e) => e.checkVisibility() && !e.closest('.tabelle'))
        .filter((e) => rechts(e) > rechts(e.closest('.kopf, .karte, dialog') ?? e) + 1)
        .map((e) => e.outerHTML.slice(0, 80));
    });
    assert.deepEqual(hinaus, [], `${width} px`);
  }
});

test('every text of the kit can be read, and every control can be hit and has a name', async () => {
  const b = await testbox();
  const { seite, fehler } = await neueSeite(PC);
  await seite.goto(`${b.basis}/muster/bausteine.html`);
  await seite.waitForSelector('.pille-wort');
  // all() does not wait for elements, so the tabs must exist by now; the wait before it sees to
  // that.
  for (const reiter of await seite.getByRole('tab').all()) {
    await reiter.click();
    const schwach = await schwacheTexte(seite);
    assert.deepEqual(schwach, [], (await reiter.textContent()) ?? '');
    // Lists visible controls without a name or lower than 44 px. A name is the aria-label, the
    // text or a surrounding label, in that order, and an empty aria-label falls through to the
    // next.
    const maengel = await seite.$$eval('button, .knopf, select, textarea, input', (alle) =>
      alle
        .filter((e) => e.checkVisibility() && !e.matches('[type="checkbox"], [type="radio"]'))
        .filter((e) => {
          const name = e.getAttribute('aria-label') || e.textContent?.trim() || e.closest('label');
          return !name || e.getBoundingClientRect().height < 44;
        })
        .map((e) => e.outerHTML.slice(0, 80)),
    );
    assert.deepEqual(maengel, []);
  }
  assert.deepEqual(fehler, []);
});
