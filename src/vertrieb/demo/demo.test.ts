/*
 * Plays whole rounds of the demo page in a browser and checks the order in which the mosaic fills.
 * The main test stops the page's clock and moves it on by hand, so that each stage of a round can
 * be looked at before the next begins. The last one lets real time run and only waits for the
 * result.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../../test/browser.ts';
import type {} from '../public/demo.ts';
import { reihenfolge } from './seite/motiv.ts';

test('the cells of the mosaic are filled in the same order everywhere', () => {
  // Fixed figures show that the order comes from the count alone; with 745 cells each must occur
  // exactly once, or a cell would stay empty or be filled twice.
  assert.deepEqual(reihenfolge(12), [1, 10, 5, 7, 2, 6, 4, 8, 9, 11, 3, 0]);
  const viele = reihenfolge(745);
  assert.deepEqual(viele.slice(0, 6), [89, 436, 139, 5, 623, 9]);
  assert.equal(new Set(viele).size, 745);
});

test('a round ends in a picture, a print and a photo on the wall; the mosaic takes every photo', async () => {
  const { seite, fehler } = await neueSeite({ viewport: { width: 1280, height: 900 } });
  await seite.clock.install();
  await seite.goto(`${await seitenServer()}/demo`);
  await seite.clock.pauseAt(Date.now() + 3_600_000);
  const text = (id: string) => seite.locator(`#${id}`).textContent();
  const ausloeser = seite.getByRole('button', { name: 'Foto machen' });
  assert.equal(await text('count'), '10 Fotos');
  assert.equal(await seite.locator('#tplSel option').count(), 22);

  await ausloeser.click();
  assert.ok(await ausloeser.isDisabled());
  await seite.clock.runFor(4000);
  await seite.getByText('Dein Foto wird entwickelt').waitFor();
  assert.equal(await text('count'), '10 Fotos');
  await seite.clock.runFor(1700);
  await seite.getByText('Sofort-Ausdruck').waitFor();
  assert.equal(await text('count'), '11 Fotos');
  assert.ok(await ausloeser.isDisabled());
  await seite.clock.runFor(1700);
  assert.ok(await ausloeser.isEnabled());

  await seite.getByRole('button', { name: 'Photomosaik' }).click();
  // If the text does not fit the pattern, this becomes NaN and the range check below fails.
  const zellen = Number(/^11 \/ (\d+) Feldern$/.exec((await text('pmProg')) ?? '')?.[1]);
  assert.ok(zellen > 600 && zellen < 1000, `${zellen} cells`);
  const rest = () => seite.evaluate(() => window.VelmarisDemo.mosaic.remaining());
  const einstroemen = seite.getByRole('button', { name: 'Gäste-Fotos einströmen lassen' });
  // The mosaic starts with 11 photos and one click brings up to 600 more, so `zellen - 611` cells
  // are left. The second click fills them, and a third must do no harm.
  for (const bleibt of [zellen - 611, 0, 0]) {
    await einstroemen.click();
    await seite.clock.runFor(5100);
    assert.equal(await rest(), bleibt);
    assert.ok(await einstroemen.isEnabled());
  }
  await seite.evaluate(() => window.VelmarisDemo.addPhoto(13));
  // One photo more than there are cells must not push the counter past its total.
  assert.equal(await text('pmProg'), `${zellen} / ${zellen} Feldern`);
  assert.equal(await seite.locator('.tile').count(), 60);
  assert.equal(await seite.locator('.tile').first().textContent(), '2');
  assert.deepEqual(fehler, []);
});

test('without its libraries the booth still gives a picture', async () => {
  const { seite, fehler } = await neueSeite();
  await seite.route(/\/(countdowns|konfetti|vorlagen-fertige)\.js$/, (weg) => weg.abort());
  await seite.goto(`${await seitenServer()}/demo`);
  await seite.getByRole('button', { name: 'Foto machen' }).click();
  await seite.getByText('11 Fotos').waitFor();
  assert.deepEqual(fehler, []);
});
