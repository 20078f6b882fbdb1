/*
 * Composes the stage, music and fairground figures as plain values: outline helpers from formen.ts
 * give shapes, pinsel.ts helpers give them a colour role, and bild, gestellt or mitDunklerTinte
 * joins the parts into one figure. No canvas is touched here. Coordinates put the centre at 0, 0
 * with y growing downwards, and most shapes stay within about 1 of it. Parts are listed from back
 * to front, so moving one can hide another. The disco ball is computed tile by tile: its three
 * calls of spiegel take the remainders 2 to 4, 0 and 1, then 5 and 6, so each tile is painted
 * exactly once.
 */
import {
  bogen,
  gespiegelt,
  kasten,
  kreis,
  oval,
  polar,
  rundum,
  stern,
  strecke,
  vieleck,
} from './formen.ts';
import {
  bild,
  dunkel,
  dunkleLinie,
  flaeche,
  gestellt,
  getoent,
  glanz,
  innen,
  licht,
  linie,
  mitDunklerTinte,
  schimmer,
  WEISS,
} from './pinsel.ts';

/** One mirror tile of the disco ball, between two degrees of latitude and two of longitude. */
function kachel(breite: number, laenge: number): string {
  // Looks at the sphere straight from the front: depth is dropped, so tiles narrow towards the
  // rim. Near the equator, one from 2 to 20 degrees of longitude is about 0.26 wide, one from 68
  // to 86 only about 0.06.
  const ecke = (b: number, l: number) => {
    const [rb, rl] = [(b * Math.PI) / 180, (l * Math.PI) / 180];
    // Radius 0.84 around 0, 0.14 keeps the tiles just inside the ball's disc of 0.85; move or
    // resize both together. Negative latitudes lie in the upper half.
    return [0.84 * Math.cos(rb) * Math.sin(rl), 0.14 + 0.84 * Math.sin(rb)] as const;
  };
  // The corners go round the tile; another order would cross its edges. Tiles span 18 of the 22
  // degrees between neighbours, leaving 4 for the joint.
  return vieleck(
    [
      ecke(breite + 2, laenge + 2),
      ecke(breite + 2, laenge + 20),
      ecke(breite + 20, laenge + 20),
      ecke(breite + 20, laenge + 2),
    ],
    0.01,
  );
}
/** Every seventh tile, seven times over: neighbours never shine alike. */
const spiegel = (schein: readonly number[]) =>
  [-77, -55, -33, -11, 11, 33, 55].flatMap((breite, reihe) =>
    [-88, -66, -44, -22, 0, 22, 44, 66]
      .filter((_, spalte) => schein.includes((reihe * 5 + spalte * 3) % 7))
      .map((laenge) => kachel(breite, laenge)),
  );

/**
 * Right half only, starting and ending on x = 0 so that both halves meet. It serves as filled
 * canvas and as the limit for the white stripes, which overshoot it at tip and hem.
 */
const ZELT = gespiegelt('M0-.62C.12-.3 .5 .1 .96 .3L.84 .98L0 .98');

/**
 * The keys serve as figure ids; bewegung.ts, for one, compares with 'faecher' to reserve more
 * room. Shapes inside innen may be drawn too long: the microphone's top line runs 0.5 to each
 * side, where the head is only about 0.36 wide.
 */
export const buehne = {
  note: bild(
    flaeche('haupt', oval(-0.26, 0.64, 0.4, 0.3, -22)),
    flaeche('haupt', 'M-.02-.98H.14C.2-.62 .72-.5 .66 .1C.54-.14 .34-.24 .13-.26V.6H-.02Z'),
    glanz('M-.5 .62C-.46 .54 -.38 .5 -.3 .49'),
  ),
  diskokugel: bild(
    dunkleLinie(0.05, 'M0-.97V-.66'),
    flaeche('haupt', kreis(0, 0.14, 0.85)),
    flaeche(licht(0.25), ...spiegel([2, 3, 4])),
    flaeche(licht(0.6), ...spiegel([0, 1])),
    getoent(0.14, flaeche('tinte', ...spiegel([5, 6]))),
    flaeche(WEISS, stern(-0.46, -0.4, 0.42, 0.1, 4)),
  ),
  mikrofon: gestellt(
    { winkel: 38 },
    dunkel(vieleck('-.26 -.2, .26 -.2, .14 1.08, -.14 1.08', 0.08)),
    flaeche('haupt', kreis(0, -0.5, 0.48)),
    innen(
      kreis(0, -0.5, 0.48),
      linie(
        'tinte',
        0.04,
        [-0.82, -0.66, -0.5, -0.34, -0.18].map((y) => `M-.5 ${y}H.5`),
      ),
    ),
    schimmer('M-.1 .1L-.04 .8'),
  ),
  kassette: mitDunklerTinte(
    flaeche('haupt', kasten(-0.98, -0.64, 1.96, 1.28, 0.14)),
    flaeche(WEISS, kasten(-0.76, -0.44, 1.52, 0.66, 0.1)),
    linie('tinte', 0.1, 'M-.36-.1H.36'),
    flaeche('tinte', kreis(-0.38, -0.1, 0.2), kreis(0.38, -0.1, 0.2)),
    flaeche(WEISS, kreis(-0.38, -0.1, 0.07), kreis(0.38, -0.1, 0.07)),
    flaeche('tinte', vieleck('-.44 .36, .44 .36, .56 .64, -.56 .64', 0.03)),
  ),
  schallplatte: bild(
    dunkel(kreis(0, 0, 0.95)),
    linie(licht(0.3), 0.03, [kreis(0, 0, 0.84), kreis(0, 0, 0.7), kreis(0, 0, 0.56)]),
    linie(WEISS, 0.05, [bogen(0, 0, 0.77, 290, 330), bogen(0, 0, 0.63, 295, 325)]),
    flaeche('haupt', kreis(0, 0, 0.4)),
    flaeche('tinte', kreis(0, 0, 0.08)),
  ),
  gitarre: gestellt(
    { winkel: 36 },
    dunkel(kasten(-0.08, -1.06, 0.16, 1.1, 0.03), kasten(-0.15, -1.16, 0.3, 0.3, 0.06)),
    flaeche('haupt', kreis(0, 0.12, 0.36), kreis(0, 0.6, 0.5)),
    flaeche('tinte', kreis(0, 0.3, 0.17), kasten(-0.2, 0.74, 0.4, 0.1, 0.04)),
    linie(licht(0.5), 0.03, 'M-.03-.8V.76M.03-.8V.76'),
    glanz('M-.34 .52C-.34 .44 -.32 .38 -.28 .34'),
  ),
  klappe: bild(
    dunkel(kasten(-0.94, -0.26, 1.88, 1.2, 0.1)),
    gestellt(
      { x: -0.92, y: -0.33, winkel: -12 },
      dunkel(kasten(0, -0.3, 1.8, 0.3, 0.05)),
      flaeche(WEISS, ...[0, 1, 2, 3, 4].map((i) => `M${0.12 + i * 0.36}-.28h.16l-.12 .28h-.16Z`)),
    ),
    linie(WEISS, 0.05, 'M-.82 .02H.82'),
    linie('haupt', 0.12, ['M-.72 .26H.3', 'M-.72 .48H.64', 'M-.72 .7H-.1']),
  ),
  maske: bild(
    linie('haupt', 0.08, 'M.82-.1C.98 .2 .9 .6 .72 .98'),
    flaeche(
      'haupt',
      gespiegelt(
        'M0-.34C.14-.52 .5-.66 .98-.74C.94-.5 1-.2 .84 .06C.68 .3 .3 .3 .14 .08C.08 0 .04-.02 0-.02',
      ),
    ),
    flaeche(
      'tinte',
      'M-.72-.16C-.56-.4 -.3-.34 -.2-.12C-.36 .04 -.58 .02 -.72-.16Z',
      'M.72-.16C.58 .02 .36 .04 .2-.12C.3-.34 .56-.4 .72-.16Z',
    ),
    glanz('M-.82-.52L-.5-.46'),
  ),
  zelt: bild(
    dunkleLinie(0.06, 'M0-.5V-.95'),
    flaeche('haupt', 'M.02-1L.44-.86L.02-.72Z'),
    flaeche('haupt', ZELT),
    innen(
      ZELT,
      flaeche(WEISS, 'M0-.66L-.62 .34L-.56 1H-.3L-.32 .34Z', 'M0-.66L.32 .34L.3 1H.56L.62 .34Z'),
    ),
    flaeche('tinte', 'M0 .34C.1 .6 .16 .8 .24 .98H-.24C-.16 .8 -.1 .6 0 .34Z'),
  ),
  riesenrad: bild(
    dunkleLinie(0.09, 'M-.46 .9L0-.16L.46 .9'),
    linie('haupt', 0.07, [
      kreis(0, -0.16, 0.69),
      ...rundum(8, (w) => strecke([0, -0.16], polar(w, 0.69, 0, -0.16))),
    ]),
    ...rundum(8, (w, i) => {
      // Same centre and radius as the spokes, so each gondola sits on a spoke's end.
      const [x, y] = polar(w, 0.69, 0, -0.16);
      // Only the point is used, not the angle, so gondolas stay upright. The box reaches 0.09
      // above the point and 0.15 below, and so seems to hang.
      const gondel = kasten(x - 0.15, y - 0.09, 0.3, 0.24, 0.09);
      // Eight is even, so the two looks alternate all the way round.
      return i % 2 ? flaeche('haupt', gondel) : dunkel(gondel);
    }),
    flaeche('tinte', kreis(0, -0.16, 0.11)),
  ),
  faecher: bild(
    ...Array.from({ length: 7 }, (_, i) => {
      // Seven folds of 24 degrees fill -84 to 84 without gaps: the first is -84 to -60, the last
      // 60 to 84. The rim arcs below repeat these limits.
      const [von, bis] = [-84 + i * 24, -60 + i * 24];
      const falte = `${bogen(0, 0.74, 1.36, von, bis)}L0 .74Z`;
      // Folds 0, 2, 4 and 6 are dark, so both outer edges match.
      return i % 2 ? flaeche('haupt', falte) : dunkel(falte);
    }),
    linie('haupt', 0.05, bogen(0, 0.74, 1.36, -84, 84)),
    linie(licht(0.4), 0.05, bogen(0, 0.74, 0.8, -84, 84)),
    flaeche('haupt', kreis(0, 0.74, 0.12)),
  ),
};
