/*
 * Renders the list of things to add to a package: articles with a checkbox or a counter, and the
 * old extras with checkboxes. Quantities live in the Wahl, and each change is handed to the
 * caller's callback, which has to store it and render again. The one state kept here is the field
 * being typed in, so that a render in the middle of typing leaves the customer's text alone.
 */
import { html, nothing, type TemplateResult } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import {
  ARTEN,
  ARTIKEL_ARTEN,
  type ArtikelAntwort,
  EINHEITEN,
  getippteMenge,
  hoechstens,
  mengeText,
  schrittVon,
} from '../../gemeinsam/artikel.ts';
import { ganzMarkieren, mitEnterFertig } from '../mengenfeld.ts';
import { AUF_ANFRAGE, euro } from './rechnung.ts';
import { alteZubuchbar, type Wahl, zubuchbar } from './wahl.ts';

/**
 * A price of 0 means on request here, not free of charge.
 */
const preis = (cent: number) => (cent > 0 ? `+ ${euro(cent)}` : AUF_ANFRAGE);

/**
 * Warns only when things get scarce: with 2 left it says so, with 3 it stays silent. An undefined
 * `frei` gives no hint either, and 0 has its own sentence.
 */
function rest({ bestand, frei }: ArtikelAntwort): string {
  if (frei === 0) return 'An diesem Tag schon vergeben';
  return bestand > 0 && frei !== undefined && frei <= 2 ? `Noch ${frei} frei an dem Tag` : '';
}

const feld = (e: Event) => e.target as HTMLInputElement;

/** The field in which a quantity is being typed: it is written anew once that is over. */
let getippt: HTMLInputElement | undefined;

/** One step less or more, however far a limit has moved meanwhile; 45 kilometres are typed. */
function zaehler(a: ArtikelAntwort, menge: number, setzen: (menge: number) => void) {
  const schritt = schrittVon(a);
  const text = menge > 0 ? mengeText(menge, a.einheit) : '';
  // The field is noted before `setzen` runs, so that a render set off by it finds the raw text and
  // not the formatted quantity.
  const tippen = (e: Event) => {
    getippt = feld(e);
    setzen(getippteMenge(getippt.value, a));
  };
  // Leaving the field may cause no render, so the formatted text is written back by hand.
  const fertig = (e: Event) => {
    getippt = undefined;
    feld(e).value = text;
  };
  // Forgets the typed text first; otherwise the field would go on showing it instead of the new
  // quantity.
  const druecken = (neu: number) => () => {
    getippt = undefined;
    setzen(neu);
  };
  // Less stops at 0 even if the step is larger than what is left. More is shut as soon as a whole
  // step would pass the limit: at 40 with a step of 10 and a limit of 45 it is disabled. `live`
  // compares with what the field really holds, since typing changes it behind the template's back.
  return html`<span class="zaehler">
    <button type="button" aria-label="${a.name}: weniger" ?disabled=${menge === 0}
      @click=${druecken(Math.max(0, menge - schritt))}>−</button>
    <input placeholder="0" inputmode="numeric" autocomplete="off" data-menge=${a.id} aria-label="${a.name}: Menge"
      ?disabled=${a.frei === 0} .value=${live(getippt?.dataset.menge === a.id ? getippt.value : text)}
      @focus=${ganzMarkieren} @keydown=${mitEnterFertig} @input=${tippen} @blur=${fertig}>
    <button type="button" aria-label="${a.name}: mehr"
      ?disabled=${a.frei === 0 || menge + schritt > hoechstens(a)}
      @click=${druecken(menge + schritt)}>+</button>
  </span>`;
}

/**
 * A flat-rate article is either there or not, so its quantity is 0 or 1 and a checkbox will do;
 * others get the counter. The unit is left out where the price is on request.
 */
function artikelZeile(a: ArtikelAntwort, menge: number, setzen: (menge: number) => void) {
  const pauschal = a.einheit === 'pauschal';
  const hinweis = rest(a);
  const inhalt = html`
    <span class="was"><b>${a.name}</b>
      ${a.text ? html`<small>${a.text}</small>` : nothing}
      ${hinweis ? html`<small class="rest">${hinweis}</small>` : nothing}</span>
    <span class="preis">${preis(a.preisCent)}
      ${pauschal || a.preisCent === 0 ? nothing : html`<small>je ${EINHEITEN[a.einheit].einzeln}</small>`}</span>`;
  const klasse = `zusatz ${menge > 0 ? 'an' : ''} ${a.frei === 0 ? 'weg' : ''}`;
  return pauschal
    ? html`<label class=${klasse}><input type="checkbox" .checked=${menge > 0} ?disabled=${a.frei === 0}
        @change=${() => setzen(menge > 0 ? 0 : 1)}>${inhalt}</label>`
    : html`<div class=${klasse}>${inhalt}${zaehler(a, menge, setzen)}</div>`;
}

export function artikelListe(
  wahl: Wahl,
  nachArt: boolean,
  setzen: (artikel: ArtikelAntwort, menge: number) => void,
): TemplateResult {
  const liste = zubuchbar(wahl);
  const zeilen = (artikel: ArtikelAntwort[]) =>
    artikel.map((a) => artikelZeile(a, wahl.mengen.get(a.id) ?? 0, (menge) => setzen(a, menge)));
  if (!nachArt) return html`<div class="zusaetze">${zeilen(liste)}</div>`;
  // An article of a kind that the table doesn't know is listed under `sonstiges`.
  const artVon = ({ art }: ArtikelAntwort) => (Object.hasOwn(ARTEN, art) ? art : 'sonstiges');
  return html`${ARTIKEL_ARTEN.map((art) => {
    const eigene = liste.filter((a) => artVon(a) === art);
    return eigene.length > 0
      ? html`<h4>${ARTEN[art]}</h4><div class="zusaetze">${zeilen(eigene)}</div>`
      : nothing;
  })}`;
}

/** The extras of the rental settings, for a business without articles. */
export const alteExtras = (wahl: Wahl, umschalten: (name: string) => void): TemplateResult =>
  html`<div class="zusaetze">${alteZubuchbar(wahl).map(
    ({ name, preisCent, text }) => html`<label class="zusatz ${wahl.extras.has(name) ? 'an' : ''}">
      <input type="checkbox" .checked=${wahl.extras.has(name)} @change=${() => umschalten(name)}>
      <span class="was"><b>${name}</b>${text ? html`<small>${text}</small>` : nothing}</span>
      <span class="preis">${preis(preisCent)}</span>
    </label>`,
  )}</div>`;
