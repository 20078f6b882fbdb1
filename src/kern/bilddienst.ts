import { createRequire } from 'node:module';
import { join } from 'node:path';
import type SharpModul from 'sharp';
import type { Sharp } from 'sharp';
import type { Box } from '../box.ts';
import { nacheinander } from '../gemeinsam/nacheinander.ts';
import { bildkopf, istSchwer, istZuGross } from './bildmasse.ts';

/** Scales pictures off the event loop. A box without it serves them as they are. */
export interface Bilddienst {
  /** Whether it takes seconds. Rejects as `verkleinern` does, but at once. */
  istSchwer(datei: string): Promise<boolean>;
  /**
   * The picture as a JPEG, upright and no wider than asked for; never enlarged. Rejects when the
   * file is no picture, and with `BildZuGross` when no camera makes such a one.
   */
  verkleinern(datei: string, breite: number): Promise<Buffer>;
  /** A logo as a WebP, transparent where it was, neither side longer than asked for. */
  logoVerkleinern(bild: Buffer, kante: number): Promise<Buffer>;
  /** A drawing as a PNG that fills its square; phones lay their own corners over it. */
  symbol(svg: string, kante: number, grund: string): Promise<Buffer>;
  /** The picture's points as red, green and blue, neither side longer than asked for. */
  punkte(
    datei: string,
    kante: number,
  ): Promise<{ data: Uint8Array; width: number; height: number }>;
}

/** Its head says so before it is unpacked. */
export class BildZuGross extends Error {}

const GUETE = 80;
/** Lettering shows every loss. */
const LOGO_GUETE = 92;

/**
 * The library is a native one, so it is no part of the server's own file: it lies beside the shipped
 * program, also when the server runs from a content package.
 */
export function bilddienst({ umgebung }: Pick<Box, 'umgebung'>): Bilddienst | null {
  let sharp: typeof SharpModul;
  try {
    const ordner = umgebung.mitgeliefert ?? umgebung.programmOrdner;
    sharp = createRequire(join(ordner, 'server.js'))('sharp');
  } catch {
    console.log(
      'Vorschaubilder: keine Bildverarbeitung vorhanden, es gehen die vollen Bilder raus.',
    );
    return null;
  }
  // Each picture is seen once; and Windows must not find files still open that are to be replaced.
  sharp.cache(false);
  // The other cores belong to the booth's camera picture.
  sharp.concurrency(1);
  const einzeln = nacheinander();

  /**
   * The library also reads drawings, which can take minutes and show other files of the box, and kinds of
   * which a few bytes need gigabytes. So it only gets what is known for a photo, whatever its name says.
   */
  async function pruefen(bild: string | Buffer): Promise<boolean> {
    const kopf = await bildkopf(bild);
    if (!kopf) throw new Error('kein Bild, das die Box kennt');
    if (istZuGross(kopf)) throw new BildZuGross(`${kopf.breite} × ${kopf.hoehe} Punkte`);
    return istSchwer(kopf);
  }
  async function auspacken<T>(
    bild: string | Buffer,
    verwenden: (bild: Sharp) => Promise<T>,
  ): Promise<T> {
    const machen = () => verwenden(sharp(bild).autoOrient());
    return (await pruefen(bild)) ? einzeln(machen) : machen();
  }

  return {
    istSchwer: pruefen,
    verkleinern: (datei, breite) =>
      auspacken(datei, (bild) =>
        bild
          .resize({ width: breite, withoutEnlargement: true })
          .flatten({ background: '#ffffff' })
          .jpeg({ quality: GUETE })
          .toBuffer(),
      ),
    logoVerkleinern: (logo, kante) =>
      auspacken(logo, (bild) =>
        bild
          .resize({ width: kante, height: kante, fit: 'inside', withoutEnlargement: true })
          .webp({ quality: LOGO_GUETE })
          .toBuffer(),
      ),
    symbol: (svg, kante, grund) =>
      sharp(Buffer.from(svg)).resize(kante, kante).flatten({ background: grund }).png().toBuffer(),
    punkte: (datei, kante) =>
      auspacken(datei, async (bild) => {
        const { data, info } = await bild
          .resize({ width: kante, height: kante, fit: 'inside' })
          .flatten({ background: '#ffffff' })
          .toColourspace('srgb')
          .raw()
          .toBuffer({ resolveWithObject: true });
        return { data, width: info.width, height: info.height };
      }),
  };
}
