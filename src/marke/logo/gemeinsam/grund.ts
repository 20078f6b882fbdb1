/** What a logo that somebody brings stands on. */
import { type Farbton, farbzaehler, type Pixelbild } from './bild.ts';

export interface Grund {
  durchsichtig: boolean;
  /** The one colour around the logo, and how much of the edge has it. */
  farbe: Farbton | null;
  anteil: number;
}

const SICHTBAR = 40;
const AEHNLICH = 48;
const EINFARBIG_AB = 0.8;

/** Places of the pixels along the edge, about as many for a large picture as for a small one. */
function randstellen({ width, height }: Pixelbild): number[] {
  const schritt = Math.max(1, Math.round((width + height) / 400));
  const stellen: number[] = [];
  for (let x = 0; x < width; x += schritt) stellen.push(x, (height - 1) * width + x);
  for (let y = 0; y < height; y += schritt) stellen.push(y * width, y * width + width - 1);
  return stellen.map((stelle) => stelle * 4);
}

export function grundFinden(bild: Pixelbild): Grund {
  const { data } = bild;
  const rand = randstellen(bild);
  const sichtbar = rand.filter((i) => data[i + 3]! >= SICHTBAR);
  if (rand.length - sichtbar.length > rand.length / 2) {
    return { durchsichtig: true, farbe: null, anteil: 0 };
  }
  const farben = farbzaehler();
  for (const i of sichtbar) farben.zaehlen(data[i]!, data[i + 1]!, data[i + 2]!);
  const { farbe } = farben.haeufigste();
  const [r, g, b] = farbe;
  const gleich = sichtbar.filter(
    (i) => Math.hypot(data[i]! - r, data[i + 1]! - g, data[i + 2]! - b) < AEHNLICH,
  );
  const anteil = gleich.length / rand.length;
  return { durchsichtig: false, farbe: anteil >= EINFARBIG_AB ? farbe : null, anteil };
}

/** How many colours the picture has, by samples. A photo has thousands, a logo hardly a hundred. */
export function farbenzahl({ data }: Pixelbild): number {
  const gesehen = new Set<number>();
  for (let i = 0; i < data.length; i += 28) {
    if (data[i + 3]! < 200) continue;
    gesehen.add(((data[i]! >> 3) << 10) | ((data[i + 1]! >> 3) << 5) | (data[i + 2]! >> 3));
  }
  return gesehen.size;
}
