/** The board as a picture whose fields can be tapped. */
import { bemessen } from '../../../seite/leinwand.ts';
import { type Feld, feldName, type Raster } from '../../gemeinsam/raster.ts';
import { stern } from '../mosaik/malen.ts';

/**
 * Anything with a `has` by field index will do, a Set as well as a Map.
 */
export interface Belegt {
  has(feld: number): boolean;
}

/**
 * Side length in pixels from which a field has room for its name.
 */
const NAME_AB = 18;
/** On a phone a field stays large enough for a finger, and the board scrolls in its frame. */
const FINGER = 26;
const STERN = '#FFC83D';
const GEWAEHLT = '#F2B23E';

/**
 * Side of a field in CSS pixels: a frame 300 px wide with 20 columns gives 15, which a coarse
 * pointer raises to 26. Painting and tapping both measure with it; if they differed, a tap would
 * hit another field than the one seen.
 */
const feldseite = (leinwand: HTMLCanvasElement, { cols }: Raster) => {
  const passend = (leinwand.parentElement?.clientWidth ?? 0) / cols;
  return window.matchMedia('(pointer: coarse)').matches ? Math.max(FINGER, passend) : passend;
};

/**
 * Bare channels without `rgb()`, so that a caller can append its own opacity.
 */
export const farbe = ({ tb = 0, tg = 0, tr = 0 }: Feld): string => `${tr} ${tg} ${tb}`;

/** Draws the board while it is visible; full colour where a photo stands. */
export function tafelMalen(
  leinwand: HTMLCanvasElement | null,
  raster: Raster | null,
  glueck: readonly number[],
  belegt: Belegt = new Set(),
  gewaehlt: number | null = null,
): void {
  if (!leinwand || !raster) return;
  const z = feldseite(leinwand, raster);
  if (z === 0) return;
  const { cells, cols, rows } = raster;
  leinwand.style.width = `${z * cols}px`;
  leinwand.style.height = `${z * rows}px`;
  const stift = bemessen(leinwand, z * cols, z * rows);
  stift.textAlign = 'center';
  stift.textBaseline = 'middle';
  stift.font = `bold ${Math.max(7, Math.round(0.3 * z))}px Archivo, sans-serif`;
  cells.forEach((feld, i) => {
    if (!feld.active) return;
    // Fields are numbered row by row: with 20 columns, field 45 stands in column 5 of row 2, both
    // counted from 0.
    const [x, y] = [(i % cols) * z, Math.floor(i / cols) * z];
    stift.fillStyle = `rgb(${farbe(feld)} / ${belegt.has(i) ? 1 : 0.38})`;
    // Half a pixel less on each side leaves a gap of one pixel between neighbours.
    stift.fillRect(x + 0.5, y + 0.5, z - 1, z - 1);
    if (glueck.includes(i)) {
      stift.fillStyle = STERN;
      stern(stift, x + z / 2, y + z / 2, 0.34 * z);
    } else if (z >= NAME_AB && !belegt.has(i)) {
      stift.fillStyle = 'rgb(255 255 255 / 0.8)';
      stift.fillText(feldName(i, cols), x + z / 2, y + z / 2);
    }
  });
  // Drawn after all fields, so that no neighbour paints over the frame.
  if (gewaehlt === null) return;
  const dick = Math.max(2, 0.12 * z);
  stift.strokeStyle = GEWAEHLT;
  stift.lineWidth = dick;
  const [x, y] = [(gewaehlt % cols) * z, Math.floor(gewaehlt / cols) * z];
  // A stroke is centred on its path; moving it in by half its thickness keeps it inside the field.
  stift.strokeRect(x + dick / 2, y + dick / 2, z - dick, z - dick);
}

/** The field of the motif that was tapped. */
export function getroffen({ offsetX, offsetY, target }: MouseEvent, raster: Raster): number | null {
  const z = feldseite(target as HTMLCanvasElement, raster);
  const [spalte, zeile] = [Math.floor(offsetX / z), Math.floor(offsetY / z)];
  // Checked before the index is worked out, since column 20 of 20 would otherwise count as the
  // first field of the next row.
  if (spalte < 0 || spalte >= raster.cols || zeile < 0 || zeile >= raster.rows) return null;
  const i = zeile * raster.cols + spalte;
  return raster.cells[i]?.active ? i : null;
}
