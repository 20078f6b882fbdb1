import { bau, element } from '../../seite/bau.ts';

/** Lets a text run along the foot of the screen; nothing without one. */
export function laufbandZeigen(text: string): void {
  const band = element('laufband');
  band.hidden = !text;
  const runde = `${text} ✦   `;
  // Written anew, it would begin again.
  if (band.textContent === runde.repeat(3)) return;
  band.firstElementChild!.replaceChildren(...[1, 2, 3].map(() => bau('span', {}, runde)));
}
