/** A box that the operator wrote down here. */
export interface Flottenbox {
  /** `self` for this box. */
  id: string;
  name: string;
  url: string;
  event?: string;
  note: string;
  created: string;
  /** Known to the account alone. */
  lastSeen?: string;
}

export interface Boxantwort {
  ok: true;
  box: Flottenbox;
}

/** A box as the central service knows it. */
export interface Fernbox {
  id: string;
  name: string;
  version: string;
  system: string;
  event: string;
  lastSeen: string;
  verbunden: boolean;
  /** As far as the service passes on what the box reported. */
  zustand?: { countdown?: number };
}

export interface Fernboxen {
  /** Id of this box at the central service. */
  selbst: string;
  /** This box reports there often enough to fetch its orders. */
  pulsAn: boolean;
  boxen: Fernbox[];
}

/** Events of the operator's account. */
export interface Eventliste {
  ok: boolean;
  /** Why there are none. */
  grund?: string;
  events: Event[];
  /** Name of the one that runs here. */
  hier?: string | null;
}

export interface Event {
  id: string;
  name: string;
  datum?: string;
  box?: string;
  modi?: string[];
  gestaltet?: number;
  texte?: number;
  aktiv?: boolean;
}

/** The orders to another box, as the central service keeps them. */
export interface Auftragsverlauf {
  box?: Pick<Fernbox, 'verbunden' | 'lastSeen'>;
  auftraege?: { beschreibung: string; status: string; ergebnis?: string; erstellt: string }[];
}

export interface Auftragsantwort {
  /** The box is there and fetches the order at once. */
  verbunden?: boolean;
}
