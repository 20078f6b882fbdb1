/*
 * Builds the painters for plants, animals, weather and other things from nature. Repeated parts
 * such as petals, rays, grapes and grains are computed from an angle or an index, while irregular
 * outlines are written as path texts. Both end up as layers of a painter, kept by id, with later
 * layers covering earlier ones. The heart comes from feier.ts and is read while this module loads,
 * so feier.ts must not import from here in turn, or the outline might not be set yet.
 */
import { HERZ } from './feier.ts';
import {
  bogen,
  gespiegelt,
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
  GELB,
  GRUEN,
  gestellt,
  glanz,
  innen,
  licht,
  linie,
} from './pinsel.ts';

/** A palm leaf from the crown outwards: an arched back, and a lower edge of pointed fingers. */
function wedel(seite: number, winkel: number, laenge: number): string {
  // Turns leaf coordinates into figure coordinates: `x` runs along the leaf from the crown, `y`
  // across it, downwards for an unturned leaf. Both are shares of `laenge`, so a shorter leaf is
  // also slimmer.
  const punkt = (x: number, y: number) => {
    // Angles count from the top, so 90 is added to make a `winkel` of 0 point to the right; larger
    // values let the leaf droop, negative ones let it rise.
    const [px, py] = polar(winkel + 90, x * laenge);
    // The second axis stands a quarter turn clockwise from the first.
    const [qx, qy] = polar(winkel + 180, y * laenge);
    // `seite` mirrors before the shift to the crown at (0.02, -0.36), so both halves grow from the
    // same point. With side 1, angle 0 and length 1, the tip (0.92, 0.26) lands at (0.94, -0.1).
    return `${seite * (px + qx) + 0.02} ${py + qy - 0.36}`;
  };
  // Goes back from the tip to the crown, so the shares must fall. Each step draws a notch close
  // under the back and then a point hanging down: the first goes to (0.72, -0.04) and on to (0.65,
  // 0.2).
  const finger = [0.72, 0.48, 0.24].map((x) => `L${punkt(x, -0.04)}L${punkt(x - 0.07, 0.2)}`);
  // The curve draws the back from crown to tip, the fingers lead back, and Z closes the rest. For
  // `seite` -1 the outline runs anticlockwise, so leaves of both sides should not share one fill;
  // `palme` gives each its own.
  return `M${punkt(0, 0.1)}C${punkt(0.08, -0.38)} ${punkt(0.78, -0.42)} ${punkt(0.92, 0.26)}${finger.join('')}Z`;
}

/**
 * The foot is at the origin and the tip at y -0.5, so a turned grain pivots where it joins the
 * stalk. `aehre` sets four pairs, 0.33 apart and turned by 44 degrees to either side, and one
 * upright grain on top.
 */
const KORN = 'M0 0C.15-.1 .15-.36 0-.5C-.15-.36 -.15-.1 0 0Z';
/**
 * Fills the shell and bounds its ribs. These fan out in steps of 19 degrees and get shorter
 * towards the sides: 1.3 in the middle, about 0.95 at 57 degrees.
 */
const MUSCHEL =
  'M0 .86C-.3 .78 -.84 .4 -.94 .02C-1.02-.16 -.94-.36 -.78-.4C-.8-.6 -.62-.76 -.44-.72C-.38-.9 -.12-.96 0-.82C.12-.96 .38-.9 .44-.72C.62-.76 .8-.6 .78-.4C.94-.36 1.02-.16 .94 .02C.84 .4 .3 .78 0 .86Z';
/**
 * The half starts in the dip at the top and ends in the one at the bottom, both on the middle
 * line. The stem begins at y -0.42, just inside the dip at -0.44, and is drawn first so that the
 * apple covers its end.
 */
const APFEL = gespiegelt(
  'M0-.44C.12-.56 .3-.6 .46-.58C.78-.54 .96-.24 .9 .14C.84 .58 .56 .98 .28 .98C.16 .98 .1 .92 0 .92',
);

/**
 * The keys are the ids of the figures. Several spacings are tight: in `traube` the grapes have
 * radius 0.2, lie 0.42 apart in a row and about 0.404 from those in the next row, so they just
 * stay separate. A row is centred by `i - (anzahl - 1) / 2`, which puts four grapes at ±0.21 and
 * ±0.63. In `kleeblatt` the inner step shrinks the heart and lifts it until its point is near the
 * origin, and the outer one then turns it about the centre of the clover; swapping them would
 * scatter the leaves.
 */
export const natur = {
  flocke: bild(
    linie(
      'haupt',
      0.14,
      rundum(6, (winkel) => {
        // Where the two twigs branch off, a little beyond the middle of the arm.
        const knick = polar(winkel, 0.5);
        // One arm as a single path text of three strokes. For the arm pointing up, the stem ends
        // at (0, -0.92) and the twigs go from (0, -0.5) to (±0.27, -0.75). The twigs' angles are
        // measured from the centre of the flake, so they spread by about 47 degrees from the arm
        // and not by 20. With half the line width the arm reaches 0.99, so a longer one would
        // leave the square.
        return [
          strecke([0, 0], polar(winkel, 0.92)),
          strecke(knick, polar(winkel - 20, 0.8)),
          strecke(knick, polar(winkel + 20, 0.8)),
        ].join('');
      }),
    ),
    flaeche(licht(0.55), kreis(0, 0, 0.09)),
  ),
  tanne: bild(
    dunkel(vieleck('-.13 .6, .13 .6, .17 .95, -.17 .95', 0.04)),
    flaeche(
      'haupt',
      vieleck('0 0, .82 .78, -.82 .78', 0.12),
      vieleck('0 -.56, .66 .3, -.66 .3', 0.12),
      vieleck('0 -1.06, .48 -.22, -.48 -.22', 0.12),
    ),
    linie(licht(0.5), 0.07, ['M-.3-.28C-.1-.2 .1-.2 .3-.28', 'M-.46 .24C-.16 .34 .16 .34 .46 .24']),
    glanz('M-.22-.46L-.1-.68'),
  ),
  blume: bild(
    flaeche('haupt', ...rundum(6, (winkel) => oval(...polar(winkel, 0.58), 0.27, 0.41, winkel))),
    linie(
      licht(0.4),
      0.07,
      rundum(6, (winkel) => strecke(polar(winkel, 0.42), polar(winkel, 0.66))),
    ),
    flaeche('tinte', kreis(0, 0, 0.3)),
    flaeche(licht(0.5), kreis(-0.09, -0.1, 0.06)),
  ),
  sonne: bild(
    flaeche('haupt', kreis(0, 0, 0.5)),
    linie(
      'haupt',
      0.15,
      rundum(8, (winkel) => strecke(polar(winkel, 0.7), polar(winkel, 0.91))),
    ),
    glanz(bogen(0, 0, 0.35, 275, 325)),
  ),
  fledermaus: bild(
    flaeche(
      'haupt',
      gespiegelt(
        'M0-.36L.12-.36L.28-.68C.34-.5 .34-.34 .3-.14C.46-.34 .7-.5 1-.5C.9-.3 .88-.04 .92 .24C.78 .1 .62 .14 .54 .36C.42 .22 .3 .28 .25 .46C.18 .58 .08 .64 0 .72',
      ),
    ),
    flaeche(licht(0.85), oval(-0.13, -0.1, 0.085, 0.105, 14), oval(0.13, -0.1, 0.085, 0.105, -14)),
    flaeche(licht(0.85), 'M-.12 .12H-.02L-.07 .25Z', 'M.02 .12H.12L.07 .25Z'),
    glanz('M-.82-.3C-.74-.34 -.66-.34 -.6-.31'),
  ),
  // Its eyes are where the countdown of Halloween lets them glow.
  kuerbis: bild(
    dunkel('M-.1-.5C-.1-.68 -.14-.76 -.24-.84L.02-.96C.12-.84 .12-.7 .14-.5Z'),
    flaeche(
      'haupt',
      oval(-0.44, 0.18, 0.52, 0.69),
      oval(0.44, 0.18, 0.52, 0.69),
      oval(0, 0.18, 0.44, 0.77),
    ),
    linie(licht(0.35), 0.05, [
      'M-.24-.46C-.34-.4 -.38-.36 -.4-.3',
      'M.24-.46C.34-.4 .38-.36 .4-.3',
    ]),
    flaeche(
      'tinte',
      vieleck('-.36 -.37, -.15 -.02, -.57 -.02', 0.05),
      vieleck('.36 -.37, .57 -.02, .15 -.02', 0.05),
    ),
    flaeche(
      'tinte',
      'M-.64 .22L-.42 .32L-.3 .22L-.18 .36L0 .38L.1 .27L.22 .35L.42 .32L.64 .22C.58 .56 .34 .7 .14 .7L.06 .57L-.08 .57L-.14 .7C-.34 .68 -.58 .54 -.64 .22Z',
    ),
    glanz('M-.82 .08C-.8-.1 -.74-.22 -.66-.28'),
  ),
  eichenblatt: bild(
    flaeche(
      'haupt',
      gespiegelt(
        'M0-1C.22-1 .3-.82 .2-.68C.4-.78 .6-.6 .5-.42C.46-.34 .4-.3 .34-.28C.6-.32 .8-.1 .68 .1C.62 .2 .52 .24 .42 .24C.6 .26 .66 .46 .52 .56C.38 .66 .16 .6 .05 .76L0 .76',
      ),
    ),
    dunkleLinie(0.05, 'M0 .8V.95'),
    linie('tinte', 0.05, [
      'M0-.7C.02-.2 -.02 .4 0 .97',
      'M0-.2L.3-.42',
      'M0-.2L-.3-.42',
      'M0 .22L.36 .04',
      'M0 .22L-.36 .04',
    ]),
  ),
  traube: bild(
    dunkleLinie(0.07, 'M0-.6C0-.8 -.04-.88 -.12-.94'),
    dunkel('M.02-.74C.14-.94 .44-1.02 .72-.86C.62-.8 .66-.7 .6-.62C.36-.5 .12-.54 .02-.74Z'),
    flaeche(
      'haupt',
      ...[4, 3, 2, 1].flatMap((anzahl, reihe) =>
        Array.from({ length: anzahl }, (_, i) =>
          kreis((i - (anzahl - 1) / 2) * 0.42, -0.27 + reihe * 0.345, 0.2),
        ),
      ),
      kreis(0, -0.615, 0.2),
    ),
    flaeche(
      licht(0.6),
      kreis(-0.69, -0.34, 0.06),
      kreis(-0.27, -0.34, 0.06),
      kreis(-0.48, 0.01, 0.06),
    ),
  ),
  palme: bild(
    dunkleLinie(0.14, 'M-.22 .88C-.06 .56 .06 .2 .02-.3'),
    flaeche('haupt', kreis(0.02, -0.42, 0.2)),
    ...[-1, 1].flatMap((seite) => [
      flaeche('haupt', wedel(seite, -50, 0.8)),
      flaeche('haupt', wedel(seite, 46, 0.84)),
      flaeche('haupt', wedel(seite, -2, 1)),
    ]),
    flaeche('tinte', kreis(-0.1, -0.24, 0.1), kreis(0.13, -0.22, 0.1)),
  ),
  kleeblatt: bild(
    linie('haupt', 0.1, 'M0-.1C0 .4 .04 .76 .26 .92'),
    ...[45, 135, 225, 315].map((winkel) =>
      gestellt({ y: -0.14, winkel }, gestellt({ y: -0.46, mass: 0.46 }, flaeche('haupt', HERZ))),
    ),
    linie(
      licht(0.45),
      0.06,
      rundum(4, (w) => strecke(polar(w + 45, 0.22, 0, -0.14), polar(w + 45, 0.5, 0, -0.14))),
    ),
  ),
  taube: bild(
    flaeche(
      'haupt',
      'M1-.2L.84-.1C.84 .34 .44 .66 -.02 .66C-.26 .66 -.44 .58 -.56 .46C-.66 .6 -.78 .7 -.94 .74C-.92 .64 -.94 .58 -1 .52C-.92 .46 -.92 .4 -.96 .32C-.9 .28 -.86 .22 -.84 .14C-.72 .18 -.6 .18 -.46 .12C-.1-.04 .28 .02 .38-.26C.44-.56 .8-.6 .88-.3Z',
    ),
    flaeche(
      'haupt',
      'M.32 .12C.4-.34 .14-.78 -.34-.96C-.34-.84 -.38-.76 -.46-.7C-.38-.64 -.4-.52 -.48-.44C-.4-.38 -.4-.28 -.46-.2C-.4 .02 -.2 .24 .04 .26C.2 .26 .3 .2 .32 .12Z',
    ),
    linie(licht(0.55), 0.07, [
      'M-.2-.66C0-.52 .14-.32 .16-.08',
      'M-.26-.34C-.14-.24 -.04-.1 -.02 .04',
    ]),
    flaeche('tinte', kreis(0.66, -0.22, 0.065)),
  ),
  mond: bild(
    flaeche('haupt', 'M.3-.92A.95 .95 0 1 0 .82 .56A.76 .76 0 1 1 .3-.92Z'),
    flaeche('haupt', stern(0.5, -0.22, 0.32, 0.14)),
    glanz(bogen(-0.1, 0, 0.72, 265, 305)),
  ),
  flamme: bild(
    flaeche(
      'haupt',
      'M.08-1C.16-.62 .72-.36 .72 .3C.72 .74 .4 1 0 1C-.4 1 -.72 .74 -.72 .3C-.72 .02 -.58-.18 -.46-.34C-.42-.18 -.34-.08 -.24-.04C-.3-.44 -.16-.82 .08-1Z',
    ),
    flaeche(
      GELB,
      'M.06-.12C.1 .12 .4 .2 .4 .52C.4 .78 .2 .9 0 .9C-.2 .9 -.4 .78 -.4 .54C-.4 .4 -.34 .32 -.28 .24C-.24 .32 -.18 .36 -.12 .36C-.14 .14 -.06 -.02 .06-.12Z',
    ),
  ),
  aehre: bild(
    dunkleLinie(0.06, 'M0-.5V.95'),
    linie('haupt', 0.04, ['M0-.8V-.98', 'M-.38-.64L-.52-.92', 'M.38-.64L.52-.92']),
    ...[0, 1, 2, 3].flatMap((i) =>
      [1, -1].map((seite) =>
        gestellt(
          { x: seite * 0.05, y: -0.3 + i * 0.33, winkel: seite * 44 },
          flaeche('haupt', KORN),
        ),
      ),
    ),
    gestellt({ y: -0.36 }, flaeche('haupt', KORN)),
  ),
  apfel: bild(
    dunkleLinie(0.08, 'M0-.42C0-.64 .04-.8 .14-.89'),
    flaeche(GRUEN, 'M.1-.66C.16-.94 .46-1.02 .7-.9C.62-.64 .34-.54 .1-.66Z'),
    flaeche('haupt', APFEL),
    glanz('M-.68 .06C-.7-.14 -.62-.3 -.48-.34'),
  ),
  muschel: bild(
    flaeche('haupt', vieleck('-.3 .6, .3 .6, .4 .94, -.4 .94', 0.08)),
    flaeche('haupt', MUSCHEL),
    innen(
      MUSCHEL,
      linie(
        'tinte',
        0.05,
        [-57, -38, -19, 0, 19, 38, 57].map((w) =>
          strecke(polar(w * 0.6, 0.2, 0, 0.84), polar(w, 1.3 - Math.abs(w) * 0.0062, 0, 0.62)),
        ),
      ),
    ),
  ),
  blitz: bild(
    flaeche(
      'haupt',
      vieleck('.46 -1, .08 -.24, .62 -.24, -.26 1, -.08 .16, -.62 .16, .22 -1', 0.07),
    ),
    glanz('M-.34-.02L.14-.7'),
  ),
  tulpe: bild(
    linie(GRUEN, 0.1, 'M0 .1V.98'),
    flaeche(GRUEN, 'M0 .94C-.02 .6 .2 .3 .62 .2C.62 .56 .4 .86 0 .94Z'),
    flaeche(
      'haupt',
      gespiegelt('M0-.98C.14-.84 .22-.7 .26-.56C.34-.72 .44-.84 .58-.92C.66-.44 .64 .24 0 .24'),
    ),
    linie(licht(0.4), 0.06, ['M-.26-.54C-.3-.4 -.3-.3 -.28-.18', 'M.26-.54C.3-.4 .3-.3 .28-.18']),
  ),
};
