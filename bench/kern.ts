/*
 * Compares the box with much plainer servers on the same machine, so that the limits are ratios
 * and depend less on how fast the machine is. It measures the start, the delivery of a static page
 * and the time until a message has reached 300 open sockets. Both sides take turns within each
 * loop, and the medians are divided. Servers are started through the helpers, which wait until the
 * child process reports its port.
 */
import { WebSocket } from 'ws';
import {
  antwortenJeSekunde,
  boxStarten,
  type Melden,
  mitte,
  nackterServer,
  starten,
  tempordner,
} from './hilfen.ts';

/**
 * Port 0 lets the system choose a free port, which is then sent to the parent process. The qrcode
 * module is never called here, but loading it counts in the start time that is compared.
 */
const NACKT = `
import { createServer } from 'node:http';
import express from 'express';
import { WebSocketServer } from 'ws';
import 'qrcode';
const app = express();
app.use(express.static('dist/public', { extensions: ['html'] }));
const server = createServer(app);
const wss = new WebSocketServer({ server, path: '/ws' });
app.post('/senden', (_, antwort) => {
  for (const c of wss.clients) c.send(JSON.stringify({ type: 'control', action: 'home', target: 'all', url: null, mode: null }));
  antwort.json({ ok: true });
});
server.listen(0, '0.0.0.0', () => process.send({ port: server.address().port }));
`;

/** 300 pages that listen; answers how to measure a request until the last of them has what it caused. */
async function rundruf(port: number, pfad: string, koerper: string) {
  const sockets = await Promise.all(
    Array.from(
      { length: 300 },
      () =>
        new Promise<WebSocket>((offen, schief) => {
          const socket = new WebSocket(`ws://127.0.0.1:${port}/ws?role=tv`);
          socket.on('open', () => offen(socket)).on('error', schief);
        }),
    ),
  );
  async function messen() {
    const beginn = performance.now();
    // The listeners must be in place before the request goes out, or a quick message would be
    // missed and the wait would never end. Whatever message comes next on a socket counts as its
    // answer.
    const alle = Promise.all(sockets.map((s) => new Promise((da) => s.once('message', da))));
    await fetch(`http://127.0.0.1:${port}${pfad}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: koerper,
    });
    await alle;
    return performance.now() - beginn;
  }
  const ende = () => {
    for (const socket of sockets) socket.terminate();
  };
  return { messen, ende };
}

/**
 * Reads the page once at the start, so that a request costs no file access and the figure shows
 * what plain HTTP can reach.
 */
const IM_SPEICHER = `
import { readFileSync } from 'node:fs';
import { createServer } from 'node:http';
const seite = readFileSync('dist/public/offline.html');
const server = createServer((_, antwort) => antwort.end(seite));
server.listen(0, () => process.send({ port: server.address().port }));
`;

export default async function (melden: Melden) {
  const nackt = nackterServer(NACKT);
  const daten = tempordner();
  const starts = { box: [] as number[], nackt: [] as number[] };
  // Each server has ended before the next one starts, so they do not compete. The box keeps one
  // data folder, so only its first start finds it empty.
  for (let i = 0; i < 7; i++) {
    for (const [wer, los] of [
      ['nackt', () => starten(nackt)],
      ['box', () => boxStarten(daten)],
    ] as const) {
      const server = await los();
      starts[wer].push(server.ms);
      await server.ende();
    }
  }
  melden('start until listening / bare server', mitte(starts.box) / mitte(starts.nackt), 2.5);

  const [box, bloss] = [await boxStarten(daten), await starten(nackt)];
  const speicher = await starten(nackterServer(IM_SPEICHER));
  const tempo = { box: [] as number[], nackt: [] as number[], speicher: [] as number[] };
  for (let i = 0; i < 3; i++) {
    tempo.nackt.push(await antwortenJeSekunde(bloss.port, '/offline.html'));
    tempo.box.push(await antwortenJeSekunde(box.port, '/offline.html'));
    tempo.speicher.push(await antwortenJeSekunde(speicher.port, '/'));
  }
  // Here more is better, so the limit is a lower one: 9000 pages against 10000 give 0.9 and pass,
  // 7000 give 0.7 and do not.
  melden('pages per second / static delivery alone', mitte(tempo.box) / mitte(tempo.nackt), 0.8, {
    mindestens: true,
  });

  melden(
    'pages per second / the bytes from memory',
    mitte(tempo.box) / mitte(tempo.speicher),
    0.3,
    {
      mindestens: true,
    },
  );
  await speicher.ende();

  const schlicht = await rundruf(bloss.port, '/senden', '{}');
  const vonBox = await rundruf(box.port, '/api/control', '{"action":"home"}');
  // A message still arriving from the connecting would be taken for the answer to the first
  // request, so the sockets get half a second to fall quiet.
  await new Promise((ruhe) => setTimeout(ruhe, 500));
  const wege = { box: [] as number[], nackt: [] as number[] };
  // By turns: whatever else the machine does meets both.
  for (let i = 0; i < 1000; i++) {
    wege.nackt.push(await schlicht.messen());
    wege.box.push(await vonBox.messen());
  }
  schlicht.ende();
  vonBox.ende();
  melden('message to 300 pages / plain loop of sends', mitte(wege.box) / mitte(wege.nackt), 1.2);
  await box.ende();
  await bloss.ende();
}
