import assert from 'node:assert/strict';
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { tempordner, testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';

test('an operator loads a roll and sees for how long it lasts', async () => {
  const ordner = tempordner();
  mkdirSync(join(ordner, 'config'));
  const drucke = { '2026-05-02': 50, '2026-05-03': 0, '2026-05-09': 70, '2026-05-16': 90 };
  const days = Object.fromEntries(Object.entries(drucke).map(([tag, print]) => [tag, { print }]));
  writeFileSync(join(ordner, 'config', 'stats.json'), JSON.stringify({ days }));
  const { basis, fragen } = await testbox({ ordner, settings: { printer: 'DNP DS620' } });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${basis}/material-planer.html#neu`);
  await seite.getByText('Noch keine Rolle', { exact: true }).waitFor();
  await seite.getByLabel('Bilder laut Packung').fill('352');
  await seite.getByLabel('Charge').fill(' L7 ');
  await seite.getByRole('button', { name: 'Rolle einlegen · 350 nutzbar' }).click();
  await seite.getByText('Rolle eingelegt — die Box zählt ab jetzt mit').waitFor();
  const kennzahl = (name: string) => seite.locator('.kennzahl', { hasText: name });
  await kennzahl('Reicht noch für').getByText('5,0', { exact: true }).waitFor();
  await kennzahl('Reicht noch für').getByText('Eventtage bei 70 Drucken je Tag').waitFor();
  await seite.getByText('DNP DS620 · 10 × 15 cm').waitFor();

  // A number that is none books nothing; the dialog waits for a better one.
  await seite.getByRole('button', { name: 'Fehldrucke …' }).click();
  const anzahl = seite.getByRole('spinbutton', { name: 'Fehldrucke nachtragen' });
  await anzahl.fill('0');
  await anzahl.press('Enter');
  await anzahl.fill('300');
  await anzahl.press('Enter');
  await seite.getByText('fast leer').waitFor();
  assert.equal(await seite.getByRole('meter').getAttribute('aria-valuenow'), '50');

  await seite.getByRole('button', { name: 'Leer', exact: true }).click();
  await seite.getByRole('button', { name: 'Verbraucht', exact: true }).click();
  await seite.getByText('0 von 1 in Gebrauch').waitFor();
  const [rolle] = (await fragen('GET', '/api/papier')).antwort.rollen;
  assert.deepEqual([rolle.charge, rolle.nachgetragen, rolle.leer], ['L7', 300, true]);
  assert.deepEqual(fehler, []);
});
