/*
 * Compares a phone's visit to a website full of pictures with a visit to bare text, over six
 * styles and four layouts. The box gets its pictures from a temporary folder, and its settings are
 * replaced before each visit, so the visits must run one after the other. Each result of besuchen
 * is stored together with the text time of the same round. At the end the list is read column by
 * column: reading time as a ratio, layout shift and size as the highest value found.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import {
  boxStarten,
  browserStarten,
  einstellen,
  type Melden,
  mitte,
  rauschen,
  tempordner,
} from './hilfen.ts';
import { besuchen, blosserText, blosserWirt } from './hilfen-handy.ts';

const STILE = ['konfetti', 'samt', 'studio', 'nacht', 'schlicht', 'eigen'];
const LAYOUTS = ['klassisch', 'geteilt', 'galerie', 'ruhig'];
const BILDER = Array.from({ length: 20 }, (_, i) => `bild${i}.jpg`);

async function bilderordner(): Promise<string> {
  const daten = tempordner();
  mkdirSync(join(daten, 'bilder'));
  // Encoded a single time; the loop below only writes the same bytes under each of the 20 names.
  const bild = await sharp(rauschen(1600, 1067)).jpeg({ quality: 80 }).toBuffer();
  for (const name of BILDER) writeFileSync(join(daten, 'bilder', name), bild);
  return daten;
}

/**
 * Titel and ueber take the first two pictures and the gallery the remaining 18, so no picture is
 * used twice. The layout may be undefined only because an indexed lookup is typed that way.
 */
const webseite = (stil: string, layout: string | undefined) => ({
  stil,
  layout,
  abschnitte: ['ablauf', 'pakete', 'galerie', 'ueber', 'fragen', 'buchung', 'kontakt'].map(
    (id) => ({ id, an: true }),
  ),
  texte: {
    titel: 'Die Fotobox, an der alle *hängen bleiben*',
    unter: 'Wir bauen auf, Ihre Gäste drücken ab. Gedruckt in acht Sekunden, online noch nachts.',
    ueberText: 'Angefangen haben wir 2017 mit einer selbst gebauten Kiste. '.repeat(8),
  },
  bilder: { titel: BILDER[0], ueber: BILDER[1], galerie: BILDER.slice(2) },
  kontakt: { telefon: '0251 1234567', email: 'hallo@beispiel.de' },
});

export default async function (melden: Melden) {
  const box = await boxStarten(await bilderordner());
  const basis = `http://127.0.0.1:${box.port}`;
  const browser = await browserStarten();
  const bloss = await blosserWirt();
  // What a visit returns, with the time of the bare text added, so that both sides of the ratio
  // come from one list.
  const besuche: (Awaited<ReturnType<typeof besuchen>> & { text: number })[] = [];
  // The list of styles is run through twice. Its length 6 is no multiple of the 4 layouts, so each
  // style meets another layout in the second pass: 'samt' has n = 1 and then 7, which gives
  // 'geteilt' and 'ruhig'.
  for (const [n, stil] of [...STILE, ...STILE].entries()) {
    // Awaited, so that the visit below sees the new style and not the one before.
    await einstellen(basis, { webseite: webseite(stil, LAYOUTS[n % LAYOUTS.length]) });
    const text = await blosserText(browser, bloss.adresse);
    // Passed as a function because it reads the document of the visited page. It must not use
    // variables from here.
    const fertig = () => !document.querySelector<HTMLElement>('#seite')?.dataset.stand;
    const besuch = { ...(await besuchen(browser, `${basis}/seite.html`, fertig)), text };
    if (process.env.EINZELN) console.log(stil, LAYOUTS[n % LAYOUTS.length], besuch);
    besuche.push(besuch);
  }
  await browser.close();
  await box.ende();
  bloss.ende();
  // Picks one measured value out of all twelve visits; the key type turns a misspelt name into a
  // type error.
  const von = (was: keyof (typeof besuche)[0]) => besuche.map((besuch) => besuch[was]);
  melden(
    'Website with 20 pictures: until a phone can read it / bare text',
    mitte(von('lesbar')) / mitte(von('text')),
    // Bare text takes about 100 ms; the website may take 500.
    5,
  );
  melden('The same: layout shift, in the worst style', Math.max(...von('verschoben')), 0.05);
  // Bytes are divided by 1000, so the limit of 150 stands for 150,000 bytes.
  melden(
    'The same: KB without pictures, in the heaviest style',
    Math.max(...von('bytes')) / 1000,
    150,
  );
}
