import { zeile, zelle } from '../bausteine.ts';
import { type Idee, KARTE, STREIFEN } from './idee.ts';
import { flaeche, linie, p, reihe, svg } from './zeichnen.ts';

// The photo looks out of the breast pocket of a pinstriped suit.

const streifen = (b: number, h: number, abstand: number, versatz = 0): string =>
  linie(
    reihe(Math.ceil(b / abstand), (i) => `M${p(i * abstand + abstand / 2 + versatz, 0)}v${h}`).join(
      '',
    ),
    '@deko',
    3,
  );

/** A pocket from its slanting welt down, with its seams. */
function tasche(b: number, links: number, rechts: number, dicke: number, unten: number): string {
  const rand = b * 0.035;
  const welt = `M${p(rand, links)}L${p(b - rand, rechts)}v${dicke}L${p(rand, links + dicke)}z`;
  const koerper = `M${p(rand + 14, links + dicke)}L${p(b - rand - 14, rechts + dicke)}V${unten}H${p(rand + 14)}z`;
  const naht = ' stroke-dasharray="15 11"';
  return (
    flaeche(
      `M${p(rand, links + 10)}L${p(b - rand, rechts + 10)}v${dicke + 14}L${p(rand, links + dicke + 24)}z`,
      '@zwei',
    ) +
    flaeche(koerper, '@bg') +
    flaeche(welt, '@bg') +
    linie(welt, '@deko', 3) +
    linie(
      `M${p(rand + 16, links + 16)}L${p(b - rand - 16, rechts + 15)}M${p(rand + 16, links + dicke - 14)}L${p(b - rand - 16, rechts + dicke - 15)}`,
      '@accent',
      3.5,
      naht,
    )
  );
}

export const brusttasche: Idee = {
  karte: (schrift) => {
    const { b, h } = KARTE;
    return {
      format: 'postkarte-4x6',
      cells: [zelle([150 / b, 70 / h, 1500 / b, 900 / h], { r: -1.2, rahmen: '@fg', rahmenB: 16 })],
      texts: {
        title: zeile(0.5, 0.792, {
          size: 88 * schrift.groesse,
          font: schrift.name,
          bold: true,
          r: -2,
        }),
        line1: zeile(0.5, 0.925, { size: 38, font: schrift.tag, color: '@accent', z: 41 }),
      },
      kunst: [
        { z: 1, svg: svg(b, h, streifen(b, h, 45)) },
        { z: 20, svg: svg(b, h, tasche(b, 900, 842, 160, h)) },
      ],
    };
  },
  streifen: (schrift) => {
    const { b, h } = STREIFEN;
    return {
      format: 'streifen-2x6',
      cells: [44, 478, 912].map((y, i) =>
        zelle([50 / b, y / h, 500 / b, 420 / h], { z: 10 + i, rahmen: '@fg', rahmenB: 8 }),
      ),
      texts: {
        title: zeile(0.5, 0.762, {
          size: 60 * schrift.groesse,
          font: schrift.name,
          bold: true,
          r: -3,
        }),
        line1: zeile(0.5, 0.862, { size: 30, font: schrift.tag, color: '@accent', z: 41 }),
      },
      kunst: [
        { z: 1, svg: svg(b, h, streifen(b, h, 30)) },
        { z: 20, svg: svg(b, h, tasche(b, 1325, 1297, 120, h)) },
      ],
    };
  },
};
