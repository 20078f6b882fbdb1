import { Abgelehnt, senden, type Umstaende } from '../../seite/netz.ts';
import {
  betreiberSchluessel,
  getippterSchluessel,
  schluesselMerken,
} from '../../seite/schluessel.ts';
import { eingabe } from './dialog.ts';

const WO =
  'Sie steht am Rechner der Box unter „Update & Support“, auch unter „Alle Einstellungen“ im Bereich „Gerät“, und beginnt mit VELMARIS-.';

let frage: Promise<boolean> | undefined;

/** Several requests may lack the key at once; the operator is asked one time. */
function schluesselErfragen(text: string): Promise<boolean> {
  frage ??= eingabe({ titel: 'Gerätekennung', text }).then((kennung) => {
    frage = undefined;
    if (kennung) schluesselMerken(getippterSchluessel(kennung));
    return kennung !== null;
  });
  return frage;
}

const fehltKennung = (fehler: unknown) => fehler instanceof Abgelehnt && fehler.status === 401;

/** Like `senden`, for what only the operator may do: a device without the key is asked for it. */
export async function alsBetreiber<T, Anfrage = unknown>(
  adresse: string,
  methode = 'GET',
  daten?: Anfrage,
  kennung?: string,
  umstaende?: Umstaende,
): Promise<T> {
  for (;;) {
    const schluessel = betreiberSchluessel();
    try {
      return await senden<T>(adresse, methode, daten, kennung, umstaende);
    } catch (fehler) {
      if (!fehltKennung(fehler)) throw fehler;
      // Another request may have asked meanwhile.
      const text = schluessel ? `Diese Kennung passt nicht. ${WO}` : WO;
      if (schluessel === betreiberSchluessel() && !(await schluesselErfragen(text))) throw fehler;
    }
  }
}

let eroeffnet: Promise<unknown> | undefined;

/** Before a page reads what only the operator sees: a device without the key is asked for it once. */
export function nachKennung(): Promise<unknown> {
  eroeffnet ??= alsBetreiber('/api/befehl/pruefen').catch((fehler) => {
    // Without an answer nobody was asked yet.
    if (!fehltKennung(fehler)) eroeffnet = undefined;
  });
  return eroeffnet;
}
