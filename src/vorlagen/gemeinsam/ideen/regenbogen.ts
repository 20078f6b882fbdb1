import { type Idee, KARTE, STREIFEN } from './idee.ts';
import { aufPapier } from './toene.ts';
import { kreis, linie, reihe, svg } from './zeichnen.ts';

// The guests stand under a rainbow.

const FARBEN = ['#7A3FA0', '#2B6CC4', '#2FA84F', '#FFD23F', '#F58A1F', '#E4252B'];

/** The photo's arch: from (x, unten) up to `schulter`, over the top at `oben`, and down again. */
interface Bogen {
  x: number;
  w: number;
  oben: number;
  schulter: number;
  unten: number;
}

const linienzug = ({ x, w, oben, schulter, unten }: Bogen, a: number): string =>
  `M${x - a} ${unten}V${schulter}A${w / 2 + a} ${schulter - oben + a} 0 0 1 ${x + w + a} ${schulter}V${unten}`;

function regen(b: number, bogen: Bogen, band: number): string {
  const { x, w, oben, schulter } = bogen;
  const ecken = `M${x - 2} ${oben - 2}V${schulter}A${w / 2} ${schulter - oben} 0 0 1 ${x + w} ${schulter}h2V${oben - 2}z`;
  return (
    `<path d="${ecken}" fill="@bg"/>` +
    FARBEN.map((farbe, i) => linie(linienzug(bogen, (i + 0.5) * band), farbe, band + 1)).join('') +
    [x - 3 * band, b - x + 3 * band].map((mitte) => wolke(mitte, bogen.unten, band * 4)).join('')
  );
}

const wolke = (x: number, y: number, r: number): string =>
  reihe(2, (i) => {
    const [farbe, dy] = i ? ['#ffffff', 0] : ['@deko', r * 0.08];
    return (
      kreis(x - r * 0.72, y + r * 0.12 + dy, r * 0.42, farbe) +
      kreis(x - r * 0.12, y - r * 0.16 + dy, r * 0.56, farbe) +
      kreis(x + r * 0.58, y + r * 0.06 + dy, r * 0.46, farbe)
    );
  }).join('');

export const regenbogen: Idee = {
  farben: (welt) => {
    const { papier, tinte, zeile } = aufPapier(welt);
    return { bg: papier, fg: tinte, accent: zeile, deko: '#C9D3DE', zwei: zeile, drei: tinte };
  },
  karte: {
    fotos: [[300, 210, 1200, 716]],
    name: { x: 900, y: 1032, size: 112, breite: 1100 },
    tag: { x: 900, y: 1118, size: 42 },
    vorn: svg(KARTE, regen(1800, { x: 300, w: 1200, oben: 210, schulter: 560, unten: 926 }, 28)),
  },
  streifen: {
    fotos: [84, 504, 914].map((y, i) => [90, y, 420, i ? 396 : 406] as const),
    name: { x: 300, y: 1486, size: 80, breite: 500 },
    tag: { x: 300, y: 1580, size: 36 },
    vorn: svg(STREIFEN, regen(600, { x: 90, w: 420, oben: 84, schulter: 250, unten: 1310 }, 10)),
  },
};
