/** Display typefaces: family list and weight. "VL …" families have a file of their own. */
export const SCHRIFTEN = {
  archivo: ["'Archivo', system-ui, sans-serif", '800'],
  anton: ["'Anton', 'Archivo', Impact, sans-serif", '400'],
  fraunces: ["'Fraunces', Georgia, serif", '500'],
  grotesk: ["'Space Grotesk', 'Archivo', sans-serif", '700'],
  instrument: ["'Instrument Serif', Georgia, serif", '400'],
  mono: ["'IBM Plex Mono', ui-monospace, monospace", '500'],
  fraktur: ["'VL Fraktur', 'Fraunces', Georgia, serif", '400'],
  western: ["'VL Western', 'Anton', serif", '400'],
  neonroehre: ["'VL Neonroehre', 'Archivo', sans-serif", '400'],
  pixel: ["'VL Pixel', 'IBM Plex Mono', monospace", '400'],
  strand: ["'VL Strand', 'Fraunces', cursive", '400'],
  zwanziger: ["'VL Zwanziger', 'Fraunces', serif", '400'],
  schreibmaschine: ["'VL Schreibmaschine', 'IBM Plex Mono', monospace", '400'],
  handschrift: ["'VL Handschrift', 'Fraunces', cursive", '600'],
  antiqua: ["'VL Antiqua', 'Fraunces', serif", '600'],
  schreibschrift: ["'VL Schreibschrift', 'Fraunces', cursive", '400'],
  stadion: ["'VL Stadion', 'Anton', sans-serif", '400'],
  rund: ["'VL Rund', 'Archivo', sans-serif", '600'],
  plakat: ["'VL Plakat', 'Fraunces', serif", '400'],
  grusel: ["'VL Grusel', 'Anton', sans-serif", '400'],
  schlager: ["'VL Schlager', 'Fraunces', serif", '400'],
  kreide: ["'VL Kreide', 'Archivo', sans-serif", '700'],
  ritter: ["'VL Ritter', 'Fraunces', serif", '400'],
  retro: ["'VL Retro', 'Archivo', sans-serif", '400'],
  salon: ["'VL Salon', 'Fraunces', serif", '400'],
} as const satisfies Record<string, readonly [familien: string, gewicht: string]>;
/**
 * The keys of the table above as a union of literals, so code that asks for a SchriftId cannot
 * name a typeface the table lacks. `satisfies` checks the shape of each pair without widening it,
 * and `as const` keeps the exact strings. SCHRIFT_DATEI is partial because archivo, anton,
 * fraunces, grotesk, instrument and mono have no 'VL' family. For the others three spellings must
 * agree: the key, the file name made from it, and the family in the first place of the pair.
 * familie raises just the first letter, so 'neonroehre' becomes 'VL Neonroehre', exactly as the
 * table has it.
 */
export type SchriftId = keyof typeof SCHRIFTEN;

/** The published typeface in each file /schrift/welten/<key>.woff2. */
export const SCHRIFT_DATEI: Readonly<Partial<Record<SchriftId, string>>> = {
  fraktur: 'UnifrakturMaguntia',
  western: 'Rye',
  neonroehre: 'Monoton',
  pixel: 'Press Start 2P',
  strand: 'Pacifico',
  zwanziger: 'Limelight',
  schreibmaschine: 'Special Elite',
  handschrift: 'Caveat',
  antiqua: 'Cinzel',
  schreibschrift: 'Great Vibes',
  stadion: 'Bungee',
  rund: 'Fredoka',
  plakat: 'Abril Fatface',
  grusel: 'Creepster',
  schlager: 'Shrikhand',
  kreide: 'Amatic SC',
  ritter: 'Pirata One',
  retro: 'Righteous',
  salon: 'Yeseva One',
};

/** The family name under which pages declare a typeface with a file of its own. */
export const familie = (schrift: string) =>
  `VL ${schrift.charAt(0).toUpperCase()}${schrift.slice(1)}`;
