import { type FileHandle, open, rename } from 'node:fs/promises';
import { Ablehnung } from './ablehnung.ts';
import { lageAus } from './bildlage.ts';
import { dateiSchreiben } from './speicher.ts';

/** Width and height of a picture as it is seen. */
export interface Masse {
  breite: number;
  hoehe: number;
  /** How the camera was held, as its picture says; from 5 on it lay on its side. */
  lage?: number;
}

const MEGA = 1_000_000;

/**
 * How many points a picture may have. A few bytes can claim so many that no machine can unpack them:
 * whoever sends it would end the browsers of all who look at it.
 */
const PUNKTE_HOECHSTENS = {
  /** Telephones reach 200 megapixels. They store them line by line, so that they need no memory. */
  jpeg: 210 * MEGA,
  /** Lies in memory until its last pass: so many with all their colours, or more with fewer. */
  stufenweise: 30 * MEGA,
  png: 50 * MEGA,
  /** Comes in seven passes, and is held whole until the last. */
  pngStufenweise: 12 * MEGA,
  webp: 50 * MEGA,
  /** Nobody shows a smaller copy of these. */
  gif: 16 * MEGA,
  /** No camera sends such a one, but browsers or our own library unpack it. */
  fremd: 0,
};

export interface Bildkopf extends Masse {
  art: keyof typeof PUNKTE_HOECHSTENS;
  /** Where a JPEG tells them; the picture itself follows. */
  rahmen?: number;
  /** How much of all colours at every point it holds; most cameras leave out half. */
  farbanteil?: number;
}

const FREMD: Bildkopf = { art: 'fremd', breite: 1, hoehe: 1 };

/** Asks for pieces of a picture, by place and length, until it knows enough. Behind its end is nothing. */
type Leser<T> = Generator<readonly [stelle: number, laenge: number], T, Buffer>;
type Kopfleser = Leser<Bildkopf | null>;

export const istZuGross = (kopf: Bildkopf | null): boolean =>
  kopf !== null && kopf.breite * kopf.hoehe * (kopf.farbanteil ?? 1) > PUNKTE_HOECHSTENS[kopf.art];

/**
 * More than most telephones take, or in passes, which lie in memory until the last. Such a one can hold up
 * the disk's threads for a second, and fill some hundred MB: only one at a time is unpacked.
 */
export const istSchwer = (kopf: Bildkopf | null): boolean =>
  kopf !== null && kopf.breite * kopf.hoehe > (/stufenweise/i.test(kopf.art) ? 4 : 13) * MEGA;

function pruefen(kopf: Bildkopf | null): void {
  if (!istZuGross(kopf)) return;
  throw new Ablehnung(400, 'Dieses Bild hat mehr Punkte, als sich anzeigen lassen.');
}

/** The frames that cameras write. A few bytes of the rare ones can take a gigabyte. */
const RAHMEN = new Map<number, Bildkopf['art']>([
  [0xc0, 'jpeg'],
  [0xc1, 'jpeg'],
  [0xc2, 'stufenweise'],
]);
/** All frame headers, without the tables that have numbers among theirs. */
const istRahmen = (marke: number) =>
  marke >= 0xc0 && marke <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marke);
const DURCHGANG = 0xda;
const BILDENDE = 0xd9;

const TEILKOPF = 10;
const SUCHBLOCK = 64 * 1024;
/** What looks like a mark within the points of a picture, or says nothing. */
const istKeineMarke = (zeichen: number) =>
  zeichen <= 0x01 || zeichen === 0xff || (zeichen >= 0xd0 && zeichen <= 0xd7);

/** Byte by byte: a picture may hold sixty million such signs, and a search for each would take seconds. */
function markeIn(block: Buffer): number {
  for (let i = 0; i < block.length - 1; i++) {
    if (block[i] === 0xff && !istKeineMarke(block[i + 1] ?? 0)) return i;
  }
  return -1;
}

interface Teil {
  stelle: number;
  kopf: Buffer;
}

/** The next part of a picture, with its first bytes; a decoder, too, passes over what lies before it. */
function* naechsterTeil(ab: number): Leser<Teil> {
  const hier = yield [ab, TEILKOPF];
  if (hier[0] === 0xff && !istKeineMarke(hier[1] ?? 0)) return { stelle: ab, kopf: hier };
  for (let stelle = ab; ; stelle += SUCHBLOCK - 1) {
    const block = yield [stelle, SUCHBLOCK];
    const i = markeIn(block);
    if (i >= 0) return { stelle: stelle + i, kopf: yield [stelle + i, TEILKOPF] };
    if (block.length < SUCHBLOCK) return { stelle, kopf: Buffer.alloc(0) };
  }
}

/** Of notes and tables, each up to 64 KB long: more have no room in what we take in. */
const TEILE_HOECHSTENS = 1000;

/** Cameras need ten. Each goes over the whole picture, however few bytes it has. */
const DURCHGAENGE_HOECHSTENS = 40;

/**
 * How a JPEG has to be unpacked: one whose colours come one after the other is held whole, too. Phones hang
 * a short film behind the picture, which is none of its passes.
 */
function* bauweise({ art, rahmen = 0 }: Bildkopf): Leser<Bildkopf['art']> {
  const farben = (yield [rahmen, TEILKOPF])[9];
  let stelle = rahmen;
  let zahl = 0;
  for (let n = 0; n < TEILE_HOECHSTENS && zahl <= DURCHGAENGE_HOECHSTENS; n++) {
    const teil = yield* naechsterTeil(stelle);
    const [, marke, , , hierin] = teil.kopf;
    if (teil.kopf.length < 4 || marke === BILDENDE) return 'stufenweise';
    if (marke === DURCHGANG) {
      // Most cameras write all colours at once, and then nothing can follow.
      if (zahl === 0 && art === 'jpeg' && hierin === farben) return art;
      zahl++;
    }
    stelle = teil.stelle + 2 + teil.kopf.readUInt16BE(2);
  }
  return 'fremd';
}

/** A decoder takes no more. */
const FARBEN_HOECHSTENS = 10;

/** Each colour says how many values it has, across and down, where the finest has the most. */
function* farbanteil(rahmen: number): Leser<number> {
  const kopf = yield [rahmen, TEILKOPF + 3 * FARBEN_HOECHSTENS];
  let [werte, feinsteQuer, feinsteHoch] = [0, 0, 0];
  for (let farbe = 0; farbe < (kopf[9] ?? 0); farbe++) {
    const raster = kopf[TEILKOPF + 3 * farbe + 1] ?? 0;
    const [quer, hoch] = [raster >> 4, raster & 15];
    werte += quer * hoch;
    [feinsteQuer, feinsteHoch] = [Math.max(feinsteQuer, quer), Math.max(feinsteHoch, hoch)];
  }
  return werte / (3 * feinsteQuer * feinsteHoch) || 1;
}

function* ausJpeg(): Kopfleser {
  let lage = 0;
  let ab = 2;
  for (let n = 0; n < TEILE_HOECHSTENS; n++) {
    const { kopf, stelle } = yield* naechsterTeil(ab);
    const marke = kopf.readUInt8(1);
    const laenge = Math.max(2, kopf.readUInt16BE(2));
    if (istRahmen(marke)) {
      const art = RAHMEN.get(marke);
      if (!art) return FREMD;
      const [hoehe, breite] = [kopf.readUInt16BE(5), kopf.readUInt16BE(7)];
      const masse = lage >= 5 ? { breite: hoehe, hoehe: breite } : { breite, hoehe };
      return { art, ...masse, lage, rahmen: stelle };
    }
    if (marke === 0xe1) {
      try {
        lage ||= lageAus(yield [stelle + 4, Math.min(laenge - 2, 1024)]);
      } catch {
        // A broken note about the picture; it is shown as it lies.
      }
    }
    ab = stelle + 2 + laenge;
  }
  return FREMD;
}

const GIF_KOPF = 13;
const GIF_ZUSATZ = 0x21;
const GIF_BILD = 0x2c;

/** Its first frame may be larger than the picture says, which then grows with it. */
function* ausGif(): Kopfleser {
  const kopf = yield [0, GIF_KOPF];
  const merkmale = kopf.readUInt8(10);
  let stelle = GIF_KOPF + (merkmale & 0x80 ? 3 * 2 ** ((merkmale & 7) + 1) : 0);
  let imZusatz = false;
  for (let n = 0; n < TEILE_HOECHSTENS; n++) {
    const teil = yield [stelle, 9];
    const [zeichen = 0] = teil;
    if (imZusatz) {
      // It comes in pieces, each with its length, and ends with an empty one.
      stelle += 1 + zeichen;
      imZusatz = zeichen > 0;
    } else if (zeichen === GIF_ZUSATZ) {
      stelle += 2;
      imZusatz = true;
    } else if (zeichen === GIF_BILD) {
      const breite = Math.max(kopf.readUInt16LE(6), teil.readUInt16LE(1) + teil.readUInt16LE(5));
      const hoehe = Math.max(kopf.readUInt16LE(8), teil.readUInt16LE(3) + teil.readUInt16LE(7));
      return { art: 'gif', breite, hoehe };
    } else return FREMD;
  }
  return FREMD;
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

/** BMP, ICO and AVIF, whatever name they came under. */
const istFremd = (anfang: string) =>
  anfang.startsWith('BM') || anfang.startsWith('\0\0\x01\0') || anfang.startsWith('ftypavi', 4);

function* ausKopf(): Kopfleser {
  const kopf = yield [0, 32];
  const anfang = kopf.toString('latin1', 0, 12);
  if (anfang.startsWith('\xff\xd8')) return yield* ausJpeg();
  if (anfang.startsWith('\x89PNG')) {
    const art = kopf[28] ? 'pngStufenweise' : 'png';
    return { art, breite: kopf.readUInt32BE(16), hoehe: kopf.readUInt32BE(20) };
  }
  if (anfang.startsWith('GIF8')) return yield* ausGif();
  if (istFremd(anfang)) return FREMD;
  const masse = /^RIFF.{4}WEBP$/s.test(anfang) ? ausWebp(kopf) : null;
  return masse && { art: 'webp', ...masse };
}

/** The same, of a picture that somebody is to unpack. */
function* gruendlich(): Kopfleser {
  const kopf = yield* ausKopf();
  if (kopf?.rahmen === undefined) return kopf;
  const art = yield* bauweise(kopf);
  if (art !== 'stufenweise') return { ...kopf, art };
  return { ...kopf, art, farbanteil: yield* farbanteil(kopf.rahmen) };
}

const echt = (kopf: Bildkopf | null) => (kopf && kopf.breite > 0 && kopf.hoehe > 0 ? kopf : null);

/** Gives the reader the piece that it asked for. */
function weiter(leser: Kopfleser, ...stueck: [] | [Buffer]): ReturnType<Kopfleser['next']> {
  try {
    return leser.next(...stueck);
  } catch {
    // No picture, or half of one.
    return { done: true, value: null };
  }
}

/** Of a picture in memory, whose pieces come by place and length. */
function kopfAus(stueck: (stelle: number, laenge: number) => Buffer): Bildkopf | null {
  const leser = gruendlich();
  let schritt = weiter(leser);
  while (!schritt.done) schritt = weiter(leser, stueck(...schritt.value));
  return echt(schritt.value);
}

/** Refuses a picture within a text that no browser can unpack. */
export function bildPruefen(stueck: (stelle: number, laenge: number) => Buffer): void {
  pruefen(kopfAus(stueck));
}

const KOPF = 4096;

/** Fails when the file cannot be read now, which says nothing of the picture. */
async function lesen(griff: FileHandle, leser: Kopfleser): Promise<Bildkopf | null> {
  const anfang = Buffer.alloc(KOPF);
  const { bytesRead } = await griff.read(anfang, 0, KOPF, 0);
  let schritt = weiter(leser);
  while (!schritt.done) {
    const [stelle, laenge] = schritt.value;
    let stueck = anfang.subarray(stelle, stelle + laenge);
    if (stelle + laenge > bytesRead) {
      const { buffer, bytesRead } = await griff.read(Buffer.alloc(laenge), 0, laenge, stelle);
      stueck = buffer.subarray(0, bytesRead);
    }
    schritt = weiter(leser, stueck);
  }
  return echt(schritt.value);
}

async function ausDatei(datei: string, leser: Kopfleser): Promise<Bildkopf | null> {
  const griff = await open(datei, 'r');
  try {
    return await lesen(griff, leser);
  } finally {
    await griff.close();
  }
}

/**
 * The size of a picture from its first bytes alone, so that a page of thousands has their places
 * before it has them; `null` for what is no picture.
 */
export const bildmasse = (datei: string): Promise<Masse | null> => ausDatei(datei, ausKopf());

/** What `istZuGross` judges, before the picture is unpacked; `null` for what is none. */
export const bildkopf = async (bild: string | Buffer): Promise<Bildkopf | null> =>
  typeof bild === 'string'
    ? ausDatei(bild, gruendlich())
    : kopfAus((stelle, laenge) => bild.subarray(stelle, stelle + laenge));

const HEISST_BILD = /\.(jpe?g|png|gif|webp)$/i;

/**
 * Refuses what calls itself a picture and is none that can be unpacked. It is read by the handle that wrote
 * it: a virus scanner may keep everybody else from a new file.
 */
export async function bilddateiPruefen(datei: string, griff: FileHandle): Promise<void> {
  if (!HEISST_BILD.test(datei)) return;
  const kopf = await lesen(griff, gruendlich());
  if (!kopf) throw new Ablehnung(400, 'Ungültige Bilddaten');
  pruefen(kopf);
}

/** Writes what a guest brings; what is refused never has its name. */
export const aufnahmeSchreiben = (
  datei: string,
  inhalt: Parameters<typeof dateiSchreiben>[1],
): Promise<void> =>
  dateiSchreiben(datei, inhalt, rename, (griff) => bilddateiPruefen(datei, griff));
