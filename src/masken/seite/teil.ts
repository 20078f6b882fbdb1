import type { Kasten } from '../gemeinsam/kostueme.ts';

/** A drawn piece of a costume, in units of the grid that it sits in. */
export interface Teil {
  name: string;
  /** What it covers of the grid; nothing is drawn outside. */
  box: Kasten;
  /** The drawing, as the inside of an SVG. */
  svg: string;
  /** It moves with this lip. */
  anker?: 'oberlippe' | 'unterlippe';
  /** It shows only while the mouth is open. */
  offen?: true;
  /** It can be read, and stands across the middle of the face. */
  schrift?: true;
}

/** A thing to hold. */
export interface Handteil {
  name: string;
  box: Kasten;
  svg: string;
  /** It never hangs sideways. */
  aufrecht?: true;
}

export type Tabelle<T> = Readonly<Record<string, T>>;
