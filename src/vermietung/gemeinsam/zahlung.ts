import type { Angebot, Anzahlung, Buchung } from './buchung.ts';
import { euroText } from './geld.ts';

interface Bezahlbar extends Pick<Buchung, 'status' | 'summeCent'> {
  angebot?: Pick<Angebot, 'preisCent'> | null;
  anzahlung?: Anzahlung | null;
}

/**
 * How far a promised booking with a deposit is paid. A request is promised once its deposit is there; an
 * accepted offer makes the day certain before. Whatever was due is settled once the order is closed.
 */
export function zahlungVon({ angebot, anzahlung, status, summeCent = 0 }: Bezahlbar) {
  if (!anzahlung || (status !== 'bestätigt' && status !== 'storniert')) return undefined;
  const { betragCent, gezahlt = angebot ? 'nichts' : 'anzahlung' } = anzahlung;
  const preisCent = angebot?.preisCent ?? summeCent;
  const restCent = Math.max(0, preisCent - betragCent);
  const stand = gezahlt === 'anzahlung' && restCent === 0 ? 'alles' : gezahlt;
  return { stand, preisCent, betragCent, restCent };
}

/** What is paid and what is due, as the customer reads it; nothing where no deposit was asked for. */
export function zahlsatz(buchung: Bezahlbar): string {
  const zahlung = zahlungVon(buchung);
  if (!zahlung) return '';
  const { betragCent, preisCent, restCent, stand } = zahlung;
  if (buchung.status === 'storniert') {
    const gezahltCent = { nichts: 0, anzahlung: betragCent, alles: preisCent }[stand];
    return gezahltCent > 0 ? `Bezahlt hast du bisher ${euroText(gezahltCent)}.` : '';
  }
  if (stand === 'alles') return 'Es ist alles bezahlt.';
  return stand === 'nichts'
    ? `Offen ist noch die Anzahlung von ${euroText(betragCent)}.`
    : `Deine Anzahlung von ${euroText(betragCent)} ist da, es bleibt der Rest von ${euroText(restCent)}.`;
}

/**
 * What a booking comes to. The sum of its lines is no more than a list price where the operator has named
 * another, and the last one counts.
 */
export function summenVon({
  angebot,
  offen,
  summeCent = 0,
}: Pick<Buchung, 'offen' | 'summeCent'> & {
  angebot?: Pick<Angebot, 'preisCent' | 'angenommen'> | null;
}): { art: 'summe' | 'ohneOffenes' | 'lautListe' | 'vereinbart'; cent: number }[] {
  // The extras of a package on request are no list price for what the operator has offered.
  const anders = angebot && (offen || angebot.preisCent !== summeCent);
  const art = anders ? 'lautListe' : offen ? 'ohneOffenes' : 'summe';
  return [
    // Nothing to pay is a price too, unless a part of it has none yet.
    ...(!offen || (summeCent && !angebot) ? [{ art, cent: summeCent } as const] : []),
    ...(anders && angebot.angenommen
      ? [{ art: 'vereinbart', cent: angebot.preisCent } as const]
      : []),
  ];
}
