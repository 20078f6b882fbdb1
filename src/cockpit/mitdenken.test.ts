/*
 * Checks the rules that turn a box's gathered sources into a judgement, and the German wording
 * made from it, against fixed data and a fixed clock. The starting point is a box in order; a case
 * swaps sources in it and compares the resulting hint ids, phase, title or review text. Nothing is
 * fetched, so a result depends on just the sources and the moment handed to auswerten. Lists of
 * ids are compared in order, which pins the sequence of the hints as well as their presence.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { auswerten } from './seite/mitdenken/mitdenken.ts';
import type { Buchung, Quellen, Rolle } from './seite/mitdenken/quellen.ts';
import { dringlichkeit, lageWorte, rueckblickWorte } from './seite/start/worte.ts';

/**
 * Without a zone the string is read as local time, so today is the 5th wherever the test runs.
 * With a Z at the end it could be the 6th in zones far to the east.
 */
const JETZT = new Date('2027-03-05T18:00');
/**
 * Stands for a source that did not answer, which is not the same as an empty one: no paper data
 * gives no hint, an empty list of rolls gives 'papier-keine'.
 */
const STUMM = null;

/** A box in order, with what a test says otherwise. */
const box = (anders: Partial<Quellen> = {}): Quellen => ({
  s: { eventName: 'Sommerfest', printer: 'DNP', kiosk: { enabled: true, gesetzt: true } },
  gilt: STUMM,
  status: {},
  stats: { totals: { photo: 1200 }, last30: [] },
  kamera: STUMM,
  papier: { rollen: [rolle(200)] },
  drucker: { printers: ['DNP', 'Büro'] },
  vorlagen: STUMM,
  pruefung: { punkte: [], inOrdnung: true },
  stoerungen: { zahl: 0, stoerungen: [] },
  buchungen: [],
  feiern: STUMM,
  fotos: [],
  support: STUMM,
  ...anders,
});

/**
 * One test print and 200 sheets keep the default roll free of hints; the cases below go down to 39
 * sheets and no test print to raise them.
 */
const rolle = (uebrig: number, anders: Partial<Rolle> = {}): Rolle => ({
  id: 'r1',
  aktiv: true,
  leer: false,
  uebrig,
  automatisch: 0,
  tests: 1,
  ...anders,
});

/**
 * The date doubles as the id, so an expected id with a date in it can be traced to its booking.
 * Two bookings on one day share an id.
 */
const buchung = (date: string, anders: Partial<Buchung> = {}): Buchung => ({
  id: date,
  name: 'Sommerfest',
  date,
  status: 'bestätigt',
  ...anders,
});

/**
 * A source given here replaces the default one whole, without merging. A case that changes one
 * setting therefore spreads the rest of s itself.
 */
const urteil = (quellen: Partial<Quellen>) => auswerten(box(quellen), JETZT);
const ids = (quellen: Partial<Quellen>) => urteil(quellen).hinweise.map(({ id }) => id);

// Each row holds the changed sources and the complete list of expected ids, so a surplus hint
// fails just as a missing one does.
test('a hint for everything that is wrong, and none for the rest', () => {
  const { s } = box();
  const ohneNamen = { ...s, eventName: 'Velmaris Event' };
  const mia = { id: 'pr_1', name: 'Mia & Jan', datum: '2027-02-27' };
  // Exactly 14 days after JETZT, the last day on which scarce paper is reported: the same roll
  // with a party on the 20th gives nothing.
  const feier = [buchung('2027-03-19')];
  // Two days with 40 and 60 prints average 50, and a fifth on top makes 60. So 59 sheets are too
  // few for the party and 60 are enough.
  const tage = [40, 60].map((print, i) => ({ day: `2027-02-0${i + 1}`, photo: 100, print }));
  const stats = { totals: {}, last30: tage };
  const befund = { name: 'Speicherplatz', gut: false, text: '150 MB frei', tat: null };
  const voll = { fp: 'f', art: 'platz', schwere: 'kritisch', text: '', zuletzt: +JETZT } as const;
  const support = { fehlerMelden: true, offen: 1, eintraege: [voll] };
  // The same check, passed again. With it the open support report about space no longer leads to a
  // hint.
  const wiederPlatz = { ...befund, gut: true, text: '50000 MB frei' };
  const faelle: [Partial<Quellen>, string[]][] = [
    [{}, []],
    [{ s: { ...s, printing: false, printer: null }, papier: { rollen: [] } }, []],
    [{ papier: STUMM }, []],
    [{ s: { ...s, printer: null } }, ['drucker-fehlt']],
    [{ drucker: { printers: ['Büro'] } }, ['drucker-weg-DNP']],
    [{ drucker: { printers: [], error: 'kaputt' } }, ['drucker-unbekannt']],
    [{ papier: { rollen: [rolle(200, { leer: true })] } }, ['papier-keine']],
    [{ papier: { rollen: [rolle(39, { tests: 0 })] } }, ['papier-wenig-r1', 'probedruck-r1']],
    // Fifty prints on average, and a fifth more to be safe
    [{ papier: { rollen: [rolle(59)] }, stats, buchungen: feier }, ['papier-knapp-2027-03-19']],
    [{ papier: { rollen: [rolle(60)] }, stats, buchungen: feier }, []],
    [{ papier: { rollen: [rolle(59)] }, stats, buchungen: [buchung('2027-03-20')] }, []],
    [{ s: ohneNamen }, ['eventname-leer']],
    [{ s: { ...s, eventName: '' }, gilt: { eventName: 'Mia & Jan' } }, []],
    [{ s: { ...s, eventName: 'Alt' }, buchungen: feier }, ['eventname-2027-03-19']],
    // A running party has a name of its own, and the next one's can wait
    [{ s: { ...s, eventName: 'Alt' }, gilt: { eventName: 'Mia & Jan' }, buchungen: feier }, []],
    // Last week's was never ended, and who comes now would find its pictures
    [
      {
        s: { ...s, printer: null },
        gilt: { eventName: 'Mia & Jan' },
        feiern: { liste: [{ ...mia, aktiv: true, vorbei: true }] },
        buchungen: [buchung('2027-03-05', { name: 'Otto' })],
      },
      ['feier-vorbei-pr_1', 'drucker-fehlt'],
    ],
    // A planned party brings its name, unless somebody still has to start it today
    [{ s: ohneNamen, feiern: { liste: [{ ...mia, datum: '2027-03-06' }] } }, []],
    [{ s: ohneNamen, feiern: { liste: [{ ...mia, datum: '2027-03-05', start: 'tag' }] } }, []],
    [{ s: ohneNamen, feiern: { liste: [{ ...mia, datum: '2027-03-05' }] } }, ['eventname-leer']],
    // The list of failures names it again
    [
      {
        pruefung: { punkte: [befund], inOrdnung: false },
        stoerungen: { zahl: 1, stoerungen: [{ art: 'pruefung', seit: 0, text: 'x', tun: '' }] },
      },
      ['pruefung-Speicherplatz'],
    ],
    [{ support }, ['support-platz-kritisch']],
    [{ support, pruefung: { punkte: [wiederPlatz], inOrdnung: true } }, []],
    // Nobody told anything of the camera, as to a phone without the key
    [{ s: { ...s, kamera: { quelle: 'dslr' } as never } }, []],
    // Errors first, whatever the order of the rules
    [
      {
        s: { ...s, kiosk: undefined, kamera: { quelle: 'dslr' } as never },
        kamera: { erreichbar: false } as never,
        papier: { rollen: [] },
      },
      ['kamera-dslr', 'papier-keine', 'kiosk-allgemein'],
    ],
  ];
  for (const [quellen, soll] of faelle) assert.deepEqual(ids(quellen), soll);
});

test('requests say how long they have been waiting', () => {
  // Puts the arrival of a single request this many hours before JETZT, at 3,600,000 ms an hour,
  // and returns the first hint.
  const vor = (stunden: number) =>
    urteil({
      buchungen: [
        buchung('2027-05-01', {
          status: 'angefragt',
          createdAt: new Date(JETZT.getTime() - stunden * 3_600_000).toISOString(),
        }),
      ],
    }).hinweise[0];
  assert.match(vor(0.3)?.text ?? '', /^Eingegangen gerade eben\./);
  assert.match(vor(20)?.text ?? '', /^Eingegangen vor 20 h\./);
  // Days are rounded, not cut off: 30 hours are 1.25 days and read as one, 40 hours are 1.67 and
  // read as two.
  assert.match(vor(30)?.text ?? '', /^Die älteste seit 1 Tag\./);
  assert.match(vor(40)?.text ?? '', /^Die älteste seit 2 Tagen\./);
  // Somewhere between 20 and 30 hours a waiting request turns from a tip into a warning.
  assert.deepEqual([vor(20)?.art, vor(30)?.art], ['tipp', 'warn']);
});

test('the title says what comes next', () => {
  const heute = buchung('2027-03-05', { name: 'Mia', startTime: '18:00', endTime: '23:00' });
  // Out of order on purpose of the check: one party is past, one has no date, and the nearest, on
  // the 6th, comes after a later one.
  const geplant = [
    { name: 'Alt', datum: '2027-03-01' },
    { name: 'Ball', datum: '2027-04-01' },
    { name: 'Taufe', datum: '2027-03-06' },
    { name: 'Irgendwann', datum: '' },
  ];
  const ort = { location: 'Alte Mühle', packageName: 'Gold' };
  // A start of 00:00 counts as no time given, so the second row shows no hours. In the third, the
  // past booking is not counted and April's is the one still to follow. The 20th is 15 days off
  // and still 'ruhe'.
  const faelle: [Partial<Quellen>, phase: string, titel: string, text: string][] = [
    [
      { buchungen: [{ ...heute, ...ort }] },
      'event',
      'Heute: Feier von Mia',
      '18:00–23:00 Uhr · Alte Mühle',
    ],
    [
      { buchungen: [{ ...heute, startTime: '00:00', packageName: 'Gold' }] },
      'event',
      'Heute: Feier von Mia',
      'Gold',
    ],
    [
      { buchungen: [buchung('2027-04-10'), buchung('2027-03-06', ort), buchung('2027-03-01')] },
      'vorbereitung',
      'Nächste Feier: Sa 06.03.',
      'Sommerfest · Alte Mühle · Gold · danach 1 weitere',
    ],
    [{ buchungen: [buchung('2027-03-20')] }, 'ruhe', 'Nächste Feier: Sa 20.03.', 'Sommerfest'],
    [{ buchungen: null }, 'ruhe', 'Sommerfest', 'Buchungen sind auf dieser Box nicht abrufbar.'],
    [{ buchungen: null, feiern: { liste: geplant } }, 'ruhe', 'Nächste Feier: Sa 06.03.', 'Taufe'],
    [
      { gilt: { eventName: 'Gala' }, feiern: { liste: geplant } },
      'ruhe',
      'Gala',
      'Läuft gerade auf dieser Box.',
    ],
  ];
  for (const [quellen, phase, titel, text] of faelle) {
    const e = urteil(quellen);
    assert.deepEqual([e.phase, lageWorte(e)], [phase, { titel, text }]);
  }
  // Only the kind is filled in; the cast to never lets such bare objects pass as hints.
  const [fehler, tipp] = [{ art: 'fehler' }, { art: 'tipp' }] as never[];
  // With an error present the tip is left out of the count: two hints, but one urgent.
  assert.deepEqual(dringlichkeit([fehler!, tipp!]), ['fehler', '1 dringend']);
  assert.deepEqual(dringlichkeit([tipp!]), ['gut', '1 Tipp']);
});

test('past midnight, the party that goes on is still the one of today', () => {
  const buchungen = [buchung('2027-03-05'), buchung('2027-03-12')];
  // Same bookings, but a clock on the 6th, so just the hour decides which day's party counts.
  const um = (uhr: string) => auswerten(box({ buchungen }), new Date(`2027-03-06T${uhr}`));
  const nachts = um('00:30');
  assert.deepEqual(
    [nachts.phase, lageWorte(nachts).titel, nachts.hinweise],
    ['event', 'Heute: Feier von Sommerfest', []],
  );
  assert.equal(lageWorte(um('09:00')).titel, 'Nächste Feier: Fr 12.03.');
});

test('the review tells the last photo day before today, and compares it', () => {
  const tag = (day: string, photo: number, print = 0) => ({ day, photo, print });
  // Month 1 is February, and hour 24 rolls over to 00:30 on the 21st. Two of the three pictures
  // are thus from after midnight, yet belong to the party of the 20th.
  const fotos = [21, 24, 24].map((stunde, i) => ({
    name: `${i}`,
    url: '',
    type: 'image' as const,
    time: new Date(2027, 1, 20, stunde, 30).getTime(),
  }));
  // Otto merely asked for the day, so the review has to name Mia. The 5th is today and must be
  // passed over despite its 9 shots.
  const r = urteil({
    fotos,
    buchungen: [
      buchung('2027-02-20', { name: 'Otto', status: 'angefragt' }),
      buchung('2027-02-20', { name: 'Mia' }),
    ],
    stats: {
      totals: {},
      last30: [tag('2027-02-13', 48), tag('2027-02-20', 120, 40), tag('2027-03-05', 9)],
    },
  }).rueckblick;
  // From 48 to 120 shots is a rise of 72, or 150 percent, which the text words as 2.5 times as
  // many. The peak 0 is the hour after midnight, not a missing value.
  assert.deepEqual([r?.tag, r?.vergleich, r?.spitze], ['2027-02-20', 150, 0]);
  assert.equal(
    rueckblickWorte(r!),
    '2,5-mal so viele Aufnahmen wie am Fototag davor. Am meisten los war um 0 Uhr — gut zu wissen für die Personalplanung. Jede 3. Aufnahme wurde gedruckt. Der Galerie-Link für Mia fehlt noch.',
  );
  // A peak of -1 means there is none, and its sentence drops out. The 40 prints carried over for
  // now 50 shots make 1.25 shots per print, rounded to every shot.
  const spaerlich = { ...r!, aufnahmen: 50, vergleich: -20, feiernVorher: 3, spitze: -1 };
  assert.equal(
    rueckblickWorte({ ...spaerlich, buchung: undefined }),
    '20 % weniger Aufnahmen als im Schnitt deiner 3 Fototage davor. Jede Aufnahme wurde gedruckt.',
  );
});
