/*
 * Checks that `lokalRechnen`, which estimates prices without asking the box, agrees with what the
 * box answers at `/api/vermietung/rechnen`. Articles, packages and discounted links are first
 * created through the API, then read back as the website gets them. Every combination of package,
 * options, quantities and discount goes through both calculations, and their lines, total and open
 * state must match. Uneven amounts make differences in rounding show.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import type { RechnenAntwort } from '../vermietung/gemeinsam/buchung.ts';
import type { Link } from '../vermietung/gemeinsam/link.ts';
import type { Webseitenbuendel } from './gemeinsam/buendel.ts';
import { lokalRechnen, type Preis } from './gemeinsam/preis.ts';

// biome-ignore format: reads as a table
const ARTIKEL = [
  { name: 'Blumenwand', einheit: 'stueck',   preisCent: 8995, bestand: 3 },
  { name: 'Abzüge',     einheit: 'abzug',    preisCent: 35 },
  { name: 'Anfahrt',    einheit: 'km',       preisCent: 73 },
  { name: 'Gästebuch',  einheit: 'pauschal', preisCent: 3333 },
  { name: 'Torte',      einheit: 'pauschal', preisCent: 0 },
];
/**
 * `opt_dauer` is required and takes one choice, `opt_extra` takes several. Negative values lower
 * the price, and 15 percent of the 29950 cents of "Krumm" would be 4492.5, so both sides must
 * round alike.
 */
const OPTIONEN = [
  {
    id: 'opt_dauer',
    titel: 'Dauer',
    pflicht: true,
    wahl: [
      { id: 'w_vier', titel: '4 Stunden' },
      { id: 'w_sechs', titel: '6 Stunden', prozent: 15, preisCent: 1001 },
    ],
  },
  {
    id: 'opt_extra',
    titel: 'Dazu',
    mehrfach: true,
    wahl: [
      { id: 'w_deko', titel: 'Deko', preisCent: 4990 },
      { id: 'w_selbst', titel: 'Selbst abholen', prozent: -90 },
      { id: 'w_kurz', titel: 'Nur kurz', preisCent: -20_000 },
    ],
  },
];

/**
 * Besides no choice at all, these hold two values for a group without `mehrfach`, an order that
 * differs from `OPTIONEN`, and an id that no option has.
 */
const OPTIONSWAHL: Record<string, string[]>[] = [
  {},
  { opt_dauer: ['w_sechs', 'w_vier'], opt_extra: ['w_deko'] },
  { opt_dauer: ['w_sechs'], opt_extra: ['w_kurz', 'w_selbst', 'gibtesnicht'] },
];
/**
 * Each position belongs to the article at the same place in `ARTIKEL`: the second row asks for 2
 * Blumenwand, 150 Abzüge, 37 km and 1 Gästebuch, the third only for the Torte, which costs
 * nothing.
 */
const MENGEN = [[], [2, 150, 37, 1], [0, 0, 0, 0, 1]];
const RABATTE = [
  null,
  { art: 'prozent', wert: 33, code: 'MESSE' },
  { art: 'betrag', wert: 50_000 },
];

const wesentlich = ({ offen, posten, summeCent }: Preis | RechnenAntwort) => ({
  posten: posten.map(({ art, menge, name, summeCent: cent }) => [art, menge, name, cent]),
  summeCent,
  offen,
});

test('what the website estimates is what the box charges, line by line', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false } });
  const anlegen = async (weg: string, was: object) =>
    (await b.fragen('POST', `/api/${weg}`, was)).antwort;
  // Created one after the other, so that `ids[n]` belongs to `ARTIKEL[n]`; the parts and
  // quantities below rely on it.
  const ids: string[] = [];
  for (const a of ARTIKEL) ids.push((await anlegen('artikel', a)).artikel.id);
  const bausteine = [
    { artikelId: ids[3], menge: 3 },
    { artikelId: ids[0], menge: 1 },
  ];
  await anlegen('packages', { name: 'Krumm', price: 'ab 299,50 € / 4 Std.', optionen: OPTIONEN });
  await anlegen('packages', { name: 'Frage', price: 'auf Anfrage', optionen: OPTIONEN });
  await anlegen('packages', { name: 'Summe', preisArt: 'summe', rabatt: 7, bausteine });
  const links: Link[] = [];
  for (const rabatt of RABATTE) links.push((await anlegen('links', { name: 'L', rabatt })).link);

  const { artikel, pakete }: Webseitenbuendel = (await b.fragen('GET', '/api/webseite')).antwort;
  const karten = ids.map((id) => artikel.find((a) => a.id === id)!);
  // `undefined` is the request without a package, which the box gets as an empty `packageId`.
  for (const paket of [undefined, ...pakete]) {
    for (const optionen of OPTIONSWAHL) {
      for (const mengen of MENGEN) {
        for (const { code, rabatt } of links) {
          const extras = mengen.flatMap((menge, n) => (menge ? { a: karten[n]!, menge } : []));
          const wunsch = {
            packageId: paket?.id ?? '',
            optionen,
            artikel: extras.map(({ a, menge }) => ({ id: a.id, menge })),
            link: code,
          };
          const { antwort } = await b.fragen('POST', '/api/vermietung/rechnen', wunsch);
          // The third argument names the combination when a comparison fails, since the loops run
          // all of them inside one test.
          assert.deepEqual(
            wesentlich(lokalRechnen(paket, optionen, rabatt, extras)),
            wesentlich(antwort),
            JSON.stringify({ paket: paket?.name, ...wunsch, rabatt }),
          );
        }
      }
    }
  }
});
