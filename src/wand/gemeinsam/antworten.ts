import type { TvStand } from './tvstand.ts';

/** The board of a mosaic that is laid by hand. */
export interface Tafelstand {
  tafel: { cols: number; rows: number; aktiv: string; festgelegt: number; gilt: boolean } | null;
  gluecksfelder: number[];
  glueckText: string;
  drucker: boolean;
}

export interface Mosaikstand {
  modus: string;
  tafel: boolean;
  /** The board fits the motif and its columns. */
  gilt: boolean;
  felder: number;
  gefuellt: number;
  proStunde: number;
  vollUm: number | null;
  lueckenJetzt: boolean;
}

export interface Tafelantwort {
  ok: true;
  felder: number;
  /** Photos that have their field now. */
  fest: number;
}

export interface Platzantwort {
  ok: true;
  feld: number;
  /** The photo that it changed places with. */
  getauscht: string | null;
}

/** What televisions show, as the operator's page reads it. */
export interface Regiestand extends TvStand {
  link: string;
}

export interface Favoritenantwort {
  ok: true;
  favoriten: string[];
}

/** Posts under the party's hashtag. */
export interface Hashtagstand {
  aktiv: boolean;
  fehler: string;
  proStunde: number;
  warten: { id: string; autor: string; text: string; quelle: string; zeit: string }[];
}

export interface Hashtagantwort {
  ok: boolean;
  fehler: string;
  warten: number;
}
