import { ANLAESSE } from '../../anlaesse/gemeinsam/anlaesse.ts';
import { artdeco } from './ideen/artdeco.ts';
import { bauplan } from './ideen/bauplan.ts';
import { bogen } from './ideen/bogen.ts';
import { feuerwerk } from './ideen/feuerwerk.ts';
import { friedhof } from './ideen/friedhof.ts';
import type { Entwurf, Idee, Schriften } from './ideen/idee.ts';
import { kiosk } from './ideen/markise.ts';
import { tannengruen } from './ideen/tannengruen.ts';
import { brusttasche } from './ideen/tasche.ts';
import { torte } from './ideen/torte.ts';
import { wiesn } from './ideen/wiesn.ts';
import type { KatalogEintrag } from './katalog.ts';

interface Stil {
  idee: Idee;
  schrift: Schriften;
  farben: KatalogEintrag['farben'];
}

const STILE: Record<string, Stil> = {
  hochzeit: {
    idee: bogen,
    schrift: { name: 'schreib', groesse: 1.3, tag: 'versal' },
    farben: {
      bg: '#F4EDE1',
      fg: '#24382F',
      accent: '#8A7140',
      deko: '#5E7A66',
      zwei: '#8FA58F',
      drei: '#C9AE74',
    },
  },
  geburtstag: {
    idee: torte,
    schrift: { name: 'retro', groesse: 1, tag: 'rund' },
    farben: {
      bg: '#1E4FD8',
      fg: '#FFFFFF',
      accent: '#FFD23F',
      deko: '#FF5D8F',
      zwei: '#163BA6',
      drei: '#FFFFFF',
    },
  },
  firmenfeier: {
    idee: brusttasche,
    schrift: { name: 'sans', groesse: 1, tag: 'sans' },
    farben: {
      bg: '#0F2A2E',
      fg: '#F1F7F5',
      accent: '#7FD1B9',
      deko: '#275A64',
      zwei: '#08191C',
      drei: '#F1F7F5',
    },
  },
  sommerfest: {
    idee: kiosk,
    schrift: { name: 'hand', groesse: 1.25, tag: 'rund' },
    farben: {
      bg: '#FFF3B0',
      fg: '#1F5673',
      accent: '#E8722A',
      deko: '#FFFFFF',
      zwei: '#3FA7D6',
      drei: '#2C86B0',
    },
  },
  gala: {
    idee: artdeco,
    schrift: { name: 'deko', groesse: 1, tag: 'versal' },
    farben: {
      bg: '#0D0D0D',
      fg: '#F2E9D8',
      accent: '#C9A55A',
      deko: '#1C1C1C',
      zwei: '#F2E9D8',
      drei: '#C9A55A',
    },
  },
  weihnachtsfeier: {
    idee: tannengruen,
    schrift: { name: 'serif', groesse: 1, tag: 'versal' },
    farben: {
      bg: '#F6EAD0',
      fg: '#7A0E1A',
      accent: '#B3192B',
      deko: '#2E6B4A',
      zwei: '#1F4F36',
      drei: '#5A3A22',
    },
  },
  silvester: {
    idee: feuerwerk,
    schrift: { name: 'deko', groesse: 1, tag: 'versal' },
    farben: {
      bg: '#0A0F2C',
      fg: '#FFFFFF',
      accent: '#F5C451',
      deko: '#FFFFFF',
      zwei: '#121A44',
      drei: '#F5C451',
    },
  },
  oktoberfest: {
    idee: wiesn,
    schrift: { name: 'fraktur', groesse: 1.1, tag: 'versal' },
    farben: {
      bg: '#FFFFFF',
      fg: '#1C5AA6',
      accent: '#1C5AA6',
      deko: '#4E93DB',
      zwei: '#E7B04A',
      drei: '#164A8A',
    },
  },
  halloween: {
    idee: friedhof,
    schrift: { name: 'gotisch', groesse: 1, tag: 'gotisch' },
    farben: {
      bg: '#1B1026',
      fg: '#F3E9FF',
      accent: '#FF7B1C',
      deko: '#E3660F',
      zwei: '#2A1A3A',
      drei: '#9BE564',
    },
  },
  messe: {
    idee: bauplan,
    schrift: { name: 'sans', groesse: 1, tag: 'sans' },
    farben: {
      bg: '#0B3D91',
      fg: '#FFFFFF',
      accent: '#5CE1E6',
      deko: '#1B4FA6',
      zwei: '#082E6E',
      drei: '#FFFFFF',
    },
  },
};

/** The designs of the occasions: a card and a strip each. */
export const anlassKatalog = (): KatalogEintrag[] =>
  ANLAESSE.flatMap(({ id, name }) => {
    const stil = STILE[id];
    if (!stil) return [];
    const eintrag = (art: 'Karte' | 'Streifen', entwurf: Entwurf): KatalogEintrag => ({
      id: `anl-${id}-${art.toLowerCase()}`,
      name: `${name} · ${art}`,
      anlass: id,
      kind: art === 'Karte' ? 'single' : 'strip',
      format: entwurf.format,
      ...(art === 'Streifen' && { shots: entwurf.cells.length }),
      farben: stil.farben,
      title: '{event}',
      line1: '{date}',
      line2: '',
      layout: {
        cells: entwurf.cells,
        texts: entwurf.texts,
        images: [],
        qr: null,
        extras: entwurf.extras ?? [],
      },
      kunst: entwurf.kunst,
    });
    return [
      eintrag('Karte', stil.idee.karte(stil.schrift)),
      eintrag('Streifen', stil.idee.streifen(stil.schrift)),
    ];
  });
