import { gemerkterText, textMerken } from './gemerkt.ts';

/** Where an operator's other devices keep the key of the box; its own computer needs none. */
const ABLAGE = 'velmarisKey';

/** The one that was typed on this page: it holds also where the browser remembers nothing. */
let getippter = '';

/** The key that was typed here, else that of the page's own address, else the one that this device remembers. */
export const betreiberSchluessel = (): string =>
  getippter || new URLSearchParams(location.search).get('key') || gemerkterText(ABLAGE) || '';

/** Phones write in small letters. The API password, which opens the box too, stays as it was typed. */
export const getippterSchluessel = (text: string): string =>
  /^velmaris-/i.test(text.trim()) ? text.trim().toUpperCase() : text.trim();

export function schluesselMerken(schluessel: string): void {
  getippter = schluessel;
  textMerken(ABLAGE, schluessel);
}

/** An address of this box for links, frames and pictures, which have no header to show the key in. */
export function mitSchluessel(adresse: string): string {
  const key = betreiberSchluessel();
  const trenner = adresse.includes('?') ? '&' : '?';
  return key ? `${adresse}${trenner}key=${encodeURIComponent(key)}` : adresse;
}
