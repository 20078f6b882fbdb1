import type { FigurId } from '../../../anlaesse/gemeinsam/figuren-kennungen.ts';
import type { Rechteck } from '../../gemeinsam/bausteine.ts';
import { FORMATE, type FormatSchluessel } from '../../gemeinsam/formate.ts';
import { type Blatt, stapel } from '../../gemeinsam/ideen/idee.ts';
import { linie, p, rechteck, reihe, streuung, svg } from '../../gemeinsam/ideen/zeichnen.ts';
import { figur } from './figur.ts';

// Eight ways to lay out a sheet. Each occasion brings its colours, its typeface and its figures.

type Figuren = readonly FigurId[];

export interface Aufbau {
  id: string;
  name: string;
  stil: 'klassisch' | 'plakat' | 'album' | 'verspielt';
  format: FormatSchluessel;
  /** Whether the sheet is light paper or the occasion's own ground. */
  papier: boolean;
  rounded?: boolean;
  /** Where a logo may stand, in print pixels. */
  logo?: Rechteck;
  /**
   * Needs at least one figure, since the helpers pick by remainder of the list's length.
   */
  blatt(figuren: Figuren): Blatt;
}

/**
 * Starts over when the list is too short: with a single figure, place 1 gets the same one as place
 * 0.
 */
const von = (figuren: Figuren, i: number): FigurId => figuren[i % figuren.length]!;

/** The figures as wallpaper: large, faint, and never in rows. */
function tapete(figuren: Figuren, [x, y, w, h]: Rechteck, s: number, deckung: number): string {
  // Rounded up so that the area is filled to its edges: 570 × 1200 at a step of 150 gives 4
  // columns and 8 rows, 32 figures.
  const spalten = Math.ceil(w / s);
  const zeilen = Math.ceil(h / s);
  const alle = reihe(spalten * zeilen, (n) => {
    const [i, j] = [n % spalten, Math.floor(n / spalten)];
    // Every other row moves by half a step. In an area starting at x = 1230 with a step of 150,
    // the first row begins at 1267.5 and the second at 1342.5.
    const versatz = j % 2 ? 0.5 : 0;
    const ort = p(x + (i + 0.25 + versatz) * s, y + (j + 0.5) * s);
    // A scatter value of 0 gives -20 degrees, 1 gives 20.
    const grad = Math.round(40 * streuung(n) - 20);
    // Adding the row number shifts the sequence. With 4 columns and 4 figures, n alone would put
    // the same figure under itself in each column.
    return `<use href="#t${(n + j) % figuren.length}" transform="translate(${ort}) rotate(${grad})"/>`;
  });
  // Each figure is drawn once as a definition and then only referred to. The ids t0, t1 and so on
  // are fixed, so one SVG should hold no more than one wallpaper.
  const vorrat = figuren.map(
    (id, i) => `<g id="t${i}">${figur(id, 0, 0, s * 0.52, '@accent')}</g>`,
  );
  // The opacity sits on the group, so overlapping figures do not add up to darker spots.
  return `<defs>${vorrat.join('')}</defs><g opacity="${deckung}">${alle.join('')}</g>`;
}

/**
 * Alternates two colours and repeats the tilts after four figures; x is the place of the first,
 * and the row grows to the right without a limit.
 */
const reihig = (figuren: Figuren, x: number, y: number, abstand: number, s: number): string =>
  figuren
    .map((id, i) =>
      figur(id, x + i * abstand, y, s, i % 2 ? '@deko' : '@accent', [-8, 6, -5, 8][i % 4]),
    )
    .join('');

const masse = FORMATE;

export const AUFBAUTEN: readonly Aufbau[] = [
  {
    id: 'galerie',
    name: 'Galerie',
    stil: 'klassisch',
    format: 'streifen-2x6',
    papier: true,
    // The name stands in the middle of the accent bar, 1300 + 172 / 2 = 1386, and therefore takes
    // the ground colour.
    blatt: (figuren) => ({
      fotos: stapel(3, 40, 520, 396, 12),
      name: { x: 300, y: 1386, size: 76, breite: 500, hoehe: 130, color: '@bg', grund: 'accent' },
      tag: { x: 300, y: 1522, size: 34 },
      spruch: { x: 300, y: 1572, size: 38 },
      antwort: { x: 300, y: 1618, size: 34, breite: 460 },
      unterschrift: { x: 300, y: 1702, breite: 300, hoehe: 96 },
      vorn: svg(
        masse['streifen-2x6'],
        rechteck(0, 1300, 600, 172, '@accent') +
          linie('M0 1480H600', '@deko', 5) +
          figur(von(figuren, 0), 506, 1258, 136, '@deko', 10),
      ),
    }),
  },
  {
    id: 'plakatstreifen',
    name: 'Plakatstreifen',
    stil: 'plakat',
    format: 'streifen-2x6',
    papier: false,
    // Four figures stand at 114, 238, 362 and 486, which centres the row on 300. Another number of
    // figures would move it off the middle.
    blatt: (figuren) => ({
      fotos: stapel(4, 36, 528, 316, 12),
      name: { x: 300, y: 1412, size: 82, breite: 500 },
      tag: { x: 300, y: 1490, size: 34 },
      spruch: { x: 300, y: 1536, size: 36 },
      antwort: { x: 300, y: 1578, size: 32, breite: 460 },
      unterschrift: { x: 300, y: 1640, breite: 260, hoehe: 72 },
      vorn: svg(masse['streifen-2x6'], reihig(figuren, 114, 1730, 124, 84)),
    }),
  },
  {
    id: 'seitenband',
    name: 'Seitenband',
    stil: 'plakat',
    format: 'postkarte-4x6',
    papier: false,
    logo: [1340, 1040, 350, 110],
    // The photo takes the left 1230 pixels; the column beside it is 570 wide, so its texts centre
    // on 1230 + 285 = 1515.
    blatt: (figuren) => ({
      fotos: [[0, 0, 1230, 1200]],
      name: { x: 1515, y: 500, size: 118, breite: 490, hoehe: 260 },
      tag: { x: 1515, y: 690, size: 44, breite: 500 },
      spruch: { x: 1515, y: 756, size: 46, breite: 500, hoehe: 76 },
      antwort: { x: 1515, y: 830, size: 42, breite: 480 },
      unterschrift: { x: 1515, y: 940, breite: 360, hoehe: 116 },
      hinten: svg(masse['postkarte-4x6'], tapete(figuren, [1230, 0, 570, 1200], 150, 0.1)),
      vorn: svg(
        masse['postkarte-4x6'],
        rechteck(1230, 0, 12, 1200, '@accent') + figur(von(figuren, 0), 1515, 214, 250, '@accent'),
      ),
    }),
  },
  {
    id: 'trio',
    name: 'Trio',
    stil: 'album',
    format: 'postkarte-4x6',
    papier: true,
    logo: [880, 740, 270, 110],
    // The two small photos with their gap, 402 + 18 + 402, are as high as the large one at 822.
    // The row of figures is cut to three, at 1290, 1470 and 1650, to sit centred below the right
    // column.
    blatt: (figuren) => ({
      fotos: [
        [48, 48, 1122, 822],
        [1188, 48, 564, 402],
        [1188, 468, 564, 402],
      ],
      name: { x: 609, y: 968, size: 108, breite: 1080 },
      tag: { x: 609, y: 1092, size: 42, breite: 340, hoehe: 90 },
      antwort: { x: 260, y: 1092, size: 42, breite: 330 },
      unterschrift: { x: 960, y: 1088, breite: 330, hoehe: 104 },
      spruch: { x: 1470, y: 1130, size: 50, breite: 560, hoehe: 76 },
      vorn: svg(masse['postkarte-4x6'], reihig(figuren.slice(0, 3), 1290, 984, 180, 156)),
    }),
  },
  {
    id: 'titelblatt',
    name: 'Titelblatt',
    stil: 'klassisch',
    format: 'hoch-4x6',
    papier: true,
    logo: [860, 1630, 280, 110],
    // Answer, signature and logo share the bottom line, so widening one of them takes room from
    // its neighbour.
    blatt: (figuren) => ({
      fotos: [[60, 60, 1080, 1200]],
      name: { x: 600, y: 1404, size: 148, breite: 1040, hoehe: 200 },
      tag: { x: 600, y: 1530, size: 46 },
      spruch: { x: 600, y: 1592, size: 54 },
      antwort: { x: 230, y: 1690, size: 44, breite: 340 },
      unterschrift: { x: 600, y: 1690, breite: 360, hoehe: 116 },
      vorn: svg(
        masse['hoch-4x6'],
        linie(`M60 1290H1140`, '@accent', 6) + figur(von(figuren, 0), 1010, 1130, 230, '@deko', 10),
      ),
    }),
  },
  {
    id: 'album',
    name: 'Album',
    stil: 'album',
    format: 'hoch-4x6',
    papier: false,
    logo: [860, 1630, 280, 110],
    // Gives the photos row by row: upper left, upper right, lower left, lower right, with gaps of
    // 20 both ways.
    blatt: (figuren) => ({
      fotos: [290, 850].flatMap((y) => [60, 610].map((x): Rechteck => [x, y, 530, 540])),
      name: { x: 600, y: 112, size: 116, breite: 1040, hoehe: 170 },
      tag: { x: 600, y: 246, size: 44 },
      spruch: { x: 600, y: 1490, size: 62, breite: 680, hoehe: 110 },
      antwort: { x: 600, y: 1574, size: 44, breite: 640 },
      unterschrift: { x: 600, y: 1680, breite: 380, hoehe: 120 },
      vorn: svg(
        masse['hoch-4x6'],
        figur(von(figuren, 0), 150, 1516, 170, '@accent', -8) +
          figur(von(figuren, 1), 1050, 1516, 170, '@deko', 8),
      ),
    }),
  },
  {
    id: 'sofortbild',
    name: 'Sofortbild',
    stil: 'verspielt',
    format: 'quadrat-4x4',
    papier: true,
    logo: [830, 730, 230, 100],
    // The back is stacked in order: coloured ground, wallpaper, a translucent shadow, then the
    // card. The shadow is shifted by 4 to the right and 16 down, so it shows mainly below the
    // card.
    blatt: (figuren) => ({
      fotos: [[120, 110, 960, 750]],
      name: { x: 600, y: 948, size: 112, breite: 900 },
      tag: { x: 600, y: 1070, size: 38, breite: 340, hoehe: 80 },
      antwort: { x: 270, y: 1070, size: 38, breite: 300 },
      unterschrift: { x: 930, y: 1066, breite: 290, hoehe: 92 },
      hinten: svg(
        masse['quadrat-4x4'],
        rechteck(0, 0, 1200, 1200, '@zwei') +
          tapete(figuren, [0, 0, 1200, 1200], 150, 0.55) +
          rechteck(74, 76, 1060, 1076, '#00000030') +
          rechteck(70, 60, 1060, 1080, '@bg'),
      ),
      vorn: svg(masse['quadrat-4x4'], figur(von(figuren, 0), 150, 786, 190, '@deko', -12)),
    }),
  },
  {
    id: 'duett',
    name: 'Duett',
    stil: 'verspielt',
    format: 'gross-5x7',
    papier: false,
    logo: [1160, 1940, 280, 110],
    // The band runs from 820 to 1280 and so reaches 10 pixels into each photo place, leaving no
    // gap at the edges. The two lines, 12 thick, begin exactly where the photos end, at 830 and
    // 1270.
    blatt: (figuren) => ({
      fotos: [
        [0, 0, 1500, 830],
        [0, 1270, 1500, 830],
      ],
      name: { x: 750, y: 950, size: 134, breite: 940, hoehe: 170 },
      tag: { x: 750, y: 1062, size: 46 },
      spruch: { x: 750, y: 1124, size: 52, breite: 940 },
      antwort: { x: 400, y: 1206, size: 46, breite: 560 },
      unterschrift: { x: 1080, y: 1200, breite: 380, hoehe: 96 },
      hinten: svg(masse['gross-5x7'], rechteck(0, 820, 1500, 460, '@bg')),
      vorn: svg(
        masse['gross-5x7'],
        linie(`M${p(0, 836)}H1500M${p(0, 1264)}H1500`, '@accent', 12) +
          figur(von(figuren, 0), 140, 1000, 190, '@accent', -10) +
          figur(von(figuren, 1), 1360, 1000, 190, '@deko', 10),
      ),
    }),
  },
];
