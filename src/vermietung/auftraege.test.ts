/*
 * Plays the operator in a browser page against a test box, while customers and other devices reach
 * the same box over its HTTP interface. A browser test sets up a box, opens the order page, acts
 * on it, and checks both what the page shows and what the box has stored. Waiting for a text or a
 * button is itself a check, because the test fails if it doesn't turn up. Steps within a test
 * build on each other and can't be reordered. The last two tests need neither box nor browser and
 * call the page's pure functions directly.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { testbild } from '../../test/bilder.ts';
import { bis } from '../../test/bis.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { neueSeite, zweimalDruecken } from '../../test/browser.ts';
import { tagPlus, tagVon } from '../gemeinsam/tage.ts';
import { neueBuchung } from './annahme.ts';
import type { Artikel } from './gemeinsam/artikel.ts';
import type { Buchungsstand } from './gemeinsam/buchung.ts';
import type { Paket } from './gemeinsam/paket.ts';
import {
  alsPaket,
  entwurfAus,
  schaetzen,
  schaetzungstext,
} from './seite/auftraege/paketentwurf.ts';
import { kontaktadresse } from './seite/auftraege/worte.ts';

const vermietbox = (vermietung: object = {}) =>
  testbox({ settings: { boxNurFotobox: false, werbeseitenAufBox: true, vermietung } });

/** A day of the month after this one: it is ahead of today, and its month is one press away. */
function tagIm(naechstenMonat: number): string {
  // In December the month index becomes 12, which Date carries over into January of the next year.
  // Noon keeps the moment well away from either end of the day.
  const heute = new Date();
  return tagVon(new Date(heute.getFullYear(), heute.getMonth() + 1, naechstenMonat, 12));
}

/**
 * Without `exact` the name would match as a part and regardless of case, so 'Speichern' would also
 * find 'Link speichern'.
 */
const knopf = (seite: Page, name: string) => seite.getByRole('button', { name, exact: true });
const karte = (seite: Page, name: string) => seite.getByRole('article', { name, exact: true });

/**
 * Tells the page what it hears when its tab comes to the front again. Tests use it to make the
 * page catch up with the date or retry a failed load without a reload.
 */
const wiederAnsehen = (seite: Page) =>
  seite.evaluate(() => void document.dispatchEvent(new Event('visibilitychange')));

/**
 * Sends a request as a customer and hands back the token under which she later reads and accepts
 * her booking. The status is asserted here, so that a refused request doesn't surface later as a
 * missing card.
 */
async function anfragen(b: Testbox, name: string, date: string): Promise<string> {
  const anfrage = { name, contact: 'anna@beispiel.de', date, package: 'Print' };
  const { antwort, status } = await b.fragen('POST', '/api/inquiry', anfrage, VON_AUSSEN);
  assert.equal(status, 200);
  return antwort.booking.token;
}

// Two customers want the same day. Anna is taken from request through offer to agreement, and the
// second one shows what this does to others who ask for that day.
test('a request appears on the open board, becomes an offer, is accepted and stands in the calendar', async () => {
  const b = await vermietbox({ prozess: 'angebot', angebotTage: 5 });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/auftraege.html`);
  // The empty board has to be there first: the card then arrives on a page that is already open,
  // not with its first load.
  await seite.getByText('Noch keine Aufträge').waitFor();

  const tag = tagIm(15);
  const token = await anfragen(b, 'Anna & Jonas', tag);
  // A locator looks the card up anew at each use, so it stays valid when the board is redrawn.
  const anna = karte(seite, 'Anna & Jonas');
  await anna.getByRole('button', { name: 'Angebot machen' }).click();
  const preis = anna.getByLabel('Dein Preis in €');
  // The field starts with the price of the package 'Print', and the days below with `angebotTage`
  // from the settings.
  assert.equal(await preis.inputValue(), '449');
  assert.equal(await anna.getByLabel('Gilt Tage').inputValue(), '5');
  await preis.fill('');
  await knopf(seite, 'In den Kunden-Link stellen').click();
  await anna.getByText('Bitte einen Preis eintragen.').waitFor();
  // German notation, with the dot for thousands and the comma for decimals: 1299.50 euros, which
  // the page later writes as 1.299,5 €.
  await preis.fill('1.299,50');

  // Another request comes in while the operator types.
  const zweiteAnfrage = { name: 'Zweite', email: 'z@beispiel.de', phone: '0170 555', date: tag };
  await b.fragen('POST', '/api/bookings', { ...zweiteAnfrage, packageId: 'pkg_print' });
  // The phone number on the card proves that the board has been redrawn. Only after that does it
  // mean something that the typed price is still there.
  await karte(seite, 'Zweite').getByText('0170 555').waitFor();
  assert.equal(await preis.inputValue(), '1.299,50');
  await knopf(seite, 'In den Kunden-Link stellen').click();
  await anna.getByText('Angebot offen').waitFor();
  // The form has to close after sending, otherwise the old input would still look like an open
  // draft.
  await preis.waitFor({ state: 'detached' });
  assert.match((await anna.textContent()) ?? '', /1\.299,5 €, gilt bis/);

  // A day for which an offer is out is not free.
  await b.fragen('POST', '/api/blocked', { date: tag });
  await anna.getByText('Dieser Tag ist in deinem Kalender gesperrt.').waitFor();
  // The same call again lifts the block. Otherwise the calendar below would show the day as
  // blocked instead of requested.
  await b.fragen('POST', '/api/blocked', { date: tag });
  await seite.getByRole('tab', { name: 'Kalender' }).click();
  await knopf(seite, 'Nächster Monat').click();
  await knopf(seite, `${tag}: angefragt, tippen zum Sperren`).waitFor();
  // Goes back to the current month, so that a single press leads to the party's month again
  // further down.
  await knopf(seite, 'Voriger Monat').click();
  await seite.getByRole('tab', { name: 'Aufträge' }).click();

  // The customer accepts while the operator thinks of another price: that one is off.
  await knopf(seite, 'Angebot ändern').click();
  // This price is typed but not sent, so Anna still accepts the 1.299,5 € that stand under her
  // link.
  await preis.fill('1.400');
  await b.fragen('POST', `/api/meine-buchung/${token}/annehmen`, {}, VON_AUSSEN);
  // This is only the first press. The button then asks 'Wirklich stornieren?', and as nobody
  // confirms, the booking stays agreed for the rest of the test.
  await anna.getByRole('button', { name: 'Stornieren' }).click();
  assert.equal(await preis.count(), 0);
  // `dispatchEvent` returns false if a listener prevented a cancelable event. True therefore means
  // that the page lets the operator leave, and no longer counts the dropped price as unsaved
  // input.
  const darfGehen = () => dispatchEvent(new Event('beforeunload', { cancelable: true }));
  assert.ok(await seite.evaluate(darfGehen));
  await anna.getByRole('button', { name: 'Wirklich stornieren?' }).waitFor();
  // What was agreed is the price offered, not the 1.400 typed afterwards. `first` is needed
  // because a locator that matches several elements would fail here.
  await seite.getByText('1.299,5 €', { exact: true }).first().waitFor();

  // The day is taken now: the box refuses, and the card says so.
  const zweite = karte(seite, 'Zweite');
  await zweite.getByText('An diesem Tag hast du schon Anna & Jonas zugesagt.').waitFor();
  // The warning on the card doesn't lock the button. The box has the last word, and its refusal
  // has to appear on the card.
  await zweite.getByRole('button', { name: 'Direkt zusagen' }).click();
  await zweite.getByText('bestätigten Termin. Stand unverändert.').waitFor();
  // Only the answer is lost: what the box has done is not called undone.
  await seite.route('**/api/bookings/*/status', async (weg) => {
    // The request really reaches the box and changes the booking; only then is the answer dropped.
    // Aborting without this fetch would test a change that never happened.
    await weg.fetch();
    await weg.abort();
  });
  await zweimalDruecken(zweite.getByRole('button', { name: 'Absagen' }));
  await zweite.getByText('Abgesagt').waitFor();
  // The page saw its request fail, yet it has to show the state the box is in and no error beside
  // it.
  assert.equal(await zweite.getByRole('alert').count(), 0);

  await seite.getByRole('tab', { name: 'Kalender' }).click();
  await knopf(seite, 'Nächster Monat').click();
  // A day with an agreed booking can't be blocked or freed by a press, and its label says whose it
  // is.
  assert.ok(await knopf(seite, `${tag}: zugesagt für Anna & Jonas`).isDisabled());
  const frei = tagIm(16);
  await knopf(seite, `${frei}: frei, tippen zum Sperren`).click();
  await knopf(seite, `${frei}: gesperrt, tippen zum Freigeben`).waitFor();
  // Exactly one day is blocked, which also shows that the two calls for Anna's day left nothing
  // behind.
  assert.deepEqual((await b.fragen('GET', '/api/blocked')).antwort, [frei]);
  // From another device.
  await b.fragen('POST', '/api/blocked', { date: tagIm(17) });
  await knopf(seite, `${tagIm(17)}: gesperrt, tippen zum Freigeben`).waitFor();
  // The page stays open, and the next day comes.
  await seite.clock.setFixedTime(new Date(`${tagIm(18)}T09:00`));
  await wiederAnsehen(seite);
  await seite.locator('.tag[aria-current="date"]', { hasText: '18' }).waitFor();
  assert.deepEqual(fehler, []);
});

// The two customers are named after their packages, so a card can be found by the package it is
// about.
test('an offer begins with the price that was reckoned, but not with that of the extras alone, and counts once agreed on', async () => {
  const b = await vermietbox({ prozess: 'angebot' });
  // A price without a number. With it the sum can't be reckoned, and the 90 € for the wall alone
  // would be a misleading offer, so the field has to stay empty.
  await b.fragen('POST', '/api/packages', { name: 'Gala', price: 'auf Anfrage' });
  const wand = { name: 'Goldwand', preisCent: 9000 };
  const { id } = (await b.fragen('POST', '/api/artikel', wand)).antwort.artikel;
  for (const name of ['Gala', 'Print']) {
    const anfrage = { name, contact: 'a@beispiel.de', date: tagPlus(tagVon(), 9), package: name };
    await b.fragen('POST', '/api/inquiry', { ...anfrage, artikel: [{ id }] });
  }
  const { seite } = await neueSeite();
  await seite.goto(`${b.basis}/auftraege.html`);
  // For Print the reckoning works out: 449 € for the package and 90 € for the wall make 539 €.
  for (const [name, preis] of [
    ['Gala', ''],
    ['Print', '539'],
  ] as const) {
    await karte(seite, name).getByRole('button', { name: 'Angebot machen' }).click();
    assert.equal(await karte(seite, name).getByLabel('Dein Preis in €').inputValue(), preis);
  }
  const print = karte(seite, 'Print');
  // Less than the list price on purpose: the list sum of 539 € and the agreed 500 € must then
  // stand in separate rows.
  await print.getByLabel('Dein Preis in €').fill('500');
  await print.getByRole('button', { name: 'In den Kunden-Link stellen' }).click();
  await print.getByRole('button', { name: 'Kunde hat zugesagt' }).click();
  await print.getByRole('row', { name: 'Summe laut Liste 539 €' }).waitFor();
  await print.getByRole('row', { name: 'Vereinbart 500 €' }).waitFor();
});

test('what was never closed does not push the next party down the board, and its day is found as people write it', async () => {
  const b = await vermietbox();
  const heute = tagVon();
  const kommt = tagPlus(heute, 40);
  // These bookings go straight into the store instead of through a request, so date and status are
  // exactly as given here, past days included.
  const buchung = (name: string, date: string, status: Buchungsstand) =>
    neueBuchung(undefined, { name, date, status });
  // Gives one line of 44900 cents for the package and one of -44900 as discount, so they cancel
  // out to a sum of 0.
  const posten = [449, -449].map((euro) => {
    const cent = euro * 100;
    const art = euro > 0 ? ('paket' as const) : ('rabatt' as const);
    return { art, name: art, menge: 1, einzelCent: cent, summeCent: cent };
  });
  // The price text still says 449 €, but the sum is 0. The income figure has to follow the sum and
  // show a dash.
  const gutschein = { price: '449 €', posten, summeCent: 0, offen: false };
  // Written in a different order than the one expected below, so that the board has to sort by
  // itself.
  b.vermietbestand.buchungen.schreiben([
    { ...buchung('Danach', tagPlus(heute, 50), 'bestätigt'), ...gutschein },
    buchung('Kommt', kommt, 'bestätigt'),
    buchung('Lange vorbei', tagPlus(heute, -40), 'bestätigt'),
    buchung('Gestern', tagPlus(heute, -1), 'bestätigt'),
  ]);
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/auftraege.html`);
  // What a voucher has paid for is no income.
  await seite.locator('.kennzahl', { hasText: 'Umsatz zugesagt' }).getByText('—').waitFor();
  const zugesagt = seite.getByRole('region', { name: 'Zugesagt' }).getByRole('article');
  const namen = () =>
    zugesagt.evaluateAll((karten) => karten.map((eine) => eine.getAttribute('aria-label')));
  // Yesterday's party is still on top, then the coming ones by date. The one 40 days back goes to
  // the end instead of ahead of the next party.
  assert.deepEqual(await namen(), ['Gestern', 'Kommt', 'Danach', 'Lange vorbei']);

  // Turns the stored form into the written one: 2030-04-05 becomes 05.04.2030.
  await seite.getByRole('searchbox').fill(kommt.split('-').reverse().join('.'));
  // `namen` reads the list at once without waiting, so the filter has to have taken effect before.
  await karte(seite, 'Lange vorbei').waitFor({ state: 'detached' });
  assert.deepEqual(await namen(), ['Kommt']);
  assert.deepEqual(fehler, []);
});

test('a package is put together from articles, options and pictures, and what else was typed stays', async () => {
  const b = await vermietbox();
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/auftraege.html#artikel`);
  await knopf(seite, 'Neuer Artikel').click();
  // Types without clicking a field, which works only if the new article opens with the cursor in
  // its name.
  await seite.keyboard.type('Blumenwand');
  await seite.getByLabel('Preis in €').fill('49,50');
  await seite.getByText('Gebucht wird zu 49,5 €.').waitFor();
  await seite.getByLabel('Bestand/Tag').fill('2');
  await knopf(seite, 'Speichern').click();
  await seite.getByText('Gespeichert ✓').waitFor();

  await seite.getByRole('tab', { name: 'Pakete' }).click();
  const print = karte(seite, 'Print');
  // Typed but never saved. It has to survive the saving of one package and the deletion of
  // another, while the box goes on calling it 'Print'.
  await print.getByLabel('Name', { exact: true }).fill('Druckpaket');
  const digital = karte(seite, 'Digital');
  await digital.getByLabel('Artikel ins Paket legen').selectOption('Blumenwand · 49,5 €');
  await digital.getByRole('button', { name: 'Summe der Bausteine' }).click();
  // 10 % off 49,50 € is 4,95 €, which leaves 44,55 €.
  await digital.getByLabel('Rabatt %').fill('10');
  await digital.getByText('Einzeln 49,5 € · Paket 44,55 € · Kunde spart 4,95 €').waitFor();
  await digital.getByLabel('Gruppe hinzufügen').selectOption('Laufzeit');
  // A negative surcharge is a discount, and is stored as -1250 cents with the third choice of the
  // group.
  await digital.getByLabel('8 Stunden: Aufpreis in Euro').fill('-12,50');
  await digital.getByText('Nachlass 12,5 €').waitFor();
  const buffer = await testbild();
  const foto = { name: 'wand.png', mimeType: 'image/png', buffer };
  // Only the first 99 bytes, so the picture can't be read. It lies between two whole ones to show
  // that one failure doesn't stop those after it.
  const halbes = { ...foto, name: 'IMG_1.jpg', buffer: buffer.subarray(0, 99) };
  await digital.getByLabel('Bilder hinzufügen').setInputFiles([foto, halbes, foto]);
  await digital
    .getByText(/^IMG_1\.jpg: .* 2 Bilder drin\. Mit „Speichern“ übernehmen\.$/)
    .waitFor();
  // Thirteen lines, one more than a package keeps. The page saves the first 12 and says so.
  await digital.getByLabel('Was drin ist').fill('Sofortdruck\n'.repeat(13));
  await digital.getByRole('button', { name: 'Speichern' }).click();
  await digital.getByText('Gespeichert, nur die ersten 12 Punkte').waitFor();

  const premium = karte(seite, 'Premium');
  await premium.getByRole('button', { name: 'Löschen' }).click();
  await premium.getByRole('button', { name: 'Wirklich löschen?' }).click();
  await premium.waitFor({ state: 'detached' });
  assert.equal(await print.getByLabel('Name', { exact: true }).inputValue(), 'Druckpaket');

  const [paket, ...andere] = (await b.fragen('GET', '/api/packages')).antwort as Paket[];
  assert.equal(paket?.price, '44,55 €');
  assert.equal(paket?.bilder?.length, 2);
  // Nobody chose a cover picture, so the first one serves.
  assert.equal(paket?.titelbild, paket?.bilder?.[0]);
  assert.equal(paket?.optionen?.[0]?.wahl[2]?.preisCent, -1250);
  assert.deepEqual(
    andere.map(({ name }) => name),
    ['Print'],
  );

  await seite.getByRole('tab', { name: 'Artikel' }).click();
  await knopf(seite, 'Löschen').click();
  // The article is still part of a package, so the second press asks about that too.
  await knopf(seite, 'Auch aus Paketen nehmen?').click();
  await seite.getByText('Noch keine Artikel.').waitFor();
  assert.deepEqual(fehler, []);
});

test('a package keeps what did not come, and what another device has changed', async () => {
  const b = await vermietbox();
  const wand = { name: 'Blumenwand', preisCent: 4950 };
  const { id: artikelId } = (await b.fragen('POST', '/api/artikel', wand)).antwort.artikel;
  // Reads the package from the box at each call, so a change made from it starts from the current
  // state and doesn't undo an earlier one.
  const print = async (): Promise<Paket> =>
    (await b.fragen('GET', '/api/packages')).antwort.find(({ id }: Paket) => id === 'pkg_print');
  const bausteine = [{ artikelId, menge: 1 }];
  await b.fragen('POST', '/api/packages', { ...(await print()), bausteine });

  const { seite, fehler } = await neueSeite();
  // The packages load but their articles don't. A package shown in that state could be saved
  // without its blocks, so the page must show none.
  await seite.route('**/api/artikel', (weg) => weg.abort());
  await seite.goto(`${b.basis}/auftraege.html#pakete`);
  await seite.getByText('Das ließ sich nicht laden').waitFor();
  assert.equal(await karte(seite, 'Print').count(), 0, 'nothing to save without its articles');
  await seite.unroute('**/api/artikel');
  // The route is open again, and the page has to retry by itself when it is looked at.
  await wiederAnsehen(seite);
  await karte(seite, 'Print').getByText('Blumenwand · 49,5 €').waitFor();

  const preis = karte(seite, 'Print').getByLabel('Preis, wie er dasteht');
  // This stays unsaved while another device changes the price. The page has to take over the new
  // price and keep the typed hours.
  await karte(seite, 'Print').getByLabel('Stunden', { exact: true }).fill('ab 5');
  await b.fragen('POST', '/api/packages', { ...(await print()), price: '520 €' });
  // `inputValue` returns what is there at that moment, so the test asks until the new price has
  // come.
  await bis(async () => (await preis.inputValue()) === '520 €');
  await karte(seite, 'Print').getByRole('button', { name: 'Speichern' }).click();
  await seite.getByText('Gespeichert ✓').waitFor();
  const { bausteine: drin, hours, price } = await print();
  // One save brings together three sources: the blocks from before, the hours read from 'ab 5',
  // and the price from the other device.
  assert.deepEqual([drin, hours, price], [bausteine, 5, '520 €']);
  assert.deepEqual(fehler, []);
});

test('a key that is typed late costs no package what customers do not see', async () => {
  const b = await vermietbox();
  // An inactive article, which customers don't get to see. The page may know it only once the key
  // is entered.
  const wand = { name: 'Alte Wand', aktiv: false };
  const { id: artikelId } = (await b.fragen('POST', '/api/artikel', wand)).antwort.artikel;
  const bausteine = [{ artikelId, menge: 1 }];
  await b.fragen('POST', '/api/packages', { name: 'Retro', price: '300 €', bausteine });

  // The page's own requests carry these headers too, so the box treats the operator as someone
  // from outside and wants the key.
  const { seite } = await neueSeite({ extraHTTPHeaders: VON_AUSSEN });
  await seite.goto(`${b.basis}/auftraege.html#pakete`);
  const kennung = seite.getByRole('dialog');
  // Turns the key down at first, so the page has to load again in full once it is given.
  await kennung.getByRole('button', { name: 'Abbrechen' }).click();
  await knopf(seite, 'Nochmal versuchen').click();
  await kennung.getByRole('textbox').fill(b.zugang.license.key);
  await seite.keyboard.press('Enter');
  await karte(seite, 'Retro').getByText('Alte Wand').first().waitFor();
});

test('a customer finds the pictures under the link that the operator has left', async () => {
  const b = await vermietbox();
  const gestern = tagPlus(tagVon(), -1);
  const buchung = neueBuchung(undefined, {
    name: 'Ada',
    email: 'ada@example.org',
    date: gestern,
    status: 'bestätigt',
  });
  b.vermietbestand.buchungen.schreiben([buchung]);
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/auftraege.html`);
  const link = karte(seite, 'Ada').getByLabel('Link zur Galerie');
  await link.fill('feier');
  await knopf(seite, 'Link speichern').click();
  await seite.getByText('Das ist noch kein Link.').waitFor();
  await link.fill(' galerie.example/ada-24');
  await knopf(seite, 'Link speichern').click();
  await seite.getByText('Gespeichert ✓').waitFor();
  assert.equal(await link.inputValue(), 'https://galerie.example/ada-24');
  const mail = await karte(seite, 'Ada').getByRole('link', { name: 'Mail' }).getAttribute('href');
  // The mail text is encoded in the link's address. The `s` flag lets the dot run across line
  // breaks between the word and the link.
  assert.match(decodeURIComponent(mail!), /Bilder .*https:\/\/galerie\.example\/ada-24/s);
  const kundin = (await b.fragen('GET', `/api/meine-buchung/${buchung.token}`)).antwort;
  assert.equal(kundin.galleryLink, 'https://galerie.example/ada-24');
  assert.deepEqual(fehler, []);
});

test('the way of booking holds for customers once it is saved, and says what it lacks', async () => {
  const b = await vermietbox({ name: 'Fotobox Nord' });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/auftraege.html#ablauf`);
  await seite.getByRole('radio', { name: 'Anfrage, du sagst zu' }).focus();
  // The arrow key moves to the neighbouring radio button and selects it, which here is the way
  // with a deposit.
  await seite.keyboard.press('ArrowLeft');
  await seite.getByText('Für die Anzahlung fehlen noch').waitFor();
  await knopf(seite, 'Speichern').click();
  await seite.getByText('Bitte noch eintragen, wohin').waitFor();
  await seite.getByLabel('Wohin überweisen?').fill('IBAN DE00 1234');
  await seite.getByText('Kunden lesen nirgends, wie sie dich erreichen.').waitFor();
  // Sends only the contact. The other settings stay, as the name in the last assertion proves, and
  // the open page notices that nothing is missing any more.
  await b.fragen('PUT', '/api/settings', { vermietung: { kontakt: 'nord@beispiel.de' } });
  await seite.getByText('✓ Alles bereit für diese Wahl.').waitFor();
  // The emptied field doesn't stop the saving: 30 percent is what holds afterwards.
  await seite.getByLabel('Anzahlung in Prozent der Summe').fill('');
  // From another device.
  await b.fragen('PUT', '/api/settings', { vermietung: { vorlage: 'vergleich' } });
  // The template from the other device has to arrive before saving, or the page would write its
  // older one over it. The typed payment text stays meanwhile.
  await seite.getByRole('radio', { name: 'Pakete vergleichen', checked: true }).waitFor();
  await knopf(seite, 'Speichern').click();
  await seite.getByText('Gespeichert ✓ Die Vermietseite zeigt es ab jetzt.').waitFor();
  const { vermietung } = b.einstellungen.wirksam();
  const { anzahlungProzent, name, prozess, vorlage, zahlungsText } = vermietung ?? {};
  assert.deepEqual(
    [name, vorlage, prozess, anzahlungProzent, zahlungsText],
    ['Fotobox Nord', 'vergleich', 'anzahlung', 30, 'IBAN DE00 1234'],
  );
  assert.deepEqual(fehler, []);
});

test('the estimate of a package follows its blocks, and half-written options are not sent', () => {
  // The cast leaves out the other fields of an article; the estimate gets by with these three.
  const artikel = (id: string, preisCent: number) =>
    ({ id, preisCent, einheit: 'stueck' }) as Artikel;
  // 'a' costs 100 € apiece, and 'b' with a price of 0 counts as on request.
  const lager = [artikel('a', 10_000), artikel('b', 0)];
  const paket: Paket = {
    id: 'pkg_1',
    operatorId: 'self',
    name: 'Deko',
    price: '449 € / 4 Std.',
    hours: 4,
    features: [],
    active: true,
    order: 0,
  };
  const drei = { artikelId: 'a', menge: 3 };
  // A block whose article no longer exists counts as none. Three of 'a' make 300 €, less 10 % 270
  // €. Two pieces of 'b' are one entry on request, since articles are counted there and not
  // pieces. The 449 is read out of the text '449 € / 4 Std.'.
  const faelle: [aenderung: Partial<Paket>, text: string][] = [
    [{}, 'Noch keine Bausteine: das Paket zeigt nur deinen Text.'],
    [
      { bausteine: [{ artikelId: 'weg', menge: 1 }] },
      'Noch keine Bausteine: das Paket zeigt nur deinen Text.',
    ],
    [
      { bausteine: [drei], preisArt: 'summe', rabatt: 10 },
      'Einzeln 300 € · Paket 270 € · Kunde spart 30 €',
    ],
    [
      { bausteine: [drei, { artikelId: 'b', menge: 2 }] },
      'Einzeln 300 € + 1 auf Anfrage · Paket 449 €, teurer als einzeln',
    ],
    [{ bausteine: [drei], price: '' }, 'Einzeln 300 €'],
  ];
  for (const [aenderung, text] of faelle) {
    assert.equal(schaetzungstext(schaetzen(entwurfAus({ ...paket, ...aenderung }), lager)), text);
  }

  const entwurf = entwurfAus(paket);
  // Prices and percentages are kept as typed: '12,5 €' becomes 1250 cents, and '−5' with a
  // typographic minus sign becomes -5.
  const wahl = {
    id: 'w_1',
    text: '',
    artikel: '',
    menge: 1,
    bild: '',
    preis: '12,5 €',
    prozent: '−5',
  };
  const gruppe = { id: 'opt_1', text: '', pflicht: false, mehrfach: false };
  entwurf.optionen = [
    {
      ...gruppe,
      titel: 'Deko',
      wahl: [
        { ...wahl, titel: 'Boho' },
        { ...wahl, titel: ' ' },
      ],
    },
    { ...gruppe, titel: 'Leer', wahl: [{ ...wahl, titel: '' }] },
    { ...gruppe, titel: ' ', wahl: [{ ...wahl, titel: 'Ohne Gruppe' }] },
  ];
  // A comma and a unit are accepted, which gives 4.5 hours.
  entwurf.stunden = '4,5 h';
  const { hours, optionen } = alsPaket(paket, entwurf);
  assert.equal(hours, 4.5);
  assert.deepEqual(
    optionen.map(({ titel, wahl }) => [titel, wahl.map((w) => [w.titel, w.preisCent, w.prozent])]),
    [
      [
        'Deko',
        [
          ['Boho', 1250, -5],
          [' ', 1250, -5],
        ],
      ],
    ],
  );
});

test('a customer who left mail and telephone in one line gets the mail', () => {
  // A mail address wins over a number wherever it stands in the line, and loses the comma or full
  // stop after it. An encoded question mark stays part of the address instead of opening the
  // header fields of a mailto link. In a number, the (0) after the country code is dropped.
  for (const [kontakt, adresse] of [
    ['ada@example.org, 0170 1234567', 'mailto:ada@example.org'],
    ['0170 1234567 / ada@example.org.', 'mailto:ada@example.org'],
    ['ada@example.org?subject=x', 'mailto:ada@example.org%3Fsubject=x'],
    ['0511 12', 'tel:051112'],
    ['+49 (0)511 / 1234-5', 'tel:+4951112345'],
    ['0511 1', ''],
  ] as const) {
    assert.equal(kontaktadresse(kontakt), adresse);
  }
});
