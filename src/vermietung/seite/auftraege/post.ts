/** How the operator hands a customer the link to the booking. */
import { zeigen as textZeigen } from '../../../cockpit/seite/dialog.ts';
import { tagVon } from '../../../gemeinsam/tage.ts';
import { mail } from '../../../marke/gemeinsam/regeln.ts';
import { angebotBis, type Buchung, type Buchungsstand } from '../../gemeinsam/buchung.ts';
import { euroText } from '../../gemeinsam/geld.ts';
import type { Konsole, Lage } from './konsole.ts';
import { NUR_IM_WLAN } from './linkworte.ts';
import { istMail, kundenlink, kurzesDatum } from './worte.ts';

/** What the mail program opens with, in the operator's brand where that has words for the state. */
function mailtext(
  buchung: Buchung,
  { basis, marke, nurImWlan }: Lage,
): { betreff: string; text: string } {
  const { angebot, galleryLink, name, status, token = '' } = buchung;
  const datum = kurzesDatum(buchung.date);
  const vorbei = status === 'abgeschlossen' || (status === 'bestätigt' && buchung.date < tagVon());
  if (vorbei && galleryLink) {
    return mail('bilder', { kunde: name, datum, link: galleryLink }, marke ?? undefined);
  }
  const link = nurImWlan ? '' : kundenlink(basis, token);
  const arten: Partial<Record<Buchungsstand, string>> = {
    angefragt: 'anfrage',
    bestätigt: 'zusage',
    abgeschlossen: 'bilder',
  };
  // Without a link there are no pictures to write about.
  if (marke && arten[status] && (link || status !== 'abgeschlossen')) {
    return mail(arten[status], { kunde: name, datum, link }, marke);
  }
  const betreff = `Deine Fotobox am ${datum}`;
  const anrede = `Hallo ${name},\n\n`;
  if (!link) {
    if (status !== 'angeboten' || !angebot) return { betreff, text: anrede };
    const preis = `${euroText(angebot.preisCent)}, gültig bis ${kurzesDatum(angebotBis(angebot, buchung.date))}`;
    const satz = `mein Angebot für dich: ${preis}. Antworte einfach auf diese Mail, dann ist der Termin fest.\n`;
    return { betreff, text: anrede + satz };
  }
  const saetze: Partial<Record<Buchungsstand, string>> = {
    bestätigt: 'dein Termin ist zugesagt. ',
    angeboten: 'dein persönliches Angebot liegt bereit, du nimmst es dort mit einem Klick an. ',
  };
  return {
    betreff,
    text: `${anrede}${saetze[status] ?? ''}Den Stand deiner Buchung und später die Bilder findest du hier:\n${link}\n`,
  };
}

export function mailadresse(adresse: string, buchung: Buchung, lage: Lage): string {
  if (!istMail(adresse) || !buchung.token) return adresse;
  const { betreff, text } = mailtext(buchung, lage);
  return `${adresse}?subject=${encodeURIComponent(betreff)}&body=${encodeURIComponent(text)}`;
}

/** What stands beside the link where customers cannot open it at home; empty where they can. */
export const linkhinweis = ({ nurImWlan, online }: Lage): string => {
  if (!nurImWlan) return '';
  return online ? 'Dieser Link funktioniert nur im WLAN der Box.' : NUR_IM_WLAN;
};

const KOPIERT_MS = 1600;

/** The button's own label answers; where the browser copies nothing, the link lies there to be marked. */
export async function linkKopieren(token: string, { lage, vorgaenge }: Konsole, wer: string) {
  const link = kundenlink(lage.basis, token);
  try {
    await navigator.clipboard.writeText(link);
    vorgaenge.setzen(wer, { art: 'gut' });
    setTimeout(() => vorgaenge.setzen(wer, {}), KOPIERT_MS);
  } catch {
    await textZeigen({ titel: 'Kunden-Link', text: 'Markieren und kopieren:', wert: link });
  }
}
