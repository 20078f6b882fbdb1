/** Hours as guests say them. */
import { tageZwischen, tagVon } from '../../gemeinsam/tage.ts';

export const uhrzeit = (zeit: number | string): string =>
  new Date(zeit).toLocaleTimeString('de-DE', { hour: '2-digit', minute: '2-digit' });

/** "heute um 21:00 Uhr", "Samstag, 21. November um 21:00 Uhr". */
export function wann(zeit: number, { morgen = '', nachDatum = '' } = {}): string {
  const name = ['heute', morgen][tageZwischen(tagVon(), tagVon(new Date(zeit)))];
  const datum = () =>
    new Date(zeit).toLocaleDateString('de-DE', { weekday: 'long', day: 'numeric', month: 'long' });
  return `${name || datum() + nachDatum} um ${uhrzeit(zeit)} Uhr`;
}
