/*
 * Plays a guest in a real browser, mostly on a phone, against a running test box. The helper fills
 * the box with photos of known times and makes the gallery; each test then opens its link, taps,
 * types or drags, and reads the result from the page. Several tests also collect the errors of the
 * page and expect none at the end. Headings, counters and file names checked here follow from the
 * photo times and the order of newest first, so changing the helper shifts them.
 */
import assert from 'node:assert/strict';
import { copyFileSync, readFileSync, utimesSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { testbild } from '../../test/bilder.ts';
import { type Testbox, testbox } from '../../test/box.ts';
import { neueSeite, seitenServer, uhrAnhalten } from '../../test/browser.ts';
import { schwacheTexte } from '../../test/kontrast.ts';
import { zipLesen } from '../../test/zip.ts';
import { GALERIEOPTIKEN } from './gemeinsam/galerieoptiken.ts';

const HANDY = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };

/** An evening's photos, one a minute from eight o'clock on. */
async function galerie(b: Testbox, zahl: number, felder = {}) {
  const vorlage = b.daten.pfad('photos', '0000.jpg');
  writeFileSync(vorlage, await testbild());
  // Four digits keep the order of names equal to the order of time: 0000.jpg is the oldest.
  const fotos = Array.from({ length: zahl }, (_, i) => `${String(i).padStart(4, '0')}.jpg`);
  // Has no time zone and so means local time. Divided by 1000 because utimesSync takes seconds.
  const beginn = new Date('2026-06-13T20:00:00').getTime() / 1000;
  for (const [i, name] of fotos.entries()) {
    const datei = b.daten.pfad('photos', name);
    // The first photo is the template itself and lies there already.
    if (i > 0) copyFileSync(vorlage, datei);
    utimesSync(datei, beginn + i * 60, beginn + i * 60);
  }
  b.fotos.fotoIndexVergessen();
  const angaben = { titel: 'Anna & Jonas', fotos, ...felder };
  return (await b.fragen('POST', '/api/galerie-projekte', angaben)).antwort.projekt;
}

test('a guest enters the code, marks favourites, pages through them and takes them home', async () => {
  const b = await testbox();
  const { token } = await galerie(b, 90, { zugangscode: 'FEST26' });
  // As a guest behind a tunnel: the box's own computer needs no code.
  const { fehler, seite } = await neueSeite({
    ...HANDY,
    reducedMotion: 'reduce',
    extraHTTPHeaders: { 'X-Forwarded-For': '203.0.113.7' },
  });
  await seite.goto(`${b.basis}/g/${token}`);
  await seite.waitForSelector('#tor:visible');
  // One box per character of FEST26, drawn from the length that the locked answer gives.
  assert.equal(await seite.locator('#kaestchen i').count(), 6);
  // A wrong code first, to show that the field can still be used after the message. Filling it is
  // enough; no button is pressed.
  await seite.fill('#code', 'fest27');
  await seite.waitForSelector('text=Der Code stimmt nicht.');
  // Hyphen, space and lower case are forgiven: this still reads as FEST26.
  await seite.fill('#code', 'fest-2 6');
  await seite.waitForSelector('.kachel');
  // The 90 photos run from 20:00 to 21:29. The 30 from 21:00 on count as night, the 60 before as
  // evening, and the newest come first.
  assert.deepEqual(await seite.locator('#marken button').allInnerTexts(), [
    'In der Nacht30',
    'Am Abend60',
  ]);

  // The second tile is 0088.jpg, as 0089.jpg is the newest. Paging on once leads to 0087.jpg, the
  // third.
  await seite.locator('.kachel').nth(1).click();
  await seite.click('#herz');
  await seite.keyboard.press('ArrowRight');
  assert.equal(await seite.innerText('#zaehler'), '3 / 90');
  await seite.click('#herz');
  await seite.keyboard.press('Escape');
  await seite.click('text=Favoriten (2)');
  assert.equal(await seite.textContent('#sammlungstitel'), 'Deine Favoriten');
  assert.equal(await seite.locator('.kachel').count(), 2);
  const zip = new URL((await seite.getAttribute('#zip', 'href')) ?? '', b.basis);
  // The link carries each favourite as name, dot and signature of 22 characters, parted by commas.
  assert.match(zip.searchParams.get('b') ?? '', /^0088\.jpg\.[\w-]{22},0087\.jpg\.[\w-]{22}$/);

  // Favourites have to outlast a reload, and so does having been let in, since no code is typed
  // again.
  await seite.reload();
  await seite.waitForSelector('text=Favoriten (2)');
  assert.deepEqual(fehler, []);
});

test('favourites come home whole, however many they are and whatever their names', async () => {
  const b = await testbox();
  const { fotos, id, token } = await galerie(b, 90);
  // A comma also parts the entries of the choice, and a percent sign also starts an escape, so
  // both names would break if they were not escaped.
  const eigene = ['Anna, Jonas.jpg', '100% Liebe.jpg'];
  for (const name of eigene) {
    copyFileSync(b.daten.pfad('photos', fotos[0]), b.daten.pfad('photos', name));
  }
  b.fotos.fotoIndexVergessen();
  // The archive follows the order of the gallery. The two own names stand first here, so that the
  // result can be compared with the choice as it is.
  const alle = [...eigene, ...fotos];
  await b.fragen('PATCH', `/api/galerie-projekte/${id}`, { fotos: alle });
  const { seite } = await neueSeite({ ...HANDY, reducedMotion: 'reduce' });
  await seite.goto(`${b.basis}/g/${token}`);
  const ueberschriften = seite.locator('.abschnitt span');
  await ueberschriften.first().waitFor();
  // A heading wider than its box is cut off on screen. Such a one is filtered out here, so it
  // would be missing from the list and fail the test.
  assert.deepEqual(
    await ueberschriften.evaluateAll((zeilen) =>
      zeilen.filter((z) => z.scrollWidth <= z.clientWidth).map((z) => z.textContent),
    ),
    ['Samstag · In der Nacht', 'Samstag · Am Abend'],
  );
  // First 2 names, then all 92. At some 32 characters per entry, the long choice comes to roughly
  // 2,900 characters.
  for (const wahl of [eigene, alle]) {
    // The page reads its favourites from this store as it loads, so they are written first and the
    // page is reloaded after.
    await seite.evaluate(([ablage, namen]) => localStorage.setItem(ablage, namen), [
      `vl-fav-${token}`,
      JSON.stringify(wahl),
    ] as const);
    await seite.reload();
    await seite.click(`text=Favoriten (${wahl.length})`);
    // The waiting starts before the click, or a quick download could be missed.
    const [archiv] = await Promise.all([
      seite.waitForEvent('download'),
      seite.click('text=Favoriten laden'),
    ]);
    assert.deepEqual([...zipLesen(readFileSync(await archiv.path())).keys()], wahl);
  }
});

test("in a frame of the couple's web site, the right code leads to a window of its own", async () => {
  const b = await testbox();
  const { token } = await galerie(b, 2, { zugangscode: 'FEST26' });
  // A second server plays the couple's site and shows the gallery in a frame.
  const paar = await seitenServer((app) => {
    app.get('/paar', (_, antwort) => {
      antwort.send(`<!doctype html><iframe src="${b.basis}/g/${token}"></iframe>`);
    });
  });
  const { seite } = await neueSeite({
    reducedMotion: 'reduce',
    extraHTTPHeaders: { 'X-Forwarded-For': '203.0.113.7' },
  });
  // Another name is another web site.
  await seite.goto(`${paar.replace('127.0.0.1', 'localhost')}/paar`);
  const rahmen = seite.frameLocator('iframe');
  // Inside a frame of another site, the browser does not send back a SameSite=Lax cookie. The
  // right code alone therefore cannot open the gallery here, and the page offers a link to a
  // window of its own.
  await rahmen.locator('#code').fill('FEST26');
  const weg = rahmen.getByRole('link', { name: 'Galerie im eigenen Fenster öffnen' });
  assert.equal(await weg.getAttribute('href'), `/g/${token}`);
});

test('however far a guest scrolls, only the pictures near the screen exist', async () => {
  const b = await testbox();
  const { token } = await galerie(b, 600);
  const { fehler, seite } = await neueSeite({ ...HANDY, reducedMotion: 'reduce' });
  await seite.goto(`${b.basis}/g/${token}`);
  await seite.waitForSelector('.kachel');
  const letzte = () => seite.locator('.kachel').last().getAttribute('aria-label');
  for (const anteil of [0, 0.5, 1]) {
    await seite.evaluate((a) => scrollTo(0, a * document.body.scrollHeight), anteil);
    // Tiles are drawn after the scrolling, so this waits until one is within the screen. At the
    // very top, the title may fill the screen, so no tile is asked for there.
    await seite.waitForFunction(() => {
      const da = [...document.querySelectorAll('.kachel')].map((k) => k.getBoundingClientRect());
      return da.some(({ bottom, top }) => bottom > 0 && top < innerHeight) || scrollY === 0;
    });
    // Holds at the top, in the middle and at the end: fewer than 60 of the 600 tiles exist at a
    // time.
    assert.ok((await seite.locator('.kachel').count()) < 60);
  }
  // At the bottom, the last tile present is the last picture, so the tiles did move along with the
  // scrolling.
  assert.equal(await letzte(), 'Bild 600 von 600 groß ansehen');
  assert.deepEqual(fehler, []);
});

test('a finger pages, closes and marks; the slideshow goes on by itself', async () => {
  const b = await testbox();
  const { token } = await galerie(b, 3);
  const { fehler, seite } = await neueSeite({ viewport: HANDY.viewport, reducedMotion: 'reduce' });
  // Has to come before the page loads, so that its timers run on the held clock from the start.
  await uhrAnhalten(seite);
  await seite.goto(`${b.basis}/g/${token}`);
  await seite.locator('.kachel').first().click();
  const stand = () => seite.innerText('#zaehler');
  // Drags from the middle of the 390 pixel wide screen. The move goes in four steps, so that the
  // page sees a path and not a single jump.
  const ziehen = async (x: number, y: number) => {
    await seite.mouse.move(195, 400);
    await seite.mouse.down();
    await seite.mouse.move(195 + x, 400 + y, { steps: 4 });
    // Slowly, so that the way alone decides
    await seite.clock.runFor(1000);
    await seite.mouse.up();
  };
  // 117 pixels to the left are enough for the next picture, whereas the 58 to the right below let
  // it slip back.
  await ziehen(-0.3 * 390, 0);
  assert.equal(await stand(), '2 / 3');
  await ziehen(0.15 * 390, 0);
  assert.equal(await stand(), '2 / 3');
  await ziehen(-0.3 * 390, 0);
  await ziehen(-0.3 * 390, 0);
  // From 2 to 3 and on to 1: after the last picture comes the first.
  assert.equal(await stand(), '1 / 3');
  await seite.mouse.dblclick(195, 400);
  assert.equal(await seite.getAttribute('#herz', 'aria-pressed'), 'true');
  // 100 pixels down leave the picture open and 120 close it, so the limit lies between them.
  await ziehen(0, 100);
  assert.ok(await seite.locator('#gross').isVisible());
  await ziehen(0, 120);
  assert.ok(await seite.locator('#gross').isHidden());

  await seite.click('#diashow');
  // One change of picture fits into 4.6 seconds.
  await seite.clock.runFor(4600);
  assert.equal(await stand(), '2 / 3');
  // A tap stops the slideshow: 9 more seconds would otherwise have brought further pictures.
  await seite.mouse.click(195, 400);
  await seite.clock.runFor(9000);
  assert.equal(await stand(), '2 / 3');
  assert.deepEqual(fehler, []);
});

test('texts stand out from every look', async () => {
  const b = await testbox();
  // The ampersand between two names is an ornament.
  const felder = { kopf: { art: 'schlicht' }, titel: 'Silvester', untertitel: 'Danke' };
  const { token } = await galerie(b, 9, felder);
  const { seite } = await neueSeite({ reducedMotion: 'reduce' });
  await seite.goto(`${b.basis}/g/${token}?vorschau=1`);
  await seite.waitForSelector('.kachel');
  // All looks are tried on one page by message, without reloading it. The name of the look goes
  // with the assertion, to tell which one failed.
  for (const optik of Object.keys(GALERIEOPTIKEN)) {
    await seite.evaluate((name) => {
      const data = { typ: 'vl-galerie-vorschau', optik: name };
      // An event made by hand can carry the page's own origin. Its listeners have run by the time
      // dispatchEvent returns.
      dispatchEvent(new MessageEvent('message', { data, origin: location.origin }));
    }, optik);
    assert.deepEqual(await schwacheTexte(seite), [], optik);
  }
});

test('the editor restyles its preview; other pages cannot, and guests learn why a link is dead', async () => {
  const b = await testbox();
  const { id, token } = await galerie(b, 3, {
    ...{ modus: 'gesicht', einwilligungBestaetigt: true },
  });
  const { fehler, seite } = await neueSeite({ reducedMotion: 'reduce' });
  await seite.goto(`${b.basis}/g/${token}?vorschau=1`);
  await seite.waitForSelector('text=Vorschau · Gäste sehen zuerst die Selfie-Suche');
  const optik = () => seite.evaluate(() => document.documentElement.dataset.optik);
  // Both messages are alike but for their type, so the type alone decides whether the page takes
  // them.
  const senden = (typ: string) =>
    seite.evaluate((t) => {
      const daten = { typ: t, optik: 'samt', titel: '', stil: { form: 'bogen', motiv: 'zweig' } };
      dispatchEvent(new MessageEvent('message', { data: daten, origin: location.origin }));
    }, typ);
  await senden('anderes');
  assert.equal(await optik(), 'konfetti');
  await senden('vl-galerie-vorschau');
  // An empty title shows the standard one, the same that a new gallery gets.
  assert.deepEqual([await optik(), await seite.innerText('h1')], ['samt', 'Unsere Bilder']);
  assert.equal(await seite.locator('#motiv path').count(), 13);

  await seite.goto(`${b.basis}/g/${token}`);
  // Waits for the page to be ready; without that, finding no tiles would prove nothing.
  await seite.waitForSelector('html.da');
  assert.equal(await seite.locator('.kachel').count(), 0);
  await b.fragen('PATCH', `/api/galerie-projekte/${id}`, { aktiv: false });
  await seite.reload();
  await seite.waitForSelector('text=Diese Galerie ist nicht mehr freigegeben.');
  // The page itself is served for an unknown link too, and the reason comes with the data request.
  await seite.goto(`${b.basis}/g/falsch`);
  await seite.waitForSelector('text=Diesen Link gibt es nicht (mehr).');
  await b.fragen('PATCH', `/api/galerie-projekte/${id}`, { aktiv: true });
  // A single star does not reach past a slash, so only the data request fails, not the pictures
  // below it.
  await seite.route('**/api/g/*', (weg) => weg.fulfill({ status: 500, json: { error: 'x' } }));
  await seite.goto(`${b.basis}/g/${token}`);
  await seite.waitForSelector('text=Die Galerie ist gerade nicht erreichbar.');
  // Back in the Wi-Fi, the page opens by itself.
  await seite.unroute('**/api/g/*');
  await seite.waitForSelector('text=Die Galerie ist gerade nicht erreichbar.', { state: 'hidden' });
  assert.deepEqual(fehler, []);
});

test('a story is drawn from up to three pictures, in the look of the page', async () => {
  const b = await testbox();
  const { token } = await galerie(b, 4, { optik: 'salbei', stil: { motiv: 'zweig' } });
  const { seite } = await neueSeite({ ...HANDY, reducedMotion: 'reduce' });
  await seite.goto(`${b.basis}/g/${token}`);
  await seite.locator('.kachel').first().click();
  await seite.click('#bildstory');
  const bild = seite.locator('#storybild img');
  await bild.waitFor();
  const masse = await bild.evaluate(async (img: HTMLImageElement) => {
    // The size can be relied on only once the picture is decoded.
    await img.decode();
    return [img.naturalWidth, img.naturalHeight];
  });
  assert.deepEqual(masse, [1080, 1920]);
  // Made from the title "Anna & Jonas": lower case, with a hyphen in place of the ampersand and
  // its spaces.
  assert.equal(await seite.getAttribute('#storyspeichern', 'download'), 'anna-jonas-story.jpg');
  // The sheet alone closes; the picture behind it stays open.
  await seite.keyboard.press('Escape');
  assert.ok(await seite.locator('#gross').isVisible());
  // On a small phone, it leaves nothing beside it to tap.
  await seite.setViewportSize({ width: 320, height: 460 });
  await seite.click('#bildstory');
  // The click needs the button to be in view and uncovered, so it fails if the sheet pushes its
  // own way out off the small screen.
  await seite.click('#storyzu');
  await seite.locator('#story').waitFor({ state: 'hidden' });
});
