/** How the operator hands a customer the link to the booking. */
import { zeigen as textZeigen } from '../../../cockpit/seite/dialog.ts';
import { inZwischenablage } from '../../../seite/zwischenablage.ts';
import type { BuchungAntwort } from '../../gemeinsam/buchung.ts';
import type { Konsole, Lage } from './konsole.ts';
import { kundenmail } from './kundenmail.ts';
import { istMail, kundenlink } from './worte.ts';

export function mailadresse(adresse: string, buchung: BuchungAntwort, lage: Lage): string {
  if (!istMail(adresse) || !buchung.token) return adresse;
  const { betreff, text } = kundenmail(buchung, lage);
  return `${adresse}?subject=${encodeURIComponent(betreff)}&body=${encodeURIComponent(text)}`;
}

const KOPIERT_MS = 1600;

/** The button's own label answers; where the browser copies nothing, the link lies there to be marked. */
export async function linkKopieren(token: string, { lage, vorgaenge }: Konsole, wer: string) {
  const link = kundenlink(lage.basis, token);
  if (await inZwischenablage(link)) {
    vorgaenge.setzen(wer, { art: 'gut' });
    setTimeout(() => vorgaenge.setzen(wer, {}), KOPIERT_MS);
  } else {
    await textZeigen({ titel: 'Kunden-Link', text: 'Markieren und kopieren:', wert: link });
  }
}
