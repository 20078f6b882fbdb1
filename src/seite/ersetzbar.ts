/** An operation of a page that its add-ons may replace or wrap. */
export interface Ersetzbar<A extends unknown[], R> {
  (...argumente: A): R;
  /** Puts a new version in place, made around the current one. */
  umhuellen(huelle: (bisher: (...argumente: A) => R) => (...argumente: A) => R): void;
}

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
): Ersetzbar<A, R> {
  const fenster = window as unknown as Record<string, (...argumente: A) => R>;
  fenster[name] = ausgang;
  const geltend = () => fenster[name] ?? ausgang;
  return Object.assign((...argumente: A) => geltend()(...argumente), {
    umhuellen(huelle: (bisher: (...argumente: A) => R) => (...argumente: A) => R) {
      fenster[name] = huelle(geltend());
    },
  });
}

/**
 * Publishes the fields of a page's shared state on `window`, live in both directions: an add-on
 * reads and writes `window.RUNDE`, the page's modules `stand.RUNDE`, and both mean the same.
 */
export function veroeffentlichen(stand: object): void {
  for (const name of Object.keys(stand)) {
    Object.defineProperty(window, name, {
      configurable: true,
      get: () => Reflect.get(stand, name),
      set: (wert) => Reflect.set(stand, name, wert),
    });
  }
}
