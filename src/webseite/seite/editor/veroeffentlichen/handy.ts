/** Codes above the preview, with which a phone opens the website. */
import { html, nothing } from 'lit-html';
import { zeichen } from '../../../../cockpit/seite/symbole.ts';
import { imKonto } from '../../konto.ts';
import type { Anbauer } from '../editor.ts';
import { qrQuelle, qrVorbereiten } from './qr.ts';
import { boxadresse, boxSuchen, ohneSchema, webadresse } from './stand.ts';

/**
 * The address also stands as a link beneath the picture, so the website can be opened without
 * scanning.
 */
const code = (wo: string, adresse: string) => html`<figure>
  <img src=${qrQuelle(adresse)} width="112" height="112" alt="QR-Code: ${ohneSchema(adresse)}">
  <figcaption><b>${wo}</b> <a href=${adresse} target="_blank" rel="noopener">${ohneSchema(adresse)}</a></figcaption>
</figure>`;

/**
 * Whether the strip is open is kept here and shared by the tool button and the stage, so every
 * change needs a redraw to reach both.
 */
export const handy: Anbauer = (editor) => {
  let offen = false;
  function umschalten(): void {
    offen = !offen;
    // The box is looked for only on opening, as its address is needed just for the code.
    if (offen) boxSuchen(editor);
    editor.zeichnen();
  }
  return {
    werkzeug: () =>
      html`<button type="button" class="knopf knopf--still knopf--symbol" id="amHandy" aria-pressed=${offen}
        title="Am Handy ansehen" aria-label="Am Handy ansehen" ?disabled=${!editor.geladen}
        @click=${umschalten}>${zeichen('handy')}</button>`,
    buehne() {
      if (!offen) return nothing;
      // Read at each drawing, so a website published meanwhile gets its code on the next redraw.
      const online = webadresse(editor.lage);
      return html`<div class="we-handy">
        ${imKonto ? nothing : code('Im WLAN', boxadresse(editor.lage))}
        ${online ? code('Im Internet', online) : nothing}
        <p class="leise">Mit der Handykamera scannen. Die gespeicherte Fassung erscheint; Änderungen erst nach dem Speichern.</p>
      </div>`;
    },
    // Drawing does not wait for the code generator; the redraw afterwards gives an already open
    // strip its pictures.
    geladen: () => void qrVorbereiten().then(() => editor.zeichnen()),
  };
};
