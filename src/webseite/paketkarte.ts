/*
 * Turns a package and the list of articles into the card that the public website shows. The price
 * is calculated once, and the price text, both cent amounts and the parts all come from that one
 * result.
 */
import type { Artikel } from '../vermietung/gemeinsam/artikel.ts';
import type { Paket } from '../vermietung/gemeinsam/paket.ts';
import { paketRechnen, preistext } from '../vermietung/gemeinsam/paketpreis.ts';
import type { Paketkarte } from './gemeinsam/buendel.ts';

export function webseitePaketOeffentlich(paket: Paket, artikel: readonly Artikel[]): Paketkarte {
  const {
    beliebt = false,
    bilder = [],
    features,
    hours,
    id,
    name,
    optionen = [],
    titelbild = '',
  } = paket;
  const preis = paketRechnen(paket, artikel);
  // The fields are picked one by one, and each choice loses its `artikel` and `menge`, so neither
  // of them reaches the card.
  return {
    id,
    name,
    price: preistext(paket, preis),
    hours,
    features,
    beliebt,
    preisCent: preis.preisCent,
    einzelCent: preis.einzelCent,
    bausteine: preis.bausteine.map(({ artikel: a, menge }) => ({
      artikelId: a.id,
      name: a.name,
      menge,
      einheit: a.einheit,
    })),
    optionen: optionen.map(({ wahl, ...option }) => ({
      ...option,
      wahl: wahl.map(({ artikel: _, menge: __, ...oeffentlich }) => oeffentlich),
    })),
    bilder,
    titelbild,
  };
}
