import { Abgelehnt, senden, type Umstaende } from '../../seite/netz.ts';
import { betreiberSchluessel, schluesselMerken } from '../../seite/schluessel.ts';
import { eingabe } from './dialog.ts';

const WO =
  'Sie steht am Rechner der Box unter „Update & Support“, auch unter „Alle Einstellungen“ im Bereich „Gerät“, und beginnt mit VELMARIS-.';

let frage: Promise<boolean> | undefined;

/** Several requests may lack the key at once; the operator is asked one time. */
function schluesselErfragen(text: string): Promise<boolean> {
  frage ??= eingabe({ titel: 'Gerätekennung', text }).then((kennung) => {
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
  let text = WO;
  for (;;) {
    const schluessel = betreiberSchluessel();
    try {
      return await senden<T>(adresse, methode, daten, kennung, umstaende);
    } catch (fehler) {
      const fehltSchluessel = fehler instanceof Abgelehnt && fehler.status === 401;
      if (!fehltSchluessel) throw fehler;
      // Another request may have asked meanwhile.
      if (schluessel === betreiberSchluessel() && !(await schluesselErfragen(text))) throw fehler;
      text = `Diese Kennung passt nicht. ${WO}`;
    }
  }
}
