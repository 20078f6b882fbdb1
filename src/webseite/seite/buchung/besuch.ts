import type { Belegung, Rabatt } from '../../../vermietung/gemeinsam/buchung.ts';
import type { LinkOeffentlich } from '../../../vermietung/gemeinsam/link.ts';
import type { Paketkarte } from '../../gemeinsam/buendel.ts';
import { type Optionswahl, optionenStart } from '../../gemeinsam/preis.ts';
import type { Seitendaten } from '../../gemeinsam/seitendaten.ts';
import { type Zeichnung, zeichnung } from '../../gemeinsam/zeichnen/zeichnung.ts';

/** One visitor on a drawn page, with everything chosen there so far. */
export interface Besuch {
  readonly z: Zeichnung;
  readonly wurzel: HTMLElement;
  /** Absent where the page has no booking form. */
  readonly formular: HTMLFormElement | null;
  /** The valid share link through which the visitor came. */
  readonly link?: LinkOeffentlich;
  /** What an estimate takes off; the box finds out by itself. */
  rabatt: Rabatt | null;
  /** Article id to quantity. */
  readonly mengen: Map<string, number>;
  istBelegt(tag: string): boolean;
  /** Somebody else comes first, and others can still ask for the day. */
  istReserviert(tag: string): boolean;
  /** Takes over which days are gone by now. */
  belegen(verfuegbar?: Belegung): void;
  paketVon(id: string): Paketkarte | undefined;
  /** The choice for a package, the same wherever on the page it is made. */
  wahlVon(paket: Paketkarte): Optionswahl;
  waehlen(paket: Paketkarte, optionId: string, wahlIds: string[]): void;
  /** What stands in a field of the booking form. */
  feldWert(name: string): string;
}

export function neuerBesuch(wurzel: HTMLElement, daten: Seitendaten): Besuch {
  const { link, pakete = [], verfuegbar } = daten;
  let belegt = verfuegbar;
  const gueltig = link?.gueltig ? link : undefined;
  const formular = wurzel.querySelector<HTMLFormElement>('[data-ws="buchung"]');
  const wahlen = new Map<string, Optionswahl>();

  function wahlVon(paket: Paketkarte): Optionswahl {
    const wahl =
      wahlen.get(paket.id) ??
      optionenStart(paket, gueltig?.paket === paket.id ? gueltig.optionen : {});
    wahlen.set(paket.id, wahl);
    return wahl;
  }

  return {
    z: zeichnung(daten),
    wurzel,
    formular,
    ...(gueltig && { link: gueltig }),
    rabatt: gueltig?.rabatt ?? null,
    mengen: new Map(),
    istBelegt: (tag) => [belegt?.blocked, belegt?.booked].some((tage) => tage?.includes(tag)),
    istReserviert: (tag) => belegt?.reserviert?.includes(tag) === true,
    belegen(neu) {
      belegt = neu ?? belegt;
    },
    paketVon: (id) => pakete.find((paket) => paket.id === id),
    wahlVon,
    waehlen(paket, optionId, wahlIds) {
      wahlen.set(paket.id, optionenStart(paket, { ...wahlVon(paket), [optionId]: wahlIds }));
    },
    feldWert: (name) => (formular ? String(new FormData(formular).get(name) ?? '').trim() : ''),
  };
}
