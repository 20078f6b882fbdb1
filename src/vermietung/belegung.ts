import { tagVon } from '../gemeinsam/tage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Artikel, Einheit } from './gemeinsam/artikel.ts';
import { type Buchung, istAbgelaufen } from './gemeinsam/buchung.ts';

/** Hours, prints and kilometres are done with one piece, however many they are. */
const stueckzahl = (menge: number, einheit?: Einheit): number =>
  einheit === 'abzug' || einheit === 'stunde' || einheit === 'km' ? 1 : menge;

/** Pieces of each article that promised bookings take on a day, but for one booking. */
export function artikelBelegt(
  tag: string,
  buchungen: readonly Buchung[],
  ohne = '',
): Map<string, number> {
  const belegt = new Map<string, number>();
  const heute = tagVon();
  for (const buchung of buchungen) {
    const { date, id, posten = [], status } = buchung;
    // An offer that nobody took in time keeps nothing from others.
    const zugesagt =
      status === 'bestätigt' || (status === 'angeboten' && !istAbgelaufen(buchung, heute));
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
  const stuecke = ({ einheit }: Artikel, menge: number) => (einheit === 'stueck' ? menge : 1);
  function genommen(artikel: Artikel, menge: number): boolean {
    const { einheit, id } = artikel;
    if (nochFrei(artikel, vergeben) < stuecke(artikel, menge)) return false;
    // Whoever looks after the booth stays an hour longer without being there twice.
    const nurEinmal = einheit === 'stueck' || einheit === 'pauschal';
    if (nurEinmal) vergeben.set(id, (vergeben.get(id) ?? 0) + stuecke(artikel, menge));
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
