/** How one field of the mosaic looks. */
import { durchFilter } from '../../../seite/malfilter.ts';
import type { Feld } from '../../gemeinsam/raster.ts';
import type { Kleinbild } from './kleinbilder.ts';

export interface Stilwerte {
  /** Paper of the prints; none in the clear style. */
  papier: string | null;
  /** What a style does to its pictures, as a canvas filter; "none" for nothing. */
  filter: string;
  /** Share of the field's colour over the picture. */
  staerke: number;
  sonne: string;
}

export interface Feldbild {
  feld: Feld;
  /** The square that the field covers, in whole pixels of the canvas: anything else would blur. */
  x: number;
  y: number;
  seite: number;
  bild?: Kleinbild;
  /** What shows below a picture that is still popping in. */
  vorher?: Kleinbild;
  /** Progress of the pop-in and of the development, from 0 to 1. */
  auf: number;
  entwickelt: number;
  glueck: boolean;
  /** How brightly the star of a lucky field shines. */
  funkeln: number;
  name: string;
  /** How much of its light is left to a field that a guest chose. */
  leuchten: number;
}

const LUFT = 0.045;
const LEER = 0.32;

/** What a field's picture measures, without the air around it. */
export const innenseite = (seite: number) => seite - Math.max(1, Math.round(seite * LUFT));

export function stern(stift: CanvasRenderingContext2D, x: number, y: number, r: number): void {
  stift.beginPath();
  for (let i = 0; i < 10; i++) {
    const [radius, winkel] = [i % 2 ? r * 0.45 : r, (i * Math.PI) / 5 - Math.PI / 2];
    stift.lineTo(x + radius * Math.cos(winkel), y + radius * Math.sin(winkel));
  }
  stift.fill();
}

const farbe = ({ tb = 0, tg = 0, tr = 0 }: Feld) => `rgb(${tr} ${tg} ${tb})`;

function entwicklung(p: number): string {
  const e = p * p * (3 - 2 * p);
  const [hell, satt, braun] = [0.4 + 0.6 * e, e, 0.4 * (1 - e)].map((n) => n.toFixed(3));
  return `brightness(${hell}) saturate(${satt}) sepia(${braun})`;
}

/** Filters cost too much to run them for thousands of fields each time. */
function abzugVon(klein: Kleinbild, filter: string): ImageBitmap {
  // An older phone that looks at the wall shows its pictures plain.
  if (filter === 'none' || !('OffscreenCanvas' in window)) return klein.bild;
  if (klein.abzug?.filter !== filter) {
    const flaeche = new OffscreenCanvas(klein.bild.width, klein.bild.height);
    const stift = flaeche.getContext('2d')!;
    durchFilter(stift, filter, () => stift.drawImage(klein.bild, 0, 0));
    klein.abzug = { filter, bild: flaeche.transferToImageBitmap() };
  }
  return klein.abzug.bild;
}

export function feldMalen(
  stift: CanvasRenderingContext2D,
  was: Feldbild,
  { filter, papier, sonne, staerke }: Stilwerte,
): void {
  const { auf, bild, entwickelt, feld, vorher } = was;
  const innen = innenseite(was.seite);
  const [links, oben] = [was.x, was.y].map((n) => n + Math.floor((was.seite - innen) / 2)) as [
    number,
    number,
  ];
  const [mx, my] = [links + innen / 2, oben + innen / 2];

  function foto(klein: Kleinbild, k: number, p: number) {
    const s = innen * (0.4 + 0.6 * k);
    const [x, y] = [mx - s / 2, my - s / 2];
    stift.fillStyle = farbe(feld);
    let [bx, by, b] = [x, y, s];
    if (papier) {
      stift.globalAlpha = k;
      stift.fillStyle = papier;
      stift.fillRect(x, y, s, s);
      stift.fillStyle = farbe(feld);
      stift.globalAlpha = staerke * k * 0.35;
      stift.fillRect(x, y, s, s);
      [bx, by, b] = [x + 0.1 * s, y + 0.06 * s, 0.8 * s];
    }
    stift.globalAlpha = k;
    if (p < 1) stift.filter = entwicklung(p);
    stift.drawImage(abzugVon(klein, filter), bx, by, b, b);
    if (p < 1) stift.filter = 'none';
    stift.globalAlpha = staerke * k;
    stift.fillRect(bx, by, b, b);
  }

  function leer() {
    stift.globalAlpha = LEER;
    stift.fillStyle = farbe(feld);
    stift.fillRect(links, oben, innen, innen);
    if (was.glueck) {
      stift.globalAlpha = was.funkeln;
      stift.fillStyle = sonne;
      stern(stift, mx, was.name ? my + 0.1 * innen : my, 0.36 * innen);
    }
    if (!was.name) return;
    stift.globalAlpha = 0.85;
    stift.fillStyle = '#fff';
    stift.font = `bold ${Math.round(0.3 * innen)}px Archivo, sans-serif`;
    stift.textAlign = 'center';
    stift.textBaseline = was.glueck ? 'top' : 'middle';
    stift.fillText(was.name, mx, was.glueck ? oben + 0.08 * innen : my);
  }

  if (auf < 1 || !bild) {
    if (vorher) foto(vorher, 1, 1);
    else leer();
  }
  if (bild) foto(bild, auf, entwickelt);
  if (was.leuchten > 0) {
    const dick = Math.max(2, 0.14 * was.seite);
    stift.globalAlpha = was.leuchten;
    stift.strokeStyle = sonne;
    stift.lineWidth = dick;
    const rand = was.seite + dick;
    stift.strokeRect(mx - rand / 2, my - rand / 2, rand, rand);
  }
  stift.globalAlpha = 1;
}
