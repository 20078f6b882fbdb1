/*
 * Fetches the reports sent from this box and renders them as one list, the ones still waiting for
 * a network first. `vorgaengeZeigen` draws into the same element from the loading note to the
 * result, so each stage replaces the one before.
 */
import { html, nothing, render } from 'lit-html';
import { zustand } from '../../cockpit/public/ui/konsole.ts';
import { holen } from '../../seite/netz.ts';
import type { Vorgaenge, Vorgang } from '../gemeinsam/meldung.ts';

/** The states of a report, with their mark and what they mean for whoever sent it. */
const STATUS: Record<string, [art: string, text: string]> = {
  offen: ['aus', 'neu'],
  'in Arbeit': ['aus', 'in Bearbeitung'],
  wartet: ['warn', 'wartet auf dich'],
  beantwortet: ['gut', 'beantwortet'],
  geschlossen: ['aus', 'gelöst'],
};

export const zeitpunkt = (zeit: number) =>
  new Date(zeit).toLocaleString('de-DE', { dateStyle: 'short', timeStyle: 'short' });

/**
 * Zero doesn't get here: `gesendeter` leaves the count out when there are no answers.
 */
const antwortzahl = (zahl: number) => (zahl === 1 ? ' · 1 Antwort' : ` · ${zahl} Antworten`);

const wartender = ({ betreff, zeit }: Vorgaenge['wartend'][number]) => html`
  <li>${zustand('warn', 'wartet auf Netz')}<b>${betreff}</b><small>${zeitpunkt(zeit)}</small></li>`;

function gesendeter({ id, betreff, zeit, status, antworten, letzteAntwort, link }: Vorgang) {
  // `null` means that the state could not be fetched. A state missing from the table is shown in
  // its own words with an empty mark, so a new one still appears.
  const [art, text] =
    status === null ? ['aus', 'nicht abrufbar'] : (STATUS[status] ?? ['', status]);
  return html`<li>
    ${zustand(art, text)}
    <b>${id} · ${betreff}</b>
    <small>${zeitpunkt(zeit)}${antworten ? antwortzahl(antworten) : ''}</small>
    ${letzteAntwort ? html`<p>${letzteAntwort}</p>` : nothing}
    ${link ? html`<a href=${link} target="_blank" rel="noopener">Verlauf</a>` : nothing}
  </li>`;
}

/** Draws the operator's own reports with their answers, read anew each time. */
export async function vorgaengeZeigen(ort: HTMLElement): Promise<void> {
  const hinweis = (text: string) => render(html`<p class="leise" role="status">${text}</p>`, ort);
  hinweis('Lädt …');
  const antwort = await holen<Vorgaenge>('/api/support/meldungen');
  // No answer and an empty list are told apart, so that a failed request doesn't look like a box
  // without reports.
  if (!antwort) return void hinweis('Die Meldungen lassen sich gerade nicht abrufen.');
  const { meldungen, wartend } = antwort;
  if (meldungen.length + wartend.length === 0) {
    return void hinweis('Noch keine Meldung von dieser Box.');
  }
  const eintraege = [...wartend.map(wartender), ...meldungen.map(gesendeter)];
  render(html`<ul class="vlp-vorgaenge">${eintraege}</ul>`, ort);
}
