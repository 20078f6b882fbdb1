import {
  ausschnitt,
  GENUG,
  HALB,
  jemandFehlt,
  type Kopf,
  sichtbarerTeil,
} from '../../../gesicht/gemeinsam/ausschnitt.ts';

/** So few points, drawn large, are a blurred picture. */
const GRUND = 6;

/**
 * A small square copy of a picture for a field of the mosaic: cut where no face is, or whole over a blurred
 * copy where that would leave somebody out. Of a strip one picture will do, with everybody on it. Nobody
 * knows where the heads in a clip are.
 */
export async function quadratAus(
  quelle: ImageBitmap | HTMLVideoElement,
  breite: number,
  hoehe: number,
  kante: number,
  koepfe?: readonly Kopf[],
): Promise<ImageBitmap> {
  const form = breite / hoehe;
  const ganz = koepfe ? jemandFehlt(koepfe, form, 1) : sichtbarerTeil(form, 1) < GENUG;
  if (ganz && form > HALB && 'OffscreenCanvas' in self) {
    const mass = { resizeWidth: GRUND, resizeHeight: GRUND, resizeQuality: 'medium' } as const;
    const grund = await createImageBitmap(quelle, mass);
    const flaeche = new OffscreenCanvas(kante, kante);
    const stift = flaeche.getContext('2d')!;
    stift.imageSmoothingQuality = 'high';
    stift.drawImage(grund, 0, 0, kante, kante);
    const [b, h] = [Math.min(1, form) * kante, Math.min(1, 1 / form) * kante];
    stift.drawImage(quelle, (kante - b) / 2, (kante - h) / 2, b, h);
    return flaeche.transferToImageBitmap();
  }
  const mitte = ausschnitt(koepfe ?? [], form, 1);
  const seite = Math.min(breite, hoehe);
  const [x, y] = [(breite - seite) * mitte, (hoehe - seite) * mitte];
  return createImageBitmap(quelle, x, y, seite, seite, {
    resizeWidth: kante,
    resizeHeight: kante,
    resizeQuality: 'medium',
  });
}
