/*
 * Plays a guest on the two camera pages in a browser, against a box set up for the test.
 * inJederForm resizes the page at a screen and has unerreichbare name the buttons that a finger
 * would miss. The steps build on each other: a screen can be measured only once the click, upload
 * or reload before it has brought it up.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { testbild } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';

/** Phones as they are held; browsers take a fifth of the height. */
const FORMEN = [
  [390, 844],
  [390, 664],
  [360, 640],
  [844, 390],
  [664, 390],
] as const;

/** Buttons that something covers, or that cannot be scrolled to. */
const unerreichbare = (seite: Page, schirm: string) =>
  seite.locator(`${schirm} :is(button, a):visible`).evaluateAll((knoepfe) =>
    knoepfe.flatMap((knopf) => {
      // The jump has to be instant: during a smooth scroll the rectangle read next would still be
      // moving.
      knopf.scrollIntoView({ block: 'center', behavior: 'instant' });
      const { height, left, top, width } = knopf.getBoundingClientRect();
      // What lies on top at the middle of the button. An icon inside the button passes through
      // contains; a cover, or null for a point outside the window, does not, and the button's id
      // or label goes into the list.
      const oben = document.elementFromPoint(left + width / 2, top + height / 2);
      return knopf.contains(oben) ? [] : knopf.id || knopf.ariaLabel;
    }),
  );

/**
 * The last form stays set afterwards, so the steps that follow run at 664×390 until something
 * resizes the page.
 */
async function inJederForm(seite: Page, schirm: string, pruefen?: (form: string) => Promise<void>) {
  for (const [width, height] of FORMEN) {
    await seite.setViewportSize({ width, height });
    const form = `${schirm} ${width}×${height}`;
    assert.deepEqual(await unerreichbare(seite, schirm), [], form);
    await pruefen?.(form);
  }
}

const OPTIONEN = { hasTouch: true, reducedMotion: 'reduce' } as const;

test('however a phone is held, the disposable camera shows its picture, its film and every button', async () => {
  const b = await testbox();
  const wie = { name: 'Anna & Jonas', enthuellung: 'manuell', video: { an: true, sek: 3 } };
  const { code, id } = (await b.fragen('POST', '/api/einwegkameras', wie)).antwort.set;
  const { seite } = await neueSeite(OPTIONEN);
  await seite.goto(`${b.basis}/einwegkamera.html?code=${code}`);
  await seite.waitForSelector('#start:not(.laedt)');
  await inJederForm(seite, '#start');
  // A small phone, or a page that its guest has enlarged
  await seite.setViewportSize({ width: 320, height: 454 });
  const [karton, titel] = await Promise.all(
    ['#karton', '#start h1'].map((wahl) => seite.locator(wahl).boundingBox()),
  );
  assert.ok(titel!.y > karton!.y + karton!.height, 'the camera covers no words');
  await seite.click('#nehmen');
  await seite.waitForSelector('#kamera:not([hidden])');
  await inJederForm(seite, '#kamera', async (form) => {
    const { height, width } = (await seite.locator('#sucher').boundingBox())!;
    assert.ok(width > 240 && height > 240, form);
  });
  await seite.click('#dose');
  await inJederForm(seite, '#labor');

  // The page keeps its guest under this key. Sending it along puts the shots below on the film of
  // the guest whose page is reloaded.
  const gast = await seite.evaluate((c) => localStorage.getItem(`vl-ewk-${c}`), code);
  const body = new Uint8Array(await testbild('jpeg', { breite: 40, hoehe: 30 }));
  const headers = { 'Content-Type': 'image/jpeg' };
  for (let i = 0; i < 27; i++) {
    const wohin = `${b.basis}/api/einwegkamera/${code}/foto?gast=${gast}&id=${i}`;
    await fetch(wohin, { method: 'POST', headers, body });
  }
  await b.fragen('POST', `/api/einwegkameras/${id}/entwickeln`);
  await seite.reload();
  await seite.locator('#streifen button').nth(26).waitFor();
  await inJederForm(seite, '#film', async (form) => {
    const formen = await seite
      .locator('#streifen button')
      .evaluateAll((alle) => alle.map((k) => (k.clientHeight / k.clientWidth).toFixed(1)));
    // Height over width, to one decimal. The set folds equal ratios together, so a single
    // deviating button adds a second entry and no buttons at all leave it empty; both fail.
    assert.deepEqual([...new Set(formen)], ['1.3'], `each picture shows as a whole: ${form}`);
  });
});

test('however a phone is held, the instant camera can be released and the print decorated', async () => {
  const b = await testbox();
  const { seite } = await neueSeite(OPTIONEN);
  // Installed before the page loads, so that runFor can later carry its timers over 9.5 seconds at
  // once.
  await seite.clock.install();
  await seite.goto(`${b.basis}/cam.html`);
  await seite.locator('#filter button').first().waitFor();
  await inJederForm(seite, '.griffe');
  const buffer = await testbild('jpeg', { breite: 400, hoehe: 300 });
  await seite.setInputFiles('#datei', { name: 'a.jpg', mimeType: 'image/jpeg', buffer });
  await seite.waitForSelector('#developStage:not([hidden])');
  await seite.clock.runFor(9500);
  await seite.waitForSelector('#taten:not([hidden])');
  await inJederForm(seite, '#developStage');
  await seite.click('#verzieren');
  await inJederForm(seite, '#decorateStage');
});
