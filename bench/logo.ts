import sharp from 'sharp';
import type {} from '../src/marke/public/vl/logo-editor.ts';
import { boxStarten, browserStarten, type Melden, mitte } from './hilfen.ts';

/**
 * Against opening the same picture and drawing it once as smoothly: the wait for the cut, and the longest
 * pause.
 */
const WARTEN = 5;
const STILLSTAND = 0.6;

const LOGO = `<svg xmlns="http://www.w3.org/2000/svg" width="4000" height="3000">
  <rect width="4000" height="3000" fill="#fff"/><circle cx="800" cy="1500" r="500" fill="#d4145a"/>
  <text x="1450" y="1700" font-family="serif" font-size="560" fill="#17171c">Nordlicht</text></svg>`;

/** Runs in the page: how long until the logo shows without its ground, and the longest pause. */
async function einrichten(adresse: string) {
  const datei = new File([await (await fetch(adresse)).blob()], 'logo.jpg', { type: 'image/jpeg' });
  const beginn = performance.now();
  const ms = { bloss: 0, editor: 0, stillstand: 0 };
  const bild = await createImageBitmap(datei);
  const stift = new OffscreenCanvas(1600, 1200).getContext('2d', { willReadFrequently: true })!;
  stift.imageSmoothingQuality = 'high';
  stift.drawImage(bild, 0, 0, 1600, 1200);
  stift.getImageData(0, 0, 1600, 1200);
  ms.bloss = performance.now() - beginn;

  let zuletzt = performance.now();
  const uhr = setInterval(() => {
    ms.stillstand = Math.max(ms.stillstand, performance.now() - zuletzt);
    zuletzt = performance.now();
  }, 4);
  const start = performance.now();
  const fertig = window.VlLogoEditor.oeffnen(datei);
  while (!document.querySelector('.le-kacheln img[src]')) await new Promise(requestAnimationFrame);
  ms.editor = performance.now() - start;
  clearInterval(uhr);
  document.querySelector<HTMLDialogElement>('.vl-logo-editor')!.close();
  await fertig;
  return ms;
}

/** The operator drops a photo of a logo and sees it cut out, while the page stays usable. */
export default async function (melden: Melden) {
  const jpeg = await sharp(Buffer.from(LOGO)).jpeg({ quality: 90 }).toBuffer();
  const adresse = `data:image/jpeg;base64,${jpeg.toString('base64')}`;
  const box = await boxStarten();
  const browser = await browserStarten();
  const seite = await browser.newPage({ viewport: { width: 1440, height: 900 } });
  await seite.goto(`http://127.0.0.1:${box.port}/booth-editor.html`);
  await seite.waitForFunction(() => 'VlLogoEditor' in window);
  const laeufe: Awaited<ReturnType<typeof einrichten>>[] = [];
  for (let i = 0; i < 7; i++) laeufe.push(await seite.evaluate(einrichten, adresse));
  const von = (was: 'bloss' | 'editor' | 'stillstand') => mitte(laeufe.map((ms) => ms[was]));
  const [bloss, editor, stillstand] = [von('bloss'), von('editor'), von('stillstand')];
  const nach = `A 12-megapixel logo is cut out after ${Math.round(editor)} ms`;
  melden(`${nach} / opening it`, editor / bloss, WARTEN);
  melden('The longest pause of the page meanwhile / the same', stillstand / bloss, STILLSTAND);
  await browser.close();
  await box.ende();
}
