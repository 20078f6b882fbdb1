/** How a finished logo will do on the surfaces that guests see. */
import { gemischt, kontrast, TINTE } from '../../../gemeinsam/farbe.ts';
import { type Farbton, farbzaehler, type Pixelbild } from './bild.ts';

export interface Pruefwerte {
  transparent: boolean;
  /** Mean brightness of what shows, from 0 to 1. */
  helligkeit: number;
  /** The colour that the logo is known by, as the guests' buttons can have it; or empty. */
  farbe: string;
  aufgehellt: boolean;
}

const alsHex = (farbe: Farbton) =>
  `#${farbe.map((kanal) => Math.round(kanal).toString(16).padStart(2, '0')).join('')}`;

const LESBAR = 4.5;
const HELLER = 0.12;

/** The guests' buttons carry dark text, so their colour is made lighter until that reads well. */
function knopffarbe(farbe: Farbton): Pick<Pruefwerte, 'farbe' | 'aufgehellt'> {
  const original = alsHex(farbe);
  const stufe = (n: number) => gemischt(original, '#ffffff', 1 - (1 - HELLER) ** n);
  let n = 0;
  while (n < 20 && kontrast(stufe(n), TINTE) < LESBAR) n++;
  return { farbe: stufe(n), aufgehellt: n > 0 };
}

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
    hell += (0.2126 * r + 0.7152 * g + 0.0722 * b) / 255;
    if (deckung >= 200 && Math.max(r, g, b) - Math.min(r, g, b) >= 40) farben.zaehlen(r, g, b);
  }
  const { farbe, zahl } = farben.haeufigste();
  return {
    transparent: durchsichtig / (durchsichtig + deckend) > 0.08,
    helligkeit: deckend ? hell / deckend : 0.5,
    ...(zahl > 20 ? knopffarbe(farbe) : { farbe: '', aufgehellt: false }),
  };
}

/** A dark logo cannot be read on a dark surface. */
export const brauchtHelle = ({ helligkeit, transparent }: Pruefwerte): boolean =>
  transparent && helligkeit < 0.45;

/**
 * Turns dark into light and light into dark; hue and saturation stay, and so does what is drawn
 * inside the logo. In the model of hue, saturation and lightness that is the same step for all
 * three channels.
 */
export function umhellen({ data }: Pixelbild): void {
  for (let i = 0; i < data.length; i += 4) {
    const [r, g, b] = [data[i]!, data[i + 1]!, data[i + 2]!];
    const schritt = 255 - Math.max(r, g, b) - Math.min(r, g, b);
    data[i] = r + schritt;
    data[i + 1] = g + schritt;
    data[i + 2] = b + schritt;
  }
}
