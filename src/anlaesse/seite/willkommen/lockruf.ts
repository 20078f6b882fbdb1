/** While nobody stands in front, the booth calls those who walk past. */
import { bau } from '../../../seite/bau.ts';
import { neuStarten, zierde } from '../../../seite/zierde.ts';
import { wink } from '../buehnenbild/buehnenbild.ts';
import { type Bewegung, stoss } from '../figuren/bewegung.ts';

export interface Lockruf {
  enabled?: boolean;
  /** Seconds from one call to the next. */
  pause?: unknown;
  texte?: readonly string[];
}

export const VORGABE = [
  'Komm her, mach ein Foto!',
  'Trau dich, es dauert nur drei Sekunden.',
  'Hier gibt es dein Bild zum Mitnehmen.',
];
const ERSTER_NACH_MS = 2500;
const BLASE = 'wkLockruf';

export const pausenMs = (pause: unknown): number =>
  Math.min(120, Math.max(6, Number(pause) || 14)) * 1000;

let uhr: ReturnType<typeof setTimeout> | undefined;
/** Puts the next call off by a whole pause, so that it doesn't cut the present one off. */
let verschieben = (): void => {};
let rufe = 0;
let wurf: Bewegung | undefined;

const kind = <T extends 'div' | 'canvas'>(wirt: HTMLElement, art: T, id: string) => {
  const da = document.getElementById(id) as HTMLElementTagNameMap[T] | null;
  if (da) return da;
  const neu = bau(art, { id, 'aria-hidden': 'true' });
  wirt.append(neu);
  return neu;
};

/** One call now: a speech bubble, the button hops, and the figures join in. */
export function lockrufJetzt(
  wirt: HTMLElement | null,
  { texte = [] }: Lockruf = {},
  motive: readonly string[] = [],
): void {
  if (!wirt) return;
  const eigene = texte.map((text) => text.trim()).filter(Boolean);
  const worte = eigene.length ? eigene : VORGABE;
  const blase = kind(wirt, 'div', BLASE);
  const ruf = worte[rufe % worte.length]!;
  blase.textContent = ruf;
  blase.style.setProperty('--zeichen', String(ruf.length));
  rufe += 1;
  neuStarten(blase, 'ruft');
  const knopf = document.getElementById('touchHint');
  if (knopf) neuStarten(knopf, 'wk-huepft');

  zierde('call', () => {
    if (wirt.querySelector('.vlb')) return wink(wirt);
    wurf?.stop();
    wurf = stoss(kind(wirt, 'canvas', 'wkStoss'), { art: 'fontaene', motive, sparsam: true });
  });
  wirt.dataset.lockruf = String(rufe);
  verschieben();
}

/** Calls from now on, each time that somebody could see it; ends what called before. */
export function lockrufStarten(
  wirt: HTMLElement,
  lockruf: Lockruf | null | undefined,
  motive: readonly string[],
  sichtbar: () => boolean,
): void {
  clearTimeout(uhr);
  verschieben = () => {};
  // Who has just chosen English reads no German call.
  document.getElementById(BLASE)?.remove();
  if (!lockruf || lockruf.enabled === false) {
    document.getElementById('touchHint')?.classList.remove('wk-huepft');
    delete wirt.dataset.lockruf;
    return;
  }
  const ruf = () => {
    if (sichtbar()) lockrufJetzt(wirt, lockruf, motive);
    else verschieben();
  };
  verschieben = () => {
    clearTimeout(uhr);
    uhr = setTimeout(ruf, pausenMs(lockruf.pause));
  };
  uhr = setTimeout(ruf, ERSTER_NACH_MS);
}
