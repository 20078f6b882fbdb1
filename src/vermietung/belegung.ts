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
    // Who asks for hours that are reserved gets them only if that customer does not, who needs nothing then.
    const daneben = istReserviert(buchung) && !gleichzeitig(buchung, termin);
    if (status !== 'bestätigt' && !daneben) continue;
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

/** The articles of a day, as far as other bookings leave them. */
export interface Vorrat {
  readonly artikel: ReadonlyMap<string, Artikel>;
  /** Takes so many pieces if they are there; of what is not counted in pieces, one will do. */
  genommen(artikel: Artikel, menge: number): boolean;
  /**
   * Takes what a customer chose, and refuses what is short on that day, under the name by which it was
   * chosen: the last flower wall can't be had twice.
   */
  entnehmen(artikel: Artikel, menge: number, name?: string): void;
}

export function vorrat(alle: readonly Artikel[], belegt: ReadonlyMap<string, number>): Vorrat {
  const vergeben = new Map(belegt);
  function genommen(artikel: Artikel, menge: number): boolean {
    const { einheit, id } = artikel;
    const stuecke = stueckzahl(menge, einheit);
    if (nochFrei(artikel, vergeben) < stuecke) return false;
    // Whoever looks after the booth stays an hour longer without being there twice.
    const nurEinmal = einheit === 'stueck' || einheit === 'pauschal';
    if (nurEinmal) vergeben.set(id, (vergeben.get(id) ?? 0) + stuecke);
    return true;
  }
  return {
    artikel: new Map(alle.map((artikel) => [artikel.id, artikel])),
    genommen,
    entnehmen(artikel, menge, name = artikel.name) {
      if (genommen(artikel, menge)) return;
      const frei = nochFrei(artikel, vergeben);
      if (frei > 0) throw new Ablehnung(409, `${name}: an diesem Tag sind nur noch ${frei} frei`);
      const selbst = nochFrei(artikel, belegt) > 0;
      const grund = selbst
        ? 'schon ausgewählt, mehr gibt es davon nicht'
        : 'an diesem Tag schon vergeben';
      throw new Ablehnung(409, `${name} ist ${grund}`);
    },
  };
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
  const { artikel, genommen } = vorrat(alle, belegt);
  const { knapp = [], posten = [] } = buchung;
  return posten.flatMap(({ artikelId = '', menge }) => {
    const a = artikel.get(artikelId);
    const fehlt = a && !genommen(a, menge) && belegt.has(a.id) && !knapp.includes(a.name);
    return fehlt ? a.name : [];
  });
}
