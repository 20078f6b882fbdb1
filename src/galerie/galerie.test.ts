/*
 * Checks galleries through the HTTP interface of a test box, from making one to its expiry, its
 * code and its store on disk. Each test starts its own box, puts photos into it where it needs
 * them, makes a gallery as the operator and then asks for it, with the VON_AUSSEN headers where it
 * plays a guest. What must outlive the process is checked by restarting the box on the same data.
 * Within a test the steps build on each other, so counts and states further down depend on the
 * requests before them.
 */
import assert from 'node:assert/strict';
import { existsSync, readFileSync, rmSync, utimesSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { masse, testbild } from '../../test/bilder.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { zipLesen } from '../../test/zip.ts';
import type { Galeriebild } from './gemeinsam/projekt.ts';

const ADRESSE = '/api/galerie-projekte';

/** Photos of the given names, the first one taken first. */
async function mitFotos(b: Testbox, ...namen: string[]) {
  // One picture serves for all names. A video holds just a word, which is enough because videos
  // are not measured.
  const bild = await testbild();
  for (const [i, name] of namen.entries()) {
    const datei = b.daten.pfad('photos', name);
    writeFileSync(datei, name.endsWith('.mp4') ? 'clip' : bild);
    // One second apart in the order given, so "newest first" has a definite result: of a.jpg and
    // b.jpg, b.jpg is the newer.
    utimesSync(datei, 1_700_000_000 + i, 1_700_000_000 + i);
  }
  // The files were written past the box, so its index has to be read again.
  b.fotos.fotoIndexVergessen();
}

const anlegen = async (b: Testbox, felder = {}) =>
  (await b.fragen('POST', ADRESSE, felder)).antwort.projekt;

test('an operator makes a gallery; what breaks a rule changes nothing', async () => {
  const b = await testbox({ settings: { boxNurFotobox: true } });
  await mitFotos(b, 'a.jpg', 'b.jpg');
  const projekt = await anlegen(b);
  const { fotos, layout, modus, optik, rechte, titel } = projekt;
  // What a gallery gets when the request names no field at all.
  assert.deepEqual(
    [titel, optik, layout.art, modus, fotos, rechte],
    ['Unsere Bilder', 'konfetti', 'raster', 'alle', [], { laden: true, zip: true }],
  );
  assert.match(projekt.link, /^http.*\/g\/[\w-]{16}$/);

  const ziel = `${ADRESSE}/${projekt.id}`;
  const TAG = 24 * 60 * 60_000;
  // Rounded, because a few milliseconds pass between the setting of the date and this look at it.
  const inTagen = (ablauf: string) => Math.round((Date.parse(ablauf) - Date.now()) / TAG);
  // biome-ignore lint/suspicious/noExplicitAny: the cases look at fields of every kind
  const taugt: [object, (p: any) => unknown, unknown][] = [
    [{ titel: '  ' }, (p) => p.titel, 'Unsere Bilder'],
    [{ titel: 'x'.repeat(100), id: 'y' }, (p) => [p.titel.length, p.id], [80, projekt.id]],
    [{ stil: { form: 'bogen' } }, (p) => [p.stil.form, p.stil.effekt], ['bogen', 'auto']],
    [{ fotos: ['x/a.jpg', 'a.jpg', 'weg.jpg', 3] }, (p) => p.fotos, ['a.jpg']],
    [{ kopf: { bild: '../b.jpg' } }, (p) => p.kopf.bild, 'b.jpg'],
    [{ ablaufTage: 5000 }, (p) => inTagen(p.ablauf), 3650],
    [{ ablaufTage: 7, aktiv: false }, (p) => [inTagen(p.ablauf), p.aktiv], [7, false]],
    [{ ablaufTage: 0 }, (p) => [p.ablauf, p.aktiv], ['', false]],
    [{ zugangscode: ' ab 12c' }, (p) => p.zugangscode, 'AB12C'],
    [{ rechte: { laden: false } }, (p) => p.rechte, { laden: false, zip: true }],
    [{ optikEigen: { grund: '#fff', knopf: '#000000' } }, (p) => p.optikEigen, null],
  ];
  // The changes pile up on one gallery: aktiv is still false in the row that only lifts the
  // expiry, and the code AB12C stays until the restart. Values out of range are trimmed, not
  // refused: 100 letters become 80, 5000 days become 3650. An id sent along is ignored.
  for (const [felder, lesen, erwartet] of taugt) {
    const { antwort } = await b.fragen('PATCH', ziel, felder);
    assert.deepEqual(lesen(antwort.projekt), erwartet, JSON.stringify(felder));
  }

  // "constructor" is found on every plain object, so a careless lookup among the looks would
  // accept it.
  const ABGELEHNT: [object, string][] = [
    [{ stil: { muster: '' } }, 'Unbekanntes Muster.'],
    [{ optik: 'constructor' }, 'Diese Optik gibt es nicht.'],
    [{ zugangscode: 'abc' }, 'Der Zugangscode braucht 4 bis 12 Ziffern oder Buchstaben.'],
    [{ genauigkeit: 'sehr' }, 'Unbekannte Genauigkeit.'],
    [
      { modus: 'gesicht' },
      'Bitte bestätigen, dass die Gäste über die Gesichtssuche informiert sind und eingewilligt haben.',
    ],
  ];
  for (const [felder, error] of ABGELEHNT) {
    // A valid title travels with each bad field. As the title is not "Neu" afterwards, a refused
    // request has saved no part of itself.
    const { antwort, status } = await b.fragen('PATCH', ziel, { titel: 'Neu', ...felder });
    assert.deepEqual([status, antwort.error], [400, error]);
  }
  assert.equal((await b.fragen('PATCH', `${ADRESSE}/weg`, {})).status, 404);
  assert.equal((await b.fragen('GET', ADRESSE, undefined, VON_AUSSEN)).status, 401);
  assert.notEqual((await b.fragen('GET', ADRESSE)).antwort.projekte[0].titel, 'Neu');

  const wieder = await b.neustart();
  const [gelesen] = (await wieder.fragen('GET', ADRESSE)).antwort.projekte;
  // The token has to survive a restart, or links already given to guests would stop working.
  assert.deepEqual([gelesen.token, gelesen.zugangscode], [projekt.token, 'AB12C']);
});

test('faces are forgotten with the search, the gallery or the photo that they belong to', async () => {
  const b = await testbox();
  await mitFotos(b, 'a.jpg', 'b.jpg', 'c.jpg');
  const gesicht = { modus: 'gesicht', einwilligungBestaetigt: true };
  const { id } = await anlegen(b, { fotos: ['a.jpg', 'b.jpg'], ...gesicht });
  // Puts an entry for c.jpg too, which is in no gallery, to show that the gallery's own clean-up
  // leaves it alone.
  const fuellen = () => {
    const keine = { modell: '', gesichter: [] };
    for (const name of ['a.jpg', 'b.jpg', 'c.jpg']) b.galerien.merkmale.set(name, keine);
  };
  fuellen();
  const offen = await b.fragen('PATCH', `${ADRESSE}/${id}`, { modus: 'alle' });
  // a.jpg and b.jpg go with the search; c.jpg stays.
  assert.equal(offen.antwort.merkmaleGeloescht, 2);
  fuellen();
  await b.fragen('PATCH', `${ADRESSE}/${id}`, gesicht);
  await b.fragen('DELETE', '/api/photos/a.jpg');
  // Only b.jpg is left to delete here, since the entry of a.jpg went with its photo. That leaves
  // c.jpg for the last request.
  assert.equal((await b.fragen('DELETE', `${ADRESSE}/${id}`)).antwort.merkmaleGeloescht, 1);
  const { antwort } = await b.fragen('DELETE', '/api/galerie-projekte-merkmale');
  assert.deepEqual(antwort, { ok: true, geloescht: 1, uebrig: 0 });
});

test('guests see the pictures of their link and nothing else of the box', async () => {
  const b = await testbox({ settings: { brandName: 'Nordlicht' } });
  // fremd.jpg lies in the box but not in the gallery, and ewk_versteckt.jpg is in the gallery but
  // hidden.
  await mitFotos(b, 'a.jpg', 'b.jpg', 'ewk_versteckt.jpg', 'clip.mp4', 'fremd.jpg');
  b.fotos.verdecken((name) => name === 'ewk_versteckt.jpg');
  const fotos = ['a.jpg', 'b.jpg', 'ewk_versteckt.jpg', 'clip.mp4'];
  const { id, token } = await anlegen(b, { titel: 'Anna & Jonas', optik: 'nacht', fotos });
  const gast = (pfad = '') => b.fragen('GET', `/api/g/${token}${pfad}`, undefined, VON_AUSSEN);

  const seite = await b.fragen('GET', `/g/${token}`, undefined, VON_AUSSEN);
  assert.match(
    seite.antwort,
    /<html [^>]*#0B0B0D/,
    'the look is worn before the pictures are known',
  );
  assert.match(seite.antwort, /<title>Anna &amp; Jonas</, 'what a chat shows of the link');

  const { antwort } = await gast();
  const bilder: Galeriebild[] = antwort.fotos;
  // Newest first, without the hidden picture. The ratio is that of the test picture; the video has
  // none.
  assert.deepEqual(
    bilder.map(({ name, type, v }) => [name, type, v]),
    [
      ['clip.mp4', 'video', undefined],
      ['b.jpg', 'image', 1.5],
      ['a.jpg', 'image', 1.5],
    ],
  );
  assert.deepEqual([antwort.anzahl, antwort.marke.name], [3, 'Nordlicht']);
  // With no picture chosen, the newest image becomes the title: b.jpg, although the clip is newer.
  assert.deepEqual(antwort.kopf, { art: 'bild', url: bilder[1]!.url });

  // Answers are kept packed, so a client that refuses gzip takes the path that unpacks them. The
  // live flag keeps this request out of the visits counted below.
  const kopf = { ...VON_AUSSEN, 'Accept-Encoding': 'identity' };
  const ungepackt = await fetch(`${b.basis}/api/g/${token}?live=1`, { headers: kopf });
  assert.equal(ungepackt.headers.get('content-encoding'), null);
  assert.equal((await ungepackt.json()).anzahl, 3);

  const klein = await fetch(`${b.basis}${bilder[1]!.url}&b=480`, { headers: VON_AUSSEN });
  assert.equal(klein.headers.get('cache-control'), 'private, max-age=3600');
  assert.equal((await masse(Buffer.from(await klein.arrayBuffer()))).width, 480);
  const s = bilder[1]!.s;
  // In turn: the signature of another picture, none at all, a picture outside the gallery, and a
  // hidden one.
  for (const pfad of [`a.jpg?s=${s}`, 'b.jpg', `fremd.jpg?s=${s}`, 'ewk_versteckt.jpg']) {
    assert.equal((await gast(`/bild/${pfad}`)).status, 404, pfad);
  }

  const zip = async (frage = '') => {
    const antwortZip = await fetch(`${b.basis}/api/g/${token}/bilder.zip${frage}`);
    return [...zipLesen(Buffer.from(await antwortZip.arrayBuffer())).keys()];
  };
  assert.deepEqual(await zip(), ['a.jpg', 'b.jpg', 'clip.mp4']);
  // a.jpg comes with the signature of b.jpg and the last entry cannot be decoded. Both are dropped
  // without spoiling the valid one.
  assert.deepEqual(await zip(`?b=b.jpg.${s},a.jpg.${s},%ff.x`), ['b.jpg']);

  const aendern = (felder: object) => b.fragen('PATCH', `${ADRESSE}/${id}`, felder);
  await aendern({ rechte: { laden: false, zip: false } });
  assert.equal((await gast(`/bild/b.jpg?s=${s}&laden=1`)).status, 403);
  assert.equal((await gast('/bilder.zip')).status, 403);

  await aendern({
    modus: 'gesicht',
    einwilligungBestaetigt: true,
    kopf: { bild: 'b.jpg' },
    rechte: {},
  });
  const suche = (await gast('?vorschau=1')).antwort;
  // The preview flag alone gives a guest nothing more. The chosen title picture is held back as
  // well, because the face search shows one only if that was confirmed.
  assert.deepEqual([suche.fotos, suche.kopf, suche.anzahl], [undefined, { art: 'farbe' }, 3]);
  // The right to the ZIP is checked before the mode, so this message also proves that the empty
  // rechte allowed it again.
  assert.equal((await gast('/bilder.zip')).antwort.error, 'Nur die eigenen Bilder.');
  const vorschau = (await b.fragen('GET', `/api/g/${token}?vorschau=1`)).antwort;
  assert.equal(vorschau.fotos.length, 3);

  // About 0.09 milliseconds, so it is over by the next request.
  await aendern({ ablaufTage: 1e-9 });
  assert.equal((await gast()).status, 410);
  // Only the first plain request counted. The live one, the previews, pictures and ZIPs did not,
  // and the expired one failed before the counting.
  assert.equal((await b.fragen('GET', ADRESSE)).antwort.projekte[0].aufrufe, 1);
  // Lifts the expiry, so that the failure below comes from the new link alone.
  await aendern({ ablaufTage: 0 });
  await b.fragen('POST', `${ADRESSE}/${id}/neuer-link`);
  assert.equal(
    (await gast(`/bild/b.jpg?s=${s}`)).antwort.error,
    'Diesen Link gibt es nicht (mehr).',
  );
});

test('a box that starts with its clock a year ahead ends no gallery for good', async (t) => {
  const vorher = await testbox();
  const { id, token } = await anlegen(vorher, { ablaufTage: 30 });
  const jetzt = Date.now();
  // Only the date is faked; timers keep running, so the box can start and answer as usual.
  t.mock.timers.enable({ apis: ['Date'], now: jetzt + 365 * 24 * 3_600_000 });
  const b = await vorher.neustart();
  const status = async () => (await b.fragen('GET', `/api/g/${token}`)).status;
  assert.equal(await status(), 410);
  // Follows from the date of the moment. Once the clock is right again, the same gallery opens
  // without anybody switching it on.
  assert.equal((await b.fragen('GET', ADRESSE)).antwort.projekte[0].aktiv, false);
  t.mock.timers.setTime(jetzt);
  assert.equal(await status(), 200);
  assert.equal((await b.fragen('PATCH', `${ADRESSE}/${id}`, {})).antwort.projekt.aktiv, true);
});

test('a code opens the gallery on this phone until it changes; guessing it ends soon', async () => {
  const b = await testbox();
  await mitFotos(b, 'a.jpg');
  const { id, token } = await anlegen(b, { fotos: ['a.jpg'], zugangscode: 'FEST26' });
  const versuchen = (code: string, kopf: Record<string, string> = VON_AUSSEN) =>
    b.fragen('POST', `/api/g/${token}/freischalten`, { code }, kopf);
  const daten = async (kopf = {}) =>
    (await b.fragen('GET', `/api/g/${token}`, undefined, { ...VON_AUSSEN, ...kopf })).antwort;

  const gesperrt = await daten();
  assert.deepEqual(
    [gesperrt.gesperrt, gesperrt.codeLaenge, gesperrt.anzahl, gesperrt.kopf, gesperrt.fotos],
    [true, 6, 0, { art: 'farbe' }, undefined],
  );
  // The data answer merely says that it is locked, but the ZIP is refused outright.
  assert.equal(
    (await b.fragen('GET', `/api/g/${token}/bilder.zip`, undefined, VON_AUSSEN)).status,
    401,
  );

  // A plain fetch, to read the cookie from the headers. The code is typed in lower case with
  // spaces, and the forwarded protocol is what brings in Secure.
  const auf = await fetch(`${b.basis}/api/g/${token}/freischalten`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', 'X-Forwarded-Proto': 'https', ...VON_AUSSEN },
    body: JSON.stringify({ code: ' fest 26' }),
  });
  const keks = auf.headers.get('set-cookie') ?? '';
  assert.match(keks, new RegExp(`Path=/api/g/${token}; .*HttpOnly; SameSite=Lax; Secure$`));
  // Another cookie stands in front, so the right one has to be found by name.
  const Cookie = `x=1; ${keks.split(';')[0]}`;
  assert.equal((await daten({ Cookie })).fotos.length, 1);

  // The editor on another device shows its key once; the pictures of its preview then come by cookie.
  const schluessel = { 'X-Velmaris-Key': b.zugang.license.key, ...VON_AUSSEN };
  const adresse = `${b.basis}/api/g/${token}`;
  const editor = await fetch(`${adresse}?vorschau=1`, { headers: schluessel });
  // The seal depends on the gallery and the state of its code, not on who asks, so both ways give
  // the same value.
  assert.equal(editor.headers.get('set-cookie')?.split(';')[0], keks.split(';')[0]);
  const fremder = await fetch(`${adresse}?vorschau=1`, { headers: VON_AUSSEN });
  assert.equal((await fremder.json()).gesperrt, true);

  const antworten = [];
  for (let i = 0; i < 9; i++) antworten.push((await versuchen(`FEST3${i}`)).antwort.error);
  // Guess i, counted from 0, leaves 7 - i: the fourth leaves 4 and gets no hint, the eighth leaves
  // 0, and the ninth is turned away.
  assert.deepEqual(antworten.slice(3), [
    'Der Code stimmt nicht.',
    'Der Code stimmt nicht. Noch 3 Versuche.',
    'Der Code stimmt nicht. Noch 2 Versuche.',
    'Der Code stimmt nicht. Noch 1 Versuch.',
    'Der Code stimmt nicht. Noch 0 Versuche.',
    'Zu viele Versuche. Bitte in 10 Minuten noch einmal.',
  ]);

  const vertippt = { 'X-Forwarded-For': '192.168.4.21' };
  for (let i = 0; i < 16; i++) {
    // Seven wrong guesses, then the right one, twice over. All 14 wrong ones get a 403 and no
    // block, so a right code starts the count afresh. The address is a new one, as the other is
    // blocked by now.
    const code = i % 8 === 7 ? 'FEST26' : `FEST3${i}`;
    assert.equal((await versuchen(code, vertippt)).status, code === 'FEST26' ? 200 : 403);
  }

  // The same code in lower case is no change, so phones that are in stay in.
  await b.fragen('PATCH', `${ADRESSE}/${id}`, { zugangscode: 'fest26' });
  assert.equal((await daten({ Cookie })).gesperrt, undefined);
  await b.fragen('PATCH', `${ADRESSE}/${id}`, { zugangscode: 'NEU26' });
  assert.equal((await daten({ Cookie })).gesperrt, true);
});

test('a damaged store is kept aside, and faces of earlier versions are deleted', async () => {
  const b = await testbox();
  await anlegen(b);
  const config = join(b.daten.ordner, 'config');
  b.beenden();
  // Without the backup, the box cannot quietly recover from it; force allows for there being none.
  rmSync(join(config, 'galerie-projekte.json.bak'), { force: true });
  writeFileSync(join(config, 'galerie-projekte.json'), '{"geheim"');
  writeFileSync(join(config, 'gesichtsmerkmale.json'), '{"a.jpg":[]}');
  const wieder = await b.neustart();
  assert.deepEqual((await wieder.fragen('GET', ADRESSE)).antwort.projekte, []);
  assert.ok(existsSync(join(config, 'galerie-projekte.json.kaputt')));
  assert.ok(!existsSync(join(config, 'gesichtsmerkmale.json')));

  wieder.beenden();
  // Valid JSON, but projekte is no list. That counts as damaged too, and the copy kept aside is
  // now this newer one.
  const ohneListe = '{"geheim":"x","projekte":{}}';
  writeFileSync(join(config, 'galerie-projekte.json'), ohneListe);
  await wieder.neustart();
  assert.equal(readFileSync(join(config, 'galerie-projekte.json.kaputt'), 'utf8'), ohneListe);
});
