/*
 * Follows one photo through the pages that show it, in a real browser against a test box. Each
 * round opens a page, waits for the photo's present colour, replaces the picture with the other
 * colour and expects the change first live, then after a reload. The colour carries over from page
 * to page, so the rounds build on each other and their order counts. The guest's page comes last
 * because its round deletes the photo.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { testbild } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';

const bilder = { rot: await testbild(), blau: await testbild('jpeg', { farbe: '#2040d0' }) };
type Farbe = keyof typeof bilder;

/** Waits until the page shows a photo of this colour, and tells the colours of all that it shows. */
const zeigt = async (seite: Page, farbe: Farbe): Promise<Farbe[]> => {
  const gesehen = await seite.waitForFunction((gewollt) => {
    const stift = document.createElement('canvas').getContext('2d')!;
    // Pictures still loading or broken are left out, as they have no pixels to judge.
    const farben = [...document.images]
      .filter((bild) => bild.src.includes('/photos') && bild.complete && bild.naturalWidth > 0)
      .map((bild) => {
        // Drawing the whole picture into a single pixel boils it down to one colour, where red
        // against blue decides.
        stift.drawImage(bild, 0, 0, 1, 1);
        const [r = 0, , b = 0] = stift.getImageData(0, 0, 1, 1).data;
        return r > b ? 'rot' : 'blau';
      });
    // `false` keeps the wait going; the list of colours ends it and becomes the result.
    return farben.includes(gewollt) && farben;
  }, farbe);
  return (await gesehen.jsonValue()) as Farbe[];
};

/** Opens a page, and waits until it hears what the box says. */
const oeffnen = async (seite: Page, laden: () => Promise<unknown>) => {
  // Listening starts before the page loads, or the socket could open unnoticed and the wait would
  // never end.
  const hoert = seite.waitForEvent('websocket').then((ws) => ws.waitForEvent('framereceived'));
  await laden();
  await hoert;
};

test('a picture that was made anew shows everywhere at once, and a deleted one is gone', async () => {
  const b = await testbox();
  const senden = (pfad: string, farbe: Farbe) =>
    fetch(b.basis + pfad, {
      method: 'POST',
      headers: { 'Content-Type': 'image/jpeg' },
      body: new Uint8Array(bilder[farbe]),
    });
  const { photo } = await (await senden('/api/photos', 'rot')).json();
  await senden(`/api/roh/${photo.name}?i=0&n=1&art=single`, 'rot');
  let jetzt: Farbe = 'rot';

  const beimGast = `/share.html?p=${photo.name}`;
  for (const pfad of [
    '/mosaic.html',
    '/slideshow.html',
    '/zweitbild.html?inhalt=letzte',
    '/zweitbild.html?inhalt=diashow',
    '/pillar.html',
    '/tv',
    '/remote.html',
    '/station.html',
    '/gallery.html',
    beimGast,
  ]) {
    const { fehler, seite } = await neueSeite();
    await oeffnen(seite, () => seite.goto(b.basis + pfad));
    await zeigt(seite, jetzt);

    const vorher: Farbe = jetzt;
    jetzt = vorher === 'rot' ? 'blau' : 'rot';
    assert.equal((await senden(`/api/roh/${photo.name}/ersetzen`, jetzt)).status, 200);
    // Turns a bare timeout into a message that names the page.
    await zeigt(seite, jetzt).catch(() => assert.fail(`${pfad} keeps the old picture`));
    await oeffnen(seite, () => seite.reload());
    // After the reload no photo may show the old colour, which a stale cached copy would bring
    // back.
    assert.ok(!(await zeigt(seite, jetzt)).includes(vorher), `${pfad} after a reload`);

    if (pfad === beimGast) {
      await b.fragen('DELETE', `/api/photos/${photo.name}`);
      // The first pass sees the notice appear on the open page, the second after a reload.
      for (let i = 0; i < 2; i++) {
        await seite.waitForSelector('#hinweis:has-text("Gerade nicht zu sehen")');
        assert.equal(await seite.isVisible('#rahmen'), false);
        await seite.reload();
      }
    }
    assert.deepEqual(fehler, []);
    await seite.context().close();
  }
});
