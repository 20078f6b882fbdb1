/** Hours as guests say them. */
import { tageZwischen, tagVon } from '../../gemeinsam/tage.ts';
import type { Sprache } from './woerterbuch.ts';

/**
 * The German form for both languages: an English guest reads "at 21:00", without am or pm.
 */
export const uhrzeit = (zeit: number | string): string =>
  new Date(zeit).toLocaleTimeString('de-DE', { hour: '2-digit', minute: '2-digit' });

const WORTE = {
  de: { gebiet: 'de-DE', heute: 'heute', um: 'um', uhr: ' Uhr' },
  en: { gebiet: 'en-US', heute: 'today', um: 'at', uhr: '' },
} as const satisfies Record<Sprache, Record<string, string>>;

/** "heute um 21:00 Uhr", "Samstag, 21. November um 21:00 Uhr". */
export function wann(
  zeit: number,
  { morgen = '', nachDatum = '', sprache = 'de' as Sprache } = {},
): string {
  const { gebiet, heute, uhr, um } = WORTE[sprache];
  // 0 days apart picks `heute`, 1 picks `morgen`. Any other distance finds nothing in the pair,
  // and an empty `morgen` counts as nothing too: then the date stands there.
  const name = [heute, morgen][tageZwischen(tagVon(), tagVon(new Date(zeit)))];
  const datum = () =>
    new Date(zeit).toLocaleDateString(gebiet, { weekday: 'long', day: 'numeric', month: 'long' });
  return `${name || datum() + nachDatum} ${um} ${uhrzeit(zeit)}${uhr}`;
}
