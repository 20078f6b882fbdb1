/** What is printed on the cardboard of a camera, and on the card that leads to it. */
import type { Muster } from '../gemeinsam/gehaeuse.ts';

type Stift = CanvasRenderingContext2D;
type Maler = (stift: Stift, b: number, h: number) => void;

/**
 * Only adds a line to the current path; nothing shows until the caller strokes or fills it.
 */
function strich(stift: Stift, x1: number, y1: number, x2: number, y2: number): void {
  stift.moveTo(x1, y1);
  stift.lineTo(x2, y2);
}

/**
 * `bis` itself is left out, and `weite` must be above zero, or the loop would not end.
 */
function* schritte(von: number, bis: number, weite: number) {
  for (let i = von; i < bis; i += weite) yield i;
}

const RAUTE = 70;
const FASERN = 260;

const MALER: Record<Muster, Maler> = {
  keins() {},
  streifen(stift, b, h) {
    stift.strokeStyle = 'rgb(0 0 0 / 0.08)';
    stift.lineWidth = 8;
    // Each stripe moves h to the right while it climbs, so the first begins at -h. With h = 100 it
    // runs from (-100, 100) to (0, 0), and the left side is covered too.
    for (const i of schritte(-h, b, 36)) strich(stift, i, h, i + h, 0);
    stift.stroke();
  },
  linien(stift, b, h) {
    stift.strokeStyle = 'rgb(184 146 74 / 0.35)';
    stift.lineWidth = 3;
    for (const x of schritte(0, b, 56)) strich(stift, x, 0, x, h);
    stift.stroke();
  },
  fasern(stift, b, h) {
    stift.strokeStyle = 'rgb(60 30 0 / 0.12)';
    stift.lineWidth = 2;
    for (let i = 0; i < FASERN; i++) {
      const [x, y] = [Math.random() * b, Math.random() * h];
      // Each fibre has its own path: in a shared one, each stroke would draw the earlier fibres
      // again and darken their translucent colour.
      stift.beginPath();
      strich(stift, x, y, x + 40 + Math.random() * 80, y + Math.random() * 6 - 3);
      stift.stroke();
    }
  },
  punkte(stift, b, h) {
    stift.fillStyle = 'rgb(255 255 255 / 0.25)';
    for (const y of schritte(20, h, 48)) {
      for (const x of schritte(20, b, 48)) {
        stift.moveTo(x + 6, y);
        stift.arc(x, y, 6, 0, 2 * Math.PI);
      }
    }
    stift.fill();
  },
  rauten(stift, b, h) {
    const halb = RAUTE / 2;
    stift.fillStyle = '#6ea5e6';
    for (const [reihe, y] of [...schritte(0, h + RAUTE, RAUTE)].entries()) {
      // Odd rows are shifted by half a diamond: row 0 has its centres at 0, 70, 140 and row 1 at
      // 35, 105, 175.
      for (const x of schritte(reihe % 2 ? halb : 0, b + RAUTE, RAUTE)) {
        strich(stift, x, y - halb, x + halb, y);
        stift.lineTo(x, y + halb);
        stift.lineTo(x - halb, y);
      }
    }
    stift.fill();
  },
};

/** Draws a housing's pattern over the upper left b × h pixels, in the size of a printed A6 card. */
export function musterMalen(stift: Stift, muster: Muster, b: number, h: number): void {
  stift.save();
  stift.beginPath();
  stift.rect(0, 0, b, h);
  stift.clip();
  // Clipping leaves the rectangle in the path. Without a new path the painters would stroke or
  // fill it along with their pattern.
  stift.beginPath();
  MALER[muster](stift, b, h);
  stift.restore();
}
