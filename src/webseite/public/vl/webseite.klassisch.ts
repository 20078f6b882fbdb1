/** The renderer for pages that load it as a classic script: `<script src="/vl/webseite.js">`. */
import { kontrast } from '../../../gemeinsam/farbe.ts';
import { figur, figurArt, paketArt } from '../../gemeinsam/figuren.ts';
import { eigeneWerte } from '../../gemeinsam/palette.ts';
import { aufpreisText, euro, optionenStart } from '../../gemeinsam/preis.ts';
import {
  ABSCHNITTE,
  KATALOG,
  LAYOUTS,
  NEU,
  REIHENFOLGE,
  SCHRIFTEN,
  STILE,
} from '../../gemeinsam/tabellen.ts';
import {
  abschnittName,
  neueKennung,
  neuerAbschnitt,
  titelVon,
  vollstaendig,
  vorgabe,
} from '../../gemeinsam/vorgabe.ts';
import { markieren, zeichnen } from '../../seite/zeichnen.ts';

/**
 * A classic script can't import modules, so what such pages may use is gathered in this one
 * object.
 */
const VLWebseite = {
  layouts: LAYOUTS,
  stile: STILE,
  schriften: SCHRIFTEN,
  abschnitte: ABSCHNITTE,
  reihenfolge: REIHENFOLGE,
  neu: NEU,
  katalog: KATALOG,
  vorgabe,
  vollstaendig,
  eigeneWerte,
  kontrast,
  zeichnen,
  markieren,
  titelVon,
  neuerAbschnitt,
  abschnittName,
  neueKennung,
  // Wrapped so that callers get a plain string, ready to put into their own HTML.
  figur: (art: string, klasse?: string) => String(figur(art, klasse)),
  figurArt,
  paketArt,
  euro,
  aufpreisText,
  optionenStart,
};

/**
 * The type is taken from the object itself, so a new entry there is known here too.
 */
declare global {
  interface Window {
    VLWebseite: typeof VLWebseite;
  }
}

// Set while the script runs, so scripts that use it must come after it.
window.VLWebseite = VLWebseite;
