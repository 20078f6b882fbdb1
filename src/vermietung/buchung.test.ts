/*
 * Exercises the booking features end to end, each test on a test box of its own. Requests mostly
 * go through `fragen`, and the assertions look at the answers or at the bookings in
 * `vermietbestand`. Where a state is awkward to reach by request, such as an expired offer or
 * thousands of bookings, a test writes the stored list directly. Picture tests put files into the
 * photos folder and set their file times, which then count as the time the picture was taken.
 * Within a test the steps build on each other, so their order matters.
 */
import assert from 'node:assert/strict';
import { renameSync, utimesSync, writeFileSync } from 'node:fs';
import { test } from 'node:test';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { zipLesen } from '../../test/zip.ts';
import { tagVon } from '../gemeinsam/tage.ts';
import type { Buchung } from './gemeinsam/buchung.ts';

/**
 * Counts calendar days from now, negative for the past. `setDate` rolls over month ends: on 20
 * January, 30 days ahead is "January 50", hence 19 February.
 */
function inTagen(tage: number): string {
  const wann = new Date();
  wann.setDate(wann.getDate() + tage);
  return tagVon(wann);
}

/**
 * The argument becomes the `vermietung` settings, where `prozess` decides how far a new booking
 * gets without the operator. Left out, the box runs on its own defaults.
 */
const neueBox = (vermietung: object = {}) =>
  testbox({ settings: { boxNurFotobox: false, eventName: 'Erste Feier', vermietung } });

const KUNDIN = { packageId: 'pkg_print', name: 'Ada', email: 'ada@example.org' };
/**
 * `felder` is spread last, so a test can override the customer as well as the usual day, 30 days
 * ahead. Returns the whole answer, so refusals can be checked too.
 */
const buchen = (b: Testbox, felder: object) =>
  b.fragen('POST', '/api/bookings', { ...KUNDIN, date: inTagen(30), ...felder }, VON_AUSSEN);
/**
 * Only for requests that are expected to succeed: a refusal carries an error and no booking. Use
 * `buchen` to look at those.
 */
const gebucht = async (b: Testbox, felder: object = {}): Promise<{ id: string; token: string }> =>
  (await buchen(b, felder)).antwort.booking;
/**
 * Sent without `VON_AUSSEN`, like the operator's other calls in these tests.
 */
const statusSetzen = (b: Testbox, id: string, status: string) =>
  b.fragen('POST', `/api/bookings/${id}/status`, { status });

test('of two customers who want the last free Saturday at once, one gets it', async () => {
  const b = await neueBox({ prozess: 'sofort' });
  // Both requests are under way before either is answered, and they use different routes. The day
  // must therefore be guarded across both of them, not just within one.
  const beide = await Promise.all([
    buchen(b, { name: 'Ada' }),
    b.fragen('POST', '/api/inquiry', {
      name: 'Bo',
      contact: '0170 1',
      date: inTagen(30),
      package: 'Print',
    }),
  ]);
  // Which of the two wins is left open, so the codes are sorted and the winner and loser are
  // looked up by status.
  assert.deepEqual(beide.map(({ status }) => status).sort(), [200, 409]);
  const verlierer = beide.find(({ status }) => status === 409);
  assert.match(verlierer?.antwort.error, /ist bereits ein Termin bestätigt$/);
  assert.equal(beide.find(({ status }) => status === 200)?.antwort.booking.status, 'bestätigt');
  const { antwort } = await b.fragen('GET', '/api/availability');
  assert.deepEqual(antwort, { blocked: [], booked: [inTagen(30)] });
});

test('what customers say of themselves arrives through every door', async () => {
  const b = await neueBox();
  const angaben = { name: 'Ada <3', phone: '0170 1', location: 'Kiel', message: 'Hallo' };
  // Longer than the 120 characters that are kept, so the assertion below also shows that each way
  // in shortens it.
  const email = 'a'.repeat(130);
  const wunsch = { ...angaben, packageId: 'pkg_print' };
  await buchen(b, { ...wunsch, email });
  // Here the address arrives as `contact` and must still end up in the booking's `email`.
  await b.fragen('POST', '/api/inquiry', { ...wunsch, contact: email, date: inTagen(31) });
  // The third way in is a direct call, without a request. It has to clean its input just the same:
  // the "<" in "Ada <3" is dropped and "Ada 3" remains.
  b.webanfragen({ ...wunsch, email });
  const da = b.vermietbestand.buchungen.lesen();
  assert.deepEqual(
    da.map((b) => [b.name, b.email.length, b.phone, b.location, b.message]),
    Array(3).fill(['Ada 3', 120, '0170 1', 'Kiel', 'Hallo']),
  );
});

test('a booking that the disk does not take was never made, and costs no other', async () => {
  const b = await neueBox();
  const erste = await gebucht(b);
  const ordner = b.daten.pfad('config');
  // With the config folder moved away the booking cannot be saved. It must be back in place before
  // the next booking, which is expected to succeed.
  renameSync(ordner, `${ordner}-weg`);
  const zweite = await buchen(b, { name: 'Bo', date: inTagen(31) });
  renameSync(`${ordner}-weg`, ordner);
  assert.equal(zweite.status, 507);
  const dritte = await gebucht(b, { name: 'Cem', date: inTagen(32) });
  // The list is read after a restart, so it shows what was really saved. The refused booking must
  // be missing there, and the newest comes first.
  const da: Buchung[] = (await (await b.neustart()).fragen('GET', '/api/bookings')).antwort;
  assert.deepEqual(
    da.map(({ id }) => id),
    [dritte.id, erste.id],
  );
});

test('an offer is made, and accepted by the first of two', async () => {
  const b = await neueBox({ prozess: 'angebot' });
  // Both ask for the same day, which is allowed as long as neither has been promised it.
  const [ada, bo] = [await gebucht(b), await gebucht(b, { name: 'Bo' })];
  const sehen = async ({ token }: { token: string }) =>
    (await b.fragen('GET', `/api/meine-buchung/${token}`, undefined, VON_AUSSEN)).antwort;
  const anbieten = (id: string, felder: object) =>
    b.fragen('POST', `/api/bookings/${id}/angebot`, felder);
  // A zero price is refused even when it arrives as text: "0" is read as the number 0, which
  // counts as no price entered.
  assert.equal((await anbieten(ada.id, { preisCent: '0' })).status, 400);
  // 90 days is more than an offer may run, so it is limited to 60 and `bis` below is the day 60
  // days from today. The 40_050 cents appear as "400,50 €".
  assert.equal((await anbieten(ada.id, { preisCent: 40_050, gueltigTage: 90 })).status, 200);
  const { angebot, price, status } = await sehen(ada);
  assert.deepEqual([status, price, angebot.bis], ['angeboten', '400,50 €', inTagen(60)]);
  // Nobody else is made an offer for a day that is promised, or taken.
  assert.match((await anbieten(bo.id, { preisCent: 100 })).antwort.error, /für Ada reserviert/);

  // The same offer is accepted twice at the same moment, as with a double click. The second must
  // find it already settled and get a 409.
  const beide = await Promise.all(
    [ada, ada].map(({ token }) =>
      b.fragen('POST', `/api/meine-buchung/${token}/annehmen`, undefined, VON_AUSSEN),
    ),
  );
  assert.deepEqual(beide.map(({ status }) => status).sort(), [200, 409]);
  // Ada is now confirmed, so the clash check, which runs before the one for reservations, answers
  // and the message changes.
  assert.match((await anbieten(bo.id, { preisCent: 100 })).antwort.error, /^Kollidiert/);
});

test('a day is promised to one customer at a time, and to the next one once it is free again', async () => {
  const b = await neueBox({ prozess: 'anzahlung', anzahlungProzent: 30, zahlungsText: 'IBAN' });
  const sehen = async ({ token }: { token: string }) =>
    (await b.fragen('GET', `/api/meine-buchung/${token}`, undefined, VON_AUSSEN)).antwort;
  // Greta and Benno share one address, yet they must be treated as two customers competing for the
  // day.
  const planerin = { email: 'planerin@example.org' };
  const greta = await gebucht(b, { name: 'Greta', ...planerin });
  const reserviert = async () => (await b.fragen('GET', '/api/availability')).antwort.reserviert;
  // With the deposit process the day is reserved by the request itself, before any payment and
  // without the operator doing anything.
  assert.deepEqual(await reserviert(), [inTagen(30)]);

  // The page was open before: it says what has changed, and then she asks for the day.
  const benno = { name: 'Benno', ...planerin };
  // `gelesenerAblauf` says which process the customer's page described. It promised a deposit
  // booking, but Greta holds the day by now, so the request is refused instead of quietly becoming
  // something else.
  const zuSpaet = await buchen(b, { ...benno, gelesenerAblauf: 'anzahlung' });
  assert.match(zuSpaet.antwort.error, /inzwischen reserviert/);
  const zweite = await gebucht(b, { ...benno, gelesenerAblauf: 'anfrage' });
  const stand = await sehen(zweite);
  // While he waits behind Greta, Benno is not asked for a deposit, although the day is not yet
  // finally taken.
  assert.deepEqual([stand.reserviert, stand.anzahlung, stand.vergeben], [true, null, false]);
  assert.match(stand.grund, /schon reserviert/);
  const zusage = await statusSetzen(b, zweite.id, 'bestätigt');
  assert.match(zusage.antwort.error, /für Greta reserviert/);

  // The operator keeps the day for whoever pays for it.
  const anzahlung = { prozent: 30, betragCent: 13_470, text: 'IBAN' };
  // Blocking the day keeps new customers out but must not withdraw the deposit request from Greta,
  // who already holds the reservation.
  await b.fragen('POST', '/api/blocked', { date: inTagen(30) });
  assert.deepEqual((await sehen(greta)).anzahlung, anzahlung);
  // Refusing Greta frees the reservation, and Benno moves up without sending a new request. From
  // then on he is asked for the same deposit.
  await statusSetzen(b, greta.id, 'abgelehnt');
  assert.deepEqual((await sehen(zweite)).anzahlung, anzahlung);
  // Confirming works although the day is still blocked, since the check for a confirmation looks
  // at other bookings and not at the operator's calendar.
  assert.equal((await statusSetzen(b, zweite.id, 'bestätigt')).status, 200);
});

test('a day for which an offer is out is booked by nobody else at once, until it has run out', async () => {
  const b = await neueBox({ prozess: 'sofort' });
  // Having read the process for plain requests keeps this booking open despite `sofort`. That is
  // needed here, because an offer can only be made for an open request.
  const { id } = await gebucht(b, { gelesenerAblauf: 'anfrage' });
  await b.fragen('POST', `/api/bookings/${id}/angebot`, { preisCent: 40_000 });
  // The offer to the first customer holds the day, so Bo is not turned away but has to wait.
  assert.equal((await buchen(b, { name: 'Bo' })).antwort.booking.status, 'angefragt');
  const { buchungen } = b.vermietbestand;
  // Moves the end of the offer to yesterday and leaves bookings without an offer alone. The API
  // sets the end at least one day ahead, so it has to be written directly.
  const abgelaufen = (buchung: Buchung) =>
    buchung.angebot ? { ...buchung, angebot: { ...buchung.angebot, bis: inTagen(-1) } } : buchung;
  buchungen.schreiben(buchungen.lesen().map(abgelaufen));
  assert.equal((await buchen(b, { name: 'Cem' })).antwort.booking.status, 'bestätigt');
});

test('nobody is asked for a part of what has no price yet', async () => {
  const b = await neueBox({ prozess: 'anzahlung', anzahlungProzent: 30 });
  // Created without a price, so the total of any booking that contains it is still open.
  const torte = (await b.fragen('POST', '/api/artikel', { name: 'Torte' })).antwort.artikel;
  const { token } = await gebucht(b, { artikel: [{ id: torte.id }] });
  const { anzahlung, grund } = (await b.fragen('GET', `/api/meine-buchung/${token}`)).antwort;
  // 30 percent of an unknown total cannot be worked out, so there is no deposit at all, not one on
  // the package alone.
  assert.equal(anzahlung, null);
  assert.match(grund, /Nicht alles hat schon einen Preis/);
});

test('an offer can be accepted until the end of its last day', async () => {
  const b = await neueBox();
  const { id, token } = await gebucht(b);
  await b.fragen('POST', `/api/bookings/${id}/angebot`, { preisCent: 100 });
  // Rewrites the list with its single booking, changing only the last day of the offer.
  const ablaufen = (tag: string) => {
    const [buchung] = b.vermietbestand.buchungen.lesen() as [Buchung];
    b.vermietbestand.buchungen.schreiben([
      { ...buchung, angebot: { ...buchung.angebot!, bis: tag } },
    ]);
  };
  ablaufen(inTagen(-1));
  const annehmen = () => b.fragen('POST', `/api/meine-buchung/${token}/annehmen`);
  assert.equal(
    (await annehmen()).antwort.error,
    'Das Angebot ist abgelaufen. Bitte frag kurz nach.',
  );
  // `bis` is inclusive: an offer that ended yesterday was refused above, while one whose last day
  // is today still leads to a confirmed booking.
  ablaufen(inTagen(0));
  assert.deepEqual((await annehmen()).antwort, { ok: true, status: 'bestätigt' });
});

test('an offer is agreed on too when the customer says so by telephone, and ends with the party', async () => {
  const b = await neueBox();
  const anbieten = async (felder: object = {}) => {
    const { id, token } = await gebucht(b, felder);
    await b.fragen('POST', `/api/bookings/${id}/angebot`, { preisCent: 40_000 });
    return { id, token };
  };
  const ada = await anbieten();
  // The customer never accepts online here. The operator's confirmation alone has to mark the
  // offer as accepted, with today's date.
  await statusSetzen(b, ada.id, 'bestätigt');
  const { antwort } = await b.fragen('GET', `/api/meine-buchung/${ada.token}`);
  assert.equal(tagVon(new Date(antwort.angebot.angenommen)), inTagen(0));

  // The offer itself would run beyond today, but the party was yesterday, and that ends it.
  const gestern = await anbieten({ date: inTagen(-1) });
  const zuSpaet = await b.fragen('POST', `/api/meine-buchung/${gestern.token}/annehmen`);
  assert.equal(zuSpaet.antwort.error, 'Das Angebot ist abgelaufen. Bitte frag kurz nach.');
});

test('a party past midnight keeps the evening to itself', async () => {
  const b = await neueBox();
  // An end earlier than the start means the next day, so this party lasts from 19:00 to 01:00.
  const abend = await gebucht(b, { startTime: '19:00', endTime: '01:00' });
  const gala = await gebucht(b, { startTime: '20:00', endTime: '23:00' });
  // Ends exactly when the evening party begins, which is no overlap. The hour without a leading
  // zero must also be understood.
  const brunch = await gebucht(b, { startTime: '9:00', endTime: '19:00' });
  // Another spelling of the status, looked up regardless of case and stored as "bestätigt".
  assert.equal((await statusSetzen(b, abend.id, 'Confirmed')).antwort.booking.status, 'bestätigt');
  assert.equal((await statusSetzen(b, brunch.id, 'bestätigt')).status, 200);
  // 20:00 to 23:00 lies entirely within the evening party. This would be missed if its end at
  // 01:00 were compared as a time of the same day.
  assert.equal((await statusSetzen(b, gala.id, 'bestätigt')).status, 409);
  // The program's own status words must match exactly, so the capital letter makes this one
  // invalid. The status is checked first, hence 400 and not the 409 for the clash.
  assert.equal((await statusSetzen(b, gala.id, 'Bestätigt')).status, 400);
  // Half an hour on either side of 19:00 overlaps both confirmed parties, so even a new request is
  // refused.
  assert.equal((await buchen(b, { startTime: '18:30', endTime: '19:30' })).status, 409);
});

test('a booking is confirmed at once only when the operator has time for it', async () => {
  const b = await neueBox({ prozess: 'sofort', vorlaufTage: 7 });
  // Three days ahead is less than the seven days of notice required, so the booking is taken as a
  // request and the customer is told why.
  const { token } = await gebucht(b, { date: inTagen(3) });
  const { antwort } = await b.fragen('GET', `/api/meine-buchung/${token}`);
  assert.deepEqual(
    [antwort.status, antwort.grund],
    ['angefragt', 'Kürzer als 7 Tage vorher: der Betreiber prüft erst.'],
  );
  // Exactly seven days ahead is enough: the limit itself still counts as in time.
  assert.equal((await buchen(b, { date: inTagen(7) })).antwort.booking.status, 'bestätigt');
  const torte = (await b.fragen('POST', '/api/artikel', { name: 'Torte' })).antwort.artikel;
  const ohnePreis = await gebucht(b, { date: inTagen(8), artikel: [{ id: torte.id }] });
  const offen = (await b.fragen('GET', `/api/meine-buchung/${ohnePreis.token}`)).antwort;
  // The price names the known part, the package at 449 €, and says that the rest is still open. An
  // open price also prevents immediate confirmation.
  assert.deepEqual([offen.status, offen.price], ['angefragt', '449 € + auf Anfrage']);
  assert.match(offen.grund, /Nicht alles hat schon einen Preis/);
  // A month 13, a day that February lacks and no day at all. Plain date arithmetic would turn 30
  // February 2027 into 2 March, so a day that merely rolls over must be refused.
  for (const date of ['2027-13-45', '2027-02-30', '']) {
    assert.equal((await buchen(b, { date })).antwort.error, 'Bitte ein Datum wählen');
  }
});

test('who has read that a request binds nobody is not booked at once', async () => {
  const b = await neueBox({ prozess: 'sofort' });
  // The page this customer read spoke of a request without obligation, so that holds even though
  // the box now confirms at once.
  const { antwort } = await buchen(b, { gelesenerAblauf: 'anfrage' });
  assert.equal(antwort.booking.status, 'angefragt');
});

test('nobody is booked at more than was read, and a price that fell holds nobody up', async () => {
  const b = await neueBox();
  // Worth 500 €, more than the package costs, so nothing is left to pay.
  const gutschein = { art: 'betrag', wert: 50_000, code: 'GESCHENK' };
  await b.fragen('POST', '/api/links', { rabatt: gutschein });
  const gelesen = async (gelesenCent: number, felder = {}) =>
    (await buchen(b, { gelesenCent, ...felder })).status;
  // The package costs 44_900 cents. Whoever read 44_800 would pay more than they agreed to and is
  // refused, while whoever read 50_000 pays less and gets through.
  assert.deepEqual([await gelesen(44_800), await gelesen(50_000)], [409, 200]);
  // The code is typed in lower case here, although it was created in capitals.
  assert.equal(await gelesen(44_900, { rabattcode: 'geschenk' }), 200, 'a voucher pays it all');
});

test('a flood of requests drops nobody who waits or is booked, and is refused', async () => {
  const b = await neueBox();
  await gebucht(b);
  // One real booking serves as the pattern, so the thousands made from it are complete. Each copy
  // gets an id of its own, since changes find a booking by its id.
  const [muster] = b.vermietbestand.buchungen.lesen() as [Buchung];
  const viele = (zahl: number, name: string, felder: Partial<Buchung>) =>
    Array.from(
      { length: zahl },
      (_, i): Buchung => ({
        ...muster,
        id: `bk_${name}${i}`,
        name,
        ...felder,
      }),
    );
  const { buchungen } = b.vermietbestand;
  const hochzeit = viele(1, 'Hochzeit', { status: 'bestätigt' });
  const vorbei = viele(1, 'vorbei', { status: 'bestätigt', date: inTagen(-2) });
  // 2998 open requests, one past party and one confirmed party to come make 3000 bookings, a full
  // list.
  buchungen.schreiben([...viele(2998, 'Wunsch', { date: inTagen(90) }), ...vorbei, ...hochzeit]);

  const morgen = { date: inTagen(1) };
  // There is room for Cy only because the past party is dropped. After that nothing may be dropped
  // any more, so the next request gets a 409.
  await gebucht(b, { ...morgen, name: 'Cy' });
  assert.equal((await buchen(b, morgen)).status, 409);
  const zahl = new Map<string, number>();
  // Counts by name, which shows at once who is still there: 1 + 2998 + 1 = 3000, and "vorbei" is
  // gone.
  for (const { name } of buchungen.lesen()) zahl.set(name, (zahl.get(name) ?? 0) + 1);
  assert.deepEqual(Object.fromEntries(zahl), { Cy: 1, Wunsch: 2998, Hochzeit: 1 });

  // Emptied so that the refusals below come from the number of requests per sender and not from a
  // full list.
  buchungen.schreiben([]);
  const anfragen = (adresse: string) =>
    b.fragen(
      'POST',
      '/api/inquiry',
      { name: 'Flut', contact: 'x@example.de' },
      { 'X-Forwarded-For': adresse },
    );
  // The limit is counted per sender address, so this flood must not shut out the next address.
  const flut = await Promise.all(Array.from({ length: 150 }, () => anfragen('203.0.113.7')));
  assert.ok(flut.some(({ status }) => status === 429));
  assert.equal((await anfragen('203.0.113.8')).status, 200, 'others still get through');
  const messe: number[] = [];
  for (let i = 0; i < 31; i++) messe.push((await anfragen('192.168.4.21')).status);
  // The index counts from zero: requests 0 to 29 get through and the 31st is the first to be
  // refused.
  assert.equal(messe.indexOf(429), 30, 'one tablet at a fair');
});

test('customers find their pictures also when the next party runs', async () => {
  const b = await neueBox();
  const feier = inTagen(-10);
  // Sets the file time to the wanted moment. `tag` can differ from the party's day for pictures
  // taken after midnight.
  const aufnehmen = (name: string, uhr: string, tag = feier) => {
    const datei = b.daten.pfad('photos', name);
    writeFileSync(datei, 'bild');
    utimesSync(datei, new Date(`${tag}T${uhr}`), new Date(`${tag}T${uhr}`));
  };
  // Taken before six in the morning, this still belongs to the day before, just as "tanz.jpg" on
  // the following morning still belongs to this party. "abbau.jpg", at noon the day after, no
  // longer does.
  aufnehmen('frueh.jpg', '05:59');
  aufnehmen('torte.jpg', '20:00');
  aufnehmen('tanz.jpg', '05:59', inTagen(-9));
  aufnehmen('abbau.jpg', '12:00', inTagen(-9));
  // The files were written past the program, so the index has to be dropped before they are looked
  // for.
  b.fotos.fotoIndexVergessen();
  const { id, token } = await gebucht(b, { date: feier });
  const namen = async () =>
    (await b.fragen('GET', `/api/meine-buchung/${token}/fotos`)).antwort.map(
      (foto: { name: string }) => foto.name,
    );
  // The booking is still only a request, so neither the list nor the archive hands out pictures.
  assert.deepEqual(await namen(), []);
  const zip = `/api/meine-buchung/${token}/fotos.zip`;
  assert.equal((await b.fragen('GET', zip)).antwort.error, 'Keine Bilder freigegeben');

  await statusSetzen(b, id, 'done');
  // A new event name starts the next party. The operator's gallery then shows only its one
  // picture, while the customer's list must stay as it was.
  await b.fragen('PUT', '/api/settings', { eventName: 'Nächste Feier' });
  aufnehmen('neu.jpg', '20:00', inTagen(0));
  b.fotos.fotoIndexVergessen();
  assert.deepEqual((await b.fragen('GET', '/api/photos')).antwort.length, 1);
  assert.deepEqual(await namen(), ['tanz.jpg', 'torte.jpg']);
  b.fotos.verdecken((name) => name === 'tanz.jpg');
  assert.deepEqual(await namen(), ['torte.jpg']);
  // The number shown to the operator follows the same rules as the customer's list, so the hidden
  // picture is not counted.
  assert.equal((await b.fragen('GET', '/api/bookings')).antwort[0].fotos, 1);
  // Fetched directly because the headers and the raw bytes of the archive are needed here.
  const paket = await fetch(b.basis + zip);
  assert.equal(
    paket.headers.get('content-disposition'),
    `attachment; filename="bilder-${feier}.zip"`,
  );
  assert.deepEqual([...zipLesen(Buffer.from(await paket.arrayBuffer())).keys()], ['torte.jpg']);
  assert.equal((await b.fragen('GET', '/api/meine-buchung/elfzeichen1')).status, 404);
});

test('a web site without packages brings messages, with all that the customer has entered', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false } });
  const { artikel } = (await b.fragen('POST', '/api/artikel', { name: 'Sekt', preisCent: 900 }))
    .antwort;
  const kundin = {
    date: inTagen(30),
    name: 'Ada',
    email: 'a@b.c',
    phone: '0431 1',
    message: 'Hallo',
    artikel: [{ id: artikel.id, menge: 1 }],
  };
  const senden = () => b.fragen('POST', '/api/bookings', kundin, VON_AUSSEN);
  // As long as there are packages to choose from, leaving the package out is a mistake by the
  // customer.
  assert.equal((await senden()).antwort.error, 'Bitte ein gültiges Paket wählen');
  for (const paket of (await b.fragen('GET', '/api/packages')).antwort) {
    await b.fragen('POST', '/api/packages', { ...paket, active: false });
  }
  // With every package inactive the same request becomes a message: the answer is only `ok`, with
  // no booking.
  assert.deepEqual((await senden()).antwort, { ok: true });
  const [{ contact, extras, message }] = (await b.fragen('GET', '/api/inquiries')).antwort;
  // A message has no field for the telephone number, so it is put in front of the text. The items
  // are passed on by name.
  assert.deepEqual([contact, extras, message], ['a@b.c', ['Sekt'], 'Telefon: 0431 1\nHallo']);
});

test('what is no booking stays a message to the operator, and goes to his own server', async () => {
  const gesendet: [string, unknown][] = [];
  const b = await testbox({
    settings: {
      boxNurFotobox: false,
      cloud: { enabled: true, url: 'https://wolke.example/ingest', key: 'k', secret: 's' },
    },
    ersatz: {
      takt: {
        // Stands in for the real `fetch`, so nothing leaves the machine and both the target and
        // the content can be compared.
        fetch: async (ziel: string, { body }: RequestInit) => {
          gesendet.push([ziel, JSON.parse(String(body))]);
          return new Response('{}');
        },
      } as never,
    },
  });
  const fragen = (felder: object) =>
    b.fragen('POST', '/api/inquiry', { name: 'Ada', contact: 'a@b.c', ...felder }, VON_AUSSEN);
  // Only what remains after cleaning counts: "<>" becomes empty and is treated as a missing
  // contact.
  assert.equal((await fragen({ contact: '<>' })).antwort.error, 'Name und Kontakt sind Pflicht');
  const felder = {
    date: '2027-13-45',
    package: 'Print',
    message: '<b>Hallo',
    extras: ['', 'Sekt'],
  };
  // The day does not exist, so this cannot be a booking, but it is kept as a message. The empty
  // extra and the angle bracket are removed.
  assert.deepEqual((await fragen(felder)).antwort, { ok: true });

  const [anfrage] = (await b.fragen('GET', '/api/inquiries')).antwort;
  assert.match(anfrage.id, /^anfrage_[0-9a-f]{8}$/);
  assert.deepEqual([anfrage.message, anfrage.extras], ['bHallo', ['Sekt']]);
  // The last part of the configured path is replaced by "inquiry", and exactly the stored message
  // is sent, once. The refused request above sent nothing.
  assert.deepEqual(gesendet, [['https://wolke.example/inquiry', anfrage]]);

  await b.fragen('POST', '/api/blocked', { date: inTagen(30) });
  // With a real day and a package this counts as a booking, so a blocked day refuses it instead of
  // turning it into a message.
  const gesperrt = await fragen({ date: inTagen(30), package: 'pkg_print' });
  assert.equal(gesperrt.antwort.error, 'Dieser Tag ist leider nicht verfügbar');
  assert.deepEqual((await b.fragen('GET', '/api/bookings')).antwort, []);

  const langes = { name: 'Print', price: '649 €', hours: 8 };
  const { id } = (await b.fragen('POST', '/api/packages', langes)).antwort.package;
  // Two packages are now called "Print". The id must win over the name, which shows in the price
  // of 649 €.
  await fragen({ date: inTagen(31), package: 'Print', packageId: id });
  assert.equal((await b.fragen('GET', '/api/bookings')).antwort[0].price, '649 €');

  assert.equal((await b.fragen('DELETE', `/api/inquiries/${anfrage.id}`)).status, 200);
  assert.equal((await b.fragen('DELETE', `/api/inquiries/${anfrage.id}`)).status, 404);
});

test('nobody books the pictures of another party', async () => {
  const b = await neueBox({ prozess: 'sofort' });
  const date = inTagen(30);
  const hochzeit = await gebucht(b, { name: 'Ada', startTime: '14:00', endTime: '20:00' });
  // A party that ends the moment it starts is refused.
  assert.equal((await buchen(b, { startTime: '23:59', endTime: '23:59' })).status, 400);
  // The hours do not clash with the first party, but the day already has one, so even with
  // `sofort` this booking waits for the operator.
  const fremd = await gebucht(b, { name: 'Eve', startTime: '23:00', endTime: '23:30' });
  const [zweite, erste] = b.vermietbestand.buchungen.lesen();
  assert.deepEqual([zweite?.status, erste?.status], ['angefragt', 'bestätigt']);
  assert.match(zweite?.grund ?? '', /schon eine Feier/);

  // Confirmed by hand, each still sees what was taken from its own start to the next one's.
  await statusSetzen(b, fremd.id, 'bestätigt');
  const aufnehmen = (name: string, uhr: string) => {
    const datei = b.daten.pfad('photos', name);
    writeFileSync(datei, 'bild');
    utimesSync(datei, new Date(`${date}T${uhr}`), new Date(`${date}T${uhr}`));
    b.fotos.fotoIndexVergessen();
  };
  const sehen = async ({ token }: { token: string }) =>
    (await b.fragen('GET', `/api/meine-buchung/${token}/fotos`, undefined, VON_AUSSEN)).antwort.map(
      ({ name }: { name: string }) => name,
    );
  aufnehmen('aufbau.jpg', '13:00');
  aufnehmen('torte.jpg', '16:00');
  aufnehmen('spaet.jpg', '23:10');
  // Ada's share runs from 14:00 to Eve's start at 23:00, not just to her own end at 20:00. The
  // picture from 13:00 precedes both and is shown to neither.
  assert.deepEqual([await sehen(hochzeit), await sehen(fremd)], [['torte.jpg'], ['spaet.jpg']]);

  // A party that bears the customer's name is hers, and nobody else's.
  b.fotos.fotoFeierLesen();
  // "Hochzeit Ada" contains Ada's name, which outranks a match by day alone, so pictures from the
  // other party no longer count as hers.
  const party = { name: 'Hochzeit Ada', datum: date, start: 'sofort', ausAktuell: false };
  await b.fragen('POST', '/api/projekte', party);
  aufnehmen('tanz.jpg', '19:00');
  aufnehmen('ende.jpg', '23:20');
  // "ende.jpg" was taken during Eve's hours, but its party bears the name of another customer of
  // that day, so Eve does not get it. Ada does not either, since it was taken after Eve's start.
  assert.deepEqual([await sehen(hochzeit), await sehen(fremd)], [['tanz.jpg'], ['spaet.jpg']]);
});

test('a party that nobody has ended keeps no pictures from the next customer', async () => {
  const b = await neueBox();
  const date = inTagen(30);
  const davor = await gebucht(b, { date: inTagen(29) });
  const danach = await gebucht(b);
  for (const { id } of [davor, danach]) await statusSetzen(b, id, 'bestätigt');
  // Started a day before the pictures and never ended, so both pictures would still be assigned to
  // it.
  const party = { name: 'Sommerfest', datum: inTagen(29), start: 'sofort', ausAktuell: false };
  await b.fragen('POST', '/api/projekte', party);
  // Noon on the day after decides: 07:00 still belongs to the party of the night before, 20:00 to
  // no party and therefore to the new day's customer.
  for (const uhr of ['07:00', '20:00']) {
    const foto = b.daten.pfad('photos', `um ${uhr.slice(0, 2)}.jpg`);
    writeFileSync(foto, 'bild');
    utimesSync(foto, new Date(`${date}T${uhr}`), new Date(`${date}T${uhr}`));
  }
  const sehen = async ({ token }: { token: string }) =>
    (await b.fragen('GET', `/api/meine-buchung/${token}/fotos`)).antwort.map(
      ({ name }: { name: string }) => name,
    );
  // Those who had breakfast there were still at the party of the night.
  assert.deepEqual([await sehen(davor), await sehen(danach)], [['um 07.jpg'], ['um 20.jpg']]);
});

test('where nobody plans parties, the breakfast is that of the night before, too', async () => {
  const b = await neueBox();
  // Just two consecutive days; the names say nothing about the real weekday.
  const [freitag, samstag] = [inTagen(29), inTagen(30)];
  for (const [name, feier, tag, uhr] of [
    ['torte.jpg', 'ev:Box', freitag, '20:00'],
    ['tanz.jpg', 'ev:Box', freitag, '21:00'],
    ['kaffee.jpg', 'ev:Box', samstag, '10:00'],
    ['andere.jpg', 'ev:Box · Samstag', samstag, '20:00'],
  ] as const) {
    const datei = b.daten.pfad('photos', name);
    writeFileSync(datei, 'bild');
    utimesSync(datei, new Date(`${tag}T${uhr}`), new Date(`${tag}T${uhr}`));
    // Assigns each picture to a party by hand. The coffee at 10:00 shares its party with the
    // evening before and so counts for that day, while "andere.jpg" belongs to a party of its own.
    await b.fotos.fotoFeierSetzen(name, feier);
  }
  const bilder: string[][] = [];
  for (const date of [freitag, samstag]) {
    const { id, token } = await gebucht(b, { date });
    await statusSetzen(b, id, 'bestätigt');
    const { antwort } = await b.fragen('GET', `/api/meine-buchung/${token}/fotos`);
    bilder.push(antwort.map(({ name }: { name: string }) => name));
  }
  assert.deepEqual(bilder, [['kaffee.jpg', 'tanz.jpg', 'torte.jpg'], ['andere.jpg']]);
});

test('a party that was planned and never started hides no pictures once its day is over', async () => {
  const b = await neueBox();
  const sehen = async (date: string) => {
    const { id, token } = await gebucht(b, { date });
    await statusSetzen(b, id, 'bestätigt');
    // Only planned, not started, so the picture is not assigned to it. Before its day is over, the
    // plan fits the booking better than the picture's party and hides the picture; afterwards the
    // plan is ignored. That gives 1 for the past day and 0 for the coming one.
    const party = { name: 'Hochzeit', datum: date, start: 'bereit', ausAktuell: false };
    await b.fragen('POST', '/api/projekte', party);
    const foto = b.daten.pfad('photos', `${date}.jpg`);
    writeFileSync(foto, 'bild');
    utimesSync(foto, new Date(`${date}T20:00`), new Date(`${date}T20:00`));
    b.fotos.fotoIndexVergessen();
    return (await b.fragen('GET', `/api/meine-buchung/${token}/fotos`)).antwort.length;
  };
  // Until then they are test shots.
  assert.deepEqual([await sehen(inTagen(-2)), await sehen(inTagen(2))], [1, 0]);
});
