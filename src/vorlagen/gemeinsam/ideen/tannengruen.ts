/*
 * Turns a colour world into the role colours and SVG artwork of a design, once for a card and once
 * for a strip. A twig is a quadratic curve set with needles, whose places and directions come from
 * `aufBogen`. Twigs are laid out for the left half and doubled by `gespiegelt`; the berries are
 * added outside it, so their highlights stay at the upper left.
 */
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
      // The two sides are staggered by half a step: with 54 needles one starts at t = 0, the other
      // at 1/108, and neither reaches t = 1.
      const t = (i + (richtung > 0 ? 0 : 0.5)) / nadeln;
      const { x, y, winkel } = aufBogen(a, b, c, t);
      // Needles stand off by 0.95 rad (54°) at the foot and close towards 0.5 rad (29°) at the
      // tip.
      const w = winkel + richtung * (0.95 - 0.45 * t);
      // Length shrinks towards 45 % at the tip and varies by up to 15 % either way: for `laenge`
      // 66 the first needle gets 66 · 1 · 0.85 = 56.1.
      const l = laenge * (1 - 0.55 * t) * (0.85 + 0.3 * streuung(i, richtung > 0 ? 0 : 0.5));
      return `M${p(x, y)}l${p(l * Math.cos(w), l * Math.sin(w))}`;
    }).join('');
  // The stem is drawn last, so it covers the roots of the needles.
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
    fotos: [[172, 122, 1456, 784]],
    name: { x: 900, y: 1006, size: 104 },
    tag: { x: 900, y: 1112, size: 42 },
    vorn: svg(
      KARTE,
      gespiegelt(
        1800,
        tannenzweig([900, 64], [540, 36], [110, 64], 54, 66) +
          tannenzweig([620, 44], [420, 84], [200, 80], 30, 56) +
          tannenzweig([260, 52], [50, 40], [50, 470], 40, 60),
      ) +
        beere(846, 64, 23) +
        beere(900, 82, 27) +
        beere(952, 60, 23) +
        beere(84, 88, 17) +
        beere(1712, 84, 17),
    ),
  },
  streifen: {
    fotos: stapel(4, 104, 496, 294, 14),
    name: { x: 300, y: 1410, size: 72 },
    tag: { x: 300, y: 1488, size: 34 },
    vorn: svg(
      STREIFEN,
      gespiegelt(
        600,
        tannenzweig([300, 58], [160, 34], [40, 68], 32, 46) +
          tannenzweig([180, 48], [24, 44], [26, 260], 28, 38) +
          tannenzweig([300, 1736], [190, 1762], [90, 1712], 22, 40),
      ) +
        beere(272, 62, 14) +
        beere(302, 76, 17) +
        beere(332, 60, 14) +
        stern(300, 1732, 22, '@accent'),
    ),
  },
};
