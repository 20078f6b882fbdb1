/*
 * Checks the life of the frames kept beside a photo: sending them, replacing the photo and
 * bringing it back, and clearing up after a deletion. The tests talk to a box from `testbox` over
 * HTTP, but also reach into its data folder to age, remove or block files. File times matter
 * throughout, since they decide whether frames come too late and whether a preview is still
 * current.
 */
import assert from 'node:assert/strict';
import { once } from 'node:events';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  symlinkSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { request } from 'node:http';
import { dirname } from 'node:path';
import { after, test } from 'node:test';
import { setTimeout as pause } from 'node:timers/promises';
import { WebSocket } from 'ws';
import { masse, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { testbox, VON_AUSSEN } from '../../test/box.ts';

test('a picture is made again from its frames, and the first version can come back', async () => {
  const b = await testbox();
  const senden = async (pfad: string, bild: Buffer, typ = 'image/jpeg') => {
    const antwort = await fetch(b.basis + pfad, {
      method: 'POST',
      headers: { 'Content-Type': typ },
      body: new Uint8Array(bild),
    });
    const koerper = await antwort.json();
    // A refusal comes back as its bare text, so one helper serves for both outcomes.
    return koerper.error ?? koerper;
  };
  const erstes = await testbild();
  const { name, klein } = (await senden('/api/photos', erstes)).photo;
  const roh = (i: number, n = 2, bild = erstes) =>
    senden(`/api/roh/${name}?i=${i}&n=${n}&art=strip&vorlage=v1`, bild);

  assert.deepEqual(await roh(0), { ok: true });
  // The first frame already wrote `meta.json` with n = 2, so the missing `1.jpg` is noticed.
  assert.equal(
    (await b.fragen('GET', `/api/roh/${name}`)).antwort.error,
    'Rohbilder unvollständig',
  );
  assert.equal(await roh(0), 'Schon da');
  // Three ways to be invalid: index 2 of 2 frames, 7 frames where 6 are the limit, and 99 bytes
  // where 100 are the least.
  assert.equal(await roh(2), 'Ungültig');
  assert.equal(await roh(1, 7), 'Ungültig');
  assert.equal(await roh(1, 2, Buffer.alloc(99)), 'Ungültig');
  // One minute past the 15 in which a photo may get its first frame. The folder exists by now, so
  // the second is still taken.
  const damals = new Date(Date.now() - 16 * 60_000);
  utimesSync(b.daten.pfad('photos', name), damals, damals);
  assert.deepEqual(await roh(1), { ok: true }, 'the rest of a picture may come late');
  const { antwort: meta } = await b.fragen('GET', `/api/roh/${name}`);
  assert.deepEqual([meta.n, meta.art, meta.vorlage], [2, 'strip', 'v1']);

  // Just as old, but without a folder: here even the first frame is refused.
  const anderes = (await senden('/api/photos', erstes)).photo.name;
  utimesSync(b.daten.pfad('photos', anderes), damals, damals);
  assert.equal(await senden(`/api/roh/${anderes}?i=0&n=1`, erstes), 'Zu spät');

  const breite = async () => {
    const antwort = await fetch(b.basis + klein);
    return (await masse(Buffer.from(await antwort.arrayBuffer()))).width;
  };
  assert.equal(await breite(), 480);
  const ersetzen = (breite: number) =>
    testbild('jpeg', { breite }).then((bild) => senden(`/api/roh/${name}/ersetzen`, bild));
  // Replaced twice on purpose: only the first time puts the original aside, so the picture of
  // width 200 must not take its place.
  assert.deepEqual(await ersetzen(200), { ok: true });
  assert.deepEqual(await ersetzen(300), { ok: true });
  assert.equal(await breite(), 300, 'the preview follows the picture');
  // Each replacement sets the file's time about 1 ms later than before: enough to make old
  // previews stale, too little to move the photo in a list.
  const { time } = b.fotos.photoMeta(name);
  assert.ok(time > damals.getTime() && time < damals.getTime() + 100, 'it keeps its place');
  const unterwegs = b.vorschau.vorschauRechnen(name, 480);
  b.vorschau.vorschauEntfernen(name);
  const neue = b.vorschau.vorschauRechnen(name, 480);
  assert.notEqual(neue, unterwegs, 'nobody gets a preview that was begun before');
  await neue;
  assert.deepEqual((await b.fragen('POST', `/api/roh/${name}/zurueck`)).antwort, { ok: true });
  assert.ok(readFileSync(b.daten.pfad('photos', name)).equals(erstes));
  // Still true after the way back, because the saved original stays in the folder. The other photo
  // got no frames, so this one is the first of the list.
  assert.equal((await b.fragen('GET', '/api/roh')).antwort.bilder[0].neu, true);

  await b.fragen('DELETE', `/api/photos/${name}`);
  assert.ok(!existsSync(b.daten.pfad('roh', name)));
});

test('frames that never end do not fill the memory', async () => {
  const b = await testbox();
  // The uploads below carry the same header as this socket, which makes their sender a booth.
  const tablet = new WebSocket(`${b.basis.replace('http', 'ws')}/ws?role=booth`, {
    headers: VON_AUSSEN,
  });
  after(() => tablet.terminate());
  await once(tablet, 'open');
  const beginnen = () => {
    // The head promises 20 MB, just within the limit of the route, and the body never follows, so
    // an accepted request stays open. That `x.jpg` doesn't exist plays no part, as the limits come
    // before the look for the photo.
    const sendung = request(`${b.basis}/api/roh/x.jpg?i=0&n=1`, {
      method: 'POST',
      headers: { ...VON_AUSSEN, 'Content-Type': 'image/jpeg', 'Content-Length': 20_000_000 },
    });
    // Without a listener, a connection that breaks off later would end the test run.
    sendung.on('error', () => {}).flushHeaders();
    return once(sendung, 'response', { signal: AbortSignal.timeout(10_000) });
  };
  // Two at once are allowed for each sender, so two hang and the race is won by the one turned
  // away.
  const [antwort] = await Promise.race([beginnen(), beginnen(), beginnen()]);
  assert.equal(antwort.statusCode, 429);

  const koerper = { method: 'POST', headers: { 'X-Forwarded-For': '192.168.4.21' } };
  const { status } = await fetch(`${b.basis}/api/roh/x.jpg?i=0&n=1`, koerper);
  assert.equal(status, 403, 'a guest is no booth');
});

test('no name reaches beyond the frames of one photo', async () => {
  const b = await testbox();
  // One file outside the folder of frames and one inside it, under another photo: a name that led
  // too high or to the whole folder would take one of them along.
  const behalten = ['config/settings.json', 'roh/foto.jpg/0.jpg'].map((d) => b.daten.pfad(d));
  mkdirSync(dirname(behalten[1]!), { recursive: true });
  writeFileSync(behalten[1]!, 'frame');
  // Joined to the folder as they are, the empty name and `.` would mean all frames, and `..` the
  // whole data folder. A backslash separates folders on Windows only.
  for (const name of ['', '.', '..', '../config', undefined, 'a\\..\\..']) {
    b.rohbilder.rohWeg(name);
    assert.deepEqual(behalten.filter(existsSync), behalten, String(name));
  }
  // A path is cut to its last part, so it ends up among the frames.
  assert.equal(
    b.rohbilder.rohOrdner('../../config/settings.json'),
    b.daten.pfad('roh', 'settings.json'),
  );
});

test('a photo is deleted for every screen, also when its frames are held', async () => {
  const b = await testbox();
  writeFileSync(b.daten.pfad('photos', 'foto.jpg'), 'photo');
  symlinkSync('roh', b.daten.pfad('roh')); // leads to itself: not to be deleted
  // `rohWeg` logs the failure instead of throwing it, so the deletion still reaches its end.
  assert.equal((await b.fragen('DELETE', '/api/photos/foto.jpg')).status, 200);
});

test('a photo that is deleted in its folder leaves nothing on the disk either', async (t) => {
  // Set before the box starts, so that its intervals obey the test; `setTimeout` stays real for
  // the pauses below.
  t.mock.timers.enable({ apis: ['setInterval'] });
  const b = await testbox();
  const senden = async (pfad: string) => {
    const body = new Uint8Array(await testbild());
    const kopf = { 'Content-Type': 'image/jpeg' };
    return (await fetch(b.basis + pfad, { method: 'POST', headers: kopf, body })).json();
  };
  const [weg, bleibt] = [await senden('/api/photos'), await senden('/api/photos')];
  // Leaves traces of both photos in both folders, `roh` and `vorschau`.
  for (const { photo } of [weg, bleibt]) {
    await senden(`/api/roh/${photo.name}?i=0&n=1`);
    await b.vorschau.vorschauRechnen(photo.name, 1200);
  }
  const reste = ({ photo }: typeof weg) =>
    readdirSync(b.daten.ordner, { recursive: true, encoding: 'utf8' }).filter(
      (datei) => /^(roh|vorschau)/.test(datei) && datei.includes(photo.name),
    );
  // A drive that isn't there for an hour takes nothing along.
  const ordner = b.daten.pfad('photos');
  // An empty folder in its place looks as if all photos had been deleted at once.
  renameSync(ordner, `${ordner}-weg`);
  mkdirSync(ordner);
  for (let i = 0; i < 3; i++) {
    t.mock.timers.tick(30 * 60_000);
    // Real time, in which a clearing begun by the tick could do its harm.
    await pause(50);
  }
  rmSync(ordner, { recursive: true });
  renameSync(`${ordner}-weg`, ordner);
  assert.ok(reste(weg).length > 0);

  // Now one photo is missing while the other is still there, which does count as a deletion.
  rmSync(b.daten.pfad('photos', weg.photo.name));
  // The clearing runs on after a tick, so time moves on until nothing is left.
  await bis(() => {
    t.mock.timers.tick(30 * 60_000);
    return reste(weg).length === 0;
  });
  const { name } = bleibt.photo;
  assert.ok(b.rohbilder.rohMeta(name) && existsSync(b.vorschau.vorschauDatei(name, 1200)));
});
