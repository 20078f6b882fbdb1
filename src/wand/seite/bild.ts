import { warten } from '../../seite/bereit.ts';
import { bildLaden } from '../../seite/bild.ts';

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

/** A picture that stands at once where it is put. Fails when there is none to be had. */
export async function bildHolen(
  adresse: string,
  pausen?: readonly number[],
): Promise<HTMLImageElement> {
  const bild = await mitGeduld(() => bildLaden(adresse), pausen);
  await bild.decode();
  return bild;
}
