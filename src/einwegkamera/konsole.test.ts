/*
 * Operates the console in a browser and compares what it shows with what the box answers when
 * asked directly. The first test follows one camera from making to removal, each step resting on
 * the ones before. The second cuts single addresses off and lets another device write in between;
 * the third turns the key dialog away and later enters the key. Time-driven behaviour is reached
 * by moving the page's clock instead of waiting.
 */
import assert from 'node:assert/strict';
import { readFile } from 'node:fs/promises';
import { test } from 'node:test';
import sharp from 'sharp';
import { masse, testbild } from '../../test/bilder.ts';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import type { Kameraansicht } from './gemeinsam/kamera.ts';

test('an operator makes a camera, prints its card, changes it and looks through the shots', async () => {
  const b = await testbox();
  // Asks the box itself, so the checks below see what was stored and not what the page shows.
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
  // The card asks for its code again before it goes to paper.
  await seite.route('**/api/qr?*', (r) => r.abort(), { times: 1 });
  await knopf('Kamera anlegen').click();
  await gesagt(seite, 'Kamera angelegt · Code');
  const [neue] = await kameras();
  const { ausloeser, code, gehaeuse, look, maxGaeste, paket, preisCent } = neue!;
  // Edel and tageslicht match the row for 'hochzeit' in vorschlag; 1250 is the typed 12,5 euros in
  // cents.
  assert.deepEqual(
    [gehaeuse, look, ausloeser, maxGaeste, paket, preisCent],
    ['edel', 'tageslicht', 15, 25, 'Klein', 1250],
  );

  // Listened for before the click and awaited after it; otherwise a quick download could be over
  // before anybody listens.
  const laden = seite.waitForEvent('download');
  await knopf('PNG laden (A6, 300 dpi)').click();
  const karte = await laden;
  assert.equal(karte.suggestedFilename(), `einwegkamera-${code.toLowerCase()}-a6.png`);
  const bild = await readFile(await karte.path());
  const { height, width } = await masse(bild);
  // A6 is 105 by 148 mm: 105 / 25.4 × 300 is about 1240 dots, 148 / 25.4 × 300 about 1748.
  assert.deepEqual([width, height], [1240, 1748]);
  const stelle = { left: 270, top: 470, width: 700, height: 700 };
  // Cut out into a buffer of its own first, because stats() looks at the input image and ignores
  // steps such as extract. A blank white field would have a mean near 255.
  const feld = await sharp(bild).extract(stelle).toBuffer();
  const [kanal] = (await sharp(feld).stats()).channels;
  assert.ok(kanal!.mean < 200, 'the code is on the card');

  // Meanwhile another device has changed one of the card's texts.
  await b.fragen('PUT', '/api/settings', { einwegkamera: { karte: { marke: 'Fotofee' } } });
  await seite.getByLabel('Zeile darunter').fill('Knips los');
  await knopf('Texte merken').click();
  await gesagt(seite, 'Texte gemerkt');
  const { marke, unter } = b.settings.einwegkamera.karte;
  // Both hold: saving the line edited here has not put the old text back over the one from the
  // other device.
  assert.deepEqual([marke, unter], ['Fotofee', 'Knips los']);
  assert.equal(await seite.getByLabel('Klein oben').inputValue(), 'Fotofee');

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
  // Of the two shots one was hidden and the other released, so none waits any more.
  assert.deepEqual([gesichtete?.wartend, gesichtete?.ausgeblendet], [0, 1]);

  await knopf('Entfernen').click();
  // Looked for inside the dialog, since the camera's header has a button of the same name.
  await seite.locator('dialog').getByRole('button', { name: 'Entfernen' }).click();
  await knopf('Erste Kamera anlegen').waitFor();
  assert.deepEqual(fehler, []);
});

test('what the box did not tell is asked for again, and nothing is made of it meanwhile', async () => {
  const b = await testbox();
  const stufen = [{ name: 'Groß', gaeste: 50, bilder: 20 }];
  await b.fragen('PUT', '/api/einwegkameras-stufen', { stufen });
  await b.fragen('POST', '/api/galerie-projekte', { titel: 'Abend' });
  const wie = { name: 'Fest', modus: 'gemeinsam', ausloeser: 100 };
  const { code, id } = (await b.fragen('POST', '/api/einwegkameras', wie)).antwort.set;
  const foto = new Uint8Array(await testbild());
  const headers = { 'Content-Type': 'image/jpeg' };
  await fetch(`${b.basis}/api/einwegkamera/${code}/foto`, { method: 'POST', headers, body: foto });

  const { seite } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  // The clock goes in before the page loads, so its timers can be moved on by runFor.
  await seite.clock.install();
  const knopf = (name: string) => seite.getByRole('button', { name, exact: true });
  // The addresses stay dead until unrouteAll.
  const schweigen = (...wo: string[]) =>
    Promise.all(wo.map((adresse) => seite.route(adresse, (r) => r.abort())));
  await schweigen('**/api/einwegkameras');
  await seite.goto(`${b.basis}/einwegkamera-konsole.html`);
  await knopf('Nochmal versuchen').waitFor();
  await seite.unrouteAll();
  await knopf('Nochmal versuchen').click();

  // Another device changes the camera while somebody renames it here.
  await seite.getByLabel('Name auf der Kamera').fill('Sommerfest');
  await b.fragen('PUT', `/api/einwegkameras/${id}`, { ausloeser: 300 });
  await seite.keyboard.press('Control+s');
  await seite.getByText('Alles gespeichert').waitFor();
  const [kamera] = (await b.fragen('GET', '/api/einwegkameras')).antwort.sets;
  // The page saves just the fields changed in it, here the name, so the 300 from the other device
  // survives.
  assert.deepEqual([kamera.name, kamera.ausloeser], ['Sommerfest', 300]);

  await schweigen('**/api/einwegkameras-stufen', '**/api/galerie-projekte');
  await seite.getByRole('tab', { name: 'Teilen' }).click();
  await knopf('Neue Kamera').click();
  await seite.locator('dialog').getByLabel('Name auf der Kamera').fill('Zweite');
  await knopf('Weiter').click();
  await knopf('Nochmal versuchen').waitFor();
  assert.ok(await knopf('Kamera anlegen').isDisabled(), 'for nobody knows how many guests');
  assert.equal(await knopf('Eigene Stufen anlegen').count(), 0);
  await seite.unrouteAll();
  await knopf('Nochmal versuchen').click();
  // The retry brings the tiers, and the single one stored above comes up chosen.
  await seite.getByRole('button', { name: 'Groß', pressed: true }).waitFor();
  await seite.keyboard.press('Escape');
  await seite.clock.runFor(5000);
  // An option in a closed select does not count as visible, so being attached is what can be
  // waited for.
  await seite.getByRole('option', { name: 'Galerie: Abend' }).waitFor({ state: 'attached' });

  await seite.getByRole('tab', { name: 'Aufnahmen' }).click();
  await knopf('Ausblenden').waitFor();
  await schweigen('**/bilder');
  // One refresh period of the console. On this tab its timer loads the list and then the shots,
  // and only the latter fail.
  await seite.clock.runFor(20_000);
  await gesagt(seite, 'Laden fehlgeschlagen');
  // The failed refresh leaves the shot from before on the page.
  assert.equal(await knopf('Ausblenden').count(), 1);
});

test('a phone without the key of the box is asked for it once', async () => {
  const b = await testbox();
  await b.fragen('POST', '/api/einwegkameras', { name: 'Fest' });
  const { seite } = await neueSeite({ extraHTTPHeaders: VON_AUSSEN });
  await seite.clock.install();
  await seite.goto(`${b.basis}/einwegkamera-konsole.html`);
  await seite.getByRole('button', { name: 'Abbrechen' }).click();
  const nochmal = seite.getByRole('button', { name: 'Nochmal versuchen' });
  await nochmal.waitFor();
  // Three refresh periods of 20 seconds. After a refusal with 401 the timer asks for nothing, so
  // no dialog may come back.
  await seite.clock.runFor(60_000);
  assert.equal(await seite.locator('dialog').count(), 0);
  await nochmal.click();
  await seite.getByRole('textbox', { name: 'Gerätekennung' }).fill(b.zugang.license.key);
  await seite.keyboard.press('Enter');
  await seite.getByRole('tab', { name: 'Aufnahmen' }).waitFor();
});
