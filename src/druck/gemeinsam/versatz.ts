export const KANTEN = ['oben', 'unten', 'links', 'rechts'] as const;

/** For each edge the first number over which a bar still stands. */
export type Ablesung = Record<(typeof KANTEN)[number], number>;

/** Millimetres by which a print is moved to the right and down. */
export interface Versatz {
  h: number;
  v: number;
}

const HOECHSTENS = 20;
const zahl = (wert: unknown) => Number(wert) || 0;
const gerastet = (mm: number) =>
  Math.min(HOECHSTENS, Math.max(-HOECHSTENS, Math.round(2 * mm) / 2));

/**
 * The offset that puts the picture into the middle. The sheet was printed with the old one in force,
 * so what is read is what is still wrong.
 */
export function versatz(ablesung: Partial<Ablesung>, alt: Partial<Versatz> = {}): Versatz {
  const { oben, unten, links, rechts } = ablesung;
  return {
    h: gerastet(zahl(alt.h) + (zahl(links) - zahl(rechts)) / 2),
    v: gerastet(zahl(alt.v) + (zahl(oben) - zahl(unten)) / 2),
  };
}
