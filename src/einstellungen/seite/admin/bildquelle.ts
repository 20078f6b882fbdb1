/*
 * Draws the card for choosing between webcam and DSLR, with buttons below it that try out the
 * camera's side. Each button runs through `pruefschritt`, which shows one shared message: first
 * what is being done, then the result or the reason for a failure. The state in `einrichtung`
 * decides which next step is offered, and both starting and checking load it again so that the
 * offer keeps up.
 */
import { html, nothing } from 'lit-html';
import { einstellungsfeld as feld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { zustand } from '../../../cockpit/seite/flaechen.ts';
import type {
  Ausloeseantwort,
  Einrichtung,
  Kameraantwort,
  Startantwort,
} from '../../../kamera/gemeinsam/kamera.ts';
import { grundVon, holen, senden } from '../../../seite/netz.ts';
import type { Karte } from './karte.ts';
import { quelle, taste, zeichnen } from './konsole.ts';

/** How far the program that speaks to the DSLR is set up on this computer. */
export const einrichtung = quelle(() => holen<Einrichtung>('/api/kamera/einrichten'));

/**
 * Shared by all the buttons: a later step replaces the message of an earlier one, and of two
 * running at once the last to finish stands.
 */
let meldung: readonly [art: string, text: string] | undefined;

/** Shows what is being done, then how it went. */
const pruefschritt = (text: string, dabei: string, tun: () => Promise<readonly [string, string]>) =>
  taste(text, async () => {
    meldung = ['aus', dabei];
    zeichnen();
    // A failure is turned into a message here, so the drawing after it still takes place and the
    // progress text does not stay.
    meldung = await tun().catch((fehler) => ['fehler', grundVon(fehler)] as const);
    zeichnen();
  });

const starten = () =>
  pruefschritt('Jetzt starten', 'Starte digiCamControl …', async () => {
    const { antwortet, kameras } = await senden<Startantwort>('/api/kamera/starten');
    // Loaded before the result is returned, so the hint above no longer offers a start that has
    // just succeeded.
    await einrichtung.laden();
    // `filter` drops the empty text that joining no cameras gives, so no dash is left dangling
    // after 'läuft'.
    return antwortet
      ? ['gut', ['digiCamControl läuft', kameras.join(', ')].filter(Boolean).join(' - ')]
      : ['aus', 'digiCamControl startet noch.'];
  });

function kamerawort({ kameras, listeLesbar }: Extract<Kameraantwort, { erreichbar: true }>) {
  // Asked first, because an empty list that could not be read does not mean that no camera is
  // connected.
  if (!listeLesbar) return 'Kameraliste nicht lesbar';
  return kameras.join(', ') || 'keine Kamera angeschlossen';
}

const pruefen = () =>
  pruefschritt('Kamera prüfen', 'Prüfe …', async () => {
    // Both requests run side by side, but only the camera's status is used; the other one
    // refreshes the hint above.
    const [status] = await Promise.all([
      senden<Kameraantwort>('/api/kamera/status', 'GET'),
      einrichtung.laden(),
    ]);
    return status.erreichbar
      ? ['gut', `digiCamControl läuft · ${kamerawort(status)}`]
      : ['fehler', `digiCamControl antwortet nicht: ${status.fehler} · ${status.hinweis}`];
  });

const testaufnahme = () =>
  pruefschritt('Testaufnahme', 'Löse aus …', async () => {
    const { photo, nachgeholt } = await senden<Ausloeseantwort>('/api/kamera/ausloesen');
    return ['gut', `Aufnahme angekommen: ${photo.name}${nachgeholt ? ' (nachgeladen)' : ''}`];
  });

function naechsterSchritt() {
  const { da } = einrichtung;
  // Offers nothing while the state is unknown, nor once everything is ready.
  if (!da || da.stand === 'bereit') return nothing;
  return html`<div class="hinweis"><span>${da.naechstes}</span>
    ${da.stand === 'nichtGestartet' ? starten() : nothing}
    ${
      da.stand === 'fehlt'
        ? html`<a class="knopf knopf--umriss" href=${da.bezugsquelle} target="_blank" rel="noopener">digiCamControl herunterladen</a>`
        : nothing
    }
  </div>`;
}

export const BILDQUELLE: Karte = {
  titel: 'Bildquelle',
  teile: [
    {
      felder: [
        feld('kamera.quelle', 'Quelle', {
          optionen: [
            ['webcam', 'Webcam (Browser)'],
            ['dslr', 'Spiegelreflex über digiCamControl'],
          ],
        }),
        feld('kamera.url', 'Adresse von digiCamControl', { leer: 'http://localhost:5513' }),
      ],
      speichern: { text: 'Bildquelle speichern', gut: 'Bildquelle gespeichert', was: ['kamera'] },
    },
    {
      // A function, so that each drawing picks up the present message and setup state.
      eigenes: () => html`${naechsterSchritt()}
        <div class="knoepfe">${pruefen()}${testaufnahme()}</div>
        <p role="status">${meldung ? zustand(...meldung) : nothing}</p>`,
    },
  ],
};
