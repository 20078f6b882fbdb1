/*
 * Runs the support features end to end, mostly in a real browser against a box started for the
 * test: error reports from pages, the report after a crash, the update page and the tickets. Small
 * servers stand in for the central service and the update feed. The last test needs no browser and
 * checks the address of a prepared mail. Steps within a test build on each other, so their order
 * matters.
 */
import assert from 'node:assert/strict';
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import express from 'express';
import { testbild } from '../../test/bilder.ts';
import { tempordner, testbox, VON_AUSSEN } from '../../test/box.ts';
import { gesagt, neueSeite, seitenServer } from '../../test/browser.ts';
import { zentrale } from '../../test/zentrale/dienst.ts';
import { supportAnfrage } from './seite/supportanfrage.ts';

test('a page tells each of its errors once, and nothing that is none', async () => {
  const berichte: { art: string; text: string; ort: string; seite: string; schritte: string[] }[] =
    [];
  const basis = await seitenServer((app) => {
    app.post('/api/support/fehler', express.json(), (anfrage, antwort) => {
      berichte.push(anfrage.body);
      antwort.json({ ok: true });
    });
    app.get('/seite:nummer', (_, antwort) => {
      antwort.send('<!doctype html><script src="/ui/fehlerfang.js"></script>');
    });
  });
  const { seite } = await neueSeite();
  // Twelve visits overfill a trail of ten steps: the oldest one left is 12 - 10 + 1 = 3, hence
  // "/seite3" below. The query and the fragment must not show up in the reported page.
  for (let i = 1; i <= 12; i++) await seite.goto(`${basis}/seite${i}?key=geheim#oben`);
  await seite.evaluate(async () => {
    const bild = new Image();
    const gescheitert = new Promise((weiter) => bild.addEventListener('error', weiter));
    bild.src = '/gibt-es-nicht.png';
    document.body.append(bild);
    await gescheitert;
    // A cancelled request is no error and must stay unreported. The rejection without a reason
    // below does count, under a general text.
    Promise.reject(new DOMException('Seite gewechselt', 'AbortError'));
    Promise.reject(undefined);
    // Fifty times the same failure, which may arrive only once.
    for (let i = 0; i < 50; i++) setTimeout(() => Reflect.get(window, 'fehlt')());
    // Lets the timers fire before the thirty texts follow, because the missing function has to be
    // among the twenty reports expected.
    await new Promise((weiter) => setTimeout(weiter, 50));
    const { VLFehlerfang } = window as unknown as {
      VLFehlerfang: { senden(...w: string[]): void };
    };
    for (let i = 0; i < 30; i++) VLFehlerfang.senden('skript', `Nummer ${i}`);
  });
  // Leaves the page straight after the flood; what was reported there must still arrive.
  await seite.goto(`${basis}/seite13`);
  while (berichte.length < 20) await new Promise((weiter) => setTimeout(weiter, 20));
  const versprechen = berichte.filter(({ art }) => art === 'versprechen');
  assert.deepEqual(
    versprechen.map(({ text }) => text),
    ['Promise abgewiesen'],
  );
  const skript = berichte.find(({ text }) => /is not a function/.test(text));
  assert.equal(skript?.seite, '/seite12');
  assert.deepEqual([skript?.schritte.length, skript?.schritte[0]], [10, 'Seite /seite3']);
  // All different: no text may take up two of the twenty places.
  assert.equal(new Set(berichte.map(({ text }) => text)).size, 20);
});

test('after a crash, the operator reports it from any page, with or without a network', async (t) => {
  const z = await zentrale();
  t.after(z.beenden);
  const ordner = tempordner();
  mkdirSync(join(ordner, 'config'));
  // The trace of a crash a minute ago. It has to lie in the folder before the box starts on it.
  const anlaeufe = [{ zeit: Date.now() - 60_000, art: 'programm', grund: 'Speicher' }];
  writeFileSync(join(ordner, 'config', 'wiederanlauf.json'), JSON.stringify({ anlaeufe }));
  const melden = { url: `${z.basis}/api/box/melden`, key: 'probe' };
  const b = await testbox({ ordner, settings: { melden } });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/layout-editor.html`);
  const band = seite.locator('.vlp-absturz');
  await band.waitFor();
  // What the page is for stays in reach.
  await seite.getByRole('button', { name: 'Aktivieren' }).click({ trial: true });
  await band.getByRole('button', { name: 'Melden' }).click();

  const dialog = seite.getByRole('dialog');
  const text = dialog.getByLabel('Was ist passiert?');
  const kontakt = dialog.getByLabel('E-Mail für die Antwort');
  const absenden = dialog.getByRole('button', { name: 'Senden' });
  const status = dialog.locator('.vlp-status');
  const sagt = (worte: string) => status.filter({ hasText: worte }).waitFor();
  // The crash banner opens the form with a text already filled in, which reaches it through
  // `vorbereiten`.
  assert.match(await text.inputValue(), /^Die Box ist abgestürzt und hat neu gestartet \(/);
  // The @ stands at position 0, which the form refuses. The ticket count below proves that nothing
  // went out.
  await kontakt.fill('@post.example');
  await absenden.click();
  await sagt('Bitte eine E-Mail-Adresse für die Antwort angeben.');
  assert.equal(z.tickets.length, 0);

  // Typing starts the search for help after a pause, so the test waits for the article before it
  // counts.
  await text.fill('Der Drucker spinnt');
  await dialog.getByText('Welche Drucker findet die Box?').waitFor();
  assert.equal(await dialog.locator('details').count(), 1);

  await kontakt.fill('a@post.example');
  // The longer edge shrinks to 1280, a factor of 0.32, which makes 3000 into 960.
  const foto = {
    name: 'x.jpg',
    mimeType: 'image/jpeg',
    buffer: await testbild('jpeg', { breite: 4000, hoehe: 3000 }),
  };
  await dialog.locator('input[type=file]').setInputFiles(foto);
  const daumen = dialog.getByAltText('Angehängtes Bildschirmfoto');
  // Before decoding is done, the natural size may still read as 0.
  const groesse = await daumen.evaluate((bild: HTMLImageElement) =>
    bild.decode().then(() => [bild.naturalWidth, bild.naturalHeight]),
  );
  assert.deepEqual(groesse, [1280, 960]);
  await absenden.click();
  // The argument is built right after the click, when the ticket may not exist yet; then the start
  // of its number has to do.
  await sagt(`Angekommen. Vorgang ${z.tickets[0]?.id ?? 'T-'}`);
  // The category of the crash outlasts the rewritten text.
  const { kategorie, bild } = z.tickets[0]!.meldung;
  assert.deepEqual([kategorie, String(bild).slice(0, 15)], ['absturz', 'data:image/jpeg']);

  // From here on the central service gives no usable answer, so the box has to keep the report.
  z.laune = 'nichts';
  await text.fill('Noch etwas');
  // Types on while the request is held back. The text then differs from the one sent, and the form
  // must not empty it.
  await seite.route('**/api/support/melden', async (weg) => {
    await text.fill('Noch etwas, und mehr');
    await weg.continue();
  });
  await absenden.click();
  await sagt('Kein Netz: Die Meldung liegt sicher auf der Box');
  assert.equal(await text.inputValue(), 'Noch etwas, und mehr');
  // Shows both kinds at once: the new report waits on the box, and the state of the earlier one
  // can't be fetched.
  await dialog.getByRole('tab', { name: 'Meine Meldungen' }).click();
  await dialog.getByText('wartet auf Netz').waitFor();
  await dialog.getByText('nicht abrufbar').waitFor();
  await seite.keyboard.press('Escape');
  await dialog.waitFor({ state: 'hidden' });

  await seite.reload();
  await seite.getByTitle('Problem melden').waitFor();
  await seite.keyboard.press('Control+Shift+F');
  // Waiting for the dialog first gives the page time to draw the banner; the count after it
  // doesn't wait by itself.
  await dialog.waitFor();
  assert.equal(await band.count(), 0, 'seen once is enough');
  assert.deepEqual(fehler, []);
});

test('the operator finds an update, and only the box itself shows its key', async () => {
  const feed = await seitenServer((app) => {
    app.get('/version.json', (_, antwort) => void antwort.json({ version: '99.0.0' }));
  });
  const b = await testbox({ settings: { update: { url: `${feed}/version.json` } } });
  const adresse = `${b.basis}/lizenz-verwaltung.html`;
  const { seite, fehler } = await neueSeite();
  await seite.goto(adresse);
  await seite.getByText(b.zugang.license.key).waitFor();
  await seite.getByText(b.daten.ordner).waitFor();
  await seite.getByRole('button', { name: 'Jetzt nach Updates suchen' }).click();
  await seite.getByText('99.0.0 liegt bereit').waitFor();
  await seite.getByRole('button', { name: 'Update einspielen' }).click();
  await seite.getByRole('button', { name: 'Jetzt einspielen' }).click();
  // The test box runs without the program shell, so the way to an update ends with this message
  // instead of an installation.
  await gesagt(seite, 'Diese Fassung läuft ohne Programmhülle');

  const suchtSelbst = seite.getByRole('switch', { name: 'Selbst nach Updates suchen' });
  await suchtSelbst.click();
  await gesagt(seite, 'Sucht nicht mehr selbst');
  // Looks into the box's own settings: the switch must have changed more than the page.
  assert.equal(b.settings.update.pruefen, false);

  // A second page whose headers make it count as coming from outside. It has to give the key
  // first, and even then doesn't get to see it.
  const { seite: handy } = await neueSeite({ extraHTTPHeaders: VON_AUSSEN });
  await handy.goto(adresse);
  await handy.getByLabel('Gerätekennung').getByRole('textbox').fill(b.zugang.license.key);
  await handy.keyboard.press('Enter');
  await handy.getByText('nur am Gerät selbst sichtbar').waitFor();
  assert.ok(await handy.getByRole('switch', { name: 'Selbst nach' }).isDisabled());
  await handy.getByRole('button', { name: 'Problem melden' }).click();
  // The form by itself knows only "Sonstiges", so this button proves that the box's list of
  // categories has arrived.
  await handy.getByLabel('Worum geht es?').getByRole('button', { name: 'Kamera' }).waitFor();
  // Nobody knows whether a silent box is up to date.
  await handy.route('**/api/**', (weg) => weg.abort());
  await handy.reload();
  await handy.getByText('Das ließ sich nicht laden').waitFor();
  // These are the errors of the first page. The phone's requests were cut off on purpose and are
  // not counted here.
  assert.deepEqual(fehler, []);
});

test('from a phone, the operator shows the key once, answers a ticket and closes it', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false } });
  const frage = { subject: 'QR geht nicht', contact: 'a@post.example', message: '<i>Hilfe</i>' };
  const { id } = (await b.fragen('POST', '/api/tickets', frage)).antwort;
  // Asks the box anew at each call, so the checks see its stored state and not what the page
  // shows.
  const ticket = async () => (await b.fragen('GET', `/api/tickets/${id}`)).antwort;

  const { seite, fehler } = await neueSeite({ extraHTTPHeaders: VON_AUSSEN });
  await seite.goto(`${b.basis}/superadmin.html`);
  await seite.getByLabel('Gerätekennung').getByRole('textbox').fill(b.zugang.license.key);
  await seite.keyboard.press('Enter');
  await seite.getByRole('button', { name: 'Support-Tickets' }).click();
  await seite.getByLabel('Antwort an den Kunden').fill('WLAN einschalten');
  // Both clicks of a double click hit the button, yet the ticket may hold just one answer beside
  // the question.
  await seite.getByRole('button', { name: 'Senden' }).dblclick();
  await gesagt(seite, 'Antwort gesendet');
  assert.deepEqual(
    (await ticket()).messages.map(({ from }: { from: string }) => from),
    ['customer', 'support'],
  );
  // The box has heard it, though its new list does not arrive: the old one stays.
  await seite.route('**/api/inquiries', (weg) => weg.abort());
  await seite.getByRole('button', { name: 'Schließen' }).click();
  await seite.getByText('Das ließ sich nicht laden').waitFor();
  assert.equal((await ticket()).status, 'geschlossen');
  assert.ok(await seite.getByText('QR geht nicht').isVisible());
  // The way has to be free again before the retry, which then brings the new state into the list.
  await seite.unroute('**/api/inquiries');
  await seite.getByRole('button', { name: 'Nochmal versuchen' }).click();
  await seite.getByRole('button', { name: 'Wieder öffnen' }).waitFor();

  // After a reload the page has nothing left in memory, so the closed state must come from the
  // box.
  await seite.reload();
  await seite.getByRole('button', { name: 'Wieder öffnen' }).waitFor();
  assert.deepEqual(fehler, []);
});

test('a request for help goes out by mail, with as much of the diagnosis as fits', () => {
  const anfrage = {
    art: 'Technik',
    betreff: ' Kein Bild ',
    text: 'Schwarz & leer',
    kontakt: '0171',
  };
  // Encoded, "Zeile 10: Größe unbekannt" grows from 25 characters to 43, and to 46 with its line
  // break. Sixty such lines come to about 2750, well beyond the 2000 tested below.
  const zeilen = Array.from({ length: 60 }, (_, i) => `Zeile ${i}: Größe unbekannt`);
  // Reading the address back through `URL` undoes the encoding, so an ampersand or line break that
  // was not encoded would show as a wrong field.
  const mail = (laenge: number) => new URL(supportAnfrage(anfrage, zeilen.join('\n'), laenge));
  const { searchParams } = mail(Number.POSITIVE_INFINITY);
  assert.equal(searchParams.get('subject'), '[Technik] Kein Bild');
  const text = `Schwarz & leer\n\nKontakt: 0171\n\n--- Diagnose ---\n${zeilen.join('\n')}`;
  assert.equal(searchParams.get('body'), text);
  const kurz = mail(2000);
  assert.ok(kurz.href.length <= 2000);
  // Lines are dropped from the end, so an early one must survive the cut, whole and with its
  // umlauts.
  assert.match(kurz.searchParams.get('body') ?? '', /Zeile 9: Größe unbekannt/);
});
