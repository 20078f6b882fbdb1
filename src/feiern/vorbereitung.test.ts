/*
 * Checks the preparation of planned parties: whom a new sheet or display is meant for, when it
 * prints, and what the pages and the server say about it. Each test first sets the mocked clock
 * with um and plans parties for the weekend. The first two then move the time and switch parties
 * by request or through automatik, while the last two work through the pages in a browser. Dates
 * therefore have to be set before the step that depends on them.
 */
import assert from 'node:assert/strict';
import { utimesSync } from 'node:fs';
import { mock, test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';

/**
 * A Thursday with the weekend after it, the Monday behind that and the Saturday one week on.
 */
const [DONNERSTAG, SAMSTAG, SONNTAG, MONTAG, NAECHSTER_SAMSTAG] = [
  '2027-06-03',
  '2027-06-05',
  '2027-06-06',
  '2027-06-07',
  '2027-06-12',
] as const;

// The value 0 is just a start; a test has to call um before it creates its box.
mock.timers.enable({ apis: ['Date'], now: 0 });
/**
 * A time without a zone is read as local time, so noon means noon where the test runs.
 */
const um = (tag: string, uhr = '12:00') => mock.timers.setTime(new Date(`${tag}T${uhr}`).getTime());

/**
 * start: tag lets the party begin by its date. Gives back the id alone.
 */
async function planen(b: Testbox, name: string, datum: string, einstellungen = {}) {
  const wunsch = { name, datum, start: 'tag', ausAktuell: false, einstellungen };
  return (await b.fragen('POST', '/api/projekte', wunsch)).antwort.projekt.id as string;
}
async function neuesBlatt(b: Testbox, name: string, art = 'single') {
  const vorbild = b.vorlagen.liste.find(({ kind }) => kind === art);
  return (await b.fragen('POST', '/api/templates', { ...vorbild, id: '', name })).antwort.template;
}

test('what is prepared is for the party that runs, else for the next planned one', async () => {
  um(DONNERSTAG);
  const b = await testbox({ settings: { eventName: 'Unsere Box' } });
  const image = alsDatenadresse(await testbild());
  async function foto() {
    const { name } = (await b.fragen('POST', '/api/photos', { image })).antwort.photo;
    // The disk goes by the real clock.
    utimesSync(b.daten.pfad('photos', name), new Date(), new Date());
    // Has to follow the change of the file's date, or an entry made on upload could keep the time
    // of the real clock.
    b.fotos.fotoIndexVergessen(name);
  }
  // The server names the intended party by id; its name makes the expectations readable.
  const gemeint = async () => {
    const { feiern, gemeint } = (await b.fragen('GET', '/api/feiern/fuer-wen')).antwort;
    return feiern.find(({ id }: { id: string }) => id === gemeint).name;
  };
  assert.equal(await gemeint(), 'Unsere Box');
  const hochzeit = await planen(b, 'Hochzeit', SAMSTAG);
  await planen(b, 'Taufe', SONNTAG);
  await foto();
  assert.equal(await gemeint(), 'Hochzeit', 'after a test photo');
  // Together with the first one that makes eleven photos without a project. One may be a test,
  // eleven mean that guests are at the box.
  for (let i = 0; i < 10; i++) await foto();
  assert.equal(await gemeint(), 'Unsere Box', 'while guests take photos without a project');
  um(SAMSTAG, '20:00');
  await b.fragen('POST', `/api/projekte/${hochzeit}/aktivieren`);
  assert.equal(await gemeint(), 'Hochzeit');
  // An hour into Sunday the wedding is stopped, and the christening of that day is next.
  um(SONNTAG, '01:00');
  await b.fragen('POST', '/api/projekte/deaktivieren');
  assert.equal(await gemeint(), 'Taufe');
  // Both dates are past, so the box itself is meant again.
  um(MONTAG);
  assert.equal(await gemeint(), 'Unsere Box');
});

test('a sheet made for one party prints there, and nowhere else', async () => {
  um(DONNERSTAG);
  const b = await testbox();
  // A copy, since the active sheets of the box are compared with it after several changes.
  const anfangs = { ...b.settings.active };
  const mitgebracht = await neuesBlatt(b, 'Streifen der Hochzeit', 'strip');
  const hochzeit = await planen(b, 'Hochzeit Ida & Max', SAMSTAG);
  await b.fragen('PUT', `/api/projekte/${hochzeit}`, { vorlage: mitgebracht.name });
  const taufe = await planen(b, 'Taufe', SONNTAG);
  const blatt = await neuesBlatt(b, 'Ida & Max');
  const fuer = (feier: string, vorlage: string) =>
    b.fragen('POST', `/api/projekte/${feier}/blatt`, { vorlage });
  // An unknown sheet is refused, and the party keeps what it has.
  assert.equal((await fuer(hochzeit, 'weg')).status, 404);
  await fuer(hochzeit, blatt.id);
  // Giving a sheet to a party leaves the box as it was.
  assert.deepEqual(b.settings.active, anfangs);

  const druckt = () => b.einstellungen.wirksam().active;
  um(SAMSTAG);
  // Called by hand, because the mocked clock jumps and no time passes in between.
  b.projekte.automatik();
  // The sheet given later adds to the strip that came through vorlage and does not replace it.
  assert.deepEqual(druckt(), { single: blatt.id, strip: mitgebracht.id });
  // While it runs, the next one gets its own.
  const naechstes = await neuesBlatt(b, 'Mia');
  await fuer(taufe, naechstes.id);
  // It keeps that when it takes over the box for a setting that came later.
  await b.fragen('PUT', '/api/settings', { countdown: 7 });
  await b.fragen('POST', `/api/projekte/${taufe}/einfangen`);
  // The wedding still runs, so neither the sheet for the christening nor its takeover may show
  // yet.
  assert.equal(druckt().single, blatt.id);
  // At one in the afternoon the wedding of the day before has ended, and the christening can
  // begin.
  um(SONNTAG, '13:00');
  b.projekte.automatik();
  // The christening has a sheet of its own for single alone; its strip is that of the box.
  assert.deepEqual(druckt(), { ...anfangs, single: naechstes.id });
  um(NAECHSTER_SAMSTAG);
  b.projekte.automatik();
  // A week later no party is left, and the box prints as it did in the beginning.
  assert.deepEqual(druckt(), anfangs);
});

test('a sheet says for which planned party it is, and nobody deletes it before', async () => {
  um(DONNERSTAG);
  const b = await testbox();
  await planen(b, 'Hochzeit Ida & Max', SAMSTAG);
  const { id } = await neuesBlatt(b, 'Rosen');
  // Asks the server directly, past the page, which has to refuse on its own account.
  const loeschen = () => b.fragen('DELETE', `/api/templates/${id}`);

  const { fehler, seite } = await neueSeite();
  await seite.goto(`${b.basis}/druck-vorlagen.html`);
  const karte = seite.locator('.boxvorlage', { hasText: 'Rosen' });
  await karte.getByRole('button', { name: 'Verwenden' }).click();
  await seite.getByRole('button', { name: /^Hochzeit Ida & Max/ }).click();
  await karte.getByText('Für Hochzeit Ida & Max').waitFor();
  // The page offers no button for deleting as long as the party is ahead.
  assert.equal(await karte.getByRole('button', { name: /löschen/ }).count(), 0);
  const error = 'Vorlage für „Hochzeit Ida & Max“ kann nicht gelöscht werden';
  assert.deepEqual(await loeschen(), { status: 400, antwort: { error } });
  // The day after the party the sheet is free, and the same request succeeds.
  um(SONNTAG, '13:00');
  assert.equal((await loeschen()).status, 200);
  assert.deepEqual(fehler, []);
});

test('on Thursday an operator prepares the parties of a weekend, and each page says for which', async () => {
  um(DONNERSTAG);
  const b = await testbox();
  b.adressen.baseUrl = () => 'http://192.168.7.7:3377';
  const hochzeit = await planen(b, 'Hochzeit Ida & Max', SAMSTAG);
  await planen(b, 'Taufe Mia', SONNTAG, { anlass: 'taufe', optik: 'studio' });
  const anfangs = { ...b.settings.active };
  const { fehler, seite } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  // The browser has a clock of its own and has to be set to the mocked time, or the parties of
  // 2027 would not lie two days ahead for the page.
  await seite.clock.setFixedTime(Date.now());
  // exact keeps a short name from also matching longer labels that contain it.
  const knopf = (name: string) => seite.getByRole('button', { name, exact: true }).click();
  const sonntag = { label: 'Taufe Mia · So., 06.06.2027' };

  await seite.goto(`${b.basis}/layout-editor.html`);
  // Opened and cancelled once, then opened again: cancelling must leave the dialog usable.
  await knopf('Aktivieren');
  await knopf('Abbrechen');
  await knopf('Aktivieren');
  await knopf('Hochzeit Ida & Max · Sa., 05.06.2027');
  await gesagt(seite, '„Hochzeit Ida & Max“ druckt auf');
  await knopf('Aktivieren');
  await seite.getByRole('dialog', { name: /^Wer druckt auf/ }).waitFor();
  // Enter takes the choice that the dialog has ready, which sends the sheet to the box and not to
  // a party.
  await seite.keyboard.press('Enter');
  await gesagt(seite, 'live an die Booth gepusht');
  // The active sheets of the box are the same as at the start, after the choice for the wedding as
  // well as after the live one.
  assert.deepEqual(b.settings.active, anfangs);
  const { einstellungen } = (await b.fragen('GET', `/api/projekte/${hochzeit}`)).antwort;
  // The wedding has received a sheet of its own.
  assert.ok(einstellungen.active.single);

  await seite.goto(`${b.basis}/aufsteller.html`);
  // First shows the party that is next; the selection then switches the same card to Sunday.
  const karte = seite.locator('.buehne .event').first();
  await karte.getByText('Hochzeit Ida & Max').waitFor();
  await seite.getByLabel('Für welche Feier?').selectOption(sonntag);
  await karte.getByText('Taufe Mia').waitFor();
  // Who will celebrate here is no guest's business.
  const frage = `/api/settings?nur=eventName&feier=${hochzeit}`;
  // The request names a party but comes from outside, so the answer holds the name of the box and
  // not that of the wedding.
  const { antwort } = await b.fragen('GET', frage, undefined, VON_AUSSEN);
  assert.deepEqual(antwort, { eventName: b.settings.eventName });
  assert.deepEqual(fehler, []);
});
