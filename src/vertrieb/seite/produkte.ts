/** The catalogue as its pages show it: a card for each product, with its icon and price. */
import { html, type Inhalt, Markup } from '../../gemeinsam/markup.ts';
import { icon } from '../../seite/public/icons.ts';
import type { Produkt } from '../gemeinsam/produkte.ts';

export const symbol = (name: string): Markup =>
  html`<span class="vl-symbol">${new Markup(icon(name))}</span>`;

/** On a page that stands in a frame of another site, the link opens in the whole window. */
export const produktkarte = ({ icon: bild, id, name, tag }: Produkt, preis?: Inhalt): Markup =>
  html`<li><a class="vl-karte" href="/p/${id}" target="_top">${symbol(bild)}<h3 class="vl-titel-3">${name}</h3><p>${tag}</p>${preis}</a></li>`;
