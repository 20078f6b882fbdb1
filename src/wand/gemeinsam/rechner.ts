import { klemmen } from '../../gemeinsam/pruefen.ts';
import { SPALTEN, ZEILEN_MINDESTENS } from './raster.ts';

/** How large a mosaic may be so that it is full at the end of the party, neither sooner nor never. */

/** The share of the expected photos that fill the motif; the rest is left to gap filling. */
export const ZIEL = 0.9;
/** With fewer photos than this share of what was expected, the wall is what limits the motif. */
const ENGPASS = 0.7;

/** What is asked for: from, to, and what counts without an answer. Sizes in centimetres. */
export const ANGABEN = {
  gaeste: [1, 5000, 120],
  stunden: [0.5, 24, 5],
  jeGast: [0.2, 20, 2],
  kachel: [1, 30, 5],
  breite: [20, 2000, 120],
  hoehe: [20, 2000, 80],
  /** Width of the motif for each unit of its height. */
  seitenverhaeltnis: [0.2, 5, 1.5],
} as const;
export type Angabe = keyof typeof ANGABEN;

interface Passt {
  passt: true;
  erwartet: number;
  spalten: number;
  zeilen: number;
  /** Fields of the motif, each of which is a sticker. */
  felder: number;
  drucke: number;
  tafelBreite: number;
  tafelHoehe: number;
  /** In percent. */
  fuellung: number;
  vollNachStunden: number | null;
  /** Even the smallest board needs more photos than are expected. */
  zuKlein: boolean;
  wandBegrenzt: boolean;
}
export type Rechnung = Passt | { passt: false; grund: string; erwartet: number };

function zahl(wert: unknown, [von, bis, vorgabe]: readonly [number, number, number]): number {
  const n = Number(wert ?? Number.NaN);
  return klemmen(Number.isFinite(n) ? n : vorgabe, von, bis);
}

export function rechnen(
  angaben: Partial<Record<Angabe, unknown>> = {},
  /** The share of fields that belong to the motif, for a column count. */
  deckungFuer?: (spalten: number) => unknown,
): Rechnung {
  const von = (angabe: Angabe) => zahl(angaben[angabe], ANGABEN[angabe]);
  const [kachel, stunden] = [von('kachel'), von('stunden')];
  const erwartet = Math.round(Math.round(von('gaeste')) * von('jeGast'));
  const spaltenHoechstens = Math.min(SPALTEN.bis, Math.floor(von('breite') / kachel));
  const zeilenHoechstens = Math.floor(von('hoehe') / kachel);

  const tafeln: { spalten: number; zeilen: number; felder: number }[] = [];
  for (let spalten = SPALTEN.von; spalten <= spaltenHoechstens; spalten++) {
    const zeilen = Math.max(ZEILEN_MINDESTENS, Math.round(spalten / von('seitenverhaeltnis')));
    if (zeilen > zeilenHoechstens) break;
    const deckung = zahl(deckungFuer?.(spalten), [0.01, 1, 1]);
    tafeln.push({ spalten, zeilen, felder: Math.max(1, Math.round(spalten * zeilen * deckung)) });
  }
  const [kleinste] = tafeln;
  if (!kleinste) {
    const grund =
      'Die Wand ist für Kacheln dieser Größe zu klein (mindestens 12 Spalten und 6 Zeilen).';
    return { passt: false, grund, erwartet };
  }

  const genug = erwartet * ZIEL;
  const beste = tafeln.filter(({ felder }) => felder <= genug).at(-1);
  const { felder, spalten, zeilen } = beste ?? kleinste;
  return {
    passt: true,
    erwartet,
    spalten,
    zeilen,
    felder,
    drucke: felder,
    tafelBreite: Math.round(spalten * kachel),
    tafelHoehe: Math.round(zeilen * kachel),
    fuellung: Math.min(100, Math.round((100 * erwartet) / felder)),
    vollNachStunden: erwartet > 0 ? Math.round((10 * felder * stunden) / erwartet) / 10 : null,
    zuKlein: !beste,
    wandBegrenzt: beste !== undefined && beste === tafeln.at(-1) && felder < ENGPASS * genug,
  };
}
