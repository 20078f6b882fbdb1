import type { Galeriebild } from '../../galerie/gemeinsam/projekt.ts';

/** The pictures in which a guest's face was found. */
export interface Fund {
  namen: string[];
  durchsucht: number;
  nichtDurchsucht: number;
  /** How many of those are still being described: another search soon finds more. */
  unterwegs: number;
  /** Asked once more, the same search goes on. */
  weiter?: boolean;
}

/** The same in a gallery that is shared by a link. */
export interface Galeriefund extends Omit<Fund, 'namen'> {
  fotos: Galeriebild[];
}

/** Whether guests may search this evening by selfie. */
export interface Abendauskunft {
  suche: boolean;
  feier: string;
  einwilligungText: string;
}
