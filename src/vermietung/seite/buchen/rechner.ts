import { senden } from '../../../seite/netz.ts';
import type { RechnenAntwort, Wunsch } from '../../gemeinsam/buchung.ts';
import { type Serverzahl, schluesselVon } from './rechnung.ts';

const RUHE_MS = 250;

/** Lets the box reckon the latest choice, once the customer pauses. Without an answer nothing changes. */
export function rechner(fertig: (zahl: Serverzahl) => void): (wunsch: Wunsch) => void {
  let uhr: ReturnType<typeof setTimeout> | undefined;
  let gefragt = '';
  return (wunsch) => {
    const schluessel = schluesselVon(wunsch);
    gefragt = schluessel;
    clearTimeout(uhr);
    uhr = setTimeout(async () => {
      const antwort = await senden<Partial<RechnenAntwort>>(
        '/api/vermietung/rechnen',
        'POST',
        wunsch,
      ).catch(() => null);
      if (gefragt !== schluessel || typeof antwort?.summeCent !== 'number') return;
      fertig({
        schluessel,
        summeCent: antwort.summeCent,
        offen: antwort.offen === true,
        knapp: (antwort.knapp ?? []).length > 0,
        optionen: antwort.posten?.filter(({ art }) => art === 'option') ?? [],
      });
    }, RUHE_MS);
  };
}
