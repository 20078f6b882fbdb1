/*
 * Turns single SVG path strings into icons hidden from screen readers, drawn either from the
 * shared drawings by name or from here.
 */
import { html } from 'lit-html';
import { ZEICHNUNGEN } from '../../../seite/gemeinsam/zeichnungen.ts';

const strich = (pfad: string) =>
  html`<svg class="ic" viewBox="0 0 24 24" aria-hidden="true"><path d=${pfad}></path></svg>`;

export const zeichen = (name: keyof typeof ZEICHNUNGEN) => strich(ZEICHNUNGEN[name]);

export const MIKROFON = strich(
  'M12 3a3 3 0 0 1 3 3v5.5a3 3 0 0 1-6 0V6a3 3 0 0 1 3-3zM5.5 11.5a6.5 6.5 0 0 0 13 0M12 18v3M8.5 21h7',
);
