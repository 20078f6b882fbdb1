import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { kurzId } from '../../seite/kurzid.ts';
import { grundOder } from '../../seite/netz.ts';
import type { Bildantwort } from '../gemeinsam/dateien.ts';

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
