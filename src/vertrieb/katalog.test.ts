import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { ZEICHNUNGEN } from '../seite/gemeinsam/zeichnungen.ts';
import type { Produkt } from './gemeinsam/produkte.ts';

test('everybody can read what there is, each with a text, points and a drawn icon', async () => {
  const b = await testbox();
  const holen = (pfad: string) => b.fragen('GET', pfad, undefined, VON_AUSSEN);
  const alle: Produkt[] = (await holen('/api/products')).antwort;
  assert.equal(alle.length, 18);
  for (const { features, icon, id, long } of alle) {
    assert.ok(long && features.length >= 3 && features.length <= 5, id);
    assert.ok(Object.hasOwn(ZEICHNUNGEN, icon), icon);
  }
  assert.deepEqual(
    alle.filter(({ zusatz }) => zusatz).map(({ id }) => id),
    ['marke', 'whitelabel', 'webseite'],
  );
  assert.equal((await holen('/api/products/spin360')).antwort.price, 'ab 19 €/Monat');
  for (const pfad of ['/api/products/toString', '/p/toString']) {
    const { antwort, status } = await holen(pfad);
    assert.equal(status, 404);
    assert.match(JSON.stringify(antwort), /Produkt nicht gefunden/);
  }
});
