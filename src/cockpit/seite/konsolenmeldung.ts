import { bau } from '../../seite/bau.ts';

const SICHTBAR = 3200;

let knoten: HTMLElement | undefined;
let uhr: ReturnType<typeof setTimeout>;

/** A short message at the foot of a console page; a new one takes the place of the last. */
export function meldung(text: string, art = 'gut'): void {
  if (!knoten) {
    knoten = bau('div', { class: 'k-meldung', role: 'status' });
    document.body.append(knoten);
  }
  knoten.textContent = text;
  knoten.dataset.art = art;
  knoten.classList.add('zeigen');
  clearTimeout(uhr);
  uhr = setTimeout(() => knoten?.classList.remove('zeigen'), SICHTBAR);
}
