/** The control for one picture of the website, wherever that stands. */
import { html, nothing } from 'lit-html';
import { BILDARTEN } from '../../../../seite/bilddatei.ts';
import { grundVon } from '../../../../seite/netz.ts';
import { imKonto } from '../../konto.ts';
import { bildUrl, type Editor } from '../editor.ts';
import { bildBearbeiten } from './bearbeiten.ts';
import { ausDatei, type Bildquelle, bildHolen, vonDerBox } from './quellen.ts';
import type { Bildart } from './verkleinern.ts';

/**
 * Draws the control for one picture and brings a chosen, dropped or box picture into the website.
 * These ways meet in nehmen, which first gets a Bildquelle, then calls it with the kind of picture
 * to have it stored, and hands the resulting file name to setzen. Editing takes the same way if
 * the place has its own vorbereiten; otherwise bildBearbeiten does the work and reports the change
 * itself. The handlers from dateien know nothing of the place, so they serve for lists of pictures
 * too.
 */
export interface Bildplatz {
  titel: string;
  hilfe?: string;
  art: Bildart;
  /**
   * Name of the stored file, from which bildUrl makes the address; empty if there is no picture.
   */
  datei: string;
  /** Writes another picture into the website as it is by then; empty for none. */
  setzen(datei: string): void;
  /** What becomes of a chosen file before it goes up; null when the operator thought better of it. */
  vorbereiten?(datei: File): Promise<Bildquelle | null>;
}

/** Files that were dropped on an element or chosen in its field. */
export const dateien = (nehmen: (dateien: File[]) => unknown) => ({
  gewaehlt(e: Event): void {
    const feld = e.target as HTMLInputElement;
    // Copied into an array first, because emptying the field also empties its list of files.
    const alle = [...(feld.files ?? [])];
    // Chosen once more, the same file counts again.
    feld.value = '';
    if (alle.length > 0) nehmen(alle);
  },
  schwebt(e: DragEvent): void {
    // Dragged text or links are left to the browser.
    if (!e.dataTransfer?.types.includes('Files')) return;
    // Without this on dragover, the browser wouldn't allow the drop.
    e.preventDefault();
    // Serves dragover and dragleave alike: the mark is set by the first and taken away by the
    // second.
    (e.currentTarget as HTMLElement).toggleAttribute('data-schwebt', e.type === 'dragover');
  },
  abgelegt(e: DragEvent): void {
    e.preventDefault();
    // A drop is not followed by a dragleave, so the mark has to go here.
    (e.currentTarget as HTMLElement).removeAttribute('data-schwebt');
    const alle = [...(e.dataTransfer?.files ?? [])];
    if (alle.length > 0) nehmen(alle);
  },
});

export function bildfeld(editor: Editor, platz: Bildplatz) {
  const { art, datei, hilfe, setzen, titel, vorbereiten } = platz;

  async function nehmen(holen: () => Promise<Bildquelle | null | undefined>): Promise<void> {
    try {
      const quelle = await holen();
      // Nothing chosen or thought better of: it ends without a message, and the picture stays.
      if (!quelle) return;
      editor.melden('Bild wird hochgeladen …');
      // The upload is awaited before setzen is called, so the old picture stays in place until the
      // new one is stored, and also when the upload fails.
      setzen(await quelle(art));
      editor.geaendert();
      editor.melden('Bild ist drin. Noch nicht gespeichert.', 'gut');
    } catch (fehler) {
      editor.melden(grundVon(fehler), 'schlecht');
    }
  }
  // Of several files only the first is taken. There is at least one, since dateien doesn't call
  // for an empty list.
  const { abgelegt, gewaehlt, schwebt } = dateien(([erste]) =>
    nehmen(async () => (vorbereiten ? vorbereiten(erste!) : ausDatei(editor.lage, erste!))),
  );
  // If nothing was picked on the box, the first element is undefined and nehmen stops.
  const waehlen = () => nehmen(async () => (await vonDerBox(editor.lage))[0]);
  const bearbeiten = () =>
    vorbereiten
      ? nehmen(async () => {
          // The stored picture is fetched and wrapped as a file, so that it can pass through the
          // same preparation as a freshly chosen one.
          const inhalt = await bildHolen(bildUrl(editor.lage, datei));
          return vorbereiten(new File([inhalt], datei, { type: inhalt.type }));
        })
      : bildBearbeiten(editor, datei, art, setzen);
  function entfernen(): void {
    // Empties the website's reference; the stored file is not touched here.
    setzen('');
    editor.geaendert();
  }
  const knopf = (text: string, tun: () => unknown) =>
    html`<button type="button" class="knopf knopf--still" aria-label="${titel}: ${text}" @click=${tun}>${text}</button>`;

  return html`<div class="feld we-bildfeld" role="group" aria-label=${titel}
    @dragover=${schwebt} @dragleave=${schwebt} @drop=${abgelegt}>
    <b>${titel}</b>
    <span class="bildfeld">
      ${datei ? html`<img src=${bildUrl(editor.lage, datei)} alt="" loading="lazy" data-art=${art}>` : html`<i></i>`}
      <span class="knoepfe">
        <label class="knopf knopf--umriss">${datei ? 'Ersetzen' : 'Hochladen'}
          <input type="file" accept=${BILDARTEN} aria-label="${titel} wählen" @change=${gewaehlt}></label>
        ${imKonto || vorbereiten ? nothing : knopf('Von der Box', waehlen)}
        ${datei ? [knopf('Bearbeiten', bearbeiten), knopf('Entfernen', entfernen)] : nothing}
      </span>
    </span>
    ${hilfe ? html`<small>${hilfe}</small>` : nothing}
  </div>`;
}
