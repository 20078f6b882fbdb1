/*
 * Drives the booking pages in a browser against a box that each test starts for itself, so the
 * counts of bookings in one test do not depend on another. The page plays the customer, or the
 * operator who edits it. Direct calls through `b.fragen` play whoever else acts meanwhile, which
 * leaves the open page with outdated knowledge. Routes lose, delay or replace answers on their way
 * to the page. Waits for a particular response, request or download are set up before the action
 * that causes it, since the event could otherwise pass unseen.
 */
import assert from 'node:assert/strict';
import { readFileSync, utimesSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { type Testbox, testbox } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import { zipLesen } from '../../test/zip.ts';
import { datumLang, tagPlus, tagVon } from '../gemeinsam/tage.ts';

/**
 * The width of 390 comes back as the expected scroll width in the test of colours and brand, so
 * both numbers change together.
 */
const HANDY = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };

/**
 * Read once, so that the days derived from it agree even if the run crosses midnight. Adding two
 * months may pass the end of the year: December is month 11, and month 13 becomes February of the
 * next year.
 */
const heute = new Date();
/** Far enough ahead; the next day stands on the same leaf of the calendar. */
const TAG = tagVon(new Date(heute.getFullYear(), heute.getMonth() + 2, 10, 12));
/**
 * The 11th, as `TAG` is the 10th. It serves as the free alternative, and as the "today" on which
 * `TAG` is over.
 */
const TAG_DANACH = tagPlus(TAG, 1);

/**
 * The fields of a test are spread last and win over the defaults: `name: ''` or `kontakt: ''`
 * gives a business without a name or contact.
 */
const neueBox = (vermietung: object = {}) =>
  testbox({
    settings: {
      boxNurFotobox: false,
      vermietung: { name: 'Lichtblick', kontakt: 'hallo@lichtblick.example', ...vermietung },
    },
  });

/**
 * Returns only the id, by which bookings and packages refer to the article. An answer without
 * `artikel` throws here, before the test goes on with an undefined id.
 */
const artikel = async (b: Testbox, felder: object): Promise<string> =>
  (await b.fragen('POST', '/api/artikel', felder)).antwort.artikel.id;

/**
 * Navigation ends before the page has filled itself with the box's answers; the body drops
 * `aria-busy` after that. Without the second wait a test could read or click a half-built page.
 */
const oeffnen = async (seite: Page, adresse: string) => {
  await seite.goto(adresse);
  await seite.waitForSelector('body:not([aria-busy])');
};
/** To a page that was left open on the phone. */
const zurueckkehren = (seite: Page) =>
  seite.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
/**
 * Gives the rendered text with its line breaks. It waits for the element but not for its content,
 * so whatever changes late needs its own wait first.
 */
const text = (seite: Page, wo: string) => seite.locator(wo).innerText();
/**
 * The greetings expected later, such as "Es ist fix, Ada.", depend on the first name in this
 * default.
 */
const kontaktAngeben = async (seite: Page, name = 'Ada Lovelace') => {
  await seite.fill('#name', name);
  await seite.fill('#kontakt', 'ada@example.org');
};

test('a customer books on the phone, accepts an offer, and finds the pictures there after the party', async () => {
  const b = await neueBox();
  await artikel(b, { name: 'Lampion', einheit: 'stueck', preisCent: 1250, bestand: 2 });
  const { seite, fehler } = await neueSeite(HANDY);
  await oeffnen(seite, `${b.basis}/vermietseite.html?datum=${TAG}`);
  await seite.getByRole('radio', { name: 'Print' }).check();
  // Two touches use up the stock of 2, the limit that `hoechstens` sets for pieces, so a third
  // must be impossible.
  await seite.getByRole('button', { name: 'Lampion: mehr' }).click();
  await seite.getByRole('button', { name: 'Lampion: mehr' }).click();
  assert.ok(await seite.getByRole('button', { name: 'Lampion: mehr' }).isDisabled());
  // 2 × 12.50 € = 25 €, and 449 € + 25 € = 474 €. Splitting at runs of line breaks keeps blank
  // lines between the rows out of the comparison.
  assert.deepEqual((await text(seite, '#zeilen')).split(/\n+/), [
    'Termin',
    datumLang(TAG),
    'Paket Print',
    '449 €',
    'Lampion · 2 Stück',
    '+ 25 €',
    'Gesamt',
    '474 €',
  ]);

  await seite.click('#senden');
  // Read straight after the click without waiting for a text, so the page has to name the empty
  // field at once.
  assert.equal(await text(seite, '#fehler'), 'Wie heißt du? Dein Name fehlt noch.');
  await seite.fill('#name', 'Ada');
  // A domain without an ending makes this neither a whole mail address nor a telephone number.
  await seite.fill('#kontakt', 'ada@example');
  await seite.click('#senden');
  await seite.getByText('Bitte eine ganze E-Mail-Adresse oder Telefonnummer.').waitFor();
  await kontaktAngeben(seite);
  await seite.click('#senden');
  await seite.waitForURL(/meine-buchung\.html\?t=[\w-]{16}$/);
  await seite.getByText('Danke, Ada.').waitFor();
  // The thanks belong to the arrival after sending; opening the same address again brings the
  // ordinary greeting.
  await seite.reload();
  await seite.getByText('Hallo Ada,').waitFor();

  // The list holds just this booking. The operator's routes go by `id`, the customer's by `token`.
  const [{ id, token }] = (await b.fragen('GET', '/api/bookings')).antwort;
  await b.fragen('POST', `/api/bookings/${id}/angebot`, { preisCent: 45_000 });
  await seite.reload();
  await seite.getByText('450 €', { exact: true }).waitFor();
  // Deliberately without a reload: the page still shows 450 € when the customer accepts. The
  // acceptance names the offer as it was read, so the box can tell that it is no longer the
  // current one.
  await b.fragen('POST', `/api/bookings/${id}/angebot`, { preisCent: 52_000 });
  await seite.getByRole('button', { name: 'Angebot annehmen' }).click();
  await seite.getByText('Das Angebot hat sich inzwischen geändert. Hier steht das neue.').waitFor();
  await seite.getByText('520 €', { exact: true }).waitFor();
  // The box has heard it, and only its answer is lost.
  await seite.route('**/annehmen', async (weg) => {
    // The order counts: `fetch` lets the box store the acceptance, then `abort` shows the page a
    // failed connection. The page can learn of its success only by asking for the booking again.
    await weg.fetch();
    await weg.abort();
  });
  // The phone has just woken up: what it asks then is answered when the offer is long accepted.
  const json = (await b.fragen('GET', `/api/meine-buchung/${token}`)).antwort;
  // Holds back the first reading until "Wir kommen!" is visible, then answers it with the state
  // from before the acceptance. `times: 1` lets the next reading through to the box; otherwise the
  // page would never hear of the acceptance, and this handler would wait in vain.
  await seite.route(
    `**/meine-buchung/${token}`,
    async (weg) => {
      await seite.getByText('Wir kommen!').waitFor();
      await weg.fulfill({ json });
    },
    { times: 1 },
  );
  const frage = seite.waitForRequest(`**/meine-buchung/${token}`);
  await zurueckkehren(seite);
  await seite.getByRole('button', { name: 'Angebot annehmen' }).click();
  // The outdated answer must have arrived in full, and the page must have had a frame to draw it.
  // Checked earlier, the lines below would pass before that answer could overwrite the newer
  // state.
  await (await (await frage).response())?.finished();
  await seite.evaluate(() => new Promise(requestAnimationFrame));
  assert.ok(await seite.getByText('Wir kommen!').isVisible());
  // The lost answer must not remain as an error once the booking is known to be accepted.
  assert.equal(await seite.getByRole('alert').count(), 0);
  const [datei] = await Promise.all([
    seite.waitForEvent('download'),
    seite.getByRole('button', { name: 'In den Kalender' }).click(),
  ]);
  assert.equal(datei.suggestedFilename(), `fotobox-${TAG}.ics`);
  const termin = readFileSync(await datei.path(), 'utf8');
  // The day without its dashes, followed directly by the line end: an entry for the whole day,
  // with no time of day.
  assert.ok(termin.includes(`DTSTART;VALUE=DATE:${TAG.replaceAll('-', '')}\r\n`));

  for (const name of ['eins.jpg', 'zwei.jpg']) {
    const foto = b.daten.pfad('photos', name);
    writeFileSync(foto, name);
    // Freshly written files would carry today's time. Eight in the evening of `TAG` makes them
    // pictures of the party.
    utimesSync(foto, new Date(`${TAG}T20:00`), new Date(`${TAG}T20:00`));
  }
  // No reload here: coming back to the open page must be enough to make it ask for new pictures.
  await zurueckkehren(seite);
  await seite.getByText('2 Aufnahmen vom').waitFor();
  const [archiv] = await Promise.all([
    seite.waitForEvent('download'),
    seite.getByRole('link', { name: 'Alles herunterladen' }).click(),
  ]);
  assert.deepEqual([...zipLesen(readFileSync(await archiv.path())).keys()].sort(), [
    'eins.jpg',
    'zwei.jpg',
  ]);
  const error = 'Mehr als 3,5 GB passen nicht in eine Datei.';
  // Plays the refusal without gigabytes of photos. The page has to show the sentence from `error`
  // instead of starting a download.
  await seite.route('**/fotos.zip', (weg) => weg.fulfill({ status: 413, json: { error } }));
  await seite.getByRole('link', { name: 'Alles herunterladen' }).click();
  await gesagt(seite, error);
  await seite.getByRole('link', { name: 'Alle Bilder ansehen' }).click();
  await seite.getByRole('heading', { name: 'Eure Bilder', exact: true }).waitFor();
  assert.deepEqual(fehler, []);
});

test('whoever is too late for a day hears it, keeps every choice and takes another day', async () => {
  const b = await neueBox({ prozess: 'sofort', vorlage: 'vergleich' });
  const wand = await artikel(b, { name: 'Paillettenwand', preisCent: 4900, bestand: 1 });
  // Customers can't add this one themselves; it reaches the table only through the packages.
  const artikelId = await artikel(b, { name: 'Requisiten-Box', zubuchbar: false });
  const voll = { name: 'Voll', price: '700 €', bausteine: [{ artikelId, menge: 1 }] };
  await b.fragen('POST', '/api/packages', { ...voll, order: 9 });
  const { seite } = await neueSeite();
  // Set up before the page opens and awaited after it, so the page has its stock for `TAG` from a
  // time when nobody had booked.
  const nochFrei = seite.waitForResponse(/\/api\/artikel\?.*datum=/);
  await oeffnen(seite, `${b.basis}/vermietseite.html?datum=${TAG}&paket=Digital`);
  await nochFrei;
  const drucke = seite.getByRole('row', { name: 'Sofortdruck vor Ort' });
  assert.match(
    await drucke.innerText(),
    /–\s+✓\s+✓/,
    'the dearest package has everything of Print',
  );
  const requisiten = seite.getByRole('row', { name: 'Requisiten-Box' });
  // Four columns, one for each package. "Voll" includes the box as an article while others name it
  // in their text, and both must end in the same row.
  assert.match(await requisiten.innerText(), /–\s+✓\s+✓\s+✓/, 'an article here, a text there');
  assert.equal(await seite.getByText('Alles aus').count(), 0);
  await seite.getByText('Paillettenwand').click();
  await kontaktAngeben(seite);
  // Takes the day behind the open page's back. With `sofort` the booking is confirmed at once, so
  // Ada's attempt has to be refused.
  await b.fragen('POST', '/api/inquiry', {
    name: 'Bo',
    contact: '0170 1',
    date: TAG,
    package: 'Digital',
    artikel: [{ id: wand, menge: 1 }],
  });
  await seite.click('#senden');
  await seite.getByText('An diesem Tag ist bereits ein Termin bestätigt.').waitFor();
  const tag = (wann: string, stand: string) =>
    seite.getByRole('button', { name: `${datumLang(wann)}, ${stand}` });
  await tag(TAG, 'vergeben').waitFor();
  assert.equal(await text(seite, '#tagHinweis'), `${datumLang(TAG)} ist inzwischen vergeben.`);
  assert.equal(await seite.getByText('Der Tag ist frei').isVisible(), false);
  // Only the day is lost: package and article stay chosen, with their prices of 299 € and 49 €.
  assert.match(await text(seite, '#zeilen'), /Paket Digital\s+299 €\s+Paillettenwand\s+\+ 49 €/);

  // The answer to the first try gets lost; the second one must not become a second booking.
  await seite.goto(`${b.basis}/vermietseite.html?datum=${TAG_DANACH}&paket=Digital`);
  await seite.waitForSelector('body:not([aria-busy])');
  await seite.getByText('Paillettenwand').click();
  await kontaktAngeben(seite);
  await seite.route('**/api/inquiry', async (weg) => {
    await weg.fetch();
    await weg.abort();
  });
  await seite.click('#senden');
  await seite.getByText('Die Anfrage kam nicht an. Bitte noch einmal versuchen.').waitFor();
  await seite.unroute('**/api/inquiry');
  // Sends the unchanged form again, now with the way to the box open. The box must answer with the
  // booking it already has.
  await seite.click('#senden');
  await seite.getByText('Es ist fix, Ada.').waitFor();
  // One booking is Bo's, the other Ada's; a third would mean that the repetition was booked twice.
  assert.equal((await b.fragen('GET', '/api/bookings')).antwort.length, 2);
});

test('who comes second for a day reads so before sending, and whom to ask', async () => {
  const b = await neueBox({ prozess: 'anzahlung', anzahlungProzent: 30, kontakt: '' });
  const kontakt = { email: 'hallo@lichtblick.example', telefon: '0941 12345' };
  // The rental settings name no contact in this test, so the page has to fall back on that of the
  // website.
  await b.fragen('PUT', '/api/settings', { webseite: { kontakt } });
  const { seite } = await neueSeite(HANDY);
  await oeffnen(seite, `${b.basis}/vermietseite.html?datum=${TAG}&paket=Print`);
  await kontaktAngeben(seite);
  const greta = { name: 'Greta', email: 'greta@example.org', date: TAG, packageId: 'pkg_print' };
  // Reserves the day after the page has loaded, so its button still offers a reservation.
  await b.fragen('POST', '/api/bookings', greta);
  await seite.getByRole('button', { name: 'Termin reservieren' }).click();
  await seite.getByText('Der Tag ist inzwischen reserviert.').waitFor();
  await seite.getByRole('button', { name: `${datumLang(TAG)}, reserviert` }).waitFor();
  await seite.getByText('wird er wieder frei, können wir').waitFor();
  // A reserved day makes `vorbehalt` answer `reserviert`, and `wegVon` turns the deposit process
  // into a plain request. Hence no deposit in the lines, and another label on the button below.
  assert.doesNotMatch(await text(seite, '#zeilen'), /Anzahlung/);
  await seite.getByRole('button', { name: 'Anfrage senden' }).click();
  await seite.getByText('Der Tag ist gerade reserviert. Sobald').waitFor();
  const schreiben = seite.getByRole('link', { name: 'Nachricht schreiben' });
  assert.equal(await schreiben.getAttribute('href'), `mailto:${kontakt.email}`);
});

test('nobody is booked at a price that was changed while the form was open', async () => {
  const b = await neueBox({
    prozess: 'sofort',
    extras: [{ name: 'Requisiten', preisCent: 1000, text: '' }],
  });
  const { seite } = await neueSeite(HANDY);
  await oeffnen(seite, `${b.basis}/vermietseite.html?datum=${TAG}&paket=Print`);
  // Other calculations go to the same address, so the body must name the extra. Waiting for this
  // one ensures that the customer has read 449 € + 10 € = 459 € before the price changes.
  const gerechnet = seite.waitForResponse(
    (antwort) =>
      antwort.url().endsWith('/api/vermietung/rechnen') &&
      Boolean(antwort.request().postData()?.includes('Requisiten')),
  );
  await seite.getByText('Requisiten', { exact: true }).click();
  await kontaktAngeben(seite);
  await gerechnet;
  const print = (await b.fragen('GET', '/api/packages')).antwort.find(
    ({ name }: { name: string }) => name === 'Print',
  );
  // The package is sent back with its own id and a new price, which makes the total 520 € + 10 € =
  // 530 €.
  await b.fragen('POST', '/api/packages', { ...print, price: '520 €' });
  await seite.click('#senden');
  await seite.getByText('Der Preis hat sich inzwischen geändert: 530 € statt 459 €.').waitFor();
  await seite.locator('#zeilen').getByText('530 €').waitFor();
  assert.deepEqual((await b.fragen('GET', '/api/bookings')).antwort, []);
  // By now 530 € has been read, so the same click books. The first one was refused because the
  // total differed from the one on the page.
  await seite.click('#senden');
  await seite.getByText('Es ist fix, Ada.').waitFor();
  assert.equal((await b.fragen('GET', '/api/bookings')).antwort[0].summeCent, 53_000);
});

test('what is gone on the chosen day is taken out, and told', async () => {
  const b = await neueBox({ prozess: 'sofort' });
  // With a stock of 1, Bo's booking leaves nothing for that day, even though it covers only a few
  // hours.
  const wand = await artikel(b, { name: 'Paillettenwand', preisCent: 4900, bestand: 1 });
  const halbtags = { startTime: '10:00', endTime: '14:00', date: TAG, packageId: 'pkg_print' };
  const kundin = { name: 'Bo', email: 'bo@example.org', artikel: [{ id: wand, menge: 1 }] };
  await b.fragen('POST', '/api/bookings', { ...halbtags, ...kundin });
  const { seite } = await neueSeite();
  // The page does not know yet that the day is taken.
  await seite.route('**/api/availability', (weg) =>
    weg.fulfill({ json: { blocked: [], booked: [] } }),
  );
  await oeffnen(seite, `${b.basis}/vermietseite.html?datum=${TAG}`);
  await seite.getByText('An diesem Tag schon vergeben').waitFor();
  // The article can be chosen only on the day after. Going back to `TAG` then has to drop it from
  // the choice and say so.
  await seite.getByRole('button', { name: `${datumLang(TAG_DANACH)}, frei` }).click();
  await seite.getByText('Paillettenwand').click();
  await seite.getByRole('button', { name: `${datumLang(TAG)}, frei` }).click();
  await seite
    .getByText('ist frei, aber Paillettenwand ist an dem Tag schon vergeben und wurde abgewählt.')
    .waitFor();
  assert.doesNotMatch(await text(seite, '#zeilen'), /Paillettenwand/);
});

test('a page that stays open past midnight books no day that is over', async () => {
  const b = await neueBox({ prozess: 'sofort' });
  const { seite } = await neueSeite();
  await oeffnen(seite, `${b.basis}/vermietseite.html?datum=${TAG}&paket=Print`);
  await kontaktAngeben(seite);
  // Changes the clock of the browser alone, to ten past midnight on the day after `TAG`. The page
  // has to compare the chosen day with the present when sending, not with the day on which it was
  // opened.
  await seite.clock.setFixedTime(new Date(`${TAG_DANACH}T00:10`));
  await seite.click('#senden');
  await seite.getByText(`${datumLang(TAG)} ist inzwischen vorbei.`).waitFor();
  assert.match(await text(seite, '#zeilen'), /Termin\s+noch offen/);
  assert.deepEqual((await b.fragen('GET', '/api/bookings')).antwort, []);
});

test('pages say calmly what is missing: the box, a package, a booking', async () => {
  const b = await neueBox({ extras: [{ name: 'Requisiten', preisCent: 0, text: '' }] });
  const { seite } = await neueSeite();
  // Two kinds of failure: an answer with an error status, and no answer at all. The form must stay
  // usable after both.
  await seite.route('**/api/packages', (weg) => weg.fulfill({ status: 502 }));
  await seite.route('**/api/availability', (weg) => weg.abort());
  await oeffnen(seite, `${b.basis}/vermietseite.html?datum=${TAG}`);
  await seite.getByText('Die Pakete lassen sich gerade nicht laden.').waitFor();
  await seite.getByText('prüfen wir beim Absenden').waitFor();
  await seite.getByText('Requisiten').click();
  await kontaktAngeben(seite);
  await seite.click('#senden');
  await seite.getByText('Danke — die Anfrage ist da.').waitFor();
  // Without a package there is nothing to book, so it is kept as an inquiry, and the chosen extra
  // must survive in it.
  const [{ extras }] = (await b.fragen('GET', '/api/inquiries')).antwort;
  assert.deepEqual(extras, ['Requisiten']);

  await oeffnen(seite, `${b.basis}/meine-buchung.html?t=gibtesnichtmehr`);
  assert.match(await text(seite, 'main'), /Diese Buchung gibt es nicht \(mehr\)\./);
  // A box that can't answer is not a booking that doesn't exist. The body is no JSON either, so
  // the page must cope with an answer it can't parse.
  await seite.route('**/api/meine-buchung/*', (weg) =>
    weg.fulfill({ status: 502, body: '<html>' }),
  );
  await seite.reload();
  await seite.getByRole('link', { name: 'Noch einmal laden' }).waitFor();
  assert.match(await text(seite, 'main'), /lässt sich gerade nicht laden/);
});

test('the operator edits the page in place, and its other settings stay', async () => {
  // The form is not used to change these three, and they are compared at the end: saving must not
  // reset them.
  const b = await neueBox({ prozess: 'sofort', vorlaufTage: 5, farbe: 'nacht' });
  const { seite } = await neueSeite();
  await oeffnen(seite, `${b.basis}/vermietseite.html?bearbeiten=1`);
  await seite.getByLabel('Überschrift').fill('Lachen zum Mitnehmen');
  // One extra per line, as name, price and text. "39,50" becomes 3950 cents, the line without a
  // name is dropped, and "Gruß" alone gets price 0 and an empty text.
  await seite.getByLabel('Extras: Name').fill('Album | 39,50 | Leinen\n| 5 |\nGruß');
  await seite.getByRole('button', { name: 'Speichern' }).click();
  await gesagt(seite, 'Gespeichert');
  assert.equal(await text(seite, '#titel'), 'Lachen zum Mitnehmen');
  await seite.getByText('+ 39,50 €').waitFor();
  // From another device: the price must not go back with the next save.
  const [album, gruss] = b.settings.vermietung!.extras!;
  const teurer = [{ ...album, preisCent: 4500 }, gruss];
  await b.fragen('PUT', '/api/settings', { vermietung: { extras: teurer } });
  // Eleven lines where ten are allowed. The save touches this field only, so the extras still
  // shown at the old price must not overwrite the 4500 cents.
  await seite.getByLabel('Was immer dabei ist').fill('Lachen\n'.repeat(11));
  await seite.getByRole('button', { name: 'Speichern' }).click();
  await gesagt(seite, 'nur die ersten 10 Zeilen');
  // Nobody fills in fields whose texts did not come: saved, they would be empty.
  await seite.route('**/api/settings?*', (weg) => weg.abort());
  await seite.reload();
  await seite.getByText('Gerade kommt nicht alles an.').waitFor();
  assert.equal(await seite.getByLabel('Überschrift').count(), 0);
  const { prozess, vorlaufTage, farbe, extras } = b.settings.vermietung!;
  assert.deepEqual([prozess, vorlaufTage, farbe], ['sofort', 5, 'nacht']);
  assert.deepEqual(extras, [
    { name: 'Album', preisCent: 4500, text: 'Leinen' },
    { name: 'Gruß', preisCent: 0, text: '' },
  ]);
});

test('the pages of the business keep its colours and brand while a party has others', async () => {
  const b = await neueBox({
    name: '',
    prozess: 'anzahlung',
    anzahlungProzent: 30,
    zahlungsText: `https://zahlen.example/${'lichtblick'.repeat(5)}`,
  });
  const kundin = { packageId: 'pkg_print', name: 'Bo', email: 'bo@example.org', date: TAG };
  const { token } = (await b.fragen('POST', '/api/bookings', kundin)).antwort.booking;
  // The event brings its own look, brand and logo, which would show on the rental pages if they
  // took the box's current settings.
  b.einstellungen.eventUebernehmen({
    name: 'Messe',
    einstellungen: { optik: 'samt', brandName: 'Kunde AG', logo: 'data:image/png;base64,AA' },
  });
  const { seite } = await neueSeite(HANDY);
  for (const adresse of ['vermietseite.html', `meine-buchung.html?t=${token}`]) {
    await oeffnen(seite, `${b.basis}/${adresse}`);
    // Waits for the brand to be ready; read earlier, an unset logo would prove nothing.
    const marke = await seite.evaluate(async () => (await window.VlMarke.bereit)?.logo);
    assert.deepEqual([await seite.getAttribute('body', 'data-optik'), marke], ['konfetti', null]);
    // Nobody has named the business yet.
    const worte = [await text(seite, '#label'), await text(seite, '#titel')].join(' ');
    // Without a name for the business, a "bei" would stand there with nothing after it.
    assert.doesNotMatch(worte, /\bbei\b/i);
    // The link to pay by is longer than the phone is wide.
    assert.equal(await seite.evaluate(() => document.documentElement.scrollWidth), 390);
  }
});

test('who was refused asks for another day, also at a box that has no booking page', async () => {
  const b = await neueBox();
  const kundin = { packageId: 'pkg_print', name: 'Bo', email: 'bo@example.org', date: TAG };
  const { id, token } = (await b.fragen('POST', '/api/bookings', kundin)).antwort.booking;
  await b.fragen('POST', `/api/bookings/${id}/status`, { status: 'abgelehnt' });
  const { seite } = await neueSeite(HANDY);
  for (const [nurFotobox, ziel] of [
    [false, '**/vermietseite.html#anfrage'],
    [true, '**/seite.html#buchung'],
  ] as const) {
    // Changed in the running box, so the same booking is opened under both settings: the link
    // leads to the booking page where there is one, otherwise to the booking section of the
    // website.
    b.settings.boxNurFotobox = nurFotobox;
    await oeffnen(seite, `${b.basis}/meine-buchung.html?t=${token}`);
    await seite.getByRole('link', { name: 'Anderen Tag anfragen' }).click();
    await seite.waitForURL(ziel);
  }
});
