/** The board with its field names, and the lucky fields on it. */
import { html, type TemplateResult } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { klemmen } from '../../../gemeinsam/pruefen.ts';
import type { Tafelantwort } from '../../gemeinsam/antworten.ts';
import { ANGABEN } from '../../gemeinsam/rechner.ts';
import { OHNE_BILD } from '../mosaik/worte.ts';
import { tafelDrucken } from './blaetter.ts';
import { aendern, GLUECK_HOECHSTENS, melden, nachladen, planer } from './stand.ts';
import { getroffen } from './tafelbild.ts';
import { angaben } from './vorher.ts';

const ZUFAELLIGE = 5;
const GLUECK_TEXT = 'Das Bild auf diesem Feld gewinnt eine Überraschung. Bitte an der Box melden.';

/**
 * Gives the kind and the text of the hint above the buttons. The first case that fits wins, so
 * what must be put right first is named first: mode, then motif, then a board not yet fixed, then
 * one that no longer holds.
 */
function tafelstand(): readonly [art: string, text: string] {
  const { raster, s, tafel } = planer;
  if (s && s.mosaicMode !== 'photomosaic') {
    return [
      'fehler',
      'Die Wand steht nicht auf Photomosaik. Mit „Spalten übernehmen“ im Rechner stellst du sie um.',
    ];
  }
  if (!raster) {
    return [
      'fehler',
      `${OHNE_BILD} Das Zielbild wählst du unter „Alle Einstellungen“ → Ausgabe → Große Bildschirme.`,
    ];
  }
  // The outer `tafel` is the answer of the server, the inner one the fixed board, which is missing
  // until there is one.
  if (!tafel?.tafel) {
    return [
      'neutral',
      'Noch nicht festgelegt. Erst festlegen, dann drucken: danach behält jedes Foto sein Feld.',
    ];
  }
  const { festgelegt, gilt } = tafel.tafel;
  const wann = new Date(festgelegt).toLocaleString('de-DE', {
    dateStyle: 'medium',
    timeStyle: 'short',
  });
  return gilt
    ? ['gut', `Festgelegt am ${wann}. Sticker tragen den Feldnamen.`]
    : [
        'fehler',
        `Festgelegt am ${wann}, aber Motiv oder Spalten haben sich seitdem geändert. Bitte neu festlegen und neu drucken.`,
      ];
}

/**
 * Fixes the board as it is now. Reading everything again afterwards brings the new state into the
 * hint and into the placing of the photos.
 */
async function festlegen() {
  const { raster } = planer;
  if (!raster) return;
  const { cells, cols, rows } = raster;
  // One character for each cell, row by row: active, active, inactive becomes `110`. Together with
  // `cols` and `rows` this describes the whole shape.
  const aktiv = cells.map(({ active }) => (active ? '1' : '0')).join('');
  const antwort = await aendern<Tafelantwort>(
    '/api/mosaik/tafel',
    'PUT',
    { cols, rows, aktiv },
    'Lege fest …',
  );
  if (!antwort) return;
  const { felder, fest } = antwort;
  melden('gut', `Tafel festgelegt: ${felder} Felder, ${fest} Fotos haben ihr Feld.`);
  await nachladen();
}

/**
 * Prints the board with the lucky fields as they are being edited, saved or not.
 */
function drucken() {
  const { glueck, raster } = planer;
  if (!raster) return;
  const [von, bis, vorgabe] = ANGABEN.kachel;
  // The tile size comes from the calculator or, if nothing was entered there, from its default.
  // Text that is no number gives NaN, and `kachel || von` turns this, like 0, into the smallest
  // size before clamping.
  const kachel = Number(angaben.kachel ?? vorgabe);
  const blaetter = tafelDrucken(raster, glueck.felder, klemmen(kachel || von, von, bis));
  melden(
    'gut',
    `${blaetter} ${blaetter === 1 ? 'Blatt' : 'Blätter'} A4 in echter Größe. Im Druckfenster „Als PDF speichern“ wählen, Skalierung 100 %.`,
  );
}

/**
 * The server picks the field and names it in its answer, so nothing has to be chosen here.
 */
async function testkachel() {
  const laeuft = 'Drucke Testkachel …';
  const antwort = await aendern<{ feld: string }>('/api/mosaik/testkachel', 'POST', {}, laeuft);
  if (!antwort) return;
  melden('gut', `Testkachel für Feld ${antwort.feld} ist unterwegs. Passt die Größe zur Tafel?`);
}

/**
 * Every change of the fields goes through here. `offen` keeps a reading in between from
 * overwriting the choice. Callers must pass a new array, because `glueckSpeichern` recognises a
 * change by comparing the arrays themselves.
 */
function glueckAendern(felder: number[]) {
  Object.assign(planer.glueck, { felder, offen: true });
  planer.zeichnen();
}

/**
 * Switches one field on or off. A tap beside the fields gives null and does nothing. At the limit
 * no field is added, but removing still works.
 */
function umschalten(feld: number | null) {
  const { felder } = planer.glueck;
  if (feld === null) return;
  if (felder.includes(feld)) glueckAendern(felder.filter((i) => i !== feld));
  else if (felder.length < GLUECK_HOECHSTENS) glueckAendern([...felder, feld]);
}

function zufaellige() {
  const { felder } = planer.glueck;
  // `filter` makes a new array, so taking fields out of it below leaves `raster.order` whole. Only
  // fields not yet chosen are in it.
  const frei = (planer.raster?.order ?? []).filter((i) => !felder.includes(i));
  const neue: number[] = [];
  // `splice` removes each drawn field, so none comes twice. Fewer than five are added when the
  // free fields or the limit run out: with 48 already chosen, only 2.
  while (
    frei.length > 0 &&
    neue.length < ZUFAELLIGE &&
    felder.length + neue.length < GLUECK_HOECHSTENS
  ) {
    neue.push(...frei.splice(Math.floor(Math.random() * frei.length), 1));
  }
  glueckAendern([...felder, ...neue]);
}

async function glueckSpeichern() {
  // Fields and text are held as they are sent, to be compared with the current ones after the
  // answer. If the change is refused, `offen` stays as it was and nothing is lost.
  const { felder, text } = planer.glueck;
  const mosaik = { gluecksfelder: felder, glueckText: text.trim() };
  if (!(await aendern('/api/settings', 'PUT', { mosaik }))) return;
  // What was chosen meanwhile is still to be saved.
  planer.glueck.offen = planer.glueck.felder !== felder || planer.glueck.text !== text;
  const erfolg = `${felder.length} Glücksfelder gespeichert. Die Wand zeigt sie sofort.`;
  melden('gut', felder.length > 0 ? erfolg : 'Keine Glücksfelder mehr.');
}

export function tafel(): TemplateResult {
  const { glueck, raster, s } = planer;
  // Exactly true, so the button for the test tile stays disabled until the state of the board has
  // been read.
  const drucker = planer.tafel?.drucker === true;
  const [art, text] = tafelstand();
  const n = glueck.felder.length;
  // The text field writes into `glueck` without drawing the page again. `live` compares with what
  // really stands in the input, so a text read from the server also replaces one typed there since
  // the last drawing.
  return html`<div class="stapel">
    <div class="karte">
      <h2>Tafel mit Feldnamen</h2>
      <p>Jedes Feld hat einen Namen wie auf dem Schachbrett, zum Beispiel C12. Der Name steht auf der Tafel und auf jedem Sticker. Wer klebt, sucht nur noch das Feld.</p>
      <p class="hinweis hinweis--${art}">${text}</p>
      <div class="knoepfe">
        <button type="button" class="knopf knopf--haupt" ?disabled=${!raster || s?.mosaicMode !== 'photomosaic'}
          @click=${festlegen}>Tafel festlegen</button>
        <button type="button" class="knopf knopf--umriss" ?disabled=${!raster} @click=${drucken}>Als PDF drucken</button>
        <button type="button" class="knopf knopf--umriss" ?disabled=${!drucker}
          title=${drucker ? '' : 'Kein Drucker eingerichtet'} @click=${testkachel}>Testkachel drucken</button>
      </div>
    </div>
    <div class="karte">
      <h2>Glücksfelder</h2>
      <p>Tippe Felder auf der Tafel an. Landet ein Foto darauf, feiert die Wand, und auf dem Sticker steht ein Stern. Höchstens 50.</p>
      <div class="tafelrahmen" ?hidden=${!raster}><canvas id="tafelbild"
        @click=${(e: MouseEvent) => raster && umschalten(getroffen(e, raster))}></canvas></div>
      <p class="leise">${
        raster
          ? `${raster.cols} Spalten × ${raster.rows} Zeilen, ${raster.aktivZahl} Felder im Motiv. Feld antippen: Glücksfeld an oder aus.`
          : 'Die Tafel erscheint hier, sobald es ein Motiv gibt.'
      }</p>
      <div class="knoepfe">
        <button type="button" class="knopf knopf--umriss" ?disabled=${!raster} @click=${zufaellige}>5 zufällige</button>
        <button type="button" class="knopf knopf--umriss" ?disabled=${n === 0} @click=${() => glueckAendern([])}>Alle entfernen</button>
        <span class="ziffern">${n} ${n === 1 ? 'Glücksfeld' : 'Glücksfelder'}</span>
      </div>
      <label class="feld"><span>Text an der Wand</span>
        <input type="text" maxlength="120" placeholder=${GLUECK_TEXT} .value=${live(glueck.text)}
          @input=${(e: Event) => {
            Object.assign(glueck, { text: (e.target as HTMLInputElement).value, offen: true });
          }}></label>
      <button type="button" class="knopf knopf--haupt" @click=${glueckSpeichern}>Glücksfelder speichern</button>
    </div>
  </div>`;
}
