/*
 * Builds the painters for food and drink, in the same square and with the same layering as the
 * other figure groups. Outlines come from the shape helpers, the brush helpers turn them into
 * layers, and the table keeps the results by id. An outline that both fills a body and bounds its
 * pattern is a constant, so the two cannot drift apart.
 */
import { gespiegelt, kasten, kreis, vieleck } from './formen.ts';
import {
  aufgelegt,
  bild,
  dunkel,
  dunkleLinie,
  flaeche,
  gestellt,
  glanz,
  innen,
  licht,
  linie,
  WAFFEL,
  WEISS,
} from './pinsel.ts';

/**
 * The pale area above the drink is drawn from x -1 to 1 and cut to this outline, so only its wavy
 * lower edge needs care.
 */
const KELCHGLAS = gespiegelt('M0-.98L.37-.98C.5-.54 .42 .08 .06 .34L0 .34');
/**
 * `breite` and `hoehe` are half extents: 0.13 and 0.18 make a diamond 0.26 wide and 0.36 high. The
 * corners run clockwise from the top.
 */
const raute = (x: number, y: number, breite: number, hoehe: number) =>
  vieleck(
    [
      [x, y - hoehe],
      [x + breite, y],
      [x, y + hoehe],
      [x - breite, y],
    ],
    0.03,
  );
/**
 * The rounding keeps the tip short of its corner at 1.04, at about 1.01. The crossed lines start
 * above the cone and overrun its sides, so they rely on being bounded by it.
 */
const TUETE = vieleck('-.46 .02, .46 .02, 0 1.04', 0.06);

/**
 * Order hides the joints: in `krug` the handle comes before the body, which covers its ends, and
 * the foam comes last over the rim.
 */
export const genuss = {
  glas: bild(
    dunkleLinie(0.08, 'M0 .28V.88'),
    dunkel(gespiegelt('M0 .8C.14 .82 .42 .84 .44 .95L0 .95')),
    linie('tinte', 0.08, 'M0 .28V.88'),
    flaeche('haupt', KELCHGLAS),
    innen(KELCHGLAS, flaeche(licht(0.5), 'M-1-1H1V-.66C.6-.58 .3-.58 0-.66S-.6-.74 -1-.66Z')),
    flaeche(WEISS, kreis(0.12, -0.42, 0.08), kreis(-0.06, -0.16, 0.065), kreis(0.1, 0.04, 0.05)),
    glanz('M-.28-.5C-.28-.3 -.26-.14 -.2 0'),
  ),
  krug: bild(
    linie('haupt', 0.18, 'M.46-.22C1-.3 1 .64 .46 .58'),
    flaeche('haupt', vieleck('-.7 -.5, .5 -.5, .56 .98, -.76 .98', 0.12)),
    linie('tinte', 0.08, ['M-.46 .06L-.48 .72', 'M-.1 .06V.72', 'M.26 .06L.28 .72']),
    aufgelegt(
      kreis(-0.48, -0.6, 0.3),
      kreis(-0.08, -0.68, 0.32),
      kreis(0.32, -0.6, 0.29),
      kasten(-0.78, -0.6, 1.4, 0.3, 0.14),
      kasten(-0.38, -0.5, 0.2, 0.48, 0.1),
    ),
  ),
  brezel: bild(
    linie(
      'haupt',
      0.24,
      'M-.46 .56C-.14 .36 .02-.02 .12-.34C.26-.8 .86-.9 .86-.24C.86 .4 .46 .78 0 .78C-.46 .78 -.86 .4 -.86-.24C-.86-.9 -.26-.8 -.12-.34C-.02-.02 .14 .36 .46 .56',
    ),
    flaeche(
      WEISS,
      kreis(-0.84, -0.1, 0.045),
      kreis(-0.62, 0.48, 0.045),
      kreis(-0.12, 0.79, 0.045),
      kreis(0.3, 0.72, 0.045),
      kreis(0.76, 0.26, 0.045),
      kreis(0.8, -0.42, 0.045),
    ),
  ),
  flasche: bild(
    flaeche(
      'haupt',
      gespiegelt('M0-.9L.15-.9L.15-.42C.15-.2 .42-.14 .42 .2L.42 .88C.42 .96 .38 1 .3 1L0 1'),
    ),
    dunkel(kasten(-0.19, -0.95, 0.38, 0.34, 0.06)),
    flaeche(WEISS, kasten(-0.42, 0.24, 0.84, 0.46, 0.02)),
    linie('haupt', 0.06, 'M-.2 .42H.2M-.1 .54H.1'),
    glanz('M-.27 .02C-.26-.06 -.22-.12 -.16-.17'),
  ),
  kelch: bild(
    flaeche(
      'haupt',
      gespiegelt('M0-.96L.6-.96C.66-.4 .56 .06 .12 .16L.12 .62C.18 .76 .46 .8 .5 .98L0 .98'),
    ),
    flaeche('haupt', kasten(-0.2, 0.3, 0.4, 0.14, 0.06)),
    flaeche('tinte', ...[-0.36, 0, 0.36].map((x) => raute(x, -0.36, 0.13, 0.18))),
    linie(licht(0.45), 0.07, 'M-.61-.74H.61', { enden: 'butt' }),
  ),
  wurst: gestellt(
    { winkel: -30 },
    linie('haupt', 0.2, 'M-.92-.16L-.7-.04M.92-.16L.7-.04'),
    linie('haupt', 0.64, 'M-.58-.02C-.28 .16 .28 .16 .58-.02'),
    linie(
      'tinte',
      0.06,
      [-0.5, -0.25, 0, 0.25, 0.5].map((x) => {
        // A flat parabola that follows the sag of the sausage: 0.15 in the middle and 0.05 at x =
        // ±0.5.
        const y = 0.15 - x * x * 0.4;
        // A slanted cut, rising to the right. For x = 0 it runs from (-0.1, 0.28) to (0.1, 0.05),
        // well within the body's width of 0.64.
        return `M${x - 0.1} ${y + 0.13}L${x + 0.1} ${y - 0.1}`;
      }),
    ),
    glanz('M-.62-.22C-.46-.14 -.28-.1 -.08-.1'),
  ),
  eistuete: bild(
    flaeche(WAFFEL, TUETE),
    innen(
      TUETE,
      linie(licht(0.45), 0.05, ['M-.5 0L.3 .9', 'M-.2 0L.4 .7', 'M.5 0L-.3 .9', 'M.2 0L-.4 .7']),
    ),
    aufgelegt(kreis(0.3, -0.28, 0.36)),
    dunkel(kreis(-0.12, -0.78, 0.14)),
    flaeche(
      'haupt',
      kreis(-0.2, -0.24, 0.43),
      kasten(-0.58, -0.1, 0.82, 0.24, 0.11),
      kasten(-0.08, 0, 0.17, 0.34, 0.08),
    ),
    glanz('M-.48-.24C-.48-.38 -.4-.48 -.28-.5'),
  ),
  zuckerwatte: bild(
    aufgelegt('M-.14 0H.14L.03 1H-.03Z'),
    flaeche(
      'haupt',
      kreis(0, -0.62, 0.36),
      kreis(-0.42, -0.42, 0.34),
      kreis(0.42, -0.42, 0.34),
      kreis(-0.32, 0.04, 0.36),
      kreis(0.32, 0.04, 0.36),
      kreis(0, -0.16, 0.4),
    ),
    linie(licht(0.5), 0.07, [
      'M-.58-.44C-.34-.74 .3-.76 .5-.46',
      'M-.5-.06C-.3-.4 .28-.42 .46-.1',
      'M-.26 .16C-.14-.04 .16-.04 .26 .14',
    ]),
  ),
};
