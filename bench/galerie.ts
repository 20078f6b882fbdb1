import { spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { linkSync, mkdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import sharp from 'sharp';
import {
  boxStarten,
  browserStarten,
  fotoname,
  type Melden,
  mitte,
  rauschen,
  tempordner,
} from './hilfen.ts';

const foto = (breite: number, hoehe: number) =>
  sharp(rauschen(breite, hoehe)).jpeg({ quality: 84 });

const FOTOS = 5000;
const GAESTE = { fotos: 2000, handys: 150, inMs: 10_000 };

/** An evening's photos, of which nobody has seen any yet. */
async function abend(fotos: number) {
  const daten = tempordner();
  const photos = join(daten, 'photos');
  mkdirSync(photos);
  const bild = join(daten, 'bild.jpg');
  await foto(2600, 1733).toFile(bild);
  for (let i = 0; i < fotos; i++) {
    linkSync(bild, join(photos, fotoname(i)));
  }
  // Each photo of the booth goes to the disk at once, behind all that was written here before.
  spawnSync('sync');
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
async function ansehen(basis: string, abstand: number): Promise<number> {
  const argumente = ['--input-type=module', '-e', HANDYS, basis, String(abstand)];
  const handys = spawn(process.execPath, argumente, {
    stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
  });
  const [zeiten] = await Promise.race([once(handys, 'message'), once(handys, 'exit')]);
  if (!Array.isArray(zeiten)) throw new Error('a phone got no pictures');
  return mitte(zeiten);
}

/** The booth keeps a picture twice a second until it is told to stop; answers the longest wait. */
function boothAmWerk(basis: string, bild: Buffer): () => Promise<number> {
  const body = new Uint8Array(bild);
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
async function verkleinern(bild: string): Promise<number> {
  sharp.cache(false);
  sharp.concurrency(1);
  const zeiten: number[] = [];
  for (let i = 0; i < 15; i++) {
    const beginn = performance.now();
    await sharp(bild).resize({ width: 480 }).jpeg({ quality: 80 }).toBuffer();
    zeiten.push(performance.now() - beginn);
  }
  return mitte(zeiten);
}

/**
 * The phones of a party that all open the gallery's page, one after the other: each fetches what a
 * browser fetched for it, over six connections, and listens for new pictures.
 */
const GAESTEHANDYS = `
  import { Agent, get } from 'node:http';
  import { WebSocket } from 'ws';
  const [basis, adressen, handys, inMs] = process.argv.slice(1).map((wert, i) => i ? JSON.parse(wert) : wert);
  const holen = (pfad, agent) => new Promise((fertig, schief) => {
    const headers = { 'Accept-Encoding': 'gzip' };
    get(basis + pfad, { agent, headers }, (antwort) => antwort.resume().on('end', fertig)).on('error', schief);
  });
  await Promise.all(Array.from({ length: handys }, async (_, i) => {
    await new Promise((weiter) => setTimeout(weiter, (i * inMs) / handys));
    const agent = new Agent({ keepAlive: true, maxSockets: 6 });
    await Promise.all(adressen.map((pfad) => holen(pfad, agent)));
    new WebSocket(basis.replace('http', 'ws') + '/ws');
  }));
  process.exit();
`;

/** A phone of seven years ago on a line of 10 Mbit/s; answers when its first pictures show. */
async function handyOeffnen(
  browser: Browser,
  basis: string,
  adressen: string[] = [],
): Promise<number> {
  const kontext = await browser.newContext({
    viewport: { width: 390, height: 844 },
    isMobile: true,
  });
  const seite = await kontext.newPage();
  seite.on('request', (anfrage) => adressen.push(anfrage.url().replace(basis, '')));
  const cdp = await kontext.newCDPSession(seite);
  const durchsatz = 10e6 / 8;
  await cdp.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 10,
    downloadThroughput: durchsatz,
    uploadThroughput: durchsatz,
  });
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await seite.goto(`${basis}/gallery.html`, { waitUntil: 'commit' });
  const ms = await seite.waitForFunction(() => {
    const erste = [...document.querySelectorAll<HTMLImageElement>('.kachel img')].slice(0, 2);
    return erste.length === 2 && erste.every((b) => b.naturalWidth > 0) && performance.now();
  });
  const wann = Number(await ms.jsonValue());
  await kontext.close();
  return wann;
}

async function gaestehandys(melden: Melden) {
  const { daten } = await abend(GAESTE.fotos);
  const box = await boxStarten(daten);
  const basis = `http://127.0.0.1:${box.port}`;
  const browser = await browserStarten();
  try {
    const adressen: string[] = [];
    await handyOeffnen(browser, basis, adressen);
    const hochladen = await foto(1200, 1800).toBuffer();
    const argumente = [basis, JSON.stringify(adressen), GAESTE.handys, GAESTE.inMs];
    const feierabend = boothAmWerk(basis, hochladen);
    const alle = spawn(
      process.execPath,
      ['--input-type=module', '-e', GAESTEHANDYS, ...argumente.map(String)],
      { stdio: ['ignore', 'inherit', 'inherit'] },
    );
    const ende = once(alle, 'exit');
    const zeiten: number[] = [];
    while (alle.exitCode === null) zeiten.push(await handyOeffnen(browser, basis));
    await ende;
    melden(
      '150 phones in the gallery: seconds until the slowest sees',
      Math.max(...zeiten) / 1000,
      2,
    );
    melden('ms that an upload of the booth waits meanwhile', await feierabend(), 250);
  } finally {
    await browser.close();
    await box.ende();
  }
}

export default async function (melden: Melden) {
  const { bild, daten } = await abend(FOTOS);
  const box = await boxStarten(daten);
  const basis = `http://127.0.0.1:${box.port}`;
  const vorher = await verkleinern(bild);
  const feierabend = boothAmWerk(basis, await foto(1200, 1800).toBuffer());
  const neueste = await ansehen(basis, 0);
  const eigene = await ansehen(basis, 40);
  const laengste = await feierabend();
  await box.ende();
  const einzeln = (vorher + (await verkleinern(bild))) / 2;
  melden('100 phones, the newest twelve: seconds for the middle one', neueste / 1000, 2.3);
  melden(
    '100 phones, twelve each: the middle one / one after the other',
    eigene / (1200 * einzeln),
    0.33,
  );
  melden('ms that an upload of the booth waits meanwhile', laengste, 250);
  await gaestehandys(melden);
}
