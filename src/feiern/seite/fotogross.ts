/*
 * Lays a dialog over the page with one picture or video from a list. One index holds the place:
 * `blaettern` and the two arrow buttons move it through the same step function, which then renders
 * the dialog anew.
 */
import { html, render } from 'lit-html';
import { keyed } from 'lit-html/directives/keyed.js';
import { auflegen } from '../../cockpit/seite/dialog.ts';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import { bau } from '../../seite/bau.ts';
import { blaettern } from '../../seite/blaettern.ts';
import { grossesBild } from '../../seite/fotoadresse.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import stil from './fotogross.css' with { type: 'text' };

/** Shows one of these pictures over the whole page; the others are a swipe or a key away. */
export function grossZeigen(fotos: readonly Foto[], foto: Foto): void {
  stilEinmal('fotogross-stil', stil);
  const dialog = bau('dialog', { class: 'fotogross', 'aria-label': 'Bild' });
  const zu = auflegen(dialog);
  // Found by identity, so `foto` must be the very object held in `fotos`; an equal copy would give
  // -1 and nothing to draw.
  let stelle = fotos.indexOf(foto);
  // With three pictures, a step back from 0 gives (0 - 1 + 3) % 3 = 2; without the added length
  // the remainder would be -1.
  const weiter = (schritt: 1 | -1) => {
    // Beyond either end, the pictures begin anew.
    stelle = (stelle + schritt + fotos.length) % fotos.length;
    zeichnen();
  };
  const knopf = (name: string, text: string, tun: () => void) =>
    html`<button type="button" class="knopf knopf--symbol" aria-label=${name} @click=${tun}>${text}</button>`;

  function zeichnen() {
    const eines = fotos[stelle]!;
    const bild =
      eines.type === 'video'
        ? html`<video src=${eines.url} controls autoplay loop muted playsinline></video>`
        : html`<img src=${grossesBild(eines)} alt="Foto ${stelle + 1}" draggable="false">`;
    // Keyed by name, so stepping from one video to the next builds a new element instead of giving
    // the old one another src.
    render(
      html`${keyed(eines.name, bild)}
        ${fotos.length > 1 ? [knopf('Voriges', '‹', () => weiter(-1)), knopf('Nächstes', '›', () => weiter(1))] : ''}
        ${knopf('Schließen', '×', zu)}`,
      dialog,
    );
  }
  blaettern(dialog, weiter);
  zeichnen();
}
