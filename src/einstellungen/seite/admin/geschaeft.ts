/*
 * Shows the enquiries from the sales page next to the answers of the survey. The source anfragen
 * loads the list, zeigen picks what is shown, and anfrage draws a single entry.
 */
import { html, nothing } from 'lit-html';
import { datumZiffern, istTag } from '../../../gemeinsam/tage.ts';
import type { Anfrage } from '../../../vermietung/gemeinsam/buchung.ts';
import { kontaktadresse } from '../../../vermietung/seite/auftraege/worte.ts';
import type { Karte } from './karte.ts';
import { betreiberquelle } from './konsole.ts';
import { UMFRAGE_ANTWORTEN } from './umfrage.ts';

export const anfragen = betreiberquelle<Anfrage[]>('/api/inquiries');

const HOECHSTENS = 30;

/**
 * Without a usable contact address, nothing makes lit-html leave out the href, so the contact
 * stays plain text. The date is reformatted if istTag accepts it and otherwise shown as the guest
 * wrote it.
 */
const anfrage = ({ contact, date, message, name, package: paket, received }: Anfrage) =>
  html`<div class="anfrage">
    <b>${name}</b> <span class="leise">${new Date(received).toLocaleString('de-DE')}</span>
    <p><a href=${kontaktadresse(contact) || nothing}>${contact}</a>${paket ? html` · <b>${paket}</b>` : nothing}${date ? `  ·  ${istTag(date) ? datumZiffern(date) : date}` : nothing}</p>
    ${message ? html`<p>${message}</p>` : nothing}
  </div>`;

function zeigen() {
  const { da } = anfragen;
  if (!da) {
    return html`<p class="leise">Die Anfragen stehen im Cockpit unter „Vermietung“.</p>`;
  }
  // Takes the first 30 in the order delivered, without sorting.
  return da.length > 0
    ? da.slice(0, HOECHSTENS).map(anfrage)
    : html`<p class="leise">Noch keine Anfragen.</p>`;
}

export const GESCHAEFT: readonly Karte[] = [
  UMFRAGE_ANTWORTEN,
  {
    titel: 'Buchungsanfragen',
    // Counts the whole list: with 45 enquiries the title says (45) while 30 are drawn.
    zusatz: () => (anfragen.da ? `(${anfragen.da.length})` : ''),
    text: 'Die Anfragen kommen von der Verkaufsseite.',
    teile: [{ eigenes: zeigen }],
  },
];
