import { gemischt } from '../../../gemeinsam/farbe.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufPapier } from './toene.ts';
import {
  aufBogen,
  gespiegelt,
  kreis,
  linie,
  type Punkt,
  p,
  reihe,
  stern,
  streuung,
  svg,
} from './zeichnen.ts';

// Fir twigs lie over the photo as they do over a door frame in December.

function tannenzweig(a: Punkt, b: Punkt, c: Punkt, nadeln: number, laenge: number): string {
  const seite = (richtung: 1 | -1) =>
    reihe(nadeln, (i) => {
      const t = (i + (richtung > 0 ? 0 : 0.5)) / nadeln;
      const { x, y, winkel } = aufBogen(a, b, c, t);
      const w = winkel + richtung * (0.95 - 0.45 * t);
      const l = laenge * (1 - 0.55 * t) * (0.85 + 0.3 * streuung(i, richtung > 0 ? 0 : 0.5));
      return `M${p(x, y)}l${p(l * Math.cos(w), l * Math.sin(w))}`;
    }).join('');
  return (
    linie(seite(1), '@deko', laenge * 0.09) +
    linie(seite(-1), '@zwei', laenge * 0.09) +
    linie(`M${p(...a)}Q${p(...b, ...c)}`, '@drei', laenge * 0.09)
  );
}

const beere = (x: number, y: number, r: number): string =>
  kreis(x, y, r, '@accent') +
  `<circle cx="${p(x - r * 0.35)}" cy="${p(y - r * 0.35)}" r="${p(r * 0.22)}" fill="#ffffff" fill-opacity="0.7"/>`;

export const tannengruen: Idee = {
  farben: (welt) => {
    const { papier, bunt, zeile } = aufPapier(welt);
    return {
      bg: papier,
      fg: gemischt(zeile, '#000000', 0.25),
      accent: bunt,
      deko: '#2E6B4A',
      zwei: '#1F4F36',
      drei: '#5A3A22',
    };
  },
  karte: {
    fotos: [[100, 96, 1600, 840]],
    name: { x: 900, y: 1020, size: 104 },
    tag: { x: 900, y: 1108, size: 42 },
    vorn: svg(
      KARTE,
      gespiegelt(
        1800,
        tannenzweig([900, 60], [540, 10], [130, 96], 46, 84) +
          tannenzweig([560, 40], [300, 70], [170, 200], 28, 74) +
          tannenzweig([400, 44], [120, 30], [58, 430], 40, 84),
      ) +
        beere(842, 66, 24) +
        beere(900, 88, 28) +
        beere(956, 62, 24) +
        beere(166, 132, 18) +
        beere(1640, 126, 18),
    ),
  },
  streifen: {
    fotos: stapel(3, 80, 512, 416, 16),
    name: { x: 300, y: 1521, size: 72 },
    tag: { x: 300, y: 1620, size: 34 },
    vorn: svg(
      STREIFEN,
      gespiegelt(
        600,
        tannenzweig([300, 58], [160, 30], [40, 120], 30, 60) +
          tannenzweig([210, 50], [50, 50], [34, 250], 28, 52) +
          tannenzweig([300, 1720], [190, 1750], [90, 1690], 22, 42),
      ) +
        beere(272, 74, 15) +
        beere(302, 90, 18) +
        beere(332, 72, 15) +
        stern(300, 1716, 22, '@accent'),
    ),
  },
};
