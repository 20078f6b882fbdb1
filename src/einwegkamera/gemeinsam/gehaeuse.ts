import { kanaele } from '../../gemeinsam/farbe.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { farbe as farbwert } from '../../gemeinsam/pruefen.ts';

export type Muster = 'streifen' | 'fasern' | 'linien' | 'punkte' | 'rauten' | 'keins';

/** What the guest seems to hold in the hand. */
export interface Gehaeuse {
  readonly name: string;
  readonly kurz: string;
  /** Colour of the body, and of the band across it. */
  readonly grund: string;
  readonly band: string;
  /** Text on the body, and on the band. */
  readonly schrift: string;
  readonly bandSchrift: string;
  readonly muster: Muster;
}

type Zeile = readonly [
  name: string,
  kurz: string,
  grund: string,
  band: string,
  schrift: string,
  bandSchrift: string,
  muster: Muster,
];

// biome-ignore format: reads as a table
const TABELLE = {
  klassik: ['Klassik',      'Gelb und Schwarz',   '#f3c623', '#141414', '#141414', '#f3c623', 'streifen'],
  kraft:   ['Kraftpapier',  'braun, rustikal',    '#c49a6c', '#f4ece0', '#2b1d10', '#2b1d10', 'fasern'],
  edel:    ['Edel',         'Weiß und Gold',      '#f7f4ee', '#b8924a', '#2a2520', '#fffaf0', 'linien'],
  nacht:   ['Nacht',        'Schwarz mit Neon',   '#17151c', '#ff3d8b', '#f4f1fa', '#17151c', 'punkte'],
  pastell: ['Pastell',      'Mint und Rosé',      '#bfe6d6', '#f6c9d2', '#2c3a36', '#2c3a36', 'punkte'],
  tracht:  ['Tracht',       'Blau-weiße Rauten',  '#ffffff', '#1f5fae', '#163e70', '#ffffff', 'rauten'],
  eigen:   ['Eigene Farbe', 'deine Markenfarbe',  '#3d5afe', '#ffffff', '#ffffff', '#1b1b1b', 'keins'],
} as const satisfies Record<string, Zeile>;

export type GehaeuseId = keyof typeof TABELLE;
export const GEHAEUSE_IDS = Object.keys(TABELLE) as GehaeuseId[];

/** The housings in the order in which choosers show them. */
export const GEHAEUSE = Object.fromEntries(
  Object.entries(TABELLE).map(([id, [name, kurz, grund, band, schrift, bandSchrift, muster]]) => [
    id,
    { name, kurz, grund, band, schrift, bandSchrift, muster },
  ]),
) as Record<GehaeuseId, Gehaeuse>;

const HELL_AB = 150;
const DUNKEL = '#141414';
const WEISS = '#ffffff';

function istHell(farbe: string): boolean {
  const [r = 0, g = 0, b = 0] = kanaele(farbe);
  return 0.299 * r + 0.587 * g + 0.114 * b > HELL_AB;
}

/** The housing of a camera. The operator's own colour brings the text that can be read on it. */
export function gehaeuse(id: unknown, farbe: unknown = ''): Gehaeuse {
  const gewaehlt = eintrag(GEHAEUSE, id) ?? GEHAEUSE.klassik;
  if (id !== 'eigen' || typeof farbe !== 'string' || !farbwert(farbe)) return gewaehlt;
  const [text, gegen] = istHell(farbe) ? [DUNKEL, WEISS] : [WEISS, DUNKEL];
  return { ...gewaehlt, grund: farbe, schrift: text, band: text, bandSchrift: gegen };
}
