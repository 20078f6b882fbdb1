// Turns designs of the library into templates and paints previews that show the print.
import './druckformate.ts';
import { kontrast } from '../../gemeinsam/farbe.ts';
import { aufloesen } from '../gemeinsam/katalog.ts';
import { beispiel, zeichnen } from '../seite/maler.ts';
import { alleSchriftenBereit } from '../seite/schriften.ts';

const VLVorlage = { aufloesen, zeichnen, beispiel, kontrast, schriftenBereit: alleSchriftenBereit };

declare global {
  interface Window {
    VLVorlage: typeof VLVorlage;
  }
}

window.VLVorlage = VLVorlage;
