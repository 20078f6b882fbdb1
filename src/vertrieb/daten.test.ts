/*
 * Pins the price arithmetic of the sales pages to worked figures: what a plan costs, what an event
 * leaves over, how amounts are written and when a colour is replaced. The functions are called
 * directly with plain values, so no page or server is needed.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
  ANLAESSE,
  eur,
  lesbar,
  paketPreise,
  planRechnen,
  verdienstRechnen,
} from './gemeinsam/daten.ts';

test('plans cost what their parts cost', () => {
  const drei = { 'foto-wall': true, galerie: true, vermietung: true, fotobox: true };
  // An empty plan means one box and six events. Twenty boxes are cut to 12, which makes 12 × 39 =
  // 468, and zero events count as six again: 468 / 6 = 78. A year costs ten months: 1730 instead
  // of 2076 saves 346.
  const faelle = [
    [{}, { boxen: 1, monat: 39, summe: 39, ersparnis: 78, jeEvent: 6.5 }],
    [
      { boxen: 20, events: 0 },
      { boxen: 12, monat: 468, summe: 468, ersparnis: 936, jeEvent: 78 },
    ],
    [
      { boxen: 3, module: drei, jaehrlich: true, events: 10 },
      { boxen: 3, monat: 173, summe: 1730, ersparnis: 346, jeEvent: 17.3 },
    ],
  ] as const;
  for (const [stand, soll] of faelle) {
    const { boxen, monat, summe, ersparnis, jeEvent } = planRechnen(stand);
    assert.deepEqual({ boxen, monat, summe, ersparnis, jeEvent }, soll);
  }
  assert.deepEqual(
    paketPreise().map(({ preis }) => preis),
    [0, 31, 205],
  );
  assert.deepEqual(
    [eur(1457.6), eur(6.5), eur(19.5, 2)],
    ['1.458\u00a0€', '7\u00a0€', '19,50\u00a0€'],
  );
});

test('an event leaves over what it earns less what it costs', () => {
  const abend = {
    mietpreis: 450,
    zusatzverkauf: 80,
    drucke: 120,
    materialkosten: 0.28,
    km: 40,
    stunden: 5,
    stundensatz: 20,
    boxen: 1,
    paketPreis: 0,
    events: 4,
  };
  const gerundet = (e: typeof abend) => {
    const { db, marge, monat, anteil, zweiteBox } = verdienstRechnen(e);
    return [db.toFixed(2), marge, monat.toFixed(2), anteil, zweiteBox];
  };
  // Income is 450 + 80 = 530 and 364.40 of it remains, 69 percent. Four such events less the 39
  // for the plan give 1418.60, and each event bears 39 / 4 = 9.75. Without income the margin is 0
  // instead of a division by zero.
  assert.deepEqual(gerundet(abend), ['364.40', 69, '1418.60', 9.75, 1]);
  const umsonst = { ...abend, mietpreis: 0, zusatzverkauf: 0, events: 0 };
  assert.deepEqual(gerundet(umsonst), ['-165.60', 0, '-39.00', 39, null]);
});

test('a colour that cannot be read on its ground gives way', () => {
  assert.equal(lesbar('#5FBF7A', '#ffffff', '#000000'), '#000000');
  for (const { farbe, grund } of ANLAESSE) assert.equal(lesbar(farbe, grund), farbe);
});
