import { bildZeichnen, dateiAlsAdresse } from '../../seite/bilddatei.ts';

const KANTE = 800;
/** Characters of a data address that the central service still takes along with a job. */
const HOECHSTENS = 440_000;

const passt = (adresse: string) => adresse.length < HOECHSTENS;

async function svgLesen(datei: Blob): Promise<string> {
  const adresse = await dateiAlsAdresse(datei).catch(() => {
    throw new Error('Die Datei ließ sich nicht lesen.');
  });
  if (!passt(adresse)) throw new Error('Das SVG ist zu groß (höchstens 430 KB).');
  return adresse;
}

/** A logo as a data address, small enough to travel to another box; fails with the reason. */
export async function logoLesen(datei: Blob): Promise<string> {
  if (datei.type === 'image/svg+xml') return svgLesen(datei);
  const bild = await bildZeichnen(datei, KANTE).catch(() => {
    throw new Error('Das ist kein lesbares Bild.');
  });
  const png = bild.toDataURL('image/png');
  if (passt(png)) return png;
  const webp = bild.toDataURL('image/webp', 0.9);
  // A browser that can't make one answers a PNG again.
  if (webp.startsWith('data:image/webp') && passt(webp)) return webp;
  throw new Error('Das Logo ist auch verkleinert noch zu groß.');
}

export const kilobyte = (adresse: string): number => Math.round((adresse.length * 0.75) / 1024);
