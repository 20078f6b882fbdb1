import type { EigeneGalerieoptik, Galerieoptikname } from './galerieoptiken.ts';
import type { ANLAESSE, BEWEGUNGEN, GENAUIGKEITEN, KOPFARTEN, Layout, Stil } from './gestalt.ts';

/** What the operator chose for the guests' eyes. */
export interface Gestaltung {
  titel: string;
  untertitel: string;
  optik: Galerieoptikname;
  optikEigen: EigeneGalerieoptik | null;
  layout: Layout;
  bewegung: keyof typeof BEWEGUNGEN;
  stil: Stil;
  /** The small line above the title. */
  oberzeile: string;
  /** `alle` shows everybody all pictures, `gesicht` only those with their own face. */
  modus: 'alle' | 'gesicht';
  /** What guests may take with them: single pictures, and all in one file. */
  rechte: { laden: boolean; zip: boolean };
  /** When it ends, as ISO time; empty for never. */
  ablauf: string;
}

/** A selection of the box's pictures that the operator shares by a link of its own. */
export interface Galerieprojekt extends Gestaltung {
  id: string;
  /** The secret part of the guests' link. */
  token: string;
  anlass: '' | (typeof ANLAESSE)[number];
  /** The ready-made design that the editor applied last. */
  vorlage: string;
  kopf: {
    art: (typeof KOPFARTEN)[number];
    /** File name of the chosen title picture. */
    bild: string;
    /** The operator wants that picture seen by everybody, also before a face search. */
    bewusst: boolean;
  };
  /** When the operator confirmed that the guests know of the face search and agreed. */
  einwilligung?: { zeit: string };
  genauigkeit: (typeof GENAUIGKEITEN)[number];
  /** File names, in the operator's order. */
  fotos: string[];
  aktiv: boolean;
  /** Empty for none. */
  zugangscode: string;
  /** Changes with the code, so that whoever came in with an earlier one is asked again. */
  zugangStand: string;
  erstellt: string;
  geaendert: string;
  aufrufe: number;
  suchen: number;
}

/** A project as the operator's pages get it. */
export interface Projektansicht extends Galerieprojekt {
  link: string;
  abgelaufen: boolean;
  gesichter: { zwischengespeichert: number; bilder: number };
}

/** Answer of `/api/galerie-projekte`. */
export interface Projektliste {
  projekte: Projektansicht[];
  faceFinder: { aktiv: boolean; zwischenspeicherMinuten: number; rechner: boolean };
  zwischengespeichert: number;
}

/** One picture as a guest gets it. */
export interface Galeriebild {
  name: string;
  /** Its signature in this gallery, without which nobody fetches it. */
  s: string;
  type: 'image' | 'video';
  time: number;
  url: string;
  /** Width / height; missing where the file does not tell it. */
  v?: number;
}

/** What the guests' page reads of a gallery. */
export interface Galeriedaten extends Gestaltung {
  kopf: { art: (typeof KOPFARTEN)[number]; url?: string };
  anzahl: number;
  marke: { name: string; logo: string };
  /** The guest has to enter a code of that length first. */
  gesperrt?: boolean;
  codeLaenge?: number;
  geschuetzt?: boolean;
  /** In a gallery that shows everybody only themselves: whether the box can search for faces. */
  suche?: boolean;
  fotos?: Galeriebild[];
  /** What the clock of the box says, in milliseconds: that of the phone may be years off. */
  jetzt?: number;
}

export interface Projektaenderung {
  ok: true;
  projekt: Projektansicht;
  /** Of so many pictures the face data went with the change. */
  merkmaleGeloescht?: number;
}

export interface Merkmalsloeschung {
  ok: true;
  geloescht: number;
  uebrig: number;
}
