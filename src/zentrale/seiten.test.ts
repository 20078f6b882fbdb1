/*
 * Drives the boxes page, the dashboard and the admin page in a real browser against boxes started
 * for each test. State is prepared through the boxes' HTTP interface or by opening sockets, then
 * the page is operated and read by its visible texts and roles. Most expectations are waits: a
 * text that does not appear in time fails the test. Each test ends by requiring that the list of
 * errors gathered for its page is empty.
 */
import assert from 'node:assert/strict';
import { randomBytes } from 'node:crypto';
import { test } from 'node:test';
import sharp from 'sharp';
import { WebSocket } from 'ws';
import { testbox } from '../../test/box.ts';
import { gesagt, neueSeite, seitenServer } from '../../test/browser.ts';
import { paar } from '../../test/zentrale/paar.ts';

const ALLE_SEITEN = { boxNurFotobox: false, werbeseitenAufBox: true };

test('the boxes page says what this box lacks, where its screens are open, and which others answer', async () => {
  const b = await testbox({ settings: { ...ALLE_SEITEN, printing: false } });
  const andere = await testbox();
  for (let i = 0; i < 2; i++) {
    const wand = new WebSocket(`${b.basis.replace('http', 'ws')}/ws?role=mosaic`);
    // Both sockets must be open before the page loads, because the page is expected to count two
    // devices.
    await new Promise((offen) => wand.once('open', offen));
  }
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/zentrale.html`);

  const karte = seite.locator('#bereitschaft');
  // The event has no name yet, and that is the one open point; its link leads to the event panel.
  // Saving a name further down settles it.
  await karte.getByText('1 offen').waitFor();
  const beheben = karte.getByRole('link', { name: 'Beheben' });
  assert.equal(await beheben.getAttribute('href'), '/admin.html?panel=event');
  // count() does not wait, so it proves an absence only because the waits above have seen the card
  // filled.
  assert.equal(await karte.getByText('Drucker').count(), 0);
  await seite.getByText('offen auf 2 Geräten').waitFor();

  await b.fragen('PUT', '/api/settings', { eventName: 'Lena & Tom' });
  await seite.reload();
  // The card counts three points beyond those the endpoint returns: with 5 from the server it has
  // to say 8.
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
  // This entry must not make it into the list. Its text stays in the form after the refusal, and
  // the next fill replaces it.
  await eintragen('Falsch', 'ftp://box');
  // The markup in the name has to show up as literal text in the row, which proves that it is
  // escaped.
  await eintragen('<b>Süd</b>', andere.basis);
  // Without exact, „nicht erreichbar“ would match as well, since it contains the word.
  await zeilen.filter({ hasText: '<b>Süd</b>' }).getByText('erreichbar', { exact: true }).waitFor();
  // Port 9 is among the ports browsers refuse to fetch from, so the request fails at once, without
  // waiting for the time limit.
  await eintragen('Lager', 'http://127.0.0.1:9');
  await zeilen.filter({ hasText: 'Lager' }).getByText('nicht erreichbar').waitFor();
  assert.equal(await zeilen.count(), 2);

  await zeilen.first().getByRole('button', { name: 'Entfernen' }).click();
  // Looked up inside the dialog, because every row has a button of the same name.
  await seite.getByRole('dialog').getByRole('button', { name: 'Entfernen' }).click();
  await zeilen.filter({ hasText: 'Süd' }).waitFor({ state: 'detached' });
  assert.deepEqual(fehler, []);
});

test('a box that does not answer is not ready, has no fewer screens and no fewer neighbours', async () => {
  const b = await testbox({
    settings: { ...ALLE_SEITEN, printing: false, eventName: 'Lena & Tom' },
  });
  // Without an address the row can say „keine Adresse“ without any request to another box.
  await b.fragen('POST', '/api/boxes', { name: 'Lager' });
  const wand = new WebSocket(`${b.basis.replace('http', 'ws')}/ws?role=mosaic`);
  await new Promise((offen) => wand.once('open', offen));
  const { seite, fehler } = await neueSeite();
  // Installed before the page loads, so that its timers run on the fake clock and can be moved on
  // later.
  await seite.clock.install();
  // An aborted request makes fetch reject in the page, as if the box were gone. Requests made
  // through b.fragen do not pass through the page and are unaffected.
  const schweigt = (was: string) => seite.route(was, (anfrage) => anfrage.abort());
  await schweigt('**/api/selbstpruefung');
  await schweigt('**/api/boxes');
  await seite.goto(`${b.basis}/zentrale.html`);
  const karte = seite.locator('#bereitschaft');
  await karte.getByText('Selbstprüfung').waitFor();
  // The event has its name here, so the open point is the self-check that could not be fetched.
  await karte.getByText('1 offen').waitFor();
  assert.doesNotMatch(await karte.innerText(), /Knopf/, 'promises a button that is not there');
  const wandOffen = seite.getByText('offen auf 1 Gerät');
  await wandOffen.waitFor();

  await seite.getByRole('tab', { name: 'Weitere Boxen' }).click();
  // The box answers again, but the list has already failed; the retry button has to bring it back
  // without a reload.
  await seite.unrouteAll();
  await seite.locator('#boxen').getByRole('button', { name: 'Nochmal versuchen' }).click();
  await seite.locator('#boxen .k-zeile').getByText('keine Adresse').waitFor();

  await schweigt('**/api/**');
  await seite.clock.fastForward(10_000);
  await karte.getByText('Diese Box antwortet nicht').waitFor();
  // The number of screens learned earlier stays on the page although nothing under /api/ answers
  // any more.
  assert.equal(await wandOffen.count(), 1);
  assert.deepEqual(fehler, []);
});

test('another box is changed from afar, and the dialog tells what became of it', async () => {
  const { b, z } = await paar({ settings: ALLE_SEITEN });
  await b.zentrale.pulsAnZentrale();
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/zentrale.html#reiter-fernsteuerung`);
  await seite.getByRole('button', { name: 'Steuern' }).click();
  const dialog = seite.getByRole('dialog', { name: 'Box steuern' });
  // exact is needed because „Branding“ is also part of „Branding senden“.
  const druecken = (name: string) => dialog.getByRole('button', { name, exact: true }).click();

  await druecken('Branding');
  await druecken('Branding senden');
  await gesagt(seite, 'Wähle eine Optik, einen Namen oder ein Logo.');
  // Sending with nothing chosen is stopped in the dialog; no job reaches the central service.
  assert.equal(z.auftraege.length, 0);

  // Noise hardly compresses, so this JPEG is large for its dimensions. The page must scale it from
  // 1600 to 800 pixels in width.
  const foto = await sharp(randomBytes(1600 * 1200 * 3), {
    raw: { width: 1600, height: 1200, channels: 3 },
  })
    .jpeg()
    .toBuffer();
  const logo = dialog.getByLabel('Logo wählen');
  await logo.setInputFiles({ name: 'rauschen.jpg', mimeType: 'image/jpeg', buffer: foto });
  await dialog.getByText('Neues Logo,').waitFor();
  const bild = dialog.getByAltText('Neues Logo');
  // decode() waits for the picture to load; before that naturalWidth could still be 0.
  assert.equal(
    await bild.evaluate((b: HTMLImageElement) => b.decode().then(() => b.naturalWidth)),
    800,
  );
  // A little over 400,000 bytes, which would be about 533,000 characters in base64; the page has
  // to refuse it.
  const svg = Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg"><!--${'x'.repeat(400_000)}--></svg>`,
  );
  await logo.setInputFiles({ name: 'gross.svg', mimeType: 'image/svg+xml', buffer: svg });
  await gesagt(seite, 'Das SVG ist zu groß (höchstens 430 KB).');

  await druecken('Logo entfernen');
  await druecken('Branding senden');
  // Awaited before the pulses, because afterwards the job has moved on and this text is gone.
  await dialog.getByText('wartet auf die Box').waitFor();
  // null stands for removal. The picture chosen before must not be sent along.
  assert.deepEqual(z.auftraege[0]?.daten, { logo: null });
  await b.zentrale.pulsAnZentrale();
  await b.zentrale.pulsAnZentrale();
  await dialog.getByText('erledigt').waitFor();

  await druecken('Druck-Layout');
  await dialog.locator('canvas').waitFor();
  await druecken('An die Box senden');
  await dialog.getByText('vorlagePush').waitFor();
  // Compares names and order of the keys. The fallback turns a missing second job into a readable
  // difference instead of a TypeError.
  assert.deepEqual(Object.keys(z.auftraege[1]?.daten ?? {}), ['tpl', 'aktivieren']);

  await druecken('Schließen');
  await b.fragen('PUT', '/api/settings', { melden: { key: '' } });
  await seite.reload();
  // A locator is resolved anew at each use, so this one serves on both pages: the link and the
  // admin button must lead to the same field.
  const eingabe = seite.getByLabel('Produktschlüssel aus dem Kundenkonto');
  await seite.getByRole('link', { name: 'Schlüssel eintragen' }).click();
  await eingabe.waitFor();
  await seite.goto(`${b.basis}/admin.html?panel=home`);
  await seite.getByRole('button', { name: 'Zentrale einrichten' }).click();
  await eingabe.waitFor();
  assert.deepEqual(fehler, []);
});

test('the dashboard names the boxes that are silent before all others, and takes new ones in', async () => {
  const b = await testbox({ settings: ALLE_SEITEN });
  // Answers 200, but with HTML. The dashboard must list such a box among the silent ones.
  const unsinn = await seitenServer((app) => {
    app.get('/api/info', (_, antwort) => void antwort.send('<h1>Router</h1>'));
  });
  await b.fragen('POST', '/api/boxes', { name: 'Nord', url: unsinn });
  await b.fragen('POST', '/api/boxes', { name: 'Ohne Adresse' });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/dashboard.html`);
  const karte = (name: string) => seite.locator('.boxkarte').filter({ hasText: name });
  await karte('Diese Box').getByText('läuft').waitFor();
  assert.equal(await karte('Diese Box').getByText('Entfernen').count(), 0);
  await karte('Ohne Adresse').getByText('keine Adresse gemeldet').waitFor();
  assert.equal(await karte('Ohne Adresse').getByRole('link').count(), 0);
  await seite.locator('#ausfaelle').getByText('Nord').waitFor();

  await seite.locator('#hinzufuegen').click();
  const dialog = seite.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Hinzufügen' }).click();
  await gesagt(seite, 'Bitte einen Namen angeben');
  await dialog.getByLabel('Name').fill('Süd');
  // The address is typed without its scheme and must still work. It is the tested box itself, so
  // „Süd“ is sure to be running.
  await dialog.getByLabel('Adresse (URL)').fill(b.basis.replace('http://', ''));
  await dialog.getByRole('button', { name: 'Hinzufügen' }).click();
  await karte('Süd').getByText('läuft').waitFor();

  await karte('Nord').getByRole('button', { name: 'Entfernen' }).click();
  await dialog.getByRole('button', { name: 'Entfernen' }).click();
  // Removing a box must also clear it from the list of outages, not just take away its card.
  await seite.locator('#ausfaelle').getByText('Nord').waitFor({ state: 'detached' });
  assert.deepEqual(fehler, []);
});
