/** What all parts of the booth page know of each other: the one shared state. */
import {
  DEFAULT_SETTINGS,
  type Modus,
  type Settings,
} from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { Photoantwort } from '../../fotos/gemeinsam/foto.ts';
import type { NeueVersion } from '../../huelle/gemeinsam/version.ts';
import type { Maskenwahl } from '../../masken/gemeinsam/wahl.ts';
import { ersetzbar, veroeffentlichen } from '../../seite/ersetzbar.ts';
import type { Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import { type Filter, ORIGINAL } from './filter.ts';

export type Art = Vorlage['kind'];

/** The result of a round, from the capture until the guest has decided. */
export interface Aufnahme {
  /** A JPEG picture, an animated GIF or a WebM clip as a data address. */
  dataUrl: string;
  type: 'image' | 'video' | 'gif';
  isStrip: boolean;
  /** The template that the picture was composed with. */
  vorlage?: Vorlage;
  /** Names the picture in its printed code, and for the box. */
  code?: string;
  /** Set once this very picture is stored on the box. */
  gespeichert?: Photoantwort;
  /** When it was taken. */
  seit?: number;
  /** Sample content of a preview. */
  beispiel?: boolean;
}

/**
 * A result whose stored answer is forgotten as soon as its picture changes, whoever changes it:
 * what lies on the box is then no longer what the guest sees, nor what the last sheet's code means.
 */
export function neueAufnahme(felder: Aufnahme): Aufnahme {
  let { dataUrl } = felder;
  let davor: Pick<Aufnahme, 'dataUrl' | 'code'> | undefined;
  return Object.defineProperty({ seit: Date.now(), ...felder }, 'dataUrl', {
    enumerable: true,
    get: () => dataUrl,
    set(neue: string) {
      if (neue === dataUrl) return;
      const { code } = this;
      // Whoever goes back from a portrait has the photo with its own code again.
      this.code = davor?.dataUrl === neue ? davor.code : booth.BILD;
      davor = { dataUrl, code };
      delete this.gespeichert;
      dataUrl = neue;
    },
  });
}

/** Frames as the camera gave them, for a filter that is chosen on the result. */
export interface RohAufnahme {
  art: Art;
  frames: HTMLCanvasElement[];
  vorlage: Vorlage;
}

export const booth = {
  /** The settings in force; a new box's until the server has answered. */
  SETTINGS: DEFAULT_SETTINGS as Settings,
  TEMPLATES: [] as Vorlage[],
  /** Address of the box for links and codes, and whether it runs in the cloud (no printing). */
  BASE: location.origin,
  CLOUD: false,
  UPDATE_STAND: null as NeueVersion | null,
  /** The live link to the box; a preview has none, so it never sends. */
  boothWs: null as WebSocket | null,
  /** The remote control has paused the booth. */
  PAUSIERT: false,

  /** The camera; none in a preview and when it was refused. */
  stream: null as MediaStream | null,
  mode: 'photo' as Modus,
  filter: ORIGINAL as Filter,
  filterVomGast: false,
  lookWahl: null as string | null,
  maskenWahl: null as Maskenwahl | null,

  /** Ties the prints of one guest together. */
  RUNDE: 'r0',
  /** The picture that is being made, or shows: the round's id with a number behind it. */
  BILD: '',
  lastCapture: null as Aufnahme | null,
  /** How many shots the guest has taken. */
  AUFNAHMEN: 0,
  /** The round's prints are used up. */
  druckVorbei: false,
  /** Templates that a profile puts in the place of the box's own for this round. */
  rundenVorlage: {} as Partial<Record<Art, string>>,
  lastRoh: null as RohAufnahme | null,
  /**
   * The photo of a single with its filter, without its sheet, when none can be chosen any more. It goes with
   * the round; pictures that wait for the box stay for an hour.
   */
  lastFoto: null as HTMLCanvasElement | null,
  LETZTE_ANTWORTEN: {} as Record<string, string>,
  LETZTE_UNTERSCHRIFT: null as string | null,
  /** The round whose own picture the last printed code leads to. */
  vlQrRunde: '',
  /** The picture before the AI portrait, and the round whose guest agreed to it. */
  kiOriginal: null as string | null,
  kiErlaubtRunde: '',
};
veroeffentlichen(booth);

let bilder = 0;

/** From here on a picture is made whose code leads to no other one of the round. */
export function naechstesBild(): void {
  bilder += 1;
  booth.BILD = `${booth.RUNDE}${bilder}`;
}

/** A version that must no longer be used takes no new guests. */
export const boxGesperrt = (): boolean => booth.UPDATE_STAND?.gesperrt === true;

/** An editor shows this page in a frame: no camera, no pulse, nothing stored. */
export const VORSCHAU = /[?&]vorschau=1(&|$)/.test(location.search);

export const rundenKennung = ersetzbar('rundenKennung', (): string => booth.RUNDE);
