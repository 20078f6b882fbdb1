/*
 * Builds a kiosk around the photos from posts, a counter and a striped awning. The order matters:
 * the counter covers the feet of the posts, and the awning comes last so that it covers their
 * tops. The posts adjoin the photo on the card, which spans 200 to 1600, and the counter begins at
 * its lower edge, 238 + 776 = 1014.
 */
import { gemischt, WEISS } from '../../../gemeinsam/farbe.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufPapier } from './toene.ts';
import { flaeche, p, rechteck, reihe, svg, z } from './zeichnen.ts';

// The photo is served over the counter of a summer kiosk: the name is on the sign above the awning.

function markise(x: number, y: number, w: number, h: number, n: number): string {
  const s = w / n;
  // One strip of cloth: straight down by h, then a half circle back to the left. On the card s is
  // 1680 / 20 = 84, so it hangs 26 + 42 = 68 below y.
  const bahn = (i: number, dy: number) =>
    `M${p(x + i * s, y + dy)}h${z(s)}v${z(h)}a${p(s / 2, s / 2)} 0 0 1 ${p(-s, 0)}z`;
  const bahnen = (rest: number) => reihe(n, (i) => (i % 2 === rest ? bahn(i, 0) : '')).join('');
  // The shadow is one path for all strips, painted before the cloth, so only the part below the
  // scallops remains visible.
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

/**
 * The darker right-hand 30 percent gives the post a shaded side.
 */
const pfosten = (x: number, y: number, b: number, h: number): string =>
  rechteck(x, y, b, h, '@zwei') + rechteck(x + b * 0.7, y, b * 0.3, h, '@drei');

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
    fotos: [[200, 238, 1400, 776]],
    name: { x: 900, y: 94, size: 108 },
    tag: { x: 900, y: 1110, size: 44 },
    vorn: svg(
      KARTE,
      pfosten(150, 200, 50, 820) +
        pfosten(1600, 200, 50, 820) +
        theke(50, 1014, 1700, 32) +
        markise(60, 176, 1680, 26, 20),
    ),
  },
  streifen: {
    fotos: stapel(4, 196, 492, 312, 10),
    name: { x: 300, y: 82, size: 78, breite: 520, hoehe: 100 },
    tag: { x: 300, y: 1566, size: 38 },
    vorn: svg(
      STREIFEN,
      pfosten(34, 160, 20, 1320) +
        pfosten(546, 160, 20, 1320) +
        theke(14, 1478, 572, 24) +
        markise(20, 150, 560, 14, 10),
    ),
  },
};
