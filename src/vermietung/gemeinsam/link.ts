import { alsText } from '../../gemeinsam/pruefen.ts';
import { tagVon } from '../../gemeinsam/tage.ts';
import type { Rabatt } from './buchung.ts';

export const LINKARTEN = ['allgemein', 'paket', 'anlass'] as const;

/** A link to the rental page that the operator hands out, printed or sent. */
export interface Link {
  code: string;
  /** For the operator alone. */
  name: string;
  art: (typeof LINKARTEN)[number];
  /** What the page has chosen already when it opens. */
  paket: string;
  anlass: string;
  datum: string;
  /** Option id to the ids of its choices. */
  optionen: Record<string, string[]>;
  rabatt: Rabatt | null;
  /** The last day on which it is valid; empty for no end. */
  bis: string;
  aus: boolean;
  geoeffnet: number;
  angefragt: number;
  /** How often the web platform's copy of the page was opened through it. */
  geoeffnetOnline: number;
  erstellt: string;
}

export type Linkstand = 'gueltig' | 'unbekannt' | 'aus' | 'abgelaufen';

/** As `GET /api/links` answers. */
export type LinkAntwort = Link & { zustand: Linkstand };

/** What everybody may know of a valid link. */
export type LinkOeffentlich = Pick<
  Link,
  'code' | 'art' | 'paket' | 'anlass' | 'datum' | 'optionen' | 'rabatt' | 'bis'
>;

/** As `GET /api/links/:code/oeffentlich` answers. */
export type LinkAuskunft =
  | ({ gueltig: true; zustand: 'gueltig' } & LinkOeffentlich)
  | { gueltig: false; zustand: Exclude<Linkstand, 'gueltig'> };

/** The code that an address names, as it is stored; empty for what is none. */
export function linkcode(wert: unknown): string {
  const klein = alsText(wert).toLowerCase();
  return /^[a-z0-9]{4,12}$/.test(klein) ? klein : '';
}

/** A discount code as customers may type it: in any case, with blanks wherever they like. */
export const rabattcode = (wert: unknown): string => alsText(wert).replace(/\s/g, '').toUpperCase();

export function linkZustand(link: Link | undefined, heute = tagVon()): Linkstand {
  if (!link) return 'unbekannt';
  if (link.aus) return 'aus';
  return link.bis && link.bis < heute ? 'abgelaufen' : 'gueltig';
}

export interface Linkliste {
  links: LinkAntwort[];
}

export interface Linkaenderung {
  ok: true;
  link: LinkAntwort;
}
