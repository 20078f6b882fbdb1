/** What the brand makes of one logo: the check, a light version for dark surfaces, an icon. */
import { leinwand } from '../../../seite/leinwand.ts';
import { brauchtHelle, type Pruefwerte, pruefwerte, umhellen } from '../gemeinsam/pruefung.ts';

export type Bild = HTMLImageElement | HTMLCanvasElement;

export interface Pruefung extends Pruefwerte {
  svg: boolean;
  breite: number;
  hoehe: number;
}

/**
 * An image without a size of its own reports 0; the substitute then stands in for that side.
 */
const masse = (bild: Bild, ersatz: readonly [number, number]) =>
  bild instanceof HTMLImageElement
    ? [bild.naturalWidth || ersatz[0], bild.naturalHeight || ersatz[1]]
    : [bild.width || ersatz[0], bild.height || ersatz[1]];

/**
 * Makes wide pictures smaller, never small ones larger: 1600 × 800 with a limit of 800 is drawn as
 * 800 × 400, while breite and hoehe still say 1600 and 800. A very flat picture keeps a height of
 * at least 1.
 */
function gezeichnet(bild: Bild, hoechstens: number, ersatz: readonly [number, number]) {
  const [breite = 1, hoehe = 1] = masse(bild, ersatz);
  const b = Math.min(breite, hoechstens);
  const h = Math.max(1, Math.round((hoehe * b) / breite));
  const [flaeche, stift] = leinwand(b, h, { willReadFrequently: true });
  stift.drawImage(bild, 0, 0, b, h);
  return { flaeche, stift, pixel: stift.getImageData(0, 0, b, h), breite, hoehe };
}

export function logoPruefen(bild: Bild, typ: string): Pruefung {
  const { breite, hoehe, pixel } = gezeichnet(bild, 800, [400, 200]);
  return { svg: typ.includes('svg'), breite, hoehe, ...pruefwerte(pixel) };
}

function hellFassung(bild: Bild): string | null {
  const { flaeche, pixel, stift } = gezeichnet(bild, 1200, [600, 200]);
  // umhellen works on the pixels in place, so they must go back onto the canvas before it is read
  // out.
  if (!umhellen(pixel)) return null;
  stift.putImageData(pixel, 0, 0);
  return flaeche.toDataURL();
}

/** The light version, for a logo that needs one; a plate can be read on any ground. */
export const fuerDunkles = (bild: Bild, pruefung: Pruefwerte = logoPruefen(bild, '')) =>
  brauchtHelle(pruefung) ? hellFassung(bild) : null;

const SYMBOL = 192;
const IM_SYMBOL = 150;

export function symbolBauen(bild: Bild): string {
  const [breite = 1, hoehe = 1] = masse(bild, [IM_SYMBOL, IM_SYMBOL]);
  // The smaller factor lets both sides fit, and small logos grow too: 300 × 100 becomes 150 × 50
  // and sits at 21, 71.
  const massstab = Math.min(IM_SYMBOL / breite, IM_SYMBOL / hoehe);
  const [b, h] = [breite * massstab, hoehe * massstab];
  const [flaeche, stift] = leinwand(SYMBOL, SYMBOL);
  stift.fillStyle = '#ffffff';
  // Without this white ground the transparent parts of a logo would stay transparent in the icon.
  stift.fillRect(0, 0, SYMBOL, SYMBOL);
  stift.imageSmoothingQuality = 'high';
  stift.drawImage(bild, (SYMBOL - b) / 2, (SYMBOL - h) / 2, b, h);
  return flaeche.toDataURL();
}
