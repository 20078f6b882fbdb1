import type { Kasten } from '../../gemeinsam/vorlage.ts';

// Finds the photo places of a bought frame: the windows that are cut out of its picture.

/** The longer side of the picture in which is searched. */
export const SUCHKANTE = 300;
const DURCHSICHTIG = 40;
const HOECHSTENS = 12;
/** Share of the picture that a window has at least, and of its own box: less is lettering. */
const GROSS_GENUG = 0.012;
const VOLL_GENUG = 0.7;
/** A region that spans this much of both sides is the whole sheet. */
const GANZES_BLATT = 0.96;
/** The photo reaches a little under the soft edge of its window. */
const UNTER_DEN_RAND = 2;
const EINE_REIHE = 0.03;

type Loch = Pick<Kasten, 'x' | 'y' | 'w' | 'h'>;

/** The windows of a small picture, given as its pixels, in reading order. */
export function loecherFinden({ width: b, height: h, data }: ImageData): Loch[] {
  const offen = Uint8Array.from({ length: b * h }, (_, i) =>
    data[4 * i + 3]! < DURCHSICHTIG ? 1 : 0,
  );
  const loecher: Loch[] = [];
  for (let start = 0; start < offen.length; start++) {
    if (!offen[start]) continue;
    offen[start] = 0;
    const stapel = [start];
    let [zahl, links, rechts, oben, unten] = [0, b, 0, h, 0];
    for (let i = stapel.pop(); i !== undefined; i = stapel.pop()) {
      const [x, y] = [i % b, Math.floor(i / b)];
      zahl++;
      [links, rechts] = [Math.min(links, x), Math.max(rechts, x)];
      [oben, unten] = [Math.min(oben, y), Math.max(unten, y)];
      const nachbarn = [x > 0 && i - 1, x < b - 1 && i + 1, y > 0 && i - b, y < h - 1 && i + b];
      for (const n of nachbarn) {
        if (n === false || !offen[n]) continue;
        offen[n] = 0;
        stapel.push(n);
      }
    }
    const [breit, hoch] = [rechts - links + 1, unten - oben + 1];
    if (zahl < GROSS_GENUG * b * h || zahl < VOLL_GENUG * breit * hoch) continue;
    if (breit >= GANZES_BLATT * b && hoch >= GANZES_BLATT * h) continue;
    const [x, y] = [Math.max(0, links - UNTER_DEN_RAND), Math.max(0, oben - UNTER_DEN_RAND)];
    loecher.push({
      x: x / b,
      y: y / h,
      w: (Math.min(b - 1, rechts + UNTER_DEN_RAND) - x + 1) / b,
      h: (Math.min(h - 1, unten + UNTER_DEN_RAND) - y + 1) / h,
    });
  }
  const lesefolge = (a: Loch, c: Loch) =>
    Math.abs(a.y - c.y) > EINE_REIHE ? a.y - c.y : a.x - c.x;
  return loecher.sort(lesefolge).slice(0, HOECHSTENS);
}
