/** Makes one endlessly looping GIF out of still pictures. */
import { type Bild, bildLaden, masse } from '../../seite/bild.ts';
import { gif } from '../gemeinsam/gif.ts';

export interface GifOptionen {
  /** 480 each when none is given. */
  breite?: number;
  hoehe?: number;
  /** How long a picture is shown; 400 when nothing is given. */
  msProBild?: number;
  /** Forward, then back. */
  pingpong?: boolean;
}

/**
 * Zero and NaN count as not given and take the default; a negative number is raised to the
 * minimum. With a default of 400 and a minimum of 20, 0 gives 400 and 5 gives 20.
 */
const ganz = (wert: number | undefined, sonst: number, mindestens: number) =>
  Math.max(mindestens, Math.round(wert || sonst));

/** Shows the frames in order; with `pingpong` back again, without repeating where it turns. */
function reihe(zahl: number, pingpong?: boolean): number[] {
  const hin = Array.from({ length: zahl }, (_, i) => i);
  // Both ends are left out on the way back, because the loop itself leads on to the first picture:
  // four pictures run 0 1 2 3 2 1.
  return pingpong ? [...hin, ...hin.slice(1, -1).reverse()] : hin;
}

async function bauen(
  quellen: readonly (string | Bild)[],
  { breite, hoehe, msProBild, pingpong }: GifOptionen = {},
): Promise<Blob> {
  if (!quellen?.length) throw new Error('Keine Bilder für das GIF');
  const b = ganz(breite, 480, 2);
  const h = ganz(hoehe, 480, 2);
  const leinwand = document.createElement('canvas');
  leinwand.width = b;
  leinwand.height = h;
  const stift = leinwand.getContext('2d', { willReadFrequently: true });
  if (!stift) throw new Error('Keine Zeichenfläche für das GIF');
  // Set after the size, since resizing a canvas resets its drawing state.
  stift.fillStyle = '#ffffff';
  const frames: Uint8ClampedArray[] = [];
  for (const quelle of quellen) {
    const bild = typeof quelle === 'string' ? await bildLaden(quelle) : quelle;
    // Covers the picture before, which would otherwise show in the margins and through transparent
    // places.
    stift.fillRect(0, 0, b, h);
    const [quellB, quellH] = masse(bild);
    // A picture that reports no size is taken to be as large as the canvas, which also avoids
    // dividing by zero.
    const [w, v] = [quellB || b, quellH || h];
    // The smaller factor lets the whole picture fit: 1600 × 1200 in 480 × 480 gives 0.3, so 480 ×
    // 360 with 60 white rows above.
    const faktor = Math.min(b / w, h / v);
    const [zielB, zielH] = [Math.round(w * faktor), Math.round(v * faktor)];
    stift.drawImage(bild, (b - zielB) >> 1, (h - zielH) >> 1, zielB, zielH);
    frames.push(stift.getImageData(0, 0, b, h).data);
  }
  const teile = gif(frames, reihe(frames.length, pingpong), {
    breite: b,
    hoehe: h,
    msProBild: ganz(msProBild, 400, 20),
  });
  return new Blob(teile as BlobPart[], { type: 'image/gif' });
}

const encoder = { bauen };
export type GifEncoder = typeof encoder;

declare global {
  interface Window {
    VelmarisGif?: GifEncoder;
  }
}
window.VelmarisGif = encoder;
