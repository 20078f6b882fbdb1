import { gemischt } from '../../../gemeinsam/farbe.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufGrund } from './toene.ts';
import { linie, p, reihe, stern, svg } from './zeichnen.ts';

// The photo stands below a pointed arch in a wall of eight-pointed stars.

/** Stars of two squares each, with the crosses that lie between them. */
function sterne(b: number, h: number, w: number): string {
  const r = w / 2;
  const k = r * Math.SQRT1_2;
  const quadrate = (x: number, y: number) =>
    `M${p(x, y - r)}L${p(x + r, y)}L${p(x, y + r)}L${p(x - r, y)}zM${p(x - k, y - k)}H${p(x + k)}V${p(y + k)}H${p(x - k)}z`;
  return linie(
    reihe(Math.ceil(h / w) + 1, (j) =>
      reihe(Math.ceil(b / w) + 1, (i) => quadrate(i * w, j * w)).join(''),
    ).join(''),
    '@deko',
    w * 0.045,
  );
}

/** An opening from x to x + w whose top rises to a point. */
function fenster(x: number, w: number, spitze: number, schulter: number, unten: number): string {
  const [m, h] = [x + w / 2, schulter - spitze];
  return (
    `M${p(x, unten)}V${p(schulter)}` +
    `C${p(x, spitze + h * 0.42, m - w * 0.14, spitze + h * 0.46, m, spitze)}` +
    `C${p(m + w * 0.14, spitze + h * 0.46, x + w, spitze + h * 0.42, x + w, schulter)}V${p(unten)}z`
  );
}

/** The wall around the windows; below a certain height it is plain. */
const wand = (b: number, h: number, muster: number, w: number, fotos: string) =>
  `<clipPath id="w"><path d="M0 0H${b}V${muster}H0z${fotos}" clip-rule="evenodd"/></clipPath>` +
  `<path d="M0 0H${b}V${h}H0z${fotos}" fill="@bg" fill-rule="evenodd"/>` +
  `<g clip-path="url(#w)">${sterne(b, muster, w)}</g>` +
  linie(`M0 ${muster}H${b}`, '@accent', w * 0.05) +
  linie(fotos, '@accent', w * 0.09);

const FOTOS = stapel(4, 152, 470, 280, 22);

export const sternmuster: Idee = {
  farben: (welt) => {
    const { grund, knopf, schrift } = aufGrund(welt);
    return {
      bg: grund,
      fg: schrift,
      accent: knopf,
      deko: gemischt(grund, knopf, 0.42),
      zwei: knopf,
      drei: schrift,
    };
  },
  karte: {
    fotos: [[226, 176, 1348, 736]],
    name: { x: 900, y: 1016, size: 108 },
    tag: { x: 900, y: 1120, size: 40 },
    vorn: svg(
      KARTE,
      wand(1800, 1200, 940, 120, fenster(226, 1348, 34, 176, 912)) +
        stern(900, 128, 26, '@accent', 8),
    ),
  },
  streifen: {
    fotos: FOTOS,
    name: { x: 300, y: 1448, size: 80 },
    tag: { x: 300, y: 1534, size: 36 },
    vorn: svg(
      STREIFEN,
      wand(
        600,
        1800,
        1370,
        60,
        FOTOS.map(([x, y, w, h], i) => fenster(x, w, i ? y : 34, y, y + h)).join(''),
      ) + stern(300, 112, 14, '@accent', 8),
    ),
  },
};
