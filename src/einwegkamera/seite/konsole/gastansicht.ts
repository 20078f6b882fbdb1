/*
 * Shows the guest's page in an iframe and can replace that iframe. The camera's code and a counter
 * form the key: ordinary redraws keep the running page, while another camera or a raised counter
 * makes lit-html build a new one.
 */
import { html } from 'lit-html';
import { keyed } from 'lit-html/directives/keyed.js';
import type { Lage } from './lage.ts';

let fassung = 0;

/** Loads the guest's page anew, unless somebody is trying it. */
export function gastansichtErneuern(): void {
  // Focus inside a frame makes the iframe the active element here. A raised counter takes effect
  // at the next drawing.
  if (!(document.activeElement instanceof HTMLIFrameElement)) fassung++;
}

export const gastansicht = ({ kamera: { code } }: Lage) => html`<div class="ewk-neben">
  <div class="ewk-telefon">${keyed(
    `${code} ${fassung}`,
    html`<iframe title="Die Kamera auf dem Handy eines Gastes" src="/einwegkamera.html?code=${code}"
      allow="camera; microphone"></iframe>`,
  )}</div>
  <div class="stapel">
    <p>So sieht es der Gast nach dem Scan.</p>
    <p>Tippst du hier auf „Kamera nehmen“, zählt das wie ein Gast. Zum Ausprobieren ohne Folgen leg dir eine eigene Test-Kamera an.</p>
    <p class="leise">Damit das Handy die Kamera im Browser nutzen darf, braucht die Seite HTTPS. Über die Internet-Adresse der Box ist das so; im WLAN schaltest du es im Cockpit unter Fernbedienung ein. Ohne HTTPS öffnet der Auslöser die Kamera-App des Handys, der Look kommt trotzdem ins Bild.</p>
  </div>
</div>`;
