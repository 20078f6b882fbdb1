/*
 * Drives the layout editor in a real browser against a running test box, from importing a frame to
 * saving, activating, exporting and recovering work. The helpers act on one shared page and read
 * the editor's state from its window globals, while requests to the box show what was really
 * stored. The tests build on each other in the order written: the strip activated in the first one
 * is the template that later ones open as the active strip. Whoever intercepts requests on the
 * shared page has to remove the route again before the next test.
 */
import assert from 'node:assert/strict';
import { readFile } from 'node:fs/promises';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import type { Layout, Vorlage } from './gemeinsam/vorlage.ts';

declare global {
  interface Window {
    tpl: Vorlage;
    layout: Layout;
  }
}

const box = await testbox();
const anfang = await neueSeite({ viewport: { width: 1440, height: 900 } });
const { fehler } = anfang;
/**
 * Reassigned by the test that closes the tab; the helpers look it up at each call and so follow to
 * the new page.
 */
let { seite } = anfang;

/**
 * Without an id no query is appended. Waiting for the first element keeps a test from acting
 * before the sheet is drawn.
 */
const oeffnen = async (id = '') => {
  await seite.goto(`${box.basis}/layout-editor.html${id && `?id=${id}`}`);
  await seite.locator('.teil').first().waitFor();
};
/**
 * The result is a copy serialised out of the browser, so it does not change with later edits. The
 * live layout replaces whichever one the template object carries.
 */
const inArbeit = () => seite.evaluate(() => ({ ...window.tpl, layout: window.layout }));
/** The photo cells in whole print pixels of a strip. */
const zellen = async () =>
  (await inArbeit()).layout.cells.map(({ x, y, w, h }) =>
    [x * 600, y * 1800, w * 600, h * 1800].map(Math.round),
  );
/**
 * Without `exact`, a name would also match every button whose longer name contains it.
 */
const knopf = (name: string) => seite.getByRole('button', { name, exact: true }).click();

async function datei(name: string, inhalt: Buffer | string, mimeType: string, auf: string) {
  // The wait has to start before the click, otherwise the chooser could open unnoticed.
  const gefragt = seite.waitForEvent('filechooser');
  await knopf(auf);
  await (await gefragt).setFiles({ name, mimeType, buffer: Buffer.from(inhalt) });
}

/** A strip of paper with three windows in it. */
async function rahmen(): Promise<Buffer> {
  const png = await seite.evaluate(() => {
    const bild = document.createElement('canvas');
    [bild.width, bild.height] = [600, 1800];
    const stift = bild.getContext('2d')!;
    stift.fillStyle = '#244b3c';
    stift.fillRect(0, 0, 600, 1800);
    // Cleared areas become transparent, and these are what the import has to recognise as photo
    // places.
    for (const y of [60, 560, 1060]) stift.clearRect(60, y, 480, 420);
    return bild.toDataURL().split(',')[1]!;
  });
  return Buffer.from(png, 'base64');
}

/** Drags with the mouse from the middle of an element. */
async function ziehen(was: string, dx: number, dy: number, loslassen = true) {
  const { x, y, width, height } = (await seite.locator(was).boundingBox())!;
  const [mx, my] = [x + width / 2, y + height / 2];
  await seite.mouse.move(mx, my);
  await seite.mouse.down();
  await seite.mouse.move(mx + dx, my + dy, { steps: 3 });
  if (loslassen) await seite.mouse.up();
}

test('a strip of one’s own: from a frame to the booth', async () => {
  await oeffnen();
  await seite.getByLabel('Vorlage', { exact: true }).selectOption('Neuer Streifen …');
  await datei('rahmen.png', await rahmen(), 'image/png', 'PNG-Rahmen importieren');
  await gesagt(seite, '3 Fotoplätze erkannt');
  const [erste, zweite] = await zellen();
  // The window measures 480 × 420 at (60, 60); the cell reaches 12 pixels beneath the frame on
  // each side, hence 48 and 480 + 24 = 504.
  assert.deepEqual(erste, [48, 48, 504, 444]);

  // It snaps to the middle of the sheet, lets go, and comes back.
  await ziehen('.teil[data-teil="1"]', 2, 40);
  const [x, y] = (await zellen())[1]!;
  assert.equal(x, 48);
  assert.ok(y! > zweite![1]! + 60);
  await ziehen('.teil[data-teil="1"]', 12, 0);
  assert.ok((await zellen())[1]![0]! > 55);
  // One undo for each of the two drags.
  await seite.keyboard.press('Control+z');
  await seite.keyboard.press('Control+z');
  assert.deepEqual((await zellen())[1], zweite);

  await knopf('Aktivieren');
  await seite.getByLabel('Wie soll die Vorlage heißen?').last().fill('Unser Streifen');
  await seite.keyboard.press('Enter');
  await gesagt(seite, 'Layout gespeichert & live an die Booth gepusht');
  const { templates, active } = (await box.fragen('GET', '/api/templates')).antwort;
  // Looks the template up through the active id, which proves both that it was stored and that it
  // was activated.
  const vorlage = templates.find(({ id }: Vorlage) => id === active.strip);
  assert.deepEqual([vorlage.name, vorlage.shots], ['Unser Streifen', 3]);
  assert.equal(vorlage.layout.cells[1].y, (await inArbeit()).layout.cells[1]!.y);
  assert.match(vorlage.overlay, /^data:image\/png/);
  assert.deepEqual(fehler, []);
});

test('a new sheet begins with its name, and leaves the one that prints alone', async () => {
  const bestand = async () => (await box.fragen('GET', '/api/templates')).antwort.templates;
  const vorher = await bestand();
  await seite.goto(`${box.basis}/druck-vorlagen.html`);
  await seite.getByRole('link', { name: 'Neue Vorlage gestalten' }).click();
  await seite.getByLabel('Wie soll die neue Vorlage heißen?').last().fill('Sommerfest');
  await seite.keyboard.press('Enter');
  await seite.locator('.teil').first().waitFor();
  await knopf('Speichern');
  await gesagt(seite, 'Layout gespeichert');
  // The new template comes first in the list. Comparing the whole rest shows that no existing
  // sheet was changed, removed or reordered.
  const [neue, ...nachher] = await bestand();
  assert.deepEqual(nachher, vorher);
  assert.equal(neue.name, 'Sommerfest');
});

test('a text line that is aligned with the edge stays on the sheet', async () => {
  await oeffnen();
  await seite.getByLabel('Vorlage', { exact: true }).selectOption('Neues Foto …');
  await seite.locator('.teil[data-art="text"]').first().click();
  for (const name of ['Links ausrichten', 'Rechts ausrichten']) {
    await knopf(name);
    const [blatt, wahl] = await Promise.all(
      ['#blatt', '.wahl'].map(async (was) => (await seite.locator(was).boundingBox())!),
    );
    // Both margins are fractions of the sheet's width. The smaller one belongs to the edge just
    // aligned to, so one check serves both directions.
    const links = (wahl!.x - blatt!.x) / blatt!.width;
    const rechts = 1 - links - wahl!.width / blatt!.width;
    assert.equal(Math.min(links, rechts).toFixed(2), '0.03', name);
  }
});

test('what it exports it imports again without a difference; a foreign file stays outside', async () => {
  await oeffnen();
  for (const was of ['Textfeld', 'Form', 'Gästedaten', 'QR-Code', 'Foto-Zelle']) await knopf(was);
  // Piles up further elements so that the layer numbers press against their upper limit of 99. An
  // extra without a layer would turn the maximum into NaN and fail the check as well.
  for (let i = 0; i < 9; i++) await knopf('Form');
  await seite.getByLabel('Titel', { exact: true }).last().fill('');
  const { extras } = (await inArbeit()).layout;
  assert.ok(Math.max(...extras.map((e) => e.z!)) <= 99, 'the box keeps the layers');

  const sichern = async () => {
    const laden = seite.waitForEvent('download');
    await knopf('Als Datei sichern');
    return readFile(await (await laden).path(), 'utf8');
  };
  // Blanks the lines that may differ between two exports. The limit of two leading spaces leaves
  // equally named fields deeper in the file under comparison.
  const inhalt = (text: string) => text.replace(/^ {1,2}"(erzeugt|id|name)": .*$/gm, '');
  const gesichert = await sichern();
  await datei('vorlage.json', gesichert, 'application/json', 'Datei laden');
  await gesagt(seite, 'geladen – noch nicht gespeichert');
  assert.ok(inhalt(await sichern()) === inhalt(gesichert));

  const fremd = JSON.parse(gesichert);
  fremd.vorlage.layout.cells = [null];
  // Three stages of wrong: text that is not JSON, JSON with another mark, and a file with the
  // right mark whose only cell is null. The export afterwards must still equal the earlier one, so
  // a refused file leaves no trace in the work.
  for (const text of ['{', '{"marke":"anders"}', JSON.stringify(fremd)]) {
    await datei('fremd.json', text, 'application/json', 'Datei laden');
    await gesagt(seite, ' ist keine ');
  }
  assert.ok(inhalt(await sichern()) === inhalt(gesichert));
  assert.deepEqual(fehler, []);
});

test('a closed tab loses nothing, and one step back leads to what is saved', async () => {
  const { active } = (await box.fragen('GET', '/api/templates')).antwort;
  await oeffnen(active.strip);
  const gespeichert = await zellen();
  await ziehen('.teil[data-teil="1"]', 30, 30);
  const bewegt = await zellen();
  assert.notDeepEqual(bewegt, gespeichert);
  const zu = seite.waitForEvent('close');
  // With `runBeforeUnload` the page's own unload handlers run, and `close` returns without waiting
  // for the page to be gone. That is why the close event is awaited separately.
  await seite.close({ runBeforeUnload: true });
  await zu;
  // The new page must come from the same context, since browser storage is shared only there.
  seite = await seite.context().newPage();
  await oeffnen(active.strip);
  await gesagt(seite, 'Deine ungespeicherten Änderungen');
  assert.deepEqual(await zellen(), bewegt);
  // The recovered work counts as one step on top of the saved state, so a single undo brings back
  // the stored cells and the saved mark.
  await knopf('Rückgängig');
  assert.deepEqual(await zellen(), gespeichert);
  await seite.getByText('Gespeichert ✓').waitFor();
});

test('whoever opens another template while the last one is being saved finds both as they are', async () => {
  const { active } = (await box.fragen('GET', '/api/templates')).antwort;
  await oeffnen(active.single);
  await ziehen('.teil[data-teil="0"]', 20, 20);
  let weiter = () => {};
  // A promise runs its callback at once, so `weiter` already holds the resolver when the route is
  // set up. Requests wait until it is called; later ones pass straight through.
  const gewartet = new Promise<void>((los) => {
    weiter = los;
  });
  await seite.route('**/api/templates', async (route) => {
    await gewartet;
    await route.continue();
  });
  await knopf('Speichern');
  // Switches templates while the save is still held back, and only then lets the request go.
  await seite.getByLabel('Vorlage', { exact: true }).selectOption(active.strip);
  weiter();
  await gesagt(seite, 'Layout gespeichert');
  await seite.getByText('Gespeichert ✓').waitFor();
  await seite.getByLabel('Vorlage', { exact: true }).selectOption(active.single);
  // Going back to the first template must not offer unsaved work, since the delayed save covered
  // it.
  assert.equal(await seite.getByRole('option', { name: 'Ungespeichertes' }).count(), 0);
  await seite.unroute('**/api/templates');
});

test('it says what the box refused or left out', async () => {
  await oeffnen();
  await datei('rahmen.png', await rahmen(), 'image/png', 'PNG-Rahmen importieren');
  await gesagt(seite, 'erkannt');
  // Reading still reaches the box. A save is answered here with the sent template minus its
  // overlay, as if the box had dropped it, and stores nothing.
  await seite.route('**/api/templates', async (route) => {
    if (route.request().method() === 'GET') return route.fallback();
    const template = { ...route.request().postDataJSON(), overlay: null };
    await route.fulfill({ json: { ok: true, template } });
  });
  await knopf('Speichern');
  await gesagt(seite, 'zu groß für die Box war die aufgelegte Vorlage');
  await seite.route('**/activate', (route) =>
    route.fulfill({ status: 404, json: { error: 'Vorlage nicht gefunden' } }),
  );
  await knopf('Aktivieren');
  await gesagt(seite, 'Gespeichert, aber nicht aktiviert: Vorlage nicht gefunden');
  // A refused activation does not undo the save, so the saved mark has to appear all the same.
  await seite.getByText('Gespeichert ✓').waitFor();
  await seite.unroute('**/activate');
  await seite.unroute('**/api/templates');
});

test('without the templates of the box there is no empty sheet to work on', async () => {
  await seite.route('**/api/templates', (route) => route.abort());
  await seite.goto(`${box.basis}/layout-editor.html`);
  const nochmal = seite.getByRole('button', { name: 'Nochmal versuchen' });
  await nochmal.waitFor();
  assert.equal(await seite.getByRole('button', { name: 'Speichern' }).count(), 0);
  // The block has to go before the retry, which would otherwise fail like the first attempt.
  await seite.unroute('**/api/templates');
  await nochmal.click();
  await seite.locator('.teil').first().waitFor();
});

test('a typeface that was brought anew under its name is the one that shows', async () => {
  const breite = async (art: string) => {
    const inhalt = await readFile(`dist/public/schrift/druck/${art}.woff2`, 'base64');
    await box.fragen('POST', '/api/schriften', { name: 'Haus', datei: inhalt });
    await oeffnen();
    return seite.evaluate(async () => {
      // A canvas does not wait for fonts; measured too early, the text would have the width of a
      // fallback.
      await document.fonts.load('99px Haus');
      const stift = document.createElement('canvas').getContext('2d')!;
      stift.font = '99px Haus';
      return stift.measureText('Willkommen').width;
    });
  };
  const alte = await breite('abril-fatface-latin-400-normal');
  // Both files are uploaded under the same name, so equal widths would mean that the first one is
  // still shown.
  assert.notEqual(await breite('caveat-latin-500-normal'), alte);
});

test('a damaged typeface stays outside, where nobody would see it print as another', async () => {
  await oeffnen();
  const ganze = await readFile('dist/public/schrift/druck/fredoka-latin-600-normal.woff2');
  // The first 999 bytes keep the start of a real font file but not the rest.
  await datei('Halb.woff2', ganze.subarray(0, 999), 'font/woff2', 'Eigene Schrift laden');
  await knopf('Übernehmen');
  await gesagt(seite, 'oder sie ist beschädigt.');
  await datei('Rund.woff2', ganze, 'font/woff2', 'Eigene Schrift laden');
  await knopf('Übernehmen');
  await gesagt(seite, '„Rund" geladen');
});

test('two fingers turn and size what a tap has selected', async () => {
  const tablet = await neueSeite({ hasTouch: true, viewport: { width: 820, height: 1180 } });
  await tablet.seite.goto(`${box.basis}/layout-editor.html`);
  await tablet.seite.locator('.teil').first().waitFor();
  await tablet.seite.getByLabel('Vorlage', { exact: true }).selectOption('Neues Foto …');
  const titel = tablet.seite.locator('[data-art="text"]').first();
  const zeile = () => tablet.seite.evaluate(() => window.layout.texts.title!);
  const vorher = await zeile();
  await titel.tap();
  // A tap selects only; it must not shift the line.
  assert.deepEqual(await zeile(), vorher);

  // Beside the sheet, where nothing covers the small words.
  const cdp = await tablet.seite.context().newCDPSession(tablet.seite);
  // Each event lists all fingers that are down at that moment, as offsets from a fixed point; an
  // empty list lifts them all.
  const finger = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...orte: [number, number][]) =>
    cdp.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: orte.map(([x, y], id) => ({ x: 500 + x, y: 260 + y, id })),
    });
  await finger('touchStart', [0, 0]);
  await finger('touchStart', [0, 0], [40, 0]);
  await finger('touchMove', [0, 0], [3, 80]);
  await finger('touchEnd');
  const nachher = await zeile();
  // The distance between the fingers grows from 40 to about 80, which doubles the size. Their line
  // turns by about 88 degrees, and the result settles at 90.
  assert.deepEqual([nachher.size, nachher.r], [2 * vorher.size, 90]);
  // The whole gesture is one step: a single undo restores size and rotation together.
  await tablet.seite.getByRole('button', { name: 'Rückgängig' }).click();
  assert.deepEqual(await zeile(), vorher);
  assert.deepEqual(tablet.fehler, []);
});
