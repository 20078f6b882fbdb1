/*
 * Puts a dialog over the page and draws its content with lit-html; callers keep their state in
 * variables of their own and call `neu` after changing them.
 */
import { render, type TemplateResult } from 'lit-html';
import { auflegen } from '../../../cockpit/seite/dialog.ts';
import { bau } from '../../../seite/bau.ts';

export interface Blatt {
  neu(): void;
  zu(): void;
}

/** A sheet over the remote control; `inhalt` draws it each time that `neu` is called. */
export function blatt(
  titel: string,
  inhalt: (dieses: Blatt) => TemplateResult,
  beimSchliessen = () => {},
): Blatt {
  const dialog = bau('dialog', { class: 'blatt', 'aria-label': titel, autofocus: true });
  const dieses: Blatt = {
    neu: () => void render(inhalt(dieses), dialog),
    // The arrow looks `zu` up late: the first drawing below runs before that const has its value.
    zu: () => zu(),
  };
  dieses.neu();
  dialog.addEventListener('close', beimSchliessen);
  const zu = auflegen(dialog);
  return dieses;
}

export const blattOffen = (): boolean => document.querySelector('dialog[open]') !== null;
