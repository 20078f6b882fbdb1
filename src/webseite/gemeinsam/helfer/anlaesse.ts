/** What the editor's assistant knows of the parties for which booths are rented out. */

interface Anlass {
  id: string;
  name: string;
  /** As sentences speak of several. */
  mehr: string;
  /** What stands on a picture of it. */
  bild: string;
}

export const ANLAESSE = [
  { id: 'hochzeit', name: 'Hochzeit', mehr: 'Hochzeiten', bild: 'Ja-Wort' },
  { id: 'geburtstag', name: 'Geburtstag', mehr: 'Geburtstage', bild: 'Geburtstag' },
  { id: 'firma', name: 'Firmenfeier', mehr: 'Firmenfeiern', bild: 'Team' },
  { id: 'abiball', name: 'Abiball', mehr: 'Abibälle', bild: 'Abschluss' },
  {
    id: 'weihnachten',
    name: 'Weihnachtsfeier',
    mehr: 'Weihnachtsfeiern',
    bild: 'Jahresabschluss',
  },
  { id: 'messe', name: 'Messe', mehr: 'Messen und Events', bild: 'Messestand' },
] as const satisfies Anlass[];
export type Anlassname = (typeof ANLAESSE)[number]['id'];

const FIRMENLOGO = 'Können wir unser Firmenlogo auf die Ausdrucke setzen?';

const FUER_ALLE = [
  'Wie viel Platz braucht die Fotobox?',
  'Braucht die Box Strom vor Ort?',
  'Wie lange dauern Auf- und Abbau?',
];

/** Questions alone: only the operator knows the answers. */
const FRAGEN: Record<Anlassname, readonly string[]> = {
  hochzeit: [
    'Passen die Ausdrucke zu unserer Hochzeitsdeko?',
    'Bekommen wir alle Bilder nach der Feier?',
  ],
  geburtstag: ['Gibt es Requisiten zum Verkleiden?'],
  firma: [FIRMENLOGO, 'Gibt es eine Rechnung für die Firma?'],
  abiball: ['Wie viele Ausdrucke sind dabei?'],
  weihnachten: [FIRMENLOGO],
  messe: [
    'Können Besucher ihre Bilder gleich aufs Handy laden?',
    'Können wir unser Logo auf die Bilder setzen?',
  ],
};

export const anlaesseAus = (ids: readonly string[]) =>
  ids.flatMap((id) => ANLAESSE.find((anlass) => anlass.id === id) ?? []);

/** What customers ask, without the questions that the page has already. */
export function fragenVorschlag(
  ids: readonly string[],
  vorhanden: readonly { f: string }[],
): string[] {
  const gleich = (text: string) => text.trim().toLowerCase();
  const da = new Set(vorhanden.map(({ f }) => gleich(f)));
  const alle = [...FUER_ALLE, ...anlaesseAus(ids).flatMap(({ id }) => FRAGEN[id])];
  return [...new Set(alle)].filter((frage) => !da.has(gleich(frage)));
}
