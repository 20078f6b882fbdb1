/*
 * Puts together the page that shows the design system, using the same building blocks as the other
 * public pages. Two small tables feed the colour swatches and the icon row; the remaining sections
 * carry their text in place. The sections form one array, and its order is the order on the page.
 * The result is exported under the file name of the page.
 */
import { html } from '../../gemeinsam/markup.ts';
import { aufruf, held, karten, knoepfe, paar, punkte, teil } from '../gemeinsam/bausteine.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * Label and CSS value of each swatch; the value goes unchanged into a `background` style. The
 * entries with `var(...)` follow the stylesheet, so a swatch changes along with its variable. The
 * last one is a fixed colour and has to be edited here.
 */
const FARBEN = [
  ['Tinte', 'var(--vl-tinte)'],
  ['Papier', 'var(--vl-paper)'],
  ['Bernstein', 'var(--vl-amber)'],
  ['Pink', 'var(--vl-pink)'],
  ['Violett', 'var(--vl-violett)'],
  ['Minze', '#38b6a5'],
] as const;
/**
 * Splitting at single spaces gives twelve names. Each serves twice, as `data-symbol` and as the
 * file name: 'qr' loads /assets/icons/qr.svg. A doubled space would yield an empty name and with
 * it an icon without a file.
 */
const ZEICHEN =
  'foto streifen gif boomerang video galerie wand gaestebuch qr druck fernbedienung kalender'.split(
    ' ',
  );

/**
 * `teil` takes its options first and then one or more pieces of content: the section "Wo es gilt"
 * passes three, namely cards, a line break and buttons.
 */
export default {
  'design-system.html': werbeseite({
    titel: 'Design-System | velmaris',
    beschreibung: 'Logo, Farben, Schrift, Zeichen und Bewegung: womit velmaris gezeichnet ist.',
    rahmen: 'starr',
    inhalt: html`${[
      held({
        auge: 'DESIGN-SYSTEM',
        titel: 'Womit wir zeichnen',
        text: 'Ein Poster für die Gäste, eine helle Werkbank für den Betrieb, ein Magazin für alle anderen.',
        bild: html`<img src="/assets/velmaris-mark.svg" alt="Das Zeichen von velmaris" width="320" height="320" style="margin:auto">`,
      }),
      teil(
        { grund: 'white', titel: 'Farben' },
        html`<div class="farben">${FARBEN.map(([name, wert]) => html`<div><i style="background:${wert}"></i><b>${name}</b></div>`)}</div>`,
      ),
      teil(
        { titel: 'Schrift' },
        html`<p class="vl-titel-1">Archivo</p><p class="vl-lead">Für alles, was gelesen wird. In breit und fett, wenn es laut sein darf.</p><br><p class="anton">ANTON RUFT</p><p class="fraunces">Fraunces feiert</p><p class="grotesk">Space Grotesk zählt 0123456789</p>`,
      ),
      teil(
        { grund: 'white', titel: 'Zeichen' },
        html`<div class="zeichen">${ZEICHEN.map((name) => html`<span class="vl-symbol" data-symbol="${name}" style="--vl-symbol:url(/assets/icons/${name}.svg)" aria-hidden="true"></span>`)}</div>`,
      ),
      teil(
        { titel: 'Bausteine' },
        karten([
          { titel: 'Karte', text: 'Ein Gedanke, ein Satz.', schild: 'SCHILD' },
          { titel: 'Mit Zeichen', text: 'Wo ein Bild zu viel wäre.', symbol: 'foto' },
          { titel: 'Mit Weg', text: 'Wenn es weitergeht.', ziel: ['Weiter', '/download'] },
        ]),
      ),
      teil(
        { grund: 'ink' },
        paar(
          {
            titel: 'Bewegung',
            text: 'Dinge bewegen sich, weil sie irgendwoher kommen. Nie länger als ein Wimpernschlag.',
          },
          punkte([
            '150 ms für einen Druck',
            '220 ms für eine Karte',
            '300 ms für eine Seite',
            'Gar nicht, wenn jemand Ruhe will',
          ]),
        ),
      ),
      teil(
        { titel: 'Wo es gilt' },
        karten([
          { titel: 'Vor den Gästen', text: 'Groß, dunkel und laut: Box, Handy und Wand.' },
          { titel: 'Im Betrieb', text: 'Hell und ruhig: Cockpit, Editoren und Einstellungen.' },
          { titel: 'Im Netz', text: 'Viel Luft und kurze Sätze: diese Seiten.' },
        ]),
        html`<br>`,
        knoepfe([
          ['Programm laden', '/download'],
          ['Booth gestalten', '/booth-editor'],
        ]),
      ),
      aufruf('Euer Logo darauf?', 'Das ist der Sinn der Sache.', [['Kontakt', '/kontakt']]),
    ]}`,
  }),
};
