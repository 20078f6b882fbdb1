// A laptop in the party's Wi-Fi that does its worst, until somebody ends it:
// node bench/hilfen-laptop.mjs ADDRESS PORT
import { Agent, request } from 'node:http';
import { setTimeout as pause } from 'node:timers/promises';

const [localAddress, port] = process.argv.slice(2);
const agent = new Agent({ keepAlive: true });

/** What a good Wi-Fi carries for each of them. */
const WLAN = { antwortMs: 5, bytesJeMs: 30_000 };

const zufall = () =>
  Math.random()
    .toString(36)
    .replace(/[^a-z]/g, 'x');
const senden = (typ, text) => ({ method: 'POST', typ, body: Buffer.from(text) });
const json = (text) => senden('application/json', text);
const buchung = { date: '2031-05-01', name: 'Mia', email: 'mia@example.org' };

/** What a visitor can send whom nobody knows; every one of these once held up the booth. */
const PLAGEN = [
  { path: () => `/api/qr?size=1200&data=${'x'.repeat(500)}${zufall()}` },
  { path: '/api/photos.zip', ungelesen: true },
  { path: '/api/photos' },
  { path: '/api/settings' },
  { path: '/api/start' },
  { path: '/api/settings?nur=x', headers: () => ({ 'X-Velmaris-Key': zufall() }) },
  { path: '/api/survey', ...json(`{"answers":[${'0,'.repeat(30_000)}0]}`) },
  { path: '/gibt-es-nicht', ...json(`[${'[],'.repeat(300_000)}0]`), verbindungen: 1 },
  { path: '/api/photos', ...json(`{"image":"${'A'.repeat(10_000_000)}"}`), verbindungen: 1 },
  { path: '/api/photos', ...json(`{"source":"${'x'.repeat(30_000_000)}"}`), verbindungen: 1 },
  {
    path: '/api/photos',
    ...senden('image/gif', 'GIF89a\xff\xff\xff\xff\0\0\0,\0\0\0\0\xff\xff\xff\xff'),
  },
  { path: '/api/photos', ...senden('image/jpeg', 'x'.repeat(1_000_000)), unfertig: true },
  { path: '/api/print', ...json('{"image":"data:image/png;base64,iVBORw0KGgo="}') },
  { path: '/api/bookings', ...json(JSON.stringify(buchung)) },
  {
    path: '/api/stats/event',
    method: 'POST',
    typ: 'application/json',
    body: () => `{"type":"${zufall()}"}`,
  },
  { path: '/api/kiosk/pin', ...json('{"pin":"1"}') },
];
const wert = (von) => (typeof von === 'function' ? von() : von);

const anfragen = ({ body, headers, method = 'GET', path, typ, unfertig, ungelesen }) =>
  new Promise((fertig) => {
    const text = wert(body);
    const laenge = unfertig ? 2 * text.length : text?.length;
    const anfrage = request(
      {
        ...{ agent, host: '127.0.0.1', localAddress, method, path: wert(path), port },
        headers: {
          ...(text && { 'Content-Type': typ, 'Content-Length': laenge }),
          ...wert(headers),
        },
      },
      (antwort) => {
        if (!ungelesen || antwort.statusCode !== 200) antwort.resume();
        antwort.on('close', fertig);
      },
    );
    anfrage.on('error', fertig);
    if (unfertig) anfrage.write(text);
    else anfrage.end(text);
  });

async function immerzu(plage) {
  for (;;) {
    await anfragen(plage);
    await pause(WLAN.antwortMs + (plage.body?.length ?? 0) / WLAN.bytesJeMs);
  }
}

// The box may hang up on who floods it, also in the middle of a sentence.
process.on('uncaughtException', () => {});
process.on('disconnect', () => process.exit());
for (const plage of PLAGEN) {
  for (let i = 0; i < (plage.verbindungen ?? 10); i++) immerzu(plage);
}
