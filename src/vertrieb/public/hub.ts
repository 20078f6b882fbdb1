/*
 * Fetches the products once on load and fills the grid with one linked tile for each.
 */
import { html } from '../../gemeinsam/markup.ts';
import { element } from '../../seite/bau.ts';
import { holen } from '../../seite/netz.ts';
import { anwenden } from '../../seite/public/icons.ts';
import type { Produkt } from '../gemeinsam/produkte.ts';

const kachel = ({ icon, name, tag, url }: Produkt) =>
  html`<a class="karte produkt" href="${url}"><i data-ic="${icon}"></i><h2>${name}</h2><p>${tag}</p><b>Öffnen →</b></a>`;

const gitter = element('produkte');
// A null answer counts as an empty list and leaves the grid empty.
gitter.innerHTML = ((await holen<Produkt[]>('/api/products')) ?? []).map(kachel).join('');
anwenden(gitter);
