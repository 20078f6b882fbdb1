import { leinwand, stiftVon } from './leinwand.ts';

/** What a field for choosing a photo or a logo accepts. */
export const BILDARTEN = 'image/png,image/jpeg,image/webp';

/** As an element, a photo stands as the phone was held; as a bitmap, not in every browser. */
export async function bildOeffnen(datei: Blob): Promise<HTMLImageElement> {
  const bild = new Image();
  bild.src = URL.createObjectURL(datei);
  try {
    await bild.decode();
    return bild;
  } catch {
    throw new Error('dieses Format kennt der Browser nicht.');
  } finally {
    URL.revokeObjectURL(bild.src);
  }
}

/** A picture that somebody chose, drawn anew; its longer side is scaled down to `kante`. */
export async function bildZeichnen(datei: Blob, kante: number): Promise<HTMLCanvasElement> {
  const bild = await bildOeffnen(datei);
  const { naturalHeight: hoehe, naturalWidth: breite } = bild;
  const massstab = Math.min(1, kante / Math.max(breite, hoehe));
  const [flaeche, stift] = leinwand(
    Math.max(1, Math.round(breite * massstab)),
    Math.max(1, Math.round(hoehe * massstab)),
  );
  stift.imageSmoothingQuality = 'high';
  stift.drawImage(bild, 0, 0, flaeche.width, flaeche.height);
  return flaeche;
}

/** Lays white under a picture that becomes a JPEG: what is transparent would be black there. */
export function aufWeiss(flaeche: HTMLCanvasElement): HTMLCanvasElement {
  const stift = stiftVon(flaeche);
  stift.save();
  stift.globalCompositeOperation = 'destination-over';
  stift.fillStyle = '#ffffff';
  stift.fillRect(0, 0, flaeche.width, flaeche.height);
  stift.restore();
  return flaeche;
}

/** The same for a photo, which has no transparent parts. */
export const fotoZeichnen = async (datei: Blob, kante: number): Promise<HTMLCanvasElement> =>
  aufWeiss(await bildZeichnen(datei, kante));

/** A data address as a file of its own media type. */
export function adresseAlsDatei(adresse: string): Blob {
  const zeichen = atob(adresse.slice(adresse.indexOf(',') + 1));
  const bytes = new Uint8Array(zeichen.length);
  for (let i = 0; i < zeichen.length; i++) bytes[i] = zeichen.charCodeAt(i);
  return new Blob([bytes], { type: adresse.slice(5, adresse.indexOf(';')) });
}

/** A photo as guests send it: a JPEG of at most this size. */
export async function fotoLesen(datei: Blob, kante: number, guete: number): Promise<string> {
  return (await fotoZeichnen(datei, kante)).toDataURL('image/jpeg', guete);
}

/** A picture that somebody chose, as a data address. */
export async function bildLesen(datei: Blob, kante = 1600): Promise<string> {
  const flaeche = await bildZeichnen(datei, kante);
  // Only these may be transparent.
  return /png|webp|svg|gif/.test(datei.type)
    ? flaeche.toDataURL('image/png')
    : aufWeiss(flaeche).toDataURL('image/jpeg', 0.9);
}

/** A file just as it is, as a data address. */
export const dateiAlsAdresse = (datei: Blob): Promise<string> =>
  new Promise((fertig, scheitern) => {
    const leser = new FileReader();
    leser.onload = () => fertig(String(leser.result));
    leser.onerror = () => scheitern(leser.error);
    leser.readAsDataURL(datei);
  });

/** The same for a picture; fails for what is none, or that no page could show. */
export async function bildAlsAdresse(datei: Blob): Promise<string> {
  await bildOeffnen(datei);
  return dateiAlsAdresse(datei);
}
