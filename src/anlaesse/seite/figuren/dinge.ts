/*
 * Composes figures of clothing, tools and other objects as plain values, in the same way as
 * buehne.ts: outlines come from formen.ts, colour roles and grouping from pinsel.ts. The order of
 * the parts is the order of painting, so bases come first and highlights or details last. 'haupt'
 * and 'tinte' are roles whose real colours are chosen when a figure is painted, while WEISS and
 * GELB are named directly. Outlines that several parts of a figure must share exactly are kept as
 * constants above the collection; other shapes stand where they are used.
 */
import {
  bogen,
  gespiegelt,
  kasten,
  kreis,
  oval,
  polar,
  rundum,
  strecke,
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
  glanz,
  innen,
  licht,
  linie,
  mitDunklerTinte,
  schimmer,
  WEISS,
} from './pinsel.ts';

/**
 * Right half from the top point at y = -0.9 to the lower tip at 0.93; both ends lie on x = 0, or
 * the mirrored halves would not join. The shield uses this one outline for its dark edge, its
 * fill, the limit of the cross and the final ink line. The bars of the cross run out to 1 while
 * the shield is at most 0.84 wide to each side, so they rely on innen to cut them off, and the
 * last line covers the cut ends.
 */
const SCHILD = gespiegelt('M0-.9C.3-.8 .6-.8 .84-.86L.84-.06C.84 .44 .46 .78 0 .93');
/**
 * Drawn around its own origin, 0.4 up and down and 0.3 to each side, because the helmet places and
 * tilts it with gestellt. Changing the position there moves fill and ink line together; an offset
 * written into this path would also change the point it turns about.
 */
const WAPPEN = gespiegelt('M0-.4C.1-.33 .2-.33 .3-.36L.3 .06C.3 .24 .14 .32 0 .4');
/**
 * The crown alone, without the brim, since it also limits the hat band. That band is drawn from -1
 * to 1 and is cut to the crown's sides, about 0.56 from the middle; with the brim in this outline,
 * the band would spill onto its raised ends. The lower edge at 0.46 lies below the brim's upper
 * edge at 0.4, so the two dark shapes overlap and no gap shows between them.
 */
const ZYLINDER = gespiegelt('M0-.94C.24-.94 .48-.92 .58-.86C.54-.5 .52-.1 .56 .46L0 .46');

/**
 * Some numbers depend on each other. The gear's teeth start at radius 0.6, inside the disc of
 * 0.72, so no seam shows; each takes 36 of its 45 degrees at the root and 21 at the tip. On the
 * clock every third mark begins at 0.5 instead of 0.6, which makes the quarters longer, and the
 * hands show five to twelve: the long one at -30 degrees, the short one just before the top. The
 * hat's tassel is drawn around 0, 0 and moved to 0.76, 0.52, where its knot of radius 0.11 covers
 * the cord's end at 0.44.
 */
export const dinge = {
  hut: bild(
    flaeche('haupt', 'M-.56-.1H.56V.42C.3 .64 -.3 .64 -.56 .42Z'),
    dunkel(vieleck('0 -.7, 1 -.24, 0 .22, -1 -.24', 0.06)),
    schimmer('M-.84-.24L0-.62L.84-.24'),
    linie('haupt', 0.08, 'M0-.24L.76-.1V.44'),
    flaeche('haupt', kreis(0, -0.24, 0.07)),
    gestellt(
      { x: 0.76, y: 0.52 },
      flaeche('haupt', kreis(0, 0, 0.11), vieleck('-.07 0, .07 0, .14 .32, -.14 .32', 0.03)),
    ),
  ),
  muetze: bild(
    flaeche('haupt', 'M-.76 .5C-.82-.24 -.44-.66 0-.66S.82-.24 .76 .5Z'),
    linie(licht(0.4), 0.12, 'M-.66 .06C-.3 .16 .3 .16 .66 .06'),
    dunkel(kasten(-0.9, 0.36, 1.8, 0.48, 0.16)),
    flaeche(
      WEISS,
      ...[-3, -2, -1, 0, 1, 2, 3].map((i) =>
        vieleck(
          [
            [i * 0.235, 0.47],
            [i * 0.235 + 0.08, 0.6],
            [i * 0.235, 0.73],
            [i * 0.235 - 0.08, 0.6],
          ],
          0.01,
        ),
      ),
    ),
    aufgelegt(kreis(0, -0.7, 0.28)),
  ),
  zylinder: bild(
    dunkel(
      ZYLINDER,
      gespiegelt('M0 .4C.4 .4 .76 .34 .88 .24C1 .2 1.04 .32 .96 .42C.8 .66 .4 .74 0 .74'),
    ),
    innen(ZYLINDER, flaeche('haupt', 'M-1 .06C-.4 .16 .4 .16 1 .06V.34C.4 .44 -.4 .44 -1 .34Z')),
    schimmer('M-.42-.74C-.4-.5 -.4-.3 -.4-.1', 'M-.84 .44C-.6 .56 -.3 .62 0 .62'),
  ),
  fliege: bild(
    flaeche(
      'haupt',
      'M0 0C-.3-.3 -.66-.52 -.88-.5C-1-.48 -1-.2 -.96 0C-1 .2 -1 .48 -.88 .5C-.66 .52 -.3 .3 0 0Z',
      'M0 0C.3 .3 .66 .52 .88 .5C1 .48 1 .2 .96 0C1-.2 1-.48 .88-.5C.66-.52 .3-.3 0 0Z',
    ),
    dunkel(kasten(-0.19, -0.26, 0.38, 0.52, 0.12)),
    glanz('M-.78-.3C-.66-.28 -.54-.22 -.44-.16'),
  ),
  cowboyhut: bild(
    flaeche('haupt', gespiegelt('M0-.52C.12-.66 .3-.74 .4-.62C.52-.44 .54-.1 .58 .2L0 .3')),
    flaeche('tinte', 'M-.56 .02C-.3 .1 .3 .1 .56 .02L.59 .24C.3 .34 -.3 .34 -.59 .24Z'),
    flaeche(
      'haupt',
      gespiegelt('M0 .26C.4 .26 .7 .1 .84-.08C.94-.16 1.04-.06 .98 .08C.8 .5 .4 .64 0 .64'),
    ),
    glanz('M-.4-.28C-.4-.4 -.36-.5 -.3-.54'),
  ),
  sonnenbrille: bild(
    dunkleLinie(0.08, 'M-.24-.16C-.1-.28 .1-.28 .24-.16'),
    dunkel(
      'M-.96-.4C-.7-.48 -.4-.46 -.12-.34C-.06 .12 -.2 .46 -.54 .46C-.86 .46 -.98 .08 -.96-.4Z',
      'M.96-.4C.98 .08 .86 .46 .54 .46C.2 .46 .06 .12 .12-.34C.4-.46 .7-.48 .96-.4Z',
    ),
    linie('tinte', 0.08, 'M-.24-.16C-.1-.28 .1-.28 .24-.16'),
    linie('haupt', 0.09, [
      'M-.78-.1L-.62-.2',
      'M-.74 .14L-.42-.14',
      'M.38-.1L.54-.2',
      'M.42 .14L.74-.14',
    ]),
  ),
  lippen: bild(
    flaeche(
      'haupt',
      gespiegelt('M0-.42C.1-.62 .3-.74 .48-.62C.7-.46 .84-.2 1-.06C.82 .4 .46 .74 0 .74'),
    ),
    linie(
      'tinte',
      0.06,
      'M-.84-.05C-.5 .04 -.3-.08 -.14-.03C-.05 .02 .05 .02 .14-.03C.3-.08 .5 .04 .84-.05',
    ),
    glanz('M-.34 .4C-.2 .5 .02 .52 .14 .5', 'M-.44-.38C-.38-.44 -.32-.46 -.26-.44'),
  ),
  lupe: bild(
    dunkleLinie(0.26, 'M.38 .38L.8 .8'),
    flaeche(licht(0.4), kreis(-0.2, -0.2, 0.6)),
    linie('haupt', 0.18, kreis(-0.2, -0.2, 0.66)),
    linie(WEISS, 0.06, bogen(-0.2, -0.2, 0.42, 280, 340)),
  ),
  fingerabdruck: linie('haupt', 0.07, [
    'M-.72 .38A.78 .95 0 1 1 .5 .73',
    'M-.2 .75A.62 .78 0 1 1 .58 .28',
    'M-.4 .28A.46 .61 0 1 1 .2 .55',
    'M-.12 .4A.3 .44 0 1 1 .28 .16',
    'M-.13 .1A.14 .26 0 1 1 .1 .18',
  ]),
  uhr: mitDunklerTinte(
    flaeche('haupt', kreis(0, 0, 0.97)),
    flaeche(WEISS, kreis(0, 0, 0.76)),
    linie(
      'tinte',
      0.06,
      rundum(12, (w, i) => strecke(polar(w, i % 3 ? 0.6 : 0.5), polar(w, 0.65))),
    ),
    linie('tinte', 0.09, ['M0 0L-.02-.34', strecke([0, 0], polar(-30, 0.56))]),
    flaeche('tinte', kreis(0, 0, 0.08)),
  ),
  schluessel: bild(
    linie('haupt', 0.17, [kreis(0, -0.5, 0.41), 'M0-.06V.9', 'M-.13 .06H.13']),
    linie('haupt', 0.14, ['M0 .86H.42', 'M0 .56H.32']),
    linie(licht(0.55), 0.06, bogen(0, -0.5, 0.43, 280, 340)),
  ),
  hammer: gestellt(
    { x: -0.04, y: 0.04, winkel: 38 },
    dunkel(kasten(-0.11, -0.5, 0.22, 1.5, 0.1)),
    flaeche(
      'haupt',
      kasten(-0.64, -0.94, 0.24, 0.56, 0.07),
      'M-.46-.86H.14C.44-.86 .66-.74 .78-.46C.6-.58 .42-.58 .24-.46H-.46Z',
    ),
    glanz('M-.28-.74H.06'),
  ),
  schild: bild(
    dunkleLinie(0.08, SCHILD),
    flaeche('haupt', SCHILD),
    innen(SCHILD, flaeche('tinte', 'M-.13-1H.13V1H-.13Z', 'M-1-.36H1V-.1H-1Z')),
    linie('tinte', 0.08, SCHILD),
  ),
  helm: bild(
    dunkleLinie(0.16, 'M-.28-.7C0-.88 .5-.82 .72-.36'),
    flaeche('haupt', 'M-.6 .4C-.66-.3 -.34-.74 .1-.74C.54-.74 .8-.34 .8 .4Z'),
    linie(licht(0.4), 0.06, 'M.14-.6C.42-.46 .54-.16 .54 .14'),
    flaeche(
      'haupt',
      'M-.92 .5C-.8 .26 -.4 .18 0 .18C.5 .18 .86 .34 1 .74C1 .82 .94 .84 .88 .8C.6 .64 .3 .6 0 .6H-.84C-.92 .6 -.95 .56 -.92 .5Z',
    ),
    linie(licht(0.5), 0.06, 'M-.66 .36C-.2 .24 .4 .26 .74 .48'),
    gestellt(
      { x: -0.3, y: -0.12, winkel: -8 },
      flaeche(GELB, WAPPEN),
      linie('tinte', 0.06, WAPPEN),
    ),
  ),
  zahnrad: bild(
    flaeche(
      'haupt',
      kreis(0, 0, 0.72),
      ...rundum(8, (w) =>
        vieleck(
          [polar(w - 18, 0.6), polar(w - 10.5, 0.98), polar(w + 10.5, 0.98), polar(w + 18, 0.6)],
          0.05,
        ),
      ),
    ),
    flaeche('tinte', kreis(0, 0, 0.3)),
    glanz(bogen(0, 0, 0.52, 280, 330)),
  ),
  schere: bild(
    dunkel('M-.28 .44L.32-.95C.48-.84 .48-.62 .4-.42L-.08 .52Z'),
    dunkel('M.28 .44L.08 .52L-.4-.42C-.48-.62 -.48-.84 -.32-.95Z'),
    linie('haupt', 0.12, [oval(-0.38, 0.66, 0.24, 0.28, 24), oval(0.38, 0.66, 0.24, 0.28, -24)]),
    flaeche(licht(0.7), kreis(0, 0.1, 0.06)),
  ),
  lachen: bild(
    flaeche('haupt', kreis(0, 0, 0.97)),
    flaeche(licht(0.4), oval(-0.66, 0.04, 0.13, 0.09), oval(0.66, 0.04, 0.13, 0.09)),
    linie('tinte', 0.1, ['M-.52-.2C-.46-.36 -.28-.36 -.22-.2', 'M.22-.2C.28-.36 .46-.36 .52-.2']),
    flaeche('tinte', 'M-.58 .1H.58C.58 .5 .32 .74 0 .74S-.58 .5 -.58 .1Z'),
    flaeche(WEISS, 'M-.48 .1H.48V.2C.48 .26 .44 .28 .4 .28H-.4C-.44 .28 -.48 .26 -.48 .2Z'),
  ),
  kamera: bild(
    dunkel(
      kasten(-0.95, -0.46, 1.9, 1.24, 0.18),
      vieleck('-.4 -.7, .4 -.7, .52 -.4, -.52 -.4', 0.1),
    ),
    flaeche('haupt', kreis(0, 0.16, 0.46)),
    flaeche('tinte', kreis(0, 0.16, 0.33)),
    flaeche(WEISS, kreis(0, 0.16, 0.22)),
    flaeche('haupt', kasten(0.56, -0.3, 0.26, 0.16, 0.05)),
  ),
};
