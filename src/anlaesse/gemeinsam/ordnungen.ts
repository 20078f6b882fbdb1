/** How the figures of a world stand together on the start screen: the middle belongs to the title. */
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { WELTEN } from './welt-tabelle.ts';

/** A silhouette in the tone of the ground, the first or second accent, or a light figure. */
export type Rolle = 't' | 'a' | 'b' | 'h';
/** Floats, hangs on a thread, or stands still. */
export type Regung = 's' | 'p' | '';

export type Platz = readonly [
  /** Counts through the four figures of the world. */
  figur: number,
  /** The figure's middle, in percent of the width and of the height. */
  x: number,
  y: number,
  /** In percent of the height. */
  groesse: number,
  grad: number,
  rolle: Rolle,
  regung: Regung,
];

const folge = <T>(anzahl: number, teil: (i: number) => T): T[] =>
  Array.from({ length: anzahl }, (_, i) => teil(i));
const reihum = (rollen: string, i: number) => rollen[i % rollen.length] as Rolle;
const cos = (grad: number) => Math.cos((grad * Math.PI) / 180);
const sin = (grad: number) => Math.sin((grad * Math.PI) / 180);

/** Two arcs of laurel, open above and below the title. */
const kranz = (): Platz[] =>
  folge(6, (i): Platz[] => {
    const t = i / 5;
    const w = 128 + 104 * t;
    const [weite, y, groesse] = [46 * cos(w), 50 - 44 * sin(w), 10 + 6 * Math.sin(t * Math.PI)];
    return [
      [i % 4, 50 + weite, y, groesse, 270 - w, reihum('abh', i), 's'],
      [(i + 2) % 4, 50 - weite, y, groesse, w - 270, reihum('bah', i), 's'],
    ];
  }).flat();

const seiten = (): Platz[] =>
  [16, 38, 60, 82].flatMap((y, i): Platz[] => {
    const grad = i % 2 ? 8 : -8;
    return [
      [i, 7.5, y, 17, grad, reihum('ab', i), 's'],
      [(i + 2) % 4, 92.5, y + 4, 17, -grad, reihum('ba', i), 's'],
    ];
  });

/** Cells of the wallpaper that stand out, beside the title; the count includes those beyond the edge. */
const LEUCHTEND: Readonly<Record<number, Rolle>> = { 1: 'a', 7: 'h', 21: 'b', 26: 'a' };

const tapete = (): Platz[] =>
  folge(35, (k): Platz => {
    const [r, s] = [Math.floor(k / 7), k % 7];
    const rolle = LEUCHTEND[k];
    const x = 4 + 15.4 * s + (r % 2 ? 7.7 : 0);
    const grad = (s + r) % 2 ? 12 : -12;
    return [(r + 2 * s) % 4, x, 9 + 20.5 * r, 13, grad, rolle ?? 't', rolle ? 's' : ''];
  }).filter(([, x]) => x <= 100);

/** A bowl that carries the title. */
const schale = (): Platz[] =>
  [0, 1, 2, 3, 7, 8, 9, 10].map((i) => {
    const t = i / 10;
    const w = 200 + 140 * t;
    const groesse = 10 + 32 * Math.abs(t - 0.5);
    const grad = -50 * (t - 0.5);
    return [i % 4, 50 + 47 * cos(w), 30 - 62 * sin(w), groesse, grad, reihum('abh', i), 's'];
  });

export const ORDNUNGEN = {
  ecken: [
    [0, 90, 84, 96, -12, 't', ''],
    [1, 6, 12, 62, 14, 't', ''],
    [0, 11, 78, 30, -8, 'a', 's'],
    [1, 89, 30, 21, 10, 'b', 's'],
    [2, 23, 90, 14, 12, 'h', 's'],
    [3, 79, 87, 17, -10, 'a', 's'],
    [2, 7, 40, 10, -14, 'b', 's'],
  ],
  boden: [
    [0, 84, 20, 70, 10, 't', ''],
    [0, 7, 86, 34, -5, 'a', 's'],
    [1, 19, 90, 22, 6, 'b', 's'],
    [2, 30, 93, 15, -8, 'h', 's'],
    [3, 70, 93, 15, 8, 'h', 's'],
    [1, 81, 89, 24, -6, 'a', 's'],
    [0, 93, 85, 34, 5, 'b', 's'],
  ],
  kranz: kranz(),
  seiten: seiten(),
  mobile: [
    [0, 5.5, 46, 20, 0, 'a', 'p'],
    [1, 13.5, 26, 13, 0, 'h', 'p'],
    [2, 20.5, 14, 8, 0, 'b', 'p'],
    [3, 80, 15, 8, 0, 'h', 'p'],
    [1, 87, 48, 15, 0, 'b', 'p'],
    [0, 95, 31, 18, 0, 'a', 'p'],
  ],
  tapete: tapete(),
  held: [
    [0, 50, 52, 132, -6, 't', ''],
    [1, 10, 76, 27, -10, 'a', 's'],
    [2, 90, 72, 30, 8, 'b', 's'],
    [3, 13, 22, 15, 12, 'h', 's'],
    [1, 87, 36, 11, -12, 'a', 's'],
  ],
  rahmen: [
    [0, 8, 14, 17, -10, 'a', 's'],
    [1, 92, 86, 17, -10, 'a', 's'],
    [2, 8, 86, 15, 10, 'h', 's'],
    [3, 91, 20, 13, 10, 'h', 's'],
    [2, 4.5, 50, 9, 0, 'b', ''],
    [3, 95.5, 50, 9, 0, 'b', ''],
  ],
  schweif: [
    ...folge(7, (i): Platz => [i % 4, 2 + 16 * i, 96 - 15.5 * i, 16 + 5 * i, -20 + 7 * i, 't', '']),
    [0, 9, 80, 26, -12, 'a', 's'],
    [1, 21, 91, 14, 10, 'h', 's'],
    [2, 88, 34, 16, 12, 'b', 's'],
    [3, 93, 62, 22, -8, 'a', 's'],
  ],
  schale: schale(),
  gruppen: [
    [1, 92, 16, 58, 16, 't', ''],
    [0, 9, 80, 38, -8, 'a', 's'],
    [1, 21, 88, 24, 10, 'h', 's'],
    [2, 5, 58, 14, 14, 'b', 's'],
    [3, 90, 80, 26, 8, 'b', 's'],
    [2, 80, 91, 13, -12, 'a', 's'],
  ],
  treppe: [
    [0, 12, 22, 60, -14, 't', ''],
    // Beside the gear of the operator
    [3, 7.5, 94, 9, -6, 'h', 's'],
    [2, 13, 91, 13, 6, 'b', 's'],
    [1, 23, 89, 17, -6, 'a', 's'],
    [2, 73, 88, 20, 6, 'h', 's'],
    [1, 83, 84, 28, -5, 'b', 's'],
    [0, 94, 78, 40, 6, 'a', 's'],
  ],
} satisfies Record<string, Platz[]>;
export type Ordnung = keyof typeof ORDNUNGEN;

/** What stands well beside a border sign at the top, at the bottom, around the middle, anywhere. */
const OBEN: Ordnung[] = ['boden', 'gruppen', 'treppe', 'schale', 'held'];
const UNTEN: Ordnung[] = ['mobile', 'seiten', 'kranz', 'held'];
const MITTE: Ordnung[] = ['kranz', 'held', 'tapete', 'schale'];
// biome-ignore format: one row
const FREI: Ordnung[] = ['ecken', 'boden', 'schweif', 'gruppen', 'treppe', 'tapete', 'seiten', 'mobile', 'kranz', 'rahmen', 'schale', 'held'];

/** Each border sign keeps its place; these compositions leave it room. */
const ZEICHEN_LAGE: Readonly<Record<string, readonly Ordnung[]>> = {
  wimpel: OBEN,
  rautenwimpel: OBEN,
  lichterkette: OBEN,
  lampions: OBEN,
  girlande: OBEN,
  luftschlangen: OBEN,
  vorhangkante: OBEN,
  tannenzweige: OBEN,
  nachthimmel: OBEN,
  ranke: OBEN,
  berge: UNTEN,
  wellen: UNTEN,
  equalizer: UNTEN,
  zinnen: UNTEN,
  fachwerk: UNTEN,
  flammenrand: UNTEN,
  artdeco: MITTE,
  tafel: MITTE,
  henna: MITTE,
  scanlines: FREI,
  strahlen: FREI,
  herzketten: ['boden', 'schale', 'held'],
  podest: ['mobile', 'seiten'],
  spielfeld: ['mobile', 'seiten'],
  wueste: ['mobile', 'kranz'],
  akte: ['mobile', 'kranz'],
  regenbogen: ['mobile', 'kranz'],
  zielscheibe: ['mobile', 'gruppen'],
  riesenrad: ['gruppen', 'mobile'],
  maibaum: ['treppe', 'boden'],
  spitzenrand: ['seiten', 'kranz', 'held'],
  scheinwerfer: ['seiten', 'kranz', 'rahmen', 'ecken'],
  blaupause: ['rahmen', 'seiten', 'tapete'],
  kreidestriche: ['mobile', 'tapete', 'held'],
  absperrband: ['rahmen', 'tapete', 'kranz'],
};

/**
 * Worlds that look best in a composition chosen by eye. "leise" leaves out the large silhouettes,
 * "ohne" the border sign.
 */
export const VON_HAND: Readonly<Record<string, string>> = {
  sommerfest: 'boden leise',
  grillfest: 'gruppen',
  'tanz-in-den-mai': 'schale',
  hochzeit: 'schale',
  silberhochzeit: 'kranz',
  gala: 'rahmen',
  preisverleihung: 'kranz',
  kommunion: 'kranz',
  taufe: 'gruppen',
};

/** Where a world comes among those that share its border sign: neighbours get different pictures. */
const NUMMER: Readonly<Record<string, number>> = (() => {
  const bisher: Record<string, number> = {};
  return Object.fromEntries(
    Object.entries(WELTEN).map(([id, { zeichen }]) => {
      const nummer = bisher[zeichen] ?? 0;
      bisher[zeichen] = nummer + 1;
      return [id, nummer];
    }),
  );
})();

export interface Auftritt {
  ordnung: Ordnung;
  plaetze: readonly Platz[];
  /** Whether the world's border sign belongs to the picture. */
  zeichen: boolean;
}

/** The composition of an occasion. */
export function auftritt(id: string): Auftritt {
  const [gewaehlt, ...wuensche] = eintrag(VON_HAND, id)?.split(' ') ?? [];
  const welt = eintrag(WELTEN, id);
  const liste = welt ? (ZEICHEN_LAGE[welt.zeichen] ?? FREI) : FREI;
  const name = gewaehlt ?? liste[(NUMMER[id] ?? 0) % liste.length];
  const ordnung = name && Object.hasOwn(ORDNUNGEN, name) ? (name as Ordnung) : 'ecken';
  const alle: readonly Platz[] = ORDNUNGEN[ordnung];
  return {
    ordnung,
    plaetze: wuensche.includes('leise') ? alle.filter(([, , , , , rolle]) => rolle !== 't') : alle,
    zeichen: !wuensche.includes('ohne'),
  };
}
