/*
 * Walks one phone-sized browser context through a whole upload against a running test box: a file
 * that is no picture, a transparent SVG, then a large photo that is refused, stranded offline and
 * at last delivered by a second page. The steps build on each other, because the second page has
 * to find what the closed one left behind in their shared context. The outcome is checked in the
 * box's photo list, over HTTP and in the browser's storage. At the end the upload is switched off
 * and the page has to say so.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Route } from 'playwright-core';
import { masse, testbild } from '../../test/bilder.ts';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';

const HANDY = { viewport: { width: 390, height: 664 }, extraHTTPHeaders: VON_AUSSEN };

test("a guest's photo reaches the wall once, in the size of a picture", async () => {
  const b = await testbox();
  const { seite, fehler } = await neueSeite(HANDY);
  // The context outlives its page, so a page opened in it later sees the same storage.
  const netz = seite.context();
  const waehlen = (buffer: Buffer) =>
    seite.setInputFiles('#datei', { name: 'a.jpg', mimeType: 'image/jpeg', buffer });
  await seite.goto(`${b.basis}/join.html?lang=en`);
  await waehlen(Buffer.from('kein Bild'));
  await seite.waitForSelector('text=Oops: this browser does not know the format.');
  assert.equal(await seite.isVisible('#senden'), false);

  // A figure cut out of its photo stands on white; black would swallow dark lettering.
  const ausschnitt = '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>';
  const name = { name: 'a.svg', mimeType: 'image/svg+xml' };
  await seite.setInputFiles('#datei', { ...name, buffer: Buffer.from(ausschnitt) });
  const grund = await seite.locator('#flaeche img').evaluate(async (bild: HTMLImageElement) => {
    await bild.decode();
    const stift = document.createElement('canvas').getContext('2d')!;
    stift.drawImage(bild, 0, 0);
    return [...stift.getImageData(0, 0, 1, 1).data];
  });
  assert.deepEqual(grund, [255, 255, 255, 255]);

  // The file is 4000 by 3000 but has to be seen upright: 3000 by 4000, shrunk by 0.48, gives the
  // 1440 by 1920 expected at the end.
  const hochkant = await testbild('jpeg', { breite: 4000, hoehe: 3000, lage: 6 });
  await waehlen(hochkant);
  // The picture of the SVG may still be on the page, so only the new width proves that the photo
  // has taken its place.
  await seite.waitForFunction(() => document.images[0]?.naturalWidth === 1440);
  const { voll } = b.speicherplatz;
  b.speicherplatz.voll = async () => true;
  await seite.click('#senden');
  await seite.waitForSelector('text=Oops: The photo booth has no space left');
  const absage = await seite.$eval('#meldung', (zeile) => zeile.getBoundingClientRect().bottom);
  assert.ok(absage <= HANDY.viewport.height, 'the refusal is on the screen');
  b.speicherplatz.voll = voll;
  await netz.setOffline(true);
  await seite.click('#senden');
  await seite.waitForSelector('text=No connection right now');
  // The phone ends the page, and the guest scans the code once more.
  await seite.close();
  await netz.setOffline(false);
  const wieder = await netz.newPage();
  // However long the box takes, the photo is there, and no other one takes its place.
  const fragen = async (weg: Route) => {
    // Holds back the settings answer until the kept photo is shown and the file field is locked.
    // `attached` is enough, since the field need not be visible.
    await wieder.waitForSelector('#flaeche img + #datei:disabled', { state: 'attached' });
    await weg.continue();
  };
  await wieder.route('**/api/settings?nur=offer', fragen, { times: 1 });
  await wieder.goto(`${b.basis}/join.html`);
  await wieder.waitForSelector('text=Dein Bild hängt!');
  const [foto, ...andere] = b.fotos.listPhotos();
  assert.equal(andere.length, 0);
  const datei = await fetch(`${b.basis}${foto?.url}`);
  const { height, width } = await masse(Buffer.from(await datei.arrayBuffer()));
  assert.deepEqual([width, height], [1440, 1920]);
  const album = await wieder.evaluate(() => localStorage.getItem('vl-mein-abend') ?? '[]');
  assert.deepEqual(
    JSON.parse(album).map(({ n }: { n: string }) => n),
    [foto?.name],
  );
  await wieder.click('#nochmal');
  assert.equal(await wieder.locator('#flaeche img').count(), 0);

  // The page open now read its settings earlier, hence the reload after this change.
  await b.fragen('PUT', '/api/settings', { offer: { guestUpload: false } });
  await wieder.reload();
  await wieder.waitForSelector('text=Der Foto-Upload ist bei diesem Event nicht aktiv');
  assert.equal(await wieder.isVisible('#datei'), false);
  assert.deepEqual(fehler, []);
});
