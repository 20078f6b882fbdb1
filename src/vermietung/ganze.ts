import { klemmen, zahlAmAnfang } from '../gemeinsam/pruefen.ts';

/** The whole number at the start of a value, within its limits; `ersatz` where there is none. */
export const ganze =
  (von: number, bis: number, ersatz = 0) =>
  (wert: unknown): number => {
    const zahl = zahlAmAnfang(wert);
    return Number.isNaN(zahl) ? ersatz : klemmen(zahl, von, bis);
  };
