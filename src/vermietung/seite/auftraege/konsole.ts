/** What the tabs of the orders console share: the records, who draws, and what is under way. */
import type { TemplateResult } from 'lit-html';
import type { Marke } from '../../../marke/gemeinsam/regeln.ts';
import type { Artikel } from '../../gemeinsam/artikel.ts';
import type { Anfrage, BuchungAntwort } from '../../gemeinsam/buchung.ts';
import type { Vermietung } from '../../gemeinsam/einstellungen.ts';
import type { LinkAntwort } from '../../gemeinsam/link.ts';
import type { Paket } from '../../gemeinsam/paket.ts';
import type { Vorgaenge } from './vorgaenge.ts';

/** The records as the box last told them; the tabs change them once the box has agreed. */
export interface Lage {
  buchungen: BuchungAntwort[];
  anfragen: Anfrage[];
  /** A new package stands here before it is stored, without an id. */
  pakete: Paket[];
  artikel: Artikel[];
  /** Packages and articles have come. Until then nobody knows that there are none. */
  katalogDa: boolean;
  gesperrt: string[];
  /** Where customers reach this box. */
  basis: string;
  /** They do so only beside the booth. */
  nurImWlan: boolean;
  /** Absent while the box did not tell them. */
  vermietung?: Partial<Vermietung>;
  /** Whether customers read how they reach the business. */
  erreichbar: boolean;
  marke: Marke | null;
  /** Share links, which name where a booking came from. */
  links: readonly LinkAntwort[];
  /** Why the orders did not come. */
  fehler?: unknown;
}

export interface Konsole {
  readonly lage: Lage;
  readonly vorgaenge: Vorgaenge;
  /** Asks the box for everything again. */
  laden(): Promise<void>;
  /** Draws the open tab anew. */
  zeichnen(): void;
  /** Opens a tab by its name in the address. */
  oeffnen(reiter: string): void;
}

/** One tab. What somebody types there lives in its closure until the box has it. */
export interface Tafel {
  zeigen(): TemplateResult;
  /** Runs when the tab opens, after it was drawn. */
  geoeffnet?(): void;
  /** Whether leaving the page would lose something. */
  ungespeichert?(): boolean;
  /** Whether what somebody typed on the card of this record is not stored yet. */
  inArbeit?(satz: object): boolean;
  /** Gives such a record what another device has stored, but for what was typed here. */
  nachfuehren?(satz: object, neu: object): void;
}
