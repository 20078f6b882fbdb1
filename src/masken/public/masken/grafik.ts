import {
  ANLASS,
  ANLASS_GRUPPEN,
  STANDARD,
  STANDARD_GRUPPEN,
} from '../../gemeinsam/anlass-kostueme.ts';
import { GRUPPEN, KOSTUEME, PLAETZE } from '../../gemeinsam/kostueme.ts';
import { HAND, TEILE } from '../../seite/teile/teile.ts';

/** All costumes: their drawn pieces, and the tables that choose among them. */
export const grafik = {
  TEILE,
  HAND,
  KOSTUEME,
  ANLASS,
  STANDARD,
  GRUPPEN,
  ANLASS_GRUPPEN,
  STANDARD_GRUPPEN,
  PLAETZE,
};

declare global {
  interface Window {
    VL_MASKEN_GRAFIK?: typeof grafik;
  }
}
window.VL_MASKEN_GRAFIK = grafik;
