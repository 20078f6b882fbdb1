import { einstellungAn } from '../../einstellungen/gemeinsam/felder.ts';
import type { Pfad } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { Art as Kenntnis } from '../../gemeinsam/pruefen.ts';
import type { Einstellungsfeld } from './entwurf.ts';
import { type Feld, OHNE_WIRKUNG } from './felder.ts';

/** What a page says of a field beyond what the box knows of the setting. */
type Zusatz = Partial<Omit<Einstellungsfeld<'text'>, 'art' | 'ort' | 'titel' | 'leer'>> &
  Partial<Omit<Einstellungsfeld<'zahl'>, 'art' | 'ort' | 'titel' | 'leer'>> &
  Partial<Pick<Einstellungsfeld<'wahl'>, 'optionen' | 'liste'>> &
  Partial<Pick<Einstellungsfeld<'bild'>, 'kante'>> & {
    art?: Feld['art'];
    /** Taken for an emptied field. */
    leer?: string | number;
  };

function steuerung(art: Kenntnis, vorgabe: unknown): object {
  switch (art.art) {
    case 'text':
      return { art: 'text', ...(Number.isFinite(art.laenge) && { laenge: art.laenge }) };
    case 'zahl': {
      const { von: min, bis: max, schritt } = art;
      return { art: 'zahl', min, max, schritt, fein: schritt ?? 0.01, leer: vorgabe };
    }
    case 'wahl':
      return { art: 'wahl', optionen: art.werte.map((wert) => [wert, String(wert)]) };
    case 'bild':
      return { art: 'bild', hin: (wert: unknown) => wert || null };
    default:
      return { art: art.art };
  }
}

/** The field of a setting: its kind and limits are the ones that the box checks. */
export function einstellungsfeld(ort: Pfad, titel: string, zusatz: Zusatz = {}): Einstellungsfeld {
  const {
    art = { art: 'text', laenge: Number.POSITIVE_INFINITY },
    vorgabe,
    ruht,
  } = einstellungAn(ort);
  if (ruht) return { art: 'ruhend', ort, titel, hilfe: OHNE_WIRKUNG };
  return { ...steuerung(art, vorgabe), ...zusatz, ort, titel } as Einstellungsfeld;
}

/** A share from 0 to 1 as a slider in per cent. */
export const anteilsfeld = (ort: Pfad, titel: string, schritt = 1): Einstellungsfeld => ({
  art: 'regler',
  ort,
  titel,
  min: 0,
  max: 100,
  schritt,
  einheit: '%',
  her: (anteil) => Math.round(Number(anteil) * 100),
  hin: (prozent) => Number(prozent) / 100,
});
