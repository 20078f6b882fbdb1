import type { Artikelart, Einheit } from './artikel.ts';

export interface Baustein {
  artikelId: string;
  menge: number;
}

/** One choice of an option. */
export interface Wahl {
  id: string;
  titel: string;
  text: string;
  /** Below 0 it lowers the price. */
  preisCent: number;
  /** Comes on top: percent of the package's price. */
  prozent: number;
  /** The article that it takes from stock, or empty. */
  artikel: string;
  menge: number;
  bild: string;
}

export interface Option {
  id: string;
  titel: string;
  text: string;
  /** Without a choice, the first one counts. */
  pflicht: boolean;
  mehrfach: boolean;
  wahl: Wahl[];
}

/** Lines that say what is in a package. */
export const PUNKTE_HOECHSTENS = 12;

export interface Paket {
  id: string;
  operatorId: string;
  name: string;
  price: string;
  hours: number;
  features: string[];
  active: boolean;
  order: number;
  beliebt?: boolean;
  bausteine?: Baustein[];
  /** The price is that of the text, or the sum of the building blocks less `rabatt` percent. */
  preisArt?: 'fest' | 'summe';
  rabatt?: number;
  optionen?: Option[];
  bilder?: string[];
  titelbild?: string;
}

/** As `GET /api/packages` answers. Only a package of building blocks has what tells of them. */
export interface PaketAntwort extends Paket {
  /** 0 means on request. */
  preisCent: number;
  /** What its building blocks cost one by one. */
  einzelCent?: number;
  bausteineNamen?: (Baustein & { name: string; einheit: Einheit; art: Artikelart })[];
}

export interface Paketaenderung {
  ok: true;
  package: Paket;
}
