/** Before the party: how large the mosaic may be. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { feierhinweis, giltAb } from '../../../cockpit/seite/feierhinweis.ts';
import { zahl } from '../../../cockpit/seite/worte.ts';
import { gemerkt, merken } from '../../../seite/gemerkt.ts';
import { ANGABEN, type Angabe } from '../../gemeinsam/rechner.ts';
import { giltJetzt } from '../gilt.ts';
import { MosaikRechner } from '../rechner.ts';
import { aendern, deckungFuer, melden, nachladen, planer } from './stand.ts';

const GEMERKT = 'mpRechner';

/**
 * Key, label and step of each input, in the order of the form. Limits and starting values come
 * from `ANGABEN`, and what was remembered overrides the latter.
 */
const FRAGEN: readonly (readonly [Angabe, titel: string, schritt: number])[] = [
  ['gaeste', 'Gäste', 1],
  ['stunden', 'Dauer (Stunden)', 0.5],
  ['jeGast', 'Aufnahmen je Gast', 0.1],
  ['kachel', 'Kachel (cm)', 0.5],
  ['breite', 'Wand breit (cm)', 1],
  ['hoehe', 'Wand hoch (cm)', 1],
];

/** As typed: an emptied field counts as its lower limit. */
export const angaben: Partial<Record<Angabe, unknown>> = {
  ...Object.fromEntries(FRAGEN.map(([angabe]) => [angabe, ANGABEN[angabe][2]])),
  ...gemerkt<Partial<Record<Angabe, unknown>>>(GEMERKT),
};

/**
 * Works out the plan from the inputs and leaves it in `planer.rechnung`, where the sentence, the
 * figures and the button find it. The aspect ratio isn't typed but taken from the motif, or 1.5
 * for 3:2 as long as there is none. The inputs are remembered on each run.
 */
function rechnen() {
  const { motiv } = planer;
  angaben.seitenverhaeltnis = motiv ? motiv.naturalWidth / motiv.naturalHeight : 1.5;
  merken(GEMERKT, angaben);
  planer.rechnung = MosaikRechner.rechnen(angaben, deckungFuer);
}

/**
 * What is typed is kept as a string, unchecked: `min` and `max` don't stop anybody from typing a
 * number beyond them. Each keystroke asks for a redraw.
 */
const frage = ([angabe, titel, schritt]: (typeof FRAGEN)[number]) => {
  const [von, bis] = ANGABEN[angabe];
  return html`<label class="feld"><span>${titel}</span>
    <input type="number" min=${von} max=${bis} step=${schritt} .value=${String(angaben[angabe] ?? '')}
      @input=${(e: Event) => {
        angaben[angabe] = (e.target as HTMLInputElement).value;
        planer.zeichnen();
      }}></label>`;
};

/**
 * The settings that `wandwerte` writes, by name; the two must be changed together.
 */
const ORTE = ['mosaicCols', 'mosaicMode'];
const wandwerte = (mosaicCols: number) => ({ mosaicCols, mosaicMode: 'photomosaic' });

async function uebernehmen() {
  if (!planer.rechnung?.passt) return;
  // Held before the first `await`, because typing meanwhile can replace `planer.rechnung`; the
  // message then still names the number that was sent.
  const { spalten } = planer.rechnung;
  const werte = wandwerte(spalten);
  if (!(await aendern('/api/settings', 'PUT', werte))) return;
  await nachladen();
  // Saved doesn't yet mean in force: only if the values apply now does the message say that the
  // wall has them, otherwise it tells from when they will.
  if (await giltJetzt(werte)) {
    melden('gut', `Die Wand hat jetzt ${spalten} Spalten. Danach die Tafel festlegen.`);
  } else melden('warn', giltAb(ORTE, 'Gespeichert.'));
}

/**
 * Picks the one sentence under the figures, the most serious case first: nothing fits, then too
 * few photos even for the smallest board, then whether wall or photos set the limit. The first
 * part becomes the ending of the hint's class; left empty, it gives plain text.
 */
function satz(): readonly [art: string, text: string] {
  const { motiv, rechnung } = planer;
  if (!rechnung?.passt) return ['warn', rechnung?.grund ?? ''];
  if (rechnung.zuKlein) {
    return [
      'warn',
      'Auch die kleinste Tafel braucht mehr Fotos, als ihr erwartet. Plant „Lücken füllen“ zum Schluss fest ein oder nehmt größere Kacheln.',
    ];
  }
  const { erwartet, felder, wandBegrenzt } = rechnung;
  const text = wandBegrenzt
    ? `Die Wand ist der Engpass: eure Fotos reichten für rund ${Math.round(erwartet * MosaikRechner.ZIEL)} Felder, auf die Fläche passen ${felder}. Kleinere Kacheln machen das Motiv feiner; sonst ist die Wand früh voll und neue Fotos ersetzen ältere.`
    : `Rund ${100 * MosaikRechner.ZIEL} % eurer Aufnahmen füllen das Motiv. Den Rest füllt die Wand zum Schluss mit passenden Farben.`;
  // Without a motif the figures rest on the assumed 3:2, so the sentence says so.
  return ['', motiv ? text : `${text} Ohne Motiv rechne ich mit einem Bild im Format 3:2.`];
}

export const kennzahl = (wert: string, name: string) =>
  html`<div class="kennzahl"><b>${wert}</b><span>${name}</span></div>`;

function ergebnis() {
  const { rechnung } = planer;
  if (!rechnung?.passt) return nothing;
  // Can be `null`, which is shown as a dash instead of a time.
  const { vollNachStunden: stunden } = rechnung;
  return html`<div class="kennzahlen">
    ${kennzahl(`${rechnung.spalten} × ${rechnung.zeilen}`, 'Spalten × Zeilen')}
    ${kennzahl(zahl(rechnung.felder), 'Felder im Motiv')}
    ${kennzahl(zahl(rechnung.erwartet), 'erwartete Aufnahmen')}
    ${kennzahl(`${rechnung.tafelBreite} × ${rechnung.tafelHoehe} cm`, 'Tafel')}
    ${kennzahl(stunden === null ? '–' : `~${zahl(stunden)} h`, 'bis die Wand voll ist')}
    ${kennzahl(zahl(rechnung.drucke), 'Sticker-Drucke')}
  </div>`;
}

export function vorher(): TemplateResult {
  // Must come first: everything below reads the result that it leaves in `planer`.
  rechnen();
  const { rechnung, s } = planer;
  // 0 stands for a plan that doesn't fit; it hides the party hint and disables the button.
  const spalten = rechnung?.passt ? rechnung.spalten : 0;
  // Columns and mode must both match. The right number of columns in another mode still leaves
  // something to take over.
  const schonDa = spalten > 0 && s?.mosaicCols === spalten && s.mosaicMode === 'photomosaic';
  const [art, text] = satz();
  return html`<div class="raster">
    <div class="karte">
      <h2>Euer Fest</h2>
      <div class="fragen">${FRAGEN.map(frage)}</div>
      <p class="leise">Erfahrungswert: an einer Fotobox entstehen je Gast ein bis drei Aufnahmen. Mit Handy-Uploads eher mehr.</p>
    </div>
    <div class="karte">
      <h2>So passt es</h2>
      ${ergebnis()}
      <p class=${art ? `hinweis hinweis--${art}` : ''}>${text}</p>
      ${
        spalten > 0 && !schonDa
          ? feierhinweis(ORTE, { offen: () => ({ werte: wandwerte(spalten) }) })
          : nothing
      }
      <button type="button" class="knopf knopf--haupt" ?disabled=${!spalten || !s || schonDa}
        @click=${uebernehmen}>${schonDa ? `Wand hat schon ${spalten} Spalten` : 'Spalten für die Wand übernehmen'}</button>
    </div>
  </div>`;
}
