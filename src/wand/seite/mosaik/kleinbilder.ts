/** Small square copies of the photos: all that a mosaic of thousands keeps in memory. */
import { warten } from '../../../seite/bereit.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import type { Farbe } from '../../gemeinsam/luecken.ts';
import { bildHolen, bildmitte, kleinesBild } from '../bild.ts';
import type { Foto } from '../fotos.ts';

export interface Kleinbild {
  readonly bild: ImageBitmap;
  readonly istFilm: boolean;
  /** The same as a print of some style. */
  abzug?: { filter: string; bild: ImageBitmap };
  mittel?: Farbe;
}

/** Leaves the browser a connection for what the wall asks besides. */
const ZUGLEICH = 5;
const FILM_MS = 20_000;
const GRAU: Farbe = [128, 128, 128];

async function quadrat(
  quelle: HTMLImageElement | HTMLVideoElement,
  breite: number,
  hoehe: number,
  kante: number,
): Promise<ImageBitmap> {
  const seite = Math.min(breite, hoehe);
  const mitte = bildmitte(quelle, breite, hoehe);
  const [x, y] = [(breite - seite) * mitte, (hoehe - seite) * mitte];
  return createImageBitmap(quelle, x, y, seite, seite, {
    resizeWidth: kante,
    resizeHeight: kante,
    resizeQuality: 'medium',
  });
}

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
    return await quadrat(film, film.videoWidth, film.videoHeight, kante);
  } finally {
    // Without this the browser keeps the whole clip.
    film.removeAttribute('src');
    film.load();
  }
}

async function laden(foto: Foto, kante: number): Promise<Kleinbild> {
  if (foto.type === 'video') return { bild: await standbild(foto, kante), istFilm: true };
  const bild = await bildHolen(kleinesBild(foto));
  const { naturalHeight, naturalWidth } = bild;
  return { bild: await quadrat(bild, naturalWidth, naturalHeight, kante), istFilm: false };
}

export function kleinbilder() {
  const bilder = new Map<string, Promise<Kleinbild>>();
  const wartend: (() => void)[] = [];
  let frei = ZUGLEICH;
  let kante = 0;

  async function anDerReihe(foto: Foto): Promise<Kleinbild> {
    if (frei > 0) frei--;
    else await new Promise<void>((dran) => wartend.push(dran));
    try {
      // Meanwhile another photo may have taken its field.
      if (!bilder.has(foto.name)) throw new Error('no longer shown');
      return await laden(foto, kante);
    } finally {
      const naechster = wartend.shift();
      if (naechster) naechster();
      else frei++;
    }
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
      const bekannt = bilder.get(foto.name);
      if (bekannt) return bekannt;
      const neu = Promise.resolve().then(() => anDerReihe(foto));
      bilder.set(foto.name, neu);
      // The box may have been away; whoever asks next gets another try.
      neu.catch(() => {
        if (bilder.get(foto.name) === neu) bilder.delete(foto.name);
      });
      return neu;
    },
    vergessen: (name: string) => void bilder.delete(name),
    nurNoch(namen: ReadonlySet<string>) {
      for (const name of bilder.keys()) if (!namen.has(name)) bilder.delete(name);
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
