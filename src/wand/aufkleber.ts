import type { Box } from '../box.ts';

const DRUCKBAR = /\.(jpe?g|png|webp)$/i;

/**
 * Prints each new photo as a sticker for a mosaic on a real wall, with the name of its field where it has
 * one.
 */
export function aufkleber({
  aufnahme,
  drucker,
  einstellungen,
  plaetze,
}: Pick<Box, 'aufnahme' | 'drucker' | 'einstellungen' | 'plaetze'>): void {
  aufnahme.anStation('aufkleber', ({ datei, mosaikFeld, name, source }) => {
    const { mosaicMode, mosaicSticker, mosaik, printer } = einstellungen.wirksam();
    if (mosaicMode !== 'photomosaic' || !mosaicSticker || !printer || !drucker.moeglich()) return;
    if (source === 'proof' || !DRUCKBAR.test(name)) return;
    const glueck = mosaik.gluecksfelder.includes(plaetze.wandPlaetzeLesen().get(name) ?? -1);
    const drucken = () =>
      mosaikFeld && mosaik.etiketten !== false
        ? drucker.etikettDrucken(datei, printer, glueck ? `${mosaikFeld} ★` : mosaikFeld)
        : drucker.printImageFile(datei, printer);
    // The guest waits for no sticker, and the photo counts without one, too.
    drucker.einreihen(drucken).catch(() => {});
  });
}
