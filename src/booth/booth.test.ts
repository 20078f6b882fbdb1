/*
 * Takes a guest through whole rounds, from the first touch to the code for the picture and back to
 * the start. One test follows a single photo closely: the flash, its size, its address in the
 * upload and what is forgotten afterwards. The other runs the remaining modes through the same
 * steps and compares the kind of result. Each starts a booth of its own, so neither depends on the
 * other.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { boothprobe } from '../../test/booth.ts';
import type { Modus } from '../einstellungen/gemeinsam/vorgaben.ts';

test('a guest touches the screen, takes a photo, keeps it and leaves', async () => {
  const { seite, fenster, schirm, tippen, abgelegt, fehler } = await boothprobe({
    settings: { faceFinder: { enabled: true } },
  });
  // Whoever sets the clock back meanwhile keeps no guest waiting.
  await seite.evaluate(() => {
    // Each look at the clock is an hour earlier than the last, so a wait that measures its end by
    // Date.now would not come to one.
    let zeit = Date.now();
    Date.now = () => {
      zeit -= 3_600_000;
      return zeit;
    };
  });
  await tippen('attractScreen');
  await seite.tap('[data-mode="photo"]');
  await schirm('liveScreen');
  const blitze = await seite.evaluateHandle(() => {
    const blitze: string[] = [];
    new MutationObserver(() => {
      const weiss = document.querySelector('.tkc-capflash, #flash.an')?.id;
      // One flash can cause several changes in the page, so an entry is added only when it differs
      // from the last one.
      if (weiss !== undefined && weiss !== blitze.at(-1)) blitze.push(weiss);
    }).observe(document, { subtree: true, childList: true, attributeFilter: ['class'] });
    return blitze;
  });
  await tippen('shutter');
  await schirm('reviewScreen');
  assert.deepEqual(await blitze.jsonValue(), ['flash'], 'nothing flashes before the photo');
  const masse = await seite.evaluate(async () => {
    const bild = document.querySelector<HTMLImageElement>('#reviewMedia')!;
    await bild.decode();
    return [bild.naturalWidth, bild.naturalHeight];
  });
  assert.deepEqual(masse, [1800, 1200]);

  // Read before the guest leaves, because the next round gets another name.
  const runde = await fenster.evaluate((f) => f.RUNDE);
  await tippen('keepBtn');
  await schirm('qrScreen');
  // The upload carries the name of the round with a number after it, here 1 for its first picture.
  assert.deepEqual(abgelegt, [`?source=booth&mode=photo&runde=${runde}1`]);
  assert.equal(await seite.isVisible('text=Per Selfie'), true);
  const code = new URL((await seite.getAttribute('#dlQr', 'src')) ?? '', seite.url());
  assert.match(code.searchParams.get('data') ?? '', /share\.html\?p=velmaris_\d+_/);

  await tippen('newRound');
  await schirm('attractScreen');
  const danach = await fenster.evaluate((f) => [f.RUNDE, f.lastCapture, f.lastRoh]);
  assert.match(String(danach[0]), /^r[a-z0-9]{1,24}$/);
  assert.notEqual(danach[0], runde);
  assert.deepEqual(danach.slice(1), [null, null]);
  assert.deepEqual(fehler, []);
});

test('every mode ends in its kind of result and is stored under its name', async () => {
  const { fenster, aufnehmen, tippen, schirm, seite, abgelegt, fehler } = await boothprobe({
    settings: { gif: { bilder: 2, msProBild: 100, pingpong: false } },
  });
  // Mode, beginning of the data URL, whether it can be printed, and the name it is stored under. A
  // video is stored as a boomerang.
  const faelle: [Modus, string, boolean, string][] = [
    ['strip', 'data:image/jpeg', true, 'strip'],
    ['gif', 'data:image/gif', false, 'gif'],
    ['boomerang', 'data:video/mp4', false, 'boomerang'],
    ['video', 'data:video/mp4', false, 'boomerang'],
  ];
  for (const [modus, anfang, druckbar, name] of faelle) {
    if (modus === 'video') {
      // Not awaited: the tap waits by itself until the button appears during the recording below.
      // The catch keeps a failed tap from ending the run as an unhandled rejection.
      seite.tap('#stopVideoBtn').catch(() => {});
    }
    await aufnehmen(modus);
    const dataUrl = await fenster.evaluate((f) => f.lastCapture?.dataUrl.slice(0, 40) ?? '');
    assert.ok(dataUrl.startsWith(anfang), `${modus}: ${dataUrl}`);
    if (anfang.includes('video')) {
      // A recording without a picture has a beginning too.
      await seite.waitForFunction(
        () => document.querySelector<HTMLVideoElement>('#reviewVideo')!.videoWidth > 0,
      );
    }
    assert.equal(await seite.isVisible('#printBtn'), druckbar, modus);
    await tippen('keepBtn');
    await schirm('qrScreen');
    // The name has to be followed directly by the round, so a longer name would not pass.
    assert.match(abgelegt.at(-1) ?? '', new RegExp(`mode=${name}&runde=r`));
    await tippen('newRound');
  }
  assert.deepEqual(fehler, []);
});
