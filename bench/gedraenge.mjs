import { fork, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, writeFileSync } from 'node:fs';
import { cpus } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';
import { boxStarten, mitte, tempordner } from './hilfen.mjs';

const DAUER_MS = 30_000;
/** A hundred photos in that time: one of them may wait longer. */
const PAUSE_MS = 200;
const HOECHSTENS_MS = 250;

/** Noise, so that the file is as large as that of a good camera. */
const FOTO = await sharp({
  create: {
    ...{ width: 1800, height: 1200, channels: 3, background: 'grey' },
    noise: { type: 'gaussian', mean: 128, sigma: 30 },
  },
})
  .jpeg()
  .toBuffer();

/** Each has an address of its own, as in the party's Wi-Fi. */
const LAPTOPS = ['127.0.0.2', '127.0.0.3', '127.0.0.4'];
const laptopStarten = (adresse, port) =>
  fork(fileURLToPath(new URL('hilfen-laptop.mjs', import.meta.url)), [adresse, port]);

/**
 * The box is a computer of its own with two cores: the laptops may not take its processor. Only Linux
 * can say so.
 */
const kerne = (pid, welche) => spawnSync('taskset', ['-acp', welche, pid]);
const ALLE = `0-${cpus().length - 1}`;
const DIE_ANDEREN = `2-${cpus().length - 1}`;

/** A box on which all is switched on that guests can reach. */
function festBox() {
  const daten = tempordner();
  const drucker = join(daten, 'drucker.json');
  writeFileSync(drucker, '{"drucker":["A"]}');
  mkdirSync(join(daten, 'config'));
  writeFileSync(join(daten, 'config/settings.json'), '{"printing":true,"printer":"A"}');
  return boxStarten(daten, { VELMARIS_DRUCK_PRUEFUNG: drucker });
}

/** Milliseconds until the box has the booth's own photo. */
async function fotografieren(port) {
  const beginn = performance.now();
  const antwort = await fetch(`http://127.0.0.1:${port}/api/photos`, {
    method: 'POST',
    headers: { 'Content-Type': 'image/jpeg' },
    body: FOTO,
  });
  if (!antwort.ok) throw new Error(`the booth's photo was refused: ${antwort.status}`);
  await antwort.arrayBuffer();
  return performance.now() - beginn;
}

async function fotosVon(port, ms) {
  const zeiten = [];
  const schluss = performance.now() + ms;
  while (performance.now() < schluss) {
    zeiten.push(await fotografieren(port));
    await pause(PAUSE_MS);
  }
  return zeiten.sort((a, b) => a - b);
}
const fast = (zeiten) => zeiten[Math.ceil(zeiten.length * 0.99) - 1];

export default async function (melden) {
  const box = await festBox();
  const laptops = [];
  try {
    await fotosVon(box.port, 2000);
    for (const adresse of LAPTOPS) laptops.push(laptopStarten(adresse, box.port));
    for (const { pid } of [box.kind, process]) kerne(pid, '0-1');
    for (const { pid } of laptops) kerne(pid, DIE_ANDEREN);
    await pause(1000);
    const gedraengt = await fotosVon(box.port, DAUER_MS);
    for (const laptop of laptops) laptop.kill();
    await pause(1000);
    const ruhig = await fotosVon(box.port, DAUER_MS / 3);
    melden(
      `the booth's photo while three laptops do their worst, beside a quiet one`,
      mitte(gedraengt) / mitte(ruhig),
      4,
    );
    melden('the same in 99 of 100 cases, in ms', fast(gedraengt), HOECHSTENS_MS);
  } finally {
    kerne(process.pid, ALLE);
    for (const laptop of laptops) laptop.kill();
    box.ende();
    await once(box.kind, 'exit');
  }
}
