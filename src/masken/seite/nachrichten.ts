/** What the page and its landmark worker say to each other. */
import type { Gesicht } from '../gemeinsam/gesicht.ts';
import type { Handpunkte } from '../gemeinsam/haende.ts';
import type { Suchauftrag } from '../gemeinsam/suche.ts';

/** A face, and which of the known heads' squares it was found in, if it was one. */
export type Fund = Gesicht & { kopf?: number };

export type AnArbeiter =
  | { typ: 'init'; basis: string }
  /** `hand` is the width at which hands are looked for; 0 for none. */
  | ({ typ: 'bild'; bild: ImageBitmap; hand: number } & Suchauftrag);

export type VonArbeiter =
  | { typ: 'bereit' }
  | { typ: 'fehler'; text: string }
  | { typ: 'funde'; funde: Fund[]; ms: number; haende: Handpunkte[] | null };
