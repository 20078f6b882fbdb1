/*
 * Rebuilds a fixed set of templates from a compact table, so that stored ones can be recognised.
 * Each row of TABELLE holds what differs, and the map behind DEFAULT_TEMPLATES expands it once at
 * load into a full Vorlage.
 */
import { WEBSEITE } from '../gemeinsam/konfiguration.ts';
import type { FormatSchluessel } from './gemeinsam/formate.ts';
import type { Vorlage } from './gemeinsam/vorlage.ts';

// The templates that earlier versions brought along. A box that never changed them lets them go;
// the comparison is by text, so the order of the fields matters.

type Zeile = [
  id: string,
  name: string,
  format: FormatSchluessel,
  /** The number of shots makes it a strip. */
  shots: number | null,
  form: 'rounded' | 'fullBleed' | null,
  /** Paper, title and lines. */
  farben: string,
  line2?: string,
];

const ADRESSE = new URL(WEBSEITE).host.replace(/^www\./, '');
const DANKE = 'Danke, dass ihr da wart';

const TABELLE: Zeile[] = [
  [
    'klassik-streifen',
    'Klassik Streifen',
    'streifen-2x6',
    3,
    null,
    '#f6f1e7 #12100d #6b6355',
    ADRESSE,
  ],
  ['klassik-foto', 'Klassik Foto', 'postkarte-4x6', null, null, '#f6f1e7 #12100d #6b6355', ADRESSE],
  ['nacht-streifen', 'Nacht Streifen', 'streifen-2x6', 4, null, '#12100d #f6f1e7 #ffc857'],
  ['nacht-foto', 'Nacht Foto', 'postkarte-4x6', null, 'rounded', '#12100d #f6f1e7 #ffc857'],
  [
    'hochzeit-creme',
    'Hochzeit Creme',
    'streifen-2x6',
    3,
    'rounded',
    '#faf6ef #3d3327 #c9a227',
    DANKE,
  ],
  [
    'hochzeit-karte',
    'Hochzeit Karte',
    'hoch-4x6',
    null,
    'rounded',
    '#faf6ef #3d3327 #c9a227',
    DANKE,
  ],
  [
    'hochzeit-eukalyptus',
    'Hochzeit Eukalyptus',
    'streifen-2x6',
    4,
    null,
    '#eef2ec #2f3a30 #7c9473',
  ],
  ['party-neon', 'Party Neon', 'streifen-2x6', 4, null, '#0d0b1a #f2f0ff #ff4fd8'],
  ['party-konfetti', 'Party Konfetti', 'quadrat-4x4', null, 'rounded', '#fff8e7 #20160b #ff7a3c'],
  ['geburtstag-magnet', 'Geburtstag Magnet', 'magnet', null, null, '#fff1f3 #3a1220 #e2607f'],
  [
    'firma-quer',
    'Firma Querformat',
    'postkarte-4x6',
    null,
    null,
    '#ffffff #111827 #2563eb',
    'Logo hier einsetzen',
  ],
  ['firma-streifen', 'Firma Streifen', 'streifen-2x6', 3, null, '#ffffff #111827 #2563eb'],
  ['messe-gross', 'Messe Großformat', 'gross-5x7', null, null, '#0f172a #f8fafc #38bdf8'],
  ['weihnachten', 'Weihnachten', 'streifen-2x6', 3, null, '#14261c #f4efe4 #c8102e'],
  ['silvester', 'Silvester', 'postkarte-4x6', null, 'fullBleed', '#0b0b12 #fdf6d8 #e8c547'],
  ['sommerfest', 'Sommerfest', 'streifen-2x6', 4, null, '#eaf6ff #0f2b3d #f2994a'],
  ['halloween', 'Halloween', 'hoch-4x6', null, null, '#160d1a #f6e9ff #ff7518'],
  ['lesezeichen', 'Lesezeichen', 'lesezeichen', 3, null, '#f4efe4 #241f18 #8a7a5c'],
  ['randlos', 'Ohne Rand', 'postkarte-4x6', null, 'fullBleed', '#000000 #ffffff #ffffff'],
];

export const DEFAULT_TEMPLATES: readonly Vorlage[] = TABELLE.map(
  ([id, name, format, shots, form, farben, line2 = '']) => {
    // Exactly one space separates the colours: '#f6f1e7 #12100d #6b6355' gives bg, fg and accent
    // in that order, and a second space would shift them. A missing colour becomes an empty
    // string.
    const [bg = '', fg = '', accent = ''] = farben.split(' ');
    // Spreading null adds no key, so shots and the form are absent rather than null when unused,
    // which matters for a comparison by text. 'nacht-foto' gets rounded: true right after format
    // and no shots; 'nacht-streifen' gets shots: 4 and kind 'strip'.
    return {
      id,
      name,
      kind: shots ? 'strip' : 'single',
      format,
      ...(shots && { shots }),
      ...(form && { [form]: true }),
      bg,
      fg,
      accent,
      title: id === 'randlos' ? '' : '{event}',
      line1: id === 'randlos' ? '' : '{date}',
      line2,
    };
  },
);
