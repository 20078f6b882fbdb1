import { einstellung, leer, spaeter } from '../../gemeinsam/einstellung.ts';
import { felder, jaNein, klemmen, mitArt, zahlAmAnfang } from '../../gemeinsam/pruefen.ts';

/** The fields of the choice of layouts that need no look at the templates of the box. */
export const AUSWAHL_FELDER = {
  aktiv: jaNein,
  sekunden: mitArt({ art: 'zahl', von: 3, bis: 60, schritt: 1 }, (wert: unknown) => {
    const sekunden = zahlAmAnfang(wert);
    return Number.isNaN(sekunden) ? undefined : klemmen(sekunden, 3, 60);
  }),
};

export const VORLAGEN = {
  auswahl: einstellung(
    { aktiv: false, vorlagen: leer<string>(), sekunden: 12 },
    felder(AUSWAHL_FELDER),
    { fern: true },
  ),
  active: einstellung({ strip: 'classic-strip', single: 'classic-photo' }, undefined, {
    event: true,
    fern: true,
  }),
  editor: einstellung(
    { format: '10x15', hilfslinien: true, ebenenSperren: false } as {
      format: string;
      hilfslinien: boolean;
      ebenenSperren: boolean;
      /** When a print template was last saved, in milliseconds since 1970. */
      zuletzt?: number;
    },
    undefined,
    { ohneWirkung: ['format', 'hilfslinien', 'ebenenSperren'], fern: true },
  ),
  uxnNeutral: spaeter<boolean>(),
};
