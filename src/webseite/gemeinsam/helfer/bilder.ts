import { eintrag } from '../../../gemeinsam/nachschlagen.ts';

/** Width and height in pixels. */
export interface Masse {
  b: number;
  h: number;
}
/** By file name, as far as they are measured. */
export type Bildmasse = Readonly<Record<string, Masse>>;

const BREIT_GENUG = 2400;

export const istQuer = ({ b, h }: Masse): boolean => b / h >= 1.2;

/** The picture that carries the top of a page best; empty when none is wide enough for it. */
export function bestesTitelbild(dateien: readonly string[], masse: Bildmasse): string {
  let bestes = { datei: '', wert: 0 };
  for (const datei of dateien) {
    const bild = eintrag(masse, datei);
    if (!bild || !istQuer(bild)) continue;
    const wert = Math.min(bild.b, BREIT_GENUG) * Math.min(bild.b / bild.h, 2);
    if (wert > bestes.wert) bestes = { datei, wert };
  }
  return bestes.datei;
}
