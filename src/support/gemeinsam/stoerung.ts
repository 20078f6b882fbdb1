/** Something that is wrong now, and what to do about it. */
export interface Stoerung {
  art: 'kamera' | 'programm' | 'drucker' | 'pruefung' | 'absturz';
  seit: number;
  zahl?: number;
  text: string;
  tun: string;
}

/** What an unattended booth says when its paper or battery runs low. */
export interface Warnung {
  art: string;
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
