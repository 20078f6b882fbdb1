import { einstellung, spaeter } from '../../gemeinsam/einstellung.ts';
import { jaNein, text } from '../../gemeinsam/pruefen.ts';
import { OHNE_NAMEN } from './eventname.ts';

export const ALLGEMEIN = {
  eventName: einstellung(OHNE_NAMEN, text(80), { event: true, fern: true }),
  eingerichtet: einstellung(false, jaNein),
  sprache: einstellung('de', undefined, { fern: true }),
  dateien: einstellung({ datenverzeichnis: '' }, undefined, {
    ohneWirkung: true,
    nurHier: ['datenverzeichnis'],
  }),
  exporte: einstellung({ originale: false, gifs: false, videos: false, drucke: false }, undefined, {
    ohneWirkung: true,
    fern: true,
  }),

  schema: spaeter<number>(),
  /** Last accepted value of each row of the settings screen. */
  spec: spaeter<Record<string, unknown>>(),
};
