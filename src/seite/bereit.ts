export const warten = (ms: number): Promise<void> =>
  new Promise((weiter) => setTimeout(weiter, ms));

const uhren = new WeakMap<Element, ReturnType<typeof setTimeout>>();

/** Ends after a while what an element shows; shown anew, it gets its whole time again. */
export function danach(element: Element, ms: number, tun: () => void): void {
  clearTimeout(uhren.get(element));
  uhren.set(element, setTimeout(tun, ms));
}

/** Runs once the page's markup stands and its own modules have had their turn. */
export function wennBereit(tun: () => void): void {
  if (document.readyState === 'complete') {
    tun();
    return;
  }
  // A module that arrives late has missed the first of the two events.
  const gewartet = new AbortController();
  for (const ereignis of ['DOMContentLoaded', 'load']) {
    const jetzt = () => {
      gewartet.abort();
      tun();
    };
    window.addEventListener(ereignis, jetzt, { signal: gewartet.signal });
  }
}

/**
 * A page that is drawn once after each event, however many changes that brought, and before the next
 * one can reach it: who types right after a click types into what the click has opened.
 */
export function jeEreignis(zeichnen: () => void): () => void {
  let bestellt = false;
  return () => {
    if (bestellt) return;
    bestellt = true;
    queueMicrotask(() => {
      bestellt = false;
      zeichnen();
    });
  };
}

/** Runs as soon as the page has a body, before anything of it is painted. */
export function amBody(aufgabe: () => void): void {
  if (document.body) {
    aufgabe();
    return;
  }
  const waechter = new MutationObserver(() => {
    if (!document.body) return;
    waechter.disconnect();
    aufgabe();
  });
  waechter.observe(document.documentElement, { childList: true });
}
