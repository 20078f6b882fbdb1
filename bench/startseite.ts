/*
 * Compares how soon a phone can read the box's start page with how soon it can read bare text from
 * a minimal server. Seven rounds measure both in turn, so a slow spell of the machine tends to hit
 * both sides of the ratio.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { boxStarten, browserStarten, type Melden, mitte, tempordner } from './hilfen.ts';
import { besuchen, blosserText, blosserWirt } from './hilfen-handy.ts';

export default async function (melden: Melden) {
  const daten = tempordner();
  mkdirSync(join(daten, 'config'));
  const oeffentlich = { boxNurFotobox: false, werbeseitenAufBox: true };
  // Has to be written before the box starts on this folder, so that the settings are there from
  // its first read.
  writeFileSync(join(daten, 'config/settings.json'), JSON.stringify(oeffentlich));
  const box = await boxStarten(daten);
  const browser = await browserStarten();
  const bloss = await blosserWirt();
  const besuche: (Awaited<ReturnType<typeof besuchen>> & { text: number })[] = [];
  for (let n = 0; n < 7; n++) {
    const text = await blosserText(browser, bloss.adresse);
    besuche.push({ ...(await besuchen(browser, `http://127.0.0.1:${box.port}/`)), text });
  }
  await browser.close();
  await box.ende();
  bloss.ende();
  const von = (was: keyof (typeof besuche)[0]) => besuche.map((besuch) => besuch[was]);
  melden(
    'Start page: until a phone can read it / bare text',
    mitte(von('lesbar')) / mitte(von('text')),
    // Bare text takes about 100 ms; the page may take 500.
    5,
  );
  // Layout shift and size count by their worst visit, so one bad load among seven is enough to
  // show.
  melden('The same: layout shift', Math.max(...von('verschoben')), 0.05);
  melden('The same: KB before the first scroll', Math.max(...von('ersterBlick')) / 1000, 300);
}
