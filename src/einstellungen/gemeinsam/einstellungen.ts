import { einstellung, spaeter } from '../../gemeinsam/einstellung.ts';
import { jaNein, text } from '../../gemeinsam/pruefen.ts';

export const ALLGEMEIN = {
  eventName: einstellung('Velmaris Event', text(80), { event: true }),
  eingerichtet: einstellung(false, jaNein),
  sprache: einstellung('de'),
  dateien: einstellung({ datenverzeichnis: '' }, undefined, { nurHier: ['datenverzeichnis'] }),
  exporte: einstellung({ originale: false, gifs: false, videos: false, drucke: false }),

  schema: spaeter<number>(),
  /** Last accepted value of each row of the settings screen. */
  spec: spaeter<Record<string, unknown>>(),
};
