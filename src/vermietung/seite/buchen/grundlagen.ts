import type { Paket } from '../../gemeinsam/paket.ts';

type Beschrieben = Pick<Paket, 'name' | 'features'>;

/** The package of which a feature says that everything in it is included: "Alles aus Digital". */
export const grundlage = <P extends Beschrieben>(merkmal: string, pakete: readonly P[]) => {
  const name = /^alles (?:aus|von|vom) (.+)$/i.exec(merkmal.trim())?.[1]?.toLowerCase();
  return pakete.find((paket) =>
    [paket.name, `paket ${paket.name}`].some((n) => n.toLowerCase() === name),
  );
};

/** A package and all those on which it builds. */
export function mitGrundlagen<P extends Beschrieben>(paket: P, pakete: readonly P[]): P[] {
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
