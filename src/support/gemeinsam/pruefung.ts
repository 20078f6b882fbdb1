/** What the box finds when it looks after itself. */
export interface Pruefpunkt {
  name: string;
  gut: boolean;
  text: string;
  /** What the check did about it. */
  tat: string | null;
}

export interface Reparatur {
  was: string;
  wie: string;
  zeit: number;
}

export interface Kontrolle {
  zeit: number;
  punkte: Pruefpunkt[];
  /** Not known before the first check. */
  inOrdnung: boolean | null;
  reparaturen: Reparatur[];
}

export interface Pruefantwort extends Kontrolle {
  /** How often the program had to start again lately. */
  wiederanlauf: { imFenster: number; hoechstens: number; gebremst: boolean };
}
