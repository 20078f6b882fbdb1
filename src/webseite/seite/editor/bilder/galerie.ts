/** The photos of the website's gallery. */
import { html, nothing } from 'lit-html';
import { zeichen } from '../../../../cockpit/seite/symbole.ts';
import { BILDARTEN } from '../../../../seite/bilddatei.ts';
import { grundVon } from '../../../../seite/netz.ts';
import { mitZahl } from '../../../gemeinsam/helfer/worte.ts';
import { imKonto } from '../../konto.ts';
import { type Anbauer, bildUrl } from '../editor.ts';
import { bildBearbeiten } from './bearbeiten.ts';
import { dateien } from './bildfeld.ts';
import { bildMessen } from './masse.ts';
import { ausDatei, type Bildquelle, vonDerBox } from './quellen.ts';
import { KeinBild } from './verkleinern.ts';

/**
 * Keeps the gallery's list of file names: adds photos, removes and crops them, and makes one the
 * title picture. Photos from the file field, a drop or the box all become Bildquellen and pass
 * through bringen into one queue, where stapel uploads them one at a time and adds each to the
 * list as soon as it is stored. A photo is known by its file name alone, and the title picture is
 * such a name too. That is why a crop, which gives a new name, has to change both places.
 */
const HOECHSTENS = 24;
/** Photos with a longer side below this look blurred on a large screen. */
const KLEIN_PX = 1000;

export const galerie: Anbauer = (editor) => {
  const { lage } = editor;
  // A function and not a value: lage.webseite can be replaced during an upload, and a kept
  // reference would then write into the old one.
  const bilder = () => lage.webseite.bilder;
  // End of the queue; each batch is hung on behind the one before.
  let reihe: Promise<unknown> = Promise.resolve();

  /** They go up one after the other, also when more are chosen meanwhile. */
  const bringen = (quellen: readonly Bildquelle[]) => {
    // A failed upload is caught within stapel, so it doesn't keep the next batch from starting.
    if (quellen.length > 0) reihe = reihe.then(() => stapel(quellen));
  };

  async function stapel(alle: readonly Bildquelle[]): Promise<void> {
    // The room is counted when the batch has its turn, not when it was chosen: with 20 photos
    // there and 7 chosen, 4 go up and 3 are left over.
    const quellen = alle.slice(0, HOECHSTENS - bilder().galerie.length);
    const uebrig = alle.length - quellen.length;
    const voll = `Die Galerie ist mit ${HOECHSTENS} Fotos voll. ${uebrig} nicht hochgeladen.`;
    if (quellen.length === 0) return editor.melden(voll);
    const neu: string[] = [];
    // Read anew for each message, because neu grows with every upload.
    const stand = () => `${neu.length} von ${quellen.length}`;
    const melden = () => editor.melden(`Fotos werden hochgeladen … ${stand()}`);
    melden();
    try {
      for (const quelle of quellen) {
        neu.push(await quelle('galerie'));
        // All of them: an undo meanwhile took those away that are no step of their own yet.
        const da = bilder().galerie;
        da.push(...neu.filter((datei) => !da.includes(datei)));
        melden();
      }
      // Reported once for the whole batch, not for each photo.
      editor.geaendert();
      editor.zeige('galerie');
      // Comes last, so that it follows the messages about progress.
      if (uebrig > 0) editor.melden(voll);
    } catch (fehler) {
      // The photos stored before the failure stay in the gallery, so this is a change as well.
      editor.geaendert();
      // A file that is no usable picture would fail again and is skipped; after any other failure
      // it is tried once more. If the third of 5 fails, 2 are left in the first case and 3 in the
      // second. Taken from alle, the rest also holds those beyond the limit, which the next run
      // counts anew.
      const rest = alle.slice(neu.length + (fehler instanceof KeinBild ? 1 : 0));
      editor.melden(
        `${grundVon(fehler)} (${stand()} hochgeladen)`,
        'schlecht',
        rest.length > 0 ? { text: 'Weiter mit den übrigen', tun: () => bringen(rest) } : undefined,
      );
    }
  }

  const { abgelegt, gewaehlt, schwebt } = dateien((alle) =>
    bringen(alle.map((datei) => ausDatei(lage, datei))),
  );

  function entfernen(datei: string): void {
    // Leaves the title picture alone, even if it is the same file.
    bilder().galerie = bilder().galerie.filter((andere) => andere !== datei);
    editor.geaendert();
  }
  function alsTitel(datei: string): void {
    bilder().titel = datei;
    editor.geaendert();
    editor.zeige('aufmacher');
  }
  // Needs no geaendert of its own, since bildBearbeiten calls it after this function has run.
  const bearbeiten = (datei: string) =>
    bildBearbeiten(editor, datei, 'galerie', (neu) => {
      const da = bilder();
      // Exchanged in place, so the cropped photo keeps its position.
      da.galerie = da.galerie.map((andere) => (andere === datei ? neu : andere));
      // Otherwise the title would go on showing the uncropped file, and the star in the gallery
      // would go out.
      if (da.titel === datei) da.titel = neu;
    });

  function kachel(datei: string, stelle: number) {
    const name = `Foto ${stelle + 1}`;
    const istTitel = datei === bilder().titel;
    // May be empty, and then there is no note about the size. With it the longer side decides: 900
    // × 600 is marked as small, 1200 × 800 is not.
    const masse = bildMessen(editor, datei);
    return html`<li data-titel=${istTitel || nothing}>
      <button type="button" class="we-foto" aria-label="${name} bearbeiten" title="Zuschneiden und beschreiben"
        @click=${() => bearbeiten(datei)}><img src=${bildUrl(lage, datei)} alt="" loading="lazy"></button>
      <button type="button" class="we-stern" aria-label="${name} als Titelbild" aria-pressed=${istTitel}
        title=${istTitel ? 'Ist das Titelbild' : 'Als Titelbild nehmen'}
        @click=${() => alsTitel(datei)}>${zeichen('stern')}</button>
      <button type="button" class="we-weg" aria-label="${name} entfernen" title="Entfernen"
        @click=${() => entfernen(datei)}>×</button>
      ${
        masse && Math.max(masse.b, masse.h) < KLEIN_PX
          ? html`<span title="${masse.b} × ${masse.h} Pixel">klein</span>`
          : nothing
      }
    </li>`;
  }

  return {
    karte: {
      id: 'kGalerie',
      titel: 'Galerie',
      teil: 'galerie',
      kurz: () => mitZahl(bilder().galerie.length, 'Foto', 'Fotos'),
      inhalt: () => html`
        <p class="leise">Deine besten Fotos, bis 24 Stück. Nimm nur Bilder, deren Gäste damit einverstanden sind. Der Stern macht ein Foto zum Titelbild.</p>
        <div class="we-galerie" @dragover=${schwebt} @dragleave=${schwebt} @drop=${abgelegt}>
          <ul>${bilder().galerie.map(kachel)}</ul>
          <span class="bildfeld">
            <label class="knopf knopf--umriss">Fotos hinzufügen
              <input type="file" multiple accept=${BILDARTEN} aria-label="Fotos hinzufügen" @change=${gewaehlt}></label>
            ${
              imKonto
                ? nothing
                : html`<button type="button" class="knopf knopf--still" @click=${async () => {
                    const frei = HOECHSTENS - bilder().galerie.length;
                    bringen(await vonDerBox(lage, frei));
                  }}>Von der Box</button>`
            }
          </span>
          <small class="leise">Oder zieh Fotos hierher.</small>
        </div>`,
    },
  };
};
