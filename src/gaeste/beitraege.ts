import type { Box } from '../box.ts';
import { wertablage } from '../kern/ablage.ts';

/** What guests left behind of one kind, in a store of its own. */
export interface Beitraege<T> {
  alle(): readonly T[];
  /** Ends once it is on the disk. When that fails it does not count: the guest is told, and tries again. */
  aufnehmen(neu: T): Promise<void>;
  /** The same for any other change. */
  setzen(liste: readonly T[]): Promise<void>;
}

export interface BeitraegeOptionen {
  datei: string;
  /** So many stay; the oldest fall off. */
  hoechstens: number;
  /** Where the newest one stands. */
  neuestes: 'vorn' | 'hinten';
}

export function beitraege<T>(
  box: Pick<Box, 'daten' | 'plan'>,
  { datei, hoechstens, neuestes }: BeitraegeOptionen,
): Beitraege<T> {
  const { jetzt: alle, setzen } = wertablage<readonly T[]>(box, {
    datei,
    lesen: () => box.daten.loadJson<T[]>(datei, []),
  });
  return {
    alle,
    setzen,
    aufnehmen: (neu) =>
      setzen(
        neuestes === 'vorn'
          ? [neu, ...alle()].slice(0, hoechstens)
          : [...alle(), neu].slice(-hoechstens),
      ),
  };
}
