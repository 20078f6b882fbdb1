/** Looking things up in tables and lists by a key that may come from outside. */

/** Whether a table has an entry of its own under this name: "constructor" and "__proto__" are none. */
export const hat = <T extends object>(tabelle: T, name: unknown): name is keyof T & string =>
  typeof name === 'string' && Object.hasOwn(tabelle, name);

/** The entry of a table for a key, if the table itself holds one. */
export const eintrag = <T>(tabelle: Readonly<Record<string, T>>, schluessel: unknown) =>
  hat(tabelle, schluessel) ? tabelle[schluessel] : undefined;

/** Whether a list of ids holds this one. */
export const enthaelt = <T extends string>(liste: readonly T[], id: unknown): id is T =>
  (liste as readonly unknown[]).includes(id);

/** Entry number `i` of a list that starts again after its end. */
export const reihum = <T>(liste: readonly T[], i: number): T => liste[i % liste.length] as T;
