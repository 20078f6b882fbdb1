/** The hour at which the film is developed. */

/** "Fr., 5.3., 10:00" */
export const zeitpunkt = (zeit: string): string =>
  new Date(zeit).toLocaleString('de-DE', {
    weekday: 'short',
    day: 'numeric',
    month: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
  });

const zweistellig = (zahl: number) => String(zahl).padStart(2, '0');

/** What is left until then: "26:05:09", "04:07". */
export function restzeit(ms: number): string {
  const s = Math.floor(ms / 1000);
  const stunden = Math.floor(s / 3600);
  const rest = `${zweistellig(Math.floor(s / 60) % 60)}:${zweistellig(s % 60)}`;
  return stunden > 0 ? `${stunden}:${rest}` : rest;
}

const DAUER_MS = 30 * 60_000;

const stempel = (zeit: Date | number) => new Date(zeit).toISOString().replace(/[-:]|\.\d+/g, '');

export interface Termin {
  kennung: string;
  name: string;
  zeit: Date;
  adresse: string;
  /** What the guest has to do first for the address to open. */
  weg?: string;
  satz?: string;
}

export const FERTIG = 'Dein Film ist entwickelt';

/** A calendar entry for the hour at which the film is developed. */
export const erinnerung = ({
  adresse,
  kennung,
  name,
  satz = FERTIG,
  weg = '',
  zeit,
}: Termin): string =>
  [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//velmaris//einwegkamera//DE',
    'BEGIN:VEVENT',
    `UID:${kennung}@einwegkamera`,
    `DTSTAMP:${stempel(Date.now())}`,
    `DTSTART:${stempel(zeit)}`,
    `DTEND:${stempel(zeit.getTime() + DAUER_MS)}`,
    `SUMMARY:${satz}: ${name.replace(/[,;\n]/g, ' ')}`,
    `URL:${adresse}`,
    `DESCRIPTION:${`${adresse} ${weg}`.trim()}`,
    'END:VEVENT',
    'END:VCALENDAR',
  ].join('\r\n');
