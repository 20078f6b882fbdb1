/*
 * Turns the sheet into an admission ticket with a frame, a dotted tear line and a bar code. On the
 * card the stub is on the right and its texts are turned by -90 degrees; on the strip it lies
 * below the photos. The notches are circles centred on the sheet's edge, so half of each falls
 * outside and the rest looks punched out in a darker ground.
 */
import { gemischt } from '../../../gemeinsam/farbe.ts';
import type { Rechteck } from '../bausteine.ts';
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufGrund } from './toene.ts';
import { kreis, linie, rechteck, reihe, stern, streuung, svg } from './zeichnen.ts';

// The photo is the ticket of the evening, and its stub has not been torn off yet.

/** The lines of a bar code along x or y; thick and thin ones take turns without a pattern. */
function strichcode([x, y, w, h]: Rechteck, laengs: boolean): string {
  // The pitch is fixed at 13 and a remainder stays empty: 1032 gives 79 lines. With streuung
  // between 0 and 1 a line is 3 to 10 thick, so neighbours don't touch.
  const n = Math.floor((laengs ? h : w) / 13);
  return reihe(n, (i) => {
    const dicke = 3 + 7 * streuung(i * 7, 0.2);
    // With laengs the lines are stacked down y and lie across the box, to suit the turned texts of
    // the card.
    return laengs
      ? rechteck(x, y + i * 13, w, dicke, '@fg')
      : rechteck(x + i * 13, y, dicke, h, '@fg');
  }).join('');
}

/**
 * With round line caps a dash of 0.1 at width 6 becomes a dot about 6 across, repeated every 22.1.
 */
const abriss = (d: string): string => linie(d, '@fg', 6, ' stroke-dasharray="0.1 22"');

export const eintrittskarte: Idee = {
  farben: (welt) => {
    const { grund, knopf, schrift } = aufGrund(welt);
    return {
      bg: grund,
      fg: schrift,
      accent: knopf,
      deko: gemischt(grund, '#000000', 0.45),
      zwei: knopf,
      drei: schrift,
    };
  },
  karte: {
    fotos: [[84, 188, 1290, 824]],
    name: { x: 1524, y: 600, size: 118, breite: 1040, hoehe: 110, r: -90 },
    tag: { x: 1640, y: 600, size: 42, r: -90 },
    antwort: { x: 1640, y: 940, size: 42, breite: 330, r: -90 },
    logo: { x: 1640, y: 940, breite: 300, hoehe: 90, r: -90 },
    unterschrift: { x: 1640, y: 260, breite: 330, hoehe: 90, r: -90 },
    vorn: svg(
      KARTE,
      linie('M60 60H1398V1140H60z', '@accent', 6) +
        abriss('M1430 76V1140') +
        kreis(1430, 0, 44, '@deko') +
        kreis(1430, 1200, 44, '@deko') +
        strichcode([1710, 84, 50, 1032], true) +
        reihe(26, (i) => stern(129 + (i % 13) * 100, i < 13 ? 124 : 1076, 26, '@accent')).join(''),
    ),
  },
  streifen: {
    fotos: stapel(4, 56, 488, 288, 20),
    name: { x: 300, y: 1418, size: 84 },
    tag: { x: 300, y: 1500, size: 36 },
    vorn: svg(
      STREIFEN,
      linie('M38 38H562V1284H38z', '@accent', 4) +
        abriss('M52 1334H560') +
        kreis(0, 1334, 30, '@deko') +
        kreis(600, 1334, 30, '@deko') +
        strichcode([56, 1694, 488, 56], false),
    ),
  },
};
