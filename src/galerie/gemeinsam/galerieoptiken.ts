/*
 * Turns the name of a gallery look into a set of CSS custom properties, all beginning with `--g-`.
 * A name is first tried as the operator's own look, which is calculated from two colours, then
 * looked up in the table of ready looks, and failing both it ends at a fixed fallback. Both ways
 * yield the same property names, so a consumer need not know which look it has. Shadows and
 * borders are kept apart in a small table that looks refer to by key. The effect is no style value
 * and is resolved by a separate function, where an explicit wish goes before the look's own
 * effect.
 */
import { gemischt, leuchtdichte, WEISS } from '../../gemeinsam/farbe.ts';
import { farbe } from '../../gemeinsam/pruefen.ts';
import type { EFFEKTE } from './gestalt.ts';

/** Typefaces for titles, with how heavy they stand in a look of the operator's own. */
export const SCHRIFTEN = {
  archivo: { familie: '"Archivo", system-ui, sans-serif', gewicht: 800 },
  anton: { familie: '"Anton", Impact, sans-serif', gewicht: 400 },
  fraunces: { familie: '"Fraunces", Georgia, serif', gewicht: 500 },
  grotesk: { familie: '"Space Grotesk", "Archivo", sans-serif', gewicht: 800 },
} as const;

/**
 * Stands outside `SCHRIFTEN`, so its key type does not offer this face for an operator's own look;
 * of the ready looks only `salbei` uses it.
 */
const INSTRUMENT = '"Instrument Serif", Georgia, serif';

/** How cards and buttons stand out from the ground: their shadow and their border. */
const KANTEN = {
  weich: ['0 8px 24px rgb(0 0 0 / 8%)', '1px solid var(--g-linie)'],
  tief: ['0 14px 40px rgb(0 0 0 / 45%)', '1px solid var(--g-linie)'],
  hart: ['0 5px 0 var(--g-linie)', '2px solid var(--g-linie)'],
  knapp: ['0 4px 0 var(--g-linie)', '2px solid var(--g-linie)'],
  flach: ['none', '1px solid var(--g-linie)'],
} as const;

/**
 * Optional fields have their defaults in `galerieoptikWerte`: no `plakat` means the accent, no
 * `versal` means `none`, no `kursiv` means `normal`. `name`, `text`, `zweit` and `effekt` never
 * become style values there.
 */
export interface Galerieoptik {
  readonly name: string;
  readonly text: string;
  readonly grund: string;
  /** Cards and buttons. */
  readonly flaeche: string;
  readonly schriftfarbe: string;
  /**
   * Not always a hex value: the dark looks use `rgb()` with an alpha, so the ground shows through
   * the quieter text.
   */
  readonly leise: string;
  readonly akzent: string;
  /**
   * Set by hand for each ready look, whereas `eigene` picks it from the luminance of the button
   * colour.
   */
  readonly aufAkzent: string;
  /**
   * Also colours the edges, since the entries of `KANTEN` refer to it through `var(--g-linie)`.
   * Changing it in a `hart` or `knapp` look therefore recolours the shadow too.
   */
  readonly linie: string;
  /** The other colour of the look's swatch. */
  readonly zweit: string;
  /** What drifts behind a head without a picture. */
  readonly flecken: readonly [string, string, string];
  /** Tints the picture of a poster; the accent where none is said. */
  readonly plakat?: string;
  /**
   * A complete font-family list with its fallbacks, not a key of `SCHRIFTEN`.
   */
  readonly titel: string;
  readonly gewicht: number;
  readonly versal?: boolean;
  readonly kursiv?: boolean;
  /**
   * A key of `KANTEN`, which decides shadow and border together.
   */
  readonly kante: keyof typeof KANTEN;
  /** What `auto` stands for. */
  readonly effekt: Exclude<keyof typeof EFFEKTE, 'auto'>;
}

/**
 * The ready looks take only `familie` from these and state their own weight: `archivo` stands at
 * 700 in `schlicht` and at 900 in `nacht`, while the 800 from `SCHRIFTEN` applies only to an
 * operator's own look.
 */
const { anton, archivo, fraunces, grotesk } = SCHRIFTEN;

/** The looks of a gallery, in the order of the editor. */
const FERTIGE = {
  papier: {
    name: 'Papier',
    text: 'hell, ruhig, edel',
    grund: '#F7F4EE',
    flaeche: '#FFFFFF',
    schriftfarbe: '#1A1A1E',
    leise: '#55524C',
    akzent: '#1A1A1E',
    aufAkzent: '#FFFFFF',
    linie: '#E4DED3',
    zweit: '#E4DED3',
    flecken: ['#EAD9BF', '#DCE3D3', '#F2D3C4'],
    titel: fraunces.familie,
    gewicht: 400,
    kante: 'weich',
    effekt: 'puls',
  },
  schlicht: {
    name: 'Schlicht',
    text: 'Anthrazit, ohne Schmuck',
    grund: '#1A1A1E',
    flaeche: '#232328',
    schriftfarbe: '#FFFFFF',
    leise: 'rgb(255 255 255 / 80%)',
    akzent: '#FFFFFF',
    aufAkzent: '#14141A',
    linie: '#2E2E34',
    zweit: '#3A3A40',
    flecken: ['#4A4A55', '#33333A', '#5A5560'],
    titel: archivo.familie,
    gewicht: 700,
    kante: 'flach',
    effekt: 'puls',
  },
  samt: {
    name: 'Samt',
    text: 'dunkelrot, Messing',
    grund: '#3A0B17',
    flaeche: '#1E060C',
    schriftfarbe: '#F4EBDC',
    leise: 'rgb(244 235 220 / 86%)',
    akzent: '#D9B26A',
    aufAkzent: '#1E060C',
    linie: '#5A1526',
    zweit: '#5A1526',
    flecken: ['#8E1F38', '#D9B26A', '#5A1526'],
    titel: fraunces.familie,
    gewicht: 500,
    kante: 'tief',
    effekt: 'glanz',
  },
  nacht: {
    name: 'Nacht',
    text: 'schwarz mit Amber',
    grund: '#0B0B0D',
    flaeche: '#17171C',
    schriftfarbe: '#F4F2EE',
    leise: 'rgb(244 242 238 / 80%)',
    akzent: '#F2B23E',
    aufAkzent: '#0B0B0D',
    linie: '#26262C',
    zweit: '#26262C',
    flecken: ['#F2B23E', '#7A3E12', '#3A2A5A'],
    titel: archivo.familie,
    gewicht: 900,
    kante: 'flach',
    effekt: 'glanz',
  },
  studio: {
    name: 'Studio',
    text: 'Kobaltblau, klar',
    grund: '#1D3BD8',
    flaeche: '#0E1116',
    schriftfarbe: '#FFFFFF',
    leise: 'rgb(255 255 255 / 86%)',
    akzent: '#D8FF3E',
    aufAkzent: '#0E1116',
    linie: '#0E1116',
    zweit: '#0E1116',
    flecken: ['#5A7BFF', '#2EC4E6', '#0E2AA8'],
    titel: grotesk.familie,
    gewicht: 700,
    kante: 'knapp',
    effekt: 'radar',
  },
  konfetti: {
    name: 'Konfetti',
    text: 'bunt, Plakat',
    grund: '#6B3DF5',
    flaeche: '#1B1030',
    schriftfarbe: '#FFFFFF',
    leise: 'rgb(255 255 255 / 90%)',
    akzent: '#FFC83D',
    aufAkzent: '#1B1030',
    linie: '#1B1030',
    zweit: '#FF3D7F',
    flecken: ['#FF3D7F', '#FFC83D', '#2E8BF0'],
    titel: anton.familie,
    gewicht: 400,
    versal: true,
    kante: 'hart',
    effekt: 'funken',
  },
  salbei: {
    name: 'Salbei',
    text: 'Creme und Salbeigrün',
    grund: '#EEF1EA',
    flaeche: '#FFFFFF',
    schriftfarbe: '#24302A',
    leise: '#4E5A51',
    akzent: '#3E5A44',
    aufAkzent: '#FFFFFF',
    linie: '#D3DBCD',
    zweit: '#D3DBCD',
    flecken: ['#BFD0B4', '#F2E3C6', '#9DB59A'],
    titel: INSTRUMENT,
    gewicht: 400,
    kursiv: true,
    kante: 'weich',
    effekt: 'blueten',
  },
  rose: {
    name: 'Rosé',
    text: 'zartrosa, warm',
    grund: '#F8EEEB',
    flaeche: '#FFFFFF',
    schriftfarbe: '#3A2226',
    leise: '#6A4B50',
    akzent: '#9E4A5A',
    aufAkzent: '#FFFFFF',
    linie: '#EBD8D3',
    zweit: '#EBD8D3',
    flecken: ['#F0B9B4', '#F8DCC4', '#D98C9A'],
    titel: fraunces.familie,
    gewicht: 400,
    kante: 'weich',
    effekt: 'blueten',
  },
  pastell: {
    name: 'Pastell',
    text: 'hellblau und rosa',
    grund: '#EAF2FA',
    flaeche: '#FFFFFF',
    schriftfarbe: '#22324A',
    leise: '#4A5A72',
    akzent: '#F4A9BC',
    aufAkzent: '#22324A',
    linie: '#D3E0EE',
    zweit: '#22324A',
    flecken: ['#F4A9BC', '#A9CFF4', '#FBE3A8'],
    titel: fraunces.familie,
    gewicht: 600,
    kante: 'weich',
    effekt: 'funken',
  },
  sand: {
    name: 'Sand',
    text: 'Sand und Petrol',
    grund: '#F1E8DA',
    flaeche: '#FFFFFF',
    schriftfarbe: '#2A2520',
    leise: '#5C5248',
    akzent: '#1C6B73',
    aufAkzent: '#FFFFFF',
    linie: '#E2D6C3',
    zweit: '#E2D6C3',
    flecken: ['#E3B98A', '#8FC1C2', '#F4D9B0'],
    titel: grotesk.familie,
    gewicht: 700,
    kante: 'weich',
    effekt: 'film',
  },
  marine: {
    name: 'Marine',
    text: 'Firmenblau, sachlich',
    grund: '#0E1B2E',
    flaeche: '#16263D',
    schriftfarbe: '#F1F4F8',
    leise: 'rgb(241 244 248 / 80%)',
    akzent: '#7FD6C9',
    aufAkzent: '#0E1B2E',
    linie: '#233652',
    zweit: '#233652',
    flecken: ['#1F6F86', '#7FD6C9', '#2B4A80'],
    titel: archivo.familie,
    gewicht: 700,
    kante: 'flach',
    effekt: 'radar',
  },
  gold: {
    name: 'Gold',
    text: 'Nachtblau und Gold',
    grund: '#121C33',
    flaeche: '#1A2645',
    schriftfarbe: '#F5F0E4',
    leise: 'rgb(245 240 228 / 82%)',
    akzent: '#E2B657',
    aufAkzent: '#121C33',
    linie: '#26345A',
    zweit: '#26345A',
    flecken: ['#E2B657', '#3B4F96', '#7A4E86'],
    titel: fraunces.familie,
    gewicht: 600,
    kante: 'tief',
    effekt: 'glanz',
  },
  volt: {
    name: 'Volt',
    text: 'schwarz, Neongelb',
    grund: '#0A0A0A',
    flaeche: '#161616',
    schriftfarbe: '#FFFFFF',
    leise: 'rgb(255 255 255 / 78%)',
    akzent: '#C8FF00',
    aufAkzent: '#0A0A0A',
    linie: '#262626',
    zweit: '#262626',
    flecken: ['#C8FF00', '#1E6B3A', '#3A3A3A'],
    titel: anton.familie,
    gewicht: 400,
    versal: true,
    kante: 'flach',
    effekt: 'radar',
  },
  sonne: {
    name: 'Sonne',
    text: 'Orange, laut',
    grund: '#FF6A3D',
    flaeche: '#FFE3CF',
    schriftfarbe: '#1E0E08',
    leise: '#3A1A0E',
    akzent: '#1E0E08',
    aufAkzent: '#FFE3CF',
    linie: '#1E0E08',
    zweit: '#FFE3CF',
    flecken: ['#FFC23D', '#E0306A', '#FF9A5A'],
    plakat: '#FFB84D',
    titel: anton.familie,
    gewicht: 400,
    versal: true,
    kante: 'hart',
    effekt: 'funken',
  },
} as const satisfies Record<string, Galerieoptik>;

/**
 * Follows the keys of the table, so a new ready look joins by itself. `eigen` is added by hand
 * because it has no fixed colours and must not be found in `FERTIGE`.
 */
export type Galerieoptikname = keyof typeof FERTIGE | 'eigen';

/** Every look with its name; the operator's own brings no colours. */
export const GALERIEOPTIKEN: Readonly<
  Record<Galerieoptikname, Pick<Galerieoptik, 'name' | 'text' | 'effekt'> & Partial<Galerieoptik>>
> = {
  ...FERTIGE,
  eigen: { name: 'Eigene Farben', text: 'Grund, Knopf, Schrift', effekt: 'puls' },
};

/**
 * Both colours are plain strings and may hold anything; `galerieoptikWerte` tests them before
 * `eigene` calculates with them.
 */
export interface EigeneGalerieoptik {
  grund: string;
  knopf: string;
  schrift: keyof typeof SCHRIFTEN;
  /** Titles in capitals. */
  versal: boolean;
}

const SCHWARZ = '#000000';
/**
 * Luminance above which a colour counts as light and gets dark text. The comparison is strict, so
 * exactly 0.4 still counts as dark.
 */
const HELL_AB = 0.4;

/**
 * Numbers the properties from 1, so three colours give `--g-fleck-1` to `--g-fleck-3`. Both
 * callers pass three; a shorter list would leave the last property unset.
 */
const fleckwerte = (farben: readonly string[]) =>
  Object.fromEntries(farben.map((wert, i) => [`--g-fleck-${i + 1}`, wert]));

/** A whole look from the two colours that an operator chose. */
function eigene({ grund, knopf, schrift, versal }: EigeneGalerieoptik): Record<string, string> {
  // Decides surface, text, lines and shadow together. The text on the button is judged by the
  // button's own luminance instead, so a dark ground with a light button gets white text on the
  // page and dark text on the button.
  const hell = leuchtdichte(grund) > HELL_AB;
  // A stored key that is not in the table falls back to `archivo` with its weight 800, although
  // the type rules such a key out.
  const { familie, gewicht } = SCHRIFTEN[schrift] ?? SCHRIFTEN.archivo;
  return {
    '--g-grund': grund,
    '--g-flaeche': hell ? WEISS : gemischt(grund, SCHWARZ, 0.35),
    '--g-text': hell ? '#1A1A1E' : WEISS,
    '--g-leise': hell ? '#4A4740' : 'rgb(255 255 255 / 84%)',
    '--g-akzent': knopf,
    '--g-akzent-text': leuchtdichte(knopf) > HELL_AB ? '#1A1A1E' : WEISS,
    '--g-linie': gemischt(grund, SCHWARZ, hell ? 0.12 : 0.5),
    ...fleckwerte([
      knopf,
      gemischt(knopf, grund, 0.5),
      gemischt(grund, hell ? SCHWARZ : WEISS, 0.2),
    ]),
    '--g-plakat': knopf,
    '--g-titel': familie,
    '--g-gewicht': String(gewicht),
    '--g-versal': versal ? 'uppercase' : 'none',
    '--g-stil': 'normal',
    '--g-schatten': hell ? KANTEN.weich[0] : 'none',
    '--g-knopf-rand': `1px solid ${hell ? gemischt(grund, SCHWARZ, 0.2) : 'rgb(255 255 255 / 25%)'}`,
  };
}

/** The look for names that no longer exist, and for colours that are none. */
const GRUNDOPTIK: Galerieoptik = FERTIGE.konfetti;

/** The style values of a look, as page, editor and story image use them. */
export function galerieoptikWerte(
  name: string,
  eigen?: EigeneGalerieoptik | null,
): Record<string, string> {
  // Both colours have to pass, otherwise nothing is calculated and `eigen` goes on to the lookup
  // below. As it is no key of `FERTIGE`, it ends at `konfetti` there.
  if (name === 'eigen' && farbe(eigen?.grund) && farbe(eigen?.knopf)) return eigene(eigen!);
  // `hasOwn` keeps inherited names out: a plain lookup of `constructor` would find a function
  // without `kante`, and taking the edge apart below would throw.
  const optik: Galerieoptik = Object.hasOwn(FERTIGE, name)
    ? FERTIGE[name as keyof typeof FERTIGE]
    : GRUNDOPTIK;
  // Order matters here: each entry of `KANTEN` holds the shadow first, then the border.
  const [schatten, rand] = KANTEN[optik.kante];
  return {
    '--g-grund': optik.grund,
    '--g-flaeche': optik.flaeche,
    '--g-text': optik.schriftfarbe,
    '--g-leise': optik.leise,
    '--g-akzent': optik.akzent,
    '--g-akzent-text': optik.aufAkzent,
    '--g-linie': optik.linie,
    ...fleckwerte(optik.flecken),
    '--g-plakat': optik.plakat ?? optik.akzent,
    '--g-titel': optik.titel,
    '--g-gewicht': String(optik.gewicht),
    '--g-versal': optik.versal ? 'uppercase' : 'none',
    '--g-stil': optik.kursiv ? 'italic' : 'normal',
    '--g-schatten': schatten,
    '--g-knopf-rand': rand,
  };
}

/** The effect that an operator's wish stands for under a look. */
export const effektFuer = (wunsch: string | undefined, optik: string): string =>
  wunsch && wunsch !== 'auto'
    ? wunsch
    : Object.hasOwn(GALERIEOPTIKEN, optik)
      ? GALERIEOPTIKEN[optik as Galerieoptikname].effekt
      : 'puls';
