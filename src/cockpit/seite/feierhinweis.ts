import { html, nothing } from 'lit-html';
import { laufendeFeier } from './speichern.ts';

/**
 * Why the booth goes on as before although something else was saved here: a running party lies over one
 * of these settings. To be drawn after the settings were read.
 */
export function feierhinweis(orte: readonly string[], feier = laufendeFeier()) {
  const felder = new Set(feier?.felder);
  if (!feier || !orte.some((ort) => felder.has(ort.split('.')[0] ?? ''))) return nothing;
  return html`<div class="hinweis"><span>Gerade läuft „${feier.name}“ mit eigener Auswahl. Was du hier änderst, zeigt die Box danach.
    <a href="/projekte.html">Zur Feier</a></span></div>`;
}
