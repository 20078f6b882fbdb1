import { euroText, GELDFORM, preisAusText } from '../../../vermietung/gemeinsam/geld.ts';
import type { Paketkarte } from '../buendel.ts';

/** "Hochzeiten, Geburtstage und Messen" */
export const aufzaehlung = (worte: readonly string[]): string =>
  worte.length < 2 ? worte.join('') : `${worte.slice(0, -1).join(', ')} und ${worte.at(-1)}`;

export const mitZahl = (zahl: number, eines: string, mehrere: string): string =>
  `${zahl} ${zahl === 1 ? eines : mehrere}`;

/** The euros that a price text names first. */
export const preisZahl = (text: string): number | null =>
  /\d/.test(text) ? preisAusText(text) / 100 : null;

/** The lowest price of all packages, "299 €"; empty where none has one. */
export function kleinsterPreis(pakete: readonly Pick<Paketkarte, 'price'>[]): string {
  const cent = pakete.map(({ price }) => preisAusText(price)).filter((preis) => preis > 0);
  return cent.length > 0 ? euroText(Math.min(...cent), GELDFORM.buchungsseite) : '';
}
