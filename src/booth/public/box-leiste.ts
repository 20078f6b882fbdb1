/** Lets the guests choose the language of the booth. Without it the booth speaks German. */
import { boxLeiste } from '../seite/leiste.ts';
import { boothSprache } from '../seite/sprache.ts';

export type BoothSprache = typeof boothSprache;
export type BoxLeiste = typeof boxLeiste;

declare global {
  interface Window {
    BoothSprache: BoothSprache;
    BoxLeiste: BoxLeiste;
  }
}

window.BoothSprache = boothSprache;
window.BoxLeiste = boxLeiste;
