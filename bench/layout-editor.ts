import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { boxStarten, browserStarten, type Melden, rauschen, tempordner } from './hilfen.ts';

/** The longest that a finger may wait for the element that it drags. */
const BILD_MS = 33;

/** A picture of soft colours, as large in its file as a photo. */
async function bild(breite: number, hoehe: number, format: 'jpeg' | 'png'): Promise<string> {
  const weich = sharp(rauschen(breite, hoehe)).blur(3);
  const inhalt = await weich.toFormat(format, { quality: 85 }).toBuffer();
  return `data:image/${format};base64,${inhalt.toString('base64')}`;
}

/** A frame around everything, open in the middle. */
async function rahmen(): Promise<string> {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="1400" height="2100">
    <path fill="#244b3c" fill-rule="evenodd" d="M0 0h1400v2100H0zM40 40h1320v2020H40z"/></svg>`;
  const png = await sharp(Buffer.from(svg)).png().toBuffer();
  return `data:image/png;base64,${png.toString('base64')}`;
}

/** All that a template can hold, on one sheet. */
async function volleVorlage(): Promise<object> {
  const [bgImage, logo, overlay] = await Promise.all([
    bild(4000, 3000, 'jpeg'),
    bild(900, 600, 'png'),
    rahmen(),
  ]);
  const platz = (i: number, spalten: number, w: number, h: number) => ({
    x: 0.04 + (i % spalten) * (0.92 / spalten),
    y: 0.03 + Math.floor(i / spalten) * h * 1.1,
    w,
    h,
    r: i % 5,
  });
  const zeile = (y: number) => ({ x: 0.5, y, size: 60, font: 'antiqua' });
  return {
    id: 'voll',
    name: 'Voll',
    kind: 'single',
    format: 'hoch-4x6',
    title: '{event}',
    line1: '{date}',
    line2: 'Schön, dass ihr da wart',
    rounded: true,
    bgImage,
    overlay,
    layout: {
      cells: Array.from({ length: 12 }, (_, i) => ({
        ...platz(i, 3, 0.28, 0.17),
        rahmen: '#ffffff',
        rahmenB: 8,
        schatten: true,
      })),
      texts: { title: zeile(0.8), line1: zeile(0.85), line2: zeile(0.9) },
      images: Array.from({ length: 6 }, (_, i) => ({ ...platz(i, 6, 0.1, 0.05), src: logo })),
      qr: { x: 0.8, y: 0.85, s: 0.14 },
      extras: Array.from({ length: 16 }, (_, i) =>
        i % 2
          ? {
              art: 'text',
              inhalt: 'Familie Müller-Lüdenscheidt',
              size: 40,
              ...platz(i, 4, 0.22, 0.05),
            }
          : { art: 'form', figur: 'ellipse', schatten: true, ...platz(i, 4, 0.2, 0.05) },
      ),
    },
  };
}

/** Runs in the page: drags the first cell about and answers how long each new picture took. */
async function ziehen() {
  const blatt = document.querySelector<HTMLCanvasElement>('#blatt')!;
  const zeiten: number[] = [];
  // The stage sets its scale once for each picture.
  const stift = blatt.getContext('2d')!;
  const beginnen = stift.setTransform;
  stift.setTransform = (...massstab: unknown[]) => {
    zeiten.push(performance.now());
    return beginnen.apply(stift, massstab as never);
  };
  const griff = document.querySelector('[data-art="zelle"]')!;
  const { x, y } = griff.getBoundingClientRect();
  const zeigen = (art: string, dx: number) => {
    const [clientX, clientY] = [x + 30 + dx, y + 30 + dx];
    const finger = { pointerId: 1, isPrimary: true, bubbles: true, clientX, clientY };
    griff.dispatchEvent(new PointerEvent(art, finger));
  };
  zeigen('pointerdown', 0);
  for (let i = 1; i <= 100; i++) {
    zeigen('pointermove', 2 * i);
    await new Promise(requestAnimationFrame);
  }
  zeigen('pointerup', 100);
  return zeiten.slice(1).map((zeit, i) => zeit - zeiten[i]!);
}

/** Runs in the page: a dot that moves on the same canvas. */
async function punkt() {
  const stift = document.querySelector<HTMLCanvasElement>('#blatt')!.getContext('2d')!;
  const zeiten: number[] = [];
  for (let i = 0; i <= 100; i++) {
    zeiten.push(performance.now());
    stift.fillRect(10 * i, 100, 5, 5);
    await new Promise(requestAnimationFrame);
  }
  return zeiten.slice(1).map((zeit, i) => zeit - zeiten[i]!);
}

/** The mean of the slowest tenth. */
function langsamste(dauern: readonly number[]): number {
  const zehntel = dauern.toSorted((a, b) => b - a).slice(0, Math.ceil(dauern.length / 10));
  return zehntel.reduce((summe, ms) => summe + ms, 0) / zehntel.length;
}

/** The print layout editor: a drag on the fullest sheet stays under the finger. */
export default async function (melden: Melden) {
  const daten = tempordner();
  mkdirSync(join(daten, 'config'));
  writeFileSync(join(daten, 'config', 'templates.json'), JSON.stringify([await volleVorlage()]));
  const box = await boxStarten(daten);
  const browser = await browserStarten();
  const seite = await browser.newPage({ viewport: { width: 1440, height: 900 } });
  await seite.goto(`http://127.0.0.1:${box.port}/layout-editor.html?id=voll`);
  await seite.waitForSelector('[data-art="qr"]');
  // Its pictures load once, before anybody drags.
  await seite.waitForTimeout(2000);
  const bloss: number[] = [];
  const zug: number[] = [];
  for (let i = 0; i < 3; i++) {
    bloss.push(...(await seite.evaluate(punkt)));
    zug.push(...(await seite.evaluate(ziehen)));
  }
  // A busy machine keeps even the smallest drawing waiting; that part is not the editor's.
  const punktMs = langsamste(bloss);
  const betrieb = Math.max(1, punktMs / (1000 / 60));
  melden(
    `Full sheet, dragging: ms for a frame, slowest tenth (a dot: ${Math.round(punktMs)})`,
    langsamste(zug) / betrieb,
    BILD_MS,
  );
  await browser.close();
  await box.ende();
}
