/** Opens and cuts out logos in the background, so that the editor's sliders stay under the finger. */
import type { Antwort } from '../../../seite/hintergrund.ts';
import { schneiden } from '../../logo/gemeinsam/auftraege.ts';
import type { Auftrag, Ergebnis } from '../../logo/seite/rechner.ts';

interface Arbeiter {
  onmessage: ((frage: MessageEvent<Auftrag & { id: number }>) => void) | null;
  postMessage(antwort: Antwort<Ergebnis>, mit?: Transferable[]): void;
}
/**
 * The cast narrows `self` to the two members used here, typed for this exchange.
 */
const arbeiter = self as unknown as Arbeiter;

/** The picture as the phone was held, its longer side no longer than `kante`. */
async function oeffnen(datei: Blob, kante: number) {
  const bild = await createImageBitmap(datei, { imageOrientation: 'from-image' });
  const { height: hoehe, width: breite } = bild;
  // Capped at 1, so small pictures are never enlarged: 4000 × 3000 with a `kante` of 1000 gives
  // 0.25 and 1000 × 750.
  const massstab = Math.min(1, kante / Math.max(breite, hoehe));
  // At least one pixel each way: 5000 × 2 at 0.2 would round to a height of 0, which cannot be
  // read back.
  const flaeche = new OffscreenCanvas(
    Math.max(1, Math.round(breite * massstab)),
    Math.max(1, Math.round(hoehe * massstab)),
  );
  const stift = flaeche.getContext('2d', { willReadFrequently: true })!;
  stift.imageSmoothingQuality = 'high';
  stift.drawImage(bild, 0, 0, flaeche.width, flaeche.height);
  // Frees the bitmap; its size was read before, as a closed one reports 0.
  bild.close();
  return { pixel: stift.getImageData(0, 0, flaeche.width, flaeche.height), breite, hoehe };
}

// Each answer carries the id of its question, errors included, so the asker can match them.
arbeiter.onmessage = async ({ data }) => {
  const { id } = data;
  try {
    if ('datei' in data) {
      const antwort = await oeffnen(data.datei, data.kante);
      // The buffer is handed over, not copied, and is unusable here afterwards.
      arbeiter.postMessage({ id, antwort }, [antwort.pixel.data.buffer]);
    } else {
      const antwort = schneiden(data);
      arbeiter.postMessage({ id, antwort }, antwort.frei ? [antwort.frei.data.buffer] : []);
    }
  } catch (fehler) {
    arbeiter.postMessage({ id, fehler: String(fehler) });
  }
};
