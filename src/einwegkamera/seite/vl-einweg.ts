/** What a disposable camera looks like, and what its film makes of a picture, for whoever asks the page. */

import { FILMSORTEN } from '../gemeinsam/filmsorten.ts';
import { GEHAEUSE, gehaeuse } from '../gemeinsam/gehaeuse.ts';
import { vorschlag } from '../gemeinsam/vorschlag.ts';
import { anwenden } from './filmsorte.ts';

const VlEinweg = { LOOKS: FILMSORTEN, GEHAEUSE, vorschlag, gehaeuse, anwenden };

declare global {
  interface Window {
    VlEinweg: typeof VlEinweg;
  }
}
window.VlEinweg = VlEinweg;
