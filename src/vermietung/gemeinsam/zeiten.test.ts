/*
 * Checks who gets the booth on one day: whether two spans of time collide, and which of several
 * reserved bookings comes first. Each pair of times is compared both ways round, as the answer
 * must not depend on the order.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { tagVon } from '../../gemeinsam/tage.ts';
import { neueBuchung } from '../annahme.ts';
import { timesOverlap, vorgaenger } from './zeiten.ts';

test('two parties of one day overlap unless one ends before the other begins', () => {
  // An end that isn't later than its start counts as 24:00, so 19:00 to 01:00 still meets 20:00 to
  // 23:00.
  const faelle: [von1: string, bis1: string, von2: string, bis2: string, trifft: boolean][] = [
    ['10:00', '14:00', '14:00', '18:00', false],
    ['10:00', '14:01', '14:00', '18:00', true],
    ['19:00', '01:00', '20:00', '23:00', true],
    ['19:00', '01:00', '21:00', '02:00', true],
    ['10:00', '19:00', '19:00', '01:00', false],
    ['00:00', '23:59', '18:00', '00:00', true],
  ];
  for (const [von1, bis1, von2, bis2, trifft] of faelle) {
    assert.equal(timesOverlap(von1, bis1, von2, bis2), trifft, `${von1}-${bis1}, ${von2}-${bis2}`);
    assert.equal(timesOverlap(von2, bis2, von1, bis1), trifft);
  }
});

test('of two who were both asked for the deposit of one day, the first one keeps it', () => {
  const gefragt = (name: string, felder: object = {}) =>
    neueBuchung(undefined, {
      date: tagVon(),
      email: `${name}@example.org`,
      anzahlung: { prozent: 30, betragCent: 100 },
      ...felder,
    });
  const [neueste, zweite, erste] = [gefragt('carla'), gefragt('benno'), gefragt('greta')];
  // Newest first, because vorgaenger takes the last reserved entry as the earliest.
  const alle = [neueste, zweite, erste];
  assert.deepEqual(
    alle.map((buchung) => vorgaenger(buchung, alle)),
    [erste, erste, undefined],
  );
  // A declined booking reserves nothing, so the next oldest moves up.
  const abgesagt = { ...erste, status: 'abgelehnt' } as const;
  assert.equal(vorgaenger(neueste, [neueste, zweite, abgesagt]), zweite);
});
