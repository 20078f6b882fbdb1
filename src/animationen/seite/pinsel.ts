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

/** A star of five points, drawn in one go from corner to corner. */
export function stern(stift: Stift, x: number, y: number, r: number, drehung = 0): void {
  stift.beginPath();
  for (let k = 0; k < 5; k++) {
    const winkel = ((k * 144 - 90) * Math.PI) / 180 + drehung;
    stift.lineTo(x + r * Math.cos(winkel), y + r * Math.sin(winkel));
  }
  stift.closePath();
}

/** A closed shape with these corners. */
export function vieleck(
  stift: Stift,
  ...ecken: readonly (readonly [x: number, y: number])[]
): void {
  zug(stift, ...ecken);
  stift.closePath();
}
