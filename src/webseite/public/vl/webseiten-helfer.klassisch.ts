/** The editor's assistant for pages that load it as a classic script: `<script src="/vl/webseiten-helfer.js">`. */
import { ANLAESSE, fragenVorschlag } from '../../gemeinsam/helfer/anlaesse.ts';
import { bestesTitelbild } from '../../gemeinsam/helfer/bilder.ts';
import { pruefen } from '../../gemeinsam/helfer/pruefen.ts';
import { freieTage } from '../../gemeinsam/helfer/termine.ts';
import { vorschlaege } from '../../gemeinsam/helfer/vorschlaege.ts';
import { kleinsterPreis, preisZahl } from '../../gemeinsam/helfer/worte.ts';

/**
 * Gathers the assistant's functions and its table of occasions for pages that can't import them.
 */
const VLWebseitenHelfer = {
  anlaesse: ANLAESSE,
  vorschlaege,
  fragenVorschlag,
  pruefen,
  freieTage,
  bestesTitelbild,
  preisZahl,
  kleinsterPreis,
};

/**
 * `typeof` keeps the declared type in step with the object above.
 */
declare global {
  interface Window {
    VLWebseitenHelfer: typeof VLWebseitenHelfer;
  }
}

// The global exists only once this script has run; whatever reads it has to run later.
window.VLWebseitenHelfer = VLWebseitenHelfer;
