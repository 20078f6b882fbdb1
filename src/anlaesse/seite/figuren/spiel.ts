/*
 * Composes figures for games and sport out of the brushes in `pinsel.ts`. Nothing is painted while
 * the module loads: each entry of `spiel` is a function that waits for a canvas, a main colour and
 * an ink. Coordinates are centred on 0,0 and reach roughly from -1 to 1, which `zeichne` scales to
 * half the wanted box. Layers are painted in the order they are listed, so a later one covers an
 * earlier one.
 */
import { bogen, gespiegelt, kasten, kreis, polar, rundum, strecke, vieleck } from './formen.ts';
import {
  aufgelegt,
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

/**
 * One string per row and one character per cell; `#` is painted and a dot stays empty. The offsets
 * in `pixel` fit seven columns and six rows, so a grid of another size would no longer sit in the
 * middle.
 */
const PIXELHERZ = ['.##.##.', '#######', '#######', '.#####.', '..###..', '...#...'];
/**
 * Cells lie 0.27 apart but are 0.26 wide, which leaves a thin seam between them. Column 0 starts
 * at -0.945 and column 6 at 0.675, ending at 0.935; rows run from -0.81 to 0.80 in the same way.
 */
const pixel = (spalte: number, zeile: number) =>
  kasten(-0.945 + spalte * 0.27, -0.81 + zeile * 0.27, 0.26, 0.26, 0.02);

/**
 * `winkel` is added to the angle of all five corners and so turns the shape about its own centre
 * x, y. The football passes the direction of each outer patch here, so that the patches turn with
 * their place on the ball.
 */
const fuenfeck = (x: number, y: number, radius: number, winkel: number) =>
  vieleck(
    rundum(5, (w) => polar(w + winkel, radius, x, y)),
    0.04,
  );

/** The eight edge marks of a chip, each reaching so many degrees to both sides. */
const marken = (weite: number) => rundum(8, (w) => bogen(0, 0, 0.85, w - weite, w + weite));

/**
 * Sizes depend on each other. The target stacks discs of radius 0.95, 0.75, 0.55 and so on, and
 * what the next disc leaves uncovered is the ring. The chip's shade spans 11 degrees to both sides
 * and the white mark 9, so 2 degrees of shade show at either end; round caps would lengthen the
 * marks and hide that. Outer football patches are centred at 0.94 and stick out beyond the ball,
 * hence the clip with `innen`.
 */
export const spiel = {
  zielscheibe: mitDunklerTinte(
    flaeche(WEISS, kreis(0, 0, 0.95)),
    flaeche('tinte', kreis(0, 0, 0.75)),
    flaeche(WEISS, kreis(0, 0, 0.55)),
    flaeche('haupt', kreis(0, 0, 0.35)),
    flaeche(WEISS, kreis(0, 0, 0.14)),
    linie('tinte', 0.06, kreis(0, 0, 0.95)),
  ),
  ski: bild(
    dunkleLinie(0.06, [
      'M-.3 .92L.24-.78',
      'M.3 .92L-.24-.78',
      'M-.38 .74L-.14 .8',
      'M.38 .74L.14 .8',
    ]),
    dunkel(kreis(-0.25, -0.82, 0.09), kreis(0.25, -0.82, 0.09)),
    ...[-1, 1].map((seite) =>
      gestellt(
        { winkel: seite * 38 },
        linie('haupt', 0.16, `M0 1.06V-.84C0-.98 ${seite * 0.03}-1.06 ${seite * 0.1}-1.13`),
        linie(licht(0.55), 0.04, 'M0 .9V.3M0-.3V-.8'),
      ),
    ),
  ),
  fussball: mitDunklerTinte(
    dunkel(kreis(0, 0, 0.95)),
    flaeche(WEISS, kreis(0, 0, 0.95)),
    innen(
      kreis(0, 0, 0.95),
      flaeche(
        'tinte',
        fuenfeck(0, 0, 0.34, 0),
        ...rundum(5, (w) => fuenfeck(...polar(w, 0.94), 0.34, w)),
      ),
      linie(
        'tinte',
        0.05,
        rundum(5, (w) => strecke(polar(w, 0.32), polar(w, 0.7))),
      ),
    ),
    linie('tinte', 0.06, kreis(0, 0, 0.92)),
  ),
  wuerfel: bild(
    flaeche('haupt', kasten(-0.86, -0.86, 1.72, 1.72, 0.32)),
    aufgelegt(
      kreis(0, 0, 0.17),
      ...[-0.46, 0.46].flatMap((x) => [kreis(x, -0.46, 0.17), kreis(x, 0.46, 0.17)]),
    ),
    glanz('M-.74-.46C-.74-.64 -.64-.74 -.46-.74'),
  ),
  jeton: bild(
    flaeche('haupt', kreis(0, 0, 0.97)),
    getoent(0.22, linie('tinte', 0.24, marken(11), { enden: 'butt' })),
    linie(WEISS, 0.24, marken(9), { enden: 'butt' }),
    linie(WEISS, 0.05, kreis(0, 0, 0.6), { enden: 'butt', muster: [0.13, 0.09] }),
    flaeche('tinte', kreis(0, 0, 0.44)),
    schimmer(bogen(0, 0, 0.32, 280, 330)),
  ),
  pik: bild(
    flaeche(
      'haupt',
      gespiegelt('M0-1C.2-.66 .92-.3 .92 .2C.92 .62 .42 .76 .12 .44L0 .44'),
      gespiegelt('M0 .3L.08 .3C.1 .64 .2 .84 .4 .98L0 .98'),
    ),
    glanz('M-.68 .14C-.66-.02 -.56-.16 -.42-.28'),
  ),
  hufeisen: bild(
    linie('haupt', 0.3, 'M-.52 .9C-.78 .5 -.8 .2 -.8-.04A.8 .78 0 0 1 .8-.04C.8 .2 .78 .5 .52 .9', {
      enden: 'butt',
    }),
    flaeche(
      'tinte',
      ...[-1, 1].flatMap((s) => [
        kreis(s * 0.75, 0.4, 0.06),
        kreis(s * 0.8, -0.02, 0.06),
        kreis(s * 0.6, -0.54, 0.06),
      ]),
    ),
  ),
  controller: bild(
    flaeche(
      'haupt',
      gespiegelt(
        'M0-.5C.14-.5 .24-.6 .46-.6C.86-.6 .96-.1 .98 .34C1 .66 .74 .76 .56 .56C.42 .4 .34 .26 .18 .26L0 .26',
      ),
    ),
    flaeche(
      'tinte',
      kasten(-0.64, -0.24, 0.44, 0.15, 0.04),
      kasten(-0.495, -0.385, 0.15, 0.44, 0.04),
    ),
    aufgelegt(
      kreis(0.42, -0.32, 0.075),
      kreis(0.42, -0.02, 0.075),
      kreis(0.27, -0.17, 0.075),
      kreis(0.57, -0.17, 0.075),
    ),
    glanz('M-.82 .2C-.82 .04 -.8-.1 -.76-.22'),
  ),
  pixelherz: bild(
    flaeche(
      'haupt',
      ...PIXELHERZ.flatMap((reihe, zeile) =>
        [...reihe].flatMap((feld, spalte) => (feld === '#' ? pixel(spalte, zeile) : [])),
      ),
    ),
    flaeche(licht(0.55), pixel(1, 1)),
  ),
};
