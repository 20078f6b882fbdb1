/*
 * Grows two patches of flowers from the bottom corners of each sheet towards its middle, over the
 * edge of the photos. Three blossoms are defined once per drawing and then placed by reference,
 * while stems and leaves are drawn one by one. Heights, leanings and sizes come from `streuung`
 * with the index of the stem.
 */
import { gemischt } from '../../../gemeinsam/farbe.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufPapier, getoent } from './toene.ts';
import {
  aufBogen,
  flaeche,
  gruppe,
  kreis,
  linie,
  type Punkt,
  p,
  reihe,
  streuung,
  svg,
} from './zeichnen.ts';

// A meadow grows over the edge of the photo, as if the guests lay in the grass.

const blaetter = (n: number, d: string, farbe: string): string =>
  reihe(n, (i) => gruppe(`rotate(${(360 * i) / n})`, flaeche(d, farbe))).join('');

/** Daisy, poppy and cornflower, each 200 wide. */
const BLUETEN = [
  blaetter(12, 'M0 0C-18 -40 -16 -92 0 -100C16 -92 18 -40 0 0z', '#ffffff') +
    kreis(0, 0, 27, '@drei'),
  blaetter(4, 'M0 0C-74 -24 -70 -98 0 -92C70 -98 74 -24 0 0z', '@deko') + kreis(0, 0, 22, '@fg'),
  blaetter(9, 'M0 0L-20 -78L-7 -66L0 -100L7 -66L20 -78z', '@zwei') + kreis(0, 0, 20, '@fg'),
];
/**
 * Has to be part of each drawing that calls `wiese`, since the blossoms there refer to the ids b0
 * to b2.
 */
const SAMEN = `<defs>${BLUETEN.map((b, i) => `<g id="b${i}">${b}</g>`).join('')}</defs>`;

/**
 * Blossoms are drawn with a radius of 100, so `r` is the wanted radius in pixels: 54 becomes a
 * scale of 0.54. Scaling and turning happen around the blossom's own centre, before it is moved.
 */
const bluete = (x: number, y: number, r: number, i: number, grad: number): string =>
  `<use href="#b${i % 3}" transform="translate(${p(x, y)}) rotate(${Math.round(grad)}) scale(${Math.round(r) / 100})"/>`;

/** Stems from the ground between x1 and x2, the tallest of them at x1. */
function wiese(x1: number, x2: number, boden: number, hoehe: number, n: number, r: number): string {
  const stiele = reihe(n, (i) => {
    const t = (i + 0.5) / n;
    // `x2` may be smaller than `x1`; the patch then grows from right to left, as on the right side
    // of both sheets.
    const x = x1 + (x2 - x1) * (t + (0.9 / n) * (streuung(i, 0.7) - 0.5));
    // The cube lets the height fall quickly: the first factor is near 1 at `x1`, 0.3 halfway and
    // 0.2 at `x2`.
    const h = hoehe * (0.2 + 0.8 * (1 - t) ** 3) * (0.7 + 0.3 * streuung(i * 3, 0.35));
    const neigung = (streuung(i, 0.2) - 0.5) * h * 0.18;
    // The middle point stands straight above the foot, so a stem leaves the ground upright and
    // leans only towards its tip.
    const [a, b, c]: [Punkt, Punkt, Punkt] = [
      [x, boden],
      [x, boden - h * 0.6],
      [x + neigung, boden - h],
    ];
    // One leaf to the right and, higher up, one to the left. Inside this callback the name hides
    // the function `blaetter` above.
    const blaetter = [0.3, 0.5].map((u, k) => {
      const ort = aufBogen(a, b, c, u);
      const s = k % 2 ? 1 : -1;
      return `M${p(ort.x, ort.y)}q${p(s * r * 0.5, -r * 0.25, s * r * 0.95, -r * 1.1)}q${p(-s * r * 0.85, r * 0.2, -s * r * 0.95, r * 1.1)}z`;
    });
    return {
      gruen:
        linie(`M${p(...a)}Q${p(...b, ...c)}`, '@accent', r * 0.09) +
        flaeche(blaetter.join(''), '@accent'),
      bluete: bluete(c[0], c[1], r * (0.72 + 0.4 * streuung(i, 0.6)), i, neigung / 6),
    };
  });
  // All the green comes first, so that no stem of this patch crosses one of its blossoms.
  return stiele.map((s) => s.gruen).join('') + stiele.map((s) => s.bluete).join('');
}

export const blumenwiese: Idee = {
  farben: (welt) => {
    const { papier, tinte, bunt } = aufPapier(welt);
    // Stems and the hearts of the daisies keep fixed colours; the others follow the chosen
    // palette.
    return {
      bg: getoent(papier, bunt),
      fg: tinte,
      accent: '#5B7F4B',
      deko: gemischt(bunt, '#ffffff', 0.1),
      zwei: gemischt(bunt, '#ffffff', 0.5),
      drei: '#F0B429',
    };
  },
  karte: {
    fotos: [[130, 60, 1540, 842]],
    name: { x: 900, y: 1000, size: 108, breite: 960 },
    tag: { x: 900, y: 1112, size: 40 },
    vorn: svg(
      KARTE,
      SAMEN + wiese(46, 290, 1210, 500, 10, 54) + wiese(1754, 1510, 1210, 470, 10, 54),
    ),
  },
  streifen: {
    fotos: stapel(4, 44, 512, 296, 14),
    name: { x: 300, y: 1356, size: 78, breite: 400 },
    tag: { x: 300, y: 1438, size: 34 },
    antwort: { x: 300, y: 1496, size: 34, breite: 320 },
    unterschrift: { x: 300, y: 1582, breite: 230, hoehe: 76 },
    vorn: svg(
      STREIFEN,
      SAMEN + wiese(22, 310, 1810, 520, 12, 34) + wiese(578, 300, 1810, 470, 12, 34),
    ),
  },
};
