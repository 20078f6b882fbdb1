/** What helps from afar when something is wrong at another box: its diagnosis, and its tickets. */
import { html, nothing } from 'lit-html';
import { leer } from '../../cockpit/seite/flaechen.ts';
import type { Ticketauszug } from '../../support/gemeinsam/ticket.ts';

interface Auftrag {
  status: string;
  ergebnis?: string;
}

/** The central service names jobs in its own words, so an answer is known by what is in it. */
const DIAGNOSE = /^Velmaris \S+ · .*\nNode /;

function ticketsAus(ergebnis = ''): readonly Ticketauszug[] | undefined {
  if (!ergebnis.startsWith('{')) return undefined;
  try {
    const { tickets } = JSON.parse(ergebnis);
    return Array.isArray(tickets) ? tickets : undefined;
  } catch {
    return undefined;
  }
}

const ERGEBNIS_ZEICHEN = 160;

/** What became of a job, in one line. */
export function ergebniszeile(ergebnis = ''): string {
  if (DIAGNOSE.test(ergebnis)) return 'Diagnose gelesen';
  const tickets = ticketsAus(ergebnis);
  if (tickets) return `Tickets gelesen: ${tickets.length} offen`;
  const [zeile = ''] = ergebnis.split('\n');
  return zeile.length > ERGEBNIS_ZEICHEN ? `${zeile.slice(0, ERGEBNIS_ZEICHEN)} …` : zeile;
}

interface Wege {
  knopf(art: string, text: string, tun?: () => void, klasse?: string): unknown;
  auftragen(art: string, daten?: object): Promise<boolean>;
  zeichnen(): void;
}

export function hilfe({ auftragen, knopf, zeichnen }: Wege) {
  /** Replies that are not sent yet, by ticket. */
  const entwuerfe = new Map<string, string>();

  async function antworten(e: SubmitEvent, id: string) {
    e.preventDefault();
    const text = entwuerfe.get(id)?.trim();
    if (!text || !(await auftragen('tickets', { was: 'antworten', id, text }))) return;
    entwuerfe.delete(id);
    // Behind the reply in the queue, so that the list shows it.
    await auftragen('tickets', { was: 'liste' });
    zeichnen();
  }

  const ticket = ({ id, name, status, subject, text }: Ticketauszug) => html`<form class="ticket"
    aria-label=${subject} @submit=${(e: SubmitEvent) => antworten(e, id)}>
    <b>${subject}</b>
    <p>${status === 'beantwortet' ? 'Deine Antwort' : name || 'Kunde'}: ${text}</p>
    <div class="knoepfe">
      <input placeholder="Antwort an den Kunden …" aria-label="Antwort an den Kunden" maxlength="3000"
        .value=${entwuerfe.get(id) ?? ''}
        @input=${(e: Event) => entwuerfe.set(id, (e.target as HTMLInputElement).value)}>
      <button class="knopf">Antworten</button>
    </div>
  </form>`;

  return (auftraege: readonly Auftrag[]) => {
    const diagnose = auftraege.find(({ ergebnis = '' }) => DIAGNOSE.test(ergebnis))?.ergebnis;
    const tickets = auftraege.map(({ ergebnis }) => ticketsAus(ergebnis)).find(Boolean);
    return html`<div class="knoepfe">
        ${knopf('diagnose', 'Diagnose lesen', undefined, 'knopf--haupt')}
        ${knopf('tickets', 'Tickets lesen', () => void auftragen('tickets', { was: 'liste' }))}
        ${knopf('neuladen', 'Bildschirme neu laden')}
      </div>
      ${diagnose ? html`<pre class="diagnose" tabindex="0" aria-label="Diagnose">${diagnose}</pre>` : nothing}
      ${tickets ? (tickets.length > 0 ? tickets.map(ticket) : leer('Keine offenen Tickets.')) : nothing}`;
  };
}
