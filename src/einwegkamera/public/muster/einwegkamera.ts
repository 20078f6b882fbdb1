/** All films on a painted scene, or on a photo that is chosen here, and all housings. */
import { bau, element } from '../../../seite/bau.ts';
import { bildZeichnen } from '../../../seite/bilddatei.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import { FILMSORTEN } from '../../gemeinsam/filmsorten.ts';
import { GEHAEUSE } from '../../gemeinsam/gehaeuse.ts';
import { kartonkamera } from '../../seite/karton.ts';
import '../../seite/vl-einweg.ts';

/**
 * Paints sky over ground and two figures whose skin and shirts differ in brightness, so each
 * film's effect on light and dark tones can be compared in one picture.
 */
function szene(): HTMLCanvasElement {
  const [flaeche, stift] = leinwand(640, 480);
  const himmel = stift.createLinearGradient(0, 0, 0, 480);
  himmel.addColorStop(0, '#6aa9dd');
  himmel.addColorStop(0.6, '#f2e3c6');
  himmel.addColorStop(1, '#5a7d4a');
  stift.fillStyle = himmel;
  stift.fillRect(0, 0, 640, 480);
  for (const [x, haut, hemd] of [
    [230, '#f0c9a8', '#ffffff'],
    [400, '#7a4e33', '#b3203f'],
  ] as const) {
    stift.fillStyle = hemd;
    // The shirt is centred on x: at x = 230 it spans 150 to 310, and 300 + 180 ends at the lower
    // edge. The head reaches down to 230 + 66 = 296, just above it.
    stift.fillRect(x - 80, 300, 160, 180);
    stift.fillStyle = haut;
    stift.beginPath();
    stift.arc(x, 230, 66, 0, 2 * Math.PI);
    stift.fill();
  }
  return flaeche;
}

function zeigen(vorlage: HTMLCanvasElement): void {
  element('filme').replaceChildren(
    ...Object.entries(FILMSORTEN).map(([id, { kurz, name }]) => {
      // Each film needs a canvas of its own, since the effect is drawn into it; `vorlage` is only
      // read and serves every film.
      const [flaeche, stift] = leinwand(vorlage.width, vorlage.height);
      stift.drawImage(vorlage, 0, 0);
      window.VlEinweg.anwenden(stift, flaeche.width, flaeche.height, id, { datum: new Date() });
      return bau('figure', {}, flaeche, bau('figcaption', {}, `${name}: ${kurz}`));
    }),
  );
}

element<HTMLInputElement>('foto').onchange = async ({ target }) => {
  const [datei] = (target as HTMLInputElement).files ?? [];
  // With no file in the list `datei` is undefined, and the pictures shown before stay.
  if (datei) zeigen(await bildZeichnen(datei, 2048));
};
zeigen(szene());
element('gehaeuse').append(
  ...Object.values(GEHAEUSE).map((gehaeuse) => {
    const aufdruck = { name: 'Anna & Jonas', band: 'Tageslicht', dazu: '27 Bilder', zaehler: 27 };
    const { kurz, name } = gehaeuse;
    const kamera = kartonkamera(gehaeuse, aufdruck);
    return bau('figure', {}, kamera, bau('figcaption', {}, `${name}: ${kurz}`));
  }),
);
