import type { Artikel, Einheit } from './gemeinsam/artikel.ts';
import type { Buchung } from './gemeinsam/buchung.ts';

/** Hours, prints and kilometres are done with one piece, however many they are. */
export const stueckzahl = (menge: number, einheit?: Einheit): number =>
  einheit === 'abzug' || einheit === 'stunde' || einheit === 'km' ? 1 : menge;

/** Pieces of each article that promised bookings take on a day, but for one booking. */
export function artikelBelegt(
  tag: string,
  buchungen: readonly Buchung[],
  ohne = '',
): Map<string, number> {
  const belegt = new Map<string, number>();
  for (const { date, id, posten = [], status } of buchungen) {
    const zugesagt = status === 'bestätigt' || status === 'angeboten';
    if (date !== tag || id === ohne || !zugesagt) continue;
    for (const { artikelId, einheit, menge = 1 } of posten) {
      if (!artikelId) continue;
      belegt.set(artikelId, (belegt.get(artikelId) ?? 0) + stueckzahl(menge, einheit));
    }
  }
  return belegt;
}

/** What is left of an article; without a stock it never runs out. */
export const nochFrei = ({ bestand, id }: Artikel, belegt: ReadonlyMap<string, number>): number =>
  bestand > 0 ? Math.max(0, bestand - (belegt.get(id) ?? 0)) : Number.POSITIVE_INFINITY;
