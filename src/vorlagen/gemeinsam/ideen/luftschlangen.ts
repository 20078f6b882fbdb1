/*
 * Scatters confetti and hangs curled streamers beside the photos. Confetti is painted first, so a
 * streamer passes in front of it. A streamer is a single path of relative commands, which is why
 * one curl can be repeated as text and continues where the previous one ended.
 */
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufGrund } from './toene.ts';
import { kreis, linie, p, reihe, streuung, svg } from './zeichnen.ts';

// Paper streamers have just been thrown beside the photo, and the confetti is still in the air.

/** A streamer that curls down from the upper edge. */
const schlange = (x: number, laenge: number, weite: number, farbe: string): string => {
  // A curl is an almost complete ellipse that ends this far below its start. For a width of 92
  // that is 42.32, so a length of 900 becomes 21 curls. The path starts at -30 to hide its
  // beginning above the sheet.
  const schritt = weite * 0.46;
  const windungen = Math.round(laenge / schritt);
  const windung = `a${p(weite / 2, weite * 0.34)} -14 1 1 ${p(weite * 0.02, schritt)}`;
  return linie(
    `M${p(x, -30)}${windung.repeat(windungen)}q${p(0, schritt, -weite * 0.4, schritt)}`,
    farbe,
    weite * 0.13,
  );
};

/**
 * The dots are spread evenly down the height and scattered only across the width, which avoids
 * bare patches: 22 dots in 1140 are about 52 apart. With streuung between 0 and 1 their radius
 * runs from 0.6 to 1.2 times r.
 */
const konfetti = (x: number, y: number, w: number, h: number, n: number, r: number): string =>
  reihe(n, (i) =>
    kreis(
      x + w * streuung(i, 0.3),
      y + (h * (i + 0.5)) / n,
      r * (0.6 + 0.6 * streuung(i * 5)),
      ['@accent', '@deko', '@drei'][i % 3]!,
    ),
  ).join('');

export const luftschlangen: Idee = {
  farben: (welt) => {
    const { grund, flaeche, knopf, zustand, schrift } = aufGrund(welt);
    return { bg: grund, fg: schrift, accent: knopf, deko: zustand, zwei: flaeche, drei: schrift };
  },
  karte: {
    fotos: [[206, 60, 1388, 838]],
    name: { x: 900, y: 1000, size: 108, breite: 1040 },
    tag: { x: 900, y: 1112, size: 42 },
    vorn: svg(
      KARTE,
      konfetti(20, 30, 90, 1140, 22, 13) +
        konfetti(1690, 30, 90, 1140, 22, 13) +
        konfetti(110, 970, 170, 200, 8, 13) +
        konfetti(1520, 970, 170, 200, 8, 13) +
        schlange(14, 900, 92, '@accent') +
        schlange(118, 480, 78, '@deko') +
        schlange(1694, 820, 92, '@deko') +
        schlange(1604, 520, 78, '@accent'),
    ),
  },
  streifen: {
    fotos: stapel(4, 54, 456, 293, 16),
    name: { x: 300, y: 1372, size: 82 },
    tag: { x: 300, y: 1458, size: 36 },
    vorn: svg(
      STREIFEN,
      konfetti(30, 1660, 540, 116, 34, 8) +
        schlange(6, 1000, 42, '@accent') +
        schlange(548, 860, 42, '@deko'),
    ),
  },
};
