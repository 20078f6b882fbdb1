import { html, nothing } from 'lit-html';
import { laufendeFeier } from './speichern.ts';

/** The running party, if it lies over one of these settings. To be asked after they were read. */
function feierUeber(orte: readonly string[], feier = laufendeFeier()) {
  const felder = new Set(feier?.felder);
  return orte.some((ort) => felder.has(ort.split('.')[0] ?? '')) ? feier : null;
}

/** Why the booth goes on as before although something else was saved here. */
export function feierhinweis(orte: readonly string[], laufende = laufendeFeier()) {
  const feier = feierUeber(orte, laufende);
  if (!feier) return nothing;
  return html`<div class="hinweis"><span>Gerade läuft „${feier.name}“ mit eigener Auswahl. Was du hier änderst, zeigt die Box danach.
    <a href="/projekte.html">Zur Feier</a></span></div>`;
}

/** What to say of settings that were just saved: `sofort`, unless guests see them only later. */
export function giltAb(orte: readonly string[], sofort: string): string {
  const feier = feierUeber(orte);
  return feier ? `Gespeichert. Die Box zeigt es nach „${feier.name}“.` : sofort;
}
