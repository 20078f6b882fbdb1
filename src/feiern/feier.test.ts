/*
 * Checks the rules behind the dialog in which a party is set up, without a box or a server. The
 * central path is that entwurfVon turns a stored party into a draft, a test changes some of its
 * fields, and bauen makes settings from the draft or startVon decides how the party starts. The
 * current day is handed to the functions that need one as text, so those results do not hang on
 * the real date. The other cases cover the guessed occasion, the order of lists and the wording of
 * days.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import * as anlaesse from '../anlaesse/gemeinsam/anlaesse.ts';
import { datumText, vonHeuteAus } from '../gemeinsam/tage.ts';
import {
  type Anlasstafel,
  bauen,
  type Entwurf,
  entwurfVon,
  erraten,
  geordnet,
  obere,
  optikWerte,
  type Projekt,
  startVon,
} from './gemeinsam/feier.ts';

const tafel: Anlasstafel = {
  ...anlaesse,
  liste: anlaesse.ANLAESSE,
  gruppen: anlaesse.GRUPPEN,
  namen: anlaesse.NAMEN,
};

// The more telling word has to win: a gala for a "Firmenjubiläum" is an anniversary and no company
// party. An empty string means that nothing was recognised.
test('the name of a party tells its occasion', () => {
  const faelle = {
    'Gala zum Firmenjubiläum': 'jubilaeum',
    'Silberhochzeit Müller': 'hochzeit',
    'Kindergeburtstag Mia': 'geburtstag',
    'JGA Lisa': 'jga',
    Familientreffen: '',
  };
  for (const [name, anlass] of Object.entries(faelle)) {
    assert.equal(erraten(name), anlass, name);
    // A guess is of use only when the table of occasions knows it, so each one is looked up there
    // as well.
    assert.ok(!anlass || tafel.finde(anlass), `${anlass} is no occasion`);
  }
});

test('an occasion is applied when it is new, and leaves only when the operator removed it', () => {
  const projekt: Projekt = {
    id: 'p1',
    name: 'Hochzeit',
    anlass: 'hochzeit',
    einstellungen: {
      anlass: 'hochzeit',
      countdown: 9,
      druckGrenzen: { proRunde: 2, proEvent: 80, beiGrenze: 'verstecken' },
    },
  };
  const z = entwurfVon(projekt);
  const patch = (teil: Partial<Entwurf>, mit: Anlasstafel | null = tafel) =>
    bauen({ ...z, ...teil }, mit, projekt.einstellungen ?? {});

  // Only the date differs, so neither `anlass` nor `countdown` is in the patch, and the party
  // keeps its own 9 seconds and its print limits.
  const neuesDatum = patch({ datum: '2027-05-08' });
  assert.deepEqual(Object.keys(neuesDatum).sort(), ['druckGrenzen', 'lookFeier', 'modes', 'optik']);
  assert.deepEqual(neuesDatum.druckGrenzen, projekt.einstellungen?.druckGrenzen);
  // Another occasion brings its own values along: the countdown of 9 gives way to 3.
  const andererAnlass = patch({ anlass: 'messe' });
  assert.deepEqual(
    [andererAnlass.anlass, andererAnlass.countdown, andererAnlass.optik],
    ['messe', 3, 'studio'],
  );

  // Without a table the key has to be missing altogether. An empty string, as in the next case,
  // would remove the occasion.
  assert.equal('anlass' in patch({}, null), false, 'the table did not load');
  assert.equal(patch({ anlass: '' }).anlass, '');

  const mitOptik = entwurfVon({ id: 'p2', name: 'Treffen', einstellungen: { optik: 'samt' } });
  assert.equal(bauen(mitOptik, tafel, {}).optik, 'samt');
  // `null` takes back a look that was set, whereas a draft that never had one leaves the key out,
  // as the empty drafts below show.
  assert.equal(
    bauen({ ...mitOptik, optik: '' }, tafel, {}).optik,
    null,
    'the look of the box again',
  );
  assert.equal('optik' in bauen(entwurfVon(), tafel, {}), false);
  assert.equal('anlass' in bauen(entwurfVon(), tafel, {}), false);
});

test('a dialog opens with what the party has, else with what the box does', () => {
  const geraet = {
    modes: { photo: true, strip: false, gif: true, boomerang: false, video: false },
  };
  const neu = entwurfVon(undefined, geraet);
  assert.deepEqual(
    [neu.modes.strip, neu.modes.gif, neu.filter, neu.abzuege],
    [false, true, 'gast', 0],
  );
  // Answers the filter mode and the look of a draft. "Sepia" is kept only when guests have no
  // choice; in the other two cases the look falls back to "Glam".
  const filter = (lookFeier: object) => {
    const z = entwurfVon({ id: 'p', name: 'P', einstellungen: { lookFeier } });
    return [z.filter, z.look];
  };
  assert.deepEqual(filter({ wahl: 'nachher', look: 'Sepia' }), ['gast', 'Glam']);
  assert.deepEqual(filter({ wahl: 'aus', look: 'Sepia' }), ['fest', 'Sepia']);
  assert.deepEqual(filter({ wahl: 'aus', look: 'Original' }), ['aus', 'Glam']);
  const eigene = { grund: '#0b5d3b', knopf: '#ffe08a' };
  assert.deepEqual(
    [optikWerte('eigen', eigene).von, optikWerte('samt').von],
    [eigene.grund, '#3a2940'],
  );
  const gebucht = entwurfVon({
    id: 'p',
    name: 'Familie Müller',
    buchung: { paket: 'Hochzeit groß' },
  });
  // The name says nothing about the occasion, so it comes from the booked package. It still counts
  // as guessed and not as chosen.
  assert.deepEqual([gebucht.anlass, gebucht.anlassGewaehlt], ['hochzeit', false]);
});

test('without a choice a party starts when nobody else is disturbed', () => {
  const heute = '2027-05-08';
  const start = (datum: string, ort: 'box' | 'konto') =>
    startVon({ ...entwurfVon(), datum }, ort, heute);
  // Each pair is the start at the box and in the account, for no date, yesterday, today and
  // tomorrow. Only a day to come makes both wait for it.
  assert.deepEqual(
    ['', '2027-05-07', heute, '2027-05-09'].map((datum) => [
      start(datum, 'box'),
      start(datum, 'konto'),
    ]),
    [
      ['sofort', 'bereit'],
      ['sofort', 'bereit'],
      ['sofort', 'tag'],
      ['tag', 'tag'],
    ],
  );
  // The day is long past, which would give `sofort` at the box, but a choice that was made stands.
  const gewaehlt = {
    ...entwurfVon(),
    datum: '2020-01-01',
    start: 'tag',
    startGewaehlt: true,
  } as const;
  assert.equal(startVon(gewaehlt, 'box', heute), 'tag');
});

test('a copied or postponed party starts on its new day, one that lay ready for its day goes on waiting', () => {
  const [gestern, heute, morgen, spaeter] = [
    '2027-05-07',
    '2027-05-08',
    '2027-05-09',
    '2027-05-20',
  ];
  // Each row holds the stored start, the stored day, the new day and the start that is expected.
  // `bereit` turns into `tag` only when the old day was empty or past and the new one is today or
  // later.
  const faelle = [
    ['bereit', '', spaeter, 'tag'],
    ['bereit', gestern, heute, 'tag'],
    ['sofort', heute, spaeter, 'tag'],
    ['bereit', morgen, spaeter, 'bereit'],
    ['bereit', heute, heute, 'bereit'],
    ['bereit', '', '', 'bereit'],
    ['bereit', heute, gestern, 'bereit'],
    ['tag', morgen, gestern, 'tag'],
  ] as const;
  for (const [start, bisher, datum, soll] of faelle) {
    const z = entwurfVon({ id: 'p', name: 'P', datum: bisher, start });
    const fall = `${start}, ${bisher} → ${datum}`;
    assert.equal(startVon({ ...z, datum }, 'box', heute), soll, fall);
    const gewaehlt = { ...z, datum, start: 'bereit', startGewaehlt: true } as const;
    assert.equal(startVon(gewaehlt, 'box', heute), 'bereit', fall);
  }
});

test('parties stand in the order in which the operator needs them', () => {
  const liste = [
    { id: 'alt', datum: '2027-01-01' },
    { id: 'ohne', geaendert: '2027-04-02T10:00:00Z' },
    { id: 'spaeter', datum: '2027-08-01' },
    { id: 'laeuft', datum: '2027-02-02' },
    { id: 'heute', datum: '2027-05-08' },
    { id: 'heute2', datum: '2027-05-08' },
  ];
  // The running party leads although its day is past. Then come today's in the order of the list,
  // the coming ones, those without a day and the past ones.
  assert.deepEqual(
    geordnet(liste, 'laeuft', '2027-05-08').map(({ id }) => id),
    ['laeuft', 'heute', 'heute2', 'spaeter', 'ohne', 'alt'],
  );
  // The chosen occasion is added behind the usual four, so that it stays in sight.
  assert.deepEqual(
    obere(tafel, 'messe').map(({ id }) => id),
    ['hochzeit', 'geburtstag', 'firmenfeier', 'abiball', 'messe'],
  );
});

test('days in words', () => {
  // 30 February has the right form but is no day, so it gives an empty text instead of rolling
  // over into March.
  const faelle: [string, string][] = [
    [datumText('2027-05-08'), 'Sa., 08.05.2027'],
    [datumText('2027-02-30'), ''],
    [datumText('morgen'), ''],
    [datumText(''), ''],
    ...(
      [
        ['2027-03-28', 'heute'],
        ['2027-03-29', 'morgen'],
        ['2027-03-27', 'gestern'],
        ['2027-04-07', 'in 10 Tagen'],
        ['2027-03-18', 'vor 10 Tagen'],
        ['', ''],
      ] as const
    ).map(([tag, worte]): [string, string] => [vonHeuteAus(tag, '2027-03-28'), worte]),
  ];
  // 28 March 2027 is the day on which European clocks go forward. It has 23 hours there, so
  // counting whole days of 24 hours would take tomorrow for today.
  for (const [ist, soll] of faelle) assert.equal(ist, soll);
});
