/** Finds faces and hands in one picture, on the page as in its worker. */
import { type Ausschnitt, ganzesBild, gesichtAus, imBild, richtung } from '../gemeinsam/gesicht.ts';
import { HANDPUNKTE, type Handpunkte } from '../gemeinsam/haende.ts';
import { ausschnittVon, type Suchauftrag } from '../gemeinsam/suche.ts';
import type { Gesichtsmodell, Handmodell } from './modelle.ts';
import type { Fund } from './nachrichten.ts';

type Leinwand = HTMLCanvasElement | OffscreenCanvas;
export type Quelle = CanvasImageSource;

/** Side of the picture that a known head is scaled to. */
const KOPFBILD = 192;

/** A surface that is kept and filled anew for each search, with people upright. */
function arbeitsflaeche(neu: () => Leinwand) {
  let leinwand: Leinwand | undefined;
  return (quelle: Quelle, ausschnitt: Ausschnitt, breite: number, hoehe: number): Leinwand => {
    const { x, y, b, h, drehung } = ausschnitt;
    const [cos, sin] = richtung(drehung);
    const [weit, hoch] = sin ? [hoehe, breite] : [breite, hoehe];
    leinwand ??= neu();
    if (leinwand.width !== weit) leinwand.width = weit;
    if (leinwand.height !== hoch) leinwand.height = hoch;
    const stift = leinwand.getContext('2d', { willReadFrequently: true }) as
      | CanvasRenderingContext2D
      | OffscreenCanvasRenderingContext2D;
    stift.resetTransform();
    stift.clearRect(0, 0, weit, hoch);
    stift.setTransform(cos, sin, -sin, cos, weit / 2, hoch / 2);
    stift.drawImage(quelle, x, y, b, h, -breite / 2, -hoehe / 2, breite, hoehe);
    return leinwand;
  };
}

export interface Finder {
  /** Faces in the pixels of the source. A crop that fails ends the search, not the round. */
  gesichter(modell: Gesichtsmodell, quelle: Quelle, auftrag: Suchauftrag): Fund[];
  haende(modell: Handmodell, quelle: Quelle, ganz: Ausschnitt, breite: number): Handpunkte[];
  /** The whole source at this width, as the model sees it. */
  verkleinert(quelle: Quelle, ganz: Ausschnitt, breite: number): Leinwand;
}

/**
 * The model puts the points of a tilted head or hand in the wrong place unless its picture is square:
 * before a camera that hangs on its side everybody would be found twice. So what is searched is a
 * square, part of which may stay empty.
 */
export function finder(neueLeinwand: () => Leinwand): Finder {
  const [kopfbild, suchbild, handbild] = [0, 0, 0].map(() => arbeitsflaeche(neueLeinwand)) as [
    ReturnType<typeof arbeitsflaeche>,
    ReturnType<typeof arbeitsflaeche>,
    ReturnType<typeof arbeitsflaeche>,
  ];

  const verkleinert = (quelle: Quelle, ganz: Ausschnitt, breite: number) =>
    handbild(quelle, ganz, Math.round(breite), Math.round((breite * ganz.h) / ganz.b));

  return {
    verkleinert,
    gesichter(modell, quelle, { koepfe, suche, budget, drehung }) {
      const anfang = performance.now();
      const funde: Fund[] = [];
      const finden = (bild: Leinwand, ausschnitt: Ausschnitt, zusatz = {}) => {
        for (const netz of modell.detect(bild).faceLandmarks) {
          funde.push({ ...gesichtAus(netz, ausschnitt), ...zusatz });
        }
      };
      try {
        for (const [kopf, quadrat] of koepfe.entries()) {
          if (kopf > 0 && performance.now() - anfang > budget) break;
          const ausschnitt = { ...ausschnittVon(quadrat), drehung };
          finden(kopfbild(quelle, ausschnitt, KOPFBILD, KOPFBILD), ausschnitt, { kopf });
        }
        if (suche) {
          const { x, y, b, h } = ausschnittVon(suche);
          const seite = Math.max(b, h);
          const ausschnitt = { x, y, b: seite, h: seite, drehung };
          const px = Math.round((suche[4] * seite) / b);
          finden(suchbild(quelle, ausschnitt, px, px), ausschnitt);
        }
      } catch (fehler) {
        console.warn('Gesichtsfilter:', (fehler as Error)?.message ?? fehler);
      }
      return funde;
    },
    haende(modell, quelle, { b, h, drehung }, breite) {
      const seite = Math.max(b, h);
      const ganz = ganzesBild(seite, seite, drehung);
      const px = Math.round(seite * Math.min(1, breite / b));
      const { landmarks } = modell.detect(handbild(quelle, ganz, px, px));
      return landmarks.map((hand) =>
        HANDPUNKTE.flatMap((nr) => {
          const { x, y } = imBild(hand[nr]!, ganz);
          return [x, y];
        }),
      );
    },
  };
}
