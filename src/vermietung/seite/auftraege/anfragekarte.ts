/** A message that is no booking. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { zustand } from '../../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import type { Anfrage } from '../../gemeinsam/buchung.ts';
import type { Konsole } from './konsole.ts';
import { istMail, kontaktadresse, kurzesDatum } from './worte.ts';

/**
 * The message's id is also the key for vorgaenge, so a failed deletion shows its error on this
 * card and not on another.
 */
export function anfragekarte(
  anfrage: Anfrage,
  { lage, vorgaenge, zeichnen }: Konsole,
): TemplateResult {
  const { contact, extras = [], id, message } = anfrage;
  const name = anfrage.name || 'Ohne Namen';
  // May come out empty; then the button for answering is left out, while the contact stays
  // readable under the name.
  const adresse = kontaktadresse(contact ?? '');
  // Deletes on the server first. The card goes away only if tun reports success; otherwise it
  // stays, with the error line.
  const erledigen = async () => {
    const weg = () => alsBetreiber(`/api/inquiries/${encodeURIComponent(id)}`, 'DELETE');
    const fehler = () => 'Löschen fehlgeschlagen.';
    if (await vorgaenge.tun(id, 'Erledigt, löschen', weg, { fehler })) {
      // Filters the list as it is after the waiting, so messages that were loaded meanwhile are
      // kept.
      lage.anfragen = lage.anfragen.filter((a) => a.id !== id);
      zeichnen();
    }
  };
  return html`<article class="karte auftrag" aria-label=${name} data-stand="anfrage">
    <header><b>${kurzesDatum(anfrage.date) || 'Nachricht'}</b>${zustand('aus', 'ohne Buchung')}</header>
    <div class="wer"><h3>${name}</h3><p>${contact}</p></div>
    ${message ? html`<blockquote>${message}</blockquote>` : nothing}
    ${anfrage.package ? html`<p>Paket: ${anfrage.package}</p>` : nothing}
    ${extras.length > 0 ? html`<p>Extras: ${extras.join(', ')}</p>` : nothing}
    ${vorgaenge.fehlerzeile(id)}
    <div class="knoepfe">
      ${adresse ? html`<a class="knopf knopf--haupt" href=${adresse}>${istMail(adresse) ? 'Antworten' : 'Anrufen'}</a>` : nothing}
      ${vorgaenge.knopf(id, { text: 'Erledigt, löschen', tun: erledigen })}
    </div>
  </article>`;
}
