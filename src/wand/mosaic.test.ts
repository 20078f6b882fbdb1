/*
 * Opens the photo wall in a real browser against a running box and checks what guests see while
 * photos arrive, are deleted or the box restarts. Uploads and deletions go through the box's own
 * API, and the page is then watched until it shows the result. Most tests take hold of the page's
 * clock, so that display times can be stepped through instead of waited for. The plain grid comes
 * first, then the mosaic that forms a motif, then the menu and the planner. Each test ends by
 * expecting that the page reported no errors.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Route } from 'playwright-core';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { bis, schranke } from '../../test/bis.ts';
import { type Testbox, testbox } from '../../test/box.ts';
import { neueSeite, uhrAnhalten } from '../../test/browser.ts';
import type {} from './seite/mosaik/mosaik.ts';

const BEAMER = { viewport: { width: 1280, height: 720 } };
/**
 * The last one is a light grey on purpose: it can be told from the pure white of the motif by the
 * rounding further down.
 */
const FARBEN = ['#c03050', '#3050c0', '#30c050', '#c0c030', '#f0f0f0'];
/** The third, as its pixels are rounded below. */
const GRUEN = '#3c5';
/**
 * Stands for the photo in `#f0f0f0`, not for white: 240 / 16 is 15, which is `f`, while 255 / 16
 * rounds to 16 and gives `10`. An empty field of the white motif is thus not mistaken for this
 * photo.
 */
const HELL = '#fff';
const bilder = await Promise.all(FARBEN.map((farbe) => testbild('jpeg', { farbe })));

/**
 * `n` picks the colour and wraps around after the fifth; `platz` asks for a certain field. The
 * name it answers is what a later deletion needs.
 */
const hochladen = async (b: Testbox, n: number, platz?: number): Promise<string> => {
  const image = alsDatenadresse(bilder[n % bilder.length]!);
  return (await b.fragen('POST', '/api/photos', { image, platz })).antwort.photo.name;
};

test('a new photo is shown to everybody, then joins the others; a restart of the box loses none', async () => {
  let b = await testbox({ settings: { ticker: { enabled: true, text: 'Torte' } } });
  for (let i = 0; i < 3; i++) await hochladen(b, i);
  const { seite, fehler } = await neueSeite(BEAMER);
  await uhrAnhalten(seite);
  await seite.goto(`${b.basis}/mosaic.html`);
  // Waits for exactly this many tiles, so it serves for photos that vanish as well as for new
  // ones.
  const kacheln = (n: number) =>
    seite.waitForFunction((zahl) => document.querySelectorAll('.kachel').length === zahl, n);
  await kacheln(3);
  assert.equal(await seite.textContent('#laufband'), 'Torte ✦   Torte ✦   Torte ✦   ');

  const neu = await hochladen(b, 3);
  await seite.waitForSelector('#gross figcaption');
  assert.equal(await seite.textContent('#zahl'), '4 Aufnahmen');
  // While the new photo is shown large, the counter already says four but the wall still has three
  // tiles. It joins them once its time is over, hence the step of 4.3 seconds.
  await kacheln(3);
  await seite.clock.runFor(4300);
  await kacheln(4);
  assert.equal(await seite.isVisible('#gross'), false);

  // This command is meant for another screen. If the wall followed it, the tiles counted next
  // would be gone.
  await b.fragen('POST', '/api/control', { action: 'goto', target: 'tv', url: '/tv' });
  await b.fragen('DELETE', `/api/photos/${neu}`);
  await kacheln(3);

  const peinlich = await hochladen(b, 3);
  await seite.waitForSelector('#gross figcaption');
  // The clock stands still here, so the large picture can't run out by itself; it has to go
  // because of the deletion.
  await b.fragen('DELETE', `/api/photos/${peinlich}`);
  await seite.waitForSelector('#gross', { state: 'hidden' });

  await seite.clock.resume();
  // The same port is needed, or the open page would look for the box where it no longer is. Three
  // photos from before the restart and two after it make five.
  b = await b.neustart(b.umgebung.port);
  for (let i = 0; i < 2; i++) await hochladen(b, i);
  await seite.clock.fastForward(8000);
  await kacheln(5);
  assert.deepEqual(fehler, []);
});

test('photos that come all at once do not flicker before the wall', async () => {
  const b = await testbox();
  const { seite, fehler } = await neueSeite(BEAMER);
  await uhrAnhalten(seite);
  await seite.goto(`${b.basis}/mosaic.html`);
  await seite.waitForSelector('#leer:not([hidden])');
  // Recognises the photo by its name in the picture's address.
  const gross = (name: string) => seite.waitForSelector(`#gross img[src*="${name}"]`);
  const erstes = await hochladen(b, 0);
  await gross(erstes);
  // The picture of the one between comes last.
  const GROSS = /b=1200/;
  const letztesDa = schranke();
  // Holds back the next request for a large picture, just one. That is the second photo, so the
  // third overtakes it.
  const nachzuegler = async (weg: Route) => {
    await letztesDa.offen;
    await weg.continue();
  };
  await seite.route(GROSS, nachzuegler, { times: 1 });
  // Set up before the upload; a request that went out earlier than the wait began would be missed.
  const gefragt = seite.waitForRequest(GROSS);
  await hochladen(b, 1);
  await gefragt;
  // The second photo is still held at this point, so the first answer to arrive belongs to the
  // third.
  const geholt = seite.waitForResponse(GROSS);
  const letztes = await hochladen(b, 2);
  await geholt;
  const auchDieses = seite.waitForResponse(GROSS);
  letztesDa.oeffnen();
  await auchDieses;
  // Both others are loaded by now, but a second later the first must still be on show: its turn
  // isn't cut short by those that follow.
  await seite.clock.runFor(1000);
  await gross(erstes);
  await seite.clock.resume();
  // When time runs on, the wall has to arrive at the newest photo, although the one before it was
  // loaded last.
  await gross(letztes);
  assert.deepEqual(fehler, []);
});

test('new photos show the first page of a full wall, and keep none of the others away', async () => {
  const b = await testbox();
  await hochladen(b, 0);
  const { seite, fehler } = await neueSeite({ viewport: { width: 640, height: 480 } });
  await uhrAnhalten(seite);
  // Fills the wall without 200 uploads: the one real photo is repeated in the list under the names
  // 0 to 199.
  await seite.route('**/api/photos', async (anfrage) => {
    const [foto] = await (await anfrage.fetch()).json();
    await anfrage.fulfill({
      json: Array.from({ length: 200 }, (_, i) => ({ ...foto, name: `${i}` })),
    });
  });
  await seite.goto(`${b.basis}/mosaic.html`);
  await seite.waitForSelector('#kacheln.laufend');
  // Page `n` begins `n` heights of the visible part down. Less than one pixel of difference is
  // allowed, since scroll positions may be fractions.
  const aufgeschlagen = (n: number) =>
    seite.waitForFunction((n) => {
      const { clientHeight, scrollTop } = document.getElementById('kacheln')!;
      return Math.abs(scrollTop - n * clientHeight) < 1;
    }, n);
  await seite.clock.runFor(12_000);
  await aufgeschlagen(1);

  // Asks Chromium itself how often it computed the layout. The number grows for as long as the
  // page lives, so the difference between two readings counts.
  const messung = await seite.context().newCDPSession(seite);
  await messung.send('Performance.enable');
  const layouts = async () =>
    (await messung.send('Performance.getMetrics')).metrics.find(
      ({ name }) => name === 'LayoutCount',
    )!.value;
  const vorher = await layouts();
  await hochladen(b, 1);
  await seite.waitForSelector('#gross figcaption');
  await seite.clock.runFor(4300);
  // The new photo brings the wall back to its first page, where it can be seen.
  await aufgeschlagen(0);
  const gerechnet = (await layouts()) - vorher;
  // With 200 tiles on the wall, one layout for each of them would go well past this bound.
  assert.ok(gerechnet < 100, `${gerechnet} layouts for one photo`);
  await seite.clock.runFor(12_000);
  // Page 1 had been shown before the photo came, so page 2 is next. If each photo made the round
  // start over, a busy party would never see the later pages.
  await aufgeschlagen(2);
  assert.deepEqual(fehler, []);
});

test('the motif grows out of the photos, and stands again as it was after a restart', async () => {
  // Twice as wide as high: with 12 columns that gives 6 rows, the 72 fields counted below.
  const motiv = alsDatenadresse(
    await testbild('png', { breite: 240, hoehe: 120, farbe: '#ffffff' }),
    'image/png',
  );
  let b = await testbox({
    settings: {
      mosaicMode: 'photomosaic',
      mosaicCols: 12,
      mosaicTarget: motiv,
      mosaicStrength: 0,
      mosaik: { gluecksfelder: [7], glueckText: 'Sekt', prognose: false },
    },
  });
  for (let i = 0; i < 4; i++) await hochladen(b, i);
  const { seite, fehler } = await neueSeite({ ...BEAMER, reducedMotion: 'reduce' });
  // Unlike in the tests above, the clock is installed but keeps running, so the page works
  // normally and can still be moved ahead.
  await seite.clock.install();
  await seite.goto(`${b.basis}/mosaic.html`);
  const stand = (text: string) =>
    seite.waitForFunction((t) => document.getElementById('stand')?.textContent === t, text);
  /** The colours in the middle of all fields. */
  const farben = () =>
    seite.evaluate(() => {
      const stift = document.querySelector('canvas')!.getContext('2d')!;
      return Array.from({ length: 72 }, (_, i) => {
        const { s, x, y } = window.PMosaic.feldRechteck(i)!;
        const [r = 0, g = 0, b = 0] = stift.getImageData(x + s / 2, y + s / 2, 1, 1).data;
        // Each channel is rounded to steps of 16, which absorbs the small shifts of JPEG
        // compression: `#30c050` becomes 3, 12 and 5, that is `#3c5`.
        return `#${[r, g, b].map((n) => Math.round(n / 16).toString(16)).join('')}`;
      });
    });
  // The text changes before the canvas has to be finished, so the colours are read again until
  // they fit.
  const sobald = (gut: (jetzt: string[]) => boolean) => bis(async () => gut(await farben()));
  await stand('4 / 72 Feldern');

  await hochladen(b, 2, 7);
  await stand('5 / 72 Feldern');
  await sobald((jetzt) => jetzt[7] === GRUEN);
  assert.equal(await seite.innerText('#glueck p'), 'Sekt');
  // Fields are counted from 0, so field 7 is the eighth in the first row: A8.
  assert.match(await seite.innerText('#glueck h2'), /^Glücksfeld A8!$/i);

  // The one light photo goes to a field of its own, so that each further light field must be a
  // repetition of it.
  const peinlich = await hochladen(b, 4, 20);
  await sobald((jetzt) => jetzt[20] === HELL);
  await b.fragen('POST', '/api/mosaik/luecken', { an: true });
  await seite.clock.fastForward(6000);
  await stand('Motiv komplett');
  const helle = (jetzt: string[]) => jetzt.filter((farbe) => farbe === HELL).length;
  // More than one light field shows that the gaps are filled with photos already there.
  await sobald((jetzt) => helle(jetzt) > 1);
  await b.fragen('DELETE', `/api/photos/${peinlich}`);
  // Deleting the photo has to clear its repetitions too, not just the field it was sent to.
  await sobald((jetzt) => helle(jetzt) === 0);
  await b.fragen('POST', '/api/mosaik/luecken', { an: false });
  // Repetitions don't count: of six uploads one was deleted, which leaves five.
  await stand('5 / 72 Feldern');

  const vorher = await farben();
  b = await b.neustart(b.umgebung.port);
  await hochladen(b, 2, 8);
  await seite.clock.fastForward(8000);
  await stand('6 / 72 Feldern');
  // Just field 8 may differ from before the restart; a photo that had moved elsewhere would show
  // up in the comparison.
  const nachher = vorher.with(8, GRUEN);
  await sobald((jetzt) => String(jetzt) === String(nachher));
  // After a reload the page has nothing left from before and must reach the same picture from what
  // the box has kept.
  await seite.reload();
  await stand('6 / 72 Feldern');
  await sobald((jetzt) => String(jetzt) === String(nachher));
  assert.deepEqual(fehler, []);
});

test('a photo that is deleted on its way to its field is off the screen at once', async () => {
  const mosaicTarget = alsDatenadresse(bilder[0]!);
  const b = await testbox({ settings: { mosaicMode: 'photomosaic', mosaicTarget } });
  await hochladen(b, 1);
  const { seite, fehler } = await neueSeite(BEAMER);
  await seite.goto(`${b.basis}/mosaic.html`);
  await seite.waitForFunction(() => document.getElementById('stand')?.textContent?.startsWith('1'));

  const peinlich = await hochladen(b, 2, 7);
  await seite.waitForSelector('.flug');
  // A paused flight can't land, so if it disappears afterwards, the deletion did it.
  await seite.evaluate(() => {
    for (const flug of document.getAnimations()) flug.pause();
  });
  await b.fragen('DELETE', `/api/photos/${peinlich}`);
  await seite.waitForSelector('.flug', { state: 'detached' });
  assert.deepEqual(fehler, []);
});

test("the wall's menu saves what was chosen there, undoes nothing that others set, and says when it can't copy", async () => {
  const b = await testbox({ settings: { ticker: { enabled: true, text: 'Bar ist offen' } } });
  // The party lays its own mode and text over those of the box, so what the wall shows differs
  // from what the box has stored.
  b.einstellungen.eventUebernehmen({
    name: 'Lena & Tom',
    einstellungen: { mosaicMode: 'overlay', ticker: { enabled: true, text: 'Lena & Tom' } },
  });
  const { seite, fehler } = await neueSeite(BEAMER);
  const { offen, oeffnen } = schranke();
  // Keeps the page waiting for its settings. Once the barrier is open, later requests pass without
  // delay.
  await seite.route('**/api/settings', (anfrage) => offen.then(() => anfrage.continue()));
  await seite.goto(`${b.basis}/mosaic.html`);
  await seite.waitForSelector('#qr[data-da]', { state: 'attached' });
  // Until the settings are there, neither the empty wall nor the menu may appear, as both would
  // show something not yet known.
  for (const verfrueht of ['#leer', '#menueknopf']) {
    assert.equal(await seite.isVisible(verfrueht), false, `${verfrueht}: nothing was read yet`);
  }
  oeffnen();
  await seite.click('#menueknopf');
  const laufband = seite.getByLabel('Laufband-Text');
  // Waits for the value to reach the box, not just for the click: `Retro` is stored as
  // `sofortbild-retro`.
  const uebernehmen = async (stil: string) => {
    await seite.getByText(stil, { exact: true }).click();
    await seite.getByRole('button', { name: 'Übernehmen' }).click();
    await bis(() => b.settings.wand.stil === `sofortbild-${stil.toLowerCase()}`);
  };
  assert.equal(await laufband.inputValue(), 'Lena & Tom');
  await uebernehmen('Retro');
  // The menu showed the party's text, but just the style was chosen. Saving the whole form would
  // have written `Lena & Tom` into the box's own settings.
  assert.deepEqual(
    [b.settings.mosaicMode, b.settings.ticker.text],
    ['grid', 'Bar ist offen'],
    'the party keeps its own',
  );

  b.einstellungen.eventUebernehmen(null);
  // Somebody else changes the text while the menu is open. The field has to follow, or the next
  // saving would bring the old text back.
  await b.fragen('PUT', '/api/settings', { ticker: { text: 'Torte um elf' } });
  await bis(async () => (await laufband.inputValue()) === 'Torte um elf');
  await uebernehmen('Schwarz');
  assert.equal(b.settings.ticker.text, 'Torte um elf');

  // As on every wall in the Wi-Fi, which has no TLS.
  await seite.evaluate(() => Object.defineProperty(navigator, 'clipboard', { value: undefined }));
  await seite.getByRole('button', { name: 'Kopieren' }).click();
  await seite.getByText('Kopieren ging nicht').waitFor();
  assert.deepEqual(fehler, []);
});

test('a party with a wall of its own is changed at the wall and in the planner, the box is not', async () => {
  const b = await testbox();
  const einstellungen = { wand: { stil: 'klar' }, mosaicCols: 40, mosaicMode: 'grid' };
  await b.fragen('POST', '/api/projekte', { name: 'Lena & Tom', start: 'sofort', einstellungen });
  // A deep copy, because a mere reference would change along with the settings and the comparison
  // at the end would prove nothing.
  const vorher = structuredClone(b.settings);
  const { seite, fehler } = await neueSeite(BEAMER);
  await seite.goto(`${b.basis}/mosaic.html`);
  await seite.click('#menueknopf');
  await seite.getByText('Retro', { exact: true }).click();
  await seite.getByRole('button', { name: 'Für diese Feier speichern' }).click();
  await seite.getByText('Gespeichert für „Lena & Tom“').waitFor();
  await seite.goto(`${b.basis}/mosaik-planer.html`);
  // The planner brings a column count and a mode of its own, which replace the 40 columns and the
  // grid the party began with.
  await seite.getByRole('button', { name: 'Nur für „Lena & Tom“ speichern' }).click();
  await seite.getByText('Wand hat schon 18 Spalten').waitFor();
  const { mosaicCols, mosaicMode, wand } = b.einstellungen.wirksam();
  // The style chosen at the wall must outlive the planner's saving, so each page may write just
  // its own part of the party.
  assert.deepEqual([mosaicCols, mosaicMode, wand.stil], [18, 'photomosaic', 'sofortbild-retro']);
  assert.deepEqual(b.settings, vorher);
  assert.deepEqual(fehler, []);
});
