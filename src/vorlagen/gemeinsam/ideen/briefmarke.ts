/*
 * Turns each photo into a perforated stamp on an envelope with a striped border, and prints the
 * date inside a postmark. The border goes behind the photos, while perforation and postmark go in
 * front. Photo rectangles are shared between layout and perforation. The centre of the postmark
 * and its tilt of -8 degrees must match the `tag` entry of the same sheet, or the date slips out
 * of its ring.
 */
import type { Rechteck } from '../bausteine.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufPapier, getoent } from './toene.ts';
import { gruppe, linie, p, rechteck, reihe, svg, z } from './zeichnen.ts';

// The photo is a stamp on a letter, and the postmark tells the day.

/** The white edge of a stamp with its perforation. */
const zaehnung = ([x, y, w, h]: Rechteck, rand: number): string => {
  // The stroke is centred on a path half a margin outside the photo and so fills exactly the
  // margin: with 36 around a photo at 120 it covers 84 to 120.
  const kante = `M${x - rand / 2} ${y - rand / 2}h${w + rand}v${h + rand}h${-w - rand}z`;
  // Runs along the outer edge of the white, where short dashes in the paper colour bite into it.
  // With a margin of 36 they follow each other every 45 pixels or so.
  const aussen = `M${x - rand} ${y - rand}h${w + 2 * rand}v${h + 2 * rand}h${-w - 2 * rand}z`;
  return (
    `<path d="${kante}" fill="none" stroke="#ffffff" stroke-width="${rand}"/>` +
    linie(aussen, '@bg', rand * 0.7, ` stroke-dasharray="0.1 ${z(rand * 1.25)}"`)
  );
};

/** Two rings for the day, and the waves that cancel the stamp. */
function stempel(x: number, y: number, r: number, wellen: number): string {
  // Two half arcs, because a single SVG arc cannot close a full circle.
  const ring = (radius: number) =>
    `M${p(x - radius, y)}a${p(radius, radius)} 0 1 0 ${z(2 * radius)} 0a${p(radius, radius)} 0 1 0 ${z(-2 * radius)} 0`;
  // Five rows around the centre, the third level with it. Each repetition goes half a radius to
  // the left: on the card three of them lead from 1406 to 1181, across the edge of the stamp that
  // ends at 1350.
  const welle = (i: number) =>
    `M${p(x - r, y + (i - 2) * r * 0.34)}${`q${p(-r / 8, -r / 6, -r / 4, 0)}t${p(-r / 4, 0)}`.repeat(wellen)}`;
  return gruppe(
    `rotate(-8 ${x} ${y})`,
    linie(ring(r) + ring(r * 0.86) + reihe(5, welle).join(''), '@accent', r * 0.035),
  );
}

/** Two colours along the edge, as on airmail. */
const luftpost = (b: number, h: number, d: number): string => {
  // The stripes slant by the full height, so they must start as far out as width plus height to
  // reach the lower right corner. The card gets 18 + 1 of each colour.
  const striche = (start: number) =>
    reihe(
      Math.ceil((b + h) / d / 5) + 1,
      (i) => `M${(i * 5 + start) * d} ${-d}l${-h - 2 * d} ${h + 2 * d}`,
    );
  // A start of 2.5 puts the second colour midway between stripes of the first. The paper comes
  // last and covers all but a rim `d` wide.
  return (
    linie(striche(0).join(''), '@zwei', d * 0.7) +
    linie(striche(2.5).join(''), '@deko', d * 0.7) +
    rechteck(d, d, b - 2 * d, h - 2 * d, '@bg')
  );
};

const FOTO: Rechteck = [120, 120, 1230, 820];
const FOTOS = stapel(4, 74, 440, 276, 24);

/**
 * On the card, the upper two address lines at 226 and 396 run just below the places for answer and
 * signature, so these should be moved together.
 */
export const briefmarke: Idee = {
  farben: (welt) => {
    const { papier, tinte, bunt, zweites, zeile } = aufPapier(welt);
    return {
      bg: getoent(papier, bunt),
      fg: tinte,
      accent: zeile,
      deko: bunt,
      zwei: zweites,
      drei: tinte,
    };
  },
  karte: {
    fotos: [FOTO],
    name: { x: 735, y: 1058, size: 120, breite: 1200 },
    tag: { x: 1556, y: 830, size: 46, r: -8 },
    antwort: { x: 1560, y: 188, size: 50, breite: 280 },
    unterschrift: { x: 1560, y: 326, breite: 270, hoehe: 110 },
    logo: { x: 1550, y: 1070, breite: 340, hoehe: 120 },
    hinten: svg(KARTE, luftpost(1800, 1200, 34)),
    vorn: svg(
      KARTE,
      zaehnung(FOTO, 36) +
        stempel(1556, 830, 150, 3) +
        linie('M1430 226H1690M1430 396H1690M1430 486H1690M1430 576H1600', '@accent', 3),
    ),
  },
  streifen: {
    fotos: FOTOS,
    name: { x: 300, y: 1340, size: 78, breite: 480 },
    tag: { x: 340, y: 1492, size: 32, r: -8 },
    antwort: { x: 300, y: 1632, size: 34, breite: 480 },
    logo: { x: 300, y: 1632, breite: 300, hoehe: 78 },
    unterschrift: { x: 300, y: 1722, breite: 290, hoehe: 84 },
    hinten: svg(STREIFEN, luftpost(600, 1800, 20)),
    vorn: svg(
      STREIFEN,
      FOTOS.map((foto) => zaehnung(foto, 22)).join('') + stempel(340, 1492, 88, 4),
    ),
  },
};
