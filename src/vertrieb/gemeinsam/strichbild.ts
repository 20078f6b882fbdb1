import { html, type Markup } from '../../gemeinsam/markup.ts';
import { ZEICHNUNGEN } from '../../seite/gemeinsam/zeichnungen.ts';

/** A drawing of the icon kit that stands in the page as it is delivered. */
export const strichbild = (name: string): Markup =>
  html`<svg class="vl-strichbild" viewBox="0 0 24 24" aria-hidden="true"><path d="${ZEICHNUNGEN[name as keyof typeof ZEICHNUNGEN]}"/></svg>`;
