/*
 * Tries the service worker in a real browser against a test box: two pages are visited under its
 * control, the network is cut, and titles tell whether a kept copy or the waiting page came. The
 * order matters, since a copy can arise only while the box still answers.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { bis } from './bis.ts';
import { testbox } from './box.ts';
import { neueSeite } from './browser.ts';

test('a visited page opens while the box is away, and returns by itself', async () => {
  // Answers with an operator's brand are never kept, and must not keep the others out.
  const b = await testbox({ settings: { brandName: 'Foto Anna' } });
  b.vorab.get('/probe-privat', (_, antwort) => {
    antwort.set('Cache-Control', 'no-store').type('html').send('<title>Schlüssel</title>');
  });
  b.vorab.get('/probe', (_, antwort) => void antwort.type('html').send('<title>Besucht</title>'));
  const { seite } = await neueSeite({ serviceWorkers: 'allow' });
  await seite.goto(`${b.basis}/probe`);
  await seite.evaluate(async () => {
    await navigator.serviceWorker.register('/sw.js');
    await navigator.serviceWorker.ready;
    // Ready means active, not yet in charge of this page; without the wait, the visits below could
    // go past the worker and leave no copy.
    if (!navigator.serviceWorker.controller) {
      await new Promise((da) => navigator.serviceWorker.addEventListener('controllerchange', da));
    }
  });
  for (const pfad of ['/probe', '/probe-privat']) await seite.goto(b.basis + pfad);
  const behalten = (pfad: string) =>
    seite.evaluate(async (pfad) => Boolean(await caches.match(pfad)), pfad);
  assert.ok(await behalten('/booth.html'), 'the core is there from the start');
  // What was visited is kept beside its delivery.
  await bis(() => behalten('/probe'));
  await seite.context().setOffline(true);
  const titel = async (pfad: string) => {
    await seite.goto(b.basis + pfad);
    return seite.title();
  };
  assert.equal(await titel('/probe'), 'Besucht');
  assert.equal(await titel('/probe-privat'), 'Einen Moment bitte');
  assert.equal(await titel('/nie-gesehen'), 'Einen Moment bitte');
  // Nothing here loads the page again after the network returns, so the new title has to come from
  // the waiting page's own doing.
  await seite.goto(`${b.basis}/probe-privat`);
  await seite.context().setOffline(false);
  await seite.waitForFunction(() => document.title === 'Schlüssel');
});
