/** The capture kinds, in the order in which the booth offers them, and what operators call them. */
export const MODUS_NAMEN = {
  photo: 'Foto',
  strip: 'Streifen',
  boomerang: 'Boomerang',
  gif: 'GIF',
  video: 'Video',
} as const;

/** A capture kind that a guest can choose. */
export type Modus = keyof typeof MODUS_NAMEN;
export const MODI = Object.keys(MODUS_NAMEN) as readonly Modus[];

/** The built-in colour filters, in the words that both CSS and the canvas take. */
export const FARBFILTER = {
  Original: 'none',
  Glam: 'brightness(1.1) contrast(0.92) saturate(0.85)',
  'S/W': 'grayscale(1) contrast(1.08)',
  Sepia: 'sepia(0.55) contrast(1.05)',
  Vivid: 'saturate(1.45) contrast(1.12)',
  Film: 'sepia(0.22) contrast(1.15) brightness(0.96)',
} as const;

export type Farbfilter = keyof typeof FARBFILTER;
export const FARBFILTER_NAMEN = Object.keys(FARBFILTER) as readonly Farbfilter[];
