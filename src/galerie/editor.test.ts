/*
 * Operates the gallery editor in a browser and checks both ends: what the page shows and what the
 * box has stored. Input travels from a field to the box by itself, without a save button, so the
 * tests poll the box until a value has arrived before they go on. Requests made directly to the
 * box prepare galleries or play a second page that changes the same one. Intercepted requests
 * stand in for a broken connection or a refusal.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { neueSeite, ohneSpeicher } from '../../test/browser.ts';
import type { Projektansicht } from './gemeinsam/projekt.ts';

/**
 * Hands in a picture as raw JPEG bytes, with no form around them.
 */
const foto = async (b: Testbox) =>
  fetch(`${b.basis}/api/photos`, {
    method: 'POST',
    headers: { 'Content-Type': 'image/jpeg' },
    body: new Uint8Array(await testbild()),
  });

/**
 * Uploads one picture after another, so that all of them are in the box before a page opens.
 */
async function boxMitFotos(zahl: number): Promise<Testbox> {
  const b = await testbox();
  for (let i = 0; i < zahl; i++) await foto(b);
  return b;
}

/**
 * Takes the first gallery of the list. Tests with two galleries rely on that being the one made
 * last, which is also the one the editor opens with.
 */
const gespeichert = async (b: Testbox): Promise<Projektansicht> =>
  (await b.fragen('GET', '/api/galerie-projekte')).antwort.projekte[0];

/**
 * The exact name matters: a loose search for 'Löschen' would also find 'Galerie löschen'.
 */
const knopf = (seite: Page, name: string) => seite.getByRole('button', { name, exact: true });
const status = (seite: Page) => seite.locator('.ge-kopf > [role="status"]');

/** Waits until the box has a value, and answers the gallery. */
const sobald = (b: Testbox, wahr: (p: Projektansicht) => boolean) =>
  bis(async () => {
    // Asks the box anew on each try. Undefined means not yet; the gallery itself ends the wait and
    // is handed to the caller.
    const p = await gespeichert(b);
    return wahr(p) ? p : undefined;
  }) as Promise<Projektansicht>;

test('a new gallery takes a ready-made design, keeps its own words and shows both at once', async () => {
  const b = await boxMitFotos(1);
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/galerie-editor.html`);
  await knopf(seite, 'Erste Galerie anlegen').waitFor();
  // The party goes on while the page is open.
  await foto(b);
  // The gallery takes the pictures that exist at this click, not those from when the page was
  // loaded: hence two are expected below.
  await knopf(seite, 'Erste Galerie anlegen').click();
  await seite.getByLabel('Titel', { exact: true }).fill('Lena & Tom');
  await seite.getByText('Hochzeit', { exact: true }).click();
  await seite.getByText('Garten', { exact: true }).click();
  // Waits for both values, since the title and the design need not arrive in the same request.
  const p = await sobald(b, ({ titel, vorlage }) => titel === 'Lena & Tom' && vorlage !== '');
  assert.deepEqual(
    [p.vorlage, p.optik, p.layout.art, p.stil.form, p.oberzeile, p.fotos.length],
    ['hochzeit-garten', 'salbei', 'mosaik', 'bogen', 'Die Hochzeit von', 2],
  );
  // The preview is a page of its own in a frame, so it is searched separately and has to show the
  // look as well as the title.
  const vorschau = seite.frameLocator('#vorschau');
  await vorschau.locator('html[data-optik="salbei"][data-form="bogen"]').waitFor();
  await vorschau.getByRole('heading', { name: 'Lena & Tom' }).first().waitFor();

  // The first design brought 'Die Hochzeit von' along. Once the operator has typed a line, the
  // next design may change the look but not these words.
  await seite.getByLabel('Zeile über dem Titel').fill('Endlich');
  await seite.getByText('Klassisch', { exact: true }).click();
  const neu = await sobald(b, ({ vorlage }) => vorlage === 'hochzeit-klassisch');
  assert.equal(neu.oberzeile, 'Endlich');
  assert.deepEqual(fehler, []);
});

test('what a broken connection kept back is sent with the next change; what the box refuses is taken back', async () => {
  const b = await boxMitFotos(0);
  for (const titel of ['Andere', 'Alt']) await b.fragen('POST', '/api/galerie-projekte', { titel });
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/galerie-editor.html`);
  const titel = seite.getByLabel('Titel', { exact: true });
  const PATCH = '**/api/galerie-projekte/*';
  // Each change now fails on its way, as if the box were out of reach.
  await seite.route(PATCH, (weg) => weg.abort());
  await titel.fill('Neu');
  await status(seite).getByText('keine Antwort').waitFor();
  // Leaves the gallery and comes back. The list still calls it 'Alt', because the new title never
  // reached the box, but the field must keep what was typed.
  await seite.getByRole('button', { name: /^Andere/ }).click();
  await seite.getByRole('button', { name: /^Alt/ }).click();
  assert.equal(await titel.inputValue(), 'Neu');
  await seite.unroute(PATCH);
  await seite.getByLabel('Untertitel').fill('Danke');
  // Only the subtitle was typed after the connection returned, so a stored 'Neu' shows that the
  // title was sent along.
  const p = await sobald(b, ({ untertitel }) => untertitel === 'Danke');
  assert.equal(p.titel, 'Neu');
  // The box having the value does not mean that the page has heard so. Without this wait, the late
  // answer could mix with the refusal provoked next.
  await status(seite)
    .getByText(/^Gespeichert/)
    .waitFor();

  await seite.route(PATCH, (weg) => weg.fulfill({ status: 400, json: { error: 'So nicht.' } }));
  await titel.fill('Abgelehnt');
  await status(seite).getByText('So nicht.').waitFor();
  // A refusal, unlike a lost connection, puts the last stored title back into the field.
  assert.equal(await titel.inputValue(), 'Neu');
});

test('pictures that another page put into the gallery stay when the operator chooses more', async () => {
  const b = await boxMitFotos(4);
  const namen: string[] = (await b.fragen('GET', '/api/galerie-projekte/bilder')).antwort.map(
    ({ name }: { name: string }) => name,
  );
  const { antwort } = await b.fragen('POST', '/api/galerie-projekte', { fotos: [namen[0]] });
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/galerie-editor.html`);
  await seite.getByText('1 von 4 gewählt').waitFor();
  // Plays the second page: it sets the gallery to the first two or three pictures, behind the back
  // of the open editor.
  const anderswo = (zahl: number) =>
    b.fragen('PATCH', `/api/galerie-projekte/${antwort.projekt.id}`, {
      fotos: namen.slice(0, zahl),
    });
  await anderswo(2);
  // Stands for the operator returning to the tab, upon which the page reads the gallery anew.
  await seite.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await seite.getByText('2 von 4 gewählt').waitFor();
  // Nobody has left the page since.
  await anderswo(3);
  // The page still believes in two chosen pictures while the box has three. The last one not
  // chosen is the fourth, which is in neither.
  await seite
    .getByRole('button', { name: /^Nicht gewählt/ })
    .last()
    .click();
  // Three is the count before the click, and also what a page sending just its own view would
  // leave: its two and the new one. So the wait is met when all four are in.
  const { fotos } = await sobald(b, (p) => p.fotos.length !== 3);
  assert.deepEqual(fotos.toSorted(), namen.toSorted());
});

test('each customer of a weekend gets a gallery of the own party', async () => {
  // Three parties with one picture each: the box's own first, then two that start at once, so that
  // each upload falls to the party just started.
  const b = await testbox({ settings: { eventName: 'Freitag' } });
  await foto(b);
  for (const name of ['Samstag', 'Sonntag']) {
    await b.fragen('POST', '/api/projekte', { name, datum: '2027-06-05', start: 'sofort' });
    await foto(b);
  }
  await b.fragen('POST', '/api/projekte/deaktivieren');
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/galerie-editor.html`);
  await knopf(seite, 'Erste Galerie anlegen').click();
  const wahl = seite.getByLabel('Bilder einer Feier');
  // Reads the label that the operator sees in the closed list, not the value behind it.
  const jetzt = () => wahl.locator('option:checked').textContent();
  await wahl.waitFor();
  // Remembered as a mark: once another picture stands first, the choice of a party has reached the
  // box.
  const [sonntag] = (await gespeichert(b)).fotos;
  await wahl.selectOption({ label: 'Samstag · Sa., 05.06.2027' });
  const { fotos } = await sobald(b, (p) => p.fotos[0] !== sonntag);
  // Asks the box which party each picture belongs to. One single 'Samstag' proves both that the
  // right picture is in and that the others are out.
  assert.deepEqual(
    fotos.map((name) => b.fotos.feierName(b.fotos.fotoFeierLesen().get(name) ?? '')),
    ['Samstag'],
  );
  assert.match((await jetzt()) ?? '', /^Samstag/);
  await knopf(seite, 'Alle').click();
  // With all pictures chosen, no single party describes the choice any more, so the list returns
  // to its prompt.
  assert.equal(await jetzt(), 'Feier wählen');
});

test('guests are searched by face only after the operator says that they agreed', async () => {
  const b = await boxMitFotos(1);
  await b.fragen('POST', '/api/galerie-projekte', { titel: 'Feier' });
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/galerie-editor.html`);
  await seite.getByText('Jeder sieht nur sich').click();
  await status(seite).getByText('Bitte erst die Einwilligung der Gäste bestätigen.').waitFor();
  // The click alone must not reach the box's record: the search by face stays off until the
  // consent is confirmed.
  assert.equal((await gespeichert(b)).modus, 'alle');
  // Ticking this is enough; the mode asked for before is then sent without a second click.
  await seite.getByLabel('Die Gäste sind informiert').click();
  const p = await sobald(b, ({ modus }) => modus === 'gesicht');
  assert.ok(p.einwilligung?.zeit);
});

test('a link that ends can be made to last again', async () => {
  const b = await boxMitFotos(0);
  await b.fragen('POST', '/api/galerie-projekte', { titel: 'Feier' });
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/galerie-editor.html`);
  await seite.getByText('Unbegrenzt gültig · ohne Code').click();
  const frist = seite.getByLabel('Link gültig');
  await frist.selectOption('30 Tage ab jetzt');
  await sobald(b, ({ ablauf }) => ablauf !== '');
  // Options of a closed list count as hidden, so the search has to include them and wait for
  // presence instead of visibility.
  await seite
    .getByRole('option', { name: /Läuft ab am/, selected: true, includeHidden: true })
    .waitFor({ state: 'attached' });
  await frist.selectOption('Unbegrenzt');
  await sobald(b, ({ ablauf }) => ablauf === '');
});

test('a code is made, typed in capitals, and never shorter than four', async () => {
  const b = await boxMitFotos(0);
  await b.fragen('POST', '/api/galerie-projekte', { titel: 'Feier' });
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/galerie-editor.html`);
  await seite.getByText('Schutz und Frist').click();
  await seite.getByRole('switch', { name: 'Mit Zugangscode schützen' }).click();
  // Switching the protection on makes a code of six digits by itself.
  await sobald(b, ({ zugangscode }) => /^\d{6}$/.test(zugangscode));
  const feld = seite.locator('#code');
  // The hyphen, the umlaut and the space fall away and the rest becomes capitals, which leaves
  // 'AB12'.
  await feld.fill('ab-ä 12');
  assert.equal(await feld.inputValue(), 'AB12');
  await sobald(b, ({ zugangscode }) => zugangscode === 'AB12');
  // The box's answer would take the place of what the page says next.
  await status(seite)
    .getByText(/^Gespeichert/)
    .waitFor();
  await feld.fill('ab1');
  await status(seite).getByText('Der Code braucht mindestens 4 Zeichen').waitFor();
  // Three characters are never stored, so on leaving the field the last valid code comes back.
  await feld.blur();
  assert.equal(await feld.inputValue(), 'AB12');
  // The message is percent-encoded within the link. Decoded, it has to name the gallery and its
  // address and end with the code.
  assert.match(
    decodeURIComponent(
      (await seite.getByRole('link', { name: 'WhatsApp' }).getAttribute('href')) ?? '',
    ),
    /Feier: http.*\/g\/.*\nZugangscode: AB12$/,
  );
});

test('a renewed link holds, also when the gallery is opened again', async () => {
  const b = await boxMitFotos(0);
  // Made first, so that 'Feier' is the gallery the editor opens with and this one is there to
  // switch to.
  await b.fragen('POST', '/api/galerie-projekte', { titel: 'Andere' });
  const { link } = (await b.fragen('POST', '/api/galerie-projekte', { titel: 'Feier' })).antwort
    .projekt;
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/galerie-editor.html`);
  await knopf(seite, 'Neuen Link erzeugen').click();
  // The first button only asks; this one confirms.
  await knopf(seite, 'Neuer Link').click();
  await status(seite).getByText('Neuer Link erzeugt').waitFor();
  // Switching away and back fills the field again from what the page remembers, where the old link
  // could have survived.
  await seite.getByRole('button', { name: /^Andere/ }).click();
  await seite.getByRole('button', { name: /^Feier/ }).click();
  const neuer = await seite.getByLabel('Link zur Galerie').inputValue();
  assert.notEqual(neuer, link);
  assert.equal(neuer, (await gespeichert(b)).link);
});

test('a list that cannot be read anew stays, without what was deleted', async () => {
  const b = await boxMitFotos(0);
  for (const titel of ['Erste', 'Zweite'])
    await b.fragen('POST', '/api/galerie-projekte', { titel });
  const { seite, fehler } = await neueSeite();
  // Fails one time only, so that the second try can load the list.
  await seite.route('**/api/galerie-projekte/bilder', (weg) => weg.abort(), { times: 1 });
  await seite.goto(`${b.basis}/galerie-editor.html`);
  await seite.getByText('Die Galerien konnten nicht geladen werden').waitFor();
  await knopf(seite, 'Nochmal versuchen').click();
  await seite.getByRole('button', { name: /^Zweite/ }).waitFor();

  // From here on reading the pictures fails for good, while the deletion goes to another address
  // and gets through.
  await seite.route('**/api/galerie-projekte/bilder', (weg) => weg.abort());
  await knopf(seite, 'Galerie löschen').click();
  await knopf(seite, 'Löschen').click();
  await seite.getByRole('button', { name: /^Zweite/ }).waitFor({ state: 'detached' });
  await seite.getByRole('button', { name: /^Erste/ }).waitFor();
  const titel = seite.getByLabel('Titel', { exact: true });
  assert.equal(await titel.inputValue(), 'Erste');
  // A double click may make one gallery only: 'Erste' and the new one are the two counted below.
  await knopf(seite, 'Neue Galerie').dblclick();
  await bis(async () => (await titel.inputValue()) === 'Unsere Bilder');
  assert.equal((await b.fragen('GET', '/api/galerie-projekte')).antwort.projekte.length, 2);
  assert.deepEqual(fehler, []);
});

test('on a phone that stores nothing, the operator sees the preview of a gallery without its code', async () => {
  const b = await testbox();
  await b.fragen('POST', '/api/galerie-projekte', { titel: 'Anna', zugangscode: 'ABCD' });
  const { seite } = await neueSeite({ extraHTTPHeaders: VON_AUSSEN });
  await ohneSpeicher(seite);
  // The page can keep nothing, so the key comes with the address.
  await seite.goto(`${b.basis}/galerie-editor.html?key=${b.zugang.license.key}`);
  await seite.getByText('Anna').first().click();
  const vorschau = seite.frameLocator('#vorschau');
  // The box has no pictures, so this sentence comes from the opened gallery itself and shows that
  // no code was asked for.
  await vorschau.getByText('Noch keine Bilder').waitFor();
});
