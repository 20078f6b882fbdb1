import {
  ausZellen,
  Belegung,
  type Feld,
  feldName,
  prognose,
  type Raster,
  spaltenzahl,
  ZEILEN_MINDESTENS,
} from '../gemeinsam/raster.ts';

/** Transparent parts of a logo are no part of the motif. */
const DECKEND = 40;

/**
 * The grid of a loaded picture: one pixel for each field. Every page builds it here, since another
 * way of scaling would give other colours and other fields.
 */
export function aus(img: HTMLImageElement | HTMLCanvasElement, spaltenWunsch?: unknown): Raster {
  const cols = spaltenzahl(spaltenWunsch);
  const breite = 'naturalWidth' in img ? img.naturalWidth : img.width;
  const hoehe = 'naturalHeight' in img ? img.naturalHeight : img.height;
  const rows = Math.max(ZEILEN_MINDESTENS, Math.round(cols / (breite / hoehe)) || 0);
  const flaeche = document.createElement('canvas');
  flaeche.width = cols;
  flaeche.height = rows;
  const stift = flaeche.getContext('2d', { willReadFrequently: true })!;
  stift.drawImage(img, 0, 0, cols, rows);
  const { data } = stift.getImageData(0, 0, cols, rows);
  const cells = Array.from({ length: cols * rows }, (_, i): Feld => {
    const [tr, tg, tb, deckung = 0] = data.subarray(i * 4, i * 4 + 4);
    return { tr, tg, tb, active: deckung > DECKEND };
  });
  return ausZellen(cols, rows, cells);
}

const MosaikRaster = { aus, ausZellen, Belegung, feldName, prognose };

declare global {
  interface Window {
    MosaikRaster: typeof MosaikRaster;
  }
}
window.MosaikRaster = MosaikRaster;
