/** What the editor of the website offers to its panels, and what a panel brings. */
import type { Paketkarte, Webseitenbuendel } from '../../gemeinsam/buendel.ts';
import type { OnlineAntwort } from '../../gemeinsam/online.ts';
import type { Webseite } from '../../gemeinsam/webseite.ts';

/** What is being edited, and what the box knows besides. */
export interface Lage {
  webseite: Webseite;
  betrieb: { name: string; ort: string };
  pakete: readonly Paketkarte[];
  verfuegbar: Webseitenbuendel['verfuegbar'];
  /** In the account: the address of each picture on the web platform by its file name. */
  bildAdressen?: Record<string, string>;
  /** How the website stands on the web platform, once that is known. */
  online?: OnlineAntwort;
  /** Where phones in its Wi-Fi reach the box, once that is known. */
  box?: string;
  /** The parties that the assistant writes for, by id. */
  anlaesse?: readonly string[];
}

/** `gut` and `schlecht` colour a message. */
export type Meldungsart = '' | 'gut' | 'schlecht';

export interface Editor {
  /**
   * Write into it, then call `geaendert`. Undo puts other records in, so hold on to `lage` alone and
   * never to what it holds.
   */
  readonly lage: Lage;
  /** The selected section or part of the page; empty for none. */
  gewaehlt: string;
  readonly geladen: boolean;
  /** Shows the change everywhere, makes it a step to undo, and keeps it as a draft. */
  geaendert(): void;
  /** Draws all panels again, for what is no change of the website. */
  zeichnen(): void;
  /** The preview scrolls to a part of the page and marks it. */
  zeige(teil: string): void;
  /** The preview shows a legal page, until another part is shown. */
  zeigeRecht(seite: 'impressum' | 'datenschutz'): void;
  /** Opens one card, by its id. */
  oeffnen(karte: string, auf?: boolean): void;
  /** Opens the card of a section or a part of the page, and leads into it. */
  aufschlagen(teil: string): void;
  /** Opens the card with this field and puts the cursor there; also takes the id of a card. */
  zumFeld(id: string): void;
  /** The line below the tools; without a text it goes. */
  melden(text: string, art?: Meldungsart, knopf?: { text: string; tun(): void }): void;

  // For publishing
  /** Where "Seite öffnen" leads; in the account, to the address on the web platform. */
  adresse: string;
  /** Whether visitors have exactly what is being edited. */
  readonly istLive: boolean;
  /** Whether anything was ever published. */
  readonly gibtLive: boolean;
  /**
   * Call it when publishing begins: takes in what other windows have published, and the draft that is
   * about to be stored stays back. Where publishing fails, what it answers stores it after all.
   */
  entwurfAnhalten(): Promise<() => void>;
  /** Takes over what the server has published, and drops the draft. */
  veroeffentlicht(webseite: unknown, betrieb: Lage['betrieb']): void;
}

export const GRUPPEN = ['Start', 'Gestaltung', 'Seite', 'Teilen'] as const;

export interface Karte {
  id: string;
  titel: string | (() => string);
  /** The part of the page that it edits, as the preview names it. */
  teil?: string;
  /** A few words beside the title. */
  kurz?(): string | { text: string; warnt: boolean };
  inhalt(): unknown;
  /** Runs each time when it opens. */
  geoeffnet?(): void;
}

/** What a panel adds to the editor; everything is optional and drawn anew after each change. */
export interface Anbau {
  /** Where it stands in the left column. */
  gruppe?: (typeof GRUPPEN)[number];
  /** Name of the entry there that opens its card. */
  eintrag?: string;
  /** Anything else at that place, such as the list of sections. */
  leiste?(): unknown;
  karte?: Karte;
  /** At the end of cards that other panels bring, by their id. */
  zugaben?: Readonly<Record<string, () => unknown>>;
  /** Buttons at the right end of the tools. */
  werkzeug?(): unknown;
  /** Above the preview. */
  buehne?(): unknown;
  /** Once the website is there. */
  geladen?(): void;
}

export type Anbauer = (editor: Editor) => Anbau;

/** The address under which a page of the editor shows a stored picture. */
export const bildUrl = ({ bildAdressen = {} }: Lage, datei: string): string =>
  bildAdressen[datei] ?? `/eigene-bilder/${encodeURIComponent(datei)}`;

/** "17:05 Uhr" */
export const uhr = (zeit: string): string =>
  `${new Date(zeit).toLocaleTimeString('de-DE', { hour: '2-digit', minute: '2-digit' })} Uhr`;
