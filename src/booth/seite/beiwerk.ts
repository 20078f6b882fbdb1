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
import type { VelmarisOptik } from '../../gaeste/public/optik.klassisch.ts';
import type { VelmarisI18n } from '../../gaeste/public/sprache.ts';
import type { Haut } from '../../masken/public/haut.ts';
import type { Zeichenstile } from '../../masken/public/masken/looks.ts';
import type { Masken } from '../../masken/public/masken/masken.ts';
import type { Anwesenheit } from '../public/anwesenheit.ts';
import type { VLPlus } from '../public/booth-plus.ts';
import type { BoothSprache, BoxLeiste } from '../public/box-leiste.ts';
import type { Stimmwerk } from '../public/voice.ts';

/**
 * The handle of a running wait. `startWait` stores it and `endWait` calls `done`, passing a
 * callback to be run when the animation has gone. That callback is raced against one second, so an
 * animation that never reports back cannot hold the guest.
 */
export interface Warteanimation {
  done(fertig?: () => void): void;
}

/**
 * Each key is the exact name of a global on `window`, and a name has to stand here before
 * `beiwerk` accepts it. These are types alone: nothing checks at run time that the global has this
 * shape.
 */
interface Bibliotheken {
  VelmarisOptik: VelmarisOptik;
  VelmarisI18n: VelmarisI18n;
  VelmarisIcons: { icon(name: string, groesse?: number): string };

  /** Translation and bar of the booth. */
  BoothSprache: BoothSprache;
  BoxLeiste: BoxLeiste;
  VLPlus: VLPlus;
  VlMarke: {
    daten?: {
      name?: string;
      logo?: string | null;
      logoHell?: string | null;
      druckLogo?: boolean;
    } | null;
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

  VelmarisVoice: Stimmwerk;
  VelmarisAnwesenheit: Anwesenheit;

  VelmarisHaut: Haut;
  VelmarisLooks: Zeichenstile;
  VelmarisMasken: Masken;
}

/**
 * Looks on `window` afresh at each call, so a library that arrives later is found by the next
 * caller. `Partial` makes the result possibly undefined, which forces callers to provide for its
 * absence.
 */
export const beiwerk = <K extends keyof Bibliotheken>(name: K): Bibliotheken[K] | undefined =>
  (window as unknown as Partial<Bibliotheken>)[name];

/** An icon of the kit; an empty element without it. */
export function symbol(name: string): HTMLElement {
  const i = document.createElement('i');
  // The icon arrives as markup. Without the library the element has no child, and the plain
  // countdown tests just that before it falls back to a word.
  i.innerHTML = beiwerk('VelmarisIcons')?.icon(name) ?? '';
  return i;
}
