import { type ArtikelAntwort, hoechstens } from '../../gemeinsam/artikel.ts';
import type { Vermietung } from '../../gemeinsam/einstellungen.ts';
import type { PaketAntwort } from '../../gemeinsam/paket.ts';

/** What there is to choose from, and what the customer has chosen so far. */
export interface Wahl {
  pakete: readonly PaketAntwort[];
  artikel: readonly ArtikelAntwort[];
  /** Extras from before there were articles; they count only where no article can be added. */
  alteExtras: Vermietung['extras'];
  /** YYYY-MM-DD, or empty. */
  tag: string;
  paket?: PaketAntwort;
  /** Article id to quantity. */
  mengen: Map<string, number>;
  /** Names of the chosen old extras. */
  extras: Set<string>;
}

/** The articles that can be added. What the package includes is not offered again. */
export const zubuchbar = ({ artikel, paket }: Wahl): ArtikelAntwort[] =>
  artikel.filter(
    (a) =>
      a.aktiv !== false &&
      a.zubuchbar !== false &&
      !paket?.bausteine?.some(({ artikelId }) => artikelId === a.id),
  );

export const alteZubuchbar = (wahl: Wahl): Vermietung['extras'] =>
  zubuchbar(wahl).length > 0 ? [] : wahl.alteExtras;

export const gewaehlteArtikel = (wahl: Wahl): [ArtikelAntwort, menge: number][] =>
  zubuchbar(wahl)
    .map((a): [ArtikelAntwort, number] => [a, wahl.mengen.get(a.id) ?? 0])
    .filter(([, menge]) => menge > 0);

export const gewaehlteExtras = (wahl: Wahl): Vermietung['extras'] =>
  alteZubuchbar(wahl).filter(({ name }) => wahl.extras.has(name));

/** Fits the choice to what is left on the chosen day; answers the names of what had to go. */
export function einpassen({ artikel, mengen }: Wahl): string[] {
  const weg: string[] = [];
  for (const a of artikel) {
    const menge = mengen.get(a.id) ?? 0;
    if (menge === 0) continue;
    if (a.frei === 0) weg.push(a.name);
    mengen.set(a.id, a.frei === 0 ? 0 : Math.min(menge, hoechstens(a)));
  }
  return weg;
}
