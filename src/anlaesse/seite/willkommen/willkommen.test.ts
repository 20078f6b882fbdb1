/*
 * Calls the functions that tidy up settings directly, and runs scenes and calls in a browser page
 * through window.VelmarisWillkommen. The page's clock is held before it loads, so the count of
 * calls starts at zero and the expected words can be told in advance.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer, uhrAnhalten } from '../../../../test/browser.ts';
import type {} from '../../public/willkommen.ts';
import { pausenMs } from './lockruf.ts';
import { optionen } from './optionen.ts';

test('scenes take settings of any kind, and calls keep their distance', () => {
  // 5 and 0.1 are cut to the limits. 'x' gives NaN, and like 0 it falls back to 1 before the
  // limits apply.
  const tempo = [5, 0.1, 'x', 0, undefined].map((t) => optionen({ tempo: t }).tempo);
  assert.deepEqual(tempo, [2, 0.5, 1, 1, 1]);
  // Objects inherit a 'constructor', but scenes are looked up among the table's own keys. Only
  // false turns the camera off, so null leaves it on.
  const { szene, fotos, kamera, unterzeile } = optionen({
    szene: 'constructor',
    fotos: 'x',
    kamera: null,
    unterzeile: 'x'.repeat(99),
  });
  assert.deepEqual([szene, fotos, kamera, unterzeile.length], ['konfetti', [], true, 80]);
  assert.deepEqual([3, 500, undefined, '30'].map(pausenMs), [6000, 120_000, 14_000, 30_000]);
});

test('the waiting screen calls, and whatever scene came before is gone', async () => {
  // Without a margin the screen is as wide as the viewport, which the confetti count below relies
  // on.
  const seitenInhalt = `<!doctype html><html lang="de"><title>Booth</title><body style="margin:0">
    <script src="/optik.js"></script>
    <div id="attractScreen" class="screen active"><div class="front"><h1 id="attractTitle">Anna &amp; Jonas</h1>
    <div id="touchHint">Los</div></div></div>
    <script type="module" src="/willkommen.js"></script></body></html>`;
  const basis = await seitenServer((app) => {
    app.get('/startbild', (_, antwort) => void antwort.send(seitenInhalt));
    app.get('/api/settings', (_, antwort) => void antwort.json({}));
  });
  const { seite, fehler } = await neueSeite();
  // No call of its own comes between.
  await uhrAnhalten(seite);
  await seite.goto(`${basis}/startbild`);
  await seite.waitForFunction(() => window.VelmarisWillkommen);
  const stand = await seite.evaluate(() => {
    const { start, szenen = [], lockrufJetzt } = window.VelmarisWillkommen!;
    const wirt = document.getElementById('attractScreen');
    const teile = szenen.map((szene) => {
      start(wirt, { szene, unterzeile: 'Am 14. Juni', kamera: szene !== 'ruhig' });
      return document.querySelectorAll('#wkSzene > *').length;
    });
    // The array serves only to call three times. Trimming and dropping the empty text leaves two
    // calls, so the third begins again with the first.
    const worte = ['', ' Huhu ', 'Hier'].map(() => {
      lockrufJetzt(wirt, { texte: [' Huhu ', '', 'Hier'] }, ['herz']);
      return document.getElementById('wkLockruf')?.textContent;
    });
    // Started without a subtitle, this scene has to take the previous one's line away.
    start(wirt, { szene: 'ruhig' });
    return {
      teile,
      worte,
      rufe: wirt?.dataset.lockruf,
      szenen: document.querySelectorAll('#wkSzene').length,
      unterzeile: document.getElementById('wkUnterzeile'),
    };
  });
  const breite = seite.viewportSize()!.width;
  // The pieces follow the order of the scenes. The width divided by 20 holds up to 1440 pixels,
  // where the confetti stops at 72.
  assert.deepEqual(stand, {
    teile: [Math.round(breite / 20), 4, 4, 24, 0, 2, 9, 14, 1],
    worte: ['Huhu', 'Hier', 'Huhu'],
    rufe: '3',
    szenen: 1,
    unterzeile: null,
  });
  assert.deepEqual(fehler, []);
});
