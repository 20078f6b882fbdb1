import { tageZwischen, tagVon } from '../../gemeinsam/tage.ts';
import { type Buchung, istAbgelaufen } from './buchung.ts';

const MITTERNACHT = '24:00';

/** A party from 19:00 to 01:00 takes its own day until midnight. */
const ende = (von: string, bis: string) => (bis > von ? bis : MITTERNACHT);

/** Whether two times of one day, as HH:MM, need the same booth. One may begin where the other ends. */
export const timesOverlap = (von1: string, bis1: string, von2: string, bis2: string): boolean =>
  von1 < ende(von2, bis2) && von2 < ende(von1, bis1);

/** When a party needs the booth. */
export type Termin = Pick<Buchung, 'id' | 'date' | 'startTime' | 'endTime'>;
export const GANZER_TAG = { startTime: '00:00', endTime: '23:59' };

export const gleichzeitig = (eine: Termin, andere: Termin): boolean =>
  eine.id !== andere.id &&
  // Requests from the web may not name a day yet.
  eine.date !== '' &&
  eine.date === andere.date &&
  timesOverlap(eine.startTime, eine.endTime, andere.startTime, andere.endTime);

/** The confirmed booking that needs the booth at the same time. */
export const kollision = <B extends Buchung>(
  buchung: Buchung,
  buchungen: readonly B[],
): B | undefined =>
  buchungen.find((andere) => andere.status === 'bestätigt' && gleichzeitig(buchung, andere));

/** Whether its customer reads that the day will be theirs: by accepting an offer, or with the deposit. */
export function istReserviert(buchung: Buchung, heute = tagVon()): boolean {
  const { angebot, anzahlung, date, status } = buchung;
  if (date < heute || (status !== 'angefragt' && status !== 'angeboten')) return false;
  return status === 'angeboten' && angebot
    ? !istAbgelaufen(buchung, heute)
    : anzahlung !== undefined;
}

/** The booking for which the day is reserved before this one: it is promised to one at a time. */
export function vorgaenger(buchung: Buchung, buchungen: readonly Buchung[]): Buchung | undefined {
  // The newest stand first, and whoever came first keeps the day.
  const [erste] = buchungen
    .filter((b) => (b.id === buchung.id || gleichzeitig(buchung, b)) && istReserviert(b))
    .slice(-1);
  return erste?.id === buchung.id ? undefined : erste;
}

/** Whether a day is too near to be booked at once, where that takes so many days. */
export const istKurzfristig = (tag: string, vorlaufTage: number): boolean =>
  tageZwischen(tagVon(), tag) < vorlaufTage;

/** "3,5" */
export const stundenzahl = (stunden: number): string => stunden.toLocaleString('de-DE');
