/** Hours as guests say them. */

export const uhrzeit = (zeit: number | string): string =>
  new Date(zeit).toLocaleTimeString('de-DE', { hour: '2-digit', minute: '2-digit' });

const TAG_MS = 24 * 60 * 60_000;

/** "heute um 21:00 Uhr", "Samstag, 21. November um 21:00 Uhr". */
export function wann(zeit: number, { morgen = '', nachDatum = '' } = {}): string {
  const tag = new Date(zeit).toDateString();
  const name = new Map([
    [new Date(Date.now() + TAG_MS).toDateString(), morgen],
    [new Date().toDateString(), 'heute'],
  ]).get(tag);
  const datum = () =>
    new Date(zeit).toLocaleDateString('de-DE', { weekday: 'long', day: 'numeric', month: 'long' });
  return `${name || datum() + nachDatum} um ${uhrzeit(zeit)} Uhr`;
}
