import type { Ablauf, RechnenAntwort } from './buchung.ts';
import type { Vermietung } from './einstellungen.ts';
import { istKurzfristig } from './zeiten.ts';

/** Proposed to an operator who has named none yet. */
export const ANZAHLUNG_PROZENT = 30;

export type Ablaufregeln = Pick<Vermietung, 'prozess' | 'vorlaufTage' | 'anzahlungProzent'>;
type Preis = Pick<RechnenAntwort, 'summeCent' | 'offen' | 'knapp'>;

/** What the operator looks at first, also where free days are booked at once. */
export type Vorbehalt = 'offen' | 'knapp' | 'kurzfristig';

export function vorbehalt(
  { knapp, offen }: Pick<Preis, 'offen' | 'knapp'>,
  tag: string,
  vorlaufTage: number,
): Vorbehalt | undefined {
  if (offen) return 'offen';
  if (tag && knapp.length > 0) return 'knapp';
  return tag && istKurzfristig(tag, vorlaufTage) ? 'kurzfristig' : undefined;
}

/**
 * The way that this very request goes, by which the pages word their sentences: what the operator has
 * to look at is no booking yet, and without a price there is no deposit.
 */
export function wegVon(
  { anzahlungProzent, prozess, vorlaufTage }: Ablaufregeln,
  preis: Preis,
  tag: string,
): Ablauf {
  const anders =
    (prozess === 'sofort' && vorbehalt(preis, tag, vorlaufTage)) ||
    (prozess === 'anzahlung' && !(preis.summeCent > 0 && anzahlungProzent > 0));
  return anders ? 'anfrage' : prozess;
}
