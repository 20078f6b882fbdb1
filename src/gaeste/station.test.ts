/*
 * Tests station.html against real test boxes: the tiles of one or several boxes, the single view
 * with its QR code, and the print job. foto() puts a picture into a box and returns the name it
 * got there, by which the tests recognise it later. In the first test the page's clock is moved by
 * hand to check when the single view closes, and it runs on again before the test waits for the
 * page's own updates.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { alsDatenadresse, masse, testbild } from '../../test/bilder.ts';
import { type Testbox, testbox } from '../../test/box.ts';
import { neueSeite, uhrAnhalten } from '../../test/browser.ts';

async function foto(b: Testbox): Promise<string> {
  const image = alsDatenadresse(await testbild());
  return (await b.fragen('POST', '/api/photos', { image })).antwort.photo.name;
}

test('the station shows the photos of both boxes and lets guests take each one home', async () => {
  const settings = { printing: true, printer: 'DNP DS620' };
  const [hier, dort] = [await testbox({ settings }), await testbox({ settings })];
  const alt = await foto(hier);
  const nachbar = await foto(dort);
  const { fehler, seite } = await neueSeite({ viewport: { width: 1280, height: 800 } });
  await uhrAnhalten(seite);
  // The list holds a neighbour with a trailing slash, an address that is not http and an empty
  // piece. The last two must neither add tiles nor cause errors.
  await seite.goto(`${hier.basis}/station.html?boxen=${dort.basis}/,ftp://x,`);
  const kacheln = seite.locator('.kachel');
  /** Also of tiles that the browser has not laid out yet. */
  const marken = async () => (await kacheln.allTextContents()).map((text) => text.trim());
  await kacheln.nth(1).waitFor();
  // The attribute sticks to this one element. If it is found one place further on after the next
  // photo, the tile was kept and not built anew.
  await kacheln.nth(0).evaluate((kachel) => kachel.setAttribute('data-dieselbe', ''));

  const neu = await foto(hier);
  await kacheln.nth(2).waitFor();
  // Newest first: the new photo, the neighbour's, then the oldest. Photos that were there when the
  // page opened carry no mark.
  assert.deepEqual(await marken(), ['neu', '', '']);
  assert.equal(await kacheln.nth(1).getAttribute('data-dieselbe'), '');

  const oeffnen = async (i: number) => {
    await kacheln.nth(i).locator('button').click();
    // The QR picture's address carries the guest's link in its data parameter. The link's port
    // tells which box it leads to, and p names the photo.
    const qr = new URL((await seite.getAttribute('#qr', 'src')) ?? '', hier.basis);
    const ziel = new URL(qr.searchParams.get('data') ?? '');
    return [ziel.port, ziel.searchParams.get('p'), await seite.isVisible('#drucken')];
  };
  const port = ({ basis }: Testbox) => new URL(basis).port;
  assert.deepEqual(await oeffnen(0), [port(hier), neu, true]);
  // Whoever touches the screen keeps it; whoever walks away leaves it to the next.
  await seite.clock.runFor(55_000);
  await seite.click('#hinweis');
  await seite.clock.runFor(55_000);
  assert.equal(await seite.isVisible('#einzel'), true);
  await seite.clock.runFor(6000);
  assert.equal(await seite.isVisible('#einzel'), false);
  // Both boxes have a printer, but the station offers printing for its own photos only.
  assert.deepEqual(await oeffnen(1), [port(dort), nachbar, false]);
  await seite.click('#zurueck');
  await seite.clock.resume();

  // A neighbour that is silent for a moment takes nothing along.
  await seite.route(`${dort.basis}/api/*`, (weg) => weg.abort());
  await foto(hier);
  await seite.waitForFunction(() => document.querySelectorAll('.marke-am-bild').length === 2);
  // Four tiles: the neighbour's photo stays although its box no longer answers, and the photo
  // taken meanwhile still appears.
  assert.deepEqual(await marken(), ['neu', 'neu', '', '']);

  await hier.fragen('DELETE', `/api/photos/${alt}`);
  // A deleted photo loses its tile. The neighbour's is still among the three, as its box keeps
  // silent.
  await seite.waitForFunction(() => document.querySelectorAll('.kachel').length === 3);
  assert.deepEqual(fehler, []);
});

test('a strip goes to the printer as it does from the booth: with the strips, two on a sheet', async () => {
  const box = await testbox({
    settings: { printing: true, printer: 'DNP DS620', druck: { streifenDoppelt: true } },
  });
  const image = alsDatenadresse(await testbild('jpeg', { breite: 600, hoehe: 1800 }));
  await box.fragen('POST', '/api/photos', { image });
  const { seite } = await neueSeite();
  // The test answers the print request itself, so the job ends here and no box has to print.
  await seite.route('**/api/print', (weg) => weg.fulfill({ json: { ok: true } }));
  // An address that serves the stations of all boxes names this one as well.
  await seite.goto(`${box.basis}/station.html?boxen=${box.basis}`);
  await seite.click('.kachel button');
  assert.equal(await seite.textContent('#zahl'), '1 Aufnahme');
  // The wait begins before the click, otherwise a quick request could be over before anybody
  // listens.
  const gedruckt = seite.waitForRequest('**/api/print');
  await seite.click('#drucken');
  const auftrag = (await gedruckt).postDataJSON();
  // The image is a data address, and the part after the comma is the picture. The strip is 600
  // wide, so two side by side give 1200 at the same height of 1800.
  const { width, height } = await masse(Buffer.from(auftrag.image.split(',')[1], 'base64'));
  assert.deepEqual([auftrag.art, width, height], ['strip', 1200, 1800]);
});
