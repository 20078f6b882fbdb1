import { gemischt } from '../../../gemeinsam/farbe.ts';
import type { Rechteck } from '../bausteine.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufPapier } from './toene.ts';
import { aufBogen, flaeche, gespiegelt, linie, type Punkt, p, reihe, svg } from './zeichnen.ts';

// The photo stands in an arched window, and olive branches grow around its foot.

/** The paper around the photos; the upper one ends in an elliptic arch. */
function fenster(b: number, h: number, bogen: number, fotos: readonly Rechteck[]): string {
  const loecher = fotos.map(([x, y, w, hoch], i) => {
    const r = i === 0 ? bogen : 0;
    return `M${p(x, y + hoch)}V${p(y + r)}A${p(w / 2, r)} 0 0 1 ${p(x + w, y + r)}V${p(y + hoch)}z`;
  });
  return `<path d="M0 0H${b}V${h}H0z${loecher.join('')}" fill="@bg" fill-rule="evenodd"/>`;
}

function zweig(a: Punkt, b: Punkt, c: Punkt, blaetter: number, laenge: number): string {
  const blatt = (i: number) => {
    const t = 0.1 + (0.9 * i) / blaetter;
    const { x, y, winkel } = aufBogen(a, b, c, t);
    const seite = i % 2 ? 1 : -1;
    const richtung = winkel + seite * (0.75 - 0.25 * t);
    const l = laenge * (1.05 - 0.45 * t);
    const [ex, ey] = [x + l * Math.cos(richtung), y + l * Math.sin(richtung)];
    const [qx, qy] = [-Math.sin(richtung) * l * 0.2, Math.cos(richtung) * l * 0.2];
    const [mx, my] = [x + (ex - x) * 0.45, y + (ey - y) * 0.45];
    return {
      seite,
      d: `M${p(x, y)}Q${p(mx + qx, my + qy, ex, ey)}Q${p(mx - qx, my - qy, x, y)}z`,
    };
  };
  const alle = reihe(blaetter + 1, blatt);
  const d = (seite: number) =>
    alle
      .filter((b) => b.seite === seite)
      .map((b) => b.d)
      .join('');
  return (
    linie(`M${p(...a)}Q${p(...b, ...c)}`, '@zwei', laenge * 0.045) +
    flaeche(d(1), '@deko') +
    flaeche(d(-1), '@zwei')
  );
}

const FOTO: Rechteck = [130, 56, 1540, 840];
const FOTOS = stapel(3, 50, 500, 420, 30);

export const bogen: Idee = {
  farben: (welt) => {
    const { papier, tinte, bunt, zeile } = aufPapier(welt);
    const laub = gemischt(tinte, bunt, 0.15);
    return {
      bg: papier,
      fg: tinte,
      accent: zeile,
      deko: gemischt(laub, papier, 0.3),
      zwei: gemischt(laub, papier, 0.55),
      drei: gemischt(zeile, papier, 0.4),
    };
  },
  karte: {
    fotos: [FOTO],
    name: { x: 900, y: 1012, size: 122, breite: 1150 },
    tag: { x: 900, y: 1106, size: 42 },
    vorn: svg(
      KARTE,
      fenster(1800, 1200, 270, [FOTO]) +
        linie('M108 896V324A792 290 0 0 1 1692 324V896', '@drei', 3) +
        gespiegelt(
          1800,
          zweig([300, 1092], [66, 1080], [72, 590], 17, 104) +
            zweig([250, 1086], [400, 1146], [610, 1110], 9, 74),
        ),
    ),
  },
  streifen: {
    fotos: FOTOS,
    name: { x: 300, y: 1508, size: 58, breite: 396 },
    tag: { x: 300, y: 1620, size: 34 },
    vorn: svg(
      STREIFEN,
      fenster(600, 1800, 150, FOTOS) +
        linie('M34 1370V195A266 160 0 0 1 566 195V1370', '@drei', 3) +
        gespiegelt(600, zweig([284, 1742], [40, 1750], [36, 1290], 16, 66)),
    ),
  },
};
