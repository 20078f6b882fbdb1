import { textfeld, zeile, zelle } from '../bausteine.ts';
import { gemischt } from '../farben.ts';
import { type Idee, KARTE, STREIFEN } from './idee.ts';
import { aufPapier } from './toene.ts';
import { aufBogen, flaeche, gespiegelt, linie, type Punkt, p, reihe, svg } from './zeichnen.ts';

// The photo stands in an arched window, and olive branches grow around its foot.

/** A window with an elliptic arch on straight sides. */
const fenster = (x: number, y: number, w: number, h: number, bogen: number): string =>
  `M${p(x, y + h)}V${p(y + bogen)}A${p(w / 2, bogen)} 0 0 1 ${p(x + w, y + bogen)}V${p(y + h)}z`;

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

export const bogen: Idee = {
  farben: (welt) => {
    const { papier, tinte, bunt, zeile } = aufPapier(welt);
    const laub = gemischt(tinte, bunt, 0.15);
    return {
      ...{ bg: papier, fg: tinte, accent: zeile },
      ...{ deko: gemischt(laub, papier, 0.3), zwei: gemischt(laub, papier, 0.55) },
      drei: gemischt(zeile, papier, 0.4),
    };
  },
  karte: (schrift) => {
    const { b, h } = KARTE;
    const loch = fenster(130, 80, 1540, 800, 270);
    return {
      format: 'postkarte-4x6',
      cells: [zelle([130 / b, 80 / h, 1540 / b, 800 / h])],
      texts: {
        line1: zeile(0.5, 0.932, { size: 42, font: schrift.tag, color: schrift.tagfarbe, z: 41 }),
      },
      extras: [
        textfeld('{event}', [0.18, 0.78, 0.64, 0.124], {
          size: 118 * schrift.groesse,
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
              linie('M108 880V348A792 290 0 0 1 1692 348V880', '@drei', 3) +
              gespiegelt(
                b,
                zweig([300, 1092], [66, 1080], [72, 590], 17, 104) +
                  zweig([250, 1086], [400, 1146], [610, 1110], 9, 74),
              ),
          ),
        },
      ],
    };
  },
  streifen: (schrift) => {
    const { b, h } = STREIFEN;
    const oben = [50, 500, 950].map((y) => fenster(50, y, 500, 420, y === 50 ? 150 : 0.01));
    return {
      format: 'streifen-2x6',
      cells: [50, 500, 950].map((y, i) => zelle([50 / b, y / h, 500 / b, 420 / h], { z: 10 + i })),
      texts: {
        line1: zeile(0.5, 0.9, { size: 34, font: schrift.tag, color: schrift.tagfarbe, z: 41 }),
      },
      extras: [
        textfeld('{event}', [0.15, 0.806, 0.7, 0.064], {
          size: 66 * schrift.groesse,
          font: schrift.name,
        }),
      ],
      kunst: [
        {
          z: 20,
          svg: svg(
            b,
            h,
            `<path d="M0 0H${b}V${h}H0z${oben.join('')}" fill="@bg" fill-rule="evenodd"/>` +
              linie('M34 1370V195A266 160 0 0 1 566 195V1370', '@drei', 3) +
              gespiegelt(b, zweig([284, 1742], [40, 1750], [36, 1290], 16, 66)),
          ),
        },
      ],
    };
  },
};
