/** Parts of the pages that reckon with the visitor. */
import { html, type Inhalt } from '../../gemeinsam/markup.ts';

/** A place that the page script writes, with what stands there at first. */
export const platz = (name: string, anfangs: Inhalt) =>
  html`<span data-vl-aus="${name}">${anfangs}</span>`;

/** One of several choices. */
export const schalter = (name: string, text: string, an = false) =>
  html`<button type="button" class="vl-schalter${an && ' on'}" data-vl-attr-class="${name}" aria-pressed="${String(an)}">${text}</button>`;

/** A line of a bill; one with a name comes and goes. */
export const zeile = (was: Inhalt, wert: Inhalt, ein?: string) =>
  html`<div class="plan__zeile"${ein && html` data-vl-ein="${ein}" hidden`}><span>${was}</span><span>${wert}</span></div>`;
