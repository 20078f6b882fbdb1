/*
 * Draws neon tubes that lead the eye to the photos: a bent arrow on the card, a frame with two
 * chevrons on the strip. A tube is one path stroked five times, from a wide faint halo to a thin
 * white core, so its order from wide to narrow must stay. On the strip the widest halo is 8 * 5.5
 * = 44, reaching 22 inwards from the frame at 40 and ending at the photo's edge at 62.
 */
import { gemischt } from '../../../gemeinsam/farbe.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufGrund } from './toene.ts';
import { kreis, linie, type Punkt, reihe, svg } from './zeichnen.ts';

// A neon arrow points at the guests: the party is here.

/** A glowing tube: the light around it, the colour, and the white-hot middle. */
const roehre = (d: string, farbe: string, dicke: number): string =>
  [
    [5.5, 0.1],
    [3.6, 0.16],
    [2.2, 0.3],
  ]
    .map(([breite, deckung]) => linie(d, farbe, dicke * breite!, ` stroke-opacity="${deckung}"`))
    .join('') +
  linie(d, farbe, dicke) +
  linie(d, '#ffffff', dicke * 0.3, ' stroke-opacity="0.85"');

/**
 * A row of bulbs, a coloured disc with a white one of half the radius on top.
 */
const birnen = (von: Punkt, bis: Punkt, n: number, r: number): string =>
  reihe(n, (i) => {
    // Half steps keep the bulbs off both ends: 9 of them from 310 to 640 are about 36.7 apart, and
    // the first is at about 328.
    const t = (i + 0.5) / n;
    const [x, y] = [von[0] + (bis[0] - von[0]) * t, von[1] + (bis[1] - von[1]) * t];
    return kreis(x, y, r, '@deko') + kreis(x, y, r * 0.5, '#ffffff');
  }).join('');

export const leuchtpfeil: Idee = {
  farben: ({ farben: [hell, ...rest] }) => {
    // The first colour is mixed with black before aufGrund sees it, so the remaining roles are
    // worked out for the darkened ground. The other colours keep their order.
    const nacht = gemischt(hell, '#000000', 0.6);
    const { grund, flaeche, knopf, zustand, schrift } = aufGrund({ farben: [nacht, ...rest] });
    return { bg: grund, fg: schrift, accent: knopf, deko: zustand, zwei: flaeche, drei: knopf };
  },
  karte: {
    fotos: [[90, 90, 1300, 866]],
    name: { x: 740, y: 1052, size: 120, breite: 1300 },
    tag: { x: 740, y: 1136, size: 40 },
    antwort: { x: 1590, y: 974, size: 48, breite: 330 },
    unterschrift: { x: 1590, y: 1080, breite: 330, hoehe: 110 },
    logo: { x: 1520, y: 390, breite: 240, hoehe: 200 },
    vorn: svg(
      KARTE,
      roehre('M1440 150H1590Q1740 150 1740 300V650Q1740 800 1590 800H1480', '@accent', 14) +
        roehre('M1540 700L1430 800L1540 900', '@accent', 14) +
        roehre('M1440 220H1580Q1670 220 1670 310V640Q1670 730 1580 730H1566', '@deko', 9) +
        birnen([1705, 310], [1705, 640], 9, 11),
    ),
  },
  streifen: {
    fotos: stapel(4, 74, 476, 284, 14),
    name: { x: 300, y: 1480, size: 80 },
    tag: { x: 300, y: 1566, size: 36 },
    vorn: svg(
      STREIFEN,
      roehre(
        'M84 40H516Q560 40 560 84V1244Q560 1288 516 1288H84Q40 1288 40 1244V84Q40 40 84 40',
        '@accent',
        8,
      ) +
        roehre('M232 1358L300 1312L368 1358', '@deko', 9) +
        roehre('M232 1392L300 1346L368 1392', '@accent', 9),
    ),
  },
};
