/** How a finished logo will do on the surfaces that guests see. */
import { lesbarkeit } from '../../../gaeste/gemeinsam/lesbarkeit.ts';
import { gemischt } from '../../../gemeinsam/farbe.ts';
import { type Farbton, farbzaehler, type Pixelbild } from './bild.ts';
import { gebietsarten, tafeln } from './tafel.ts';

export interface Pruefwerte {
  transparent: boolean;
  /** Mean brightness of what shows, from 0 to 1. */
  helligkeit: number;
  /** The colour that the logo is known by; or empty. */
  farbe: string;
}

const alsHex = (farbe: Farbton) =>
  `#${farbe.map((kanal) => Math.round(kanal).toString(16).padStart(2, '0')).join('')}`;

const HELLER = 0.12;

/**
 * A colour as the guests' buttons can have it on this ground: made lighter until the dark text on them
 * reads well, and they stand out.
 */
export function knopffarbe(farbe: string, grund: string): string {
  const stufe = (n: number) => gemischt(farbe, '#ffffff', 1 - (1 - HELLER) ** n);
  const reicht = (knopf: string) => {
    const { abstandGut, knopfGut } = lesbarkeit({ grund, knopf });
    return abstandGut && knopfGut;
  };
  let n = 0;
  while (n < 20 && !reicht(stufe(n))) n++;
  return stufe(n);
}

const helligkeitAn = (data: Uint8ClampedArray, i: number): number =>
  (0.2126 * data[i]! + 0.7152 * data[i + 1]! + 0.0722 * data[i + 2]!) / 255;

/** Looks at every fourth pixel. */
export function pruefwerte({ data }: Pixelbild): Pruefwerte {
  const farben = farbzaehler();
  let [deckend, durchsichtig, hell] = [0, 0, 0];
  for (let i = 0; i < data.length; i += 16) {
    const [r, g, b, deckung] = [data[i]!, data[i + 1]!, data[i + 2]!, data[i + 3]!];
    if (deckung < 30) {
      durchsichtig++;
      continue;
    }
    deckend++;
    hell += helligkeitAn(data, i);
    if (deckung >= 200 && Math.max(r, g, b) - Math.min(r, g, b) >= 40) farben.zaehlen(r, g, b);
  }
  const { farbe, zahl } = farben.haeufigste();
  return {
    transparent: durchsichtig / (durchsichtig + deckend) > 0.08,
    helligkeit: deckend ? hell / deckend : 0.5,
    farbe: zahl > 20 ? alsHex(farbe) : '',
  };
}

/** A dark logo cannot be read on a dark surface. */
export const brauchtHelle = ({ helligkeit, transparent }: Pruefwerte): boolean =>
  transparent && helligkeit < 0.45;

const HELL = 0.6;

/**
 * Turns dark into light and light into dark where a logo stands free; a plate brings its own ground
 * for what is on it, and stays. Hue and saturation stay, and so does what is drawn inside the logo.
 * In the model of hue, saturation and lightness that is the same step for all three channels.
 * Answers whether anything has changed.
 */
export function umhellen({ data, width }: Pixelbild): boolean {
  const istDunkel = (i: number) => data[4 * i + 3]! >= 128 && helligkeitAn(data, 4 * i) < HELL;
  const tafel = tafeln(gebietsarten(width, data.length / 4, istDunkel), width);
  // Its soft edge is two pixels wide at most.
  const nahe = [1, 2, width, 2 * width].flatMap((n) => [n, -n]);
  const bleibt = (i: number) =>
    tafel[i] || (data[4 * i + 3]! < 128 && nahe.some((n) => tafel[i + n]));
  let anders = false;
  for (let i = 0; i < data.length; i += 4) {
    if (data[i + 3] === 0 || bleibt(i / 4)) continue;
    const [r, g, b] = [data[i]!, data[i + 1]!, data[i + 2]!];
    const schritt = 255 - Math.max(r, g, b) - Math.min(r, g, b);
    data[i] = r + schritt;
    data[i + 1] = g + schritt;
    data[i + 2] = b + schritt;
    anders ||= data[i + 3]! >= 128;
  }
  return anders;
}
