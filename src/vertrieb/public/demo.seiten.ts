/** The booth to try, with sample data and without a server. */
import { html } from '../../gemeinsam/markup.ts';
import { aufruf } from '../gemeinsam/bausteine.ts';
import { werbeseite } from '../gemeinsam/seite.ts';
import { strichbild } from '../gemeinsam/strichbild.ts';
import { KNOPF_ZUGANG } from '../gemeinsam/wege.ts';

/**
 * Pairs of option value and visible label for the `cdSel` dropdown, in the order they appear
 * there. No option is marked as selected, so the browser preselects the first one and the page
 * opens with "Ring". Moving another pair to the front changes that default.
 */
const COUNTDOWNS = [
  ['ring', 'Ring'],
  ['film', 'Filmrolle'],
  ['neon', 'Neon'],
  ['confetti', 'Konfetti'],
] as const;

/**
 * Takes the name without its ending: 'momente' becomes a tag for /momente.js. Module scripts wait
 * until the document is parsed and then run in document order, so they find the elements below
 * although the tags stand in the head.
 */
const skript = (name: string) => html`<script type="module" src="/${name}.js"></script>\n`;

/**
 * The dropdown `cdSel` gets its options here from COUNTDOWNS, while `tplSel` is delivered empty
 * and stays so until a script fills it. The print area starts hidden, with the line about the
 * coming print beside it. The ids are the handles for scripts and for `aria-labelledby`, so each
 * may occur once in the page, the wall included.
 */
const fotobox = html`<section class="feld feld--box" aria-labelledby="boxTitel"><h2 class="vl-titel-3" id="boxTitel">Fotobox</h2>
<div class="schirm"><p id="liveHint">Bereit – drück auf „Foto machen".</p><canvas id="resultCv" width="480" height="360" aria-hidden="true"></canvas><div id="cdStage"></div><div id="flash"></div></div>
<div class="feld__wahl"><label class="vl-feld">Vorlage<select id="tplSel"></select></label><label class="vl-feld">Countdown<select id="cdSel">${COUNTDOWNS.map(([wert, name]) => html`<option value="${wert}">${name}</option>`)}</select></label></div>
<div class="feld__knopf"><button type="button" class="vl-btn vl-btn--primary vl-btn--touch" id="shutter">${strichbild('kamera')}Foto machen</button></div>
<div class="ausgabe"><div id="printout" hidden><canvas id="printCv" role="img" aria-label="Dein Abzug"></canvas><p><b>Sofort-Ausdruck</b><br>So kommt's aus dem Drucker – in deinem Design.</p></div><p class="ausgabe__leer">Hier kommt gleich dein Abzug heraus.</p></div></section>`;

/**
 * The delivered state has to agree with itself: `modeGrid` is pressed and `grid` is visible,
 * `modePm` is not pressed and `pmWrap` is hidden. Changing the starting mode means changing all
 * four. `tabindex="0"` lets the keyboard reach the grid, which is no control by itself. The slider
 * runs from 0 to 100 and starts at 55.
 */
const wand = html`<section class="feld" aria-labelledby="wandTitel"><div class="feld__kopf"><h2 class="vl-titel-3" id="wandTitel">Live-Mosaik-Wand</h2><span class="vl-badge" id="count">0 Fotos</span></div>
<div class="vl-chips" role="group" aria-label="Modus der Mosaik-Wand"><button type="button" class="vl-chip vl-badge" id="modeGrid" aria-pressed="true">Raster</button><button type="button" class="vl-chip vl-badge" id="modePm" aria-pressed="false">Photomosaik</button></div>
<div id="grid" tabindex="0" role="group" aria-label="Fotos, das neueste zuerst"></div>
<div id="pmWrap" hidden><canvas id="pmCv" role="img" aria-label="Ein Herz aus den Fotos der Gäste"></canvas><p id="pmProg">0 / 0 Feldern</p>
<label class="vl-feld">Motiv-Stärke<input type="range" id="pmStr" min="0" max="100" value="55"></label><button type="button" class="vl-btn vl-btn--ghost" id="pmFill">Gäste-Fotos einströmen lassen</button><p class="leise">Jedes Feld ist ein echtes Gästefoto, nur in die Farbe des Motivs getönt.</p></div></section>`;

/**
 * The key is the file name of the page, the value its finished markup. `map(skript)` also hands
 * over index and array, which `skript` ignores because it takes a single parameter. From
 * KNOPF_ZUGANG only the second entry is used, as the target of the button, since the label is
 * worded anew here.
 */
export default {
  'demo.html': werbeseite({
    titel: 'Velmaris Live-Demo – Fotobox-Software ausprobieren | Velmaris',
    beschreibung:
      'Auslösen, Countdown, Abzug und Mosaik-Wand: die Fotobox-Software im Browser ausprobieren, ohne Anmeldung.',
    rahmen: 'zugang',
    alsApp: true,
    kopf: html`${['vorlagen-fertige', 'momente', 'countdowns', 'konfetti'].map(skript)}`,
    inhalt: html`<section class="vl-sec vl-sec--ink demo"><div class="vl-kopf"><p class="vl-eyebrow">${strichbild('video')} Live-Demo · Beispiel-Daten</p><h1 class="vl-titel-2">Probier die Fotobox <em>direkt aus.</em></h1><p class="vl-lead">Drück den Auslöser: Der Countdown läuft, das Foto landet als Druck-Layout und live auf der Mosaik-Wand. Alles hier im Browser.</p><noscript><p class="vl-lead">Zum Ausprobieren braucht die Seite JavaScript. Wie das Programm aussieht, zeigen die <a href="/funktionen.html">Funktionen</a> auch ohne.</p></noscript></div>
<div class="demo__felder">${fotobox}${wand}</div>
<p class="leise demo__hinweis">Das hier ist eine Vorführung mit Beispiel-Daten. Im echten Betrieb kommen die Kamera, der Drucker und das Teilen per QR-Code oder Messenger dazu, und die Wand läuft auf Beamer oder Fernseher.</p></section>${aufruf(
      'Gefällt dir? Zugang ist gratis.',
      'Solange die Einführungsphase läuft, kostet das Programm nichts.',
      [['Gratis-Zugang anfragen', KNOPF_ZUGANG[1]]],
    )}`,
  }),
};
