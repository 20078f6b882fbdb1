/** What a camera notes in its picture of how it was held; whoever shows it turns it by that. */

const EXIF = 'Exif\0\0';
const ORIENTIERUNG = 0x0112;

/** Where the note stands; nothing where there is none. */
function lagefeld(exif: Buffer): { stelle: number; klein: boolean } | null {
  if (exif.toString('latin1', 0, EXIF.length) !== EXIF) return null;
  const tiff = exif.subarray(EXIF.length);
  const klein = tiff.toString('latin1', 0, 2) === 'II';
  const zwei = (stelle: number) => (klein ? tiff.readUInt16LE(stelle) : tiff.readUInt16BE(stelle));
  const liste = klein ? tiff.readUInt32LE(4) : tiff.readUInt32BE(4);
  for (let i = 0; i < zwei(liste); i++) {
    const feld = liste + 2 + i * 12;
    if (zwei(feld) === ORIENTIERUNG) return { stelle: EXIF.length + feld + 8, klein };
  }
  return null;
}

export function lageAus(exif: Buffer): number {
  const feld = lagefeld(exif);
  if (!feld) return 0;
  return feld.klein ? exif.readUInt16LE(feld.stelle) : exif.readUInt16BE(feld.stelle);
}

const istZusatz = (marke = 0) => marke >= 0xe0 && marke <= 0xef;

/** The same JPEG with this note. Its points stay as they are, and so does what else it says of itself. */
export function mitLage(jpeg: Buffer, lage: number): Buffer {
  let stelle = 2;
  while (jpeg[stelle] === 0xff && istZusatz(jpeg[stelle + 1])) {
    const ende = stelle + 2 + jpeg.readUInt16BE(stelle + 2);
    const feld = lagefeld(jpeg.subarray(stelle + 4, ende));
    if (feld) {
      const neu = Buffer.from(jpeg);
      const hier = stelle + 4 + feld.stelle;
      if (feld.klein) neu.writeUInt16LE(lage, hier);
      else neu.writeUInt16BE(lage, hier);
      return neu;
    }
    stelle = ende;
  }
  const tiff = [0, 42, 0, 0, 0, 8, 0, 1, 1, 0x12, 0, 3, 0, 0, 0, 1, 0, lage, 0, 0, 0, 0, 0, 0];
  const exif = Buffer.concat([Buffer.from(`${EXIF}MM`, 'latin1'), Buffer.from(tiff)]);
  const kopf = Buffer.from([0xff, 0xe1, 0, exif.length + 2]);
  // Where there are notes without this one, only the first are read.
  return Buffer.concat([jpeg.subarray(0, 2), kopf, exif, jpeg.subarray(2)]);
}
