/** Skin smoothing of a frame; what fails gives the guest the frame as it is. */
import { gesichtsfinderLaden } from '../../masken/seite/gesichtsfinder.ts';
import { type Bildquelle, bildMasse } from '../../vorlagen/seite/elemente.ts';
import { beiwerk } from './beiwerk.ts';
import { leinwand } from './leinwand.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';

let hautDetektor: Promise<boolean> | undefined;

/** Loads the face detector once for the life of the page, also when that fails. */
function hautDetektorLaden(): Promise<boolean> {
  hautDetektor ??= (async () => {
    try {
      await gesichtsfinderLaden();
      return true;
    } catch (fehler) {
      console.warn('Hautglättung ohne Gesichtserkennung:', fehler);
      return false;
    }
  })();
  return hautDetektor;
}

// The first guest must not wait for it.
anStation('einstellungen', ({ beauty }) => {
  if (beauty?.enabled && beauty.nurGesichter !== false) hautDetektorLaden();
});

export async function hautGlaetten<B extends Bildquelle>(bild: B): Promise<B | HTMLCanvasElement> {
  const { beauty } = booth.SETTINGS;
  const haut = beiwerk('VelmarisHaut');
  if (!beauty?.enabled || !haut || !bild) return bild;
  try {
    const flaeche = bild instanceof HTMLCanvasElement ? bild : kopie(bild);
    if (beauty.nurGesichter !== false) await hautDetektorLaden();
    await haut.bild(flaeche, beauty.staerke ?? 0.6);
    return flaeche;
  } catch (fehler) {
    console.warn('Hautglättung übersprungen:', fehler);
    return bild;
  }
}

function kopie(bild: Bildquelle): HTMLCanvasElement {
  const { b, h } = bildMasse(bild);
  const [flaeche, stift] = leinwand(b, h);
  stift.drawImage(bild, 0, 0);
  return flaeche;
}
