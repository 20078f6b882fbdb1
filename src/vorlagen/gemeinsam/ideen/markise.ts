/*
 * Draws an awning and a counter over the photos and returns complete sheets with cells, texts and
 * artwork. The sheets are functions, since the typefaces and the size factor of the title come in
 * through schrift. Positions of cells and texts are shares of the sheet, while the artwork is
 * drawn in its pixels.
 */
import { WEISS } from '../../../gemeinsam/farbe.ts';
import { zeile, zelle } from '../bausteine.ts';
import { gemischt } from '../farben.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufPapier } from './toene.ts';
import { flaeche, p, rechteck, reihe, svg, z } from './zeichnen.ts';

// The photo is served over the counter of a summer kiosk, under its striped awning.

function markise(x: number, y: number, w: number, h: number, n: number): string {
  const s = w / n;
  // The strip ends in a half circle as wide as itself. With 14 strips on 1680 s is 120, so the
  // cloth reaches 44 + 96 + 60 = 200 on the card and hangs over the photo, which starts at 90.
  const bahn = (i: number, dy: number) =>
    `M${p(x + i * s, y + dy)}h${z(s)}v${z(h)}a${p(s / 2, s / 2)} 0 0 1 ${p(-s, 0)}z`;
  // Even and odd strips are gathered separately because they differ in colour.
  const bahnen = (rest: number) => reihe(n, (i) => (i % 2 === rest ? bahn(i, 0) : '')).join('');
  const schatten = reihe(n, (i) => bahn(i, 16)).join('');
  return (
    `<path d="${schatten}" fill="#000000" fill-opacity="0.22"/>` +
    flaeche(bahnen(0), '@accent') +
    flaeche(bahnen(1), '@deko') +
    rechteck(x - 10, y - 14, w + 20, 26, '@zwei')
  );
}

/**
 * The front below the top is set in by 16 on both sides, so the top juts out.
 */
const theke = (x: number, y: number, w: number, dicke: number): string =>
  rechteck(x, y, w, dicke, '@zwei') + rechteck(x + 16, y + dicke, w - 32, dicke * 0.45, '@drei');

export const kiosk: Idee = {
  farben: (welt) => {
    const { papier, tinte, bunt, zweites } = aufPapier(welt);
    return {
      ...{ bg: papier, fg: tinte, accent: bunt, deko: WEISS },
      ...{ zwei: zweites, drei: gemischt(zweites, '#000000', 0.25) },
    };
  },
  // The title grows with schrift.groesse, the smaller line doesn't. The counter starts at 905 and
  // the photo ends at 920, so the counter covers its lowest 15 pixels.
  karte: (schrift) => {
    const { b, h } = KARTE;
    return {
      format: 'postkarte-4x6',
      cells: [zelle([110 / b, 90 / h, 1580 / b, 830 / h])],
      texts: {
        title: zeile(0.5, 0.868, { size: 96 * schrift.groesse, font: schrift.name }),
        line1: zeile(0.5, 0.948, { size: 42, font: schrift.tag, color: schrift.tagfarbe, z: 41 }),
      },
      kunst: [
        {
          z: 20,
          svg: svg(b, h, theke(60, 905, 1680, 34) + markise(60, 44, 1680, 96, 14)),
        },
      ],
    };
  },
  // The artwork's z of 20 lies between the photos' 10 to 13 and the 41 of the small line.
  streifen: (schrift) => {
    const { b, h } = STREIFEN;
    return {
      format: 'streifen-2x6',
      cells: stapel(4, 66, 512, 341, 12).map(({ x, y, w, h: hoch }, i) =>
        zelle([x / b, y / h, w / b, hoch / h], { z: 10 + i }),
      ),
      texts: {
        title: zeile(0.5, 0.886, { size: 78 * schrift.groesse, font: schrift.name }),
        line1: zeile(0.5, 0.946, { size: 34, font: schrift.tag, color: schrift.tagfarbe, z: 41 }),
      },
      kunst: [
        {
          z: 20,
          svg: svg(b, h, theke(26, 1462, 548, 24) + markise(26, 36, 548, 60, 8)),
        },
      ],
    };
  },
};
