/*
 * Pins the order in which a queue with a single slot serves its callers.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { stapel } from './zeitplan.ts';

test('who wants much waits by turns with all others, and one goes before them all', async () => {
  const machen = stapel(() => 1, 'booth');
  const gemacht: string[] = [];
  // No call waits for another, so a1 takes the slot and six are queued when it ends.
  const wuensche = ['a1', 'a2', 'a3', 'b1', 'booth1', 'a4', 'booth2'].map((wunsch) =>
    machen(async () => void gemacht.push(wunsch), wunsch.replace(/\d/, '')),
  );
  await Promise.all(wuensche);
  // The first had nobody before him.
  assert.deepEqual(gemacht, ['a1', 'booth2', 'booth1', 'a4', 'b1', 'a3', 'a2']);
});
