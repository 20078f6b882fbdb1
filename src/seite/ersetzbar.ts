/**
 * Makes an operation of a page replaceable by its add-ons.
 *
 * The current version always stands on `window` under its name. The page itself calls through the
 * returned function, so whoever wraps or replaces `window[name]` reaches every caller, inside and
 * outside the page's own modules.
 */
export function ersetzbar<A extends unknown[], R>(
  name: string,
  ausgang: (...argumente: A) => R,
): (...argumente: A) => R {
  const fenster = window as unknown as Record<string, (...argumente: A) => R>;
  fenster[name] = ausgang;
  return (...argumente) => (fenster[name] ?? ausgang)(...argumente);
}
