import { BEREICHE, zeilen } from '../../gemeinsam/bereiche.ts';

declare global {
  interface Window {
    /** The operator's settings screen as data. */
    vlEinstellungen: { BEREICHE: typeof BEREICHE; zeilen: typeof zeilen };
  }
}

window.vlEinstellungen = { BEREICHE, zeilen };
