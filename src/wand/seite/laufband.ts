import { element } from '../../seite/bau.ts';

/** Lets a text run along the foot of the screen; nothing without one. */
export function laufbandZeigen(text: string): void {
  const band = element('laufband');
  band.hidden = !text;
  const zeile = `${text} ✦   `.repeat(3);
  // Written anew, it would begin again.
  if (band.textContent !== zeile) band.firstElementChild!.textContent = zeile;
}
