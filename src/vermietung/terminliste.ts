import { partytag } from '../gemeinsam/tage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Buchung } from './gemeinsam/buchung.ts';

const BUCHUNGEN_HOECHSTENS = 3000;

export const annahmeschluss = () =>
  new Ablehnung(409, 'Gerade nehmen wir keine Buchungen mehr an. Bitte melde dich direkt.');

const BLEIBT = Number.POSITIVE_INFINITY;
function entbehrlichkeit({ date, status }: Buchung, heute: string): number {
  if (status === 'abgelehnt' || status === 'storniert') return 0;
  return status === 'abgeschlossen' || (date && date < heute) ? 1 : BLEIBT;
}

/**
 * The bookings with a new one in front. A full list loses what is over; a party that lies ahead stays,
 * also while it is only asked for.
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
  if (weg.length < zuViele) throw annahmeschluss();
  const ausgeschieden = new Set(weg);
  return [neu, ...bisher.filter((buchung) => !ausgeschieden.has(buchung))];
}
