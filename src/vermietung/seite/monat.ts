import { tagVon } from '../../gemeinsam/tage.ts';

/** The heads of a calendar. */
export const WOCHE = ['MO', 'DI', 'MI', 'DO', 'FR', 'SA', 'SO'];

/** The first of a month at noon; months count on beyond the year. */
export const monatVon = (tag: Date, weiter = 0): Date =>
  new Date(tag.getFullYear(), tag.getMonth() + weiter, 1, 12);

/** All days of a month, after as many blanks as it takes until its first weekday. */
export function monatsfelder(monat: Date): (string | null)[] {
  const erster = monatVon(monat);
  const leer = (erster.getDay() + 6) % 7;
  const tage = new Date(erster.getFullYear(), erster.getMonth() + 1, 0).getDate();
  return Array.from({ length: leer + tage }, (_, i) =>
    i < leer ? null : tagVon(new Date(erster.getFullYear(), erster.getMonth(), i - leer + 1, 12)),
  );
}
