/*
 * Draws a frame of stepped outlines and ray fans for a card and a strip. A sheet-wide area in the
 * paper colour gets a stepped hole for each photo, and lines with the same steps run around it.
 * The photo rectangles serve both the layout and the holes, so the two stay in line.
 */
import type { Rechteck } from '../bausteine.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufGrund } from './toene.ts';
import { gespiegelt, kreis, linie, p, reihe, svg } from './zeichnen.ts';

// A stage of the twenties: stepped corners, double lines, and a fan that opens below the photo.

/** A rectangle whose corners are stepped inwards. */
const gestuft = (x: number, y: number, w: number, h: number, s: number): string =>
  `M${p(x + 2 * s, y)}H${p(x + w - 2 * s)}v${s}h${s}v${s}h${s}V${p(y + h - 2 * s)}h${-s}v${s}h${-s}v${s}` +
  `H${p(x + 2 * s)}v${-s}h${-s}v${-s}h${-s}V${p(y + 2 * s)}h${s}v${-s}h${s}z`;

/** Rays from a point, from the left over the top to the right. */
const faecher = (x: number, y: number, innen: number, aussen: number, n: number): string => {
  const strahlen = reihe(n, (i) => {
    // Angles run from just above π to just below 2π, where the sine is negative and y points up
    // the sheet. The half step keeps rays off the base line; with 13 rays the seventh stands
    // upright.
    const winkel = Math.PI * (1 + (i + 0.5) / n);
    const [c, s] = [Math.cos(winkel), Math.sin(winkel)];
    // Every second ray is shorter: with 170 outside it ends at about 146.
    const bis = i % 2 ? aussen * 0.86 : aussen;
    return `M${p(x + innen * c, y + innen * s)}L${p(x + bis * c, y + bis * s)}`;
  });
  // Two half circles, 12 pixels apart, close the fan below, so `innen` has to be larger than 12.
  const boegen = [innen, innen - 12].map((r) => `M${p(x - r, y)}A${p(r, r)} 0 0 1 ${p(x + r, y)}`);
  return linie(strahlen.join('') + boegen.join(''), '@accent', 3.5);
};

/** The paper around the photos. */
const passepartout = (b: number, h: number, fotos: readonly Rechteck[], s: number): string => {
  // The even-odd rule turns each outline into a hole. Overlapping outlines would be filled again
  // where they cross.
  const loecher = fotos.map((foto) => gestuft(...foto, s)).join('');
  return `<path d="M0 0H${b}V${h}H0z${loecher}" fill="@bg" fill-rule="evenodd"/>`;
};

/**
 * The two frame lines of the card lie 24 and 38 pixels outside this rectangle with numbers of
 * their own, and must be moved along with it.
 */
const FOTO: Rechteck = [158, 76, 1484, 812];
const FOTOS = stapel(4, 60, 488, 290, 18);

export const artdeco: Idee = {
  farben: (welt) => {
    const { grund, flaeche, knopf, schrift } = aufGrund(welt);
    return { bg: grund, fg: schrift, accent: knopf, deko: flaeche, zwei: schrift, drei: knopf };
  },
  karte: {
    fotos: [FOTO],
    name: { x: 900, y: 1000, size: 104, breite: 970 },
    tag: { x: 900, y: 1108, size: 40 },
    vorn: svg(
      KARTE,
      passepartout(1800, 1200, [FOTO], 16) +
        linie(gestuft(134, 52, 1532, 860, 16), '@accent', 4) +
        linie(gestuft(120, 38, 1560, 888, 16), '@accent', 1.8) +
        gespiegelt(1800, faecher(215, 1150, 46, 170, 13)),
    ),
  },
  streifen: {
    fotos: FOTOS,
    name: { x: 300, y: 1384, size: 76 },
    tag: { x: 300, y: 1460, size: 34 },
    vorn: svg(
      STREIFEN,
      passepartout(600, 1800, FOTOS, 8) +
        linie(gestuft(34, 38, 532, 1256, 8), '@accent', 3) +
        faecher(300, 1772, 34, 128, 17) +
        kreis(300, 1764, 8, '@accent'),
    ),
  },
};
