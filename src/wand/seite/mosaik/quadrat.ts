/** The central square of a picture as a small copy, for a field of the mosaic. */
export function quadratAus(
  quelle: ImageBitmap | HTMLVideoElement,
  breite: number,
  hoehe: number,
  kante: number,
): Promise<ImageBitmap> {
  const seite = Math.min(breite, hoehe);
  return createImageBitmap(quelle, (breite - seite) / 2, (hoehe - seite) / 2, seite, seite, {
    resizeWidth: kante,
    resizeHeight: kante,
    resizeQuality: 'medium',
  });
}
