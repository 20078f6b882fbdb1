import type { Box } from '../box.ts';
import { wertablage } from '../kern/ablage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Absender } from '../kern/hub.ts';

/** What guests left behind of one kind, in a store of its own. */
export interface Beitraege<T> {
  alle(): readonly T[];
  /**
   * Ends once it is on the disk. When that fails it does not count: the guest is told, and tries again.
   * Whoever floods a full store, as `von` tells, loses his own newest; at the booth all guests write.
   */
  aufnehmen(neu: T, von?: Absender): Promise<void>;
  /** The same for any other change. */
  setzen(liste: readonly T[]): Promise<void>;
}

export interface BeitraegeOptionen {
  datei: string;
  /** So many stay; the oldest fall off, unless somebody floods the store. */
  hoechstens: number;
  /** Where the newest one stands. */
  neuestes: 'vorn' | 'hinten';
}

/** The part of a full store that one device may have filled this evening. */
const EINES_GERAETS = 0.1;
const VOLL = 'Von hier kamen schon sehr viele Einträge, mehr haben keinen Platz.';

export function beitraege<T extends object>(
  box: Pick<Box, 'daten' | 'plan'>,
  { datei, hoechstens, neuestes }: BeitraegeOptionen,
): Beitraege<T> {
  const { jetzt: alle, setzen } = wertablage<readonly T[]>(box, {
    datei,
    lesen: () => box.daten.loadJson<T[]>(datei, []),
  });
  const bringer = new WeakMap<T, string>();

  /** What has to go before there is room: the last that came from a flood, else the oldest of all. */
  function ueberzaehliges(nachAlter: readonly T[]): T | undefined {
    const jeGeraet = new Map<string, T[]>();
    for (const einer of nachAlter) {
      const wer = bringer.get(einer);
      if (wer === undefined) continue;
      const seine = jeGeraet.get(wer) ?? [];
      seine.push(einer);
      jeGeraet.set(wer, seine);
    }
    const [meiste = []] = [...jeGeraet.values()].sort((a, b) => b.length - a.length);
    return meiste.length > hoechstens * EINES_GERAETS ? meiste.at(-1) : nachAlter[0];
  }

  return {
    alle,
    setzen,
    async aufnehmen(neu, von) {
      if (von && !von.booth) bringer.set(neu, von.name);
      const liste = neuestes === 'vorn' ? [neu, ...alle()] : [...alle(), neu];
      if (liste.length <= hoechstens) return setzen(liste);
      const weg = ueberzaehliges(neuestes === 'vorn' ? liste.toReversed() : liste);
      if (weg === neu) throw new Ablehnung(429, VOLL);
      return setzen(liste.filter((einer) => einer !== weg));
    },
  };
}
