/** Turns the camera picture into a drawing, live and in the photo, without network. */
import { enthaelt } from '../../../gemeinsam/nachschlagen.ts';
import { bildlauf, type Lauf, leinwand as neueLeinwand } from '../../../seite/leinwand.ts';
import { ZEICHENSTIL_IDS, ZEICHENSTILE, type Zeichenstil } from '../../gemeinsam/zeichenstile.ts';
import { verfuegbar, type Zeichner, zeichner } from '../../seite/zeichenstile/zeichner.ts';

interface Ebene {
  video: HTMLVideoElement;
  leinwand: HTMLCanvasElement;
  maler: Zeichner | null;
}
let ebene: Ebene | undefined;
let gewaehlt: Zeichenstil | null = null;
let lauf: Lauf | undefined;

function malen(): boolean {
  if (!ebene?.maler || !gewaehlt) return false;
  const { video, leinwand, maler } = ebene;
  if (video.readyState < video.HAVE_CURRENT_DATA || !video.videoWidth) return true;
  try {
    maler(video, video.videoWidth, video.videoHeight, gewaehlt);
    return true;
  } catch (fehler) {
    console.warn('Look:', (fehler as Error)?.message ?? fehler);
    gewaehlt = null;
    leinwand.hidden = true;
    return false;
  }
}

/** Shows the camera as a drawing on the surface above it, or takes the drawing away. */
function live(video: HTMLVideoElement, leinwand: HTMLCanvasElement, id: string | null): boolean {
  gewaehlt = enthaelt(ZEICHENSTIL_IDS, id) ? id : null;
  // The chip is asked for only when somebody wants a drawing.
  if (gewaehlt && ebene?.leinwand !== leinwand) {
    ebene = { video, leinwand, maler: zeichner(leinwand) };
  } else if (ebene) ebene.video = video;
  const an = gewaehlt !== null && !!ebene?.maler;
  leinwand.hidden = !an;
  lauf?.stop();
  lauf = an ? bildlauf('Look', malen) : undefined;
  return an || verfuegbar();
}

let foto: { leinwand: HTMLCanvasElement; maler: Zeichner | null } | undefined;

/** The picture as a drawing, as a new one; the picture itself when there is no such style. */
function anwenden(bild: HTMLCanvasElement, id: string | null): HTMLCanvasElement {
  if (!enthaelt(ZEICHENSTIL_IDS, id)) return bild;
  if (!foto) {
    const leinwand = document.createElement('canvas');
    foto = { leinwand, maler: zeichner(leinwand) };
  }
  if (!foto.maler) return bild;
  try {
    foto.maler(bild, bild.width, bild.height, id);
    const [fertig, stift] = neueLeinwand(bild.width, bild.height);
    stift.drawImage(foto.leinwand, 0, 0, bild.width, bild.height);
    return fertig;
  } catch (fehler) {
    console.warn('Look übersprungen:', (fehler as Error)?.message ?? fehler);
    return bild;
  }
}

const zeichenstile = { LOOKS: ZEICHENSTILE, live, anwenden, verfuegbar };
export type Zeichenstile = typeof zeichenstile;

declare global {
  interface Window {
    VelmarisLooks?: Zeichenstile;
  }
}
window.VelmarisLooks = zeichenstile;
