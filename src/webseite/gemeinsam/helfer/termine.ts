import { tagPlus, tagVon } from '../../../gemeinsam/tage.ts';
import type { Belegung } from '../../../vermietung/gemeinsam/buchung.ts';

const SAMSTAG = 6;

/** The next weeks' days of one weekday, today among them: which can be had, and which not. */
export function freieTage(
  { blocked, booked, reserviert = [] }: Belegung,
  heute: Date,
  wochen = 8,
  wochentag = SAMSTAG,
): { frei: string[]; vergeben: string[] } {
  const erster = (wochentag - heute.getDay() + 7) % 7;
  const tage = Array.from({ length: wochen }, (_, n) => tagPlus(tagVon(heute), erster + 7 * n));
  const belegt = new Set([...blocked, ...booked, ...reserviert]);
  return {
    frei: tage.filter((tag) => !belegt.has(tag)),
    vergeben: tage.filter((tag) => belegt.has(tag)),
  };
}
