/**
 * Plain data for the sliders of the earnings calculator, in three lists built through one short
 * helper. The name of a slider is the key under which verdiensttexte.ts reads its value, and its
 * text is the key of the words shown for it, so both must match there.
 */
export interface Regler {
  name: string;
  label: string;
  min: number;
  max: number;
  schritt: number;
  start: number;
  /** Place of the value in words. */
  text: string;
}

const r = (
  name: string,
  text: string,
  label: string,
  [min, max, schritt]: readonly [number, number, number],
  start: number,
): Regler => ({ name, text, label, min, max, schritt, start });

/** The sliders of the earnings calculator, card by card. */
export const EINNAHMEN = [
  r('preis', 'preisT', 'Mietpreis pro Event', [150, 1500, 10], 450),
  r('events', 'eventsT', 'Events pro Monat', [1, 20, 1], 4),
  r('extra', 'extraT', 'Zusatzverkauf pro Event (Drucke, Stunden)', [0, 400, 10], 80),
];
/**
 * The papierCt slider counts in cents; verdiensttexte divides it by 100, so the start value 28
 * enters the sum as 0.28.
 */
export const KOSTEN = [
  r('drucke', 'druckeT', 'Ausdrucke pro Event', [0, 600, 10], 120),
  r('papierCt', 'papierT', 'Materialkosten pro Druck', [0, 60, 1], 28),
  r('km', 'kmT', 'Fahrt & Aufbau (km einfach)', [0, 200, 5], 40),
  r('stunden', 'stundenT', 'Betreuung vor Ort', [0, 12, 1], 5),
  r('lohn', 'lohnT', 'Stundensatz Betreuung', [0, 60, 5], 20),
];
export const LIZENZ = [r('boxen', 'boxenT', 'Boxen im Einsatz', [1, 6, 1], 1)];
