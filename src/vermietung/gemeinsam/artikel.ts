/** What articles are, with the headings under which customers find them, in that order. */
export const ARTEN = {
  deko: 'Deko',
  hintergrund: 'Hintergründe',
  requisiten: 'Requisiten',
  druck: 'Drucke',
  technik: 'Technik',
  service: 'Service',
  sonstiges: 'Weiteres',
} as const;
export type Artikelart = keyof typeof ARTEN;
export const ARTIKEL_ARTEN = Object.keys(ARTEN) as Artikelart[];

/** How articles are charged: the word after "je", and the one after a quantity. */
export const EINHEITEN = {
  pauschal: { einzeln: '', mehrere: '' },
  stueck: { einzeln: 'Stück', mehrere: 'Stück' },
  stunde: { einzeln: 'Stunde', mehrere: 'Std.' },
  abzug: { einzeln: 'Abzug', mehrere: 'Abzüge' },
  km: { einzeln: 'km', mehrere: 'km' },
} as const;
export type Einheit = keyof typeof EINHEITEN;
export const ARTIKEL_EINHEITEN = Object.keys(EINHEITEN) as Einheit[];

/** "50 Abzüge"; empty for what is charged once. */
export const mengeText = (menge: number, einheit?: Einheit): string =>
  !einheit || einheit === 'pauschal' ? '' : `${menge} ${EINHEITEN[einheit].mehrere}`;

/** Anything that the operator rents out or charges for. */
export interface Artikel {
  id: string;
  name: string;
  art: Artikelart;
  einheit: Einheit;
  /** For one unit; 0 means on request. */
  preisCent: number;
  text: string;
  /** Pieces for one day; 0 means unlimited. */
  bestand: number;
  /** Prints are booked in steps of so many. */
  schritt: number;
  /** Customers may add it to their booking. */
  zubuchbar: boolean;
  aktiv: boolean;
  order: number;
}

/** As `GET /api/artikel` answers; `frei` only for a day, and only for what can run out. */
export type ArtikelAntwort = Artikel & { frei?: number };

/** By how much one touch changes the quantity. */
export const schrittVon = ({
  einheit,
  schritt,
}: Pick<ArtikelAntwort, 'einheit' | 'schritt'>): number =>
  einheit === 'abzug' ? schritt || 50 : 1;

const UNBEGRENZT = 9999;
/** The most that can be taken of an article; one that is gone for the day says so by `frei`. */
export const hoechstens = ({
  bestand,
  einheit,
  frei,
}: Pick<ArtikelAntwort, 'bestand' | 'einheit' | 'frei'>): number =>
  einheit === 'stueck' && bestand > 0 ? (frei ?? bestand) : UNBEGRENZT;

/** Prints go in steps. */
export const inSchritten = (menge: number, schritt: number): number =>
  Math.max(1, Math.round(menge / schritt)) * schritt;

/** The quantity that somebody typed, "45" or "45 km", as far as it can be had. */
export function getippteMenge(
  text: string,
  artikel: Pick<ArtikelAntwort, 'bestand' | 'einheit' | 'frei' | 'schritt'>,
): number {
  const zahl = Number.parseInt(text.replace(/[.\s]/g, ''), 10);
  if (!(zahl > 0)) return 0;
  const schritt = schrittVon(artikel);
  const alle = hoechstens(artikel);
  return Math.min(inSchritten(zahl, schritt), alle - (alle % schritt));
}

export interface Artikelaenderung {
  ok: true;
  artikel: Artikel;
}
