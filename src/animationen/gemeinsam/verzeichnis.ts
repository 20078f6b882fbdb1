/**
 * The animations that an operator chooses from, under the names by which settings keep them. A
 * table, no drawing: the lists follow from the parts of their names.
 */
export type Typ = 'warten' | 'countdown' | 'cheese';

export interface Choreografie {
  nr: number;
  name: string;
  typ: Typ;
  dauerMs: number;
}
export interface Variante {
  /** Event set, moment and number, such as `HZ-W2`. */
  id: string;
  set: string;
  typ: Typ;
  nr: number;
  name: string;
  meta: string;
  dauerMs: number;
}

const DAUER_MS: Record<Typ, number> = { warten: 6000, countdown: 3300, cheese: 700 };

/** The states of one round at the booth. */
export const ABLAUF = [
  {
    zustand: 'idle',
    dauer: 'bis Auslösung',
    was: 'Wartebildschirm, Laufband, Puls am Auslöser',
    keyframes: ['vlWait', 'vlMarquee', 'vlPulse', 'vlDot', 'vlFloat'],
  },
  {
    zustand: 'countdown',
    dauer: '3 s (1–10 einstellbar)',
    was: '3 → 2 → 1, je 1 s, Skalierung + Blur-Abbau',
    keyframes: ['vlCd3', 'vlCd2', 'vlCd1', 'vlCdLoop', 'vlRing'],
  },
  {
    zustand: 'cheese',
    dauer: '0,45 s',
    was: 'Text „Bitte lächeln!" springt auf',
    keyframes: ['vlCheese', 'vlCheeseLoop'],
  },
  {
    zustand: 'flash',
    dauer: '0,25 s',
    was: 'Weißer Vollbild-Blitz (ersetzt Blitzlicht bei Webcams)',
    keyframes: ['vlFlash', 'vlFlashLoop'],
  },
  {
    zustand: 'result',
    dauer: '30 s (einstellbar)',
    was: 'Ergebnis fährt ein, Teilen-Leiste, Fortschrittsbalken bis Rücksprung',
    keyframes: ['vlResult', 'vlSlideIn', 'vlBar', 'vlShimmer'],
  },
] as const;

/** One set for each kind of event. */
export const SETS = (
  [
    ['HZ', 'Hochzeit', 'Blüten, Ringe, Sekt-Bläschen — warm und ruhig verspielt.'],
    ['GB', 'Geburtstag', 'Ballons, Kerzen, Konfetti — laut und bunt im Rahmen der Marke.'],
    ['FE', 'Firmenevent', 'Sachlich verspielt: Raster, Lichtstrahlen, dezente Sterne.'],
    ['AB', 'Abiball', 'Fliegende Hüte, Sternfeld, Konfettiregen.'],
    ['WF', 'Weihnachtsfeier', 'Schneefall, Lichterkette, Kerzen.'],
    ['SV', 'Silvester', 'Feuerwerk, Funken, Sekt.'],
    ['KA', 'Karneval', 'Konfetti-Sturm, Girlande, springende Bälle.'],
    ['SF', 'Sommerfest', 'Sonnenstrahlen, Bierglas, Wimpelkette.'],
    ['KG', 'Kindergeburtstag', 'Hüpfende Bälle, Seifenblasen, Konfetti.'],
    ['PN', 'Party-Nacht', 'Discokugel, Stroboskop, pulsierende Ringe.'],
  ] as const
).map(([kuerzel, name, charakter]) => ({ kuerzel, name, charakter }));

// The catalogue

const WARTEN = [
  'Orbit-Punkte',
  'Lichtschwenk',
  'Lamellen',
  'Vorhang',
  'Mosaik-Aufbau',
  'Schreibmaschine',
  'Buchstaben-Welle',
  'Hüpfende Punkte',
  'Partikel-Drift',
  'Atmender Rahmen',
  'Ticker-Wand',
  'Filmstreifen',
  'Scanline',
  'Zoom-Tunnel',
  'Wellenbalken',
  'Ripple-Ringe',
  'Rotierende Blende',
  'Uhrzeiger',
  'Wechseltipps',
  'Halo-Puls',
  'Diagonale Streifen',
  'Zähler-Rolle',
  'Split-Panels',
  'Eckmarken',
  'Blinzelnder Text',
  'Ladebalken',
  'Karussell',
  'Flackerlicht',
  'Rollende Wörter',
  'Sternfeld',
];
const ABSCHLUESSE = ['Ring', 'Fortschrittsbalken', 'Rahmen zieht zu', 'Blende', 'Regieanweisung'];
const ZIFFERN = [
  'Blur-Zoom',
  'Rollen',
  'Split-Flap',
  'Schwingen',
  'Aufreißen',
  'Fallen',
  'Punkte-Zähler',
  'Balken-Zähler',
  'Wörter',
  'Segment-Kreis',
];
const BLITZE = ['Hartblitz', 'Doppelblitz', 'Sanft'];
const SCHRIFTZUEGE = [
  'Pop-Serif',
  'Buchstaben-Stagger',
  'Stempel',
  'Sperrsatz-Mono',
  'Maskenwisch',
  'Glitch',
  'Rollend',
  'Konfetti',
  'Burst-Ring',
  'Blende schließt',
  'Jalousie',
  'Vignette',
  'Zoom-Durchflug',
  'Zwei Zeilen',
  'Badge',
  'Scanline-Reveal',
  'Bildvorschau',
  'Zählmarke',
  'Rütteln',
  'Doppelbelichtung',
];

/** Every motion with the first ending, then every motion with the second, and so on. */
const paare = (enden: readonly string[], bewegungen: readonly string[]) =>
  enden.flatMap((ende) => bewegungen.map((bewegung) => `${bewegung} · ${ende}`));

const NAMEN: readonly [Typ, readonly string[]][] = [
  ['warten', WARTEN],
  ['countdown', paare(ABSCHLUESSE, ZIFFERN)],
  // A double exposure does not go with the soft flash.
  ['cheese', paare(BLITZE, SCHRIFTZUEGE).slice(0, -1)],
];
export const KATALOG: readonly Choreografie[] = NAMEN.flatMap(([typ, namen]) =>
  namen.map((name) => ({ typ, name })),
).map(({ typ, name }, i) => ({ nr: i + 1, name, typ, dauerMs: DAUER_MS[typ] }));

// The event variants

const PLAETZE: readonly [buchstabe: string, typ: Typ, stuecke: readonly [string, string][]][] = [
  [
    'W',
    'warten',
    [
      ['Zentriert', 'MOTIV 1'],
      ['Linksbündig', 'MOTIV 2'],
      ['Buchstaben & Laufband', 'MOTIV 3'],
    ],
  ],
  [
    'C',
    'countdown',
    [
      ['Blur-Zoom', '3 S · MOTIV 1'],
      ['Rollen', '3 S · MOTIV 2'],
      ['Fallen', '3 S · MOTIV 3'],
      ['Schwingen', '3 S · MOTIV 1'],
      ['Wörter', '3 S · MOTIV 2'],
    ],
  ],
  [
    'F',
    'cheese',
    [
      ['Pop', 'HART'],
      ['Buchstaben', 'DOPPELT'],
      ['Stempel', 'SANFT'],
      ['Sperrsatz', 'HART'],
      ['Maskenwisch', 'DOPPELT'],
      ['Rütteln', 'SANFT'],
    ],
  ],
];

export const EVENT: readonly Variante[] = SETS.flatMap(({ kuerzel: set }) =>
  PLAETZE.flatMap(([buchstabe, typ, stuecke]) =>
    stuecke.map(([name, meta], i) => {
      const nr = i + 1;
      return { id: `${set}-${buchstabe}${nr}`, set, typ, nr, name, meta, dauerMs: DAUER_MS[typ] };
    }),
  ),
).filter(({ id }) => id !== 'PN-F6');

/** The variants of an event set, of one moment or of all. */
export const ausSet = (kuerzel: string, typ?: string): Variante[] =>
  EVENT.filter((v) => v.set === kuerzel && (!typ || v.typ === typ));

/** The variant with exactly this id. */
export const nach = (id: string): Variante | null => EVENT.find((v) => v.id === id) ?? null;

/** How a choice is shown and stored; an unknown id stays as it is. */
export function label(id: string): string {
  const variante = nach(id);
  return variante ? `${variante.id} ${variante.name}` : id;
}
