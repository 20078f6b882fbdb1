/** What the drawn graphics share: a sheet 400 units wide, so that its words are read on a phone. */
import { html, type Inhalt, type Markup } from '../../../gemeinsam/markup.ts';

export const zeichnung = (
  name: string,
  id: string,
  titel: string,
  hoehe: number,
  inhalt: Inhalt,
): Markup =>
  html`<figure class="wiki-grafik wg-${name}"><svg class="wg-svg" viewBox="0 0 400 ${hoehe}" role="img" aria-labelledby="${id}"><title id="${id}">${titel}</title>${inhalt}</svg></figure>`;

/** Words, centred unless said otherwise. */
export const wort = (x: number, y: number, text: string, klasse = '', anker = 'middle'): Markup =>
  html`<text x="${x}" y="${y}" text-anchor="${anker}" class="${klasse}">${text}</text>`;

export const linie = (pfad: string, klasse = 'wg-linie'): Markup =>
  html`<path d="${pfad}" class="${klasse}"/>`;

/** A box with its name, and below it a few words. */
const knoten = (
  x: number,
  y: number,
  name: string,
  notiz: string,
  { mitte = false, farbe = 'wg-f-weiss', breite = 126 } = {},
): Markup =>
  html`<g class="wg-knoten${mitte && ' wg-knoten--mitte'}"><rect x="${x - breite / 2}" y="${y - 24}" width="${breite}" height="48" rx="10" class="${farbe}"/>${wort(x, y - 3, name, mitte ? 'wg-hell' : '')}${wort(x, y + 14, notiz, mitte ? 'wg-klein wg-hell' : 'wg-klein')}</g>`;

export interface Strahl {
  x: number;
  y: number;
  name: string;
  notiz: string;
  farbe?: string;
  /** Joined by a line that may also be missing. */
  lose?: boolean;
}

/** One thing in the middle, joined with those around it. */
export const stern = (
  [x, y]: readonly [number, number],
  [name, notiz]: readonly [string, string],
  strahlen: readonly Strahl[],
): Markup[] => [
  ...strahlen.map((s) =>
    linie(`M${x} ${y}L${s.x} ${s.y}`, s.lose ? 'wg-linie wg-linie--netz' : 'wg-linie'),
  ),
  ...strahlen.map((s) => knoten(s.x, s.y, s.name, s.notiz, s.farbe ? { farbe: s.farbe } : {})),
  knoten(x, y, name, notiz, { mitte: true, farbe: 'wg-f-tinte' }),
];
