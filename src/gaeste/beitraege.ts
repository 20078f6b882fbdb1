import type { Box } from '../box.ts';
import { ablage } from '../kern/ablage.ts';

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
  let gelesen: readonly T[] | undefined;
  function alle() {
    gelesen ??= box.daten.loadJson<T[]>(datei, []);
    return gelesen;
  }
  const { sichern } = ablage(box, { datei, inhalt: alle });

  return {
    alle,
    async aufnehmen(neu) {
      gelesen =
        neuestes === 'vorn'
          ? [neu, ...alle()].slice(0, hoechstens)
          : [...alle(), neu].slice(-hoechstens);
      try {
        await sichern();
      } catch (fehler) {
        gelesen = alle().filter((andere) => andere !== neu);
        throw fehler;
      }
    },
    setzen(liste) {
      gelesen = liste;
      return sichern();
    },
  };
}
