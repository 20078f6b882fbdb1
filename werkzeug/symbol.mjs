import sharp from 'sharp';

const KANTEN = [16, 24, 32, 48, 64, 256];
const KOPF = 6;
const EINTRAG = 16;

/** A picture as a Windows icon: its sizes one after the other, each a PNG, behind a list of them. */
export async function alsSymbol(bild) {
  const bilder = await Promise.all(
    KANTEN.map((kante) => sharp(bild).resize(kante).png().toBuffer()),
  );
  const liste = Buffer.alloc(KOPF + EINTRAG * bilder.length);
  liste.writeUInt16LE(1, 2);
  liste.writeUInt16LE(bilder.length, 4);
  let stelle = liste.length;
  for (const [i, { length }] of bilder.entries()) {
    const eintrag = KOPF + EINTRAG * i;
    // 256 does not fit into a byte and is written as 0.
    liste.writeUInt8(KANTEN[i] % 256, eintrag);
    liste.writeUInt8(KANTEN[i] % 256, eintrag + 1);
    liste.writeUInt16LE(1, eintrag + 4);
    liste.writeUInt16LE(32, eintrag + 6);
    liste.writeUInt32LE(length, eintrag + 8);
    liste.writeUInt32LE(stelle, eintrag + 12);
    stelle += length;
  }
  return Buffer.concat([liste, ...bilder]);
}
