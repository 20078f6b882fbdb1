/** Something that is wrong now, and what to do about it. */
export interface Stoerung {
  art: 'kamera' | 'programm' | 'drucker' | 'hotfolder' | 'pruefung' | 'absturz';
  seit: number;
  zahl?: number;
  text: string;
  tun: string;
}

export const WARNUNGEN = ['papier', 'papier-leer', 'akku', 'sprache'] as const;
export type Warnungsart = (typeof WARNUNGEN)[number];

/** What the booth itself tells its operator: that paper or battery run low, or that it can't hear. */
export interface Warnung {
  art: Warnungsart;
  wert: number;
  text: string;
  zeit: string;
}

export interface Stoerungsantwort {
  zahl: number;
  inOrdnung: boolean;
  stoerungen: Stoerung[];
}

export interface Warnungsantwort {
  an: boolean;
  warnungen: Warnung[];
}
