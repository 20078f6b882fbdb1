import { warten } from '../../seite/bereit.ts';

/** The box may be away for a moment; a picture that is still missing then may be damaged. */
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
