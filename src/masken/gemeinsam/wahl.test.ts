/*
 * Checks the costume tables against each other and the rules by which `wahl.ts` picks from them.
 * The first test follows ids from table to table, so a misspelt one shows up by name. The other
 * two run the dealing of roles and the order of precedence between settings, occasion and standard
 * on fixed cases.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ANLAESSE } from '../../anlaesse/gemeinsam/anlaesse.ts';
import { HAND, TEILE } from '../seite/teile/teile.ts';
import { ANLASS, ANLASS_GRUPPEN, STANDARD, STANDARD_GRUPPEN } from './anlass-kostueme.ts';
import { GRUPPEN, KOSTUEME } from './kostueme.ts';
import { fuerAnlass, gruppenAus, gruppenWahl, kostuemFuer } from './wahl.ts';

test('everything that the tables name exists, for every occasion', () => {
  // Returns the missing ids themselves, so a failed comparison with `[]` names them. `hasOwn`
  // keeps inherited names such as `constructor` from passing as entries.
  const fehlend = (ids: readonly string[], tabelle: object) =>
    ids.filter((id) => !Object.hasOwn(tabelle, id));
  const kostueme = Object.values(KOSTUEME);
  assert.deepEqual(
    fehlend(
      kostueme.flatMap((k) => k.teile),
      TEILE,
    ),
    [],
  );
  assert.deepEqual(
    fehlend(
      kostueme.flatMap((k) => k.hand ?? []),
      HAND,
    ),
    [],
  );
  assert.ok(kostueme.every((k) => !k.symbol || k.teile.includes(k.symbol)));
  const angeboten = [
    ...Object.values(ANLASS).flat(),
    ...STANDARD,
    ...Object.values(GRUPPEN).flatMap((g) => g.rollen),
  ];
  assert.deepEqual(fehlend(angeboten, KOSTUEME), []);
  assert.deepEqual(
    fehlend([...Object.values(ANLASS_GRUPPEN).flat(), ...STANDARD_GRUPPEN], GRUPPEN),
    [],
  );
  // Compares the order as well as the ids: an occasion added to one table needs the same place in
  // the other.
  assert.deepEqual(
    Object.keys(ANLASS),
    ANLAESSE.map((a) => a.id),
  );
});

test('a crew deals out its roles in the order of arrival', () => {
  const rollen = (gruppe: string, leute: number) =>
    Array.from({ length: leute }, (_, i) => kostuemFuer(gruppenWahl(gruppe)!, i)).join(' ');
  // With `chef` and four roles, place 4 takes index 1 + (3 % 3) = 1, so the second role comes
  // round again and the first is not repeated. Without `chef` the count simply wraps: place 2 of
  // two roles is 2 % 2 = 0.
  const faelle: [string, number, string][] = [
    ['piraten', 5, 'pirat matrose matrose matrose matrose'],
    ['koenigshof', 6, 'krone koenigin narr gentleman koenigin narr'],
    ['wildwest', 5, 'cowboy schnauzer cowboy blumen cowboy'],
    ['himmelhoelle', 3, 'engel teufel engel'],
  ];
  for (const [gruppe, leute, erwartet] of faelle) assert.equal(rollen(gruppe, leute), erwartet);
  assert.equal(kostuemFuer({ mix: [] }, 2), undefined);
});

test('what the operator chose comes before the occasion, and unknown ids drop out', () => {
  assert.deepEqual(gruppenAus({ gruppenAn: false, gruppen: ['band'] }, 'hochzeit'), []);
  assert.deepEqual(gruppenAus({ gruppen: ['band', 'constructor'] }, 'hochzeit'), ['band']);
  // An empty list counts as no choice, so the occasion decides; switching crews off takes
  // `gruppenAn: false`.
  assert.deepEqual(gruppenAus({ gruppen: [] }, 'western'), ['wildwest']);
  assert.deepEqual(gruppenAus(undefined, 'constructor'), [...STANDARD_GRUPPEN]);
  assert.deepEqual(fuerAnlass(''), [...STANDARD]);
});
