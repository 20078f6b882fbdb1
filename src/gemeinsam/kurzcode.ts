/** Nobody mistakes one of these for another, read aloud or from paper. */
const LINK_ZEICHEN = 'abcdefghjkmnpqrstuvwxyz23456789';

/** Draws a short code, one character for each random byte. */
export const kurzcode = (zufall: Uint8Array): string =>
  Array.from(zufall, (byte) => LINK_ZEICHEN[byte % LINK_ZEICHEN.length]).join('');
