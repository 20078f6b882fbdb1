/*
 * Checks that photos waiting for an unreachable gallery do not slow down a box. Two data folders
 * hold the same 2000 photos, but only one has them in its queue. Each folder is started and
 * stopped five times for the start times; then both boxes run together and take 200 photos each in
 * turn. The memory is read last, while the processes still live, and each figure is reported as a
 * ratio of the waiting box to the free one.
 */
import { once } from 'node:events';
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { boxStarten, mitte, speicher, tempordner } from './hilfen.mjs';

const WARTEND = 2000;
const BILD = Buffer.alloc(200_000, 7);

/** The data of a box after a day without a network, with or without a gallery in the cloud. */
function ordner(wolke) {
  // The photos lie in the folder in both cases, so the ratio shows the cost of the queue and not
  // that of a full disk.
  const daten = tempordner();
  mkdirSync(join(daten, 'config'));
  mkdirSync(join(daten, 'photos'));
  const namen = Array.from(
    { length: WARTEND },
    (_, i) => `velmaris_${1_798_000_000_000 + i}_a.gif`,
  );
  // Three bytes are enough, since the files only have to exist under the names that the queue
  // lists.
  for (const name of namen) writeFileSync(join(daten, 'photos', name), 'GIF');
  const schreiben = (datei, inhalt) =>
    writeFileSync(join(daten, 'config', datei), JSON.stringify(inhalt));
  // Nobody listens at this port.
  const url = 'http://127.0.0.1:9/api/box/melden';
  schreiben('settings.json', { melden: { enabled: true, key: 'K', fotos: wolke, puls: 1, url } });
  const wartende = namen.map((name) => ({ name, mime: 'image/gif', zeit: '', event: 'Hochzeit' }));
  schreiben('wolke-warteschlange.json', wolke ? wartende : []);
  return daten;
}

/**
 * The time includes reading the JSON answer, so it ends when the box has fully replied.
 */
async function aufnehmen(port) {
  const beginn = performance.now();
  const antwort = await fetch(`http://127.0.0.1:${port}/api/photos`, {
    method: 'POST',
    headers: { 'Content-Type': 'image/gif' },
    body: BILD,
  });
  await antwort.json();
  return performance.now() - beginn;
}

/** A box still writes when it ends. */
async function beenden({ ende, kind }) {
  // The exit event can only arrive after this function has given up control, so listening after
  // the call does not miss it. The wait matters because the next start uses the same folder.
  ende();
  await once(kind, 'exit');
}

export default async function (melden) {
  const wartet = { daten: ordner(true), start: [], foto: [], mb: 0 };
  const frei = { daten: ordner(false), start: [], foto: [], mb: 0 };
  // The two folders take turns, so a change in the machine's speed falls on both.
  for (let runde = 0; runde < 5; runde++) {
    for (const seite of [wartet, frei]) {
      const box = await boxStarten(seite.daten);
      seite.start.push(box.ms);
      await beenden(box);
    }
  }
  // Both boxes are up at once and get their photos alternately, under the same conditions.
  const boxen = [];
  for (const seite of [wartet, frei]) boxen.push([seite, await boxStarten(seite.daten)]);
  for (let i = 0; i < 200; i++) {
    for (const [seite, { port }] of boxen) seite.foto.push(await aufnehmen(port));
  }
  for (const [seite, box] of boxen) {
    // Read before the box ends, as a process that is gone has no memory to report.
    seite.mb = speicher(box.kind.pid);
    await beenden(box);
  }
  const verhaeltnis = (feld) => mitte(wartet[feld]) / mitte(frei[feld]);
  const was = `${WARTEND} photos wait for a network`;
  melden(`${was}: start / without them`, verhaeltnis('start'), 1.2);
  melden(`${was}: taking a photo / without them`, verhaeltnis('foto'), 1.2);
  // Without a reading the value stays 0, and the ratio is left out instead of dividing by zero.
  if (frei.mb > 0) melden(`${was}: memory / without them`, wartet.mb / frei.mb, 1.35);
}
