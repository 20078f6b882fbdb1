/** Pixels as a canvas hands them out: red, green, blue and opacity, from 0 to 255 each. */
export interface Pixelbild {
  readonly width: number;
  readonly height: number;
  readonly data: Uint8ClampedArray;
}

/** A part of a picture, in its pixels. */
export interface Kasten {
  x: number;
  y: number;
  b: number;
  h: number;
}

export function teilbild({ data, width }: Pixelbild, { b, h, x, y }: Kasten): Pixelbild {
  const teil = new Uint8ClampedArray(b * h * 4);
  for (let zeile = 0; zeile < h; zeile++) {
    const von = ((y + zeile) * width + x) * 4;
    teil.set(data.subarray(von, von + b * 4), zeile * b * 4);
  }
  return { width: b, height: h, data: teil };
}

/** A picture with another one in the place of a part. */
export function eingesetzt(bild: Pixelbild, teil: Pixelbild, { x, y }: Kasten): Pixelbild {
  const data = new Uint8ClampedArray(bild.data);
  for (let zeile = 0; zeile < teil.height; zeile++) {
    const von = zeile * teil.width * 4;
    data.set(teil.data.subarray(von, von + teil.width * 4), ((y + zeile) * bild.width + x) * 4);
  }
  return { width: bild.width, height: bild.height, data };
}

export type Farbton = readonly [rot: number, gruen: number, blau: number];

/** Counts colours, those that look nearly alike together. */
export function farbzaehler() {
  const faecher = new Map<number, { zahl: number; summe: [number, number, number] }>();
  let vorn = { zahl: 0, summe: [0, 0, 0] as [number, number, number] };
  return {
    zaehlen(r: number, g: number, b: number) {
      const schluessel = ((r >> 4) << 8) | ((g >> 4) << 4) | (b >> 4);
      let fach = faecher.get(schluessel);
      if (!fach) {
        fach = { zahl: 0, summe: [0, 0, 0] };
        faecher.set(schluessel, fach);
      }
      fach.zahl++;
      fach.summe[0] += r;
      fach.summe[1] += g;
      fach.summe[2] += b;
      if (fach.zahl > vorn.zahl) vorn = fach;
    },
    /** The colour that came most often, and how often. */
    haeufigste(): { farbe: Farbton; zahl: number } {
      const { zahl, summe } = vorn;
      const [r, g, b] = summe;
      return { farbe: zahl ? [r / zahl, g / zahl, b / zahl] : [0, 0, 0], zahl };
    },
  };
}
