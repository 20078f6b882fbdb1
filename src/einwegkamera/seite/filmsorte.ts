/** Puts what a film makes of the light into the pixels, so that everybody sees the same picture, on paper too. */
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { leinwand } from '../../seite/leinwand.ts';
import { FILMSORTEN, type Film, type Punkt } from '../gemeinsam/filmsorten.ts';

export interface Filmangaben {
  /** The time on the date stamp; without one there is none. */
  datum?: Date;
  /** Strength of the light that got in, from 0 to 1; else chance decides. */
  leck?: number;
  /** Where it got in, from 0 to 1: left below a half, else right. */
  seite?: number;
}

type Stift = CanvasRenderingContext2D;

/** What a channel becomes, for each of its 256 values. */
export function kurve(punkte: readonly Punkt[]): Uint8ClampedArray {
  const tabelle = new Uint8ClampedArray(256);
  let p = 0;
  for (let i = 0; i < 256; i++) {
    while (i > punkte[p + 1]![0] && p < punkte.length - 2) p++;
    const [[vonEin, vonAus], [bisEin, bisAus]] = [punkte[p]!, punkte[p + 1]!];
    const f = (i - vonEin) / Math.max(1, bisEin - vonEin);
    // Half a soft step, half a straight line.
    const weich = 0.5 * f * f * (3 - 2 * f) + 0.5 * f;
    tabelle[i] = vonAus + (bisAus - vonAus) * weich;
  }
  return tabelle;
}

const tabellen = new WeakMap<Film, Uint8ClampedArray[]>();
function kurvenVon(film: Film): Uint8ClampedArray[] {
  const kurven = tabellen.get(film) ?? [film.r, film.g, film.b].map(kurve);
  tabellen.set(film, kurven);
  return kurven;
}

function faerben(stift: Stift, b: number, h: number, film: Film): void {
  const bild = stift.getImageData(0, 0, b, h);
  const { data } = bild;
  const [rot, gruen, blau] = kurvenVon(film) as [
    Uint8ClampedArray,
    Uint8ClampedArray,
    Uint8ClampedArray,
  ];
  const { saett, sw } = film;
  const s = sw ? 0 : saett;
  for (let i = 0; i < data.length; i += 4) {
    const r = data[i]!;
    const g = data[i + 1]!;
    const bl = data[i + 2]!;
    const grau = (1 - s) * (0.299 * r + 0.587 * g + 0.114 * bl);
    data[i] = rot[stufe(grau + s * r)]!;
    data[i + 1] = gruen[stufe(grau + s * g)]!;
    data[i + 2] = blau[stufe(grau + s * bl)]!;
  }
  stift.putImageData(bild, 0, 0);
}
const stufe = (wert: number) => (wert <= 0 ? 0 : wert >= 255 ? 255 : wert | 0);

function vignettieren(stift: Stift, b: number, h: number, dunkel: number): void {
  const m = Math.max(b, h);
  const verlauf = stift.createRadialGradient(b / 2, h / 2, 0.25 * m, b / 2, h / 2, 0.75 * m);
  verlauf.addColorStop(0, 'rgb(0 0 0 / 0)');
  verlauf.addColorStop(1, `rgb(0 0 0 / ${dunkel})`);
  stift.fillStyle = verlauf;
  stift.fillRect(0, 0, b, h);
}

function lichtEinlassen(stift: Stift, b: number, h: number, staerke: number, seite: number): void {
  const x = seite < 0.5 ? 0 : b;
  const weite = 0.55 * Math.max(b, h);
  const verlauf = stift.createRadialGradient(x, h * (0.2 + 0.5 * seite), 0, x, h / 2, weite);
  verlauf.addColorStop(0, `rgb(255 120 40 / ${0.55 * staerke})`);
  verlauf.addColorStop(0.5, `rgb(255 60 30 / ${0.22 * staerke})`);
  verlauf.addColorStop(1, 'rgb(255 60 30 / 0)');
  stift.globalCompositeOperation = 'screen';
  stift.fillStyle = verlauf;
  stift.fillRect(0, 0, b, h);
}

const KORN = 256;
function kornkachel(): HTMLCanvasElement {
  const [kachel, stift] = leinwand(KORN, KORN);
  const bild = stift.createImageData(KORN, KORN);
  for (let i = 0; i < bild.data.length; i += 4) {
    // Three dice together fall near the middle most often.
    const wurf = Math.random() + Math.random() + Math.random() - 1.5;
    bild.data.fill(128 + 120 * wurf, i, i + 3);
    bild.data[i + 3] = 255;
  }
  stift.putImageData(bild, 0, 0);
  return kachel;
}
let korn: HTMLCanvasElement | undefined;

function koernen(stift: Stift, b: number, h: number, staerke: number): void {
  korn ??= kornkachel();
  const muster = stift.createPattern(korn, 'repeat');
  if (!muster) return;
  const groesse = Math.max(1, Math.round(Math.max(b, h) / 900));
  const [x, y] = [Math.random() * KORN, Math.random() * KORN];
  stift.globalCompositeOperation = 'overlay';
  stift.globalAlpha = staerke;
  stift.scale(groesse, groesse);
  stift.translate(-x, -y);
  stift.fillStyle = muster;
  stift.fillRect(x, y, b / groesse, h / groesse);
}

const zweistellig = (zahl: number) => String(zahl).padStart(2, '0');

/** Day, month and year as the little clock in a camera writes them. */
export const stempeltext = (datum: Date): string =>
  `${zweistellig(datum.getDate())} ${zweistellig(datum.getMonth() + 1)} '${zweistellig(datum.getFullYear() % 100)}`;

function stempeln(stift: Stift, b: number, h: number, farbe: string, datum: Date): void {
  const groesse = Math.round(0.045 * Math.min(b, h));
  stift.font = `700 ${groesse}px "Courier New", monospace`;
  stift.textAlign = 'right';
  stift.textBaseline = 'alphabetic';
  stift.globalAlpha = 0.92;
  stift.fillStyle = farbe;
  stift.shadowColor = farbe;
  stift.shadowBlur = 0.5 * groesse;
  stift.fillText(stempeltext(datum), b - 1.4 * groesse, h - 1.1 * groesse);
}

/** Develops the picture in the upper left b × h pixels of a canvas as this film does. */
export function anwenden(
  stift: Stift,
  b: number,
  h: number,
  sorte: string,
  { datum, leck, seite = Math.random() }: Filmangaben = {},
): void {
  const film: Film = eintrag(FILMSORTEN, sorte) ?? FILMSORTEN.pur;
  const staerke = leck ?? (Math.random() < film.leck ? 0.5 + Math.random() / 2 : 0);
  const schicht = (malen: () => void) => {
    stift.save();
    malen();
    stift.restore();
  };
  if (film !== FILMSORTEN.pur) faerben(stift, b, h, film);
  if (film.rand > 0) schicht(() => vignettieren(stift, b, h, film.rand));
  if (staerke > 0) schicht(() => lichtEinlassen(stift, b, h, staerke, seite));
  if (film.korn > 0) schicht(() => koernen(stift, b, h, film.korn));
  if (datum) schicht(() => stempeln(stift, b, h, film.stempel, datum));
}
