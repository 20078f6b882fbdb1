import type { Artikel } from './artikel.ts';
import type { Paket } from './paket.ts';

/** What a package holds, as far as its features and building blocks say it. */
type Inhalt = Pick<Paket, 'name' | 'features' | 'bausteine'>;

/** The package of which a feature says that everything in it is included: "Alles aus Digital". */
export const grundlage = <P extends Inhalt>(merkmal: string, pakete: readonly P[]) => {
  const name = /^alles (?:aus|von|vom) (.+)$/i.exec(merkmal.trim())?.[1]?.toLowerCase();
  return pakete.find((paket) =>
    [paket.name, `paket ${paket.name}`].some((n) => n.toLowerCase() === name),
  );
};

/** A package and all those on which it builds. */
export function mitGrundlagen<P extends Inhalt>(paket: P, pakete: readonly P[]): P[] {
  const alle = new Set([paket]);
  // What is added on the way has its turn, too.
  for (const { features } of alle) {
    for (const merkmal of features ?? []) {
      const darunter = grundlage(merkmal, pakete);
      if (darunter) alle.add(darunter);
    }
  }
  return [...alle];
}

/** "Requisitenbox inkl." names the same as "Requisiten-Box", but "100 Abzüge" more than "Abzüge". */
const kern = (worte: string) => worte.toLowerCase().replace(/\binkl(?:usive)?\b|[^\da-zäöüß]/g, '');

/** Whether a customer of this package has an extra already, and need not buy it again. */
export const istDabei = <P extends Inhalt>(
  { id, name }: Pick<Artikel, 'name'> & { id?: string },
  paket: P | undefined,
  pakete: readonly P[],
): boolean =>
  paket !== undefined &&
  mitGrundlagen(paket, pakete).some(
    ({ bausteine = [], features = [] }) =>
      bausteine.some(({ artikelId }) => artikelId === id) ||
      features
        .flatMap((merkmal) => [merkmal, ...merkmal.split(/[,&]|\bund\b/)])
        .some((worte) => kern(worte) === kern(name)),
  );
