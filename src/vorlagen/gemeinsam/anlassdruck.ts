import { ANLAESSE, type AnlassId } from '../../anlaesse/gemeinsam/anlaesse.ts';
import { WELTEN } from '../../anlaesse/gemeinsam/welt-tabelle.ts';
import { kontrast } from '../../gemeinsam/farbe.ts';
import { lesbar } from './farben.ts';
import { artdeco } from './ideen/artdeco.ts';
import { bauplan } from './ideen/bauplan.ts';
import { bogen } from './ideen/bogen.ts';
import { feuerwerk } from './ideen/feuerwerk.ts';
import { friedhof } from './ideen/friedhof.ts';
import type { Entwurf, Idee, Schriften } from './ideen/idee.ts';
import { kiosk } from './ideen/markise.ts';
import { tannengruen } from './ideen/tannengruen.ts';
import { brusttasche } from './ideen/tasche.ts';
import type { Farben } from './ideen/toene.ts';
import { torte } from './ideen/torte.ts';
import { wiesn } from './ideen/wiesn.ts';
import type { KatalogEintrag } from './katalog.ts';
import type { DruckSchrift } from './schriften.ts';

// The print designs of the occasions: each takes one of ten ideas, sets the name in a typeface of
// its own and colours everything from the occasion's world.

/** Typefaces for names, with what makes them look equally large, and the one for the day. */
const SCHRIFTEN: Partial<Record<DruckSchrift, readonly [groesse: number, tag: DruckSchrift]>> = {
  schreib: [1.3, 'versal'],
  retro: [1, 'rund'],
  rund: [1, 'rund'],
  plakat: [0.95, 'versal'],
  sans: [1, 'sans'],
  display: [1, 'sans'],
  mono: [0.9, 'mono'],
  hand: [1.25, 'rund'],
  deko: [1, 'versal'],
  serif: [1, 'versal'],
  antiqua: [1.15, 'versal'],
  versal: [1.1, 'versal'],
  fraktur: [1.1, 'versal'],
  gotisch: [1.05, 'gotisch'],
};

type Stil = readonly [idee: Idee, name: DruckSchrift, farben?: Partial<Farben>];

// biome-ignore format: reads as a table
const STILE: Readonly<Record<AnlassId, Stil>> = {
  'hochzeit':             [bogen, 'schreib', { accent: '#7C6432', deko: '#5E7A66', zwei: '#8FA58F', drei: '#C9AE74' }],
  'verlobung':            [bogen, 'schreib'],
  'geburtstag':           [torte, 'retro'],
  'kindergeburtstag':     [torte, 'rund'],
  'runder-geburtstag':    [torte, 'plakat'],
  'taufe':                [bogen, 'antiqua'],
  'jga':                  [feuerwerk, 'display'],
  'firmenfeier':          [brusttasche, 'sans'],
  'messe':                [bauplan, 'sans'],
  'produktvorstellung':   [bauplan, 'sans'],
  'jubilaeum':            [artdeco, 'versal'],
  'gala':                 [artdeco, 'deko'],
  'abiball':              [feuerwerk, 'plakat'],
  'einschulung':          [bauplan, 'hand'],
  'vereinsfest':          [kiosk, 'display'],
  'weihnachtsfeier':      [tannengruen, 'serif', { fg: '#7A0E1A', accent: '#B3192B' }],
  'silvester':            [feuerwerk, 'deko'],
  'fasching':             [kiosk, 'retro'],
  'sommerfest':           [kiosk, 'hand', { fg: '#1F5673', zwei: '#3FA7D6', drei: '#2C86B0' }],
  'halloween':            [friedhof, 'gotisch'],
  'festival':             [feuerwerk, 'display'],
  'club':                 [feuerwerk, 'deko'],
  'konzert':              [feuerwerk, 'retro'],
  'stadtfest':            [kiosk, 'retro'],
  '18-geburtstag':        [torte, 'display'],
  '30-geburtstag':        [torte, 'plakat'],
  '50-geburtstag':        [artdeco, 'deko'],
  '60-geburtstag':        [torte, 'versal'],
  'ueberraschungsparty':  [torte, 'display'],
  'polterabend':          [bogen, 'hand'],
  'silberhochzeit':       [bogen, 'schreib'],
  'babyparty':            [bogen, 'rund'],
  'kommunion':            [bogen, 'versal'],
  'jugendweihe':          [brusttasche, 'sans'],
  'einweihung':           [bauplan, 'hand'],
  'abschied':             [brusttasche, 'hand'],
  'eroeffnung':           [kiosk, 'plakat'],
  'tag-der-offenen-tuer': [bauplan, 'sans'],
  'richtfest':            [bauplan, 'fraktur'],
  'betriebsausflug':      [kiosk, 'retro'],
  'schulabschluss':       [bauplan, 'hand'],
  'uni-abschluss':        [artdeco, 'versal'],
  'sportfest':            [feuerwerk, 'display'],
  'weihnachtsmarkt':      [tannengruen, 'fraktur'],
  'tanz-in-den-mai':      [bogen, 'schreib'],
  'ostern':               [bogen, 'hand'],
  'valentinstag':         [bogen, 'schreib'],
  'public-viewing':       [feuerwerk, 'display'],
  'oktoberfest':          [wiesn, 'fraktur'],
  'schuetzenfest':        [wiesn, 'fraktur'],
  'kirmes':               [wiesn, 'plakat'],
  'weinfest':             [bogen, 'schreib'],
  'maifest':              [wiesn, 'fraktur'],
  'erntedank':            [bogen, 'hand'],
  'achtziger':            [feuerwerk, 'deko'],
  'schlagerparty':        [feuerwerk, 'retro'],
  'apres-ski':            [tannengruen, 'retro'],
  'beachparty':           [kiosk, 'hand'],
  'casino':               [artdeco, 'deko'],
  'neon-party':           [feuerwerk, 'deko'],
  'csd':                  [feuerwerk, 'display'],
  'krimi-dinner':         [friedhof, 'mono'],
  'zwanziger':            [artdeco, 'deko'],
  'hollywood':            [artdeco, 'plakat'],
  'zirkus':               [kiosk, 'plakat'],
  'western':              [kiosk, 'plakat'],
  'mittelalter':          [bogen, 'gotisch'],
  'gaming':               [bauplan, 'mono'],
  'grillfest':            [kiosk, 'hand'],
  'hennaabend':           [bogen, 'versal'],
  'zuckerfest':           [bogen, 'versal'],
  'chanukka':             [artdeco, 'versal'],
  'martinsfest':          [feuerwerk, 'hand'],
  'adventsfeier':         [tannengruen, 'serif'],
  'feuerwehrfest':        [kiosk, 'display'],
  'kohlfahrt':            [tannengruen, 'retro'],
  'neujahrsempfang':      [feuerwerk, 'versal'],
  'preisverleihung':      [artdeco, 'versal'],
  'muttertag':            [bogen, 'schreib'],
  'vatertag':             [kiosk, 'plakat'],
};

/** A card and a strip for every occasion. */
export const anlassKatalog = (): KatalogEintrag[] =>
  ANLAESSE.flatMap(({ id, name, schluss }) => {
    const [idee, namensschrift, eigene] = STILE[id];
    const [groesse, tag] = SCHRIFTEN[namensschrift] ?? [1, 'sans'];
    const farben = { ...idee.farben(WELTEN[id]), ...eigene };
    // On a ground of middle brightness the accent can't be made readable.
    const lesbareZeile = kontrast(lesbar(farben.accent, farben.bg, 40), farben.bg) >= 4.5;
    const schrift: Schriften = {
      name: namensschrift,
      groesse,
      tag,
      tagfarbe: lesbareZeile ? '@accent' : '@fg',
      ruf: schluss,
    };

    const eintrag = (art: 'Karte' | 'Streifen', entwurf: Entwurf): KatalogEintrag => ({
      id: `anl-${id}-${art.toLowerCase()}`,
      name: `${name} · ${art}`,
      anlass: id,
      anlassName: name,
      fotos: entwurf.cells.length,
      kind: art === 'Karte' ? 'single' : 'strip',
      format: entwurf.format,
      ...(art === 'Streifen' && { shots: entwurf.cells.length }),
      farben,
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
    return [eintrag('Karte', idee.karte(schrift)), eintrag('Streifen', idee.streifen(schrift))];
  });
