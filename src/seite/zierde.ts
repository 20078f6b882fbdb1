/**
 * Runs a piece of decoration. Whatever fails in it, at once or later, is logged and left out; the
 * round goes on.
 */
export function zierde<T>(was: string, tun: () => T): T | undefined {
  const auslassen = (fehler: unknown) => console.warn(`Left out (${was}):`, fehler);
  try {
    const ergebnis = tun();
    if (ergebnis instanceof Promise) ergebnis.catch(auslassen);
    return ergebnis;
  } catch (fehler) {
    auslassen(fehler);
    return undefined;
  }
}

/** Starts the animation that a class stands for once more from its first pose. */
export function neuStarten(element: HTMLElement, ...klassen: string[]): void {
  element.classList.remove(...klassen);
  void element.offsetWidth;
  element.classList.add(...klassen);
}

/** Adds a library's stylesheet to the page, once. */
export function stilEinmal(id: string, css: string): void {
  if (document.getElementById(id)) return;
  const stil = document.createElement('style');
  stil.id = id;
  stil.textContent = css;
  document.head.append(stil);
}
