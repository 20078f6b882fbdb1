/*
 * Layers three bodies of water over the photos, with a boat set between the second and the third,
 * so the front crests can cover its hull. A wave is one cubic half and its mirrored `s` half,
 * repeated until it passes the right edge: (1800 + 120) / 420 gives 5 periods. `start` begins the
 * path left of the sheet and so shifts the crests of the layers against each other.
 */
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufGrund } from './toene.ts';
import { flaeche, gruppe, p, reihe, svg, z } from './zeichnen.ts';

// The water stands up to the guests' chests, and a paper boat sails past them.

/** Water up to a swaying line. */
const wasser = (b: number, y: number, unten: number, lang: number, hoch: number, start: number) =>
  `M${p(-start, unten)}V${z(y)}${reihe(
    Math.ceil((b + start) / lang),
    () =>
      `c${p(lang * 0.25, -hoch, lang * 0.25, -hoch, lang * 0.5, 0)}s${p(lang * 0.25, hoch, lang * 0.5, 0)}`,
  ).join('')}V${unten}z`;

/**
 * Drawn around its own origin, so x and y place that point and `s` scales about it; the grey
 * halves go over the white ones as shade.
 */
const boot = (x: number, y: number, s: number): string =>
  gruppe(
    `translate(${p(x, y)}) rotate(-6) scale(${s})`,
    flaeche('M0 -96L58 -30H-58z', '#ffffff') +
      flaeche('M0 -96L58 -30H0z', '#dfe4e6') +
      flaeche('M-112 -44L-58 -30H58L112 -44L66 34H-66z', '#ffffff') +
      flaeche('M0 -30H58L112 -44L66 34H0z', '#cdd5d8'),
  );

/**
 * The front water has the ground colour and runs to the sheet's bottom, so it hides the card
 * photo's lower edge at 1020 and gives the texts a plain ground.
 */
export const wellen: Idee = {
  farben: (welt) => {
    const { grund, flaeche, knopf, zustand, schrift } = aufGrund(welt);
    return { bg: grund, fg: schrift, accent: knopf, deko: zustand, zwei: flaeche, drei: schrift };
  },
  karte: {
    fotos: [[0, 0, 1800, 1020]],
    name: { x: 900, y: 1010, size: 106 },
    tag: { x: 900, y: 1118, size: 38 },
    vorn: svg(
      KARTE,
      flaeche(wasser(1800, 828, 1200, 420, 54, 120), '@deko') +
        flaeche(wasser(1800, 862, 1200, 380, 50, 300), '@accent') +
        boot(1500, 860, 1.15) +
        flaeche(wasser(1800, 902, 1200, 450, 46, 60), '@bg'),
    ),
  },
  streifen: {
    fotos: stapel(4, 40, 520, 330, 12),
    name: { x: 300, y: 1496, size: 84 },
    tag: { x: 300, y: 1586, size: 36 },
    vorn: svg(
      STREIFEN,
      flaeche(wasser(600, 1324, 1800, 190, 26, 40), '@deko') +
        flaeche(wasser(600, 1346, 1800, 170, 26, 120), '@accent') +
        boot(460, 1344, 0.62) +
        flaeche(wasser(600, 1374, 1800, 200, 24, 70), '@bg'),
    ),
  },
};
