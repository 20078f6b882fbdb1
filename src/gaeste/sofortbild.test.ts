/*
 * Drives the cam.html page of a test box in a real browser, from the choice of a photo to the
 * stored print. photo() builds a picture whose colours tell which part of it was kept, and
 * knipsen() hands it to the page's file input and moves the page's clock past the developing. The
 * clock therefore has to be installed before the page loads, or the page would start its timers on
 * the real one. Routes stand between page and box to lose, hold back or delay requests, and the
 * results are read from the page, its storage and the box. The last test leaves photos aside and
 * counts camera streams.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import sharp from 'sharp';
import { bis, schranke } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import { gesagt, neueSeite, ohneKamera } from '../../test/browser.ts';
import { FILTER } from './seite/sofortbild/filter.ts';

const HANDY = { viewport: { width: 390, height: 844 } };

/** A photo with a blue part on each side of its middle square, which the print takes. */
async function photo(): Promise<Buffer> {
  const [rand, mitte] = ['#0000ff', '#e07020'].map((background) => ({
    background,
    channels: 3 as const,
  }));
  // The orange square is 600 wide and starts at 200, so it covers x from 200 to 800 of the 1000
  // pixels and leaves 200 blue ones on either side.
  const innen = await sharp({ create: { width: 600, height: 600, ...mitte! } })
    .png()
    .toBuffer();
  return sharp({ create: { width: 1000, height: 600, ...rand! } })
    .composite([{ input: innen, left: 200, top: 0 }])
    .jpeg({ quality: 95 })
    .toBuffer();
}

/** Takes the photo through the phone's own camera, and lets it develop. */
async function knipsen(seite: Page): Promise<void> {
  const buffer = await photo();
  await seite.setInputFiles('#datei', { name: 'a.jpg', mimeType: 'image/jpeg', buffer });
  await seite.waitForSelector('#developStage:not([hidden])');
  // Developing runs on the page's own timers, so 9.5 seconds are skipped on the fake clock instead
  // of being waited for. The buttons in #taten show that the print is finished.
  await seite.clock.runFor(9500);
  await seite.waitForSelector('#taten:not([hidden])');
}

test('an instant picture reaches the wall once, whatever the network and the phone do', async () => {
  const b = await testbox({ settings: { eventName: 'Anna & Jonas' } });
  const { fehler, seite } = await neueSeite(HANDY);
  await ohneKamera(seite);
  await seite.clock.install();
  // Whose evening it is, a phone at the edge of the Wi-Fi learns a little later.
  await seite.route('**/api/settings?nur=anlass*', (weg) => weg.abort(), { times: 1 });
  await seite.goto(`${b.basis}/cam.html`);
  await seite.getByText('Tippen und Foto machen').waitFor();
  await seite.getByText('Anna & Jonas').waitFor();
  await knipsen(seite);
  // Single key strokes: a field that lost its focus or its content between two letters would fail
  // the next assertion.
  await seite.locator('#gruss').pressSequentially('Auf euch!');
  assert.equal(await seite.inputValue('#gruss'), 'Auf euch!');

  // The box takes it in, and the answer is lost with the network.
  await seite.route('**/api/photos?*', async (weg) => {
    // The request really reaches the box, and only then is the page told that it failed. The photo
    // is stored by now while the page has to believe that it is not.
    await weg.fetch();
    await weg.abort();
  });
  await seite.click('#anDieWand');
  await gesagt(seite, 'Gerade kein Netz');
  // The phone ends the page, and the guest opens it again.
  await seite.reload();
  // The route outlives the reload, so the reopened page may lose another answer before this line.
  // However often it sends, the box may keep just one photo.
  await seite.unroute('**/api/photos?*');
  await seite.getByText('Schau zur Wand – du bist ganz vorn.').waitFor();

  const { antwort: fotos } = await b.fragen('GET', '/api/photos');
  assert.equal(fotos.length, 1);
  // The device keeps its own list of the guest's pictures. It must hold one entry under the name
  // that the box gave, although the first answer with that name never arrived.
  const album = await seite.evaluate(() => localStorage.getItem('vl-mein-abend') ?? '');
  const namen = JSON.parse(album).map(({ n, v }: { n: string; v: string }) => [n, v]);
  assert.deepEqual(namen, [[fotos[0].name, 'hoch']]);

  const karte = sharp(Buffer.from(await (await fetch(b.basis + fotos[0].url)).arrayBuffer()));
  const { height, width } = await karte.metadata();
  assert.deepEqual([width, height], [1198, 1420]);
  // Reads one pixel as raw channel bytes, red first. The clone is needed because each call sets
  // its own cut on the picture.
  const pixel = async (left: number, top: number) => [
    ...(await karte.clone().extract({ left, top, width: 1, height: 1 }).raw().toBuffer()),
  ];
  // Near the left and the right edge of the print, red must be high: the orange middle has 224
  // there, the blue sides have 0. A print that took in more than the middle square would fail.
  for (const x of [70, 1128]) assert.ok((await pixel(x, 600))[0]! > 200, `the middle at ${x}`);
  // The page is not loaded again here, so the new name has to reach it while it is open.
  await b.fragen('PUT', '/api/settings', { eventName: 'Firma Krause' });
  await seite.getByText('Firma Krause').waitFor();
  assert.deepEqual(fehler, []);
});

test('a photo that is taken while the last one is still on its way comes after it', async () => {
  const b = await testbox();
  const { seite } = await neueSeite(HANDY);
  await seite.clock.install();
  const adresse = `${b.basis}/cam.html`;
  await seite.goto(adresse);
  await knipsen(seite);
  await seite.route('**/api/photos?*', (weg) => weg.abort());
  await seite.click('#anDieWand');
  await gesagt(seite, 'Gerade kein Netz');
  await seite.close();

  // A new page in the same browser context shares its storage with the closed one, and so finds
  // the print that was not sent.
  const wieder = await seite.context().newPage();
  const genommen = schranke();
  // Holds the upload of the first photo until the gate opens, which makes sure that the second one
  // is chosen while the first is still under way.
  await wieder.route('**/api/photos?*', async (weg) => {
    await genommen.offen;
    await weg.continue();
  });
  await wieder.goto(adresse);
  await wieder.waitForSelector('#developStage:not([hidden])');
  const zweites = { name: 'b.jpg', mimeType: 'image/jpeg', buffer: await photo() };
  await wieder.setInputFiles('#datei', zweites);
  genommen.oeffnen();
  await bis(() => b.fotos.listPhotos().length === 1);
  // Matches a print that is shown while its buttons are still hidden, so one that is just
  // developing. The match itself is invisible, hence the wait for attached instead of the default
  // visible.
  const neues = '#developStage:not([hidden]) #taten[hidden]';
  await wieder.waitForSelector(neues, { state: 'attached' });
  // Playwright's clock belongs to the browser context, so the one installed through the first page
  // also drives this one.
  await wieder.clock.runFor(9500);
  await wieder.click('#anDieWand');
  await bis(() => b.fotos.listPhotos().length === 2);
});

test('a guest pins the print to the field of the mosaic that is nearest to the finger', async () => {
  const ziel = await sharp({
    create: { width: 24, height: 12, channels: 3, background: '#e2475c' },
  })
    .png()
    .toBuffer();
  const mosaicTarget = `data:image/png;base64,${ziel.toString('base64')}`;
  const b = await testbox({
    settings: { mosaicMode: 'photomosaic', mosaicCols: 12, mosaicTarget },
  });
  // Field 17 is taken beforehand. With 12 columns, counted from 0, it is column 5 of row 1: 1 × 12
  // + 5.
  await b.fragen('POST', '/api/photos', {
    image: `data:image/jpeg;base64,${(await photo()).toString('base64')}`,
    platz: 17,
  });
  const { seite } = await neueSeite(HANDY);
  await seite.clock.install();
  await seite.goto(`${b.basis}/cam.html`);
  await knipsen(seite);
  await seite.click('#verzieren');
  await seite.click('#zierZurueck');
  const bewegt = await seite.$eval('#abzug', (abzug) => abzug.getAnimations().length);
  assert.equal(bewegt, 0, 'a finished print stays where it is');
  await seite.click('#anDieWand');
  await seite.waitForSelector('#lupe:not([hidden])');
  // A font that arrives late could still move the layout, and the positions measured below would
  // no longer fit.
  await seite.evaluate(() => document.fonts.ready);
  const karte = (await seite.locator('#mosaik').boundingBox())!;
  // The mosaic has 12 columns, so this is the width of one field; the fields are square, and it
  // serves for the height as well.
  const feld = karte.width / 12;
  // On field 17, which is taken, a little to the right.
  await seite.mouse.move(karte.x + 5.7 * feld, karte.y + 1.5 * feld);
  await seite.mouse.down();
  await seite.mouse.up();
  const lupe = (await seite.locator('#lupe').boundingBox())!;
  const knopf = (await seite.locator('#festmachen').boundingBox())!;
  // The finger is at 5.7 columns. The centre of field 18 at 6.5 is 0.8 away, that of field 16 at
  // 4.5 is 1.2, so 18 is the nearest neighbour, and this is its centre.
  const eigenes = karte.x + 6.5 * feld;
  assert.ok(lupe.x > eigenes || lupe.x + lupe.width < eigenes, 'the own field can be seen');
  assert.ok(lupe.y + lupe.height <= knopf.y, 'the button too');
  await seite.click('#festmachen');
  await seite.getByText('dein Feld leuchtet gleich auf').waitFor();
  const { antwort: fotos } = await b.fragen('GET', '/api/photos');
  assert.deepEqual(
    fotos.map(({ platz }: { platz: number }) => platz),
    [18, 17],
  );
});

test('filters change a saved picture as they change what the guest sees', async () => {
  const b = await testbox();
  const { seite } = await neueSeite(HANDY);
  await seite.clock.install();
  await seite.goto(`${b.basis}/cam.html`);
  // The first entry is left out; the others are chosen by their button's name.
  for (const [name] of FILTER.slice(1)) {
    await seite.getByRole('button', { name, exact: true }).click();
    const css = await seite.$eval('#live', ({ style }) => style.filter);
    // Paints the photo's orange through the filter that the live picture wears, which gives the
    // colour that the guest sees.
    const gemalt = await seite.evaluate((filter) => {
      const stift = document.createElement('canvas').getContext('2d')!;
      stift.filter = filter;
      stift.fillStyle = '#e07020';
      stift.fillRect(0, 0, 9, 9);
      return [...stift.getImageData(4, 4, 1, 1).data];
    }, css);
    await knipsen(seite);
    const gespeichert = await seite.$eval('#bild', async (bild) => {
      const stift = document.createElement('canvas').getContext('2d')!;
      await (bild as HTMLImageElement).decode();
      // The offset puts the picture's pixel 504, 504 under the canvas pixel 4, 4, well inside the
      // orange part.
      stift.drawImage(bild as HTMLImageElement, -500, -500);
      return [...stift.getImageData(4, 4, 1, 1).data];
    });
    // The largest difference of a single channel counts. A little is allowed, as the photo has
    // been through JPEG.
    const abstand = Math.max(...gemalt.map((wert, i) => Math.abs(wert - gespeichert[i]!)));
    assert.ok(abstand < 8, `${name}: ${gemalt} and ${gespeichert}`);
    await seite.click('#nochmal');
  }
});

test('a photo fills its print with its middle, also when it is quicker than the box', async () => {
  const b = await testbox();
  const { seite } = await neueSeite(HANDY);
  await seite.clock.install();
  await seite.route('**/api/settings?nur=anlass*', async (weg) => {
    // The box's answer waits until a file has been chosen, so the photo is there before the page
    // knows the settings.
    await seite.waitForFunction(
      () => document.querySelector<HTMLInputElement>('#datei')!.files!.length > 0,
    );
    await weg.continue();
  });
  await seite.goto(`${b.basis}/cam.html`);
  await knipsen(seite);
  const rand = await seite.locator('#bild').evaluate(async (bild: HTMLImageElement) => {
    await bild.decode();
    const stift = document.createElement('canvas').getContext('2d')!;
    // Shrunk to 100 by 100, the pixel at 4, 50 lies close to the left edge at half height. Orange
    // has much red and little blue there; a blue side would turn both around.
    stift.drawImage(bild, 0, 0, 100, 100);
    return [...stift.getImageData(4, 50, 1, 1).data];
  });
  assert.ok(rand[0]! > 200 && rand[2]! < 50, String(rand));
});

test('a guest who turns the camera twice at once still sees through it', async () => {
  const b = await testbox();
  const { seite } = await neueSeite(HANDY);
  await seite.addInitScript(() => {
    const { mediaDevices } = navigator;
    // The browser's method insists on its own object as receiver, so it is bound before it is
    // replaced.
    const leihen = mediaDevices.getUserMedia.bind(mediaDevices);
    const stroeme: MediaStream[] = [];
    Reflect.set(window, 'stroeme', stroeme);
    mediaDevices.getUserMedia = async (wunsch) => {
      const strom = await leihen(wunsch);
      stroeme.push(strom);
      return strom;
    };
  });
  await seite.goto(`${b.basis}/cam.html`);
  await seite.locator('#wechseln').evaluate(async (knopf: HTMLElement) => {
    while (knopf.hidden) await new Promise(requestAnimationFrame);
    // Both clicks fall into the same turn, so the second comes before any camera opened by the
    // first can be there.
    knopf.click();
    knopf.click();
  });
  await seite.waitForFunction(() => {
    const stroeme: MediaStream[] = Reflect.get(window, 'stroeme');
    const { hidden, srcObject } = document.querySelector<HTMLVideoElement>('#live')!;
    const laufende = stroeme.filter(({ active }) => active);
    // One stream from the start and one for each click make three. Just one may still run, and it
    // must be the one that the video shows; another would keep a camera busy unseen.
    return stroeme.length === 3 && !hidden && laufende.length === 1 && laufende[0] === srcObject;
  });
});
