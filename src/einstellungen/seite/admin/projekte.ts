/*
 * Lists the operator's event projects and lets each be started or stopped. The list comes from the
 * box through one shared source; a button posts the change and then asks again, so the rows show
 * what the box reports and not what was hoped for.
 */
import { html, nothing } from 'lit-html';
import { MODUS_NAMEN } from '../../../booth/gemeinsam/arten.ts';
import { zeile, zustand } from '../../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { grundVon } from '../../../seite/netz.ts';
import type { Event, Eventliste } from '../../../zentrale/gemeinsam/boxen.ts';
import { bereitschaft } from './boxstand.ts';
import { MELDUNG } from './geraet.ts';
import { betreiberquelle, taste } from './konsole.ts';

export const projektliste = betreiberquelle<Eventliste>('/api/events');

/**
 * Empty parts drop out before joining, so a count of 0 or a missing date leaves no stray
 * separator. A mode without a known name appears under its own key.
 */
function beschreibung({ box, datum, gestaltet, modi = [], texte }: Event): string {
  return [
    datum,
    box || 'alle Boxen',
    modi.map((modus) => eintrag(MODUS_NAMEN, modus) ?? modus).join(' · '),
    gestaltet ? `${gestaltet} gestaltete Bildschirme` : '',
    texte ? `${texte} eigene Texte` : '',
  ]
    .filter(Boolean)
    .join('  ·  ');
}

const schalten = ({ id, aktiv }: Event) =>
  taste(aktiv ? 'Beenden' : 'Starten', async () => {
    const was = aktiv ? 'stop' : 'start';
    await alsBetreiber(`/api/events/${encodeURIComponent(id)}/${was}`, 'POST').catch((fehler) => {
      // Wrapped in a plain `Error`, so `versuchen` shows this reason even where the cause was a
      // `TypeError`, which it would otherwise report as a silent box.
      throw new Error(`Ging nicht: ${grundVon(fehler)}`);
    });
    // The button stays busy until both answers are in. Nothing is returned, so no success message
    // appears; the redrawn row tells it.
    await projektliste.laden();
    await bereitschaft.laden();
  });

function projekt(eins: Event, hier?: string | null) {
  const { aktiv, name } = eins;
  // Running here outranks being active in the cloud. The match is by name, and without `hier` no
  // project counts as running here.
  const stand = name === hier ? 'läuft hier' : aktiv && 'in der Cloud aktiv';
  return zeile(
    name,
    beschreibung(eins),
    html`${stand ? zustand('gut', stand) : nothing}${schalten(eins)}`,
  );
}

/** The event projects of the operator's account, which start and stop from here. */
export function projekte() {
  const { da } = projektliste;
  // A source keeps its last answer when a later question fails, so `stumm` is checked too: then
  // the whole section vanishes rather than show an old state.
  if (!da || projektliste.stumm) return nothing;
  const { events = [], grund, hier, ok } = da;
  if (!ok) {
    return html`<div class="hinweis"><span>Projekte nicht abrufbar: ${grund || 'unbekannt'}</span>
      <button type="button" class="knopf knopf--umriss" data-zu="geraet" data-karte=${MELDUNG.titel}>Zentrale einrichten</button></div>`;
  }
  return html`<section class="karte"><h2>Projekte <small>(${events.length})</small></h2>
    ${
      events.length > 0
        ? html`<div>${events.map((eins) => projekt(eins, hier))}</div>`
        : html`<p>Noch keine Projekte angelegt. Im Kundenkonto unter „Events“ entsteht das erste.</p>`
    }</section>`;
}
