/*
 * Lays a white race bib on a striped jersey and puts the photos and texts on the bib. Jersey and
 * paper go behind the photos, the pins in front at the corners of the paper. The stripes start
 * half a width in and repeat every two widths, which leaves equal borders: on the card 10 stripes
 * of 90 run from 45 to 1755.
 */
import { lesbar, WEISS } from '../../../gemeinsam/farbe.ts';
import type { Rechteck } from '../bausteine.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { gruppe, kreis, linie, p, rechteck, reihe, svg } from './zeichnen.ts';

// The photo is a race bib, pinned to a jersey: everybody here starts for the same team.

/** A jersey with stripes down the front. */
const trikot = (b: number, h: number, w: number): string =>
  rechteck(0, 0, b, h, '@drei') +
  reihe(Math.ceil(b / w / 2), (i) => rechteck((2 * i + 0.5) * w, 0, w, h, '@deko')).join('');

/** A safety pin through the paper, with the two holes. */
const nadel = (x: number, y: number, s: number, grad: number): string =>
  gruppe(
    `translate(${p(x, y)}) rotate(${grad}) scale(${s})`,
    kreis(-34, 0, 7, '#9AA1A8') +
      kreis(34, 0, 7, '#9AA1A8') +
      linie('M-62 -12Q-70 0 -58 6L-34 2M34 2L62 4', '#8D949B', 6) +
      linie('M-62 -12H48Q66 -12 66 -2Q66 6 54 6', '#C9CED3', 6),
  );

/**
 * The shadow is the same rounded sheet, 10 lower and painted first, so it shows just along the
 * bottom edge. The photos have to fit inside this box, as the card's do: 214 to 1586 within 86 to
 * 1714.
 */
const papier = ([x, y, w, h]: Rechteck, r: number): string =>
  `<rect x="${x}" y="${y + 10}" width="${w}" height="${h}" rx="${r}" fill="#000000" fill-opacity="0.25"/>` +
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="#ffffff"/>`;

export const startnummer: Idee = {
  // Takes the first three colours directly. The texts stand on the white bib, so bg is white
  // whatever the occasion, and the occasion's ground moves to the jersey as drei.
  farben: ({ farben: [grund, flaeche, knopf] }) => {
    // The ink is derived from the ground colour with white as the other colour, because it's
    // printed on the bib and not on the jersey.
    const tinte = lesbar(grund, WEISS, 40, true);
    return { bg: WEISS, fg: tinte, accent: tinte, deko: knopf, zwei: flaeche, drei: grund };
  },
  karte: {
    fotos: [[214, 136, 1372, 756]],
    name: { x: 900, y: 976, size: 100, breite: 1400 },
    tag: { x: 320, y: 100, size: 36 },
    antwort: { x: 1480, y: 100, size: 40, breite: 300 },
    logo: { x: 900, y: 1076, breite: 360, hoehe: 100 },
    unterschrift: { x: 1340, y: 1074, breite: 360, hoehe: 92 },
    hinten: svg(KARTE, trikot(1800, 1200, 90) + papier([86, 54, 1628, 1086], 40)),
    vorn: svg(
      KARTE,
      nadel(160, 88, 1, -24) +
        nadel(1640, 88, 1, 24) +
        nadel(160, 1092, 1, 20) +
        nadel(1640, 1092, 1, -20),
    ),
  },
  streifen: {
    fotos: stapel(4, 124, 476, 284, 14),
    name: { x: 300, y: 1394, size: 98, breite: 470 },
    tag: { x: 300, y: 1486, size: 36 },
    hinten: svg(STREIFEN, trikot(600, 1800, 60) + papier([34, 60, 532, 1660], 26)),
    vorn: svg(
      STREIFEN,
      nadel(96, 92, 0.6, -24) +
        nadel(504, 92, 0.6, 24) +
        nadel(96, 1686, 0.6, 20) +
        nadel(504, 1686, 0.6, -20),
    ),
  },
};
