/** What a disposable camera looks like, and what its film makes of a picture, for whoever asks the page. */
import { GEHAEUSE, gehaeuse } from '../gemeinsam/gehaeuse.ts';
import { LOOKS } from '../gemeinsam/looks.ts';
import { vorschlag } from '../gemeinsam/vorschlag.ts';
import { anwenden } from './filmlook.ts';

const VlEinweg = { LOOKS, GEHAEUSE, vorschlag, gehaeuse, anwenden };

declare global {
  interface Window {
    VlEinweg: typeof VlEinweg;
  }
}
window.VlEinweg = VlEinweg;
