/** Pictures that develop when they are seen, and a print that slides out of its box once. */
import { bewegungRuht } from '../../../seite/leinwand.ts';
import { beiSicht } from '../seite/sicht.ts';

if (!bewegungRuht() && 'IntersectionObserver' in window) {
  beiSicht(document.querySelectorAll('.enthuellen'), 'entwickelt', 0.22, 8);
  const szene = document.querySelector('.szene');
  if (szene) beiSicht([szene], 'laeuft', 0.3);
}
