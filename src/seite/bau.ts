/** An element of the page's own markup. */
export function element<T extends HTMLElement = HTMLElement>(id: string): T {
  const gefunden = document.getElementById(id);
  if (!gefunden) throw new Error(`The page lacks #${id}`);
  return gefunden as T;
}

type Inhalt = Node | string | null | undefined;

/**
 * A new element with its attributes and content. Texts go in as text, never as markup; an
 * attribute of `false`, `null` or `undefined` is left out.
 */
export function bau<T extends keyof HTMLElementTagNameMap>(
  tag: T,
  attribute: Record<string, string | number | boolean | null | undefined> = {},
  ...inhalt: Inhalt[]
): HTMLElementTagNameMap[T] {
  const knoten = document.createElement(tag);
  for (const [name, wert] of Object.entries(attribute)) {
    if (wert === true) knoten.setAttribute(name, '');
    else if (wert !== false && wert != null) knoten.setAttribute(name, String(wert));
  }
  for (const teil of inhalt) if (teil != null) knoten.append(teil);
  return knoten;
}
