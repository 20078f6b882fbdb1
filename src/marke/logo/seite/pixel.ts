/*
 * Carries pictures between plain pixel data and canvases at their full size: one way fills a new
 * canvas, the other reads a whole canvas out.
 */
import { leinwand } from '../../../seite/leinwand.ts';
import type { Pixelbild } from '../gemeinsam/bild.ts';

export function ausPixeln({ data, height, width }: Pixelbild): HTMLCanvasElement {
  const [flaeche, stift] = leinwand(width, height);
  const bild = stift.createImageData(width, height);
  bild.data.set(data);
  stift.putImageData(bild, 0, 0);
  return flaeche;
}

export const pixelVon = (flaeche: HTMLCanvasElement): ImageData =>
  flaeche.getContext('2d')!.getImageData(0, 0, flaeche.width, flaeche.height);
