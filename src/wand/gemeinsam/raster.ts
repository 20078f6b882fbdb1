import { klemmen } from '../../gemeinsam/pruefen.ts';
import { folgezahl } from '../../gemeinsam/zahlenfolge.ts';

/**
 * Which photo stands on which field of the mosaic. Walls, phones and the server compute it each for
 * themselves, and agree because the same fields and the same photos, oldest first, always give the
 * same answer.
 */

export interface Feld {
  /** Only fields of the motif take photos. */
  active: boolean;
  /** The field's colour in the motif; absent where only the shape is known. */
  tr?: number;
  tg?: number;
  tb?: number;
}

export interface Raster {
  cols: number;
  rows: number;
  /** Row by row. */
  cells: readonly Feld[];
  aktivZahl: number;
  /** The active fields in the order in which they are handed out. */
  order: readonly number[];
}

/** A photo, as far as its place matters. */
export interface Platzwunsch {
  platz?: number;
}

export const SPALTEN = { vorgabe: 40, von: 12, bis: 120 } as const;
export const ZEILEN_MINDESTENS = 6;

/** The column count that a wish leads to. */
export function spaltenzahl(wunsch: unknown): number {
  return klemmen(Math.trunc(Number(wunsch)) || SPALTEN.vorgabe, SPALTEN.von, SPALTEN.bis);
}

/** Shuffles the same way everywhere. */
function gemischt(felder: readonly number[], saat: number): number[] {
  let s = saat || 12345;
  const ziehen = () => {
    s = folgezahl(s);
    return s / 0x7fffffff;
  };
  const liste = [...felder];
  for (let i = liste.length - 1; i > 0; i--) {
    const j = Math.min(i, Math.floor(ziehen() * (i + 1)));
    [liste[i], liste[j]] = [liste[j]!, liste[i]!];
  }
  return liste;
}

export function ausZellen(cols: number, rows: number, cells: readonly Feld[]): Raster {
  const aktive = cells.flatMap((feld, i) => (feld.active ? [i] : []));
  const order = gemischt(aktive, cols * rows + aktive.length);
  return { cols, rows, cells, aktivZahl: aktive.length, order };
}

/** The field as it is called on a chessboard: A1 at the top left, C12 in the third row. */
export function feldName(i: number, cols: number): string {
  let zeile = '';
  for (let z = Math.floor(i / cols) + 1; z > 0; z = Math.floor((z - 1) / 26)) {
    zeile = String.fromCharCode(65 + ((z - 1) % 26)) + zeile;
  }
  return `${zeile}${(i % cols) + 1}`;
}

export interface Prognose {
  /** Photos per hour; 0 when too few are there to tell. */
  proStunde: number;
  /** When the last free field will be taken, in milliseconds since 1970. */
  vollUm: number | null;
}

const MINUTE_MS = 60_000;
const FENSTER_MS = 40 * MINUTE_MS;
const SPANNE_MINDESTENS_MS = 10 * MINUTE_MS;

/** Looks at the last 40 minutes: the pace of the reception says nothing about midnight. */
export function prognose(zeiten: readonly number[], frei: number, jetzt: number): Prognose {
  const juengste = zeiten.filter((zeit) => zeit > jetzt - FENSTER_MS && zeit <= jetzt);
  if (juengste.length < 3) return { proStunde: 0, vollUm: null };
  const aelteste = juengste.reduce((a, b) => Math.min(a, b));
  const jeMs = juengste.length / Math.max(SPANNE_MINDESTENS_MS, jetzt - aelteste);
  return {
    proStunde: Math.round(jeMs * 60 * MINUTE_MS),
    vollUm: frei > 0 ? Math.round(jetzt + frei / jeMs) : jetzt,
  };
}

/** The photos on their fields. Feed them oldest first. */
export class Belegung<F extends Platzwunsch = Platzwunsch> {
  readonly r: Raster;
  /** Field → photo. Pages read it, and enter a field that a guest has just taken. */
  readonly belegt = new Map<number, F>();
  ptr = 0;
  /** Replacements since the wall is full. */
  runde = 0;
  readonly #vergeben: ReadonlySet<unknown> | undefined;

  /** On a board that holds, name all its photos: each has its field for good, and no other is led there. */
  constructor(raster: Raster, feste?: readonly Platzwunsch[]) {
    this.r = raster;
    this.#vergeben = feste && new Set(feste.map(({ platz }) => platz));
  }

  frei(i: number): boolean {
    return this.r.cells[i]?.active === true && !this.belegt.has(i);
  }

  /** The field that a photo without a wish would get now. */
  naechstes(): number | null {
    const { order } = this.r;
    const vergeben = (i: number) => this.belegt.has(i) || this.#vergeben?.has(i);
    while (this.ptr < order.length && vergeben(order[this.ptr]!)) this.ptr++;
    return order[this.ptr] ?? null;
  }

  /** Places a photo: where it wishes if that field is free, else on the next one. */
  setze(foto: F): number | null {
    const feld = this.#feldFuer(foto);
    if (feld !== null) this.belegt.set(feld, foto);
    return feld;
  }

  /** The field that a photo wishes, if it can have it: one for good also covers the older photo there. */
  wunschfeld({ platz }: Platzwunsch): number | null {
    if (typeof platz !== 'number') return null;
    return this.frei(platz) || (this.#vergeben && this.r.cells[platz]?.active) ? platz : null;
  }

  #feldFuer(foto: F): number | null {
    const wunsch = this.wunschfeld(foto);
    if (wunsch !== null) {
      if (!this.frei(wunsch)) this.runde++;
      return wunsch;
    }
    const naechstes = this.naechstes();
    if (naechstes !== null) {
      this.ptr++;
      return naechstes;
    }
    // A full wall keeps changing, one field after the other.
    const { order } = this.r;
    return order.length > 0 ? order[this.runde++ % order.length]! : null;
  }

  gefuellt(): number {
    return this.belegt.size;
  }

  /** The free field nearest to a point in field units, so that no finger has to hit one exactly. */
  naechstesFreiesBei(fx: number, fy: number): number | null {
    const { cells, cols } = this.r;
    let [bestes, abstand] = [null as number | null, Number.POSITIVE_INFINITY];
    for (let i = 0; i < cells.length; i++) {
      if (!this.frei(i)) continue;
      const dx = (i % cols) + 0.5 - fx;
      const dy = Math.floor(i / cols) + 0.5 - fy;
      const d = dx * dx + dy * dy;
      if (d < abstand) [bestes, abstand] = [i, d];
    }
    return bestes;
  }
}
