/*
 * Checks the compositions and stage colours against the real table of worlds, not against samples.
 * Expected lists therefore depend on the order of that table: adding or moving a world can change
 * them.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { kontrast } from '../../gemeinsam/farbe.ts';
import { buehnenfarben } from './buehnenfarben.ts';
import { auftritt, ORDNUNGEN, type Ordnung, VON_HAND } from './ordnungen.ts';
import { WELTEN } from './welt-tabelle.ts';

/**
 * Compositions in table order. Worlds set by hand are left out here but still count in the turn,
 * so a list may skip a step.
 */
const mit = (zeichen: string) =>
  Object.entries(WELTEN)
    .filter(([id, welt]) => welt.zeichen === zeichen && !VON_HAND[id])
    .map(([id]) => auftritt(id).ordnung);

test('worlds with the same border sign take turns in how their figures stand', () => {
  assert.deepEqual(mit('blaupause'), ['rahmen', 'seiten']);
  assert.deepEqual(mit('luftschlangen').slice(0, 3), ['boden', 'gruppen', 'treppe']);
  const alle = Object.keys(WELTEN).map((id) => auftritt(id).ordnung);
  assert.deepEqual(new Set(alle), new Set(Object.keys(ORDNUNGEN)));
  assert.equal(auftritt('unbekannt').ordnung, 'ecken');
  // An inherited property name must count as unknown too.
  assert.equal(auftritt('constructor').ordnung, 'ecken');
});

test('the compositions have their figures, and a quiet one leaves out its silhouettes', () => {
  const zahl = (name: Ordnung) => ORDNUNGEN[name].length;
  assert.deepEqual(
    (['kranz', 'seiten', 'tapete', 'schweif', 'schale'] as const).map(zahl),
    [12, 8, 33, 11, 8],
  );
  // The cells that stand out keep their places although the last of every second row is missing.
  assert.deepEqual(
    ORDNUNGEN.tapete.flatMap(([, x, y, , , rolle]) =>
      rolle === 't' ? [] : [[rolle, Math.round(x), Math.round(y)]],
    ),
    [
      ['a', 19, 9],
      ['h', 12, 30],
      ['b', 12, 71],
      ['a', 89, 71],
    ],
  );
  // "boden" has seven figures; "leise" removes its one silhouette.
  assert.equal(auftritt('sommerfest').plaetze.length, 6);
});

test('on every ground the figures and their ink can be seen', () => {
  // Collects the ids, so a failure names the worlds concerned.
  const schwach = Object.entries(WELTEN).flatMap(([id, welt]) => {
    const { grund, a, b, h, tinte } = buehnenfarben(welt);
    return [a, b, h, tinte].some((farbe) => kontrast(farbe, grund) < 1.3) ? [id] : [];
  });
  assert.deepEqual(schwach, []);
});
