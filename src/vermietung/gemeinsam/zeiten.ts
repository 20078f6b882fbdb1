import { tageZwischen, tagVon } from '../../gemeinsam/tage.ts';
import type { Buchung } from './buchung.ts';

const MITTERNACHT = '24:00';

/** A party from 19:00 to 01:00 takes its own day until midnight. */
const ende = (von: string, bis: string) => (bis > von ? bis : MITTERNACHT);

/** Whether two times of one day, as HH:MM, need the same booth. One may begin where the other ends. */
export const timesOverlap = (von1: string, bis1: string, von2: string, bis2: string): boolean =>
  von1 < ende(von2, bis2) && von2 < ende(von1, bis1);

/** The confirmed booking that needs the booth at the same time. */
export const kollision = (
  { date, endTime, id, startTime }: Buchung,
  buchungen: readonly Buchung[],
): Buchung | undefined =>
  buchungen.find(
    (andere) =>
      andere.id !== id &&
      andere.status === 'bestätigt' &&
      // Requests from the web may not name a day yet.
      date !== '' &&
      andere.date === date &&
      timesOverlap(startTime, endTime, andere.startTime, andere.endTime),
  );

/** Whether a day is too near to be booked at once, where that takes so many days. */
export const istKurzfristig = (tag: string, vorlaufTage: number): boolean =>
  tageZwischen(tagVon(), tag) < vorlaufTage;

/** "3,5" */
export const stundenzahl = (stunden: number): string => stunden.toLocaleString('de-DE');
