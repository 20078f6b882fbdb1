/** Pixels as a canvas hands them out: red, green, blue and opacity, from 0 to 255 each. */
export interface Pixelbild {
  readonly width: number;
  readonly height: number;
  readonly data: Uint8ClampedArray;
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
