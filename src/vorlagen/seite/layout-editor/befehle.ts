/** What is done with the selected element by button or key. */
import { meldung } from '../../../cockpit/seite/meldung.ts';
import type { Ebene } from '../../gemeinsam/vorlage.ts';
import { wortmass } from './buehne.ts';
import { SNAP_M } from './einrasten.ts';
import { allItems, editor, gewaehlt } from './stand.ts';
import { ebeneTauschen, massVon, obenauf, setzen } from './teile.ts';
import { aendern, kopie, redo, schrittEnde, undo } from './verlauf.ts';

/** Runs with the selected element, or says that there is none. */
const mitWahl = (tun: (ebene: Ebene) => void): void => {
  const ebene = gewaehlt();
  if (ebene) tun(ebene);
  else meldung('Erst ein Element auswählen', 'warnung');
};

const GRENZEN = {
  cells: [12, 'Maximal 12 Foto-Zellen'],
  images: [6, 'Maximal 6 Bilder'],
  extras: [16, 'Maximal 16 freie Elemente'],
} as const;
export type Liste = keyof typeof GRENZEN;

/**
 * Leads from the kind of an element to its list in the layout. Text lines and the QR have no list,
 * so they must be dealt with before a lookup here.
 */
const LISTEN = { zelle: 'cells', bild: 'images', frei: 'extras' } as const;

/** Whether the sheet holds one more of these; says so when it doesn't. */
export function nochPlatz(liste: Liste): boolean {
  const [hoechstens, text] = GRENZEN[liste];
  const frei = editor.layout[liste].length < hoechstens;
  if (!frei) meldung(text, 'warnung');
  return frei;
}

/** Adds an element above all others and selects it; false when the sheet is full. */
export function dazu(liste: Liste, element: Ebene['element']): boolean {
  if (!nochPlatz(liste)) return false;
  aendern(() => {
    (editor.layout[liste] as Ebene['element'][]).push(element);
    obenauf(element);
  });
  return true;
}

export const duplizieren = (): void =>
  mitWahl((ebene) => {
    if (ebene.art === 'text' || ebene.art === 'qr') {
      meldung('Die drei festen Zeilen und der QR gibt es nur einmal', 'warnung');
      return;
    }
    const { x, y, w, h } = ebene.element;
    // The copy is shifted by 4 % of the sheet but held inside it: with w = 0.3 and x = 0.68 it
    // lands at 0.7 instead of 0.72.
    const zweites = {
      ...kopie(ebene.element),
      x: Math.min(1 - w, x + 0.04),
      y: Math.min(1 - h, y + 0.04),
    };
    dazu(LISTEN[ebene.art], zweites);
  });

export function entfernen(): void {
  const ebene = gewaehlt();
  if (!ebene) return;
  const { layout, tpl } = editor;
  // Refused before aendern is called, so the layout stays untouched.
  if (ebene.art === 'zelle' && layout.cells.length === 1) {
    meldung('Mindestens 1 Foto-Zelle', 'warnung');
    return;
  }
  // A text line can't be taken out, so it is emptied instead. Other elements are cut out by their
  // index, which is why the selection, now pointing at nothing, is cleared in the same change.
  aendern(() => {
    if (ebene.art === 'qr') layout.qr = null;
    else if (ebene.art === 'text') tpl[ebene.zeile] = '';
    else layout[LISTEN[ebene.art]].splice(ebene.i, 1);
    editor.selected = null;
  });
}

export const ebeneSchieben = (richtung: 1 | -1): void =>
  mitWahl(({ element }) => {
    const alle = allItems();
    const i = alle.findIndex((e) => e.element === element);
    // At either end of the stack there is no neighbour, and no change is started.
    if (alle[i + richtung]) aendern(() => ebeneTauschen(element, richtung));
  });

export type Kante = 'links' | 'mitteX' | 'rechts' | 'oben' | 'mitteY' | 'unten';
const ANTEIL = { links: 0, oben: 0, mitteX: 0.5, mitteY: 0.5, rechts: 1, unten: 1 };

export const ausrichten = (kante: Kante): void =>
  mitWahl((ebene) => {
    const achse = kante === 'links' || kante === 'mitteX' || kante === 'rechts' ? 'x' : 'y';
    const text = ebene.art === 'text';
    const { w, h } = text ? wortmass(ebene) : massVon(ebene);
    // The cap keeps frei from turning negative for oversized elements. For text it also leaves
    // room for both margins, so the left target can't lie beyond the right one.
    const laenge = Math.min(text ? 1 - 2 * SNAP_M : 1, achse === 'x' ? w : h);
    const frei = 1 - laenge;
    // Twice the share gives the index 0, 1 or 2. For 'rechts' and a width of 0.3, frei is 0.7 and
    // the target 0.7 - SNAP_M.
    const ziel = [SNAP_M, frei / 2, frei - SNAP_M][2 * ANTEIL[kante]]!;
    // A text line is placed by its middle.
    aendern(() => setzen(ebene, { [achse]: text ? ziel + laenge / 2 : ziel }));
  });

// Keys

const PFEILE: Record<string, readonly [number, number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

const MIT_STRG: Record<string, (e: KeyboardEvent) => void> = {
  z: (e) => (e.shiftKey ? redo() : undo()),
  y: redo,
  d: duplizieren,
};

const inFeld = (ziel: EventTarget | null) =>
  ziel instanceof Element && ziel.matches('input, select, textarea');

/** Answers a key press; true when it was one of the editor's own. */
function taste(e: KeyboardEvent): boolean {
  if (e.ctrlKey || e.metaKey) {
    // Lower case, because with Shift held the key arrives as 'Z', which is needed for redo.
    const befehl = MIT_STRG[e.key.toLowerCase()];
    befehl?.(e);
    // Unknown combinations return false and so stay with the browser, such as copying. A known one
    // counts as handled even if nothing is selected.
    return !!befehl;
  }
  const ebene = gewaehlt();
  if (!ebene) return false;
  if (e.key === 'Delete' || e.key === 'Backspace') {
    entfernen();
    return true;
  }
  const pfeil = PFEILE[e.key];
  if (!pfeil) return false;
  const schritt = e.shiftKey ? 10 : 1;
  const { x, y } = massVon(ebene);
  // A step is one pixel of the sheet, or ten with Shift, turned into a fraction: on a width of
  // 1200, ten pixels are about 0.0083.
  const neu = { x: x + (pfeil[0] * schritt) / editor.W, y: y + (pfeil[1] * schritt) / editor.H };
  aendern(() => setzen(ebene, neu), 'pfeil');
  return true;
}

window.addEventListener('keydown', (e) => {
  // While someone types in a field or a dialog is open, Backspace and the arrows belong there and
  // must not change the layout.
  if (inFeld(e.target) || document.querySelector('dialog[open]')) return;
  // Stops the browser's own answer, such as scrolling on an arrow key, just for keys the editor
  // has used.
  if (taste(e)) e.preventDefault();
});
// A held arrow key repeats keydown and calls aendern with 'pfeil' each time; schrittEnde follows
// once the key is released.
window.addEventListener('keyup', (e) => {
  if (PFEILE[e.key] && !inFeld(e.target)) schrittEnde();
});
