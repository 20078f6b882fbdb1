/** A point of a tone curve: input and output, both from 0 to 255. */
export type Punkt = readonly [ein: number, aus: number];

/** What a film makes of the light. */
export interface Film {
  readonly name: string;
  readonly kurz: string;
  /** Tone curves; they begin at 0 and end at 255. */
  readonly r: readonly Punkt[];
  readonly g: readonly Punkt[];
  readonly b: readonly Punkt[];
  /** Saturation; 1 leaves it. */
  readonly saett: number;
  /** Black and white. */
  readonly sw?: true;
  /** Strength of the grain, from 0 to 1. */
  readonly korn: number;
  /** Darkness at the edge, from 0 to 1. */
  readonly rand: number;
  /** How often light gets in at the side, from 0 to 1. */
  readonly leck: number;
  /** Colour of the date. */
  readonly stempel: string;
}

const GRAU: readonly Punkt[] = [
  [0, 10],
  [60, 50],
  [128, 132],
  [200, 214],
  [255, 246],
];
const GERADE: readonly Punkt[] = [
  [0, 0],
  [255, 255],
];

/** The films in the order in which choosers show them. */
// biome-ignore format: reads as a table
export const FILMSORTEN = {
  tageslicht: {
    name: 'Tageslicht', kurz: 'warm, leicht verblasst',
    r: [[0, 18], [64, 74], [128, 140], [192, 205], [255, 248]],
    g: [[0, 14], [64, 66], [128, 130], [192, 194], [255, 240]],
    b: [[0, 26], [64, 62], [128, 116], [192, 176], [255, 222]],
    saett: 0.92, korn: 0.16, rand: 0.34, leck: 0.25, stempel: '#ff8a1f',
  },
  blitz: {
    name: 'Blitzlicht', kurz: 'hart, kühle Schatten',
    r: [[0, 0], [50, 38], [128, 136], [200, 222], [255, 255]],
    g: [[0, 4], [50, 42], [128, 134], [200, 218], [255, 252]],
    b: [[0, 16], [50, 56], [128, 132], [200, 208], [255, 240]],
    saett: 1.12, korn: 0.12, rand: 0.55, leck: 0, stempel: '#ff7a18',
  },
  silber: {
    name: 'Silber', kurz: 'Schwarzweiß mit Korn',
    r: GRAU, g: GRAU, b: GRAU,
    saett: 0, sw: true, korn: 0.26, rand: 0.42, leck: 0, stempel: '#f2f2f2',
  },
  sommer: {
    name: 'Sommer 98', kurz: 'gelbgrün, weiche Schwärzen',
    r: [[0, 34], [64, 84], [128, 146], [192, 206], [255, 244]],
    g: [[0, 30], [64, 82], [128, 144], [192, 204], [255, 236]],
    b: [[0, 30], [64, 60], [128, 104], [192, 158], [255, 200]],
    saett: 0.86, korn: 0.18, rand: 0.3, leck: 0.4, stempel: '#ff9a2a',
  },
  nachtclub: {
    name: 'Nachtclub', kurz: 'Magenta und Petrol',
    r: [[0, 24], [64, 60], [128, 142], [192, 216], [255, 255]],
    g: [[0, 8], [64, 54], [128, 120], [192, 186], [255, 236]],
    b: [[0, 52], [64, 98], [128, 150], [192, 196], [255, 232]],
    saett: 1.2, korn: 0.14, rand: 0.5, leck: 0.15, stempel: '#ff4fa0',
  },
  pur: {
    name: 'Pur', kurz: 'ohne Look',
    r: GERADE, g: GERADE, b: GERADE,
    saett: 1, korn: 0, rand: 0, leck: 0, stempel: '#ff8a1f',
  },
} as const satisfies Record<string, Film>;

export type Filmsorte = keyof typeof FILMSORTEN;
export const FILMSORTEN_IDS = Object.keys(FILMSORTEN) as Filmsorte[];
