const zwei = (zahl) => [zahl >> 8, zahl & 255];
const teil = (marke, ...inhalt) =>
  Buffer.from([0xff, marke, ...zwei(inhalt.length + 2), ...inhalt]);
/** A table of one word, which is a single zero. */
const tafel = (nummer, wort) => teil(0xc4, nummer, 1, ...Array(15).fill(0), wort);

const STUFEN = 14;
const WERTE = 64;
/** Of the empty squares that one word stands for. */
const JE_WORT = { quadrate: 16_384, bits: 15 };

/**
 * A grey picture of few bytes whose points come in up to 2,600 passes. Each is as it should be, so that
 * whoever unpacks it goes over the whole picture as often.
 */
export function langsamesJpeg({ breite, hoehe, durchgaenge }) {
  const quadrate = Math.ceil(breite / 8) * Math.ceil(hoehe / 8);
  const leeres = Buffer.alloc(
    Math.ceil((Math.ceil(quadrate / JE_WORT.quadrate) * JE_WORT.bits) / 8),
  );
  const feinheiten = Array.from({ length: durchgaenge - 1 }, (_, i) => {
    const wert = 1 + (Math.floor(i / 3) % (WERTE - 1));
    const stufe = STUFEN - 1 - Math.floor(i / 3 / (WERTE - 1));
    const genauer = stufe === STUFEN - 1 ? stufe : ((stufe + 1) << 4) | stufe;
    return [teil(0xda, 1, 1 + (i % 3), 0, wert, wert, genauer), leeres];
  });
  return Buffer.concat([
    Buffer.from([0xff, 0xd8]),
    teil(0xdb, 0, ...Array(WERTE).fill(1)),
    teil(0xc2, 8, ...zwei(hoehe), ...zwei(breite), 3, ...[1, 2, 3].flatMap((f) => [f, 0x11, 0])),
    tafel(0x00, 0x00),
    tafel(0x10, 0xe0),
    teil(0xda, 3, 1, 0, 2, 0, 3, 0, 0, 0, 0),
    Buffer.alloc(Math.ceil((quadrate * 3) / 8)),
    ...feinheiten.flat(),
    Buffer.from([0xff, 0xd9]),
  ]);
}
