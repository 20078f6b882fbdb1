import assert from 'node:assert/strict';
import { test } from 'node:test';
import { timesOverlap } from './zeiten.ts';

test('two parties of one day overlap unless one ends before the other begins', () => {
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
