/*
 * Checks version comparison, the update offer, the judgement on when the box may restart, the
 * kiosk setting and the brake on repeated restarts. Most cases hand versions or the clock in as
 * arguments, so their numbers are fixed and nothing has to wait. The update check instead runs
 * through a test box that talks to a small local HTTP server. Cases that touch the disk get fresh
 * temporary folders.
 */
import assert from 'node:assert/strict';
import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { after, test } from 'node:test';
import { tempordner, testbox } from '../../test/box.ts';
import { prozessHoeren } from '../kern/prozess.ts';
import { erlauben, stand } from '../kern/wiederanlauf.ts';
import { angebot, neuer } from './aktualisierung.ts';
import { leerlaufUrteil } from './leerlauf.ts';
import { ablage } from './programm/ablage.ts';

test('versions compare by number, three parts deep', () => {
  // Compared as text, the first and last pair would come out the wrong way round. Asking in both
  // directions also catches a comparison that answers true for everything.
  const hoeher = [
    ['1.31.15', '1.31.9'],
    ['1.32', '1.31.99'],
    ['1.26.0', '1.9.0'],
  ] as const;
  for (const [a, b] of hoeher) assert.deepEqual([neuer(a, b), neuer(b, a)], [true, false]);
  // These pairs count as equal: the fourth part is ignored, a missing part is 0, and so is one
  // that is not a number.
  for (const [a, b] of [
    ['2.0.0.1', '2.0.0'],
    ['1.2', '1.2.0'],
    ['x', ''],
  ] as const) {
    assert.equal(neuer(a, b), false);
  }
});

test('what the version feed offers this box', () => {
  const lage = { laeuft: '1.30.0', typ: 'mac', feed: 'https://z.example/feed/version.json' };
  // The box is a Mac and the feed has a Windows package alone, so the offer must fall back to it
  // and say so in `fuer`.
  const platforms = { windows: { url: '/pakete/a.exe' } };
  const neu = angebot({ version: '1.31.0', notes: 'x'.repeat(500), platforms }, lage);
  assert.equal(neu?.url, 'https://z.example/pakete/a.exe');
  assert.deepEqual([neu?.fuer, neu?.notes.length, neu?.pflicht], ['windows', 400, false]);
  assert.equal(angebot({ version: '1.29.9', platforms }, lage), null);
  // The offered version equals the running one and appears just because `mindestens` is higher.
  // Without `platforms` its address is empty.
  const faellig = angebot({ version: '1.30.0', mindestens: '1.31.0' }, lage);
  assert.deepEqual([faellig?.pflicht, faellig?.gesperrt, faellig?.url], [true, false, '']);
});

test('the update check tells pages and shell, and a broken feed changes nothing', async () => {
  let feed = '{"version":"99.0.0","sperreUnter":"98"}';
  // The handler reads `feed` at each request, so assigning the variable later changes what the
  // server answers.
  const server = createServer((_, antwort) => antwort.end(feed)).listen(0, '127.0.0.1');
  after(() => server.close());
  await new Promise((bereit) => server.once('listening', bereit));
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}/version.json`;
  const b = await testbox({ settings: { update: { url } } });
  const gehoert: string[] = [];
  after(prozessHoeren('velmaris-update-pruefen', (version) => gehoert.push(version)));
  const { antwort } = await b.fragen('POST', '/api/update/pruefen');
  assert.deepEqual([antwort.neueVersion.version, antwort.neueVersion.gesperrt], ['99.0.0', true]);
  // The box also looks by itself.
  assert.deepEqual([...new Set(gehoert)], ['99.0.0']);
  // This is not JSON, so the check fails while parsing, and the status must go on showing 99.0.0.
  feed = 'kaputt';
  await b.aktualisierung.updatePruefen();
  assert.equal((await b.fragen('GET', '/api/status')).antwort.neueVersion.version, '99.0.0');
  // The test listens for the check message but not for the install message, hence the 409.
  const ohne = await b.fragen('POST', '/api/update/einspielen');
  assert.deepEqual([ohne.status, ohne.antwort.ok], [409, false]);
});

test('the box restarts only while it rests', () => {
  const MIN = 60_000;
  const jetzt = 1_000 * MIN;
  // Times are minutes before `jetzt`. A start 100 s ago leaves 80 s of a 180 s grace period. With
  // a booth connected, 240 minutes of quiet are needed: a photo 9 minutes old leaves 231. With no
  // booth or mosaic, 20 minutes are too few and 31 are enough, even with three remotes connected.
  // An urgent update goes through after 11 minutes despite a connected booth.
  const faelle = [
    { startVor: 100 / 60, ja: false, grund: /Schonzeit noch 80 s/ },
    { startVor: 200 / 60, verbunden: { booth: 1 }, ja: true, grund: /spricht nichts/ },
    { startVor: 4, fotoVor: 9, verbunden: { booth: 1 }, ja: false, grund: /^1 .*noch 231 min/ },
    { startVor: 4, fotoVor: 600, verbunden: { booth: 1 }, ja: true },
    { nutzungVor: 20, ja: false, grund: /^Vor 20 min wurde noch ausgelöst/ },
    { nutzungVor: 31, verbunden: { remote: 3 }, ja: true },
    { nutzungVor: 120, verbunden: { booth: 1, mosaic: 1 }, ja: false, grund: /^2 .*noch 120 min/ },
    { nutzungVor: 240, verbunden: { booth: 1 }, ja: true },
    { nutzungVor: 11, verbunden: { booth: 1 }, dringend: true, ja: true },
  ];
  for (const {
    startVor = 900,
    nutzungVor,
    fotoVor = nutzungVor,
    verbunden = {},
    dringend = false,
    ja,
    grund,
  } of faelle) {
    // Zero stands for something that has not happened, such as a box without photos.
    const zeit = (vor?: number) => (vor === undefined ? 0 : jetzt - vor * MIN);
    const urteil = leerlaufUrteil({
      jetzt,
      startZeit: zeit(startVor),
      letzteNutzung: zeit(nutzungVor),
      neuestesFoto: zeit(fotoVor),
      verbunden: verbunden as Record<string, number>,
      dringend,
    });
    assert.equal(urteil.jetztInstallieren, ja, urteil.grund);
    if (grund) assert.match(urteil.grund, grund);
  }
});

test('settings that cannot be read for a moment open no kiosk', () => {
  const ordner = tempordner();
  const datei = join(ordner, 'config', 'settings.json');
  mkdirSync(join(ordner, 'config'));
  assert.equal(ablage(ordner).kioskAn(), false);
  writeFileSync(datei, '{"kiosk":{"enabled":true}}');
  // The file is moved away before `kioskAn` is first called, so the true must come from what
  // `ablage` read when it was created.
  const { kioskAn } = ablage(ordner);
  renameSync(datei, `${datei}.weg`);
  assert.equal(kioskAn(), true);
});

test('three restarts in ten minutes, then the box stays down', () => {
  const ordner = tempordner();
  const MIN = 60_000;
  const start = 1_700_000_000_000;
  const versuch = (minute: number) => erlauben(ordner, 'programm', 'Absturz', start + minute * MIN);
  for (const minute of [0, 2, 4]) assert.equal(versuch(minute).erlaubt, true);
  // The starts at minutes 0, 2 and 4 fill the limit of three.
  assert.deepEqual(versuch(5), { erlaubt: false, zahl: 3 });
  assert.equal(stand(ordner, start + 5 * MIN).gebremst, true);
  // The start at minute 0 is now more than ten minutes old, which leaves 2, 4 and this one. The
  // refused try at minute 5 must not count, or the limit would still be reached.
  assert.deepEqual(versuch(10.1), { erlaubt: true, zahl: 3 });
  assert.equal(versuch(40).zahl, 1);
  assert.equal(versuch(-5000).zahl, 1, 'a clock that was set back releases the brake');
  const datei = join(ordner, 'config', 'wiederanlauf.json');
  // Entries outside the window are dropped from the file as well, not just skipped when counting.
  assert.equal(JSON.parse(readFileSync(datei, 'utf8')).anlaeufe.length, 1);

  const zu = tempordner();
  // A file sits where the folder `config` belongs, so the counter cannot be stored.
  writeFileSync(join(zu, 'config'), '');
  assert.equal(erlauben(zu, 'x', 'y').grund, 'Zähler nicht schreibbar');
});
