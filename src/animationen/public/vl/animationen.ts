/*
 * Puts the exports of verzeichnis on window.vlAnimationen, for scripts without an import.
 */
import * as verzeichnis from '../../gemeinsam/verzeichnis.ts';

declare global {
  interface Window {
    vlAnimationen?: typeof verzeichnis;
  }
}
window.vlAnimationen = verzeichnis;
