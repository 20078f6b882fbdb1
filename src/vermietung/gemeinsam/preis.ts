import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import type { Posten, Rabatt } from './buchung.ts';

/** What the binding price and its estimate on a page have in common. */

/** Part of an amount in whole cents; half a cent counts as one. */
export const anteil = (cent: number, prozent: number): number =>
  Math.round((cent * prozent) / 100) + 0;

type Zeile = Pick<Posten, 'summeCent' | 'einzelCent'>;

export const summe = (posten: readonly Pick<Posten, 'summeCent'>[]): number =>
  posten.reduce((bisher, { summeCent }) => bisher + summeCent, 0);

/** Reductions end at 0 €, the last one first, so that the lines still add up to the total. */
export function nieUnterNull<P extends Zeile>(posten: readonly P[]): P[] {
  let zuViel = -summe(posten);
  const kuerzen = (zeile: P): P => {
    const zurueck = Math.min(zuViel, -zeile.summeCent);
    if (zurueck <= 0) return zeile;
    zuViel -= zurueck;
    const summeCent = zeile.summeCent + zurueck;
    return { ...zeile, einzelCent: summeCent, summeCent };
  };
  return [...posten].reverse().map(kuerzen).reverse();
}

/** What a discount takes off a total. */
export const abzugVon = ({ art, wert }: Pick<Rabatt, 'art' | 'wert'>, cent: number): number =>
  art === 'prozent' ? anteil(cent, wert) : Math.min(cent, wert);

export const rabattName = ({ art, code, wert }: Rabatt): string =>
  ['Rabatt', code, art === 'prozent' && `(${wert} %)`].filter(Boolean).join(' ');

interface Auswahl<W> {
  id: string;
  pflicht: boolean;
  mehrfach: boolean;
  wahl: readonly W[];
}

/**
 * The choices of a package's option that count, in the operator's order: of several where one is
 * allowed, the first. `wunsch` maps option ids to one choice id, or several.
 */
export function gewaehlte<W extends { id: string }>(
  { id, mehrfach, pflicht, wahl }: Auswahl<W>,
  wunsch: Readonly<Record<string, unknown>>,
): readonly W[] {
  const genannt = [eintrag(wunsch, id)].flat().map(String);
  const treffer = wahl.filter((w) => genannt.includes(w.id));
  if (treffer.length === 0 && pflicht) return wahl.slice(0, 1);
  return mehrfach ? treffer : treffer.slice(0, 1);
}
