/*
 * Builds the checking rules for the settings that point at print templates, with the caller's
 * gibtEs deciding which ids pass.
 */
import { DEFAULT_SETTINGS, type Regeln } from '../einstellungen/gemeinsam/vorgaben.ts';
import { auslese, beschriftung, dann, felder, text } from '../gemeinsam/pruefen.ts';
import { AUSWAHL_FELDER } from './gemeinsam/einstellungen.ts';

/** The settings that name print templates take only those that the box holds. */
export const vorlagenRegeln = (gibtEs: (id: string) => boolean): Regeln => {
  // An unknown id turns into undefined. No length limit is needed, as the lookup already decides.
  const vorhanden = dann(text(Number.POSITIVE_INFINITY), (id) => (gibtEs(id) ? id : undefined));
  return {
    auswahl: felder(
      {
        ...AUSWAHL_FELDER,
        vorlagen: auslese((wert) => vorhanden(beschriftung(80)(wert)), 8),
      },
      DEFAULT_SETTINGS.auswahl,
    ),
    active: felder({ strip: vorhanden, single: vorhanden }),
  };
};
