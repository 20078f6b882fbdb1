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
  /** More tiles than fit stand on pages of the wall's height, one below the other. */
  seiten: number;
}

const LUECKE = 10;
/** With more photos tiles shrink to the second of these; beyond, they would be postage stamps. */
const [KACHEL, KACHEL_KLEINSTE] = [170, 56];

const trifft = (a: Rechteck, b: Rechteck) =>
  a.x < b.x + b.b && b.x < a.x + a.b && a.y < b.y + b.h && b.y < a.y + a.h;

export function kachelplan(mass: Wandmass): Kachelplan {
  const { anzahl, breite, frei, hoehe, verhaeltnis } = mass;
  const kachelbreite = (spalten: number) => (breite - (spalten - 1) * LUECKE) / spalten;
  const dicht = Math.max(1, Math.floor((breite + LUECKE) / (KACHEL + LUECKE)));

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
      if (da.length >= anzahl) return { b, h, plaetze: da.slice(0, anzahl), seiten: 1 };
    }
  }
  /** A page of tiles, whole rows only. */
  function volleSeite(spalten: number) {
    const b = kachelbreite(spalten);
    const h = b * verhaeltnis;
    const zeilen = Math.max(1, Math.floor((hoehe + LUECKE) / (h + LUECKE)));
    const seite = plaetze(spalten, zeilen);
    return { b, h, seite, bedeckt: seite.length * b * h };
  }
  // On a narrow wall the code may take the place of most tiles unless they are smaller.
  const [weit, eng] = [volleSeite(dicht), volleSeite(dicht + 1)];
  const { b, h, seite } = eng.bedeckt > weit.bedeckt ? eng : weit;
  const seiten = Math.ceil(anzahl / Math.max(1, seite.length));
  // All pages are equally full, so that none shows a single photo.
  const alle = Array.from({ length: seiten }, (_, n) => {
    const [von, bis] = [n, n + 1].map((k) => Math.ceil((k * anzahl) / seiten)) as [number, number];
    return seite.slice(0, bis - von).map(([x, y]) => [x, y + n * hoehe] as const);
  });
  return { b, h, plaetze: alle.flat(), seiten };
}
