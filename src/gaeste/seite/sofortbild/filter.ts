/** The colour filters of the instant camera, as CSS calls them. */
export const FILTER: readonly (readonly [name: string, filter: string])[] = [
  ['Original', 'none'],
  ['Glam', 'brightness(1.1) contrast(0.92) saturate(0.85)'],
  ['S/W', 'grayscale(1) contrast(1.08)'],
  ['Sepia', 'sepia(0.55) contrast(1.05)'],
  ['Vivid', 'saturate(1.45) contrast(1.12)'],
];
