/*
 * Turns a loaded photo into a picture of two colours without leaving the browser. The photo is
 * drawn onto a canvas, its pixels are read out, each is replaced by a mix of the dark and the
 * light colour according to its brightness, and the canvas is handed back.
 */
import { leinwand } from '../../../seite/leinwand.ts';

const KANTE = 1800;
const STUFEN = 4;
const DUNKEL = [52, 24, 92] as const;
const HELL = [255, 214, 102] as const;

/** A style that needs no service: five steps between a dark and a light colour. */
export function duoton(bild: HTMLImageElement): HTMLCanvasElement {
  const { naturalHeight, naturalWidth } = bild;
  // Large photos shrink and small ones keep their size: 3600 x 2400 becomes 1800 x 1200.
  const massstab = Math.min(1, KANTE / Math.max(naturalWidth, naturalHeight));
  const breite = Math.round(naturalWidth * massstab);
  const hoehe = Math.round(naturalHeight * massstab);
  const [flaeche, stift] = leinwand(breite, hoehe);
  stift.drawImage(bild, 0, 0, breite, hoehe);
  const punkte = stift.getImageData(0, 0, breite, hoehe);
  const { data } = punkte;
  for (let i = 0; i < data.length; i += 4) {
    const helligkeit = (0.299 * data[i]! + 0.587 * data[i + 1]! + 0.114 * data[i + 2]!) / 255;
    // Rounds to quarters: a brightness of 0.6 gives 2.4, then 2, then 0.5, the middle between both
    // colours.
    const stufe = Math.round(helligkeit * STUFEN) / STUFEN;
    for (let k = 0; k < 3; k++) data[i + k] = DUNKEL[k]! + (HELL[k]! - DUNKEL[k]!) * stufe;
  }
  stift.putImageData(punkte, 0, 0);
  return flaeche;
}
