import type { Farbton, Pixelbild } from './bild.ts';
import { lage, lichtfeld } from './licht.ts';

export const GRUND = 1;
export const LOGO = 2;

/**
 * The picture within a rim of ground, one pixel wide: each of its pixels has eight neighbours, at the
 * same distances in all lists, and what is connected with the rim lies around the logo.
 */
export interface Blatt {
  readonly breite: number;
  readonly hoehe: number;
  readonly data: Uint8ClampedArray;
  /** The colour that the ground has, or would have, at each pixel. */
  readonly grund: Uint8ClampedArray;
  /** How far each pixel is from that. */
  readonly weite: Float32Array;
  readonly koernung: number;
  /** `GRUND` or `LOGO`, once it is known. */
  readonly marken: Uint8Array;
  /** Where the neighbours of a pixel are: the four beside it, then the four at its corners. */
  readonly nachbarn: readonly number[];
}

export function auflegen(bild: Pixelbild, farbe: Farbton): Blatt {
  const { height, width } = bild;
  const { kanaele, koernung } = lichtfeld(bild, farbe);
  const [breite, hoehe] = [width + 2, height + 2];
  const data = new Uint8ClampedArray(breite * hoehe * 4);
  const grund = new Uint8ClampedArray(breite * hoehe * 3);
  const weite = new Float32Array(breite * hoehe);
  for (let y = 0; y < height; y++) {
    const zeile = (y + 1) * breite + 1;
    data.set(bild.data.subarray(y * width * 4, (y + 1) * width * 4), zeile * 4);
    const v = lage(y, height);
    for (let k = 0; k < 3; k++) {
      const [eins = 0, x1 = 0, y1 = 0, x2 = 0, xy = 0, y2 = 0] = kanaele[k]!;
      const [c, b] = [eins + y1 * v + y2 * v * v, x1 + xy * v];
      for (let x = 0; x < width; x++) {
        const [i, u] = [zeile + x, lage(x, width)];
        grund[i * 3 + k] = c + u * (b + u * x2);
        weite[i]! += (data[i * 4 + k]! - grund[i * 3 + k]!) ** 2;
      }
    }
  }
  for (let i = 0; i < weite.length; i++) {
    // What was transparent before is ground as well.
    weite[i] = data[i * 4 + 3]! < 40 ? 0 : Math.sqrt(weite[i]!);
  }
  return {
    ...{ breite, hoehe, data, grund, weite, koernung },
    marken: new Uint8Array(breite * hoehe),
    nachbarn: [-1, 1, -breite, breite, -breite - 1, -breite + 1, breite - 1, breite + 1],
  };
}
