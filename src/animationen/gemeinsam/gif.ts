/** Writes animated GIFs: one colour table for all frames, endless. */

/** Red, green and blue of the colours, one after another. */
export type Farbtafel = Uint8Array;

/** The pixels of a frame, as a canvas hands them over. */
type Pixel = Uint8ClampedArray;

const FARBEN = 256;
/** The colour table looks at every eighth pixel: enough to know how colours are spread. */
const JEDER = 8;

/** Neighbouring samples that may still be split, and the channel in which they differ most. */
interface Eimer {
  von: number;
  bis: number;
  /** 0, 8 or 16: where the channel stands in a sample. */
  kanal: number;
  spanne: number;
}

/** Four bytes of a pixel at once; red lies in the lowest one on every machine that runs browsers. */
const ganze = (pixel: Pixel) => new Uint32Array(pixel.buffer, pixel.byteOffset, pixel.length / 4);

function proben(frames: readonly Pixel[]): Uint32Array {
  const zahl = (pixel: Pixel) => Math.ceil(pixel.length / 4 / JEDER);
  const samples = new Uint32Array(frames.reduce((summe, pixel) => summe + zahl(pixel), 0));
  let n = 0;
  for (const pixel of frames) {
    const farben = ganze(pixel);
    for (let i = 0; i < farben.length; i += JEDER) samples[n++] = farben[i]! & 0xffffff;
  }
  return samples;
}

function eimer(samples: Uint32Array, von: number, bis: number): Eimer {
  let [r0, g0, b0, r1, g1, b1] = [255, 255, 255, 0, 0, 0];
  for (let i = von; i < bis; i++) {
    const s = samples[i]!;
    const r = s & 255;
    const g = (s >> 8) & 255;
    const b = s >> 16;
    if (r < r0) r0 = r;
    if (r > r1) r1 = r;
    if (g < g0) g0 = g;
    if (g > g1) g1 = g;
    if (b < b0) b0 = b;
    if (b > b1) b1 = b;
  }
  const spannen = [r1 - r0, g1 - g0, b1 - b0];
  const spanne = Math.max(...spannen);
  return { von, bis, spanne, kanal: 8 * spannen.indexOf(spanne) };
}

/** Sorts the samples of a bucket by its channel; equal ones keep their order. */
function sortieren(samples: Uint32Array, ablage: Uint32Array, { von, bis, kanal }: Eimer): void {
  const stellen = new Uint32Array(257);
  for (let i = von; i < bis; i++) stellen[((samples[i]! >> kanal) & 255) + 1]!++;
  for (let wert = 0; wert < 256; wert++) stellen[wert + 1]! += stellen[wert]!;
  for (let i = von; i < bis; i++) {
    const s = samples[i]!;
    ablage[stellen[(s >> kanal) & 255]!++] = s;
  }
  samples.set(ablage.subarray(0, bis - von), von);
}

/** Median cut: halves the bucket with the widest range of colours until there are enough. */
export function farbtafel(frames: readonly Pixel[]): Farbtafel {
  const samples = proben(frames);
  const ablage = new Uint32Array(samples.length);
  const liste = [eimer(samples, 0, samples.length)];
  while (liste.length < FARBEN) {
    let breitester = 0;
    for (let i = 1; i < liste.length; i++) {
      if (liste[i]!.spanne > liste[breitester]!.spanne) breitester = i;
    }
    const voll = liste[breitester]!;
    if (voll.spanne <= 0) break;
    sortieren(samples, ablage, voll);
    const mitte = voll.von + ((voll.bis - voll.von) >> 1);
    liste.splice(breitester, 1, eimer(samples, voll.von, mitte), eimer(samples, mitte, voll.bis));
  }
  // A table has two colours at least; the second one is black then.
  const tafel = new Uint8Array(3 * Math.max(2, liste.length));
  for (const [i, { von, bis }] of liste.entries()) {
    let [r, g, b] = [0, 0, 0];
    for (let k = von; k < bis; k++) {
      const s = samples[k]!;
      r += s & 255;
      g += (s >> 8) & 255;
      b += s >> 16;
    }
    const zahl = bis - von;
    tafel.set([Math.round(r / zahl), Math.round(g / zahl), Math.round(b / zahl)], 3 * i);
  }
  return tafel;
}

function naechste(tafel: Farbtafel, r: number, g: number, b: number): number {
  let gefunden = 0;
  let kleinste = Number.MAX_SAFE_INTEGER;
  for (let i = 0; i < tafel.length; i += 3) {
    const dr = r - tafel[i]!;
    const dg = g - tafel[i + 1]!;
    const db = b - tafel[i + 2]!;
    const abstand = 3 * dr * dr + 6 * dg * dg + db * db;
    if (abstand < kleinste) {
      gefunden = i;
      kleinste = abstand;
    }
  }
  return gefunden / 3;
}

/**
 * Finds the place in the table for every pixel. Colours that agree in their upper five bits share
 * one answer, so that almost every pixel is a single look-up; the memory holds over all frames.
 */
export function zuordnung(tafel: Farbtafel): (pixel: Pixel) => Uint8Array {
  const bekannt = new Int16Array(32_768).fill(-1);
  return (pixel) => {
    const quelle = ganze(pixel);
    const farben = new Uint8Array(quelle.length);
    for (let i = 0; i < quelle.length; i++) {
      const p = quelle[i]!;
      const fach = ((p & 0xf8) << 7) | ((p >> 6) & 0x3e0) | ((p >> 19) & 0x1f);
      let farbe = bekannt[fach]!;
      if (farbe < 0) {
        farbe = naechste(tafel, p & 255, (p >> 8) & 255, (p >> 16) & 255);
        bekannt[fach] = farbe;
      }
      farben[i] = farbe;
    }
    return farben;
  };
}

/** Codes of one compressed stream, 4096 at most. */
const CODES = 4096;
const FAECHER = 8192;

/** Compresses the colours of a frame; `tiefe` is the number of bits of a colour. */
function lzw(farben: Uint8Array, tiefe: number): Uint8Array {
  const leeren = 1 << tiefe;
  const ende = leeren + 1;
  // Each pixel costs one code of 12 bits at the most.
  const bytes = new Uint8Array(Math.ceil(farben.length * 1.5) + 16);
  /**
   * The strings met so far, by hash: the code of the string without its last colour, that colour,
   * and the string's own code, in 12 + 8 + 12 bits. No entry is 0.
   */
  const woerter = new Int32Array(FAECHER);
  let [laenge, vorrat, bits] = [0, 0, 0];
  let [breite, frei] = [tiefe + 1, leeren + 2];

  const schreiben = (code: number) => {
    vorrat |= code << bits;
    bits += breite;
    while (bits >= 8) {
      bytes[laenge++] = vorrat;
      vorrat >>>= 8;
      bits -= 8;
    }
    if (frei > (1 << breite) - 1 && breite < 12) breite++;
  };

  schreiben(leeren);
  let wort = farben[0]!;
  for (let i = 1; i < farben.length; i++) {
    const farbe = farben[i]!;
    const schluessel = (wort << 8) | farbe;
    let fach = Math.imul(schluessel, 0x9e3779b1) >>> 19;
    let eintrag = woerter[fach]!;
    while (eintrag !== 0 && eintrag >>> 12 !== schluessel) {
      fach = (fach + 1) & (FAECHER - 1);
      eintrag = woerter[fach]!;
    }
    if (eintrag !== 0) {
      wort = eintrag & 4095;
      continue;
    }
    schreiben(wort);
    wort = farbe;
    if (frei < CODES) {
      woerter[fach] = (schluessel << 12) | frei++;
    } else {
      schreiben(leeren);
      woerter.fill(0);
      [breite, frei] = [tiefe + 1, leeren + 2];
    }
  }
  schreiben(wort);
  schreiben(ende);
  if (bits > 0) bytes[laenge++] = vorrat;
  return bytes.subarray(0, laenge);
}

/** Cuts data into blocks of at most 255 bytes, each after its length; an empty one ends them. */
function bloecke(daten: Uint8Array): Uint8Array {
  const ergebnis = new Uint8Array(daten.length + Math.ceil(daten.length / 255) + 1);
  let ziel = 0;
  for (let i = 0; i < daten.length; i += 255) {
    const block = daten.subarray(i, i + 255);
    ergebnis[ziel] = block.length;
    ergebnis.set(block, ziel + 1);
    ziel += block.length + 1;
  }
  return ergebnis;
}

const zwei = (wert: number) => [wert & 255, wert >> 8];
const text = (zeichen: string) => [...zeichen].map((z) => z.charCodeAt(0));

export interface GifMasse {
  breite: number;
  hoehe: number;
  msProBild: number;
}

/**
 * The parts of a GIF file, in order. `reihenfolge` names the frames as they are shown; one that
 * returns is compressed once.
 */
export function gif(
  frames: readonly Pixel[],
  reihenfolge: readonly number[],
  { breite, hoehe, msProBild }: GifMasse,
): Uint8Array[] {
  const tafel = farbtafel(frames);
  const tiefe = Math.max(2, Math.ceil(Math.log2(tafel.length / 3)));
  const farbtabelle = new Uint8Array(3 << tiefe);
  farbtabelle.set(tafel);

  const finden = zuordnung(tafel);
  const bilder = frames.map((pixel) => bloecke(lzw(finden(pixel), tiefe)));
  const kopf = [
    ...text('GIF89a'),
    ...[...zwei(breite), ...zwei(hoehe)],
    // A table for all frames; its size, and the bits of a colour, less one
    ...[0x80 | ((tiefe - 1) << 4) | (tiefe - 1), 0, 0],
  ];
  const endlos = [0x21, 0xff, 11, ...text('NETSCAPE2.0'), 3, 1, 0, 0, 0];
  const vorBild = [
    // Stays in place, for this many hundredths of a second
    ...[0x21, 0xf9, 4, 1 << 2, ...zwei(Math.round(msProBild / 10)), 0, 0],
    ...[0x2c, 0, 0, 0, 0, ...zwei(breite), ...zwei(hoehe), 0],
    tiefe,
  ];
  return [
    Uint8Array.from(kopf),
    farbtabelle,
    Uint8Array.from(endlos),
    ...reihenfolge.flatMap((nr) => [Uint8Array.from(vorBild), bilder[nr]!]),
    Uint8Array.of(0x3b),
  ];
}
