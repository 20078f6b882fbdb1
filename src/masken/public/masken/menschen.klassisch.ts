/**
 * Tells people from their background beside the page. A classic worker, because the runtime loads
 * its program with `importScripts`.
 */
import {
  type Menschenmodell,
  MODELLORT,
  menschenmodell,
  type Vision,
} from '../../seite/modelle.ts';

interface Arbeiter {
  /** The runtime's classic build hangs its classes here. */
  exports?: typeof Vision;
  importScripts(adresse: string): void;
  /** The mask, or nothing if it can't be had here. */
  postMessage(maske: ImageBitmap | null, mit?: Transferable[]): void;
  onmessage: ((ereignis: MessageEvent<ImageBitmap>) => void) | null;
}
const arbeiter = self as unknown as Arbeiter;

async function laden(): Promise<Menschenmodell> {
  arbeiter.exports = {} as typeof Vision;
  arbeiter.importScripts(`${MODELLORT}vision_bundle.js`);
  return menschenmodell(arbeiter.exports, MODELLORT);
}

/** Opaque where people are, transparent elsewhere. */
function maskeVon(modell: Menschenmodell, bild: ImageBitmap): Promise<ImageBitmap> {
  const ergebnis = modell.segment(bild);
  const [menschen] = ergebnis.confidenceMasks!;
  const maske = new ImageData(menschen!.width, menschen!.height);
  for (const [i, wert] of menschen!.getAsFloat32Array().entries()) {
    maske.data[4 * i + 3] = 255 * wert;
  }
  ergebnis.close();
  return createImageBitmap(maske);
}

const bereit = laden();

arbeiter.onmessage = async ({ data: bild }) => {
  try {
    const maske = await maskeVon(await bereit, bild);
    arbeiter.postMessage(maske, [maske]);
  } catch (fehler) {
    console.warn('Hintergrund im Livebild nicht verfügbar:', (fehler as Error)?.message ?? fehler);
    arbeiter.postMessage(null);
  }
  bild.close();
};
