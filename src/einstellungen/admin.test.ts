/*
 * Drives the admin page in a browser against a box that each test starts for itself, and checks
 * that the page and the box agree. A test usually opens a panel through oeffnen, clicks and types
 * as an operator would, and then compares b.settings with what should have been saved. Changes by
 * somebody else come in through b.fragen, past the page. A click returns before the box has stored
 * anything, so a test first waits for the page's message and only then reads the settings.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';

/**
 * Compares as raw text, so a changed order of keys or a default written in would count as a change
 * too.
 */
const datei = (b: Testbox) => readFileSync(b.daten.pfad('config', 'settings.json'), 'utf8');
/**
 * Playwright otherwise matches any part of a name and ignores case: "Speichern" would also find
 * "Bildquelle speichern".
 */
const knopf = (seite: Page, name: string) => seite.getByRole('button', { name, exact: true });

/**
 * The headers in kopf go with every request of the page. The wait for the panel matters because
 * count() and all() in the tests do not wait by themselves.
 */
async function oeffnen(b: Testbox, panel: string, kopf?: Record<string, string>) {
  const { seite, fehler } = await neueSeite({ extraHTTPHeaders: kopf });
  await seite.goto(`${b.basis}/admin.html?panel=${panel}`);
  await seite.locator(`#panel-${panel}`).waitFor();
  return { seite, fehler };
}

test('whoever presses every button to save without a change changes nothing', async () => {
  const b = await testbox({
    settings: {
      mosaicMode: 'photomosaic',
      mosaicCols: 37,
      countdownStyle: 'ringe',
      printer: 'DNP DS620',
      anwesenheit: { zurueckS: 22 },
      survey: { questions: [{ id: 'q0', label: 'Menü?', type: 'choice', options: ['A', 'B'] }] },
    },
  });
  const { seite, fehler } = await oeffnen(b, 'event');
  // Read only once the page is open, so whatever the start of the box writes is not held against
  // the buttons.
  const vorher = datei(b);
  let gespeichert = 0;
  // Counting the accepted saves proves that the buttons did something; an unchanged file alone
  // would also follow from clicks that went nowhere.
  seite.on('response', (r) => {
    if (r.request().method() === 'PUT' && r.ok()) gespeichert++;
  });
  for (const bereich of ['Event', 'Aufnahme', 'Ausgabe', 'Marke & Layouts', 'Gerät']) {
    await seite.locator('#vlNav').getByRole('button', { name: bereich }).click();
    await knopf(seite, 'Alles').click();
    // Takes buttons that are direct children of a panel, or of a button row whose preceding
    // sibling is not the template editor. The text must be "Speichern" or end in "speichern" or
    // "pushen", in either case of letters.
    const speichern = seite
      .locator(':not(.vorlageneditor) + .knoepfe > .knopf, .panel > .knopf')
      .filter({ hasText: /^(Speichern|.* speichern|.* pushen)$/i });
    for (const einer of await speichern.all()) {
      // Sends the event straight to the element, without Playwright's checks for whether the
      // button is visible, still and uncovered.
      await einer.dispatchEvent('click');
      // One save at a time: the next click waits until nothing on the page is marked busy.
      await seite.waitForFunction(() => !document.querySelector('[aria-busy="true"]'));
    }
  }
  // The last answers may still be on their way.
  await bis(() => gespeichert > 15);
  assert.ok(datei(b) === vorher, 'the file is not what it was');
  assert.deepEqual(fehler, []);
});

test('two operators change the same card, and both changes hold', async () => {
  const b = await testbox();
  const { seite } = await oeffnen(b, 'event');
  await seite.getByLabel('Event-Name').fill('Anna & Ben');
  // This lands while the new name is typed but not yet saved. If the page sent back the whole card
  // as it had loaded it, tagline and countdown would fall back to their old values.
  await b.fragen('PUT', '/api/settings', { tagline: 'Schön, dass ihr da seid', countdown: 5 });
  await seite.getByLabel('Event-Name').press('Enter');
  await gesagt(seite, 'Live an alle Bildschirme gepusht');
  const { eventName, tagline, countdown } = b.settings;
  assert.deepEqual([eventName, tagline, countdown], ['Anna & Ben', 'Schön, dass ihr da seid', 5]);
  // The page shows what the box answered.
  assert.equal(await seite.getByLabel('Tagline').inputValue(), 'Schön, dass ihr da seid');

  await seite.locator('#vlNav').getByRole('button', { name: 'Ausgabe' }).click();
  await knopf(seite, 'Cloud-Upload').click();
  const wand = seite.locator('a', { hasText: 'Cloud-Wand' });
  await seite.getByLabel('Cloud-URL').fill('abc');
  // Half an address gives no link at all, rather than one that leads nowhere.
  assert.equal(await wand.getAttribute('href'), null);
  await seite.getByLabel('Cloud-URL').fill('https://wolke.invalid/api');
  await seite.getByLabel('Cloud-Schlüssel').fill('a b');
  // The link is put together from three fields: the address without its /api, the event name as
  // "anna-ben", and the key with its blank encoded as %20. Nothing has been saved at this point.
  await seite.locator('a[href="https://wolke.invalid/wall/anna-ben?key=a%20b"]').waitFor();

  await seite.locator('#vlNav').getByRole('button', { name: 'Aufnahme' }).click();
  await knopf(seite, 'Bildquelle').click();
  await seite.getByLabel('Adresse von digiCamControl').fill('kamera');
  await knopf(seite, 'Bildquelle speichern').click();
  await gesagt(seite, 'nicht angenommen: „Adresse von digiCamControl“');

  await seite.locator('#vlNav').getByRole('button', { name: 'Event' }).click();
  // From here on every request of the page to the settings is answered with a refusal, and the box
  // never sees it.
  await seite.route('**/api/settings', (r) =>
    r.fulfill({ status: 400, json: { error: 'Gerade nicht.' } }),
  );
  await seite.getByLabel('Event-Name').fill('Clara');
  await knopf(seite, 'Live an alle Bildschirme pushen').first().click();
  await gesagt(seite, 'Gerade nicht.');
  // A refused save must leave the typed name in its field, so the operator can try again without
  // typing it anew.
  assert.equal(await seite.getByLabel('Event-Name').inputValue(), 'Clara');
});

test('who changes what a running party has of its own hears that guests see it later', async () => {
  const b = await testbox();
  // The project starts at once, so the change below meets a running party, and the message has to
  // name it.
  await b.fragen('POST', '/api/projekte', { name: 'Gala', start: 'sofort' });
  const { seite } = await oeffnen(b, 'event');
  await seite.getByLabel('Countdown (Sekunden)').fill('7');
  await knopf(seite, 'Live an alle Bildschirme pushen').first().click();
  await gesagt(seite, 'Die Box zeigt es nach „Gala“.');
});

test('another device is asked for the key once, and erases no secret that it cannot see', async () => {
  const b = await testbox({
    settings: { cloud: { enabled: false, url: 'https://wolke.invalid', key: 'k', secret: 's' } },
  });
  const { seite } = await oeffnen(b, 'home', VON_AUSSEN);
  // The blanks around the key are deliberate: a pasted key often brings some, and it must open the
  // page all the same.
  await seite.getByRole('dialog').getByRole('textbox').fill(` ${b.zugang.license.key} `);
  await seite.keyboard.press('Enter');
  await seite.getByText('Projekte nicht abrufbar').waitFor();
  await seite.locator('#vlNav').getByRole('button', { name: 'Ausgabe' }).click();
  await knopf(seite, 'Cloud-Upload').click();
  await seite.getByRole('switch', { name: 'Cloud-Upload aktiv' }).click();
  // Filling and emptying leaves a field that was touched but is blank. That must not be taken for
  // a wish to delete, so the stored key "k" has to survive the save.
  await seite.getByLabel('Cloud-Schlüssel').fill('x');
  await seite.getByLabel('Cloud-Schlüssel').fill('');
  await knopf(seite, 'Speichern').click();
  await gesagt(seite, 'Cloud-Einstellungen gespeichert');
  assert.deepEqual(b.settings.cloud, {
    enabled: true,
    url: 'https://wolke.invalid',
    key: 'k',
    secret: 's',
  });
  await seite.locator('#vlNav').getByRole('button', { name: 'Gerät' }).click();
  assert.equal(await knopf(seite, 'Lizenz (externer Zugriff)').count(), 0);
});

test('the PIN is checked before it is sent, and then stands in front of the page', async (t) => {
  const b = await testbox();
  const { seite } = await oeffnen(b, 'geraet');
  await knopf(seite, 'Kiosk & PIN').click();
  const pin = seite.getByLabel(/^PIN/);
  await pin.fill('123');
  await knopf(seite, 'Kiosk speichern').click();
  await gesagt(seite, 'PIN muss 4–12 Ziffern haben');
  // Three digits are one too few, and the box must still be without a PIN after the message.
  assert.equal(b.settings.kiosk.pin, '');
  await pin.fill('1234');
  await knopf(seite, 'Kiosk speichern').click();
  await gesagt(seite, 'Kiosk gespeichert');
  await seite.getByText('Eine PIN ist gesetzt').waitFor();
  assert.equal(await pin.inputValue(), '');
  // Compared later with itself and not with "1234", so the test does not depend on the form in
  // which the box keeps a PIN.
  const gesetzt = b.settings.kiosk.pin;
  await pin.fill('5');
  await pin.fill('');
  await knopf(seite, 'Kiosk speichern').click();
  await gesagt(seite, 'Kiosk gespeichert');
  assert.equal(b.settings.kiosk.pin, gesetzt);

  // However slow the machine is, the next try comes too early.
  let uhr = performance.now();
  // Works because the box runs in the same process as the test and so reads the same clock. The
  // clock stands still until the test moves it.
  t.mock.method(performance, 'now', () => uhr);
  await seite.reload();
  await seite.locator('#pinFeld').fill('4321');
  await seite.keyboard.press('Enter');
  await seite.getByText('Falsche PIN.').waitFor();
  // This is the right PIN, yet it is turned away: no time has passed since the wrong one. Three
  // seconds later the same digits open the page.
  await seite.locator('#pinFeld').fill('1234');
  await seite.keyboard.press('Enter');
  await seite.getByText('Zu viele Versuche').waitFor();
  uhr += 3000;
  await seite.locator('#pinFeld').fill('1234');
  await seite.keyboard.press('Enter');
  await seite.locator('#pinSperre').waitFor({ state: 'detached' });
  await knopf(seite, 'Kiosk & PIN').click();
  await knopf(seite, 'PIN entfernen').click();
  await seite.getByText('Zurzeit ohne PIN').waitFor();
  assert.equal(b.settings.kiosk.pin, '');
});

test('the menus lead to sections and cards, which each section remembers', async () => {
  const b = await testbox({ settings: { eingerichtet: true } });
  const { seite, fehler } = await oeffnen(b, 'home');
  assert.equal(await seite.locator('#unternav').count(), 0);
  await knopf(seite, 'Menü').click();
  await seite.locator('#mega').getByRole('button', { name: 'Hintergrund ersetzen' }).click();
  await seite.getByRole('heading', { name: 'Hintergrund ersetzen' }).waitFor();
  assert.equal(await seite.locator('.card').count(), 1);
  await seite.locator('#vlNav').getByRole('button', { name: 'Event' }).click();
  await seite.getByRole('heading', { name: 'Grundeinstellungen' }).waitFor();
  await seite.locator('#vlNav').getByRole('button', { name: 'Aufnahme' }).click();
  // Coming back to the section shows the card chosen from the menu earlier, although another
  // section was open in between.
  await seite.getByRole('heading', { name: 'Hintergrund ersetzen' }).waitFor();

  await seite.goto(`${b.basis}/admin.html`);
  await seite.getByRole('heading', { name: 'Kamerabild ausrichten' }).waitFor();
  assert.deepEqual(fehler, []);
});

test('the lists of questions, profiles and buttons keep what nobody meant to change', async () => {
  const frage = { id: 'q0', label: 'Menü?', type: 'choice', options: ['Fisch', 'Käse'] };
  const b = await testbox({ settings: { survey: { questions: [frage] } } });
  const { seite } = await oeffnen(b, 'event');

  await knopf(seite, 'Einwilligung & Umfrage').click();
  await seite.getByLabel('Fragen (eine pro Zeile)').focus();
  await seite.keyboard.press('Control+End');
  // Two line breaks leave an empty line before the new question. It must not become a question of
  // its own, which the empty rest below confirms.
  await seite.keyboard.type('\n\nWoher kommt ihr?');
  await knopf(seite, 'Live an alle Bildschirme pushen').first().click();
  await gesagt(seite, 'Live an alle Bildschirme gepusht');
  const [erste, zweite, ...rest] = b.settings.survey.questions;
  // The first question must come back whole, with its id, type and options. Of the new one only
  // the label is compared.
  assert.deepEqual([erste, zweite?.label, rest], [frage, 'Woher kommt ihr?', []]);

  await knopf(seite, 'Profile (Gästemenü)').click();
  // Nine clicks are enough to pass the limit of eight, whatever number of profiles the box starts
  // with.
  for (let i = 0; i < 9; i++) await knopf(seite, '+ Profil').click();
  await gesagt(seite, 'Mehr als acht Wege überfordern jeden Gast');
  await seite.getByLabel('Name', { exact: true }).first().fill('   ');
  await knopf(seite, 'Profile speichern').click();
  await gesagt(seite, 'Profile gespeichert');
  // Eight profiles were on the page, and the one whose name is only blanks is dropped on saving,
  // which leaves seven.
  assert.equal(b.settings.profile.liste.length, 7);

  await knopf(seite, 'Knöpfe nach der Aufnahme').click();
  await knopf(seite, 'Behalten & teilen: nach oben').click();
  for (const name of ['Nochmal', 'Behalten', 'Drucken']) {
    await seite.getByRole('checkbox', { name }).click();
  }
  await gesagt(seite, 'Ein Knopf muss bleiben');
  await knopf(seite, 'Knöpfe live pushen').click();
  await gesagt(seite, 'Knöpfe live an den Booth gepusht');
  assert.deepEqual(b.settings.aktionen.liste, ['teilen']);
});

test('a printer that does not answer stays chosen, and the second one is another', async () => {
  const b = await testbox({
    settings: { eingerichtet: true, printer: 'DNP DS620', printer2: 'Kodak 605' },
  });
  const { seite } = await neueSeite();
  // The list names neither of the two chosen printers. The route has to stand before the page is
  // opened, or the first request would reach the real list.
  await seite.route('**/api/printers', (r) =>
    r.fulfill({ json: { printers: ['Canon SELPHY'], selected: 'DNP DS620' } }),
  );
  await seite.goto(`${b.basis}/admin.html`);
  await seite.locator('.kennzahl', { hasText: 'Drucker' }).getByText('fehlt').waitFor();
  await seite.goto(`${b.basis}/admin.html?panel=ausgabe`);
  await knopf(seite, 'Drucken').click();
  const [erster, zweiter] = [seite.getByLabel(/^Drucker /), seite.getByLabel(/^Zweiter Drucker/)];
  await zweiter
    .locator('option', { hasText: 'Kodak 605 (nicht mehr da)' })
    .waitFor({ state: 'attached' });
  // Changes something unrelated, so that the save sends the card while both printers are still
  // missing from the list.
  await seite.getByRole('switch', { name: 'Schnittlinie' }).click();
  await knopf(seite, 'Speichern').click();
  await gesagt(seite, 'Drucker-Einstellungen gespeichert');
  assert.deepEqual([b.settings.printer, b.settings.printer2], ['DNP DS620', 'Kodak 605']);

  for (const einer of [erster, zweiter]) await einer.selectOption('Canon SELPHY');
  await knopf(seite, 'Speichern').click();
  await seite.waitForFunction(() => !document.querySelector('.knopf--haupt'));
  assert.deepEqual([b.settings.printer, b.settings.printer2], ['Canon SELPHY', null]);
});

test('where the box does not answer, nothing is said to be missing', async () => {
  const b = await testbox({ settings: { printer: 'DNP DS620' } });
  const { seite } = await neueSeite();
  // The pattern ends at the path's last word, so the settings still load and the page can be
  // drawn; only these five lists fail.
  const STILL = /\/api\/(templates|photos|stats|status|printers)$/;
  // Aborting is a broken connection and not an answer with an error, so the page learns nothing
  // about whether the lists are empty.
  await seite.route(STILL, (r) => r.abort());
  await seite.goto(`${b.basis}/admin.html?panel=ausgabe`);
  const bereich = (name: string) =>
    seite.locator('#vlNav').getByRole('button', { name, exact: true }).click();
  await seite.getByText('Adresse der Wand').waitFor();
  // count() does not wait, so it proves something only after the line above has seen the panel
  // drawn.
  assert.equal(await seite.getByText('Noch kein Bildschirm angemeldet').count(), 0);
  await knopf(seite, 'Drucken').click();
  await seite.getByText('Die Druckerliste ließ sich nicht laden.').waitFor();
  assert.equal(await seite.getByText('nicht mehr da').count(), 0);
  await bereich('Übersicht');
  assert.equal(await seite.getByText('Noch keine Daten').count(), 0);
  await bereich('Marke & Layouts');
  await knopf(seite, 'Drucklayouts').click();
  assert.equal(await seite.getByText('Keine Vorlagen').count(), 0);
  await bereich('Galerie');
  // With the route gone the retry gets a real answer, and now the page may say that there are no
  // pictures.
  await seite.unroute(STILL);
  await knopf(seite, 'Nochmal versuchen').click();
  await seite.getByText('Noch keine Aufnahmen.').waitFor();

  // Whoever asks for help must not paste into the ticket that there was no answer.
  await seite.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await bereich('Gerät');
  await knopf(seite, 'Meldung an die Zentrale').click();
  await seite.route('**/api/diagnose', (r) => r.abort());
  await knopf(seite, 'Diagnose anzeigen').click();
  await seite.getByText('Bericht konnte nicht geholt werden').waitFor();
  // Copying has to fetch the report again. If it reused the failed try, the clipboard would hold
  // the error text and not the report.
  await seite.unroute('**/api/diagnose');
  await knopf(seite, 'In die Zwischenablage').click();
  await gesagt(seite, 'Diagnose kopiert');
  assert.match(await seite.evaluate(() => navigator.clipboard.readText()), /^Velmaris /);
});

test('a picture of the last party can still be deleted the day after', async () => {
  const b = await testbox();
  await b.fragen('POST', '/api/projekte', { name: 'Samstag', start: 'sofort' });
  const image = alsDatenadresse(await testbild());
  assert.equal((await b.fragen('POST', '/api/photos', { image })).status, 200);
  await b.fragen('POST', '/api/projekte/deaktivieren');
  const { seite } = await oeffnen(b, 'gallery');
  await seite.getByTitle('Löschen').getByRole('button').click();
  await seite.getByRole('dialog').getByRole('button', { name: 'Löschen' }).click();
  await seite.getByText('Noch keine Aufnahmen.').waitFor();
  // Asks the box itself, since an empty gallery on the page would not prove that the picture is
  // gone.
  assert.deepEqual(b.fotos.listPhotos('alle'), []);
});

test('the console follows what others save, also after the line was gone', async () => {
  const b = await testbox();
  const { seite } = await oeffnen(b, 'event');
  await knopf(seite, 'Knöpfe nach der Aufnahme').click();
  await b.fragen('PUT', '/api/settings', { aktionen: { liste: ['teilen', 'wand'] } });
  const kaestchen = (name: string) => seite.getByRole('checkbox', { name });
  // The page must have taken over the outside change before the next click; otherwise "verwerfen"
  // would be added to the old list and "wand" would be lost.
  await seite.getByRole('checkbox', { name: 'An die Wand', checked: true }).waitFor();
  await kaestchen('Verwerfen').click();
  await knopf(seite, 'Knöpfe live pushen').click();
  await gesagt(seite, 'Knöpfe live an den Booth gepusht');
  assert.deepEqual(b.settings.aktionen.liste, ['teilen', 'wand', 'verwerfen']);

  // The restart keeps the port, so the page that is still open can find the box again. It is not
  // reloaded.
  const spaeter = await b.neustart(Number(new URL(b.basis).port));
  await spaeter.fragen('PUT', '/api/settings', { aktionen: { liste: ['drucken'] } });
  await seite.getByRole('checkbox', { name: 'Drucken', checked: true }).waitFor();
});

test('what the box finds after a check by hand shows too', async () => {
  const b = await testbox();
  const { seite } = await oeffnen(b, 'geraet');
  await knopf(seite, 'Diagnose').click();
  await knopf(seite, 'Jetzt prüfen').click();
  await seite.getByText('Alles in Ordnung').waitFor();
  // Writes to the settings in memory, past the API, so it is the check that follows that has to
  // bring the news to the page.
  Object.assign(b.settings, { printing: true, printer: 'DNP DS620' });
  await b.selbstpflege.selbstpruefung();
  await seite.getByText('1 Punkt(e) brauchen Aufmerksamkeit').waitFor();
});

test('who brings a film that browsers only hear is told so', async () => {
  const b = await testbox();
  const { seite } = await oeffnen(b, 'aufnahme');
  await knopf(seite, 'Alles').click();
  // Sound only, under the name and type of a film. The file comes from dist, so the project must
  // be built before this test runs.
  const buffer = readFileSync('dist/public/ansagen/de/1.wav');
  const film = { name: 'IMG_1.MOV', mimeType: 'video/quicktime', buffer };
  await seite.locator('input[accept="video/*"]').setInputFiles(film);
  await gesagt(seite, 'Speichere es besser als MP4 (H.264)');
});

test('a template keeps its paper, its background and what another editor makes of it', async () => {
  const b = await testbox();
  const bgImage = 'data:image/png;base64,iVBORw0KGgo=';
  const alt = { id: 'quer', name: 'Quer', kind: 'single', format: 'foto-13x18', bgImage };
  const { template } = (await b.fragen('POST', '/api/templates', alt)).antwort;
  const { seite, fehler } = await oeffnen(b, 'gestaltung');
  await knopf(seite, 'Drucklayouts').click();
  await seite.getByRole('button', { name: /^Quer/ }).click();
  // Changes the name and the corners while the same template is open in the editor with its older
  // state.
  const anderswo = { ...template, name: 'Quer und neu', rounded: true };
  await b.fragen('POST', '/api/templates', anderswo);
  await seite.getByRole('button', { name: /^Quer und neu/ }).waitFor();
  await seite.getByLabel('Zeile 2').fill('Danke');
  await seite.getByRole('button', { name: 'Speichern', exact: true }).click();
  await gesagt(seite, 'Vorlage gespeichert');
  const { templates } = (await b.fragen('GET', '/api/templates')).antwort;
  // Compares the whole record: line2 is from this page, name and rounded from the other editor,
  // and paper format and background must have come through untouched.
  assert.deepEqual(
    templates.find(({ id }: { id: string }) => id === 'quer'),
    { ...anderswo, line2: 'Danke' },
  );
  assert.deepEqual(fehler, []);
});

test('guests get no choice where all but one of the released templates are gone', async () => {
  const b = await testbox();
  const vorlagen = ['eins', 'zwei'];
  for (const id of vorlagen)
    await b.fragen('POST', '/api/templates', { id, name: id, kind: 'strip' });
  await b.fragen('PUT', '/api/settings', { auswahl: { vorlagen } });
  // The setting was saved with two released templates, and now only one of them exists. Counting
  // the stored names would give two and wrongly allow the choice.
  await b.fragen('DELETE', '/api/templates/zwei');
  const { seite } = await oeffnen(b, 'gestaltung');
  await knopf(seite, 'Drucklayouts').click();
  await seite.getByRole('switch', { name: 'Gäste dürfen ihr Layout selbst wählen' }).click();
  await knopf(seite, 'Auswahl speichern').click();
  await gesagt(seite, 'Mindestens zwei Vorlagen freigeben');
  assert.equal(b.settings.auswahl.aktiv, false);
});
