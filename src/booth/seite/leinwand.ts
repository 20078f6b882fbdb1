/** Pictures and canvases. */
import { warten } from '../../seite/bereit.ts';
import { adresseAlsDatei } from '../../seite/bilddatei.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';

export { dateiAlsAdresse } from '../../seite/bilddatei.ts';
export { leinwand } from '../../seite/leinwand.ts';

const GEDULD_MS = 15_000;

/** Whether a picture can be drawn; one that a silent box never delivers holds up nobody. */
export const gelesen = (bild: HTMLImageElement): Promise<boolean> =>
  Promise.race([
    bild.decode().then(
      () => true,
      () => false,
    ),
    warten(GEDULD_MS).then(() => false),
  ]);

/** A loaded and decoded picture, or nothing when it cannot be loaded. */
export const loadImageAsync = ersetzbar(
  'loadImageAsync',
  async (adresse: string): Promise<HTMLImageElement | null> => {
    const bild = new Image();
    bild.src = adresse;
    return (await gelesen(bild)) ? bild : null;
  },
);

/**
 * A canvas as the data address of a JPEG. It is encoded at once: the browser's other way waits for
 * a pause of the page, which a busy booth may not have for seconds.
 */
export function alsAdresse(flaeche: HTMLCanvasElement, guete: number): string {
  const adresse = flaeche.toDataURL('image/jpeg', guete);
  if (adresse.length < 10) throw new Error('Das Bild ließ sich nicht speichern.');
  return adresse;
}

/** A data address as a file of its own media type. */
export const vlAlsDatei = ersetzbar('vlAlsDatei', adresseAlsDatei);
