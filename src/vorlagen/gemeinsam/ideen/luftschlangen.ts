import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufGrund } from './toene.ts';
import { kreis, linie, p, reihe, streuung, svg } from './zeichnen.ts';

// Paper streamers have just been thrown over the photo, and the confetti is still in the air.

/** A streamer that curls down from the upper edge. */
const schlange = (x: number, laenge: number, weite: number, farbe: string): string => {
  const schritt = weite * 0.46;
  const windungen = Math.round(laenge / schritt);
  const windung = `a${p(weite / 2, weite * 0.34)} -14 1 1 ${p(weite * 0.02, schritt)}`;
  return linie(
    `M${p(x, -30)}${windung.repeat(windungen)}q${p(0, schritt, -weite * 0.4, schritt)}`,
    farbe,
    weite * 0.13,
  );
};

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
    fotos: [[130, 70, 1540, 860]],
    name: { x: 900, y: 1030, size: 116, breite: 1180 },
    tag: { x: 900, y: 1118, size: 42 },
    vorn: svg(
      KARTE,
      konfetti(20, 30, 90, 1140, 22, 13) +
        konfetti(1690, 30, 90, 1140, 22, 13) +
        konfetti(110, 970, 170, 200, 8, 13) +
        konfetti(1520, 970, 170, 200, 8, 13) +
        schlange(14, 900, 92, '@accent') +
        schlange(118, 480, 78, '@deko') +
        schlange(1694, 820, 92, '@deko') +
        schlange(1604, 520, 78, '@accent') +
        schlange(214, 210, 64, '@drei') +
        schlange(1524, 250, 64, '@drei'),
    ),
  },
  streifen: {
    fotos: stapel(3, 60, 500, 412, 18),
    name: { x: 300, y: 1466, size: 84 },
    tag: { x: 300, y: 1562, size: 36 },
    vorn: svg(
      STREIFEN,
      konfetti(30, 1640, 540, 130, 34, 8) +
        schlange(4, 1040, 46, '@accent') +
        schlange(52, 90, 38, '@deko') +
        schlange(550, 860, 46, '@deko') +
        schlange(508, 110, 38, '@accent'),
    ),
  },
};
