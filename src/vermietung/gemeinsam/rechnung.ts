import type { Artikel } from './artikel.ts';
import type { Posten, Rabatt } from './buchung.ts';
import type { Baustein, Option, Wahl } from './paket.ts';
import { abzugVon, anteil, gewaehlte, nieUnterNull, rabattName, summe } from './preis.ts';

/**
 * What a choice costs, line by line. The box's calculator goes this way, and the pages' estimates with
 * it: so customers book at the price that they have read.
 */

type Preiswahl = Pick<Wahl, 'id' | 'preisCent' | 'prozent' | 'titel'>;

interface Preispaket<W extends Preiswahl> {
  name: string;
  /** 0 means on request. */
  preisCent: number;
  optionen?: readonly (Omit<Option, 'text' | 'wahl'> & { wahl: readonly W[] })[];
}

type Inhalt = Baustein & Pick<Artikel, 'einheit' | 'name'>;

const zeile = (art: Posten['art'], name: string, cent: number): Posten => ({
  art,
  name,
  menge: 1,
  einzelCent: cent,
  summeCent: cent,
});

/**
 * A package, what it includes, and the choices that count of its options; their percentages refer to
 * its price. `dazu` adds to the line of a choice what only the box knows of it.
 */
export function paketposten<W extends Preiswahl>(
  { name, optionen = [], preisCent }: Preispaket<W>,
  drin: readonly Inhalt[],
  wunsch: Readonly<Record<string, unknown>>,
  dazu: (posten: Posten, wahl: W, option: string) => Posten = (posten) => posten,
): Posten[] {
  return [
    zeile('paket', `Paket ${name}`, preisCent),
    ...drin.map(({ artikelId, einheit, menge, name: was }) => ({
      ...zeile('drin', was, 0),
      artikelId,
      menge,
      einheit,
    })),
    ...optionen.flatMap((option) =>
      gewaehlte(option, wunsch).map((wahl) => {
        // What a choice adds to a price, or takes off it, nobody knows before the price.
        const offen = preisCent === 0 && (wahl.prozent !== 0 || wahl.preisCent < 0);
        const cent = wahl.preisCent + anteil(preisCent, wahl.prozent);
        const posten = {
          ...zeile('option', `${option.titel}: ${wahl.titel}`, offen ? Math.max(0, cent) : cent),
          ...(offen && { offen }),
        };
        return dazu({ ...posten, optionId: option.id, wahlId: wahl.id }, wahl, option.titel);
      }),
    ),
  ];
}

/** Something that a customer adds; the flat extras of the rental settings have no id. */
export const zusatzposten = (
  {
    einheit,
    id,
    name,
    preisCent,
  }: Pick<Artikel, 'einheit' | 'name' | 'preisCent'> & {
    id?: string;
  },
  menge: number,
): Posten => ({
  ...zeile('extra', name, preisCent),
  ...(id && { artikelId: id }),
  menge,
  einheit,
  summeCent: preisCent * menge,
});

/** All lines with the discount, and what they add up to. */
export function abrechnen<P extends Pick<Posten, 'einzelCent' | 'summeCent'> & { art: string }>(
  zeilen: readonly P[],
  rabatt?: Rabatt | null,
) {
  const posten: (P | Posten)[] = nieUnterNull(zeilen);
  const abzugCent = rabatt ? abzugVon(rabatt, summe(posten)) : 0;
  if (rabatt && abzugCent > 0) posten.push(zeile('rabatt', rabattName(rabatt), -abzugCent));
  return {
    posten,
    summeCent: summe(posten),
    /** Some part has no price yet; it never counts as 0 €. */
    offen: zeilen.some(
      ({ art, einzelCent }) => einzelCent === 0 && (art === 'paket' || art === 'extra'),
    ),
    abzugCent,
  };
}
