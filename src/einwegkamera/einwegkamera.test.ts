/*
 * Drives the disposable cameras end to end over HTTP against boxes started for the tests, and
 * checks answers, the stored JSON, the photo folder and the messages to the pages. The usual path
 * is testbox, then anlegen for a camera, filmNehmen for a guest id, ausloesen for shots and stand
 * for what a guest is told. mithoeren taps the broadcasts, and fuerWaende empties what was
 * collected, so a check covers what came since the one before. Tests about hours replace the clock
 * or the timers, which makes the order of their steps matter.
 */
import assert from 'node:assert/strict';
import { existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { request } from 'node:http';
import { join } from 'node:path';
import { test } from 'node:test';
import { setTimeout as pause } from 'node:timers/promises';
import { alsDatenadresse, masse, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { type Testbox, tempordner, testbox, VON_AUSSEN } from '../../test/box.ts';
import { zipLesen } from '../../test/zip.ts';
import type { Nachricht } from '../kern/gemeinsam/nachrichten.ts';
import type { Gaststand, Kameraansicht } from './gemeinsam/kamera.ts';

const JPEG = new Uint8Array(await testbild());

/**
 * Makes a camera that is developed by hand unless angaben says otherwise, since the given fields
 * are spread last and win. A refusal fails the test at once, with the box's own error as its
 * message.
 */
async function anlegen(b: Testbox, angaben: object = {}): Promise<Kameraansicht> {
  const koerper = { name: 'Anna & Jonas', enthuellung: 'manuell', ...angaben };
  const { antwort } = await b.fragen('POST', '/api/einwegkameras', koerper);
  assert.equal(antwort.ok, true, antwort.error);
  return antwort.set;
}
const einstellen = (b: Testbox, { id }: Kameraansicht, angaben: object) =>
  b.fragen('PUT', `/api/einwegkameras/${id}`, angaben);

/**
 * Returns the guest id that later calls send along. It does not check the answer: when the camera
 * has no film left the result is undefined, and the test on unused films relies on that.
 */
async function filmNehmen(b: Testbox, code: string, name = ''): Promise<string> {
  return (await b.fragen('POST', `/api/einwegkamera/${code}/gast`, { name })).antwort.gast;
}

/**
 * Sends the raw body under a content type of the caller's choice, with all other fields in the
 * query. Nothing is asserted here, so tests can read refusals as well as accepted shots from
 * status and answer.
 */
async function ausloesen(
  b: Testbox,
  code: string,
  felder: Record<string, string | number> = {},
  inhalt: BodyInit = JPEG,
  typ = 'image/jpeg',
) {
  const suche = new URLSearchParams(Object.entries(felder).map(([k, w]) => [k, String(w)]));
  const antwort = await fetch(`${b.basis}/api/einwegkamera/${code}/foto?${suche}`, {
    method: 'POST',
    headers: { 'Content-Type': typ },
    body: inhalt,
  });
  return { status: antwort.status, antwort: await antwort.json() };
}

const stand = async (b: Testbox, code: string, gast = ''): Promise<Gaststand> =>
  (await b.fragen('GET', `/api/einwegkamera/${code}?gast=${gast}`)).antwort;

/** All that the pages of the box are told. */
function mithoeren(b: Testbox): Nachricht[] {
  const gehoert: Nachricht[] = [];
  // The original function is taken out before it is replaced; looked up later, the wrapper would
  // call itself without end. Messages sent before this call are not recorded, so it belongs after
  // any setup that should not count.
  const { broadcast } = b.hub;
  b.hub.broadcast = (nachricht) => {
    gehoert.push(nachricht);
    broadcast(nachricht);
  };
  return gehoert;
}
/**
 * Reduces the messages to +name for a photo that appears and -name for one that goes, and drops
 * other types. splice(0) empties the shared list, so a second call without new messages gives an
 * empty array.
 */
const fuerWaende = (gehoert: Nachricht[]) =>
  gehoert.splice(0).flatMap((nachricht) => {
    if (nachricht.type === 'photo') return `+${nachricht.photo.name}`;
    return nachricht.type === 'remove' ? `-${nachricht.name}` : [];
  });

test('a film is seen by the operator alone until it is developed, then by everybody in its order', async () => {
  const b = await testbox();
  const gehoert = mithoeren(b);
  const kamera = await anlegen(b);
  const { code } = kamera;
  // The code is asked as a person might type it: ABCDEF would go out as ABC-def, and the box has
  // to find the camera all the same.
  const gast = await filmNehmen(b, `${code.slice(0, 3)}-${code.slice(3).toLowerCase()}`, 'Mia');
  const jetzt = Date.now();
  // Sent in the order b, a, c, but taken 5, 9 and 0 seconds ago. Arrival and time of taking
  // therefore differ, which the check of the film's order further down needs.
  for (const [id, vor] of [
    ['b', 5000],
    ['a', 9000],
    ['c', 0],
  ] as const) {
    const { antwort } = await ausloesen(b, code, { gast, id, t: jetzt - vor }, JPEG);
    assert.equal(antwort.sichtbar, false);
  }
  const dateien = readdirSync(b.daten.pfad('photos'));
  const [erste = ''] = dateien;
  const liste = async () => (await b.fragen('GET', '/api/photos?feier=alle')).antwort.length;
  // Several spellings of one picture's address: upper case, a trailing dot segment, encoded
  // backslashes and the small size. Each must stay hidden from outside, or an undeveloped shot
  // could be seen by a detour.
  const wege = [
    `/photos/${erste}`,
    `/photos/${erste.toUpperCase()}`,
    `/photos/${erste}/.`,
    `/photos/x%5C..%5C${erste}`,
    `/photos-klein/${erste}`,
  ];
  for (const weg of wege) {
    assert.equal((await b.fragen('GET', weg, undefined, VON_AUSSEN)).status, 404, weg);
  }
  // The same address answers at the box, so the 404s above come from who asks and not from a file
  // that is absent.
  assert.equal((await b.fragen('GET', wege[0]!)).status, 200, 'at the box itself');
  assert.equal(await liste(), 0);
  assert.deepEqual((await stand(b, code, gast)).bilder, []);
  assert.equal((await b.fragen('GET', `/api/einwegkamera/${code}/zip?gast=${gast}`)).status, 404);
  assert.deepEqual(fuerWaende(gehoert), []);

  const { antwort } = await b.fragen('POST', `/api/einwegkameras/${kamera.id}/entwickeln`);
  assert.equal(antwort.anzahl, 3);
  const film = (await stand(b, code, gast)).bilder.map(({ name }) => name);
  const datei = b.daten.pfad('config', 'einwegkameras.json');
  const gesichert = b.daten.loadJson<{ bilder: { d: string }[] }[]>(datei, []);
  // The file keeps the shots as they arrived: b, a, c. Hence the first entry is the middle of the
  // film and the second its beginning, while the guest reads a, b, c.
  const [mitte, anfang, ende] = gesichert[0]!.bilder.map(({ d }) => d);
  assert.deepEqual(film, [anfang, mitte, ende]);
  assert.equal(await liste(), 3);
  assert.equal((await b.fragen('GET', wege[0]!, undefined, VON_AUSSEN)).status, 200);
  // Both sides are sorted because the order in which the walls hear of the three pictures is not
  // part of the check.
  assert.deepEqual(fuerWaende(gehoert).sort(), dateien.map((name) => `+${name}`).sort());
  const zip = await fetch(`${b.basis}/api/einwegkamera/${code}/zip?gast=${gast}`);
  assert.match(String(zip.headers.get('content-disposition')), new RegExp(`film-${code}.zip`, 'i'));
  assert.deepEqual(
    [...zipLesen(Buffer.from(await zip.arrayBuffer())).keys()],
    ['bild-01.jpg', 'bild-02.jpg', 'bild-03.jpg'],
  );

  const bild = (datei: string, status: string) =>
    b.fragen('POST', `/api/einwegkameras/${kamera.id}/bild`, { datei, status });
  await bild(erste, 'weg');
  assert.equal((await b.fragen('GET', wege[0]!, undefined, VON_AUSSEN)).status, 404);
  // The folder in front is cut off by schussVon, so this hits the same shot as the line that hid
  // it. The walls hear one removal and then one return.
  await bild(`x/${erste}`, 'ok');
  assert.deepEqual(fuerWaende(gehoert), [`-${erste}`, `+${erste}`]);
  assert.equal((await bild(erste, 'gone')).antwort.error, 'Unbekannter Zustand');
  // Both values are unknown here, and the answer is 404 and not 400: the shot is looked up before
  // the state is judged.
  assert.equal((await bild('gone', 'gone')).status, 404);
  await einstellen(b, kamera, { freigabe: true });
  assert.equal(
    (await ausloesen(b, code, { gast })).antwort.error,
    'Dieser Film ist schon entwickelt',
  );
});

test('sixty phones on a bad line: every shot counts once, and no film grows too long', async () => {
  const b = await testbox();
  const { code, id } = await anlegen(b, { ausloeser: 2 });
  const gaeste = await Promise.all(Array.from({ length: 60 }, () => filmNehmen(b, code)));
  // Sixty guests send five requests each, 300 at once, with s1 and s2 doubled. A film holds two
  // shots, so whichever two ids get in first fill it: 120 new shots in all, and the other 180
  // answers are either repeats or a full film.
  const antworten = await Promise.all(
    gaeste.flatMap((gast) =>
      ['s1', 's1', 's2', 's2', 's3'].map((id) => ausloesen(b, code, { gast, id })),
    ),
  );
  const zahl = (passt: (a: { ok?: true; doppelt?: true; error?: string }) => unknown) =>
    antworten.filter(({ antwort }) => passt(antwort)).length;
  assert.equal(
    zahl(({ doppelt, ok }) => ok && !doppelt),
    120,
  );
  assert.equal(zahl(({ ok }) => ok) + zahl(({ error }) => error === 'Der Film ist voll'), 300);
  assert.equal(readdirSync(b.daten.pfad('photos')).length, 120, 'nothing is left of the others');

  // The answer promises that the shot is safe, so the power may go right after it.
  const gesichert = JSON.parse(readFileSync(b.daten.pfad('config', 'einwegkameras.json'), 'utf8'));
  assert.equal(gesichert[0].bilder.length, 120);
  await b.fragen('PUT', `/api/einwegkameras/${id}`, { offen: false });
  const { g, k } = gesichert[0].bilder[0];
  // An id already on record is answered with 200 even though the camera is closed by now, so a
  // phone that missed the first answer can stop sending. A new id from a guest is refused with
  // 400.
  const nochmal = await ausloesen(b, code, { gast: g, id: k });
  const danach = await ausloesen(b, code, { gast: gaeste[0]!, id: 'neu' });
  assert.deepEqual([nochmal.status, danach.status], [200, 400]);
});

test('a shot that was taken in time counts until the film is developed, whenever it arrives', async () => {
  const b = await testbox();
  const kamera = await anlegen(b);
  const gast = await filmNehmen(b, kamera.code);
  const t = Date.now() - 60_000;
  await einstellen(b, kamera, { offen: false });
  // Gives the status for a shot with the stated time of taking. The camera is closed just before:
  // a shot from a minute ago still counts, one dated 30 seconds ahead does not.
  const schicken = async (id: string, zeit: number) =>
    (await ausloesen(b, kamera.code, { gast, id, t: zeit })).status;
  assert.deepEqual([await schicken('a', t), await schicken('b', Date.now() + 30_000)], [200, 400]);
  // A phone whose clock is an hour ahead of the box.
  const voraus = await fetch(
    `${b.basis}/api/einwegkamera/${kamera.code}/foto?gast=${gast}&id=d&t=${t + 3_600_000}`,
    {
      method: 'POST',
      headers: { 'Content-Type': 'image/jpeg', 'X-Uhr': String(Date.now() + 3_600_000) },
      body: JPEG,
    },
  );
  // The shot's time alone would lie 59 minutes in the future. X-Uhr tells the box what the phone's
  // clock shows, also an hour ahead, and the difference brings the shot back to a minute ago,
  // before the closing.
  assert.equal(voraus.status, 200);
  await b.fragen('POST', `/api/einwegkameras/${kamera.id}/entwickeln`);
  // Once developed, the film still takes the late shot from before the closing, but not one taken
  // now.
  assert.deepEqual([await schicken('c', t), await schicken('e', Date.now())], [200, 400]);
});

test('a first try that got stuck on its way does not hold up the second', async () => {
  const b = await testbox();
  const { code } = await anlegen(b, { modus: 'gemeinsam' });
  // A plain request is used because it can be left half sent: 1000 bytes are announced and 11
  // written, so the box goes on waiting for the rest.
  const haengt = request(`${b.basis}/api/einwegkamera/${code}/foto?id=s1`, {
    method: 'POST',
    headers: { 'Content-Type': 'image/jpeg', 'Content-Length': 1000 },
  });
  // Without a listener, the error that follows destroy would be thrown and end the test run.
  haengt.on('error', () => {});
  haengt.write('half a pict');
  const fotos = () => readdirSync(b.daten.pfad('photos'));
  // Waits until the first try has put a file into the folder; otherwise the second might overtake
  // it and the test would prove nothing.
  await bis(() => fotos().length > 0);
  assert.equal((await ausloesen(b, code, { id: 's1' })).antwort.ok, true);
  haengt.destroy();
  // The broken try has to take its partial file with it. What stays is the one finished picture,
  // and the counter stands at 1 although the id was sent twice.
  await bis(() => fotos().length <= 1);
  assert.match(fotos()[0] ?? '', /\.jpg$/);
  assert.equal((await stand(b, code)).gemacht, 1);
});

test('at its hour a film develops by itself, and the walls hear of it once', async (t) => {
  // Must come before the box starts, so that the interval it sets up is the mocked one. setTimeout
  // stays real, which pause needs.
  t.mock.timers.enable({ apis: ['setInterval'] });
  const b = await testbox();
  const kamera = await anlegen(b, { modus: 'gemeinsam', enthuellung: 'zeit' });
  await ausloesen(b, kamera.code);
  const gehoert = mithoeren(b);
  // One tick of 20 seconds sets off the box's regular check. Its work is asynchronous, so the
  // helper waits for a photo message before it counts and empties the list.
  const entwickelt = async () => {
    t.mock.timers.tick(20_000);
    await bis(() => gehoert.some(({ type }) => type === 'photo'));
    return fuerWaende(gehoert).length;
  };
  // There is no event to wait for when nothing should happen, so a short real pause gives a wrong
  // message the time to turn up.
  const nichtsNeues = async () => {
    t.mock.timers.tick(20_000);
    await pause(20);
    assert.deepEqual(fuerWaende(gehoert), []);
  };
  await nichtsNeues();
  // Nobody changes the camera when its hour comes.
  const morgen = Date.parse((await stand(b, kamera.code)).enthuellenAm ?? '');
  // The mocked Date.now reads this variable at each call, so assigning to it moves the box's
  // clock, forwards or back.
  let jetzt = morgen;
  t.mock.method(Date, 'now', () => jetzt);
  // The guest's page follows the clock directly and shows the film as developed before the
  // interval has run; the walls hear of it with the next tick.
  assert.equal((await stand(b, kamera.code)).entwickelt, true);
  assert.equal(await entwickelt(), 1);
  await nichtsNeues();

  // Set to a later hour, the pictures leave the walls and come back then.
  await einstellen(b, kamera, { enthuellenAm: new Date(morgen + 60_000).toISOString() });
  assert.match(String(fuerWaende(gehoert)), /^-ewk_/);
  jetzt = morgen + 60_000;
  assert.equal(await entwickelt(), 1);

  // So they do when the clock of the box was ahead, and is set right.
  jetzt = morgen;
  t.mock.timers.tick(20_000);
  await bis(() => gehoert.some(({ type }) => type === 'remove'));
  assert.match(String(fuerWaende(gehoert)), /^-ewk_/);
  jetzt = morgen + 60_000;
  assert.equal(await entwickelt(), 1);
});

test('who comes after the operator has developed the film reads of no later hour', async () => {
  const b = await testbox();
  const { code, id } = await anlegen(b, { enthuellung: 'zeit' });
  await b.fragen('POST', `/api/einwegkameras/${id}/entwickeln`);
  // The camera's own hour would still lie ahead. Developing by hand has to replace it, so the hour
  // told to a newcomer is not later than now.
  assert.ok(Date.parse((await stand(b, code)).enthuellenAm ?? '') <= Date.now());
});

test('each shot develops on the morning after its day, whoever tried the camera before', async (t) => {
  // Only Date is mocked, so requests and real timers go on working. The times set by um carry no
  // zone and are read as local, and film prints local time too, so the expected texts hold in any
  // time zone.
  t.mock.timers.enable({ apis: ['Date'] });
  const um = (zeit: string) => t.mock.timers.setTime(Date.parse(`2026-06-${zeit}`));
  um('04T12:00');
  const b = await testbox();
  const { code } = await anlegen(b, { enthuellung: 'zeit' });
  const knipsen = async (gast: string) =>
    assert.equal((await ausloesen(b, code, { gast })).antwort.sichtbar, false);
  // Condenses a guest's view to the number of visible pictures, whether the film is developed, and
  // the hour cut to minutes. Without a guest id it shows what somebody reads before taking a film.
  const film = async (gast = '') => {
    const { bilder, enthuellenAm, entwickelt } = await stand(b, code, gast);
    return [bilder.length, entwickelt, new Date(enthuellenAm ?? 0).toString().slice(0, 21)];
  };
  const kollegen = [
    await filmNehmen(b, code),
    await filmNehmen(b, code),
    await filmNehmen(b, code),
  ];
  for (const gast of kollegen) await knipsen(gast);

  um('06T20:00');
  // The shot of the 4th came out on the 5th at ten, so this film is developed; the hour named is
  // already that of the present evening's shots, the 7th.
  assert.deepEqual(await film(kollegen[0]), [1, true, 'Sun Jun 07 2026 10:00']);
  assert.deepEqual(await film(), [0, false, 'Sun Jun 07 2026 10:00'], 'what a guest reads first');
  const gast = await filmNehmen(b, code);
  await knipsen(gast);
  um('07T03:00');
  // Three in the morning still belongs to the evening of the 6th, so this shot develops at ten on
  // the 7th together with the one from 20:00.
  await knipsen(gast);
  um('07T09:59');
  // Who goes on at breakfast sees the pictures of the party first.
  await knipsen(gast);
  assert.deepEqual(await film(gast), [0, false, 'Sun Jun 07 2026 10:00']);
  um('07T10:00');
  // At ten the two shots of the night appear. The one from 09:59 counts for the 7th and waits
  // until the 8th, so the film as a whole is not developed yet.
  assert.deepEqual(await film(gast), [2, false, 'Mon Jun 08 2026 10:00']);
  const [kamera] = (await b.fragen('GET', '/api/einwegkameras')).antwort.sets;
  // Five of six are visible: three from the first day and two from the night.
  assert.deepEqual([kamera.sichtbar, kamera.zahl], [5, 6], 'what the operator reads');
});

test('an hour that the operator chose holds, whoever takes a film', async () => {
  const b = await testbox();
  const enthuellenAm = new Date(Date.now() - 24 * 60 * 60_000).toISOString();
  const { code } = await anlegen(b, { enthuellung: 'zeit', enthuellenAm });
  const gast = await filmNehmen(b, code);
  // The chosen hour passed a day ago, so a new shot is visible at once. It is not moved to the
  // next morning, as happens where no hour was set.
  assert.equal((await ausloesen(b, code, { gast })).antwort.sichtbar, true);
  assert.equal((await stand(b, code, gast)).enthuellenAm, enthuellenAm);
});

test("a film that develops during the next party stays off that party's wall", async () => {
  const b = await testbox({ settings: { eventName: 'Samstag' } });
  const kamera = await anlegen(b, { modus: 'gemeinsam' });
  await ausloesen(b, kamera.code);
  // The party changes while the film is undeveloped. Its picture belongs to the party at which it
  // was taken, so developing it now sends nothing to the wall, though the guests can see it.
  await b.fragen('PUT', '/api/settings', { eventName: 'Sonntag' });
  const gehoert = mithoeren(b);
  const { antwort } = await b.fragen('POST', `/api/einwegkameras/${kamera.id}/entwickeln`);
  assert.equal(antwort.anzahl, 1);
  assert.deepEqual(fuerWaende(gehoert), []);
  assert.equal((await stand(b, kamera.code)).bilder.length, 1);

  await einstellen(b, kamera, { nachreichenStunden: 12 });
  // A picture handed in later goes to the camera's party too: two for Samstag, none for the
  // current one.
  await ausloesen(b, kamera.code, { quelle: 'galerie' });
  assert.equal((await stand(b, kamera.code)).bilder.length, 2);
  assert.equal(b.fotos.listPhotos('ev:Samstag').length, 2);
  assert.equal(b.fotos.listPhotos().length, 0);
});

test('a shot whose record was lost with the power stays hidden; without its camera it is a photo', async () => {
  const ordner = tempordner();
  const b = await testbox({ ordner });
  const kamera = await anlegen(b, { enthuellung: 'sofort' });
  // The file is laid into the folder directly, with the camera's code in its name but no shot on
  // record. That is the state after a power cut between writing the picture and saving the camera.
  const name = `ewk_${kamera.code}_1700000000000_0a1b2c.jpg`;
  writeFileSync(join(ordner, 'photos', name), JPEG);
  const danach = await b.neustart();
  const status = async () =>
    (await danach.fragen('GET', `/photos/${name}`, undefined, VON_AUSSEN)).status;
  // Hidden although this camera shows its shots at once: without a record the box cannot know its
  // state. Deleting the camera ends that claim, and the file is served as an ordinary photo.
  assert.equal(await status(), 404);
  await danach.fragen('DELETE', `/api/einwegkameras/${kamera.id}`);
  assert.equal(await status(), 200);
});

test('an unsaved shot is refused, so that the phone keeps it', async () => {
  const b = await testbox();
  const { code } = await anlegen(b, { modus: 'gemeinsam' });
  // Without the config folder the camera's record cannot be saved. The shot must then be undone
  // completely: status 507, no picture left behind and the counter back at 0.
  rmSync(b.daten.pfad('config'), { recursive: true });
  assert.equal((await ausloesen(b, code, { id: 'x' })).status, 507);
  assert.deepEqual(readdirSync(b.daten.pfad('photos')), []);
  assert.equal((await stand(b, code)).gemacht, 0);
});

test('what a camera takes', async () => {
  const b = await testbox();
  const kamera = await anlegen(b, { modus: 'gemeinsam', ausloeser: 3, wand: false });
  const { code } = kamera;
  const gross = Buffer.alloc(15 * 1024 * 1024 + 1);
  const bild = alsDatenadresse(await testbild());
  // Each case holds the expected error, the query fields, the body and its type; an empty error
  // means the shot is taken. The order counts: three accepted shots use up the film of three, so
  // the full film has to come last.
  const faelle: [string, Parameters<typeof ausloesen>[2], BodyInit, string][] = [
    ['Leere Aufnahme', {}, '', 'image/png'],
    ['Bild größer als 15 MB', {}, gross, 'image/png'],
    ['Videos sind bei dieser Kamera aus', {}, 'clip', 'video/mp4'],
    ['Dieses Format nimmt die Kamera nicht', {}, 'x', 'IMAGE/PNG'],
    ['Ungültige Bilddaten', {}, 'x', 'image/gif'],
    ['Ungültige Bilddaten', {}, '{"image":"data:text/html;base64,QQ=="}', 'application/json'],
    ['Bilder aus der Galerie nimmt diese Kamera nicht', { quelle: 'galerie' }, 'x', 'image/png'],
    ['', { t: Date.now() + 3_600_000 }, JPEG, 'image/webp; a=b'],
    ['', {}, JSON.stringify({ image: bild }), 'application/json'],
    ['', {}, JPEG, 'image/jpeg'],
    ['Der Film ist voll', {}, 'x', 'image/jpeg'],
  ];
  for (const [erwartet, felder, inhalt, typ] of faelle) {
    const { antwort } = await ausloesen(b, code, felder, inhalt, typ);
    assert.equal(antwort.error ?? '', erwartet, typ);
  }
  const alle = `/api/einwegkameras/${kamera.id}/bilder`;
  const { bilder } = (await b.fragen('GET', alle)).antwort;
  // The operator's list has the newest first, so index 2 is the first accepted shot, the one sent
  // with a time an hour ahead. The box must have drawn that time back.
  assert.ok(bilder[2].zeit <= Date.now() + 60_000, 'no shot is from the future');
  assert.equal((await b.fragen('GET', alle, undefined, VON_AUSSEN)).status, 401);

  // The evening after, guests bring what they took with their own camera.
  await einstellen(b, kamera, { nachreichenStunden: 12, offen: false });
  await b.fragen('POST', `/api/einwegkameras/${kamera.id}/entwickeln`);
  const nachreichen = () => ausloesen(b, code, { quelle: 'galerie' });
  // 51 gallery pictures arrive at once and exactly one is refused, so the limit of 50 holds under
  // parallel requests. With the three shots from before, the count is 53.
  const antworten = await Promise.all(Array.from({ length: 51 }, nachreichen));
  const [zuviel, ...andere] = antworten.filter(({ status }) => status !== 200);
  assert.match(zuviel?.antwort.error, /^Mehr als 50 Bilder/);
  assert.equal(andere.length, 0);
  assert.equal((await stand(b, code)).gemacht, 53);
});

test('guests print no more than they may, and a failed print is no print', async () => {
  const plan = join(tempordner(), 'drucker.json');
  // This plan stands in for real printers: it lists those present, and a name under kaputt makes
  // that printer fail. Rewriting it between calls changes the outcome while the box runs, and the
  // log beside it records the prints.
  writeFileSync(plan, '{"drucker":["DNP"]}');
  const b = await testbox({
    settings: { printing: true, printer: 'DNP' },
    env: { VELMARIS_DRUCK_PRUEFUNG: plan },
  });
  const { code } = await anlegen(b, { abzuege: 2, enthuellung: 'sofort' });
  const gast = await filmNehmen(b, code);
  await ausloesen(b, code, { gast });
  const datei = (await stand(b, code, gast)).bilder[0]?.name;
  const drucken = async (wer = gast) =>
    (await b.fragen('POST', `/api/einwegkamera/${code}/abzug`, { gast: wer, datei })).status;

  writeFileSync(plan, '{"drucker":["DNP"],"kaputt":["DNP"]}');
  assert.equal(await drucken(), 503);
  writeFileSync(plan, '{"drucker":["DNP"]}');
  assert.equal(await drucken(await filmNehmen(b, code)), 404, "another guest's picture");
  // Two prints are allowed and four are asked for at once: two succeed and two get 400. The
  // earlier 503 did not use up a print, or just one would succeed here.
  const zugleich = await Promise.all([drucken(), drucken(), drucken(), drucken()]);
  assert.deepEqual(zugleich.sort(), [200, 200, 400, 400]);
  assert.equal(readFileSync(`${plan}.log`, 'utf8').match(/OK/g)?.length, 2);
  assert.equal((await stand(b, code, gast)).abzuegeUebrig, 0);
});

test('a film that nobody uses goes to the next guest', async (t) => {
  const b = await testbox();
  const { code } = await anlegen(b, { maxGaeste: 2 });
  const nehmen = () => filmNehmen(b, code);
  const [benutzt, unbenutzt] = [await nehmen(), await nehmen()];
  await ausloesen(b, code, { gast: benutzt });
  assert.equal(await nehmen(), undefined);
  // An hour later the unused film may be given away. One more guest gets in, the next does not,
  // and the first holder of the unused film can still send a shot.
  t.mock.timers.enable({ apis: ['Date'], now: Date.now() + 3_600_000 });
  assert.ok(await nehmen());
  assert.equal(await nehmen(), undefined, 'the used one is still taken');
  assert.equal((await ausloesen(b, code, { gast: unbenutzt })).status, 200, 'and none is lost');
});

test('settings of a camera keep to their rules', async () => {
  const b = await testbox();
  const kamera = await anlegen(b, { name: ' <a> ', enthuellung: 'zeit', enthuellenAm: 'bald' });
  assert.equal(kamera.name, 'a');
  assert.equal(kamera.enthuellenAm, null);
  assert.equal((await b.fragen('POST', '/api/einwegkameras', { name: '<>' })).status, 400);

  // The cases run one after another on the same camera and build on each other: red is refused and
  // leaves the colour from the case before, and going back to gast cuts 1500 shots to 200. Code
  // and shots in the body change nothing.
  for (const [angaben, erwartet] of [
    [{ modus: 'gemeinsam', ausloeser: 1500 }, { ausloeser: 1500 }],
    [{ modus: 'gast' }, { ausloeser: 200 }],
    [{ farbe: '#A0b1C2' }, { farbe: '#A0b1C2' }],
    [
      { farbe: 'red', code: 'ABCDEF', bilder: 1 },
      { farbe: '#A0b1C2', code: kamera.code, zahl: 0 },
    ],
    [
      { farbe: '', name: '' },
      { farbe: '', name: 'Einwegkamera' },
    ],
    [
      { galerieLink: 'javascript:alert(1)', abzuege: '3x' },
      { galerieLink: '', abzuege: 3 },
    ],
    [{ video: { an: 1, sek: 7 } }, { video: { an: true, sek: 5 } }],
  ] as const) {
    const { set } = (await einstellen(b, kamera, angaben)).antwort;
    for (const [feld, wert] of Object.entries(erwartet)) assert.deepEqual(set[feld], wert, feld);
  }

  const stufe = (name: string) => ({ name, gaeste: 9999, bilder: 0, preisCent: '1250' });
  // Ten tiers go in: one without a name, then A to I. The nameless one is dropped and the rest is
  // cut to seven, so A comes first, with 9999 guests lowered to 5000, 0 pictures raised to 1 and
  // the price turned into a number.
  const stufen = ['', ...'ABCDEFGHI'].map(stufe);
  const gemerkt = (await b.fragen('PUT', '/api/einwegkameras-stufen', { stufen })).antwort.stufen;
  assert.equal(gemerkt.length, 7);
  assert.deepEqual(gemerkt[0], {
    name: 'A',
    gaeste: 5000,
    bilder: 1,
    video: false,
    preisCent: 1250,
  });
});

test('cameras of the first version run on as one film for all', async () => {
  const ordner = tempordner();
  const datei = join(ordner, 'config', 'einwegkameras.json');
  const b = await testbox({ ordner });
  const bild = 'ewk_ABC234_1700000000000_0a1b2c.MP4';
  // The box is stopped before its files are changed by hand, so the next one starts from exactly
  // this state.
  b.beenden();
  writeFileSync(join(ordner, 'photos', bild), 'x');
  const alte = {
    id: 'ewk_1',
    code: 'ABC234',
    name: 'Alt',
    ausloeser: 5,
    bilder: [bild],
    gaeste: 3,
  };
  writeFileSync(datei, JSON.stringify([alte, 'broken']));
  const danach = await testbox({ ordner });
  const { antwort } = await danach.fragen('GET', '/api/einwegkameras');
  assert.equal(antwort.sets.length, 1);
  const { enthuellung, letzte, modus, uebrig, videos } = antwort.sets[0];
  // The old record lists bare file names and a mere number of guests. One of five shots is used,
  // so 4 remain; the upper-case ending still counts as a video, and the time of the last shot is
  // read from the file name.
  assert.deepEqual(
    [modus, enthuellung, uebrig, videos, letzte],
    ['gemeinsam', 'manuell', 4, 1, 1_700_000_000_000],
  );
});

test('a camera that still has an hour which nobody chose goes by the morning after', async () => {
  const ordner = tempordner();
  const b = await testbox({ ordner });
  b.beenden();
  const zehnUhr = (tag: number) => new Date(2026, 5, tag, 10).toISOString();
  const alte = {
    name: 'Alt',
    feier: '',
    angelegt: zehnUhr(2),
    enthuellung: 'zeit',
    gaeste: { ab: { name: '', seit: Date.parse(zehnUhr(4)), abzuege: 0 } },
  };
  // Made on the 2nd, tried on the 4th, or chosen
  const stunden = [3, 5, 8].map(zehnUhr);
  const kameras = stunden.map((enthuellenAm, i) => ({ ...alte, code: `ABC23${i}`, enthuellenAm }));
  writeFileSync(join(ordner, 'config', 'einwegkameras.json'), JSON.stringify(kameras));
  const { antwort } = await (await testbox({ ordner })).fragen('GET', '/api/einwegkameras');
  // The 3rd is the morning after the camera was made and the 5th the morning after its first
  // guest, so both count as set by the box and are dropped. The 8th fits neither and is kept as
  // the operator's choice.
  assert.deepEqual(
    antwort.sets.map(({ enthuellenAm }: Kameraansicht) => enthuellenAm),
    [null, null, stunden[2]],
  );
});

test('a cover picture is replaced whole; icon and manifest wear the colours of the camera', async () => {
  const b = await testbox();
  const kamera = await anlegen(b, { gehaeuse: 'eigen', farbe: '#123456' });
  const pfad = `/api/einwegkameras/${kamera.id}/titelbild`;
  const senden = (typ: string, body: BodyInit = JPEG) =>
    fetch(b.basis + pfad, { method: 'POST', headers: { 'Content-Type': typ }, body });
  for (const typ of ['image/png', 'image/jpeg']) assert.equal((await senden(typ)).status, 200);
  assert.equal((await senden('image/gif')).status, 400);
  assert.equal((await senden('image/webp', '')).status, 400);
  // Two covers were accepted under different types, yet a single file named after the camera is
  // left: the second replaced the first, and the two refused uploads left nothing behind.
  assert.deepEqual(readdirSync(b.daten.pfad('config', 'einweg-titel')), [`${kamera.id}.jpg`]);
  const { titelbild } = await stand(b, kamera.code);
  const bild = await fetch(b.basis + titelbild);
  assert.deepEqual(new Uint8Array(await bild.arrayBuffer()), JPEG);
  assert.match(bild.headers.get('cache-control') ?? '', /max-age=86400/);
  await b.fragen('DELETE', pfad);
  assert.equal((await b.fragen('GET', titelbild)).status, 404);

  const von = `/api/einwegkamera/${kamera.code}`;
  const manifest = (await b.fragen('GET', `${von}/manifest.webmanifest`)).antwort;
  assert.equal(manifest.theme_color, '#141414');
  assert.match((await b.fragen('GET', manifest.icons[0].src)).antwort, /fill="#123456"/);
  assert.equal((await b.fragen('GET', '/api/einwegkamera/XXXXXX/symbol.svg')).status, 404);
  const symbol = Buffer.from(await (await fetch(`${b.basis}${von}/symbol.png`)).arrayBuffer());
  assert.deepEqual(await masse(symbol), { width: 180, height: 180, format: 'png' });
  // The icon of an iPhone finds the guest's film again.
  const { gast } = (await b.fragen('POST', `${von}/gast`, {})).antwort;
  // A guest id that the camera knows is carried into the start address; an unknown one is left
  // out.
  for (const [frage, anhang] of [
    [gast, `&gast=${gast}`],
    ['0123', ''],
  ]) {
    const { start_url } = (await b.fragen('GET', `${von}/manifest.webmanifest?gast=${frage}`))
      .antwort;
    assert.equal(start_url, `/einwegkamera.html?code=${kamera.code}${anhang}`);
  }
  assert.ok(!existsSync(b.daten.pfad('photos', `${kamera.id}.jpg`)));
});

test('the account manages the cameras from afar', async () => {
  const b = await testbox();
  const kamera = await anlegen(b, { ausloeser: 150, freigabe: true, maxGaeste: 0 });
  const gast = await filmNehmen(b, kamera.code, 'Mia');
  await ausloesen(b, kamera.code, { gast }, JPEG);
  // Sends one order for the camera and returns its text, or the error if there is none, so the
  // table below can compare successes and refusals alike. Fields in daten come last and can
  // replace the id.
  const auftrag = async (daten: object) => {
    const { antwort } = await b.fragen('POST', '/api/fern/auftrag', {
      art: 'einweg',
      daten: { id: kamera.id, ...daten },
    });
    return antwort.text ?? antwort.fehler;
  };
  const [gelesen] = JSON.parse(await auftrag({ was: 'lesen' })).kameras;
  const { bilder, gaeste } = gelesen;
  assert.deepEqual([gaeste, bilder[0].gast, bilder[0].status], [undefined, 'Mia', 'warten']);
  assert.match(bilder[0].vorschau, /^data:image\/jpeg;base64,/);
  assert.ok(!JSON.stringify(gelesen).includes(gast), 'guest ids never leave the box');

  const { datei } = bilder[0];
  // These orders build on one another. After the release, setting ok changes nothing; hiding the
  // shot then leaves 0 visible on developing, and the stray 7 is skipped. Adding 100 to 150 shots
  // stops at 200.
  for (const [daten, text] of [
    [{ was: 'setzen', werte: { name: 'X' } }, 'Nichts zu ändern'],
    [{ was: 'setzen', werte: { look: 'silber' } }, '„Anna & Jonas“: Einstellungen übernommen'],
    [{ was: 'alleFreigeben' }, '1 Bild freigegeben'],
    [{ was: 'bilder', aenderungen: [{ datei, status: 'ok' }] }, 'Nichts geändert'],
    [{ was: 'bilder', aenderungen: [{ datei, status: 'weg' }, 7] }, '1 Bild geändert'],
    [{ was: 'entwickeln' }, '„Anna & Jonas“ ist entwickelt: 0 Bilder sichtbar'],
    [{ was: 'mehr' }, 'Nichts dazugebucht'],
    [{ was: 'mehr', gaeste: 10 }, '„Anna & Jonas“: jetzt Filme waren schon unbegrenzt'],
    [{ was: 'mehr', bilder: 100 }, '„Anna & Jonas“: jetzt 200 Bilder je Film'],
    [{ was: 'lesen!' }, 'Unbekannter Einwegkamera-Auftrag'],
    [{ was: 'entwickeln', id: 'weg' }, 'Diese Kamera gibt es auf der Box nicht mehr'],
  ] as const) {
    assert.equal(await auftrag(daten), text);
  }
});
