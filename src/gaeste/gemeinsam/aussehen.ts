import type { EigeneOptik } from './optiken.ts';

/** The world of an occasion on the guests' pages; empty while none applies. */
export interface Welt {
  id?: string;
  /** The ground is light. */
  hell?: boolean;
  /** The pattern tile, as a CSS image. */
  muster?: string;
  /** Key of the world's own typeface, or empty. */
  schrift?: string;
  werte?: Record<string, string>;
}

/** How guest pages look at this party, on `window` before anything is painted. */
export interface Aussehen {
  optik: string;
  optikEigen?: EigeneOptik | null;
  welt: Welt;
}
