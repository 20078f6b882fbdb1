import { FIGUREN, FIGUREN_NAMEN } from '../gemeinsam/figuren-kennungen.ts';
import { fuerAnlass } from '../gemeinsam/figuren-wahl.ts';
import { stoss, treiben } from '../seite/figuren/bewegung.ts';
import { zeichne } from '../seite/figuren/zeichnen.ts';

/** The figures of the occasions: their list, their painter, their choice and their motion. */
export const motive = {
  liste: FIGUREN,
  namen: FIGUREN_NAMEN,
  zeichne,
  fuerAnlass,
  treiben,
  stoss,
};
export type Motive = typeof motive;

declare global {
  interface Window {
    VelmarisMotive?: Motive;
  }
}
window.VelmarisMotive = motive;
