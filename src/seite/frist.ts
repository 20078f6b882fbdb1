/**
 * Ends what takes longer than this. Phones that stayed with the year 2021 lack the browser's own
 * `AbortSignal.timeout`.
 */
export function frist(ms: number): AbortSignal {
  const abbruch = new AbortController();
  setTimeout(() => abbruch.abort(new DOMException('Too slow', 'TimeoutError')), ms);
  return abbruch.signal;
}

/** Settles when somebody has waited so long. */
export const geduldEndet = (ms: number): Promise<void> =>
  new Promise((weiter) => {
    frist(ms).onabort = () => weiter();
  });
