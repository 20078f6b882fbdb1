/*
 * Runs a box against a test service and checks which gallery each photo ends up in when the
 * network, the party or the power changes. paar gives both sides: b is the box, z the service, and
 * z.laune decides how the service answers from then on. The box answers a new photo without
 * waiting for its upload, so the tests wait with bis for a state before they change the next
 * thing. Photos that failed leave the queue through warteschlangeAbarbeiten, called by hand here.
 */
import assert from 'node:assert/strict';
import { randomBytes } from 'node:crypto';
import { mkdirSync, rmSync, utimesSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { bis } from '../../test/bis.ts';
import { type Testbox, tempordner, testbox } from '../../test/box.ts';
import { serverStarten } from '../../test/prozess.ts';
import type { Zentrale } from '../../test/zentrale/dienst.ts';
import { paar } from '../../test/zentrale/paar.ts';

const MIT_FOTOS = { melden: { fotos: true } };

const GIF = Buffer.from('R0lGODlhAQABAAAAACwAAAAAAQABAAACAkQBADs=', 'base64');

async function aufnehmen(b: Pick<Testbox, 'basis'>, kopf = {}): Promise<string> {
  const antwort = await fetch(`${b.basis}/api/photos`, {
    method: 'POST',
    headers: { 'Content-Type': 'image/gif', ...kopf },
    body: Buffer.concat([GIF, randomBytes(8)]),
  });
  return (await antwort.json()).photo.name;
}

/**
 * The QR code lies in the same gallery as the photos and is left out by its art. A party without a
 * gallery yields an empty list, so this can be polled before the first upload.
 */
const bilder = (z: Zentrale, event: string) => {
  const galerie = [...z.galerien.values()].find((g) => g.event === event);
  return [...(galerie?.bilder ?? [])].flatMap(([name, { art }]) => (art === 'foto' ? [name] : []));
};

test('photos that found no network reach the gallery of their own party, in order', async () => {
  const { b, z } = await paar({ settings: { ...MIT_FOTOS, eventName: 'Hochzeit' } });
  z.laune = 'nichts';
  const samstag: string[] = [];
  for (let i = 0; i < 5; i++) samstag.push(await aufnehmen(b));
  await bis(() => b.fehler.letzterFehler === '5 Foto(s) warten auf die Cloud');
  assert.equal(b.fehler.letzteFehler.length, 1, 'a night without a network pushes out no other');

  z.laune = 'gut';
  await b.fragen('PUT', '/api/settings', { eventName: 'Firmenfeier' });
  const sonntag = await aufnehmen(b);
  await bis(() => bilder(z, 'Firmenfeier').length === 1);
  await b.wolke.warteschlangeAbarbeiten();
  // One pass takes three photos while the booth was used within the last ten minutes: of five,
  // three arrive now and two after the restart. Each entry carries the event it was taken at, so
  // the rename does not move them.
  assert.deepEqual(bilder(z, 'Hochzeit'), samstag.slice(0, 3));
  const nachher = await b.neustart();
  await nachher.wolke.warteschlangeAbarbeiten();
  assert.deepEqual(bilder(z, 'Hochzeit'), samstag);
  assert.deepEqual(bilder(z, 'Firmenfeier'), [sonntag]);
  assert.equal(nachher.fehler.letzterFehler, '');
});

test('a box with the queue of an earlier version starts on a full disk too', async () => {
  const ordner = tempordner();
  const datei = join(ordner, 'config', 'wolke-warteschlange.json');
  mkdirSync(`${datei}.tmp`, { recursive: true }); // nothing can be written there
  // The loaded entry no longer has gesichter. As it names no event either, abgeben would look the
  // party up by the photo's name.
  writeFileSync(datei, JSON.stringify([{ name: 'a.jpg', mime: 'image/jpeg', gesichter: [1] }]));
  const { zentralstand } = await testbox({ ordner });
  assert.deepEqual(zentralstand.warteschlange, [{ name: 'a.jpg', mime: 'image/jpeg' }]);
});

test('guests are led to the gallery of the running party alone', async () => {
  const { b, z } = await paar({ settings: { ...MIT_FOTOS, eventName: 'Hochzeit' } });
  const galerie = async () => (await b.fragen('GET', '/api/info')).antwort.cloudGalerie;
  const name = await aufnehmen(b);
  await bis(() => [...z.galerien.values()][0]?.bilder.size === 2);
  const [hochzeit] = z.galerien.values();
  assert.equal(await galerie(), `${z.basis}/galerie/${hochzeit!.token}`);
  assert.equal(hochzeit!.bilder.get(`qr_${hochzeit!.token}.png`)?.art, 'qr');
  await b.fragen('PUT', '/api/settings', { eventName: 'Firmenfeier' });
  assert.equal(await galerie(), null);

  // Printed anew with another template, the photo goes where it came from.
  b.aufnahme.fuehren({ name, source: 'ersetzt' }, ['wolke']);
  // Each upload asks the service twice, and art comes with the second request alone, so a photo
  // counts once, when it is finished.
  const abgegeben = () =>
    z.anfragen.flatMap(({ koerper }) => (koerper.art === 'foto' ? [koerper.event] : []));
  await bis(() => abgegeben().length === 2);
  assert.deepEqual(abgegeben(), ['Hochzeit', 'Hochzeit']);
  // So does one that waited in the booth until the next party ran.
  await aufnehmen(b, { 'X-Wartet': '60000' });
  await bis(() => abgegeben().length === 3);
  assert.equal(abgegeben().at(-1), 'Hochzeit');
  // Whatever gallery these uploads are answered with, hochladen keeps its address only when the
  // event is the running party.
  assert.equal(await galerie(), null);
});

test('new guests of a box that keeps its name have a gallery of their own', async () => {
  const ordner = tempordner();
  mkdirSync(join(ordner, 'photos'));
  const damals = new Date(Date.now() - 8 * 24 * 60 * 60_000);
  for (let i = 0; i < 11; i++) {
    const datei = join(ordner, 'photos', `alt-${i}.gif`);
    writeFileSync(datei, GIF);
    utimesSync(datei, damals, damals);
  }
  const { b, z } = await paar({ ordner, settings: { ...MIT_FOTOS, eventName: 'Unsere Box' } });
  const neues = await aufnehmen(b);
  // The new photo has to open its gallery first, because the first one in z.galerien is read as
  // theirs below.
  await bis(() => z.galerien.size === 1);
  b.aufnahme.fuehren({ name: 'alt-3.gif', source: 'ersetzt' }, ['wolke']);
  await bis(() => bilder(z, 'Unsere Box').length === 1);
  const [ihre] = z.galerien.values();
  assert.match(ihre!.event, /^Unsere Box · /);
  assert.deepEqual(bilder(z, ihre!.event), [neues]);
});

test('two customers whose parties have the same name have a gallery each', async () => {
  const { b, z } = await paar({ settings: MIT_FOTOS });
  const fotos: string[] = [];
  for (const datum of ['2031-12-05', '2031-12-06']) {
    const feier = { name: 'Weihnachtsfeier', datum, start: 'sofort', ausAktuell: false };
    await b.fragen('POST', '/api/projekte', feier);
    fotos.push(await aufnehmen(b));
  }
  await bis(() => z.galerien.size === 2 && bilder(z, 'Weihnachtsfeier').length > 0);
  assert.deepEqual(bilder(z, 'Weihnachtsfeier'), fotos.slice(0, 1));
});

test('a photo that is refused, or gone, does not hold up the others', async () => {
  const { b, z } = await paar({ settings: { ...MIT_FOTOS, eventName: 'Fest' } });
  z.laune = '503';
  const [schlecht, weg, ...gut] = [
    await aufnehmen(b),
    await aufnehmen(b),
    await aufnehmen(b),
    await aufnehmen(b),
  ];
  // All four must have left their first attempt, or one could still go up directly once the
  // service is well again.
  await bis(() => b.zentralstand.warteschlange.length === 4);
  z.laune = 'gut';
  z.unerwuenscht.add(schlecht);
  rmSync(b.daten.pfad('photos', weg));
  // A final refusal sends the photo to the end of the queue and the pass goes on: the first pass
  // takes schlecht, weg and the first of gut, the second pass the other of gut and schlecht again.
  // The missing file counts as done.
  await b.wolke.warteschlangeAbarbeiten();
  await b.wolke.warteschlangeAbarbeiten();
  assert.deepEqual(bilder(z, 'Fest'), gut);
  assert.deepEqual(
    b.zentralstand.warteschlange.map(({ name }) => name),
    [schlecht],
  );
});

test('a photo that is deleted during its upload does not show up online', async () => {
  const { b, z } = await paar({ settings: { ...MIT_FOTOS, eventName: 'Fest' } });
  const { ablegen } = b.leitung;
  // Replaces the upload for one photo: it is deleted after its bytes are stored and before the
  // service hears that it is finished. hochladen then finds nochDa() false and leaves out that
  // last request.
  b.leitung.ablegen = async (wohin, datei) => {
    b.leitung.ablegen = ablegen;
    const url = await ablegen(wohin, datei);
    await b.fragen('DELETE', `/api/photos/${datei.name}`);
    return url;
  };
  await aufnehmen(b);
  const bleibt = await aufnehmen(b);
  await bis(() => bilder(z, 'Fest').length > 0);
  assert.deepEqual([bilder(z, 'Fest'), b.zentralstand.warteschlange], [[bleibt], []]);
});

test('while nobody uses the booth, all that waits goes out in one go', async (t) => {
  const { b, z } = await paar({ settings: { ...MIT_FOTOS, eventName: 'Fest' } });
  z.laune = 'nichts';
  const namen: string[] = [];
  for (let i = 0; i < 10; i++) namen.push(await aufnehmen(b));
  await bis(() => b.zentralstand.warteschlange.length === 10);
  z.laune = 'gut';
  const jetzt = performance.now();
  // Eleven minutes exceed the ten after which the booth counts as resting, so the loop goes on
  // past its first three photos: 3, 3, 3 and 1 in a single call. jetzt is read beforehand, since
  // the mock would otherwise call itself.
  t.mock.method(performance, 'now', () => jetzt + 11 * 60_000);
  await b.wolke.warteschlangeAbarbeiten();
  assert.deepEqual(bilder(z, 'Fest'), namen);
});

test('whenever the plug is pulled, every photo arrives', async () => {
  const { b, z } = await paar({ settings: { ...MIT_FOTOS, eventName: 'Fest' } });
  b.beenden();
  const { ordner } = b.daten;
  const bestaetigt: string[] = [];
  for (const laune of ['gut', 'nichts', 'gut'] as const) {
    z.laune = laune;
    const { kind, basis } = await serverStarten(ordner);
    const genug = bestaetigt.length + 7;
    const gast = async () => {
      // A name is recorded only when its answer arrived. The loop ends when the kill makes fetch
      // fail, which allSettled absorbs.
      for (;;) bestaetigt.push(await aufnehmen({ basis }));
    };
    const gaeste = Promise.allSettled([gast(), gast(), gast()]);
    while (bestaetigt.length < genug) await new Promise((weiter) => setTimeout(weiter, 1));
    kind.kill('SIGKILL');
    await gaeste;
  }
  const danach = await testbox({ ordner });
  // One call may take just three photos, so it is repeated until the queue is empty. The last
  // laune is gut; without a line this would not end.
  while (danach.zentralstand.warteschlange.length > 0) await danach.wolke.warteschlangeAbarbeiten();
  const da = new Set(bilder(z, 'Fest'));
  assert.deepEqual(
    bestaetigt.filter((name) => !da.has(name)),
    [],
  );
});
