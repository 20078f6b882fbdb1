/*
 * Turns a logo into the numbers of the fields that form it, on a grid of 26 by 14. logoSlots keeps
 * the promise for the logo last asked for, so repeated calls share one reading. A reading that
 * fails gives an empty list and is forgotten, so the next call tries again.
 */
import { leinwand } from '../../../seite/leinwand.ts';
import { bildHolen } from '../bild.ts';

/** The logo as a shape of so many places. */
export const [LOGO_SPALTEN, LOGO_ZEILEN] = [26, 14];
const SLOTS_MINDESTENS = 12;
const [DECKEND, FAST_WEISS] = [90, 246];

let bekannt: { logo: string; slots: Promise<readonly number[]> } | undefined;

async function lesen(logo: string): Promise<readonly number[]> {
  const bild = await bildHolen(logo, []);
  const [, stift] = leinwand(LOGO_SPALTEN, LOGO_ZEILEN);
  const [breite, hoehe] = [bild.naturalWidth || 1, bild.naturalHeight || 1];
  // Fits the logo in whole: 520 by 140 gets min(26/520, 14/140) = 0.05, so it covers 26 by 7
  // places with 3.5 rows free above and below.
  const massstab = Math.min(LOGO_SPALTEN / breite, LOGO_ZEILEN / hoehe);
  const [b, h] = [breite * massstab, hoehe * massstab];
  stift.drawImage(bild, (LOGO_SPALTEN - b) / 2, (LOGO_ZEILEN - h) / 2, b, h);
  const { data } = stift.getImageData(0, 0, LOGO_SPALTEN, LOGO_ZEILEN);
  const slots: number[] = [];
  for (let i = 0; i < LOGO_SPALTEN * LOGO_ZEILEN; i++) {
    const [r = 0, g = 0, b = 0, deckung = 0] = data.subarray(4 * i, 4 * i + 4);
    // Counted row by row, so place 27 is the second of the second row. Nearly clear or nearly
    // white places are left out.
    if (deckung > DECKEND && (r + g + b) / 3 < FAST_WEISS) slots.push(i);
  }
  // Fewer than 12 places count as no shape at all.
  return slots.length >= SLOTS_MINDESTENS ? slots : [];
}

/** The places that form the logo; none when it can't be made out. */
export function logoSlots(logo: string | null | undefined): Promise<readonly number[]> {
  if (!logo) return Promise.resolve([]);
  if (bekannt?.logo !== logo) {
    const slots = lesen(logo).catch(() => {
      bekannt = undefined;
      return [];
    });
    bekannt = { logo, slots };
  }
  return bekannt.slots;
}
