import type { FormElement, GastElement, TextElement, Textzeile, Zelle } from './vorlage.ts';

// Elements of designed sheets, complete and in the order in which a saved template has them.

export type Rechteck = readonly [x: number, y: number, w: number, h: number];

export const zelle = (
  [x, y, w, h]: Rechteck,
  stil: Pick<Zelle, 'z' | 'r' | 'rahmen' | 'rahmenB' | 'schatten'> = {},
): Zelle => ({
  x,
  y,
  w,
  h,
  z: stil.z ?? 10,
  r: stil.r ?? 0,
  rahmen: stil.rahmen ?? null,
  rahmenB: stil.rahmenB ?? 0,
  schatten: stil.schatten ?? false,
});

/** A text may name the role of the colour under it; the catalogue's resolver takes it out again. */
interface MitGrund {
  grund?: string;
}
const grundVon = ({ grund }: MitGrund): MitGrund => (grund ? { grund } : {});

/** A text line around its centre. */
export const zeile = (
  x: number,
  y: number,
  stil: Omit<Textzeile, 'x' | 'y'> & MitGrund,
): Textzeile => ({
  x,
  y,
  size: stil.size,
  z: stil.z ?? 40,
  r: stil.r ?? 0,
  font: stil.font ?? 'sans',
  color: stil.color ?? null,
  bold: stil.bold ?? false,
  ...grundVon(stil),
});

export const textfeld = (
  inhalt: string,
  [x, y, w, h]: Rechteck,
  stil: Pick<TextElement, 'size' | 'z' | 'r' | 'font' | 'color' | 'bold' | 'align'> & MitGrund,
): TextElement => ({
  x,
  y,
  w,
  h,
  z: stil.z ?? 40,
  r: stil.r ?? 0,
  art: 'text',
  inhalt,
  size: stil.size,
  font: stil.font ?? 'sans',
  color: stil.color ?? null,
  bold: stil.bold ?? false,
  align: stil.align ?? 'center',
  ...grundVon(stil),
});

/** Where the guest's answer or signature is printed, on the evenings that ask for one. */
export const gastfeld = (
  was: GastElement['was'],
  [x, y, w, h]: Rechteck,
  stil: Pick<GastElement, 'size' | 'r' | 'font' | 'color'> = {},
): GastElement => ({
  x,
  y,
  w,
  h,
  z: 43,
  r: stil.r ?? 0,
  art: 'gast',
  was,
  size: stil.size ?? 30,
  font: stil.font ?? 'sans',
  color: stil.color ?? null,
});

/** A coloured ground under words. */
export const flaeche = (
  [x, y, w, h]: Rechteck,
  fill: string,
  stil: Pick<FormElement, 'z' | 'r' | 'radius' | 'schatten'> = {},
): FormElement => ({
  x,
  y,
  w,
  h,
  z: stil.z ?? 5,
  r: stil.r ?? 0,
  art: 'form',
  figur: 'rechteck',
  fill,
  stroke: null,
  strichB: 4,
  radius: stil.radius ?? 0,
  schatten: stil.schatten ?? false,
});
