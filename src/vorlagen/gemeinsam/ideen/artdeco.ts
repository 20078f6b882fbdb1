import { textfeld, zeile, zelle } from '../bausteine.ts';
import { type Idee, KARTE, STREIFEN } from './idee.ts';
import { aufGrund } from './toene.ts';
import { gespiegelt, kreis, linie, p, reihe, svg } from './zeichnen.ts';

// A stage of the twenties: stepped corners, double lines, and a fan that opens below the photo.

/** A rectangle whose corners are stepped inwards. */
const gestuft = (x: number, y: number, w: number, h: number, s: number): string =>
  `M${p(x + 2 * s, y)}H${p(x + w - 2 * s)}v${s}h${s}v${s}h${s}V${p(y + h - 2 * s)}h${-s}v${s}h${-s}v${s}` +
  `H${p(x + 2 * s)}v${-s}h${-s}v${-s}h${-s}V${p(y + 2 * s)}h${s}v${-s}h${s}z`;

/** Rays from a point, from the left over the top to the right. */
const faecher = (x: number, y: number, innen: number, aussen: number, n: number): string => {
  const strahlen = reihe(n, (i) => {
    const winkel = Math.PI * (1 + (i + 0.5) / n);
    const [c, s] = [Math.cos(winkel), Math.sin(winkel)];
    const bis = i % 2 ? aussen * 0.86 : aussen;
    return `M${p(x + innen * c, y + innen * s)}L${p(x + bis * c, y + bis * s)}`;
  });
  const boegen = [innen, innen - 12].map((r) => `M${p(x - r, y)}A${p(r, r)} 0 0 1 ${p(x + r, y)}`);
  return linie(strahlen.join('') + boegen.join(''), '@accent', 3.5);
};

export const artdeco: Idee = {
  farben: (welt) => {
    const { grund, flaeche, knopf, schrift } = aufGrund(welt);
    return { bg: grund, fg: schrift, accent: knopf, deko: flaeche, zwei: schrift, drei: knopf };
  },
  karte: (schrift) => {
    const { b, h } = KARTE;
    const loch = gestuft(120, 96, 1560, 800, 34);
    return {
      format: 'postkarte-4x6',
      cells: [zelle([120 / b, 96 / h, 1560 / b, 800 / h])],
      texts: {
        line1: zeile(0.5, 0.938, { size: 42, font: schrift.tag, color: schrift.tagfarbe, z: 41 }),
      },
      extras: [
        textfeld('{event}', [0.23, 0.8, 0.54, 0.12], {
          size: 104 * schrift.groesse,
          font: schrift.name,
        }),
      ],
      kunst: [
        {
          z: 20,
          svg: svg(
            b,
            h,
            `<path d="M0 0H${b}V${h}H0z${loch}" fill="@bg" fill-rule="evenodd"/>` +
              linie(gestuft(96, 72, 1608, 848, 34), '@accent', 4) +
              linie(gestuft(82, 58, 1636, 876, 34), '@accent', 1.8) +
              gespiegelt(b, faecher(215, 1150, 46, 170, 13)),
          ),
        },
      ],
    };
  },
  streifen: (schrift) => {
    const { b, h } = STREIFEN;
    const fotos = [60, 492, 924].map((y) => gestuft(56, y, 488, 410, 18));
    return {
      format: 'streifen-2x6',
      cells: [60, 492, 924].map((y, i) => zelle([56 / b, y / h, 488 / b, 410 / h], { z: 10 + i })),
      texts: {
        title: zeile(0.5, 0.815, { size: 74 * schrift.groesse, font: schrift.name }),
        line1: zeile(0.5, 0.868, { size: 34, font: schrift.tag, color: schrift.tagfarbe, z: 41 }),
      },
      kunst: [
        {
          z: 20,
          svg: svg(
            b,
            h,
            `<path d="M0 0H${b}V${h}H0z${fotos.join('')}" fill="@bg" fill-rule="evenodd"/>` +
              linie(gestuft(34, 38, 532, 1318, 18), '@accent', 3) +
              faecher(300, 1760, 40, 150, 17) +
              kreis(300, 1752, 9, '@accent'),
          ),
        },
      ],
    };
  },
};
