/*
 * Recolours a code pixel by pixel: the red channel decides between dark and light, so no shades in
 * between remain.
 */
import { leinwand } from '../../seite/leinwand.ts';
import { type Bildquelle, bildMasse } from './elemente.ts';

const DUNKEL = '#141210';

/** A code with its dark modules in one colour, and the light ones in another or transparent. */
export function umgefaerbt(
  bild: Bildquelle,
  dunkel = DUNKEL,
  hell?: string | null,
): HTMLCanvasElement {
  const { b, h } = bildMasse(bild);
  const [flaeche, stift] = leinwand(b, h);
  stift.drawImage(bild, 0, 0);
  const pixel = stift.getImageData(0, 0, b, h);
  // A view of the same bytes, one number per pixel; writing to it changes `pixel`.
  const module = new Uint32Array(pixel.data.buffer);
  const farbe = (css: string) => {
    const [r, g, b] = [1, 3, 5].map((i) => Number.parseInt(css.slice(i, i + 2), 16));
    return new Uint32Array(new Uint8Array([r ?? 0, g ?? 0, b ?? 0, 255]).buffer)[0]!;
  };
  // Zero is a fully transparent pixel.
  const [an, aus] = [farbe(dunkel), hell ? farbe(hell) : 0];
  for (let i = 0; i < module.length; i++) {
    module[i] = pixel.data[4 * i]! < 128 ? an : aus;
  }
  stift.putImageData(pixel, 0, 0);
  return flaeche;
}
