import { gemerkterText, textMerken } from './gemerkt.ts';

/** Where an operator's other devices keep the key of the box; its own computer needs none. */
const ABLAGE = 'velmarisKey';

let neuerGilt = false;

/** The key that the page's own address brings, or else the one that this device remembers. */
export const betreiberSchluessel = (): string =>
  (!neuerGilt && new URLSearchParams(location.search).get('key')) || gemerkterText(ABLAGE) || '';

export function schluesselMerken(schluessel: string): void {
  textMerken(ABLAGE, schluessel);
  neuerGilt = true;
}

/** An address of this box for links, frames and pictures, which have no header to show the key in. */
export function mitSchluessel(adresse: string): string {
  const key = betreiberSchluessel();
  const trenner = adresse.includes('?') ? '&' : '?';
  return key ? `${adresse}${trenner}key=${encodeURIComponent(key)}` : adresse;
}
