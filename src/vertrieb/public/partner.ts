/*
 * Runs the referral calculator: each choice goes through waehlen, which redraws everything from
 * one customer count.
 */
import { element } from '../../seite/bau.ts';
import { partnertexte, STUFEN, saeulen, tarife } from '../gemeinsam/partnertexte.ts';
import { beiKlick, fuellen } from '../seite/schleife.ts';
import { schreiben } from '../seite/stellen.ts';

let stufe = 0;

function waehlen(n: number) {
  // Clamps at both ends, so minus at step 0 stays at 0.
  stufe = Math.min(STUFEN.length - 1, Math.max(0, n));
  const kunden = STUFEN[stufe]!;
  fuellen('tarife', tarife(kunden));
  fuellen('saeulen', saeulen(kunden));
  schreiben(partnertexte(kunden));
}

// The button's position is the step, so tarife must follow the order of STUFEN.
beiKlick('tarife', (_, n) => {
  waehlen(n);
  document.querySelectorAll<HTMLElement>('.empfehlung .vl-schalter')[n]?.focus();
});
element('weniger').addEventListener('click', () => waehlen(stufe - 1));
element('mehr').addEventListener('click', () => waehlen(stufe + 1));
waehlen(0);
