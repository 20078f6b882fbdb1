/*
 * Drives the pages /slowmo and /spin360 in a real browser against a box that each test starts for
 * itself. The tests click the way a guest would and take the text in #notiz as the signal that a
 * step is over, so the order of clicks and waits matters. What was really stored is then read from
 * the box itself and not from the page. Both tests end by checking that the page collected no
 * errors.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { TESTCLIP } from '../../test/bilder.ts';
import { schranke } from '../../test/bis.ts';
import { type Testbox, testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';

/**
 * Compares the whole text and polls until it matches, so a longer notice that merely contains the
 * words does not count.
 */
const notiz = (seite: Page, text: string) =>
  seite.waitForFunction((text) => document.getElementById('notiz')?.textContent === text, text);

/**
 * Returns one type per stored entry, so a clip that was stored twice shows up as a second 'video'.
 */
async function gespeichert(box: Testbox) {
  const { antwort } = await box.fragen('GET', '/api/photos');
  return antwort.map(({ type }: { type: string }) => type);
}

test('a guest records slow motion, and a failed upload loses nothing', async () => {
  const box = await testbox();
  const { seite, fehler } = await neueSeite({ hasTouch: true });
  await seite.goto(`${box.basis}/slowmo`);
  await seite.getByText('2× langsamer').click();
  await seite.getByText('Musik an').click();
  await seite.getByText('Aufnehmen (3s)').click();
  await notiz(seite, 'Zeitlupe fertig!');
  await seite.getByText('Ansehen').tap();
  // Polls until the duration is truthy: 0 stands for a missing player, and NaN, which a video
  // reports before its metadata is there, also keeps the wait going.
  const film = await seite.waitForFunction(() => {
    const { duration = 0 } = document.querySelector<HTMLVideoElement>('.kino video') ?? {};
    return duration;
  });
  const sekunden = await film.jsonValue();
  // Three seconds at half speed make about six; the open range from 4 to 9 leaves room for a
  // recorder that starts or stops late.
  assert.ok(sekunden > 4 && sekunden < 9, `three seconds at half their speed last ${sekunden}`);
  await seite.getByText('Schließen').tap();
  await seite.locator('.kino').waitFor({ state: 'detached' });

  // The clip arrives, only the answer is lost.
  await seite.route('**/api/photos?*', async (anfrage) => {
    await anfrage.fetch();
    await anfrage.abort();
  });
  await seite.getByText('In die Galerie', { exact: true }).click();
  await notiz(seite, 'Keine Verbindung zur Box.');
  await seite.unroute('**/api/photos?*');
  await seite.getByText('In die Galerie', { exact: true }).click();
  await notiz(seite, 'In der Galerie & auf der Wall!');
  // The box received this clip twice, once with its answer lost and once more on the second click,
  // yet it may hold only one entry.
  assert.deepEqual(await gespeichert(box), ['video']);
  await seite.waitForFunction(
    () => (document.getElementById('qr') as HTMLImageElement).naturalWidth,
  );
  assert.equal(await seite.locator('#danach').isVisible(), false);

  // The cable is pulled and put back.
  await seite.evaluate(() => {
    const video = document.querySelector<HTMLVideoElement>('.sicht video')!;
    const [spur] = (video.srcObject as MediaStream).getVideoTracks();
    // A track that a script stops does not fire 'ended' by itself, so the event is sent by hand as
    // a pulled cable would cause it.
    spur!.stop();
    spur!.dispatchEvent(new Event('ended'));
  });
  await seite.waitForFunction(() => {
    const bild = document.querySelector<HTMLVideoElement>('.sicht video')?.srcObject;
    return bild instanceof MediaStream && bild.active;
  });
  assert.deepEqual(fehler, []);
});

test('without a camera a film from elsewhere becomes a 360 degree clip', async () => {
  const box = await testbox({ settings: { brandName: 'Knips & Co' } });
  const { seite, fehler } = await neueSeite();
  await seite.addInitScript(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error('none'));
    CanvasRenderingContext2D.prototype.fillText = (text) => {
      document.body.dataset.leiste = text;
    };
  });
  // The tablet was up before the box.
  await seite.route('**/api/settings', (anfrage) => anfrage.abort(), { times: 1 });
  await seite.goto(`${box.basis}/spin360`);
  await seite.getByText('Keine Kamera – lade einfach ein Video hoch').waitFor();
  const kaputt = { name: 'kaputt.webm', mimeType: 'video/webm', buffer: Buffer.from('?') };
  await seite.setInputFiles('#datei', kaputt);
  await notiz(seite, 'Das hat nicht geklappt. Bitte noch einmal aufnehmen.');
  // All that a browser plays of a film whose coding it does not know.
  await seite.setInputFiles('#datei', 'dist/public/ansagen/de/1.wav');
  await notiz(seite, 'Das hat nicht geklappt. Bitte noch einmal aufnehmen.');
  await seite.getByText('2× langsam').click();
  await seite.setInputFiles('#datei', TESTCLIP);
  await notiz(seite, '360°-Clip fertig!');
  // Text on a canvas cannot be read back, so the replaced fillText leaves its last text on the
  // body. The first request for the settings was aborted, and the name has to get here all the
  // same.
  assert.equal(await seite.getAttribute('body', 'data-leiste'), 'Knips & Co');

  // The upload takes its time, and the next guest does not wait for it.
  const schwach = schranke();
  await seite.route('**/api/photos?*', async (weg) => {
    await schwach.offen;
    await weg.continue();
  });
  await seite.getByText('In die Galerie', { exact: true }).click();
  await seite.getByText('↺ Neu').click();
  // The wait is set up before the gate opens, because an answer that came earlier would be missed.
  const angekommen = seite.waitForResponse('**/api/photos?*');
  schwach.oeffnen();
  await angekommen;
  // A full round trip from inside the page gives it time to handle the late answer; only then does
  // the next line show that the answer left the new round alone.
  await seite.evaluate(() => fetch('/api/info').then((antwort) => antwort.text()));
  assert.equal(await seite.getAttribute('body', 'data-stand'), 'bereit');

  await seite.setInputFiles('#datei', TESTCLIP);
  await notiz(seite, '360°-Clip fertig!');
  await seite.getByText('In die Galerie', { exact: true }).click();
  await notiz(seite, 'In der Galerie & auf der Wall!');
  // The same film in two rounds counts as two clips, unlike the repeated upload of one round in
  // the test above.
  assert.deepEqual(await gespeichert(box), ['video', 'video']);
  assert.deepEqual(fehler, []);
});
