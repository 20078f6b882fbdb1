import { createRequire } from 'node:module';
import { join } from 'node:path';
import type SharpModul from 'sharp';
import type { Box } from '../box.ts';

/** Scales pictures off the event loop. A box without it serves them as they are. */
export interface Bilddienst {
  /**
   * The picture as a JPEG, upright and no wider than asked for; never enlarged. Rejects when the
   * file is no picture.
   */
  verkleinern(datei: string, breite: number): Promise<Buffer>;
}

const GUETE = 80;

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
  return {
    verkleinern: (datei, breite) =>
      sharp(datei)
        .autoOrient()
        .resize({ width: breite, withoutEnlargement: true })
        .flatten({ background: '#ffffff' })
        .jpeg({ quality: GUETE })
        .toBuffer(),
  };
}
