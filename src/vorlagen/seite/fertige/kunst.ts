import * as feier from './kunst-feier.ts';
import * as hochzeit from './kunst-hochzeit.ts';
import * as ruhig from './kunst-ruhig.ts';
import type { Stift } from './pinsel.ts';

/** Paints one occasion's artwork over a sheet of w × h pixels, in the colours of the layout. */
export type Kunst = (
  c: Stift,
  w: number,
  h: number,
  farben: { bg: string; fg: string; accent: string },
) => void;

export const ART = { ...hochzeit, ...feier, ...ruhig } satisfies Record<string, Kunst>;
export type KunstName = keyof typeof ART;
