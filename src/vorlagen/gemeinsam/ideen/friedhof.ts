import { zeile, zelle } from '../bausteine.ts';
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
      ...{ bg: grund, fg: schrift, accent: knopf, deko: gemischt(knopf, grund, 0.2) },
      ...{ zwei: flaeche, drei: zustand },
    };
  },
  karte: (schrift) => {
    const { b, h } = KARTE;
    return {
      format: 'postkarte-4x6',
      cells: [zelle([90 / b, 130 / h, 1620 / b, 780 / h])],
      texts: {
        title: zeile(0.5, 0.862, { size: 124 * schrift.groesse, font: schrift.name }),
        line1: zeile(0.5, 0.947, { size: 42, font: schrift.tag, color: schrift.tagfarbe, z: 41 }),
      },
      kunst: [
        {
          z: 1,
          svg: svg(
            b,
            h,
            kreis(1480, 190, 250, '@accent') +
              kreis(1420, 120, 30, '@deko') +
              kreis(1560, 90, 18, '@deko'),
          ),
        },
        {
          z: 20,
          svg: svg(
            b,
            h,
            zaun(b, 790, 930, 75, 17) +
              fledermaus(1330, 150, 1.5, -10, '@bg') +
              fledermaus(1600, 240, 0.9, 14, '@bg') +
              fledermaus(210, 120, 0.8, 12, '@accent') +
              fledermaus(400, 76, 0.5, -14, '@accent'),
          ),
        },
      ],
    };
  },
  streifen: (schrift) => {
    const { b, h } = STREIFEN;
    return {
      format: 'streifen-2x6',
      cells: stapel(4, 120, 512, 330, 12).map(({ x, y, w, h: hoch }, i) =>
        zelle([x / b, y / h, w / b, hoch / h], { z: 10 + i }),
      ),
      texts: {
        title: zeile(0.5, 0.888, { size: 92 * schrift.groesse, font: schrift.name }),
        line1: zeile(0.5, 0.944, { size: 34, font: schrift.tag, color: schrift.tagfarbe, z: 41 }),
      },
      kunst: [
        { z: 1, svg: svg(b, h, kreis(460, 130, 110, '@accent')) },
        {
          z: 20,
          svg: svg(
            b,
            h,
            zaun(b, 1396, 1490, 46, 11) +
              fledermaus(400, 108, 0.75, -10, '@bg') +
              fledermaus(130, 70, 0.42, 12, '@accent') +
              fledermaus(110, 458, 0.55, -8, '@accent') +
              fledermaus(500, 1142, 0.55, 10, '@accent'),
          ),
        },
      ],
    };
  },
};
