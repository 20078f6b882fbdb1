import type { Rabatt } from '../../vermietung/gemeinsam/buchung.ts';
import { preisAusText } from '../../vermietung/gemeinsam/geld.ts';
import {
  abzugVon,
  anteil,
  gewaehlte,
  nieUnterNull,
  rabattName,
  summe,
} from '../../vermietung/gemeinsam/preis.ts';
import type { Paketkarte } from './buendel.ts';
import type { Artikelkarte, Preis, Preiszeile } from './preis.ts';
import { type Uebergabe, uebergabePosten } from './uebergabe.ts';

function paketposten(paket: Paketkarte, wahl: Readonly<Record<string, unknown>>) {
  const basis = paket.preisCent || preisAusText(paket.price);
  let offen = basis === 0;
  const posten: Preiszeile[] = [
    { art: 'paket', name: `Paket ${paket.name}`, menge: 1, einzelCent: basis, summeCent: basis },
    ...paket.bausteine.map((b) => ({ art: 'drin' as const, ...b, einzelCent: 0, summeCent: 0 })),
  ];
  for (const option of paket.optionen) {
    for (const { id, preisCent, prozent, titel } of gewaehlte(option, wahl)) {
      const cent = preisCent + anteil(basis, prozent);
      if (prozent && !basis) offen = true;
      posten.push({
        art: 'option',
        optionId: option.id,
        wahlId: id,
        name: `${option.titel}: ${titel}`,
        menge: 1,
        einzelCent: cent,
        summeCent: cent,
      });
    }
  }
  return { posten, offen };
}

/**
 * An estimate for where no calculator answers, line by line in the calculator's order. It knows no
 * stock, and takes the discount that it is given.
 */
export function lokalRechnen(
  paket: Paketkarte | null | undefined,
  wahl: Readonly<Record<string, unknown>> = {},
  rabatt?: Rabatt | null,
  extras: readonly { a: Artikelkarte; menge: number }[] = [],
  uebergabe?: Uebergabe | null,
): Preis & { geschaetzt: true } {
  const drin = paket ? paketposten(paket, wahl) : { posten: [], offen: false };
  const dazu = uebergabe
    ? uebergabePosten(uebergabe.regeln, uebergabe.wahl, uebergabe.datum)
    : { posten: [], offen: false };
  const posten = nieUnterNull<Preiszeile>([
    ...drin.posten,
    ...extras.map(({ a: { einheit, id: artikelId, name, preisCent }, menge }) => ({
      art: 'extra' as const,
      artikelId,
      name,
      menge,
      einheit,
      einzelCent: preisCent,
      summeCent: preisCent * menge,
    })),
    ...dazu.posten,
  ]);
  const abzug = rabatt ? abzugVon(rabatt, summe(posten)) : 0;
  if (rabatt && abzug > 0) {
    const cent = -abzug;
    posten.push({
      art: 'rabatt',
      name: rabattName(rabatt),
      menge: 1,
      einzelCent: cent,
      summeCent: cent,
    });
  }
  return {
    posten,
    summeCent: summe(posten),
    offen: drin.offen || dazu.offen || extras.some(({ a }) => !a.preisCent),
    knapp: [],
    geschaetzt: true,
  };
}
