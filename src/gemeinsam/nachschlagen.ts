/**
 * The entry of a table for a key that may come from outside: only what the table itself holds,
 * so "constructor" and "__proto__" find nothing.
 */
export const eintrag = <T>(tabelle: Readonly<Record<string, T>>, schluessel: unknown) =>
  typeof schluessel === 'string' && Object.hasOwn(tabelle, schluessel)
    ? tabelle[schluessel]
    : undefined;
