import { fotoZeichnen } from '../../seite/bilddatei.ts';

const KANTE = 1280;
/** 300 KB as a data address. */
const GRENZE = 408_576;

/** A picture small enough to go with a report, as a data address. Fails with words for people. */
export async function bildschirmfoto(datei: File): Promise<string> {
  if (!datei.type.startsWith('image/')) throw new Error('Das ist kein Bild.');
  const flaeche = await fotoZeichnen(datei, KANTE).catch(() => {
    throw new Error('Das Bild lässt sich nicht lesen.');
  });
  for (const guete of [0.8, 0.7, 0.6, 0.5, 0.4, 0.3]) {
    const adresse = flaeche.toDataURL('image/jpeg', guete);
    if (adresse.length <= GRENZE) return adresse;
  }
  throw new Error('Das Bild ist zu groß.');
}
