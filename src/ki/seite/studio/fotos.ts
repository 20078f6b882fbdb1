/** The film strip under the stage, and the photo that was chosen from it. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { fehlschlag } from '../../../cockpit/seite/flaechen.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { zeichen } from '../../../cockpit/seite/symbole.ts';
import type { Foto } from '../../../fotos/gemeinsam/foto.ts';
import { element } from '../../../seite/bau.ts';
import { bildLaden } from '../../../seite/bild.ts';
import { kleinesBild } from '../../../seite/fotoadresse.ts';
import type { Studiofoto } from './studio.ts';

/**
 * Applies when the strip is filled. Pictures that dazulegen adds later come on top, so 16 can
 * become 17.
 */
const VON_DER_BOX = 16;

/**
 * The address does more than load the picture: it is the tile's key in the list and marks the
 * chosen photo. It has to be unique within a list.
 */
interface Kachel {
  adresse: string;
  /** What the tile shows. */
  klein: string;
  name: string;
  /** What the photo is called once it lies on the stage. */
  titel?: string;
  schild?: string;
}

interface Umfeld {
  /** The box's pictures, newest first. */
  lesen(): Promise<readonly Foto[]>;
  gewaehlt(): void;
  tafelnAuffrischen(): void;
}

const kachelVon = (foto: Foto): Kachel => ({
  adresse: foto.url,
  klein: kleinesBild(foto),
  name: 'Foto von der Box',
});

/**
 * Two lists feed the strip, the guest's own tiles and the box's. Every way to a new photo on the
 * stage goes through fotoWaehlen, which alone sets foto.
 */
export function fotos({ gewaehlt, lesen, tafelnAuffrischen }: Umfeld) {
  let eigene: readonly Kachel[] = [];
  let vonBox: readonly Kachel[] = [];
  let foto: Studiofoto | undefined;
  let wahl = 0;
  let geladen = false;
  /** Why the box's photos are missing. */
  let hindernis: unknown;

  async function fotoWaehlen(adresse: string, name: string): Promise<void> {
    // Loading takes a varying time. The number keeps a slow earlier picture from replacing one
    // that was chosen after it.
    const nummer = ++wahl;
    // The catch covers loading and decoding alike, and both end as undefined.
    const bild = await bildLaden(adresse)
      // A camera's picture takes the browser a while, during which the page need not stand still.
      .then((geladen) => geladen.decode().then(() => geladen))
      .catch(() => undefined);
    // Asked before the failure is reported, so a picture nobody waits for any more fails silently.
    if (nummer !== wahl) return;
    if (!bild) return meldung('Das Bild ließ sich nicht laden', 'fehler');
    // Has to be set before gewaehlt is called, so that the getter below already gives the new
    // photo.
    foto = { bild, name, adresse };
    gewaehlt();
  }

  async function dateiNehmen(datei: File | undefined): Promise<void> {
    if (!datei) return;
    if (!datei.type.startsWith('image/')) return meldung('Das ist kein Bild', 'fehler');
    // The tile shows this address and loads it again when pressed, so it is not released after the
    // first loading.
    const adresse = URL.createObjectURL(datei);
    const name = `Dein Bild „${datei.name}“`;
    const titel = 'Dein Bild, nur auf diesem Gerät';
    eigene = [{ adresse, klein: adresse, name, titel, schild: 'Eigenes' }, ...eigene];
    tafelnAuffrischen();
    await fotoWaehlen(adresse, titel);
  }

  // The file field belongs to the strip, so the strip has to be in the page for the button in leer
  // to work as well.
  const dateiwahl = () => element('datei').click();

  // A tile without a titel of its own passes its name on to the stage.
  const kachel = ({ adresse, klein, name, titel = name, schild }: Kachel) =>
    html`<button type="button" class="st-foto" aria-label=${name} title=${name}
      data-schild=${schild ?? nothing} aria-current=${foto?.adresse === adresse ? 'true' : nothing}
      @click=${() => fotoWaehlen(adresse, titel)}>
      <img src=${klein} alt="" loading="lazy">${schild ? html`<b>${schild}</b>` : nothing}
    </button>`;
  // Keyed by address, so tiles keep their elements when a new one is put in front.
  const kacheln = (liste: readonly Kachel[]) => repeat(liste, ({ adresse }) => adresse, kachel);

  /** Fills the strip; the newest picture goes on the stage. */
  async function laden(): Promise<void> {
    try {
      // Assigned only when reading succeeds; after a failure the earlier tiles stay.
      vonBox = (await lesen()).slice(0, VON_DER_BOX).map(kachelVon);
      hindernis = undefined;
    } catch (fehler) {
      hindernis = fehler;
    }
    // Also set after a failure, so that leer can show the reason and offer another try.
    geladen = true;
    const [neuestes] = vonBox;
    if (!neuestes) return tafelnAuffrischen();
    // Changes the tile within vonBox, so it has to come before the refresh. The new name is also
    // what the stage gets.
    Object.assign(neuestes, { name: 'Neuestes Foto der Box', schild: 'Neu' });
    tafelnAuffrischen();
    await fotoWaehlen(neuestes.adresse, neuestes.name);
  }

  return {
    // A getter, because foto is replaced with each choice; a plain property would stay at its
    // first value, undefined.
    get foto() {
      return foto;
    },
    dateiNehmen,
    laden,
    dazulegen(adresse: string): void {
      const neu = { adresse, klein: adresse, name: 'Aus dem Studio', schild: 'Studio' };
      // Puts the saved picture in front without choosing it, so the stage keeps its photo. While
      // the box's list is empty, it goes to the guest's own tiles.
      if (vonBox.length > 0) vonBox = [neu, ...vonBox];
      else eigene = [neu, ...eigene];
      tafelnAuffrischen();
    },
    streifen:
      (): TemplateResult => html`<div class="st-streifen" id="streifen" aria-label="Fotos" role="group">
      <button type="button" class="st-eigenes" title="Eigenes Foto wählen oder auf das Bild ziehen"
        @click=${dateiwahl}>${zeichen('plus')}Eigenes Foto</button>
      <input type="file" id="datei" accept="image/*" hidden @change=${(e: Event) => {
        const feld = e.target as HTMLInputElement;
        dateiNehmen(feld.files?.[0]);
        // The same file can be chosen again.
        feld.value = '';
      }}>
      ${kacheln(eigene)}
      ${vonBox.length > 0 ? html`<span class="st-woher">Von der Box</span>${kacheln(vonBox)}` : nothing}
    </div>`,
    // Stays empty until the first reading has ended, so the invitation does not appear while
    // photos may still come.
    leer: () =>
      foto || !geladen
        ? nothing
        : html`<div class="st-leer">
            ${hindernis ? fehlschlag(hindernis, laden) : nothing}
            <b>Foto hierher ziehen</b>
            <p>Oder ein Foto der Box wählen. Eigene Bilder bleiben auf diesem Gerät.</p>
            <button type="button" class="knopf knopf--haupt" @click=${dateiwahl}>Foto wählen</button>
          </div>`,
  };
}
