import { mengeText } from '../../gemeinsam/artikel.ts';
import type { Posten, RechnenAntwort, Wunsch } from '../../gemeinsam/buchung.ts';
import { euroText, GELDFORM, preisAusText } from '../../gemeinsam/geld.ts';
import type { PaketAntwort } from '../../gemeinsam/paket.ts';
import { gewaehlteArtikel, gewaehlteExtras, type Wahl } from './wahl.ts';

export const euro = (cent: number): string => euroText(cent, GELDFORM.buchungsseite);
export const AUF_ANFRAGE = 'auf Anfrage';

/** The last total that the box reckoned, and the choice that it belongs to. */
export interface Serverzahl extends Pick<RechnenAntwort, 'summeCent' | 'offen'> {
  schluessel: string;
  /** Something in the package is short on that day. */
  knapp?: boolean;
  /** Lines that only the box knows: what the package's own options cost. */
  optionen: readonly Posten[];
}

export interface Rechnung {
  zeilen: readonly (readonly [was: string, betrag: string])[];
  summeCent: number;
  /** Some part of it is on request. */
  offen: boolean;
  /** Something in the package is short on that day. */
  knapp?: boolean;
}

const paketCent = ({ preisCent, price }: PaketAntwort): number =>
  preisCent && preisCent > 0 ? preisCent : preisAusText(price);

const paketPreis = (paket: PaketAntwort) => {
  const cent = paketCent(paket);
  return cent > 0 ? euro(cent) : paket.price || AUF_ANFRAGE;
};
const dazu = (cent: number) => (cent > 0 ? `+ ${euro(cent)}` : AUF_ANFRAGE);

/** The chosen articles, as the box takes them. */
export const bestellt = (wahl: Wahl): { id: string; menge: number }[] =>
  gewaehlteArtikel(wahl).map(([{ id }, menge]) => ({ id, menge }));

export const extrasVon = (wahl: Wahl): string[] => gewaehlteExtras(wahl).map(({ name }) => name);

/** What the box can reckon of this choice; nothing without a package. */
export function wunsch(wahl: Wahl): Wunsch | undefined {
  if (!wahl.paket?.id) return undefined;
  const extras = extrasVon(wahl);
  return {
    packageId: wahl.paket.id,
    date: wahl.tag,
    artikel: bestellt(wahl),
    ...(extras.length > 0 && { extras }),
  };
}
export const schluesselVon = ({ packageId, date, artikel, extras }: Wunsch): string =>
  JSON.stringify([packageId, date, artikel, extras]);

/** The lines of a choice and its total: the one of the box where it has told it for this very choice. */
export function rechnung(wahl: Wahl, vomServer?: Serverzahl): Rechnung {
  const { paket, pakete } = wahl;
  const gefragt = wunsch(wahl);
  const gilt = gefragt && vomServer?.schluessel === schluesselVon(gefragt) ? vomServer : undefined;
  const zusaetze = [
    ...gewaehlteExtras(wahl).map(({ name, preisCent }) => [name, preisCent] as const),
    ...gewaehlteArtikel(wahl).map(([{ einheit, name, preisCent }, menge]) => {
      const anzahl = mengeText(menge, einheit);
      return [anzahl ? `${name} · ${anzahl}` : name, preisCent * menge] as const;
    }),
  ];
  const vomPaket: [string, string][] = paket
    ? [
        [`Paket ${paket.name}`, paketPreis(paket)],
        ...(gilt?.optionen ?? []).map(({ name, summeCent }): [string, string] => [
          name,
          summeCent === 0 ? 'inklusive' : summeCent > 0 ? dazu(summeCent) : euro(summeCent),
        ]),
      ]
    : pakete.length > 0
      ? [['Paket', 'noch offen']]
      : [];
  const eigene = (paket ? paketCent(paket) : 0) + zusaetze.reduce((summe, [, c]) => summe + c, 0);
  return {
    zeilen: [...vomPaket, ...zusaetze.map(([name, cent]) => [name, dazu(cent)] as const)],
    summeCent: gilt?.summeCent ?? eigene,
    offen:
      gilt?.offen === true ||
      (paket !== undefined && paketCent(paket) === 0) ||
      zusaetze.some(([, cent]) => cent === 0),
    ...(gilt?.knapp && { knapp: true }),
  };
}
