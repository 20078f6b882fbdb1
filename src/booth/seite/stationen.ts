/**
 * Where add-ons join the booth. Whoever acts when something happens there registers at its station;
 * the booth passes the stations and knows none of those who wait. An add-on is one file, and one
 * line in `booth.html` or `booth.ts` that loads it.
 */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { zierde } from '../../seite/zierde.ts';
import type { SchirmId } from './schirme.ts';

export interface Stationen {
  /** The settings apply: once the page has read them, and after every change. */
  einstellungen: [settings: Settings];
  /** The guest has chosen a language. Every text on the page has changed already. */
  sprache: [];
  /** A screen shows. */
  schirm: [id: SchirmId];
  /** A round begins: nothing of the guest before may stay. */
  runde: [];
  /** A guest has turned back before the photo. The start screen comes next. */
  umkehr: [];
  /** A guest is done and says goodbye. The start screen comes next. */
  rundeEnde: [];
  /** A photo was deleted: it shows no longer, not even as decoration. */
  fotoWeg: [];
  /** The camera's picture has changed by so much since the last look, from 0 to 255. */
  bewegung: [ausschlag: number];
  /** Nobody has moved or touched the screen for a while; or somebody is there again. */
  leerlauf: [leer: boolean];
}

type Schritt<S extends keyof Stationen> = (...was: Stationen[S]) => unknown;
const schritte: { [S in keyof Stationen]: Schritt<S>[] } = {
  einstellungen: [],
  sprache: [],
  schirm: [],
  runde: [],
  umkehr: [],
  rundeEnde: [],
  fotoWeg: [],
  bewegung: [],
  leerlauf: [],
};

export function anStation<S extends keyof Stationen>(station: S, schritt: Schritt<S>): void {
  schritte[station].push(schritt);
}

/** Lets everybody at a station act, in the order of their coming. Nobody there can stop a round. */
export function passieren<S extends keyof Stationen>(station: S, ...was: Stationen[S]): void {
  for (const schritt of schritte[station]) zierde(station, () => schritt(...was));
}
