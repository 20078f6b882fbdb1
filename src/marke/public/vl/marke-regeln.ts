/*
 * Puts the brand rules on `window`, where the classic script finds them.
 */
import * as regeln from '../../gemeinsam/regeln.ts';

declare global {
  interface Window {
    VlMarkeRegeln: typeof regeln;
  }
}

window.VlMarkeRegeln = regeln;
