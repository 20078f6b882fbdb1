/**
 * Milliseconds since 1970 by a clock that nobody sets. A computer that finds the right time in the
 * middle of a party must not take it for hours of rest.
 */
export const stetigeZeit = () => performance.timeOrigin + performance.now();

/** When somebody last used the box for real. The updater restarts only a box that rests. */
export interface Nutzung {
  /** Milliseconds since 1970; 0 while nobody has used the box since its start. */
  readonly letzteNutzung: number;
  readonly START_ZEIT: number;
  genutzt(): void;
}

export function nutzung(): Nutzung {
  let letzteNutzung = 0;
  return {
    get letzteNutzung() {
      return letzteNutzung;
    },
    START_ZEIT: stetigeZeit(),
    genutzt() {
      letzteNutzung = stetigeZeit();
    },
  };
}
