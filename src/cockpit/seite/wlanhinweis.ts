import { html, nothing } from 'lit-html';
import { nurImWlan } from '../../seite/netzadresse.ts';

/** Stands beside a link that is copied for customers: at home, one of the box's own Wi-Fi opens nothing. */
export const wlanhinweis = (adresse: string) =>
  nurImWlan(adresse)
    ? html`<p class="hinweis hinweis--warn"><span>Dieser Link öffnet sich nur im WLAN der Box. Für zu Hause gib dem Kunden das USB-Paket mit: <a href="/projekte.html">in der Feier</a> unter „Fotos ansehen“.</span></p>`
    : nothing;
