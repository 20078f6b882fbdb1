/*
 * Opens the waiting screen and follows its ways out: a touch leads to the booth, while holding the
 * lower left corner for three seconds leads to the settings, by way of a PIN once one is set. The
 * page's clock is stopped, so a hold lasts exactly as long as the test says.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';

test('the waiting screen leads guests to the booth, and only its operator further', async () => {
  const box = await testbox({
    settings: {
      eventName: 'Anna & Jonas',
      whitelabel: true,
      brandName: '',
      attract: { hint: '' },
      texte: { 'attract.titel': 'Kommt her!', 'attract.knopf': '  ' },
    },
  });
  const { seite, fehler } = await neueSeite({ viewport: { width: 1280, height: 800 } });
  const oeffnen = async () => {
    await seite.goto(`${box.basis}/wartebildschirm.html`);
    await seite.waitForFunction(() => document.querySelector('h1')?.textContent === 'Kommt her!');
  };
  // Presses at 30, 770 in a window of 1280 by 800. Real time doesn't count here; only `runFor`
  // moves the page's timers.
  const warten = async (ms: number) => {
    await seite.mouse.move(30, 770);
    await seite.mouse.down();
    await seite.clock.runFor(ms);
    await seite.mouse.up();
  };
  await seite.clock.install({ time: 0 });
  await seite.clock.pauseAt(1000);
  await oeffnen();
  const felder = await seite.locator('[data-feld], [data-t]').allTextContents();
  assert.deepEqual(felder, [
    'Anna & Jonas',
    '',
    'Kommt her!',
    'Berühren zum Starten',
    'Foto machen',
    '',
  ]);
  // Neither a click at the top edge nor a hold of 2900 ms, 100 short of enough, may leave the
  // page.
  await seite.mouse.click(640, 20);
  await warten(2900);
  assert.match(seite.url(), /wartebildschirm/);
  await warten(3000);
  await seite.waitForURL('**/einstellungen.html');

  await box.fragen('PUT', '/api/settings', { kiosk: { pin: '4711' } });
  await oeffnen();
  await warten(3000);
  for (const z of '4711') await seite.click(`.ziffer:text-is("${z}")`);
  await seite.click('.pin-blatt .gross');
  await seite.waitForURL('**/einstellungen.html');
  await oeffnen();
  await seite.mouse.click(200, 400);
  await seite.waitForURL('**/booth.html');
  assert.deepEqual(fehler, []);
});
