/** Paths that the drawings keep using; each starts a new one, to be filled or stroked. */
type Stift = CanvasRenderingContext2D;

export const VOLL = 2 * Math.PI;

export function kreis(stift: Stift, x: number, y: number, r: number): void {
  stift.beginPath();
  stift.arc(x, y, r, 0, VOLL);
}

/** A line through the points. */
export function zug(stift: Stift, ...punkte: readonly (readonly [x: number, y: number])[]): void {
  stift.beginPath();
  for (const [x, y] of punkte) stift.lineTo(x, y);
}

/** A closed shape with these corners. */
export function vieleck(
  stift: Stift,
  ...ecken: readonly (readonly [x: number, y: number])[]
): void {
  zug(stift, ...ecken);
  stift.closePath();
}
