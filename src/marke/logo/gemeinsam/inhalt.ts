/** Where in a cut-out picture the logo is, and its sign beside the lettering. */
import type { Kasten, Pixelbild } from './bild.ts';

const SICHTBAR = 24;

/** The smallest box around all that shows; the whole picture, marked `leer`, when nothing does. */
export function inhaltKasten({ data, height, width }: Pixelbild): Kasten & { leer?: true } {
  let [links, oben, rechts, unten] = [width, height, -1, -1];
  for (let y = 0, i = 3; y < height; y++) {
    for (let x = 0; x < width; x++, i += 4) {
      if (data[i]! <= SICHTBAR) continue;
      if (x < links) links = x;
      if (x > rechts) rechts = x;
      if (oben > y) oben = y;
      unten = y;
    }
  }
  return unten < 0
    ? { x: 0, y: 0, b: width, h: height, leer: true }
    : { x: links, y: oben, b: rechts - links + 1, h: unten - oben + 1 };
}

/** The widest gap between two columns that hold something; of equal ones the first. */
function groessteLuecke(belegt: readonly boolean[]): { von: number; breite: number } {
  let luecke = { von: 0, breite: 0 };
  let von = 0;
  belegt.forEach((voll, spalte) => {
    if (voll) von = spalte + 1;
    else if (spalte + 1 - von > luecke.breite) luecke = { von, breite: spalte + 1 - von };
  });
  return luecke;
}

/** A sign left of the lettering that can stand alone on a phone; null when there is none. */
export function bildmarkeFinden(bild: Pixelbild, inhalt: Kasten): Kasten | null {
  const { x, y, b, h } = inhalt;
  if (b < 1.6 * h) return null;
  const zeigt = (spalte: number, zeile: number) =>
    bild.data[((y + zeile) * bild.width + x + spalte) * 4 + 3]! > SICHTBAR;
  const zeilen = Array.from({ length: h }, (_, zeile) => zeile);
  const jedeZweite = zeilen.filter((zeile) => zeile % 2 === 0);
  const luecke = groessteLuecke(
    Array.from({ length: b }, (_, spalte) => jedeZweite.some((zeile) => zeigt(spalte, zeile))),
  );
  if (luecke.von === 0 || luecke.breite < 0.12 * h || luecke.von > 0.5 * b) return null;

  const breite = luecke.von;
  const spalten = Array.from({ length: breite }, (_, spalte) => spalte);
  const belegt = zeilen.filter((zeile) => spalten.some((spalte) => zeigt(spalte, zeile)));
  const [erste, letzte] = [belegt[0], belegt.at(-1)];
  if (erste === undefined || letzte === undefined) return null;
  const hoehe = letzte - erste + 1;
  const form = breite / hoehe;
  return form > 0.55 && form < 1.8 ? { x, y: y + erste, b: breite, h: hoehe } : null;
}
