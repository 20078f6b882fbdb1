import type { FormatSchluessel } from '../formate.ts';
import type { DruckSchrift } from '../schriften.ts';
import type { FreiesElement, Layout, Zelle } from '../vorlage.ts';
import type { Faerbung } from './toene.ts';

/** One sheet of a design, without the colours and fonts of an occasion. */
export interface Entwurf {
  format: FormatSchluessel;
  cells: Zelle[];
  texts: Layout['texts'];
  extras?: FreiesElement[];
  kunst: { z: number; svg: string }[];
}

export interface Schriften {
  /** For the event's name, and its size for this typeface. */
  name: DruckSchrift;
  groesse: number;
  tag: DruckSchrift;
  tagfarbe: '@accent' | '@fg';
  /** A short call in the occasion's tone. */
  ruf: string;
}

/** One thought, drawn as a card and as a strip of three or four photos. */
export interface Idee {
  farben: Faerbung;
  karte(schrift: Schriften): Entwurf;
  streifen(schrift: Schriften): Entwurf;
}

export const KARTE = { b: 1800, h: 1200 };
export const STREIFEN = { b: 600, h: 1800 };

/** Photos of equal height below one another, in the middle of a strip. */
export const stapel = (
  n: number,
  oben: number,
  breite: number,
  hoehe: number,
  abstand: number,
): { x: number; y: number; w: number; h: number }[] =>
  Array.from({ length: n }, (_, i) => ({
    x: (STREIFEN.b - breite) / 2,
    y: oben + i * (hoehe + abstand),
    w: breite,
    h: hoehe,
  }));
