/** The booth while nobody uses it: how it notices that somebody comes, and that somebody has gone. */
import { bewegungBeobachten } from '../seite/ruhe/bewegung.ts';
import { wacheVerdrahten } from '../seite/ruhe/wache.ts';
import { weggangBeobachten } from '../seite/ruhe/weggang.ts';
import { VORSCHAU } from '../seite/stand.ts';
import '../seite/ruhe/bewegungsstart.ts';

if (!VORSCHAU) {
  bewegungBeobachten();
  weggangBeobachten();
  wacheVerdrahten();
}
