/** What a problem report can be about; the first is chosen to begin with. */
export const KATEGORIEN = {
  absturz: 'Absturz oder Hänger',
  kamera: 'Kamera',
  drucker: 'Drucker',
  teilen: 'Teilen und Galerie',
  bedienung: 'Bedienung',
  idee: 'Idee oder Wunsch',
  anderes: 'Sonstiges',
} as const;

export const TEXT_HOECHSTENS = 3000;
export const KONTAKT_HOECHSTENS = 120;

export interface Absturz {
  zeit: number;
  grund: string;
  gesehen: boolean;
}

/** An error of the last days, as the pages show it. */
export interface Fehlerzeile {
  /** Its fingerprint. */
  fp: string;
  quelle: string;
  art: string;
  schwere: 'kritisch' | 'warn' | 'info';
  text: string;
  zahl: number;
  /** First and latest time, in milliseconds. */
  zeit: number;
  zuletzt: number;
  /** How the box helped itself; empty when it did not. */
  behoben: string;
}

/** What the pages are told of the support side. */
export interface Supportauskunft {
  fehlerMelden: boolean;
  /** The central service knows this box. */
  verbunden: boolean;
  zaehler: Record<Fehlerzeile['schwere'], number>;
  /** Errors of the past day that the box did not mend by itself. */
  offen: number;
  eintraege: Fehlerzeile[];
  /** Reports that wait for a network. */
  ausgang: number;
  /** The last crash, until somebody has seen it. */
  absturz: Absturz | null;
  kategorien: Record<string, string>;
}

/** A report that arrived, with what the central service says of it now. */
export interface Vorgang {
  id: string;
  betreff: string;
  zeit: number;
  /** `null` while the central service cannot be asked. */
  status: string | null;
  aktualisiert?: unknown;
  /** How many answers of the support it has. */
  antworten?: number;
  letzteAntwort?: string;
  link?: string;
}

export interface Vorgaenge {
  meldungen: Vorgang[];
  /** Reports that still wait for a network. */
  wartend: { betreff: string; zeit: number }[];
}

/** What became of a problem report. */
export interface Meldeantwort {
  ok: true;
  /** It goes out as soon as there is a network. */
  wartet?: true;
  id?: string;
  link?: string;
}

export interface Aufraeumantwort {
  ok: true;
  befreitMB: number;
  freiMB: number | null;
}
