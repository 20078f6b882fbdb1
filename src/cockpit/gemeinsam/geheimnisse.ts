import { verdeckteFelder } from '../../einstellungen/gemeinsam/felder.ts';
import { EINSTELLUNGEN } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { alsSatz, type Satz } from '../../gemeinsam/pruefen.ts';

/**
 * What the box shows to other devices as empty, whether or not it is set. Sent back empty, it would be
 * erased.
 */
const GEHEIM = Object.keys(EINSTELLUNGEN).flatMap((block) =>
  verdeckteFelder(block).map((feld) => [block, feld] as const),
);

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
