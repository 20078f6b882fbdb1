import type { Regel } from './pruefen.ts';

type Feldname<T> = T extends readonly unknown[] | null | undefined
  ? never
  : T extends object
    ? keyof T & string
    : never;

/**
 * Who gets to see a setting, who may change it, and whether anything obeys it. Fields are named as
 * the block names them.
 */
interface Umgang<T> {
  /**
   * What the operator's settings screen may put there besides, where no other request does. What
   * something obeys and no rule names, the screen can't change.
   */
  readonly schirm?: Regel<T>;
  /** Nothing obeys it yet, or not these fields: they are kept, and pages show them at rest. */
  readonly ohneWirkung?: true | readonly Feldname<T>[];
  /** What the operator may set from his account: all of it, or these fields. Else it is closed. */
  readonly fern?: true | readonly Feldname<T>[];
  /** Belongs to the party and travels with an event. Everything else belongs to the device. */
  readonly event?: boolean;
  /** Fields that leave the box only as an empty text. */
  readonly geheim?: readonly string[];
  /** Secret fields that devices in the box's own network read, such as a tablet that is the booth. */
  readonly imNetz?: readonly string[];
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
export interface Einstellung<T> extends Umgang<T> {
  readonly vorgabe: T;
  /** What any request can put in its place. Without a rule, only the settings screen or the box does. */
  readonly regel: Regel<Exclude<T, undefined>> | undefined;
}

export const einstellung = <T>(
  vorgabe: T,
  regel?: Regel<NoInfer<T>>,
  umgang: Umgang<NoInfer<T>> = {},
): Einstellung<T> => ({ vorgabe, regel: regel as Einstellung<T>['regel'], ...umgang });

/** A setting that no new box has: it comes with the first write. */
export const spaeter = <T>(regel?: Regel<NoInfer<T>>, umgang: Umgang<NoInfer<T>> = {}) =>
  einstellung<T | undefined>(
    undefined,
    regel as Regel<T | undefined>,
    umgang as Umgang<T | undefined>,
  );

export const leer = <T>(): T[] => [];
export const oderNichts = <T>(): T | null => null;
