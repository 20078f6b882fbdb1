import { element as seitenteil } from '../../../seite/bau.ts';
import { ersetzbar } from '../../../seite/ersetzbar.ts';

/** How near a line must be to draw an element to it, and the margin, as fractions of the sheet. */
export const SNAP_TOL = 0.012;
export const SNAP_M = 0.03;

export type Achse = 'x' | 'y';

const linie = (achse: Achse) => seitenteil(`linie-${achse}`);

/** The line at which an element snapped, across the whole work area. */
export function linieZeigen(achse: Achse, stelle: number): void {
  linie(achse).style.setProperty('--stelle', String(stelle));
  linie(achse).hidden = false;
}

export const linieDa = (achse: Achse): boolean => !linie(achse).hidden;

export function hideGuides(): void {
  for (const achse of ['x', 'y'] as const) linie(achse).hidden = true;
}

/** Snaps one side of a box to the sheet: to its middle, else to a margin. */
function amBlatt(ort: Record<Achse, number>, achse: Achse, laenge: number): void {
  const ziele = [
    [0.5 - laenge / 2, 0.5],
    [SNAP_M, SNAP_M],
    [1 - SNAP_M - laenge, 1 - SNAP_M],
  ] as const;
  const treffer = ziele.find(([ziel]) => Math.abs(ort[achse] - ziel) < SNAP_TOL);
  if (!treffer) return;
  ort[achse] = treffer[0];
  linieZeigen(achse, treffer[1]);
}

/** Snaps a box of this extent while it moves; a point has none. */
export const applySnap = ersetzbar(
  'applySnap',
  (ort: Record<Achse, number>, w: number, h: number): void => {
    hideGuides();
    amBlatt(ort, 'x', w);
    amBlatt(ort, 'y', h);
  },
);
