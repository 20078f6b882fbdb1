/**
 * Libraries that the page may carry. None is needed for a round: whoever uses one asks for it at
 * that moment and goes on without it.
 */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { VelmarisOptik } from '../../gaeste/public/optik.ts';
import type { VelmarisI18n } from '../../gaeste/public/sprache.ts';
import type { MaskenWahl } from './stand.ts';

interface Laufend {
  stop(): void;
}
type Stift = CanvasRenderingContext2D;

export interface Warteanimation {
  done(fertig?: () => void): void;
}

interface Bibliotheken {
  VelmarisOptik: VelmarisOptik;
  VelmarisI18n: VelmarisI18n;
  VelmarisIcons: { icon(name: string, groesse?: number): string };

  /** Translation and bar of the booth. */
  BoothSprache: {
    readonly sprache: string;
    L(text: string): string;
    anwenden(wurzel?: ParentNode, texte?: Record<string, string>): number;
    zuruecksetzen(): void;
  };
  BoxLeiste: { einrichten(settings: Settings, optionen: { vorschau: boolean }): void };
  VLStil: { anwenden(settings: Settings): void };
  VLPlus: { anwenden(settings: Settings): void };
  VlMarke: {
    daten?: { name?: string; logo?: string; druckLogo?: boolean } | null;
    text(text: string): string;
  };

  VelmarisCountdowns: {
    play(
      buehne: HTMLElement,
      optionen: {
        style: string;
        from: number;
        hint: string;
        smileText: string;
        design: object;
        onTick(zahl: number): void;
        onCheese(): void;
      },
    ): Promise<void>;
    wait(buehne: HTMLElement, optionen: { message: string; sub: string }): Warteanimation;
  };
  VelmarisTextAnim: {
    play(feld: HTMLElement, optionen: { style: string; text: string; duration: number }): Laufend;
  };
  VelmarisPartikel: {
    start(eltern: HTMLElement, stil: string): void;
    stop(): void;
    zeichnen(stift: Stift, breite: number, hoehe: number): void;
  };
  VelmarisMotive: {
    stoss(leinwand: HTMLCanvasElement, optionen: { motive: string[]; art: string }): Laufend;
  };
  VelmarisMaterials: { apply(bild: CanvasImageSource, id: string): HTMLCanvasElement };
  VelmarisGif: {
    bauen(
      bilder: HTMLCanvasElement[],
      optionen: { breite: number; hoehe: number; msProBild: number; pingpong: boolean },
    ): Promise<Blob> | Blob;
  };
  VLVideoRahmen: { veredeln(clip: Blob, optionen: object): Promise<Blob> };

  VelmarisVoice: {
    count(zahl: number): void;
    cheese(): void;
    setEnabled(an: boolean): void;
    setStimme(stimme: string): void;
  };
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

/** Runs decoration: a failure is noted for the operator and never stops a round. */
export function nebenbei(was: string, tun: () => unknown): void {
  const notieren = (fehler: unknown) => console.warn(`${was}:`, fehler);
  try {
    Promise.resolve(tun()).catch(notieren);
  } catch (fehler) {
    notieren(fehler);
  }
}

/** An icon of the kit; an empty element without it. */
export function symbol(name: string): HTMLElement {
  const i = document.createElement('i');
  i.innerHTML = beiwerk('VelmarisIcons')?.icon(name) ?? '';
  return i;
}
