import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import { lesen } from '../../seite/netz.ts';

export type { Foto };

/** Not so when the picture was made anew meanwhile. */
export const dasselbe = (eins: Foto, anderes: Foto | undefined): boolean =>
  eins.name === anderes?.name && eins.time === anderes.time;

export interface Fotobestand {
  /** Newest first. */
  readonly fotos: readonly Foto[];
  /** Reads the list anew; without an answer it fails and the old one stays. */
  lesen(): Promise<void>;
  /** Takes in a photo that the box has just told of; no for one that is known. */
  neu(foto: Foto): boolean;
  entfernen(name: string): void;
}

type Schritt = (liste: readonly Foto[]) => readonly Foto[];

/** The photos of the running party, on a screen that is told of each new one. */
export function fotobestand(): Fotobestand {
  let fotos: readonly Foto[] = [];
  /** For each list on its way, what was told meanwhile and may be missing in it. */
  const unterwegs = new Set<Schritt[]>();

  function aendern(schritt: Schritt) {
    fotos = schritt(fotos);
    for (const zwischendurch of unterwegs) zwischendurch.push(schritt);
  }
  const ohne = (name: string) => (liste: readonly Foto[]) => liste.filter((f) => f.name !== name);

  return {
    get fotos() {
      return fotos;
    },
    async lesen() {
      const zwischendurch: Schritt[] = [];
      unterwegs.add(zwischendurch);
      try {
        const gelesen = await lesen<readonly Foto[]>('/api/photos');
        fotos = zwischendurch.reduce((liste, schritt) => schritt(liste), gelesen);
      } finally {
        unterwegs.delete(zwischendurch);
      }
    },
    neu(foto) {
      const bekannt = fotos.some(({ name }) => name === foto.name);
      if (!bekannt) aendern((liste) => [foto, ...ohne(foto.name)(liste)]);
      return !bekannt;
    },
    entfernen(name) {
      aendern(ohne(name));
    },
  };
}
