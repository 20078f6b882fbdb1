/** Where the operator says what a customer has paid; the customer's page and the mails follow. */
import { nothing, type TemplateResult } from 'lit-html';
import { feld } from '../../../cockpit/seite/felder.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { grundOder } from '../../../seite/netz.ts';
import type { Buchung, Buchungsaenderung, Zahlstand } from '../../gemeinsam/buchung.ts';
import { zahlungVon } from '../../gemeinsam/zahlung.ts';
import type { Konsole } from './konsole.ts';
import { alsSatz, geld } from './worte.ts';

/** The field of a promised booking with a deposit; `wer` is its card. */
export function zahlstandsfeld(
  buchung: Buchung,
  { lage, vorgaenge }: Konsole,
  wer: string,
): TemplateResult | typeof nothing {
  const zahlung = zahlungVon(buchung);
  if (!zahlung) return nothing;
  const { betragCent, preisCent, restCent, stand } = zahlung;
  // Built for each drawing, since the labels carry this booking's own amounts.
  const staende: readonly (readonly [Zahlstand, string])[] = [
    ['nichts', 'noch nichts'],
    ['anzahlung', `die Anzahlung, ${geld(betragCent)}`],
    ['alles', `alles, ${geld(preisCent)}`],
  ];
  // With `restCent` at 0 the choice shrinks to "nichts" and "alles"; above 0 the deposit stands
  // between them.
  const optionen = staende.filter(([wert]) => wert !== 'anzahlung' || restCent > 0);

  // Runs with the picked value as soon as the field reports a change; there is no save button.
  const speichern = async (gezahlt: unknown) => {
    const { id } = buchung;
    const senden = async () => {
      const pfad = `/api/bookings/${encodeURIComponent(id)}/zahlung`;
      const { booking } = await alsBetreiber<Buchungsaenderung>(pfad, 'POST', { gezahlt });
      // Replaces the list instead of changing the booking in place; the answer's fields win over
      // the old ones.
      lage.buchungen = lage.buchungen.map((b) => (b.id === id ? { ...b, ...booking } : b));
    };
    const fehler = (grund: unknown) => alsSatz(grundOder(grund, 'Nicht gespeichert'));
    // Filed under the card's own key, so nothing is sent while other work under that key is
    // running. Without a `gut` text a success leaves no words behind, and a failure is kept as the
    // card's error.
    await vorgaenge.tun(wer, 'Bezahlt', senden, { fehler });
  };
  return feld({ art: 'wahl', liste: true, titel: 'Bezahlt ist', optionen }, stand, speichern);
}
