/** What the editor's page asks its worker, and what that answers. */
import { eingesetzt, type Kasten, type Pixelbild, teilbild } from './bild.ts';
import { freistellen, type Schnitt } from './freistellen.ts';
import { bildmarkeFinden, inhaltKasten } from './inhalt.ts';

export interface Schnittauftrag {
  bild: Pixelbild;
  /** Without it the ground stays. */
  schnitt: Schnitt | null;
  /** The part of the picture that is looked at alone; the rest stays as it is. */
  ort: Kasten | null;
}

export interface Schnittergebnis {
  /** The picture without its ground; null when that stays. */
  frei: Pixelbild | null;
  inhalt: Kasten & { leer?: true };
  marke: Kasten | null;
}

export function schneiden({ bild, ort, schnitt }: Schnittauftrag): Schnittergebnis {
  const teil = ort ? teilbild(bild, ort) : bild;
  const frei = schnitt && freistellen(teil, schnitt);
  const inhalt = inhaltKasten(frei ?? teil);
  const marke = inhalt.leer ? null : bildmarkeFinden(frei ?? teil, inhalt);
  if (!ort) return { frei, inhalt, marke };
  const imGanzen = <K extends Kasten>(kasten: K) => ({
    ...kasten,
    x: kasten.x + ort.x,
    y: kasten.y + ort.y,
  });
  return {
    frei: frei && eingesetzt(bild, frei, ort),
    inhalt: imGanzen(inhalt),
    marke: marke && imGanzen(marke),
  };
}
