/*
 * Draws candles, icing, sprinkles and a plate around the photos, as one cake on the card and as
 * three tiers on the strip. Candles are drawn before the icing, which hides their feet, and the
 * plate covers the lowest photo edge. The uneven drops, tilts and heights come from `streuung`
 * with fixed starts, so the same sheet comes out each time.
 */
import type { Rechteck } from '../bausteine.ts';
import { type Idee, KARTE, STREIFEN } from './idee.ts';
import { aufGrund } from './toene.ts';
import { flaeche, gruppe, p, rechteck, reihe, streuung, svg, z } from './zeichnen.ts';

// The photo is the cake: icing runs down to its edge, and the candles are burning.

/** Icing from x to x + w, running down at uneven lengths. */
function guss(x: number, y: number, w: number, dicke: number, start: number): string {
  // Drops aim at a step of twice the thickness, then stretch to fill the width: 1476 / 52 gives 28
  // steps of 52.7. The width must be at least `dicke`, or n becomes 0 and the step infinite.
  const n = Math.round(w / (2 * dicke));
  const schritt = w / n;
  const [tropfen, luecke] = [schritt * 0.62, schritt * 0.38];
  const unten = y + dicke;
  const ecke = dicke * 0.5;
  let d = `M${p(x + ecke, y)}Q${p(x, y, x, y + ecke)}V${z(unten)}`;
  for (let i = 0; i < n; i++) {
    // Half a gap is left before the first drop and after the last, so the row is centred.
    const links = x + i * schritt + luecke / 2;
    // The straight part of a drop is 0.05 to 0.9 of the thickness long. With `dicke` 26 and start
    // 0.1 the first gets 26 · 0.135 = 3.5; the round end adds half the drop's width.
    const tief = unten + dicke * (0.05 + 0.85 * streuung(i, start));
    d += `L${p(links, unten)}V${z(tief)}`;
    // Sweep 0 bulges downwards and rounds off the drop; sweep 1 below arches upwards between two
    // drops.
    d += `A${p(tropfen / 2, tropfen / 2)} 0 0 0 ${p(links + tropfen, tief)}V${z(unten)}`;
    if (i < n - 1) {
      d += `A${p(luecke / 2, luecke / 2)} 0 0 1 ${p(links + tropfen + luecke, unten)}`;
    }
  }
  return flaeche(
    `${d}L${p(x + w, unten)}V${z(y + ecke)}Q${p(x + w, y, x + w - ecke, y)}z`,
    '@accent',
  );
}

/** Sugar sprinkles on the icing. */
const streusel = (x: number, y: number, w: number, h: number, n: number, start: number): string =>
  reihe(n, (i) => {
    // Sprinkles are evenly spaced across and scattered only in height. With n = 1, as beside the
    // card's photo, the piece sits in the middle and takes the first colour.
    const [px, py] = [x + w * ((i + 0.5) / n), y + h * streuung(i, start)];
    const farbe = ['@deko', '@bg', '@zwei'][i % 3];
    return gruppe(
      `translate(${p(px, py)}) rotate(${z(360 * streuung(i * 3, start))})`,
      `<rect x="-13" y="-4" width="26" height="8" rx="4" fill="${farbe}"/>`,
    );
  }).join('');

/**
 * Builds upwards from the foot: body, slanted stripes, wick, then outer and inner flame. The flame
 * ends 66 above the body, so the tallest card candle, 48 + 26 high on 156, peaks above y = 16.
 */
const kerze = (x: number, unten: number, hoehe: number, farbe: string): string => {
  const oben = unten - hoehe;
  return (
    rechteck(x - 13, oben, 26, hoehe, farbe) +
    reihe(Math.floor(hoehe / 34), (i) =>
      flaeche(`M${p(x - 13, oben + 24 + i * 34)}l26 -14v12l-26 14z`, '@zwei'),
    ).join('') +
    rechteck(x - 2, oben - 14, 4, 16, '@fg') +
    flaeche(
      `M${p(x, oben - 66)}C${p(x + 26, oben - 34, x + 17, oben - 8, x, oben - 8)}C${p(x - 17, oben - 8, x - 26, oben - 34, x, oben - 66)}z`,
      '@accent',
    ) +
    flaeche(
      `M${p(x, oben - 40)}C${p(x + 11, oben - 24, x + 8, oben - 11, x, oben - 11)}C${p(x - 8, oben - 11, x - 11, oben - 24, x, oben - 40)}z`,
      '@deko',
    )
  );
};

/**
 * Here x is the middle of the plate, while y is its upper edge.
 */
const teller = (x: number, y: number, w: number, dicke: number): string =>
  `<rect x="${z(x - w / 2)}" y="${z(y)}" width="${z(w)}" height="${dicke}" rx="${dicke / 2}" fill="@fg"/>`;

const kerzen = (n: number, x: number, abstand: number, unten: number, hoehe: number): string =>
  reihe(n, (i) =>
    kerze(x + i * abstand, unten, hoehe + 26 * streuung(i, 0.2), i % 2 ? '@deko' : '@fg'),
  ).join('');

/** Every tier is a little wider than the one on top of it. */
const STUFEN = [472, 496, 520].map((w, i): Rechteck => [(600 - w) / 2, 236 + i * 372, w, 372]);
/** How much of a tier the icing takes. */
const GUSS = 62;

/**
 * On the strip a photo begins `GUSS` below its tier's top: the first tier starts at 236, its photo
 * at 298. The icing's straight edge is at 260, and its longest drops can just reach over the
 * photo.
 */
export const torte: Idee = {
  farben: (welt) => {
    const { grund, flaeche, knopf, zustand, schrift } = aufGrund(welt);
    return { bg: grund, fg: schrift, accent: knopf, deko: zustand, zwei: flaeche, drei: schrift };
  },
  karte: {
    // As wide as the camera's picture: the whole group is on it.
    fotos: [[180, 166, 1440, 810]],
    name: { x: 900, y: 1066, size: 90, breite: 1240 },
    tag: { x: 900, y: 1154, size: 40 },
    antwort: { x: 400, y: 1154, size: 40, breite: 560 },
    logo: { x: 400, y: 1134, breite: 300, hoehe: 76 },
    unterschrift: { x: 1400, y: 1134, breite: 330, hoehe: 76 },
    vorn: svg(
      KARTE,
      kerzen(11, 220, 136, 156, 48) +
        guss(162, 140, 1476, 26, 0.1) +
        streusel(190, 146, 1420, 12, 32, 0.4) +
        teller(900, 970, 1580, 22) +
        reihe(2, (i) =>
          reihe(9, (n) => streusel(44 + i * 1636, 200 + n * 84, 76, 60, 1, i + n * 0.37)).join(''),
        ).join(''),
    ),
  },
  streifen: {
    fotos: STUFEN.map(([x, y, w, h]) => [x, y + GUSS, w, h - GUSS]),
    name: { x: 300, y: 1456, size: 70 },
    tag: { x: 300, y: 1534, size: 34 },
    vorn: svg(
      STREIFEN,
      kerzen(5, 132, 84, 250, 116) +
        STUFEN.map(
          ([x, y, w], i) =>
            guss(x - 10, y - 4, w + 20, 28, 0.1 + i * 0.3) +
            streusel(x + 8, y + 4, w - 16, 16, 12, i * 0.27),
        ).join('') +
        teller(300, 1350, 568, 18),
    ),
  },
};
