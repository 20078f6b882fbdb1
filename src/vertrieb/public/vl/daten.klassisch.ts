/*
 * Puts the exports of the data module on window as vlDaten, where scripts can read them without an
 * import.
 */
import * as daten from '../../gemeinsam/daten.ts';

declare global {
  interface Window {
    vlDaten: typeof daten;
  }
}
window.vlDaten = daten;
