import { DEFAULT_SETTINGS } from '../einstellungen/gemeinsam/vorgaben.ts';
import type { Regeln } from '../einstellungen/regeln.ts';
import {
  auslese,
  beschriftung,
  dann,
  felder,
  jaNein,
  klemmen,
  text,
  zahlAmAnfang,
} from '../gemeinsam/pruefen.ts';

/** The settings that name print templates take only those that the box holds. */
export const vorlagenRegeln = (gibtEs: (id: string) => boolean): Regeln => {
  const vorhanden = dann(text(Number.POSITIVE_INFINITY), (id) => (gibtEs(id) ? id : undefined));
  return {
    auswahl: felder(
      {
        aktiv: jaNein,
        vorlagen: auslese((wert) => vorhanden(beschriftung(80)(wert)), 8),
        sekunden: (wert) => {
          const sekunden = zahlAmAnfang(wert);
          return Number.isNaN(sekunden) ? undefined : klemmen(sekunden, 3, 60);
        },
      },
      DEFAULT_SETTINGS.auswahl,
    ),
    active: felder({ strip: vorhanden, single: vorhanden }),
  };
};
