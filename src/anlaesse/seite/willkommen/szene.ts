/*
 * Swaps the scene behind the start screen's title. Raw settings become usable options, the scene
 * before is ended and its layer removed, and a fresh layer goes to the chosen scene's function.
 * Scenes hand in their clean-up through amEnde; the list is shared by the whole module, so a page
 * holds one scene at a time.
 */
import { bau } from '../../../seite/bau.ts';
import { stilEinmal, zierde } from '../../../seite/zierde.ts';
import { type Optionen, optionen } from './optionen.ts';
import { SZENEN } from './szenen.ts';
import { passen } from './titel.ts';
import stil from './willkommen.css' with { type: 'text' };

let aufraeumen: (() => void)[] = [];

const stilAnlegen = (): void => stilEinmal('wkStil', stil);

/** Whether a guest could see this screen now. */
export const istSichtbar = (wirt: HTMLElement): boolean =>
  wirt.classList.contains('active') && !document.hidden;

function unterzeileZeigen(text: string): void {
  const titel = document.getElementById('attractTitle');
  document.getElementById('wkUnterzeile')?.remove();
  if (text) titel?.after(bau('p', { id: 'wkUnterzeile' }, text));
}

/** Builds a welcome scene into a screen in place of the one before; answers what it shows. */
export function start(
  wirt: HTMLElement | null,
  roh?: Partial<Record<keyof Optionen, unknown>> | null,
): Optionen {
  const wunsch = optionen(roh);
  // Without a screen the caller still gets the options, and a scene that is running goes on.
  if (!wirt) return wunsch;
  stilAnlegen();
  for (const ende of aufraeumen) zierde('welcome scene', ende);
  // Emptied before the next scene registers, or its predecessor's clean-up would run again at the
  // next start.
  aufraeumen = [];
  document.getElementById('wkSzene')?.remove();

  const { szene, kamera, unterzeile } = wunsch;
  const schicht = bau('div', { id: 'wkSzene', class: `wk-${szene}`, 'aria-hidden': 'true' });
  wirt.classList.toggle('wk-ohne-kamera', !kamera);
  wirt.prepend(schicht);
  wirt.dataset.wk = szene;
  const amEnde = (ende: () => void) => void aufraeumen.push(ende);
  const sichtbar = () => istSichtbar(wirt);
  zierde('welcome scene', () => SZENEN[szene]({ ...wunsch, schicht, wirt, sichtbar, amEnde }));
  unterzeileZeigen(unterzeile.trim());
  passen();
  return wunsch;
}
