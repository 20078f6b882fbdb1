/*
 * Checks when an extra counts as already included in a package, by its article id or by the
 * wording of a feature, also through the packages on which it builds. The last part makes sure
 * that the search ends where packages refer to each other.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { istDabei, mitGrundlagen } from './inhalt.ts';

test('what a package holds, or one on which it builds, is not sold again', () => {
  const paket = (name: string, features: string[], artikelId = '') => ({
    name,
    features,
    bausteine: artikelId ? [{ artikelId, menge: 1 }] : [],
  });
  // These build on each other in a circle, Digital on Premium, Premium on Print, Print on Digital,
  // so each holds what any of them holds.
  const pakete = [
    paket('Digital', ['100 Abzüge', 'Alles aus Premium'], 'art_wand'),
    paket('Print', ['Alles aus Digital', 'Requisitenbox inkl.']),
    paket('Premium', ['Alles aus Paket Print', 'Teppich, Gästebuch und Betreuung vor Ort']),
  ];
  const faelle: [name: string, inDigital: boolean, inPrint: boolean, inPremium: boolean][] = [
    ['Requisiten-Box', true, true, true],
    ['Betreuung vor Ort', true, true, true],
    ['Abzüge', false, false, false],
    ['Wand', false, false, false],
  ];
  for (const [name, ...erwartet] of faelle) {
    // Ids are compared exactly: "art_Wand" is not the "art_wand" in Digital.
    const gefunden = pakete.map((p) => istDabei({ id: `art_${name}`, name }, p, pakete));
    assert.deepEqual(gefunden, erwartet, name);
  }
  // Without its features Digital builds on nothing, while Print still builds on Digital: inclusion
  // goes one way only.
  const einzeln = [pakete[1]!, { ...pakete[0]!, features: [] }];
  assert.ok(istDabei({ id: 'art_wand', name: 'Blumenwand' }, einzeln[0], einzeln));
  assert.ok(!istDabei({ name: 'Requisiten-Box' }, einzeln[1], einzeln));
  assert.ok(!istDabei({ name: 'Requisiten-Box' }, undefined, einzeln));

  // Where each builds on all others, there are more ways through them than anybody can go.
  const namen = Array.from('ABCDEFGHIJKL');
  const alle = namen.map((name) =>
    paket(
      name,
      namen.map((n) => `Alles aus ${n}`),
    ),
  );
  assert.equal(mitGrundlagen(alle[0]!, alle).length, namen.length);
});
