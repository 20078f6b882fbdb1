import { leinwand } from './leinwand.ts';

/** A picture that somebody chose, drawn anew; its longer side is scaled down to `kante`. */
export async function bildZeichnen(datei: Blob, kante: number): Promise<HTMLCanvasElement> {
  const bild = await createImageBitmap(datei).catch(() => {
    throw new Error('dieses Format kennt der Browser nicht.');
  });
  const massstab = Math.min(1, kante / Math.max(bild.width, bild.height));
  const [flaeche, stift] = leinwand(
    Math.max(1, Math.round(bild.width * massstab)),
    Math.max(1, Math.round(bild.height * massstab)),
  );
  stift.imageSmoothingQuality = 'high';
  stift.drawImage(bild, 0, 0, flaeche.width, flaeche.height);
  bild.close();
  return flaeche;
}

/** The same as a data address. */
export async function bildLesen(datei: Blob, kante = 1600): Promise<string> {
  const flaeche = await bildZeichnen(datei, kante);
  // Only these may be transparent.
  return /png|webp|svg|gif/.test(datei.type)
    ? flaeche.toDataURL('image/png')
    : flaeche.toDataURL('image/jpeg', 0.9);
}

/** A file just as it is, as a data address. */
export const dateiAlsAdresse = (datei: Blob): Promise<string> =>
  new Promise((fertig, scheitern) => {
    const leser = new FileReader();
    leser.onload = () => fertig(String(leser.result));
    leser.onerror = () => scheitern(leser.error);
    leser.readAsDataURL(datei);
  });
