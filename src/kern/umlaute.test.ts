/*
 * Checks the repair with texts broken once or twice, with sound texts, and with a nested object.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { heilen, tiefHeilen } from './umlaute.ts';

test('damaged texts come back, however often they were damaged', () => {
  const paare = [
    ['BERÃœHREN', 'BERÜHREN'],
    ['BERÃƒÅ“HREN', 'BERÜHREN'],
    ['GrÃ¶ÃŸe â€žMaÃŸâ€œ â€“ 5 â‚¬', 'Größe „Maß“ – 5 €'],
    ['â‚¬', '€'],
    ['CafÃ© Â· 3 Â°C', 'Café · 3 °C'],
  ] as const;
  for (const [kaputt, heil] of paare) assert.equal(heilen(kaputt), heil);
});

test('correct texts stay as they are', () => {
  // The last two look damaged, yet stay: a lone é is no valid UTF-8, and the emoji has no byte in
  // Windows-1252.
  for (const text of ['BERÜHREN', 'Fuß“', '', 'é und Ã¼', 'Ã¼ 🎉'])
    assert.equal(heilen(text), text);
});

test('an object is repaired in place, without its picture data', () => {
  const bild = 'data:text/plain,Ã¼';
  const o = { a: 'GrÃ¼ÃŸe', b: ['MaÃŸ', 3, null], bild };
  assert.equal(tiefHeilen(o), 2);
  assert.deepEqual(o, { a: 'Grüße', b: ['Maß', 3, null], bild });
  assert.equal(tiefHeilen(null), 0);
});
