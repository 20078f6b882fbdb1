import { zeile, zelle } from '../bausteine.ts';
import { type Idee, KARTE, STREIFEN } from './idee.ts';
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
function mass(x1: number, y1: number, x2: number, y2: number, hilf: number): string {
  const quer = y1 === y2;
  const s = 20;
  const pfeil = quer
    ? `M${p(x1 + s, y1 - s / 2)}L${p(x1, y1)}l${p(s, s / 2)}M${p(x2 - s, y2 - s / 2)}L${p(x2, y2)}l${p(-s, s / 2)}`
    : `M${p(x1 - s / 2, y1 + s)}L${p(x1, y1)}l${p(s / 2, s)}M${p(x2 - s / 2, y2 - s)}L${p(x2, y2)}l${p(s / 2, -s)}`;
  const enden = quer
    ? `M${p(x1, y1 - 18)}V${p(y1 + hilf)}M${p(x2, y2 - 18)}V${p(y2 + hilf)}`
    : `M${p(x1 - 18, y1)}H${p(x1 + hilf)}M${p(x2 - 18, y2)}H${p(x2 + hilf)}`;
  return linie(`M${p(x1, y1)}L${p(x2, y2)}${pfeil}`, '@accent', 4) + linie(enden, '@accent', 2.5);
}

const ecken = (x: number, y: number, w: number, h: number, l: number): string =>
  linie(
    `M${p(x, y + l)}v${-l}h${l}M${p(x + w - l, y)}h${l}v${l}M${p(x + w, y + h - l)}v${l}h${-l}M${p(x + l, y + h)}h${-l}v${-l}`,
    '@fg',
    7,
  );

export const bauplan: Idee = {
  karte: (schrift) => {
    const { b, h } = KARTE;
    return {
      format: 'postkarte-4x6',
      cells: [zelle([180 / b, 130 / h, 1530 / b, 780 / h])],
      texts: {
        title: zeile(0.525, 0.852, { size: 84 * schrift.groesse, font: schrift.name, bold: true }),
        line1: zeile(0.525, 0.93, { size: 36, font: schrift.tag, color: '@accent', z: 41 }),
      },
      kunst: [
        { z: 1, svg: svg(b, h, raster(b, h, 60)) },
        {
          z: 20,
          svg: svg(
            b,
            h,
            mass(180, 78, 1710, 78, 44) +
              mass(112, 130, 112, 910, 56) +
              ecken(166, 116, 1558, 808, 70),
          ),
        },
      ],
    };
  },
  streifen: (schrift) => {
    const { b, h } = STREIFEN;
    return {
      format: 'streifen-2x6',
      cells: [90, 514, 938].map((y, i) => zelle([100 / b, y / h, 450 / b, 400 / h], { z: 10 + i })),
      texts: {
        title: zeile(0.5, 0.836, { size: 62 * schrift.groesse, font: schrift.name, bold: true }),
        line1: zeile(0.5, 0.89, { size: 30, font: schrift.tag, color: '@accent', z: 41 }),
      },
      kunst: [
        { z: 1, svg: svg(b, h, raster(b, h, 50)) },
        {
          z: 20,
          svg: svg(
            b,
            h,
            mass(100, 52, 550, 52, 30) +
              [90, 514, 938].map((y) => mass(56, y, 56, y + 400, 36)).join(''),
          ),
        },
      ],
    };
  },
};
