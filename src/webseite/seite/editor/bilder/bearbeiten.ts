/** The dialog in which a picture of the website is cropped, and told to those who don't see it. */
import { html, nothing, render } from 'lit-html';
import { auflegen } from '../../../../cockpit/seite/dialog.ts';
import { feld } from '../../../../cockpit/seite/felder.ts';
import { eintrag } from '../../../../gemeinsam/nachschlagen.ts';
import type { Kasten } from '../../../../marke/logo/gemeinsam/bild.ts';
import { schnittrahmen } from '../../../../marke/logo/seite/schnittrahmen.ts';
import { bau } from '../../../../seite/bau.ts';
import { bildOeffnen } from '../../../../seite/bilddatei.ts';
import { grundVon } from '../../../../seite/netz.ts';
import { bildUrl, type Editor } from '../editor.ts';
import { hochladen } from './hochladen.ts';
import { bildHolen } from './quellen.ts';
import { ausgeschnitten, type Bildart } from './verkleinern.ts';

/** Room that the dialog keeps around the picture. */
const RAND_PX = 72;
/**
 * The widest the picture is shown, in pixels; narrower windows give it less.
 */
const BREIT_PX = 560;
/**
 * Share of the window's height for the picture: 420 pixels in a window of 1000.
 */
const HOCH = 0.42;

/**
 * The numbers are width divided by height; 0 stands for the picture's own shape.
 */
const FORMATE = [
  ['Ganzes Bild', 0],
  ['Quer 3:2', 3 / 2],
  ['Quadrat', 1],
  ['Hoch 2:3', 2 / 3],
] as const;

interface Masse {
  width: number;
  height: number;
}

/** The largest frame of this shape in the middle of the picture; 0 is the picture's own. */
function mittig({ height, width }: Masse, form: number): Kasten {
  // A picture of 3000 × 2000 as a square: the width is min(3000, 2000 × 1) = 2000, the height
  // min(2000, 3000 / 1) = 2000, and x is (3000 − 2000) / 2 = 500, y is 0.
  const b = Math.round(form ? Math.min(width, height * form) : width);
  const h = Math.round(form ? Math.min(height, width / form) : height);
  return { b, h, x: Math.round((width - b) / 2), y: Math.round((height - h) / 2) };
}

/** Writes what came of it into the website: `ersetzen` puts a new file in the place of the old one. */
export async function bildBearbeiten(
  editor: Editor,
  datei: string,
  art: Bildart,
  ersetzen: (neu: string) => void,
): Promise<void> {
  // The promise is fulfilled once the picture is loaded or has failed to load, not when the dialog
  // is closed; the result reaches the caller through ersetzen.
  const { lage } = editor;
  const dialog = bau('dialog', { class: 'we-dialog', 'aria-label': 'Bild bearbeiten' });
  const adresse = bildUrl(lage, datei);
  // The description as it was, to tell later whether it was changed.
  const vorher = eintrag(lage.webseite.bildtexte, datei) ?? '';
  let text = vorher;
  // Stays empty until the picture is loaded. Until then there is no frame to drag, but the
  // description can already be written and saved.
  let bild: { inhalt: Blob; grenzen: Masse } | undefined;
  // In pixels of the picture itself, not of the screen.
  let rahmen: Kasten = { x: 0, y: 0, b: 0, h: 0 };
  let fehler = '';
  let laeuft = false;
  // Handed over as a function, because laeuft changes while the dialog is open.
  const zu = auflegen(dialog, () => laeuft);

  async function uebernehmen(): Promise<void> {
    // Set and drawn before the upload starts: it disables both buttons, so a second click can't
    // upload the picture twice.
    laeuft = true;
    fehler = '';
    zeichnen();
    try {
      // Only a frame smaller than the picture makes a new file. With the full frame, or without a
      // loaded picture, the file keeps its name and just the description can change.
      const neu =
        bild && (rahmen.b < bild.grenzen.width || rahmen.h < bild.grenzen.height)
          ? await hochladen(lage, await ausgeschnitten(bild.inhalt, rahmen), art)
          : datei;
      if (neu !== datei) ersetzen(neu);
      if (neu !== datei || text !== vorher) {
        // The description is stored under the file's name, so a cropped picture needs it under the
        // new one. The website is read from lage again here, as it may be another object after the
        // upload.
        lage.webseite.bildtexte = { ...lage.webseite.bildtexte, [neu]: text.trim() };
        editor.geaendert();
      }
      laeuft = false;
      zu();
    } catch (grund) {
      // The dialog stays open with frame and description as they were, and its buttons work again
      // for another try.
      laeuft = false;
      fehler = grundVon(grund);
      zeichnen();
    }
  }

  function schnitt({ grenzen }: { grenzen: Masse }) {
    // Screen pixels per picture pixel; the tighter side decides. For 3000 × 2000 in a window of
    // 1200 × 1000, 560 / 3000 = 0.187 is less than 420 / 2000 = 0.21, so the picture is shown at
    // about 560 × 373.
    const mass = Math.min(
      Math.min(BREIT_PX, innerWidth - RAND_PX) / grenzen.width,
      (innerHeight * HOCH) / grenzen.height,
    );
    const setzen = (neu: Kasten) => {
      rahmen = neu;
      zeichnen();
    };
    return html`
      <div class="we-schnitt" style="width:${grenzen.width * mass}px;height:${grenzen.height * mass}px">
        <img src=${adresse} alt="" draggable="false">${schnittrahmen({ rahmen, grenzen, mass, setzen })}
      </div>
      <div class="knoepfe">${FORMATE.map(
        ([name, form]) =>
          html`<button type="button" class="knopf knopf--umriss"
            @click=${() => setzen(mittig(grenzen, form))}>${name}</button>`,
      )}</div>`;
  }

  function zeichnen(): void {
    render(
      html`<header><h2>Bild bearbeiten</h2></header>
        <div class="we-dialog-mitte">
          ${bild ? schnitt(bild) : html`<div class="we-schnitt"><img src=${adresse} alt=""></div>`}
          ${feld(
            {
              art: 'text',
              titel: 'Was ist zu sehen?',
              zeilen: 2,
              laenge: 160,
              hilfe: 'Für Menschen, die das Bild nicht sehen, und für Suchmaschinen.',
            },
            text,
            (wert) => {
              text = String(wert);
            },
          )}
          ${fehler ? html`<p class="hinweis hinweis--fehler" role="alert">${fehler}</p>` : nothing}
        </div>
        <footer class="knoepfe">
          <button type="button" class="knopf knopf--umriss" ?disabled=${laeuft} @click=${zu}>Abbrechen</button>
          <button type="button" class="knopf knopf--haupt" aria-busy=${laeuft} ?disabled=${laeuft}
            @click=${uebernehmen}>Übernehmen</button>
        </footer>`,
      dialog,
    );
  }

  // The first drawing shows the picture by its address at once; the frame follows when the bytes
  // are there.
  zeichnen();
  try {
    const inhalt = await bildHolen(adresse);
    const { naturalHeight: height, naturalWidth: width } = await bildOeffnen(inhalt);
    bild = { inhalt, grenzen: { width, height } };
    // Begins with the whole picture, so that confirming without touching the frame uploads
    // nothing.
    rahmen = mittig(bild.grenzen, 0);
  } catch {
    // Only the cropping is lost: bild stays empty, and the description can still be saved.
    fehler = 'Zuschneiden geht gerade nicht, das Bild ließ sich nicht laden.';
  }
  zeichnen();
}
