import { hintergrund } from '../../../seite/hintergrund.ts';

export interface Bildwunsch {
  adresse: string;
  /** Side of the square that is wanted. */
  kante: number;
}

const fragen = hintergrund<Bildwunsch, ImageBitmap>('/mosaik-bilder.js');

/** The central square of a photo, made beside the page. */
export async function quadratHolen(adresse: string, kante: number): Promise<ImageBitmap> {
  try {
    return await fragen({ adresse, kante });
  } catch (fehler) {
    throw new Error(`${adresse}: ${(fehler as Error).message}`);
  }
}
