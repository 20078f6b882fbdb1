/**
 * The ground as light falls on it. A card on a table is brighter at one side and darker in its
 * corners, so its colour is a shallow bowl over the picture, one for each channel. So smooth a shape
 * follows the light and never a gradient inside the logo.
 */
import type { Farbton, Pixelbild } from './bild.ts';

type Kanaele = readonly [Float64Array, Float64Array, Float64Array];

export interface Lichtfeld {
  /** The three bowls: 1, x, y, x², xy and y², with x and y from -1 to 1. */
  readonly kanaele: Kanaele;
  /** How far the ground's own grain lies from it. */
  readonly koernung: number;
}

const GLIEDER = 6;
/** Keeps the bowl flat where only few places tell how the light falls. */
const TRAEGHEIT = 0.02;

export const lage = (stelle: number, laenge: number): number =>
  laenge > 1 ? (2 * stelle) / (laenge - 1) - 1 : 0;

const glieder = (x: number, y: number) => [1, x, y, x * x, x * y, y * y];

/** Solves a symmetric system by elimination, for several right sides at once. */
function loesen(zeilen: number[][]): void {
  for (let i = 0; i < GLIEDER; i++) {
    const zeile = zeilen[i]!;
    const teiler = zeile[i]!;
    for (let k = i; k < zeile.length; k++) zeile[k]! /= teiler;
    for (const andere of zeilen) {
      const faktor = andere[i]!;
      if (andere === zeile || faktor === 0) continue;
      for (let k = i; k < zeile.length; k++) andere[k]! -= faktor * zeile[k]!;
    }
  }
}

/** Along one row each channel is a curve of x alone: a + bx + cx², for red, green and blue. */
export const lichtzeile = ({ kanaele }: Lichtfeld, y: number): Float64Array =>
  Float64Array.from(
    kanaele.flatMap(([eins = 0, x1 = 0, y1 = 0, x2 = 0, xy = 0, y2 = 0]) => [
      eins + y1 * y + y2 * y * y,
      x1 + xy * y,
      x2,
    ]),
  );

/** The colour that the ground has, or would have, at a place. */
export function lichtAn({ kanaele }: Lichtfeld, x: number, y: number): Farbton {
  const wert = (k: Float64Array) =>
    k[0]! + x * (k[1]! + x * k[3]! + y * k[4]!) + y * (k[2]! + y * k[5]!);
  return [wert(kanaele[0]), wert(kanaele[1]), wert(kanaele[2])];
}

/** Places on a grid over the whole picture, or only along its edge. */
function stellen({ width, height }: Pixelbild, nurRand: boolean): [x: number, y: number][] {
  const schritt = Math.max(1, Math.round(Math.max(width, height) / 100));
  const raster: [number, number][] = [];
  for (let y = 0; y < height; y += schritt) {
    const amRand = y === 0 || y + schritt >= height;
    for (let x = 0; x < width; x += schritt) {
      if (!nurRand || amRand || x === 0 || x + schritt >= width) raster.push([x, y]);
    }
  }
  return raster;
}

/** Lays the bowls through those places that differ from the last ones by no more than `spanne`. */
function anlegen(bild: Pixelbild, feld: Lichtfeld, spanne: number, nurRand: boolean): Lichtfeld {
  const { data, height, width } = bild;
  const zeilen = Array.from({ length: GLIEDER }, () => new Array<number>(GLIEDER + 3).fill(0));
  let zahl = 0;
  let abweichung = 0;
  for (const [x, y] of stellen(bild, nurRand)) {
    const i = (y * width + x) * 4;
    if (data[i + 3]! < 128) continue;
    const [quer, hoch] = [lage(x, width), lage(y, height)];
    const g = glieder(quer, hoch);
    const rest = lichtAn(feld, quer, hoch).map((kanal, k) => data[i + k]! - kanal);
    const quadrat = rest.reduce((summe, r) => summe + r * r, 0);
    if (quadrat > spanne * spanne) continue;
    zahl++;
    abweichung += quadrat;
    for (let a = 0; a < GLIEDER; a++) {
      for (let b = 0; b < GLIEDER; b++) zeilen[a]![b]! += g[a]! * g[b]!;
      for (let k = 0; k < 3; k++) zeilen[a]![GLIEDER + k]! += g[a]! * rest[k]!;
    }
  }
  if (zahl === 0) return feld;
  zeilen.forEach((zeile, i) => {
    zeile[i]! += TRAEGHEIT * zahl;
  });
  loesen(zeilen);
  const kanaele = feld.kanaele.map((kanal, k) =>
    kanal.map((wert, i) => wert + zeilen[i]![GLIEDER + k]!),
  ) as unknown as Kanaele;
  return { kanaele, koernung: Math.sqrt(abweichung / zahl) };
}

/** How far half of the edge is from a colour, at most. */
function streuung(bild: Pixelbild, farbe: Farbton): number {
  const weiten = stellen(bild, true).map(([x, y]) => {
    const i = (y * bild.width + x) * 4;
    return Math.hypot(...farbe.map((kanal, k) => bild.data[i + k]! - kanal));
  });
  return weiten.sort((a, b) => a - b)[weiten.length >> 1]!;
}

/** What a program filled has one colour all over, give or take what a lossy file makes of it. */
const GEFUELLT = 4;

export function lichtfeld(bild: Pixelbild, farbe: Farbton): Lichtfeld {
  const eben = (kanal: number) => Float64Array.of(kanal, 0, 0, 0, 0, 0);
  const koernung = streuung(bild, farbe);
  let feld: Lichtfeld = {
    kanaele: [eben(farbe[0]), eben(farbe[1]), eben(farbe[2])],
    koernung,
  };
  if (koernung < GEFUELLT) return feld;
  for (const spanne of [70, 50, 35]) feld = anlegen(bild, feld, spanne, true);
  // What lies inside tells the light in the middle, as far as it is ground too.
  for (let runde = 0; runde < 3; runde++) {
    feld = anlegen(bild, feld, Math.max(10, 3 * feld.koernung), false);
  }
  return feld;
}
