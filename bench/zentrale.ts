/*
 * Sets a box with 2000 queued uploads against one whose queue is empty, by start time, time per
 * photo and memory. The state of each side, its folder and its readings, is built by lage and
 * filled in as the phases pass. Start times come first, from boxes that run alone; then both run
 * side by side for the photos, and the memory is read before they end. The limits apply to the
 * ratio of the two sides, so they do not depend on how fast the machine is.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { boxStarten, type Melden, mitte, type Server, speicher, tempordner } from './hilfen.ts';

const WARTEND = 2000;
const BILD = Buffer.alloc(200_000, 7);

/** The data of a box after a day without a network, with or without a gallery in the cloud. */
function ordner(wolke: boolean): string {
  const daten = tempordner();
  mkdirSync(join(daten, 'config'));
  mkdirSync(join(daten, 'photos'));
  // Counting up from one number gives 2000 different names, which serve both as files and as
  // entries of the queue.
  const namen = Array.from(
    { length: WARTEND },
    (_, i) => `velmaris_${1_798_000_000_000 + i}_a.gif`,
  );
  for (const name of namen) writeFileSync(join(daten, 'photos', name), 'GIF');
  const schreiben = (datei: string, inhalt: object) =>
    writeFileSync(join(daten, 'config', datei), JSON.stringify(inhalt));
  // Nobody listens at this port.
  const url = 'http://127.0.0.1:9/api/box/melden';
  schreiben('settings.json', { melden: { enabled: true, key: 'K', fotos: wolke, puls: 1, url } });
  // Built from the same names as the files, so each entry of the queue has its photo on the disk.
  const wartende = namen.map((name) => ({ name, mime: 'image/gif', zeit: '', event: 'Hochzeit' }));
  schreiben('wolke-warteschlange.json', wolke ? wartende : []);
  return daten;
}

/**
 * Measures from sending 200,000 bytes until the answer has been read as JSON.
 */
async function aufnehmen(port: number): Promise<number> {
  const beginn = performance.now();
  const antwort = await fetch(`http://127.0.0.1:${port}/api/photos`, {
    method: 'POST',
    headers: { 'Content-Type': 'image/gif' },
    body: BILD,
  });
  await antwort.json();
  return performance.now() - beginn;
}

/**
 * Creates the folder at once, with all its files. The empty arrays are typed here because their
 * element type could not be told from the values.
 */
const lage = (wolke: boolean) => ({
  daten: ordner(wolke),
  start: [] as number[],
  foto: [] as number[],
  mb: 0,
});

export default async function (melden: Melden) {
  const [wartet, frei] = [lage(true), lage(false)];
  for (let runde = 0; runde < 5; runde++) {
    for (const seite of [wartet, frei]) {
      const box = await boxStarten(seite.daten);
      seite.start.push(box.ms);
      // The same folder is used again in the next round, so the box has to be finished with it
      // first.
      await box.ende();
    }
  }
  // Keeps each running box beside the state that its readings belong to.
  const boxen: [typeof frei, Server][] = [];
  for (const seite of [wartet, frei]) boxen.push([seite, await boxStarten(seite.daten)]);
  for (let i = 0; i < 200; i++) {
    // One photo for each box in turn, 200 times, so neither gets the quieter half of the run.
    for (const [seite, { port }] of boxen) seite.foto.push(await aufnehmen(port));
  }
  for (const [seite, box] of boxen) {
    seite.mb = speicher(box.kind.pid);
    await box.ende();
  }
  // Above 1 the waiting box is slower: 120 ms against 100 ms give 1.2, which is the limit below.
  const verhaeltnis = (feld: 'start' | 'foto') => mitte(wartet[feld]) / mitte(frei[feld]);
  const was = `${WARTEND} photos wait for a network`;
  melden(`${was}: start / without them`, verhaeltnis('start'), 1.2);
  melden(`${was}: taking a photo / without them`, verhaeltnis('foto'), 1.2);
  // A reading of 0 cannot be divided by, so the memory is then not reported at all.
  if (frei.mb > 0) melden(`${was}: memory / without them`, wartet.mb / frei.mb, 1.35);
}
