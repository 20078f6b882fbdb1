import type { Projektansicht, Projektliste } from '../../../galerie/gemeinsam/projekt.ts';
import { holen, senden } from '../../../seite/netz.ts';

let gelesen: Projektansicht[] | undefined;
let unterwegs = false;

/** The galleries that a button can lead to; nothing until they are read, which `danach` hears of. */
export function projekte(danach: () => void): readonly Projektansicht[] | undefined {
  if (!gelesen && !unterwegs) {
    unterwegs = true;
    holen<Projektliste>('/api/galerie-projekte').then((antwort) => {
      gelesen = antwort?.projekte ?? [];
      danach();
    });
  }
  return gelesen;
}

/** The galleries as they are now. */
export async function frischeProjekte(): Promise<readonly Projektansicht[]> {
  gelesen = (await senden<Projektliste>('/api/galerie-projekte', 'GET')).projekte;
  return gelesen;
}
