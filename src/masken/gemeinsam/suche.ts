/**
 * Where to look in the next picture. The model finds near faces: heads that are known are looked
 * for in a small square each, new ones in the whole picture and in its two overlapping parts in turn:
 * left and right, in an upright picture above and below.
 */
import { type Ausschnitt, type Drehung, gesichtsmitte, kopfmass } from './gesicht.ts';
import type { Spur } from './spuren.ts';

/** Side of the square that a known head is searched in, and how far it sits below the eyes. */
const SEITE = 6.2;
const TIEFER = 0.35;
/** While heads are known, a new one is looked for in every third picture only. */
const SUCHTAKT = 3;
/** No search picture is wider than this. */
const ARBEIT = 960;

/** Beginning and length along the longer side. */
const BEREICHE = [
  [0, 1],
  [0, 0.6],
  [0.4, 0.6],
] as const;

export type Quadrat = [x: number, y: number, seite: number];

export interface Suchauftrag {
  /** Squares of the known heads, the longest missed first. */
  koepfe: Quadrat[];
  /** A search crop and the width at which it is searched. */
  suche: [x: number, y: number, b: number, h: number, breite: number] | null;
  /** Milliseconds after which the remaining heads wait for the next picture. */
  budget: number;
  drehung?: Drehung;
}

function quadratUm({ roh }: Spur, bild: { b: number; h: number }): Quadrat {
  const d = kopfmass(roh);
  const m = gesichtsmitte(roh);
  const seite = Math.min(Math.max(bild.b, bild.h), SEITE * d);
  return [m.x - seite / 2, m.y + TIEFER * d - seite / 2, seite];
}

/** The longest missed first. */
export const reihenfolge = (liste: readonly Spur[]): Spur[] =>
  [...liste].sort((s, r) => s.zuletzt - r.zuletzt);

export interface Kamerabild {
  b: number;
  h: number;
  drehung?: Drehung;
}

export interface Sucher {
  auftrag(liste: readonly Spur[], bild: Kamerabild, budget: number): Suchauftrag;
  /** The next picture is searched for new heads too. */
  vonVorn(): void;
}

export function sucher(): Sucher {
  let bilder = 0;
  let bereich = 0;
  return {
    vonVorn() {
      bilder = 0;
    },
    auftrag(liste, bild, budget) {
      const koepfe = reihenfolge(liste).map((spur) => quadratUm(spur, bild));
      const { drehung } = bild;
      const dran = liste.length === 0 || bilder % SUCHTAKT === 0;
      bilder += 1;
      if (!dran) return { koepfe, suche: null, budget, drehung };
      const [von, lang] = BEREICHE[bereich]!;
      bereich = (bereich + 1) % BEREICHE.length;
      const [x, y, b, h] =
        bild.b >= bild.h
          ? [von * bild.b, 0, lang * bild.b, bild.h]
          : [0, von * bild.h, bild.b, lang * bild.h];
      const breite = Math.round(b * Math.min(1, ARBEIT / bild.b));
      return { koepfe, suche: [x, y, b, h, breite], budget, drehung };
    },
  };
}

/** A search crop's or a head's place in the picture. */
export const ausschnittVon = ([x, y, b, h = b]: readonly number[]): Ausschnitt =>
  ({ x, y, b, h }) as Ausschnitt;
