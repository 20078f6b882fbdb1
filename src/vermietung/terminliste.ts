import { partytag } from '../gemeinsam/tage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Buchung } from './gemeinsam/buchung.ts';
import { timesOverlap } from './gemeinsam/zeiten.ts';

const BUCHUNGEN_HOECHSTENS = 1000;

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

const BLEIBT = Number.POSITIVE_INFINITY;
function entbehrlichkeit({ date, status }: Buchung, heute: string): number {
  if (status === 'abgelehnt' || status === 'storniert') return 0;
  if (status === 'abgeschlossen' || (date && date < heute)) return 1;
  if (status === 'angefragt') return 2;
  return status === 'angeboten' ? 3 : BLEIBT;
}

/**
 * The bookings with a new one in front. A full list loses what is over first, then the oldest
 * requests; however many come in, a confirmed party that lies ahead stays.
 */
export function mitNeuer(bisher: readonly Buchung[], neu: Buchung): Buchung[] {
  const zuViele = Math.max(0, bisher.length + 1 - BUCHUNGEN_HOECHSTENS);
  const heute = partytag();
  const rang = (buchung: Buchung) => entbehrlichkeit(buchung, heute);
  const weg = bisher
    .filter((buchung) => zuViele > 0 && rang(buchung) < BLEIBT)
    .reverse()
    .sort((a, b) => rang(a) - rang(b))
    .slice(0, zuViele);
  if (weg.length < zuViele) {
    throw new Ablehnung(409, 'Gerade nehmen wir keine Buchungen mehr an. Bitte melde dich direkt.');
  }
  const ausgeschieden = new Set(weg);
  return [neu, ...bisher.filter((buchung) => !ausgeschieden.has(buchung))];
}
