import { once } from 'node:events';
import { copyFileSync, linkSync, mkdirSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import sharp from 'sharp';
import type { Fund } from '../src/gesicht/gemeinsam/fund.ts';
import { type Melden, mitte, starten, tempordner } from './hilfen.ts';

const BILDER = 1250;
const PROBEN = resolve('node_modules/@vladmandic/face-api/demo');

const JA = { modell: 'sface', einwilligung: true };
const FINDER = { enabled: true, zwischenspeicherMinuten: 60 };

function abend(namen: readonly string[], bild: (i: number) => string): string {
  const daten = tempordner();
  for (const ordner of ['config', 'photos']) mkdirSync(join(daten, ordner));
  const settings = JSON.stringify({ faceFinder: FINDER });
  writeFileSync(join(daten, 'config', 'settings.json'), settings);
  for (const [i, name] of namen.entries()) linkSync(bild(i), join(daten, 'photos', name));
  return daten;
}

const offeneBox = (daten: string, vorrat = '') =>
  starten<{ port: number; selfie?: number[] }>(resolve('dist/bench/hilfen-gesicht.mjs'), {
    VELMARIS_DATA_DIR: daten,
    VELMARIS_ZENTRALE: 'aus',
    VL_GESICHT_RECHNER: 'chromium',
    VORRAT: vorrat,
  });

/** One guest's search, and how long it took. */
async function finden(basis: string, merkmal: number[] = []) {
  const beginn = performance.now();
  const antwort = await fetch(`${basis}/api/mein-abend/finden`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ ...JA, merkmal }),
  });
  return { ...(await antwort.json<Fund>()), ms: performance.now() - beginn };
}

async function suche(melden: Melden) {
  const leer = join(tempordner(), 'leer.jpg');
  writeFileSync(leer, 'JPEG');
  const daten = abend(
    Array.from({ length: BILDER }, (_, i) => `${i}.jpg`),
    () => leer,
  );
  const box = await offeneBox(daten, 'bekannt');
  const zeiten: number[] = [];
  for (let i = 0; i < 12; i++) {
    const { durchsucht, ms, namen } = await finden(`http://127.0.0.1:${box.port}`, box.selfie);
    if (durchsucht !== BILDER || namen.length === 0) throw new Error('the search found nobody');
    zeiten.push(ms);
  }
  await box.ende();
  melden('ms to search among 5,000 faces', mitte(zeiten), 200);
}

/** How long the booth waits until its photo is kept, as long as `weiter` says so. */
async function aufnehmen(
  basis: string,
  bild: Buffer,
  weiter: (zahl: number) => boolean,
): Promise<number> {
  const body = new Uint8Array(bild);
  const zeiten: number[] = [];
  while (weiter(zeiten.length)) {
    const beginn = performance.now();
    const headers = { 'Content-Type': 'image/jpeg' };
    const antwort = await fetch(`${basis}/api/photos`, { method: 'POST', headers, body });
    await antwort.arrayBuffer();
    zeiten.push(performance.now() - beginn);
    await new Promise((spaeter) => setTimeout(spaeter, 200));
  }
  return mitte(zeiten);
}

async function nebenbei(melden: Melden) {
  const bilder = tempordner();
  for (let i = 1; i <= 6; i++) copyFileSync(`${PROBEN}/sample${i}.jpg`, `${bilder}/${i}.jpg`);
  const daten = abend(
    Array.from({ length: 60 }, (_, i) => `${i}.jpg`),
    (i) => `${bilder}/${(i % 6) + 1}.jpg`,
  );
  const box = await offeneBox(daten);
  const basis = `http://127.0.0.1:${box.port}`;
  const foto = await sharp(`${PROBEN}/sample6.jpg`).jpeg({ quality: 92 }).toBuffer();
  const allein = await aufnehmen(basis, foto, (zahl) => zahl < 25);
  let sucht = true;
  const merkmal = Array.from({ length: 128 }, (_, i) => (i === 0 ? 1 : 0));
  const gefunden = finden(basis, merkmal).finally(() => {
    sucht = false;
  });
  const dabei = await aufnehmen(basis, foto, () => sucht);
  const erste = await gefunden;
  if (erste.durchsucht === erste.nichtDurchsucht) throw new Error('no face was described');

  await aufnehmen(basis, foto, (zahl) => zahl < 20);
  const gelernt = once(box.kind, 'message');
  box.kind.send('gelernt?');
  await gelernt;
  const naechste = await finden(basis, merkmal);
  await box.ende();
  if (naechste.nichtDurchsucht > 0) throw new Error('a picture was not searched');
  const schneller = erste.ms / naechste.ms;
  melden('times as fast the next guest finds pictures', schneller, 20, { mindestens: true });
  melden('ms that a photo of the booth waits longer meanwhile', dabei - allein, 50);
}

export default async function (melden: Melden) {
  await suche(melden);
  await nebenbei(melden);
}
