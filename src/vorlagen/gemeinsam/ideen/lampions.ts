/*
 * Hangs paper lanterns on a sagging string, across the bottom of the photo on the card and above
 * the photos on the strip. A string is described by its width, height and sag, and a lantern by
 * its position and scale; kette works out where the string passes and lampion draws around that
 * centre. On the card the middle stays free, as the name takes up 420 to 1380 there.
 */
import { gemischt } from '../../../gemeinsam/farbe.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufGrund } from './toene.ts';
import { gruppe, linie, p, rechteck, svg } from './zeichnen.ts';

// Paper lanterns hang below the photo: it is warm out here, and nobody wants to go home.

/** A lantern of width 200 on its string; the light in it shines onto its surroundings. */
const lampion = (x: number, y: number, s: number, farbe: string): string => {
  // The sign of w picks the side to which a rib bulges, its size how far. Arc radii can't carry
  // that sign, hence the sweep flag.
  const rippen = [-62, -24, 24, 62].map(
    (w) => `M0 -84A${Math.abs(w)} 84 0 0 ${w > 0 ? 1 : 0} 0 84`,
  );
  // The three halos overlap, so the light grows towards the lantern: 12, then about 23, then about
  // 32 percent. The body must follow them to cover their middle.
  return gruppe(
    `translate(${p(x, y)}) scale(${s})`,
    [1.5, 1.3, 1.14]
      .map((r) => `<ellipse rx="${100 * r}" ry="${84 * r}" fill="${farbe}" fill-opacity="0.12"/>`)
      .join('') +
      `<ellipse rx="100" ry="84" fill="${farbe}"/>` +
      `<ellipse rx="52" ry="46" fill="#ffffff" fill-opacity="0.35"/>` +
      linie(rippen.join(''), '@bg', 3, ' stroke-opacity="0.4"') +
      rechteck(-34, -94, 68, 14, '@drei') +
      rechteck(-34, 80, 68, 14, '@drei'),
  );
};

interface Kette {
  b: number;
  y: number;
  /**
   * How far the string hangs down at its middle.
   */
  tief: number;
  /** Where along the string, and how large. */
  lampions: readonly (readonly [t: number, s: number])[];
}

function kette({ b, y, tief, lampions }: Kette): string {
  // The same curve as the quadratic path below, whose control point lies at twice the sag. At t =
  // 0.055 on the card the string is at about 845, and a lantern of scale 1.1 is centred 94 * 1.1
  // lower, at about 948, so its cap touches the string.
  const hoehe = (t: number) => y + 4 * tief * t * (1 - t);
  return (
    linie(`M0 ${y}Q${b / 2} ${y + 2 * tief} ${b} ${y}`, '@drei', b * 0.0022 + 1.5) +
    lampions
      .map(([t, s], i) =>
        lampion(t * b, hoehe(t) + 94 * s, s, ['@accent', '@deko', '@zwei'][i % 3]!),
      )
      .join('')
  );
}

export const lampions: Idee = {
  farben: (welt) => {
    const { grund, knopf, zustand, schrift } = aufGrund(welt);
    return {
      bg: grund,
      fg: schrift,
      accent: knopf,
      deko: zustand,
      zwei: gemischt(knopf, zustand, 0.5),
      drei: schrift,
    };
  },
  karte: {
    fotos: [[130, 56, 1540, 834]],
    name: { x: 900, y: 994, size: 104, breite: 960 },
    tag: { x: 900, y: 1108, size: 42 },
    vorn: svg(
      KARTE,
      kette({
        b: 1800,
        y: 838,
        tief: 34,
        lampions: [
          [0.055, 1.1],
          [0.16, 0.78],
          [0.84, 0.78],
          [0.945, 1.1],
        ],
      }),
    ),
  },
  streifen: {
    fotos: stapel(4, 124, 512, 294, 14),
    name: { x: 300, y: 1436, size: 80 },
    tag: { x: 300, y: 1524, size: 36 },
    vorn: svg(
      STREIFEN,
      kette({
        b: 600,
        y: 10,
        tief: 26,
        lampions: [
          [0.1, 0.5],
          [0.3, 0.34],
          [0.5, 0.26],
          [0.7, 0.34],
          [0.9, 0.5],
        ],
      }),
    ),
  },
};
