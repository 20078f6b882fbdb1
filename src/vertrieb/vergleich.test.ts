/*
 * Drives two pages of the site in a real browser, served by the test server. The steps of each
 * test build on one another, so their order matters. The expected counts depend on the content of
 * the pages and change with it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../test/browser.ts';

test('the comparison shows a topic, hides a column and unfolds a remark', async () => {
  const { seite, fehler } = await neueSeite({ viewport: { width: 1280, height: 900 } });
  await seite.goto(`${await seitenServer()}/vergleich`);
  const chips = seite.locator('[data-vl-attr-list="kategorien"] > button');
  assert.equal(await chips.count(), 7);
  const zeilen = seite.locator('.gegen__zeile');
  assert.equal(await zeilen.count(), 10);

  // Opening the second row must close the first, so only index 1 is open among the ten.
  await zeilen.nth(0).locator('summary').click();
  await zeilen.nth(1).locator('summary').click();
  assert.deepEqual(
    await zeilen.evaluateAll((alle) => alle.map((z) => (z as HTMLDetailsElement).open)),
    [false, true, ...Array(8).fill(false)],
  );

  await seite.getByRole('button', { name: 'iPad-App' }).click();
  assert.ok(await seite.locator('.gegen__kopf .gegen__b').isHidden());
  assert.ok(await seite.locator('.gegen__kopf .gegen__a').isVisible());
  // A change of topic exchanges the rows, ten for nine, and leaves none unfolded.
  await seite.getByRole('button', { name: 'Kamera & Hardware' }).click();
  assert.equal(await zeilen.count(), 9);
  assert.equal(await seite.locator('.gegen__zeile[open]').count(), 0);
  // The first word is left open; what counts is that the fifth row ends its name in "ohne Windows"
  // and is followed by "fehlt".
  assert.match(await zeilen.nth(4).innerText(), /^\S+ ohne Windows\s+fehlt/);
  assert.deepEqual(fehler, []);
});

test('a topic of the guide shows its articles closed and counted anew', async () => {
  const { seite } = await neueSeite();
  await seite.goto(`${await seitenServer()}/ratgeber`);
  const offen = seite.locator('.artikel[open]');
  // One article is opened first, so that the zero after the filter shows it was closed.
  await seite.locator('.artikel summary').nth(3).click();
  assert.equal(await offen.count(), 1);
  await seite.getByRole('button', { name: 'Recht' }).click();
  assert.equal(await offen.count(), 0);
  // Reading the text fails if several elements match, so this also proves that a single article is
  // visible, numbered from 01 again.
  assert.equal(await seite.locator('.artikel:visible .artikel__nr').innerText(), '01');
  assert.ok(await seite.getByText('1 Artikel', { exact: true }).isVisible());
  await seite.getByRole('button', { name: 'Alle' }).click();
  assert.equal(await seite.locator('.artikel:visible').count(), 5);
});
