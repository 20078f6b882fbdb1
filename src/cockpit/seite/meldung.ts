import { bau } from '../../seite/bau.ts';
import { danach } from '../../seite/bereit.ts';

const SICHTBAR = 3200;

let knoten: HTMLElement | undefined;

/** A short message at the foot of an operator page; a new one takes the place of the last. */
export function meldung(text: string, art = 'gut'): void {
  if (!knoten) {
    knoten = bau('div', { class: 'k-meldung', role: 'status', popover: 'manual' });
    document.body.append(knoten);
  }
  // Shown anew, it lies above a dialog that was opened since the last one.
  knoten.hidePopover?.();
  knoten.showPopover?.();
  const { classList, dataset } = knoten;
  knoten.textContent = text;
  dataset.art = art;
  classList.add('zeigen');
  danach(knoten, SICHTBAR, () => classList.remove('zeigen'));
}
