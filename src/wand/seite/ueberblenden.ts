import { unterlegen } from '../../gesicht/seite/unterlegen.ts';
import { bau } from '../../seite/bau.ts';
import { grossesBild } from '../../seite/fotoadresse.ts';
import { bildHolen } from './bild.ts';
import type { Foto } from './fotos.ts';
import { clip } from './kachelbild.ts';

const lagen = () => [bau('div'), bau('div')] as const;

/**
 * Shows one picture after another on the whole area. The next one comes to the front once it is there;
 * one that is missing leaves the old one standing, and the answer is no. Without a photo the area is emptied.
 */
export function ueberblendung(ort: HTMLElement): (foto?: Foto) => Promise<boolean> {
  let [vorn, hinten] = lagen();
  let schritt = 0;
  ort.classList.add('ueberblendung');
  ort.append(vorn, hinten);
  function tauschen() {
    [vorn, hinten] = [hinten, vorn];
    vorn.classList.add('vorn');
    hinten.classList.remove('vorn');
  }
  return async (foto) => {
    const dieser = ++schritt;
    if (!foto) {
      vorn.replaceChildren();
      hinten.replaceChildren();
      return true;
    }
    const bild =
      foto.type === 'video' ? clip(foto) : await bildHolen(grossesBild(foto), []).catch(() => null);
    if (!bild) return false;
    if (dieser !== schritt) return true;
    if (bild instanceof HTMLVideoElement) {
      bild.autoplay = true;
      // Of a film whose coding it does not know, a browser plays the sound alone.
      bild.onloadedmetadata = () => {
        if (bild.videoWidth === 0 && dieser === schritt) tauschen();
      };
      bild.onloadeddata = () => unterlegen(bild);
    } else {
      unterlegen(bild);
    }
    hinten.replaceChildren(bild);
    tauschen();
    return true;
  };
}
