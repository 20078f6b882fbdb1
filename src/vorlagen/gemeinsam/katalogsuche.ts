import { druck } from '../../anlaesse/gemeinsam/druck-anlass.ts';
import type { FormatSchluessel } from './formate.ts';
import type { KatalogEintrag } from './katalog.ts';

/** The formats of the library, as its filter and its cards name them. */
export const FORMATNAMEN = {
  'streifen-2x6': 'Streifen 5×15 (2×6″)',
  'hoch-4x6': 'Foto 10×15 hoch',
  'postkarte-4x6': 'Foto 15×10 quer',
  'quadrat-4x4': 'Quadrat 10×10',
  'gross-5x7': 'Karte 13×18',
} as const satisfies Partial<Record<FormatSchluessel, string>>;

export const formatname = (format: string): string =>
  (FORMATNAMEN as Partial<Record<string, string>>)[format] ?? format;

export const fotoworte = ({ fotos = 1 }: KatalogEintrag): string =>
  `${fotos} Foto${fotos === 1 ? '' : 's'}`;

/** What the operator looks for; an empty value means any. */
export interface Katalogfilter {
  suche: string;
  anlass: string;
  format: string;
  stil: string;
  fotos: string;
}

export const OHNE_FILTER: Readonly<Katalogfilter> = {
  suche: '',
  anlass: '',
  format: '',
  stil: '',
  fotos: '',
};

const suchtext = ({ name, anlassName, format, line2, fotos, kind }: KatalogEintrag): string =>
  [name, anlassName, formatname(format), line2, fotos, 'foto', kind === 'strip' ? 'streifen' : '']
    .join(' ')
    .toLowerCase();

export function gefiltert(
  eintraege: readonly KatalogEintrag[],
  { suche, anlass, ...wahl }: Katalogfilter,
): KatalogEintrag[] {
  const worte = suche.toLowerCase().split(/\s+/);
  const gewaehlt = Object.entries(wahl).filter(([, wert]) => wert) as [keyof typeof wahl, string][];
  // Most occasions have two sheets of their own; the designs of a related one suit them as well.
  const anlaesse = [anlass, druck(anlass)];
  return eintraege.filter(
    (eintrag) =>
      (!anlass || anlaesse.includes(eintrag.anlass ?? '')) &&
      gewaehlt.every(([feld, wert]) => String(eintrag[feld]) === wert) &&
      worte.every((wort) => suchtext(eintrag).includes(wort)),
  );
}
