/** What a booking consists of: its price lines, and the list of what must be packed for it. */
import { html, nothing } from 'lit-html';
import { gemerkt, merken } from '../../../seite/gemerkt.ts';
import { type Buchung, type Posten, zaehleinheit } from '../../gemeinsam/buchung.ts';
import { summenVon } from '../../gemeinsam/summen.ts';
import { geld, mengeKurz } from './worte.ts';

/** A booking of a package alone has a price text, but no lines worth reading. */
export const hatPosten = ({ posten = [] }: Buchung): boolean =>
  posten.some(({ art }) => art !== 'paket');

/**
 * An empty quantity is filtered out, so that no separator is left hanging behind the name.
 */
const mitMenge = (posten: Posten) =>
  [posten.name, mengeKurz(posten.menge, zaehleinheit(posten))].filter(Boolean).join(' · ');

/**
 * The order of the checks decides. What is part of the package says so even if it has a sum; then
 * a real amount wins. Without one, an option that is not open is included, and anything else is on
 * request, or part of the offer once there is one.
 */
function betrag({ art, offen, summeCent }: Posten, { angebot }: Buchung): string {
  if (art === 'drin') return 'im Paket';
  if (summeCent) return geld(summeCent);
  if (art === 'option' && !offen) return 'inklusive';
  return angebot ? 'im Angebot' : 'auf Anfrage';
}

/**
 * The keys are the kinds that summenVon returns; a new kind there needs its label here.
 */
const SUMMEN = {
  summe: 'Summe',
  ohneOffenes: 'Summe, ohne „auf Anfrage“',
  lautListe: 'Summe laut Liste',
  vereinbart: 'Vereinbart',
} as const;

export const postenliste = (buchung: Buchung) => html`
  <table class="posten">
    <tbody>${buchung.posten?.map(
      (p) => html`<tr data-art=${p.art}><td>${p.art === 'drin' ? '↳ ' : ''}${mitMenge(p)}</td>
        <td>${betrag(p, buchung)}</td></tr>`,
    )}</tbody>
    <tfoot>${summenVon(buchung).map(
      ({ art, cent }) => html`<tr><th scope="row">${SUMMEN[art]}</th><td>${geld(cent)}</td></tr>`,
    )}</tfoot>
  </table>`;

/**
 * From the position in the packing list, counted from 0, to whether it is ticked.
 */
type Haken = Record<number, boolean>;

/** The ticks stay in this browser: whoever packs has it in hand. */
export function packliste({ id, posten = [] }: Buchung, zeichnen: () => void) {
  // Keeps the lines that stand for an article, including those inside a package, but not the
  // package line itself. Ticks are stored by position in this filtered list, so reading and
  // writing must both use it.
  const sachen = posten.filter(({ art, artikelId }) => art !== 'paket' && artikelId);
  if (sachen.length === 0) return nothing;
  const schluessel = `vl-packliste-${id}`;
  const haken = gemerkt<Haken>(schluessel) ?? {};
  const setzen = (n: number, drin: boolean) => {
    // Writes the whole record with one entry replaced; unticking stores false. The redraw then
    // reads it back from the browser.
    merken(schluessel, { ...haken, [n]: drin });
    zeichnen();
  };
  // Counts along the list and not along the stored ticks, so the number can never exceed the
  // total.
  const eingepackt = sachen.filter((_, n) => haken[n]).length;
  return html`<details class="packliste">
    <summary>Packliste · ${eingepackt} von ${sachen.length} eingepackt</summary>
    ${sachen.map(
      (sache, n) => html`<label class="ankreuz"><input type="checkbox" .checked=${haken[n] === true}
        @change=${(e: Event) => setzen(n, (e.target as HTMLInputElement).checked)}>
        <span>${mitMenge(sache)}</span></label>`,
    )}
  </details>`;
}
