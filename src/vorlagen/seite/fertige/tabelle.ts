/*
 * Expands a compact table into FERTIGE, the list of ready-made layouts, once when the module
 * loads. Each row becomes one entry: the heading it stands under is its occasion, its colour
 * string is split into three, its shots decide between strip and single, and its artwork picks the
 * typeface from SCHRIFTEN. The placeholders in title and line1 are stored unfilled. A new layout
 * needs just a new row, provided its artwork exists in ART.
 */
import { WEBSEITE } from '../../../gemeinsam/konfiguration.ts';
import type { DruckSchrift } from '../../gemeinsam/schriften.ts';
import type { Vorlage } from '../../gemeinsam/vorlage.ts';
import type { KunstName } from './kunst.ts';

/** A ready-made layout, with artwork that is painted around photos and words. */
export interface Fertige
  extends Pick<
    Vorlage,
    'id' | 'name' | 'kind' | 'bg' | 'fg' | 'accent' | 'title' | 'line1' | 'line2' | 'shots'
  > {
  occasion: string;
  /**
   * Missing, not undefined, when the row says nothing about it.
   */
  rounded?: boolean;
  art: KunstName;
  /** Typeface of the name, and what makes it look as large as others. */
  schrift: readonly [schluessel: DruckSchrift, faktor: number];
}

/**
 * host keeps a port if the address names one. A WEBSEITE that is no absolute URL throws here,
 * while the module loads.
 */
const ADRESSE = new URL(WEBSEITE).host.replace(/^www\./, '');

/**
 * The typeface hangs on the artwork, not on the row, so both artDeco layouts share one. Artwork
 * without an entry, such as snow, falls back to serif at factor 1.
 */
const SCHRIFTEN: Partial<Record<KunstName, Fertige['schrift']>> = {
  weddingGold: ['schreib', 1.2],
  botanical: ['antiqua', 1.15],
  blushFloral: ['schreib', 1.2],
  artDeco: ['deko', 1],
  hearts: ['hand', 1.25],
  confettiFun: ['retro', 0.95],
  balloons: ['rund', 1],
  polaroid: ['hand', 1.2],
  corporate: ['sans', 0.95],
  cleanFrame: ['sans', 0.9],
  fireworks: ['plakat', 0.95],
  bokeh: ['plakat', 0.95],
  laurel: ['versal', 1.1],
  softSky: ['hand', 1.25],
  neonParty: ['deko', 1],
  filmEdge: ['mono', 0.85],
  minimalLine: ['sans', 0.9],
};

/**
 * The position decides the meaning: a row that sets line2 must also fill the place of rounded, if
 * need be with undefined, as 'classic' does.
 */
type Zeile = readonly [
  id: string,
  name: string,
  art: KunstName,
  /** Paper, title and lines. */
  farben: string,
  /** The number of shots makes it a strip. */
  shots: number | null,
  rounded?: boolean,
  line2?: string,
];

// biome-ignore format: reads as a table
const TABELLE: Readonly<Record<string, readonly Zeile[]>> = {
  'Hochzeit': [
    ['hochzeit_gold',  'Hochzeit Gold',       'weddingGold', '#1a1408 #ffc857 #f6f1e7', 3,    true],
    ['hochzeit_creme', 'Hochzeit Creme',      'botanical',   '#f6f1e7 #3a2f22 #b8926a', null, true, ADRESSE],
    ['hochzeit_blush', 'Hochzeit Blush',      'blushFloral', '#f3e3e0 #7a4a4a #c98f8f', 3,    true],
    ['hochzeit_deco',  'Hochzeit Art-Déco',   'artDeco',     '#12100d #ffc857 #e8d3a0', null, false],
    ['hochzeit_herz',  'Hochzeit Herzen',     'hearts',      '#f7ecec #8a4a58 #d98a9a', 3,    true],
  ],
  'Geburtstag': [
    ['geb_party',      'Party 4er',           'confettiFun', '#12100d #ffc857 #ff5d8f', 4],
    ['geb_bunt',       'Geburtstag Bunt',     'balloons',    '#fff3d6 #12100d #ff5d8f', null, true],
    ['geb_polaroid',   'Sofortbild Polaroid', 'polaroid',    '#2a2622 #f6f1e7 #ffc857', null, false],
  ],
  'Firmenfeier': [
    ['biz_dark',       'Business Dunkel',     'corporate',   '#14171c #f6f1e7 #8fd3ff', null, false],
    ['biz_clean',      'Business Clean',      'cleanFrame',  '#f6f6f4 #1a1a1a #4a5568', 3],
  ],
  'Silvester': [
    ['nye_gold',       'Silvester Gold',      'fireworks',   '#0a0a14 #ffc857 #ff5d8f', 3],
    ['nye_glanz',      'Silvester Glanz',     'bokeh',       '#101020 #f6f1e7 #ffc857', null, true],
    ['nye_deco',       'Silvester Art-Déco',  'artDeco',     '#0a0a14 #ffc857 #e8d3a0', 3],
  ],
  'Abschluss': [
    ['abi_gold',       'Abi Schwarz-Gold',    'laurel',      '#14120c #ffc857 #f6f1e7', 3],
    ['abi_modern',     'Abschluss Modern',    'corporate',   '#1c2333 #f6f1e7 #7ee081', null, true],
  ],
  'Taufe & Kommunion': [
    ['taufe_zart',     'Taufe Zart',          'softSky',     '#eaf2f8 #3a5a78 #8fbcd8', null, true],
    ['komm_weiss',     'Kommunion Weiß',      'botanical',   '#f8f6f0 #6a6355 #c9a227', 3,    true],
  ],
  'Weihnachten': [
    ['xmas_rot',       'Weihnacht Rot',       'snow',        '#2a0d0d #f6f1e7 #7ee081', 3],
    ['xmas_winter',    'Winter Edel',         'snow',        '#0f1a1a #f6f1e7 #8fd3ff', null, true],
  ],
  'Party & Standard': [
    ['neon',           'Neon Nacht',          'neonParty',   '#12100d #ff5d8f #ffc857', 3],
    ['classic',        'Classic Hell',        'filmEdge',    '#f6f1e7 #12100d #6b6355', null, undefined, ADRESSE],
    ['minimal',        'Minimal Studio',      'minimalLine', '#f6f1e7 #12100d #ff5d8f', 3,    false],
  ],
};

/**
 * Entries keep the order of the table, occasion by occasion. A heading that is a whole number
 * would jump to the front, since objects list such keys first.
 */
export const FERTIGE: readonly Fertige[] = Object.entries(TABELLE).flatMap(([occasion, zeilen]) =>
  zeilen.map(([id, name, art, farben, shots, rounded, line2 = '']): Fertige => {
    // Paper, title and accent must be separated by exactly one space; a second space would yield
    // an empty part and shift the colours after it.
    const [bg = '', fg = '', accent = ''] = farben.split(' ');
    // Spreading null or false adds nothing, so a single gets no shots key, while an explicit
    // rounded: false is kept. The row 'geb_party' becomes 'lib_geb_party', a strip with 4 shots,
    // an empty line2 and no rounded key.
    return {
      id: `lib_${id}`,
      occasion,
      name,
      kind: shots ? 'strip' : 'single',
      bg,
      fg,
      accent,
      title: '{event}',
      line1: '{date}',
      line2,
      ...(shots && { shots }),
      ...(rounded !== undefined && { rounded }),
      art,
      schrift: SCHRIFTEN[art] ?? ['serif', 1],
    };
  }),
);
