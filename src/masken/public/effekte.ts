/** Art styles and another background for a still picture, on the device. */
import { type Bild, masse } from '../../seite/bild.ts';
import { leinwand } from '../../seite/leinwand.ts';
import { KUNSTSTILE } from '../gemeinsam/kunststile.ts';
import { menschenmaske } from '../seite/freisteller.ts';

/** Longest side of every picture that is worked on. */
const MAXW = 1400;

/** A copy of the picture, not larger than it can be worked on quickly. */
function toCanvas(quelle: Bild): HTMLCanvasElement {
  const [b, h] = masse(quelle);
  const mass = Math.min(1, MAXW / Math.max(b, h));
  const [bild, stift] = leinwand(Math.round(b * mass), Math.round(h * mass));
  stift.drawImage(quelle, 0, 0, bild.width, bild.height);
  return bild;
}

const styleList = (): { id: string; name: string }[] =>
  KUNSTSTILE.map(({ id, name }) => ({ id, name }));

/** The picture painted in a style; a plain copy for an unknown one. */
function stylize(quelle: Bild, id: string): HTMLCanvasElement {
  const bild = toCanvas(quelle);
  const stil = KUNSTSTILE.find((s) => s.id === id);
  if (!stil) return bild;
  const stift = bild.getContext('2d')!;
  const pixel = stift.getImageData(0, 0, bild.width, bild.height);
  stil.malen(pixel);
  stift.putImageData(pixel, 0, 0);
  return bild;
}

/** The people of the picture before a colour, before another picture, or before nothing. */
async function replaceBackground(
  quelle: Bild,
  hinten?: string | Bild | null,
): Promise<HTMLCanvasElement> {
  const vorne = toCanvas(quelle);
  const { width, height } = vorne;
  const maske = await menschenmaske(vorne);
  const [menschen, schere] = leinwand(width, height);
  schere.drawImage(maske, 0, 0, width, height);
  schere.globalCompositeOperation = 'source-in';
  schere.drawImage(vorne, 0, 0);

  const [fertig, stift] = leinwand(width, height);
  if (typeof hinten === 'string') {
    stift.fillStyle = hinten;
    stift.fillRect(0, 0, width, height);
  } else if (hinten) stift.drawImage(hinten, 0, 0, width, height);
  stift.drawImage(menschen, 0, 0);
  return fertig;
}

export const effekte = { toCanvas, styleList, stylize, replaceBackground };
export type Effekte = typeof effekte;

declare global {
  interface Window {
    VelmarisFX?: Effekte;
  }
}
window.VelmarisFX = effekte;
