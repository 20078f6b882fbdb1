/*
 * Fills the page of a single module from the product list of the server. The wanted id comes from
 * the address, the matching product goes into the page's prepared elements, and the remaining ones
 * become cards below.
 */
import { html } from '../../gemeinsam/markup.ts';
import { element } from '../../seite/bau.ts';
import { holen } from '../../seite/netz.ts';
import type { Produkt } from '../gemeinsam/produkte.ts';
import { produktkarte, symbol } from '../seite/produkte.ts';

/**
 * The id parameter wins over the path. Without it the last non-empty path segment counts:
 * /products/galerie/ gives galerie.
 */
const gesucht =
  new URLSearchParams(location.search).get('id') ??
  decodeURIComponent(location.pathname.split('/').filter(Boolean).at(-1) ?? '');

function zeigen(produkt: Produkt, uebrige: Produkt[]): void {
  const { features, long, name, price, tag } = produkt;
  const texte = {
    auge: tag || 'Modul',
    name,
    beschreibung: long || tag || '',
    preis: price ? `Regulär ${price} · in der Einführungsphase 0 €` : 'In der Einführungsphase 0 €',
  };
  document.title = `${name} – velmaris`;
  for (const [id, text] of Object.entries(texte)) element(id).textContent = text;
  element('punkte').innerHTML = features
    .map(
      (punkt) => html`<li class="vl-karte vl-karte--neben">${symbol('haken')}<b>${punkt}</b></li>`,
    )
    .join('');
  element('weitere').innerHTML = uebrige.map((anderes) => produktkarte(anderes)).join('');
}

const produkte = (await holen<Produkt[]>('/api/products')) ?? [];
/**
 * An unknown id shows the first product instead.
 */
const produkt = produkte.find(({ id }) => id === gesucht) ?? produkte[0];
if (produkt) {
  // Compares objects, not ids, so exactly the shown entry is left out.
  zeigen(
    produkt,
    produkte.filter((anderes) => anderes !== produkt),
  );
}
