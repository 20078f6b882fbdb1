import { gemischt } from '../farben.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufGrund } from './toene.ts';
import { flaeche, gruppe, kreis, p, rechteck, reihe, streuung, svg, z } from './zeichnen.ts';

// The guests stand behind the iron fence of the graveyard; the moon is up and the bats are out.

const stab = (x: number, oben: number, unten: number, d: number): string =>
  `M${p(x - d / 2, unten)}V${p(oben + 26)}h${z(-d * 0.5)}L${p(x, oben - 26)}l${p(d, 52)}h${z(-d * 0.5)}V${z(unten)}z`;

function zaun(b: number, oben: number, unten: number, abstand: number, d: number): string {
  const n = Math.round(b / abstand);
  const staebe = reihe(n, (i) =>
    stab(((i + 0.5) * b) / n, oben + 22 * streuung(i, 0.1) + (i % 4 === 1 ? -26 : 0), unten, d),
  );
  return (
    flaeche(staebe.join(''), '@bg') +
    rechteck(0, oben + 56, b, d * 0.8, '@bg') +
    rechteck(0, unten - 34, b, d, '@bg')
  );
}

const FLEDERMAUS =
  'M0 -8L-7 -26L-13 -10C-32 -30 -66 -34 -100 -22C-82 -12 -76 2 -74 16C-62 6 -48 8 -40 20C-30 8 -18 10 -10 26L0 40L10 26C18 10 30 8 40 20C48 8 62 6 74 16C76 2 82 -12 100 -22C66 -34 32 -30 13 -10L7 -26z';
const fledermaus = (x: number, y: number, s: number, grad: number, farbe: string): string =>
  gruppe(`translate(${p(x, y)}) rotate(${grad}) scale(${s})`, flaeche(FLEDERMAUS, farbe));

export const friedhof: Idee = {
  farben: (welt) => {
    const { grund, flaeche, knopf, zustand, schrift } = aufGrund(welt);
    return {
      bg: grund,
      fg: schrift,
      accent: knopf,
      deko: gemischt(knopf, grund, 0.2),
      zwei: flaeche,
      drei: zustand,
    };
  },
  karte: {
    fotos: [[90, 130, 1620, 780]],
    name: { x: 900, y: 1034, size: 124 },
    tag: { x: 900, y: 1136, size: 42 },
    hinten: svg(
      KARTE,
      kreis(1480, 190, 250, '@accent') +
        kreis(1420, 120, 30, '@deko') +
        kreis(1560, 90, 18, '@deko'),
    ),
    vorn: svg(
      KARTE,
      zaun(1800, 790, 930, 75, 17) +
        fledermaus(1330, 150, 1.5, -10, '@bg') +
        fledermaus(1600, 240, 0.9, 14, '@bg') +
        fledermaus(210, 120, 0.8, 12, '@accent') +
        fledermaus(400, 76, 0.5, -14, '@accent'),
    ),
  },
  streifen: {
    fotos: stapel(4, 120, 512, 330, 12),
    name: { x: 300, y: 1598, size: 92 },
    tag: { x: 300, y: 1699, size: 34 },
    hinten: svg(STREIFEN, kreis(460, 130, 110, '@accent')),
    vorn: svg(
      STREIFEN,
      zaun(600, 1396, 1500, 46, 11) +
        fledermaus(400, 108, 0.75, -10, '@bg') +
        fledermaus(130, 70, 0.42, 12, '@accent') +
        fledermaus(110, 458, 0.55, -8, '@accent') +
        fledermaus(500, 1142, 0.55, 10, '@accent'),
    ),
  },
};
