import type { Markup } from '../../../gemeinsam/markup.ts';

/**
 * A place for a total; answers how to write one there. A screen reader hears only what has changed,
 * and the stylesheet learns how much comes after the amount.
 */
export function summenfeld(feld: HTMLElement): (summe: Markup) => void {
  new ResizeObserver(() => {
    const kopf = feld.querySelector<HTMLElement>('.ws-summe-kopf');
    const rest = kopf ? feld.offsetHeight - 2 * kopf.offsetTop - kopf.offsetHeight : 0;
    feld.style.setProperty('--ws-rest', `${Math.max(0, rest)}px`);
  }).observe(feld);
  let steht = '';
  return ({ text }) => {
    if (text !== steht || !feld.hasChildNodes()) feld.innerHTML = text;
    steht = text;
  };
}
