import { bau } from '../../seite/bau.ts';
import { warten } from '../../seite/bereit.ts';

/** A button that calls back when it is touched. */
export function knopf(klasse: string, beiTipp: () => void, ...kinder: (Node | string)[]) {
  const k = bau('button', { type: 'button', class: klasse || null }, ...kinder);
  k.addEventListener('click', beiTipp);
  return k;
}

/**
 * Letters of the longest word: by them the styles find the size at which it fits on a line. A line may also
 * end after a hyphen.
 */
export const wortlaenge = (text: string): number =>
  Math.max(...(text.match(/[^\s-]*-?/g) ?? []).map((wort) => wort.length));

export const sichtbar = (e: Element | null): boolean => !!e && e.getClientRects().length > 0;

/**
 * Finishes when the screen shows what has just changed: before long work, which a slow computer
 * would else do first. A page in the background draws nothing and goes on.
 */
export const gemalt = (): Promise<void> =>
  Promise.race([
    new Promise<void>((weiter) => requestAnimationFrame(() => setTimeout(weiter))),
    warten(500),
  ]);

/** The text of a button beside its icon. */
const beschriftung = (k: HTMLElement): HTMLElement => k.querySelector('span') ?? k;

let arbeiten = 0;
/** Whether something runs that a guest has asked for: a picture is being stored or printed. */
export const arbeitet = (): boolean => arbeiten > 0;

/** How each button that is at work becomes free again. */
const amWerk = new Map<HTMLButtonElement, () => void>();

/** Frees all buttons for another picture: what still runs belongs to the one before. */
export function knoepfeFreigeben(): void {
  for (const freigeben of amWerk.values()) freigeben();
}

/**
 * Disables a button and says what it does meanwhile, until the work is done. The label that the
 * button had comes back, also when the work fails.
 */
export async function beschaeftigt<T>(
  k: HTMLButtonElement,
  text: string,
  arbeit: () => Promise<T>,
): Promise<T> {
  const schild = beschriftung(k);
  const vorher = schild.textContent;
  const freigeben = () => {
    if (amWerk.get(k) !== freigeben) return;
    amWerk.delete(k);
    k.disabled = false;
    if (schild.textContent === text) schild.textContent = vorher;
  };
  amWerk.set(k, freigeben);
  k.disabled = true;
  arbeiten += 1;
  schild.textContent = text;
  try {
    return await arbeit();
  } finally {
    arbeiten -= 1;
    freigeben();
  }
}
