import { hintergrund } from '../../../seite/hintergrund.ts';
import type { Schnittauftrag, Schnittergebnis } from '../gemeinsam/auftraege.ts';
import type { Pixelbild } from '../gemeinsam/bild.ts';

interface Ladeauftrag {
  datei: Blob;
  /** The longest that a side of the copy may be. */
  kante: number;
}

interface Geladen {
  pixel: Pixelbild;
  /** What the file itself measures. */
  breite: number;
  hoehe: number;
}

export type Auftrag = Ladeauftrag | Schnittauftrag;
export type Ergebnis = Geladen | Schnittergebnis;

const fragen = hintergrund<Auftrag, Ergebnis>('/vl/logo-rechner.js');

export const bildOeffnen = (auftrag: Ladeauftrag) => fragen(auftrag) as Promise<Geladen>;
export const ausschneiden = (auftrag: Schnittauftrag) =>
  fragen(auftrag) as Promise<Schnittergebnis>;
