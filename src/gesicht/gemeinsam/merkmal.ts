/** What tells one face from another: 128 numbers of length 1, each with four decimals. */
export type Merkmal = readonly number[];

const MERKMAL_LAENGE = 128;
/** Group pictures show more; the largest faces are those that people look for. */
export const GESICHTER_HOECHSTENS = 12;

/** Rounding changes the length by less. */
const LAENGE_SPIEL = 0.01;

/** Whether something from outside can be compared with the faces of the box. A longer one would be like all. */
export const istMerkmal = (wert: unknown): wert is Merkmal =>
  Array.isArray(wert) &&
  wert.length === MERKMAL_LAENGE &&
  wert.every(Number.isFinite) &&
  Math.abs(Math.hypot(...wert) - 1) < LAENGE_SPIEL;

/** From -1 to 1: the larger, the more alike. */
export function aehnlich(a: Merkmal, b: Merkmal): number {
  let summe = 0;
  for (let i = 0; i < a.length; i++) summe += a[i]! * b[i]!;
  return summe;
}

export function merkmalAus(werte: ArrayLike<number>): Merkmal {
  const laenge = Math.hypot(...Array.from(werte)) || 1;
  return Array.from(werte, (wert) => Math.round((wert / laenge) * 10_000) / 10_000);
}
