/** The pixels of a small copy of a photo, as a canvas gives them. */
export interface Pixel {
  width: number;
  height: number;
  data: ArrayLike<number>;
}

/** Length of the longer side on which a photo is looked at; faces are a few pixels there. */
export const SICHTKANTE = 48;

/** A line through a face costs as much as this many lines of it inside are worth. */
const SCHNITT = 7;
/** Without faces the middle is shown. */
const ZUG = 0.05;

/** Skin of every tone lies close together here, whatever the light. */
function istHaut(r: number, g: number, b: number): boolean {
  const cb = 128 - 0.169 * r - 0.331 * g + 0.5 * b;
  const cr = 128 + 0.5 * r - 0.419 * g - 0.081 * b;
  const hell = 0.299 * r + 0.587 * g + 0.114 * b;
  return hell > 35 && cb > 77 && cb < 127 && cr > 134 && cr < 173;
}

/**
 * Where a square is cut from a photo so that faces stay whole: how far along the longer side it
 * begins, from 0 to 1 of the way that it has.
 */
export function ausschnitt({ data, height, width }: Pixel): number {
  const quer = width >= height;
  const [lang, kurz] = quer ? [width, height] : [height, width];
  const weg = lang - kurz;
  if (weg <= 0) return 0.5;

  const haut = Array.from({ length: lang }, (_, i) => {
    let zahl = 0;
    for (let j = 0; j < kurz; j++) {
      const p = 4 * (quer ? j * width + i : i * width + j);
      if (istHaut(data[p]!, data[p + 1]!, data[p + 2]!)) zahl++;
    }
    // In an upright photo the heads stand above arms and legs.
    return quer ? zahl : zahl * (1 - i / lang) ** 2;
  });
  const summe = haut.reduce((a, b) => a + b, 0) || 1;
  /** The outer lines of the photo cut nothing. */
  const schnitt = (stelle: number) =>
    stelle <= 0 || stelle >= lang ? 0 : Math.min(haut[stelle - 1]!, haut[stelle]!);

  let [bester, anfang] = [Number.NEGATIVE_INFINITY, 0];
  for (let a = 0; a <= weg; a++) {
    const innen = haut.slice(a, a + kurz).reduce((x, y) => x + y, 0);
    const zerschnitten = SCHNITT * (schnitt(a) + schnitt(a + kurz));
    const wert = (innen - zerschnitten) / summe - ZUG * Math.abs(a / weg - 0.5);
    if (wert > bester) [bester, anfang] = [wert, a];
  }
  return anfang / weg;
}
