import type { Artikel } from './artikel.ts';
import { euroText, preisAusText } from './geld.ts';
import type { Paket, PaketAntwort } from './paket.ts';
import { anteil } from './preis.ts';

export interface Paketpreis {
  /** 0 means on request. */
  preisCent: number;
  /** What its building blocks cost one by one. */
  einzelCent: number;
  bausteine: { artikel: Artikel; menge: number }[];
}

/** What a package costs. Building blocks whose article is gone don't count. */
export function paketRechnen(
  paket: Pick<Paket, 'bausteine' | 'preisArt' | 'price' | 'rabatt'>,
  artikel: readonly Artikel[],
): Paketpreis {
  const bausteine = (paket.bausteine ?? []).flatMap(({ artikelId, menge }) => {
    const treffer = artikel.find(({ id }) => id === artikelId);
    return treffer ? [{ artikel: treffer, menge: menge || 1 }] : [];
  });
  const einzelCent = bausteine.reduce(
    (summe, { artikel: { preisCent }, menge }) => summe + preisCent * menge,
    0,
  );
  // A package that has lost its last building block goes on at the price that stands on it.
  const preisCent =
    paket.preisArt === 'summe' && bausteine.length > 0
      ? anteil(einzelCent, 100 - (paket.rabatt ?? 0))
      : preisAusText(paket.price);
  return { preisCent, einzelCent, bausteine };
}

/** The price text of a package: one that is the sum of its building blocks follows their prices. */
export const preistext = ({ preisArt, price }: Paket, { preisCent }: Paketpreis): string =>
  preisArt === 'summe' && preisCent > 0 ? euroText(preisCent) : price;

/** Packages as pages get them. */
export const paketeMitPreis = (
  pakete: readonly Paket[],
  artikel: readonly Artikel[],
): PaketAntwort[] =>
  pakete.map((paket) => {
    const preis = paketRechnen(paket, artikel);
    if (!paket.bausteine?.length) return { ...paket, preisCent: preis.preisCent };
    return {
      ...paket,
      price: preistext(paket, preis),
      preisCent: preis.preisCent,
      einzelCent: preis.einzelCent,
      bausteineNamen: preis.bausteine.map(({ artikel: { art, einheit, id, name }, menge }) => ({
        artikelId: id,
        name,
        menge,
        einheit,
        art,
      })),
    };
  });
