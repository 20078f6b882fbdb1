/** The demo's photos: numbered cards in the colours of the evening. */
import { leinwand } from '../../../seite/leinwand.ts';

const COLORS = [
  ['#ff5d8f', '#ffc857'],
  ['#7ee081', '#38b6a5'],
  ['#6c5ce7', '#ff5d8f'],
  ['#ffc857', '#ff7a59'],
  ['#38b6a5', '#6c5ce7'],
  ['#ff5d8f', '#6c5ce7'],
] as const;
export const FACES = Array.from({ length: 12 }, (_, i) => String(i + 1));
const SCHRIFTFARBE = '#f6f1e7';
const SEITE = 72;

const rest = (i: number) => ((i % COLORS.length) + COLORS.length) % COLORS.length;
export const farbenVon = (i: number) => COLORS[rest(i)]!;

/** Paints a card over the whole canvas: its colours from corner to corner, its label in the middle. */
export function karteMalen(
  c: CanvasRenderingContext2D,
  label: string,
  i: number,
  groesse: number,
  tiefer = 0,
): void {
  const { height, width } = c.canvas;
  const verlauf = c.createLinearGradient(0, 0, width, height);
  for (const [stelle, farbe] of farbenVon(i).entries()) verlauf.addColorStop(stelle, farbe);
  c.fillStyle = verlauf;
  c.fillRect(0, 0, width, height);
  c.fillStyle = SCHRIFTFARBE;
  c.font = `${groesse}px sans-serif`;
  c.textAlign = 'center';
  c.textBaseline = 'middle';
  c.fillText(label, width / 2, height / 2 + tiefer);
}

const PHOTO_CACHE = new Map<string, HTMLCanvasElement>();

/** The small picture of a card; equal cards share one. */
export function makePhoto(label: string, i: number): HTMLCanvasElement {
  const schluessel = `${label}|${rest(i)}`;
  const schon = PHOTO_CACHE.get(schluessel);
  if (schon) return schon;
  const [bild, c] = leinwand(SEITE, SEITE);
  karteMalen(c, label, i, Math.round(0.6 * SEITE), 0.04 * SEITE);
  PHOTO_CACHE.set(schluessel, bild);
  return bild;
}
