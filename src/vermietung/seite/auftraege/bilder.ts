/** The pictures of packages and choices: made small in the browser, kept among the box's own. */
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import type { Bildantwort } from '../../../medien/gemeinsam/dateien.ts';
import { bildZeichnen } from '../../../seite/bilddatei.ts';
import { grundOder } from '../../../seite/netz.ts';
import { kurzId } from './worte.ts';

const KANTE = 1600;

export const bildadresse = (datei: string): string => `/eigene-bilder/${encodeURIComponent(datei)}`;

async function verkleinert(datei: File): Promise<string> {
  const flaeche = await bildZeichnen(datei, KANTE).catch(() => {
    throw new Error('Das ist kein Bild, das der Browser lesen kann.');
  });
  const webp = flaeche.toDataURL('image/webp', 0.8);
  // Some browsers write no WebP and answer a PNG instead.
  return webp.startsWith('data:image/webp') ? webp : flaeche.toDataURL('image/jpeg', 0.82);
}

/** Keeps a picture among the box's own; answers the name under which it does. */
export async function bildAblegen(
  datei: string,
  zweck: 'paket' | 'webseite',
  art: string,
): Promise<string> {
  const name = `${art} ${Date.now().toString(36)}${kurzId()}`;
  try {
    const antwort = await alsBetreiber<Bildantwort>('/api/bilder', 'POST', {
      name,
      zweck,
      datei,
    });
    return antwort.bild.datei;
  } catch (fehler) {
    throw new Error(grundOder(fehler, 'Hochladen fehlgeschlagen'));
  }
}

export const bildHochladen = async (bild: File, art: 'paket' | 'option'): Promise<string> =>
  bildAblegen(await verkleinert(bild), 'paket', art);
