/*
 * Renders the packages for choosing, either as full cards or as a comparison table, and both build
 * on the same card with its radio button. A pick goes out through `waehlen` of the Paketwahl and
 * nothing is stored here, so the caller has to render again with the new `gewaehlt`. For the
 * table, the packages are first turned into rows of plain texts, one text per package, and the
 * columns are then matched to the packages by position.
 */
import { html, nothing, type TemplateResult } from 'lit-html';
import { mengeText } from '../../gemeinsam/artikel.ts';
import type { PaketAntwort } from '../../gemeinsam/paket.ts';
import { stundenzahl } from '../../gemeinsam/zeiten.ts';
import { grundlage, mitGrundlagen } from './grundlagen.ts';
import { AUF_ANFRAGE, euro } from './rechnung.ts';

export interface Paketwahl {
  pakete: readonly PaketAntwort[];
  /**
   * Compared by identity, so it has to be the very object out of `pakete`; an equal copy would
   * leave every card unmarked.
   */
  gewaehlt?: PaketAntwort;
  /** Without the lists of features. */
  knapp: boolean;
  waehlen(paket: PaketAntwort): void;
}

export const istBeliebt = (paket: PaketAntwort & { popular?: boolean }): boolean =>
  Boolean(paket.beliebt || paket.popular);

/**
 * Shows what the package saves against its parts bought singly: parts at 50000 cents and a price
 * of 45000 give a saving of 5000.
 */
function ersparnis({ einzelCent = 0, preisCent = 0 }: PaketAntwort) {
  // A price of 0 or none at all shows as a text, and subtracting it would praise the whole sum of
  // the parts as a saving.
  if (preisCent <= 0 || einzelCent <= preisCent) return nothing;
  return html`<p class="ersparnis"><s>einzeln ${euro(einzelCent)}</s> · du sparst
    <span>${euro(einzelCent - preisCent)}</span></p>`;
}

/**
 * Length in characters up to which a price is set large: 16 still is, 17 goes into small type.
 */
const PREIS_GROSS = 16;
/** An amount is there to be seen from afar; a whole sentence is there to be read. */
const preistext = ({ price }: PaketAntwort) =>
  price.length > PREIS_GROSS ? html`<small>${price}</small>` : price || AUF_ANFRAGE;

/** The radio button lies over the whole card, so that a tap anywhere on it chooses. */
const karte = (paket: PaketAntwort, w: Paketwahl, voll: boolean) => html`<div class="paket">
    <input type="radio" name="paketwahl" aria-label=${paket.name || 'Paket'} .checked=${paket === w.gewaehlt}
      @change=${() => w.waehlen(paket)}>
    ${istBeliebt(paket) ? html`<span class="beliebt">BELIEBT</span>` : nothing}
    <span class="gewaehlt" aria-hidden="true">${paket === w.gewaehlt ? '✓' : ''}</span>
    <h4>${paket.name || 'Paket'}</h4>
    <p class="preis">${preistext(paket)}</p>
    ${ersparnis(paket)}
    ${voll ? inhalt(paket, w.knapp) : nothing}
  </div>`;

/**
 * `knapp` drops the features but keeps the hours and the articles. Missing lists count as empty,
 * and 0 hours print no line.
 */
const inhalt = (
  { bausteineNamen = [], features = [], hours }: PaketAntwort,
  knapp: boolean,
) => html`
  ${hours ? html`<p class="stunden">${stundenzahl(hours)} STUNDEN</p>` : nothing}
  ${
    bausteineNamen.length > 0
      ? html`<div class="inhalt"><b>Im Paket</b><ul>${bausteineNamen.map(
          ({ einheit, menge, name }) => {
            const anzahl = mengeText(menge, einheit);
            return html`<li>${anzahl ? `${name} (${anzahl})` : name}</li>`;
          },
        )}</ul></div>`
      : nothing
  }
  ${knapp || features.length === 0 ? nothing : html`<ul class="inhalt">${features.map((f) => html`<li>${f}</li>`)}</ul>`}`;

/** Every package with all it holds. */
export const karten = (w: Paketwahl): TemplateResult =>
  html`<div class="pakete" role="radiogroup" aria-label="Paket wählen">
    ${w.pakete.map((paket) => karte(paket, w, true))}
  </div>`;

/**
 * `werte` holds one entry per package, in the order of `pakete`; undefined becomes the dash for
 * something not included.
 */
type Zeile = readonly [was: string, werte: readonly (string | undefined)[]];

function zeilen(pakete: readonly PaketAntwort[]): Zeile[] {
  // Asks each package for itself alone. The duration uses this, so a package without hours shows a
  // dash and takes none from those it builds on.
  const jedes = (wert: (paket: PaketAntwort) => string | undefined) => pakete.map(wert);
  const inhalte = pakete.map((paket) => mitGrundlagen(paket, pakete));
  /** What a package says of something, or else one of those on which it builds. */
  const irgendwo = (wert: (paket: PaketAntwort) => string | undefined) =>
    inhalte.map((alle) => alle.map(wert).find(Boolean));
  /** One package may hold as an article what another only says. */
  const dinge = new Set([
    ...pakete.flatMap(({ bausteineNamen = [] }) => bausteineNamen.map(({ name }) => name)),
    ...pakete.flatMap(({ features = [] }) => features.filter((text) => !grundlage(text, pakete))),
  ]);
  return [
    ...(pakete.some(({ hours }) => hours)
      ? [
          [
            'Dauer',
            jedes(({ hours }) => (hours ? `${stundenzahl(hours)} Std.` : undefined)),
          ] as const,
        ]
      : []),
    ...[...dinge].map((was): Zeile => {
      // An article's quantity comes before a mere mention among the features. The tick stands in
      // for an empty quantity text, because `irgendwo` skips empty answers and the cell would end
      // up as not included.
      const menge = ({ bausteineNamen, features }: PaketAntwort) => {
        const baustein = bausteineNamen?.find(({ name }) => name === was);
        if (baustein) return mengeText(baustein.menge, baustein.einheit) || '✓';
        return features?.includes(was) ? '✓' : undefined;
      };
      return [was, irgendwo(menge)];
    }),
  ];
}

/** The packages beside each other, line by line. */
export const vergleich = (w: Paketwahl): TemplateResult =>
  html`<table class="vergleich" style="--spalten: ${w.pakete.length}">
    <thead role="radiogroup" aria-label="Paket wählen"><tr><td></td>
      ${w.pakete.map((paket) => html`<th scope="col">${karte(paket, w, false)}</th>`)}
    </tr></thead>
    <tbody>${zeilen(w.pakete).map(
      ([was, werte]) => html`<tr><th scope="row">${was}</th>
        ${werte.map(
          (wert, i) => html`<td class=${w.pakete[i] === w.gewaehlt ? 'an' : ''}>
            ${wert ?? html`<span role="img" aria-label="nicht enthalten">–</span>`}</td>`,
        )}</tr>`,
    )}</tbody>
  </table>`;
