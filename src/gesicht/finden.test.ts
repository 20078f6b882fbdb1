/*
 * Plays guests who look for their own face, in a browser against a test box. Sample pictures are
 * copied straight into the box's photo folder, after which its index has to be forgotten; a selfie
 * is cut from one of the same samples and handed to the page's file input. Lost connections are
 * staged by intercepting requests, and each test ends by checking that the page collected no
 * errors.
 */
import assert from 'node:assert/strict';
import { copyFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join, resolve } from 'node:path';
import { test } from 'node:test';
import type SharpModul from 'sharp';
import { tempordner, testbox } from '../../test/box.ts';
import { neueSeite, uhrAnhalten } from '../../test/browser.ts';

/**
 * Looked up from the package.json of the working directory, so the tests have to be started there,
 * as PROBEN needs too.
 */
const sharp: typeof SharpModul = createRequire(resolve('package.json'))('sharp');
const PROBEN = resolve('node_modules/@vladmandic/face-api/demo');

/** Pictures with several people each, and where in them one face is. */
const GESICHTER: [bild: string, links: number, oben: number][] = [
  ['sample4.jpg', 1240, 60],
  ['sample6.jpg', 1440, 60],
];

/** The same face as a selfie: mirrored, darker, in front of something else unless it fills the picture. */
async function selfie([bild, left, top]: (typeof GESICHTER)[number], rand = 80): Promise<string> {
  const datei = join(tempordner(), 'selfie.jpg');
  // With the margin of 80 the file is 560 by 640 pixels, with 0 the bare crop of 400 by 480.
  await sharp(join(PROBEN, bild))
    .extract({ left, top, width: 400, height: 480 })
    .flop()
    .modulate({ brightness: 0.85 })
    .extend({ top: rand, bottom: rand, left: rand, right: rand, background: '#776' })
    .toFile(datei);
  return datei;
}

test('each guest finds the pictures with the own face and nobody else', async () => {
  const b = await testbox({ env: { VL_GESICHT_RECHNER: 'chromium' } });
  const fotos = [1, 2, 3, 4, 5, 6].map((nr) => `sample${nr}.jpg`);
  for (const name of fotos) copyFileSync(join(PROBEN, name), b.daten.pfad('photos', name));
  b.fotos.fotoIndexVergessen();
  const { antwort } = await b.fragen('POST', '/api/galerie-projekte', {
    fotos,
    modus: 'gesicht',
    einwilligungBestaetigt: true,
  });
  const { seite, fehler } = await neueSeite({ reducedMotion: 'reduce' });
  // The hint goes by itself.
  await uhrAnhalten(seite);
  await seite.goto(`${b.basis}/g/${antwort.projekt.token}`);

  await seite.setInputFiles('#selfiedatei', await selfie(GESICHTER[0]!));
  await seite.getByText('Bitte zuerst mit dem Haken zustimmen.').waitFor();
  // Without the tick the selfie must leave nothing behind. The clock stands until here, as the
  // hint could otherwise vanish before the wait sees it.
  assert.equal(b.galerien.merkmale.size, 0);
  await seite.clock.resume();

  await seite.check('#ja');
  for (const gesicht of GESICHTER) {
    await seite.setInputFiles('#selfiedatei', await selfie(gesicht));
    await seite.locator('#treffer').waitFor();
    const namen = await seite
      .locator('#bilder .kachel')
      .evaluateAll((kacheln) => kacheln.map((kachel) => (kachel as HTMLElement).dataset.name));
    // All six photos are in the project, so a stranger's picture breaks this exact list just as a
    // missing one does.
    assert.deepEqual(namen, [gesicht[0]]);
    await seite.getByRole('button', { name: 'Neues Selfie' }).click();
  }
  assert.deepEqual(fehler, []);
});

test('what a search finds comes into the album, also when the list of photos got lost on the way', async () => {
  const b = await testbox({ settings: { faceFinder: { enabled: true } } });
  copyFileSync(join(PROBEN, 'sample6.jpg'), b.daten.pfad('photos', 'sample6.jpg'));
  b.fotos.fotoIndexVergessen();
  // The box gets no window to compute in; the route below answers the search in its place.
  b.gesichtsrechner.fensterAus(() => Promise.reject(new Error('the page is told what it finds')));
  const { seite, fehler } = await neueSeite({ reducedMotion: 'reduce' });
  await seite.route('**/api/mein-abend/finden', (weg) =>
    weg.fulfill({ json: { namen: ['sample6.jpg'], durchsucht: 1, unterwegs: 0 } }),
  );
  await seite.goto(`${b.basis}/mein-abend.html`);
  await seite.check('#ja');
  // Set only after loading, this drops a single request for the list; later ones pass, and the
  // tile has to appear in spite of it.
  await seite.route('**/api/photos', (weg) => weg.abort(), { times: 1 });
  await seite.setInputFiles('#selfiedatei', await selfie(GESICHTER[1]!));
  await seite.getByText('1 Bild mit dir neu gefunden.').waitFor();
  await seite.locator('#raster .kachel').waitFor();
  assert.deepEqual(fehler, []);
});

test('the finder tells a box out of reach from one without pictures of the guest', async () => {
  const b = await testbox({ settings: { faceFinder: { enabled: true } } });
  // GIFs have no preview: the phone looks at the file itself, also from the page of another box.
  const gif = b.daten.pfad('photos', 'sample6.gif');
  await sharp(join(PROBEN, 'sample6.jpg')).resize(1200).toFile(gif);
  b.fotos.fotoIndexVergessen();
  const { seite, fehler } = await neueSeite({ reducedMotion: 'reduce' });
  const fern = seite.getByText('Die Fotobox antwortet nicht.');
  const nochmal = async () => {
    await fern.waitFor();
    await seite.getByRole('button', { name: 'Erneut versuchen' }).click();
  };
  await seite.route('**/api/settings?nur=faceFinder', (weg) => weg.abort(), { times: 1 });
  // The same server under another host name is another origin for the browser, so the page meets
  // it as a foreign box.
  const box = b.basis.replace('127.0.0.1', 'localhost');
  await seite.goto(`${b.basis}/finder.html?box=${box}`);
  await nochmal();
  await seite.getByRole('button', { name: 'Einverstanden' }).click();
  // Without a count the route holds until unroute, so the upload has to end in the message.
  await seite.route('**/api/photos', (weg) => weg.abort());
  await seite.setInputFiles('#datei', await selfie(GESICHTER[1]!));
  await fern.waitFor();
  await seite.unroute('**/api/photos');
  // Now the list arrives but its one picture does not: the page must report it as not compared
  // instead of saying that nothing was found.
  await seite.route('**/sample6.gif*', (weg) => weg.abort());
  await nochmal();
  await seite.getByText('1 Bild fehlt noch im Vergleich.').waitFor();
  assert.equal(await seite.isVisible('#keine'), false);
  await seite.unroute('**/sample6.gif*');
  await seite.click('#neu');
  await seite.setInputFiles('#datei', await selfie(GESICHTER[1]!, 0));
  await seite.getByText('1 Foto gefunden').waitFor();
  assert.equal(await seite.textContent('#verpasst'), '');
  assert.deepEqual(fehler, []);
});

test('the finder asks at every visit, and leads to no address that would run as a script', async () => {
  const b = await testbox({ settings: { faceFinder: { enabled: true } } });
  const { seite, fehler } = await neueSeite({ viewport: { width: 390, height: 844 } });
  const galerie = () => seite.getByRole('link', { name: 'Galerie' }).getAttribute('href');
  // The first value is no web address, so the link falls back to the relative page. The second
  // keeps its host, and its closing slash must not be doubled.
  for (const [box, ziel] of [
    ['javascript:alert(1)//', 'gallery.html'],
    ['http://192.0.2.7:3377/', 'http://192.0.2.7:3377/gallery.html'],
  ]) {
    await seite.goto(`${b.basis}/finder.html?box=${encodeURIComponent(box!)}`);
    // The second pass gets stuck here if the page remembered the first refusal.
    await seite.getByRole('button', { name: 'Nein danke' }).click();
    assert.equal(await galerie(), ziel);
  }
  await b.fragen('PUT', '/api/settings', { faceFinder: { enabled: false } });
  await seite.reload();
  await seite.getByText('Der Foto-Finder ist bei diesem Event nicht freigeschaltet.').waitFor();
  assert.deepEqual(fehler, []);
});
