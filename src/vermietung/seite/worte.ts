import { bau, element } from '../../seite/bau.ts';

/** Fills an element of the page; one without a text is hidden. */
export function zeigen(id: string, text: string): void {
  element(id).textContent = text;
  element(id).hidden = text === '';
}

/** The page's headline: its second part stands out, unless it is all there is. */
export function titelSetzen(anfang: string, schluss: string): void {
  const teile = anfang ? [anfang, ' ', bau('span', { class: 'accent' }, schluss)] : [schluss];
  element('titel').replaceChildren(...teile);
}
