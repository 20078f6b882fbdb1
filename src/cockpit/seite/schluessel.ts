import { gemerkterText, textMerken } from '../../seite/gemerkt.ts';
import { Abgelehnt, senden } from '../../seite/netz.ts';
import { eingabe } from './dialog.ts';

/** Where an operator's other devices keep the key of the box. */
const ABLAGE = 'velmarisKey';

let ausAdresse = new URLSearchParams(location.search).get('key');

/** The key that the page's own address brings, or else the one that this device remembers. */
export const betreiberSchluessel = (): string => ausAdresse || gemerkterText(ABLAGE) || '';

let frage: Promise<boolean> | undefined;

/** Several requests may lack the key at once; the operator is asked one time. */
function schluesselErfragen(): Promise<boolean> {
  frage ??= eingabe({
    titel: 'Gerätekennung',
    text: 'Sie steht am Rechner der Box unter „Update & Support“ und beginnt mit VELMARIS-.',
  }).then((kennung) => {
    frage = undefined;
    if (kennung) {
      textMerken(ABLAGE, kennung);
      ausAdresse = null;
    }
    return kennung !== null;
  });
  return frage;
}

/** Asks the box as its operator, from whichever device. The box's own computer needs no key. */
export async function alsBetreiber<T>(
  adresse: string,
  methode = 'GET',
  daten?: unknown,
): Promise<T> {
  const versuch = () =>
    senden<T>(adresse, methode, daten, { 'X-Velmaris-Key': betreiberSchluessel() });
  try {
    return await versuch();
  } catch (fehler) {
    const fehltSchluessel = fehler instanceof Abgelehnt && fehler.status === 401;
    if (!fehltSchluessel || !(await schluesselErfragen())) throw fehler;
    return versuch();
  }
}
