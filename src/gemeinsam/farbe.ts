/** Colours are "#RRGGBB" texts here. */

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
