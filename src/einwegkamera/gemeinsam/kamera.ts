import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import type { Filmsorte } from './filmsorten.ts';
import type { GehaeuseId } from './gehaeuse.ts';

/** Whether each guest has a film, or all share one. */
export type Modus = 'gast' | 'gemeinsam';
export type Enthuellung = 'sofort' | 'zeit' | 'manuell';
/** Shown, waiting for the operator, or hidden by the operator. */
export type Zustand = 'ok' | 'warten' | 'weg';

/** Most shots that a film can have. */
export const AUSLOESER_HOECHSTENS: Readonly<Record<Modus, number>> = { gast: 200, gemeinsam: 2000 };
export const GAESTE_HOECHSTENS = 5000;
export const ABZUEGE_HOECHSTENS = 5;
export const CLIP_SEKUNDEN = [3, 5, 10, 30] as const;

export const bilderzahl = (n: number) => `${n} ${n === 1 ? 'Bild' : 'Bilder'}`;

/** What the operator sets on a camera. */
export interface Kameraangaben {
  name: string;
  modus: Modus;
  /** Shots of a film. */
  ausloeser: number;
  /** The occasion, for suggestions. */
  anlass: string;
  gehaeuse: GehaeuseId;
  /** Colour of the housing `eigen`; empty for the usual one. */
  farbe: string;
  look: Filmsorte;
  /** The whole picture, or a small window as on a real one. */
  sucher: 'klar' | 'echt';
  /** The guest winds the film after each shot. */
  spulen: boolean;
  /** The date stands in the picture. */
  stempel: boolean;
  video: { an: boolean; sek: (typeof CLIP_SEKUNDEN)[number] };
  enthuellung: Enthuellung;
  /** ISO time that the operator chose; without one, each shot develops on the morning after its day. */
  enthuellenAm: string | null;
  /** Every shot waits for the operator. */
  freigabe: boolean;
  /** Developed shots appear on the walls. */
  wand: boolean;
  /** Prints at the box for each guest. */
  abzuege: number;
  galerieLink: string;
  nameFragen: boolean;
  /** Most films; 0 for any number. */
  maxGaeste: number;
  offen: boolean;
  /** Guests may add pictures that they took before. */
  ausGalerie: boolean;
  /** So many hours after the film is developed, guests may still add such pictures. */
  nachreichenStunden: number;
  /** The tier from which the camera was made. */
  paket: string;
  /** For the operator's overview; nothing is paid at the box. */
  preisCent: number;
}

export interface Gast {
  name: string;
  /** When the guest took the film, in milliseconds. */
  seit: number;
  /** Prints used so far. */
  abzuege: number;
}

/** What everybody at the operator's sees of a camera. */
export interface Kameraansicht extends Kameraangaben {
  id: string;
  /** Leads guests to the camera. */
  code: string;
  /** Names the cover picture; another one has another name. */
  titelbild: string;
  /** Developed by command. */
  entwickelt: boolean;
  entwickeltAm?: string;
  angelegt: string;
  gaeste: Record<string, Gast>;
  zahl: number;
  fotos: number;
  videos: number;
  wartend: number;
  ausgeblendet: number;
  gaesteZahl: number;
  /** Shots that everybody may see; others of the same camera may still wait for their morning. */
  sichtbar: number;
  istEntwickelt: boolean;
  voll: boolean;
  uebrig: number | null;
  /** When the newest shot was taken. */
  letzte: number | null;
  nachreichenBis: string | null;
}

/** A shot in the operator's list. */
export interface Aufnahmeansicht extends Foto {
  art: 'foto' | 'video';
  gast: string;
  gastName: string;
  status: Zustand;
  zeit: number;
}

/** How an operator sells the camera. */
export interface Stufe {
  name: string;
  gaeste: number;
  bilder: number;
  video: boolean;
  preisCent: number;
}
export const STUFEN_HOECHSTENS = 8;

/** What a guest's phone knows of its camera. */
export interface Gaststand
  extends Pick<
    Kameraangaben,
    | 'name'
    | 'anlass'
    | 'gehaeuse'
    | 'farbe'
    | 'look'
    | 'sucher'
    | 'spulen'
    | 'stempel'
    | 'video'
    | 'modus'
    | 'ausloeser'
    | 'offen'
    | 'nameFragen'
    | 'enthuellung'
    | 'enthuellenAm'
    | 'ausGalerie'
    | 'galerieLink'
  > {
  code: string;
  /** Address of the cover picture, or empty. */
  titelbild: string;
  /** Until when pictures may be added after the film is developed. */
  nachreichenBis: string | null;
  uebrig: number;
  entwickelt: boolean;
  gast: string | null;
  gastName: string;
  gemacht: number;
  bilder: (Foto & { art: 'foto' | 'video' })[];
  /** Shots that wait for the operator. */
  inPruefung: number;
  /** Visible shots of all guests, once the film is developed. */
  alleZahl: number | null;
  abzuegeUebrig: number;
  druckenMoeglich: boolean;
}

export interface Kameraliste {
  sets: Kameraansicht[];
}

export interface Kameraaenderung {
  ok: true;
  set: Kameraansicht;
}

export interface Aufnahmeliste {
  bilder: Aufnahmeansicht[];
}

/** How many shots were developed, or let in. */
export interface Aufnahmezahl {
  ok: true;
  anzahl: number;
}

export interface Stufenliste {
  stufen: Stufe[];
}

/** What a guest's phone hears of a shot that it brought. */
export interface Schussantwort {
  ok: true;
  sichtbar?: boolean;
  /** The box had it already. */
  doppelt?: true;
  uebrig: number;
}

export interface Abzugantwort {
  ok: true;
  abzuegeUebrig: number;
}
