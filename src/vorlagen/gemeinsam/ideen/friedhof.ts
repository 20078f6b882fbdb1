import { gemischt } from '../../../gemeinsam/farbe.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufGrund } from './toene.ts';
import { flaeche, gruppe, kreis, linie, p, reihe, streuung, svg } from './zeichnen.ts';

// The guests are out on the graveyard at night: the moon rises, and a bare tree reaches for them.

/** A bare tree that splits and splits again. */
function baum(x: number, y: number, hoehe: number): string {
  // One path per level of branching, since the stroke width changes with the level. The entries
  // must start as empty strings for the += below, and their number also limits the depth: 7 levels
  // make 127 branches.
  const aeste = reihe(7, () => '');
  const ast = (x: number, y: number, l: number, winkel: number, stufe: number): void => {
    if (stufe === aeste.length) return;
    const [ex, ey] = [x + l * Math.cos(winkel), y + l * Math.sin(winkel)];
    // Bends the branch by moving the control point of its curve off the straight line. Both
    // branches of a fork start at the same x on the same level, so they get the same bend.
    const krumm = winkel + 0.5 * streuung(stufe * 5 + Math.round(x)) - 0.05;
    aeste[stufe] +=
      `M${p(x, y)}Q${p(x + l * 0.55 * Math.cos(krumm), y + l * 0.55 * Math.sin(krumm), ex, ey)}`;
    // The left branch keeps more of the length than the right one, which makes the crown lopsided.
    ast(ex, ey, l * 0.76, winkel - 0.42, stufe + 1);
    ast(ex, ey, l * 0.62, winkel + 0.46, stufe + 1);
  };
  // The y axis points down, so -1.43 radians is upwards with a slight lean to the right.
  ast(x, y, hoehe, -1.43, 0);
  // For a height of 82 the trunk is about 12.5 wide and the last twigs about 2; the added 1 keeps
  // twigs of small trees visible.
  return aeste.map((d, i) => linie(d, '@bg', hoehe * 0.14 * 0.66 ** i + 1)).join('');
}

/**
 * The origin is the foot, and the tilt turns around it. The stone reaches 40 below it so that a
 * tilted base stays in the ground, and its round top adds b / 2 to h: 110 wide and 60 high stands
 * 115 tall.
 */
const stein = (x: number, y: number, b: number, h: number, grad: number): string =>
  gruppe(
    `translate(${p(x, y)}) rotate(${grad})`,
    flaeche(`M${p(-b / 2, 40)}V${p(-h)}A${p(b / 2, b / 2)} 0 0 1 ${p(b / 2, -h)}V40z`, '@bg'),
  );

const kreuz = (x: number, y: number, b: number, h: number, grad: number): string =>
  gruppe(
    `translate(${p(x, y)}) rotate(${grad})`,
    linie(`M0 40V${p(-h)}M${p(-b / 2, -h * 0.68)}H${p(b / 2)}`, '@bg', b * 0.24),
  );

/**
 * Centred on the origin with a span of 200, so a scale of 0.45 gives a bat 90 wide.
 */
const FLEDERMAUS =
  'M0 -8L-7 -26L-13 -10C-32 -30 -66 -34 -100 -22C-82 -12 -76 2 -74 16C-62 6 -48 8 -40 20C-30 8 -18 10 -10 26L0 40L10 26C18 10 30 8 40 20C48 8 62 6 74 16C76 2 82 -12 100 -22C66 -34 32 -30 13 -10L7 -26z';
const fledermaus = (x: number, y: number, s: number, grad: number): string =>
  gruppe(`translate(${p(x, y)}) rotate(${grad}) scale(${s})`, flaeche(FLEDERMAUS, '@bg'));

/** Dark shapes with a rim of moonlight, so that they show on a dark photo too. */
const imMondlicht = (inhalt: string, rand: number): string =>
  gruppe(`translate(${rand} ${-rand})`, inhalt.replaceAll('@bg', '@deko')) + inhalt;

const mond = (x: number, y: number, r: number): string =>
  kreis(x, y, r, '@accent') +
  reihe(4, (i) =>
    kreis(
      x + r * (1.3 * streuung(i, 0.1) - 0.7),
      y + r * (1.2 * streuung(i, 0.5) - 0.5),
      r * (0.07 + 0.03 * i),
      '@deko',
    ),
  ).join('');

/**
 * On the strip the two upper bats sit at the gaps between photos: the first photo ends at 370 and
 * the third at 1054.
 */
export const friedhof: Idee = {
  farben: (welt) => {
    const { grund, flaeche, knopf, zustand, schrift } = aufGrund(welt);
    return {
      bg: grund,
      fg: schrift,
      accent: knopf,
      deko: gemischt(knopf, grund, 0.25),
      zwei: flaeche,
      drei: zustand,
    };
  },
  karte: {
    fotos: [[0, 0, 1800, 1010]],
    name: { x: 900, y: 1026, size: 112 },
    tag: { x: 900, y: 1124, size: 42 },
    vorn: svg(
      KARTE,
      mond(1580, 910, 115) +
        imMondlicht(
          baum(36, 990, 82) +
            stein(1405, 945, 110, 60, 5) +
            stein(1728, 925, 84, 50, -7) +
            kreuz(1265, 965, 84, 140, -6) +
            stein(420, 950, 96, 70, -5) +
            flaeche(
              'M0 930C260 900 420 950 700 960S1180 960 1400 920S1680 890 1800 910V1210H0z',
              '@bg',
            ) +
            fledermaus(1590, 850, 0.45, -10) +
            fledermaus(1130, 860, 0.45, 12) +
            fledermaus(290, 860, 0.4, -14),
          4,
        ),
    ),
  },
  streifen: {
    fotos: stapel(4, 40, 512, 330, 12),
    name: { x: 300, y: 1498, size: 90 },
    tag: { x: 300, y: 1584, size: 36 },
    vorn: svg(
      STREIFEN,
      mond(500, 1356, 62) +
        imMondlicht(
          baum(14, 1410, 30) +
            stein(446, 1370, 54, 40, 5) +
            kreuz(346, 1392, 40, 60, -6) +
            flaeche('M0 1380C120 1360 220 1400 330 1400S500 1360 600 1370V1810H0z', '@bg') +
            fledermaus(500, 1330, 0.3, -10) +
            fledermaus(84, 372, 0.42, 10) +
            fledermaus(520, 1056, 0.38, -12),
          3,
        ),
    ),
  },
};
