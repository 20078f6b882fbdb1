/** Colours are "#RRGGBB" texts here. */
import { farbe as farbwert } from './pruefen.ts';

/** The dark text colour of the whole product. */
export const TINTE = '#14141A';
export const WEISS = '#FFFFFF';

/** Red, green and blue, from 0 to 255. */
export const kanaele = (farbe: string) =>
  [1, 3, 5].map((i) => Number.parseInt(farbe.slice(i, i + 2), 16));

/** How bright a colour looks, from 0 (black) to 1 (white). */
export function leuchtdichte(farbe: string): number {
  const [r = 0, g = 0, b = 0] = kanaele(farbe).map((kanal) => {
    const v = kanal / 255;
    return v <= 0.03928 ? v / 12.92 : ((v + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * r + 0.7152 * g + 0.0722 * b;
}

/** The WCAG contrast ratio of two colours, from 1 to 21. */
export function kontrast(a: string, b: string): number {
  const [dunkel = 0, hell = 0] = [leuchtdichte(a), leuchtdichte(b)].sort((x, y) => x - y);
  return (hell + 0.05) / (dunkel + 0.05);
}

/** A ground that carries dark text better than white text. */
export const istHellerGrund = (grund: string): boolean =>
  kontrast(grund, WEISS) < kontrast(grund, TINTE);

/** The colour a moved towards b by a fraction. */
export function gemischt(a: string, b: string, anteil: number): string {
  const ziel = kanaele(b);
  const neu = kanaele(a).map((von, i) => Math.round(von + (ziel[i]! - von) * anteil));
  return `#${neu.map((kanal) => kanal.toString(16).padStart(2, '0')).join('')}`;
}

/**
 * The text colour, moved towards black or white until it reads well on its ground. Paper grain and
 * artwork lie under the text, so the goal is a little above the usual one. A colour that hardly
 * stands out at all is meant to stand on a band of its own and stays, unless `immer`.
 */
export function lesbar(farbe: string, grund: string, groesse: number, immer = false): string {
  if (!farbwert(farbe) || !farbwert(grund)) return farbe;
  const ziel = groesse >= 100 ? 3.6 : 5.3;
  const jetzt = kontrast(farbe, grund);
  if (jetzt >= ziel || (jetzt < 1.6 && !immer)) return farbe;
  const richtung = leuchtdichte(grund) > 0.18 ? '#000000' : '#ffffff';
  for (let schritt = 1; schritt < 16; schritt++) {
    const versuch = gemischt(farbe, richtung, schritt * 0.05);
    if (kontrast(versuch, grund) >= ziel) return versuch;
  }
  return gemischt(farbe, richtung, 0.8);
}
