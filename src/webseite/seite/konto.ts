import { PLATTFORM } from '../../gemeinsam/konfiguration.ts';

export const aufPlattform = `.${location.hostname}`.endsWith(`.${PLATTFORM}`);

/** The page runs in the operator's account on the web platform and not on the box. */
export const imKonto =
  aufPlattform || new URLSearchParams(location.search).get('ort') === 'cockpit';
