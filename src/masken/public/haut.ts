/** Smooths skin in a still picture, on the device. */
import { leinwand, stiftVon } from '../../seite/leinwand.ts';
import { durchFilter } from '../../seite/malfilter.ts';
import { amStueck, mitPausen, type Schritte } from '../../seite/schrittweise.ts';
import type { Ausschnitt } from '../gemeinsam/gesicht.ts';
import { gesichtsbereich, hautGlaetten } from '../gemeinsam/haut.ts';
import { gesichterFinden as finden } from '../seite/gesichtsfinder.ts';

export interface Gesichtskasten {
  x: number;
  y: number;
  w: number;
  h: number;
}

const LESBAR = { willReadFrequently: true };
/** A softer lens than this sees no more in the picture than in a smaller copy. */
const FEINE_LINSE = 2.5;
/** Pixels that are smoothed in one step. */
const SCHRITT = 150_000;

/** A part of the picture through a soft lens; the surroundings flow in as they would in the whole. */
function weichgezeichnet(
  bild: HTMLCanvasElement,
  { x, y, b, h }: Ausschnitt,
  radius: number,
): HTMLCanvasElement {
  const mass = Math.min(1, FEINE_LINSE / radius);
  const [weich, stift] = leinwand(Math.ceil(b * mass), Math.ceil(h * mass), LESBAR);
  const [mb, mh] = [weich.width / b, weich.height / h];
  stift.imageSmoothingQuality = 'medium';
  durchFilter(stift, `blur(${radius * mass}px)`, () =>
    stift.drawImage(bild, -x * mb, -y * mh, bild.width * mb, bild.height * mh),
  );
  return weich;
}

interface Wahl {
  staerke?: number;
  gesichter?: Gesichtskasten[];
}

/** Smooths the canvas itself, strip by strip; with boxes of faces, only there. */
function* streifenweise(
  bild: HTMLCanvasElement,
  { staerke = 0.6, gesichter = [] }: Wahl = {},
): Schritte<HTMLCanvasElement> {
  const s = Math.min(1, Math.max(0, staerke));
  const { width, height } = bild;
  if (!s || !width || !height) return bild;
  const kaesten = gesichter.map(({ x, y, w, h }) => ({ x, y, b: w, h }));
  const { x, y, b, h } = gesichtsbereich(kaesten, width, height);
  if (!b || !h) return bild;

  const radius = Math.max(2, Math.round((Math.min(width, height) / 90) * (0.5 + 0.7 * s)));
  const weich = weichgezeichnet(bild, { x, y, b, h }, radius);
  const stift = stiftVon(bild, LESBAR);
  const zeilen = Math.ceil(SCHRITT / b);
  const [, linse] = leinwand(b, zeilen, LESBAR);
  // At the picture's edges the lens lets through what was there before.
  linse.globalCompositeOperation = 'copy';
  for (let oben = 0; oben < h; oben += zeilen) {
    yield;
    const streifen = { x, y: y + oben, b, h: Math.min(zeilen, h - oben) };
    const scharf = stift.getImageData(x, streifen.y, b, streifen.h);
    linse.drawImage(weich, 0, -oben, b, h);
    const { data } = linse.getImageData(0, 0, b, streifen.h);
    hautGlaetten({ ...streifen, data: scharf.data }, data, s, kaesten);
    stift.putImageData(scharf, x, streifen.y);
  }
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
  glaetten: (bild: HTMLCanvasElement, wahl?: Wahl) => amStueck(streifenweise(bild, wahl)),
  gesichterFinden,
  async bild(bild: HTMLCanvasElement, staerke?: number): Promise<HTMLCanvasElement> {
    const gesichter = await gesichterFinden(bild);
    return mitPausen(streifenweise(bild, { staerke, gesichter }));
  },
};
export type Haut = typeof haut;

declare global {
  interface Window {
    VelmarisHaut?: Haut;
  }
}
window.VelmarisHaut = haut;
