/*
 * Loads a small probe page in a real browser and checks the icon kit from outside, through the
 * functions it puts on `window`. Both tests open the same page in a fresh tab; the first compares
 * drawings, names and warnings, the second steps a held clock through two toasts.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { bis } from '../../test/bis.ts';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import { ZEICHNUNGEN } from './gemeinsam/zeichnungen.ts';
import type {} from './public/icons.ts';

/**
 * One older name that resolves, one name that doesn't, and the hidden `#toast` that `meldung`
 * looks up by id.
 */
const server = seitenServer((app) => {
  app.get('/probe', (_, r) => {
    r.send(`<!doctype html><body><i data-ic="printer"></i><i data-ic="gibt-es-nicht"></i>
      <div id="toast" style="display:none"></div><script type="module" src="/icons.js"></script>`);
  });
});

test('no two icons share a drawing, and the older names still find theirs', async () => {
  const bilder = Object.values(ZEICHNUNGEN);
  assert.deepEqual([bilder.length, new Set(bilder).size], [66, 66]);

  const { seite } = await neueSeite();
  const warnungen: string[] = [];
  seite.on('console', (m) => warnungen.push(m.text()));
  await seite.goto(`${await server}/probe`);
  const stand = await seite.evaluate(() => ({
    namen: window.VelmarisIcons.namen.length,
    ziel: document.querySelector('i use')?.getAttribute('href'),
    da: document.querySelector<SVGElement>('#i-printer')?.innerHTML,
    wie: document.querySelector<SVGElement>('#i-drucken')?.innerHTML,
    offen: window.VelmarisIcons.anwenden(),
    leer: window.icon('gibt-es-nicht'),
  }));
  // 66 drawings plus 33 older names make 99. `offen` is 1 because the page's own run has already
  // replaced the printer and removed its `data-ic`.
  assert.deepEqual(stand, {
    namen: 99,
    ziel: '#i-printer',
    da: stand.wie,
    wie: stand.wie,
    offen: 1,
    leer: '',
  });
  // The unknown name warns three times: at page start, in `anwenden()` and in `icon()`.
  await bis(() => warnungen.filter((w) => w.startsWith('[icons] unbekannt:')).length === 3);
});

// The first toast would end at 2600 ms, 600 ms into the second. The second lasts 4200 ms, so it
// still shows after 4100 and is gone after 4300.
test('a toast shows its text as it is, and a newer one stays its full time', async () => {
  const { seite } = await neueSeite();
  await seite.clock.install();
  await seite.goto(`${await server}/probe`);
  await seite.clock.pauseAt(Date.now() + 3_600_000);
  const toast = seite.locator('#toast');
  await seite.evaluate(() => window.toastGut('<b>Eins</b>'));
  assert.equal(await toast.textContent(), '<b>Eins</b>');
  await seite.clock.runFor(2000);
  await seite.evaluate(() => window.toastFehler('Zwei'));
  await seite.clock.runFor(4100);
  assert.ok(await toast.isVisible());
  await seite.clock.runFor(200);
  assert.ok(!(await toast.isVisible()));
});
