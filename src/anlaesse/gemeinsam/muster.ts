/*
 * Draws the background patterns as small SVG tiles and turns the one a world asks for into a CSS
 * image. Each entry of the table is a function that returns a size and a string of SVG elements.
 * The helpers deliver such strings too, so drawings are joined with +, and what comes later in the
 * sum covers what came before. musterBild finds the entry by the world's pattern name, calls it
 * with that world's palette and wraps the result. Nothing is kept between calls.
 */
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import type { Welt } from './welt-tabelle.ts';
import { type Palette, palette } from './welten.ts';
import {
  blass,
  EICHENBLATT,
  FLAMME,
  flaeche,
  gelegt,
  herz,
  kreis,
  n,
  REGENBOGEN,
  rechteck,
  reihe,
  ring,
  rundum,
  stern,
  sternform,
  strich,
  WEINBLATT,
} from './zeichnen.ts';

type Kachel = readonly [breite: number, hoehe: number, inhalt: string];

/**
 * Five petals of 0.75 r stand 72 degrees apart at distance r, so neighbours overlap and the flower
 * reaches 1.75 r from its middle. The middle comes last, to cover the inner ends of the petals.
 */
const blume = (x: number, y: number, r: number, farbe: string, mitte: string) =>
  reihe(5, (i) => kreis(...rundum(x, y, r, i * 72), 0.75 * r, farbe)) +
  kreis(x, y, 0.55 * r, mitte);

const note = (x: number, y: number, farbe: string) =>
  `<ellipse cx="${x}" cy="${y}" rx="6.4" ry="4.6" fill="${farbe}" transform="rotate(-20 ${x} ${y})"/>` +
  strich(`M${x + 5.4} ${y - 2}v-27`, farbe, 2.2);

/** Interlocking fans: each row stands before the one above and hides the feet of its arcs. */
function faecher(x: number, y: number, farbe: string): string {
  const bogen = (r: number) => {
    // Angle above the centre's level at which an arc ends: where it meets the outermost arc
    // (radius 34) of the next fan below, 34 across and 20 down. By the law of cosines, 400 is 34²
    // + 20² - 34², and hypot(68, 40) is twice the distance between the centres; 30.5 is the slope
    // of the line joining them. For r = 34 this gives 54.5 - 30.5 = 24 degrees. Another tile size
    // or outer radius changes all of these numbers.
    const fuss = (Math.acos((r * r + 400) / (r * Math.hypot(68, 40))) * 180) / Math.PI - 30.5;
    const [von, bis] = [rundum(x, y, r, fuss - 90), rundum(x, y, r, 90 - fuss)];
    return `M${von.join(' ')}A${r} ${r} 0 0 1 ${bis.join(' ')}`;
  };
  return strich([34, 26, 18, 10].map(bogen).join(''), farbe, 1.6);
}

const palmwedel = (farbe: string, rippe: string) => {
  const fiedern = reihe(22, (i) => {
    // Leaflets come in pairs: i = 6 and i = 7 both give t = 0.3, one for each side of the rib.
    // From t = 0 at the lower end to t = 1 at the top the angle narrows from 70 to 22 degrees.
    const t = Math.floor(i / 2) / 10;
    const [y, winkel] = [54 - 104 * t, (i % 2 ? 1 : -1) * (70 - 48 * t)];
    // About 34 at the lower end, 50 near the middle and 24 at the top, which rounds the outline of
    // the frond.
    const laenge = 16 + 34 * Math.sin(Math.PI * (0.18 + 0.74 * t));
    const punkt = (teil: number, neigung: number) =>
      rundum(0, y, laenge * teil, winkel + neigung).join(' ');
    // Runs out to the tip and back to the same point of the rib. The two control points lie on
    // either side of the straight line, which gives the blade its width.
    return `M0 ${n(y)}Q${punkt(0.55, -13)} ${punkt(1, 0)}Q${punkt(0.55, 11)} 0 ${n(y)}`;
  });
  return flaeche(fiedern, farbe) + strich('M0 66V-52', rippe, 2.4);
};

/**
 * The pattern tiles: width, height and content. What crosses an edge goes on at the opposite one.
 */
export const MUSTER = {
  // The second colour stays pale: in the white-and-blue worlds both are white.
  rauten: ({ k, h }) => [
    56,
    36,
    flaeche('M28 0L56 18L28 36L0 18Z', k) +
      blass(0.3, flaeche('M0 0H28L0 18ZM28 0H56V18ZM56 18V36H28ZM28 36H0V18Z', h)),
  ],
  // The bands cross in one quarter of the tile, which comes out stronger, and leave another
  // quarter bare: together the three tones of the check.
  vichy: ({ h }) => [
    40,
    40,
    blass(0.5, rechteck(0, 0, 20, 40, h)) + blass(0.5, rechteck(0, 0, 40, 20, h)),
  ],
  // Leaves are drawn in a unit of their own and enlarged, veins included: 0.06 at 27 and 0.07 at
  // 23 both end up about 1.6 wide.
  eichenlaub: ({ k, z, f }) => [
    120,
    120,
    gelegt(34, 36, -28, 27, flaeche(EICHENBLATT, k) + strich('M0-.6V.7', f, 0.06)) +
      gelegt(88, 88, 38, 23, flaeche(EICHENBLATT, z) + strich('M0-.6V.7', f, 0.07)) +
      kreis(88, 28, 5, z) +
      strich('M83.5 24.5a6 6 0 0 1 9 0', k, 2.4) +
      kreis(30, 94, 4, k) +
      strich('M26.5 91a5 5 0 0 1 7 0', z, 2.2),
  ],
  // The vine enters and leaves at height 30 with the same slope, so it runs on without a kink.
  reben: ({ z, k }) => [
    140,
    110,
    strich('M0 30C28 6 44 6 70 30S112 54 140 30', z, 3) +
      strich('M98 42c2 8 0 10 0 14M30 13c-8-2-10 8-3 9s6-8 1-8', z, 2) +
      gelegt(42, 42, 172, 19, flaeche(WEINBLATT, z)) +
      [
        [87, 62],
        [98, 62],
        [109, 62],
        [92.5, 71.5],
        [103.5, 71.5],
        [98, 81],
        [98, 91],
      ]
        .map(([x, y]) => kreis(x!, y!, 5, k))
        .join(''),
  ],
  // Four half waves of 30 fill the width. An odd number would end on the opposite slope and show a
  // kink at the seam.
  wellen: ({ h, k }) => [
    120,
    40,
    strich('M0 12Q15 0 30 12T60 12T90 12T120 12', h, 3) +
      strich('M0 31Q15 19 30 31T60 31T90 31T120 31', k, 2),
  ],
  markise: ({ h }) => [80, 80, rechteck(0, 0, 40, 80, h)],
  nadelstreifen: ({ h }) => [26, 26, rechteck(12.2, 0, 1.6, 26, h)],
  // The fans at height 20 reach up to -14 and are cut off there; those at 60 supply the missing
  // tops from 26 on. Left and right share the fans at 0 and 68 by halves.
  artdeco: ({ k }) => [
    68,
    40,
    faecher(34, 40, k) +
      faecher(0, 20, k) +
      faecher(68, 20, k) +
      faecher(0, 60, k) +
      faecher(68, 60, k),
  ],
  terrazzo: ({ k, z, f, h }) => [
    140,
    140,
    flaeche('M18 22L40 14L52 30L38 46L20 40Z', k) +
      flaeche('M90 16L106 10L120 20L112 40L94 35Z', h) +
      flaeche('M64 64L84 56L99 68L93 86L74 91L61 80Z', z) +
      flaeche('M14 92L22 78L40 81L45 97L28 111Z', h) +
      flaeche('M97 113L106 101L123 102L129 116L111 129Z', k) +
      kreis(70, 24, 4, z) +
      kreis(122, 66, 5, f) +
      kreis(64, 118, 4, h) +
      kreis(40, 64, 3, k),
  ],
  punkte: ({ h, k }) => [48, 48, kreis(12, 12, 6, h) + kreis(36, 36, 6, k)],
  strick: ({ h, k }) => [
    64,
    64,
    reihe(4, (i) => strich(`M${2.5 + 16 * i} 9L${8 + 16 * i} 19L${13.5 + 16 * i} 9`, h, 3)) +
      reihe(4, (i) => flaeche(`M${8 + 16 * i} 29l5 7l-5 7l-5-7Z`, k)) +
      rechteck(0, 53, 64, 3, h),
  ],
  pixel: ({ k, z, h }) => [
    64,
    64,
    rechteck(8, 8, 8, 8, k) +
      rechteck(16, 16, 8, 8, z) +
      rechteck(40, 8, 8, 8, h) +
      rechteck(32, 40, 8, 8, k) +
      rechteck(48, 48, 8, 8, z),
  ],
  memphis: ({ k, z, h }) => [
    150,
    150,
    strich('M10 30q7-14 14 0t14 0t14 0', k, 5) +
      flaeche('M84 22L114 32L92 54Z', z) +
      kreis(122, 92, 12, h) +
      strich('M20 92L40 72', z, 6) +
      strich('M46 126l9-14l9 14l9-14l9 14', h, 4) +
      kreis(130, 18, 3.5, h) +
      kreis(74, 84, 4, k),
  ],
  sterne: ({ k, h }) => [
    90,
    90,
    stern(22, 24, 7, k) + stern(66, 52, 4, h) + stern(30, 70, 3, h) + kreis(70, 14, 1.3, k),
  ],
  herzen: ({ k, h }) => [80, 80, herz(22, 22, 10, k) + herz(60, 60, 7, h)],
  streublumen: ({ k, h, z }) => [
    110,
    110,
    blume(28, 28, 7, k, h) +
      blume(82, 50, 5, h, k) +
      blume(40, 84, 4, z, h) +
      strich('M80 94q8-10 18-6', k, 2),
  ],
  kreide: ({ h, k, z }) => [
    200,
    120,
    strich('M16 34q8-12 16 0t16 0t16 0', h) +
      strich(`${sternform(112, 30, 15)}`, k) +
      ring(168, 78, 13, h) +
      strich('M34 78v20M24 88h20', z) +
      strich('M88 100c0-26 34-26 34 0M96 100c0-14 18-14 18 0', h),
  ],
  // The lines lie at 22, 28, 34, 40 and 46, so the note heads at 46 and 40 sit on the fifth and
  // fourth.
  notenlinien: ({ h, k }) => [
    160,
    70,
    reihe(5, (i) => rechteck(0, 22 + 6 * i, 160, 1.2, h)) + note(44, 46, k) + note(112, 40, k),
  ],
  schachbrett: ({ h }) => [40, 40, rechteck(0, 0, 20, 20, h) + rechteck(20, 20, 20, 20, h)],
  // Dashes of length 0 with round caps become dots. The circumference, 2π · 11 = 69.1, holds
  // twelve steps of 5.76; another radius needs another step, or the last gap differs. The corner
  // circles show a quarter each.
  spitze: ({ h }) => [
    60,
    60,
    ring(30, 30, 18, h, 1.8) +
      `<circle cx="30" cy="30" r="11" fill="none" stroke="${h}" stroke-width="2.2" stroke-linecap="round" stroke-dasharray="0 5.76"/>` +
      kreis(30, 30, 3, h) +
      reihe(4, (i) => kreis((i % 2) * 60, i < 2 ? 0 : 60, 6, h)),
  ],
  // Each grain line ends at the height where it began (12, 30, 48). The lower two part around x =
  // 66 to make room for the knot.
  holz: ({ h }) => [
    200,
    60,
    strich('M0 12C40 6 70 16 100 12S160 6 200 12', h, 1.6) +
      strich('M0 30C30 30 44 22 66 22S104 30 130 30S180 30 200 30', h, 1.6) +
      strich('M0 48C30 52 44 40 66 40S110 52 140 50S180 46 200 48', h, 1.6) +
      `<ellipse cx="66" cy="31" rx="11" ry="4.5" fill="none" stroke="${h}" stroke-width="1.6"/><ellipse cx="66" cy="31" rx="4" ry="1.4" fill="${h}"/>`,
  ],
  // Stripes that lean back and forth meet at every edge; all leaning one way they would not. Each
  // reaches a little below the next, or a seam would shine through.
  regenbogen: () => [
    84,
    84,
    [-1, 0, 1]
      .flatMap((runde) =>
        REGENBOGEN.map((farbe, i) =>
          flaeche(`M${84 * runde + 14 * i} 0l15.3 42l-15.3 42h15l15.3-42l-15.3-42Z`, farbe),
        ),
      )
      .join(''),
  ],
  halbton: ({ h }) => [
    70,
    70,
    reihe(25, (i) => {
      const [spalte, zeile] = [i % 5, Math.floor(i / 5)];
      const [x, y, r] = [
        3.5 + 14 * spalte + 7 * (zeile % 2),
        7 + 14 * zeile,
        1 + 0.6 * (spalte + zeile),
      ];
      // A dot that crosses the right edge is drawn again one tile to the left. For i = 9 (column
      // 4, row 1), x = 66.5 and r = 4 reach 70.5, so its twin stands at -3.5.
      return kreis(x, y, r, h) + (x + r > 70 ? kreis(x - 70, y, r, h) : '');
    }),
  ],
  palmblatt: ({ z, g }) => [160, 160, gelegt(80, 80, 32, 1.15, palmwedel(z, g))],
  schnee: ({ h }) => [
    100,
    100,
    reihe(6, (i) => gelegt(34, 36, 60 * i, 1, strich('M0 0V-17M-5-13.5L0-8.5L5-13.5', h, 1.8))) +
      kreis(78, 18, 2.6, h) +
      kreis(82, 66, 3.4, h) +
      kreis(18, 82, 2.4, h) +
      kreis(56, 88, 1.8, h),
  ],
  arabeske: ({ k, h }) => [
    80,
    80,
    strich(
      'M40 10L48.5 19.5H60.5V31.5L70 40L60.5 48.5V60.5H48.5L40 70L31.5 60.5H19.5V48.5L10 40L19.5 31.5V19.5H31.5Z',
      k,
      1.8,
    ) +
      strich('M40 27L53 40L40 53L27 40Z', h, 1.6) +
      reihe(4, (i) => kreis((i % 2) * 80, i < 2 ? 0 : 80, 7, k)),
  ],
  // The main lines lie on the edge, so 1.4 of their 2.8 shows.
  blaupause: ({ h }) => [
    80,
    80,
    strich('M0 0H80M0 0V80', h, 2.8) +
      strich('M20 0V80M40 0V80M60 0V80M0 20H80M0 40H80M0 60H80', h, 0.6),
  ],
  karten: ({ k, h }) => [
    120,
    120,
    herz(30, 30, 13, k) +
      flaeche('M90 12L102 30L90 48L78 30Z', k) +
      flaeche(
        'M30 74C36 84 46 86 46 95C46 103 35 104 32 98C32 103 34 106 37 108H23C26 106 28 103 28 98C25 104 14 103 14 95C14 86 24 84 30 74Z',
        h,
      ) +
      kreis(90, 82, 8, h) +
      kreis(82, 94, 8, h) +
      kreis(98, 94, 8, h) +
      flaeche('M86 86H94C91 98 92 104 97 108H83C88 104 89 98 86 86Z', h),
  ],
  // The stroke from 33 to 47 leaves at the bottom; the last one is the same stroke 40 higher.
  fischgrat: ({ h }) => [
    40,
    40,
    strich('M3 17L17 3M3 37L17 23M23 13L37 27M23 33L37 47M23-7L37 7', h, 2.4),
  ],
  // The last row is the first of the tile below, which shows the upper half of its tips.
  schuppen: ({ h, k }) => [
    60,
    30,
    reihe(4, (i) =>
      strich(
        `M-${15 * (i % 2)} ${15 * i - 15}${reihe(3, () => 'a15 15 0 0 0 30 0')}`,
        i % 2 ? h : k,
        1.8,
      ),
    ),
  ],
  akte: ({ h, k }) => [
    140,
    140,
    reihe(9, (i) => {
      const y = 18 + 14 * i;
      // The width depends on y alone: 86 for y = 18, then 2 less with each line, down to 70. The
      // stamp follows the lines because it overlaps their ends.
      return rechteck(14, y, 60 + ((7 * y) % 50), 2, h);
    }) + blass(0.7, ring(108, 94, 20, k, 2.6) + ring(108, 94, 15, k, 1.2) + stern(108, 94, 8, k)),
  ],
  flammen: ({ k }) => [60, 80, gelegt(30, 42, 0, 26, flaeche(FLAMME, k))],
  lampen: ({ k, z, h }) => [
    120,
    120,
    (
      [
        [28, 30, 4, k],
        [88, 54, 3, z],
        [46, 92, 2, h],
        [100, 104, 2, k],
      ] as const
    )
      .map(([x, y, r, farbe]) => blass(0.25, kreis(x, y, 3 * r, farbe)) + kreis(x, y, r, farbe))
      .join(''),
  ],
  kakteen: ({ z, k, h }) => [
    160,
    120,
    strich('M56 104V30M56 74H44Q36 74 36 66V52M56 62H70Q78 62 78 54V42', z, 7) +
      kreis(118, 40, 5, k) +
      kreis(126, 92, 3, h),
  ],
  zinnen: ({ h, k }) => [
    80,
    80,
    strich('M0 62V50H20V62H40V50H60V62H80V50', h, 2.4) + stern(40, 24, 7, k),
  ],
  // Half of the outer frame's stroke is cut off; the neighbouring tile adds the other half of the
  // beam.
  fachwerk: ({ h }) => [
    160,
    100,
    strich('M0 0H160V100H0ZM80 0V100M0 50H160', h, 5) +
      strich('M0 100L40 50L80 100L120 50L160 100M0 0L80 50L160 0', h, 3),
  ],
  tannen: ({ z, h, k }) => [
    120,
    120,
    rechteck(37, 70, 6, 10, h) +
      flaeche('M40 20L56 46H24Z', z) +
      flaeche('M40 36L62 70H18Z', z) +
      strich('M92 70V78', h, 1.6) +
      kreis(92, 86, 8, k) +
      stern(94, 28, 6, h),
  ],
  // The petals reach from 24 to 38, between the rings at 20 and 44. Turning by 30 i - 90 points
  // their long axis outwards.
  henna: ({ h, k }) => [
    120,
    120,
    ring(60, 60, 14, h, 1.8) +
      ring(60, 60, 20, k, 1.2) +
      ring(60, 60, 44, h, 1.6) +
      reihe(12, (i) =>
        gelegt(
          ...rundum(60, 60, 31, 30 * i),
          30 * i - 90,
          1,
          `<ellipse rx="7" ry="3.4" fill="${i % 2 ? h : k}"/>`,
        ),
      ) +
      kreis(60, 60, 5, k),
  ],
  // Starts and ends 15 outside the tile, so that the peaks on the edges are true corners and not
  // line ends.
  zickzack: ({ h }) => [60, 40, strich('M-15 28L0 12L15 28L30 12L45 28L60 12L75 28', h, 3)],
} satisfies Record<string, (farben: Palette) => Kachel>;

/** A world's tile as a CSS image that repeats in its natural size; empty without a known tile. */
export function musterBild(welt: Pick<Welt, 'farben' | 'muster'>): string {
  const kachel = eintrag<(farben: Palette) => Kachel>(MUSTER, welt.muster);
  if (!kachel) return '';
  const [breite, hoehe, inhalt] = kachel(palette(welt));
  // Without a viewBox one unit is one pixel, and what lies beyond width and height is cut off. A
  // standalone SVG image needs the namespace.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${breite}" height="${hoehe}">${inhalt}</svg>`;
  // Encoding is required: a bare # would start a fragment, and the double quotes of the attributes
  // would end the url string.
  return `url("data:image/svg+xml,${encodeURIComponent(svg)}")`;
}
