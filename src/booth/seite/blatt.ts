/** A card over the dimmed page: for the operator, never for the guests. */
import { bau } from '../../seite/bau.ts';

/** An operator who taps the corner once more than needed does not close what he has opened. */
const RUHE_MS = 500;

/** Opens a sheet; it goes away with its `close`, with Escape, or with a press beside the card. */
export function blattOeffnen(
  klasse: string,
  titel: string,
  ...inhalt: (Node | string)[]
): HTMLDialogElement {
  const ueberschrift = bau('h2', {}, titel);
  ueberschrift.id = 'blattTitel';
  const blatt = bau(
    'dialog',
    { class: `blatt ${klasse}` },
    bau('div', { class: 'blatt-karte' }, ueberschrift, ...inhalt),
  );
  blatt.setAttribute('aria-labelledby', ueberschrift.id);
  const offenSeit = performance.now();
  for (const art of ['pointerdown', 'pointerup', 'click', 'keydown'] as const) {
    blatt.addEventListener(art, (e) => e.stopPropagation());
  }
  blatt.addEventListener('pointerdown', ({ target }) => {
    if (target === blatt && performance.now() - offenSeit > RUHE_MS) blatt.close();
  });
  blatt.addEventListener('close', () => blatt.remove());
  document.body.append(blatt);
  blatt.showModal();
  return blatt;
}
