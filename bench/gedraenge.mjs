import { Agent, request } from 'node:http';
import { setTimeout as pause } from 'node:timers/promises';
import { isMainThread, Worker, workerData } from 'node:worker_threads';
import { boxStarten, tempordner } from './hilfen.mjs';

const DAUER_MS = 20_000;
const PAUSE_MS = 100;
const FOTO = Buffer.concat([Buffer.from([0xff, 0xd8]), Buffer.alloc(1_500_000)]);
const HOECHSTENS_MS = 250;

/** What a good Wi-Fi carries for each of them. */
const WLAN = { antwortMs: 5, bytesJeMs: 30_000 };

/** Each laptop has an address of its own, as in the party's Wi-Fi. */
const LAPTOPS = ['127.0.0.2', '127.0.0.3', '127.0.0.4'];

const zufall = () =>
  Math.random()
    .toString(36)
    .replace(/[^a-z]/g, 'x');
const json = (text) => ({ method: 'POST', body: Buffer.from(text) });

/** What a visitor can send whom nobody knows; every one of these once held up the booth. */
const PLAGEN = [
  { path: () => `/api/qr?size=1200&data=${'x'.repeat(500)}${zufall()}` },
  { path: '/api/photos.zip', liegenlassen: true },
  { path: '/api/photos' },
  { path: '/api/settings' },
  { path: '/api/start' },
  { path: '/api/settings?nur=x', headers: () => ({ 'X-Velmaris-Key': zufall() }) },
  { path: '/api/survey', ...json(`{"answers":[${'0,'.repeat(30_000)}0]}`) },
  { path: '/gibt-es-nicht', ...json(`[${'[],'.repeat(300_000)}0]`), verbindungen: 1 },
  { path: '/api/photos', ...json(`{"image":"${'A'.repeat(10_000_000)}"}`), verbindungen: 1 },
  { path: '/api/stats/event', method: 'POST', body: () => `{"type":"${zufall()}"}` },
  { path: '/api/kiosk/pin', ...json('{"pin":"1"}') },
];
const wert = (von) => (typeof von === 'function' ? von() : von);

function senden(port, { agent, body, headers, localAddress, method = 'GET', path, liegenlassen }) {
  return new Promise((fertig) => {
    const text = wert(body);
    const anfrage = request(
      {
        ...{ agent, host: '127.0.0.1', localAddress, method, path: wert(path), port },
        headers: {
          ...(text && { 'Content-Type': 'application/json', 'Content-Length': text.length }),
          ...wert(headers),
        },
      },
      (antwort) => {
        if (liegenlassen && antwort.statusCode === 200) return;
        antwort.resume().on('close', fertig);
      },
    );
    anfrage.on('error', fertig).end(text);
  });
}

/** All of it at once, until somebody ends this thread. */
function plagen({ localAddress, port }) {
  const agent = new Agent({ keepAlive: true });
  const immerzu = async (plage) => {
    for (;;) {
      await senden(port, { ...plage, agent, localAddress });
      await pause(WLAN.antwortMs + (plage.body?.length ?? 0) / WLAN.bytesJeMs);
    }
  };
  for (const plage of PLAGEN) {
    for (let i = 0; i < (plage.verbindungen ?? 10); i++) immerzu(plage);
  }
}
if (!isMainThread) {
  // The box may hang up on who floods it, also in the middle of a sentence.
  process.on('uncaughtException', () => {});
  plagen(workerData);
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

export default async function (melden) {
  const box = await boxStarten(tempordner());
  for (let i = 0; i < 30; i++) await fotografieren(box.port);

  const laptops = LAPTOPS.map(
    (localAddress) =>
      new Worker(new URL(import.meta.url), { workerData: { localAddress, port: box.port } }),
  );
  await pause(1000);

  const zeiten = [];
  const schluss = performance.now() + DAUER_MS;
  while (performance.now() < schluss) {
    zeiten.push(await fotografieren(box.port));
    await pause(PAUSE_MS);
  }
  await Promise.all(laptops.map((laptop) => laptop.terminate()));
  box.ende();
  zeiten.sort((a, b) => a - b);
  melden(
    `the booth's photo while three laptops do their worst, ms in 99 of 100`,
    zeiten[Math.ceil(zeiten.length * 0.99) - 1],
    HOECHSTENS_MS,
  );
}
