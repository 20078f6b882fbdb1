/*
 * Registers three add-ons at one station, one throwing, one rejecting and one recording, then
 * passes it once. `console.warn` stays replaced until a `setImmediate` turn has gone by, because
 * the rejection is reported later than the throw.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { anStation, passieren } from './seite/stationen.ts';

test('an add-on that fails stops neither the others at its station nor the booth', async () => {
  const { warn } = console;
  const beschwerden: unknown[] = [];
  console.warn = (...worte) => void beschwerden.push(worte[0]);
  const schirme: string[] = [];
  anStation('schirm', () => {
    throw new Error('no microphone');
  });
  anStation('schirm', async () => Promise.reject(new Error('no model')));
  anStation('schirm', (id) => schirme.push(id));
  passieren('schirm', 'liveScreen');
  await new Promise(setImmediate);
  console.warn = warn;
  assert.deepEqual(schirme, ['liveScreen']);
  assert.equal(beschwerden.length, 2);
});
