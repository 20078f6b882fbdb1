import { textfeld, zeile, zelle } from '../bausteine.ts';
import { type Idee, KARTE, STREIFEN } from './idee.ts';
import { flaeche, gruppe, linie, p, reihe, svg } from './zeichnen.ts';

// The photo lies on the lozenged tablecloth, and a gingerbread heart hangs over its corner.

function rauten(b: number, h: number, w: number): string {
  const hoch = w * 1.7;
  const eine = (x: number, y: number) =>
    `M${p(x, y)}l${p(w / 2, hoch / 2)}l${p(-w / 2, hoch / 2)}l${p(-w / 2, -hoch / 2)}z`;
  const alle = reihe(Math.ceil(h / hoch) + 1, (j) =>
    reihe(Math.ceil(b / w) + 1, (i) => eine(i * w, j * hoch)).join(''),
  );
  return gruppe(
    `rotate(-14 ${b / 2} ${h / 2}) translate(${p(-b * 0.15, -h * 0.1)}) scale(1.35)`,
    flaeche(alle.join(''), '@deko'),
  );
}

const HERZ =
  'M0 92C-46 50 -104 14 -104 -40C-104 -84 -70 -100 -44 -100C-20 -100 -6 -86 0 -70C6 -86 20 -100 44 -100C70 -100 104 -84 104 -40C104 14 46 50 0 92z';

const lebkuchenherz = (x: number, y: number, s: number): string =>
  gruppe(
    `translate(${p(x, y)}) rotate(7) scale(${s})`,
    linie('M-40 -96C-60 -170 -30 -230 6 -300M40 -96C62 -170 40 -230 6 -300', '@accent', 7) +
      flaeche(HERZ, '#6B3A1E') +
      linie(HERZ, '#8A4F2B', 6) +
      gruppe('scale(0.86)', linie(HERZ, '#FFFFFF', 7, ' stroke-dasharray="0.1 13"')),
  );

export const wiesn: Idee = {
  karte: (schrift) => {
    const { b, h } = KARTE;
    return {
      format: 'postkarte-4x6',
      cells: [
        zelle([110 / b, 80 / h, 1580 / b, 800 / h], { rahmen: '@bg', rahmenB: 22, schatten: true }),
      ],
      texts: {
        title: zeile(0.46, 0.845, { size: 100 * schrift.groesse, font: schrift.name }),
        line1: zeile(0.46, 0.925, { size: 36, font: schrift.tag, color: '@accent', z: 41 }),
      },
      extras: [
        textfeld('O’zapft is!', [0.79, 0.72, 0.13, 0.1], {
          size: 60,
          font: 'hand',
          color: '#FFFFFF',
          bold: true,
          r: 7,
          z: 42,
        }),
      ],
      kunst: [
        { z: 1, svg: svg(b, h, rauten(b, h, 90) + flaeche(`M0 930H${b}V${h}H0z`, '@bg')) },
        { z: 30, svg: svg(b, h, lebkuchenherz(1540, 930, 1.75)) },
      ],
    };
  },
  streifen: (schrift) => {
    const { b, h } = STREIFEN;
    return {
      format: 'streifen-2x6',
      cells: [44, 472, 900].map((y, i) =>
        zelle([44 / b, y / h, 512 / b, 412 / h], { z: 10 + i, rahmen: '@bg', rahmenB: 12 }),
      ),
      texts: {
        title: zeile(0.5, 0.872, { size: 72 * schrift.groesse, font: schrift.name }),
        line1: zeile(0.5, 0.93, { size: 30, font: schrift.tag, color: '@accent', z: 41 }),
      },
      extras: [],
      kunst: [
        { z: 1, svg: svg(b, h, rauten(b, h, 60) + flaeche(`M0 1460H${b}V${h}H0z`, '@bg')) },
        { z: 30, svg: svg(b, h, lebkuchenherz(452, 1330, 0.9)) },
      ],
    };
  },
};
