/** Smooths skin in a still picture, on the device. */
import { leinwand } from '../../seite/leinwand.ts';
import type { Ausschnitt } from '../gemeinsam/gesicht.ts';
import { gesichtsbereich, hautGlaetten } from '../gemeinsam/haut.ts';
import { gesichterFinden as finden } from '../seite/gesichtsfinder.ts';

export interface Gesichtskasten {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** A picture, or a part of it, as pixels. */
function pixel(bild: HTMLCanvasElement, { x, y, b, h }: Ausschnitt): ImageData {
  return bild.getContext('2d', { willReadFrequently: true })!.getImageData(x, y, b, h);
}

/** The part of a picture through a soft lens; the surroundings flow in as they would in the whole. */
function weichgezeichnet(
  bild: HTMLCanvasElement,
  { x, y, b, h }: Ausschnitt,
  radius: number,
): ImageData {
  const [weich] = leinwand(b, h);
  const stift = weich.getContext('2d', { willReadFrequently: true })!;
  stift.filter = `blur(${radius}px)`;
  stift.drawImage(bild, -x, -y);
  return pixel(weich, { x: 0, y: 0, b, h });
}

/** Smooths the canvas itself; with boxes of faces, only there. */
function glaetten(
  bild: HTMLCanvasElement,
  { staerke = 0.6, gesichter = [] }: { staerke?: number; gesichter?: Gesichtskasten[] } = {},
): HTMLCanvasElement {
  const s = Math.min(1, Math.max(0, staerke));
  const { width, height } = bild;
  if (!s || !width || !height) return bild;
  const kaesten = gesichter.map(({ x, y, w, h }) => ({ x, y, b: w, h }));
  const teil = gesichtsbereich(kaesten, width, height);
  if (!teil.b || !teil.h) return bild;

  const radius = Math.max(2, Math.round((Math.min(width, height) / 90) * (0.5 + 0.7 * s)));
  const scharf = pixel(bild, teil);
  const weich = weichgezeichnet(bild, teil, radius);
  hautGlaetten({ ...teil, data: scharf.data }, weich.data, s, kaesten);
  bild.getContext('2d')!.putImageData(scharf, teil.x, teil.y);
  return bild;
}

/** The faces in a picture; none when the page has no detector or it fails. */
async function gesichterFinden(bild: HTMLCanvasElement): Promise<Gesichtskasten[]> {
  try {
    return (await finden(bild)).map(({ x, y, b, h }) => ({ x, y, w: b, h }));
  } catch {
    console.warn('Hautglättung: Gesichtserkennung fehlgeschlagen, glätte alle Hauttöne');
    return [];
  }
}

const haut = {
  glaetten,
  gesichterFinden,
  async bild(bild: HTMLCanvasElement, staerke?: number): Promise<HTMLCanvasElement> {
    return glaetten(bild, { staerke, gesichter: await gesichterFinden(bild) });
  },
};
export type Haut = typeof haut;

declare global {
  interface Window {
    VelmarisHaut?: Haut;
  }
}
window.VelmarisHaut = haut;
