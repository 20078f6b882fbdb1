import { datumText } from '../../../gemeinsam/tage.ts';
import { bauen, erraten } from '../../gemeinsam/feier.ts';
import { anlaesseLaden } from '../../seite/anlaesse.ts';
import { oeffnen } from '../../seite/dialog.ts';
import { fragen } from '../../seite/fragen.ts';
import { symbol } from '../../seite/symbole.ts';

/** The dialog for parties, for pages and add-ons that reach it from outside. */
export const VLProjektNeu = { oeffnen, fragen, bauen, erraten, symbol, datumText, anlaesseLaden };

declare global {
  interface Window {
    VLProjektNeu: typeof VLProjektNeu;
  }
}
window.VLProjektNeu = VLProjektNeu;
