/** The field for the address under which a customer finds the pictures. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { type Feld, feld } from '../../../cockpit/seite/felder.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { grundOder } from '../../../seite/netz.ts';
import type { Buchung, Buchungsaenderung } from '../../gemeinsam/buchung.ts';
import type { Konsole } from './konsole.ts';
import { alsSatz } from './worte.ts';

const FELD: Feld<'text'> = {
  art: 'text',
  titel: 'Link zur Galerie',
  beispiel: 'https://…',
  laenge: 300,
  hilfe: 'Steht für den Kunden auf seiner Seite und in der Mail zu den Bildern.',
};
const SPEICHERN = 'Link speichern';

/** People copy addresses without their beginning, and the web platform shows none that isn't encrypted. */
const adresseAus = (text: string) => text.trim().replace(/^(?!https?:\/\/)(?=.)/i, 'https://');
const istAdresse = (adresse: string) => /^https?:\/\/[^\s/]+\.[^\s/]{2,}\S*$/i.test(adresse);

export interface Galerielinks {
  /** The field of an order that is promised or done. */
  zeigen(buchung: Buchung): TemplateResult | typeof nothing;
  ungespeichert(): boolean;
}

/**
 * Drafts live in this closure, apart from `lage.buchungen`, so drawing anew or replacing the
 * bookings does not lose them.
 */
export function galerielinks({ lage, vorgaenge, zeichnen }: Konsole): Galerielinks {
  /** What somebody has typed and not stored, by the id of the order. */
  const getippt = new Map<string, string>();

  // `text` is what stood in the field when the button was drawn. It is completed and checked
  // before anything is sent.
  async function speichern(id: string, text: string) {
    const wer = `galerie ${id}`;
    const galleryLink = adresseAus(text);
    // An emptied field skips the check, so '' is sent as the new link.
    if (galleryLink && !istAdresse(galleryLink)) {
      vorgaenge.setzen(wer, {
        art: 'fehler',
        text: 'Das ist noch kein Link. Er beginnt mit https://',
      });
      return;
    }
    const senden = async () => {
      const pfad = `/api/bookings/${encodeURIComponent(id)}/gallery`;
      const { booking } = await alsBetreiber<Buchungsaenderung, Pick<Buchung, 'galleryLink'>>(
        pfad,
        'POST',
        { galleryLink },
      );
      // Merges the answer into the list as it is now, not as it was when the request left, and
      // touches this one order alone.
      lage.buchungen = lage.buchungen.map((b) => (b.id === id ? { ...b, ...booking } : b));
      // Whoever typed on while the request ran keeps the newer draft, and the field still counts
      // as unsaved.
      if (getippt.get(id) === text) getippt.delete(id);
    };
    const fehler = (grund: unknown) => alsSatz(grundOder(grund, 'Nicht gespeichert'));
    await vorgaenge.tun(wer, SPEICHERN, senden, { gut: 'Gespeichert ✓', fehler });
  }

  return {
    zeigen({ galleryLink, id, status }) {
      if (status !== 'bestätigt' && status !== 'abgeschlossen') return nothing;
      const wer = `galerie ${id}`;
      // With `??`, a field that was emptied stays an empty draft; `||` would bring the stored link
      // back while somebody deletes it.
      const text = getippt.get(id) ?? galleryLink;
      const neu = text !== galleryLink;
      const tippen = (wert: unknown) => {
        getippt.set(id, String(wert));
        vorgaenge.fehlerWeg(wer);
        zeichnen();
      };
      return html`<div class="galerielink">
        ${feld(FELD, text, tippen)}
        ${neu ? vorgaenge.knopf(wer, { text: SPEICHERN, tun: () => speichern(id, text) }) : nothing}
        ${vorgaenge.status(wer, neu)}
      </div>`;
    },
    // Compares instead of counting drafts: text that was typed and changed back to the stored link
    // holds nobody up.
    ungespeichert: () =>
      lage.buchungen.some(
        ({ galleryLink, id }) => (getippt.get(id) ?? galleryLink) !== galleryLink,
      ),
  };
}
