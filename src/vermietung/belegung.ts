import { Ablehnung } from '../kern/ablehnung.ts';
import type { Artikel, Einheit } from './gemeinsam/artikel.ts';
import type { Buchung } from './gemeinsam/buchung.ts';
import { gleichzeitig, istReserviert, type Termin } from './gemeinsam/zeiten.ts';

/** Hours, prints and kilometres are done with one piece, however many they are. */
export const stueckzahl = (menge: number, einheit: Einheit = 'stueck'): number =>
  einheit === 'stueck' ? menge : 1;

/** Pieces of each article that others are promised on the day of a party. */
export function artikelBelegt(termin: Termin, buchungen: readonly Buchung[]): Map<string, number> {
  const belegt = new Map<string, number>();
  for (const buchung of buchungen) {
    const { date, id, posten = [], status } = buchung;
    if (date !== termin.date || id === termin.id) continue;
    // Who asks for hours that are offered gets them only if that customer does not, who needs nothing then.
    const angeboten =
      status === 'angeboten' && istReserviert(buchung) && !gleichzeitig(buchung, termin);
    if (status !== 'bestätigt' && !angeboten) continue;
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

/** Whether so many pieces are left; of what is not counted in pieces, one will do. */
export const reicht = (
  artikel: Artikel,
  menge: number,
  belegt: ReadonlyMap<string, number>,
): boolean => nochFrei(artikel, belegt) >= stueckzahl(menge, artikel.einheit);

/** Refuses what a customer chose and others have got, under the name by which it was chosen. */
export function pruefeVorrat(
  artikel: Artikel,
  menge: number,
  belegt: ReadonlyMap<string, number>,
  name = artikel.name,
): void {
  if (reicht(artikel, menge, belegt)) return;
  const frei = nochFrei(artikel, belegt);
  throw new Ablehnung(
    409,
    frei > 0
      ? `${name}: an diesem Tag sind nur noch ${frei} frei`
      : `${name} ist an diesem Tag schon vergeben`,
  );
}

/**
 * The articles of a booking that others have been promised since it was asked for. What was short even
 * then, the operator has read.
 */
export function inzwischenVergeben(
  buchung: Buchung,
  buchungen: readonly Buchung[],
  alle: readonly Artikel[],
): string[] {
  const belegt = artikelBelegt(buchung, buchungen);
  const { knapp = [], posten = [] } = buchung;
  return posten.flatMap(({ artikelId, menge }) => {
    const a = alle.find(({ id }) => id === artikelId);
    const fehlt = a && belegt.has(a.id) && !reicht(a, menge, belegt) && !knapp.includes(a.name);
    return fehlt ? a.name : [];
  });
}
