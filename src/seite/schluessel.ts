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
