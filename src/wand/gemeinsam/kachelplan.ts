/** Where the pictures of the photo wall stand: as large as they can be while all of them fit. */

export interface Rechteck {
  x: number;
  y: number;
  b: number;
  h: number;
}

export interface Wandmass {
  anzahl: number;
  /** The room that the wall has for its tiles. */
  breite: number;
  hoehe: number;
  /** Height of a tile for each pixel of its width. */
  verhaeltnis: number;
  /** What no tile may cover: the code to join, with air around it. */
  frei?: Rechteck | null;
}

export interface Kachelplan {
  /** Size of each tile. */
  b: number;
  h: number;
  /** The upper left corner of each tile, newest first. */
  plaetze: readonly (readonly [x: number, y: number])[];
  /** The tiles are more than fit, and the wall has to move for them. */
  laufend: boolean;
}

export const LUECKE = 10;
/** With more photos tiles shrink to the second of these; beyond, they would be postage stamps. */
const [KACHEL, KACHEL_KLEINSTE] = [170, 56];

const trifft = (a: Rechteck, b: Rechteck) =>
  a.x < b.x + b.b && b.x < a.x + a.b && a.y < b.y + b.h && b.y < a.y + a.h;

export function kachelplan(mass: Wandmass): Kachelplan {
  const { anzahl, breite, frei, hoehe, verhaeltnis } = mass;
  const kachelbreite = (spalten: number, von = breite) => (von - (spalten - 1) * LUECKE) / spalten;
  const spaltenIn = (von: number) => Math.max(1, Math.floor((von + LUECKE) / (KACHEL + LUECKE)));
  const dicht = spaltenIn(breite);

  /** The free places of some rows in the middle of the wall; a row that isn't full stands centred. */
  function plaetze(spalten: number, zeilen: number): [number, number][] {
    const b = kachelbreite(spalten);
    const h = b * verhaeltnis;
    const rest = hoehe - zeilen * (h + LUECKE) + LUECKE;
    const links = zeilen === 1 ? ((spalten - Math.min(spalten, anzahl)) * (b + LUECKE)) / 2 : 0;
    const alle = Array.from({ length: spalten * zeilen }, (_, i): [number, number] => [
      links + (i % spalten) * (b + LUECKE),
      Math.max(0, rest / 2) + Math.floor(i / spalten) * (h + LUECKE),
    ]);
    return frei ? alle.filter(([x, y]) => !trifft({ x, y, b, h }, frei)) : alle;
  }

  for (let spalten = 1; ; spalten++) {
    const b = kachelbreite(spalten);
    if (spalten > dicht && b < KACHEL_KLEINSTE) break;
    const h = b * verhaeltnis;
    for (let zeilen = 1; zeilen * (h + LUECKE) - LUECKE <= hoehe; zeilen++) {
      if (spalten * zeilen < anzahl) continue;
      const da = plaetze(spalten, zeilen);
      if (da.length >= anzahl) return { b, h, plaetze: da.slice(0, anzahl), laufend: false };
    }
  }
  // What passes below the code would never be seen.
  const neben = frei && frei.x > breite / 2 ? frei.x : breite;
  const spalten = spaltenIn(neben);
  const b = kachelbreite(spalten, neben);
  const alle = Array.from({ length: anzahl }, (_, i): [number, number] => [
    (i % spalten) * (b + LUECKE),
    Math.floor(i / spalten) * (b * verhaeltnis + LUECKE),
  ]);
  return { b, h: b * verhaeltnis, plaetze: alle, laufend: true };
}
