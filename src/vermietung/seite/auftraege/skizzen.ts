/** Small sketches of what the operator chooses: how the booking page looks, and how a booking runs. */
import { nothing, svg, type TemplateResult } from 'lit-html';

/**
 * All measures in these helpers are units of the 120 by 64 drawing that bild sets up.
 */
const kasten = (x: number, y: number, b: number, h: number, klasse = '') =>
  svg`<rect x=${x} y=${y} width=${b} height=${h} rx="2" class=${klasse}></rect>`;
const wort = (x: number, y: number, text: string, klasse = '') =>
  svg`<text x=${x} y=${y} class=${klasse}>${text}</text>`;
/**
 * Hidden from screen readers, including the words inside, so the text around a sketch has to say
 * what matters.
 */
const bild = (inhalt: unknown) => svg`<svg viewBox="0 0 120 64" aria-hidden="true">${inhalt}</svg>`;

/**
 * Three rows, 16 units apart: a circle with the number 1 to 3 and a bar beside it. The number sits
 * 3 units below the circle's centre, because y is the baseline of the text.
 */
const schritte = [12, 28, 44].map(
  (y, n) =>
    svg`<circle cx="16" cy=${y + 4} r="6" class="hell"></circle>${wort(16, y + 7, String(n + 1))}${kasten(28, y + 1, 40, 6)}`,
);
/**
 * Serves twice: one column for each entry, and the source from which each column takes its ticks.
 */
const HAKEN = [1, 2, 3];
const vergleich = HAKEN.map((zahl, n) => {
  // The columns start at 8, 44 and 80. The middle one starts higher and is taller, from 6 to 58
  // instead of 12 to 54, so it stands out.
  const [x, y] = [8 + 36 * n, n === 1 ? 6 : 12];
  // A column gets as many ticks as its number; in the third they sit at 26, 37 and 48.
  const haken = HAKEN.slice(0, zahl).map((_, i) => wort(x + 16, y + 14 + 11 * i, '✓'));
  return svg`${kasten(x, y, 32, n === 1 ? 52 : 42, n === 1 ? 'gelb' : 'hell')}${haken}`;
});
const baukasten = Array.from({ length: 6 }, (_, n) => {
  // Fills two rows of three: n = 4 lands in the second row, middle column, at 44 and 27.
  const [x, y] = [8 + 36 * (n % 3), 6 + 21 * Math.floor(n / 3)];
  return svg`${kasten(x, y, 32, 18, 'hell')}${wort(x + 25, y + 14, '+')}`;
});
const einseitig = [16, 24, 32].map((y) => kasten(48, y, 24, 4));

/** By the template's name. */
export const VORLAGENSKIZZEN: Readonly<Record<string, TemplateResult>> = {
  schritte: bild(svg`${schritte}${kasten(80, 8, 32, 48, 'dunkel')}`),
  vergleich: bild(vergleich),
  baukasten: bild(svg`${baukasten}${kasten(8, 51, 104, 8, 'dunkel')}`),
  einseitig: bild(
    svg`${kasten(42, 4, 36, 56, 'hell')}${einseitig}${kasten(48, 44, 24, 9, 'gelb')}`,
  ),
};

export interface Flussschritt {
  symbol: string;
  text: string;
  /**
   * Left out, the station gets the class "start". It styles the circle and also the line that
   * leads to it.
   */
  art?: 'wartet' | 'fertig';
}

/** The steps of a booking from left to right; where somebody has to act first, the line is dashed. */
export function fluss(stationen: readonly Flussschritt[]): TemplateResult {
  // Spreads the centres from 20 to 100, which takes at least two stations. Three of them stand 40
  // apart, at 20, 60 and 100.
  const abstand = 80 / (stationen.length - 1);
  return bild(
    stationen.map(({ art = 'start', symbol, text }, n) => {
      const x = 20 + abstand * n;
      // Runs from the edge of the circle before to the edge of this one, both with radius 9: for
      // the second of three stations, from 29 to 51.
      const linie = svg`<line x1=${x - abstand + 9} y1="32" x2=${x - 9} y2="32" class=${art}></line>`;
      // The first station has none before it, so its line is left out.
      return svg`${n > 0 ? linie : nothing}<circle cx=${x} cy="32" r="9" class=${art}></circle>
        ${wort(x, 35.5, symbol)}${wort(x, 56, text, 'klein')}`;
    }),
  );
}
