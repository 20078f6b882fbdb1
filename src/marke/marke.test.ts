/*
 * Asks one test box for its settings with changing queries and referers, and checks which brand
 * level the answer carries. The box stays at level 2 throughout, so a preview must not alter what
 * is stored.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';

test('a page sees the brand level that it asks for, the device keeps its own', async () => {
  const box = await testbox({
    settings: { marke: { stufe: 2, logoOriginal: 'data:image/png;base64,AA' } },
  });
  const lesen = async (query: string, kopf?: Record<string, string>) => {
    const { markeStufe, whitelabel, marke } = (
      await box.fragen('GET', `/api/settings${query}`, undefined, kopf)
    ).antwort;
    return [markeStufe, whitelabel, 'logoOriginal' in marke];
  };
  assert.deepEqual(await lesen(''), [2, false, false]);
  assert.deepEqual(await lesen('?marke-vorschau=3'), [3, true, false]);
  // There is no level 4, so the stored one holds.
  assert.deepEqual(await lesen('?marke-vorschau=4'), [2, false, false]);
  const seite = { Referer: `${box.basis}/booth.html?marke-vorschau=1` };
  assert.deepEqual(await lesen('', seite), [1, false, false]);
  // Not a URL: parsing it throws, which counts as no preview.
  assert.deepEqual(await lesen('', { Referer: 'kaputt' }), [2, false, false]);
  assert.deepEqual(await lesen('?geraet=1', seite), [undefined, false, true]);
});
