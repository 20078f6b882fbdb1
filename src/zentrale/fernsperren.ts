import { EINSTELLUNGEN, type Pfad } from '../einstellungen/gemeinsam/vorgaben.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';

/** Names from the outermost block inwards. Some have dots themselves. */
export type Ort = readonly string[];

/** What the publisher's support may set, one at a time. */
export const FERN_EINSTELLUNGEN: readonly Pfad[] = [
  'eventName',
  'tagline',
  'countdown',
  'countdownStyle',
  'printing',
  'druck.maxProStunde',
  'druck.streifenDoppelt',
  'druck.schnittlinie',
  'mosaicMode',
  'mosaicCols',
  'vorschau.drehen',
  'vorschau.spiegeln',
  'update.pruefen',
  'melden.puls',
];

/** Whether the declaration of a setting lets the operator's account see and set it. */
export function fernOffen([block = '', feld]: Ort): boolean {
  const { fern, geheim = [], nurHier = [] } = eintrag(EINSTELLUNGEN, block) ?? {};
  if (!fern || feld === undefined) return Boolean(fern);
  const offen: readonly string[] = fern === true ? [feld] : fern;
  return offen.includes(feld) && ![...geheim, ...nurHier].includes(feld);
}
