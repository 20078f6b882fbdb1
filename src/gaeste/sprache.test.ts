/*
 * Checks the two languages of the guests' pages from several sides. A small server of its own
 * serves a page with one element of each data-i18n kind, for the language choice and the
 * operator's texts, while a test box serves the real pages. alleTexte() collects what stands in a
 * page, and the tests search it for German leftovers or for sentences that a script wrote a second
 * time. Two tests need no browser: one runs the build's word entry in a child process, the other
 * compares the English dictionary with the sources. Paths such as src are relative, so the tests
 * have to run from the project's root.
 */
import assert from 'node:assert/strict';
import { execFileSync } from 'node:child_process';
import { readdirSync, readFileSync } from 'node:fs';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { testbox } from '../../test/box.ts';
import { neueSeite, seitenServer, uhrAnhalten } from '../../test/browser.ts';
import type {} from './public/sprache.ts';
import { SAETZE } from './seite/englisch.ts';

const server = seitenServer((app) => {
  app.get('/seite', (req, r) => {
    r.send(`<!doctype html><body>
      <button id="a" data-i18n="join.send"><i>x</i> Ab</button>
      <p id="b" data-i18n-html="gb.title_html"></p>
      <input id="c" data-i18n-ph="gb.name_ph">
      ${req.query.eigen ? '<script>VL_SPRACHWAHL_EIGEN = true</script>' : ''}
      <script type="module" src="/sprache.js"></script>`);
  });
});

test('the guest chooses the language, and the device remembers it', async () => {
  const { seite } = await neueSeite({ viewport: { width: 390, height: 844 } });
  const adresse = `${await server}/seite`;
  // Reads the three kinds of translated places, text, markup and placeholder, together with the
  // language that the document declares.
  const texte = () =>
    seite.evaluate(() => [
      document.querySelector('#a')?.innerHTML,
      document.querySelector('#b')?.innerHTML,
      document.querySelector('#c')?.getAttribute('placeholder'),
      document.documentElement.lang,
    ]);
  const deutsch = ['🚀 Ab an die Wand!', 'Das <em>Gästebuch</em>', 'Dein Name (optional)', 'de'];
  const englisch = ['🚀 Send to the wall!', 'The <em>Guestbook</em>', 'Your name (optional)', 'en'];

  // A language that the page does not have falls back to German.
  await seite.goto(`${adresse}?lang=fr`);
  assert.deepEqual(await texte(), deutsch);
  // An address with a language holds for this page only.
  await seite.goto(`${adresse}?lang=en`);
  assert.deepEqual(await texte(), englisch);
  await seite.goto(adresse);
  assert.deepEqual(await texte(), deutsch);

  // Unlike the address, a click on the choice is remembered: the next visit without a language
  // stays English.
  await seite.click('#velmarisLangBox >> text=EN');
  assert.deepEqual(await texte(), englisch);
  await seite.goto(adresse);
  assert.deepEqual(await texte(), englisch);
  assert.equal(await seite.textContent('#velmarisLangBox [aria-pressed="true"]'), 'EN');
  // The page's first line starts below the language choice.
  const [box, erste] = await Promise.all(
    ['#velmarisLangBox', '#a'].map((wahl) => seite.locator(wahl).boundingBox()),
  );
  assert.ok(box && erste && erste.y >= box.y + box.height);
});

/** Every text that stands in the page, also what shows only later. */
const alleTexte = (seite: Page) =>
  seite.evaluate(() => {
    const aus: string[] = [];
    const lauf = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    while (lauf.nextNode()) {
      const { parentElement, textContent } = lauf.currentNode;
      // Scripts and styles are no text for the guest, and the language choice names the languages
      // in any case. Text of nothing but white space comes out as an empty string.
      if (!parentElement?.closest('script, style, #velmarisLangBox')) aus.push(textContent!.trim());
    }
    return aus;
  });

test('a page that offers English has no German words left, and finds back', async () => {
  // These settings switch on features whose pages are visited below.
  const b = await testbox({
    settings: { boxNurFotobox: false, faceFinder: { enabled: true }, gruss: { an: true } },
  });
  const { status } = await b.fragen('POST', '/api/microsites', { title: 'Fest' });
  assert.equal(status, 200);
  const gaeste = ['cam', 'guestbook', 'voicebook', 'finder', 'join', 'share', 'gallery', 'gruss'];
  const weitere = ['einwegkamera', 'mein-abend', 'ki', 'slowmo', 'spin360'];
  for (const name of [...[...gaeste, ...weitere].map((seite) => `${seite}.html`), 'm/fest']) {
    const { fehler, seite } = await neueSeite({ viewport: { width: 390, height: 844 } });
    await seite.goto(`${b.basis}/${name}?lang=en`);
    await seite.waitForLoadState('networkidle');
    const texte = async () => (await alleTexte(seite)).join(' ');
    // Finds an umlaut, an ß or one of some frequent German words standing alone. It cannot prove
    // that a page is English, but a forgotten sentence nearly always holds one of them.
    const deutsch = /[äöüß]|\b(?:dein|deine|das|ein|und|oder|mit|nicht|wird|noch|zur|von|Bild)\b/i;
    assert.doesNotMatch(await texte(), deutsch, name);
    // Back in German, the same pattern has to match. That also shows that it would have found
    // something before, and that the page was not merely empty.
    await seite.click('#velmarisLangBox >> text=DE');
    assert.match(await texte(), deutsch, name);
    assert.deepEqual(fehler, []);
  }
});

test('who scans a print before its picture is stored can read that in English, too', async () => {
  const b = await testbox();
  const { seite } = await neueSeite();
  // The page asks again every few seconds by loading anew.
  await uhrAnhalten(seite);
  await seite.goto(`${b.basis}/b/frischerabzug?lang=en`);
  await seite.getByText('Your picture is almost here …').waitFor();
  await seite.getByText('To the gallery').waitFor();
});

test("the operator's texts win, also an empty one, and unknown keys show themselves", async () => {
  const { seite } = await neueSeite();
  // The eigen parameter makes the page set VL_SPRACHWAHL_EIGEN before the language script runs,
  // and the page then gets no language box, hence the false at the end of the result.
  await seite.goto(`${await server}/seite?eigen=1&lang=en`);
  const ergebnis = await seite.evaluate(() => {
    const { VelmarisI18n: layer } = window;
    // An empty text is a decision of the operator and must not fall back to the dictionary.
    // Setting null takes the operator's texts away again, so join.send returns to its English
    // words.
    layer.setEigene({ 'join.send': '', 'share.lead': 'Euer Bild' });
    const mit = [window.t('join.send'), window.t('share.lead'), window.t('gibt.es.nicht' as never)];
    layer.setEigene(null);
    return [...mit, window.t('join.send'), !!document.querySelector('#velmarisLangBox')];
  });
  assert.deepEqual(ergebnis, ['', 'Euer Bild', 'gibt.es.nicht', '🚀 Send to the wall!', false]);
});

test('the build writes the words of both dictionaries into the markup, and refuses a key of neither', () => {
  const eintragen = (quelle: string) => {
    // With -e there is no script path in argv, so the markup stands at index 1. The relative
    // import starts from the working directory, and a refusal is printed like a result, so that
    // both can be compared as text.
    const frage = `import('./werkzeug/worte.mjs').then(async ({ worteintrag }) => {
      const mitWorten = await worteintrag();
      try { console.log(mitWorten(process.argv[1], 'a.html')); } catch (e) { console.log(e.message); }
      process.exit();
    })`;
    return execFileSync(process.execPath, ['-e', frage, quelle], { encoding: 'utf8' }).trim();
  };
  const FAELLE = [
    ['<p data-i18n="share.lead"></p>', 'Dein Bild vom Event – speichern &amp; teilen!</p>'],
    ['<h1 data-i18n-html="gb.title_html"></h1>', '>Das <em>Gästebuch</em></h1>'],
    ['<input data-i18n-ph="gb.name_ph">', ' placeholder="Dein Name (optional)">'],
    ['<p data-i18n="buchen.abschnitt"></p>', '>Termin anfragen</p>'],
    ['<p data-i18n="gibt.es.nicht"></p>', 'no dictionary knows the words "gibt.es.nicht"'],
    ['<p data-i18n="share.lead">Dein Bild</p>', '"share.lead" belongs to an empty element'],
  ] as const;
  for (const [quelle, ende] of FAELLE) {
    const geworden = eintragen(quelle);
    // Only the end is compared, so a case does not depend on how the opening tag is written.
    assert.ok(geworden.endsWith(ende), geworden);
  }
});

test('every German sentence that has its English here is still said somewhere', () => {
  // Test files and englisch.ts itself are left out. The dictionary contains each of its sentences,
  // so with it in the text nothing could ever be missing.
  const gesagt = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((datei) => /(?<!\.test|englisch)\.(ts|html)$/.test(datei))
    .map((datei) => readFileSync(`src/${datei}`, 'utf8'))
    .join()
    .replaceAll('&amp;', '&')
    .replace(/\s+/g, ' ');
  // Line breaks and indentation were folded to single spaces above, so a sentence that is wrapped
  // in the markup is still found. What remains here is a translation without its German sentence.
  assert.deepEqual(
    Object.keys(SAETZE).filter((satz) => !gesagt.includes(satz)),
    [],
  );
});

test('no script says again what stands in the markup of its page', async () => {
  const b = await testbox({ settings: { gruss: { an: true } } });
  let geblieben = 0;
  // Text between two tags with at least three letters in a row. The white space before it is
  // caught separately, so that the mark can later be put directly in front of the first word.
  const WORT = />(\s*)([^<>]*\p{L}{3}[^<>]*)</gu;
  for (const datei of readdirSync('src/gaeste/public').filter((name) => name.endsWith('.html'))) {
    // Takes what follows the first such class in the source, up to the next one if there is
    // another. A page without it yields no words and is skipped.
    const [, quelle] = readFileSync(`src/gaeste/public/${datei}`, 'utf8').split('class="welt-c');
    const worte = new Set([...(quelle ?? '').matchAll(WORT)].map(([, , wort]) => wort!.trim()));
    if (worte.size === 0) continue;
    const { seite } = await neueSeite();
    await seite.route(`**/${datei}`, async (weg) => {
      // The page is fetched from the box and its known sentences get a ¤ in front. A sentence that
      // later appears without the mark was therefore written by a script, not by the markup.
      const response = await weg.fetch();
      const body = (await response.text()).replace(WORT, (ganz, davor: string, wort: string) =>
        worte.has(wort.trim()) ? `>${davor}¤${wort}<` : ganz,
      );
      await weg.fulfill({ response, body });
    });
    await seite.goto(`${b.basis}/${datei}`);
    await seite.waitForLoadState('networkidle');
    const texte = await alleTexte(seite);
    // Counts the marked sentences that survived. Without the check at the end, the test would also
    // pass if the marks never reached a page.
    geblieben += texte.filter((text) => text.startsWith('¤')).length;
    // The brand's name comes from the settings.
    const doppelt = texte.filter((text) => worte.has(text) && !/velmaris/i.test(text));
    assert.deepEqual(doppelt, [], datei);
    // Each page is opened in a context of its own, which is closed before the next one comes.
    await seite.context().close();
  }
  assert.ok(geblieben > 50);
});
