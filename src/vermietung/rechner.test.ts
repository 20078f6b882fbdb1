/*
 * Checks the prices and the stock that the calculator works out from a customer's raw request. One
 * calculator is built over stores held in memory. A table of requests without a date covers
 * prices, and the tests after it cover which articles are still to be had. The bookings store
 * hands out a shared array: what the first stock test pushes into it stays for the rest of the
 * run. The later tests are untouched by that, as they name no date or ask for a different article.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Router } from 'express';
import { DEFAULT_SETTINGS } from '../einstellungen/gemeinsam/vorgaben.ts';
import { tagPlus, tagVon } from '../gemeinsam/tage.ts';
import { artikelSaeubern } from './artikel.ts';
import type { Artikel } from './gemeinsam/artikel.ts';
import type { Buchung, Rabatt } from './gemeinsam/buchung.ts';
import type { Paket } from './gemeinsam/paket.ts';
import { paketOptionenSaeubern } from './optionen.ts';
import { rechner } from './rechner.ts';

/**
 * The day of the stored bookings in the first stock test; requests for the day after show that
 * stock is counted by day.
 */
const TAG = '2027-05-08';

// biome-ignore format: reads as a table
const ARTIKEL: Artikel[] = [
  { id: 'art_wandwand', name: 'Blumenwand', einheit: 'stueck',   preisCent: 8000, bestand: 3 },
  { id: 'art_drucke',   name: 'Abzüge',     einheit: 'abzug',    preisCent: 35 },
  { id: 'art_anfahrt',  name: 'Anfahrt',    einheit: 'km',       preisCent: 70 },
  { id: 'art_helfer',   name: 'Betreuung',  einheit: 'stunde',   preisCent: 3333, bestand: 1 },
  { id: 'art_torten',   name: 'Torte',      einheit: 'pauschal', preisCent: 0 },
  { id: 'art_intern',   name: 'Kabel',      einheit: 'pauschal', preisCent: 100, zubuchbar: false },
].map(artikelSaeubern);

/**
 * The order here decides the order of the lines: a request naming w_selbst before w_kurz still
 * gets w_kurz first, and the half price is capped by what that leaves. The required Hintergrund
 * falls back to its first choice when none is named. The last argument tells which article ids
 * exist.
 */
const OPTIONEN = paketOptionenSaeubern(
  [
    {
      id: 'opt_hintergrund',
      titel: 'Hintergrund',
      pflicht: true,
      wahl: [
        { id: 'w_weiss', titel: 'Weiß' },
        { id: 'w_gold', titel: 'Gold', preisCent: 4990, artikel: 'art_wandwand', menge: 2 },
      ],
    },
    {
      id: 'opt_dauer',
      titel: 'Dauer',
      mehrfach: true,
      wahl: [
        { id: 'w_plus1', titel: 'Eine Stunde mehr', prozent: 15, preisCent: 1000 },
        { id: 'w_kurz', titel: 'Nur eine Stunde', preisCent: -20_000 },
        { id: 'w_selbst', titel: 'Selbst abholen', prozent: -50 },
      ],
    },
  ],
  (id) => ARTIKEL.some((artikel) => artikel.id === id),
);

/**
 * The id doubles as the name, so a case can ask for a package by either. Fields passed in replace
 * the defaults.
 */
const paket = (id: string, price: string, felder: Partial<Paket> = {}): Paket => ({
  id,
  operatorId: 'self',
  name: id,
  price,
  hours: 4,
  features: [],
  active: true,
  order: 0,
  ...felder,
});
/**
 * Each package stands for one way to a price: a number read from text, a price on request, a sum
 * of blocks. Summe also names an article that does not exist, which adds neither a line nor money.
 * Rest asks for a sum but has no blocks, so its text counts.
 */
const PAKETE = [
  paket('Print', '449 € / 4 Std.'),
  paket('Krumm', '299,50 €', { optionen: OPTIONEN }),
  paket('Frage', 'auf Anfrage', { optionen: OPTIONEN }),
  paket('Still', '10 €', { active: false }),
  paket('Summe', '', {
    preisArt: 'summe',
    rabatt: 7,
    bausteine: [
      { artikelId: 'art_helfer', menge: 3 },
      { artikelId: 'art_wandwand', menge: 1 },
      { artikelId: 'art_wegwegweg', menge: 9 },
    ],
  }),
  paket('Voll', '500 €', {
    bausteine: [{ artikelId: 'art_wandwand', menge: 2 }],
    optionen: paketOptionenSaeubern(
      [
        {
          id: 'opt_wand',
          titel: 'Wände',
          pflicht: true,
          wahl: [{ titel: 'Drei statt zwei', artikel: 'art_wandwand', menge: 3, preisCent: 8000 }],
        },
      ],
      () => true,
    ),
  }),
  paket('Rest', '300 €', { preisArt: 'summe', bausteine: [] }),
];

/**
 * The keys are what a request sends as its link. The second discount exceeds the 44,900 of the
 * package it is used on, and has no code, so its line reads just Rabatt.
 */
const RABATTE: Record<string, Rabatt & { link: string }> = {
  zehn: { art: 'prozent', wert: 10, code: 'SOMMER', link: 'abc2345' },
  viel: { art: 'betrag', wert: 50_000, code: '', link: 'abc2345' },
};
/**
 * Empty while the price table runs; filled by the first stock test.
 */
const buchungen: Buchung[] = [];
/**
 * lesen returns the array itself, not a copy, so later changes to it reach the calculator. Writing
 * does nothing.
 */
const lager = <T>(inhalt: T[]) => ({
  lesen: () => inhalt,
  schreiben: () => {},
  eintragen: async () => {},
});

const { angebotRechnen } = rechner({
  app: Router(),
  links: {
    // Only the discount lookup matters here. A request without a link looks up the text
    // "undefined", finds no entry and gets no discount.
    alle: () => [],
    auskunft: () => ({ gueltig: false, zustand: 'unbekannt' }),
    linkAufrufeUebernehmen: () => 0,
    linkRabattFinden: (link) => ({ rabatt: RABATTE[String(link)] }),
    linkZaehlen: () => {},
    beiAenderung: () => {},
  },
  settings: {
    ...structuredClone(DEFAULT_SETTINGS),
    vermietung: { extras: [{ name: 'Sektempfang', preisCent: 9900, text: '' }] } as never,
  },
  vermietbestand: {
    anfragen: lager([]),
    buchungen: lager(buchungen),
    pakete: lager(PAKETE),
    artikel: lager(ARTIKEL),
    gesperrt: lager([]),
  },
});

/**
 * wunsch is typed loosely because requests arrive unchecked, such as an amount written as "37 km".
 */
interface Fall {
  wunsch: object;
  /** Every line that costs or takes off something. */
  zeilen: [name: string, cent: number][];
  /**
   * In cents, like the lines.
   */
  summe: number;
  /**
   * Can only be true; a case that leaves it out expects a settled price.
   */
  offen?: true;
}

/**
 * Prints are charged in steps of 50: 125 count as 150 and cost 150 × 35 = 5,250, while 10 count as
 * 50 and cost 1,750. Ids that are unknown or not bookable, like art_intern and constructor, leave
 * no line, and neither does the unknown extra Feuerwerk. Eine Stunde mehr combines both kinds of
 * price: 4,492.5 rounds to 4,493, plus 1,000 gives 5,493. On a price on request its percentage
 * adds nothing, so only the 1,000 remain.
 */
const FAELLE: Record<string, Fall> = {
  'the package alone, by name': {
    wunsch: { package: 'Print' },
    zeilen: [['Paket Print', 44_900]],
    summe: 44_900,
  },
  'extras by the piece, in steps, by distance, and once': {
    wunsch: {
      packageId: 'Print',
      artikel: [
        { id: 'art_wandwand', menge: 2 },
        { id: 'art_drucke', menge: 125 },
        { id: 'art_drucke', menge: 10 },
        { id: 'art_anfahrt', menge: '37 km' },
        { id: 'art_intern' },
        { id: 'constructor' },
      ],
      extras: ['Sektempfang', 'Feuerwerk'],
    },
    zeilen: [
      ['Paket Print', 44_900],
      ['Blumenwand', 16_000],
      ['Abzüge', 5250],
      ['Abzüge', 1750],
      ['Anfahrt', 2590],
      ['Sektempfang', 9900],
    ],
    summe: 80_390,
  },
  'half a cent counts as one, in options and in discounts': {
    wunsch: {
      packageId: 'Krumm',
      optionen: { opt_hintergrund: ['w_gold', 'w_weiss'], opt_dauer: 'w_plus1' },
      link: 'zehn',
    },
    // 29,950 × 15 % = 4,492.5; only one background is allowed, the first; 10 % of 35,443 = 3,544.3
    zeilen: [
      ['Paket Krumm', 29_950],
      ['Hintergrund: Weiß', 0],
      ['Dauer: Eine Stunde mehr', 5493],
      ['Rabatt SOMMER (10 %)', -3544],
    ],
    summe: 31_899,
  },
  'a choice that takes two pieces costs its price once': {
    wunsch: { packageId: 'Krumm', optionen: { opt_hintergrund: 'w_gold' } },
    zeilen: [
      ['Paket Krumm', 29_950],
      ['Hintergrund: Gold', 4990],
    ],
    summe: 34_940,
  },
  'reductions end at nothing': {
    // 29,950 − 20,000 leaves 9,950 of the 14,975 that half the price would take off
    wunsch: { packageId: 'Krumm', optionen: { opt_dauer: ['w_selbst', 'w_kurz'] }, link: 'zehn' },
    zeilen: [
      ['Paket Krumm', 29_950],
      ['Hintergrund: Weiß', 0],
      ['Dauer: Nur eine Stunde', -20_000],
      ['Dauer: Selbst abholen', -9950],
    ],
    summe: 0,
  },
  'an amount takes off no more than there is': {
    wunsch: { packageId: 'Print', link: 'viel' },
    zeilen: [
      ['Paket Print', 44_900],
      ['Rabatt', -44_900],
    ],
    summe: 0,
  },
  'what is on request is never counted as nothing': {
    wunsch: { packageId: 'Frage', optionen: { opt_dauer: ['w_plus1', 'w_kurz'] } },
    zeilen: [
      ['Paket Frage', 0],
      ['Hintergrund: Weiß', 0],
      ['Dauer: Eine Stunde mehr', 1000],
      ['Dauer: Nur eine Stunde', 0],
    ],
    summe: 1000,
    offen: true,
  },
  'an extra on request leaves the price open': {
    wunsch: { packageId: 'Print', artikel: [{ id: 'art_torten', menge: 5 }] },
    zeilen: [
      ['Paket Print', 44_900],
      ['Torte', 0],
    ],
    summe: 44_900,
    offen: true,
  },
  'a package of building blocks costs their sum less its percentage': {
    // 3 × 3,333 + 8,000 = 17,999; 93 % of that are 16,739.07
    wunsch: { packageId: 'Summe' },
    zeilen: [
      ['Paket Summe', 16_739],
      ['Betreuung', 0],
      ['Blumenwand', 0],
    ],
    summe: 16_739,
  },
  'a package without building blocks costs what stands on it': {
    wunsch: { packageId: 'Rest' },
    zeilen: [['Paket Rest', 30_000]],
    summe: 30_000,
  },
  'a package that is not offered costs nothing': {
    wunsch: { packageId: 'Still', link: 'zehn' },
    zeilen: [],
    summe: 0,
  },
};

for (const [was, { offen = false, summe, wunsch, zeilen }] of Object.entries(FAELLE)) {
  test(`price: ${was}`, () => {
    const rechnung = angebotRechnen(wunsch);
    // Compares names and order as well as amounts, so a line that moves fails too.
    assert.deepEqual(
      rechnung.posten.map(({ name, summeCent }) => [name, summeCent]),
      zeilen,
    );
    assert.deepEqual([rechnung.summeCent, rechnung.offen], [summe, offen]);
    // Holds the table itself to the rule that the lines add up to the total: 29,950 + 0 + 5,493 −
    // 3,544 = 31,899.
    assert.equal(
      zeilen.reduce((bisher, [, cent]) => bisher + cent, 0),
      summe,
    );
  });
}

// Three walls exist and the confirmed booking holds two, so one is left. The second booking is
// only a request and must hold nothing; if it counted, even a single wall would be refused.
test('what other bookings of the day hold is not given twice', () => {
  const posten = [{ artikelId: 'art_wandwand', einheit: 'stueck', menge: 2 }];
  const andere = { id: 'bk_1', date: TAG, status: 'bestätigt', posten } as unknown as Buchung;
  buchungen.push(andere, { ...andere, id: 'bk_2', status: 'angefragt' });
  const wand = (menge: number) => ({ artikel: [{ id: 'art_wandwand', menge }] });
  // ohne names a booking whose articles are not counted, as when that booking itself is priced
  // again.
  const rechnen = (wunsch: object, ohne?: string) => angebotRechnen({ date: TAG, ...wunsch }, ohne);

  assert.equal(rechnen(wand(1)).summeCent, 8000);
  // With bk_1 left out all three walls are free, so two can be had.
  assert.equal(rechnen(wand(2), 'bk_1').summeCent, 16_000);
  assert.equal(angebotRechnen({ ...wand(2), date: '2027-05-09' }).summeCent, 16_000);
  const nein = (text: string) => ({ status: 409, message: text });
  // The object form of assert.throws compares both status and message.
  assert.throws(() => rechnen(wand(2)), nein('Blumenwand: an diesem Tag sind nur noch 1 frei'));
  const gold = { packageId: 'Krumm', optionen: { opt_hintergrund: 'w_gold' } };
  // The gold background takes two walls through its option, so it meets the same limit, and the
  // message names the option instead of the article.
  assert.throws(
    () => rechnen(gold),
    nein('Hintergrund – Gold: an diesem Tag sind nur noch 1 frei'),
  );
  // Both stored bookings share this array, so the change reaches them at once. Now three of three
  // are held, and the message says taken instead of naming a remainder.
  posten[0]!.menge = 3;
  assert.throws(() => rechnen(wand(1)), nein('Blumenwand ist an diesem Tag schon vergeben'));
  // A building block that is short does not refuse the package; it is only reported. The three
  // hours of Betreuung are not reported although its stock is 1, so hours do not count as pieces.
  assert.deepEqual(rechnen({ packageId: 'Summe' }).knapp, ['Blumenwand']);
});

test('a customer’s own choice takes nothing from itself', () => {
  // 50,000 for the package, 8,000 for the required choice and 8,000 for one more wall make 66,000.
  // The choice takes three walls but costs its price once, and an article without an amount counts
  // as one.
  const { knapp, summeCent } = angebotRechnen({
    packageId: 'Voll',
    artikel: [{ id: 'art_wandwand' }],
  });
  assert.deepEqual([knapp, summeCent], [[], 66_000]);
});

test('an offer keeps its articles for its party until it runs out', () => {
  // Counted from today, because whether the offer still holds depends on the current day.
  const date = tagPlus(tagVon(), 30);
  const posten = [{ artikelId: 'art_helfer', einheit: 'stunde', menge: 2 }];
  const angebot = (bis: string) =>
    ({
      ...{ id: 'bk_3', date, startTime: '10:00', endTime: '14:00', status: 'angeboten' },
      ...{ posten, angebot: { bis } },
    }) as unknown as Buchung;
  // The last argument hands in the booking directly, so the shared list stays as it is.
  const rechnen = (buchung: Buchung, zeit: object) =>
    angebotRechnen({ date, ...zeit, artikel: [{ id: 'art_helfer' }] }, '', [buchung]).summeCent;

  const offen = angebot(tagPlus(tagVon(), 1));
  // Starts exactly when the offered party ends, so this is a second party on the same day, not a
  // rival for the same hours.
  const danach = { startTime: '14:00', endTime: '18:00' };
  // The only helper stays with the open offer, even though the hours merely touch.
  assert.throws(() => rechnen(offen, danach), /schon vergeben/);
  assert.equal(rechnen(offen, {}), 3333, 'who gets the day instead gets the helper, too');
  // The offer ran out yesterday, so it no longer holds the helper.
  assert.equal(rechnen(angebot(tagPlus(tagVon(), -1)), danach), 3333);
});
