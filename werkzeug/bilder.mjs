// The pictures that the build makes: the product's mark in every size and place where browsers and
// pages look for it, and the line icons as files.
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import sharp from 'sharp';
import { WURZEL } from './einrichten.mjs';
import { modul } from './modul.mjs';

const MARKE = `${WURZEL}src/seite/marke.svg`;
/** Addresses of the mark as it is drawn … */
const GEZEICHNET = [
  'favicon.svg',
  'assets/favicon.svg',
  'assets/fav-marke.svg',
  'assets/velmaris-mark.svg',
  'vl/marke/velmaris-mark.svg',
];
/** … and as a picture of so many pixels. */
const GERASTERT = {
  'icon-192.png': 192,
  'icon-512.png': 512,
  'assets/favicon-32.png': 32,
  'assets/favicon-180.png': 180,
};

const alsDatei = (pfad) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="none" stroke="#000" stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round"><path d="${pfad}"/></svg>\n`;

const alsApp = (pfad, farbe) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><rect width="64" height="64" rx="15" fill="${farbe}"/><path d="${pfad}" transform="translate(14 14) scale(1.5)" fill="none" stroke="#14141a" stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round"/></svg>\n`;

/** What messengers show beside a link, and walls while they have no photo: the mark on a poster. */
async function vorschaubild(marke) {
  const zeichen = await sharp(marke, { density: 450 }).resize(400).png().toBuffer();
  return sharp(`${WURZEL}src/seite/vorschaubild.svg`)
    .resize(1200, 630)
    .composite([{ input: zeichen }])
    .png()
    .toBuffer();
}

/** Writes them below a folder of built pages. */
export async function bilderMachen(ordner) {
  const schreiben = (adresse, inhalt) => {
    const ziel = `${ordner}/${adresse}`;
    mkdirSync(dirname(ziel), { recursive: true });
    writeFileSync(ziel, inhalt);
  };
  const marke = readFileSync(MARKE);
  for (const adresse of GEZEICHNET) schreiben(adresse, marke);
  const { LINIENBILDER } = await modul('seite/gemeinsam/zeichnungen.ts');
  for (const [name, pfad] of Object.entries(LINIENBILDER)) {
    schreiben(`assets/icons/${name}.svg`, alsDatei(pfad));
  }
  const { PLATTFORMEN } = await modul('vertrieb/gemeinsam/plattformen.ts');
  const { modulNach } = await modul('vertrieb/gemeinsam/daten.ts');
  for (const { name, modul: slug, farbe } of PLATTFORMEN) {
    schreiben(`assets/appicons/${name}.svg`, alsApp(LINIENBILDER[modulNach(slug).icon], farbe));
  }
  schreiben('og-image.png', await vorschaubild(marke));
  await Promise.all(
    Object.entries(GERASTERT).map(async ([adresse, kante]) => {
      const dichte = (72 * kante) / 64;
      schreiben(adresse, await sharp(marke, { density: dichte }).resize(kante).png().toBuffer());
    }),
  );
}
