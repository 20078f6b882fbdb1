import { aehnlich, type Merkmal } from './gemeinsam/merkmal.ts';

const DURCHGAENGE = 3;
const VORLAGEN_HOECHSTENS = 6;
const SEHR_SICHER = 0.1;

const abstand = (a: Merkmal, b: Merkmal) => 1 - aehnlich(a, b);

/**
 * Names of the pictures that show somebody, the surest first. A party picture looks different from a
 * selfie: a face that is found very surely searches along, for the profile and the one with glasses. Few may,
 * so that the search never wanders off to somebody else.
 */
export function suchen(
  selfie: Merkmal,
  bilder: ReadonlyMap<string, readonly Merkmal[]>,
  grenze: number,
): string[] {
  const vorlagen = [selfie];
  const treffer = new Map<string, number>();
  for (let durchgang = 0; durchgang < DURCHGAENGE; durchgang++) {
    const bisher = treffer.size;
    for (const [name, gesichter] of bilder) {
      if (treffer.has(name)) continue;
      let [naechster, bestes] = [Number.POSITIVE_INFINITY, selfie];
      for (const gesicht of gesichter) {
        for (const vorlage of vorlagen) {
          const weit = abstand(gesicht, vorlage);
          if (weit < naechster) [naechster, bestes] = [weit, gesicht];
        }
      }
      if (naechster >= grenze) continue;
      treffer.set(name, naechster + durchgang);
      const sicher = naechster < grenze - SEHR_SICHER;
      if (sicher && vorlagen.length < VORLAGEN_HOECHSTENS) vorlagen.push(bestes);
    }
    if (treffer.size === bisher) break;
  }
  return [...treffer].sort(([, a], [, b]) => a - b).map(([name]) => name);
}
