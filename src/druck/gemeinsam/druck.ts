export interface Druckerliste {
  printers: string[];
  selected?: string | null;
  error?: string;
  /** Said by a hosted box, which has no printer. */
  edition?: 'cloud';
}

export interface Druckantwort {
  ok: true;
  printer: string;
  /** Another one than the wanted printed it. */
  ersatz: boolean;
  dieseStunde: number;
  /** How many more sheets this round and this event may have; null without a limit. */
  restRunde: number | null;
  restEvent: number | null;
}
