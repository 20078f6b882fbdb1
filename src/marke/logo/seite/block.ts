/** The one place where an operator sets the logo. A page gives it an element and says how to save. */
import { html, nothing, render } from 'lit-html';
import { fragen } from '../../../cockpit/seite/dialog.ts';
import { DEFAULT_SETTINGS, type Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { grundVon } from '../../../seite/netz.ts';
import { stilEinmal } from '../../../seite/zierde.ts';
import type { LogoStand, MarkeBlock } from '../../gemeinsam/regeln.ts';
import type {} from '../../public/vl/logo-editor.ts';
import { knopffarbe } from '../gemeinsam/pruefung.ts';
import stil from './block.css' with { type: 'text' };
import { fuerDunkles, logoPruefen, type Pruefung, symbolBauen } from './fassungen.ts';
import type { Logo } from './werkbank.ts';

/** A part of the settings, as the server takes it. */
export type Logoteil = Partial<Omit<Settings, 'marke' | 'optikEigen'>> & {
  /**
   * Both blocks are taken out of the settings and put back in smaller form, so a caller can send
   * one field, such as logoHell, without the rest.
   */
  marke?: Partial<MarkeBlock>;
  optikEigen?: { knopf: string };
};

export interface Logoblockoptionen {
  wurzel: HTMLElement;
  /** The settings as they are now; nothing before they have loaded. */
  einst(): Partial<Settings> | null | undefined;
  /** Saves a part and then shows the text. Fails with the reason when it was not saved. */
  speichern(teil: Logoteil, text: string): Promise<unknown>;
  /**
   * Failures are reported without the second argument.
   */
  melden(text: string, gut?: boolean): void;
  /** Told the logo that shows from now on; empty when there is none. */
  nachAenderung?(logo: string): void;
}

const OHNE_EDITOR = 'Der Logo-Editor ist nicht geladen — bitte Seite neu laden.';

/**
 * Waits until the picture is decoded, so its size is known and it can be drawn. A source that
 * can't be decoded rejects, and the caller's versuchen reports it.
 */
async function bildAus(adresse: string): Promise<HTMLImageElement> {
  const bild = new Image();
  bild.src = adresse;
  await bild.decode();
  return bild;
}

type Zeile = [art: 'gut' | 'warnung', text: string];

/**
 * Turns the check into lines for the list. Conditions that fail leave false, which is filtered
 * out; ground and sharpness always give one line each, good or warning.
 */
function pruefzeilen(p: Pruefung, notizen: readonly string[], helle: boolean): Zeile[] {
  const zeilen: (Zeile | false)[] = [
    notizen.length > 0 && ['gut', `Im Editor: ${notizen.join(', ')}.`],
    p.transparent
      ? ['gut', 'Durchsichtiger Grund — passt auf helle und dunkle Flächen.']
      : [
          'warnung',
          'Das Logo hat einen festen Kasten als Grund. Auf dunklen Schirmen sieht man den Kasten; besser ein PNG mit durchsichtigem Grund.',
        ],
    p.svg
      ? ['gut', 'SVG — bleibt in jeder Größe scharf, auch im Druck.']
      : p.breite >= 600
        ? ['gut', `${p.breite} px breit — scharf genug für den Druck.`]
        : ['warnung', `Nur ${p.breite} px breit. Für den Druck ab 600 px, sonst wird es unscharf.`],
    helle && ['gut', 'Dunkles Logo: für dunkle Schirme wurde eine helle Fassung erzeugt.'],
    p.transparent &&
      p.helligkeit > 0.8 && [
        'warnung',
        'Sehr helles Logo: auf weißen Seiten kaum zu sehen. Lade unten eine dunkle Fassung als Hauptlogo hoch.',
      ],
  ];
  return zeilen.filter((zeile) => zeile !== false);
}

/**
 * Builds the block inside the given element and keeps its state in this closure. What is stored is
 * never copied: zeigen asks einst() each time, so the page calls zeigen again once its settings
 * have loaded or changed.
 */
export function VLLogoBlock(opt: Logoblockoptionen): { zeigen(): void } {
  const { melden, nachAenderung, speichern, wurzel } = opt;
  stilEinmal('vl-logo-block-stil', stil);
  // Known only for a logo taken over since the page was opened; until then the list of checks
  // stays empty, even if a logo is stored.
  let pruefung: Pruefung | null = null;
  let notizen: string[] = [];
  /** A light version was made of the logo. */
  let helle = false;

  /** Whatever fails on the way is said, and the fields show again what the box has. */
  async function versuchen(tun: () => Promise<unknown>) {
    // A failure ends here and is not passed on, so the click handlers need not wait for the
    // promise. The page may already have been told of a new logo before saving failed, hence it is
    // handed the stored one again.
    try {
      await tun();
    } catch (fehler) {
      melden(grundVon(fehler));
      nachAenderung?.(opt.einst()?.logo ?? '');
    }
    zeigen();
  }

  // Everything that can fail while reading or building the versions comes before the save, so a
  // broken picture never leaves a half-changed brand behind.
  async function uebernehmen(antwort: Logo) {
    const { befunde, dataUrl, original, stand, svgBehalten, symbolUrl } = antwort;
    const logo = await bildAus(dataUrl);
    // Without a sign of its own, the whole logo becomes the phone's icon.
    const symbol = symbolUrl ? await bildAus(symbolUrl) : logo;
    const neu = logoPruefen(logo, svgBehalten ? 'image/svg+xml' : 'image/png');
    const marke = {
      logoHell: fuerDunkles(logo, neu),
      symbol: symbolBauen(symbol),
      logoOriginal: original,
      logoEdit: stand,
    };
    // A light version that is null means none was made, and the list then says nothing of one.
    [pruefung, notizen, helle] = [neu, befunde, marke.logoHell !== null];
    // The page shows the new logo before the box has answered; versuchen puts the old one back if
    // saving fails.
    nachAenderung?.(dataUrl);
    await speichern({ logo: dataUrl, marke }, 'Logo gespeichert — überall, wo deine Marke steht.');
  }

  // An earlier state, even an empty one, means editing; a missing one means a new logo. The title
  // depends on this.
  const logoEinrichten = (quelle: File | string, frueher?: Partial<LogoStand>) =>
    versuchen(async () => {
      if (!window.VlLogoEditor) return melden(OHNE_EDITOR);
      const antwort = await window.VlLogoEditor.oeffnen(quelle, {
        titel: frueher ? 'Logo bearbeiten' : 'Logo einrichten',
        stand: frueher,
        dunkelFassung: fuerDunkles,
      });
      // No answer means that the editor was left without taking the logo, and nothing is saved.
      if (antwort) await uebernehmen(antwort);
    });

  function bearbeiten() {
    const { logo, marke } = opt.einst() ?? {};
    if (!logo) return;
    // Editing begins again from the original with the stored steps, so repeated edits don't wear
    // the picture down. A logo stored without its original is treated like a new upload.
    if (marke?.logoOriginal) logoEinrichten(marke.logoOriginal, marke.logoEdit ?? {});
    else logoEinrichten(logo);
  }

  const dunkleEinrichten = (datei: File) =>
    versuchen(async () => {
      const antwort = await window.VlLogoEditor?.oeffnen(datei, {
        titel: 'Fassung für dunkle Flächen',
      });
      if (!antwort) return;
      // Only the version for dark surfaces is sent; the main logo, its original and its steps are
      // not part of this save.
      await speichern(
        { marke: { logoHell: antwort.dataUrl } },
        'Fassung für dunkle Flächen gespeichert.',
      );
    });

  const entfernen = () =>
    versuchen(async () => {
      // The light-version flag may keep its value, as it is read only while there is a check to
      // show.
      [pruefung, notizen] = [null, []];
      nachAenderung?.('');
      // The fields are named with null because a field left out would not say that it is to be
      // emptied. Printing the logo is switched off along with them.
      const leer = { logoHell: null, symbol: null, logoOriginal: null, logoEdit: null };
      await speichern({ logo: null, marke: { ...leer, druckLogo: false } }, 'Logo entfernt.');
    });

  const farbeNehmen = (knopf: string) =>
    versuchen(async () => {
      const frage = {
        titel: 'Optik der Gäste wechseln?',
        text: 'Die Farbe gehört zur Optik „Eigene“. Sie tritt an die Stelle der jetzigen Optik, auch der Szene des Anlasses.',
        ja: 'Wechseln',
      };
      // The question comes only if another look is in use, since that one would be replaced. A
      // refusal ends here with nothing saved.
      if (opt.einst()?.optik !== 'eigen' && !(await fragen(frage))) return;
      await speichern(
        { optik: 'eigen', optikEigen: { knopf } },
        'Markenfarbe ist jetzt die Knopf-Farbe der Gäste (Optik „Eigene“).',
      );
      // This field belongs to the page around the block and may be absent; the instanceof test
      // covers that too. Setting its value from code fires no change event, so no second save
      // starts from it.
      const wahl = document.getElementById('wlOptik');
      if (wahl instanceof HTMLSelectElement) wahl.value = 'eigen';
    });

  const gewaehlt = (tun: (datei: File) => void) => (e: Event) => {
    const feld = e.target as HTMLInputElement;
    // Taken out before the field is cleared, because clearing empties its list of files.
    const [datei] = feld.files ?? [];
    // Chosen once more, the same file counts again.
    feld.value = '';
    if (datei) tun(datei);
  };

  // The file field sits inside the label, so a click on the label opens the file dialog.
  const dateiknopf = (text: string, hinweis: string, tun: (datei: File) => void, art: string) =>
    html`<div><label class="knopf ${art}">${text}
        <input type="file" accept="image/*,.svg" @change=${gewaehlt(tun)}></label>
      <small>${hinweis}</small></div>`;

  const schweben = (an: boolean) => (e: DragEvent) => {
    // Without this on dragover the browser would not allow a drop, and on drop it might open the
    // file in place of the page.
    e.preventDefault();
    (e.currentTarget as HTMLElement).toggleAttribute('data-schwebt', an);
  };
  const ablegen = (e: DragEvent) => {
    // A drop is not followed by a dragleave, so the highlight has to be removed here.
    schweben(false)(e);
    const [datei] = e.dataTransfer?.files ?? [];
    if (datei) logoEinrichten(datei);
  };

  function farbzeile({ farbe }: Pruefung) {
    // The colour is fitted to the ground of the guests' own look, or to the default one before
    // settings exist. On #1A1A1E, #ffc857 comes back unchanged and is called the logo's colour; a
    // changed one is announced as lightened.
    const knopf = knopffarbe(farbe, (opt.einst()?.optikEigen ?? DEFAULT_SETTINGS.optikEigen).grund);
    const woher =
      knopf === farbe
        ? 'Markenfarbe im Logo: '
        : 'Markenfarbe aus dem Logo, für lesbare Knöpfe aufgehellt: ';
    return html`<li class="lb-farbe"><i style="background:${knopf}"></i>
      <span>${woher}${knopf}</span>
      <button type="button" class="knopf knopf--umriss" @click=${() => farbeNehmen(knopf)}>Für Knöpfe der Gäste nehmen</button></li>`;
  }

  // Without a picture the title fills the field, so the place to drop a file stays visible.
  const fassung = (grund: 'hell' | 'dunkel', titel: string, bild: string | null | undefined) =>
    html`<figure data-grund=${grund}>${bild ? html`<img src=${bild} alt="Logo ${titel}">` : titel}</figure>`;

  // Draws the whole block from the stored settings and the last check. Calling it often is fine,
  // since lit-html touches only what differs. The dark field falls back to the main logo when
  // there is no version for it.
  function zeigen() {
    const { logo, marke } = opt.einst() ?? {};
    render(
      html`<div class="lb-fassungen" @dragover=${schweben(true)} @dragleave=${schweben(false)} @drop=${ablegen}>
          ${fassung('hell', 'für helle Flächen', logo)}
          ${fassung('dunkel', 'für dunkle Flächen', marke?.logoHell || logo)}
        </div>
        <div class="lb-wege">
          ${dateiknopf(
            'Logo hochladen',
            'Jedes Bild geht, auch JPG mit weißem Kasten oder ein Foto. Du kannst es auch auf die Felder oben ziehen oder mit Strg+V einfügen.',
            logoEinrichten,
            logo ? 'knopf--umriss' : 'knopf--haupt',
          )}
          ${dateiknopf('Eigene Fassung für dunkle Flächen', 'Sonst wird eine erzeugt.', dunkleEinrichten, 'knopf--umriss')}
        </div>
        <div class="knoepfe" ?hidden=${!logo}>
          <button type="button" class="knopf knopf--umriss" @click=${bearbeiten}>Logo bearbeiten</button>
          <button type="button" class="knopf knopf--still" @click=${entfernen}>Logo entfernen</button>
        </div>
        <ul class="lb-pruefung" aria-live="polite">
          ${pruefung && pruefzeilen(pruefung, notizen, helle).map(([art, text]) => html`<li data-art=${art}>${text}</li>`)}
          ${pruefung?.farbe ? farbzeile(pruefung) : nothing}
        </ul>`,
      wurzel,
    );
  }

  document.addEventListener('paste', (e) => {
    // The listener covers the whole page, so a paste into a text field or while a dialog is open
    // must be left alone.
    const tippt = document.activeElement?.matches('input, textarea, [contenteditable]');
    if (tippt || document.querySelector('dialog[open]')) return;
    // The clipboard can hold the same content in several forms, such as text beside a picture; the
    // first image entry is taken, and without one nothing happens.
    const bild = [...(e.clipboardData?.items ?? [])].find(({ type }) => type.startsWith('image/'));
    const datei = bild?.getAsFile();
    if (datei) logoEinrichten(datei);
  });

  // Draws once right away, even before the settings are there; the block then shows its empty
  // fields and the upload button.
  zeigen();
  return { zeigen };
}
