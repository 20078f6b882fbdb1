/** Pages that explain one thing: their parts come in while the visitor reads on. */
import { bewegungRuht } from '../../../seite/leinwand.ts';
import { reihen } from '../seite/reihen.ts';

if (!bewegungRuht()) {
  reihen(88, [
    ['.vl-karte', 30, 0.96, 0.08],
    ['.vl-schritte > li', 24, 0.96, 0.1],
    ['.vl-duo > *', 30, 0.96, 0.08],
    ['.vl-akk__zeile, main details', 18, 1, 0.04],
    ['.tabelle', 30, 1, 0.08],
    ['.vl-bild--schirm', 40, 0.94, 0.08],
  ]);
}
