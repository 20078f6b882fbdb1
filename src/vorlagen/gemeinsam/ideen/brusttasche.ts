import { gemischt } from '../../../gemeinsam/farbe.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufGrund } from './toene.ts';
import { flaeche, linie, p, reihe, svg } from './zeichnen.ts';

// The photo looks out of the breast pocket of a pinstriped suit.

const nadelstreifen = (von: number, bis: number, oben: number, unten: number, abstand: number) =>
  linie(
    reihe(Math.floor((bis - von) / abstand), (i) => {
      // Half a step of offset centres a stripe in its step: 45 apart from 0 to 1800 gives 40
      // stripes, from 22.5 to 1777.5.
      const x = von + (i + 0.5) * abstand;
      return `M${p(x, oben)}V${p(unten)}`;
    }).join(''),
    '@deko',
    3,
  );

interface Tasche {
  b: number;
  h: number;
  /** Upper edge of the welt at its left and at its right end. */
  links: number;
  rechts: number;
  dicke: number;
  abstand: number;
}

/**
 * The name in the sheets below depends on these numbers. On the card the middle of the welt is
 * (902 + 846) / 2 + 164 / 2 = 956, the y of the name, and a rise of 56 over a width of 1656 is
 * about 1.9 degrees, its tilt.
 */
function tasche({ b, h, links, rechts, dicke, abstand }: Tasche): string {
  const [x1, x2] = [b * 0.04, b * 0.96];
  // Both ends move by the same dy, so shadow and seams stay parallel to the slanting edge.
  const kante = (dy: number) => `M${p(x1, links + dy)}L${p(x2, rechts + dy)}`;
  const welt = `${kante(0)}v${dicke}L${p(x1, links + dicke)}z`;
  const naht = ' stroke-dasharray="15 12"';
  return (
    flaeche(`${kante(dicke)}V${h}H${p(x1)}z`, '@bg') +
    nadelstreifen(x1, x2, Math.max(links, rechts) + dicke, h, abstand) +
    // The welt casts a thin shadow on the pocket below it.
    linie(kante(dicke + 5), '@zwei', 12) +
    flaeche(welt, '@bg') +
    linie(welt, '@deko', 3) +
    linie(`M${p(x1, links + dicke)}V${h}M${p(x2, rechts + dicke)}V${h}`, '@deko', 3) +
    linie(kante(15) + kante(dicke - 15), '@accent', 3.5, naht) +
    linie(
      `M${p(x1 + 16, links + dicke + 22)}V${h}M${p(x2 - 16, rechts + dicke + 22)}V${h}`,
      '@accent',
      3.5,
      naht,
    )
  );
}

export const brusttasche: Idee = {
  farben: (welt) => {
    const { grund, knopf, schrift } = aufGrund(welt);
    return {
      bg: grund,
      fg: schrift,
      accent: knopf,
      deko: gemischt(grund, knopf, 0.24),
      zwei: gemischt(grund, '#000000', 0.4),
      drei: schrift,
    };
  },
  karte: {
    fotos: [[170, 66, 1460, 880]],
    rand: { rahmen: '@fg', rahmenB: 18, r: -1.5 },
    name: { x: 900, y: 956, size: 92, r: -1.9, bold: true },
    tag: { x: 900, y: 1118, size: 44 },
    hinten: svg(KARTE, nadelstreifen(0, 1800, 0, 1200, 45)),
    vorn: svg(KARTE, tasche({ ...KARTE, links: 902, rechts: 846, dicke: 164, abstand: 45 })),
  },
  streifen: {
    fotos: stapel(4, 44, 500, 312, 14),
    rand: { rahmen: '@fg', rahmenB: 9 },
    name: { x: 300, y: 1377, size: 62, r: -3, bold: true },
    tag: { x: 300, y: 1540, size: 34 },
    hinten: svg(STREIFEN, nadelstreifen(0, 600, 0, 1800, 30)),
    vorn: svg(
      STREIFEN,
      tasche({ ...STREIFEN, links: 1326, rechts: 1298, dicke: 130, abstand: 30 }),
    ),
  },
};
