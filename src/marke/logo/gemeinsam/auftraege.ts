/** What the editor's page asks its worker, and what that answers. */
import type { Pixelbild } from './bild.ts';
import { freistellen, type Schnitt } from './freistellen.ts';
import { bildmarkeFinden, inhaltKasten, type Kasten } from './inhalt.ts';

export interface Schnittauftrag {
  bild: Pixelbild;
  /** Without it the ground stays. */
  schnitt: Schnitt | null;
}

export interface Schnittergebnis {
  /** The picture without its ground; null when that stays. */
  frei: Pixelbild | null;
  inhalt: Kasten & { leer?: true };
  marke: Kasten | null;
}

export function schneiden({ bild, schnitt }: Schnittauftrag): Schnittergebnis {
  const frei = schnitt && freistellen(bild, schnitt);
  const inhalt = inhaltKasten(frei ?? bild);
  return { frei, inhalt, marke: inhalt.leer ? null : bildmarkeFinden(frei ?? bild, inhalt) };
}
