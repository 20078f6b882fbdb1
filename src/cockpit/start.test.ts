/*
 * Plays an operator who opens the cockpit, the first steps and the statistics in a real browser,
 * against a box started anew in each test. State is put in through the box's routes or straight
 * into its objects, and the pages are then read by the texts and roles that a person would meet.
 * Where a page refreshes on a timer, a fake clock is installed before it loads, so that a refresh
 * comes by winding the clock on and not by waiting.
 */
import assert from 'node:assert/strict';
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { tempordner, testbox, VON_AUSSEN } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import type { Betriebssystem } from '../kern/programm.ts';

/** A computer that knows one printer, which a plan plays. */
function mitDrucker() {
  const plan = join(tempordner(), 'plan.json');
  writeFileSync(plan, '{}');
  const system: Betriebssystem = {
    name: 'win32',
    // Every script gets one of two answers: a text that asks for PrinterStatus hears Normal, and
    // all others hear the printer's name. So the same printer is both listed and found ready.
    skript: async (text) => ({
      code: 0,
      ausgabe: text.includes('PrinterStatus') ? 'Normal' : 'DNP DS620',
      fehler: '',
    }),
  };
  return { env: { VELMARIS_DRUCK_PRUEFUNG: plan }, ersatz: { system } };
}

test('a fresh box leads to its start page, which says what a party can fail on before it starts', async () => {
  const b = await testbox();
  const { seite, fehler } = await neueSeite({
    viewport: { width: 1280, height: 800 },
    reducedMotion: 'reduce',
  });
  // It has to come before goto, or the page would start its timers on the real clock.
  await seite.clock.install();
  await seite.goto(b.basis);
  await seite.getByText('Keine Feier geplant').waitFor();
  assert.equal(new URL(seite.url()).pathname, '/cockpit.html');

  // Everything that matters fits on this screen.
  const unten = await seite.$eval('.start-karten', (k) => k.getBoundingClientRect().bottom);
  assert.ok(unten <= 800, `${unten}`);
  // A next step whose page this box lacks is not offered.
  for (const link of await seite.locator('.md-hinweis a').all()) {
    const ziel = await link.getAttribute('href');
    assert.equal((await fetch(b.basis + ziel)).status, 200, `${ziel}`);
  }

  await seite.getByRole('link', { name: 'Booth starten' }).click();
  const blatt = seite.getByRole('dialog', { name: 'Startklar?' });
  await blatt.getByText('2 Punkte können die Feier stören.').waitFor();
  const kamera = blatt.getByRole('listitem').filter({ hasText: 'Kamera' });
  // What came of it stands there for a moment only.
  await seite.clock.pauseAt(Date.now() + 3_600_000);
  // The page's clock now stands an hour ahead and no longer moves, so the timer that would take
  // the answer away cannot fire before it is read.
  await kamera.getByRole('button', { name: 'Neu verbinden' }).click();
  // What the box answered, and not that all is well.
  await kamera.getByText('DigiCamControl ist nicht installiert').waitFor();
  // The wait for the popup is set up before the click, since a window that opens at once would
  // otherwise be missed.
  const [booth] = await Promise.all([
    seite.waitForEvent('popup'),
    blatt.getByRole('button', { name: 'Trotzdem starten' }).click(),
  ]);
  assert.equal(await blatt.count(), 0);
  assert.equal(new URL(booth.url()).pathname, '/booth.html');
  assert.deepEqual(fehler, []);
});

test('what is done on the page ticks itself, and a refresh leaves half-typed digits alone', async () => {
  const b = await testbox({ ...mitDrucker(), settings: { eventName: 'Sommerfest' } });
  await b.fragen('POST', '/api/papier', { nenn: 400 });
  const { seite } = await neueSeite();
  await seite.clock.install();
  await seite.goto(`${b.basis}/cockpit.html`);
  const punkt = (name: string) => seite.getByRole('listitem').filter({ hasText: name });
  await seite.getByRole('button', { name: /Punkten bereit/ }).click();
  await punkt('Drucker bereit').getByText('keiner gewählt').waitFor();

  const pin = seite.getByLabel('Neue Kiosk-PIN, 4 bis 8 Ziffern');
  // Two digits are too few for a PIN of 4 to 8, so this is a field that somebody is still filling
  // in. It must outlive the refresh after the test sheet, which is checked below.
  await pin.fill('12');
  // Without a listener Playwright dismisses a dialog by itself, which would answer the question
  // with no, so this one has to be there before the click.
  seite.on('dialog', (frage) => frage.accept());
  await seite.getByRole('button', { name: 'Probeblatt drucken' }).first().click();
  await gesagt(seite, 'Haken gesetzt ✓');
  await punkt('Drucker bereit').getByText('„DNP DS620“').waitFor();
  await punkt('Probedruck gemacht').getByText('ja', { exact: true }).waitFor();
  assert.deepEqual([b.settings.printer, b.settings.printing], ['DNP DS620', true]);

  assert.equal(await pin.inputValue(), '12');
  await pin.fill('1234');
  await seite.getByRole('button', { name: 'Setzen' }).click();
  await punkt('Kiosk-PIN gesetzt').getByText('Gäste bleiben draußen').waitFor();
  await seite.getByText('Kiosk-PIN fehlt').waitFor({ state: 'detached' });

  // What no longer answers is neither ready nor missing.
  await seite.route(/\/api\/(papier|printers)$/, (r) => r.abort());
  // Winding the clock on by 15 seconds lets the page ask again at once. Both lists are cut off by
  // then, while the rest of the box still answers.
  await seite.clock.runFor(15_000);
  await punkt('Drucker bereit').getByText('nicht bestätigt').waitFor();
  await punkt('Papier reicht').getByText('nicht abrufbar').waitFor();
  assert.equal(await seite.getByText('Keine Papierrolle eingetragen').count(), 0);

  b.beenden();
  await seite.clock.runFor(15_000);
  await seite.getByText('Die Box antwortet gerade nicht.').waitFor();
  await punkt('Drucker bereit').getByText('„DNP DS620“').waitFor();
  await seite.getByRole('link', { name: 'Booth starten' }).click();
  await seite.getByText('Die Prüfung ließ sich nicht laden.').waitFor();
});

test('warnings of an unattended booth stay until somebody has seen them', async () => {
  const b = await testbox();
  const warnen = (text: string) =>
    b.fragen('POST', '/api/betreuer-warnung', { art: 'papier', wert: 9, text });
  await warnen('Noch 40 Blatt');
  // Both warnings have the same art, and the band further down shows the second alone. Its tags
  // must arrive as plain characters, not as bold type.
  await warnen('Noch <b>9</b> Blatt');
  // The operator's phone sees the same, and may change nothing without the key.
  const { seite: handy } = await neueSeite({ extraHTTPHeaders: VON_AUSSEN });
  await b.fragen('POST', '/api/projekte', { name: 'Mia & Jan', start: 'sofort' });
  await handy.goto(`${b.basis}/cockpit.html`);
  await handy.getByRole('heading', { name: 'Mia & Jan' }).waitFor();
  const kennung = handy.getByRole('dialog', { name: 'Gerätekennung' });
  await kennung.getByRole('textbox').fill('VELMARIS-FALSCH');
  await kennung.getByRole('button', { name: 'Übernehmen' }).click();
  await kennung.getByText('Diese Kennung passt nicht.').waitFor();
  await kennung.getByRole('button', { name: 'Abbrechen' }).click();
  // Taking the warning away needs the key, so the dialog comes up a second time. Cancelling it
  // leaves the warning on the box for the next page to find.
  await handy.getByRole('button', { name: 'Gesehen' }).click();
  await kennung.getByRole('button', { name: 'Abbrechen' }).click();
  await gesagt(handy, 'Nicht gelöscht: ');

  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/cockpit.html`);
  const band = seite.getByRole('alert');
  await band.waitFor();
  // The pattern is tied at both ends, so it fails if the first warning is still listed. A time of
  // day follows the text.
  assert.match(
    (await band.getByRole('listitem').allTextContents()).join(),
    /^Noch <b>9<\/b> Blatt \d\d:\d\d$/,
  );
  await seite.getByRole('button', { name: 'Gesehen' }).click();
  await band.waitFor({ state: 'detached' });
  assert.deepEqual((await b.fragen('GET', '/api/betreuer-warnung')).antwort.warnungen, []);
});

test('the first steps tick themselves from what the box shows', async () => {
  const b = await testbox();
  const { seite } = await neueSeite();
  await seite.clock.install();
  await seite.goto(`${b.basis}/onboarding.html`);
  await seite.getByText('Noch 7 Schritte bis zur ersten Feier').waitFor();
  // Going by the texts below, these settings tick four steps: the name, the occasion and two about
  // printing, which is off. The photo counted next ticks two more, so 7 - 6 leaves 1.
  await b.fragen('PUT', '/api/settings', {
    eventName: 'Mia & Jan',
    printing: false,
    anlass: 'hochzeit',
  });
  b.statistik.recordStat('photo');
  await seite.clock.runFor(8000);
  await gesagt(seite, 'Schritt erledigt ✓');
  await seite.getByText('Noch 1 Schritt bis zur ersten Feier').waitFor();
  assert.deepEqual(await seite.locator('.erledigt .k-text > span').allTextContents(), [
    'Erledigt · „Mia & Jan“ ',
    'Erledigt · Webcam hat schon ein Bild geliefert ',
    'Erledigt · Druck ist aus ',
    'Erledigt · nicht nötig, Druck ist aus ',
    'Erledigt · Anlass: Hochzeit ',
    'Erledigt · 1 Aufnahme ',
  ]);
});

test('the statistics count days, kinds and hours', async () => {
  const ordner = tempordner();
  mkdirSync(join(ordner, 'photos'));
  // Months count from 0, so 2 is March. The time is local, and the file name carries it in
  // milliseconds; eigenes.jpg has none and must not turn up among the hours.
  const um = (stunde: number) => new Date(2027, 2, 5, stunde, 10).getTime();
  for (const name of [
    `velmaris_${um(21)}_0a1b2c.jpg`,
    `velmaris_${um(21)}_0a1b2d.mp4`,
    'eigenes.jpg',
  ]) {
    writeFileSync(join(ordner, 'photos', name), 'x');
  }
  const b = await testbox({ ordner });
  const tage = b.statistik.stats.days;
  tage['2027-03-04'] = { photo: 1200, video: 3, print: 40 };
  tage['2027-03-05'] = { photo: 300, guest: 1 };
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/analytics.html`);
  await seite.locator('.kopf').getByText('Auswertung').waitFor();
  await seite.locator('.kennzahl').first().waitFor();
  // 1.504 is 1200 + 3 + 300 + 1: photo, video and guest of both days. The 40 prints stand apart
  // and are not added.
  assert.deepEqual(await seite.locator('.kennzahl > b').allTextContents(), [
    '1.504',
    '40',
    '0',
    '1',
    '0',
    '3',
  ]);
  const titel = (ort: string) =>
    seite.locator(`${ort} > [title]`).evaluateAll((s) => s.map((e) => (e as HTMLElement).title));
  assert.deepEqual(await titel('#tage'), ['1203 Aufnahmen', '301 Aufnahmen']);
  // The hours start at 0, so index 21 is nine in the evening. The 2 comes from the two files named
  // with um(21), not from the day counts.
  assert.equal((await titel('#stunden'))[21], '21 Uhr: 2');
  assert.deepEqual(await seite.locator('#modi b').allTextContents(), ['1.500', '0', '0', '3', '1']);
  // On a phone the hours below them are wider than the columns.
  await seite.setViewportSize({ width: 390, height: 664 });
  const breiter = await seite.$$eval('.saeule > i', (alle) =>
    alle.filter((i) => i.clientWidth > (i.parentElement?.clientWidth ?? 0)),
  );
  assert.equal(breiter.length, 0);
  assert.deepEqual(fehler, []);
});
