export type Grussart = 'foto' | 'stimme' | 'text';

/** How the greetings box stands; all that anybody learns before it opens. */
export interface Grusszahlen {
  an: boolean;
  titel: string;
  /** When it opens, in milliseconds since 1970; 0 for no hour yet. */
  enthuellung: number;
  offen: boolean;
  anzahl: number;
  fotos: number;
  stimmen: number;
  texte: number;
}

/** A greeting as the hosts' page shows it. */
export interface Grusskarte {
  id: string;
  art: Grussart;
  name: string;
  text: string;
  zeit: string;
  dauer?: number;
  /** Where its photo or voice lies. */
  url: string | null;
}

/** What `/api/gruesse` answers. */
export interface Grussliste extends Grusszahlen {
  /** Only the operator gets it. */
  gastgeberLink?: string;
  /** The party whose greetings they are. */
  feier: string;
  /** Its day, until it has begun. */
  beginnt?: string;
  /** Another party has begun since: the hosts' link opens nothing any more. */
  abgeloest: boolean;
  /** Whose boxes the operator may want to see, this one among them. */
  feiern?: readonly { id: string; name: string; datum?: string; jetzt: boolean }[];
  /** Their heading stays for all parties that have none of their own. */
  titelFuerAlle?: boolean;
  liste: Grusskarte[];
}

/** The files that are taken, with their endings. */
export const GRU_ARTEN: Readonly<Record<string, string>> = {
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/webp': 'webp',
  'audio/webm': 'webm',
  'audio/ogg': 'ogg',
  'audio/mp4': 'm4a',
  'audio/mpeg': 'mp3',
  'audio/aac': 'aac',
  'audio/wav': 'wav',
};
