/*
 * Fetches the products once and fills the catalogue grid with one card each; a missing answer
 * counts as an empty list.
 */
import { html } from '../../gemeinsam/markup.ts';
import { element } from '../../seite/bau.ts';
import { holen } from '../../seite/netz.ts';
import type { Produkt } from '../gemeinsam/produkte.ts';
import { produktkarte } from '../seite/produkte.ts';

/**
 * The struck-out price appears only where a product has one.
 */
const preis = ({ price }: Produkt) =>
  html`<p class="preis">${price && html`<s>${price}</s> `}<b>jetzt 0 €</b></p>`;

const produkte = (await holen<Produkt[]>('/api/products')) ?? [];
element('produkte').innerHTML = produkte
  .map((produkt) => produktkarte(produkt, preis(produkt)))
  .join('');
