// The photo wall on a projector: a mosaic of five thousand fields, and a party of ten hours.
import { linkSync, mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import type {} from '../src/wand/seite/mosaik/mosaik.ts';
import {
  boxStarten,
  browserStarten,
  fotoname,
  type Melden,
  mitte,
  seitenspeicher,
  tempordner,
} from './hilfen.ts';

/**
 * Returns the unfinished sharp pipeline, so each caller picks its own format, PNG for the motif
 * and JPEG for the photos.
 */
const flaeche = (breite: number, hoehe: number, background: string) =>
  sharp({ create: { width: breite, height: hoehe, channels: 3, background } });

/** A box whose wall shows a motif of so many columns, made of so many photos. */
async function feier(mosaicCols: number, fotos: number) {
  const daten = tempordner();
  mkdirSync(join(daten, 'photos'));
  mkdirSync(join(daten, 'config'));
  const motiv = (await flaeche(240, 160, '#d08040').png().toBuffer()).toString('base64');
  const settings = {
    mosaicMode: 'photomosaic',
    mosaicCols,
    mosaicTarget: `data:image/png;base64,${motiv}`,
  };
  writeFileSync(join(daten, 'config', 'settings.json'), JSON.stringify(settings));
  const bild = join(daten, 'bild.jpg');
  await flaeche(96, 64, '#3050c0').jpeg().toFile(bild);
  // Hard links give thousands of names to one file, so 4900 photos need the disk space of one. A
  // hard link cannot cross file systems, which is why the picture lies in the same data folder.
  for (let i = 0; i < fotos; i++) {
    linkSync(bild, join(daten, 'photos', fotoname(i)));
  }
  const box = await boxStarten(daten);
  const basis = `http://127.0.0.1:${box.port}`;
  const body = new Uint8Array(await flaeche(1200, 800, '#c03050').jpeg().toBuffer());
  const hochladen = async (platz?: number) => {
    const headers = { 'Content-Type': 'image/jpeg' };
    // Compared with undefined, not by truth, so place 0 would still be sent as ?platz=0.
    const frage = platz === undefined ? '' : `?platz=${platz}`;
    const antwort = await fetch(`${basis}/api/photos${frage}`, { method: 'POST', headers, body });
    await antwort.arrayBuffer();
  };
  return { basis, hochladen, ende: box.ende };
}

/** Runs in the page: frames per second, with something to do for each. */
async function bilder({ ms, kopieren }: { ms: number; kopieren: boolean }) {
  const neue = () => {
    const leinwand = document.createElement('canvas');
    leinwand.width = 1920;
    leinwand.height = 1080;
    leinwand.style.cssText = 'position:fixed;inset:0';
    return leinwand;
  };
  const [von, nach] = [neue(), neue()];
  // Both modes create the canvases, but only the copying mode shows one and draws on it. On the
  // wall the loop just counts the frames which the wall's own work leaves.
  if (kopieren) document.body.append(nach);
  const stift = nach.getContext('2d')!;
  von.getContext('2d')!.fillRect(0, 0, 900, 900);
  const beginn = performance.now();
  let zahl = 0;
  while (performance.now() - beginn < ms) {
    await new Promise(requestAnimationFrame);
    if (kopieren) stift.drawImage(von, 0, 0);
    zahl++;
  }
  nach.remove();
  // Divides by the time that really passed, because the last frame may end after the limit: 121
  // frames in 2017 ms are 60 per second.
  return (zahl * 1000) / (performance.now() - beginn);
}

/** Every second a guest's photo flies to its field, pops in and glows. */
async function fluessig(melden: Melden) {
  const { basis, ende, hochladen } = await feier(87, 4900);
  const browser = await browserStarten();
  const viewport = { width: 1920, height: 1080 };
  const wand = await browser.newPage({ viewport });
  const vergleich = await browser.newPage({ viewport });
  await wand.goto(`${basis}/mosaic.html`);
  // Counts the fields that are already painted, by the alpha value at the centre of each. A pixel
  // has 4 bytes and a row 1920 pixels, so a field at x 10, y 20 with side 20 has its centre at 20,
  // 30 and its alpha at 4 * (30 * 1920 + 20) + 3 = 230483.
  const steht = () =>
    wand.evaluate(() => {
      const { data } = document
        .querySelector('canvas')!
        .getContext('2d')!
        .getImageData(0, 0, 1920, 1080);
      return Array.from({ length: 4900 }, (_, i) => {
        const { s, x, y } = window.PMosaic.feldRechteck(i)!;
        return data[4 * (Math.floor(y + s / 2) * 1920 + Math.floor(x + s / 2)) + 3]! > 250;
      }).filter(Boolean).length;
    });
  await wand.waitForFunction(() => window.PMosaic?.feldRechteck(0));
  // Measuring starts once 4600 of the 4900 fields are opaque, so the first filling of the wall
  // does not slow the frames that count.
  while ((await steht()) < 4600) await wand.waitForTimeout(2000);

  let platz = 0;
  // Places go up in steps of 37 (37, 74, 111), so the photos land spread over the wall. The upload
  // is not awaited, so a slow answer does not delay the next one.
  const uhr = setInterval(() => {
    platz += 37;
    hochladen(platz);
  }, 1000);
  const anteile: number[] = [];
  for (let i = 0; i < 5; i++) {
    // A page in the background gets few animation frames or none, so whichever page is measured
    // must be in front.
    await vergleich.bringToFront();
    const kopie = await vergleich.evaluate(bilder, { ms: 2000, kopieren: true });
    await wand.bringToFront();
    // Gives the wall two seconds to get going again after it was hidden.
    await wand.waitForTimeout(2000);
    const rate = await wand.evaluate(bilder, { ms: 4000, kopieren: false });
    if (process.env.EINZELN) console.log({ rate, kopie });
    // Each round is divided by its own comparison, so the speed of the machine cancels out: 45
    // frames against 60 give 0.75.
    anteile.push(rate / kopie);
  }
  // Uploads stop before the box does, or the next one would meet a closed server.
  clearInterval(uhr);
  await browser.close();
  await ende();
  const name = 'Mosaic of 5,000 with a photo each second / frames of bare copying';
  melden(name, mitte(anteile), 0.5, { mindestens: true });
}

const STUNDEN = 10;

/** A photo every minute, by a clock that runs ahead. */
async function abend(melden: Melden) {
  const { basis, ende, hochladen } = await feier(18, 0);
  const browser = await browserStarten();
  const seite = await browser.newPage({ viewport: { width: 1920, height: 1080 } });
  // Must come before the page loads, so that the page's timers and dates use the clock that can be
  // moved.
  await seite.clock.install();
  await seite.goto(`${basis}/mosaic.html`);
  const cdp = await seite.context().newCDPSession(seite);
  // One upload and one jump of 60 seconds make a minute, so four hours are 240 photos. The memory
  // is read only after the last of them.
  const vergehen = async (stunden: number) => {
    for (let i = 0; i < stunden * 60; i++) {
      await hochladen();
      await seite.clock.fastForward(60_000);
    }
    return seitenspeicher(browser, cdp);
  };
  // The first four hours fill the wall and give the base value. The other six go on in the same
  // page, so whatever it fails to release in 360 more photos shows in the ratio.
  const anfang = await vergehen(4);
  const zuletzt = await vergehen(STUNDEN - 4);
  if (process.env.EINZELN) console.log({ anfang, zuletzt });
  await browser.close();
  await ende();
  melden(`memory of a wall after ${STUNDEN} hours / once it is full`, zuletzt / anfang, 1.2);
}

/**
 * One after the other, so that neither measurement loads the machine during the other.
 */
export default async function (melden: Melden) {
  await fluessig(melden);
  await abend(melden);
}
