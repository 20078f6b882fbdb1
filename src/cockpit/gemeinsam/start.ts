/** One thing that the party needs, and how it stands. */
export interface Startpunkt {
  was: string;
  stand: 'gut' | 'achtung' | 'fehlt';
  text: string;
  /** Area of the cockpit that mends it. */
  wohin: 'event' | 'ausgabe' | 'geraet';
}

/** What matters before a party. */
export interface Bereitschaft {
  gruss: string;
  boxName: string;
  version: string;
  /** The running party; `ausDerCloud` if the operator's account sent it. */
  event: { name: string; tagline: string; ausDerCloud: boolean };
  bereitschaft: Startpunkt[];
  bereit: boolean;
  offen: number;
  heute: { aufnahmen: number; drucke: number; gaeste: number };
  verbunden: Record<string, number>;
  fotosGesamt: number;
  letzterFehler: string;
}
