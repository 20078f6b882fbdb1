/** The pictures of packages and choices: made small in the browser, kept among the box's own. */
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { bildZeichnen } from '../../../seite/bilddatei.ts';
import { grundOder, kurzId } from './worte.ts';

export const BILDARTEN = 'image/png,image/jpeg,image/webp';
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

/** Answers the name under which the box keeps the picture. */
export async function bildHochladen(bild: File, art: 'paket' | 'option'): Promise<string> {
  const datei = await verkleinert(bild);
  const name = `${art} ${Date.now().toString(36)}${kurzId()}`;
  try {
    const antwort = await alsBetreiber<{ bild: { datei: string } }>('/api/bilder', 'POST', {
      name,
      zweck: 'paket',
      datei,
    });
    return antwort.bild.datei;
  } catch (fehler) {
    throw new Error(grundOder(fehler, 'Hochladen fehlgeschlagen'));
  }
}
