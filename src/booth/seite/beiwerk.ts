/**
 * Libraries that the page may carry. None is needed for a round: whoever uses one asks for it at
 * that moment and goes on without it.
 */
import type { Countdowns } from '../../animationen/public/countdowns.ts';
import type { GifEncoder } from '../../animationen/public/gif.ts';
import type { Materialien } from '../../animationen/public/materialien.ts';
import type { Partikel } from '../../animationen/public/partikel.ts';
import type { Playlist } from '../../animationen/public/playlist.ts';
import type { TextAnim } from '../../animationen/public/textanim.ts';
import type { VideoRahmen } from '../../animationen/public/videorahmen.ts';
import type { Motive } from '../../anlaesse/public/motive.ts';
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { VelmarisOptik } from '../../gaeste/public/optik.klassisch.ts';
import type { VelmarisI18n } from '../../gaeste/public/sprache.ts';
import type { Anwesenheit } from '../public/anwesenheit.ts';
import type { VLPlus } from '../public/booth-plus.ts';
import type { BoothSprache, BoxLeiste } from '../public/box-leiste.ts';
import type { MaskenWahl } from './stand.ts';

type Stift = CanvasRenderingContext2D;

export interface Warteanimation {
  done(fertig?: () => void): void;
}

interface Bibliotheken {
  VelmarisOptik: VelmarisOptik;
  VelmarisI18n: VelmarisI18n;
  VelmarisIcons: { icon(name: string, groesse?: number): string };

  /** Translation and bar of the booth. */
  BoothSprache: BoothSprache;
  BoxLeiste: BoxLeiste;
  VLStil: { anwenden(settings: Settings): void };
  VLPlus: VLPlus;
  VlMarke: {
    daten?: { name?: string; logo?: string; druckLogo?: boolean } | null;
    text(text: string): string;
    neu(): Promise<unknown>;
  };

  VelmarisCountdowns: Countdowns;
  VelmarisTextAnim: TextAnim;
  VelmarisPartikel: Partikel;
  VelmarisPlaylist: Playlist;
  VelmarisMotive: Motive;
  VelmarisMaterials: Materialien;
  VelmarisGif: GifEncoder;
  VLVideoRahmen: VideoRahmen;

  VelmarisVoice: {
    count(zahl: number): void;
    cheese(): void;
    setEnabled(an: boolean): void;
    setLang(sprache: string): void;
    setStimme(stimme: string): void;
  };
  VelmarisAnwesenheit: Anwesenheit;
  VelmarisSprachausloeser: { an(ausloesen: () => void): void; aus(): void };

  VelmarisHaut: { bild(leinwand: HTMLCanvasElement, staerke: number): unknown };
  VelmarisLooks: {
    LOOKS: readonly { id: string; name: string }[];
    verfuegbar(): boolean;
    live(video: HTMLVideoElement, leinwand: HTMLCanvasElement, look: string | null): void;
    anwenden(leinwand: HTMLCanvasElement, look: string): HTMLCanvasElement;
  };
  VelmarisMasken: {
    KOSTUEME: readonly string[] | Record<string, unknown>;
    GRUPPEN: Record<string, { name: string; rollen: string[] }>;
    laden(): Promise<boolean>;
    bereit(): boolean;
    /** The distance of the eyes of each face, as a share of the picture. */
    zaehlen(bild: HTMLVideoElement, breite: number): number[] | null | Promise<number[] | null>;
    live(video: HTMLVideoElement, leinwand: HTMLCanvasElement, wahl: () => MaskenWahl | null): void;
    fuersFoto(
      stift: Stift,
      video: HTMLVideoElement,
      wahl: MaskenWahl,
      lage: { x: number; y: number; s: number },
    ): void;
    aufBild(leinwand: HTMLCanvasElement, stift: Stift, wahl: MaskenWahl): Promise<void> | void;
    eigeneSetzen(bilder: { id: string; name: string; url: string; platz: string }[]): void;
    symbol(kostuem: string, groesse: number): Promise<HTMLCanvasElement> | HTMLCanvasElement;
    gruppenSymbol(gruppe: string, hoehe: number): Promise<HTMLCanvasElement> | HTMLCanvasElement;
    vorladen(ids: string[]): Promise<unknown>;
    kostuemName(id: string): string;
    fuerAnlass(anlass: string): string[];
    gruppenAus(masken: Settings['masken'], anlass: string): string[];
    gruppenWahl(gruppe: string): MaskenWahl;
  };
}

export const beiwerk = <K extends keyof Bibliotheken>(name: K): Bibliotheken[K] | undefined =>
  (window as unknown as Partial<Bibliotheken>)[name];

/** An icon of the kit; an empty element without it. */
export function symbol(name: string): HTMLElement {
  const i = document.createElement('i');
  i.innerHTML = beiwerk('VelmarisIcons')?.icon(name) ?? '';
  return i;
}
