/*
 * Sets fireworks around the name, in front of the photos. A rocket is computed first as a list of
 * rays, from which its strokes and the sparks at their tips are then drawn, so both share the same
 * angles and lengths. On the card the photo also fades into the ground colour, and the rockets are
 * painted after that fade so that it doesn't cover them.
 */
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufGrund } from './toene.ts';
import { kreis, linie, p, rechteck, reihe, streuung, svg } from './zeichnen.ts';

// The photo fades into the night sky, where the fireworks open.

function rakete(x: number, y: number, r: number, n: number, farbe: string, start = 0): string {
  const strahlen = reihe(n, (i) => {
    const winkel = (2 * Math.PI * i) / n;
    // Odd rays are short and fine, even ones long and uneven. An even n lets the two kinds
    // alternate all the way round; an odd n would put two long rays side by side at the start.
    const bis = r * (i % 2 ? 0.66 : 0.86 + 0.14 * streuung(i, start));
    return { c: Math.cos(winkel), s: Math.sin(winkel), bis, fein: i % 2 === 1 };
  });
  // Rays of one kind share a stroke width, so they go into a single path.
  const strich = (fein: boolean, von: number) =>
    strahlen
      .filter((s) => s.fein === fein)
      .map(
        ({ c, s, bis }) => `M${p(x + r * von * c, y + r * von * s)}L${p(x + bis * c, y + bis * s)}`,
      )
      .join('');
  return (
    linie(strich(false, 0.2), farbe, r * 0.013 + 1.5) +
    linie(strich(true, 0.36), farbe, r * 0.008 + 1) +
    strahlen
      .map(({ c, s, bis, fein }) =>
        kreis(
          x + (bis + r * 0.06) * c,
          y + (bis + r * 0.06) * s,
          r * (fein ? 0.012 : 0.02) + 1,
          farbe,
        ),
      )
      .join('')
  );
}

/** The photo fades into the sky from one height to another. */
const nacht = (b: number, von: number, bis: number, unten: number): string =>
  `<linearGradient id="n" x1="0" y1="0" x2="0" y2="1">` +
  reihe(5, (i) => {
    const t = i / 4;
    // An S-shaped ramp, flat at both ends, hides where the fade begins and stops: the five
    // opacities are 0, 0.156, 0.5, 0.844 and 1. The solid area below starts one pixel early so
    // that no seam shows.
    return `<stop offset="${t}" stop-color="@bg" stop-opacity="${t * t * (3 - 2 * t)}"/>`;
  }).join('') +
  `</linearGradient><path d="M0 ${von}H${b}V${bis}H0z" fill="url(#n)"/>` +
  rechteck(0, bis - 1, b, unten - bis + 1, '@bg');

/**
 * The card's fade is opaque from 940 on, so the photo's lower edge at 1000 is hidden and the name
 * at 990 stands on plain ground.
 */
export const feuerwerk: Idee = {
  farben: (welt) => {
    const { grund, flaeche, knopf, zustand, schrift } = aufGrund(welt);
    return { bg: grund, fg: schrift, accent: knopf, deko: zustand, zwei: flaeche, drei: knopf };
  },
  karte: {
    fotos: [[0, 0, 1800, 1000]],
    name: { x: 900, y: 990, size: 140, breite: 1000 },
    tag: { x: 900, y: 1112, size: 44 },
    vorn: svg(
      KARTE,
      nacht(1800, 690, 940, 1200) +
        rakete(110, 960, 230, 38, '@accent', 0.6) +
        rakete(330, 790, 90, 26, '@deko', 0.3) +
        rakete(1680, 940, 240, 40, '@accent', 0.2) +
        rakete(1500, 1150, 70, 22, '@deko', 0.1),
    ),
  },
  streifen: {
    fotos: stapel(4, 44, 512, 330, 12),
    name: { x: 300, y: 1492, size: 82 },
    tag: { x: 300, y: 1576, size: 34 },
    vorn: svg(
      STREIFEN,
      rakete(560, 1392, 80, 28, '@accent', 0.5) +
        rakete(40, 1404, 56, 22, '@deko', 0.3) +
        rakete(74, 1690, 92, 26, '@accent', 0.2) +
        rakete(534, 1716, 70, 22, '@deko', 0.2),
    ),
  },
};
