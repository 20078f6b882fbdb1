import { ausschnitt, type Kopf } from '../gemeinsam/ausschnitt.ts';

interface Feld {
  x: number;
  y: number;
  b: number;
  h: number;
}

/** Fills a field of a canvas with a picture, cut where no face is; what reaches beyond the field is the caller's. */
export function fuellen(
  stift: CanvasRenderingContext2D,
  bild: HTMLImageElement,
  koepfe: readonly Kopf[],
  { b, h, x, y }: Feld,
): void {
  const { naturalHeight, naturalWidth } = bild;
  const mass = Math.max(b / naturalWidth, h / naturalHeight);
  const [breite, hoehe] = [naturalWidth * mass, naturalHeight * mass];
  const ort = ausschnitt(koepfe, naturalWidth / naturalHeight, b / h);
  stift.drawImage(bild, x - (breite - b) * ort, y - (hoehe - h) * ort, breite, hoehe);
}
