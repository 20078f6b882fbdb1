import { bewegungRuht } from '../../seite/leinwand.ts';
import { plakatbewegung } from '../bewegung/seite/plakat.ts';
import { vorhang } from '../bewegung/seite/vorhang.ts';
import { plakatblaetter } from '../demo/seite/plakatblaetter.ts';

const PRUEFEN_MS = 120;

plakatblaetter();
vorhang();
if (!bewegungRuht()) {
  // Where no frames are drawn, the page stays as it is.
  let bilder = 0;
  requestAnimationFrame(() => bilder++);
  setTimeout(() => {
    if (bilder > 0) plakatbewegung();
  }, PRUEFEN_MS);
}
