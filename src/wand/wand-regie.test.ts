/*
 * Walks through the control page of the television wall in a browser: settings, sponsors and
 * favourites in turn. After the clicks it checks both what the page says and what the box has
 * stored. The steps build on each other, since all of them use one page, one box and one photo.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import { gesagt, neueSeite, uhrAnhalten } from '../../test/browser.ts';

test('the televisions follow what is set, hired and pinned on one page', async () => {
  const b = await testbox();
  const png = await testbild('png', {});
  const image = alsDatenadresse(png, 'image/png');
  const { name } = (await b.fragen('POST', '/api/photos', { image })).antwort.photo;
  const { seite, fehler } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  await uhrAnhalten(seite);
  await seite.goto(`${b.basis}/wand-regie.html`);

  const regler = seite.getByLabel('Favoriten kommen öfter');
  // The words follow from 100 divided by the share: 5 gives every 20th picture, and 15 gives 6.7,
  // rounded to 7.
  for (const [wert, wort] of [
    [0, 'aus'],
    [5, 'etwa jedes 20. Bild'],
    [15, 'etwa jedes 7. Bild'],
  ] as const) {
    await regler.fill(String(wert));
    await seite.waitForSelector(`output:text-is("${wort}")`);
  }
  await gesagt(seite, 'Gespeichert. Der Fernseher übernimmt es sofort.');
  await seite.click('text=Abzug mit Rand');
  await seite.waitForSelector('[aria-pressed="true"]:text("Abzug mit Rand")');
  // The page may show the style as chosen before the box has stored it, so this waits for the
  // setting.
  await bis(() => b.settings.tv.stil === 'rahmen');
  assert.equal(b.settings.tv.favoritenAnteil, 15);

  const logo = (buffer: Buffer) =>
    seite.setInputFiles('[name="logo"]', { name: 'logo.png', mimeType: 'image/png', buffer });
  // Nothing is filled in yet; the complaint about the name must come first.
  await seite.click('text=Sponsor hinzufügen');
  await gesagt(seite, 'Bitte einen Namen angeben.');
  await seite.fill('[name="name"]', 'Blumen Bohne');
  // Three million zero bytes are no picture either, but the size has to be what is named.
  await logo(Buffer.alloc(3_000_000));
  await seite.click('text=Sponsor hinzufügen');
  await gesagt(seite, 'Logo höchstens 2 MB.');
  // The first 20 bytes of the PNG are small enough, yet cannot be decoded.
  await logo(png.subarray(0, 20));
  await seite.click('text=Sponsor hinzufügen');
  await gesagt(seite, 'Logo konnte nicht gelesen werden.');
  await logo(png);
  await seite.click('text=Sponsor hinzufügen');
  await gesagt(seite, 'Sponsor „Blumen Bohne“ ist dabei.');
  // The form is emptied only after success, ready for the next sponsor.
  assert.equal(await seite.inputValue('[name="name"]'), '');
  await seite.click('.sponsor >> text=Pause');
  await seite.waitForSelector('.sponsor >> text=Pausiert');

  const kreuz = seite.getByLabel('Blumen Bohne entfernen');
  // The first click merely asks. After 3.1 seconds without a second one the button is back to its
  // cross, so the two clicks below start afresh and remove the sponsor.
  await kreuz.click();
  await seite.clock.runFor(3100);
  assert.equal(await kreuz.innerText(), '✕');
  await kreuz.click();
  await kreuz.click();
  await gesagt(seite, 'Sponsor entfernt');
  assert.equal(b.tvwand.wndStand().sponsoren.length, 0);

  await seite.click('text=Nur Favoriten');
  await seite.waitForSelector('text=Noch keine Favoriten angeheftet.');
  // The inner quotes demand the exact text, so no longer label that contains the word is hit.
  await seite.click('text="Alle"');
  await seite.click('.foto');
  await seite.waitForSelector('text=1 Favorit angeheftet.');
  assert.deepEqual(b.tvwand.wndStand().favoriten, [name]);
  // Cuts the route off, so unpinning fails. The photo must then still be shown as pinned, as it is
  // on the box.
  await seite.route('**/api/tv/favorit', (weg) => weg.abort());
  await seite.click('.foto');
  await gesagt(seite, 'keine Antwort');
  await seite.waitForSelector('.foto[aria-pressed="true"]');
  assert.deepEqual(fehler, []);
});
