import type { Ablauf, RechnenAntwort } from './buchung.ts';
import type { Vermietung } from './einstellungen.ts';
import { istKurzfristig } from './zeiten.ts';

/** Proposed to an operator who has named none yet. */
export const ANZAHLUNG_PROZENT = 30;

export type Ablaufregeln = Pick<Vermietung, 'prozess' | 'vorlaufTage' | 'anzahlungProzent'>;
interface Preis extends Pick<RechnenAntwort, 'summeCent' | 'offen' | 'knapp'> {
  /** The day is promised to somebody else, who may still give it up. */
  reserviert?: boolean;
}

/** What the operator looks at first, also where bookings become certain without him. */
export type Vorbehalt = 'reserviert' | 'offen' | 'knapp' | 'kurzfristig';

export function vorbehalt(
  { prozess, vorlaufTage }: Omit<Ablaufregeln, 'anzahlungProzent'>,
  { knapp, offen, reserviert }: Omit<Preis, 'summeCent'>,
  tag: string,
): Vorbehalt | undefined {
  if (reserviert) return 'reserviert';
  // Nobody books, or pays a part of, what has no price yet.
  if (offen && (prozess === 'sofort' || prozess === 'anzahlung')) return 'offen';
  if (prozess !== 'sofort' || !tag) return undefined;
  if (knapp.length > 0) return 'knapp';
  return istKurzfristig(tag, vorlaufTage) ? 'kurzfristig' : undefined;
}

/** The way that this very request goes, by which the pages word their sentences. */
export function wegVon(regeln: Ablaufregeln, preis: Preis, tag: string): Ablauf {
  const { anzahlungProzent, prozess } = regeln;
  const ohneAnzahlung = prozess === 'anzahlung' && !(preis.summeCent > 0 && anzahlungProzent > 0);
  return ohneAnzahlung || vorbehalt(regeln, preis, tag) ? 'anfrage' : prozess;
}
