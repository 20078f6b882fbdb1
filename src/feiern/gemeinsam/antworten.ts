import type { Projekt, Start } from './feier.ts';

/** A party as the box lists it, without its settings. */
export interface Listenprojekt extends Omit<Projekt, 'einstellungen'> {
  datum: string;
  anlass: string;
  /** Wanted print template, by id or name. */
  vorlage: string;
  quelle: 'lokal' | 'zentrale';
  start: Start;
  /** Started on its day, so it also ends by itself. */
  selbstGestartet: boolean;
  /** Changes with everything that makes the celebration. */
  stand: string;
  geaendert: string;
  erstellt: string;
  /** How many settings it brings along. */
  felder: number;
  aktiv: boolean;
  /** What keeps it waiting on its day; empty when nothing does. */
  wartet?: string;
  /** It was celebrated, and its guests have gone. */
  vorbei?: boolean;
  zentraleStand: string | null;
  empfangen: string | null;
}

export interface Feierliste {
  aktiv: string | null;
  liste: Listenprojekt[];
  /** Names of the settings that a party can bring along. */
  felder: readonly string[];
}

export interface GanzesProjekt extends Listenprojekt {
  /** The account's id of a project that came from there. */
  zentraleId?: string;
  einstellungen: Projekt['einstellungen'];
}

export interface Projektaenderung {
  ok: true;
  projekt: Listenprojekt;
  aktiv: string | null;
  /** What the operator should know about it. */
  hinweis: string;
}

/** How the box stands with the account. */
export interface Kontoverbindung {
  online: boolean;
  grund: string;
  letzterKontakt: number | null;
  projekte: Listenprojekt[];
}

export interface Feierzahl {
  /** Key of the party, which outlives its project. */
  feier: string;
  name: string;
  /** Its day; empty where nobody has said one and there is no picture. */
  datum: string;
  fotos: number;
  /** Notes in the guestbook. */
  gruesse: number;
  /** What lies in its greetings box, once that is open, and until then. */
  kiste: number;
  versiegelt: number;
}

/** What there is of each party. */
export interface Feierzahlen {
  an: boolean;
  jetzt: string;
  /** Whom people mean: the running party or, for some days, the last one. */
  gemeint: { id: string; name: string };
  /** Whose pictures are packed as the last ones. */
  letzte: { id: string; name: string };
  feiern: Feierzahl[];
}

/** Whom something may be for that is prepared now. */
export interface Feierauswahl {
  /** Who is at the box now, then the planned parties, the next one first. */
  feiern: readonly { id: string; name: string; datum?: string }[];
  /** The one whom people mean unless they say otherwise. */
  gemeint: string;
  /** Whether the first one runs as an event. */
  laeuft: boolean;
}
