import type { Handteil, Tabelle, Teil } from '../teil.ts';
import { AUFSAETZE } from './aufsaetze.ts';
import { BRILLEN } from './brillen.ts';
import { GESICHT } from './gesicht.ts';
import { HANDTEILE } from './handteile.ts';
import { HUETE } from './huete.ts';
import { KOPFPUTZ } from './kopfputz.ts';

/** Every drawn piece of the costumes, and every thing to hold. */
export const TEILE: Tabelle<Teil> = {
  ...HUETE,
  ...KOPFPUTZ,
  ...AUFSAETZE,
  ...BRILLEN,
  ...GESICHT,
};
export const HAND: Tabelle<Handteil> = HANDTEILE;
