/*
 * Gathers the tables and functions of the occasion worlds in one object and puts it on window, for
 * scripts that do not import modules. Patterns and signs go out as lists of their keys, typefaces
 * both as keys and as the full table.
 */
import { kontrast } from '../../gemeinsam/farbe.ts';
import { finde } from '../gemeinsam/anlaesse.ts';
import { druck } from '../gemeinsam/druck-anlass.ts';
import { KENNZEICHEN, zeichenSvg } from '../gemeinsam/kennzeichen.ts';
import { MUSTER, musterBild } from '../gemeinsam/muster.ts';
import { SCHRIFT_DATEI, SCHRIFTEN } from '../gemeinsam/welt-schriften.ts';
import { WELTEN } from '../gemeinsam/welt-tabelle.ts';
import { fuer, palette, rufe } from '../gemeinsam/welten.ts';
import { anwenden, begleiten } from '../seite/welt-anwenden.ts';

/** The occasion worlds, for pages and add-ons that reach them from outside. */
const welten = {
  welten: WELTEN,
  druck,
  muster: Object.keys(MUSTER),
  zeichen: Object.keys(KENNZEICHEN),
  schriften: Object.keys(SCHRIFTEN),
  schriftSatz: SCHRIFTEN,
  schriftNamen: SCHRIFT_DATEI,
  fuer,
  rufe,
  palette,
  kontrast,
  musterBild,
  zeichenSvg,
  anwenden,
};

declare global {
  interface Window {
    VL_WELTEN?: typeof welten;
  }
}
window.VL_WELTEN = welten;

// Looked up once while the script runs, so the element must exist by then.
if (document.getElementById('attractScreen')) begleiten({ finde });
