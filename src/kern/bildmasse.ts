import { open } from 'node:fs/promises';

/** Width and height of a picture as it is seen. */
export interface Masse {
  breite: number;
  hoehe: number;
}

type Lesen = (stelle: number, laenge: number) => Promise<Buffer>;

const ORIENTIERUNG = 0x0112;

/** Whether the telephone was held so that width and height have to change places. */
function liegtQuer(exif: Buffer): boolean {
  if (exif.toString('latin1', 0, 6) !== 'Exif\0\0') return false;
  const tiff = exif.subarray(6);
  const klein = tiff.toString('latin1', 0, 2) === 'II';
  const zwei = (stelle: number) => (klein ? tiff.readUInt16LE(stelle) : tiff.readUInt16BE(stelle));
  const vier = (stelle: number) => (klein ? tiff.readUInt32LE(stelle) : tiff.readUInt32BE(stelle));
  const liste = vier(4);
  for (let i = 0; i < zwei(liste); i++) {
    const feld = liste + 2 + i * 12;
    if (zwei(feld) === ORIENTIERUNG) return zwei(feld + 8) >= 5;
  }
  return false;
}

/** Frame headers, without the tables that have numbers among theirs. */
const istRahmen = (marke: number) =>
  marke >= 0xc0 && marke <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marke);

async function ausJpeg(lesen: Lesen): Promise<Masse | null> {
  let quer = false;
  for (let stelle = 2; ; ) {
    const kopf = await lesen(stelle, 9);
    const marke = kopf.readUInt8(1);
    const laenge = kopf.readUInt16BE(2);
    if (kopf[0] !== 0xff || laenge < 2) return null;
    if (istRahmen(marke)) {
      const [hoehe, breite] = [kopf.readUInt16BE(5), kopf.readUInt16BE(7)];
      return quer ? { breite: hoehe, hoehe: breite } : { breite, hoehe };
    }
    if (marke === 0xe1) {
      try {
        quer ||= liegtQuer(await lesen(stelle + 4, Math.min(laenge - 2, 1024)));
      } catch {
        // A broken note about the picture; it is shown as it lies.
      }
    }
    stelle += 2 + laenge;
  }
}

function ausWebp(kopf: Buffer): Masse | null {
  const drei = (stelle: number) => kopf.readUIntLE(stelle, 3) + 1;
  switch (kopf.toString('latin1', 12, 16)) {
    case 'VP8X':
      return { breite: drei(24), hoehe: drei(27) };
    case 'VP8 ':
      return { breite: kopf.readUInt16LE(26) & 0x3fff, hoehe: kopf.readUInt16LE(28) & 0x3fff };
    case 'VP8L': {
      const bits = kopf.readUInt32LE(21);
      return { breite: (bits & 0x3fff) + 1, hoehe: ((bits >>> 14) & 0x3fff) + 1 };
    }
    default:
      return null;
  }
}

async function ausKopf(lesen: Lesen): Promise<Masse | null> {
  const kopf = await lesen(0, 32);
  const art = kopf.toString('latin1', 0, 12);
  if (art.startsWith('\xff\xd8')) return ausJpeg(lesen);
  if (art.startsWith('\x89PNG')) {
    return { breite: kopf.readUInt32BE(16), hoehe: kopf.readUInt32BE(20) };
  }
  if (art.startsWith('GIF8')) {
    return { breite: kopf.readUInt16LE(6), hoehe: kopf.readUInt16LE(8) };
  }
  return /^RIFF.{4}WEBP$/s.test(art) ? ausWebp(kopf) : null;
}

const KOPF = 4096;

/**
 * The size of a picture from its first bytes alone, so that a page of thousands has their places
 * before it has them; `null` for what is no picture.
 */
export async function bildmasse(datei: string): Promise<Masse | null> {
  const griff = await open(datei, 'r').catch(() => null);
  if (!griff) return null;
  try {
    const anfang = Buffer.alloc(KOPF);
    const { bytesRead } = await griff.read(anfang, 0, KOPF, 0);
    const masse = await ausKopf(async (stelle, laenge) => {
      if (stelle + laenge <= bytesRead) return anfang.subarray(stelle, stelle + laenge);
      const stueck = Buffer.alloc(laenge);
      await griff.read(stueck, 0, laenge, stelle);
      return stueck;
    });
    return masse && masse.breite > 0 && masse.hoehe > 0 ? masse : null;
  } catch {
    return null;
  } finally {
    await griff.close();
  }
}
