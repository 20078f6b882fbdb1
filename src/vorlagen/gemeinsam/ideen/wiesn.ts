import { WEISS } from '../../../gemeinsam/farbe.ts';
import { textfeld, zeile, zelle } from '../bausteine.ts';
import { gemischt, lesbar } from '../farben.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { flaeche, gruppe, linie, p, reihe, svg } from './zeichnen.ts';

// The photo lies on the lozenged tablecloth, and a gingerbread heart hangs over its corner.

/** Slanting lozenges in rows, as on the flag. */
function rauten(b: number, h: number, w: number): string {
  const hoch = w * 1.25;
  const schraeg = w * 0.32;
  const zeilen = Math.ceil(h / hoch) + 1;
  const spalten = Math.ceil((b + zeilen * schraeg) / w) + 1;
  const eine = (i: number, j: number) =>
    `M${p(i * w - j * schraeg, j * hoch)}l${p(w / 2 - schraeg / 2, hoch / 2)}l${p(-w / 2 - schraeg / 2, hoch / 2)}l${p(-w / 2 + schraeg / 2, -hoch / 2)}z`;
  return flaeche(
    reihe(zeilen, (j) => reihe(spalten, (i) => eine(i, j)).join('')).join(''),
    '@deko',
  );
}

const HERZ =
  'M0 92C-46 50 -104 14 -104 -40C-104 -84 -70 -100 -44 -100C-20 -100 -6 -86 0 -70C6 -86 20 -100 44 -100C70 -100 104 -84 104 -40C104 14 46 50 0 92z';

const lebkuchenherz = (x: number, y: number, s: number): string =>
  gruppe(
    `translate(${p(x, y)}) rotate(7) scale(${s})`,
    linie(
      'M0 -74C-26 -150 -74 -148 -70 -116C-66 -92 -26 -92 0 -74C26 -92 66 -92 70 -116C74 -148 26 -150 0 -74M0 -74L-34 -20M0 -74L34 -20',
      '@drei',
      13,
    ) +
      flaeche(HERZ, '#6B3A1E') +
      linie(HERZ, '#8A4F2B', 6) +
      gruppe('scale(0.86)', linie(HERZ, '#FFFFFF', 7, ' stroke-dasharray="0.1 13"')),
  );

export const wiesn: Idee = {
  farben: ({ farben: [grund] }) => {
    const tinte = lesbar(grund, WEISS, 40, true);
    return {
      ...{ bg: WEISS, fg: tinte, accent: tinte, deko: gemischt(grund, WEISS, 0.25) },
      ...{ zwei: grund, drei: gemischt(tinte, '#000000', 0.15) },
    };
  },
  karte: (schrift) => {
    const { b, h } = KARTE;
    return {
      format: 'postkarte-4x6',
      cells: [
        zelle([96 / b, 76 / h, 1608 / b, 800 / h], { rahmen: '@bg', rahmenB: 22, schatten: true }),
      ],
      texts: {
        line1: zeile(0.4, 0.937, { size: 42, font: schrift.tag, color: schrift.tagfarbe, z: 41 }),
      },
      extras: [
        textfeld('{event}', [0.06, 0.79, 0.68, 0.12], {
          size: 104 * schrift.groesse,
          font: schrift.name,
        }),
        textfeld(schrift.ruf, [0.788, 0.762, 0.136, 0.1], {
          ...{ size: 66, font: 'hand', color: '#FFFFFF', bold: true, r: 7, z: 42 },
        }),
      ],
      kunst: [
        { z: 1, svg: svg(b, h, rauten(b, h, 84) + flaeche(`M0 926H${b}V${h}H0z`, '@bg')) },
        { z: 30, svg: svg(b, h, lebkuchenherz(1540, 982, 1.75)) },
      ],
    };
  },
  streifen: (schrift) => {
    const { b, h } = STREIFEN;
    return {
      format: 'streifen-2x6',
      cells: stapel(3, 44, 512, 408, 16).map(({ x, y, w, h: hoch }, i) =>
        zelle([x / b, y / h, w / b, hoch / h], { z: 10 + i, rahmen: '@bg', rahmenB: 12 }),
      ),
      texts: {
        title: zeile(0.5, 0.9, { size: 76 * schrift.groesse, font: schrift.name }),
        line1: zeile(0.5, 0.95, { size: 34, font: schrift.tag, color: schrift.tagfarbe, z: 41 }),
      },
      extras: [
        textfeld(schrift.ruf, [0.32, 0.777, 0.36, 0.04], {
          ...{ size: 50, font: 'hand', color: '#FFFFFF', bold: true, r: 7, z: 42 },
        }),
      ],
      kunst: [
        { z: 1, svg: svg(b, h, rauten(b, h, 56) + flaeche(`M0 1440H${b}V${h}H0z`, '@bg')) },
        { z: 30, svg: svg(b, h, lebkuchenherz(300, 1448, 1.28)) },
      ],
    };
  },
};
