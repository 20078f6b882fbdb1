/**
 * Ends a request that takes longer than this. Phones that stayed with the year 2021 lack the browser's own
 * `AbortSignal.timeout`.
 */
export function frist(ms: number): AbortSignal {
  const abbruch = new AbortController();
  setTimeout(() => abbruch.abort(new DOMException('Too slow', 'TimeoutError')), ms);
  return abbruch.signal;
}
