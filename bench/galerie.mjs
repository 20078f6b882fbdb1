import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { linkSync, mkdirSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { boxStarten, mitte, tempordner } from './hilfen.mjs';

const FOTOS = 5000;

function rauschen(breite, hoehe) {
  const noise = { type: 'gaussian', mean: 128, sigma: 30 };
  const create = { width: breite, height: hoehe, channels: 3, noise, background: '#000' };
  return sharp({ create }).jpeg({ quality: 84 });
}

/** An evening's photos, of which nobody has seen any yet. */
async function abend() {
  const daten = tempordner();
  const photos = join(daten, 'photos');
  mkdirSync(photos);
  const bild = join(daten, 'bild.jpg');
  await rauschen(2600, 1733).toFile(bild);
  for (let i = 0; i < FOTOS; i++) {
    const name = `velmaris_${1_798_000_000_000 + i}_${i.toString(16).padStart(6, '0')}.jpg`;
    linkSync(bild, join(photos, name));
  }
  return { daten, bild };
}

/**
 * A hundred phones in a process of their own. Each reads the list and loads twelve pictures over six
 * connections, as browsers do; `abstand` says how far apart two of them look.
 */
const HANDYS = `
  import { Agent, get } from 'node:http';
  import { gunzipSync } from 'node:zlib';
  const [basis, abstand] = process.argv.slice(1);
  const holen = (pfad, agent) => new Promise((fertig, schief) => {
    get(basis + pfad, { agent, headers: { 'Accept-Encoding': 'gzip' } }, (antwort) => {
      const teile = [];
      antwort.on('data', (teil) => teile.push(teil));
      antwort.on('end', () => {
        if (antwort.statusCode === 200) fertig(Buffer.concat(teile));
        else schief(new Error(antwort.statusCode));
      });
    }).on('error', schief);
  });
  let liste;
  const zeiten = await Promise.all(Array.from({ length: 100 }, async (_, i) => {
    const agent = new Agent({ keepAlive: true, maxSockets: 6 });
    const beginn = performance.now();
    const text = await holen('/api/photos');
    liste ??= JSON.parse(gunzipSync(text));
    const bilder = liste.slice(i * abstand, i * abstand + 12);
    await Promise.all(bilder.map(({ klein }) => holen(klein, agent)));
    agent.destroy();
    return performance.now() - beginn;
  }));
  process.send(zeiten);
`;

/** Milliseconds until the middle one of the phones shows its twelve. */
async function ansehen(basis, abstand) {
  const handys = spawn(process.execPath, ['--input-type=module', '-e', HANDYS, basis, abstand], {
    stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
  });
  const [zeiten] = await Promise.race([once(handys, 'message'), once(handys, 'exit')]);
  if (!Array.isArray(zeiten)) throw new Error('a phone got no pictures');
  return mitte(zeiten);
}

/** The booth keeps a picture twice a second until it is told to stop; answers the longest wait. */
function boothAmWerk(basis, body) {
  let [an, laengste] = [true, 0];
  const fertig = (async () => {
    while (an) {
      const beginn = performance.now();
      const headers = { 'Content-Type': 'image/jpeg' };
      const antwort = await fetch(`${basis}/api/photos`, { method: 'POST', headers, body });
      await antwort.arrayBuffer();
      laengste = Math.max(laengste, performance.now() - beginn);
      await new Promise((weiter) => setTimeout(weiter, 500));
    }
    return laengste;
  })();
  return () => {
    an = false;
    return fertig;
  };
}

/** What one picture costs when nothing else is asked of the machine. */
async function verkleinern(bild) {
  sharp.cache(false);
  sharp.concurrency(1);
  const zeiten = [];
  for (let i = 0; i < 15; i++) {
    const beginn = performance.now();
    await sharp(bild).resize({ width: 480 }).jpeg({ quality: 80 }).toBuffer();
    zeiten.push(performance.now() - beginn);
  }
  return mitte(zeiten);
}

export default async function (melden) {
  const { bild, daten } = await abend();
  const box = await boxStarten(daten);
  const basis = `http://127.0.0.1:${box.port}`;
  const vorher = await verkleinern(bild);
  const feierabend = boothAmWerk(basis, await rauschen(1200, 1800).toBuffer());
  const neueste = await ansehen(basis, 0);
  const eigene = await ansehen(basis, 40);
  const laengste = await feierabend();
  box.ende();
  const einzeln = (vorher + (await verkleinern(bild))) / 2;
  melden('100 phones, the newest twelve: seconds for the middle one', neueste / 1000, 2.3);
  melden(
    '100 phones, twelve each: the middle one / one after the other',
    eigene / (1200 * einzeln),
    0.33,
  );
  melden('ms that an upload of the booth waits meanwhile', laengste, 250);
}
