/** A new website begins with the choice of a template, and can take another one later. */
import { html } from 'lit-html';
import { VLStartvorlagen } from '../startvorlagen/startvorlagen.ts';
import type { Anbauer } from './editor.ts';

export const vorlagen: Anbauer = (editor) => {
  const { lage } = editor;
  // Reads `lage` at each opening, because a choice, an undo or a publication puts a new `webseite`
  // there.
  function waehlen(modus: 'start' | 'wechseln') {
    const { betrieb, bildAdressen, pakete, webseite } = lage;
    VLStartvorlagen.oeffnen({
      w: webseite,
      betrieb,
      pakete,
      bildAdressen,
      modus,
      // The new website must be in `lage` before geaendert(), which records it for undo and sends
      // it to the preview.
      beiWahl(neu) {
        lage.webseite = neu;
        editor.geaendert();
        editor.zeige('aufmacher');
      },
    });
  }
  return {
    zugaben: {
      kAufbau: () =>
        html`<button type="button" class="knopf knopf--umriss" @click=${() => waehlen('wechseln')}>Vorlage wechseln</button>`,
    },
    geladen() {
      // Offered unasked only while nothing is published and the loaded state is still empty.
      if (!editor.gibtLive && VLStartvorlagen.istLeer(lage.webseite)) waehlen('start');
    },
  };
};
