/*
 * Measures the search for a guest's face on a running box, once among faces it already knows and
 * once while it still has to describe them. `abend` prepares a data folder, and `offeneBox`
 * bundles the box with a piece of script that can reach its inside and reports back by process
 * messages. `suche` times searches alone; `nebenbei` times the booth's uploads during a first
 * search, waits until all pictures are described, and then times a second search against the
 * first.
 */
import { once } from 'node:events';
import { copyFileSync, linkSync, mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { build } from 'esbuild';
import sharp from 'sharp';
import { serverOptionen } from '../werkzeug/bau.mjs';
import { WURZEL } from '../werkzeug/einrichten.mjs';
import { mitte, nackterServer, starten, tempordner } from './hilfen.mjs';

/**
 * 1,250 pictures with 4 faces each are the 5,000 in the label of `suche`; change them together.
 */
const BILDER = 1250;
const JE_BILD = 4;
const PROBEN = `${WURZEL}node_modules/@vladmandic/face-api/demo`;

const JA = { modell: 'sface', einwilligung: true };
const FINDER = { enabled: true, zwischenspeicherMinuten: 60 };

/**
 * `bild(i)` picks the file behind the i-th name, so many names can share a few files by hard link.
 */
function abend(namen, bild) {
  const daten = tempordner();
  for (const ordner of ['config', 'photos']) mkdirSync(join(daten, ordner));
  const settings = JSON.stringify({ faceFinder: FINDER });
  writeFileSync(join(daten, 'config', 'settings.json'), settings);
  for (const [i, name] of namen.entries()) linkSync(bild(i), join(daten, 'photos', name));
  return daten;
}

/** A box whose inside `text` can see, as `b`. */
async function offeneBox(daten, text) {
  // Only the path matters here: the build below writes its bundle over this script.
  const skript = nackterServer('');
  // `text` runs once the box is listening and must itself send a message with `port`, which the
  // callers read. The imports resolve from `WURZEL`.
  const contents = `
    import { box } from './src/box.ts';
    import { umgebung } from './src/kern/umgebung.ts';
    const b = box(umgebung('${WURZEL}dist'));
    const port = await b.starten();
    ${text}`;
  await build({
    ...serverOptionen,
    stdin: { contents, resolveDir: WURZEL, loader: 'ts' },
    outfile: skript,
    sourcemap: false,
  });
  return starten(skript, {
    VELMARIS_DATA_DIR: daten,
    VELMARIS_ZENTRALE: 'aus',
    VL_GESICHT_RECHNER: 'chromium',
  });
}

/** It knows the faces of its pictures already: people at random, the first of them the guest. */
const BEKANNTE = `
  const gesicht = () => {
    const werte = Array.from({ length: 128 }, () => Math.random() - 0.5);
    const laenge = Math.hypot(...werte);
    return werte.map((wert) => wert / laenge);
  };
  const { modell } = b.gesichtsmodell;
  for (const { name } of b.fotos.fotoIndexLesen()) {
    b.galerien.merkmale.set(name, { modell, gesichter: Array.from({ length: ${JE_BILD} }, gesicht) });
  }
  const [{ gesichter }] = b.galerien.merkmale.values();
  process.send({ port, selfie: gesichter[0] });
`;

/** One guest's search, and how long it took. */
async function finden(basis, merkmal) {
  const beginn = performance.now();
  const antwort = await fetch(`${basis}/api/mein-abend/finden`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ ...JA, merkmal }),
  });
  return { ...(await antwort.json()), ms: performance.now() - beginn };
}

async function suche(melden) {
  // Four letters are enough as a picture, since `BEKANNTE` enters the faces directly.
  const leer = join(tempordner(), 'leer.jpg');
  writeFileSync(leer, 'JPEG');
  const daten = abend(
    Array.from({ length: BILDER }, (_, i) => `${i}.jpg`),
    () => leer,
  );
  const box = await offeneBox(daten, BEKANNTE);
  const zeiten = [];
  for (let i = 0; i < 12; i++) {
    const { durchsucht, ms, namen } = await finden(`http://127.0.0.1:${box.port}`, box.selfie);
    // A quick answer proves nothing if pictures were left out. The selfie is the first face of a
    // stored picture, so at least one name is expected.
    if (durchsucht !== BILDER || namen.length === 0) throw new Error('the search found nobody');
    zeiten.push(ms);
  }
  box.ende();
  melden('ms to search among 5,000 faces', mitte(zeiten), 200);
}

/** How long the booth waits until its photo is kept, as long as `weiter` says so. */
async function aufnehmen(basis, body, weiter) {
  // `weiter` gets the number of photos so far and is asked before each one, so it can stop at a
  // count or at an outside event. The pause of 200 ms is not part of the time.
  const zeiten = [];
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

/** Tells as soon as every picture of the party is described. */
const LERNENDE = `
  process.send({ port });
  process.on('message', () => {
    const uhr = setInterval(() => {
      if (b.galerien.merkmale.size < b.fotos.fotoIndexLesen().length) return;
      clearInterval(uhr);
      process.send('gelernt');
    }, 100);
  });
`;

async function nebenbei(melden) {
  const bilder = tempordner();
  for (let i = 1; i <= 6; i++) copyFileSync(`${PROBEN}/sample${i}.jpg`, `${bilder}/${i}.jpg`);
  // Sixty names share six samples, ten each: index 0 leads to 1.jpg, index 7 to 2.jpg.
  const daten = abend(
    Array.from({ length: 60 }, (_, i) => `${i}.jpg`),
    (i) => `${bilder}/${(i % 6) + 1}.jpg`,
  );
  const box = await offeneBox(daten, LERNENDE);
  const basis = `http://127.0.0.1:${box.port}`;
  const foto = await sharp(`${PROBEN}/sample6.jpg`).jpeg({ quality: 92 }).toBuffer();
  // The baseline has to come before any search. Its 25 photos join the sixty in the box.
  const allein = await aufnehmen(basis, foto, (zahl) => zahl < 25);
  let sucht = true;
  // A vector of length 1, like the normalised ones above; it belongs to no real face, as only time
  // and counts matter here.
  const merkmal = Array.from({ length: 128 }, (_, i) => (i === 0 ? 1 : 0));
  // Not awaited yet, so that the uploads below run beside the search until its end clears `sucht`.
  const gefunden = finden(basis, merkmal).finally(() => {
    sucht = false;
  });
  const dabei = await aufnehmen(basis, foto, () => sucht);
  const erste = await gefunden;
  // If all the pictures counted were still unsearched, the box described none meanwhile, and the
  // comparison would be empty.
  if (erste.durchsucht === erste.nichtDurchsucht) throw new Error('no face was described');

  await aufnehmen(basis, foto, (zahl) => zahl < 20);
  // Listening starts before the question is sent, so the answer cannot be missed. The box's side
  // reacts to any message, whatever its text.
  const gelernt = once(box.kind, 'message');
  box.kind.send('gelernt?');
  await gelernt;
  const naechste = await finden(basis, merkmal);
  box.ende();
  if (naechste.nichtDurchsucht > 0) throw new Error('a picture was not searched');
  const schneller = erste.ms / naechste.ms;
  // First time over second, so more is better and 20 is a lower bound: 10,000 ms against 400 ms
  // gives 25.
  melden('times as fast the next guest finds pictures', schneller, 20, { mindestens: true });
  // A difference, not a ratio: 130 ms during the search against 100 ms alone counts as 30.
  melden('ms that a photo of the booth waits longer meanwhile', dabei - allein, 50);
}

export default async function (melden) {
  await suche(melden);
  await nebenbei(melden);
}
