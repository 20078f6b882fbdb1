/*
 * Puts the help texts on window, where hilfe.ts looks for them.
 */
import { type Hilfegruppe, vlHilfe } from '../../gemeinsam/hilfe.ts';

declare global {
  interface Window {
    vlHilfe?: readonly Hilfegruppe[];
  }
}
window.vlHilfe = vlHilfe;
