import { dichte, leinwand } from '../../../seite/leinwand.ts';
import type { Buehnenfarben } from '../../gemeinsam/buehnenfarben.ts';
import type { Rolle } from '../../gemeinsam/ordnungen.ts';
import { zeichne } from '../figuren/zeichnen.ts';

/** A figure reaches beyond its box, and its shadow a little further. */
const LUFT = 1.4;
const HOECHSTENS = 900;
const SCHWARZ = '#000000';

/** The figure's outline, filled with one colour. */
function umriss(figur: string, kante: number, farbe: string): HTMLCanvasElement {
  const [bild, stift] = leinwand(kante, kante);
  zeichne(stift, figur, kante / 2, kante / 2, kante / LUFT, SCHWARZ, 0, SCHWARZ);
  stift.globalCompositeOperation = 'source-in';
  stift.fillStyle = farbe;
  stift.fillRect(0, 0, kante, kante);
  return bild;
}

/** Prints a figure like a poster: a silhouette, or two colours over a shifted shadow. */
export function drucken(
  blatt: HTMLCanvasElement,
  figur: string,
  groesse: number,
  rolle: Rolle,
  farben: Buehnenfarben,
): void {
  const kante = Math.max(8, Math.round(LUFT * Math.min(HOECHSTENS, groesse) * dichte()));
  blatt.width = kante;
  blatt.height = kante;
  const stift = blatt.getContext('2d');
  if (!stift) return;
  if (rolle === 't') {
    stift.drawImage(umriss(figur, kante, farben.t), 0, 0);
    return;
  }
  const mass = kante / LUFT;
  stift.drawImage(umriss(figur, kante, farben.schatten), 0.045 * mass, 0.055 * mass);
  zeichne(stift, figur, kante / 2, kante / 2, mass, farben[rolle], 0, farben.tinte);
}
