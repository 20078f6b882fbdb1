import assert from 'node:assert/strict';
import { test } from 'node:test';
import { alsDatenadresse, testbild } from './bilder.ts';
import { bis } from './bis.ts';
import { testbox } from './box.ts';
import { neueSeite } from './browser.ts';

const SEITEN = [
  '/cam.html',
  '/finder.html',
  '/gallery.html',
  '/gruss.html',
  '/guestbook.html',
  '/join.html',
  '/mein-abend.html',
  '/meine-buchung.html',
  '/mosaic.html',
  '/slideshow.html',
  '/voicebook.html',
];

/** Takes away what the browsers of 2021 lack. */
function altern(): void {
  const fehlt: [object, string[]][] = [
    [AbortSignal, ['any', 'timeout']],
    [Array.prototype, ['findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'with']],
    [CanvasRenderingContext2D.prototype, ['createConicGradient', 'filter', 'roundRect']],
    [Element.prototype, ['checkVisibility']],
    [Object, ['groupBy']],
    [Promise, ['try', 'withResolvers']],
    [URL, ['canParse', 'parse']],
    [window, ['CompressionStream', 'OffscreenCanvas', 'requestIdleCallback']],
  ];
  for (const [wo, namen] of fehlt) for (const name of namen) Reflect.deleteProperty(wo, name);
}

const HANDY = { viewport: { width: 390, height: 664 }, isMobile: true, hasTouch: true };

/** A phone of today, and one that stayed with the year 2021: neither its scripts nor its sheets are the same. */
async function handy(alt: boolean) {
  const offen = await neueSeite({ ...HANDY, serviceWorkers: 'block' });
  if (!alt) return offen;
  await offen.seite.addInitScript(altern);
  await offen.seite.route(/\.(css|js)(\?|$)/, async (weg) => {
    const antwort = await weg.fetch();
    const text = await antwort.text();
    // One of these ends the whole script.
    if (/\(\?<[=!]/.test(text)) offen.fehler.push(`Look-behind in ${weg.request().url()}`);
    await weg.fulfill({ response: antwort, body: text.replaceAll('color-mix(', 'unbekannt(') });
  });
  return offen;
}

test('phones that stayed with the year 2021 read the same on every page for guests', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false, gruss: { an: true } } });
  const image = alsDatenadresse(await testbild());
  const { photo } = (await b.fragen('POST', '/api/photos', { image })).antwort;
  const { projekt } = (await b.fragen('POST', '/api/galerie-projekte', { fotos: [photo.name] }))
    .antwort;
  const { set } = (await b.fragen('POST', '/api/einwegkameras', { name: 'Anna' })).antwort;
  const [heute, alt] = [await handy(false), await handy(true)];
  for (const pfad of [
    ...SEITEN,
    `/share.html?p=${photo.name}`,
    `/g/${projekt.token}`,
    `/einwegkamera.html?code=${set.code}`,
  ]) {
    const seiten = [heute.seite, alt.seite];
    await Promise.all(
      seiten.map((seite) => seite.goto(b.basis + pfad, { waitUntil: 'networkidle' })),
    );
    const texte = () => Promise.all(seiten.map((seite) => seite.innerText('body')));
    // One may have its camera a little later than the other.
    let [neuer, aelterer] = await texte();
    await bis(async () => {
      [neuer, aelterer] = await texte();
      return aelterer === neuer;
    }).catch(() => {});
    assert.equal(aelterer, neuer, pfad);
  }
  assert.deepEqual(alt.fehler, []);
});

test('lines and grounds of a gallery have a colour where none can be mixed', async () => {
  const b = await testbox();
  const { projekt } = (await b.fragen('POST', '/api/galerie-projekte', { zugangscode: 'FEST26' }))
    .antwort;
  const { seite } = await handy(true);
  await seite.setExtraHTTPHeaders({ 'X-Forwarded-For': '203.0.113.7' });
  await seite.goto(`${b.basis}/g/${projekt.token}`);
  const feld = seite.locator('#kaestchen i').last();
  await feld.waitFor();
  assert.equal(await feld.evaluate((e) => getComputedStyle(e).borderTopWidth), '2px');
});
