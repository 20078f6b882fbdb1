/** The cardboard camera as guests see it in the hand. */
import { kontrast } from '../../gemeinsam/farbe.ts';
import { bau } from '../../seite/bau.ts';
import { stiftVon } from '../../seite/leinwand.ts';
import type { Gehaeuse } from '../gemeinsam/gehaeuse.ts';
import { musterMalen } from './muster.ts';

/** The pattern is drawn for paper; on a screen it stands half as large. */
const FEIN = 2;

/** Prints a housing's pattern on a canvas that covers b × h layout pixels. */
export function bedrucken(
  leinwand: HTMLCanvasElement,
  { muster }: Gehaeuse,
  b: number,
  h: number,
): void {
  leinwand.width = Math.round(FEIN * b);
  leinwand.height = Math.round(FEIN * h);
  musterMalen(stiftVon(leinwand), muster, leinwand.width, leinwand.height);
}

const LESBAR = 4.5;

/** The colours of a housing, for everything inside the element. */
export function einkleiden(element: HTMLElement, gehaeuse: Gehaeuse): void {
  const { band, grund, schrift } = gehaeuse;
  // Cream on gold shines on a poster, but small on a phone nobody can read it.
  const bandSchrift =
    kontrast(band, gehaeuse.bandSchrift) < LESBAR ? schrift : gehaeuse.bandSchrift;
  for (const [name, wert] of Object.entries({ band, bandSchrift, grund, schrift })) {
    element.style.setProperty(`--ewk-${name}`, wert);
  }
}

export interface Aufdruck {
  name: string;
  band: string;
  /** Small on the band. */
  dazu: string;
  zaehler: number;
}

const [BREITE, HOEHE] = [320, 206];

export function kartonkamera(gehaeuse: Gehaeuse, aufdruck: Aufdruck): HTMLElement {
  const druck = bau('canvas');
  bedrucken(druck, gehaeuse, BREITE, HOEHE);
  const kamera = bau(
    'div',
    { class: 'karton' },
    bau('i', { class: 'kante oben' }, bau('i', { class: 'knopfteil' })),
    ...['unten', 'links', 'rechts'].map((seite) => bau('i', { class: `kante ${seite}` })),
    bau(
      'div',
      { class: 'front' },
      druck,
      bau('i', { class: 'blitzglas' }),
      bau('i', { class: 'guckloch' }),
      bau('span', { class: 'zaehlwerk' }, String(aufdruck.zaehler)),
      bau('b', { class: 'aufname' }, aufdruck.name),
      bau(
        'div',
        { class: 'bauchbinde' },
        bau('b', {}, aufdruck.band),
        bau('span', {}, aufdruck.dazu),
      ),
      bau('i', { class: 'linse' }),
    ),
  );
  einkleiden(kamera, gehaeuse);
  return kamera;
}
