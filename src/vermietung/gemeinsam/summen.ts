import type { Angebot, Buchung } from './buchung.ts';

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
