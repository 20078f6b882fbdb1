/** The pictures that customers see of a package. */
import { html, nothing } from 'lit-html';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { gezaehlt } from '../../../gemeinsam/gezaehlt.ts';
import { BILDARTEN } from '../../../seite/bilddatei.ts';
import { grundVon } from '../../../seite/netz.ts';
import { figur, paketArt } from '../../../webseite/gemeinsam/figuren.ts';
import { bildadresse, bildHochladen } from './bilder.ts';
import type { Paketentwurf } from './paketentwurf.ts';

/**
 * Limits how many files an upload takes, and hides the button for adding once it is reached.
 */
const HOECHSTENS = 8;

interface Bilderwege {
  geaendert(): void;
  /** How the uploads stand. */
  melden(text: string): void;
  /**
   * The text that melden was last given. The caller keeps it and hands it back at the next
   * drawing.
   */
  stand: string;
}

/**
 * Uploads one file after the other, so the pictures join the draft in the order of the selection.
 * A failure is collected and does not end the loop.
 */
async function hochladen(dateien: readonly File[], entwurf: Paketentwurf, wege: Bilderwege) {
  const { geaendert, melden } = wege;
  // Only the free places are filled: with 6 pictures in the draft and 5 files chosen, the first 2
  // are uploaded and the others left out.
  const neue = dateien.slice(0, HOECHSTENS - entwurf.bilder.length);
  // One that fails keeps none of the others out.
  const draussen: string[] = [];
  melden(`Lädt hoch … 0 von ${neue.length}`);
  for (const [n, datei] of neue.entries()) {
    try {
      const bild = await bildHochladen(datei, 'paket');
      // Reads the list afresh after each upload, so a picture removed in the meantime does not
      // come back.
      entwurf.bilder = [...entwurf.bilder, bild];
      // Only fills an empty place: the first picture of a package becomes its title picture, later
      // ones leave the choice alone.
      entwurf.titelbild ||= bild;
      geaendert();
    } catch (fehler) {
      draussen.push(`${datei.name}: ${grundVon(fehler)}`);
    }
    // Counts files dealt with, failed ones included, so the last message reaches the full number
    // in any case.
    melden(`Lädt hoch … ${n + 1} von ${neue.length}`);
  }
  const drin = gezaehlt(entwurf.bilder.length, 'Bild', 'Bilder');
  // The failures come first, each with its file name, then the number of pictures now in the
  // draft, including those from before. Until the package is saved, they are part of the draft
  // only.
  melden([...draussen, `${drin} drin. Mit „Speichern“ übernehmen.`].join(' '));
}

/** What the booking pages draw for a package of that name. */
const zeichnung = ({ name, punkte }: Paketentwurf) =>
  unsafeHTML(String(figur(paketArt({ name, features: punkte.split('\n') }))));

export function bilderfelder(entwurf: Paketentwurf, wege: Bilderwege) {
  const { bilder, titelbild } = entwurf;
  const waehlen = (e: Event) => {
    const eingabe = e.target as HTMLInputElement;
    // Copied into an array before the input is emptied, as that would empty the file list too.
    const dateien = [...(eingabe.files ?? [])];
    eingabe.value = '';
    // Not awaited: failed uploads are caught inside, and progress reaches the page through melden.
    if (dateien.length > 0) hochladen(dateien, entwurf, wege);
  };
  const alsTitel = (bild: string) => {
    entwurf.titelbild = bild;
    wege.geaendert();
  };
  // If the title picture goes, the first one left takes its place: from a, b, c with a as title,
  // removing a makes b the title. With none left, it becomes empty, and the next upload can fill
  // it again.
  const entfernen = (bild: string) => {
    entwurf.bilder = bilder.filter((b) => b !== bild);
    if (titelbild === bild) entwurf.titelbild = entwurf.bilder[0] ?? '';
    wege.geaendert();
  };
  const kachel = (bild: string, n: number) => {
    const istTitel = bild === titelbild;
    const stern = istTitel ? 'Titelbild' : 'Als Titelbild nehmen';
    // An empty string sets the attribute and nothing leaves it out, so data-titel is there on the
    // title picture alone.
    return html`<li data-titel=${istTitel ? '' : nothing}>
      <img src=${bildadresse(bild)} alt="Bild ${n + 1}" loading="lazy">
      <button type="button" title=${stern} aria-label="Bild ${n + 1}: ${stern}" aria-pressed=${istTitel ? 'true' : 'false'}
        @click=${() => alsTitel(bild)}>★</button>
      <button type="button" aria-label="Bild ${n + 1} entfernen" @click=${() => entfernen(bild)}>×</button>
    </li>`;
  };
  return html`<section class="paketbilder">
    <h3>Bilder zum Paket <small>nur auf deiner Webseite</small></h3>
    ${
      bilder.length > 0
        ? html`<ul>${bilder.map(kachel)}</ul>`
        : html`<div class="ohne-bild">${zeichnung(entwurf)}<p>Ohne Bild zeigt die Seite diese Zeichnung.</p></div>`
    }
    <div class="bildfeld">
      ${
        bilder.length < HOECHSTENS
          ? html`<label class="knopf knopf--umriss">Bilder hinzufügen
              <input type="file" multiple accept=${BILDARTEN} aria-label="Bilder hinzufügen" @change=${waehlen}></label>`
          : nothing
      }
      <span class="vorgang" role="status">${wege.stand}</span>
    </div>
  </section>`;
}
