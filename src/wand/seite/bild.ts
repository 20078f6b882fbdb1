import { warten } from '../../seite/bereit.ts';
import type { Foto } from './fotos.ts';

type Adressen = Pick<Foto, 'klein' | 'url'>;

export const kleinesBild = ({ klein, url }: Adressen): string => klein ?? url;
/** Sharp enough for half a wall. */
export const grossesBild = ({ klein, url }: Adressen): string => (klein ? `${klein}?b=1200` : url);

/** The box may be away for a moment; a picture that is still missing then is damaged. */
const NOCHMAL_MS = [2000, 5000, 15_000];

/** A picture that stands at once where it is put. Fails when there is none to be had. */
export async function bildHolen(adresse: string): Promise<HTMLImageElement> {
  for (const pause of [...NOCHMAL_MS, 0]) {
    const bild = new Image();
    bild.src = adresse;
    try {
      await bild.decode();
      return bild;
    } catch (fehler) {
      if (!pause) throw fehler;
      await warten(pause);
    }
  }
  throw new Error(adresse);
}
