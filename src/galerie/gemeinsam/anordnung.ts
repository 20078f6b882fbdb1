import { klemmen } from '../../gemeinsam/pruefen.ts';
import { ABSTAENDE, type Layout } from './gestalt.ts';

/**
 * Works out where every picture of a gallery stands before one of them is loaded. A page then draws
 * only those in sight, however many there are, and nothing moves when they arrive.
 */
export interface Feld {
  x: number;
  y: number;
  b: number;
  h: number;
}

interface Flaeche {
  /** Width to be filled. */
  breite: number;
  abstand: number;
  /** A telephone held upright. */
  schmal: boolean;
}

interface Anordnung {
  felder: Feld[];
  hoehe: number;
}

type Setzer = (verhaeltnisse: readonly number[], flaeche: Flaeche) => Anordnung;

/** As many columns of a width as fit, at least so many; stretched so that they fill the page. */
function spaltenVon({ abstand, breite }: Flaeche, mindestens: number, wenigstens = 1) {
  const zahl = Math.max(wenigstens, Math.floor((breite + abstand) / (mindestens + abstand)));
  const b = (breite - (zahl - 1) * abstand) / zahl;
  return { zahl, b, x: (spalte: number) => spalte * (b + abstand) };
}

/** Rows of equal tiles; on a pin board the last one hangs in the middle. */
const gitter =
  (
    mindestens: (schmal: boolean) => number,
    hoehe: (b: number) => number,
    { wenigstens = 1, mittig = false } = {},
  ): Setzer =>
  (alle, flaeche) => {
    const { b, x, zahl } = spaltenVon(flaeche, mindestens(flaeche.schmal), wenigstens);
    const [h, schritt] = [hoehe(b), hoehe(b) + flaeche.abstand];
    const uebrig = alle.length % zahl;
    const einzug = (i: number) =>
      mittig && i >= alle.length - uebrig ? ((zahl - uebrig) * x(1)) / 2 : 0;
    const felder = alle.map((_, i) => ({
      x: x(i % zahl) + einzug(i),
      y: Math.floor(i / zahl) * schritt,
      b,
      h,
    }));
    return { felder, hoehe: Math.ceil(alle.length / zahl) * schritt - flaeche.abstand };
  };

/** So much a column may give or take for all to end on one line; the pictures are cut a little. */
const DEHNUNG = 0.2;

/** Each picture in its own format, always in the column that is shortest so far. */
const mosaik: Setzer = (alle, { abstand, breite }) => {
  const zahl = breite >= 1100 ? 4 : breite >= 720 ? 3 : 2;
  const b = (breite - (zahl - 1) * abstand) / zahl;
  const spalten = Array.from({ length: zahl }, () => ({ hoehe: 0, bilder: [] as number[] }));
  for (const [i, v] of alle.entries()) {
    const kuerzeste = spalten.reduce((a, s) => (s.hoehe < a.hoehe ? s : a));
    kuerzeste.hoehe += b / v + abstand;
    kuerzeste.bilder.push(i);
  }
  const gefuellt = spalten.filter(({ bilder }) => bilder.length > 0);
  const ziel = gefuellt.reduce((summe, { hoehe }) => summe + hoehe, 0) / gefuellt.length;
  const felder: Feld[] = [];
  let tiefste = 0;
  for (const [spalte, { bilder, hoehe }] of spalten.entries()) {
    const luft = bilder.length * abstand;
    const mass = klemmen((ziel - luft) / (hoehe - luft), 1 - DEHNUNG, 1 + DEHNUNG);
    let y = 0;
    for (const i of bilder) {
      const h = (b / alle[i]!) * mass;
      felder[i] = { x: spalte * (b + abstand), y, b, h };
      y += h + abstand;
    }
    tiefste = Math.max(tiefste, y);
  }
  return { felder, hoehe: tiefste - abstand };
};

const ZEILENHOEHE = { schmal: 132, breit: 230 };
/** A last row of few pictures is not blown up to the whole width. */
const LETZTE_HOECHSTENS = 1.3;

/** Rows that end with the page, each picture in its own format. */
const zeilen: Setzer = (alle, { abstand, breite, schmal }) => {
  const ziel = schmal ? ZEILENHOEHE.schmal : ZEILENHOEHE.breit;
  const felder: Feld[] = [];
  let y = 0;
  const setzen = (zeile: readonly number[], hoechstens: number) => {
    const summe = zeile.reduce((s, v) => s + v, 0);
    const h = Math.min((breite - (zeile.length - 1) * abstand) / summe, hoechstens);
    let x = 0;
    for (const v of zeile) {
      felder.push({ x, y, b: v * h, h });
      x += v * h + abstand;
    }
    y += h + abstand;
  };
  let zeile: number[] = [];
  for (const v of alle) {
    const voll = (reihe: number[]) =>
      (breite - (reihe.length - 1) * abstand) / reihe.reduce((s, w) => s + w, 0);
    // One more or not: whichever row comes nearer to the wanted height
    if (
      zeile.length > 0 &&
      voll([...zeile, v]) < ziel &&
      voll(zeile) / ziel < ziel / voll([...zeile, v])
    ) {
      setzen(zeile, Number.POSITIVE_INFINITY);
      zeile = [];
    }
    zeile.push(v);
    if (voll(zeile) <= ziel) {
      setzen(zeile, Number.POSITIVE_INFINITY);
      zeile = [];
    }
  }
  if (zeile.length > 0) setzen(zeile, ziel * LETZTE_HOECHSTENS);
  return { felder, hoehe: y - abstand };
};

type Block = readonly (readonly [spalte: number, zeile: number, breit: number, hoch: number])[];

/** Blocks of five with one large picture, and what fills the page when fewer are left. */
const BLOECKE: Record<'schmal' | 'breit', readonly Block[]> = {
  schmal: [
    [[0, 0, 2, 2]],
    [
      [0, 0, 1, 1],
      [1, 0, 1, 1],
    ],
    [
      [0, 0, 2, 2],
      [0, 2, 1, 1],
      [1, 2, 1, 1],
    ],
    [
      [0, 0, 1, 1],
      [1, 0, 1, 1],
      [0, 1, 1, 1],
      [1, 1, 1, 1],
    ],
    [
      [0, 0, 2, 2],
      [0, 2, 1, 1],
      [1, 2, 1, 1],
      [0, 3, 1, 1],
      [1, 3, 1, 1],
    ],
  ],
  breit: [
    [[0, 0, 2, 2]],
    [
      [0, 0, 2, 2],
      [2, 0, 2, 2],
    ],
    [
      [0, 0, 2, 2],
      [2, 0, 1, 2],
      [3, 0, 1, 2],
    ],
    [
      [0, 0, 1, 1],
      [1, 0, 1, 1],
      [2, 0, 1, 1],
      [3, 0, 1, 1],
    ],
    [
      [0, 0, 2, 2],
      [2, 0, 1, 1],
      [3, 0, 1, 1],
      [2, 1, 1, 1],
      [3, 1, 1, 1],
    ],
  ],
};

/** Every fifth picture large, on the left and on the right in turn. */
const buehne: Setzer = (alle, { abstand, breite }) => {
  const breit = breite >= 720;
  const spalten = breit ? 4 : 2;
  const b = (breite - (spalten - 1) * abstand) / spalten;
  const weit = (zellen: number) => zellen * (b + abstand) - abstand;
  const felder: Feld[] = [];
  let zeile = 0;
  for (let ab = 0; ab < alle.length; ab += 5) {
    const block = BLOECKE[breit ? 'breit' : 'schmal'][Math.min(5, alle.length - ab) - 1]!;
    const gespiegelt = breit && (ab / 5) % 2 === 1 && block.length === 5;
    for (const [spalte, z, w, h] of block) {
      const s = gespiegelt ? spalten - spalte - w : spalte;
      const [x, y] = [s * (b + abstand), (zeile + z) * (b + abstand)];
      felder.push({ x, y, b: weit(w), h: weit(h) });
    }
    zeile += Math.max(...block.map(([, z, , h]) => z + h));
  }
  return { felder, hoehe: weit(zeile) };
};

/** The black strip beside the pictures of a film, with its holes. */
const FILMRAND = 22;

const film: Setzer = (alle, flaeche) => {
  // Frames of one strip touch each other; on a telephone it hangs down, else strips lie below each other.
  const ohne = { ...flaeche, abstand: 0 };
  const { b, x, zahl } = spaltenVon(ohne, 300);
  const h = zahl === 1 ? ((b - 2 * FILMRAND) * 2) / 3 + 8 : ((b - 8) * 2) / 3 + 2 * FILMRAND;
  const schritt = zahl === 1 ? h : h + flaeche.abstand;
  const felder = alle.map((_, i) => ({ x: x(i % zahl), y: Math.floor(i / zahl) * schritt, b, h }));
  return { felder, hoehe: Math.ceil(alle.length / zahl) * schritt };
};

const SETZER: Record<Layout['art'], Setzer> = {
  raster: gitter(
    (schmal) => (schmal ? 150 : 210),
    (b) => b,
  ),
  mosaik,
  zeilen,
  buehne,
  polaroid: gitter(
    (schmal) => (schmal ? 150 : 220),
    (b) => b * 1.2,
    { wenigstens: 2, mittig: true },
  ),
  film,
};

const [SCHMALSTES, BREITESTES] = [0.5, 2.4];
/** For clips, and files that do not tell their size. */
const UNBEKANNT = 1;
const SCHMAL_BIS = 720;

export interface Wunsch {
  breite: number;
  layout: Pick<Layout, 'art' | 'abstand'>;
  /** Places in the list at which a heading begins, and how much room it takes. */
  abschnitte?: readonly number[];
  kopfhoehe?: number;
}

/** The places of all pictures, of the headings between them, and the height of the whole. */
export function anordnen(
  bilder: readonly { readonly v?: number }[],
  { abschnitte = [], breite, kopfhoehe = 0, layout }: Wunsch,
): Anordnung & { koepfe: number[] } {
  const setzen = SETZER[layout.art] ?? SETZER.raster;
  const abstand = ABSTAENDE[layout.abstand] ?? ABSTAENDE.normal;
  const flaeche = { breite, abstand, schmal: breite < SCHMAL_BIS };
  const grenzen = abschnitte.length > 0 ? abschnitte : [0];
  const felder: Feld[] = [];
  const koepfe: number[] = [];
  let y = 0;
  for (const [i, ab] of grenzen.entries()) {
    if (abschnitte.length > 0) {
      koepfe.push(y);
      y += kopfhoehe;
    }
    const teil = bilder.slice(ab, grenzen[i + 1]);
    const gesetzt = setzen(
      teil.map(({ v = UNBEKANNT }) => klemmen(v, SCHMALSTES, BREITESTES)),
      flaeche,
    );
    for (const feld of gesetzt.felder) felder.push({ ...feld, y: feld.y + y });
    y += Math.max(0, gesetzt.hoehe);
  }
  return { felder, koepfe, hoehe: y };
}
