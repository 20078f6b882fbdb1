/*
 * Holds the website's price code against known results. The longest test builds articles, packages
 * and discount links in a test box, then has the local estimate and the box's calculator price the
 * same wishes and compares their lines. The others feed fixed rules and prices into the delivery
 * functions and the text helpers, with amounts in cents. They need no box and share nothing but
 * the small helper that builds delivery rules.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../../test/box.ts';
import type { Rabatt } from '../../vermietung/gemeinsam/buchung.ts';
import type { Webseitenbuendel } from './buendel.ts';
import { aufpreisText, optionenStart, type Preis, rabattText } from './preis.ts';
import { lokalRechnen } from './schaetzung.ts';
import {
  type Uebergabewahl,
  uebergabeEinreihen,
  uebergabeFehler,
  uebergabePosten,
  uebergabeRegeln,
} from './uebergabe.ts';

test('the estimate on the page follows the calculator line by line', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false } });
  const anlegen = async (pfad: string, werte: object) =>
    (await b.fragen('POST', pfad, werte)).antwort;
  const { artikel: deko } = await anlegen('/api/artikel', { name: 'Deko', preisCent: 4950 });
  await anlegen('/api/artikel', { name: 'Abzüge', einheit: 'abzug', preisCent: 25, schritt: 50 });
  await anlegen('/api/artikel', { name: 'Torte', preisCent: 0 });
  // The extremes are meant to hurt: 9,000 € off is more than the fixed package costs at 1,290.50
  // €, so both sides must also agree on what happens to a sum pushed below zero.
  const optionen = [
    {
      titel: 'Laufzeit',
      pflicht: true,
      wahl: [
        { titel: 'Kurz', prozent: -15 },
        { titel: 'Lang', prozent: 12, preisCent: 995 },
      ],
    },
    {
      titel: 'Extras',
      mehrfach: true,
      wahl: [
        { titel: 'Ton', preisCent: 1500 },
        { titel: 'Ohne alles', preisCent: -900_000 },
      ],
    },
  ];
  const bausteine = [{ artikelId: deko.id, menge: 2 }];
  await anlegen('/api/packages', { name: 'Fest', price: 'ab 1.290,50 €', optionen, bausteine });
  await anlegen('/api/packages', {
    name: 'Summe',
    preisArt: 'summe',
    rabatt: 7,
    optionen,
    bausteine,
  });
  await anlegen('/api/packages', { name: 'Offen', price: 'auf Anfrage', optionen });
  const codes: [Rabatt, string][] = [];
  // `wert` is a percentage for `prozent` but cents for `betrag`, so 50,000 takes off 500 €. Each
  // discount is kept beside its code because the estimate is given the discount itself, the server
  // just the code.
  for (const rabatt of [
    { art: 'prozent', wert: 15, code: 'FUENFZEHN' },
    { art: 'betrag', wert: 50_000, code: 'VIEL' },
  ] as const) {
    codes.push([rabatt, (await anlegen('/api/links', { rabatt })).link.code]);
  }
  const { artikel, pakete }: Webseitenbuendel = (await b.fragen('GET', '/api/webseite')).antwort;

  // Cuts both answers down to what they must share. The estimate's `geschaetzt` mark, for one,
  // would make a strict comparison fail.
  const zeilen = ({ offen, posten, summeCent }: Preis) => ({
    offen,
    summeCent,
    posten: posten.map((p) => [p.art, p.name, p.menge, p.einheit, p.einzelCent, p.summeCent]),
  });
  let verglichen = 0;
  // The run with `undefined` prices articles without a package.
  for (const paket of [undefined, ...pakete]) {
    const [ersteWahl, zweiteWahl] = (paket?.optionen ?? []).map(({ wahl }) =>
      wahl.map(({ id }) => id),
    );
    const [erste = '', zweite = ''] = (paket?.optionen ?? []).map(({ id }) => id);
    // Three wishes: none at all, so that the required option has to fill itself; the second choice
    // of the first option with every choice of the second; and an id that does not exist.
    const wuensche = paket?.optionen.length
      ? [{}, { [erste]: ersteWahl!.slice(1), [zweite]: zweiteWahl! }, { [zweite]: ['weg'] }]
      : [{}];
    for (const wahl of wuensche) {
      for (const [rabatt, link] of [[null, ''] as const, ...codes]) {
        // Once without extras, once with every article. 100 prints are two steps of 50.
        for (const extras of [
          [],
          artikel.map((a) => ({ a, menge: a.einheit === 'abzug' ? 100 : 1 })),
        ]) {
          const vomServer = await b.fragen('POST', '/api/vermietung/rechnen', {
            packageId: paket?.id,
            optionen: wahl,
            link,
            artikel: extras.map(({ a, menge }) => ({ id: a.id, menge })),
          });
          assert.deepEqual(
            zeilen(lokalRechnen(paket, wahl, rabatt, extras)),
            zeilen(vomServer.antwort),
            `${paket?.name} ${JSON.stringify(wahl)} ${link}`,
          );
          verglichen++;
        }
      }
    }
  }
  // Guards against loops that run empty. The run without a package gives 1 × 3 × 2 = 6 comparisons
  // and each package with options 3 × 3 × 2 = 18, so the three made above come to 60 and at least
  // one more package has to be in the answer.
  assert.ok(verglichen > 60);
});

const regeln = (uebergabe: object) => uebergabeRegeln({ ablauf: { uebergabe } })!;

test('delivery and pickup cost what the operator says', () => {
  const fern = regeln({ lieferung: { art: 'km', kmCent: 80, freiKm: 10, maxKm: 100 } });
  // 30 km less 10 free ones leave 20, at 80 cents each 1,600. The name still tells the whole
  // distance.
  const [anfahrt] = uebergabePosten(fern, { art: 'lieferung', km: 30 }, '').posten;
  assert.deepEqual(
    [anfahrt?.name, anfahrt?.menge, anfahrt?.summeCent],
    ['Anfahrt 30 km (10 km frei)', 20, 1600],
  );
  // Without a distance there is no price to tell, so the result counts as open.
  assert.equal(uebergabePosten(fern, { art: 'lieferung' }, '').offen, true);

  const holen = regeln({ abholung: { extraTagCent: 3000, nachlassCent: 5000 } });
  const tage = (abholTag: string, rueckgabeTag: string): Uebergabewahl => ({
    art: 'abholung',
    abholTag,
    rueckgabeTag,
  });
  // From the 10th to the 13th around an event on the 11th, two further days are charged: 2 × 3,000
  // cents. The rebate for pickup is a line of its own.
  const { posten } = uebergabePosten(holen, tage('2026-06-10', '2026-06-13'), '2026-06-11');
  assert.deepEqual(
    posten.map(({ name, summeCent }) => [name, summeCent]),
    [
      ['Selbst abgeholt', -5000],
      ['Weitere Miettage', 6000],
    ],
  );

  // Each limit is tried on both sides: 100 and 101 km, 14 and 15 days. Pickup on the event day
  // itself passes, a day later it fails. `fern` sets nothing for pickup, so those cases run on the
  // defaults.
  const faelle: [Uebergabewahl, string][] = [
    [{ art: 'lieferung', km: 100 }, ''],
    [{ art: 'lieferung', km: 101 }, 'So weit liefern wir leider nicht (höchstens 100 km)'],
    [tage('2026-06-10', '2026-06-24'), ''],
    [tage('2026-06-10', '2026-06-25'), 'Höchstens 14 Tage am Stück'],
    [tage('2026-06-11', '2026-06-12'), 'Abholung muss vor und Rückgabe nach dem Event-Tag liegen'],
  ];
  for (const [wahl, fehler] of faelle) {
    assert.equal(uebergabeFehler(fern, wahl, '2026-06-10'), fehler);
  }
  const nurHolen = regeln({ lieferung: { an: false } });
  assert.match(uebergabeFehler(nurHolen, { art: 'lieferung' }, ''), /^Liefern ist/);
  // With both ways switched off, delivery comes back on, so customers are never left without a way
  // to get the box.
  assert.equal(regeln({ lieferung: { an: false }, abholung: { an: false } }).lieferung.an, true);
});

test('a discount counts for the delivery too, which the calculator does not know', () => {
  const zeile = (art: 'paket' | 'rabatt', name: string, cent: number) =>
    ({ art, name, menge: 1, einzelCent: cent, summeCent: cent }) as const;
  const preis: Preis = {
    posten: [zeile('paket', 'Paket A', 50_000), zeile('rabatt', 'Rabatt X (10 %)', -5000)],
    summeCent: 45_000,
    offen: false,
    knapp: [],
  };
  const pauschal = regeln({ lieferung: { art: 'pauschal', preisCent: 5000 } });
  // Delivery goes in before the discount, which is then worked out anew: 10 % of 55,000 is 5,500,
  // leaving 49,500. Merely adding 5,000 to the old sum would give 50,000.
  const neu = uebergabeEinreihen(preis, {
    regeln: pauschal,
    wahl: { art: 'lieferung' },
    datum: '',
  });
  assert.deepEqual(
    neu.posten.map(({ summeCent }) => summeCent),
    [50_000, 5000, -5500],
  );
  assert.equal(neu.summeCent, 49_500);
});

test('surcharges and first choices read as the calculator means them', () => {
  assert.deepEqual(
    [
      aufpreisText({ prozent: 0, preisCent: 5000 }),
      aufpreisText({ prozent: 0, preisCent: -550 }),
      aufpreisText({ prozent: -10, preisCent: 500 }),
      aufpreisText({ prozent: 0, preisCent: 0 }),
      rabattText({ art: 'betrag', wert: 5000 }),
    ],
    ['+ 50 €', '− 5,50 €', '− 10 % + 5 €', 'inklusive', '50 € Rabatt'],
  );
  const wahl = ['a', 'b'].map((id) => ({
    id,
    titel: id,
    text: '',
    preisCent: 0,
    prozent: 0,
    bild: '',
  }));
  const option = { id: 'o', titel: '', text: '', pflicht: true, mehrfach: false, wahl };
  assert.deepEqual(optionenStart({ optionen: [option] }, { o: ['weg'] }), { o: ['a'] });
  // For an option with a single choice the option's own order decides, not that of the wish: `b`
  // was asked for first, yet `a` stands first in the option.
  assert.deepEqual(optionenStart({ optionen: [option] }, { o: ['b', 'a'] }), { o: ['a'] });
});
