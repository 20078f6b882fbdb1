import { bau } from '../../../seite/bau.ts';
import { bildZeichnen } from '../../../seite/bilddatei.ts';
import { leinwand } from '../../../seite/leinwand.ts';

/** Asks for a file of the operator's device; never answers when he takes it back. */
export const dateiWaehlen = (art: string): Promise<File> =>
  new Promise((fertig) => {
    const feld = bau('input', { type: 'file', accept: art });
    feld.addEventListener('change', () => feld.files?.[0] && fertig(feld.files[0]));
    feld.click();
  });

/** What the box keeps of a picture, in characters of its data address. */
export const PLATZ = { bild: 3_000_000, blatt: 6_000_000 };

function verkleinert(bild: HTMLCanvasElement): HTMLCanvasElement {
  const [klein, stift] = leinwand(Math.round(0.8 * bild.width), Math.round(0.8 * bild.height));
  stift.imageSmoothingQuality = 'high';
  stift.drawImage(bild, 0, 0, klein.width, klein.height);
  return klein;
}

/**
 * A chosen picture as a data address, its longer side scaled down to `kante`. One that the box would
 * drop for its size is packed tighter, and made smaller if that isn't enough.
 */
export async function fileToDataUrl(datei: Blob, kante: number, platz: number): Promise<string> {
  let bild = await bildZeichnen(datei, kante);
  const formen = /png|webp|svg|gif/.test(datei.type) ? ['image/png', 'image/webp'] : ['image/jpeg'];
  for (;;) {
    for (const form of formen) {
      const adresse = bild.toDataURL(form, 0.9);
      // A browser that can't write a form answers with another.
      if (adresse.startsWith(`data:${form}`) && adresse.length < platz) return adresse;
    }
    bild = verkleinert(bild);
  }
}
