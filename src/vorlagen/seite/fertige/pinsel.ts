// What the artwork of the ready-made layouts is painted with.
//
// A sheet may have any size: m is its shorter side, and everything is a fraction of it. Angles are
// radians, clockwise. A gradient lies in the coordinates that hold when a shape is filled with it.

import { folgezahl } from '../../../gemeinsam/zahlenfolge.ts';

export type Stift = CanvasRenderingContext2D;
export type Farbe = string | CanvasGradient;

/** Numbers between 0 and 1, the same ones for the same seed on every sheet. */
export function rng(seed: number): () => number {
  let stand = seed;
  return () => {
    stand = folgezahl(stand);
    return stand / 2147483647;
  };
}

const kanaele = (farbe: string): number[] =>
  [1, 3, 5].map((i) => Number.parseInt(farbe.slice(i, i + 2), 16));

export const alpha = (farbe: string, deckung: number): string =>
  `rgba(${kanaele(farbe).join(',')},${deckung})`;

export function isLight(farbe: string): boolean {
  const [r = 0, g = 0, b = 0] = kanaele(farbe);
  return 0.299 * r + 0.587 * g + 0.114 * b > 140;
}

/** Paints around a point, and leaves the context as it was. */
export function gestellt(c: Stift, x: number, y: number, drehung: number, malen: () => void): void {
  c.save();
  c.translate(x, y);
  c.rotate(drehung);
  malen();
  c.restore();
}

export function scheibe(c: Stift, x: number, y: number, r: number, farbe: Farbe): void {
  oval(c, x, y, r, r, farbe);
}

export function oval(c: Stift, x: number, y: number, rx: number, ry: number, farbe: Farbe): void {
  c.beginPath();
  c.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI);
  c.fillStyle = farbe;
  c.fill();
}

export function strich(c: Stift, farbe: Farbe, breite: number): void {
  c.strokeStyle = farbe;
  c.lineWidth = breite;
  c.stroke();
}

export function ring(
  c: Stift,
  x: number,
  y: number,
  r: number,
  farbe: Farbe,
  breite: number,
  von = 0,
  bis = 2 * Math.PI,
): void {
  c.beginPath();
  c.arc(x, y, r, von, bis);
  strich(c, farbe, breite);
}

export type Punkt = readonly [x: number, y: number];

function zug(c: Stift, punkte: readonly Punkt[]): void {
  c.beginPath();
  for (const punkt of punkte) c.lineTo(...punkt);
}

export function linie(c: Stift, punkte: readonly Punkt[], farbe: Farbe, breite: number): void {
  zug(c, punkte);
  strich(c, farbe, breite);
}

export function vieleck(c: Stift, punkte: readonly Punkt[], farbe: Farbe): void {
  zug(c, punkte);
  c.closePath();
  c.fillStyle = farbe;
  c.fill();
}

/** A curve from a over the control point b to d. */
export function schwung(
  c: Stift,
  a: Punkt,
  b: Punkt,
  d: Punkt,
  farbe: Farbe,
  breite: number,
): void {
  c.beginPath();
  c.moveTo(...a);
  c.quadraticCurveTo(...b, ...d);
  strich(c, farbe, breite);
}

/** A rectangle around the origin of its own turned coordinates. */
export function plaettchen(
  c: Stift,
  x: number,
  y: number,
  drehung: number,
  b: number,
  h: number,
  farbe: Farbe,
): void {
  gestellt(c, x, y, drehung, () => {
    c.fillStyle = farbe;
    c.fillRect(-b / 2, -h / 2, b, h);
  });
}

export const raute = (c: Stift, x: number, y: number, seite: number, farbe: Farbe): void =>
  plaettchen(c, x, y, Math.PI / 4, seite, seite, farbe);

export function rahmen(
  c: Stift,
  w: number,
  h: number,
  rand: number,
  farbe: Farbe,
  breite: number,
): void {
  c.strokeStyle = farbe;
  c.lineWidth = breite;
  c.strokeRect(rand, rand, w - 2 * rand, h - 2 * rand);
}

type Stufen = readonly (readonly [ort: number, farbe: string])[];

export function lg(
  c: Stift,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
  stufen: Stufen,
): CanvasGradient {
  const verlauf = c.createLinearGradient(x0, y0, x1, y1);
  for (const stufe of stufen) verlauf.addColorStop(...stufe);
  return verlauf;
}

/** A radial gradient between two circles. */
export function kugel(
  c: Stift,
  innen: readonly [x: number, y: number, r: number],
  aussen: readonly [x: number, y: number, r: number],
  stufen: Stufen,
): CanvasGradient {
  const verlauf = c.createRadialGradient(...innen, ...aussen);
  for (const stufe of stufen) verlauf.addColorStop(...stufe);
  return verlauf;
}

/** Embossed metal: the bright band in the middle catches the light. */
export const goldFoil = (c: Stift, x0: number, y0: number, x1: number, y1: number) =>
  lg(c, x0, y0, x1, y1, [
    [0, '#a8761f'],
    [0.22, '#e8c25e'],
    [0.42, '#fff6d6'],
    [0.58, '#f0cf72'],
    [0.78, '#e8c25e'],
    [1, '#9c6a18'],
  ]);

/** Fine white specks; their number follows the area, so that a small preview is not all grain. */
export function grainField(c: Stift, w: number, h: number, staerke: number, seed: number): void {
  const n = rng(seed);
  for (let i = Math.round((w * h) / 3200); i > 0; i--) {
    c.fillStyle = `rgba(255,255,255,${(staerke * (0.35 + 0.65 * n())).toFixed(3)})`;
    const x = n() * w;
    c.fillRect(x, n() * h, 1.5, 1.5);
  }
}

/** A soft spot of watercolour. */
export function bloom(c: Stift, x: number, y: number, s: number, farbe: string): void {
  const stufen = [
    [0, alpha(farbe, 0.48)],
    [0.5, alpha(farbe, 0.22)],
    [1, alpha(farbe, 0)],
  ] as const;
  scheibe(c, x, y, s, kugel(c, [x, y, 0], [x, y, s], stufen));
}
