const markup = new WeakMap<Element, readonly Node[]>();

/**
 * Lets an element say this; with nothing to say, what stands in the page's markup again. So a script
 * needs no second copy of those words.
 */
export function sagen(element: Element, inhalt: Node | string = ''): void {
  const eigenes = markup.get(element) ?? [...element.childNodes];
  markup.set(element, eigenes);
  element.replaceChildren(...(inhalt ? [inhalt] : eigenes));
}
