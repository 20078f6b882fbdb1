/** Where the faces of a picture are, read from what the detector's network answers. */

export type Punkt = readonly [x: number, y: number];

/** One face, in pixels of the picture. */
export interface Gesicht {
  x: number;
  y: number;
  w: number;
  h: number;
  /** How sure the network is, from 0 to 1. */
  wert: number;
  /** Eyes, tip of the nose, corners of the mouth; of each pair the left one of the picture first. */
  punkte: Punkt[];
}

/** Side of the square that the network looks at. */
export const SEITE = 640;
const STUFEN = [8, 16, 32];
const MIN_WERT = 0.6;
const NMS_IOU = 0.3;

/** How a picture lies in the network's square. */
export interface Lage {
  /** Pixels of the square for each pixel of the picture. */
  f: number;
  breite: number;
  hoehe: number;
  links: number;
  oben: number;
}

/** The picture in the middle of the square; what does not fit is cut off on all sides. */
export function lageFuer([b, h]: Punkt, f: number): Lage {
  const [breite, hoehe] = [Math.round(b * f), Math.round(h * f)];
  const rand = (laenge: number) => Math.round((SEITE - laenge) / 2);
  return { f, breite, hoehe, links: rand(breite), oben: rand(hoehe) };
}

/** Scales at which a still picture is searched: whole, a small portrait smaller, a large group closer. */
export function faktoren([b, h]: Punkt): number[] {
  const passend = SEITE / Math.max(b, h);
  const alle = [Math.min(passend, 1)];
  if (passend > 1.6) alle.push(Math.min(passend * 0.6, 2));
  if (passend < 1) alle.push(Math.min(1, passend * 1.8));
  return [...new Set(alle)];
}

const anteil = (wert: number) => Math.min(1, Math.max(0, wert));

/** The faces of one pass; `ausgang` answers the network's numbers under a name such as `bbox_8`. */
export function gesichterLesen(
  ausgang: (name: string) => ArrayLike<number>,
  { f, links, oben }: Lage,
): Gesicht[] {
  return STUFEN.flatMap((s) => {
    const [cls, obj, bbox, kps] = ['cls', 'obj', 'bbox', 'kps'].map((n) => ausgang(`${n}_${s}`));
    const spalten = SEITE / s;
    const gefunden: Gesicht[] = [];
    for (let i = 0; i < spalten ** 2; i++) {
      const wert = Math.sqrt(anteil(cls![i]!) * anteil(obj![i]!));
      if (wert < MIN_WERT) continue;
      const [spalte, zeile] = [i % spalten, Math.floor(i / spalten)];
      const punkt = (zahlen: ArrayLike<number>, ab: number): Punkt => [
        ((zahlen[ab]! + spalte) * s - links) / f,
        ((zahlen[ab + 1]! + zeile) * s - oben) / f,
      ];
      const [x, y] = punkt(bbox!, 4 * i);
      const [w, h] = [2, 3].map((n) => (Math.exp(bbox![4 * i + n]!) * s) / f) as [number, number];
      const punkte = [0, 2, 4, 6, 8].map((n) => punkt(kps!, 10 * i + n));
      gefunden.push({ x: x - w / 2, y: y - h / 2, w, h, wert, punkte });
    }
    return gefunden;
  });
}

function ueberdeckung(a: Gesicht, b: Gesicht): number {
  const breite = Math.min(a.x + a.w, b.x + b.w) - Math.max(a.x, b.x);
  const hoehe = Math.min(a.y + a.h, b.y + b.h) - Math.max(a.y, b.y);
  const schnitt = Math.max(0, breite) * Math.max(0, hoehe);
  return schnitt / (a.w * a.h + b.w * b.h - schnitt);
}

/** Each face once, as the network was surest of it; the largest first. */
export function jedesEinmal(gefunden: readonly Gesicht[]): Gesicht[] {
  const behalten: Gesicht[] = [];
  for (const gesicht of [...gefunden].sort((a, b) => b.wert - a.wert)) {
    if (behalten.every((b) => ueberdeckung(gesicht, b) <= NMS_IOU)) behalten.push(gesicht);
  }
  return behalten.sort((a, b) => b.w * b.h - a.w * a.h);
}

/** Side of the picture of one face that the second network describes, and where its points lie there. */
export const AUSSCHNITT = 112;
const ZIELE: readonly Punkt[] = [
  [38.2946, 51.6963],
  [73.5318, 51.5014],
  [56.0252, 71.7366],
  [41.5493, 92.3655],
  [70.7299, 92.2041],
];

/**
 * Turns, scales and moves a face so that its points come as close to their places as they can:
 * x' = a·x − b·y + tx, y' = b·x + a·y + ty.
 */
export function angleichung(punkte: readonly Punkt[]): {
  a: number;
  b: number;
  tx: number;
  ty: number;
} {
  const mitte = (liste: readonly Punkt[], achse: 0 | 1) =>
    liste.reduce((summe, punkt) => summe + punkt[achse], 0) / liste.length;
  const [mx, my, ux, uy] = [mitte(punkte, 0), mitte(punkte, 1), mitte(ZIELE, 0), mitte(ZIELE, 1)];
  let [sxx, sab, sba] = [0, 0, 0];
  for (const [i, [px, py]] of punkte.entries()) {
    const [x, y, u, v] = [px - mx, py - my, ZIELE[i]![0] - ux, ZIELE[i]![1] - uy];
    sxx += x * x + y * y;
    sab += x * u + y * v;
    sba += x * v - y * u;
  }
  const [a, b] = [sab / sxx, sba / sxx];
  return { a, b, tx: ux - (a * mx - b * my), ty: uy - (b * mx + a * my) };
}
