import type { Welt } from '../../../anlaesse/gemeinsam/welt-tabelle.ts';
import {
  gemischt,
  kanaele,
  kontrast,
  lesbar,
  leuchtdichte,
  WEISS,
} from '../../../gemeinsam/farbe.ts';

export interface Farben {
  bg: string;
  fg: string;
  accent: string;
  deko: string;
  zwei: string;
  drei: string;
}

/** What a design makes of the four colours of an occasion's world. */
export type Faerbung = (welt: Pick<Welt, 'farben'>) => Farben;

/** The colour moved towards another one until it fits. */
function bis(farbe: string, ziel: string, passt: (farbe: string) => boolean): string {
  for (let anteil = 0; anteil < 1; anteil += 0.05) {
    const versuch = gemischt(farbe, ziel, anteil);
    if (passt(versuch)) return versuch;
  }
  return ziel;
}

const buntheit = (farbe: string): number => {
  const anteile = kanaele(farbe);
  return Math.max(...anteile) - Math.min(...anteile);
};

/** The world printed on light paper: its own ink, and its most colourful tones. */
export function aufPapier({ farben }: Pick<Welt, 'farben'>) {
  const nachHelle = [...farben].sort((a, b) => leuchtdichte(a) - leuchtdichte(b));
  const papier = bis(nachHelle[3]!, WEISS, (f) => leuchtdichte(f) >= 0.8);
  const tinte = bis(nachHelle[0]!, '#000000', (f) => kontrast(f, papier) >= 8);
  const [bunt = tinte, zweites = tinte] = farben
    .filter((f) => kontrast(f, papier) >= 1.7)
    .sort((a, b) => buntheit(b) - buntheit(a));
  return { papier, tinte, bunt, zweites, zeile: lesbar(bunt, papier, 40, true) };
}

/** Paper on which white things still show. */
export const getoent = (papier: string, ton: string): string =>
  leuchtdichte(papier) > 0.88 ? gemischt(papier, ton, 0.12) : papier;

/** The world as it shines on the booth: on its own ground. */
export function aufGrund({ farben: [grund, flaeche, knopf, zustand] }: Pick<Welt, 'farben'>) {
  const schrift = [zustand, knopf, WEISS, '#14141a'].find((f) => kontrast(f, grund) >= 7);
  const beste = kontrast(WEISS, grund) > kontrast('#14141a', grund) ? WEISS : '#14141a';
  return { grund, flaeche, knopf, zustand, schrift: schrift ?? beste };
}
