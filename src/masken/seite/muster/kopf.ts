/** Sample heads: people of all tones, near and far, who lean, turn and nod. */
import { gespiegelt } from '../../../anlaesse/seite/figuren/formen.ts';
import { type Gesicht, gitterVon, type Punkt } from '../../gemeinsam/gesicht.ts';

/**
 * Turns a description of a head into the five face points that costumes are placed by, and paints
 * a simple head to match. The painter gets its grid from those same points through gitterVon, so
 * position, size and tilt reach the drawing only by way of them. Shapes and points share one set
 * of units, with the eyes at x -100 and 100.
 */
export interface Kopf {
  /** Between the eyes, in pixels of the picture. */
  mitte: Punkt;
  augenabstand: number;
  /** Degrees to the side. */
  neigung?: number;
  /** How much of the eye distance a turned head still shows. */
  drehung?: number;
  /** How long the face looks: above 1 chin up, below 1 chin down. */
  nicken?: number;
  mund?: 'offen';
  haut: string;
  haar: string;
}

/**
 * Scales first, then tilts about the middle between the eyes. With augenabstand 100 a unit is half
 * a pixel, so the eyes lie 50 pixels either side of mitte; drehung 0.5 brings them to 25. A
 * positive neigung lowers b, as y grows downwards.
 */
export function gesichtDes(kopf: Kopf): Gesicht {
  const { mitte, augenabstand, neigung = 0, drehung = 1, nicken = 1, mund } = kopf;
  const w = (neigung * Math.PI) / 180;
  const einheit = augenabstand / 200;
  const punkt = (x: number, y: number): Punkt => {
    const [gx, gy] = [x * einheit * drehung, y * einheit * 0.96 * nicken];
    return {
      x: mitte.x + gx * Math.cos(w) - gy * Math.sin(w),
      y: mitte.y + gx * Math.sin(w) + gy * Math.cos(w),
    };
  };
  return {
    a: punkt(-100, 0),
    b: punkt(100, 0),
    n: punkt(0, 150),
    ol: punkt(0, 209),
    ul: punkt(0, mund ? 280 : 224),
  };
}

const HALS = 'M-95 280L-110 440C-300 470 -400 520 -430 640H430C400 520 300 470 110 440L95 280Z';
const KOPF = gespiegelt(
  'M0 -310C150 -310 228 -200 226 -50C224 120 170 250 110 320C76 350 40 360 0 360',
);
const HAAR = gespiegelt(
  'M0 -322C170 -322 252 -210 246 -30C240 -10 226 -10 222 -30C214 -110 150 -176 0 -172',
);

export function kopfMalen(stift: CanvasRenderingContext2D, kopf: Kopf): void {
  const { m, ex, ey } = gitterVon(gesichtDes(kopf));
  const fuellen = (d: string, farbe: string) => {
    stift.fillStyle = farbe;
    stift.fill(new Path2D(d));
  };
  const ziehen = (d: string, breite: number) => {
    stift.strokeStyle = 'rgba(40,20,20,.55)';
    stift.lineWidth = breite;
    stift.lineCap = 'round';
    stift.stroke(new Path2D(d));
  };
  // Line widths below count in grid units too, so strokes grow with the head.
  stift.save();
  stift.transform(ex.x, ex.y, ey.x, ey.y, m.x, m.y);
  fuellen(HALS, kopf.haut);
  fuellen('M-95 300Q0 420 95 300L104 380Q0 460 -104 380Z', 'rgba(40,20,20,.18)');
  // Covers the top of the neck and its shadow; the hair must follow to lie over the forehead.
  fuellen(KOPF, kopf.haut);
  fuellen(HAAR, kopf.haar);
  for (const s of [-1, 1]) {
    const x = s * 100;
    fuellen(`M${x - 40} 2Q${x} -34 ${x + 40} 2Q${x} 30 ${x - 40} 2Z`, '#fff');
    fuellen(`M${x - 17} 0a17 17 0 1 1 34 0a17 17 0 1 1 -34 0Z`, '#2b1d1a');
    ziehen(`M${x - 44} -70Q${x} -92 ${x + 44} -70`, 13);
  }
  ziehen('M-30 136Q0 156 30 136', 9);
  if (kopf.mund) fuellen('M-80 206Q0 196 80 206Q60 300 0 300Q-60 300 -80 206Z', '#5b1f26');
  else ziehen('M-90 200Q0 256 90 200', 11);
  stift.restore();
}
