/*
 * Drives the customers' gallery page in a phone-sized browser against a test box with three real
 * picture files. It is one long walk whose steps build on each other: the swipes need the picture
 * opened by the address, the favourites view needs the heart set before. The operator's side is
 * played through `PUT /api/settings`, and refused requests are played by routes in the browser.
 * Errors of the page gather in `fehler`, which has to be empty at the end.
 */
import assert from 'node:assert/strict';
import { writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { testbild } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';

test('customers leaf through their pictures, keep favourites and take what the operator allows', async () => {
  const b = await testbox({ settings: { eventName: 'Sommerfest' } });
  const bild = await testbild();
  for (const name of ['a.jpg', 'b.jpg', 'c.jpg']) writeFileSync(b.daten.pfad('photos', name), bild);
  const namen = b.fotos.listPhotos().map(({ name }) => name);
  const { seite, fehler } = await neueSeite({ viewport: { width: 390, height: 844 } });
  const anker = () => seite.evaluate(() => location.hash);
  const oeffnen = async (stelle = '') => {
    // Going to an address that differs only after the `#` would not load the page again; the blank
    // page in between forces a fresh start.
    await seite.goto('about:blank');
    await seite.goto(`${b.basis}/kunden-galerie.html${stelle}`);
  };
  const zaehler = () => seite.locator('#zaehler').innerText();
  const wischen = async (weg: number) => {
    await seite.mouse.move(200, 400);
    await seite.mouse.down();
    await seite.mouse.move(200 + weg, 400);
    await seite.mouse.up();
  };

  // Starts in the middle, so that there is a picture on either side. The names come from the box's
  // own list and thus follow its order.
  await oeffnen(`#${namen[1]}`);
  await seite.getByRole('dialog').waitFor();
  assert.equal(await zaehler(), '2 / 3');
  // The finger goes from 200 to 160, which is too short to turn the page; the 60 pixels of the
  // next swipe are enough.
  await wischen(-40);
  assert.equal(await zaehler(), '2 / 3');
  await wischen(-60);
  assert.equal(await zaehler(), '3 / 3');
  // The last picture is the end: the key neither wraps round to the first nor closes the view.
  await seite.keyboard.press('ArrowRight');
  assert.equal(await zaehler(), '3 / 3');
  assert.equal(await anker(), `#${namen[2]}`);
  await seite.getByRole('button', { name: 'Als Favorit merken' }).click();
  await gesagt(seite, 'Gemerkt');
  await seite.keyboard.press('Escape');
  await seite.getByRole('button', { name: 'Bild 3 öffnen, Favorit' }).waitFor();
  assert.equal(await anker(), '');
  assert.equal(
    await seite.locator('#unter').innerText(),
    '3 Aufnahmen. Antippen, ansehen, mitnehmen.',
  );

  await seite.getByRole('button', { name: '♥ Favoriten · 1' }).click();
  assert.equal(await seite.locator('.kachel').count(), 1);
  assert.ok(await seite.locator('#zip').isHidden());

  await b.fragen('PUT', '/api/settings', { gaesteRechte: { einzeln: false, zip: false } });
  await oeffnen();
  await seite.getByRole('button', { name: 'Bild 1 öffnen' }).click();
  for (const id of ['speichern', 'teilen', 'zip'])
    assert.ok(await seite.locator(`#${id}`).isHidden(), id);
  assert.equal(
    await seite.locator('#unter').innerText(),
    '3 Aufnahmen. Alle Aufnahmen des Abends.',
  );

  // Out of reach, with something else in the box's place, nobody learns what there is and what is allowed.
  const fremd = { status: 403, contentType: 'text/html', body: 'Login' };
  await seite.route('**/api/photos', (weg) => weg.fulfill(fremd));
  await seite.route('**/api/settings?*', (weg) => weg.fulfill(fremd));
  await oeffnen();
  await seite.getByText('Die Bilder lassen sich gerade nicht laden.').waitFor();
  // Only the list of pictures comes back, while the settings are still refused. So the pictures
  // appear, but the download of all stays hidden until the page knows that it is allowed.
  await seite.unroute('**/api/photos');
  await seite.getByRole('button', { name: 'Bild 1 öffnen' }).waitFor();
  assert.ok(await seite.locator('#zip').isHidden());
  await b.fragen('PUT', '/api/settings', { gaesteRechte: { zip: true } });
  await seite.unroute('**/api/settings?*');
  await seite.locator('#zip').waitFor();

  // Nothing is reloaded here: the open page has to notice by itself that the new event has no
  // pictures yet.
  await b.fragen('PUT', '/api/settings', { eventName: 'Gala' });
  await seite.getByText('Hier erscheinen die Bilder').waitFor();
  assert.deepEqual(fehler, []);
});
