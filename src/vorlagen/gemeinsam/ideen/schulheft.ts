/*
 * Makes the sheet a page of squared paper, with tape and a red mark in front of the photos. The
 * grid starts at 0 and the margin line is painted over it; on the card it falls on the third grid
 * line, 3 * 50 = 150. Grid and margin go behind the photos.
 */
import { type Idee, KARTE, STREIFEN, stapel } from './idee.ts';
import { aufPapier } from './toene.ts';
import { gruppe, linie, p, rechteck, reihe, svg } from './zeichnen.ts';

// The photo is taped into an exercise book, and the teacher has already marked it: very good.

const karos = (b: number, h: number, w: number, rand: number): string =>
  linie(
    reihe(Math.ceil(b / w), (i) => `M${i * w} 0V${h}`).join('') +
      reihe(Math.ceil(h / w), (i) => `M0 ${i * w}H${b}`).join(''),
    '@zwei',
    2,
    ' stroke-opacity="0.3"',
  ) + linie(`M${rand} 0V${h}`, '@deko', 4);

/**
 * The tape is drawn around its own centre, so it turns in place at the given point. It is slightly
 * see-through, and what it holds shows underneath.
 */
const klebeband = (x: number, y: number, b: number, h: number, grad: number): string =>
  gruppe(
    `translate(${p(x, y)}) rotate(${grad})`,
    `<g opacity="0.82">${rechteck(-b / 2, -h / 2, b, h, '@drei')}</g>`,
  );

/** A one with a plus, twice underlined, as written with a red pen. */
const note = (x: number, y: number, s: number): string =>
  gruppe(
    `translate(${p(x, y)}) rotate(-9) scale(${s})`,
    linie('M-46 -26Q-20 -44 -8 -74Q-12 -20 -16 44M22 -18L70 -22M47 -44L44 6', '@deko', 11) +
      linie('M-66 74Q0 60 86 62M-48 96Q10 82 70 84', '@deko', 8),
  );

/**
 * On the strip the tapes are 312 apart, the height of a photo plus the gap, 288 + 24. If the stack
 * changes, they have to move with it.
 */
export const schulheft: Idee = {
  // Just the ink and the accent come from the occasion. Paper, margin, grid and tape keep fixed
  // colours so that the page still looks like an exercise book, and the margin shares its red with
  // the mark.
  farben: (welt) => {
    const { tinte, zeile } = aufPapier(welt);
    return {
      bg: '#FFFDF6',
      fg: tinte,
      accent: zeile,
      deko: '#D2323C',
      zwei: '#5C8FC7',
      drei: '#F2D98A',
    };
  },
  karte: {
    fotos: [[250, 70, 1290, 816]],
    rand: { rahmen: '#ffffff', rahmenB: 24, r: 1.2, schatten: true },
    name: { x: 850, y: 1000, size: 104, breite: 1200 },
    tag: { x: 850, y: 1116, size: 42 },
    hinten: svg(KARTE, karos(1800, 1200, 50, 150)),
    vorn: svg(
      KARTE,
      klebeband(250, 76, 200, 56, -42) + klebeband(1546, 94, 200, 56, 44) + note(1650, 1030, 1.3),
    ),
  },
  streifen: {
    fotos: stapel(4, 60, 468, 288, 24),
    rand: { rahmen: '#ffffff', rahmenB: 14, schatten: true },
    name: { x: 300, y: 1394, size: 84, breite: 470 },
    tag: { x: 300, y: 1484, size: 36 },
    hinten: svg(STREIFEN, karos(600, 1800, 36, 40)),
    vorn: svg(
      STREIFEN,
      klebeband(300, 50, 150, 36, -3) +
        klebeband(300, 362, 150, 36, 4) +
        klebeband(300, 674, 150, 36, -2) +
        klebeband(300, 986, 150, 36, 3) +
        note(484, 1716, 0.62),
    ),
  },
};
