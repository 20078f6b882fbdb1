/*
 * Frames the photos with a thin arch and sets leafy branches at its top and foot. A branch is a
 * curve with leaves on alternating sides, gathered into one path for each side so that the two get
 * different tones. Branches are given for the left half only and go through `gespiegelt` with the
 * width of the sheet.
 */
import { gemischt } from '../../../gemeinsam/farbe.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufPapier } from './toene.ts';
import { aufBogen, flaeche, gespiegelt, linie, type Punkt, p, reihe, svg } from './zeichnen.ts';

// An arch crowns the photo, and olive branches grow around its foot.

function zweig(a: Punkt, b: Punkt, c: Punkt, blaetter: number, laenge: number): string {
  const blatt = (i: number) => {
    // The lowest tenth of the stem stays bare, and the last index gives 1, the tip.
    const t = 0.1 + (0.9 * i) / blaetter;
    const { x, y, winkel } = aufBogen(a, b, c, t);
    const seite = i % 2 ? 1 : -1;
    // Leaves open at about 0.73 radians from the stem near the foot and close to 0.5 at the tip.
    const richtung = winkel + seite * (0.75 - 0.25 * t);
    // With a length of 96 the leaves shrink from about 96 pixels at the foot to 58 at the tip.
    const l = laenge * (1.05 - 0.45 * t);
    const [ex, ey] = [x + l * Math.cos(richtung), y + l * Math.sin(richtung)];
    // Offset at right angles to the leaf. A quadratic curve reaches only half of its control
    // point's offset, so a leaf is about a fifth as wide as it is long.
    const [qx, qy] = [-Math.sin(richtung) * l * 0.2, Math.cos(richtung) * l * 0.2];
    const [mx, my] = [x + (ex - x) * 0.45, y + (ey - y) * 0.45];
    return {
      seite,
      d: `M${p(x, y)}Q${p(mx + qx, my + qy, ex, ey)}Q${p(mx - qx, my - qy, x, y)}z`,
    };
  };
  // One more than `blaetter`, as the count includes a leaf at both ends of the range.
  const alle = reihe(blaetter + 1, blatt);
  const d = (seite: number) =>
    alle
      .filter((b) => b.seite === seite)
      .map((b) => b.d)
      .join('');
  // The stem is drawn first so that the leaves cover the points where they join it.
  return (
    linie(`M${p(...a)}Q${p(...b, ...c)}`, '@zwei', laenge * 0.045) +
    flaeche(d(1), '@deko') +
    flaeche(d(-1), '@zwei')
  );
}

/** A fine line around the photos, which rises above them into an arch. */
const rahmen = (x: number, w: number, oben: number, schulter: number, unten: number): string =>
  linie(
    `M${p(x, unten)}V${p(schulter)}A${p(w / 2, schulter - oben)} 0 0 1 ${p(x + w, schulter)}V${p(unten)}`,
    '@drei',
    3,
  );

/**
 * The frame follows the photos by hand-set numbers: on the card it stands 24 pixels to either side
 * and ends at 908, the lower edge of the photo. Moving a photo means moving the frame too.
 */
export const bogen: Idee = {
  farben: (welt) => {
    const { papier, tinte, bunt, zeile } = aufPapier(welt);
    // Foliage is the ink with a little of the bright colour, then faded towards the paper in two
    // strengths, so it suits any palette.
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
    fotos: [[224, 172, 1352, 736]],
    name: { x: 900, y: 996, size: 108, breite: 1100 },
    tag: { x: 900, y: 1112, size: 42 },
    vorn: svg(
      KARTE,
      rahmen(200, 1400, 34, 196, 908) +
        gespiegelt(
          1800,
          zweig([350, 1140], [96, 1130], [104, 640], 18, 96) +
            zweig([888, 140], [740, 84], [560, 128], 9, 62),
        ),
    ),
  },
  streifen: {
    fotos: stapel(4, 152, 500, 280, 22),
    name: { x: 300, y: 1436, size: 62, breite: 430 },
    tag: { x: 300, y: 1520, size: 34 },
    antwort: { x: 300, y: 1580, size: 34, breite: 330 },
    logo: { x: 300, y: 1583, breite: 300, hoehe: 74 },
    unterschrift: { x: 300, y: 1664, breite: 210, hoehe: 72 },
    vorn: svg(
      STREIFEN,
      rahmen(32, 536, 30, 166, 1336) +
        gespiegelt(
          600,
          zweig([284, 1752], [40, 1758], [38, 1330], 15, 58) +
            zweig([294, 124], [220, 70], [130, 118], 6, 38),
        ),
    ),
  },
};
