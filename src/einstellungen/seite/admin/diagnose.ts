/*
 * Shows the latest self-check and, on request, a longer diagnosis as plain text. The check button
 * sends a request to run the check, then reloads selbstpruefung, whose answer ergebnis turns into
 * a heading, rows and a line of repairs. The long report takes its own path: abrufen fetches it
 * through alsBetreiber and keeps it in ausfuehrlich. Both laeuft and ausfuehrlich are read when
 * eigenes is called, so a change to them needs a call of zeichnen.
 */
import { html, nothing } from 'lit-html';
import { zeile, zustand } from '../../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { holen, senden } from '../../../seite/netz.ts';
import type { Pruefantwort } from '../../../support/gemeinsam/pruefung.ts';
import type { Karte } from './karte.ts';
import { quelle, taste, zeichnen } from './konsole.ts';

export const selbstpruefung = quelle(() => holen<Pruefantwort>('/api/selbstpruefung'));

const REPARATUREN = 4;
const UHRZEIT = { hour: '2-digit', minute: '2-digit' } as const;
let laeuft = false;

async function pruefen() {
  laeuft = true;
  zeichnen();
  try {
    await senden('/api/selbstpruefung?jetzt=1', 'GET');
  } finally {
    // Runs after a failed request too. The flag has to fall before the reload, or ergebnis would
    // keep showing the waiting line over the new result.
    laeuft = false;
    await selbstpruefung.laden();
  }
}

function ueberschrift(punkte: Pruefantwort['punkte']) {
  const schlecht = punkte.filter(({ gut }) => !gut).length;
  if (punkte.length === 0) return zustand('aus', 'Noch keine Prüfung gelaufen');
  return schlecht > 0
    ? zustand('warn', `${schlecht} Punkt(e) brauchen Aufmerksamkeit`)
    : zustand('gut', 'Alles in Ordnung');
}

/**
 * The order of the tests matters: a running check hides older results, and a silent source is
 * reported before a merely missing answer.
 */
function ergebnis() {
  if (laeuft) return html`<p role="status">Wird geprüft …</p>`;
  const { da, stumm } = selbstpruefung;
  if (stumm) return html`<p role="status">Selbstprüfung nicht erreichbar</p>`;
  if (!da) return html`<p role="status">Selbstprüfung wird geladen …</p>`;
  // A negative start counts from the end: of six repairs the third to sixth remain, and a list of
  // up to four stays whole.
  const reparaturen = da.reparaturen
    .slice(-REPARATUREN)
    .map(
      ({ was, wie, zeit }) =>
        `${new Date(zeit).toLocaleTimeString('de-DE', UHRZEIT)} ${was} (${wie})`,
    );
  return html`<p role="status">${ueberschrift(da.punkte)}</p>
    <div>${da.punkte.map(({ name, gut, text, tat }) =>
      zeile(
        name,
        [text, tat].filter(Boolean).join(' — '),
        gut ? zustand('gut', 'gut') : zustand('warn', 'prüfen'),
      ),
    )}</div>
    ${reparaturen.length > 0 ? html`<p class="leise">Selbst behoben: ${reparaturen.join(' · ')}</p>` : nothing}`;
}

const SPALTE = 22;
let ausfuehrlich = '';

async function abrufen() {
  const werte = await alsBetreiber<Record<string, unknown>>('/api/diagnostics');
  ausfuehrlich = Object.entries(werte)
    .map(([name, wert]) => {
      // String() would turn an object into "[object Object]", so objects and arrays go through
      // JSON.
      const text = typeof wert === 'object' ? JSON.stringify(wert) : String(wert);
      // A name of 8 characters gets 14 blanks of padding; one longer than 22 is not cut and pushes
      // its value to the right.
      return `${name.padEnd(SPALTE)} ${text}`;
    })
    .join('\n');
  zeichnen();
}

export const DIAGNOSE: Karte = {
  titel: 'Diagnose',
  teile: [
    {
      eigenes: () => html`${ergebnis()}
        <div class="knoepfe">${taste('Jetzt prüfen', pruefen)}${taste('Ausführliche Diagnose abrufen', abrufen)}</div>
        ${ausfuehrlich ? html`<pre class="bericht" tabindex="0">${ausfuehrlich}</pre>` : nothing}`,
    },
  ],
};
