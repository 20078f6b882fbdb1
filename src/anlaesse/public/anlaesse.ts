import {
  ANLAESSE,
  einstellungen,
  finde,
  GRUPPEN,
  motive,
  NAMEN,
  welt,
} from '../gemeinsam/anlaesse.ts';

/** The occasions, for pages and add-ons that reach them from outside. */
const anlaesse = {
  gruppen: GRUPPEN,
  liste: ANLAESSE,
  namen: NAMEN,
  einstellungen,
  finde,
  motive,
  welt,
};

declare global {
  interface Window {
    VL_ANLAESSE?: typeof anlaesse;
  }
}
window.VL_ANLAESSE = anlaesse;
