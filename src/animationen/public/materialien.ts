/** What is laid onto a finished photo: frames and overlays, drawn without a picture file. */
import { hat } from '../../gemeinsam/nachschlagen.ts';
import { type Bild, masse } from '../../seite/bild.ts';
import { leinwand } from '../../seite/leinwand.ts';
import { zierde } from '../../seite/zierde.ts';
import { MATERIAL_IDS, type MaterialId } from '../gemeinsam/kennungen.ts';
import { MALER } from '../seite/materialien/maler.ts';

export interface Material {
  readonly id: Exclude<MaterialId, ''>;
  readonly name: string;
  readonly emoji: string;
  readonly kind: 'frame' | 'overlay';
}

/**
 * The type demands an entry for each id except the empty one, so a new id without a name here does
 * not compile.
 */
const LISTE: Record<Material['id'], readonly [name: string, emoji: string]> = {
  polaroid: ['Polaroid', '🖼️'],
  filmstrip: ['Filmstreifen', '🎞️'],
  gold: ['Gold-Rahmen', '🏅'],
  neonframe: ['Neon-Rahmen', '💡'],
  hearts: ['Herzen-Rahmen', '💕'],
  confettiborder: ['Konfetti-Rand', '🎉'],
  tape: ['Klebeband-Ecken', '🩹'],
  ticket: ['Ticket', '🎫'],
  roundshadow: ['Weiche Ecken', '⬜'],
  dots: ['Punkte-Rand', '⚫'],
  vignette: ['Vignette', '🌑'],
  lightleak: ['Light-Leak', '🌅'],
  bokeh: ['Bokeh', '✨'],
  grain: ['Film-Korn', '📽️'],
  snow: ['Schnee', '❄️'],
  sparkles: ['Glitzer', '🌟'],
  floathearts: ['Herz-Regen', '💖'],
  sunburst: ['Sonnenstrahlen', '🔆'],
  wash: ['Farb-Wash', '🎨'],
  dust: ['Vintage-Staub', '🕰️'],
};

/**
 * The order comes from the ids, not from the table above. Once the empty id is gone, places 0 to
 * 9, `polaroid` to `dots`, are frames; a frame added among them means that the 10 has to grow too.
 */
const LIST: readonly Material[] = MATERIAL_IDS.filter((id) => id !== '').map((id, i) => {
  const [name, emoji] = LISTE[id];
  return { id, name, emoji, kind: i < 10 ? 'frame' : 'overlay' };
});

/** Longest side of every result. */
const HOECHSTENS = 1600;

/** A copy of the picture with the material on it; without one for an id that is none. */
function apply(src: Bild, id: string): HTMLCanvasElement {
  const [breite, hoehe] = masse(src);
  // Only ever shrinks: 4000 × 3000 gets 0.4 and becomes 1600 × 1200, while 800 × 600 keeps its
  // size.
  const faktor = Math.min(1, HOECHSTENS / Math.max(breite, hoehe));
  const [bild, stift] = leinwand(Math.round(breite * faktor), Math.round(hoehe * faktor));
  stift.drawImage(src, 0, 0, bild.width, bild.height);
  if (hat(MALER, id)) {
    // Colours, transforms and clips that a painter sets end with `restore`. It is given the size
    // of the copy, not of the source.
    stift.save();
    zierde(id, () => MALER[id](stift, bild.width, bild.height));
    stift.restore();
  }
  return bild;
}

/**
 * Each call gives a new array, so sorting it leaves the offered order alone; the entries
 * themselves are shared.
 */
const materialien = { list: (): Material[] => [...LIST], apply };
export type Materialien = typeof materialien;

declare global {
  interface Window {
    VelmarisMaterials?: Materialien;
  }
}
window.VelmarisMaterials = materialien;
