const zwei = (zahl: number) => [zahl >> 8, zahl & 255];
const teil = (marke: number, ...inhalt: number[]) =>
  Buffer.from([0xff, marke, ...zwei(inhalt.length + 2), ...inhalt]);
/** A table of one word, which is a single zero. */
const tafel = (nummer: number, wort: number) =>
  teil(0xc4, nummer, 1, ...Array<number>(15).fill(0), wort);

const STUFEN = 14;
const WERTE = 64;
const FARBEN = [1, 2, 3];
/** Of the empty squares that one word stands for. */
const JE_WORT = { quadrate: 16_384, bits: 15 };

/**
 * A grey picture of few bytes whose points come in up to 2,600 passes. Each is as it should be, so that
 * whoever unpacks it goes over the whole picture as often.
 */
export function langsamesJpeg(breite: number, hoehe: number, durchgaenge: number): Buffer {
  const quadrate = Math.ceil(breite / 8) * Math.ceil(hoehe / 8);
  const worte = Math.ceil(quadrate / JE_WORT.quadrate);
  const leeres = Buffer.alloc(Math.ceil((worte * JE_WORT.bits) / 8));
  const feinheiten = Array.from({ length: durchgaenge - 1 }, (_, i) => {
    const runde = Math.floor(i / FARBEN.length);
    const wert = 1 + (runde % (WERTE - 1));
    const stufe = STUFEN - 1 - Math.floor(runde / (WERTE - 1));
    const genauer = stufe === STUFEN - 1 ? stufe : ((stufe + 1) << 4) | stufe;
    return [teil(0xda, 1, 1 + (i % FARBEN.length), 0, wert, wert, genauer), leeres];
  });
  return Buffer.concat([
    Buffer.from([0xff, 0xd8]),
    teil(0xdb, 0, ...Array<number>(WERTE).fill(1)),
    teil(0xc2, 8, ...zwei(hoehe), ...zwei(breite), 3, ...FARBEN.flatMap((f) => [f, 0x11, 0])),
    tafel(0x00, 0x00),
    tafel(0x10, 0xe0),
    teil(0xda, 3, ...FARBEN.flatMap((f) => [f, 0]), 0, 0, 0),
    Buffer.alloc(Math.ceil((quadrate * FARBEN.length) / 8)),
    ...feinheiten.flat(),
    Buffer.from([0xff, 0xd9]),
  ]);
}
