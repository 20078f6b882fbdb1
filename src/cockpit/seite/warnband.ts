/*
 * Keeps a band of warnings at the top of the page, read from the box at once and then at a fixed
 * interval. The button deletes them on the box, and the next reading decides whether the band
 * goes. The time of the newest warning links the two steps.
 */
import { html, render } from 'lit-html';
import { bau } from '../../seite/bau.ts';
import { grundVon, holen } from '../../seite/netz.ts';
import type { Warnungsantwort } from '../../support/gemeinsam/stoerung.ts';
import { meldung } from './meldung.ts';
import { alsBetreiber } from './schluessel.ts';

const TAKT = 30_000;

const uhrzeit = (zeit: string) =>
  new Date(zeit).toLocaleTimeString('de-DE', { hour: '2-digit', minute: '2-digit' });

/** What a booth without anybody beside it needs soon, at the top of the page until it was seen. */
export function warnbandZeigen(): void {
  const liste = bau('ul');
  const gesehen = bau('button', { type: 'button', class: 'knopf knopf--umriss' }, 'Gesehen');
  const band = bau('div', { class: 'warnband', role: 'alert' }, liste, gesehen);
  /** When the newest one that stands here came in. */
  let neueste = '';

  async function lesen() {
    const antwort = await holen<Warnungsantwort>('/api/betreuer-warnung');
    // Without an answer the band stays as it was.
    if (!antwort) return;
    const warnungen = antwort.warnungen;
    // Relies on the newest warning coming first.
    neueste = warnungen[0]?.zeit ?? '';
    render(
      warnungen.map(({ text, zeit }) => html`<li>${text} <time>${uhrzeit(zeit)}</time></li>`),
      liste,
    );
    // A band already in place is not inserted again.
    if (warnungen.length === 0) band.remove();
    else if (!band.isConnected) (document.querySelector('main') ?? document.body).prepend(band);
  }

  gesehen.addEventListener('click', async () => {
    // Deletes only up to the newest warning shown, so a later one survives.
    await alsBetreiber(`/api/betreuer-warnung?bis=${neueste}`, 'DELETE').catch((fehler) =>
      meldung(`Nicht gelöscht: ${grundVon(fehler)}`, 'fehler'),
    );
    lesen();
  });
  lesen();
  setInterval(lesen, TAKT);
}
