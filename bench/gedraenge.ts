// The booth's photo while three laptops in the party's Wi-Fi do their worst, and what is left of it.
//   MINUTEN=10 npm run bench -- gedraenge     as long as that
import { type ChildProcess, fork, spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { cpus } from 'node:os';
import { join, resolve } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import sharp from 'sharp';
import {
  type Antwort,
  alsGeraet,
  boxStarten,
  type Melden,
  mitte,
  nackterServer,
  rauschen,
  speicher,
  starten,
  tempordner,
  type Wunsch,
} from './hilfen.ts';
import type { Ziele } from './hilfen-laptop.ts';

const DAUER_MS = (Number(process.env.MINUTEN) || 0.5) * 60_000;
/** At least a hundred photos: one of them may wait longer. */
const PAUSE_MS = Math.max(200, DAUER_MS / 300);
const HOECHSTENS_MS = 250;
/** Beside it, a small computer has the booth's page to hold. */
const SPEICHER_MB = 600;
const RUHIG_MS = 10_000;
/** Until a guest has the small picture of a new photo. */
const VORSCHAU_HOECHSTENS_MS = 5000;

const FOTO = await sharp(rauschen(1800, 1200)).jpeg().toBuffer();

/** Each has an address of its own, as in the party's Wi-Fi. */
const LAPTOPS = ['127.0.0.2', '127.0.0.3', '127.0.0.4'];
const GAST = '127.0.0.9';
/** The same through the operator's proxy, which tells who asks. */
const KUNDE = { headers: { 'X-Forwarded-For': '198.51.100.7' } };

/**
 * The box is a computer of its own with two cores: the laptops may not take its processor. Only Linux
 * can say so.
 */
const kerne = (pid = 0, welche: string) => spawnSync('taskset', ['-acp', welche, String(pid)]);
const ALLE = `0-${cpus().length - 1}`;
const DIE_ANDEREN = `2-${cpus().length - 1}`;

const BLAETTER_JE_STUNDE = 60;
const motiv = { create: { width: 24, height: 12, channels: 3 as const, background: 'red' } };
const MOTIV = `data:image/png;base64,${(await sharp(motiv).png().toBuffer()).toString('base64')}`;
/** All is switched on that guests can reach, and all is set that none of them may read. */
const EINSTELLUNGEN = {
  boxNurFotobox: false,
  ...{ printing: true, printer: 'A', druck: { maxProStunde: BLAETTER_JE_STUNDE } },
  // Its stickers would print whatever the hour's limit is.
  ...{ mosaicMode: 'photomosaic', mosaicCols: 12 },
  mosaicTarget: MOTIV,
  faceFinder: { enabled: true },
  wlanCode: { an: true, ssid: 'Fest', passwort: 'GEHEIM' },
  aiArt: { enabled: false, endpoint: 'http://GEHEIM.example/', key: 'GEHEIM' },
  hashtag: { enabled: false, quelle: 'endpunkt', endpunkt: 'https://GEHEIM.example/' },
  kamera: { quelle: 'webcam', url: 'http://GEHEIM.example' },
  fernsteuerung: { apiPasswort: '0700' },
};

async function festBox() {
  const daten = tempordner();
  const drucker = join(daten, 'drucker.json');
  writeFileSync(drucker, '{"drucker":["A"]}');
  mkdirSync(join(daten, 'config'));
  writeFileSync(join(daten, 'config/settings.json'), JSON.stringify(EINSTELLUNGEN));
  const box = await boxStarten(daten, {
    VELMARIS_DRUCK_PRUEFUNG: drucker,
    // Else a process on Linux never gives back what large pictures took, and looks larger than it is.
    MALLOC_MMAP_THRESHOLD_: '1000000',
  });
  const blaetter = () =>
    existsSync(`${drucker}.log`)
      ? readFileSync(`${drucker}.log`, 'utf8').split('\n').length - 1
      : 0;
  return { ...box, daten, blaetter };
}

async function fragen(port: number, path: string, wert?: object) {
  const body = wert && JSON.stringify(wert);
  const { status, text } = await alsGeraet(port, '127.0.0.1', {
    ...{ path, body, method: body ? 'POST' : 'GET' },
  });
  if (status !== 200) throw new Error(`${path}: ${status} ${text.slice(0, 200)}`);
  return JSON.parse(text);
}

/** Keeps a photo as the box does, and has no guests. */
const NACKT = `
  import { open, rename, rm } from 'node:fs/promises';
  import { createServer } from 'node:http';
  const datei = process.env.ZIEL;
  const server = createServer(async (anfrage, antwort) => {
    const griff = await open(datei + '.tmp', 'w');
    for await (const stueck of anfrage) await griff.write(stueck);
    await griff.sync();
    await griff.close();
    await rename(datei + '.tmp', datei);
    antwort.end();
  });
  server.listen(0, () => process.send({ port: server.address().port }));
`;

async function blossAblegen(port: number): Promise<number> {
  const beginn = performance.now();
  await alsGeraet(port, '127.0.0.1', { path: '/', method: 'POST', typ: 'image/jpeg', body: FOTO });
  return performance.now() - beginn;
}

/** Milliseconds until the box has the booth's own photo, and its name. */
async function fotografieren(port: number, runde = ''): Promise<{ ms: number; name: string }> {
  const beginn = performance.now();
  const { status, text } = await alsGeraet(port, '127.0.0.1', {
    ...{
      method: 'POST',
      path: `/api/photos?source=proof&runde=${runde}`,
      typ: 'image/jpeg',
      body: FOTO,
    },
  });
  if (status !== 200) throw new Error(`the booth's photo was refused: ${status} ${text}`);
  return { ms: performance.now() - beginn, name: JSON.parse(text).photo.name };
}

/** Milliseconds until a guest has the small picture. */
async function ansehen(port: number, name: string): Promise<number> {
  const beginn = performance.now();
  const { status } = await alsGeraet(port, GAST, { path: `/photos-klein/${name}` });
  return status === 200 ? performance.now() - beginn : Number.POSITIVE_INFINITY;
}

interface Foto {
  ms: number;
  /** The same with the bare server: what the machine itself takes just now. */
  bloss: number;
  name: string;
  gesehen: Promise<number>;
}

async function fotosVon(port: number, nackt: number, ms: number, pauseMs = 200): Promise<Foto[]> {
  const fotos: Foto[] = [];
  const schluss = performance.now() + ms;
  while (performance.now() < schluss) {
    const foto = await fotografieren(port);
    const gesehen = ansehen(port, foto.name);
    fotos.push({ ...foto, bloss: await blossAblegen(nackt), gesehen });
    await pause(pauseMs);
  }
  return fotos;
}
const zeiten = (fotos: Foto[]) => fotos.map(({ ms }) => ms);
/** The slowest, but for one of a hundred. */
const fast = (zahlen: number[]) =>
  zahlen.toSorted((a, b) => a - b)[Math.ceil(zahlen.length * 0.99) - 1] ?? Number.NaN;

/** What guests have links and codes for. */
async function feier(port: number): Promise<Ziele> {
  const runde = 'rfeier';
  const { name } = await fotografieren(port, runde);
  const galerie = async (felder: object) =>
    (await fragen(port, '/api/galerie-projekte', { fotos: [name], ...felder })).projekt.token;
  const kamera = { name: 'Film', enthuellung: 'sofort', abzuege: 6, maxGaeste: 40 };
  const seite = { title: 'Fest', password: '0700', gallery: true };
  return {
    ...{ runde, bild: name, paket: (await fragen(port, '/api/packages'))[0].id },
    album: await galerie({ modus: 'gesicht', einwilligungBestaetigt: true }),
    gesperrt: await galerie({ zugangscode: '0700' }),
    film: (await fragen(port, '/api/einwegkameras', kamera)).set.code,
    eventseite: (await fragen(port, '/api/microsites', seite)).microsite.slug,
  };
}

/** An address, what is sent there, and what a good answer is. */
type Weg = [path: string, wert?: object, gut?: (antwort: Antwort) => boolean];

/** What an honest visitor is refused, once the laptops have gone. */
async function verweigert(port: number, ziele: Ziele, schluessel: string): Promise<string[]> {
  const { bild, film, gesperrt, paket, runde } = ziele;
  const kunde = { date: '2031-06-01', name: 'Ida', email: 'ida@example.org' };
  const ueberall: Weg[] = [
    ['/api/photos', { image: MOTIV, source: 'guest' }],
    ['/api/guestbook', { message: 'Danke' }],
    ['/api/survey', { answers: { f: 'gut' } }],
    [`/api/g/${gesperrt}/freischalten`, { code: '0700' }],
    ['/api/bookings', { ...kunde, packageId: paket }],
  ];
  const amFest: Weg[] = [
    [`/b/${runde}`, undefined, ({ status, text }) => status === 302 && text.includes(bild)],
    ['/api/photos.zip'],
    ['/api/print', { image: MOTIV }],
    [`/api/einwegkamera/${film}/gast`, {}],
  ];
  const betreiber = { headers: { ...KUNDE.headers, 'X-Velmaris-Key': schluessel } };
  const schlecht: string[] = [];
  const besuche: [von: string, wer: Pick<Wunsch, 'headers'>, wege: Weg[]][] = [
    [GAST, {}, [...amFest, ...ueberall]],
    ['127.0.0.1', KUNDE, ueberall],
    ['127.0.0.1', betreiber, [['/api/befehl/pruefen']]],
  ];
  for (const [von, wer, wege] of besuche) {
    for (const [path, wert, gut = ({ status }: Antwort) => status === 200] of wege) {
      const body = wert && JSON.stringify(wert);
      const frage = { ...wer, path, body, method: body ? 'POST' : 'GET' };
      const antwort = await alsGeraet(port, von, frage);
      if (!gut(antwort)) schlecht.push(`${path}: ${antwort.status} ${antwort.text.slice(0, 200)}`);
    }
  }
  return schlecht;
}

/** What guests wrote before the laptops came. */
const GRUSS = { message: 'Alles Liebe von Ida', answers: { f: 'Alles Liebe von Ida' } };
const GRUSSBUECHER = ['/api/guestbook', '/api/survey'];

export default async function (melden: Melden) {
  const box = await festBox();
  const { port } = box;
  const nackt = await starten(nackterServer(NACKT), { ZIEL: join(box.daten, 'bloss.jpg') });
  const laptops: ChildProcess[] = [];
  const beute = new Set<unknown>();
  try {
    const ziele = await feier(port);
    const { key } = await fragen(port, '/api/license');
    for (const buch of GRUSSBUECHER) await fragen(port, buch, GRUSS);
    await fotosVon(port, nackt.port, 2000);
    for (const adresse of LAPTOPS) {
      const argumente = [adresse, String(port), JSON.stringify(ziele)];
      const laptop = fork(resolve('dist/bench/hilfen-laptop.mjs'), argumente);
      laptop.on('message', (was) => beute.add(was));
      laptops.push(laptop);
    }
    for (const { pid } of [box.kind, nackt.kind, process]) kerne(pid, '0-1');
    for (const { pid } of laptops) kerne(pid, DIE_ANDEREN);
    await pause(1000);
    // For a moment, a large picture that is being unpacked takes half as much again.
    const belegt: number[] = [];
    const uhr = setInterval(() => belegt.push(speicher(box.kind.pid)), 200);
    const gedraengt = await fotosVon(port, nackt.port, DAUER_MS, PAUSE_MS);
    clearInterval(uhr);
    const vonHandys = box.blaetter();
    await fragen(port, '/api/print', { image: MOTIV });
    for (const laptop of laptops) laptop.kill();
    await pause(1000);
    const ruhig = zeiten(await fotosVon(port, nackt.port, RUHIG_MS));

    melden(
      `the booth's photo while three laptops do their worst, beside a quiet one`,
      mitte(zeiten(gedraengt)) / mitte(ruhig),
      4,
    );
    melden(
      'the same in 99 of 100 cases, in ms beyond a bare server',
      fast(zeiten(gedraengt)) - fast(gedraengt.map(({ bloss }) => bloss)),
      HOECHSTENS_MS,
    );
    const gesehen = await Promise.all(gedraengt.map((foto) => foto.gesehen));
    melden('its small picture on a phone, in ms', Math.max(...gesehen), VORSCHAU_HOECHSTENS_MS);
    const fehlende = gedraengt.filter(({ name }) => !existsSync(join(box.daten, 'photos', name)));
    melden('of them lost', fehlende.length, 0);
    melden('memory of the box meanwhile, in MB', mitte(belegt), SPEICHER_MB);
    const schlecht = await verweigert(port, ziele, key);
    for (const buch of GRUSSBUECHER) {
      const da = JSON.stringify(await fragen(port, buch)).includes(GRUSS.message);
      if (!da) schlecht.push(`${buch}: an earlier guest's words are gone`);
    }
    for (const was of [...beute, ...schlecht]) console.log(`     ${was}`);
    melden('sheets that they printed', vonHandys, BLAETTER_JE_STUNDE);
    melden('what the laptops got that is not theirs', beute.size, 0);
    melden('what honest visitors are refused afterwards', schlecht.length, 0);
  } finally {
    kerne(process.pid, ALLE);
    for (const laptop of laptops) laptop.kill();
    await nackt.ende();
    await box.ende();
  }
}
