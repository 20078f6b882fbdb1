import { Abgelehnt, senden, type Umstaende } from '../../seite/netz.ts';
import { schluesselMerken } from '../../seite/schluessel.ts';
import { eingabe } from './dialog.ts';

let frage: Promise<boolean> | undefined;

/** Several requests may lack the key at once; the operator is asked one time. */
function schluesselErfragen(): Promise<boolean> {
  frage ??= eingabe({
    titel: 'Gerätekennung',
    text: 'Sie steht am Rechner der Box unter „Update & Support“, auch unter „Alle Einstellungen“ im Bereich „Gerät“, und beginnt mit VELMARIS-.',
  }).then((kennung) => {
    frage = undefined;
    if (kennung) schluesselMerken(kennung);
    return kennung !== null;
  });
  return frage;
}

/** Like `senden`, for what only the operator may do: a device without the key is asked for it. */
export async function alsBetreiber<T>(
  adresse: string,
  methode = 'GET',
  daten?: unknown,
  kennung?: string,
  umstaende?: Umstaende,
): Promise<T> {
  const versuch = () => senden<T>(adresse, methode, daten, kennung, umstaende);
  try {
    return await versuch();
  } catch (fehler) {
    const fehltSchluessel = fehler instanceof Abgelehnt && fehler.status === 401;
    if (!fehltSchluessel || !(await schluesselErfragen())) throw fehler;
    return versuch();
  }
}
