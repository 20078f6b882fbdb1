/*
 * Drives the paper planner and the calibration dialog in a browser against a box started for the
 * test, then asks the box's API what was kept. Files and settings are prepared before testbox
 * starts, and visible text is awaited before the next step. Slow or failing answers are staged
 * with page routes and, for the printer, with a plan file rewritten halfway. The expected numbers
 * follow from the values at the top of each test, so changing one of those changes later
 * assertions.
 */
import assert from 'node:assert/strict';
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { tempordner, testbox } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import type {} from './public/ui/kalibrieren.ts';

test('an operator loads a roll and sees for how long it lasts', async () => {
  const ordner = tempordner();
  mkdirSync(join(ordner, 'config'));
  // The three days with prints average 210 / 3 = 70. With the day of 0 counted it would be 52.5,
  // so the 70 expected below shows that idle days drop out.
  const drucke = { '2026-05-02': 50, '2026-05-03': 0, '2026-05-09': 70, '2026-05-16': 90 };
  const days = Object.fromEntries(Object.entries(drucke).map(([tag, print]) => [tag, { print }]));
  writeFileSync(join(ordner, 'config', 'stats.json'), JSON.stringify({ days }));
  const { basis, fragen } = await testbox({ ordner, settings: { printer: 'DNP DS620' } });
  const { seite, fehler } = await neueSeite();
  // The promise hands over its resolver at once; calling nennen() later lets the held answer go
  // out.
  let nennen = () => {};
  const genannt = new Promise<void>((geschehen) => {
    nennen = geschehen;
  });
  await seite.route('**/api/printers', async (weg) => {
    await genannt;
    await weg.fulfill({ json: { printers: ['Canon'] } });
  });
  await seite.goto(`${basis}/material-planer.html#neu`);
  await seite.getByText('Noch keine Rolle', { exact: true }).waitFor();
  // Without its number, a roll is not loaded with the one that stood there before.
  await seite.getByLabel('Bilder laut Packung').fill('');
  // The system names its printers late, and nobody's typing is lost to that.
  nennen();
  await seite.locator('option[value="Canon"]').waitFor({ state: 'attached' });
  await seite.keyboard.press('Enter');
  await seite.getByRole('button', { name: 'Rolle einlegen', exact: true }).click();
  assert.deepEqual((await fragen('GET', '/api/papier')).antwort.rollen, []);
  await seite.getByLabel('Bilder laut Packung').fill('352');
  await seite.getByLabel('Charge').fill(' L7 ');
  // Pressed again while the box is slow, it is still one roll.
  const einlegen = seite.getByRole('button', { name: 'Rolle einlegen · 350 nutzbar' });
  // Both clicks run in one go inside the page, before an answer can arrive, so it takes the flag
  // that einlegen sets before its first await to stop the second.
  await einlegen.evaluate((knopf: HTMLElement) => {
    knopf.click();
    knopf.click();
  });
  await gesagt(seite, 'Rolle eingelegt — die Box zählt ab jetzt mit');
  const kennzahl = (name: string) => seite.locator('.kennzahl', { hasText: name });
  // 352 on the pack less 2 test prints leaves 350, and 350 / 70 is 5,0.
  await kennzahl('Reicht noch für').getByText('5,0', { exact: true }).waitFor();
  await kennzahl('Reicht noch für').getByText('Eventtage bei 70 Drucken je Tag').waitFor();
  await seite.getByText('DNP DS620 · 10 × 15 cm').waitFor();

  // A number that is none books nothing; the dialog waits for a better one.
  await seite.getByRole('button', { name: 'Fehldrucke …' }).click();
  const anzahl = seite.getByRole('spinbutton', { name: 'Fehldrucke nachtragen' });
  await anzahl.fill('0');
  await anzahl.press('Enter');
  // 350 - 300 leaves 50 of 352, about 14 %, which is under the 15 % where the chip turns to "fast
  // leer".
  await anzahl.fill('300');
  await anzahl.press('Enter');
  await seite.getByText('fast leer').waitFor();
  assert.equal(await seite.getByRole('meter').getAttribute('aria-valuenow'), '50');

  await seite.getByRole('button', { name: 'Leer', exact: true }).click();
  await seite.getByRole('button', { name: 'Verbraucht', exact: true }).click();
  await seite.getByText('0 von 1 in Gebrauch').waitFor();
  const [rolle] = (await fragen('GET', '/api/papier')).antwort.rollen;
  assert.deepEqual([rolle.charge, rolle.nachgetragen, rolle.leer], ['L7', 300, true]);
  assert.deepEqual(fehler, []);
});

test('a calibration sheet moves the next prints to the middle', async () => {
  const plan = join(tempordner(), 'plan.json');
  // kaputt makes the first print on DNP fail; the file is written anew without it before the
  // second try.
  writeFileSync(plan, JSON.stringify({ drucker: ['DNP'], kaputt: ['DNP'] }));
  const { basis, fragen } = await testbox({
    settings: { printer: 'DNP', druck: { versatzH: 19.5, versatzV: -0.5, maxProStunde: 60 } },
    env: { VELMARIS_DRUCK_PRUEFUNG: plan },
  });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${basis}/material-planer.html`);
  await seite.evaluate(async (adresse) => {
    await import(adresse);
    window.VLKalibrieren?.zeigen({
      fertig(...mm) {
        document.title = mm.join();
      },
    });
  }, '/ui/kalibrieren.js');
  await seite.getByText('(bisher +19,5 mm, -0,5 mm)').waitFor();
  const blatt = seite.getByRole('button', { name: 'Kalibrierblatt drucken' });
  await blatt.click();
  await seite.getByText(/^Druck fehlgeschlagen: .*\. Strom und USB-Kabel prüfen/).waitFor();
  writeFileSync(plan, JSON.stringify({ drucker: ['DNP'] }));
  await blatt.click();
  await seite.getByText('Gedruckt auf „DNP“. Jetzt die Zahlen ablesen.').waitFor();

  // 4 at the top against 1 at the bottom moves the picture by (4 - 1) / 2 = 1,5 mm, and -0,5 + 1,5
  // gives the +1 expected below.
  await seite.getByLabel('Oben').selectOption('4');
  await seite.getByText('↓ 1,5 mm', { exact: true }).waitFor();
  // (4 - 0) / 2 = 2 on top of 19,5 would be 21,5; the expected +20 is the limit.
  await seite.getByLabel('Links').selectOption('4');
  await seite.getByLabel('Rechts').selectOption('0');
  await seite.getByText('waagerecht +20 mm, senkrecht +1 mm').waitFor();
  await seite.getByRole('button', { name: 'Übernehmen' }).click();
  await seite.getByText('Übernommen. Zur Kontrolle ein zweites Blatt drucken.').waitFor();
  await seite.getByText('mittig').waitFor();
  const { druck } = (await fragen('GET', '/api/settings?geraet=1')).antwort;
  // maxProStunde was never touched in the dialog and must survive the saving of its two
  // neighbours.
  assert.deepEqual([druck.versatzH, druck.versatzV, druck.maxProStunde], [20, 1, 60]);
  assert.equal(await seite.title(), '20,1');
  await seite.keyboard.press('Escape');
  await seite.locator('dialog').waitFor({ state: 'detached' });

  // The box did not tell its offsets when the dialog was opened; they count all the same.
  await seite.route('**/api/settings?geraet=1', (weg) => weg.abort(), { times: 1 });
  await seite.evaluate(() => window.VLKalibrieren?.zeigen());
  await seite.getByText('(bisher 0 mm, 0 mm)').waitFor();
  await seite.getByLabel('Oben').selectOption('3');
  await seite.getByRole('button', { name: 'Übernehmen' }).click();
  // The aborted request was the one at opening, so saving reads again and finds 20 and 1; the
  // reading of 3 adds (3 - 1) / 2 = 1. Counted from the 0 on display, it would have ended at 0 and
  // 1.
  await seite.getByText('(bisher +20 mm, +2 mm)').waitFor();
  assert.equal((await fragen('GET', '/api/stats')).antwort.totals.print, undefined);
  assert.deepEqual(fehler, []);
});
