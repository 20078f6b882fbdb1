// Helps for working in the print layout editor: elements snap to each other, the latest photos fill
// the cells, the paper in the box is checked, and a frame can be dropped onto the sheet.
import { render as zeigen } from 'lit-html';
import { feld } from '../../cockpit/seite/felder.ts';
import { einstellungen } from '../../cockpit/seite/speichern.ts';
import { bau, element } from '../../seite/bau.ts';
import { gemerkterText, textMerken } from '../../seite/gemerkt.ts';
import { formatSchluessel, papierFuer } from '../gemeinsam/formate.ts';
import { beispielFotos } from '../seite/beispielfotos.ts';
import { zellBild } from '../seite/layout-editor/blattbild.ts';
import { rahmenAuflegen } from '../seite/layout-editor/einfuegen.ts';
import {
  type Achse,
  applySnap,
  hideGuides,
  linieDa,
  linieZeigen,
  SNAP_TOL,
} from '../seite/layout-editor/einrasten.ts';
import { allItems, editor, render } from '../seite/layout-editor/stand.ts';
import { massVon } from '../seite/layout-editor/teile.ts';
import { rohFotos } from '../seite/rohfotos.ts';

// Two switches, which this browser remembers

const SCHALTER = {
  'vl-de-einrasten': 'Einrasten',
  'vl-de-echt': 'Echte Fotos zeigen',
};
/**
 * The keys double as the names under which the browser stores each switch.
 */
type Schalter = keyof typeof SCHALTER;

/**
 * Only a stored '0' switches off; in a browser that has stored nothing, both are on.
 */
const an: Record<Schalter, boolean> = {
  'vl-de-einrasten': gemerkterText('vl-de-einrasten') !== '0',
  'vl-de-echt': gemerkterText('vl-de-echt') !== '0',
};
const arbeiten = bau('div');
element('weitergeben').before(bau('section', {}, bau('h3', {}, 'Arbeiten'), arbeiten));

function schalterZeichnen(): void {
  const schalter = (Object.keys(SCHALTER) as Schalter[]).map((name) =>
    feld({ art: 'schalter', titel: SCHALTER[name] }, an[name], () => {
      // The state is kept before anything is redrawn, because the switches and the sheet both read
      // it from `an`.
      an[name] = !an[name];
      textMerken(name, an[name] ? '1' : '0');
      hideGuides();
      schalterZeichnen();
      render();
    }),
  );
  zeigen(schalter, arbeiten);
}
schalterZeichnen();

// Snapping to the other elements

let altTaste = false;
for (const ereignis of ['keydown', 'keyup', 'blur'] as const) {
  window.addEventListener(ereignis, (e) => {
    // A blur is no keyboard event and passes this check, which releases the key. Without it, Alt
    // would stay held after switching windows, as its keyup goes elsewhere.
    if (e instanceof KeyboardEvent && e.key !== 'Alt') return;
    altTaste = ereignis === 'keydown';
  });
}

/** The parts of a box that meet a line: both edges and the middle; a point has only itself. */
const bezuege = (laenge: number) => (laenge ? [0, laenge, laenge / 2] : [0]);

/**
 * Compares each reference point of the moved box with each line of every other element and takes
 * the closest pair. A box 0.3 wide at 0.203 has its right edge at 0.503; next to a line at 0.5 it
 * moves to 0.5 − 0.3 = 0.2, if 0.003 is within the tolerance.
 */
function amNachbarn(ort: Record<Achse, number>, achse: Achse, laenge: number): void {
  const seite = achse === 'x' ? 'w' : 'h';
  let bester = { abstand: SNAP_TOL, linie: 0, ort: 0 };
  for (const nachbar of allItems()) {
    // The moved element would otherwise match its own lines at distance 0 and never leave its
    // place. This works by identity, so `ort` has to be the element itself and not a copy.
    if (nachbar.element === ort) continue;
    const mass = massVon(nachbar);
    for (const linie of bezuege(mass[seite]).map((b) => mass[achse] + b)) {
      for (const bezug of bezuege(laenge)) {
        const abstand = Math.abs(ort[achse] + bezug - linie);
        if (abstand < bester.abstand) bester = { abstand, linie, ort: linie - bezug };
      }
    }
  }
  // An unchanged distance means that nothing came closer than the tolerance.
  if (bester.abstand === SNAP_TOL) return;
  ort[achse] = bester.ort;
  linieZeigen(achse, bester.linie);
}

// The built-in snapping goes first; neighbours are asked only on an axis where it has drawn no
// line. Switched off or with Alt held, neither applies and leftover guides vanish.
applySnap.umhuellen((bisher) => (ort, w, h) => {
  if (!an['vl-de-einrasten'] || altTaste) return hideGuides();
  bisher(ort, w, h);
  if (!linieDa('x')) amNachbarn(ort, 'x', w);
  if (!linieDa('y')) amNachbarn(ort, 'y', h);
});

// Real photos in the cells

const MUSTER = 4;
/**
 * Samples stand in until the real photos arrive, so the modulo below has a list to work with.
 */
let fotos: string[] = beispielFotos(1200, 800);

zellBild.umhuellen((bisher) => (i) => (an['vl-de-echt'] ? fotos[i % fotos.length]! : bisher(i)));

rohFotos(MUSTER).then((echte) => {
  // Real photos come first, samples fill the remaining places.
  fotos = [...echte, ...fotos].slice(0, MUSTER);
  render();
});

// Whether the format fits the paper in the box

const papierkasten = bau('p', { class: 'hinweis', role: 'status', hidden: true });
element('formatmasse').after(papierkasten);
let papier: string | undefined;

function papierPruefen(): void {
  // Until the settings have supplied a paper size, the notice stays hidden.
  if (!papier) return;
  const noetig = papierFuer(formatSchluessel(editor.tpl));
  const mal = (format: string) => format.replace('x', '×');
  const passt = noetig === papier;
  papierkasten.hidden = false;
  papierkasten.className = `hinweis hinweis--${passt ? 'gut' : 'warn'}`;
  papierkasten.textContent = passt
    ? `Passt zum Papier in der Box (${mal(papier)}).`
    : `Achtung: Diese Vorlage braucht ${mal(noetig)}, in der Box ist ${mal(papier)} eingestellt. Der Druck würde beschnitten oder verkleinert.`;
}

// Runs after every drawing, since the template and with it the needed paper may have changed. The
// check must not call `render` itself, or the two would call each other endlessly.
render.umhuellen((bisher) => () => {
  bisher();
  papierPruefen();
});
einstellungen().then(({ druck }) => {
  if (druck) papier = druck.papierformat || '10x15';
  render();
});

// A frame dropped onto the sheet

const flaeche = element('flaeche');
const ziehtDatei = (e: DragEvent) => !!e.dataTransfer?.types.includes('Files');

flaeche.addEventListener('dragover', (e) => {
  if (!ziehtDatei(e)) return;
  // Only a cancelled dragover lets the browser deliver a drop here.
  e.preventDefault();
  flaeche.classList.add('ablegen');
});
flaeche.addEventListener('dragleave', () => flaeche.classList.remove('ablegen'));
flaeche.addEventListener('drop', (e) => {
  flaeche.classList.remove('ablegen');
  if (!ziehtDatei(e)) return;
  // Keeps the browser from opening the dropped file in place of the editor.
  e.preventDefault();
  const datei = e.dataTransfer?.files[0];
  if (datei) rahmenAuflegen(datei);
});
