import type { Tageszahlen } from '../../kern/gemeinsam/auskunft.ts';

const TAGE = 7;

/** Prints on a day that has any, by the last seven of them; 0 before the first. */
export function druckeJeTag(tage: readonly Tageszahlen[]): number {
  const drucke = tage
    .map(({ print }) => Number(print) || 0)
    .filter(Boolean)
    .slice(-TAGE);
  return drucke.reduce((summe, n) => summe + n, 0) / (drucke.length || 1);
}

/** For how many such days the paper lasts: "5,0", or "10+" where nobody counts any more. */
export function reichweite(uebrig: number, jeTag: number): string {
  const tage = uebrig / jeTag;
  return tage >= 10 ? '10+' : tage.toFixed(1).replace('.', ',');
}
