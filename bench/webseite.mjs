/*
 * Measures how a website with 20 pictures reaches a phone: the time until it can be read, its
 * layout shift and its size. One box serves it from a temporary picture folder. Before each of the
 * twelve visits the settings are changed to another style and layout, and a page of bare text is
 * timed as the yardstick. The reading time is reported as a ratio to that text, while shift and
 * size are reported for the worst visit.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { boxStarten, browserStarten, mitte, tempordner } from './hilfen.mjs';
import { besuchen, blosserText, blosserWirt } from './hilfen-handy.mjs';

const STILE = ['konfetti', 'samt', 'studio', 'nacht', 'schlicht', 'eigen'];
const LAYOUTS = ['klassisch', 'geteilt', 'galerie', 'ruhig'];
const BILDER = Array.from({ length: 20 }, (_, i) => `bild${i}.jpg`);

async function bilderordner() {
  const daten = tempordner();
  mkdirSync(join(daten, 'bilder'));
  // Noise compresses badly, so the JPEG gets a realistic weight; a plain area of this size would
  // shrink to very little.
  const noise = { type: 'gaussian', mean: 128, sigma: 30 };
  const create = { width: 1600, height: 1067, channels: 3, noise, background: '#000' };
  const bild = await sharp({ create }).jpeg({ quality: 80 }).toBuffer();
  // The picture is encoded once and its bytes are stored under 20 names, so the page has 20
  // different files to ask for.
  for (const name of BILDER) writeFileSync(join(daten, 'bilder', name), bild);
  return daten;
}

/**
 * Switches on all seven sections and uses each picture once: the first for the title, the second
 * for the text about the firm, the other 18 for the gallery.
 */
const webseite = (stil, layout) => ({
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

export default async function (melden) {
  const box = await boxStarten(await bilderordner());
  const basis = `http://127.0.0.1:${box.port}`;
  const browser = await browserStarten();
  const bloss = await blosserWirt();
  const besuche = [];
  // Twelve rounds over six styles and four layouts. The second pass starts at n = 6, and 6 % 4 =
  // 2, so 'konfetti' is seen first as 'klassisch' and then as 'galerie'.
  for (const [n, stil] of [...STILE, ...STILE].entries()) {
    await fetch(`${basis}/api/settings`, {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ webseite: webseite(stil, LAYOUTS[n % LAYOUTS.length]) }),
    });
    // Timed in the same round as the website, so both meet the machine in a similar state.
    const text = await blosserText(browser, bloss.adresse);
    // Reads the document, so it has to run in the page and can use nothing from this module. The
    // page counts as ready once data-stand is empty or gone.
    const fertig = () => !document.querySelector('#seite').dataset.stand;
    const besuch = { ...(await besuchen(browser, `${basis}/seite.html`, { fertig })), text };
    if (process.env.EINZELN) console.log(stil, LAYOUTS[n % LAYOUTS.length], besuch);
    besuche.push(besuch);
  }
  await browser.close();
  box.ende();
  bloss.ende();
  const von = (was) => besuche.map((besuch) => besuch[was]);
  melden(
    'Website with 20 pictures: until a phone can read it / bare text',
    mitte(von('lesbar')) / mitte(von('text')),
    // Bare text takes about 100 ms; the website may take 500.
    5,
  );
  // The highest value and not the middle one, because a single style that jumps should be enough
  // to show.
  melden('The same: layout shift, in the worst style', Math.max(...von('verschoben')), 0.05);
  melden(
    'The same: KB without pictures, in the heaviest style',
    Math.max(...von('bytes')) / 1000,
    150,
  );
}
