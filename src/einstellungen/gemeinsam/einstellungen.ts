/*
 * Declares general settings, each as a default with an optional rule and flags, and two without a
 * default. The settings table spreads this block first, so a key that a later block repeats would
 * replace the entry here.
 */
import { einstellung, spaeter } from '../../gemeinsam/einstellung.ts';
import { OHNE_NAMEN } from '../../gemeinsam/eventname.ts';
import { einsVon, jaNein, text } from '../../gemeinsam/pruefen.ts';

export const ALLGEMEIN = {
  eventName: einstellung(OHNE_NAMEN, text(80), { event: true, fern: true }),
  eingerichtet: einstellung(false, jaNein),
  sprache: einstellung('de', undefined, { fern: true, schirm: einsVon('de', 'en') }),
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
