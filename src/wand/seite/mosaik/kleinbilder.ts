/** Small square copies of the photos: all that a mosaic of thousands keeps in memory. */
import { warten } from '../../../seite/bereit.ts';
import { kleinesBild } from '../../../seite/fotoadresse.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import type { Farbe } from '../../gemeinsam/luecken.ts';
import { mitGeduld } from '../bild.ts';
import type { Foto } from '../fotos.ts';
import { quadratHolen } from './hintergrund.ts';
import { quadratAus } from './quadrat.ts';

export interface Kleinbild {
  readonly bild: ImageBitmap;
  readonly istFilm: boolean;
  /** The same as a print of some style. */
  abzug?: { filter: string; bild: ImageBitmap };
  mittel?: Farbe;
}

const FILM_MS = 20_000;
const GRAU: Farbe = [128, 128, 128];

async function standbild({ url }: Foto, kante: number): Promise<ImageBitmap> {
  const film = document.createElement('video');
  film.muted = true;
  film.playsInline = true;
  film.preload = 'auto';
  const da = new Promise((fertig, scheitern) => {
    film.onloadeddata = fertig;
    film.onerror = scheitern;
    warten(FILM_MS).then(scheitern);
  });
  film.src = url;
  try {
    await da;
    return await quadratAus(film, film.videoWidth, film.videoHeight, kante);
  } finally {
    // Without this the browser keeps the whole clip.
    film.removeAttribute('src');
    film.load();
  }
}

export function kleinbilder() {
  /** By the address of the photo, which is another one when the picture was made anew. */
  const bilder = new Map<string, Promise<Kleinbild>>();
  let kante = 0;
  /** One clip after the other: each takes a decoder, of which a computer has few. */
  let filme: Promise<unknown> = Promise.resolve();

  async function laden(foto: Foto): Promise<Kleinbild> {
    if (foto.type === 'image') {
      const bild = await mitGeduld(() => quadratHolen(kleinesBild(foto), kante));
      return { bild, istFilm: false };
    }
    const film = filme.then(() => standbild(foto, kante));
    filme = film.catch(() => {});
    return { bild: await film, istFilm: true };
  }

  return {
    /** Sets the size of new copies; yes when those there are too small and have to be made again. */
    messen(neu: number): boolean {
      const zuKlein = neu > 1.3 * kante;
      if (zuKlein) bilder.clear();
      if (neu > kante) kante = neu;
      return zuKlein;
    },
    holen(foto: Foto): Promise<Kleinbild> {
      const adresse = kleinesBild(foto);
      const bekannt = bilder.get(adresse);
      if (bekannt) return bekannt;
      const neu = laden(foto);
      bilder.set(adresse, neu);
      // The box may have been away; whoever asks next gets another try.
      neu.catch(() => {
        if (bilder.get(adresse) === neu) bilder.delete(adresse);
      });
      return neu;
    },
    vergessen: (foto: Foto) => void bilder.delete(kleinesBild(foto)),
    nurNoch(fotos: readonly Foto[]) {
      const adressen = new Set(fotos.map(kleinesBild));
      for (const adresse of bilder.keys()) if (!adressen.has(adresse)) bilder.delete(adresse);
    },
  };
}

let punkt: CanvasRenderingContext2D | undefined;

/** The mean colour of a picture; grey when its pixels can't be read. */
export function mittelVon(klein: Kleinbild): Farbe {
  punkt ??= leinwand(1, 1, { willReadFrequently: true })[1];
  if (!klein.mittel) {
    try {
      punkt.drawImage(klein.bild, 0, 0, 1, 1);
      const [r = 0, g = 0, b = 0] = punkt.getImageData(0, 0, 1, 1).data;
      klein.mittel = [r, g, b];
    } catch {
      klein.mittel = GRAU;
    }
  }
  return klein.mittel;
}
