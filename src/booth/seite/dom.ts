import { warten } from '../../seite/bereit.ts';

export { element } from '../../seite/bau.ts';

/** Makes an element with a class and its children; texts are set as plain text. */
export function neu<K extends keyof HTMLElementTagNameMap>(
  art: K,
  klasse = '',
  ...kinder: (Node | string)[]
): HTMLElementTagNameMap[K] {
  const e = document.createElement(art);
  if (klasse) e.className = klasse;
  e.append(...kinder);
  return e;
}

/** A button that calls back when it is touched. */
export function knopf(klasse: string, beiTipp: () => void, ...kinder: (Node | string)[]) {
  const k = neu('button', klasse, ...kinder);
  k.type = 'button';
  k.addEventListener('click', beiTipp);
  return k;
}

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
  k.disabled = true;
  schild.textContent = text;
  try {
    return await arbeit();
  } finally {
    k.disabled = false;
    if (schild.textContent === text) schild.textContent = vorher;
  }
}

export function skriptLaden(adresse: string): Promise<void> {
  return new Promise((fertig, scheitern) => {
    const skript = document.createElement('script');
    skript.src = adresse;
    skript.onload = () => fertig();
    skript.onerror = () => scheitern(new Error(`${adresse} fehlt`));
    document.head.append(skript);
  });
}
