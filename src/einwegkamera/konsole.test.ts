import assert from 'node:assert/strict';
import { readFile } from 'node:fs/promises';
import { test } from 'node:test';
import { masse, testbild } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import type { Kameraansicht } from './gemeinsam/kamera.ts';

test('an operator makes a camera, prints its card, changes it and looks through the shots', async () => {
  const b = await testbox();
  const kameras = async (): Promise<Kameraansicht[]> =>
    (await b.fragen('GET', '/api/einwegkameras')).antwort.sets;
  const { seite, fehler } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  await seite.goto(`${b.basis}/einwegkamera-konsole.html`);
  const knopf = (name: string) => seite.getByRole('button', { name, exact: true });
  const reiter = (name: string) => seite.getByRole('tab', { name }).click();

  await knopf('Erste Kamera anlegen').click();
  await seite.getByLabel('Name auf der Kamera').fill('Anna & Jonas');
  await seite.getByLabel('Anlass').selectOption('Hochzeit');
  await knopf('Weiter').click();
  await knopf('Eigene Stufen anlegen').click();
  await seite.getByLabel('Preis in Euro').fill('12,5');
  await knopf('Stufen speichern').click();
  await seite.getByText('12,50 €').click();
  await knopf('Kamera anlegen').click();
  await gesagt(seite, 'Kamera angelegt · Code');
  const [neue] = await kameras();
  const { ausloeser, code, gehaeuse, look, maxGaeste, paket, preisCent } = neue!;
  assert.deepEqual(
    [gehaeuse, look, ausloeser, maxGaeste, paket, preisCent],
    ['edel', 'tageslicht', 15, 25, 'Klein', 1250],
  );

  const laden = seite.waitForEvent('download');
  await knopf('PNG laden (A6, 300 dpi)').click();
  const karte = await laden;
  assert.equal(karte.suggestedFilename(), `einwegkamera-${code.toLowerCase()}-a6.png`);
  const { height, width } = await masse(await readFile(await karte.path()));
  assert.deepEqual([width, height], [1240, 1748]);

  await reiter('Film');
  await knopf('Ein Film für alle').click();
  await seite.getByLabel('Bilder insgesamt').fill('300');
  assert.equal(await seite.getByLabel('Höchstens Gäste').count(), 0);
  await seite.getByText('Nicht gespeichert').waitFor();
  await seite.keyboard.press('Control+s');
  await gesagt(seite, 'Gespeichert. Gäste sehen es beim nächsten Öffnen.');
  await reiter('Teilen');
  await seite.getByRole('switch', { name: 'Erst nach meiner Freigabe' }).click();
  await knopf('Speichern').click();
  await seite.getByText('Alles gespeichert').waitFor();
  const [geaenderte] = await kameras();
  assert.deepEqual([geaenderte?.ausloeser, geaenderte?.freigabe], [300, true]);

  for (let i = 0; i < 2; i++) {
    const body = new Uint8Array(await testbild());
    const headers = { 'Content-Type': 'image/jpeg' };
    await fetch(`${b.basis}/api/einwegkamera/${code}/foto`, { method: 'POST', headers, body });
  }
  await reiter('Aufnahmen');
  await knopf('Ausblenden').first().click();
  await knopf('Zurückholen').waitFor();
  await knopf('Freigeben').click();
  await seite.getByText('Wartet').waitFor({ state: 'detached' });
  const [gesichtete] = await kameras();
  assert.deepEqual([gesichtete?.wartend, gesichtete?.ausgeblendet], [0, 1]);

  await knopf('Entfernen').click();
  await seite.locator('dialog').getByRole('button', { name: 'Entfernen' }).click();
  await knopf('Erste Kamera anlegen').waitFor();
  assert.deepEqual(fehler, []);
});
