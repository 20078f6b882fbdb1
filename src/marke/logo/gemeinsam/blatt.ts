import type { Farbton, Pixelbild } from './bild.ts';
import { type Lichtfeld, lage, lichtfeld, lichtzeile } from './licht.ts';

export const GRUND = 1;
export const LOGO = 2;

/** A picture on the table of the cutter, with what is known of each of its pixels. */
export interface Blatt extends Pixelbild {
  readonly licht: Lichtfeld;
  /** How far each pixel is from the colour that the ground has there. */
  readonly weite: Uint16Array;
  /** `GRUND` or `LOGO`, once it is known. */
  readonly marken: Uint8Array;
  /**
   * Where the neighbours of a pixel are: the four beside it, then the four at its corners. At the
   * left and right edge some lie across the picture, at the edge too: both touch what is outside.
   */
  readonly nachbarn: readonly number[];
}

function zeileMessen(
  { data }: Pixelbild,
  weite: Uint16Array,
  anfang: number,
  quer: Float64Array,
  kurven: Float64Array,
): void {
  const [r0, r1, r2, g0, g1, g2, b0, b1, b2] = kurven as unknown as number[];
  for (let x = 0; x < quer.length; x++) {
    const i = anfang + x;
    const u = quer[x]!;
    const r = data[i * 4]! - (r0! + u * (r1! + u * r2!));
    const g = data[i * 4 + 1]! - (g0! + u * (g1! + u * g2!));
    const b = data[i * 4 + 2]! - (b0! + u * (b1! + u * b2!));
    // What was transparent before is ground as well.
    weite[i] = data[i * 4 + 3]! < 40 ? 0 : Math.sqrt(r * r + g * g + b * b);
  }
}

export function auflegen(bild: Pixelbild, farbe: Farbton): Blatt {
  const { data, height, width } = bild;
  const licht = lichtfeld(bild, farbe);
  const weite = new Uint16Array(width * height);
  const quer = Float64Array.from({ length: width }, (_, x) => lage(x, width));
  for (let y = 0; y < height; y++) {
    zeileMessen(bild, weite, y * width, quer, lichtzeile(licht, lage(y, height)));
  }
  return {
    ...{ data, height, width, licht, weite },
    marken: new Uint8Array(width * height),
    nachbarn: [-1, 1, -width, width, -width - 1, -width + 1, width - 1, width + 1],
  };
}
