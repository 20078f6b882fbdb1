/*
 * Looks settings up by their dotted path and checks selected properties of what comes back, then
 * that an undeclared path is refused.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { einstellungAn } from './gemeinsam/felder.ts';

test('a page learns from the declaration how to show a setting', () => {
  const faelle: [string, object][] = [
    ['countdown', { vorgabe: 3, art: { art: 'zahl', von: 1, bis: 10, schritt: 1 }, event: true }],
    ['druck.versatzH', { art: { art: 'zahl', von: -20, bis: 20, schritt: 0.5 }, event: false }],
    ['survey.consent.text', { vorgabe: '', art: { art: 'text', laenge: 600 } }],
    ['druckGrenzen.beiGrenze', { art: { art: 'wahl', werte: ['hinweis', 'verstecken'] } }],
    ['anwesenheit.standby.nacht.enabled', { vorgabe: false, art: { art: 'schalter' } }],
    ['update.pruefen', { vorgabe: true, art: { art: 'schalter' } }],
    ['cloud.url', { verdeckt: true }],
    ['melden.puls', { vorgabe: 20, verdeckt: false }],
    ['netz.codeSchutz', { ruht: true }],
    ['netz.nurWlan', { ruht: false }],
    ['ndi.ton', { ruht: true }],
  ];
  // Laying the expected part over the result must change nothing, so a case pins only the
  // properties it names and ignores the rest.
  for (const [pfad, teil] of faelle)
    assert.deepEqual({ ...einstellungAn(pfad), ...teil }, einstellungAn(pfad), pfad);
  // An unknown path throws instead of returning undefined.
  assert.throws(() => einstellungAn('gibtsnicht.preis'));
});
