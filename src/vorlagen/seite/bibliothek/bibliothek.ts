/*
 * Crosses each occasion with each layout into a catalogue entry, with the layouts of one occasion
 * next to each other in the list. For every pair, entwurf asks the layout for its sheet, handing
 * it the figures of the occasion's world, and turns print pixels into fractions of the sheet.
 * farbenVon gives the entry its colours from the same world, by one of two routes depending on
 * whether the layout is printed on light paper. Nothing is kept between calls, so bibliothek()
 * builds the whole list anew each time.
 */
import type { AnlassId } from '../../../anlaesse/gemeinsam/anlaesse.ts';
import { WELTEN } from '../../../anlaesse/gemeinsam/welt-tabelle.ts';
import { gemischt, istHellerGrund, lesbar, WEISS } from '../../../gemeinsam/farbe.ts';
import { handschriftVon } from '../../gemeinsam/anlassdruck.ts';
import { layoutVon } from '../../gemeinsam/blattlayout.ts';
import { FORMATE } from '../../gemeinsam/formate.ts';
import { aufGrund, aufPapier, type Farben } from '../../gemeinsam/ideen/toene.ts';
import type { KatalogEintrag } from '../../gemeinsam/katalog.ts';
import { AUFBAUTEN, type Aufbau } from './aufbauten.ts';

// The catalogue of print designs: every layout for every occasion that people celebrate most.

type Zeile = readonly [
  id: string,
  name: string,
  spruch: string,
  /** Whose world it wears, when that is not its own id. */
  welt?: AnlassId,
];

// biome-ignore format: reads as a table
const ANLAESSE: readonly Zeile[] = [
  ['hochzeit',          'Hochzeit',           'Für immer wir'],
  ['verlobung',         'Verlobung',          'Wir haben Ja gesagt'],
  ['geburtstag',        'Geburtstag',         'Hoch sollst du leben'],
  ['kindergeburtstag',  'Kindergeburtstag',   'Hurra, ein Jahr größer'],
  ['runder-geburtstag', 'Runder Geburtstag',  'Jetzt geht’s rund'],
  ['babyparty',         'Babyparty',          'Bald sind wir mehr'],
  ['taufe',             'Taufe',              'Schön, dass es dich gibt'],
  ['kommunion',         'Kommunion und Konfirmation', 'Ein Tag voller Licht'],
  ['jga',               'Junggesellenabschied', 'Einmal noch die Nacht durch'],
  ['valentinstag',      'Valentinstag',       'Du und ich'],
  ['firmenfeier',       'Firmenfeier',        'Gemeinsam gefeiert'],
  ['messe',             'Messe',              'Schön, dass Sie da waren'],
  ['jubilaeum',         'Jubiläum',           'Danke für all die Jahre'],
  ['gala',              'Gala und Ball',      'Ein Abend zum Festhalten'],
  ['abschluss',         'Abschluss',          'Wir haben’s geschafft',    'abiball'],
  ['vereinsfest',       'Vereinsfest',        'Zusammen macht’s Spaß'],
  ['festival',          'Festival',           'Laut, lang, unvergessen'],
  ['sommerfest',        'Sommerfest',         'So schmeckt der Sommer'],
  ['oktoberfest',       'Oktoberfest',        'O’zapft is'],
  ['halloween',         'Halloween',          'Süßes oder Saures'],
  ['weihnachtsfeier',   'Weihnachtsfeier',    'Frohe Weihnachten'],
  ['silvester',         'Silvester',          'Auf ein gutes neues Jahr'],
  ['karneval',          'Karneval',           'Helau und Alaaf',          'fasching'],
  ['ostern',            'Ostern',             'Frohe Ostern'],
];

/**
 * The type check refuses an id that no layout could have, but it does not notice a style missing
 * here; the library test does, as it looks up the style of each entry in this list.
 */
const STILE = [
  { id: 'klassisch', name: 'Klassisch' },
  { id: 'plakat', name: 'Plakat' },
  { id: 'album', name: 'Album' },
  { id: 'verspielt', name: 'Verspielt' },
] satisfies { id: Aufbau['stil']; name: string }[];

/** The ink that figures are detailed with. */
const FIGURENTINTE = '#1B1030';

/** Worlds that need a colour of their own on light paper. */
const AUF_PAPIER: Partial<Record<AnlassId, Partial<Farben>>> = {
  hochzeit: { deko: '#B8985A' },
  halloween: { bg: '#FFF1DF', zwei: '#F7C99B' },
};

/**
 * Light paper gets mixed, softened tones and may be overruled by AUF_PAPIER; the other route takes
 * the world's tones as they come and ignores that table.
 */
function farbenVon(welt: AnlassId, papier: boolean): Farben {
  if (papier) {
    // From here on `papier` is a colour and hides the boolean parameter of the same name.
    const { papier, tinte, bunt, zeile } = aufPapier(WELTEN[welt]);
    // Whole sheets in a loud colour are too much.
    const bg = gemischt(papier, WEISS, 0.45);
    const grund = WELTEN[welt].farben[0];
    // The world's own colours are spread last and replace finished values without any new mixing.
    // So hochzeit changes deko while zwei stays mixed from bunt, and halloween has to bring a zwei
    // along with its bg.
    return {
      bg,
      fg: tinte,
      // Bands in the ground of the booth's own screen, unless that is light as well.
      accent: istHellerGrund(grund) ? zeile : lesbar(grund, bg, 40, true),
      deko: bunt,
      zwei: gemischt(bg, bunt, 0.3),
      drei: FIGURENTINTE,
      ...AUF_PAPIER[welt],
    };
  }
  const { grund, flaeche, knopf, zustand, schrift } = aufGrund(WELTEN[welt]);
  return {
    bg: grund,
    fg: schrift,
    accent: knopf,
    deko: zustand,
    zwei: flaeche,
    drei: FIGURENTINTE,
  };
}

/**
 * Builds one entry. The layout's id becomes the end of the entry's id, so two layouts must not
 * share one. The library test allows names of 60 characters: "Kommunion und Konfirmation" and the
 * separator use 29, which leaves 31 for the layout's name.
 */
function entwurf([id, anlassName, spruch, eigene]: Zeile, aufbau: Aufbau): KatalogEintrag {
  // The cast is not checked by the compiler. A row whose id has no world must name one in its
  // fourth place, or reading the figures below throws. "abschluss" wears "abiball" this way but
  // keeps its own id in the entry.
  const welt = eigene ?? (id as AnlassId);
  const { b, h } = FORMATE[aufbau.format];
  const blatt = aufbau.blatt(WELTEN[welt].figuren);
  // Four photo cells give kind "strip" with fotos and shots of 4; a single cell gives "single",
  // and the shots key is then left out altogether.
  const fotos = blatt.fotos.length;
  // Only a series brings as many different photos.
  const kind = fotos > 1 ? 'strip' : 'single';
  // Position and size in print pixels, divided below by the sheet's width or height: an x of 300
  // on a sheet 1200 wide becomes 0.25. A layout without a logo gets no such key.
  const { logo } = aufbau;
  return {
    id: `bib-${id}-${aufbau.id}`,
    name: `${anlassName} · ${aufbau.name}`,
    anlass: id,
    anlassName,
    stil: aufbau.stil,
    kind,
    format: aufbau.format,
    fotos,
    ...(kind === 'strip' && { shots: fotos }),
    farben: farbenVon(welt, aufbau.papier),
    title: '{event}',
    line1: '{date}',
    line2: blatt.spruch ? spruch : '',
    layout: layoutVon(blatt, { b, h }, { ...handschriftVon(welt, '@fg', '@fg'), spruch }),
    kunst: [...(blatt.hinten ? [{ z: 1, svg: blatt.hinten }] : []), { z: 20, svg: blatt.vorn }],
    ...(logo && { logo: { x: logo[0] / b, y: logo[1] / h, w: logo[2] / b, h: logo[3] / h } }),
  };
}

/** What is served as /vorlagen-bibliothek.json; neighbours in the list differ in their layout. */
export const bibliothek = () => ({
  vorlagen: ANLAESSE.flatMap((anlass) => AUFBAUTEN.map((aufbau) => entwurf(anlass, aufbau))),
  anlaesse: ANLAESSE.map(([id, name]) => ({ id, name })),
  stile: STILE,
});
