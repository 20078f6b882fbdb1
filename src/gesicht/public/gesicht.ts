/** Describes faces with the older networks, in the same way as the newer script does with its own. */
import type { Faceapi } from '../../masken/seite/gesichtsfinder.ts';
import { type Bild, masse } from '../../seite/bild.ts';
import { GESICHTER_HOECHSTENS } from '../gemeinsam/merkmal.ts';
import { aeltereLaden, gesichterBeschreiben, gesichterSehen, mitRand } from '../seite/aeltere.ts';
import { type Blick, blickUrteil, helligkeit, KAMERA_STARTET } from '../seite/blick.ts';

const [FEIN, GROB, SCHNELL] = [608, 416, 224];
const BLICK_SICHER_AB = 0.45;

let bereit: Promise<Faceapi> | undefined;
function netze(): Promise<Faceapi> {
  // Calls that come while the networks load share one promise. A failure clears it, so that the
  // next call tries again, and is thrown on to those already waiting.
  bereit ??= aeltereLaden().catch((fehler) => {
    bereit = undefined;
    throw fehler;
  });
  return bereit;
}

export const VlGesicht = {
  async laden(): Promise<void> {
    await netze();
  },

  async merkmale(bild: Bild, { alle = false } = {}): Promise<number[][]> {
    const f = await netze();
    const fein = await gesichterBeschreiben(f, bild, FEIN);
    const grob = await gesichterBeschreiben(f, bild, GROB);
    // One pass wins whole, so no face is listed twice. With two faces each the fine pass stays;
    // three coarse against two fine takes the coarse.
    let funde = grob.length > fein.length ? grob : fein;
    // Only a picture without any find is tried again with a margin, and the second size is skipped
    // once the first finds a face.
    const versuche = funde.length > 0 ? [] : [GROB, FEIN];
    for (const groesse of versuche) {
      if (funde.length === 0) funde = await gesichterBeschreiben(f, mitRand(bild), groesse);
    }
    // The finds come sorted by area, so cutting to one keeps the largest face. Rounding turns
    // 0.123456 into 0.1235.
    return funde
      .slice(0, alle ? GESICHTER_HOECHSTENS : 1)
      .map(({ merkmal }) => Array.from(merkmal, (wert) => Math.round(wert * 10_000) / 10_000));
  },

  async pruefen(video: HTMLVideoElement): Promise<Blick> {
    const [breite] = masse(video);
    if (!breite) return KAMERA_STARTET;
    const hell = helligkeit(video);
    const funde = await gesichterSehen(await netze(), video, SCHNELL, BLICK_SICHER_AB);
    const kaesten = funde.map(({ box }) => ({ w: box.width, h: box.height }));
    return blickUrteil(hell, kaesten, breite);
  },
};

declare global {
  interface Window {
    VlGesicht: typeof VlGesicht;
  }
}
window.VlGesicht = VlGesicht;
