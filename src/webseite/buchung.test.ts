/*
 * Plays visitors who book on the website, in a real browser against a box of their own for each
 * test, and reads from the box's API what has really been booked. Two tests at the start need no
 * browser: they call the functions for free days and for the wording under the total directly. In
 * the others the steps build on each other: fields stay filled, choices stay chosen, and each
 * total covers everything picked so far. Routes stand in for failures, lost answers and the web
 * platform.
 */
import assert from 'node:assert/strict';
import { createHash } from 'node:crypto';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { bis } from '../../test/bis.ts';
import { type Testbox, testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';
import { datumLang, tagPlus, tagVon } from '../gemeinsam/tage.ts';
import { datumKurz } from './gemeinsam/zeichnen/zeichnung.ts';
import { freieTage } from './seite/buchung/datum.ts';
import { gesamtHtml } from './seite/buchung/summen.ts';

/**
 * Playwright refuses `tap` on a page without `hasTouch`.
 */
const HANDY = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };
/**
 * Taken once when the file loads, so that every date in a run counts from the same day. Relative
 * days also keep the tests from running into the past.
 */
const HEUTE = tagVon();
const inTagen = (tage: number) => tagPlus(HEUTE, tage);

const ABSCHNITTE = [
  { id: 'pakete', an: true },
  { id: 'konfigurator-abc234', typ: 'konfigurator', an: true },
  { id: 'buchung', an: true },
];
/**
 * The whole evening costs 40 % of the package price: 449 € gives 179.60 €. The garland has a fixed
 * price and does not raise that share.
 */
const OPTIONEN = [
  {
    id: 'opt_dauer',
    titel: 'Laufzeit',
    pflicht: true,
    wahl: [
      { id: 'w_vier', titel: '4 Stunden' },
      { id: 'w_abend', titel: 'Den ganzen Abend', prozent: 40 },
    ],
  },
  {
    id: 'opt_deko',
    titel: 'Dekoration',
    mehrfach: true,
    wahl: [{ id: 'w_ballon', titel: 'Ballongirlande', preisCent: 6900 }],
  },
];

/** A rental with a package to put together, and one article of which there is one piece. */
async function verleih(vermietung = {}) {
  const b = await testbox({
    settings: {
      boxNurFotobox: false,
      vermietung,
      webseite: { abschnitte: ABSCHNITTE, kontakt: { telefon: '0941 12345' } },
    },
  });
  const { artikel } = (
    await b.fragen('POST', '/api/artikel', {
      name: 'Goldwand',
      einheit: 'stueck',
      preisCent: 8900,
      bestand: 1,
    })
  ).antwort;
  const paket = { name: 'Gala', price: '449 €', beliebt: true, optionen: OPTIONEN };
  const { id } = (await b.fragen('POST', '/api/packages', paket)).antwort.package;
  return { b, paket: id as string, wand: artikel.id as string };
}

const buchungen = async (b: Testbox) => (await b.fragen('GET', '/api/bookings')).antwort;

/** Opens the website, and waits until its script has taken over what the server drew. */
async function oeffnen(seite: Page, adresse: string): Promise<void> {
  await seite.goto(adresse);
  // The sign is that `#seite` has lost its `data-stand`.
  await seite.locator('#seite:not([data-stand])').waitFor();
}
const formular = (seite: Page) => seite.locator('[data-ws="buchung"]');
/**
 * Only a direct child of the form counts, so that a message belonging to something deeper inside
 * is not taken for the form's own.
 */
const meldung = (seite: Page) => formular(seite).locator('> .ws-meldung');
const summe = (seite: Page) => formular(seite).locator('[data-ws="summe"]');
const absenden = (seite: Page) => seite.locator('.ws-absenden button');
/**
 * Name and e-mail are filled again on every call unless `felder` overrides them. Filling replaces
 * the old content of a field, and fields that are not named keep what they hold, so later calls
 * pass just what changes.
 */
async function ausfuellen(seite: Page, felder: Record<string, string> = {}) {
  const alle = { name: 'Ada Lovelace', email: 'ada@example.org', ...felder };
  for (const [name, wert] of Object.entries(alle)) {
    await formular(seite).locator(`[name="${name}"]`).fill(wert);
  }
}

test('the free days next to a taken one come in the order of the calendar, none of them past', () => {
  const frei = (belegt: (tag: string) => boolean, heute = '2026-01-01') =>
    freieTage('2026-11-14', belegt, heute);
  // The 12th and the 16th are equally far away, and the later one wins. The result is then in
  // calendar order, not by distance.
  assert.deepEqual(
    frei(() => false),
    ['2026-11-13', '2026-11-15', '2026-11-16'],
  );
  // The 13th lies before today and the 15th is taken, so all three come from the days after.
  assert.deepEqual(
    frei((tag) => tag === '2026-11-15', '2026-11-14'),
    ['2026-11-16', '2026-11-17', '2026-11-18'],
  );
  // Exactly the 21 days on either side are taken. The 23rd of October would be free, yet the list
  // stays empty: the search does not go further than that.
  assert.deepEqual(
    frei((tag) => tag >= '2026-10-24' && tag <= '2026-12-05'),
    [],
  );
});

test('only what the box will do is promised', () => {
  // The sum is 100 €, and booking at once with 7 days of notice is the default that `ablauf` can
  // override.
  const wort = (tag: string, knapp: string[] = [], offen = false, ablauf = {}) => {
    const preis = { posten: [], summeCent: 10_000, offen, knapp };
    return gesamtHtml(preis, '', { prozess: 'sofort', vorlaufTage: 7, ...ablauf }, tag).text;
  };
  // The notice includes its own limit: 7 days ahead is still a firm booking, 6 days is not.
  assert.match(wort(inTagen(7)), /nach dem Absenden fest für Sie/);
  assert.match(wort(inTagen(6)), /So kurzfristig prüfen wir erst/);
  // Even with enough notice, something scarce in the package or a part without a price takes the
  // firm promise away.
  assert.match(wort(inTagen(7), ['Blumenwand']), /Nicht alles aus dem Paket ist an dem Tag frei/);
  assert.match(wort(inTagen(7), [], true), /Nicht alles hat schon einen Preis/);
  const preis = { posten: [], summeCent: 1, offen: false, knapp: [], reserviert: true };
  // Without any `ablauf`, and with an estimated price, both remarks must appear, the reservation
  // before the price.
  const kopie = gesamtHtml({ ...preis, geschaetzt: true }, '', undefined, inTagen(7)).text;
  assert.match(kopie, /gerade reserviert: .* Den genauen Preis/);
  // 30 % of 100 € is 30 €. With 0 % there is nothing to pay in advance, so the wording falls back
  // to a request without obligation, which must not be said when a deposit is due.
  const anzahlung = (anzahlungProzent: number) =>
    wort(inTagen(7), [], false, { prozess: 'anzahlung', anzahlungProzent });
  assert.match(anzahlung(30), /Anzahlung 30 %: 30 €.*Wohin die Anzahlung geht/s);
  assert.match(anzahlung(0), /Unverbindlich\. Bezahlt wird erst nach unserer Zusage/);
  assert.doesNotMatch(anzahlung(30), /Unverbindlich/);
  const dort = { prozess: 'angebot', perMail: true };
  assert.match(wort(inTagen(7), [], false, dort), /persönliches Angebot per E-Mail/);
});

test('a visitor puts a package together on the phone, takes a free day and books it once', async () => {
  const { b, paket } = await verleih();
  // The day is closed before the page opens. The visitor runs into it later and has to take the
  // next one.
  await b.fragen('POST', '/api/blocked', { date: inTagen(40) });
  const { code } = (
    await b.fragen('POST', '/api/links', {
      name: 'Messe',
      paket,
      rabatt: { art: 'prozent', wert: 10, code: 'SOMMER' },
    })
  ).antwort.link;
  const { seite, fehler } = await neueSeite(HANDY);
  await oeffnen(seite, `${b.basis}/seite.html?l=${code}`);

  const rechner = seite.locator('[data-ws="konfig"]');
  const preis = rechner.locator('[data-konfig-summe]');
  await rechner.getByText('Ballongirlande').click();
  // 449 € and 69 € make 518 €, less 10 % from the link. With the evening it is 697.60 € less 69.76
  // €: the discount counts on the options too.
  await preis.getByText('466,20 €').waitFor();
  await rechner.getByText('Den ganzen Abend').click();
  await preis.getByText('627,84 €').waitFor();
  await preis.getByText('Ihr Preis').waitFor();
  assert.deepEqual(await preis.locator('li').allInnerTexts(), [
    'Paket Gala\n449 €',
    'Laufzeit: Den ganzen Abend\n179,60 €',
    'Dekoration: Ballongirlande\n69 €',
    'Rabatt SOMMER (10 %)\n− 69,76 €',
  ]);
  await preis.getByRole('button', { name: 'Mit dieser Auswahl anfragen' }).click();
  await seite.getByRole('button', { name: 'Goldwand: mehr' }).click();
  // The choice made in the configurator has come along into the form. With the wall for 89 € it is
  // 786.60 €, and 90 % of that is 707.94 €.
  await summe(seite).getByText('707,94 €').waitFor();
  // There is one wall in stock, so after the first one the button must not offer more.
  assert.ok(await seite.getByRole('button', { name: 'Goldwand: mehr' }).isDisabled());

  await absenden(seite).click();
  assert.equal(
    await meldung(seite).innerText(),
    'Bitte noch angeben: das Datum, Ihren Namen, eine gültige E-Mail.',
  );
  // The time goes in front of the message as a line of its own, 22 characters with its line break.
  // The message has 998, or 997 without the break at its end. Together that is 1019, which is 19
  // over a limit of 1000. The day is taken as well, but the length is reported first.
  await ausfuellen(seite, { zeit: '19 bis 1 Uhr', date: inTagen(40), message: 'o\n'.repeat(499) });
  await absenden(seite).click();
  assert.equal(
    await meldung(seite).innerText(),
    'Mit der Uhrzeit ist Ihre Nachricht um 19 Zeichen zu lang. Bitte etwas kürzen.',
  );
  await ausfuellen(seite, { message: 'Wir freuen uns' });
  await absenden(seite).click();
  assert.equal(
    await meldung(seite).innerText(),
    `${datumLang(inTagen(40))} ist leider schon vergeben. Bitte einen anderen Tag wählen.`,
  );

  // Only the date is new here; the time and the shorter message stay as they were.
  await ausfuellen(seite, { date: inTagen(-300) });
  await absenden(seite).click();
  assert.equal(await meldung(seite).innerText(), 'Dieser Tag liegt in der Vergangenheit.');

  // A look at how data is kept, and back.
  await formular(seite).getByRole('link', { name: 'Datenschutz' }).click();
  await seite.getByRole('heading', { name: 'Datenschutz' }).waitFor();
  await seite.goBack();
  // After the way back only the date is typed again. The booking below still has the name, time,
  // message and price, so the rest must have survived leaving the form.
  await seite.fill('#wsDatum', inTagen(40));
  await seite.getByRole('button', { name: 'Prüfen' }).click();
  await seite.getByRole('button', { name: datumKurz(inTagen(41)) }).click();
  // Two quick clicks must make one booking, which the empty rest of the list shows further down.
  await absenden(seite).dblclick();
  await seite.getByRole('heading', { name: 'Danke, Ada!' }).waitFor();

  const [buchung, ...weitere] = await buchungen(b);
  assert.deepEqual(weitere, []);
  const { date, extras, link, message, price, quelle } = buchung;
  assert.deepEqual(
    { date, extras, link, message, price, quelle },
    {
      date: inTagen(41),
      extras: ['Goldwand'],
      link: code,
      message: 'Uhrzeit: 19 bis 1 Uhr\nWir freuen uns',
      price: '707,94 €',
      quelle: 'webseite',
    },
  );
  // Either greeting will do, and `first` is needed because Playwright refuses a locator that
  // matches more than one element.
  await seite.getByRole('link', { name: 'Meine Buchung ansehen' }).click();
  await seite.getByText('Hallo Ada').or(seite.getByText('Danke, Ada')).first().waitFor();
  assert.deepEqual(fehler, []);
});

test('a day for which somebody else comes first can be asked for, and not booked', async () => {
  const { b, paket } = await verleih({ prozess: 'anzahlung', anzahlungProzent: 30 });
  const greta = { packageId: paket, date: inTagen(40), name: 'Greta', email: 'g@example.org' };
  // With a deposit asked for, this booking only reserves the day. It is not confirmed, so others
  // may still ask for it.
  await b.fragen('POST', '/api/bookings', greta);
  const { seite } = await neueSeite(HANDY);
  await oeffnen(seite, `${b.basis}/seite.html`);
  await formular(seite).getByText('Gala').tap();
  await seite.getByRole('button', { name: 'Termin reservieren' }).waitFor();
  await seite.fill('#wsDatum', inTagen(40));
  await seite.getByRole('button', { name: 'Prüfen' }).tap();
  await seite.getByText('ist gerade reserviert. Sie können trotzdem anfragen.').waitFor();
  await seite.getByRole('button', { name: 'Diesen Tag anfragen' }).tap();
  await summe(seite).getByText('wird er wieder frei, können wir').waitFor();
  // `count` does not wait. The line before makes sure that the total has been drawn anew, or the
  // old one could be counted.
  assert.equal(await summe(seite).getByText('Anzahlung').count(), 0);
  await ausfuellen(seite);
  await seite.getByRole('button', { name: 'Unverbindlich anfragen' }).tap();
  await seite.getByText('sehen Sie, sobald wir zusagen').waitFor();
});

test('a choice that is free goes off again, 45 kilometres are typed, and a code that takes nothing off says so', async () => {
  const { b } = await verleih();
  await b.fragen('POST', '/api/artikel', { name: 'Anfahrt', einheit: 'km', preisCent: 70 });
  await b.fragen('POST', '/api/links', { rabatt: { art: 'prozent', wert: 10, code: 'SOMMER' } });
  const dazu = { name: 'Girlande', preisCent: 900 };
  const { id: artikelId } = (await b.fragen('POST', '/api/artikel', dazu)).antwort.artikel;
  const wahl = [{ titel: 'Gold', preisCent: 5000 }, { titel: 'Weiß' }];
  const optionen = [{ titel: 'Wand', pflicht: false, wahl }];
  await b.fragen('POST', '/api/packages', { name: 'Bunt', price: '100 €', optionen });
  // This package contains the garland that is also for sale on its own, which matters once the
  // visitor switches to it.
  const bausteine = [{ artikelId }];
  await b.fragen('POST', '/api/packages', { name: 'Voll', price: '300 €', bausteine });
  const { seite, fehler } = await neueSeite(HANDY);
  await oeffnen(seite, `${b.basis}/seite.html`);
  // Label and amount stand together without a space in the text. Looking for both finds the total
  // and not an item that happens to cost the same.
  const gesamt = (betrag: string) => summe(seite).getByText(`Gesamt${betrag}`).waitFor();
  const leiste = seite.getByRole('navigation', { name: 'Schnellwege' });
  await leiste.getByRole('link', { name: 'Anfragen' }).tap();
  await leiste.waitFor({ state: 'hidden' });
  await formular(seite).getByText('Bunt').tap();
  const gold = formular(seite).getByRole('radio', { name: 'Gold' });
  await gold.tap();
  await gesamt('150 €');
  // A browser does not clear a radio button that is pressed again, so the page has to do it, for a
  // tap as well as for the space bar. Each time the 50 € must leave the total.
  await gold.tap();
  await gesamt('100 €');
  await gold.press('Space');
  await gesamt('150 €');
  await gold.press('Space');
  await gesamt('100 €');
  assert.equal(await gold.isChecked(), false);

  const girlande = formular(seite).locator('b', { hasText: 'Girlande' });
  await girlande.tap();
  await gesamt('109 €');
  // What a package holds is not added to it.
  await formular(seite).getByText('Voll').tap();
  // The garland chosen before is part of this package: its row disappears, and its 9 € are not
  // charged on top.
  await gesamt('300 €');
  assert.equal(await girlande.isVisible(), false);
  await formular(seite).getByText('Bunt').tap();
  // It is 100 € and not 109 €: the garland does not come back by itself with the old package.
  await gesamt('100 €');

  const km = formular(seite).getByLabel('Anfahrt: Menge');
  await km.fill('45');
  // 45 km at 70 cents are 31.50 € on top of the 100 €.
  await gesamt('131,50 €');
  await km.press('Enter');
  assert.equal(await km.inputValue(), '45 km');
  // Sending would have complained about the missing date, so an empty message means that Enter
  // only finished the number.
  assert.equal(await meldung(seite).innerText(), '', 'Enter has not sent the form');

  await ausfuellen(seite, { rabattcode: 'winter' });
  const antwort = formular(seite).getByText('Dieser Code gilt nicht');
  await antwort.waitFor();
  // Spaces and small letters in a code do not matter. 131.50 € less 10 % is 118.35 €.
  await ausfuellen(seite, { rabattcode: ' som mer' });
  await gesamt('118,35 €');
  assert.equal(await antwort.count(), 0);

  // The link through which somebody came is switched off while the page is open.
  const { code } = (await b.fragen('POST', '/api/links', { rabatt: { art: 'prozent', wert: 5 } }))
    .antwort.link;
  await oeffnen(seite, `${b.basis}/seite.html?l=${code}`);
  await formular(seite).getByText('Bunt').tap();
  // The discount from the link stands, and the unknown code typed next to it does not remove it.
  await ausfuellen(seite, { date: inTagen(40), rabattcode: 'winter' });
  await formular(seite).getByText('Es zählt der Rabatt aus Ihrem Link').waitFor();
  await gesamt('95 €');
  // The open form still shows 95 €, while the box now arrives at 100 €. The visitor has to learn
  // this before anything is booked at another price.
  await b.fragen('DELETE', `/api/links/${code}`);
  await absenden(seite).tap();
  await meldung(seite).getByText('geändert: 100 € statt 95 €.').waitFor();
  assert.deepEqual(fehler, []);
});

test('whatever fails is told calmly, and everything typed stays for the next try', async () => {
  const { b, paket, wand } = await verleih({ prozess: 'sofort' });
  await b.fragen('POST', '/api/links', { rabatt: { art: 'prozent', wert: 10, code: 'SOMMER' } });
  const { seite } = await neueSeite();
  // As long as the box does not calculate, the page makes its own estimate and marks it as one.
  await seite.route('**/api/vermietung/rechnen', (weg) => weg.fulfill({ status: 502 }));
  await oeffnen(seite, `${b.basis}/seite.html`);
  await formular(seite).getByText('Gala').click();
  await summe(seite).getByText('ca. 449 €').waitFor();
  await summe(seite).getByText('Den genauen Preis bestätigen wir').waitFor();
  await seite.unroute('**/api/vermietung/rechnen');
  // Changing the fields makes the page ask again, now with an answer: 449 € less 10 % is 404.10 €.
  await ausfuellen(seite, { date: inTagen(50), rabattcode: 'sommer' });
  await summe(seite).getByText('404,10 €').waitFor();

  // Meanwhile somebody else gets the day, and the only wall.
  await b.fragen('POST', '/api/bookings', {
    packageId: paket,
    date: inTagen(50),
    name: 'Bo',
    email: 'bo@example.org',
    artikel: [{ id: wand }],
  });
  // The open page learns that the wall is gone only when it has the price calculated with it.
  await seite.getByRole('button', { name: 'Goldwand: mehr' }).click();
  await summe(seite).getByText('Goldwand ist an diesem Tag schon vergeben').waitFor();
  await absenden(seite).click();
  await meldung(seite).getByText('Zu dieser Zeit ist bereits ein Termin').waitFor();
  // The phone number comes from the contact set in `verleih` and is added to the box's own reason
  // for refusing.
  assert.equal(
    await meldung(seite).innerText(),
    'Zu dieser Zeit ist bereits ein Termin bestätigt. Sie erreichen uns auch telefonisch: 0941 12345',
  );
  await seite.fill('#wsDatum', inTagen(50));
  // `isVisible` looks once and does not wait, so pressing and looking are repeated together.
  await bis(async () => {
    await seite.getByRole('button', { name: 'Prüfen' }).click();
    return seite.getByText('ist leider schon vergeben. Diese Tage in der Nähe').isVisible();
  });
  // On this day the wall is free again, and it is still chosen: 538 € less 10 % makes the 484.20 €
  // below.
  await ausfuellen(seite, { date: inTagen(51) });

  // The booking arrives, its answer gets lost.
  await seite.route('**/api/bookings', async (weg) => {
    // The request really reaches the box, and only then does the browser see the connection fail.
    // To the visitor it looks as if nothing had arrived.
    await weg.fetch();
    await weg.abort();
  });
  await absenden(seite).click();
  await meldung(seite).getByText('Die Anfrage kam nicht an.').waitFor();
  await seite.unroute('**/api/bookings');
  await absenden(seite).click();
  await seite.getByText(`${datumLang(inTagen(51))} ist fest für Sie gebucht.`).waitFor();
  // The second try must be recognised as the same request, so Ada is in the list once. The newest
  // booking comes first.
  assert.deepEqual(
    (await buchungen(b)).map(({ name, price }: { name: string; price: string }) => [name, price]),
    [
      ['Ada Lovelace', '484,20 €'],
      ['Bo', '538 €'],
    ],
  );

  // The price changes while the form is open.
  await oeffnen(seite, seite.url());
  await formular(seite).getByText('Gala').click();
  await ausfuellen(seite, { date: inTagen(52), rabattcode: 'sommer' });
  await summe(seite).getByText('Gesamt404,10 €').waitFor();
  const pakete = (await b.fragen('GET', '/api/packages')).antwort;
  const gala = pakete.find(({ id }: { id: string }) => id === paket);
  // The page has already calculated with 449 €. With 480 € the discounted price is 432 €, so the
  // first press only reports the change and redraws the package, and the second one books.
  await b.fragen('POST', '/api/packages', { ...gala, price: '480 €' });
  await absenden(seite).click();
  await meldung(seite).getByText('geändert: 432 € statt 404,10 €.').waitFor();
  await formular(seite).locator('.ws-wahl', { hasText: 'Gala' }).getByText('480 €').waitFor();
  await absenden(seite).click();
  await seite.getByText(`${datumLang(inTagen(52))} ist fest für Sie gebucht.`).waitFor();
  assert.equal((await buchungen(b))[0].summeCent, 43_200);

  await oeffnen(seite, `${b.basis}/seite.html?vorschau=1`);
  await formular(seite).getByText('Gala').click();
  await ausfuellen(seite, { date: inTagen(60) });
  await absenden(seite).click();
  await meldung(seite).getByText('Vorschau: Hier wird nichts gesendet.').waitFor();
  // Still the two bookings for Ada and the one for Bo: the preview has added none.
  assert.equal((await buchungen(b)).length, 3);
});

test('the copy on the web platform estimates with codes and delivery, and sends a request there', async () => {
  const { b } = await verleih();
  const daten = (await b.fragen('GET', '/api/webseite')).antwort;
  const uebergabe = {
    lieferung: { art: 'km', kmCent: 80, freiKm: 10, maxKm: 100 },
    abholung: { nachlassCent: 2000, tage: 2, extraTagCent: 3000 },
  };
  // The page gets no readable code, just the first 16 hex digits of a SHA-256 hash over `R:` and
  // the code in capitals. What a visitor types must be brought into the same form first, here from
  // ` sommer`, or it would never match.
  const h = createHash('sha256').update('R:SOMMER').digest('hex').slice(0, 16);
  const { seite } = await neueSeite();
  // Real data from the box, changed in a few places to what the copy gets: handover, hashed codes
  // and another address for requests.
  await seite.route('**/api/webseite', (weg) =>
    weg.fulfill({
      json: {
        ...daten,
        ablauf: { ...daten.ablauf, uebergabe },
        codePruef: [{ h, art: 'prozent', wert: 10 }],
        anfrageUrl: '/anfrage',
      },
    }),
  );
  const gesendet: Record<string, unknown>[] = [];
  await seite.route('**/anfrage', (weg) => {
    gesendet.push(weg.request().postDataJSON());
    return weg.fulfill({ json: { anfrage: { statusUrl: '/s/licht-blick/anfrage?z=a_B-1' } } });
  });
  await oeffnen(seite, `${b.basis}/seite.html`);
  await formular(seite).getByText('Gala').click();
  await summe(seite).getByText('ab ca. 449 €').waitFor();
  await ausfuellen(seite, { date: inTagen(30), km: '30', rabattcode: ' sommer' });
  // 10 of the 30 km are free, and 20 at 80 cents are 16 €. 465 € less 10 % is 418.50 €.
  await summe(seite).getByText('ca. 418,50 €').waitFor();

  // One kilometre beyond `maxKm` blocks sending. Choosing collection below has to lift that again,
  // since distance no longer matters.
  await formular(seite).locator('[name="km"]').fill('101');
  await formular(seite).getByText('So weit liefern wir leider nicht').first().waitFor();
  assert.ok(await absenden(seite).isDisabled());
  await formular(seite).getByText('Abholung', { exact: true }).click();
  // Collecting takes 20 € off before the discount: 429 € less 10 % is 386.10 €.
  await summe(seite).getByText('ca. 386,10 €').waitFor();
  await formular(seite).locator('[name="rueckgabeTag"]').fill(inTagen(32));
  await absenden(seite).click();
  const stand = seite.getByRole('link', { name: 'Stand ansehen' });
  assert.equal(await stand.getAttribute('href'), '/s/licht-blick/anfrage?z=a_B-1');
  // The day of collection was never typed; it is the date of the booking. The distance entered
  // earlier must not go along.
  assert.deepEqual(gesendet[0]?.uebergabe, {
    art: 'abholung',
    abholTag: inTagen(30),
    rueckgabeTag: inTagen(32),
  });
  // The request went to `anfrageUrl` alone, so the box itself has no booking.
  assert.deepEqual(await buchungen(b), []);
});
