import type { Aufnahmeantwort } from '../../fotos/gemeinsam/foto.ts';

export type Kamerastatus =
  | { erreichbar: true; kameras: string[]; listeLesbar: boolean }
  | { erreichbar: false; fehler: string; hinweis: string };

export interface Kameraausfaelle {
  zahl: number;
  /** 0 while there was none. */
  zuletzt: number;
  grund: string;
  /** What the last one meant for the guests. */
  folge: string;
}

/** How the camera is reached, as set. */
interface Bildquelle {
  quelle: string;
  url: string;
}

export type Kameraantwort = Kamerastatus & Bildquelle & { ausfaelle: Kameraausfaelle };

export interface Einrichtung extends Bildquelle {
  stand: 'bereit' | 'webserverAus' | 'nichtGestartet' | 'fehlt';
  installiert: boolean;
  pfad: string;
  laeuft: boolean;
  antwortet: boolean;
  /** What the operator does next. */
  naechstes: string;
  bezugsquelle: string;
  kameras: string[];
}

export interface Startantwort {
  ok: true;
  /** It was running already. */
  schon?: boolean;
  laeuft?: boolean;
  antwortet: boolean;
  kameras: string[];
}

export interface Ausloeseantwort extends Aufnahmeantwort {
  /** The camera had kept the picture, and the box fetched it there. */
  nachgeholt: boolean;
  /** Everybody shows its picture upright, however the camera hangs. */
  aufrecht: boolean;
}
