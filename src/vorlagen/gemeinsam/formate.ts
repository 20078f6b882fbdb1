/** A sheet size; `b` and `h` are print pixels at 300 dpi, and every print is exactly that large. */
export interface Format {
  name: string;
  kurz: string;
  b: number;
  h: number;
  /**
   * Width before height, like `b` and `h`, which are these inches times 300: 2.5 × 3.5 inches make
   * 750 × 1050 pixels.
   */
  zoll: readonly [breite: number, hoehe: number];
  /** Bleed in print pixels. */
  rand: number;
}

export const FORMATE = {
  'streifen-2x6': {
    name: 'Streifen 2×6″',
    kurz: 'Streifen 5×15 cm',
    b: 600,
    h: 1800,
    zoll: [2, 6],
    rand: 15,
  },
  'postkarte-4x6': {
    name: 'Postkarte 4×6″ quer',
    kurz: 'Foto 15×10 cm',
    b: 1800,
    h: 1200,
    zoll: [6, 4],
    rand: 15,
  },
  'hoch-4x6': {
    name: 'Postkarte 4×6″ hoch',
    kurz: 'Foto 10×15 cm',
    b: 1200,
    h: 1800,
    zoll: [4, 6],
    rand: 15,
  },
  'quadrat-4x4': {
    name: 'Quadrat 4×4″',
    kurz: 'Quadrat 10×10 cm',
    b: 1200,
    h: 1200,
    zoll: [4, 4],
    rand: 15,
  },
  'gross-5x7': {
    name: 'Groß 5×7″',
    kurz: 'Groß 13×18 cm',
    b: 1500,
    h: 2100,
    zoll: [5, 7],
    rand: 15,
  },
  magnet: {
    name: 'Magnet 2,5×3,5″',
    kurz: 'Magnet 6×9 cm',
    b: 750,
    h: 1050,
    zoll: [2.5, 3.5],
    rand: 12,
  },
  lesezeichen: {
    name: 'Lesezeichen 2×7″',
    kurz: 'Lesezeichen',
    b: 600,
    h: 2100,
    zoll: [2, 7],
    rand: 15,
  },
} as const satisfies Record<string, Format>;
/**
 * A key added to FORMATE joins this type by itself, but `papierFuer` puts it on the narrow roll
 * unless it is named there.
 */
export type FormatSchluessel = keyof typeof FORMATE;

/**
 * Looks at own keys only, so an inherited name such as "toString" is no format.
 */
export const istFormat = (wert: unknown): wert is FormatSchluessel =>
  typeof wert === 'string' && Object.hasOwn(FORMATE, wert);

/** The paper roll that a format needs; the others are cut from the narrow one. */
export const papierFuer = (format: FormatSchluessel): '10x15' | '13x18' =>
  format === 'gross-5x7' || format === 'lesezeichen' ? '13x18' : '10x15';

interface MitFormat {
  kind?: string;
  format?: string;
}

/**
 * A known format wins over `kind`. With a missing or unknown one, "strip" gives the 2×6 strip, and
 * everything else, null included, the landscape postcard.
 */
export function formatSchluessel(vorlage?: MitFormat | null): FormatSchluessel {
  if (istFormat(vorlage?.format)) return vorlage.format;
  return vorlage?.kind === 'strip' ? 'streifen-2x6' : 'postkarte-4x6';
}

/**
 * Finds an entry for any input because the key has passed through the fallback above, so callers
 * need no check for undefined.
 */
export const formatVon = (vorlage?: MitFormat | null): Format => FORMATE[formatSchluessel(vorlage)];
