/*
 * Exercises the camera routes of a test box against a small HTTP server that plays the camera
 * program, and the set-up check against a scripted operating system. Tests steer the played
 * program through its `zustand` object, changing it between requests to delay or block a picture,
 * and can read in `fragen` what the box asked. Each call of `kameraSpielen` starts a server with a
 * state of its own, so nothing carries over. Results are judged by the HTTP status, the answer and
 * the files in the photo folder.
 */
import assert from 'node:assert/strict';
import { once } from 'node:events';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { after, test } from 'node:test';
import { haengendesBild, sharp, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { tempordner, testbox, VON_AUSSEN } from '../../test/box.ts';
import { kameraEinrichten } from './einrichten.ts';

/** Plays the program that speaks to the camera: two questions later the picture is there. */
async function kameraSpielen(bild: Buffer, { folgtDemOrdner = true } = {}) {
  const zustand = {
    letzte: 'DSC_0001.jpg',
    naechste: '',
    warten: 0,
    fragen: [] as string[],
    /** The release fails, and its picture arrives while the next guest is waiting. */
    klemmt: false,
    spaet: '',
    /** Its pictures cannot be fetched. */
    gesperrt: false,
  };
  let [ordner, vorlage] = ['', ''];
  const server = createServer((anfrage, antwort) => {
    const url = new URL(anfrage.url ?? '', 'http://x');
    const [was, wert] = ['param1', 'param2'].map((p) => url.searchParams.get(p) ?? '') as [
      string,
      string,
    ];
    // Notes the parameter, else the command, else the path, so that a test can compare the order
    // of the questions.
    zustand.fragen.push(was || url.searchParams.get('CMD') || url.pathname);
    if (url.pathname !== '/') {
      if (zustand.gesperrt) antwort.statusCode = 404;
      return void antwort.end(bild);
    }
    // Setting the ISO value fails on purpose: the first test sets it and still expects its photo,
    // so a refused exposure value must not stop the release.
    if (was === 'iso') antwort.statusCode = 500;
    if (was === 'session.folder') ordner = wert;
    if (was === 'session.filenametemplate') vorlage = wert;
    // The status line and the dash are no cameras; the first test expects just the name in
    // between.
    if (was === 'cameras') return void antwort.end('OK\nCanon EOS R6\n-\n');
    if (url.searchParams.get('CMD') === 'Capture') {
      zustand.warten = 2;
      if (zustand.klemmt) {
        zustand.naechste = zustand.spaet = `${vorlage}.jpg`;
        zustand.warten = 0;
        return void antwort.writeHead(500).end();
      }
      // Here the picture reaches the folder on its own; without this the box has to fetch it over
      // HTTP.
      if (folgtDemOrdner) {
        zustand.naechste = `${vorlage}.jpg`;
        writeFileSync(join(ordner, zustand.naechste), bild);
      }
    }
    if (was !== 'lastcaptured') return void antwort.end('OK');
    // The late name comes up only after the next release has set `warten`, so a round waiting for
    // its own picture is handed the previous one's first.
    if (zustand.spaet && zustand.warten > 0) {
      zustand.letzte = zustand.spaet;
      zustand.spaet = '';
      return void antwort.end(zustand.letzte);
    }
    // From 2, the first question gets a dash and leaves 1, the second gets a dash, reaches 0 and
    // sets the name, and the third gets that name, with a Windows folder in front.
    if (zustand.warten > 0) {
      zustand.warten--;
      if (zustand.warten === 0) zustand.letzte = `C:\\Bilder\\${zustand.naechste}`;
      return void antwort.end('-');
    }
    antwort.end(zustand.letzte);
  }).listen(0, '127.0.0.1');
  after(() => server.close());
  await once(server, 'listening');
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  return { url, zustand };
}

test('the camera takes a picture into the photo folder', async () => {
  const bild = await testbild('jpeg', { lage: 3 });
  const { url, zustand } = await kameraSpielen(bild);
  const profil = { foto: { iso: '400', zeit: '1/125' }, video: {} };
  const b = await testbox({ settings: { kamera: { quelle: 'dslr', url, profil } } });
  const { status, antwort } = await b.fragen('POST', '/api/kamera/ausloesen');
  assert.equal(status, 200);
  assert.equal(antwort.nachgeholt, false);
  assert.equal(antwort.aufrecht, true);
  assert.equal(antwort.photo.source, 'dslr');
  assert.match(antwort.photo.name, /^velmaris_\d{13}\.jpg$/);
  // The profile sets no aperture, so no question for it appears. The last name is asked before the
  // release, which gives the box something to tell a new picture from.
  assert.deepEqual(zustand.fragen.slice(0, 6), [
    'iso',
    'shutterspeed',
    'lastcaptured',
    'session.folder',
    'session.filenametemplate',
    'Capture',
  ]);
  assert.equal((await b.fragen('GET', '/api/stats')).antwort.totals.photo, 1);
  assert.deepEqual((await b.fragen('GET', '/api/kamera/status')).antwort.kameras, ['Canon EOS R6']);

  b.settings.kamera.quelle = 'webcam';
  assert.equal((await b.fragen('POST', '/api/kamera/ausloesen')).status, 409);
});

test('the picture of a camera on its side stands for everybody, however little it says', async () => {
  const gedreht = sharp(await haengendesBild(90, 8)).autoOrient();
  // It says much of itself, but not this.
  const beschrieben = (await haengendesBild(90, 1))
    .toString('latin1')
    .replace('\x12\x01', '\x13\x01');
  // With the mirror image on, the camera's own picture needs the opposite turn: 90 becomes 360 -
  // 90 = 270. With `spiegeln` false it stays 90.
  for (const [spiegeln, drehen, bild] of [
    [true, 90, haengendesBild(90)],
    [false, 90, haengendesBild(270, 1)],
    [true, 180, haengendesBild(180, 1)],
    [true, 270, haengendesBild(270, 6)],
    [true, 90, Buffer.from(beschrieben, 'latin1')],
    // Its program has turned the picture.
    [true, 90, gedreht.toBuffer()],
  ] as const) {
    const { url } = await kameraSpielen(await bild);
    const vorschau = { spiegeln, drehen };
    const b = await testbox({ settings: { kamera: { quelle: 'dslr', url }, vorschau } });
    const { antwort } = await b.fragen('POST', '/api/kamera/ausloesen');
    const datei = b.daten.pfad('photos', antwort.photo.name);
    // `autoOrient` applies the note as a viewer would, so it doesn't matter whether the pixels or
    // the note carry the turn.
    const aufrecht = await sharp(datei).autoOrient().toBuffer();
    // Shrunk to one pixel above another, with three colour bytes each: 0 to 2 are the upper half,
    // 3 to 5 the lower. Upright means more red than blue above, but not below.
    const farben = await sharp(aufrecht).resize(1, 2, { fit: 'fill' }).raw().toBuffer();
    const gesehen = [antwort.aufrecht, farben[0]! > farben[2]!, farben[3]! > farben[5]!];
    assert.deepEqual(gesehen, [true, true, false], `${drehen}° ${spiegeln}`);
  }
});

test('a raw file or half a picture stays as the camera wrote it', async () => {
  const bild = await haengendesBild(90);
  // The TIFF is no JPEG, and cutting 200 bytes takes away the end mark that `aufrichten` looks for
  // in the last 4096.
  for (const datei of [await sharp(bild).tiff().toBuffer(), bild.subarray(0, -200)]) {
    const { url } = await kameraSpielen(datei);
    const vorschau = { spiegeln: true, drehen: 90 };
    const b = await testbox({ settings: { kamera: { quelle: 'dslr', url }, vorschau } });
    const { antwort } = await b.fragen('POST', '/api/kamera/ausloesen');
    assert.equal(antwort.aufrecht, false);
    assert.deepEqual(readFileSync(b.daten.pfad('photos', antwort.photo.name)), datei);
  }
});

test("a name that the camera uses again never brings somebody else's picture", async () => {
  const bild = await testbild();
  const { url, zustand } = await kameraSpielen(bild, { folgtDemOrdner: false });
  const b = await testbox({ settings: { kamera: { quelle: 'dslr', url } } });
  writeFileSync(b.daten.pfad('photos', 'DSC_0002.jpg'), 'the guest before');
  // Set by hand, since this played program does not follow the template; the name already belongs
  // to another guest's file.
  zustand.naechste = 'DSC_0002.jpg';
  const { antwort } = await b.fragen('POST', '/api/kamera/ausloesen');
  assert.equal(antwort.nachgeholt, true);
  assert.notEqual(antwort.photo.name, 'DSC_0002.jpg');
  assert.ok(readFileSync(b.daten.pfad('photos', antwort.photo.name)).equals(bild));
  assert.equal(String(readFileSync(b.daten.pfad('photos', 'DSC_0002.jpg'))), 'the guest before');
});

test('what the program sends in place of a picture is none', async () => {
  // The download answers with status 200, so only the content shows that it is no picture.
  const { url, zustand } = await kameraSpielen(Buffer.from('<html>Object not found'), {
    folgtDemOrdner: false,
  });
  const b = await testbox({ settings: { kamera: { quelle: 'dslr', url } } });
  zustand.naechste = 'DSC_0002.jpg';
  assert.equal((await b.fragen('POST', '/api/kamera/ausloesen')).status, 502);
  assert.deepEqual((await b.fragen('GET', '/api/photos')).antwort, []);
});

test('a picture that comes after its round gave up is not the next guest’s', async () => {
  const bild = await testbild();
  const { url, zustand } = await kameraSpielen(bild);
  const b = await testbox({ settings: { kamera: { quelle: 'dslr', url } } });
  zustand.klemmt = true;
  assert.equal((await b.fragen('POST', '/api/kamera/ausloesen')).status, 502);
  zustand.klemmt = false;
  // Kept now, because the next release overwrites `naechste`.
  const spaet = zustand.naechste;
  // The next guest does not pay for a picture that cannot be fetched.
  zustand.gesperrt = true;
  assert.equal((await b.fragen('POST', '/api/kamera/ausloesen')).status, 200);
  // The late name is now the last one reported before the third release, and its picture can be
  // fetched again.
  Object.assign(zustand, { gesperrt: false, letzte: spaet });
  const naechster = await b.fragen('POST', '/api/kamera/ausloesen');
  assert.equal(naechster.status, 200);
  assert.notEqual(naechster.antwort.photo.name, spaet);
  const namen = async (): Promise<string[]> =>
    (await b.fragen('GET', '/api/photos')).antwort.map((f: { name: string }) => f.name);
  // It is fetched beside the next guest's picture.
  await bis(async () => (await namen()).includes(spaet));
  // The first round failed, so these are the pictures of the second and third round and the late
  // one.
  assert.equal((await namen()).length, 3);
});

test('a missing camera is told in plain words', async () => {
  const b = await testbox({ settings: { kamera: { quelle: 'dslr', url: 'http://127.0.0.1:9' } } });
  assert.equal((await b.fragen('GET', '/api/kamera/status')).antwort.erreichbar, false);
  assert.equal((await b.fragen('POST', '/api/kamera/ausloesen')).status, 502);
  assert.equal((await b.fragen('GET', '/api/kamera/liveview.jpg')).status, 503);
  assert.deepEqual((await b.fragen('POST', '/api/kamera/live', {})).antwort, {
    ok: true,
    an: true,
  });
  assert.equal((await b.fragen('GET', '/api/kamera/einrichten')).antwort.stand, 'fehlt');
  assert.equal((await b.fragen('POST', '/api/kamera/starten')).status, 409);
  assert.equal((await b.fragen('POST', '/api/kamera/starten', {}, VON_AUSSEN)).status, 403);
  const stoerung = async () => (await b.fragen('GET', '/api/stoerungen')).antwort;
  // The two reports differ in what they mean for the guests: with `ohneErsatz` they get no photo,
  // without it the built-in camera takes over.
  await b.fragen('POST', '/api/kamera/ausfall', { grund: 'Kabel', ohneErsatz: true });
  assert.match(
    JSON.stringify(await stoerung()),
    /liefert kein Bild. Gäste bekommen gerade kein Foto/,
  );
  await b.fragen('POST', '/api/kamera/ausfall', {});
  assert.match(JSON.stringify(await stoerung()), /nimmt mit der eingebauten Kamera auf/);
  // Both reports count, and the one without a reason is entered as `unbekannt`.
  assert.deepEqual(
    [b.kamera.kameraAusfaelle.zahl, b.kamera.kameraAusfaelle.grund],
    [2, 'unbekannt'],
  );
});

test('the set-up knows whether the program is installed and open', async () => {
  const ProgramFiles = tempordner();
  let offen = '0';
  const skript = async (text: string) => ({
    code: 0,
    ausgabe: text.includes('Get-Process') ? offen : '',
    fehler: '',
  });
  // Only `ProgramFiles` is set, so the other usual folders drop out, and the registry question
  // gets an empty answer.
  const einrichten = kameraEinrichten({ name: 'win32', skript }, { ProgramFiles });
  const stumm = { erreichbar: false, fehler: '', hinweis: '' } as const;
  const stand = async () => (await einrichten.pruefen(stumm)).stand;
  assert.equal(await stand(), 'fehlt');
  mkdirSync(join(ProgramFiles, 'digiCamControl'));
  writeFileSync(join(ProgramFiles, 'digiCamControl', 'CameraControl.exe'), '');
  assert.equal(await stand(), 'nichtGestartet');
  offen = '1\r\n';
  assert.equal(await stand(), 'webserverAus');
  // Returns before the start, so the empty file is never run and the start-up time is not waited
  // for.
  assert.deepEqual(await einrichten.starten(), { ok: true, schon: true });
});
