import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../test/browser.ts';

async function blatt(name: string) {
  const basis = await seitenServer(() => {});
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${basis}/${name}.html`);
  const druecken = (knopf: string) =>
    seite.getByRole('button', { name: knopf, exact: true }).click();
  return { seite, fehler, druecken };
}

test('the template gallery filters sheets and screens, and paints what the booth prints', async () => {
  const { seite, fehler, druecken } = await blatt('vorlagen-store');
  const stand = seite.getByRole('status');
  assert.equal(await stand.textContent(), '82 VON 82 BEISPIELEN · BIBLIOTHEK 82');
  await seite.waitForFunction(() => {
    const bild = document.querySelector<HTMLCanvasElement>('[data-blatt] canvas');
    return bild?.getContext('2d')?.getImageData(40, 20, 1, 1).data[3] === 255;
  });
  await druecken('GEBURTSTAG');
  assert.match((await stand.textContent())!, /^8 VON 82/);
  // The same strips are found upright and lying.
  await druecken('STREIFEN QUER');
  assert.match((await stand.textContent())!, /^8 VON 82/);
  await druecken('15×20');
  assert.ok(await seite.getByText('NICHTS IN DIESER KOMBINATION').isVisible());

  await druecken('Bildschirm-Vorlagen');
  assert.equal(await stand.textContent(), '90 VON 90 BILDSCHIRM-VORLAGEN · 10 EVENTTYPEN');
  for (const [knopf, zahl] of [
    ['COUNTDOWN', 30],
    ['HOCHZEIT', 9],
  ] as const) {
    await druecken(knopf);
    assert.equal(await seite.locator('.store__buehne').count(), zahl);
  }
  await druecken('Zurücksetzen');
  assert.equal(await seite.locator('.store__buehne').count(), 90);
  assert.deepEqual(fehler, []);
});
