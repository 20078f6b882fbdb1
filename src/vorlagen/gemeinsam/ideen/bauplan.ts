/*
 * Presents the photos as a technical drawing, with a grid behind them and dimension lines in
 * front. The dimension line at the top leaves a gap in which the date is printed, so its middle
 * and the place of the date belong together. On the strip the side dimensions are derived from the
 * photo rectangles, on the card they are written out.
 */
import { gemischt, kontrast } from '../../../gemeinsam/farbe.ts';
import type { Rechteck } from '../bausteine.ts';
import { type Idee, KARTE, STREIFEN } from './idee.ts';
import { aufGrund } from './toene.ts';
import { linie, p, reihe, svg } from './zeichnen.ts';

// The photo is drawn up like a product: on graph paper, with its dimensions.

const raster = (b: number, h: number, w: number): string =>
  linie(
    reihe(Math.floor(b / w), (i) => `M${(i + 1) * w} 0V${h}`).join('') +
      reihe(Math.floor(h / w), (i) => `M0 ${(i + 1) * w}H${b}`).join(''),
    '@deko',
    1.5,
  );

/** A dimension line with arrow heads and the extension lines at its ends. */
function mass(x1: number, y1: number, x2: number, y2: number, hilf: number, luecke = 0): string {
  // Anything that is not exactly level is drawn as upright, so slanted lines are not possible. The
  // first point must be the left or upper one, or the arrow heads point inwards.
  const quer = y1 === y2;
  const s = 20;
  const pfeil = quer
    ? `M${p(x1 + s, y1 - s / 2)}L${p(x1, y1)}l${p(s, s / 2)}M${p(x2 - s, y2 - s / 2)}L${p(x2, y2)}l${p(-s, s / 2)}`
    : `M${p(x1 - s / 2, y1 + s)}L${p(x1, y1)}l${p(s / 2, s)}M${p(x2 - s / 2, y2 - s)}L${p(x2, y2)}l${p(s / 2, -s)}`;
  // The extension lines start 18 pixels before the dimension line and run `hilf` beyond it. On the
  // card 84 + 54 = 138, which stops 12 short of the photo at 150.
  const enden = quer
    ? `M${p(x1, y1 - 18)}V${p(y1 + hilf)}M${p(x2, y2 - 18)}V${p(y2 + hilf)}`
    : `M${p(x1 - 18, y1)}H${p(x1 + hilf)}M${p(x2 - 18, y2)}H${p(x2 + hilf)}`;
  const [mx, my] = [(x1 + x2) / 2, (y1 + y2) / 2];
  // The gap lies around the middle: from 180 to 1710 with 320 left open, the line breaks between
  // 785 and 1105, around the date at 945.
  const strich = quer
    ? `M${p(x1, y1)}H${p(mx - luecke / 2)}M${p(mx + luecke / 2, y1)}H${p(x2)}`
    : `M${p(x1, y1)}V${p(my - luecke / 2)}M${p(x1, my + luecke / 2)}V${p(y2)}`;
  return linie(strich + pfeil, '@accent', 4) + linie(enden, '@accent', 2.5);
}

const ecken = (x: number, y: number, w: number, h: number, l: number): string =>
  linie(
    `M${p(x, y + l)}v${-l}h${l}M${p(x + w - l, y)}h${l}v${l}M${p(x + w, y + h - l)}v${l}h${-l}M${p(x + l, y + h)}h${-l}v${-l}`,
    '@fg',
    7,
  );

/**
 * Steps of 336 with photos 326 high leave 10 pixels between two photos.
 */
const FOTOS = [106, 442, 778, 1114].map((y): Rechteck => [100, y, 450, 326]);

/**
 * The card sets its own places for answer, logo and signature. Those derived from the date would
 * lie beside it at the top, on the dimension line.
 */
export const bauplan: Idee = {
  farben: (welt) => {
    const { grund, flaeche, knopf, zustand, schrift } = aufGrund(welt);
    // Takes the first colour that differs from the writing and has a contrast of at least 3 on the
    // ground. If neither does, the lines get the colour of the writing.
    const linien =
      [zustand, knopf].find((f) => f !== schrift && kontrast(f, grund) >= 3) ?? schrift;
    return {
      bg: grund,
      fg: schrift,
      accent: linien,
      deko: gemischt(grund, schrift, 0.09),
      zwei: flaeche,
      drei: schrift,
    };
  },
  karte: {
    fotos: [[180, 150, 1530, 820]],
    name: { x: 945, y: 1052, size: 92, bold: true },
    tag: { x: 945, y: 84, size: 46 },
    antwort: { x: 945, y: 1136, size: 42, breite: 620 },
    logo: { x: 945, y: 1143, breite: 420, hoehe: 52 },
    unterschrift: { x: 1530, y: 1128, breite: 330, hoehe: 90 },
    hinten: svg(KARTE, raster(1800, 1200, 60)),
    vorn: svg(
      KARTE,
      mass(180, 84, 1710, 84, 54, 320) +
        mass(104, 150, 104, 970, 62) +
        ecken(166, 136, 1558, 848, 70),
    ),
  },
  streifen: {
    fotos: FOTOS,
    name: { x: 325, y: 1528, size: 64, breite: 450, bold: true },
    tag: { x: 325, y: 61, size: 34 },
    antwort: { x: 325, y: 1616, size: 36, breite: 450 },
    logo: { x: 325, y: 1616, breite: 300, hoehe: 84 },
    unterschrift: { x: 325, y: 1714, breite: 330, hoehe: 92 },
    hinten: svg(STREIFEN, raster(600, 1800, 50)),
    vorn: svg(
      STREIFEN,
      mass(100, 62, 550, 62, 34, 230) +
        FOTOS.map(([, y, , h]) => mass(54, y, 54, y + h, 38)).join(''),
    ),
  },
};
