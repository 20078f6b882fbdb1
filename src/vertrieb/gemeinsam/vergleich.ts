/** What the comparison page shows of its data: the features alone, cleaned of the marks of their source. */
import type { Eintrag } from './muster.ts';
import { type Kategorie, vlWettbewerb } from './vergleichsdaten.ts';

const UNS = 'Velmaris';
const ANMERKUNG = 'Anmerkung';

export const THEMEN: readonly Kategorie[] = vlWettbewerb.kategorien.filter(
  ({ spalten }) => spalten.indexOf(UNS) > 0,
);

export const anbieterVon = ({ spalten }: Kategorie): string[] =>
  spalten.slice(1).filter((name) => name !== UNS && name !== ANMERKUNG);

const sauber = (text = '') =>
  text
    .replace(/\*\*(.*?)\*\*/g, '$1')
    .replace(/`(.*?)`/g, '$1')
    .replace(/\s+/g, ' ')
    .trim();

/** Rows of a topic; `a` and `b` are the two others, in the order of their columns. */
export function zeilen(thema: Kategorie): Eintrag[] {
  const [a = '', b = ''] = anbieterVon(thema);
  return thema.zeilen.map(({ kriterium, werte }) => {
    const wert = (spalte: string) => sauber(werte[thema.spalten.indexOf(spalte) - 1]);
    const detail = wert(ANMERKUNG);
    return {
      kriterium: sauber(kriterium),
      uns: wert(UNS) || '–',
      a: wert(a) || '–',
      b: wert(b) || '–',
      detail,
      cls: detail ? 'mit' : '',
    };
  });
}

export const chips = (
  namen: readonly string[],
  an: (name: string, n: number) => boolean,
): Eintrag[] =>
  namen.map((name, n) => ({
    label: name,
    cls: an(name, n) ? 'on' : '',
    an: String(an(name, n)),
  }));
