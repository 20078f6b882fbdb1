/*
 * Drives the console pages in a browser, as an operator would, and checks what they show, ask for
 * and save. A test starts either a whole box with `testbox`, where settings and stored data
 * matter, or just a page server with `seitenServer`, whose routes it can fill itself. `neueSeite`
 * then opens a page and may hand out `fehler`, a list that has to be empty at the end. Listeners,
 * routes and clocks are set before the step they are to catch, since the page starts its requests
 * right away.
 */
import assert from 'node:assert/strict';
import { once } from 'node:events';
import { after, test } from 'node:test';
import { WebSocket } from 'ws';
import { bis } from '../../test/bis.ts';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { gesagt, neueSeite, ohneSpeicher, seitenServer } from '../../test/browser.ts';
import { prozessHoeren } from '../kern/prozess.ts';

/**
 * Shared by the tests that need the console pages but no special names or kiosk.
 */
const OFFEN = { settings: { boxNurFotobox: false, werbeseitenAufBox: true } };

test('the QR page starts with the address for instant pictures and asks once for quick typing', async () => {
  const b = await testbox(OFFEN);
  const { seite, fehler } = await neueSeite();
  const gefragt: string[] = [];
  seite.on('request', (r) => {
    const { pathname, searchParams } = new URL(r.url());
    if (pathname === '/api/qr') gefragt.push(searchParams.get('data') ?? '');
  });
  // Has to come before the page loads, so that the page's timers run on this clock and can be
  // pushed forward below.
  await seite.clock.install();
  await seite.goto(`${b.basis}/box.html`);
  await seite.waitForSelector('#qrZiele [aria-pressed="true"]');
  const { urls, base } = (await b.fragen('GET', '/api/info')).antwort;
  assert.equal(await seite.inputValue('#qrText'), urls.cam);
  // `decode` rejects for a broken picture, so this proves that the box delivered a readable image
  // and not just an answer.
  assert.ok(
    await seite.$eval('#qrBild', (bild) => (bild as HTMLImageElement).decode().then(() => true)),
  );

  await seite.getByRole('button', { name: 'Galerie' }).click();
  // Waits until the gallery was asked for. Typing straight after the click could otherwise
  // overtake it, and the list below would lack an entry.
  await bis(() => gefragt.includes(urls.gallery));
  // Sends three input events in one go, with no pause in which the page could ask. The last text
  // ends in a space that must be gone from the line and the request.
  await seite.$eval('#qrText', (feld) => {
    for (const text of ['T', 'Ti', 'Tisch 7 ']) {
      (feld as HTMLInputElement).value = text;
      feld.dispatchEvent(new Event('input'));
    }
  });
  await seite.waitForFunction(() => document.querySelector('#qrZeile')?.textContent === 'Tisch 7');
  await bis(() => gefragt.includes('Tisch 7'));
  // The exact list shows that "T" and "Ti" were never asked for.
  assert.deepEqual(gefragt, [urls.cam, urls.gallery, 'Tisch 7']);
  // Typed text is none of the ready-made targets, so no button stays pressed.
  assert.equal(await seite.locator('#qrZiele [aria-pressed="true"]').count(), 0);
  // Whoever types and then takes a ready-made target has taken it.
  await seite.fill('#qrText', 'Tisch 8');
  await seite.getByRole('button', { name: 'Gästebuch' }).click();
  // Gives a delayed reaction to the typing time to fire. If the click had not overruled it, "Tisch
  // 8" would win and the button would be released.
  await seite.clock.runFor(250);
  assert.equal(await seite.textContent('#qrZiele [aria-pressed="true"]'), 'Gästebuch');
  await seite.fill('#qrText', '');
  await seite.waitForFunction(
    (basis) => document.querySelector('#qrZeile')?.textContent === basis,
    base,
  );

  // Set only now, so the pictures so far came from the box and just the saving fails.
  await seite.route('**/api/qr*', (r) => r.fulfill({ status: 500 }));
  await seite.getByRole('button', { name: 'Als Bild sichern' }).click();
  await seite.getByText('Sichern ging nicht').waitFor();
  assert.deepEqual(fehler, []);
});

test('the map knocks on every page once and names those that do not answer', async () => {
  const gefragt: string[] = [];
  // HEAD requests are counted and answered here; everything else goes on to the page server.
  const basis = await seitenServer((app) => {
    app.use((anfrage, antwort, weiter) => {
      if (anfrage.method !== 'HEAD') return weiter();
      gefragt.push(anfrage.path);
      antwort.sendStatus(anfrage.path === '/mosaic.html' ? 404 : 200);
    });
  });
  const { seite } = await neueSeite();
  await seite.goto(`${basis}/portal.html`);
  await seite.getByText('1 von 32 Zielen nicht erreichbar: /mosaic.html').waitFor();
  // As many different paths as requests: no page was asked twice, although several links may lead
  // to it, as the three to `/mosaic.html` show.
  assert.deepEqual([gefragt.length, new Set(gefragt).size], [32, 32]);
  assert.equal(await seite.locator('a.tot[href="/mosaic.html"]').count(), 3);
  // The same count without the address: no link to another page was marked by mistake.
  assert.equal(await seite.locator('a.tot').count(), 3);
  // Focus instead of a click, because the arrow key acts on the focused tab.
  await seite.getByRole('tab', { name: 'Der rote Faden · 12' }).focus();
  await seite.keyboard.press('ArrowRight');
  await seite.getByRole('tab', { name: 'Alle Seiten · 31', selected: true }).waitFor();
  assert.equal(await seite.locator('#welten').isVisible(), true);
});

test('retired addresses lead on', async () => {
  // Only the new addresses are answered here. The old pages come from the page server and have to
  // lead on by themselves.
  const basis = await seitenServer((app) => {
    app.get(['/vermietseite.html', '/willkommen-editor.html'], (_, r) => void r.send('<p>Neu'));
  });
  const { seite } = await neueSeite();
  // Query and hash must both survive this move, while the next one drops its query and leaves the
  // section to open in the session storage.
  await seite.goto(`${basis}/book.html?paket=2#datum`);
  await seite.waitForURL(`${basis}/vermietseite.html?paket=2#datum`);
  await seite.goto(`${basis}/oberflaechen-editor.html?x=1`);
  await seite.waitForURL(`${basis}/willkommen-editor.html`);
  assert.equal(await seite.evaluate(() => sessionStorage.getItem('vl-we-bereich')), 'ablauf');
});

test('the modules console steers what runs, and saves only what was switched', async () => {
  const b = await testbox(OFFEN);
  const { seite, fehler } = await neueSeite();
  // Plays the photo wall, so that the console has one running device to count and to reload.
  const wand = new WebSocket(`${b.basis.replace('http', 'ws')}/ws?role=mosaic`);
  // Fulfilled by the first reload message. It listens before the connection is open, so no message
  // can slip by.
  const neuLaden = new Promise((da) => {
    wand.on('message', (text) => JSON.parse(String(text)).action === 'reload' && da(true));
  });
  await once(wand, 'open');
  // The settings fail to load at first. The page must then offer another try and show no switch,
  // rather than guess its position.
  await seite.route('**/api/settings?geraet=1', (r) => r.abort());
  await seite.goto(`${b.basis}/modul-konsole.html#gallery`);
  const schalter = (name: string) => seite.getByRole('switch', { name });
  const nochmal = seite.getByRole('button', { name: 'Nochmal versuchen' });
  await nochmal.waitFor();
  assert.equal(await schalter('Galerie zeigen').count(), 0, 'nobody knows how it is set');
  await seite.unroute('**/api/settings?geraet=1');
  await nochmal.click();
  await schalter('Galerie zeigen').waitFor();
  // Meanwhile somebody else changes another right.
  await b.fragen('PUT', '/api/settings', { offer: { guestUpload: false } });
  await schalter('Galerie zeigen').click();
  await seite.getByText('Gespeichert ✓').waitFor();
  // `gallery` was switched on the page, `guestUpload` by the other side, and `qr` by nobody. Had
  // the page sent everything it loaded, it would have overwritten the other change.
  const { gallery, guestUpload, qr } = b.settings.offer;
  assert.deepEqual([gallery, guestUpload, qr], [false, false, true]);
  // After saving, the page also shows what the other side changed.
  assert.equal(await schalter('Gäste-Upload vom Handy').getAttribute('aria-checked'), 'false');

  // From here on saving is refused, and the message has to carry the reason from the answer.
  await seite.route('**/api/settings', (r) =>
    r.fulfill({ status: 409, json: { error: 'Gerade nicht.' } }),
  );
  await schalter('QR-Code').click();
  await gesagt(seite, 'Nicht gespeichert: Gerade nicht.');

  await seite.getByRole('button', { name: /^Foto-Wand/ }).click();
  await seite.getByText('offen auf 1 Gerät').waitFor();
  await seite.getByRole('button', { name: 'Wand neu laden' }).click();
  assert.ok(await neuLaden);
  wand.close();
  assert.equal(new URL(seite.url()).hash, '#photowall');
  assert.deepEqual(fehler, []);
});

test('a control gives only what its limits allow, and keeps a choice that is gone', async () => {
  const { seite } = await neueSeite();
  await seite.goto(`${await seitenServer()}/muster/bausteine.html`);
  const kontingent = seite.getByLabel('Kontingent');
  // Pairs of typed and resulting value: 0 is raised to 1, 99999 lowered to 2000, and 12.4 becomes
  // 12. The empty input falls back to the value before it, so the last pair depends on the third.
  for (const [getippt, wird] of [
    ['0', '1'],
    ['99999', '2000'],
    ['12.4', '12'],
    ['', '12'],
  ] as const) {
    await kontingent.fill(getippt);
    // The correction is expected on leaving the field, not while typing.
    await kontingent.blur();
    assert.equal(await kontingent.inputValue(), wird, getippt);
  }
  const drucker = seite.getByLabel('Zweiter Drucker');
  const gewaehlt = () => drucker.locator('option:checked').textContent();
  // The saved printer is missing from the choices but must stay visible and selected until another
  // is taken.
  assert.equal(await gewaehlt(), 'Kodak 605 (nicht mehr da)');
  await drucker.selectOption('DNP DS620');
  assert.equal(await gewaehlt(), 'DNP DS620');
});

test('on an upright tablet, long names leave everything its place', async () => {
  const name = 'Hochzeit von Anna-Katharina & Maximilian von Hohenstein-Waldburg';
  const b = await testbox({
    settings: { boxNurFotobox: false, werbeseitenAufBox: true, eventName: name, brandName: name },
  });
  // One after the other, which fills the list with twelve entries that all bear the long name.
  for (let i = 0; i < 12; i++) await b.fragen('POST', '/api/einwegkameras', { name });
  const { seite, fehler } = await neueSeite({ viewport: { width: 820, height: 1180 } });
  const breite = async (was: string) => (await seite.locator(was).boundingBox())?.width ?? 0;

  await seite.goto(`${b.basis}/cockpit.html`);
  await seite.locator('.md-glocke').click();
  const tafel = await seite.locator('.md-tafel').boundingBox();
  // The menu starts at the left edge, so its width is also the least x at which the panel may
  // begin.
  assert.ok(tafel!.x >= (await breite('#vlNav')), 'the hints lie beside the menu');
  assert.ok((await breite('.lage-worte')) > 300, 'what comes next has room for its words');

  await seite.goto(`${b.basis}/einwegkamera-konsole.html`);
  const kameras = seite.locator('#kameras > nav > button');
  await kameras.last().waitFor();
  // A button whose content is taller than itself cuts off its name; the texts are collected so
  // that a failure tells which.
  const zuHoch = await kameras.evaluateAll((alle) =>
    alle.filter((knopf) => knopf.scrollHeight > knopf.clientHeight).map((k) => k.textContent),
  );
  assert.deepEqual(zuHoch, []);

  await seite.goto(`${b.basis}/betreiber-konsole.html`);
  await seite.locator('.stufe').last().waitFor();
  // The width of the viewport: anything more would mean that the page scrolls sideways.
  assert.equal(await seite.evaluate(() => document.documentElement.scrollWidth), 820);

  await seite.goto(`${b.basis}/auftraege.html`);
  await seite.locator('.md-glocke').waitFor();
  const titel = seite.locator('.kopf > .titel');
  assert.ok(await titel.evaluate((t) => t.scrollWidth <= t.clientWidth), 'the title is whole');
  assert.deepEqual(fehler, []);
});

test('a phone without the key of the box is asked for it, and goes on where it was, also in a browser that keeps nothing', async () => {
  const b = await testbox(OFFEN);
  await b.fragen('POST', '/api/galerie-projekte', { titel: 'Ein Fest' });
  // Page, a selector for content that appears only once the key was accepted, and for some pages
  // the button that brings up the question.
  const seiten = [
    ['galerie-editor', '#titel'],
    ['analytics', '#zahlen b'],
    ['lizenz-verwaltung', '#support'],
    ['druck-vorlagen', '.karte'],
    ['modul-konsole', '.karte'],
    ['willkommen-editor', 'main', 'Speichern'],
    ['gruesse', '#gruesse .zahlen', 'Ich bin das Fotobox-Team'],
  ] as const;
  for (const [name, inhalt, knopf] of seiten) {
    // A new page for each round, with headers as from outside the box, so that no key entered
    // earlier can answer the question.
    const { seite, fehler } = await neueSeite({ extraHTTPHeaders: VON_AUSSEN });
    await ohneSpeicher(seite);
    await seite.goto(`${b.basis}/${name}.html`);
    if (knopf) await seite.getByRole('button', { name: knopf, exact: true }).first().click();
    const frage = seite.getByRole('dialog', { name: 'Gerätekennung' });
    await frage.getByRole('textbox').fill('VELMARIS-0');
    await seite.keyboard.press('Enter');
    await frage.getByText('Diese Kennung passt nicht').waitFor();
    // Lower case on purpose: the key has to be accepted however it is typed. The wrong one before
    // it must leave the dialog open for a second try.
    await frage.getByRole('textbox').fill(b.zugang.license.key.toLowerCase());
    await seite.keyboard.press('Enter');
    await seite.locator(inhalt).first().waitFor();
    // The question must not come back once the content is there.
    assert.equal(await frage.count(), 0, name);
    assert.deepEqual(fehler, [], name);
    await seite.context().close();
  }
});

test("what opens beside a page lies over it in the kiosk's only window, and leads back", async () => {
  // Registers a listener that does nothing, and hands what comes back to `after` for cleaning up.
  after(prozessHoeren('velmaris-neustart', () => {}));
  const b = await testbox({ settings: { eingerichtet: true, kiosk: { enabled: true } } });
  const { seite, fehler } = await neueSeite();
  const neue: string[] = [];
  // Reports new tabs and windows. It is set after the test's own page was opened, so the list
  // stays empty unless something leaves the only window.
  seite.context().on('page', (p) => neue.push(p.url()));
  const zurueck = seite.getByRole('button', { name: '← Zurück' });
  await seite.goto(`${b.basis}/box.html`);
  await seite.locator('.md-suchknopf').waitFor();
  await seite.getByRole('link', { name: 'Gästebuch' }).click();
  const buch = seite.frameLocator('.vl-einfenster > iframe');
  await buch.getByRole('button', { name: 'Eintragen' }).waitFor();
  await zurueck.click();
  // The button has to leave the document, not just be hidden, before the next step looks for it
  // again.
  await zurueck.waitFor({ state: 'detached' });

  // The wait begins before the page is opened, because the answer might otherwise arrive unseen.
  // Only when it is complete does the test click.
  const modus = seite.waitForResponse('**/api/box-modus');
  await seite.goto(`${b.basis}/einstellungen.html#editor`);
  await (await modus).finished();
  await seite.getByRole('button', { name: 'Im Editor öffnen' }).first().click();
  await zurueck.click();
  await zurueck.waitFor({ state: 'detached' });

  await seite.goto(`${b.basis}/im-konto.html`);
  await seite.locator('.md-suchknopf').waitFor();
  // An address outside the box is shown as text in a dialog instead of being opened.
  await seite.getByRole('link', { name: 'Im Konto öffnen', exact: true }).click();
  await seite
    .getByRole('dialog')
    .getByText(/^https:/)
    .waitFor();
  assert.deepEqual([neue, fehler], [[], []]);
});
