/*
 * Hands three functions of the loop module to other scripts as `window.vlSchleife` and starts
 * `sammeln` once the document is parsed.
 */
import { beiKlick, fuellen, sammeln, vorhanden } from '../../seite/schleife.ts';

declare global {
  interface Window {
    vlSchleife: { fuellen: typeof fuellen; beiKlick: typeof beiKlick; vorhanden: typeof vorhanden };
  }
}
window.vlSchleife = { fuellen, beiKlick, vorhanden };
if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', sammeln);
else sammeln();
