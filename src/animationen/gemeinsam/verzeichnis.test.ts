/*
 * Checks the catalogue and the event variants by their counts, by sampled places and by looking up
 * ids. The expected values are written out by hand, so an animation added or dropped in either
 * list fails here.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ausSet, EVENT, KATALOG, label, nach } from './verzeichnis.ts';

const zahl = (liste: readonly { typ: string }[]) =>
  ['warten', 'countdown', 'cheese'].map((typ) => liste.filter((a) => a.typ === typ).length);

test('both lists hold 139 animations under their places', () => {
  assert.deepEqual(zahl(KATALOG), [30, 50, 59]);
  assert.deepEqual(zahl(EVENT), [30, 50, 59]);
  // The samples sit where one group ends or the next begins: 30 waits, then ten motions with five
  // endings up to 80, then the flashes.
  const stichproben: [number, string, number][] = [
    [30, 'Sternfeld', 6000],
    [31, 'Blur-Zoom · Ring', 3300],
    [80, 'Segment-Kreis · Regieanweisung', 3300],
    [100, 'Doppelbelichtung · Hartblitz', 700],
    [139, 'Rütteln · Sanft', 700],
  ];
  for (const [nr, name, dauerMs] of stichproben) {
    const { typ } = KATALOG[nr - 1]!;
    assert.deepEqual(KATALOG[nr - 1], { nr, name, typ, dauerMs });
  }
});

test('a variant is found by its exact id alone', () => {
  assert.equal(nach('HZ-F6')?.name, 'Rütteln');
  for (const id of ['PN-F6', 'hz-w2', ' HZ-W2', 'HZ-W2 Linksbündig']) assert.equal(nach(id), null);
  assert.equal(label('HZ-W2'), 'HZ-W2 Linksbündig');
  assert.equal(label('ring'), 'ring');
  // An empty moment filters nothing, just like a missing one.
  assert.deepEqual(
    [ausSet('PN', 'cheese'), ausSet('HZ'), ausSet('HZ', ''), ausSet('XX')].map((l) => l.length),
    [5, 14, 14, 0],
  );
});
