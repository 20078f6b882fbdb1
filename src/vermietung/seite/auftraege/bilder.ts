/** The pictures of packages and choices: made small in the browser, kept among the box's own. */
import { bildAblegen } from '../../../medien/seite/bildablage.ts';
import { aufWeiss, bildZeichnen } from '../../../seite/bilddatei.ts';

const KANTE = 1600;

export const bildadresse = (datei: string): string => `/eigene-bilder/${encodeURIComponent(datei)}`;

async function verkleinert(datei: File): Promise<string> {
  const flaeche = await bildZeichnen(datei, KANTE).catch(() => {
    throw new Error('Das ist kein Bild, das der Browser lesen kann.');
  });
  const webp = flaeche.toDataURL('image/webp', 0.8);
  // Some browsers write no WebP and answer a PNG instead.
  return webp.startsWith('data:image/webp')
    ? webp
    : aufWeiss(flaeche).toDataURL('image/jpeg', 0.82);
}

export const bildHochladen = async (bild: File, art: 'paket' | 'option'): Promise<string> =>
  bildAblegen(await verkleinert(bild), 'paket', art);
