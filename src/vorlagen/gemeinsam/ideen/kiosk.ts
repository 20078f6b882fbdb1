import { WEISS } from '../../../gemeinsam/farbe.ts';
import { gemischt } from '../farben.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufPapier } from './toene.ts';
import { flaeche, p, rechteck, reihe, svg, z } from './zeichnen.ts';

// The photo is served over the counter of a summer kiosk, under its striped awning.

function markise(x: number, y: number, w: number, h: number, n: number): string {
  const s = w / n;
  const bahn = (i: number, dy: number) =>
    `M${p(x + i * s, y + dy)}h${z(s)}v${z(h)}a${p(s / 2, s / 2)} 0 0 1 ${p(-s, 0)}z`;
  const bahnen = (rest: number) => reihe(n, (i) => (i % 2 === rest ? bahn(i, 0) : '')).join('');
  const schatten = reihe(n, (i) => bahn(i, 16)).join('');
  return (
    `<path d="${schatten}" fill="#000000" fill-opacity="0.22"/>` +
    flaeche(bahnen(0), '@accent') +
    flaeche(bahnen(1), '@deko') +
    rechteck(x - 10, y - 14, w + 20, 26, '@zwei')
  );
}

const theke = (x: number, y: number, w: number, dicke: number): string =>
  rechteck(x, y, w, dicke, '@zwei') + rechteck(x + 16, y + dicke, w - 32, dicke * 0.45, '@drei');

export const kiosk: Idee = {
  farben: (welt) => {
    const { papier, tinte, bunt, zweites } = aufPapier(welt);
    return {
      bg: papier,
      fg: tinte,
      accent: bunt,
      deko: WEISS,
      zwei: zweites,
      drei: gemischt(zweites, '#000000', 0.25),
    };
  },
  karte: {
    fotos: [[110, 90, 1580, 830]],
    name: { x: 900, y: 1042, size: 96 },
    tag: { x: 900, y: 1138, size: 42 },
    vorn: svg(KARTE, theke(60, 905, 1680, 34) + markise(60, 44, 1680, 96, 14)),
  },
  streifen: {
    fotos: stapel(4, 66, 512, 341, 12),
    name: { x: 300, y: 1595, size: 78 },
    tag: { x: 300, y: 1703, size: 34 },
    vorn: svg(STREIFEN, theke(26, 1462, 548, 24) + markise(26, 36, 548, 60, 8)),
  },
};
