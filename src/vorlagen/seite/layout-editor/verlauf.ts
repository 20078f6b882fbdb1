import type { Layout, Vorlage } from '../../gemeinsam/vorlage.ts';
import { editor, render } from './stand.ts';

// Undo and redo. A step is a copy of the template before it.

export interface Stand {
  tpl: Vorlage;
  layout: Layout;
}

const HOECHSTENS = 60;
let hist: Stand[] = [];
let redoStack: Stand[] = [];
let offen = '';
let horcher: () => void = () => {};

/** A copy of its own that shares the texts, since a picture is a text of several megabytes. */
export function kopie<T>(wert: T): T {
  if (Array.isArray(wert)) return wert.map(kopie) as T;
  if (wert === null || typeof wert !== 'object') return wert;
  return Object.fromEntries(Object.entries(wert).map(([feld, w]) => [feld, kopie(w)])) as T;
}

export const jetzt = (): Stand => kopie({ tpl: editor.tpl, layout: editor.layout });

/** Hears of every change, also of those that undo and redo make. */
export function beiAenderung(hoeren: () => void): void {
  horcher = hoeren;
}

function geaendert(): void {
  horcher();
  render();
}

/**
 * Changes the template. Changes that follow each other under the same name are one step back, until
 * `schrittEnde`: a drag, a word that is typed.
 */
export function aendern(tun: () => void, schritt = ''): void {
  if (!schritt || schritt !== offen) {
    hist = [...hist, jetzt()].slice(-HOECHSTENS);
    redoStack = [];
  }
  offen = schritt;
  tun();
  geaendert();
}

export function schrittEnde(): void {
  offen = '';
}

function springen(von: Stand[], nach: Stand[]): void {
  const ziel = von.pop();
  if (!ziel) return;
  nach.push(jetzt());
  offen = '';
  Object.assign(editor, ziel, { selected: null });
  geaendert();
}

export const undo = (): void => springen(hist, redoStack);
export const redo = (): void => springen(redoStack, hist);
export const schritte = () => ({ zurueck: hist.length, vor: redoStack.length });

/** Begins with a template; `vorher` is a state of it that one step back leads to. */
export function neuBeginnen(stand: Stand, vorher?: Stand): void {
  hist = vorher ? [vorher] : [];
  redoStack = [];
  offen = '';
  Object.assign(editor, stand, { selected: null });
  render();
}
