/*
 * Two tests hold the product table against what visitors get. The first asks the API as an outside
 * caller and checks the fields, the order and the answer for unknown ids. The second opens the
 * product page, the catalogue and the launcher in a browser and counts what each has drawn from
 * the same 18 entries. A product added or moved therefore needs the counts and positions here
 * changed with it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';
import { ZEICHNUNGEN } from '../seite/gemeinsam/zeichnungen.ts';
import type { Produkt } from './gemeinsam/produkte.ts';

test('everybody can read what there is, each with a text, points and a drawn icon', async () => {
  const b = await testbox();
  const holen = (pfad: string) => b.fragen('GET', pfad, undefined, VON_AUSSEN);
  const alle: Produkt[] = (await holen('/api/products')).antwort;
  assert.equal(alle.length, 18);
  for (const { features, icon, id, long } of alle) {
    assert.ok(long && features.length >= 3 && features.length <= 5, id);
    // An inherited name such as toString would not count as an icon here.
    assert.ok(Object.hasOwn(ZEICHNUNGEN, icon), icon);
  }
  assert.deepEqual(
    alle.filter(({ zusatz }) => zusatz).map(({ id }) => id),
    ['marke', 'whitelabel', 'webseite'],
  );
  assert.equal((await holen('/api/products/spin360')).antwort.price, 'ab 19 €/Monat');
  // Each plain object inherits toString, so a lookup by key would find something. Turning the
  // answer into JSON lets one pattern fit the API's error and the plain text of the page route.
  for (const pfad of ['/api/products/toString', '/p/toString']) {
    const { antwort, status } = await holen(pfad);
    assert.equal(status, 404);
    assert.match(JSON.stringify(antwort), /Produkt nicht gefunden/);
  }
});

test('the catalogue, each product and the launcher show the same table', async () => {
  const b = await testbox({ settings: { werbeseitenAufBox: true } });
  const { seite, fehler } = await neueSeite();
  const karten = seite.locator('a.vl-karte');
  await seite.goto(`${b.basis}/p/spin360`);
  await karten.first().waitFor();
  assert.equal(await seite.title(), '360°-Booth – velmaris');
  assert.equal(
    await seite.locator('#preis').textContent(),
    'Regulär ab 19 €/Monat · in der Einführungsphase 0 €',
  );
  // The product on show is left out of its own suggestions: 18 less 1.
  assert.equal(await karten.count(), 17);
  for (const [adresse, name] of [
    ['/product?id=marke', 'Deine Marke'],
    ['/product', 'Komplette Fotobox'],
  ]) {
    await seite.goto(b.basis + adresse);
    await seite.getByRole('heading', { level: 1, name }).waitFor();
  }

  await seite.goto(`${b.basis}/products`);
  await karten.first().waitFor();
  assert.equal(await karten.filter({ hasText: 'jetzt 0 €' }).count(), 18);
  assert.equal(await seite.locator('s', { hasText: 'Preis auf Anfrage' }).count(), 5);

  await seite.goto(`${b.basis}/hub`);
  const kacheln = seite.locator('a.produkt:has(svg)');
  await kacheln.first().waitFor();
  assert.equal(await kacheln.count(), 18);
  // Counting starts at 0, so this is the sixteenth tile, which pins the order too.
  assert.equal(await kacheln.nth(15).getAttribute('href'), 'betreiber-konsole.html#marke');
  assert.deepEqual(fehler, []);
});
