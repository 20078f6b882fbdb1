/*
 * Opens a small start screen in a browser page and checks how an occasion's world and the look
 * share the same colour properties on the body. After each change of look, one snapshot of the
 * body and the vlWelt layer tells who won. The server's settings have to change before setzen is
 * called, because the world's wrapper around setzen asks for them again right afterwards.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../../test/browser.ts';
import type {} from '../public/anlaesse.ts';
import type {} from '../public/anlass-welten.ts';

const STARTBILD = `<!doctype html><html lang="de"><title>Booth</title>
<body><script src="/optik.js"></script>
<div id="attractScreen"><h1 id="attractTitle">Sommerfest</h1></div>
<script type="module" src="/anlaesse.js"></script>
<script type="module" src="/anlass-welten.js"></script></body></html>`;

test('the world lies over the look of its occasion and leaves the operator another one', async () => {
  let einstellungen: object = { anlass: 'sommerfest', optik: 'konfetti' };
  const basis = await seitenServer((app) => {
    app.get('/startbild', (_, antwort) => void antwort.send(STARTBILD));
    app.get('/api/settings', (_, antwort) => void antwort.json(einstellungen));
  });
  const { seite, fehler } = await neueSeite({ reducedMotion: 'reduce' });
  const stand = () =>
    seite.evaluate(() => ({
      welt: document.body.dataset.welt,
      grund: document.body.dataset.grund,
      farbe: document.body.style.getPropertyValue('--k-violett'),
      ebene: document.getElementById('vlWelt')?.dataset.id,
    }));
  await seite.goto(`${basis}/startbild`);
  await seite.waitForSelector('body[data-welt]');
  const sommer = { welt: 'sommerfest', grund: 'hell', farbe: '#FF8C42', ebene: 'sommerfest' };
  assert.deepEqual(await stand(), sommer);

  // The look is applied again with every change of a setting; the picture behind stays the same.
  const [danach, dieselbe] = await seite.evaluate(() => {
    const vorher = document.getElementById('vlWelt');
    // The wrapper lays the world's values again before setzen returns, so the colour can be read
    // in the same breath, without waiting for the server.
    window.VelmarisOptik.setzen('konfetti');
    const farbe = document.body.style.getPropertyValue('--k-violett');
    window.VL_WELTEN?.anwenden({ anlass: 'sommerfest', optik: 'konfetti' }, window.VL_ANLAESSE);
    return [farbe, vorher === document.getElementById('vlWelt')];
  });
  assert.deepEqual([danach, dieselbe], ['#FF8C42', true]);

  const eigen = { grund: '#FFE3EC', knopf: '#FF7BA5' };
  einstellungen = { anlass: 'sommerfest', optik: 'eigen', optikEigen: eigen };
  await seite.evaluate((e) => window.VelmarisOptik.setzen('eigen', e), eigen);
  // The world goes when the server's answer is in, not with setzen itself. It then leaves the
  // colour and the ground alone, since the own look has already put its values there.
  await seite.waitForSelector('body:not([data-welt])');
  assert.deepEqual(await stand(), {
    welt: undefined,
    grund: 'hell',
    farbe: '#FFE3EC',
    ebene: undefined,
  });

  einstellungen = { anlass: 'gala', optik: 'samt' };
  await seite.evaluate(() => window.VelmarisOptik.setzen('samt'));
  // No world stands at this point, so setzen lays nothing by itself and the layer comes with the
  // refresh that follows.
  await seite.waitForSelector('#vlWelt[data-id="gala"]');
  assert.equal((await stand()).grund, undefined);
  assert.deepEqual(fehler, []);
});
