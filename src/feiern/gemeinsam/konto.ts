/** What the operator's account answers about its parties. */
export interface Uebertragungsstand {
  /** How far the party has come on each box. */
  boxen?: readonly Uebertragung[];
}

export interface Uebertragung {
  box: { id: string; name?: string; verbunden?: boolean; lastSeen?: string };
  zustand: string;
  /** From 0 to 100. */
  fortschritt: number;
  letzteUebertragung?: string | null;
  /** It runs there. */
  aktiviert?: boolean;
  auftrag?: { ergebnis?: string } | null;
}

export interface Uebertragungsantwort {
  /** One for each box; without an order, why it got none. */
  auftraege?: readonly { auftrag?: unknown; grund?: string }[];
}

export interface Kontoaenderung {
  projekt: { id: string; name: string };
}
