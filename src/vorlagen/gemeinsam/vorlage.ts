import { datumZiffern, partytag } from '../../gemeinsam/tage.ts';
import type { FormatSchluessel } from './formate.ts';

// A print template as it is stored, sent and drawn.
//
// Positions and extents are fractions of the sheet, sizes and line widths are print pixels,
// rotations are degrees clockwise, colours are #rrggbb. Optional fields may be missing in sheets
// that came with the program; whoever draws them takes the default.

export interface Kasten {
  x: number;
  y: number;
  w: number;
  h: number;
  /** Layer, 0 to 99; higher ones lie on top. */
  z?: number;
  r?: number;
}

/** A straight part of the sheet. */
export type Platz = Pick<Kasten, 'x' | 'y' | 'w' | 'h'>;

/** Where a logo stands; it may lie on its side, as the words around it do. */
export type Logoplatz = Platz & Pick<Kasten, 'r'>;

export interface Zelle extends Kasten {
  rahmen?: string | null;
  rahmenB?: number;
  schatten?: boolean;
}

export const ZEILEN = ['title', 'line1', 'line2'] as const;
export type Zeile = (typeof ZEILEN)[number];

/** One of the three text lines; x and y are its centre. */
export interface Textzeile {
  x: number;
  y: number;
  size: number;
  z?: number;
  r?: number;
  font?: string;
  color?: string | null;
  bold?: boolean;
}

export interface Bild extends Kasten {
  src: string;
}

export const QR_ARTEN = [
  'gallery',
  'url',
  'wifi',
  'vcard',
  'email',
  'tel',
  'sms',
  'text',
  'whatsapp',
] as const;
export type QrArt = (typeof QR_ARTEN)[number];

export interface QrElement {
  x: number;
  y: number;
  /** Side of the square as a fraction of the sheet's width. */
  s: number;
  z?: number;
  dark?: string;
  /** Null leaves the light modules transparent. */
  light?: string | null;
  /** Empty leads to the picture of the round, or to the gallery. */
  url?: string;
  kind?: QrArt;
  fields?: Record<string, string>;
}

export interface TextElement extends Kasten {
  art: 'text';
  inhalt: string;
  size: number;
  font?: string;
  color?: string | null;
  bold?: boolean;
  align?: 'center' | 'left' | 'right';
}

export interface FormElement extends Kasten {
  art: 'form';
  figur: 'rechteck' | 'ellipse' | 'linie';
  fill?: string | null;
  stroke?: string | null;
  strichB?: number;
  radius?: number;
  schatten?: boolean;
}

/** What the guest gave in this round: the answer of the survey, or the signature. */
export interface GastElement extends Kasten {
  art: 'gast';
  was: 'antwort' | 'unterschrift';
  size?: number;
  font?: string;
  color?: string | null;
}

export type FreiesElement = TextElement | FormElement | GastElement;

export interface Layout {
  cells: Zelle[];
  texts: Partial<Record<Zeile, Textzeile>>;
  images: Bild[];
  qr: QrElement | null;
  extras: FreiesElement[];
  /** Where the operator's logo stands while it belongs on prints. */
  logo?: Logoplatz;
}

export interface Vorlage {
  id: string;
  name: string;
  kind: 'single' | 'strip';
  bg: string;
  fg: string;
  accent: string;
  title: string;
  line1: string;
  line2: string;
  overlay?: string | null;
  bgImage?: string | null;
  shots?: number;
  format?: FormatSchluessel;
  fullBleed?: boolean;
  rounded?: boolean;
  layout?: Layout | null;
}

/** The layer of an element without one of its own, by its position in its list. */
export const EBENE = {
  zelle: (i: number) => 10 + i,
  text: (zeile: Zeile) => 20 + ZEILEN.indexOf(zeile),
  bild: (i: number) => 30 + i,
  qr: () => 40,
  frei: (i: number) => 50 + i,
};

export type Ebene = { z: number } & (
  | { art: 'zelle'; element: Zelle; i: number }
  | { art: 'text'; element: Textzeile; zeile: Zeile }
  | { art: 'bild'; element: Bild; i: number }
  | { art: 'qr'; element: QrElement }
  | { art: 'frei'; element: FreiesElement; i: number }
);

/** Everything on a free layout from the bottom to the top; equal layers keep the order made here. */
export function ebenenVon(layout: Layout): Ebene[] {
  const { cells, texts, images = [], qr, extras = [] } = layout;
  const ebenen: Ebene[] = [
    ...cells.map((element, i): Ebene => ({ art: 'zelle', element, i, z: EBENE.zelle(i) })),
    ...ZEILEN.flatMap((zeile): Ebene[] => {
      const element = texts?.[zeile];
      return element ? [{ art: 'text', element, zeile, z: EBENE.text(zeile) }] : [];
    }),
    ...images.map((element, i): Ebene => ({ art: 'bild', element, i, z: EBENE.bild(i) })),
    ...(qr ? [{ art: 'qr', element: qr, z: EBENE.qr() } as const] : []),
    ...extras.map((element, i): Ebene => ({ art: 'frei', element, i, z: EBENE.frei(i) })),
  ];
  return ebenen.map((e) => ({ ...e, z: e.element.z ?? e.z })).sort((a, b) => a.z - b.z);
}

/**
 * Which of n photos a cell shows. A sheet with a whole multiple of cells repeats the series (two
 * equal strips side by side); otherwise the last photo fills what is left.
 */
export function fotoDerZelle(i: number, zellen: number, n: number): number {
  if (i < n) return i;
  return zellen % n === 0 ? i % n : n - 1;
}

export type Platzhalter = 'event' | 'date' | 'tagline' | 'marke';

/** Fills every placeholder that has a value; the others stay as written. */
export const gefuellt = (text: string, werte: Partial<Record<Platzhalter, string>>): string =>
  text.replace(/\{(event|date|tagline|marke)\}/g, (ganz, name: Platzhalter) => werte[name] ?? ganz);

/** The day as prints show it: 24.8.2026. After midnight it is still the party's. */
export const druckDatum = (tag = partytag()): string => datumZiffern(tag);
