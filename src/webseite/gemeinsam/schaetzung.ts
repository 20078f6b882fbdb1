/*
 * Prices a wish by the calculator's own functions: the lines of package, extras and delivery are
 * gathered first, then settled together with the discount.
 */
import type { Rabatt } from '../../vermietung/gemeinsam/buchung.ts';
import { abrechnen, paketposten, zusatzposten } from '../../vermietung/gemeinsam/rechnung.ts';
import type { Paketkarte } from './buendel.ts';
import type { Artikelkarte, Preis, Preiszeile } from './preis.ts';
import { type Uebergabe, uebergabePosten } from './uebergabe.ts';

/**
 * An estimate for where no calculator answers. It knows no stock, and takes the discount that it is
 * given.
 */
export function lokalRechnen(
  paket: Paketkarte | null | undefined,
  wahl: Readonly<Record<string, unknown>> = {},
  rabatt?: Rabatt | null,
  extras: readonly { a: Artikelkarte; menge: number }[] = [],
  uebergabe?: Uebergabe | null,
): Preis & { geschaetzt: true } {
  // Without delivery data this part adds no lines and leaves nothing open.
  const dazu = uebergabe
    ? uebergabePosten(uebergabe.regeln, uebergabe.wahl, uebergabe.datum)
    : { posten: [], offen: false };
  // Delivery lines go in before settling, so the discount sees them too.
  const { offen, posten, summeCent } = abrechnen<Preiszeile>(
    [
      ...(paket ? paketposten(paket, paket.bausteine, wahl) : []),
      ...extras.map(({ a, menge }) => zusatzposten(a, menge)),
      ...dazu.posten,
    ],
    rabatt,
  );
  // A delivery without a price keeps the whole estimate open.
  return { posten, summeCent, offen: offen || dazu.offen, knapp: [], geschaetzt: true };
}
