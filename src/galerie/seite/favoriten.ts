import { gemerkt, merken } from '../../seite/gemerkt.ts';
import { TOKEN } from './lage.ts';

/** The guest's favourites among these pictures. They stay on this phone and are told to nobody. */
const ABLAGE = `vl-fav-${TOKEN}`;
const gelesen = gemerkt<unknown>(ABLAGE);
const namen = new Set<string>(
  Array.isArray(gelesen) ? gelesen.filter((n) => typeof n === 'string') : [],
);

export const istFavorit = (name: string) => namen.has(name);

export function favoritMerken(name: string, an = !namen.has(name)): boolean {
  if (an) namen.add(name);
  else namen.delete(name);
  merken(ABLAGE, [...namen]);
  return an;
}
