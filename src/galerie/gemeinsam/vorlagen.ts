/** The ready-made designs of the gallery editor: three for each occasion. */
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import type { Galerieoptikname } from './galerieoptiken.ts';
import {
  type ANLAESSE,
  type BEWEGUNGEN,
  type KOPFARTEN,
  type Layout,
  STIL_STANDARD,
  type Stil,
} from './gestalt.ts';
import type { Galerieprojekt } from './projekt.ts';

/**
 * One of the entries of `ANLAESSE`, so an occasion added there fails to compile until `BEISPIELE`
 * has its samples. A project may also hold an empty occasion, which this type does not contain;
 * that is why the functions below take a plain string and cope with one they do not know.
 */
export type Anlass = (typeof ANLAESSE)[number];

/** What stands in the samples and in empty fields. */
export const BEISPIELE: Readonly<
  Record<Anlass, { name: string; titel: string; untertitel: string; oberzeile: string }>
> = {
  hochzeit: {
    name: 'Hochzeit',
    titel: 'Lena & Tom',
    untertitel: '14. Juni · Gut Hohenhaus',
    oberzeile: 'Die Hochzeit von',
  },
  geburtstag: {
    name: 'Geburtstag',
    titel: 'Miras 30.',
    untertitel: 'Danke, dass ihr gefeiert habt',
    oberzeile: 'Wir feiern',
  },
  firma: {
    name: 'Firma',
    titel: 'Sommerfest 2026',
    untertitel: 'Muster GmbH · Team Nord',
    oberzeile: 'Rückblick',
  },
  sport: {
    name: 'Sport',
    titel: 'Stadtlauf 2026',
    untertitel: 'Alle Läuferinnen und Läufer',
    oberzeile: 'Im Ziel',
  },
  party: {
    name: 'Party',
    titel: 'Silvester 2026',
    untertitel: 'Was für eine Nacht',
    oberzeile: 'Danke fürs Feiern',
  },
  babyparty: {
    name: 'Babyparty',
    titel: 'Willkommen, Emil',
    untertitel: 'Babyparty · 3. Mai',
    oberzeile: 'Unsere Babyparty',
  },
  abschluss: {
    name: 'Abschluss',
    titel: 'Abi 2026',
    untertitel: 'Wir haben es geschafft',
    oberzeile: 'Jahrgang 2026',
  },
  festival: {
    name: 'Festival',
    titel: 'Open Air 2026',
    untertitel: 'Drei Tage, eine Bühne',
    oberzeile: 'Live',
  },
  reisen: {
    name: 'Reisen',
    titel: 'Lissabon',
    untertitel: 'Eine Woche Sonne',
    oberzeile: 'Grüße aus',
  },
  portraet: {
    name: 'Porträt',
    titel: 'Porträts',
    untertitel: 'Studio-Tag 2026',
    oberzeile: 'Fotostudio',
  },
};

/** What a design sets; pictures, texts and everything of the sharing stay as they are. */
export interface Entwurf extends Omit<Stil, 'effekt'> {
  /**
   * `passendeOptiken` gathers this column for one occasion, so a look that is changed in the table
   * also changes what counts as fitting there.
   */
  optik: Galerieoptikname;
  /**
   * Just the `art` of a gallery's layout. Whatever else the layout object holds is neither set by
   * a design nor looked at by `getroffen`.
   */
  layout: Layout['art'];
  /**
   * Again the `art` alone: the file name of the title picture and `bewusst` stay out of it, so
   * choosing another picture does not turn a gallery away from its design.
   */
  kopf: (typeof KOPFARTEN)[number];
  /**
   * A key of `BEWEGUNGEN`. Standing still is a value of its own, `aus`, as in the row
   * `zurueckhaltend`, and not a missing one; a missing one counts as `einblenden` in `getroffen`.
   */
  bewegung: keyof typeof BEWEGUNGEN;
}

/**
 * The settings of a design together with what a choice of designs needs to show it. `getroffen`
 * compares the id and the settings; `name` and `text` can be reworded without any effect on
 * galleries.
 */
export interface Vorlage extends Entwurf {
  /**
   * Occasion and key joined by a hyphen, such as `hochzeit-garten`. Projects keep this id in their
   * `vorlage`, so a renamed occasion or key in the table means that galleries made with the design
   * no longer match it.
   */
  id: string;
  name: string;
  /**
   * Written by hand and tied to the other columns by nothing: whoever changes the form or the edge
   * of a design has to change its words as well.
   */
  text: string;
}

/**
 * The place in the row decides what a value means, and the destructuring in `VORLAGEN` repeats the
 * same order. The compiler checks each cell against its column, so a pattern in the place of an
 * edge is noticed where the two lists of values differ. Key, name and text are all plain strings;
 * swapping those goes unnoticed.
 */
type Zeile = readonly [
  anlass: Anlass,
  schluessel: string,
  name: string,
  text: string,
  optik: Galerieoptikname,
  layout: Entwurf['layout'],
  kopf: Entwurf['kopf'],
  bewegung: Entwurf['bewegung'],
  form: Stil['form'],
  muster: Stil['muster'],
  uebergang: Stil['uebergang'],
  motiv: Stil['motiv'],
];

// biome-ignore format: reads as a table
const TABELLE: readonly Zeile[] = [
  ['hochzeit',   'garten',         'Garten',        'Bild im Torbogen, Olivenzweig, Salbei',              'salbei',   'mosaik',   'bild',     'einblenden', 'bogen',    'koernung', 'gerade',  'zweig'],
  ['hochzeit',   'liebesbrief',    'Liebesbrief',   'Titel mittig im Lorbeer, Bogen-Übergang, Polaroids', 'rose',     'polaroid', 'bild',     'entwickeln', 'mittig',   'punkte',   'bogen',   'lorbeer'],
  ['hochzeit',   'klassisch',      'Klassisch',     'Magazin-Aufbau auf Papier, Bilder in Zeilen',        'papier',   'zeilen',   'bild',     'einblenden', 'magazin',  'linien',   'gerade',  'linie'],
  ['geburtstag', 'konfetti',       'Konfetti',      'Plakat mit Funken, Zackenkante, Konfetti',           'konfetti', 'raster',   'farbe',    'aufploppen', 'plakat',   'konfetti', 'zacken',  'funken'],
  ['geburtstag', 'tortenstueck',   'Tortenstück',   'Pastell, Bild im Bogen, Sterne',                     'pastell',  'polaroid', 'bild',     'aufploppen', 'bogen',    'punkte',   'gerade',  'sterne'],
  ['geburtstag', 'abendrunde',     'Abendrunde',    'dunkel, Titel mittig, Welle, Bühne',                 'nacht',    'buehne',   'bild',     'einblenden', 'mittig',   'keins',    'welle',   'sterne'],
  ['firma',      'serioes',        'Seriös',        'Magazin in Marine, Bühne mit großen Bildern',        'marine',   'buehne',   'bild',     'einblenden', 'magazin',  'linien',   'gerade',  'linie'],
  ['firma',      'markant',        'Markant',       'Plakat in Kobaltblau, schräge Kante',                'studio',   'mosaik',   'bild',     'einblenden', 'plakat',   'keins',    'schraeg', 'tempo'],
  ['firma',      'zurueckhaltend', 'Zurückhaltend', 'Papier, Titel mittig, ohne Bewegung',                'papier',   'raster',   'schlicht', 'aus',        'mittig',   'keins',    'gerade',  'linie'],
  ['sport',      'zielfoto',       'Zielfoto',      'Plakat in Neongelb, Tempo, schräge Kante',           'volt',     'film',     'bild',     'aufploppen', 'plakat',   'linien',   'schraeg', 'tempo'],
  ['sport',      'trikot',         'Trikot',        'Magazin in Kobaltblau, Bühne',                       'studio',   'buehne',   'bild',     'aufploppen', 'magazin',  'punkte',   'gerade',  'tempo'],
  ['sport',      'sieger',         'Siegertreppe',  'Vollbild mit Lorbeer, Filmkorn',                     'schlicht', 'mosaik',   'bild',     'einblenden', 'vollbild', 'koernung', 'schraeg', 'lorbeer'],
  ['party',      'clubnacht',      'Clubnacht',     'Plakat, getöntes Bild, Riss-Kante',                  'nacht',    'mosaik',   'bild',     'aufploppen', 'plakat',   'koernung', 'riss',    'funken'],
  ['party',      'pinnwand',       'Pinnwand',      'Konfetti, Bild im Bogen, Polaroids',                 'konfetti', 'polaroid', 'bild',     'aufploppen', 'bogen',    'konfetti', 'gerade',  'funken'],
  ['party',      'sommernacht',    'Sommernacht',   'Orange, Sonne, Wellen',                              'sonne',    'raster',   'farbe',    'aufploppen', 'mittig',   'wellen',   'welle',   'sonne'],
  ['babyparty',  'wolke',          'Wolke',         'Pastell, Wolke, weiche Welle',                       'pastell',  'raster',   'farbe',    'einblenden', 'mittig',   'wellen',   'welle',   'wolken'],
  ['babyparty',  'fotoalbum',      'Fotoalbum',     'Rosé, Bild im Bogen, Sterne',                        'rose',     'polaroid', 'bild',     'entwickeln', 'bogen',    'punkte',   'gerade',  'sterne'],
  ['babyparty',  'fruehling',      'Frühling',      'Salbei im Magazin-Aufbau, Zweig, Bühne',             'salbei',   'buehne',   'bild',     'einblenden', 'magazin',  'keins',    'gerade',  'zweig'],
  ['abschluss',  'feierlich',      'Feierlich',     'Nachtblau und Gold, Lorbeer, Zeilen',                'gold',     'zeilen',   'bild',     'einblenden', 'mittig',   'linien',   'bogen',   'lorbeer'],
  ['abschluss',  'ball',           'Abschlussball', 'Samt, Bild im Bogen, Sterne',                        'samt',     'mosaik',   'bild',     'entwickeln', 'bogen',    'koernung', 'gerade',  'sterne'],
  ['abschluss',  'jahrgang',       'Jahrgang',      'Plakat in Marine, schräge Kante',                    'marine',   'polaroid', 'bild',     'aufploppen', 'plakat',   'punkte',   'schraeg', 'sterne'],
  ['festival',   'buehne',         'Bühne',         'Plakat in Orange, Sonne, Riss-Kante',                'sonne',    'film',     'bild',     'aufploppen', 'plakat',   'koernung', 'riss',    'sonne'],
  ['festival',   'neon',           'Neon',          'Magazin in Schwarz und Neongelb, Bühne',             'volt',     'buehne',   'bild',     'aufploppen', 'magazin',  'keins',    'gerade',  'funken'],
  ['festival',   'bunt',           'Bunt',          'Konfetti, Funken, Zackenkante',                      'konfetti', 'mosaik',   'farbe',    'aufploppen', 'mittig',   'konfetti', 'zacken',  'funken'],
  ['reisen',     'postkarte',      'Postkarte',     'Bild im Bogen, Poststempel, Wellen',                 'sand',     'polaroid', 'bild',     'entwickeln', 'bogen',    'wellen',   'gerade',  'stempel'],
  ['reisen',     'tagebuch',       'Reisetagebuch', 'Papier, Stempel, Bilder in Zeilen',                  'papier',   'zeilen',   'bild',     'einblenden', 'magazin',  'koernung', 'gerade',  'stempel'],
  ['reisen',     'diafilm',        'Diafilm',       'Vollbild, Sonne, Riss-Kante, Film',                  'nacht',    'film',     'bild',     'entwickeln', 'vollbild', 'keins',    'riss',    'sonne'],
  ['portraet',   'galerie',        'Galerie',       'Anthrazit, Bildecken, Zeilen',                       'schlicht', 'zeilen',   'bild',     'einblenden', 'magazin',  'keins',    'gerade',  'rahmen'],
  ['portraet',   'mappe',          'Mappe',         'Papier, Bild im Bogen, Bildecken',                   'papier',   'mosaik',   'bild',     'einblenden', 'bogen',    'keins',    'gerade',  'rahmen'],
  ['portraet',   'atelier',        'Atelier',       'Samt, Titel mittig, schräge Kante',                  'samt',     'raster',   'bild',     'entwickeln', 'mittig',   'koernung', 'schraeg', 'linie'],
];

/**
 * Turned into objects once, when the module loads. The occasion stands beside the design and not
 * in it, so that `vorlagenFuer` can filter by it and still hand out plain designs. `satisfies`
 * reports a field that is missing or too many here. The first row becomes occasion `hochzeit` with
 * a design of id `hochzeit-garten`, look `salbei`, layout `mosaik` and form `bogen`.
 */
const VORLAGEN = TABELLE.map(
  ([
    anlass,
    schluessel,
    name,
    text,
    optik,
    layout,
    kopf,
    bewegung,
    form,
    muster,
    uebergang,
    motiv,
  ]) => ({
    anlass,
    vorlage: {
      id: `${anlass}-${schluessel}`,
      name,
      text,
      optik,
      layout,
      kopf,
      bewegung,
      form,
      muster,
      uebergang,
      motiv,
    } satisfies Vorlage,
  }),
);

/**
 * Keeps the order of the table: `sport` gives `sport-zielfoto`, `sport-trikot`, `sport-sieger`. An
 * empty or unknown occasion gives an empty list and no error. The list is new with each call, but
 * the designs in it are shared, so nobody may change them.
 */
export const vorlagenFuer = (anlass: string): readonly Vorlage[] =>
  VORLAGEN.filter((eine) => eine.anlass === anlass).map(({ vorlage }) => vorlage);

/**
 * For `firma` these are `marine`, `studio` and `papier`. Being a set, it names a look once even if
 * two designs of an occasion share it, and it is empty where `vorlagenFuer` finds nothing.
 */
export const passendeOptiken = (anlass: string): ReadonlySet<string> =>
  new Set(vorlagenFuer(anlass).map(({ optik }) => optik));

/**
 * Limited to the fields that `getroffen` reads, so that a caller can also pass an object that is
 * not a whole project. A further field that is to be compared has to be named here too.
 */
type Gestaltet = Pick<
  Galerieprojekt,
  'bewegung' | 'kopf' | 'layout' | 'optik' | 'stil' | 'vorlage'
>;

/** Whether a gallery still looks as this design left it. */
export function getroffen(projekt: Gestaltet, vorlage: Vorlage): boolean {
  // By their types all of these are present, yet the code also copes with a project that lacks
  // some. The default for `bewegung` steps in for `undefined` only, not for `null`.
  const { bewegung = 'einblenden', kopf, layout, optik, stil } = projekt;
  // The order of the spreads matters: the standard style comes first and the gallery's own values
  // overwrite it, so a style with only some fields is filled up. A missing `stil` spreads to
  // nothing and leaves the standard. `optik` has no fallback, so a project without one matches no
  // design.
  const jetzt: Entwurf = {
    ...STIL_STANDARD,
    ...stil,
    optik,
    layout: layout?.art ?? 'raster',
    kopf: kopf?.art ?? 'bild',
    bewegung,
  };
  // Listed by hand because `jetzt` can also carry the `effekt` of the style, which no design sets
  // and which must not count. A new field in `Entwurf` belongs in this list as well, otherwise a
  // gallery that differs there would still pass as untouched. `as const` keeps the names as
  // literal types, so that they can index both objects.
  const felder = [
    'optik',
    'layout',
    'kopf',
    'bewegung',
    'form',
    'muster',
    'uebergang',
    'motiv',
  ] as const;
  // Equal looks alone are not enough, the project must also name this design. With
  // `geburtstag-konfetti` applied, changing the movement from `aufploppen` to `aus` makes this
  // false although `vorlage` still holds the id; setting it back makes it true again.
  return projekt.vorlage === vorlage.id && felder.every((feld) => jetzt[feld] === vorlage[feld]);
}

/** The line above a title is only suggested: one that the operator wrote stays. */
export const istVorschlag = (oberzeile: string) =>
  !oberzeile || Object.values(BEISPIELE).some((beispiel) => beispiel.oberzeile === oberzeile);

/** The title for samples, as long as the gallery has none of its own. */
export const probentitel = (titel: string, anlass: string): string =>
  titel && titel !== 'Unsere Bilder'
    ? titel
    : (eintrag(BEISPIELE, anlass) ?? BEISPIELE.hochzeit).titel;
