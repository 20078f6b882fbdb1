import { leinwand } from '../../seite/leinwand.ts';

const KANTE = 1280;
/** 300 KB as a data address. */
const GRENZE = 408_576;

/** A picture small enough to go with a report, as a data address. Fails with words for people. */
export async function verkleinert(datei: File): Promise<string> {
  if (!datei.type.startsWith('image/')) throw new Error('Das ist kein Bild.');
  const bild = await createImageBitmap(datei).catch(() => {
    throw new Error('Das Bild lässt sich nicht lesen.');
  });
  const massstab = Math.min(1, KANTE / Math.max(bild.width, bild.height));
  const [breite, hoehe] = [bild.width, bild.height].map((n) =>
    Math.max(1, Math.round(n * massstab)),
  );
  const [flaeche, stift] = leinwand(breite!, hoehe!);
  stift.drawImage(bild, 0, 0, breite!, hoehe!);
  bild.close();
  for (const guete of [0.8, 0.7, 0.6, 0.5, 0.4, 0.3]) {
    const adresse = flaeche.toDataURL('image/jpeg', guete);
    if (adresse.length <= GRENZE) return adresse;
  }
  throw new Error('Das Bild ist zu groß.');
}
