/*
 * Opens the screens of the box in windows of their own and lists those still open, with buttons to
 * raise or close them. The map offene is the shared state: schirmOeffnen fills it, schliessen
 * empties it, and schirme draws from it. In the kiosk, opening goes through daneben and leaves the
 * map untouched. Because a closed window does not report itself, geschlosseneVergessen has to be
 * called from outside to bring the list up to date.
 */
import { html, nothing } from 'lit-html';
import { daneben, imKiosk } from '../../../cockpit/seite/einfenster.ts';
import { zeile } from '../../../cockpit/seite/flaechen.ts';
import { toastWarnung } from '../../../seite/public/icons.ts';
import { zeichnen } from './konsole.ts';

const SCHIRME = [
  ['Booth', 'booth.html'],
  ['Mosaik', 'mosaic.html'],
  ['Teilen-Station', 'station.html'],
  ['Slideshow', 'slideshow.html'],
  ['Gästebuch', 'guestbook.html'],
  ['Auswertung', 'analytics.html'],
  ['Säule', 'pillar.html'],
  ['Fernbedienung', 'remote.html'],
] as const;

/** The windows that this page opened, by their address. They close with it. */
const offene = new Map<string, { fenster: Window; titel: string }>();

function schirmOeffnen(seite: string, titel: string) {
  // There, nothing can be moved to another screen.
  if (imKiosk()) return daneben(`/${seite}`);
  const schon = offene.get(seite);
  // A window closed by hand may still be in the map; it fails this test and is opened afresh, and
  // its entry is replaced below.
  if (schon && !schon.fenster.closed) return schon.fenster.focus();
  // The name keeps it one window, and the place where the operator put it.
  const fenster = window.open(`/${seite}`, `velmaris-${seite.replace(/\W+/g, '-')}`);
  // window.open gives null when a pop-up is blocked, and nothing may enter the map then, as later
  // calls use the window without a check.
  if (!fenster) {
    toastWarnung('Das Fenster wurde blockiert. Bitte Pop-ups für diese Adresse erlauben.');
    return;
  }
  offene.set(seite, { fenster, titel });
  zeichnen();
}

function schliessen(seite: string) {
  offene.get(seite)?.fenster.close();
  offene.delete(seite);
  zeichnen();
}

/** Nobody tells a page that a window of its own was closed. */
export function geschlosseneVergessen(): void {
  // schliessen deletes from the map during the loop, which a Map iterator allows. Calling close()
  // on a window already closed has no effect.
  for (const [seite, { fenster }] of offene) if (fenster.closed) schliessen(seite);
}

// The references are lost with the page, so after a reload these windows could no longer be listed
// or closed from here.
window.addEventListener('pagehide', () => {
  for (const { fenster } of offene.values()) fenster.close();
});

export const schirme = () => html`
  <h3>Bildschirme öffnen — jeder in einem eigenen Fenster</h3>
  <div class="knoepfe">
    ${SCHIRME.map(
      ([titel, seite]) =>
        html`<button type="button" class="knopf knopf--umriss" @click=${() => schirmOeffnen(seite, titel)}>${titel}</button>`,
    )}
    <a class="knopf knopf--still" href="/index.html">Startseite</a>
  </div>
  ${
    offene.size > 0
      ? html`<div><b>Offen:</b>${[...offene].map(([seite, { fenster, titel }]) =>
          zeile(
            titel,
            '',
            html`<button type="button" class="knopf knopf--umriss" @click=${() => fenster.focus()}>Nach vorn holen</button>
              <button type="button" class="knopf knopf--still" @click=${() => schliessen(seite)}>Schließen</button>`,
          ),
        )}</div>`
      : nothing
  }
  <p class="leise">Die Teilen-Station ist ein zweiter Bildschirm, an dem Gäste ihre Bilder holen. Adressen weiterer Boxen hängst du als <code>?boxen=</code> an.</p>`;
