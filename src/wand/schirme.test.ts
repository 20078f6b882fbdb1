/*
 * Opens the screens of a test box in a browser and checks what they show while photos, settings
 * and parties change behind them. Tests that depend on time open their page through schirm, whose
 * clock moves only by runFor until resume is called, so a wait of 40 seconds costs hardly any real
 * time. What a page shows is awaited, since news from the box arrives some time after the request
 * that caused it. Errors a page reports gather in fehler, which most tests compare with an empty
 * list as their last step.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { schranke } from '../../test/bis.ts';
import { type Testbox, testbox } from '../../test/box.ts';
import { neueSeite, uhrAnhalten } from '../../test/browser.ts';
import { mosaikRaster } from './gemeinsam/spalten.ts';
import type {} from './public/zweitbild.ts';

const image = alsDatenadresse(await testbild('jpeg', {}));
/**
 * Gives back the name the box chose for the photo; tests need it to delete the photo or to find
 * its picture on a screen.
 */
const fotografieren = async (b: Testbox): Promise<string> =>
  (await b.fragen('POST', '/api/photos', { image })).antwort.photo.name;

/** A screen whose time stands until the test lets it pass. */
async function schirm(b: Testbox, adresse: string, hoch = false) {
  const viewport = hoch ? { width: 480, height: 1400 } : { width: 1280, height: 720 };
  const { seite, fehler } = await neueSeite({ viewport });
  // The clock has to stand before the page loads, or timers set while loading would already run in
  // real time.
  await uhrAnhalten(seite);
  await seite.goto(b.basis + adresse);
  return { seite, fehler };
}

/**
 * Waits until the second screen reports the wanted values. Fields that soll leaves out may have
 * any value: { neu: true } waits for that one alone, however many photos there are.
 */
const stand = (seite: Page, soll: object) =>
  seite.waitForFunction((s) => {
    const ist = Object.entries(window.__zweitbild());
    return ist.every(([feld, wert]) => !(feld in s) || s[feld as keyof typeof s] === wert);
  }, soll);
/**
 * Compares the whole text, blanks included. An element that isn't there yet gives undefined, so
 * the wait goes on until it comes.
 */
const text = (seite: Page, wahl: string, soll: string) =>
  seite.waitForFunction(([w, t]) => document.querySelector(w!)?.textContent === t, [wahl, soll]);

test('the second screen follows its setting, and shows each new picture large for a while', async () => {
  // Not a const, because neustart below hands back another box that the later requests must go to.
  let b = await testbox({
    settings: { eventName: '', zweitmonitor: { aktiv: true, inhalt: 'wechsel' } },
  });
  const { seite, fehler } = await schirm(b, '/zweitbild');
  // The address fixes the content of this page, so it must stay with the latest picture when the
  // setting changes further down.
  const fest = await schirm(b, '/zweitbild.html?inhalt=letzte');
  await stand(seite, { inhalt: 'wechsel', leer: true });
  await stand(fest.seite, { inhalt: 'letzte' });
  assert.equal(await seite.textContent('h1'), 'Gleich geht’s los');

  // What the operator tries out before the party
  const probe = await fotografieren(b);
  await stand(seite, { neu: true });
  // Deleted while it is still shown large: the screen must drop it without any time passing, and
  // be empty again.
  await b.fragen('DELETE', `/api/photos/${probe}`);
  await stand(seite, { neu: false, leer: true });

  await fotografieren(b);
  await stand(seite, { neu: true, leer: false });
  // The second photo comes 4000 ms after the first. Another 4000 ms later the screen must still
  // show something new; after 2500 more, 6500 ms since the second photo, that must be over.
  await seite.clock.runFor(4000);
  await fotografieren(b);
  await stand(seite, { fotos: 2 });
  await seite.clock.runFor(4000);
  await stand(seite, { neu: true });
  await seite.clock.runFor(2500);
  await stand(seite, { neu: false, aktuell: 'letzte' });
  // Long enough for the change from one content to the next: from the latest picture to the
  // mosaic, then to the slideshow.
  await seite.clock.runFor(40_000);
  await stand(seite, { aktuell: 'mosaik' });
  await seite.clock.runFor(40_000);
  await stand(seite, { aktuell: 'diashow' });

  const zeile = 'bildschirme-abrufen.zusaetzlicher-bildschirm.auf-dem-zweiten-monitor';
  await b.fragen('PUT', '/api/einstellungen/spec', { werte: { [zeile]: 'Mosaik' } });
  await stand(seite, { inhalt: 'mosaik', aktuell: 'mosaik' });
  await fest.seite.clock.runFor(7000);
  await stand(fest.seite, { inhalt: 'letzte', aktuell: 'letzte' });

  // What is deleted while the screen has lost the box goes all the same.
  const drittes = await fotografieren(b);
  await stand(seite, { neu: true });
  await seite.clock.runFor(6500);
  await stand(seite, { neu: false });
  // The two photos from before and this third one; the trial photo was deleted at the start.
  assert.equal(await seite.locator('#mosaik > *').count(), 3);
  await seite.clock.resume();
  // The same port again, so that the open page finds the box under the address it already has.
  b = await b.neustart(b.umgebung.port);
  await b.fragen('DELETE', `/api/photos/${drittes}`);
  // Carries the page past its pause before it tries the box again. Only then can it learn of a
  // deletion it was not told of.
  await seite.clock.runFor(9000);
  await seite.waitForFunction(() => document.querySelectorAll('#mosaik > *').length === 2);
  assert.deepEqual([...fehler, ...fest.fehler], []);
});

test('a second screen that stays open lets go of the last party and wears the clothes of the next one', async () => {
  const b = await testbox();
  // The photos are taken one after the other, so bleibt is the older of the two.
  const [bleibt, geht] = [await fotografieren(b), await fotografieren(b)];
  for (const inhalt of ['letzte', 'mosaik', 'diashow']) {
    // Ends the party that the previous round started, so that the photos taken before it are on
    // the screen again.
    await b.fragen('POST', '/api/projekte/deaktivieren');
    const { seite, fehler } = await schirm(b, `/zweitbild.html?inhalt=${inhalt}`);
    const bilder = seite.locator('main img');
    // It is enough that the picture is in the page; waiting for a visible one could hang on a
    // picture that is there but not shown.
    await seite.waitForSelector(`#${inhalt} img`, { state: 'attached' });
    if (inhalt === 'mosaik') {
      // Holds on to the element itself from before the deletion. If the mosaic were built anew, an
      // equal picture would be there, but this one would no longer be connected.
      const kachel = await seite.$(`#mosaik img[src*="${bleibt}"]`);
      await b.fragen('DELETE', `/api/photos/${geht}`);
      await stand(seite, { fotos: 1 });
      assert.ok(await kachel?.evaluate((img) => img.isConnected), 'the others stay');
    }
    const feier = {
      name: inhalt,
      start: 'sofort',
      einstellungen: { anlass: 'hochzeit', optik: 'samt' },
    };
    await b.fragen('POST', '/api/projekte', feier);
    // The party just started has no photos, so the open page must let go of the old ones without
    // being loaded again.
    await stand(seite, { fotos: 0, leer: true });
    assert.equal(await bilder.count(), 0);
    await seite.waitForFunction(() => document.body.dataset.welt === 'hochzeit');
    assert.deepEqual(fehler, []);
  }
});

test('no screen invites guests to an upload that the operator has switched off', async () => {
  const b = await testbox();
  // All four pages stay open through the three changes below, so each must follow the setting
  // without a reload.
  const schirme = await Promise.all(
    ['/mosaic.html', '/slideshow.html', '/pillar.html', '/tv'].map(async (adresse) => {
      const { seite } = await neueSeite();
      await seite.goto(b.basis + adresse);
      return seite;
    }),
  );
  // The first true proves that the code shows at all, and the last that it comes back. For
  // Playwright, hidden also holds when the element is gone.
  for (const guestUpload of [true, false, true]) {
    await b.fragen('PUT', '/api/settings', { offer: { guestUpload } });
    const state = guestUpload ? 'visible' : 'hidden';
    await Promise.all(schirme.map((seite) => seite.waitForSelector('#qr', { state })));
  }
});

test('a name of one long word stays whole on every upright screen', async () => {
  const name = 'Veranstaltungstechnikverleih';
  const b = await testbox({ settings: { eventName: name, brandName: name, marke: { stufe: 2 } } });
  const viewport = { width: 1080, height: 1920 };
  for (const adresse of ['/tv', '/zweitbild', '/pillar.html', '/ads.html']) {
    const { seite } = await neueSeite({ viewport, reducedMotion: 'reduce' });
    await seite.goto(b.basis + adresse);
    // A range over the text yields one rectangle for each line it takes. A single one, within the
    // width of the window, means that the word is neither broken nor cut off. The name is handed
    // in because this function runs in the page and can't see the test's variables.
    await seite.waitForFunction((name) => {
      const titel = document.querySelector('h1')!;
      const worte = document.createRange();
      worte.selectNodeContents(titel);
      const [zeile, ...weitere] = worte.getClientRects();
      const ganz = zeile && zeile.left >= 0 && zeile.right <= innerWidth && weitere.length === 0;
      return titel.textContent === name && ganz;
    }, name);
  }
});

test('each picture has its turn on the second screen, also when new ones come in', async () => {
  const b = await testbox();
  const namen = [await fotografieren(b), await fotografieren(b), await fotografieren(b)];
  const { seite } = await schirm(b, '/zweitbild.html?inhalt=diashow');
  // Waits for the picture in the front layer; the one going out may still be in the page behind
  // it.
  const steht = (name: string) =>
    seite.waitForSelector(`#diashow .vorn img[src*="${name}"]`, { state: 'attached' });
  await steht(namen[2]!);
  await fotografieren(b);
  await stand(seite, { fotos: 4 });
  // The fourth photo must not upset the round: after the third picture comes the second, as it
  // would have without the new one.
  await seite.clock.runFor(7000);
  await steht(namen[1]!);
  await b.fragen('DELETE', `/api/photos/${namen[1]}`);
  // No time passes here, so the deletion alone must bring on the next picture.
  await steht(namen[0]!);
});

test('pictures become as large as the screen allows', () => {
  // Leaves an area of 1888 by 992 pixels. On it the expected numbers belong, in order, to 1, 2, 7
  // and 30 pictures: 7 give 4, and 30 give 6.
  const [breite, hoehe] = [1920 - 32, 1080 - 88];
  assert.deepEqual(
    [1, 2, 7, 30].map((zahl) => mosaikRaster(zahl, breite, hoehe)),
    [1, 2, 4, 6],
  );
});

test('the pillar keeps the four newest pictures, each of them once', async () => {
  let b = await testbox({
    settings: { brandName: 'Knips & Co', ticker: { enabled: true, text: 'Torte' } },
  });
  const namen = [await fotografieren(b), await fotografieren(b)];
  const { seite, fehler } = await schirm(b, '/pillar.html', true);
  // Takes the names oldest first and expects the cards newest first, four at most: a, b, c, d, e
  // must show as e, d, c, b. A card shown twice would break the comparison too. toReversed makes a
  // copy, so namen keeps its order.
  const karten = (soll: string[]) =>
    seite.waitForFunction(
      (s) =>
        [...document.querySelectorAll<HTMLElement>('.karte')].map((k) => k.dataset.name).join() ===
        s,
      soll.toReversed().slice(0, 4).join(),
    );
  await karten(namen);
  // A strip of the booth is a slim card, with nothing cut off and nothing left bare.
  const streifen = alsDatenadresse(await testbild('jpeg', { breite: 60, hoehe: 180 }));
  namen.push((await b.fragen('POST', '/api/photos', { image: streifen })).antwort.photo.name);
  await karten(namen);
  // The strip is 60 by 180, so its picture must stand three times as high as wide; the small
  // tolerance allows for rounded pixels.
  await seite.waitForFunction(() => {
    const { height, width } = getComputedStyle(document.querySelector('.karte img')!);
    return Math.abs(Number.parseFloat(height) / Number.parseFloat(width) - 3) < 0.01;
  });
  assert.equal(await seite.textContent('#titel'), 'Knips & Co');
  assert.equal(await seite.textContent('#laufband'), 'Torte ✦   Torte ✦   Torte ✦   ');
  for (let i = 0; i < 3; i++) namen.push(await fotografieren(b));
  await karten(namen);
  // pop takes the newest off the expected list as well. Of six photos the cards showed 6, 5, 4, 3;
  // now they must show 5, 4, 3, 2, so an older one has to return.
  await b.fragen('DELETE', `/api/photos/${namen.pop()}`);
  await karten(namen);

  // A list that was on its way when a photo came does not take it away.
  const [gefragt, erlaubt] = [schranke(), schranke()];
  // Fetches the real list first, reports that it is there, and then holds it back until the test
  // allows it. The list is thus certain to lack the photo taken in between.
  await seite.route('**/api/photos', async (anfrage) => {
    const response = await anfrage.fetch();
    gefragt.oeffnen();
    await erlaubt.offen;
    await anfrage.fulfill({ response });
  });
  await b.fragen('PUT', '/api/settings', { ticker: { text: 'Sekt' } });
  // Without this wait the photo could be taken before the list was read, and would then simply be
  // in it.
  await gefragt.offen;
  namen.push(await fotografieren(b));
  await karten(namen);
  erlaubt.oeffnen();
  await text(seite, '#laufband', 'Sekt ✦   Sekt ✦   Sekt ✦   ');
  await karten(namen);
  // After the restart the list has to come through unhindered again.
  await seite.unroute('**/api/photos');

  await seite.clock.resume();
  b = await b.neustart(b.umgebung.port);
  namen.push(await fotografieren(b));
  await seite.clock.runFor(9000);
  await karten(namen);
  const logoHell = alsDatenadresse(await testbild('png', { farbe: '#ffffff' }), 'image/png');
  await b.fragen('PUT', '/api/settings', { logo: image, marke: { logoHell } });
  await seite.waitForSelector(`#logo[src="${logoHell}"]:not([hidden])`);
  // isHidden answers at once without waiting, so it may only be asked after the logo has appeared.
  assert.ok(await seite.isHidden('#titel'));
  assert.deepEqual(fehler, []);
});

test('the slideshow goes round in the order of the evening', async () => {
  const b = await testbox();
  const { seite, fehler } = await schirm(b, '/slideshow.html');
  await seite.waitForSelector('#leer:not([hidden])');
  for (const zahl of ['1 Foto', '2 Fotos', '3 Fotos']) {
    await fotografieren(b);
    await text(seite, '#zaehler', zahl);
  }
  // The count of photos gives way to the place in the round, which starts again at the first after
  // the last.
  for (const zahl of ['2 / 3', '3 / 3', '1 / 3']) {
    await seite.clock.runFor(5500);
    await text(seite, '#zaehler', zahl);
  }
  // Going back from the first picture leads to the last.
  await seite.keyboard.press('ArrowLeft');
  await text(seite, '#zaehler', '3 / 3');
  await seite.keyboard.press('Space');
  // Longer than the 5500 ms that were enough for a change above, so a counter that stays put
  // proves the pause.
  await seite.clock.runFor(6000);
  await text(seite, '#zaehler', '3 / 3');
  await seite.clock.resume();
  // The box lists the newest first, which is the picture now showing as 3 / 3. With it gone, the
  // round goes on at the first of two.
  const [neuestes] = (await b.fragen('GET', '/api/photos')).antwort;
  await b.fragen('DELETE', `/api/photos/${neuestes.name}`);
  await text(seite, '#zaehler', '1 / 2');

  const einstellungen = { optik: 'nacht' };
  await b.fragen('POST', '/api/projekte', { name: 'Zugabe', start: 'sofort', einstellungen });
  await text(seite, '#zaehler', '0 Fotos');
  await seite.waitForSelector('[data-optik="nacht"]');
  await b.fragen('POST', '/api/projekte/deaktivieren');
  await seite.waitForSelector('#leer', { state: 'hidden' });
  assert.deepEqual(fehler, []);
});

test('a film that the screen can only play as sound leaves the last picture standing', async () => {
  const b = await testbox();
  await fotografieren(b);
  // A file with sound alone, sent below as video/webm. It comes from the built output, so the
  // build must have run before this test.
  const film = readFileSync('dist/public/ansagen/de/1.wav');
  const kopf = { 'Content-Type': 'video/webm' };
  await fetch(`${b.basis}/api/photos`, { method: 'POST', headers: kopf, body: film });
  const { seite, fehler } = await schirm(b, '/slideshow.html');
  await seite.waitForSelector('#bilder .vorn img');
  await seite.keyboard.press('ArrowRight');
  await text(seite, '#zaehler', '2 / 2');
  // The film is in the page but not brought to the front, where the picture stays.
  await seite.waitForSelector('#bilder > div:not(.vorn) > video', { state: 'attached' });
  assert.equal(await seite.locator('#bilder .vorn img').count(), 1);
  assert.deepEqual(fehler, []);
});

test('a box that found its Wi-Fi after its start is where the codes on its screens lead', async () => {
  const b = await testbox();
  const schirme: Awaited<ReturnType<typeof schirm>>[] = [];
  for (const adresse of ['/slideshow', '/tv']) {
    schirme.push(await schirm(b, adresse));
  }
  // An address counts as shown when a picture's source carries it in encoded form, as the code
  // pictures do. Every screen must have one.
  const codesZeigen = (basis: string) =>
    Promise.all(
      schirme.map(({ seite }) =>
        seite.waitForSelector(`img[src*="${encodeURIComponent(basis)}"]`, { state: 'attached' }),
      ),
    );
  await codesZeigen(b.adressen.baseUrl());
  // Swaps the address under the running box, with no message to the screens; they must find out by
  // themselves within the minute that passes next.
  b.adressen.baseUrl = () => 'http://192.168.7.7:3377';
  for (const { seite } of schirme) await seite.clock.runFor(60_000);
  await codesZeigen(b.adressen.baseUrl());
  assert.deepEqual(
    schirme.flatMap(({ fehler }) => fehler),
    [],
  );
});

test('the ad screen stops at once when the playlist is switched off', async () => {
  const slides = [
    { id: 'a', type: 'text', title: 'Sekt', duration: 3 },
    { id: 'b', type: 'text', title: 'Selters', duration: 3 },
  ];
  const b = await testbox({ settings: { playlist: { enabled: true, slides } } });
  const { seite, fehler } = await schirm(b, '/ads.html');
  await text(seite, '#folien', 'Sekt');
  await seite.clock.runFor(3000);
  await text(seite, '#folien', 'Selters');
  // The wait is set up before the request that triggers it, or a quick answer could be missed.
  const gelesen = seite.waitForResponse(/nur=playlist/);
  await b.fragen('PUT', '/api/settings', { eventName: 'Fest' });
  await (await gelesen).finished();
  // An unrelated setting was changed. Had the playlist begun anew, Sekt would be back.
  await text(seite, '#folien', 'Selters');
  await b.fragen('PUT', '/api/settings', { playlist: { enabled: false } });
  await seite.waitForSelector('text=Werbe-Playlist ist leer oder deaktiviert.');
  await text(seite, '#folien', '');
  assert.deepEqual(fehler, []);
});
