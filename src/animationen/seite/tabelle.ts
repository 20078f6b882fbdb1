/** Whether a table has an entry of its own under this name. */
export const hat = <T extends object>(tabelle: T, name: unknown): name is keyof T & string =>
  typeof name === 'string' && Object.hasOwn(tabelle, name);

/** Whether a list of ids holds this one. */
export const enthaelt = <T extends string>(liste: readonly T[], id: unknown): id is T =>
  (liste as readonly unknown[]).includes(id);

/** Entry number `i` of a list that starts again after its end. */
export const reihum = <T>(liste: readonly T[], i: number): T => liste[i % liste.length] as T;
