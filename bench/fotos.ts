/*
 * Measures a box with many photos in three ways: how fast it lists them, how fast and with how
 * much memory it packs them all into a ZIP, and how quickly it answers while guests upload. Each
 * part fills a data folder of its own, starts a box on it and stops that box before reporting.
 * They run one after the other, so that none disturbs the times of the next. Speeds are given
 * relative to a simpler job on the same machine, while memory and waiting have fixed limits.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { copyFileSync, mkdirSync, writeFileSync } from 'node:fs';
import { connect } from 'node:net';
import { join } from 'node:path';
import {
  antwortenJeSekunde,
  boxStarten,
  fotoname,
  type Melden,
  mitte,
  nackterServer,
  speicher,
  starten,
  tempordner,
} from './hilfen.ts';

const MB = 1024 * 1024;

function fotos(zahl: number, bytes: number) {
  const daten = tempordner();
  mkdirSync(join(daten, 'photos'));
  const bild = Buffer.alloc(bytes);
  // Random content cannot be compressed, so packing gains nothing from it. Four bytes are written
  // at a time, so `bytes` has to be a multiple of 4.
  for (let i = 0; i < bytes; i += 4) bild.writeUInt32LE((Math.random() * 2 ** 32) >>> 0, i);
  const namen = Array.from({ length: zahl }, (_, i) => {
    const name = fotoname(i);
    writeFileSync(join(daten, 'photos', name), bild);
    return name;
  });
  return { daten, namen };
}

/** Reads an answer to its end, into one buffer: it is the server that is measured. */
const laden = (port: number, pfad: string) =>
  new Promise<void>((fertig, schief) => {
    // Node writes each piece over the last one in this buffer, and returning true keeps the
    // reading going. However large the answer, it takes no more room here.
    const onread = { buffer: Buffer.alloc(MB), callback: () => true };
    const verbindung = connect({ port, host: '127.0.0.1', onread });
    verbindung.on('close', () => fertig()).on('error', schief);
    // Asks the server to hang up after the answer, because the promise takes the closing of the
    // connection as the end.
    verbindung.write(`GET ${pfad} HTTP/1.1\r\nHost: box\r\nConnection: close\r\n\r\n`);
  });

async function liste(melden: Melden) {
  const box = await boxStarten(fotos(5000, 4).daten);
  const antwort = await fetch(`http://127.0.0.1:${box.port}/api/photos`);
  const datei = join(tempordner(), 'liste.json');
  writeFileSync(datei, await antwort.text());
  // The bare server sends the very bytes the box answered, straight from memory, which leaves the
  // plain cost of HTTP as the yardstick.
  const nackt = await starten(
    nackterServer(`
      import { readFileSync } from 'node:fs';
      import { createServer } from 'node:http';
      const liste = readFileSync(${JSON.stringify(datei)});
      const server = createServer((_, antwort) => antwort.end(liste));
      server.listen(0, () => process.send({ port: server.address().port }));
    `),
  );
  const verhaeltnisse: number[] = [];
  for (let i = 0; i < 3; i++) {
    const hier = await antwortenJeSekunde(box.port, '/api/photos');
    verhaeltnisse.push(hier / (await antwortenJeSekunde(nackt.port, '/')));
  }
  await box.ende();
  await nackt.ende();
  melden('photo list of 5,000: answers per second, bare server = 1', mitte(verhaeltnisse), 0.5, {
    mindestens: true,
  });
}

async function alleFotos(melden: Melden) {
  // 683 files of 3 MB are 2049 MB, just over 2 GB.
  const { daten, namen } = fotos(683, 3 * MB);
  const ziel = tempordner();
  const box = await boxStarten(daten);
  // Has the list read once before the first look at the memory, so what that takes is not put down
  // to the ZIP.
  await laden(box.port, '/api/photos');
  const vorher = speicher(box.kind.pid);
  let hoechster = vorher;
  // Copying blocks this process, so the timer gets its turn while the ZIP is loading, which is
  // when the peak matters.
  const uhr = setInterval(() => {
    hoechster = Math.max(hoechster, speicher(box.kind.pid));
  }, 50);
  const verhaeltnisse: number[] = [];
  for (let i = 0; i < 3; i++) {
    let beginn = performance.now();
    for (const name of namen) copyFileSync(join(daten, 'photos', name), join(ziel, name));
    const kopieren = performance.now() - beginn;
    beginn = performance.now();
    await laden(box.port, '/api/photos.zip');
    // Copying time over ZIP time: if copying takes 2 s and the ZIP 4 s, this gives 0.5, just the
    // limit.
    verhaeltnisse.push(kopieren / (performance.now() - beginn));
  }
  clearInterval(uhr);
  await box.ende();
  melden('ZIP of 2 GB: speed, copying the files = 1', mitte(verhaeltnisse), 0.5, {
    mindestens: true,
  });
  melden('ZIP of 2 GB: more memory in MB', hoechster - vorher, 150);
}

/** The guests are a process of their own, or they would hold up the measurement. */
const GAESTE = `
  import sharp from 'sharp';
  const noise = { type: 'gaussian', mean: 128, sigma: 30 };
  const flaeche = { width: 2600, height: 1733, channels: 3, noise, background: '#000' };
  const bild = await sharp({ create: flaeche }).jpeg({ quality: 84 }).toBuffer();
  const hochladen = () => fetch(process.argv[1] + '/api/photos?source=guest', {
    method: 'POST', headers: { 'Content-Type': 'image/jpeg' }, body: bild,
  }).then((antwort) => { if (!antwort.ok) throw new Error(antwort.status); });
  await Promise.all(Array.from({ length: 100 }, hochladen));
`;

async function ansturm(melden: Melden) {
  const box = await boxStarten(fotos(1000, 4).daten);
  const basis = `http://127.0.0.1:${box.port}`;
  await laden(box.port, '/api/photos');
  const zeiten: number[] = [];
  for (let runde = 0; runde < 3; runde++) {
    const gaeste = spawn(process.execPath, ['--input-type=module', '-e', GAESTE, basis], {
      stdio: 'inherit',
    });
    // Listens before the loop begins, as the exit may come during one of its waits and would then
    // be missed.
    const fertig = once(gaeste, 'exit');
    while (gaeste.exitCode === null) {
      const beginn = performance.now();
      await laden(box.port, '/api/version');
      zeiten.push(performance.now() - beginn);
      // A short pause, so that the asking itself does not become a load on the server.
      await new Promise((weiter) => setTimeout(weiter, 5));
    }
    const [code] = await fertig;
    if (code !== 0) throw new Error('an upload failed');
  }
  await box.ende();
  zeiten.sort((a, b) => a - b);
  melden(
    'ms to /api/version during 100 uploads of 3 MB, 99 of 100 cases',
    zeiten[Math.floor(zeiten.length * 0.99)] ?? Number.NaN,
    100,
  );
}

export default async function (melden: Melden) {
  await liste(melden);
  await alleFotos(melden);
  await ansturm(melden);
}
