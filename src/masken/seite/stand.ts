/** Who stands before the camera right now, for the live picture and the photo taken from it. */
import type { Drehung } from '../gemeinsam/gesicht.ts';
import type { Hand } from '../gemeinsam/haende.ts';
import { ankunft, type Spur, spuren } from '../gemeinsam/spuren.ts';
import { kostuemeDer, kostuemFuer, type Maskenwahl } from '../gemeinsam/wahl.ts';
import { gesichtMalen, haendeMalen } from './malen.ts';
import { kostuem } from './raster.ts';

export const leute = spuren();
export const stand = {
  haende: [] as readonly Hand[],
  /** How the camera hangs; pictures that come from elsewhere are upright. */
  drehung: 0 as Drehung,
  /** When the picture of the last photo was measured. */
  frisch: null as number | null,
};

export function vergessen(): void {
  leute.leeren();
  stand.haende = [];
}

/** Where a pixel of the camera goes: to x + pixel · s, y + pixel · s. */
export interface Lage {
  x: number;
  y: number;
  s: number;
}

export const brauchtHaende = (wahl: Maskenwahl): boolean =>
  kostuemeDer(wahl).some((id) => kostuem(id)?.hand);

/**
 * Draws the people's costumes and what they hold. With `roh`, whoever was measured for the photo
 * wears theirs exactly there, not where the smoothed live picture still has it.
 */
export function zeichnen(
  stift: CanvasRenderingContext2D,
  wahl: Maskenwahl | null,
  lage?: Lage | null,
  roh = false,
): void {
  if (!wahl) return;
  const gesicht = (spur: Spur) => (roh && spur.zuletzt === stand.frisch ? spur.roh : spur.glatt);
  const plaetze = ankunft(leute.liste);
  stift.save();
  if (lage) stift.transform(lage.s, 0, 0, lage.s, lage.x, lage.y);
  malen(
    stift,
    leute.liste.map((spur) => ({
      gesicht: gesicht(spur),
      kostuemId: kostuemFuer(wahl, plaetze.get(spur.id) ?? 0),
    })),
    stand.haende,
    stand.drehung,
  );
  stift.restore();
}

/** Faces with their costumes, and the hands among them. */
export function malen(
  stift: CanvasRenderingContext2D,
  gesichter: Parameters<typeof haendeMalen>[2],
  haende: readonly Hand[],
  drehung?: Drehung,
): void {
  stift.imageSmoothingQuality = 'medium';
  for (const { gesicht, kostuemId } of gesichter) {
    gesichtMalen(stift, gesicht, kostuem(kostuemId ?? '')?.teile ?? []);
  }
  haendeMalen(stift, haende, gesichter, drehung);
}
