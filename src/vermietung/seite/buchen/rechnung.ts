import { mengeText } from '../../gemeinsam/artikel.ts';
import type { Posten, RechnenAntwort, Wunsch } from '../../gemeinsam/buchung.ts';
import { euroText, GELDFORM } from '../../gemeinsam/geld.ts';
import { abrechnen, paketposten, zusatzposten } from '../../gemeinsam/rechnung.ts';
import { gewaehlteArtikel, gewaehlteExtras, type Wahl } from './wahl.ts';

export const euro = (cent: number): string => euroText(cent, GELDFORM.buchungsseite);
export const AUF_ANFRAGE = 'auf Anfrage';

/** What the box last said to a choice: its price, or why it can't be had. */
export interface Serverzahl {
  schluessel: string;
  preis?: RechnenAntwort;
  einwand?: string;
}

export interface Rechnung extends Pick<RechnenAntwort, 'summeCent' | 'offen' | 'knapp'> {
  zeilen: readonly (readonly [was: string, betrag: string])[];
  /** Somebody else comes first for the day. */
  reserviert?: boolean;
  /** Why the box does not give this choice. */
  einwand?: string;
}

const dazu = (cent: number) => (cent > 0 ? `+ ${euro(cent)}` : AUF_ANFRAGE);

function betrag({ art, offen, summeCent }: Posten, { paket }: Wahl): string {
  if (art === 'paket') return summeCent > 0 ? euro(summeCent) : paket?.price || AUF_ANFRAGE;
  if (art !== 'option' || summeCent > 0 || offen) return dazu(summeCent);
  return summeCent === 0 ? 'inklusive' : euro(summeCent);
}

function was({ art, einheit, menge, name }: Posten): string {
  const anzahl = art === 'extra' && mengeText(menge, einheit);
  return anzahl ? `${name} · ${anzahl}` : name;
}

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

/** Until the box has answered. */
const schaetzung = (wahl: Wahl) =>
  abrechnen([
    ...(wahl.paket ? paketposten(wahl.paket, [], {}) : []),
    ...gewaehlteArtikel(wahl).map(([artikel, menge]) => zusatzposten(artikel, menge)),
    ...gewaehlteExtras(wahl).map(({ name, preisCent }) =>
      zusatzposten({ name, preisCent, einheit: 'pauschal' }, 1),
    ),
  ]);

/** The lines of a choice and its total: those of the box where it has told them for this very choice. */
export function rechnung(wahl: Wahl, vomServer?: Serverzahl): Rechnung {
  const gefragt = wunsch(wahl);
  const gilt = gefragt && vomServer?.schluessel === schluesselVon(gefragt) ? vomServer : undefined;
  const { offen, posten, summeCent } = gilt?.preis ?? schaetzung(wahl);
  return {
    zeilen: [
      ...(!wahl.paket && wahl.pakete.length > 0 ? [['Paket', 'noch offen'] as const] : []),
      ...posten
        .filter(({ art }) => art !== 'drin')
        .map((zeile) => [was(zeile), betrag(zeile, wahl)] as const),
    ],
    summeCent,
    offen,
    knapp: gilt?.preis?.knapp ?? [],
    ...(gilt?.einwand && { einwand: gilt.einwand }),
  };
}
