/*
 * Builds a lozenge pattern with a plain band for the texts, and a heart that carries the short
 * call. The call shares the heart's tilt of 7° and nearly its centre, so the two must be moved
 * together. Only the first colour of the world is used; the paper stays white.
 */
import { gemischt, lesbar, WEISS } from '../../../gemeinsam/farbe.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { flaeche, gruppe, linie, p, rechteck, reihe, svg } from './zeichnen.ts';

// The photo lies on the lozenged tablecloth, and a gingerbread heart hangs over its corner.

/** Slanting lozenges in rows, as on the flag. */
function rauten(b: number, h: number, w: number): string {
  const hoch = w * 1.25;
  const schraeg = w * 0.32;
  const zeilen = Math.ceil(h / hoch) + 1;
  // Each row slides left by `schraeg`, so extra columns fill the right side. For the card, w = 84
  // gives 13 rows and ceil((1800 + 349.4) / 84) + 1 = 27 columns.
  const spalten = Math.ceil((b + zeilen * schraeg) / w) + 1;
  // Starts at the top corner. The bottom corner lies `schraeg` further left, exactly on the top
  // corner of the same column in the next row, and side corners meet their neighbours'.
  const eine = (i: number, j: number) =>
    `M${p(i * w - j * schraeg, j * hoch)}l${p(w / 2 - schraeg / 2, hoch / 2)}l${p(-w / 2 - schraeg / 2, hoch / 2)}l${p(-w / 2 + schraeg / 2, -hoch / 2)}z`;
  return flaeche(
    reihe(zeilen, (j) => reihe(spalten, (i) => eine(i, j)).join('')).join(''),
    '@deko',
  );
}

/**
 * Symmetrical about x = 0, so scaling it down gives an inset outline.
 */
const HERZ =
  'M0 92C-46 50 -104 14 -104 -40C-104 -84 -70 -100 -44 -100C-20 -100 -6 -86 0 -70C6 -86 20 -100 44 -100C70 -100 104 -84 104 -40C104 14 46 50 0 92z';

/**
 * The ribbon comes first and disappears behind the heart. Dashes of 0.1 with the round caps from
 * `linie` turn into dots, which form the icing border.
 */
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
    // One ink, derived from the ground colour for white paper, serves both text roles and,
    // slightly darkened, the ribbon.
    const tinte = lesbar(grund, WEISS, 40, true);
    return {
      bg: WEISS,
      fg: tinte,
      accent: tinte,
      deko: gemischt(grund, WEISS, 0.25),
      zwei: grund,
      drei: gemischt(tinte, '#000000', 0.15),
    };
  },
  karte: {
    fotos: [[120, 60, 1560, 836]],
    rand: { rahmen: '@bg', rahmenB: 22, schatten: true },
    name: { x: 720, y: 1008, size: 106, breite: 1180 },
    tag: { x: 720, y: 1112, size: 40 },
    ruf: { x: 1540, y: 974, size: 66, breite: 246, r: 7 },
    hinten: svg(KARTE, rauten(1800, 1200, 84) + rechteck(0, 926, 1800, 274, '@bg')),
    vorn: svg(KARTE, lebkuchenherz(1540, 982, 1.75)),
  },
  streifen: {
    fotos: stapel(4, 44, 512, 284, 14),
    rand: { rahmen: '@bg', rahmenB: 12 },
    name: { x: 300, y: 1506, size: 76 },
    tag: { x: 300, y: 1582, size: 34 },
    ruf: { x: 300, y: 1326, size: 44, breite: 188, r: 7 },
    hinten: svg(STREIFEN, rauten(600, 1800, 56) + rechteck(0, 1330, 600, 470, '@bg')),
    vorn: svg(STREIFEN, lebkuchenherz(300, 1336, 1.1)),
  },
};
