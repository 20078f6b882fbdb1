/*
 * Paints a sample picture from a gradient and a few shapes on first use, then hands out the same
 * canvas each time. Callers share it and must not draw on it.
 */
import { leinwand } from '../../../seite/leinwand.ts';
import { kreis } from '../pinsel.ts';

/**
 * Empty until the first call.
 */
let foto: HTMLCanvasElement | undefined;

/** Somebody under a clear sky, for frames and overlays. */
export function samplephoto(): HTMLCanvasElement {
  if (foto) return foto;
  const [bild, stift] = leinwand(300, 225);
  const himmel = stift.createLinearGradient(0, 0, 0, 225);
  himmel.addColorStop(0, '#7fb2e5');
  himmel.addColorStop(1, '#d9c3a3');
  stift.fillStyle = himmel;
  // Later shapes cover earlier ones, so the sky comes first.
  stift.fillRect(0, 0, 300, 225);
  stift.fillStyle = '#c98f6a';
  kreis(stift, 150, 120, 46);
  stift.fill();
  stift.fillStyle = '#5a4632';
  stift.fillRect(110, 150, 80, 75);
  stift.fillStyle = 'rgb(255 255 255 / 25%)';
  kreis(stift, 80, 60, 30);
  stift.fill();
  foto = bild;
  return bild;
}
