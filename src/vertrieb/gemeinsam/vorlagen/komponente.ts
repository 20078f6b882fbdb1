import { html, type Inhalt, type Markup } from '../../../gemeinsam/markup.ts';

/** What a template page tells where no script runs. */
export const ohneSkript = (inhalt: Inhalt): Markup => html`<noscript>${inhalt}</noscript>`;

/** Where there is nothing to tell but what one could try. */
export const NUR_MIT_SKRIPT = ohneSkript(
  html`<p class="vl-lead">Zum Ausprobieren braucht diese Seite JavaScript.</p>`,
);

/** The component of a template page, after the runner that it needs. */
export const komponente = (quelle: string): string =>
  `<script src="/vl/dc.js"></script><script type="text/x-dc">${quelle}</script>`;

/** Data as it may stand in a component. */
export const daten = (wert: unknown): string => JSON.stringify(wert).replaceAll('<', '\\u003c');

/** Buttons of which one is chosen; the component lists them as `name`, `an` and `tun`. */
export const wahlreihe = (liste: string, was: string): string =>
  `<div class="vl-chips" role="group" aria-label="${was}"><sc-for list="{{ ${liste} }}" as="w"><button type="button" class="vl-badge vl-chip" aria-pressed="{{ w.an }}" onClick="{{ w.tun }}">{{ w.name }}</button></sc-for></div>`;
