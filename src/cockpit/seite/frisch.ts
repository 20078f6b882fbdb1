/** Runs every so often while somebody looks at the page, and at once when they return to it. */
export function solangeSichtbar(ms: number, tun: () => void): void {
  const wennSichtbar = () => {
    if (!document.hidden) tun();
  };
  setInterval(wennSichtbar, ms);
  document.addEventListener('visibilitychange', wennSichtbar);
}

const gezeigt = new WeakMap<Element, string>();

/** Fills a place anew only when what it shows has changed: focus and running motion stay. */
export function zeigen<T>(ort: Element, wert: T, bauen: (wert: T) => (Node | string)[]): void {
  const inhalt = JSON.stringify(wert);
  if (gezeigt.get(ort) === inhalt) return;
  gezeigt.set(ort, inhalt);
  ort.replaceChildren(...bauen(wert));
}
