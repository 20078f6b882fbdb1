import { randomBytes } from 'node:crypto';
import { pinPruefsumme } from '../kern/zugang.ts';

/** What is stored for an entered PIN; nothing when the text is none. The empty text removes it. */
export function kioskPin(wert: unknown): { salz: string; pin: string } | undefined {
  if (typeof wert !== 'string') return undefined;
  const pin = wert.trim();
  if (pin === '') return { salz: '', pin: '' };
  if (!/^\d{4,12}$/.test(pin)) return undefined;
  const salz = randomBytes(8).toString('hex');
  return { salz, pin: pinPruefsumme(salz, pin) };
}
