/*
 * Puts a rainbow behind the photos and clouds in front, where they cover its feet. The bands are
 * nested arches stroked from the outside in, in fixed colours that don't depend on the occasion.
 * Clouds and arch have to be moved together: on the card the left foot spans 70 to 262, around the
 * cloud at 170.
 */
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufPapier } from './toene.ts';
import { kreis, linie, reihe, svg } from './zeichnen.ts';

// The guests stand in front of a rainbow.

const FARBEN = ['#E4252B', '#F58A1F', '#FFD23F', '#2FA84F', '#2B6CC4', '#7A3FA0'];

/** The outer edge: from the left foot up to `schulter`, over the top at `oben`, and down again. */
interface Bogen {
  x: number;
  oben: number;
  /**
   * The height at which the straight legs turn into the arch.
   */
  schulter: number;
  unten: number;
}

const regen = (b: number, { x, oben, schulter, unten }: Bogen, band: number): string =>
  FARBEN.map((farbe, i) => {
    // The centre line of a band. Both radii shrink by it, so a band is equally wide at the top and
    // at the feet: with band 32 the first one has a = 16 and radii of 814 and 714. The extra pixel
    // of stroke closes the gaps between neighbours.
    const a = (i + 0.5) * band;
    const d = `M${x + a} ${unten}V${schulter}A${b / 2 - x - a} ${schulter - oben - a} 0 0 1 ${b - x - a} ${schulter}V${unten}`;
    return linie(d, farbe, band + 1);
  }).join('');

const wolke = (x: number, y: number, r: number): string =>
  reihe(2, (i) => {
    // The first pass is the shade, slightly lower; the white pass then leaves just a rim of it at
    // the bottom.
    const [farbe, dy] = i ? ['#ffffff', 0] : ['@deko', r * 0.08];
    return (
      kreis(x - r * 0.72, y + r * 0.12 + dy, r * 0.42, farbe) +
      kreis(x - r * 0.12, y - r * 0.16 + dy, r * 0.56, farbe) +
      kreis(x + r * 0.58, y + r * 0.06 + dy, r * 0.46, farbe)
    );
  }).join('');

/**
 * The second cloud mirrors the position, not the shape.
 */
const wolken = (b: number, x: number, y: number, r: number): string =>
  wolke(x, y, r) + wolke(b - x, y, r);

export const regenbogen: Idee = {
  farben: (welt) => {
    const { papier, tinte, zeile } = aufPapier(welt);
    return { bg: papier, fg: tinte, accent: zeile, deko: '#C9D3DE', zwei: zeile, drei: tinte };
  },
  karte: {
    fotos: [[330, 150, 1140, 746]],
    rand: { rahmen: '#ffffff', rahmenB: 20, schatten: true },
    name: { x: 900, y: 1000, size: 108, breite: 1100 },
    tag: { x: 900, y: 1112, size: 42 },
    hinten: svg(KARTE, regen(1800, { x: 70, oben: 30, schulter: 760, unten: 900 }, 32)),
    vorn: svg(KARTE, wolken(1800, 170, 900, 130)),
  },
  streifen: {
    fotos: stapel(4, 140, 440, 286, 14),
    rand: { rahmen: '#ffffff', rahmenB: 10 },
    name: { x: 300, y: 1430, size: 80, breite: 500 },
    tag: { x: 300, y: 1514, size: 36 },
    hinten: svg(STREIFEN, regen(600, { x: 14, oben: 30, schulter: 250, unten: 1320 }, 11)),
    vorn: svg(STREIFEN, wolken(600, 50, 1326, 46)),
  },
};
