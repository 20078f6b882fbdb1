import type { Rechteck } from '../bausteine.ts';
import type { Zelle } from '../vorlage.ts';
import type { Faerbung } from './toene.ts';

/** A line of text around its centre, in print pixels. */
export interface Schriftzug {
  x: number;
  y: number;
  size: number;
  /** Where artwork stands beside the line, longer texts are fitted into this width. */
  breite?: number;
  /** Room for a second line; without it two lines stay about as high as one. */
  hoehe?: number;
  r?: number;
  bold?: boolean;
  color?: string;
  /** The role of the colour under the line, when that is not the paper. */
  grund?: string;
}

/** One sheet of a design in print pixels, without the colours and typefaces of an occasion. */
export interface Blatt {
  fotos: readonly Rechteck[];
  /** Photos like prints with a border. */
  rand?: Pick<Zelle, 'rahmen' | 'rahmenB' | 'r' | 'schatten'>;
  /** The event's name. */
  name: Schriftzug;
  tag: Schriftzug;
  /** What the guest gives; beside the day on a card and below it on a strip when nothing is said. */
  antwort?: Schriftzug;
  unterschrift?: Omit<Schriftzug, 'size' | 'bold'>;
  /** The operator's logo; in the answer's place when nothing is said. */
  logo?: Omit<Schriftzug, 'size' | 'bold'>;
  /** A line of the host's own. */
  spruch?: Schriftzug;
  /** A short call in the occasion's tone, in white. */
  ruf?: Schriftzug;
  /** Artwork behind and in front of the photos, as SVG. */
  hinten?: string;
  vorn: string;
}

/** One thought, drawn as a card and as a strip of three or four photos. */
export interface Idee {
  farben: Faerbung;
  karte: Blatt;
  streifen: Blatt;
}

export const KARTE = { b: 1800, h: 1200 };
export const STREIFEN = { b: 600, h: 1800 };

/** Photos of equal size below one another, in the middle of a strip. */
export const stapel = (n: number, oben: number, b: number, h: number, abstand: number) =>
  Array.from(
    { length: n },
    (_, i): Rechteck => [(STREIFEN.b - b) / 2, oben + i * (h + abstand), b, h],
  );
