// Paper formats, print typefaces and the drawing of free elements, for everything that prints or
// shows a print.
import { FORMATE, formatSchluessel, formatVon } from '../gemeinsam/formate.ts';
import { gaestePlatz } from '../gemeinsam/plaetze.ts';
import {
  DRUCK_SCHLUESSEL,
  DRUCK_SCHNITTE,
  PRINT_FONTS,
  schriftFunktion,
} from '../gemeinsam/schriften.ts';
import { gedreht, zeichneExtra } from '../seite/elemente.ts';
import {
  druckSchriftenAnmelden,
  eigeneSchriften,
  schriftenAnmelden,
  schriftenBereit,
} from '../seite/schriften.ts';

const druckformate = {
  FORMATE,
  formatVon,
  formatSchluessel,
  PRINT_FONTS,
  DRUCK_SCHLUESSEL,
  DRUCK_SCHNITTE,
  schriftFunktion,
  eigeneSchriften,
  druckSchriftenAnmelden,
  schriftenAnmelden,
  schriftenBereit,
  gedreht,
  zeichneExtra,
  gaestePlatz,
};

declare global {
  interface Window extends Druckformate {}
}
type Druckformate = typeof druckformate;

Object.assign(window, druckformate);
