/**
 * Takes the ground away around a logo. Three things make the difference to a cut along the edge:
 * the ground may be lit unevenly and have a grain, specks of it go too, and a pixel at the edge,
 * which is part logo and part ground, keeps the logo's colour alone. So no pale fringe is left on a
 * dark wall.
 */
import type { Farbton, Pixelbild } from './bild.ts';
import { auflegen, type Blatt, GRUND, LOGO } from './blatt.ts';
import { kantenLoesen } from './kanten.ts';
import { gebietsarten, tafeln } from './tafel.ts';

export interface Schnitt {
  farbe: Farbton;
  /** How much of the ground goes, from 10 to 110. */
  streng: number;
  /** Also takes what the logo encloses, such as the hole in an O; letters on a plate stay. */
  innen: boolean;
}

/** Marks what is near enough to the ground's colour: all of it, or what is connected with the edge. */
function grundMarken(blatt: Blatt, grenze: number, innen: boolean, stapel: Int32Array): void {
  const { height, marken, nachbarn, weite, width } = blatt;
  if (innen) {
    for (let i = 0; i < marken.length; i++) if (weite[i]! < grenze) marken[i] = GRUND;
    return;
  }
  let zahl = 0;
  const aufnehmen = (i: number) => {
    if (marken[i] !== 0 || weite[i]! >= grenze) return;
    marken[i] = GRUND;
    stapel[zahl++] = i;
  };
  for (let x = 0; x < width; x++) {
    aufnehmen(x);
    aufnehmen((height - 1) * width + x);
  }
  for (let y = 0; y < height; y++) {
    aufnehmen(y * width);
    aufnehmen(y * width + width - 1);
  }
  while (zahl > 0) {
    const i = stapel[--zahl]!;
    for (let k = 0; k < 4; k++) aufnehmen(i + nachbarn[k]!);
  }
}

/** All else is logo, except grain and dust: small and pale, or hardly a pixel. */
function logoMarken({ marken, nachbarn, weite }: Blatt, grenze: number, insel: Int32Array): void {
  const [klein, winzig] = [marken.length / 5000, marken.length / 400_000];
  for (let start = 0; start < marken.length; start++) {
    if (marken[start] !== 0) continue;
    let zahl = 1;
    let staerkste = 0;
    insel[0] = start;
    marken[start] = LOGO;
    for (let naechster = 0; naechster < zahl; naechster++) {
      const i = insel[naechster]!;
      if (weite[i]! > staerkste) staerkste = weite[i]!;
      for (let k = 0; k < 8; k++) {
        const n = i + nachbarn[k]!;
        if (marken[n] !== 0) continue;
        marken[n] = LOGO;
        insel[zahl++] = n;
      }
    }
    if (zahl <= winzig || (zahl < klein && staerkste < 2.2 * grenze)) {
      for (let k = 0; k < zahl; k++) marken[insel[k]!] = GRUND;
    }
  }
}

/** White letters on a plate are no holes in it. */
function tafelnBehalten({ marken, width }: Blatt): void {
  const arten = gebietsarten(width, marken.length, (i) => marken[i] === LOGO);
  tafeln(arten, width).forEach((tafel, i) => {
    if (tafel) marken[i] = LOGO;
  });
}

/** The picture without its ground, everything else as it was. */
export function freistellen(bild: Pixelbild, { farbe, innen, streng }: Schnitt): Pixelbild {
  const blatt = auflegen(bild, farbe);
  const grenze = 0.6 * streng + 2.5 * blatt.licht.koernung;
  // New memory is what takes longest, so both use the same.
  const platz = new Int32Array(blatt.marken.length);
  grundMarken(blatt, grenze, innen, platz);
  logoMarken(blatt, grenze, platz);
  if (innen) tafelnBehalten(blatt);
  return { width: bild.width, height: bild.height, data: kantenLoesen(blatt) };
}
