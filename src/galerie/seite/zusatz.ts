import type { Galeriebild, Galeriedaten } from '../gemeinsam/projekt.ts';

/**
 * What the gallery's page lets its additions do. They are modules of their own, which only those guests load
 * who need them.
 */
export interface Galerieseite {
  daten(): Partial<Galeriedaten>;
  /** All pictures that the guest sees, in their order. */
  bilder(): readonly Galeriebild[];
  bilderZeigen(bilder: readonly Galeriebild[]): void;
  karteZeigen(titel?: string, text?: string): void;
  kopfZeigen(kopf: Galeriedaten['kopf']): void;
  storyOeffnen(bilder: readonly Galeriebild[], zeile?: string): void;
}

export interface Zusatz {
  beginnen(seite: Galerieseite): void;
}
