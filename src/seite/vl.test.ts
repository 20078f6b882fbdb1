/*
 * Opens a small page with the real page script in a browser and watches it under a clock that the
 * test moves by hand. Toasts are checked by their order and by when they go, icons by the style
 * property set on them and by the file behind it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import type {} from './public/vl/vl.klassisch.ts';

test('toasts of the page script stack and leave one after the other; icons get their file', async () => {
  const basis = await seitenServer((app) => {
    app.get('/probe', (_, r) => {
      r.send(`<!doctype html><link rel="stylesheet" href="/ui/layout.css"><script src="/vl/vl.js"></script>
        <body><i data-symbol="druck"></i><i data-symbol=""></i>`);
    });
  });
  const { seite } = await neueSeite();
  await seite.clock.install();
  await seite.goto(`${basis}/probe`);
  // With the clock standing still, only runFor moves time, so a slow machine can't make a toast
  // leave early.
  await seite.clock.pauseAt(Date.now() + 3_600_000);
  const toasts = seite.locator('[role="status"] > .vl-meldung');
  await seite.evaluate(() => void window.vl.meldung('Eins', 'gut', 0));
  await seite.clock.runFor(1000);
  await seite.evaluate(() => void window.vl.meldung('Zwei'));
  await seite.clock.runFor(100);
  assert.deepEqual(await toasts.allTextContents(), ['Eins', 'Zwei']);
  assert.ok(await toasts.first().evaluate((t) => t.matches('.vl-meldung--gut.is-da')));
  // 1000 + 100 + 1800: "Eins" is now 2900 ms old and gone, "Zwei" only 1900 ms and still there.
  await seite.clock.runFor(1800);
  assert.deepEqual(await toasts.allTextContents(), ['Zwei']);

  const bilder = await seite.$$eval('[data-symbol]', (alle) =>
    alle.map((e) => (e as HTMLElement).style.getPropertyValue('--vl-symbol')),
  );
  assert.deepEqual(bilder, ['url("/assets/icons/druck.svg")', '']);
  assert.equal((await fetch(`${basis}/assets/icons/druck.svg`)).status, 200);
});
