/*
 * Declares the settings `motiv` and `anlass`, both marked for `event` and `fern`; the figures in
 * the list are checked against `FIGUREN`.
 */
import { einstellung, leer } from '../../gemeinsam/einstellung.ts';
import { auswahl, einsVon, umbau } from '../../gemeinsam/pruefen.ts';
import { FIGUREN } from './figuren-kennungen.ts';

const motiv = { liste: leer<string>() };

export const ANLASS = {
  motiv: einstellung(motiv, umbau({ liste: auswahl(einsVon(...FIGUREN), 4) }, motiv), {
    event: true,
    fern: true,
  }),
  anlass: einstellung('', undefined, { event: true, fern: true }),
};
