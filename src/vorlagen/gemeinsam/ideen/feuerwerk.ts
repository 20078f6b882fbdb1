import { zeile, zelle } from '../bausteine.ts';
import { type Idee, KARTE, STREIFEN } from './idee.ts';
import { kreis, linie, p, reihe, streuung, svg } from './zeichnen.ts';

// Fireworks open behind the photo and reach over its corner.

function rakete(x: number, y: number, r: number, n: number, farbe: string, start = 0): string {
  const strahlen = reihe(n, (i) => {
    const winkel = (2 * Math.PI * i) / n;
    const bis = r * (i % 2 ? 0.66 : 0.86 + 0.14 * streuung(i, start));
    return { c: Math.cos(winkel), s: Math.sin(winkel), bis, fein: i % 2 === 1 };
  });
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

export const feuerwerk: Idee = {
  karte: (schrift) => {
    const { b, h } = KARTE;
    return {
      format: 'postkarte-4x6',
      cells: [zelle([90 / b, 90 / h, 1620 / b, 790 / h])],
      texts: {
        title: zeile(0.5, 0.838, { size: 116 * schrift.groesse, font: schrift.name }),
        line1: zeile(0.5, 0.93, { size: 38, font: schrift.tag, color: '@accent', z: 41 }),
      },
      kunst: [
        {
          z: 20,
          svg: svg(
            b,
            h,
            rakete(1600, 190, 330, 44, '@accent') +
              rakete(1330, 96, 130, 28, '@deko', 0.3) +
              rakete(150, 900, 250, 38, '@accent', 0.6) +
              rakete(330, 1060, 100, 24, '@deko', 0.1) +
              rakete(1590, 1040, 120, 26, '@accent', 0.2),
          ),
        },
      ],
    };
  },
  streifen: (schrift) => {
    const { b, h } = STREIFEN;
    return {
      format: 'streifen-2x6',
      cells: [54, 486, 918].map((y, i) => zelle([44 / b, y / h, 512 / b, 416 / h], { z: 10 + i })),
      texts: {
        title: zeile(0.5, 0.832, { size: 84 * schrift.groesse, font: schrift.name }),
        line1: zeile(0.5, 0.892, { size: 30, font: schrift.tag, color: '@accent', z: 41 }),
      },
      kunst: [
        {
          z: 20,
          svg: svg(
            b,
            h,
            rakete(520, 100, 150, 32, '@accent') +
              rakete(60, 480, 110, 26, '@deko', 0.3) +
              rakete(540, 1330, 130, 30, '@accent', 0.5) +
              rakete(110, 1700, 90, 24, '@accent', 0.2) +
              rakete(500, 1720, 56, 18, '@deko', 0.2),
          ),
        },
      ],
    };
  },
};
