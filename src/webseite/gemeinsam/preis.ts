import type { Einheit } from '../../vermietung/gemeinsam/artikel.ts';
import type { Posten, Rabatt } from '../../vermietung/gemeinsam/buchung.ts';
import { euroText, GELDFORM } from '../../vermietung/gemeinsam/geld.ts';
import { gewaehlte } from '../../vermietung/gemeinsam/preis.ts';
import type { Paketkarte, Webseitenbuendel } from './buendel.ts';

/** A line of the calculator's answer, or one that only the website has. */
export interface Preiszeile extends Omit<Posten, 'art' | 'einheit'> {
  art: Posten['art'] | 'uebergabe';
  einheit?: Einheit | 'tag';
  /** An included line that is no article but the delivery. */
  uebergabe?: true;
}

export interface Preis {
  posten: Preiszeile[];
  summeCent: number;
  /** Some part has no price yet. */
  offen: boolean;
  knapp: string[];
  /** Somebody else comes first for the day. */
  reserviert?: boolean;
  /** No calculator has seen it. */
  geschaetzt?: true;
}

/** Option id to the ids of its choices. */
export type Optionswahl = Record<string, string[]>;
type Wahl = Paketkarte['optionen'][number]['wahl'][number];
export type Artikelkarte = Webseitenbuendel['artikel'][number];

export const euro = (cent: number): string => euroText(cent, GELDFORM.webseite);

const zuschlag = (wert: number, text: string) => `${wert < 0 ? '−' : '+'} ${text}`;

/** What a choice changes in the price: "+ 50 €", "− 10 %", "inklusive". */
export function aufpreisText({ preisCent, prozent }: Pick<Wahl, 'preisCent' | 'prozent'>): string {
  const betrag = preisCent && zuschlag(preisCent, euro(Math.abs(preisCent)));
  const anteilig = prozent && zuschlag(prozent, `${Math.abs(prozent)} %`);
  return [anteilig, betrag].filter(Boolean).join(' ') || 'inklusive';
}

export const rabattText = (rabatt?: Pick<Rabatt, 'art' | 'wert'> | null): string =>
  rabatt ? `${rabatt.art === 'prozent' ? `${rabatt.wert} %` : euro(rabatt.wert)} Rabatt` : '';

/** The choices that count of those that somebody brought, by the calculator's own rule. */
export const optionenStart = (
  { optionen = [] }: Pick<Paketkarte, 'optionen'>,
  wunsch: Readonly<Record<string, unknown>> = {},
): Optionswahl =>
  Object.fromEntries(
    optionen.map((option) => [option.id, gewaehlte(option, wunsch).map(({ id }) => id)]),
  );
