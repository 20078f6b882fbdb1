import { randomBytes, randomInt } from 'node:crypto';
import { alsText } from '../gemeinsam/pruefen.ts';

/** Nobody mistakes one of these for another on a printed card. */
const ZEICHEN = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
export const neuerCode = () =>
  Array.from({ length: 6 }, () => ZEICHEN[randomInt(ZEICHEN.length)]).join('');

/** A code as guests type it. */
export const codeAus = (wert: unknown) =>
  alsText(wert)
    .toUpperCase()
    .replace(/[^A-Z0-9]/g, '');

export const dateinameFuer = (code: string, endung: string) =>
  `ewk_${code}_${Date.now()}_${randomBytes(3).toString('hex')}.${endung}`;

/** The same for all spellings under which a file system finds a name. */
export const grundform = (name: string) => name.normalize('NFC').toUpperCase().toLowerCase();

/** The code in the name of a shot, given in its basic form. */
export const codeImNamen = (name: string) => /^ewk_([a-z0-9]+)_/.exec(name)?.[1]?.toUpperCase();

/** What Windows calls a shot as well: ewk_ab~1.jpg, or ew4f2a~1.jpg after the first few. */
export const istKurzname = (name: string) => /^ew.{4}~\d/.test(name);
