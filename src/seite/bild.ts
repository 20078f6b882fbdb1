import { leinwand } from './leinwand.ts';

/** The picture at an address, ready to be drawn. */
export function bildLaden(adresse: string): Promise<HTMLImageElement> {
  return new Promise((fertig, scheitern) => {
    const bild = new Image();
    bild.onload = () => fertig(bild);
    bild.onerror = () => scheitern(new Error('Bild konnte nicht geladen werden'));
    bild.src = adresse;
  });
}

/** A logo is decoration: one that does not load is left out. */
export const logoLaden = (adresse?: string | null): Promise<HTMLImageElement | undefined> =>
  adresse ? bildLaden(adresse).catch(() => undefined) : Promise.resolve(undefined);

export type Bild = HTMLImageElement | HTMLCanvasElement | HTMLVideoElement | ImageBitmap;

/** A picture's own width and height, whatever the page makes of it; 0 while it has none. */
export function masse(bild: Bild): [breite: number, hoehe: number] {
  if (bild instanceof HTMLImageElement) return [bild.naturalWidth, bild.naturalHeight];
  if (bild instanceof HTMLVideoElement) return [bild.videoWidth, bild.videoHeight];
  return [bild.width, bild.height];
}

/** The camera's present picture: it shows another one as soon as the page is busy for a moment. */
export function standbild(video: HTMLVideoElement): HTMLCanvasElement {
  const [bild, stift] = leinwand(...masse(video));
  stift.drawImage(video, 0, 0);
  return bild;
}
