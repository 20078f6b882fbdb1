/*
 * Asks a test box over HTTP for the brand and the occasion's look, as phones, guest pages and the
 * account's editor do. The first test stores level 3 and gets other levels through the `Referer`
 * of a preview page, so the stored settings stay as they are. The others check the reduced logo,
 * and which look wins when box and event differ.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import sharp from 'sharp';
import { alsDatenadresse } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';
import { agsLesbar } from '../anlaesse/anlass-welt.ts';
import { finde } from '../anlaesse/gemeinsam/anlaesse.ts';
import { kontrast } from '../gemeinsam/farbe.ts';

const PIXEL =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

test('phones get the operator brand at the level that he chose', async () => {
  const logo = `data:image/png;base64,${PIXEL}`;
  const b = await testbox({ settings: { brandName: 'Müller Events', logo, marke: { stufe: 3 } } });
  // Redirects are not followed, so that their `Location` can be checked.
  const holen = (pfad: string, kopf = {}) =>
    fetch(b.basis + pfad, { headers: kopf, redirect: 'manual' });
  const symbol = await holen('/api/marke/symbol');
  assert.equal(symbol.headers.get('Content-Type'), 'image/png');
  assert.equal(Buffer.from(await symbol.arrayBuffer()).toString('base64'), PIXEL);
  const manifest = await (await holen('/manifest.webmanifest')).json();
  assert.doesNotMatch(JSON.stringify(manifest), /velmaris/i);
  assert.equal(manifest.icons[0].src, '/api/marke/symbol');

  const referer = { Referer: `${b.basis}/gallery.html?marke-vorschau=1` };
  // The box is set to level 3; the 1 comes from `marke-vorschau=1` in the address of the asking
  // page.
  assert.equal((await (await holen('/api/marke', referer)).json()).stufe, 1);
  assert.equal(
    (await holen('/api/marke/symbol', referer)).headers.get('Location'),
    '/icon-192.png',
  );
  assert.match(await (await holen('/manifest.webmanifest', referer)).text(), /velmaris/i);
  const stufe2 = { Referer: `${b.basis}/gallery.html?marke-vorschau=2` };
  const mitName = await (await holen('/manifest.webmanifest', stufe2)).json();
  assert.deepEqual([mitName.name, mitName.icons[0].src], ['Müller Events', '/favicon.svg']);

  const mail = await (await holen('/api/marke/mail-vorschau?art=unbekannt')).json();
  // An unknown kind still yields the confirmation mail. Its date moves with the day of the test,
  // hence the pattern.
  assert.match(mail.betreff, /^Zugesagt: deine Fotobox am \d+\.\d+\.\d{4}$/);
  const { antwort } = await b.fragen('POST', '/api/fern/auftrag', { art: 'aussehenLesen' });
  const aussehen = JSON.parse(antwort.text);
  assert.deepEqual([aussehen.wirksam, aussehen.hatLogo, aussehen.logo], [3, true, logo]);
});

test('phones get a small picture of a logo in print size, the booth the whole one', async () => {
  const rauschen = { type: 'gaussian', mean: 128, sigma: 30 } as const;
  // Noise hardly compresses, which makes the PNG large enough to need a smaller copy.
  const gross = await sharp({
    create: { width: 1500, height: 500, channels: 3, background: '#fff', noise: rauschen },
  })
    .ensureAlpha(0.5)
    .png()
    .toBuffer();
  const logo = alsDatenadresse(gross, 'image/png');
  const b = await testbox({ settings: { logo } });
  const holen = async (pfad: string) => (await b.fragen('GET', pfad)).antwort.logo as string;
  let klein = await holen('/api/marke?flaeche=web');
  // The first answers may still carry the whole logo, so this asks until another one comes.
  while (klein === logo) klein = await holen('/api/marke?flaeche=web');
  const { hasAlpha, height, width } = await sharp(
    Buffer.from(klein.split(',')[1]!, 'base64'),
  ).metadata();
  // 1500 by 500 times 0.44, with the transparency kept.
  assert.deepEqual([width, height, hasAlpha], [660, 220, true]);
  assert.equal(await holen('/api/marke?flaeche=box'), logo);
});

test('guest pages wear the occasion, unless another look was chosen', async () => {
  const anlass = finde('hochzeit')!;
  const b = await testbox({ settings: { anlass: 'hochzeit', optik: anlass.optik } });
  const welt = async () => (await b.fragen('GET', '/api/anlass-welt')).antwort;
  const antwort = await welt();
  assert.deepEqual([antwort.id, antwort.schrift], ['hochzeit', 'schreibschrift']);
  assert.equal(antwort.werte['--k-tinte'], '#14141A');
  assert.match(antwort.muster, /^url\("data:image\/svg\+xml,/);
  b.settings.optik = 'eigen';
  assert.deepEqual(await welt(), {});
  // The look of the running event goes before the box's own 'eigen', so the wedding is back.
  b.einstellungen.eventUebernehmen({ id: 'e', einstellungen: { optik: anlass.optik } });
  assert.equal((await welt()).id, 'hochzeit');

  for (const [grund, schrift, hell] of [
    ['#8A8A8A', '#FFFFFF', false],
    ['#777777', '#14141A', true],
  ] as const) {
    // 4.5 is the contrast that WCAG asks for normal text. Both pairs start below it, at about 3.5
    // and 4.1, so the ground has to be shifted.
    assert.ok(kontrast(agsLesbar(grund, schrift, hell), schrift) >= 4.5);
  }
  // What cannot be read as a colour comes back unchanged.
  assert.equal(agsLesbar('rot', '#FFFFFF', false), 'rot');
});
