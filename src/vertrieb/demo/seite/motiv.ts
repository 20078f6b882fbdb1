/** The picture that the photos of the mosaic build up together, and the cells it consists of. */
import { folgezahl } from '../../../gemeinsam/zahlenfolge.ts';
import { leinwand } from '../../../seite/leinwand.ts';

export const COLS = 60;
const FEIN = 10;
/** Below this opacity a cell belongs to the background. */
const DECKT = 40;
const SAAT = 20260808;
const WORT = [...'VELMARIS'];

export interface Zelle {
  x: number;
  y: number;
  r: number;
  g: number;
  b: number;
}

/** A heart with the name below it. */
function drawTarget(c: CanvasRenderingContext2D, w: number, h: number): void {
  const [cx, cy, s] = [w / 2, 0.42 * h, 0.9 * h];
  const t = s / 2;
  const verlauf = c.createLinearGradient(cx - t, cy - t, cx + t, cy + t);
  verlauf.addColorStop(0, '#ff5d8f');
  verlauf.addColorStop(1, '#ffc857');
  c.fillStyle = verlauf;
  c.beginPath();
  c.moveTo(cx, cy + 0.72 * t);
  c.bezierCurveTo(cx - 1.5 * t, cy - 0.28 * t, cx - 0.62 * t, cy - 1.16 * t, cx, cy - 0.42 * t);
  c.bezierCurveTo(cx + 0.62 * t, cy - 1.16 * t, cx + 1.5 * t, cy - 0.28 * t, cx, cy + 0.72 * t);
  c.closePath();
  c.fill();

  // Letter by letter: not every browser can space a text on a canvas.
  c.fillStyle = '#ffc857';
  c.font = `700 ${Math.round(0.2 * h)}px Helvetica, Arial, sans-serif`;
  c.textAlign = 'center';
  c.textBaseline = 'middle';
  const breiten = WORT.map((zeichen) => c.measureText(zeichen).width);
  const eng = breiten.reduce((a, b) => a + b, 0);
  const luft = Math.max(0, (0.62 * w - eng) / (WORT.length - 1));
  let stift = cx - (eng + luft * (WORT.length - 1)) / 2;
  for (const [i, breite] of breiten.entries()) {
    c.fillText(WORT[i]!, stift + breite / 2, 0.89 * h);
    stift += breite + luft;
  }
}

export const zeilenFuer = (breite: number, hoehe: number): number =>
  Math.max(6, Math.round((COLS * hoehe) / breite));

/** The cells that take photos, row by row, each with the mean colour of its place in the motif. */
export function zellen(rows: number): Zelle[] {
  const [gross, c] = leinwand(COLS * FEIN, rows * FEIN, { willReadFrequently: true });
  drawTarget(c, gross.width, gross.height);
  const { data } = c.getImageData(0, 0, gross.width, gross.height);
  const liste: Zelle[] = [];
  for (let y = 0; y < rows; y++) {
    for (let x = 0; x < COLS; x++) {
      const summe = [0, 0, 0, 0];
      for (let n = 0; n < FEIN * FEIN; n++) {
        const i = 4 * ((y * FEIN + Math.floor(n / FEIN)) * gross.width + x * FEIN + (n % FEIN));
        const deckung = data[i + 3]!;
        for (const k of [0, 1, 2]) summe[k]! += data[i + k]! * deckung;
        summe[3]! += deckung;
      }
      const [r, g, b, a] = summe as [number, number, number, number];
      if (a / FEIN ** 2 <= DECKT) continue;
      liste.push({ x, y, r: Math.round(r / a), g: Math.round(g / a), b: Math.round(b / a) });
    }
  }
  return liste;
}

/** In which order so many cells are filled: scattered, and every time the same. */
export function reihenfolge(zahl: number): number[] {
  const order = Array.from({ length: zahl }, (_, i) => i);
  let seed = SAAT;
  for (let i = zahl - 1; i > 0; i--) {
    seed = folgezahl(seed);
    const j = seed % (i + 1);
    [order[i], order[j]] = [order[j]!, order[i]!];
  }
  return order;
}
