import type { Projektansicht, Projektliste } from '../../../galerie/gemeinsam/projekt.ts';
import { holen, senden } from '../../../seite/netz.ts';

const NOCHMAL_MS = 5000;

let gelesen: Projektansicht[] | undefined;
let unterwegs = false;

/** The galleries that a button can lead to; nothing until they are read. `danach` draws the page again. */
export function projekte(danach: () => void): readonly Projektansicht[] | undefined {
  if (!gelesen && !unterwegs) {
    unterwegs = true;
    holen<Projektliste>('/api/galerie-projekte').then((antwort) => {
      unterwegs = false;
      if (antwort) gelesen = antwort.projekte;
      // Who still needs them then asks once more.
      setTimeout(danach, antwort ? 0 : NOCHMAL_MS);
    });
  }
  return gelesen;
}

/** The galleries as they are now. */
export async function frischeProjekte(): Promise<readonly Projektansicht[]> {
  gelesen = (await senden<Projektliste>('/api/galerie-projekte', 'GET')).projekte;
  return gelesen;
}
