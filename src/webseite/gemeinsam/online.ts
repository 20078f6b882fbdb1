import { alsKennung } from '../../gemeinsam/pruefen.ts';

/** The web platform shows the operator's website under `/s/` and this name. */
export const istSeitenname = (name: string): boolean =>
  /^[a-z0-9][a-z0-9-]{1,38}[a-z0-9]$/.test(name);

export const seitennameAus = (betrieb: string): string =>
  alsKennung(betrieb).slice(0, 40).replace(/-$/, '');

/** What somebody types as a name. A hyphen at its end stays: the next letter may be on its way. */
export const seitennameGetippt = (text: string): string => alsKennung(`${text}x`).slice(0, -1);

/** As `GET /api/webseite/online` answers, and `POST` once it has switched. */
export interface OnlineAntwort {
  an: boolean;
  name: string;
  /** The public address that the platform told last. */
  adresse: string;
  /** A name made from that of the business, while there is none yet. */
  vorschlag: string;
  /** The box has a key for the platform. */
  verbunden: boolean;
  /** When both sides last agreed. */
  zuletzt: string | null;
  /** Why they don't; empty when they do. */
  fehler: string;
  /** How many requests of customers came in this way. */
  angenommen: number;
  /** How many of them the platform does not know yet to be here. */
  offen: number;
  /** What the operator knows the platform as. */
  zentrale: string;
}

/** As `POST /api/webseite/online` answers a name alone. */
export interface Namensauskunft {
  name: string;
  frei: boolean;
  adresse: string;
  /** Why it is not free. */
  grund: string;
}
