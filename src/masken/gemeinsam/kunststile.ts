/** Art styles as plain operations on the RGBA bytes of a picture; what is transparent stays so. */

export interface Bilddaten {
  /**
   * Four bytes per pixel, row by row. The clamped array rounds and limits whatever is written, so
   * the styles may store fractions or values such as 260.
   */
  data: Uint8ClampedArray;
  width: number;
  height: number;
}

interface Kunststil {
  readonly id: string;
  readonly name: string;
  /**
   * Changes the picture in place; whoever still needs the original must copy it first.
   */
  malen(bild: Bilddaten): void;
}

type Farbe = readonly [r: number, g: number, b: number];
const TUSCHE: Farbe = [20, 18, 15];
const DUNKEL: Farbe = [18, 16, 13];
const LICHT: Farbe = [255, 200, 87];

const begrenzt = (wert: number): number => Math.min(255, Math.max(0, wert));
/**
 * Rounds to the nearest multiple: 200 in steps of 36 becomes 216. The result can exceed 255, as
 * 255 in steps of 64 gives 256, and is limited only when it is stored.
 */
const gestuft = (wert: number, stufe: number): number => Math.round(wert / stufe) * stufe;
const helligkeit = (r: number, g: number, b: number): number => 0.299 * r + 0.587 * g + 0.114 * b;

/** Gives every pixel the colour that is made of its own. */
function umfaerben({ data }: Bilddaten, farbe: (r: number, g: number, b: number) => Farbe): void {
  for (let i = 0; i < data.length; i += 4) {
    const [r, g, b] = farbe(data[i]!, data[i + 1]!, data[i + 2]!);
    data[i] = r;
    data[i + 1] = g;
    data[i + 2] = b;
  }
}

const stufen = (bild: Bilddaten, stufe: number): void =>
  umfaerben(bild, (r, g, b) => [gestuft(r, stufe), gestuft(g, stufe), gestuft(b, stufe)]);

/** Means of one row or column over 2 · radius + 1 pixels; the outermost repeat beyond the edge. */
function verwischen(
  von: Uint8ClampedArray,
  nach: Uint8ClampedArray,
  anfang: number,
  schritt: number,
  laenge: number,
  radius: number,
): void {
  const bei = (i: number) => von[anfang + Math.min(laenge - 1, Math.max(0, i)) * schritt]!;
  let summe = 0;
  for (let i = -radius; i <= radius; i++) summe += bei(i);
  // The sum slides along: the pixel that enters is added and the one that leaves is subtracted, so
  // the cost does not grow with the radius. It still reads old values behind the current position,
  // hence `von` and `nach` must be different arrays.
  for (let i = 0; i < laenge; i++) {
    nach[anfang + i * schritt] = summe / (2 * radius + 1);
    summe += bei(i + radius + 1) - bei(i - radius);
  }
}

function weichzeichnen({ data, width, height }: Bilddaten, radius: number): void {
  // Holds the rows' means until the columns are done. Its alpha bytes stay 0, but they are never
  // copied back, because only three channels are processed.
  const quer = new Uint8ClampedArray(data.length);
  for (let kanal = 0; kanal < 3; kanal++) {
    for (let y = 0; y < height; y++) {
      verwischen(data, quer, y * width * 4 + kanal, 4, width, radius);
    }
    for (let x = 0; x < width; x++) {
      verwischen(quer, data, x * 4 + kanal, width * 4, height, radius);
    }
  }
}

/** How strongly the light changes at each pixel, from 0 to 1; nothing at the picture's border. */
function kanten({ data, width, height }: Bilddaten): Float32Array {
  const hell = new Float32Array(width * height);
  for (let i = 0; i < hell.length; i++) {
    hell[i] = helligkeit(data[4 * i]!, data[4 * i + 1]!, data[4 * i + 2]!);
  }
  const staerke = new Float32Array(width * height);
  for (let y = 1; y < height - 1; y++) {
    for (let x = 1; x < width - 1; x++) {
      const i = y * width + x;
      const [o, u] = [i - width, i + width];
      const links = hell[o - 1]! + 2 * hell[i - 1]! + hell[u - 1]!;
      const rechts = hell[o + 1]! + 2 * hell[i + 1]! + hell[u + 1]!;
      const oben = hell[o - 1]! + 2 * hell[o]! + hell[o + 1]!;
      const unten = hell[u - 1]! + 2 * hell[u]! + hell[u + 1]!;
      // A straight border between two greys counts four times their difference: a step of 32 gives
      // 128 / 255, about 0.5, and from 64 on the value is capped at 1.
      staerke[i] = Math.min(1, Math.hypot(rechts - links, unten - oben) / 255);
    }
  }
  return staerke;
}

/** Darkens the pixels whose edge is stronger than the threshold. */
function abdunkeln({ data }: Bilddaten, staerke: Float32Array, ab: number, faktor: number): void {
  for (let i = 0; i < staerke.length; i++) {
    if (staerke[i]! <= ab) continue;
    for (let kanal = 4 * i; kanal < 4 * i + 3; kanal++) data[kanal] = data[kanal]! * faktor;
  }
}

/** In the order of their buttons. */
export const KUNSTSTILE: readonly Kunststil[] = [
  {
    id: 'oil',
    name: 'Ölgemälde',
    malen(bild) {
      weichzeichnen(bild, 2);
      stufen(bild, 36);
      // Edges are measured after the steps, so the borders between flat colours count too: one
      // grey step of 36 gives 0.56 and is darkened.
      abdunkeln(bild, kanten(bild), 0.5, 0.5);
    },
  },
  {
    id: 'pop',
    name: 'Pop-Art',
    malen(bild) {
      umfaerben(bild, (r, g, b) => {
        const l = helligkeit(r, g, b);
        // Moves each channel away from the grey of the same brightness, then leaves four levels.
        // The colour 200, 100, 100 has a brightness of 129.9 and becomes 255, 85, 85.
        const satt = (wert: number) => gestuft(begrenzt(l + (wert - l) * 1.9), 85);
        return [satt(r), satt(g), satt(b)];
      });
    },
  },
  {
    id: 'comic',
    name: 'Comic',
    malen(bild) {
      // Must come before the steps: a single grey step of 64 would give an edge of 1 and be inked
      // as an outline.
      const staerke = kanten(bild);
      stufen(bild, 64);
      for (let i = 0; i < staerke.length; i++) {
        if (staerke[i]! > 0.35) bild.data.set(TUSCHE, 4 * i);
      }
    },
  },
  {
    id: 'aquarell',
    name: 'Aquarell',
    malen(bild) {
      weichzeichnen(bild, 3);
      stufen(bild, 28);
      // The warmth of paper
      umfaerben(bild, (r, g, b) => [r + 8, g, b - 6]);
      // One grey step of 28 gives only 0.44 and stays below the threshold, so just stronger
      // borders darken.
      abdunkeln(bild, kanten(bild), 0.45, 0.7);
    },
  },
  {
    id: 'night',
    name: 'Sternennacht',
    malen(bild) {
      weichzeichnen(bild, 1);
      umfaerben(bild, (r, g, b) => {
        const l = helligkeit(r, g, b) / 255;
        const u = l - 0.5;
        // Two ramps, from dark blue to yellow. Green and blue meet at half brightness, while red
        // jumps from 30 to 60.
        const [x, y, z] =
          l < 0.5
            ? [60 * l, 40 + 120 * l, 90 + 180 * l]
            : [60 + 390 * u, 100 + 310 * u, 180 - 240 * u];
        return [gestuft(begrenzt(x), 30), gestuft(begrenzt(y), 30), gestuft(begrenzt(z), 30)];
      });
    },
  },
  {
    id: 'duo',
    name: 'Duoton',
    malen(bild) {
      umfaerben(bild, (r, g, b) => {
        const t = helligkeit(r, g, b) / 255;
        const [x, y, z] = DUNKEL.map((dunkel, i) => dunkel + (LICHT[i]! - dunkel) * t);
        return [x!, y!, z!];
      });
    },
  },
];
