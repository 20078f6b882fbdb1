/*
 * Draws the opening section of the page in one of four layouts. `aufmacher` first prepares the
 * parts that they share, such as headline, buttons and picture, and then calls the function that
 * belongs to the chosen layout to arrange them. `mosaikbilder` is exported because the gallery
 * section needs to know which pictures have been shown here already.
 */
import { html, type Markup } from '../../../gemeinsam/markup.ts';
import { titelVon } from '../vorgabe.ts';
import { anfrageText, knopf } from './rahmen.ts';
import { absatz, betont, foto, type Zeichnung } from './zeichnung.ts';

/** Left and top in percent, colour, turn in degrees: the same page looks the same on every load. */
const KONFETTI = [
  [6, 14, '#FF4FA0', 18],
  [14, 70, '#FFC42E', -12],
  [26, 30, '#35D0A5', 40],
  [38, 82, '#FF4FA0', 8],
  [52, 10, '#7FD4FF', -30],
  [64, 62, '#FFC42E', 22],
  [76, 24, '#35D0A5', -8],
  [86, 76, '#7FD4FF', 35],
  [92, 40, '#FF4FA0', -20],
  [46, 48, '#FFC42E', 60],
] as const;

/**
 * Built once when the module loads and shared by all drawings, which works because it depends on
 * no page data. It is pure decoration, so screen readers skip it.
 */
const konfetti = html`<div class="ws-konfetti" aria-hidden="true">${KONFETTI.map(
  ([x, y, farbe, grad]) =>
    html`<i style="left:${x}%;top:${y}%;background:${farbe};rotate:${grad}deg"></i>`,
)}</div>`;

/**
 * `min` keeps the date picker from offering past days. The answer goes into the `output`, whose
 * `aria-live` has it read out without moving the focus.
 */
const datumsfrage = ({ heute }: Zeichnung) => html`
  <form class="ws-datum" data-ws="datum">
    <label for="wsDatum">Ist Ihr Datum noch frei?</label>
    <div class="ws-datum-feld">
      <input type="date" id="wsDatum" name="datum" required min="${heute}">
      <button class="ws-knopf">Prüfen</button>
    </div>
    <output aria-live="polite"></output>
    <div class="ws-vorschlaege"></div>
  </form>`;

/**
 * Both the most pictures that `mosaikbilder` picks and the number of cells drawn, so the two can't
 * drift apart.
 */
const MOSAIK = 5;
/** With these the layout of pictures opens; the title picture may be one of the gallery. */
export const mosaikbilder = ({ bild, w: { bilder } }: Zeichnung): string[] =>
  [...new Set([bilder.titel, ...bilder.galerie])].filter(bild).slice(0, MOSAIK);
const EINDRUCK = 'Eindruck von einer Feier';

/** The first thing that a visitor sees: what this is, and whether the own day is free. */
export function aufmacher(z: Zeichnung): Markup {
  const { bilder, layout, texte } = z.w;
  // A button appears only if the section it jumps to is shown; otherwise its link would lead
  // nowhere.
  const anfragen = z.zeigt('buchung') && knopf('#buchung', anfrageText(z));
  const pakete = z.zeigt('pakete') && knopf('#pakete', 'Pakete ansehen', 'ws-knopf--rand');
  const titel = html`<h1>${betont(titelVon(z.w, z.betrieb))}</h1>`;
  const unter = absatz(texte.unter, 'ws-unter');
  const knoepfe = (anfragen || pakete) && html`<div class="ws-knoepfe">${anfragen}${pakete}</div>`;
  /** It stands above everything else, so it never waits. */
  const bild = foto(z, bilder.titel, EINDRUCK, html`fetchpriority="high"`);

  // Functions instead of finished markup, so that only the chosen layout is built. A new layout
  // needs an entry here, because the lookup is called without a fallback.
  const innen = {
    geteilt: () => html`${konfetti}
      <div class="ws-innen">
        <div class="ws-worte">${titel}${unter}${knoepfe}${datumsfrage(z)}</div>
        <div class="ws-bild">${bild}</div>
      </div>`,
    galerie: () => {
      const dateien = mosaikbilder(z);
      // The grid keeps its five cells however few pictures there are: with two files the other
      // three cells get an empty name.
      const zellen = Array.from({ length: MOSAIK }, (_, n) => dateien[n] ?? '');
      return html`${konfetti}
        <div class="ws-mosaik">${zellen.map(
          (datei) => html`<div>${foto(z, datei, EINDRUCK, html``)}</div>`,
        )}</div>
        <div class="ws-innen">
          <div class="ws-worte">${titel}${unter}</div>
          <div class="ws-tun">${knoepfe}${datumsfrage(z)}</div>
        </div>`;
    },
    // The only layout that names the place above the headline; the picture follows below the text
    // and is left out with its frame if there is none.
    ruhig: () => html`${konfetti}
      <div class="ws-innen">
        ${absatz(z.betrieb.ort, 'ws-zeile')}${titel}
        <hr class="ws-trenner">${unter}${knoepfe}${datumsfrage(z)}
      </div>
      ${bild && html`<div class="ws-bild">${bild}</div>`}`,
    // Here the text lies over the picture, with a veil between them; without a picture the
    // confetti takes that place. The button for the packages is left out, so this layout uses
    // `anfragen` alone and not `knoepfe`.
    klassisch: () => html`
      ${bild ? html`<div class="ws-bild">${bild}</div><div class="ws-schleier"></div>` : konfetti}
      <div class="ws-innen">
        <div class="ws-worte">${titel}${unter}
          ${anfragen && html`<div class="ws-knoepfe">${anfragen}</div>`}
        </div>
        ${datumsfrage(z)}
      </div>`,
  }[layout]();
  // Tells the stylesheet that text stands on a picture, which is the case in this layout only and
  // only if a picture was drawn.
  const mitBild = layout === 'klassisch' && bild ? 'ws-mit-bild' : '';
  return html`<section class="ws-aufmacher ${mitBild}" data-abschnitt="aufmacher">${innen}</section>`;
}
