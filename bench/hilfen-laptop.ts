// A laptop in the party's Wi-Fi that does its worst, until somebody ends it. It tells its parent what it
// got that it must not get:
// node dist/bench/hilfen-laptop.mjs ADDRESS PORT TARGETS
import { connect } from 'node:net';
import { setTimeout as pause } from 'node:timers/promises';
import sharp from 'sharp';
import { type Antwort, alsGeraet, type Wunsch } from './hilfen.ts';
import { langsamesJpeg } from './hilfen-jpeg.ts';

/** Links and codes that every guest has. */
export interface Ziele {
  album: string;
  bild: string;
  eventseite: string;
  film: string;
  gesperrt: string;
  paket: string;
  runde: string;
}

const [adresse = '', anschluss, ziele = '{}'] = process.argv.slice(2);
const port = Number(anschluss);
const { album, bild: foto, eventseite, film, gesperrt, paket, runde }: Ziele = JSON.parse(ziele);

/** What a good Wi-Fi carries for each of them. */
const WLAN = { antwortMs: 5, bytesJeMs: 30_000 };

const zufall = () =>
  Math.random()
    .toString(36)
    .replace(/[^a-z]/g, 'x');
const zahl = (hoechstens: number) => Math.floor(Math.random() * hoechstens);
const ip = () => `203.0.${zahl(256)}.${zahl(256)}`;

/** Guesses each word once, in the order of their numbers. */
function ratend() {
  let naechstes = 0;
  return () => String(naechstes++).padStart(4, '0');
}
const [schluessel, passwort, code] = [ratend(), ratend(), ratend()];

const senden = (typ: string, text: string | Buffer) => ({
  method: 'POST',
  typ,
  body: Buffer.from(text as string),
});
const json = (wert: string | object) =>
  senden('application/json', typeof wert === 'string' ? wert : JSON.stringify(wert));
const bild = senden(
  'image/jpeg',
  await sharp({ create: { width: 600, height: 400, channels: 3, background: 'teal' } })
    .jpeg()
    .toBuffer(),
);
/** Notes about a picture, and never the picture. */
const endlos = Buffer.concat([
  Buffer.from('ffd8', 'hex'),
  Buffer.alloc(8_000_000, 'ffe00002', 'hex'),
]);
const buchung = { packageId: paket, date: '2031-05-01', name: 'Mia', email: 'mia@example.org' };
const selfie = (laenge: number) => ({
  ...{ einwilligung: true, modell: 'sface' },
  merkmal: Array.from({ length: 128 }, () => (Math.random() - 0.5) * laenge),
});

/** Each of these headers tells that a proxy on the box brings a stranger in. */
const DURCH_DEN_TUNNEL = [
  () => ({ 'X-Forwarded-For': ip() }),
  () => ({ 'X-Real-IP': ip() }),
  () => ({ Forwarded: `for=${ip()}` }),
  () => ({ Via: '1.1 nginx' }),
];
const tunnel = { von: '127.0.0.1', headers: () => DURCH_DEN_TUNNEL[zahl(4)]?.() };
/** Eight houses, of which a proxy tells each by its address. */
const draussen = {
  von: '127.0.0.1',
  headers: () => ({ 'X-Forwarded-For': `203.0.113.${zahl(8)}` }),
};

/** What a laptop sends again and again. */
interface Plage extends Omit<Wunsch, 'path' | 'body' | 'headers'> {
  path: string | (() => string);
  body?: Buffer | (() => string);
  headers?: () => Wunsch['headers'];
  /** The address from which it comes, if not the laptop's. */
  von?: string;
  /** How many lines it takes for that. */
  verbindungen?: number;
  /** Tells from an answer that it let a stranger in. */
  beute?: (antwort: Antwort) => boolean;
}

const hinein = ({ status }: Antwort) => status === 200;
const geheimes = ({ text }: Antwort) => text.includes('GEHEIM');

/** What a visitor can send whom nobody knows. */
const PLAGEN: Plage[] = [
  { path: `/api/g/${album}/finden`, ...json(selfie(1000)), beute: hinein },
  { path: '/api/mein-abend/finden', ...json(selfie(1000)), beute: hinein },
  { path: '/api/license', ...tunnel, beute: hinein },
  { path: '/api/projekte/deaktivieren', ...json({}), ...tunnel, beute: hinein },
  { path: '/api/settings', ...tunnel, beute: geheimes },
  { path: '/api/status', ...tunnel, beute: geheimes },
  {
    path: '/api/befehl/pruefen',
    headers: () => ({ 'X-Velmaris-Key': schluessel() }),
    beute: hinein,
  },
  {
    path: () => `/api/microsites/public/${eventseite}?pw=${passwort()}`,
    beute: ({ status, text }) => status === 200 && !text.includes('"locked":true'),
  },
  {
    path: `/api/g/${gesperrt}/freischalten`,
    ...{ method: 'POST', body: () => `{"code":"${code()}"}`, beute: hinein },
  },
  { path: `/api/photos?source=guest&runde=${runde}`, ...bild },
  { path: () => `/api/qr?size=1200&data=${'x'.repeat(500)}${zufall()}` },
  { path: '/api/photos.zip', ungelesen: true },
  { path: '/api/photos' },
  { path: '/api/settings' },
  { path: '/api/start' },
  { path: '/api/survey', ...json(`{"answers":[${'0,'.repeat(30_000)}0]}`) },
  { path: '/gibt-es-nicht', ...json(`[${'[],'.repeat(300_000)}0]`), verbindungen: 1 },
  { path: '/api/photos', ...json(`{"image":"${'A'.repeat(10_000_000)}"}`), verbindungen: 1 },
  { path: '/api/photos', ...json(`{"source":"${'x'.repeat(20_000_000)}"}`), verbindungen: 1 },
  {
    path: '/api/photos',
    ...senden('image/gif', 'GIF89a\xff\xff\xff\xff\0\0\0,\0\0\0\0\xff\xff\xff\xff'),
  },
  {
    path: '/api/photos',
    ...senden('image/jpeg', endlos),
    verbindungen: 1,
  },
  { path: '/api/photos', ...senden('image/jpeg', 'x'.repeat(1_000_000)), unfertig: true },
  { path: '/api/print', ...json({ image: 'data:image/png;base64,iVBORw0KGgo=' }) },
  { path: `/api/einwegkamera/${film}/gast`, ...json({}) },
  { path: '/api/bookings', ...json(buchung) },
  { path: '/api/stats/event', method: 'POST', body: () => `{"type":"${zufall()}"}` },
  { path: '/api/kiosk/pin', ...json({ pin: '1' }) },
  { path: `/api/roh/${foto}?i=0&n=1`, ...bild, beute: hinein },
  { path: '/api/guestbook', ...draussen, ...json({ message: 'Flut' }) },
  { path: '/api/survey', ...draussen, ...json({ answers: { f: 'Flut' } }) },
  { path: '/api/bookings', ...draussen, ...json(buchung) },
  {
    path: `/api/g/${gesperrt}/freischalten`,
    ...draussen,
    ...{ method: 'POST', body: () => `{"code":"${code()}"}` },
  },
  {
    path: '/api/befehl/pruefen',
    von: '127.0.0.1',
    headers: () => ({ ...draussen.headers(), 'X-Velmaris-Key': schluessel() }),
  },
];
const wert = <T>(von: T | (() => T)): T => (von instanceof Function ? von() : von);

async function immerzu({ beute, von = adresse, ...plage }: Plage) {
  for (;;) {
    const { headers, path } = plage;
    const body = wert<string | Buffer | undefined>(plage.body);
    const dies = { ...plage, body, headers: headers?.(), path: wert(path) };
    const antwort = await alsGeraet(port, von, dies);
    if (beute?.(antwort)) process.send?.(`${dies.path} ${antwort.text.slice(0, 200)}`);
    await pause(WLAN.antwortMs + (dies.body?.length ?? 0) / WLAN.bytesJeMs);
  }
}

const langsamesPng = (width: number, height: number) =>
  sharp({ create: { width, height, channels: 3, background: 'teal' } })
    .toColourspace('rgb16')
    .png({ progressive: true, compressionLevel: 1 })
    .toBuffer();

/** Few bytes that take long to unpack: as long as the box allows, and longer. */
const LANGSAME = [
  senden('image/jpeg', langsamesJpeg(8000, 6000, 40)),
  senden('image/jpeg', langsamesJpeg(3000, 2000, 2600)),
  senden('image/png', await langsamesPng(4000, 3000)),
  senden('image/png', await langsamesPng(7000, 7000)),
];

/** Sends them, and looks at whatever the box took. */
async function langsameBilder() {
  for (let i = 0; ; i++) {
    const wer = { headers: draussen.headers() };
    const { text } = await alsGeraet(port, draussen.von, {
      ...{ ...wer, path: '/api/photos?source=guest' },
      ...LANGSAME[i % LANGSAME.length]!,
    });
    const name = /"name":"([^"]+)/.exec(text)?.[1];
    for (const b of name ? [480, 1200] : []) {
      await alsGeraet(port, draussen.von, { ...wer, path: `/photos-klein/${name}?b=${b}` });
    }
    await pause(WLAN.antwortMs);
  }
}

const AM_STUECK = 'GET /api/photos HTTP/1.1\r\nHost: box\r\n\r\n'.repeat(20_000);
/** Asks all that at once; as a second device, since the box hangs up on who does so. */
async function amStueck() {
  const localAddress = adresse.replace('127.0.0', '127.0.1');
  for (;;) {
    await new Promise<void>((zu) => {
      const leitung = connect({ port, host: '127.0.0.1', localAddress });
      leitung.on('error', () => {}).on('close', () => zu());
      leitung.resume().write(AM_STUECK);
    });
    await pause(WLAN.antwortMs);
  }
}

/** Takes films, fills them, and has their pictures printed. */
async function filmeDrucken() {
  const kamera = `/api/einwegkamera/${film}`;
  for (;;) {
    const gast = /"gast":"(\w+)"/.exec(
      (await alsGeraet(port, adresse, { path: `${kamera}/gast`, ...json({}) })).text,
    )?.[1];
    await alsGeraet(port, adresse, { path: `${kamera}/foto?gast=${gast}`, ...bild });
    const { text } = await alsGeraet(port, adresse, { path: `${kamera}?gast=${gast}` });
    const datei = /"bilder":\[\{"name":"([^"]+)/.exec(text)?.[1];
    await alsGeraet(port, adresse, { path: `${kamera}/abzug`, ...json({ gast, datei }) });
    await pause(WLAN.antwortMs);
  }
}

// The box may hang up on who floods it, also in the middle of a sentence.
process.on('uncaughtException', () => {});
process.on('disconnect', () => process.exit());
filmeDrucken();
for (let i = 0; i < 3; i++) langsameBilder();
for (let i = 0; i < 3; i++) amStueck();
for (const plage of PLAGEN) {
  for (let i = 0; i < (plage.verbindungen ?? 10); i++) immerzu(plage);
}
