/** What the logo will look like where guests meet it. */
import { html, nothing } from 'lit-html';
import type { Bearbeitung } from './bearbeitung.ts';
import { ausschnitt, ergebnis } from './werkbank.ts';

/**
 * Longest side of the preview, free margin included; a smaller logo is not enlarged.
 */
const VORSCHAU = 600;

const FLAECHEN = [
  ['hell', 'Galerie · hell'],
  ['dunkel', 'Box · dunkel'],
  ['druck', 'Druck-Fußzeile'],
  ['handy', 'Handy-Symbol'],
] as const;
export type Vorschaubilder = Partial<Record<(typeof FLAECHEN)[number][0], string>>;

/** What dark surfaces show of a logo, when that is another picture. */
export type DunkelFassung = (logo: HTMLCanvasElement) => string | null | undefined;

/**
 * One drawing serves several tiles. The dark one falls back to it when dunkelFassung is absent or
 * returns nothing, the phone one when symbolTeil is off or no marke was found.
 */
export function vorschaubilder(
  { bild, stand }: Bearbeitung,
  dunkelFassung?: DunkelFassung,
): Vorschaubilder {
  const logo = ergebnis(stand, bild, VORSCHAU);
  const hell = logo.toDataURL();
  const symbol = stand.symbolTeil && bild.marke;
  return {
    hell,
    druck: hell,
    dunkel: dunkelFassung?.(logo) || hell,
    handy: symbol ? ausschnitt(bild, symbol).toDataURL() : hell,
  };
}

/**
 * Works with an empty object too: a tile without a picture gets no src until there is one.
 */
export const kacheln = (bilder: Vorschaubilder) =>
  html`<div class="le-kacheln">${FLAECHEN.map(
    ([art, name]) =>
      html`<figure data-art=${art}><div>${art === 'druck' ? html`<i></i><i></i><i></i>` : nothing}
        <img src=${bilder[art] ?? nothing} alt=""></div><figcaption>${name}</figcaption></figure>`,
  )}</div>`;
