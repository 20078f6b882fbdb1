/*
 * Cuts the network under real pages of a test box and checks that whatever they missed comes back
 * by itself. The retry delays run on the page's clock, so each test moves it on one second at a
 * time until its condition holds. HEAD requests are the page asking whether something is back, all
 * others are real loads, and several routes treat the two differently.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite, uhrAnhalten } from '../../test/browser.ts';

/**
 * `/api/version` is in here because the page asks there before it retries a picture: while it is
 * blocked, no retry goes out.
 */
const BILD = /\/photos(-klein)?\/|\/api\/(qr|g\/[^/]+\/bild)|\/api\/version/;

test('pictures and codes that a page missed in a dead spot come by themselves, on every page', async () => {
  const b = await testbox();
  const image = alsDatenadresse(await testbild());
  const { name } = (await b.fragen('POST', '/api/photos', { image })).antwort.photo;
  const galerie = { titel: 'Anna & Jonas', fotos: [name] };
  const { token } = (await b.fragen('POST', '/api/galerie-projekte', galerie)).antwort.projekt;
  const { code, id } = (
    await b.fragen('POST', '/api/einwegkameras', { name: 'Anna', enthuellung: 'sofort' })
  ).antwort.set;
  const { gast } = (await b.fragen('POST', `/api/einwegkamera/${code}/gast`)).antwort;
  await fetch(`${b.basis}/api/einwegkamera/${code}/foto?gast=${gast}&id=a`, {
    method: 'POST',
    headers: { 'Content-Type': 'image/jpeg' },
    body: new Uint8Array(await testbild()),
  });
  await b.fragen('POST', `/api/einwegkameras/${id}/entwickeln`);

  const { fehler, seite } = await neueSeite({ viewport: { width: 390, height: 664 } });
  await uhrAnhalten(seite);
  // `localStorage` belongs to an origin, so the browser must be at the box's address before the
  // guest can be stored for the pages below.
  await seite.goto(`${b.basis}/api/version`);
  await seite.evaluate(
    ([schluessel, gast]) => localStorage.setItem(schluessel!, gast),
    [`vl-ewk-${code}`, gast],
  );
  const wo = {
    '/gallery.html': '#raster img',
    '/kunden-galerie.html': '#raster img',
    [`/kunden-galerie.html#${name}`]: '#buehne img',
    [`/g/${token}`]: '.kachel img',
    [`/share.html?p=${name}`]: '#foto',
    // Opened from the code, the photo is in the album now.
    '/mein-abend.html': '#raster img',
    [`/einwegkamera.html?code=${code}`]: '#streifen img',
    '/station.html': '#raster img',
    '/pillar.html': '.karte img, #qr img',
    '/zweitbild.html': '#mosaik img',
    '/mosaic.html': '.kachel img, #qr img',
  };
  for (const [pfad, bilder] of Object.entries(wo)) {
    // An `img` that failed is `complete` too, with a natural width of 0; so is one without an
    // address, which therefore doesn't count. An empty list would satisfy `every`, hence the check
    // of the length.
    const alle = (da: boolean) =>
      seite
        .locator(bilder)
        .evaluateAll(
          (bilder, da) =>
            bilder.length > 0 &&
            (bilder as HTMLImageElement[]).every(
              (bild) => bild.complete && bild.src && bild.naturalWidth > 0 === da,
            ),
          da,
        );
    await seite.route(BILD, (anfrage) => anfrage.abort());
    // Two of the addresses differ only in what follows `#`; without a blank page between them, the
    // second would not load anew.
    await seite.goto('about:blank');
    await seite.goto(b.basis + pfad);
    // The block may go only when every picture has failed, or a first load that was merely late
    // would pass for a retry.
    await bis(() => alle(false));
    await seite.unroute(BILD);
    await bis(async () => {
      await seite.clock.runFor(1000);
      return alle(true);
    });
    await seite.locator(bilder).first().waitFor();
  }
  assert.deepEqual(fehler, []);
});

test('a page without one of its parts asks less and less often, and takes no words away when it is back', async () => {
  const b = await testbox();
  const { seite } = await neueSeite();
  await uhrAnhalten(seite);
  let anfaenge = 0;
  let fragen = 0;
  let da = false;
  // The pattern has no anchor, so it catches the script under an `/erneut/1/` address as well.
  await seite.route(/\/guestbook\.js/, (anfrage) => {
    if (anfrage.request().method() === 'HEAD') fragen++;
    else anfaenge++;
    return da ? anfrage.continue() : anfrage.abort();
  });
  await seite.goto(`${b.basis}/guestbook.html`);
  const sekunden = async (stimmt: () => boolean) => {
    let vergangen = 0;
    await bis(async () => {
      await seite.clock.runFor(1000);
      vergangen++;
      return stimmt();
    });
    return vergangen;
  };
  // The pauses double: 2, 4, 8, then 16 seconds. The first question comes after about 2 steps, the
  // fourth about 16 after the third, well over twice as many.
  const erste = await sekunden(() => fragen > 0);
  await sekunden(() => fragen > 2);
  assert.ok((await sekunden(() => fragen > 3)) > 2 * erste);

  // Typing marks the page as begun, so the script is replaced without a reload and the words stay
  // in the field for the second press.
  await seite.fill('#message', 'Alles Liebe');
  await seite.click('#senden');
  da = true;
  await sekunden(() => anfaenge > 1);
  await seite.waitForSelector('#leer:visible');
  await seite.click('#senden');
  await seite.getByText('Alles Liebe').waitFor();
});

/** As in browsers that never ask again for a module which they missed: each fails for good at its address. */
const nieWieder = (seite: Page, module: RegExp) =>
  seite.route(
    ({ pathname }) => module.test(pathname),
    (weg) => (weg.request().method() === 'HEAD' ? weg.continue() : weg.abort()),
  );

test('in a browser that asks for no part twice, a page begins with the photo that was chosen meanwhile', async () => {
  const b = await testbox();
  const { fehler, seite } = await neueSeite();
  await uhrAnhalten(seite);
  // Matched from the start of the path, `/teile/` stays blocked while `/erneut/1/teile/` gets
  // through: only a new address helps.
  await nieWieder(seite, /^\/teile\//);
  await seite.goto(`${b.basis}/join.html`);
  await seite.setInputFiles('#datei', {
    name: 'a.jpg',
    mimeType: 'image/jpeg',
    buffer: await testbild(),
  });
  await bis(async () => {
    await seite.clock.runFor(1000);
    return seite.isVisible('#senden');
  });
  assert.deepEqual(fehler, []);
});

test('what a page does not wait for comes without a new beginning, and so does all else once somebody is busy there', async () => {
  const b = await testbox({ settings: { gruss: { an: true } } });
  for (const [fehlt, da, beruehren] of [
    ['/vl/marke.js', () => 'VlMarke' in window, false],
    ['/optik.js', () => 'VelmarisOptik' in window, true],
  ] as const) {
    const { seite } = await neueSeite();
    await uhrAnhalten(seite);
    let anfaenge = 0;
    seite.on('domcontentloaded', () => anfaenge++);
    // Only the first load fails; the question and the second load, whose address may match as
    // well, pass.
    await seite.route(`**${fehlt}`, (weg) => weg.abort(), { times: 1 });
    await seite.goto(`${b.basis}/gruss.html`);
    if (beruehren) await seite.click('[data-art="stimme"]');
    await bis(async () => {
      await seite.clock.runFor(1000);
      return seite.evaluate(da);
    });
    assert.equal(anfaenge, 1, fehlt);
  }
});

test('a page that misses the same part twice still begins', async () => {
  const b = await testbox();
  const { seite } = await neueSeite();
  await uhrAnhalten(seite);
  let anfaenge = 0;
  // HEAD requests never reach the counter. Load 1 fails and brings a reload, load 2 fails in the
  // reloaded page, which then replaces the script instead: load 3 passes.
  await seite.route('**/gallery.js', (anfrage) =>
    anfrage.request().method() === 'HEAD' || ++anfaenge > 2 ? anfrage.continue() : anfrage.abort(),
  );
  await seite.goto(`${b.basis}/gallery.html`);
  await bis(async () => {
    // A reload in the middle of a step can make it fail; the next round simply goes on.
    await seite.clock.runFor(1000).catch(() => {});
    return seite.locator('#leer').isVisible();
  });
  assert.equal(anfaenge, 3);
});
