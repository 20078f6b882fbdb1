/*
 * Builds a table of painters for festive figures, drawn in a square from -1 to 1 with y growing
 * downwards. The module runs once: path texts are made first, then wrapped by the brush helpers
 * into painters that are kept under their id. The colour is not known at that point, so layers
 * name 'haupt' or 'tinte' instead of a CSS colour. Within a figure the order of the layers
 * matters, since later ones cover earlier ones. Outlines that are needed more than once, or
 * mirrored from a half, are constants above the table.
 */
import {
  bogen,
  gespiegelt,
  kasten,
  kreis,
  oval,
  polar,
  stern,
  verkleinert,
  vieleck,
} from './formen.ts';
import {
  aufgelegt,
  bild,
  dunkel,
  dunkleLinie,
  flaeche,
  GELB,
  gestellt,
  getoent,
  glanz,
  innen,
  licht,
  linie,
  ORANGE,
  schimmer,
  WEISS,
} from './pinsel.ts';

/**
 * Only the right half is written out. It must start and end at x = 0, here at the dent (y -0.56)
 * and the point (y 0.91), or the mirrored way back would not meet it. The path holds no arcs,
 * which lets `verkleinert` scale it by multiplying every number. It is also used for the leaves of
 * the clover in natur.ts.
 */
export const HERZ = gespiegelt(
  'M0-.56C.09-.76 .27-.9 .49-.9C.77-.9 .98-.68 .98-.36C.98 .14 .52 .5 .15 .83C.1 .88 .05 .91 0 .91',
);
/**
 * The origin lies inside the flame, 0.3 below the tip and 0.2 above the foot, so a flame is placed
 * by its belly and not by its wick.
 */
const KERZENFLAMME = gespiegelt('M0-.3C.05-.18 .16-.08 .16 .04C.16 .14 .09 .2 0 .2');

/**
 * The yellow core is the same outline at half size, moved down by 0.06: it reaches from -0.09 to
 * 0.16 inside the orange one from -0.3 to 0.2. To set a flame on a wick, add 0.2 × `mass` to `y`
 * for its foot: `kerze` has -0.58 + 0.27 = -0.31, on a wick from -0.4 to -0.2. In `leuchter` the
 * size 0.62 makes each flame about 0.2 wide, which just fits the 0.22 between neighbours.
 */
const flamme = (x: number, y: number, mass = 1) =>
  gestellt(
    { x, y, mass },
    flaeche(ORANGE, KERZENFLAMME),
    gestellt({ y: 0.06, mass: 0.5 }, flaeche(GELB, KERZENFLAMME)),
  );

/**
 * The outer circle runs clockwise and the inner one, with sweep flag 0, against it, so the middle
 * stays a hole. The radii 0.64 and 0.44 are the edges of the stroke that draws the ring, 0.54 ±
 * 0.1. Change that radius or width and these must follow, or the pale gap, 0.3 wide and thus
 * broader than the ring, would spill over or fall short.
 */
const ring = (x: number) =>
  `${kreis(x, 0.34, 0.64)}M${x + 0.44} .34A.44 .44 0 1 0 ${x - 0.44} .34A.44 .44 0 1 0 ${x + 0.44} .34Z`;
/** A veil falls to both sides of the face that it frames. */
const TUCH = gespiegelt(
  'M0-.66C.86-.6 .7 .4 .95 .86C.95 1 .74 1 .74 .86C.74 1 .53 1 .53 .86C.53 1 .32 1 .32 .86C.22 .6 .32 .3 .32 .02C.32-.24 .18-.36 0-.36',
);
/**
 * Two open loops that start and end at the knot (0, -0.46), the right one being the left with x
 * negated. They are meant for strokes. `geschenk` uses them before the box and again after it, and
 * its knot circle sits on the same point.
 */
const SCHLEIFE = [
  'M0-.46C-.1-.74 -.32-.96 -.5-.9C-.72-.82 -.56-.48 0-.46',
  'M0-.46C.1-.74 .32-.96 .5-.9C.72-.82 .56-.48 0-.46',
];
/**
 * Ends at y 0.48, below the top of the knot triangle at 0.4. Both run clockwise and go into one
 * fill, so the overlap unites instead of leaving a hole.
 */
const BALLON = gespiegelt('M0-1C.38-1 .68-.72 .68-.33C.68 .06 .36 .4 .06 .47L0 .48');
/**
 * Serves as the fill and as the bound of the pattern. The zigzag runs out to x = ±0.9, past the
 * egg's half width of 0.76, and is cut at the shell.
 */
const EI = gespiegelt('M0-1C.4-1 .76-.3 .76 .24C.76 .7 .42 1 0 1');

/**
 * Declared outside the table because its key there uses the shorthand form, as does
 * `lebkuchenherz`.
 */
export const herz = bild(flaeche('haupt', HERZ), glanz('M-.74-.3C-.75-.5 -.64-.65 -.48-.67'));

/**
 * The string comes first so that the heart hides its ends at y -0.8, below the top of the lobes at
 * -0.9. The icing seam is the heart at 0.8, so its widest point moves from 0.98 to about 0.78. Its
 * dashes need butt ends: round ones would add 0.03 on either side and shrink the gaps of 0.07 to
 * 0.01.
 */
const lebkuchenherz = bild(
  dunkleLinie(0.05, 'M-.46-.8C-.4-1.04 .4-1.04 .46-.8'),
  flaeche('haupt', HERZ),
  linie(WEISS, 0.06, verkleinert(HERZ, 0.8), { enden: 'butt', muster: [0.08, 0.07] }),
  linie(WEISS, 0.07, [
    'M-.42-.12C-.3-.34 -.2-.3 -.22-.12C-.24 .06 -.06 .02 -.02-.12C.02-.26 .12-.24 .12-.1C.12 .06 .26 .02 .42-.16',
    'M-.24 .26C-.1 .36 .1 .16 .24 .26',
  ]),
);

/**
 * The keys are the ids under which maler.ts merges the painters, so renaming one changes the id.
 * Shapes given to one `flaeche` should run the same way round, or their overlap may cancel out.
 * Sizes often depend on each other: in `regenbogen` each radius is 0.13 smaller than the last,
 * exactly the line width, so the six bands from 0.93 down to 0.28 touch without overlapping, and
 * the outermost edge is at 0.995.
 */
export const feier = {
  herz,
  lebkuchenherz,
  ringe: bild(
    // The rings are linked: above, the right one crosses the left in a pale gap; below, the left.
    linie('haupt', 0.2, kreis(-0.34, 0.34, 0.54)),
    innen(ring(-0.34), linie(licht(0.6), 0.3, bogen(0.34, 0.34, 0.54, 270, 350))),
    linie('haupt', 0.2, kreis(0.34, 0.34, 0.54)),
    innen(
      ring(0.34),
      linie(licht(0.6), 0.3, bogen(-0.34, 0.34, 0.54, 95, 170)),
      linie('haupt', 0.2, bogen(-0.34, 0.34, 0.54, 90, 170)),
    ),
    linie(licht(0.55), 0.06, [
      bogen(-0.34, 0.34, 0.56, 275, 325),
      bogen(0.34, 0.34, 0.56, 350, 385),
    ]),
    dunkel(vieleck('-.6 -.94, -.16 -.94, 0 -.72, -.38 -.3, -.76 -.72', 0.05)),
    flaeche(licht(0.45), 'M-.56-.89L-.4-.89L-.5-.72L-.69-.72Z'),
    flaeche(licht(0.25), 'M-.5-.72L-.26-.72L-.38-.38Z'),
  ),
  ballon: bild(
    dunkleLinie(0.05, 'M0 .58C.2 .68 -.16 .76 0 .86C.08 .91 .06 .95 .02 .97'),
    flaeche('haupt', BALLON, vieleck('0 .4, .13 .62, -.13 .62', 0.05)),
    flaeche(licht(0.55), oval(-0.34, -0.58, 0.11, 0.2, 32)),
    flaeche(licht(0.55), kreis(-0.47, -0.26, 0.05)),
  ),
  geschenk: bild(
    dunkleLinie(0.13, SCHLEIFE),
    flaeche('haupt', kasten(-0.78, -0.12, 1.56, 1.1, 0.1)),
    flaeche('tinte', 'M-.14-.1H.14V.98H-.14Z'),
    flaeche('haupt', kasten(-0.92, -0.42, 1.84, 0.42, 0.09)),
    flaeche(licht(0.3), kasten(-0.92, -0.42, 1.84, 0.42, 0.09)),
    flaeche('tinte', 'M-.17-.42H.17V0H-.17Z'),
    linie('tinte', 0.13, SCHLEIFE),
    flaeche('tinte', kreis(0, -0.46, 0.13)),
    glanz('M-.62 .18V.52'),
  ),
  stern: bild(flaeche('haupt', stern(0, 0, 1, 0.42)), glanz('M-.18-.36L-.05-.66')),
  krone: bild(
    flaeche(
      'haupt',
      vieleck('0 -.74, .42 .02, .9 -.46, .74 .84, -.74 .84, -.9 -.46, -.42 .02', 0.08),
    ),
    dunkel(
      vieleck('-.82 .42, .82 .42, .77 .72, -.77 .72', 0.03),
      kreis(0, -0.8, 0.15),
      kreis(0.83, -0.5, 0.13),
      kreis(-0.83, -0.5, 0.13),
    ),
    flaeche(licht(0.7), kreis(0, 0.57, 0.08), kreis(-0.42, 0.57, 0.06), kreis(0.42, 0.57, 0.06)),
    glanz('M-.66 .2L-.7-.08'),
  ),
  pokal: bild(
    linie('haupt', 0.12, ['M-.5-.74C-1.06-.8 -1-.06 -.36-.02', 'M.5-.74C1.06-.8 1-.06 .36-.02']),
    flaeche(
      'haupt',
      gespiegelt('M0-.96L.52-.96C.6-.96 .62-.92 .62-.86C.62-.3 .5 .14 .12 .24L.12 .56L0 .56'),
    ),
    dunkel(vieleck('-.3 .5, .3 .5, .36 .72, -.36 .72', 0.04), kasten(-0.5, 0.68, 1, 0.27, 0.07)),
    flaeche(licht(0.5), stern(0.06, -0.46, 0.26, 0.12)),
    glanz('M-.42-.74C-.42-.5 -.38-.3 -.3-.14'),
  ),
  medaille: bild(
    dunkel('M.2-.95H.64L.2 .04L-.2-.1Z'),
    dunkel('M-.64-.95H-.2L.2-.1L-.2 .04Z'),
    schimmer('M-.48-.84L-.12-.1'),
    flaeche('haupt', kreis(0, 0.4, 0.58)),
    linie(licht(0.4), 0.05, kreis(0, 0.4, 0.46)),
    flaeche(licht(0.8), stern(0, 0.41, 0.34, 0.15)),
  ),
  lorbeer: bild(
    linie('haupt', 0.05, [bogen(0, 0, 0.68, 30, 176), bogen(0, 0, 0.68, 184, 330)]),
    ...[1, -1].flatMap((seite) =>
      [150, 125, 100, 75, 50, 25].map((winkel) => {
        // Places the leaf on the stem, which has the same radius 0.68. A negative angle goes
        // anticlockwise from the top, so `seite` -1 mirrors the point to the left: 150 gives
        // (0.34, 0.59), and -150 gives (-0.34, 0.59).
        const [x, y] = polar(winkel * seite, 0.68);
        // An unturned leaf points up, from its foot at 0.06 to its tip at -0.44. Turning it by
        // `winkel - 90` would lay it along the stem towards the top; 66 instead of 90 lets it lean
        // 24 degrees outwards. At 150 the turn is 84, at 25 it is -41. `seite` flips the sign for
        // the left half.
        return gestellt(
          { x, y, winkel: seite * (winkel - 66) },
          flaeche('haupt', 'M0-.44C.18-.3 .18-.08 0 .06C-.18-.08 -.18-.3 0-.44Z'),
        );
      }),
    ),
    dunkleLinie(0.07, 'M-.18 .93L0 .76L.18 .93'),
    dunkel(oval(-0.16, 0.72, 0.16, 0.1, 20), oval(0.16, 0.72, 0.16, 0.1, -20)),
    flaeche('tinte', kreis(0, 0.76, 0.09)),
  ),
  kerze: bild(
    dunkleLinie(0.06, 'M0-.4V-.2'),
    flaeche(
      'haupt',
      'M-.34-.16C-.34-.28 .34-.28 .34-.16V.9C.34 .96 .3 1 .24 1H-.24C-.3 1 -.34 .96 -.34 .9Z',
    ),
    flaeche(
      licht(0.35),
      'M-.34-.16C-.34-.28 .34-.28 .34-.16V.12C.34 .2 .22 .2 .22 .12C.22 .02 .1 .02 .1 .1V.3C.1 .38 -.04 .38 -.04 .3V.08C-.04 0 -.16 0 -.16 .08C-.16 .16 -.34 .16 -.34 .08Z',
    ),
    flaeche(licht(0.35), kasten(-0.24, 0.3, 0.11, 0.6, 0.05)),
    flamme(0, -0.58, 1.35),
  ),
  leuchter: bild(
    linie('haupt', 0.08, [
      ...[0.22, 0.44, 0.66, 0.88].map((r) => `M-${r}-.42V-.36A${r} ${r * 0.8} 0 0 0 ${r}-.36V-.42`),
      'M0-.6V.8',
    ]),
    flaeche('haupt', gespiegelt('M0 .6C.1 .6 .1 .78 .46 .86L.5 .98L0 .98')),
    ...[-4, -3, -2, -1, 0, 1, 2, 3, 4].map((i) => flamme(i * 0.22, i ? -0.58 : -0.8, 0.62)),
  ),
  torte: bild(
    linie(WEISS, 0.1, ['M-.4-.2V-.5', 'M0-.2V-.56', 'M.4-.2V-.5']),
    flamme(-0.4, -0.7, 0.75),
    flamme(0, -0.76, 0.75),
    flamme(0.4, -0.7, 0.75),
    flaeche('haupt', kasten(-0.78, -0.24, 1.56, 1.08, 0.12)),
    aufgelegt(
      'M-.8-.1C-.8-.26 -.72-.3 -.6-.3H.6C.72-.3 .8-.26 .8-.1V.1C.8 .24 .6 .24 .6 .1C.6 0 .46 0 .46 .1V.26C.46 .4 .26 .4 .26 .26V.12C.26 .02 .1 .02 .1 .12C.1 .24 -.1 .24 -.1 .12C-.1 .02 -.24 .02 -.24 .12V.3C-.24 .44 -.44 .44 -.44 .3V.1C-.44 0 -.6 0 -.6 .1C-.6 .22 -.8 .22 -.8 .1Z',
    ),
    flaeche(licht(0.35), kreis(-0.56, 0.6, 0.06), kreis(0, 0.56, 0.06), kreis(0.56, 0.6, 0.06)),
    dunkel(kasten(-0.95, 0.77, 1.9, 0.18, 0.09)),
  ),
  schnuller: bild(
    dunkel(gespiegelt('M0-.95C.24-.95 .34-.8 .3-.62C.28-.48 .2-.44 .2-.24L0-.24')),
    schimmer('M-.18-.7C-.18-.82 -.12-.88 -.02-.9'),
    linie('haupt', 0.14, kreis(0, 0.54, 0.38)),
    flaeche(
      'haupt',
      gespiegelt('M0-.3C.24-.3 .36-.42 .6-.4C.98-.36 .98 .26 .6 .3C.36 .32 .24 .2 0 .2'),
    ),
    flaeche(WEISS, oval(-0.6, -0.16, 0.13, 0.07, -28)),
    flaeche(licht(0.4), kreis(0, -0.05, 0.14)),
  ),
  schultuete: bild(
    dunkel(
      vieleck(
        '-.58 -.26, -.2 -.6, -.5 -.86, -.34 -.84, -.26 -.98, -.12 -.86, 0 -1, .12 -.86, .26 -.98, .34 -.84, .5 -.86, .2 -.6, .58 -.26',
        0.04,
      ),
    ),
    linie('haupt', 0.1, 'M-.2-.62H.2'),
    flaeche('haupt', vieleck('-.62 -.3, .62 -.3, 0 1.05', 0.08)),
    flaeche(
      licht(0.6),
      kreis(-0.24, 0.12, 0.09),
      kreis(0.2, 0.2, 0.09),
      kreis(-0.06, 0.44, 0.07),
      kreis(0.06, 0.7, 0.05),
    ),
    aufgelegt(kasten(-0.7, -0.38, 1.4, 0.24, 0.1)),
  ),
  ei: bild(
    flaeche('haupt', EI),
    innen(
      EI,
      linie(WEISS, 0.1, 'M-.9 .2L-.66-.06L-.44 .2L-.22-.06L0 .2L.22-.06L.44 .2L.66-.06L.9 .2'),
      flaeche('tinte', kreis(-0.34, 0.5, 0.1), kreis(0, 0.58, 0.1), kreis(0.34, 0.5, 0.1)),
    ),
    glanz('M-.42-.38C-.38-.54 -.3-.68 -.2-.76'),
  ),
  schleier: bild(
    flaeche(licht(0.85), TUCH),
    getoent(
      0.4,
      linie('haupt', 0.05, [
        'M-.36-.42C-.62-.1 -.6 .4 -.74 .84',
        'M-.34-.2C-.48 .1 -.44 .5 -.53 .84',
        'M.36-.42C.62-.1 .6 .4 .74 .84',
        'M.34-.2C.48 .1 .44 .5 .53 .84',
      ]),
    ),
    linie('haupt', 0.055, TUCH),
    linie('haupt', 0.16, 'M-.42-.5C-.3-.74 .3-.74 .42-.5'),
    flaeche('haupt', kreis(0, -0.82, 0.15), kreis(-0.3, -0.74, 0.12), kreis(0.3, -0.74, 0.12)),
    flaeche(licht(0.6), kreis(-0.05, -0.87, 0.045)),
  ),
  laterne: bild(
    dunkleLinie(0.05, ['M0-.97V-.7', 'M0 .7V.86']),
    flaeche('haupt', oval(0, 0, 0.9, 0.68)),
    flaeche('rgba(255,240,180,.75)', oval(0, 0.04, 0.5, 0.5)),
    linie('haupt', 0.05, [oval(0, 0, 0.24, 0.68), oval(0, 0, 0.6, 0.68), 'M0-.66V.66']),
    dunkel(kasten(-0.36, -0.78, 0.72, 0.17, 0.06), kasten(-0.36, 0.61, 0.72, 0.17, 0.06)),
    dunkel(vieleck('-.07 .8, .07 .8, .12 1, -.12 1', 0.03)),
    glanz('M-.74-.1C-.72-.24 -.64-.36 -.54-.44'),
  ),
  regenbogen: bild(
    ...(['#E8433C', '#F59A2C', '#F6D532', '#3DB56B', '#3478D4', '#7B4CC2'] as const).map(
      (farbe, i) => linie(farbe, 0.13, bogen(0, 0.48, 0.93 - i * 0.13, -90, 90), { enden: 'butt' }),
    ),
  ),
  rakete: bild(
    flaeche(ORANGE, gespiegelt('M0 .44L.2 .44C.24 .66 .1 .84 0 1')),
    flaeche(GELB, gespiegelt('M0 .44L.1 .44C.12 .56 .06 .68 0 .78')),
    dunkel(
      'M-.3 .02C-.6 .14 -.68 .4 -.64 .72C-.5 .56 -.36 .5 -.2 .5Z',
      'M.3 .02L.2 .5C.36 .5 .5 .56 .64 .72C.68 .4 .6 .14 .3 .02Z',
    ),
    flaeche('haupt', gespiegelt('M0-1C.26-.8 .4-.46 .4-.12C.4 .12 .34 .34 .24 .52L0 .52')),
    flaeche('tinte', kasten(-0.27, 0.4, 0.54, 0.14, 0.04)),
    flaeche('tinte', kreis(0, -0.26, 0.22)),
    flaeche(WEISS, kreis(0, -0.26, 0.16)),
    glanz('M-.24-.14C-.24 .02 -.22 .14 -.18 .26'),
  ),
};
