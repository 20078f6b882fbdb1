/*
 * Records a three-second clip through the guest page and then checks the stored file from the
 * outside. The browser takes the film and presses the shutter, the box is asked for its photos,
 * and the page decodes the clip to measure its colour, length and size.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';

test('a clip runs for its time, has the film in its frames and counts as a shot', async () => {
  const b = await testbox();
  const angaben = { name: 'A', enthuellung: 'sofort', look: 'silber', spulen: false };
  const video = { an: true, sek: 3 };
  const { antwort } = await b.fragen('POST', '/api/einwegkameras', { ...angaben, video });
  const { fehler, seite } = await neueSeite({ viewport: { width: 390, height: 844 } });
  await seite.goto(`${b.basis}/einwegkamera.html?code=${antwort.set.code}`);
  await seite.click('#nehmen');
  await seite.click('#video');
  await seite.waitForFunction(() => {
    const live = document.querySelector('video')!;
    return live.videoWidth > 0 && (live.srcObject as MediaStream).getAudioTracks().length > 0;
  });
  // The wait starts before the click, because the sign shows only while the clip runs and a later
  // wait could miss it.
  const laeuft = seite.waitForFunction(() => !document.getElementById('aufnahme')?.hidden);
  await seite.click('#ausloeser');
  await laeuft;
  await seite.waitForFunction(() => document.getElementById('zaehler')?.textContent === '26');
  await seite.waitForSelector('#wartend', { state: 'hidden' });
  const [clip] = (await b.fragen('GET', '/api/photos')).antwort;
  assert.equal(clip.type, 'video');
  const bild = await seite.evaluate(async (src) => {
    const video = Object.assign(document.createElement('video'), { src, muted: true });
    await new Promise((da) => video.addEventListener('loadeddata', da));
    const stift = document.createElement('canvas').getContext('2d')!;
    stift.drawImage(video, 0, 0, 300, 150);
    const { data } = stift.getImageData(0, 0, 300, 150);
    // Grey pixels have equal red and blue, so the widest gap between the two shows leftover
    // colour: a pixel with red 200 and blue 120 gives 80 and fails, while small gaps from
    // compression pass.
    let bunt = 0;
    for (let i = 0; i < data.length; i += 4)
      bunt = Math.max(bunt, Math.abs(data[i]! - data[i + 2]!));
    return { bunt, dauer: video.duration, kante: Math.max(video.videoWidth, video.videoHeight) };
  }, clip.url);
  assert.equal(bild.kante, 720);
  assert.ok(bild.bunt < 12, `still coloured: ${bild.bunt}`);
  assert.ok(bild.dauer > 2, `${bild.dauer} s`);
  assert.deepEqual(fehler, []);
});
