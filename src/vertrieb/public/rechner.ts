/*
 * Recalculates the calculator page in the browser whenever a slider or the package choice changes.
 * The page markup supplies the sliders and result places, and rechnen reads all of them afresh
 * each time; the one value kept between runs is the package price.
 */
import { element } from '../../seite/bau.ts';
import { paketPreise } from '../gemeinsam/daten.ts';
import { STARTWERTE, verdiensttexte } from '../gemeinsam/verdiensttexte.ts';
import { schreiben, wahl } from '../seite/stellen.ts';

const regler = [...document.querySelectorAll<HTMLInputElement>('input[data-vl-ein]')];
const balken = element('marge');
let paketPreis = 0;

function rechnen() {
  // Builds an object from slider name to number. If an input yields NaN, its start value stands
  // in, and 0 if there is none under that name.
  const werte = Object.fromEntries(
    regler.map(({ dataset: { vlEin = '' }, valueAsNumber }) => [
      vlEin,
      Number.isFinite(valueAsNumber) ? valueAsNumber : (STARTWERTE[vlEin] ?? 0),
    ]),
  );
  // The start values come first in the spread, so slider values override them and keys without a
  // slider keep their default.
  const ergebnis = verdiensttexte({ ...STARTWERTE, ...werte }, paketPreis);
  schreiben(ergebnis.texte);
  balken.style.width = `${ergebnis.balken}%`;
}

for (const eingabe of regler) {
  // A browser that comes back to the page would bring old positions with it.
  eingabe.value = String(STARTWERTE[eingabe.dataset.vlEin ?? ''] ?? 0);
  eingabe.addEventListener('input', rechnen);
  eingabe.addEventListener('change', rechnen);
}
// The index has to fit the order of paketPreise(), from which the page numbered its buttons. A
// further package needs its id added here.
wahl(['p0', 'p1', 'p2'], (n) => {
  paketPreis = paketPreise()[n]!.preis;
  rechnen();
});
// The sliders were set back by code, which fires no input event, so the first calculation has to
// be started by hand.
rechnen();
