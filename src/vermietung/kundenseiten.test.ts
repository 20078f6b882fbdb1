/*
 * Tests the reckoning behind the customer pages without a browser: the state and headline of a
 * booking, its list of lines, the calendar file, and the total shown while somebody is still
 * choosing. The first three start from a stored booking, the last from a choice that may change
 * after the box has priced it. The current day is passed in where it matters, so the results don't
 * depend on when the tests run.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { KundenBuchung } from './gemeinsam/buchung.ts';
import { rechnung, type Serverzahl, schluesselVon, wunsch } from './seite/buchen/rechnung.ts';
import type { Wahl } from './seite/buchen/wahl.ts';
import { ics } from './seite/buchung/kalenderdatei.ts';
import { lageVon, stationen } from './seite/buchung/lage.ts';
import { zeilenVon } from './seite/buchung/posten.ts';

const HEUTE = '2027-05-10';
/**
 * The offer ends on HEUTE itself and is still expected to stand: the last day counts as valid.
 */
const ANGEBOT = { preisCent: 46900, text: '', bis: HEUTE };
const ANZAHLUNG = { prozent: 30, betragCent: 13470, text: 'IBAN' };

/**
 * A plain request for a day still to come, with no deposit, offer or lines. Each case states only
 * what differs from it.
 */
const buchung = (teil: Partial<KundenBuchung>): KundenBuchung => ({
  status: 'angefragt',
  date: '2027-06-05',
  startTime: '00:00',
  endTime: '23:59',
  name: 'Anna Müller',
  packageName: 'Print',
  price: '449 €',
  extras: [],
  location: '',
  message: '',
  createdAt: '2027-05-01T10:00:00.000Z',
  galleryLink: '',
  fotos: 0,
  vergeben: false,
  betrieb: { name: 'Lichtblick', ort: '', kontakt: '', logo: null },
  optik: 'konfetti',
  optikEigen: null,
  posten: [],
  summeCent: 0,
  offen: false,
  prozess: 'anfrage',
  automatisch: false,
  grund: '',
  angebot: null,
  anzahlung: null,
  ...teil,
});

test('a booking says where it stands, in every state that it can be in', () => {
  const vorbei = '2027-05-09';
  // The fourth value is left out for cancelled and declined bookings, because they have no path of
  // stations and the optional access below gives undefined.
  const faelle: [teil: Partial<KundenBuchung>, titel: string, stand: string, station?: string][] = [
    [{}, 'Hallo Anna, wir prüfen noch.', 'Angefragt', 'Angefragt'],
    [{ name: '' }, 'Hallo, wir prüfen noch.', 'Angefragt', 'Angefragt'],
    [{ prozess: 'angebot' }, 'Hallo Anna, wir prüfen noch.', 'Angefragt', 'Angefragt'],
    [
      { anzahlung: ANZAHLUNG },
      'Hallo Anna, es fehlt nur die Anzahlung.',
      'Anzahlung offen',
      'Anzahlung',
    ],
    // An offer may come whatever the usual way is; its state without an offer is still a request.
    [{ status: 'angeboten', angebot: ANGEBOT }, 'Dein Angebot ist da.', 'Angebot', 'Angebot'],
    [
      { status: 'angeboten', angebot: ANGEBOT, vergeben: true },
      'Dein Angebot gilt nicht mehr.',
      'Angebot',
      'Angebot',
    ],
    [
      { prozess: 'angebot', reserviert: true },
      'Hallo Anna, wir prüfen noch.',
      'Angefragt',
      'Angefragt',
    ],
    [
      { status: 'angeboten', angebot: { ...ANGEBOT, bis: vorbei } },
      'Dein Angebot ist abgelaufen.',
      'Angebot',
      'Angebot',
    ],
    [{ date: vorbei }, 'Hallo Anna, der Tag ist vorbei.', 'Angefragt', 'Angefragt'],
    [{ status: 'angeboten' }, 'Hallo Anna, wir prüfen noch.', 'Angefragt', 'Angefragt'],
    [{ status: 'bestätigt' }, 'Es ist fix, Anna. Wir kommen!', 'Zugesagt', 'Zugesagt'],
    [{ status: 'bestätigt', date: HEUTE }, 'Es ist fix, Anna. Wir kommen!', 'Zugesagt', 'Zugesagt'],
    [{ status: 'bestätigt', date: vorbei }, 'Danke für die Feier!', 'Eure Feier', 'Eure Feier'],
    [
      { status: 'bestätigt', date: vorbei, galleryLink: 'https://galerie.example/x' },
      'Eure Bilder sind da.',
      'Bilder da',
      'Bilder da',
    ],
    [{ status: 'abgeschlossen' }, 'Danke für die Feier!', 'Eure Feier', 'Eure Feier'],
    [{ status: 'abgeschlossen', fotos: 1 }, 'Eure Bilder sind da.', 'Bilder da', 'Bilder da'],
    [{ status: 'storniert' }, 'Leider nicht möglich.', 'Storniert'],
    [{ status: 'abgelehnt' }, 'Leider nicht möglich.', 'Abgesagt'],
  ];
  for (const [teil, titel, stand, station] of faelle) {
    const b = buchung(teil);
    const lage = lageVon(b, HEUTE, false);
    const weg = stationen(b, HEUTE);
    // The path is compared by the name at its current position, so a wrong index fails as well as
    // a wrong list.
    assert.deepEqual(
      [lage.titel.join(' '), lage.stand, weg?.namen[weg.jetzt]],
      [titel, stand, station],
      JSON.stringify(teil),
    );
  }
  const { unter } = lageVon(buchung({ status: 'storniert' }), HEUTE, false);
  assert.equal(unter, 'Dieser Termin wurde storniert.');
  // None of these begins with a first name that could be used as a greeting, so the headline
  // leaves the name out. 'firma' in lower case must be recognised too.
  for (const name of [
    'Dr. Ada Lovelace',
    'Familie Müller',
    'firma Nord',
    'Frau Meier',
    'A. Meier',
  ]) {
    const { titel } = lageVon(buchung({ name, status: 'bestätigt' }), HEUTE, false);
    assert.equal(titel[0], 'Es ist fix.', name);
  }
  // The third argument is true here, for a request that has just been sent: the page gives thanks
  // instead of reporting that it is being checked.
  const neu = (teil: Partial<KundenBuchung>) => lageVon(buchung(teil), HEUTE, true).titel.join(' ');
  assert.equal(neu({}), 'Danke, Anna. Anfrage ist da.');
  assert.equal(neu({ name: '', anzahlung: ANZAHLUNG }), 'Danke. Fehlt nur die Anzahlung.');
});

test('the lines of a booking add up, and say why', () => {
  // The amounts add up to 449 € + 37,50 € - 50 € = 436,50 €, the total used below. The lines at 0
  // are there because a zero means something different for each kind.
  const posten: KundenBuchung['posten'] = [
    { art: 'paket', name: 'Paket Print', menge: 1, einzelCent: 44900, summeCent: 44900 },
    { art: 'drin', name: 'Drucke', menge: 400, einheit: 'abzug', einzelCent: 0, summeCent: 0 },
    { art: 'option', name: 'Layout: Schlicht', menge: 1, einzelCent: 0, summeCent: 0 },
    {
      art: 'option',
      name: 'Dauer: 6 Stunden',
      menge: 1,
      einheit: 'stunde',
      einzelCent: 0,
      summeCent: 0,
    },
    {
      art: 'extra',
      name: 'Lampions',
      menge: 3,
      einheit: 'stueck',
      einzelCent: 1250,
      summeCent: 3750,
    },
    { art: 'extra', name: 'Betreuung', menge: 1, einheit: 'pauschal', einzelCent: 0, summeCent: 0 },
    { art: 'rabatt', name: 'Rabatt', menge: 1, einzelCent: -5000, summeCent: -5000 },
  ];
  const zeilen = (teil: Partial<KundenBuchung>) =>
    zeilenVon(buchung(teil)).map(({ was, wert }) => `${was}: ${wert}`);
  // A zero reads 'im Paket' for a part of the package, 'inklusive' for an option and 'auf Anfrage'
  // for an extra. As the last one has no price yet, the total says what it leaves out. The text in
  // extras isn't shown again, since the lines already name the lampions.
  assert.deepEqual(zeilen({ posten, summeCent: 43650, offen: true, extras: ['3 × Lampions'] }), [
    'Termin: Samstag, 5. Juni 2027',
    'Paket: Print',
    'Paket Print: 449 €',
    '↳ Drucke · 400 Abzüge: im Paket',
    'Layout: Schlicht: inklusive',
    'Dauer: 6 Stunden: inklusive',
    'Lampions · 3 Stück: 37,50 €',
    'Betreuung: auf Anfrage',
    'Rabatt: -50 €',
    'Summe, ohne „auf Anfrage": 436,50 €',
    'Angefragt am: 1. Mai 2027',
  ]);
  // A voucher pays for all of it.
  assert.ok(zeilen({ posten, summeCent: 0, offen: false }).includes('Summe: 0 €'));
  const paketAllein = { posten: posten.slice(0, 1), summeCent: 44900, extras: ['Lampions'] };
  // With the package as the only line, its price moves up beside its name, and the extras come
  // from the plain list of texts.
  assert.deepEqual(zeilen(paketAllein).slice(1, 3), ['Paket: Print · 449 €', 'Extras: Lampions']);
  // Once there is an offer, the reckoned sum is only the list price and has to be labelled so.
  assert.ok(
    zeilen({ posten, summeCent: 43650, angebot: ANGEBOT }).includes('Summe laut Liste: 436,50 €'),
  );
  const angenommen = { ...ANGEBOT, preisCent: 40000, angenommen: '2027-05-02T10:00:00.000Z' };
  // An accepted offer adds the agreed price below the list price. The slice drops the last line,
  // which holds the day of the request.
  assert.deepEqual(zeilen({ posten, summeCent: 43650, angebot: angenommen }).slice(-3, -1), [
    'Summe laut Liste: 436,50 €',
    'Vereinbart: 400 €',
  ]);
  const aufAnfrage = { posten, summeCent: 3750, offen: true, angebot: angenommen };
  // If something is still on request, the list sum would be incomplete, so only the agreed price
  // remains.
  assert.deepEqual(zeilen(aufAnfrage).slice(-3, -1), ['Rabatt: -50 €', 'Vereinbart: 400 €']);
});

test('a party on the last day of the year ends in the next one, and no sign of a name breaks the file', () => {
  const { betrieb } = buchung({});
  const datei = ics(
    { betrieb: { ...betrieb, name: 'Licht, Blick' }, date: '2027-12-31', packageName: 'Print' },
    'TOKEN',
    'https://box.example/meine-buchung.html?t=TOKEN',
    new Date('2027-05-10T08:09:10.123Z'),
  );
  // The end of an all-day event is exclusive in iCalendar, so a party on 31 December ends on 1
  // January. A comma in a text needs a backslash, as it would otherwise separate values. The stamp
  // is in UTC and drops the milliseconds.
  assert.deepEqual(datei.split('\r\n').slice(4, 10), [
    'UID:TOKEN@buchung',
    'DTSTAMP:20270510T080910Z',
    'DTSTART;VALUE=DATE:20271231',
    'DTEND;VALUE=DATE:20280101',
    'SUMMARY:Fotobox Licht\\, Blick (Print)',
    'DESCRIPTION:Deine Buchung: https://box.example/meine-buchung.html?t=TOKEN',
  ]);
});

test('the total is the one of the box, but only for the choice that it reckoned', () => {
  const artikel = { text: '', bestand: 0, schritt: 1, zubuchbar: true, aktiv: true, order: 0 };
  const paket = {
    id: 'p',
    operatorId: 'self',
    name: 'Print',
    price: 'ab 449 € / 4 Std.',
    preisCent: 44_900,
    hours: 4,
    features: [],
    active: true,
    order: 0,
    bausteine: [{ artikelId: 'drin', menge: 1 }],
  };
  // 'drin' is chosen but is also a part of the package, so its 9 € must not be charged on top.
  const wahl: Wahl = {
    pakete: [paket],
    paket,
    artikel: [
      {
        ...artikel,
        id: 'lampion',
        name: 'Lampion',
        art: 'deko',
        einheit: 'stueck',
        preisCent: 1250,
      },
      {
        ...artikel,
        id: 'drin',
        name: 'Im Paket',
        art: 'deko',
        einheit: 'pauschal',
        preisCent: 900,
      },
    ],
    alteExtras: [],
    tag: '',
    mengen: new Map([
      ['lampion', 3],
      ['drin', 1],
    ]),
    extras: new Set(),
  };
  // 44900 + 3 × 1250 = 48650 cents; the part of the package has no line.
  assert.deepEqual(rechnung(wahl), {
    zeilen: [
      ['Paket Print', '449 €'],
      ['Lampion · 3 Stück', '+ 37,50 €'],
    ],
    summeCent: 48650,
    offen: false,
    knapp: [],
  });
  const zeile = (art: 'paket' | 'option', name: string, cent: number) =>
    ({ art, name, menge: 1, einzelCent: cent, summeCent: cent }) as const;
  // The key is taken from the choice as it is now, so it has to be made before the quantity
  // changes below. The total of 46900 differs from the page's own 48650 on purpose, which shows
  // whose number is used.
  const vomServer: Serverzahl = {
    schluessel: schluesselVon(wunsch(wahl)!),
    preis: {
      posten: [zeile('paket', 'Paket Print', 44_900), zeile('option', 'Layout: Gold', 2000)],
      summeCent: 46900,
      offen: false,
      knapp: [],
      paket: 'Print',
    },
  };
  const gerechnet = rechnung(wahl, vomServer);
  assert.equal(gerechnet.summeCent, 46900);
  assert.deepEqual(gerechnet.zeilen[1], ['Layout: Gold', '+ 20 €']);
  // With two lampions the key no longer fits, so the box's answer is dropped and the page reckons
  // again: 44900 + 2 × 1250 = 47400.
  wahl.mengen.set('lampion', 2);
  assert.equal(rechnung(wahl, vomServer).summeCent, 47400);
});
