import assert from 'node:assert/strict';
import { test } from 'node:test';
import { WebSocket } from 'ws';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';

const ALLE_SEITEN = { boxNurFotobox: false, werbeseitenAufBox: true };

test('the boxes page says what this box lacks, where its screens are open, and which others answer', async () => {
  const b = await testbox({ settings: { ...ALLE_SEITEN, printing: false } });
  const andere = await testbox();
  for (let i = 0; i < 2; i++) {
    const wand = new WebSocket(`${b.basis.replace('http', 'ws')}/ws?role=mosaic`);
    await new Promise((offen) => wand.once('open', offen));
  }
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/zentrale.html`);

  const karte = seite.locator('#bereitschaft');
  await karte.getByText('1 offen').waitFor();
  const beheben = karte.getByRole('link', { name: 'Beheben' });
  assert.equal(await beheben.getAttribute('href'), '/betreiber-konsole.html');
  assert.equal(await karte.getByText('Drucker').count(), 0);
  await seite.getByText('offen auf 2 Geräten').waitFor();

  await b.fragen('PUT', '/api/settings', { eventName: 'Lena & Tom' });
  await seite.reload();
  const punkte = (await b.fragen('GET', '/api/selbstpruefung')).antwort.punkte.length + 3;
  await karte.getByText(`Alle ${punkte} Prüfpunkte sind in Ordnung.`).waitFor();

  await seite.getByRole('tab', { name: 'Weitere Boxen' }).click();
  await seite.getByText('Noch keine weitere Box').waitFor();
  const eintragen = async (name: string, adresse: string) => {
    await seite.getByLabel('Name').fill(name);
    await seite.getByLabel('Adresse').fill(adresse);
    await seite.getByRole('button', { name: 'Box hinzufügen' }).click();
  };
  const zeilen = seite.locator('#boxen .k-zeile');
  await eintragen('Falsch', 'ftp://box');
  await eintragen('<b>Süd</b>', andere.basis);
  await zeilen.filter({ hasText: '<b>Süd</b>' }).getByText('erreichbar', { exact: true }).waitFor();
  await eintragen('Lager', 'http://127.0.0.1:9');
  await zeilen.filter({ hasText: 'Lager' }).getByText('nicht erreichbar').waitFor();
  assert.equal(await zeilen.count(), 2);

  await zeilen.first().getByRole('button', { name: 'Entfernen' }).click();
  await seite.getByRole('dialog').getByRole('button', { name: 'Entfernen' }).click();
  await zeilen.filter({ hasText: 'Süd' }).waitFor({ state: 'detached' });
  assert.deepEqual(fehler, []);
});
