import { warten } from '../../seite/bereit.ts';
import { leinwand } from '../../seite/leinwand.ts';
import { ausschnitt, SICHTKANTE } from '../gemeinsam/ausschnitt.ts';

/** The box may be away for a moment; a picture that is still missing then is damaged. */
const NOCHMAL_MS = [2000, 5000, 15_000];

/** Tries again for a while; then what is missing is missing. */
export async function mitGeduld<T>(
  versuch: () => Promise<T>,
  pausen: readonly number[] = NOCHMAL_MS,
): Promise<T> {
  for (const pause of pausen) {
    try {
      return await versuch();
    } catch {
      await warten(pause);
    }
  }
  return versuch();
}

/** Fills an image element, also after the box was away. Fails when there is no picture to be had. */
export const bildLaden = (
  bild: HTMLImageElement,
  adresse: string,
  pausen?: readonly number[],
): Promise<void> =>
  mitGeduld(
    () =>
      new Promise((fertig, scheitern) => {
        bild.onload = () => fertig();
        bild.onerror = () => scheitern(new Error(`Kein Bild: ${adresse}`));
        bild.src = adresse;
      }),
    pausen,
  );

/** A picture that stands at once where it is put. Fails when there is none to be had. */
export async function bildHolen(
  adresse: string,
  pausen?: readonly number[],
): Promise<HTMLImageElement> {
  const bild = new Image();
  await bildLaden(bild, adresse, pausen);
  await bild.decode();
  return bild;
}

let lupe: CanvasRenderingContext2D | undefined;

/** Where a square is cut from a picture so that faces stay whole, from 0 to 1 along its way. */
export function bildmitte(bild: CanvasImageSource, breite: number, hoehe: number): number {
  lupe ??= leinwand(SICHTKANTE, SICHTKANTE, { willReadFrequently: true })[1];
  const massstab = SICHTKANTE / Math.max(breite, hoehe);
  const [b, h] = [breite, hoehe].map((n) => Math.max(1, Math.round(n * massstab))) as [
    number,
    number,
  ];
  lupe.drawImage(bild, 0, 0, b, h);
  return ausschnitt(lupe.getImageData(0, 0, b, h));
}
