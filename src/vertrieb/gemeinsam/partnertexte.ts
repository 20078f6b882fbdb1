/*
 * Turns a number of customers into the texts, choice entries and chart bars of a partner page. The
 * functions keep no state and get the number from their caller. tarife and saeulen walk the same
 * STUFEN, so entry and bar at one index belong together, and a number outside STUFEN highlights
 * neither.
 */
import { BASIS_PREIS, eur, JAHR_FAKTOR } from './daten.ts';
import type { Eintrag } from './muster.ts';

const ANTEIL = 0.2;
/** Customers that somebody may have brought within a year. */
export const STUFEN = [1, 3, 5, 10];

/** Everything that the partner page shows for so many customers, by the names of its places. */
export function partnertexte(kunden: number): Record<string, string> {
  // Stays a bare number, because the sums below must multiply first and turn into text last.
  const jeKunde = BASIS_PREIS * JAHR_FAKTOR * ANTEIL;
  return {
    titel: 'Was dabei herauskommt',
    anzahl: String(kunden),
    anteilText: `${ANTEIL * 100} % der Lizenz des ersten Jahres`,
    zeileKunden: kunden === 1 ? 'ein vermittelter Kunde' : `${kunden} vermittelte Kunden`,
    monatSumme: eur((jeKunde * kunden) / 12),
    jahrSumme: eur(jeKunde * kunden),
    auszahlung: `${eur(jeKunde)} je Kunde`,
    hinweis: `Grundlage: eine Box zu ${eur(BASIS_PREIS)} im Monat, jährlich gezahlt (${JAHR_FAKTOR} statt 12 Monate). Bucht der Kunde Module dazu, steigt der Anteil entsprechend.`,
  };
}

export const tarife = (gewaehlt: number): Eintrag[] =>
  STUFEN.map((zahl) => ({
    label: zahl === 1 ? '1 Kunde' : `${zahl} Kunden`,
    cls: zahl === gewaehlt ? 'on' : '',
    an: String(zahl === gewaehlt),
  }));

/**
 * Heights are relative to the largest step: 1, 3, 5 and 10 give 10%, 30%, 50% and 100%.
 */
export const saeulen = (gewaehlt: number): Eintrag[] =>
  STUFEN.map((zahl) => ({
    style: [
      `height:${Math.round((zahl / Math.max(...STUFEN)) * 100)}%`,
      'width:100%',
      'border-radius:6px 6px 0 0',
      `background:${zahl === gewaehlt ? 'var(--vl-amber, #F2B23E)' : 'rgb(0 0 0 / 12%)'}`,
    ].join(';'),
  }));
