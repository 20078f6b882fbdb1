/*
 * Each test starts a box of its own, writes photos into it, gives it a made-up window in place of
 * a browser that computes faces, and then asks over HTTP as guests, operator or booth would. The
 * faces are vectors built from angles, so which picture matches follows from arithmetic. Proof
 * comes from two sides: the answers of the box, and what its window was asked for or how often.
 * State builds up within a test (counted searches, remembered faces, finished rounds), so its
 * steps depend on their order.
 */
import assert from 'node:assert/strict';
import { once } from 'node:events';
import { writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { setTimeout as pause } from 'node:timers/promises';
import { WebSocket } from 'ws';
import { testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import type { Fensteroeffner } from '../kern/prozess.ts';
import type { Merkmal } from './gemeinsam/merkmal.ts';

/** A face at this angle from the selfie, in degrees; `achse` tells people of the same angle apart. */
function gesicht(grad: number, achse = 1): Merkmal {
  // The vector has length 1, and its product with the selfie is the cosine of the angle: 50
  // degrees give about 0.64. On the same axis two faces are as far apart as their angles differ,
  // so 70 and 20 are 50 degrees apart.
  const winkel = (grad * Math.PI) / 180;
  const werte = new Array<number>(128).fill(0);
  werte[0] = Math.cos(winkel);
  werte[achse] = Math.sin(winkel);
  return werte;
}
const SELFIE = gesicht(0);
const JA = { merkmal: SELFIE, modell: 'sface', einwilligung: true };

/** A window that knows the faces of the pictures; answers which it was asked for. From the second round on it may be busy. */
function fenster(b: Testbox, gesichter: Record<string, Merkmal[]>, frei?: Promise<unknown>) {
  const gefragt: string[][] = [];
  const oeffner: Fensteroeffner = async () => ({
    offen: () => true,
    schliessen() {},
    async auswerten(ausdruck) {
      // The box hands over a call as text. What stands between its first bracket and its last
      // character becomes a JSON list, whose first entry is the names.
      const [namen] = JSON.parse(`[${ausdruck.slice(ausdruck.indexOf('(') + 1, -1)}]`);
      gefragt.push(namen);
      await (gefragt.length > 1 && frei ? frei : pause(20));
      // Faces of all known pictures are returned, whatever was asked. A picture without an entry
      // counts as unreadable.
      return { modell: b.gesichtsmodell.modell, gesichter };
    },
  });
  b.gesichtsrechner.fensterAus(oeffner);
  return { gefragt };
}

/**
 * The files are written past the box, so its photo index has to be forgotten before it sees them.
 */
async function mitFotos(b: Testbox, namen: readonly string[]) {
  const bild = await testbild();
  for (const name of namen) writeFileSync(b.daten.pfad('photos', name), bild);
  b.fotos.fotoIndexVergessen();
}

/**
 * Creates a gallery and answers the address of its search. `felder` comes last and can replace the
 * mode.
 */
async function galerie(b: Testbox, fotos: readonly string[], felder = {}) {
  const gesichtsuche = { modus: 'gesicht', einwilligungBestaetigt: true };
  const koerper = { fotos, ...gesichtsuche, ...felder };
  const { antwort } = await b.fragen('POST', '/api/galerie-projekte', koerper);
  return `/api/g/${antwort.projekt.token}/finden`;
}

test('a guest finds the own pictures, after a clear yes only', async () => {
  const b = await testbox();
  const bilder = { 'a.jpg': [gesicht(50)], 'b.jpg': [gesicht(90), gesicht(20)], 'c.jpg': [] };
  // d.jpg is too far from the selfie, but close to the face that is found for sure on b.jpg.
  const namen = ['d.jpg', ...Object.keys(bilder), 'fremd.jpg', 'kaputt.jpg', 'clip.mp4'];
  await mitFotos(b, namen);
  const adresse = await galerie(b, namen);
  const finden = (koerper: object) => b.fragen('POST', adresse, koerper, VON_AUSSEN);
  // No window is there yet. This refusal comes before the counting and uses up no attempt.
  assert.equal((await finden(JA)).status, 503);
  const { gefragt } = fenster(b, {
    ...bilder,
    'd.jpg': [gesicht(70)],
    'fremd.jpg': [gesicht(80, 2)],
  });

  // Each entry spoils one field of a valid request: a face one number short, or one of length 1.5
  // instead of 1.
  const ABGELEHNT: [object, string][] = [
    [{ einwilligung: 'true' }, 'Ohne dein Ja zur Gesichtssuche sucht die Fotobox nicht.'],
    [{ merkmal: SELFIE.slice(1) }, 'Kein Gesicht erkannt.'],
    [{ merkmal: SELFIE.map((zahl) => zahl * 1.5) }, 'Kein Gesicht erkannt.'],
    [{ modell: 'x' }, 'Bitte die Seite neu laden, die Suche wurde erneuert.'],
    [{ fassung: 'x' }, 'Bitte die Seite neu laden, die Suche wurde erneuert.'],
  ];
  for (const [felder, error] of ABGELEHNT) {
    const { antwort, status } = await finden({ ...JA, ...felder });
    assert.deepEqual([status, antwort.error], [400, error]);
  }
  // All five were refused before any picture was described.
  assert.deepEqual(gefragt, []);

  // Nearest first: b at 20 degrees, a at 50, then d by way of b. Only kaputt.jpg is left
  // unsearched: c.jpg was looked at and has no face, and the clip is not among the pictures at
  // all.
  const { antwort } = await finden(JA);
  assert.deepEqual(
    [antwort.fotos.map(({ name }: { name: string }) => name), antwort.nichtDurchsucht],
    [['b.jpg', 'a.jpg', 'd.jpg'], 1],
  );
  await finden(JA);
  // The second search lives on remembered faces, and the unreadable picture is not tried again
  // either.
  assert.deepEqual(gefragt, [namen.slice(0, -1)]);

  // Two searches are counted already and 15 are allowed, so 13 more pass and the 14th is refused.
  let letzte = 200;
  for (let i = 0; i < 14 && letzte === 200; i++) letzte = (await finden(JA)).status;
  assert.equal(letzte, 429);
  const offene = await galerie(b, namen, { modus: 'alle' });
  assert.equal((await b.fragen('POST', offene, JA)).status, 400);
});

test('faces are described once for all, by and by, and forgotten as soon as they should be', async () => {
  const faceFinder = { enabled: true };
  const b = await testbox({ settings: { eventName: 'Anna & Jonas', faceFinder } });
  // One more than the twelve of a round, so that a second round is needed.
  const namen = Array.from({ length: 13 }, (_, i) => `${i + 10}.jpg`);
  await mitFotos(b, namen);
  const bekannt = Object.fromEntries(namen.map((name) => [name, [SELFIE]]));
  const { gefragt } = fenster(b, bekannt);
  assert.deepEqual((await b.fragen('GET', '/api/mein-abend')).antwort, {
    suche: true,
    feier: 'Anna & Jonas',
    einwilligungText: '',
  });
  const suchen = (box = b) => box.fragen('POST', '/api/mein-abend/finden', JA);
  b.einstellungen.eventUebernehmen({ einstellungen: { faceFinder: { enabled: false } } });
  assert.equal((await b.fragen('GET', '/api/mein-abend')).antwort.suche, false);
  assert.equal((await suchen()).status, 404);
  b.einstellungen.eventUebernehmen(null);
  // Both searches run at once and wait for the same work: two rounds of 12 and 1, not four.
  const [erste, zweite] = await Promise.all([suchen(), suchen()]);
  assert.deepEqual([erste.antwort.namen.length, zweite.antwort.durchsucht], [13, 13]);
  assert.deepEqual(gefragt.map((teil) => teil.length).sort(), [1, 12]);

  // Faces that the operator wipes while others are described do not come back.
  await b.fragen('DELETE', '/api/galerie-projekte-merkmale');
  const suche = suchen();
  // Two rounds are done, so the third call means that the new search is being computed right now.
  await bis(() => gefragt.length >= 3);
  await b.fragen('DELETE', '/api/galerie-projekte-merkmale');
  await suche;
  assert.equal(b.galerien.merkmale.size, 0);

  await suchen();
  await b.fragen('DELETE', '/api/photos/10.jpg');
  assert.equal(b.galerien.merkmale.size, 12);

  const wieder = await b.neustart();
  // Faces live in memory alone. The restarted box still knows from its file where guests searched,
  // and describes the pictures below without being asked.
  assert.equal(wieder.galerien.merkmale.size, 0);
  fenster(wieder, bekannt);
  await bis(() => wieder.galerien.merkmale.size >= 12);
  await wieder.fragen('PUT', '/api/settings', { eventName: 'Firmenfeier' });
  // A search cleans up first, and faces of a party other than the noted one go.
  await suchen(wieder);
  assert.equal(wieder.galerien.merkmale.size, 0);
});

test('a search tells what it has found so far, goes on when asked again, and counts once', async () => {
  const b = await testbox();
  const namen = Array.from({ length: 13 }, (_, i) => `${i + 10}.jpg`);
  await mitFotos(b, namen);
  const adresse = await galerie(b, namen);
  let freigeben = () => {};
  const frei = new Promise<void>((fertig) => {
    freigeben = fertig;
  });
  fenster(b, Object.fromEntries(namen.map((name) => [name, [SELFIE]])), frei);
  const suchen = async () => {
    const { antwort } = await b.fragen('POST', adresse, { ...JA, schrittweise: true });
    return [antwort.fotos.length, antwort.unterwegs, antwort.weiter];
  };
  /** Asks as a guest's page does, until the answer has grown. */
  const bisGefunden = (zahl: number) =>
    bis(async () => {
      // False keeps `bis` asking; once the number is right, it hands back the whole answer.
      const stand = await suchen();
      return stand[0] === zahl && stand;
    });
  // The second round hangs on `frei`, so twelve are found, one is under way, and the page should
  // ask again.
  assert.deepEqual(await bisGefunden(12), [12, 1, true]);
  freigeben();
  assert.deepEqual(await bisGefunden(13), [13, 0, undefined]);
  const { antwort } = await b.fragen('GET', '/api/galerie-projekte');
  // However often the page asked, an unfinished search for the same face in the same gallery stays
  // one.
  assert.equal(antwort.projekte[0].suchen, 1);
});

test('a window that fails is tried again for a guest alone, not all night', async (t) => {
  // Before the box starts, so that its intervals hang on the mocked clock; `pause` uses setTimeout
  // and stays real.
  t.mock.timers.enable({ apis: ['setInterval'] });
  const b = await testbox();
  await mitFotos(b, ['a.jpg']);
  const adresse = await galerie(b, ['a.jpg']);
  let versuche = 0;
  b.gesichtsrechner.fensterAus(async () => {
    versuche++;
    throw new Error('kein Speicher');
  });
  assert.equal((await b.fragen('POST', adresse, JA)).status, 503);
  for (let i = 0; i < 9; i++) {
    t.mock.timers.tick(60_000);
    // Gives work that a tick has started the chance to run before the next one.
    await pause(1);
  }
  assert.equal(versuche, 1);
  // The failure holds back only the describing by itself; a guest's search does not ask for it.
  await b.fragen('POST', adresse, JA);
  assert.equal(versuche, 2);
});

test('the box describes faces only while no guest is in a round, and shows the pictures to its own window alone', async () => {
  const b = await testbox();
  await mitFotos(b, ['a.jpg', 'clip.mp4']);
  const adresse = await galerie(b, ['a.jpg']);
  let schluessel = '';
  let da = false;
  b.gesichtsrechner.fensterAus(async () => ({
    offen: () => true,
    schliessen() {},
    async auswerten(ausdruck) {
      schluessel = JSON.parse(`[${ausdruck.slice(ausdruck.indexOf('(') + 1, -1)}]`)[1];
      // Fetches the picture as the real window would; `da` turns true only once the box has
      // answered.
      await fetch(`${b.basis}/api/gesicht-rechner/bild/a.jpg?k=${schluessel}`);
      da = true;
      return { modell: b.gesichtsmodell.modell, gesichter: { 'a.jpg': [SELFIE] } };
    },
  }));
  const booth = new WebSocket(`${b.basis.replace('http', 'ws')}/ws?role=booth`);
  await once(booth, 'open');
  const schirm = (name: string) => booth.send(JSON.stringify({ type: 'puls', schirm: name }));
  schirm('count');
  // The box must know of the running round before the search begins.
  await bis(() => b.hub.boothPuls);
  const suche = b.fragen('POST', adresse, JA);
  await bis(() => schluessel.length === 32);
  // The key shows that the window has its order already, so it is the picture that is held back
  // until the round ends.
  await pause(400);
  assert.equal(da, false);
  schirm('attract');
  assert.equal((await suche).antwort.fotos.length, 1);
  booth.close();

  // A right key from outside, a key one character short, a clip, and a photo that does not exist:
  // all get the same empty 404.
  const FREMDE: [string, string, Record<string, string>][] = [
    ['a.jpg', schluessel, VON_AUSSEN],
    ['a.jpg', schluessel.slice(1), {}],
    ['clip.mp4', schluessel, {}],
    ['weg.jpg', schluessel, {}],
  ];
  for (const [name, k, kopf] of FREMDE) {
    const pfad = `/api/gesicht-rechner/bild/${name}?k=${k}`;
    assert.deepEqual(await b.fragen('GET', pfad, undefined, kopf), { status: 404, antwort: '' });
  }
});
