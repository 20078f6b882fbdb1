/*
 * Suggests a housing and a film for an occasion out of two fixed tables. An occasion's own row
 * comes first, then the row of its look, and a fixed pair stands behind both, so that unknown
 * occasions get a complete suggestion too.
 */
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import type { Filmsorte } from './filmsorten.ts';
import type { GehaeuseId } from './gehaeuse.ts';

/**
 * The position carries the meaning: vorschlag takes a pair apart by order, the housing first and
 * the film second.
 */
type Paar = readonly [GehaeuseId, Filmsorte];

// biome-ignore format: reads as a table
const JE_ANLASS: Readonly<Record<string, Paar>> = {
  oktoberfest:        ['tracht',  'tageslicht'],
  maifest:            ['tracht',  'sommer'],
  schuetzenfest:      ['kraft',   'tageslicht'],
  kirmes:             ['klassik', 'blitz'],
  weinfest:           ['kraft',   'sommer'],
  erntedank:          ['kraft',   'tageslicht'],
  hochzeit:           ['edel',    'tageslicht'],
  verlobung:          ['edel',    'silber'],
  silberhochzeit:     ['edel',    'silber'],
  gala:               ['edel',    'silber'],
  kindergeburtstag:   ['pastell', 'sommer'],
  babyparty:          ['pastell', 'tageslicht'],
  taufe:              ['pastell', 'tageslicht'],
  kommunion:          ['edel',    'tageslicht'],
  produktvorstellung: ['eigen',   'pur'],
  club:               ['nacht',   'nachtclub'],
  'neon-party':       ['nacht',   'nachtclub'],
  festival:           ['nacht',   'blitz'],
  halloween:          ['nacht',   'silber'],
  silvester:          ['nacht',   'blitz'],
  achtziger:          ['nacht',   'nachtclub'],
  beachparty:         ['klassik', 'sommer'],
  sommerfest:         ['klassik', 'sommer'],
  'krimi-dinner':     ['edel',    'silber'],
  casino:             ['nacht',   'blitz'],
  'apres-ski':        ['klassik', 'blitz'],
  polterabend:        ['kraft',   'blitz'],
  firmenfeier:        ['eigen',   'tageslicht'],
  messe:              ['eigen',   'pur'],
  eroeffnung:         ['eigen',   'blitz'],
};

/** For occasions without a row of their own, by the look that they bring. */
const JE_OPTIK: Readonly<Record<string, Paar>> = {
  samt: ['edel', 'tageslicht'],
  konfetti: ['klassik', 'blitz'],
  studio: ['edel', 'pur'],
  nacht: ['nacht', 'nachtclub'],
};

/** The housing and the film that suit an occasion. */
export function vorschlag(anlass: string, optik = ''): { gehaeuse: GehaeuseId; look: Filmsorte } {
  // Each ?? moves on only where the lookup before it gave null or undefined. So 'gala' gives edel
  // and silber whatever optik says, an unlisted occasion with optik 'studio' gives edel and pur,
  // and one with neither row ends at klassik and tageslicht.
  const [gehaeuse, look] = eintrag(JE_ANLASS, anlass) ??
    eintrag(JE_OPTIK, optik) ?? ['klassik', 'tageslicht'];
  return { gehaeuse, look };
}
