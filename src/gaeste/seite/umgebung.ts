/** What surrounds a picture that its frame would cut too much of: a blurred, darkened copy of itself. */
import { leinwand } from '../../seite/leinwand.ts';

export const GRUND = '#0d0d10';
/** Few pixels, drawn large: blurred on every phone. */
const UNSCHARF = 18;
const ABDUNKELN = 0.55;

/**
 * For a frame of this shape, its width by its height. `fuellen` draws the picture over the whole of a small
 * canvas of that shape.
 */
export function umgebung(
  rahmen: number,
  fuellen: (stift: CanvasRenderingContext2D, b: number, h: number) => void,
): HTMLCanvasElement {
  const [b, h] = [UNSCHARF, Math.round(UNSCHARF / rahmen)];
  const [klein, tupfer] = leinwand(b, h);
  tupfer.imageSmoothingQuality = 'high';
  fuellen(tupfer, b, h);
  tupfer.fillStyle = GRUND;
  tupfer.globalAlpha = ABDUNKELN;
  tupfer.fillRect(0, 0, b, h);
  // In two steps, or the few pixels show.
  const [flaeche, stift] = leinwand(b * 8, h * 8);
  stift.imageSmoothingQuality = 'high';
  stift.drawImage(klein, 0, 0, flaeche.width, flaeche.height);
  return flaeche;
}
