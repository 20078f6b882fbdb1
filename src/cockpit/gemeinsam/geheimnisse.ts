import { alsSatz, type Satz } from '../../gemeinsam/pruefen.ts';

/**
 * Fields that the box shows to other devices as empty, whether or not they are set. Sent back
 * empty, they would be erased.
 */
const GEHEIM = [
  ['aiArt', 'endpoint'],
  ['aiArt', 'key'],
  ['cloud', 'url'],
  ['cloud', 'key'],
  ['cloud', 'secret'],
  ['fernsteuerung', 'apiPasswort'],
  ['hashtag', 'token'],
  ['melden', 'url'],
  ['melden', 'key'],
  ['webhook', 'geheimnis'],
  ['webhook', 'secret'],
  ['wlanTeilen', 'passwort'],
] as const;

/** Which secrets arrived empty with these settings. */
export const leerErhalten = (einstellungen: object) =>
  GEHEIM.filter(([block, feld]) => alsSatz((einstellungen as Satz)[block])[feld] === '');

/** The part to save, without the secrets that arrived empty and that nobody filled in. */
export function ohneUnberuehrte(teil: object, leere: ReturnType<typeof leerErhalten>): Satz {
  const ergebnis: Satz = { ...teil };
  for (const [block, feld] of leere) {
    const inhalt = alsSatz(ergebnis[block]);
    if (inhalt[feld] !== '') continue;
    const { [feld]: _, ...rest } = inhalt;
    ergebnis[block] = rest;
  }
  return ergebnis;
}
