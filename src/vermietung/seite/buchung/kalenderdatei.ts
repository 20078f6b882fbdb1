/*
 * Builds the text of an iCalendar file with a single all-day event that links back to the booking
 * page.
 */
import { tagPlus } from '../../../gemeinsam/tage.ts';
import type { KundenBuchung } from '../../gemeinsam/buchung.ts';

/** These signs would end a value of the file. */
const wert = (text: string) => text.replace(/[\\;,]/g, '\\$&').replace(/\s*\n\s*/g, ' ');
const ohneStriche = (tag: string) => tag.replaceAll('-', '');

/** The booking as a whole day for the customer's calendar. */
export function ics(
  { betrieb, date, packageName }: Pick<KundenBuchung, 'betrieb' | 'date' | 'packageName'>,
  token: string,
  seite: string,
  jetzt = new Date(),
): string {
  const name = `Fotobox ${betrieb.name || 'Fotobox'}${packageName && ` (${packageName})`}`;
  // The end date of an all-day event is exclusive, hence the day after. The time stamp loses
  // dashes, colons and fractions of a second to fit the format, which also asks for CRLF between
  // lines.
  return [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//velmaris//Buchung//DE',
    'BEGIN:VEVENT',
    `UID:${token}@buchung`,
    `DTSTAMP:${jetzt.toISOString().replace(/[-:]|\.\d+/g, '')}`,
    `DTSTART;VALUE=DATE:${ohneStriche(date)}`,
    `DTEND;VALUE=DATE:${ohneStriche(tagPlus(date, 1))}`,
    `SUMMARY:${wert(name)}`,
    `DESCRIPTION:${wert(`Deine Buchung: ${seite}`)}`,
    'END:VEVENT',
    'END:VCALENDAR',
  ].join('\r\n');
}
