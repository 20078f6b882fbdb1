import { Abgelehnt, senden } from '../../../seite/netz.ts';
import type { RechnenAntwort, Wunsch } from '../../gemeinsam/buchung.ts';
import { type Serverzahl, schluesselVon } from './rechnung.ts';

const RUHE_MS = 250;

type Antwort = Omit<Serverzahl, 'schluessel'>;

/** Something in the choice can't be had on that day. Any other refusal is none of the customer's. */
function einwandAus(fehler: unknown): Antwort {
  if (fehler instanceof Abgelehnt && fehler.status === 409) return { einwand: fehler.message };
  throw fehler;
}

/** Lets the box reckon the latest choice, once the customer pauses. Without an answer nothing changes. */
export function rechner(fertig: (zahl: Serverzahl) => void): (wunsch: Wunsch) => void {
  let uhr: ReturnType<typeof setTimeout> | undefined;
  let gefragt = '';
  return (wunsch) => {
    const schluessel = schluesselVon(wunsch);
    gefragt = schluessel;
    clearTimeout(uhr);
    uhr = setTimeout(async () => {
      const antwort = await senden<RechnenAntwort, Wunsch>(
        '/api/vermietung/rechnen',
        'POST',
        wunsch,
      )
        .then((preis): Antwort => ({ preis }), einwandAus)
        .catch(() => null);
      if (antwort && gefragt === schluessel) fertig({ schluessel, ...antwort });
    }, RUHE_MS);
  };
}
