/** Every building block of the public pages in its states, with the values that they are drawn with. */
import { html } from '../../../gemeinsam/markup.ts';
import {
  aufruf,
  bild,
  fragen,
  held,
  karten,
  paar,
  punkte,
  schritte,
  teil,
  zahlen,
  zeilen,
} from '../../gemeinsam/bausteine.ts';
import { werbeseite } from '../../gemeinsam/seite.ts';

/**
 * Shared by the hero, the picture card and the pair of text and picture. The hero and the pair
 * spread it and add their own options, such as art 'abzug' or 'schirm', while the card takes it as
 * it stands. A change here therefore shows in all three places.
 */
const FOTO = { src: '/og-image.png', alt: 'Vorschaubild', breite: 1200, hoehe: 630 } as const;

/**
 * Pairs of element id and label. Each pair becomes one entry of a list written out by hand, with
 * the label as its term and a 0 carrying the id as its value. The fixed figures below it go
 * through zahlen instead, which is given no ids here.
 */
const zaehler = [
  ['stat1', 'Aufnahmen'],
  ['stat2', 'Vorlagen'],
  ['stat3', 'Module'],
] as const;

/**
 * The key is the page's path, and the sections are laid out in the order of the array. The links
 * to #farben and #bausteine, in the hero, in the sample text and in the closing call, depend on
 * the ids given to the sections for colours and cards, so renaming one means changing both ends.
 * The three cards differ on purpose: one has a label and a link, one a symbol, one a picture. To
 * show a new variant, add it beside the existing ones, so that the old states stay visible for
 * comparison.
 */
export default {
  'vl/pruefblatt.html': werbeseite({
    titel: 'velmaris — Prüfblatt',
    beschreibung: 'Farben, Schrift und Bausteine der öffentlichen Seiten auf einem Blatt.',
    nichtSuchen: true,
    rahmen: 'schale',
    inhalt: html`<main>${[
      held({
        auge: 'Prüfblatt',
        titel: 'Alles, woraus Seiten bestehen',
        text: 'Wer eine Seite baut, nimmt diese Teile. Wer ein Teil ändert, sieht hier, was er damit tut.',
        knoepfe: [
          ['Hauptschritt', '#farben'],
          ['Zweiter Weg', '#bausteine'],
        ],
        bild: bild({ ...FOTO, art: 'abzug', schief: true, sofort: true }),
      }),
      teil(
        { titel: 'Farben', id: 'farben' },
        html`<div class="vl-raster vl-raster--4" id="farbfelder"></div>`,
      ),
      teil(
        { titel: 'Schrift', grund: 'white' },
        html`<div class="vl-duo__text"><p class="vl-titel-1">Riesig</p><p class="vl-titel-2">Überschrift eines Abschnitts</p><p class="vl-titel-3">Überschrift einer Karte</p><p class="vl-lead">Vorspann: zwei Sätze, die sagen, worum es geht.</p><p class="vl-text">Fließtext mit einem <a href="#farben">Verweis</a> darin. Er bleibt so schmal, dass das Auge die nächste Zeile findet.</p></div>`,
      ),
      teil(
        { titel: 'Karten', id: 'bausteine' },
        karten([
          { titel: 'Mit Schild', text: 'Ein Satz dazu.', schild: 'HANDY', ziel: ['Ansehen', '#'] },
          {
            titel: 'Mit Zeichen',
            text: 'Ein längerer Satz, der in die zweite Zeile geht.',
            symbol: 'foto',
          },
          { titel: 'Mit Bild', text: 'Ein Satz dazu.', bild: bild(FOTO) },
        ]),
      ),
      teil(
        { titel: 'Zahlen und Schritte', grund: 'ink' },
        html`<dl class="vl-zahlen">${zaehler.map(([id, was]) => html`<div><dt>${was}</dt><dd id="${id}">0</dd></div>`)}</dl><br>`,
        zahlen([
          ['0 s', 'Wartezeit ohne Netz'],
          ['10×15', 'Druckformat'],
        ]),
        html`<br><br>`,
        schritte([
          ['Aufstellen', 'Stativ, Strom, fertig.'],
          ['Feiern', 'Die Gäste bedienen alles selbst.'],
          ['Mitnehmen', 'Bilder per QR-Code.'],
        ]),
      ),
      teil(
        { grund: 'white' },
        paar(
          {
            titel: 'Text neben Bild',
            text: punkte(['Ein Punkt, der gilt', 'Noch einer, der etwas länger ist als der erste']),
          },
          bild({ ...FOTO, art: 'schirm', unterschrift: 'Mit Unterschrift' }),
        ),
      ),
      teil(
        { titel: 'Schalter, Zeilen, Fragen' },
        html`<div class="vl-reihe" id="chips">${['Druck', 'Galerie', 'Wand'].map((was) => html`<button type="button" class="vl-chip" aria-pressed="false">${was}</button>`)}</div><br>`,
        zeilen([['Betriebssystem', 'Windows 10 oder neuer']]),
        html`<br>`,
        fragen([
          ['Geht das ohne Internet?', 'Ja. Die Box braucht nur Strom.'],
          ['Und wenn das Papier ausgeht?', 'Die Box sagt es vorher.'],
        ]),
      ),
      teil(
        { titel: 'Leerer Zustand', grund: 'white' },
        html`<p class="vl-text">Noch nichts da. Sobald das erste Foto gemacht ist, steht es hier.</p>`,
      ),
      aufruf('Das letzte Wort einer Seite', 'Ein Satz und der nächste Schritt.', [
        ['Weiter', '#farben'],
      ]),
    ]}</main>`,
  }),
};
