/*
 * Plays through the operator's page of parties in a browser, against a test box and, in the last
 * test, against a central service with an account. Parties are made, started, switched, changed,
 * copied and removed by clicking, and the outcome is checked both on the page and in the box's own
 * state. Requests are cut off or answered by the test to show what the page does when something
 * does not load or is refused. Waiting for a visible text comes before most next steps, because it
 * proves that the step before has arrived.
 */
import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import type { Page } from 'playwright-core';
import { testbild } from '../../test/bilder.ts';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import { konto } from '../../test/zentrale/konto.ts';
import { paar } from '../../test/zentrale/paar.ts';

/**
 * Without exact, "Löschen" would also fit "Alle löschen" and "Foto 1 löschen", and the click would
 * fail for having several targets.
 */
const knopf = (seite: Page, name: string | RegExp) =>
  seite.getByRole('button', { name, exact: true });
/**
 * The name matches in part: "Familie Möller" also fits the card of its copy, so a test has to be
 * done with the first card before the second appears.
 */
const karte = (seite: Page, name: string) => seite.getByRole('article', { name });

/**
 * The menu is opened on the card, but the entry is looked for on the whole page, so one menu at a
 * time may be open.
 */
async function mehr(seite: Page, feier: string, was: string) {
  await karte(seite, feier).getByLabel('Mehr Möglichkeiten').click();
  await knopf(seite, was).click();
}

test('a party is made by typing its name, runs at once, shows its photos and ends', async () => {
  const b = await testbox();
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/projekte.html#neu`);
  await seite.getByLabel('Name der Feier').fill('Gala zum Firmenjubiläum');
  // The occasion is worked out from the typed name. Enter comes after that, so that it is saved
  // along and brings its look, which the settings of the box show below.
  await seite.getByText('aus dem Namen erkannt').waitFor();
  await seite.keyboard.press('Enter');
  const gala = karte(seite, 'Gala zum Firmenjubiläum');
  await gala.getByText('läuft', { exact: true }).waitFor();
  await seite.locator('dialog').waitFor({ state: 'detached' });
  const { anlass, eventName, optik } = b.einstellungen.wirksam();
  assert.deepEqual([anlass, eventName, optik], ['jubilaeum', 'Gala zum Firmenjubiläum', 'samt']);

  // The same bytes are sent three times and must count as three photos.
  const bild = new Uint8Array(await testbild());
  for (let i = 0; i < 3; i++) {
    await fetch(`${b.basis}/api/photos`, {
      method: 'POST',
      headers: { 'Content-Type': 'image/jpeg' },
      body: bild,
    });
  }
  await seite.reload();
  await knopf(seite, 'Fotos ansehen').click();
  await knopf(seite, 'Foto 1 groß öffnen').click();
  const gross = seite.getByRole('dialog', { name: 'Bild' });
  // An image element is there even when its file is broken. decode() rejects in that case, so this
  // proves that the large picture really loaded.
  assert.ok(
    await gross.getByRole('img').evaluate((b: HTMLImageElement) => b.decode().then(() => true)),
  );
  // Escape may close the large picture alone. The gallery beneath has to stay, as its own button
  // is pressed next.
  await seite.keyboard.press('Escape');
  await gross.waitFor({ state: 'detached' });
  await knopf(seite, 'Schließen').click();

  // A second device comes from outside and identifies itself by the key in the address.
  const { seite: handy } = await neueSeite({ extraHTTPHeaders: VON_AUSSEN });
  await handy.goto(`${b.basis}/projekte.html?key=${b.zugang.license.key}`);
  await knopf(handy, 'Fotos ansehen').click();
  // Listening starts together with the click, or a quick download could be over before anyone
  // waits for it. A null failure further down means that it came through whole.
  const [archiv] = await Promise.all([
    handy.waitForEvent('download'),
    handy.getByRole('link', { name: 'Event exportieren' }).click(),
  ]);
  assert.equal(await archiv.failure(), null);

  // Not counted anew, the photos are still there.
  await seite.route('**/api/feiern', (weg) => weg.abort());
  // The button on the page opens a question, and the one inside the dialog answers it. The count
  // of photos cannot be read meanwhile, so the page has to go on with the one it had.
  await knopf(seite, 'Beenden').click();
  await seite.getByRole('dialog').getByRole('button', { name: 'Beenden' }).click();
  await gala.getByText('bereit', { exact: true }).waitFor();
  assert.ok(await knopf(seite, 'Fotos ansehen').isVisible());
  // The page could show "bereit" by itself, so the box is asked as well.
  assert.equal(b.projekte.liste().aktiv, null);
  // On the overview, these are still the pictures that people ask for.
  await handy.goto(`${b.basis}/cockpit.html?key=${b.zugang.license.key}`);
  await knopf(handy, 'Galerie').click();
  await handy.getByRole('heading', { name: 'Fotos von „Gala zum Firmenjubiläum“ · 3' }).waitFor();

  // Without its card, its pictures are still shown, and one that a guest wants gone can go.
  await seite.unroute('**/api/feiern');
  // Removing takes the project away and leaves its photos. They are reached afterwards by a button
  // that no longer sits on a card.
  await mehr(seite, 'Gala zum Firmenjubiläum', 'Entfernen');
  await seite.getByRole('dialog').getByRole('button', { name: 'Entfernen' }).click();
  await seite.getByText('Noch keine Feier').waitFor();
  await knopf(seite, 'Fotos ansehen').click();
  await seite.getByRole('heading', { name: 'Fotos von „Gala zum Firmenjubiläum“ · 3' }).waitFor();
  await knopf(seite, 'Foto 1 löschen').click();
  await knopf(seite, 'Löschen').click();
  await seite.getByRole('heading', { name: 'Fotos von „Gala zum Firmenjubiläum“ · 2' }).waitFor();
  await knopf(seite, 'Alle löschen').click();
  await knopf(seite, 'Löschen').click();
  await seite.getByText('Zu dieser Feier gibt es keine Fotos (mehr).').waitFor();
  // The heading is gone from the page, and this checks that the pictures have left the box too.
  assert.deepEqual(b.fotos.listPhotos('alle'), []);
  await knopf(seite, 'Schließen').click();
  // With the last photo gone there is nothing to look at, so the button has to disappear as well.
  await knopf(seite, 'Fotos ansehen').waitFor({ state: 'detached' });
  assert.deepEqual(fehler, []);
});

test('what is prepared while a party runs ends that one only when the operator says so', async () => {
  const b = await testbox();
  await b.fragen('POST', '/api/projekte', { name: 'Hochzeit', start: 'sofort' });
  // The id of the running party is kept, to show later that cancelling changed nothing.
  const { aktiv } = b.projekte.liste();
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/projekte.html#neu`);
  // A locator looks for its target when it is used, so one made before the dialog exists serves
  // for all three questions.
  const frage = seite.getByRole('dialog', { name: '„Hochzeit“ läuft gerade' });
  await seite.getByLabel('Name der Feier').fill('Taufe');
  await knopf(seite, 'Fertig').click();
  // First way out: the new party is stored and the wedding goes on.
  await frage.getByRole('button', { name: 'Nur bereitlegen' }).click();
  await gesagt(seite, '„Taufe“ liegt bereit');

  const starten = karte(seite, 'Taufe').getByRole('button', { name: 'Jetzt starten' });
  await starten.click();
  // Second way out: cancelling must leave the running party in place, which the comparison of ids
  // proves. The dialog has to be gone before the next click on the start button.
  await frage.getByRole('button', { name: 'Abbrechen' }).click();
  await frage.waitFor({ state: 'detached' });
  assert.equal(b.projekte.liste().aktiv, aktiv);
  await starten.click();
  // Third way out: only this answer replaces the party that runs.
  await frage.getByRole('button', { name: 'Jetzt wechseln' }).click();
  await gesagt(seite, '„Taufe“ läuft');

  // The party that runs is saved without a question.
  await karte(seite, 'Taufe').getByRole('button', { name: 'Ändern' }).click();
  // The message follows straight on the click. If a question opened here, nobody would answer it
  // and the wait would run out.
  await knopf(seite, 'Speichern').click();
  await gesagt(seite, '„Taufe“ läuft jetzt auf der Box');
  assert.deepEqual(fehler, []);
});

test('a new date leaves the occasion alone, also while the occasions did not load', async () => {
  const b = await testbox();
  const feier = { name: 'Hochzeit', anlass: 'hochzeit', start: 'tag', ausAktuell: false };
  // The occasion stands in two places, on the project and in its settings. The countdown of 9 is
  // there to show that other settings survive too.
  const einstellungen = { anlass: 'hochzeit', countdown: 9 };
  await b.fragen('POST', '/api/projekte', { ...feier, einstellungen });
  const { seite } = await neueSeite();
  // The list of occasions is cut off before the page loads, and the text waited for below shows
  // that the form is open without it.
  await seite.route('**/anlaesse.js', (weg) => weg.abort());
  await seite.goto(`${b.basis}/projekte.html`);
  await knopf(seite, 'Ändern').click();
  await seite.getByText('wird geladen').waitFor();
  // Saving now must not send an empty occasion in place of the one the form could not show. That
  // would count as a change of occasion and drop the print templates that belong to the old one.
  await seite.getByLabel('Datum').fill('2040-05-08');
  await knopf(seite, 'Speichern').click();
  await gesagt(seite, 'startet am Di., 08.05.2040 von selbst');
  const [projekt] = b.projekte.liste().liste;
  const { anlass, countdown } = projekt!.einstellungen;
  assert.deepEqual([projekt?.anlass, anlass, countdown], ['hochzeit', 'hochzeit', 9]);
});

test('a party that cannot be read is not opened as a new one; a refused save keeps what was typed', async () => {
  const b = await testbox();
  await b.fragen('POST', '/api/projekte', { name: 'Hochzeit', ausAktuell: false });
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/projekte.html`);
  // Ids begin with "pr_", so this catches the reading of a single party and lets the list through.
  await seite.route('**/api/projekte/pr_*', (weg) =>
    weg.fulfill({ status: 404, json: { error: 'Dieses Projekt gibt es nicht' } }),
  );
  await knopf(seite, 'Ändern').click();
  await gesagt(seite, 'Dieses Projekt gibt es nicht');
  // An open form would be an empty one, and saving it would make a second party in place of
  // changing the first.
  assert.equal(await seite.locator('dialog').count(), 0);

  await knopf(seite, 'Neue Feier').click();
  // The name is still empty here, and the page asks for it before the refusals below are set up.
  await knopf(seite, 'Fertig').click();
  await seite.getByText('Bitte gib der Feier einen Namen.').waitFor();
  // Reading the list uses the same address, so just the POST is refused and the rest goes on to
  // the box.
  await seite.route('**/api/projekte', (weg) =>
    weg.request().method() === 'POST'
      ? weg.fulfill({ status: 409, json: { error: 'Höchstens 200 Projekte' } })
      : weg.continue(),
  );
  await seite.getByLabel('Name der Feier').fill('Sommerfest');
  await knopf(seite, 'Fertig').click();
  await seite.getByText('Höchstens 200 Projekte').waitFor();
  assert.equal(await seite.getByLabel('Name der Feier').inputValue(), 'Sommerfest');

  // Who closes the dialog before the answer comes hears of it all the same.
  await seite.route('**/api/projekte', async (weg) => {
    // The answer is held back until the dialog has gone. A route added later comes first, so this
    // one takes over from the refusal above.
    await seite.keyboard.press('Escape');
    await seite.locator('dialog').waitFor({ state: 'detached' });
    await weg.fulfill({ status: 409, json: { error: 'Höchstens 200 Projekte' } });
  });
  await knopf(seite, 'Fertig').click();
  // With the dialog closed, the message has to name the party, or nobody could tell what was
  // refused.
  await gesagt(seite, '„Sommerfest“: Höchstens 200 Projekte');
});

test('a party of the account travels to its boxes, and the page shows how far it came', async () => {
  const { b, z } = await paar();
  // The box reports to the central service once before the account opens, so that there is a box
  // to send the party to.
  await b.zentrale.pulsAnZentrale();
  const k = await konto(z);
  after(k.beenden);
  // The family name says nothing about the occasion; the booked package does, and the party
  // arrives as a wedding.
  k.anlegen({ name: 'Familie Müller', buchung: { paket: 'Hochzeit groß' }, eingerichtet: false });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${k.basis}/projekte.html`);
  await knopf(seite, 'Einrichten').click();
  await seite.getByText('aus dem Namen erkannt').waitFor();
  await knopf(seite, 'Speichern').click();
  await gesagt(seite, '1 Box bekommt „Familie Müller“');
  await seite.getByText('wird übertragen').waitFor();

  // Nothing reaches the box until it reports in. This pulse fetches the party, and another follows
  // before the page is expected to show it as transferred.
  await b.zentrale.pulsAnZentrale();
  const [projekt] = b.projekte.liste().liste;
  assert.deepEqual([projekt?.name, projekt?.einstellungen.anlass], ['Familie Müller', 'hochzeit']);
  await b.zentrale.pulsAnZentrale();
  await seite.reload();
  await mehr(seite, 'Familie Müller', 'Stand auf den Boxen zeigen');
  await seite.getByText('übertragen', { exact: true }).waitFor();

  // A slip that is mended reaches the box that has the party, not the one at another customer's.
  await fetch(`${z.basis}/api/box/puls`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ key: 'probe', box: { name: 'Zweite' } }),
  });
  await seite.reload();
  // The second box exists just as a report sent by hand. It has to be known to the page before the
  // name changes, or the count of one box below would prove nothing.
  await seite.getByText('2 / 2').waitFor();
  await knopf(seite, 'Ändern').click();
  // By istNamenskorrektur this is a slip: without blanks and accents both names have 13 letters
  // and differ in one, while 13 / 5 would allow 2.6 and the upper bound 2.
  await seite.getByLabel('Name der Feier').fill('Familie Möller');
  await knopf(seite, 'Speichern').click();
  await gesagt(seite, '1 Box bekommt „Familie Möller“');
  await b.zentrale.pulsAnZentrale();
  const [neu] = b.projekte.liste().liste;
  assert.deepEqual([neu?.name, neu?.einstellungen.anlass], ['Familie Möller', 'hochzeit']);

  // One box is refused: the others get it all the same, and the reason is told.
  await seite.route('**/uebertragen', (weg) =>
    weg.fulfill({ json: { auftraege: [{ auftrag: 'a1' }, { grund: 'Box gesperrt' }] } }),
  );
  await knopf(seite, 'Auf die Boxen').click();
  await gesagt(seite, '1 Box bekommt „Familie Möller“ · Box gesperrt');
  // One box did get the party, and the message is still marked as an error, so that the refusal is
  // not overlooked.
  assert.equal(await seite.getAttribute('.k-meldung', 'data-art'), 'fehler');

  // Not named anew, the boxes are still the account's.
  await seite.route('**/api/boxes', (weg) => weg.abort());
  // Copying makes the page read its lists again, this time without the boxes. The count "2 / 2"
  // has to stay as it was last known.
  await mehr(seite, 'Familie Möller', 'Kopieren');
  await knopf(seite, 'Kopie anlegen').click();
  await karte(seite, 'Familie Möller (Kopie)').waitFor();
  assert.ok(await seite.getByText('2 / 2').isVisible());
  assert.deepEqual(fehler, []);
});
