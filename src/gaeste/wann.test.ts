/*
 * Checks how a point in time is put into words for guests, seen from a fixed evening.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { wann } from './seite/wann.ts';

test('tomorrow is the next day, also in the night in which the clocks change', (t) => {
  process.env.TZ = 'Europe/Berlin';
  // The next day has 23 hours: 24 hours after 23:30 it is already 00:30 on the 29th, so adding a
  // day's milliseconds would miss tomorrow.
  t.mock.timers.enable({ apis: ['Date'], now: new Date('2027-03-27T23:30').getTime() });
  const gesagt = (zeit: string) => wann(new Date(zeit).getTime(), { morgen: 'morgen' });
  assert.deepEqual(['2027-03-27T23:59', '2027-03-28T18:00', '2027-03-29T18:00'].map(gesagt), [
    'heute um 23:59 Uhr',
    'morgen um 18:00 Uhr',
    'Montag, 29. März um 18:00 Uhr',
  ]);
});
