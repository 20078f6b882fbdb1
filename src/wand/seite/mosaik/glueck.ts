/*
 * Announces a win on a lucky field: fills the box on the page, shows it with confetti and hides it
 * again after seven seconds.
 */
import type {} from '../../../animationen/public/konfetti.ts';
import { element } from '../../../seite/bau.ts';
import { danach } from '../../../seite/bereit.ts';
import { neuStarten, zierde } from '../../../seite/zierde.ts';

const FEIER_MS = 7000;
const TEXT = 'Das Bild auf diesem Feld gewinnt eine Überraschung. Bitte an der Box melden.';

/** A photo came to a lucky field: the whole hall sees which. */
export function glueckFeiern(feld: string, text = ''): void {
  const kasten = element('glueck');
  kasten.querySelector('h2')!.textContent = `Glücksfeld ${feld}!`;
  // A text of nothing but spaces counts as none and gives way to the standard sentence.
  kasten.querySelector('p')!.textContent = text.trim() || TEXT;
  kasten.hidden = false;
  neuStarten(kasten, 'auf');
  zierde('Konfetti', () => window.VelmarisConfetti?.burst({ count: 160 }));
  danach(kasten, FEIER_MS, () => {
    kasten.hidden = true;
  });
}
