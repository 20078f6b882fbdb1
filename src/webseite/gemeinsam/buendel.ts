import type { Artikel, Einheit } from '../../vermietung/gemeinsam/artikel.ts';
import type { Ablauf, Belegung, Rabatt } from '../../vermietung/gemeinsam/buchung.ts';
import type { LinkOeffentlich, Linkstand } from '../../vermietung/gemeinsam/link.ts';
import type { Baustein, Option, Paket, Wahl } from '../../vermietung/gemeinsam/paket.ts';
import type { Webseite } from './webseite.ts';

/** A package as visitors see it; what its choices take from stock stays on the box. */
export interface Paketkarte
  extends Pick<Paket, 'id' | 'name' | 'price' | 'hours' | 'features'>,
    Required<Pick<Paket, 'beliebt' | 'bilder' | 'titelbild'>> {
  /** 0 means on request. */
  preisCent: number;
  /** What its building blocks cost one by one; 0 without any. */
  einzelCent: number;
  bausteine: (Baustein & { name: string; einheit: Einheit })[];
  optionen: (Omit<Option, 'wahl'> & { wahl: Omit<Wahl, 'artikel' | 'menge'>[] })[];
}

/** Everything that the operator's web site is drawn from: `GET /api/webseite`. */
export interface Webseitenbuendel {
  artikel: Omit<Artikel, 'zubuchbar' | 'aktiv' | 'order'>[];
  ablauf: { prozess: Ablauf; anzahlungProzent: number; vorlaufTage: number };
  /** By the id of each occasion that the site names. */
  anlassInfo: Record<string, { name: string; unterzeile: string; gruppe: string }>;
  /** Whether customers have a discount code to type in. */
  rabattcodes: boolean;
  webseite: Webseite | null;
  betrieb: { name: string; ort: string };
  pakete: Paketkarte[];
  verfuegbar: Belegung;
}

/**
 * The same for the copy on the web platform. It can check a code that a visitor brings, and nobody
 * can read the codes from it.
 */
export interface OnlineBuendel extends Webseitenbuendel {
  linkPruef: (LinkOeffentlich & { h: string; zustand: Linkstand })[];
  codePruef: { h: string; art: Rabatt['art']; wert: number }[];
}

/** What the editor keeps until the operator publishes it. */
export interface Entwurf {
  webseite: Webseite;
  betrieb: { name: string; ort: string };
  zeit: string;
}

export interface Entwurfsantwort {
  entwurf: Partial<Entwurf> | null;
}

export interface Entwurfsspeicherung {
  ok: true;
  zeit: string;
}
