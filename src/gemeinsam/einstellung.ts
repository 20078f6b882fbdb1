import type { Regel } from './pruefen.ts';

/** Who gets to see a setting, and who may change it. Fields are named as the block names them. */
interface Umgang {
  /** Belongs to the party and travels with an event. Everything else belongs to the device. */
  readonly event?: boolean;
  /** Fields that leave the box only as an empty text. */
  readonly geheim?: readonly string[];
  /** Tells pages under this name whether the secret field is set. */
  readonly merker?: Readonly<Record<string, string>>;
  /** Fields that never leave the box. */
  readonly intern?: readonly string[];
  /** All that other devices may read; of the other fields, texts arrive empty. */
  readonly aussen?: readonly string[];
  /** Fields that the settings screen changes only at the box's own computer. */
  readonly nurHier?: readonly string[];
}

/**
 * One key of the settings, declared in the room that owns it. Defaults, rules, copies without
 * secrets and the list of what an event carries all follow from it.
 */
export interface Einstellung<T> extends Umgang {
  readonly vorgabe: T;
  /** What a request can put in its place. Without a rule, only the box itself changes it. */
  readonly regel: Regel<Exclude<T, undefined>> | undefined;
}

export const einstellung = <T>(
  vorgabe: T,
  regel?: Regel<NoInfer<T>>,
  umgang: Umgang = {},
): Einstellung<T> => ({ vorgabe, regel: regel as Einstellung<T>['regel'], ...umgang });

/** A setting that no new box has: it comes with the first write. */
export const spaeter = <T>(regel?: Regel<NoInfer<T>>, umgang: Umgang = {}) =>
  einstellung<T | undefined>(undefined, regel as Regel<T | undefined>, umgang);

export const leer = <T>(): T[] => [];
export const oderNichts = <T>(): T | null => null;
