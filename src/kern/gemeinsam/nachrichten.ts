/** What the box and its pages say to each other over their sockets, by type. */
import type { Modus } from '../../booth/gemeinsam/arten.ts';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import type { Zettel } from '../../gaeste/gemeinsam/zettel.ts';
import type { NeueVersion } from '../../huelle/gemeinsam/version.ts';
import type { KiStand } from '../../ki/gemeinsam/portraet.ts';
import type { EigeneSchrift, EigenesBild } from '../../medien/gemeinsam/dateien.ts';
import type { Warnung } from '../../support/gemeinsam/stoerung.ts';
import type { Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import type { TvStand } from '../../wand/gemeinsam/tvstand.ts';

export const BEFEHLE = [
  'starten',
  'abbrechen',
  'sperren',
  'entsperren',
  'drucken',
  'heim',
  'neuLaden',
] as const;
export type Befehl = (typeof BEFEHLE)[number];

/** Capture kinds that a remote command may name. */
export const MODI_FERN = ['photo', 'strip', 'boomerang', 'gif'] as const;
export type ModusFern = (typeof MODI_FERN)[number];

export const AKTIONEN = ['reload', 'home', 'goto', 'trigger'] as const;

/** What a booth screen last said of itself. */
export interface BoothPuls {
  schirm: string;
  modus: ModusFern | null;
  kamera: boolean;
  pausiert: boolean;
  letztes: boolean;
  zeit: number;
}

export interface Quittung {
  befehlId: string;
  erfolg: boolean;
  hinweis: string;
}

interface VonDerBox {
  /** The first word on every connection, also after an interruption: something may have been missed. */
  hello: { role: string; settings?: object; pausiert: boolean };
  /** A signal: what holds for a page is read anew. */
  settings: { settings: object };
  templates: { templates: Vorlage[] };
  schriften: { schriften: EigeneSchrift[] };
  bilder: { bilder: EigenesBild[] };
  projekte: { aktiv: string | null };

  photo: { photo: Foto };
  /** A picture was made anew under its name; `v` is its new time. */
  'photo-neu': { name: string; v: number };
  remove: { name: string };

  guestbook: { entry: Zettel };
  /** A note was taken down. */
  'guestbook-weg': { id: string };
  gruss: { anzahl: number; offen?: boolean };
  hashtag: { warten: number };
  einwegkameras: { anzahl: number };
  mosaik: object;
  tv: TvStand;
  ki: KiStand;
  'ki-auftrag': { id: string; stand: string };
  auftraege: object;

  /** To the booth alone; it answers with a receipt. */
  befehl: { befehlId: string; art: Befehl; modus: ModusFern | null };
  /** To all screens, or to those that `target` names. */
  control: {
    action: (typeof AKTIONEN)[number];
    target: string;
    url: string | null;
    mode: ModusFern | null;
  };
  puls: { puls: BoothPuls | null };

  update: { neueVersion: NeueVersion | null };
  inhalt: { schritt: string; text: string };
  selbstpruefung: { schlecht: string[] };
  'kamera-ausfall': { zahl: number; grund: string };
  'betreuer-warnung': { warnung: Warnung };
}

interface VomBooth {
  puls: Omit<BoothPuls, 'modus' | 'zeit'> & { modus: Modus };
  quittung: Quittung;
}

type Satz<Arten> = { [Art in keyof Arten]: { type: Art } & Arten[Art] };

export type Nachrichtenart = keyof VonDerBox;
export type Nachricht<Art extends Nachrichtenart = Nachrichtenart> = Satz<VonDerBox>[Art];
export type Boothnachricht = Satz<VomBooth>[keyof VomBooth];

/** What a page does about each message that concerns it. */
export type Ohren = { readonly [Art in Nachrichtenart]?: (nachricht: Nachricht<Art>) => void };

/** Takes what came in over a socket to the ear for it. */
export function anhoeren(ohren: Ohren, nachricht: Nachricht): void {
  const ohr = ohren[nachricht.type] as ((nachricht: Nachricht) => void) | undefined;
  if (ohr) ohr(nachricht);
}
