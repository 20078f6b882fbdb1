/*
 * Sends one object with flawed values through the rule of the AI offer and compares the whole
 * result, fields that were not sent included.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { KI } from './gemeinsam/einstellungen.ts';

test('the AI offer takes clean lines, sound numbers and questions that can be answered', () => {
  const { vorgabe: alt, regel } = KI.kiDienst;
  const neu = regel?.(
    {
      kennText: ' <> ',
      anbieter: 'Bild\n  GmbH',
      kostenJeBild: 0.25,
      proFeier: 1e9,
      preise: [{ name: 'Klein', bilder: 9.6, preis: 4.999 }, { bilder: 3 }],
      bausteine: {
        'Comic-Held': {
          motiv: 'Gast',
          logo: 1,
          fragen: [
            { id: 'Ort!', frage: 'Wo?', optionen: ['Paris', '', 'Bali'] },
            { id: 'x', frage: 'Nur eins?', optionen: ['ja'] },
          ],
        },
        kaputt: 'x',
      },
    },
    alt,
    { lokal: true },
    undefined,
  );
  // Numbers are rounded and kept in range: 0.25 becomes 0.3, 9.6 becomes 10, 4.999 becomes 5 and
  // 1e9 becomes 100,000. The price without a name, the question with one answer and the part that
  // is no object fall out.
  assert.deepEqual(neu, {
    ...alt,
    kennText: 'Mit KI erstellt',
    anbieter: 'Bild GmbH',
    kostenJeBild: 0.3,
    proFeier: 100_000,
    preise: [{ name: 'Klein', bilder: 10, preis: 5 }],
    bausteine: {
      'Comic-Held': {
        motiv: 'Gast',
        szene: '',
        stil: '',
        logo: true,
        fragen: [{ id: 'ort', frage: 'Wo?', optionen: ['Paris', 'Bali'] }],
      },
    },
  });
});
