import { element } from '../../seite/bau.ts';

/** Hands over each file that a guest takes or chooses with this field, the same one again too. */
export function dateiwahl(id: string, nehmen: (datei: File) => unknown): void {
  const feld = element<HTMLInputElement>(id);
  const uebernehmen = async () => {
    if (feld.files?.[0]) await nehmen(feld.files[0]);
    feld.value = '';
  };
  feld.onchange = uebernehmen;
  // On a slow line, guests choose before this script is here.
  queueMicrotask(uebernehmen);
}
