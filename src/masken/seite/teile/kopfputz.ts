/** What sits on the head without being a hat: ears, horns, headbands, wreaths, veil. */
import type { Tabelle, Teil } from '../teil.ts';
import {
  AUS_GOLD,
  BLAU,
  BRAUN,
  baender,
  beidseits,
  blatt,
  blume,
  flaeche,
  form,
  funken,
  GELB,
  GOLD,
  GRUEN,
  gestellt,
  glanz,
  herz,
  koerper,
  kreisbogen,
  kugel,
  linie,
  MINT,
  PINK,
  ROT,
  SCHWARZ,
  schatten,
  scheibe,
  stern,
  TINTE,
  VIOLETT,
  WEISS,
} from './hand.ts';
import { EDELWEISS } from './huete.ts';

/** The wreath's flowers from left to right. */
const KRANZ: readonly [x: number, y: number, farbe: string][] = [
  [-235, -128, '#FF8FB4'],
  [-185, -190, WEISS],
  [-118, -228, GELB],
  [-40, -246, PINK],
  [40, -246, WEISS],
  [118, -228, '#B58CFF'],
  [185, -190, '#FF8FB4'],
  [235, -128, GELB],
];

/**
 * Two passes over the same list put the leaves beneath the flowers, even beneath a neighbour's.
 * Each leaf moves 26 towards the middle and 22 down, so the flower at -235, -128 gets its leaf at
 * -209, -106, and the tilt changes sign with the side. Flowers 1, 4 and 7 are smaller to break the
 * regularity. A yellow flower takes an orange centre, since the usual yellow one would vanish in
 * its petals.
 */
const kranz = (): string =>
  KRANZ.map(([x, y]) => (x < 0 ? blatt(x + 26, y + 22, -30) : blatt(x - 26, y + 22, 30))).join('') +
  KRANZ.map(([x, y, farbe], i) =>
    blume(x, y, [1, 4, 7].includes(i) ? 40 : 46, farbe, farbe === GELB ? '#FF7A00' : GELB),
  ).join('');

/**
 * With a width of 30 the ink line is 37 wide and the colour 23, which leaves 7 of ink on either
 * side. The control points at -340 are not reached: the middle of the band peaks at -287.5.
 * Whatever is to look fastened to the band must be drawn before it.
 */
const reif = (farbe: string): string =>
  baender(farbe, 30, 'M-238 -130C-200 -340 200 -340 238 -130');

/** A spring from the headband up to what it carries. */
const feder = (x: number, bis: number): string => {
  // At x = 92 on either side the band's own curve runs at about -273, so the spring starts in the
  // middle of the band and its lower end disappears once the band is drawn over it.
  const y = -272;
  // Six kinks, swinging left for even i and right for odd i. The swing is not mirrored, so the
  // left and right springs both begin with a kink to the left.
  const zacken = Array.from({ length: 6 }, (_, i) => {
    // Runs from 1/7 to 6/7. Both ends are left out because the path adds them itself, without a
    // sideways swing, so that the spring meets its two anchor points exactly.
    const t = (i + 1) / 7;
    // A point on the straight line from foot to tip, pushed 15 sideways. For feder(92, 130) the
    // first kink is 92 + 38/7 - 15, rounded to 82, at height -295, and the second is 118 at -317.
    return `L${Math.round(x + (bis - x) * t + (i % 2 ? 15 : -15))} ${Math.round(y + (-430 - y) * t)}`;
  }).join('');
  // The tip at -430 lies inside the egg or heart that is drawn afterwards: the egg reaches down to
  // -414 and the heart to about -406. Raising those pieces without changing this height would
  // leave a gap.
  return baender('#DDE3EE', 14, `M${x} ${y}${zacken}L${bis} -430`);
};

/**
 * The egg is drawn around its own origin and only then tilted and moved, so the tilt turns it
 * about itself and not about the middle of the face. The zigzag and the stripe run out to 60 on
 * both sides, past the shell's 54, and are clipped at its edge. Untilted, the shell reaches from
 * -550 to -414.
 */
const osterei = (x: number, farbe: string, streif: string, neigung: number): string =>
  gestellt(
    x,
    -478,
    neigung,
    koerper(
      farbe,
      'M0 -72C36 -72 54 -16 54 14C54 46 30 64 0 64C-30 64 -54 46 -54 14C-54 -16 -36 -72 0 -72Z',
      linie('M-60 -8L-40 -22L-20 -8L0 -22L20 -8L40 -22L60 -8', WEISS, 9),
      linie('M-60 26Q0 42 60 26', streif, 13),
      glanz('M-26 -38C-22 -46 -16 -52 -10 -56', 9, 0.7),
    ),
  );

/** Black on dark hair: a pale rim lets it stand out. */
const spinne = (x: number, y: number, r: number): string => {
  // The four legs of the right side in one path; beidseits supplies the left ones. Keeping them as
  // a string lets the same legs be stroked twice, first as the pale rim and then in black.
  const beine = [0, 1, 2, 3]
    .map((i) => {
      // Gives -0.9, -0.3, 0.3 and 0.9, so the legs fan out evenly above and below the middle of
      // the body.
      const hoch = -0.9 + i * 0.6;
      // Each leg rises to a knee at 1.4 r and drops by one whole r to a foot at 1.9 r. With r = 40
      // the topmost knee is at 56, -56 and its foot at 76, -16.
      return `M0 0L${r * 1.4} ${r * (hoch - 0.5)}L${r * 1.9} ${r * (hoch + 0.5)}`;
    })
    .join('');
  // A fifth of the radius, but at least 6 so that small spiders keep visible legs: r = 40 gives 8,
  // while r = 26 would give 5.2 and is raised to 6.
  const dicke = Math.max(6, r * 0.2);
  // Everything is drawn around 0 and moved last, because beidseits mirrors at x = 0; mirroring
  // after the move would put the other legs across the face. The whole rim comes before any black,
  // otherwise the rim of the legs would cut across the body. Its two circles share one path and
  // turn the same way, so their overlap stays filled. The rim reaches 6 past each radius and the
  // black outline 2.5, which leaves 3.5 of pale edge.
  return gestellt(
    x,
    y,
    0,
    beidseits(linie(beine, SPINNWEB, dicke + 8)) +
      flaeche(SPINNWEB, `${kreisbogen(0, 0, r + 6)}${kreisbogen(0, r * 0.85, r * 0.62 + 6)}`) +
      beidseits(linie(beine, SCHWARZ, dicke)) +
      scheibe(SCHWARZ, 0, 0, r, 5) +
      scheibe(SCHWARZ, 0, r * 0.85, r * 0.62, 5) +
      beidseits(flaeche('#FF4B4B', kreisbogen(r * 0.26, r * 0.95, r * 0.18))) +
      glanz(`M${-r * 0.5} ${-r * 0.2}A${r * 0.6} ${r * 0.6} 0 0 1 0 ${-r * 0.6}`, r * 0.15, 0.5),
  );
};

/**
 * Here y is the height of the cable, not the middle of the lamp: the socket sits from y - 18 to y
 * - 2 and the glass hangs from y - 4 to y + 46. The glass comes after the socket so that the two
 * overlap without a gap. The glow lies at the very back, centred on the glass. Coordinates go into
 * the paths as they come, so callers round them first.
 */
const birne = (x: number, y: number, farbe: string): string =>
  flaeche(farbe, kreisbogen(x, y + 18, 34), 0.3) +
  form('#26382B', `M${x - 9} ${y - 18}h18v16h-18z`, 5) +
  koerper(
    farbe,
    `M${x} ${y + 46}C${x - 26} ${y + 26} ${x - 19} ${y - 4} ${x} ${y - 4}C${x + 19} ${y - 4} ${x + 26} ${y + 26} ${x} ${y + 46}Z`,
    glanz(`M${x - 7} ${y + 8}V${y + 20}`, 6, 0.8),
  );

/**
 * Colour of the web's threads and of the spiders' rims. spinne stands above this constant but
 * reads it only when called, which first happens while the table below is being built; this line
 * must therefore stay ahead of that table.
 */
const SPINNWEB = '#D9D5E3';

/** Half a veil: from the middle of the head over the hair, beside the face, down to the shoulder. */
const TUELL =
  'M0 -306C170 -312 262 -236 284 -100C304 50 318 210 334 368C296 380 252 384 210 374C226 250 238 110 222 -30C206 -160 130 -236 0 -244Z';

/**
 * The strings are built once, on loading, so the helpers and constants they use must be
 * initialised by then. Paired pieces are drawn for positive x and mirrored as a whole, which also
 * turns a tilt round: the rabbit ear's 9 degrees become -9 on the left. The mirrored copy repeats
 * the clip id of its shape, and that fits because a clip path follows the coordinates of the
 * element using it. For the sparklers the band is raised by 10 and drawn after the sticks, hiding
 * their lower ends.
 */
export const KOPFPUTZ: Tabelle<Teil> = {
  blumenkranz: { name: 'Blumenkranz', box: [-290, -305, 580, 230], svg: kranz() },
  geweih: {
    name: 'Geweih',
    box: [-340, -620, 680, 420],
    svg: beidseits(
      baender(
        BRAUN,
        34,
        'M92 -224C112 -300 190 -330 226 -400C254 -456 252 -520 226 -590',
        'M130 -300C120 -350 116 -390 128 -430',
        'M196 -352C250 -360 296 -390 312 -440',
        'M240 -440C276 -452 298 -480 306 -520',
        'M246 -500C216 -510 196 -530 186 -560',
      ) +
        linie('M120 -280C150 -316 200 -344 222 -388C246 -440 248 -500 234 -552', '#fff', 6, 0.3) +
        scheibe('#6E4526', 92, -224, 20, 6),
    ),
  },
  hoerner: {
    name: 'Teufelshörner',
    box: [-265, -440, 530, 250],
    svg: beidseits(
      koerper(
        ROT,
        'M84 -232C130 -290 208 -320 216 -430C272 -340 254 -232 170 -200C138 -190 100 -206 84 -232Z',
        schatten('M216 -430C268 -340 250 -232 150 -194L146 -222C216 -250 230 -330 216 -430Z', 0.3),
        linie(
          'M122 -268C140 -262 156 -248 164 -226M164 -298C184 -290 202 -274 210 -250',
          TINTE,
          5,
          0.45,
        ),
        glanz('M138 -262C170 -286 198 -316 208 -356', 8, 0.4),
      ),
    ),
  },
  heiligenschein: {
    name: 'Heiligenschein',
    box: [-225, -470, 450, 150],
    svg:
      linie(kreisbogen(0, -395, 184, 42), '#FFF3B8', 56, 0.4) +
      linie(kreisbogen(0, -395, 184, 42), TINTE, 30) +
      linie(kreisbogen(0, -395, 184, 42), '#F2B92E', 17) +
      linie('M-170 -404C-140 -430 -60 -440 20 -437', '#FFF3C4', 7),
  },
  hasenohren: {
    name: 'Hasenohren',
    box: [-235, -660, 470, 470],
    svg: beidseits(
      gestellt(
        112,
        -420,
        9,
        koerper(
          WEISS,
          'M0 -226C52 -226 70 -110 66 -10C64 90 50 190 6 214C-44 200 -66 90 -66 -10C-66 -110 -48 -226 0 -226Z',
          flaeche(
            '#FFB3C7',
            'M0 -172C28 -172 38 -80 36 -4C34 80 24 150 2 182C-24 150 -36 80 -36 -4C-36 -80 -26 -172 0 -172Z',
          ),
          schatten('M0 -226C80 -226 70 100 6 214H80V-226Z', 0.08),
        ),
      ),
    ),
  },
  katzenohren: {
    name: 'Katzenohren',
    box: [-285, -480, 570, 290],
    svg: beidseits(
      koerper(
        '#4B4560',
        'M66 -258C104 -370 176 -450 244 -472C262 -474 268 -464 270 -452C284 -370 276 -280 246 -198C190 -236 130 -256 66 -258Z',
        flaeche(
          '#FF9DB8',
          'M132 -276C154 -342 196 -396 234 -418C246 -356 240 -296 222 -246C194 -262 164 -272 132 -276Z',
        ),
        glanz('M98 -284C124 -350 168 -406 212 -436', 7, 0.3),
      ),
    ),
  },
  hundeohren: {
    name: 'Hundeohren',
    box: [-335, -300, 670, 500],
    svg: beidseits(
      koerper(
        '#8B5A34',
        'M150 -262C220 -304 290 -250 312 -150C340 -20 334 120 276 178C236 200 206 160 204 100C202 10 226 -80 196 -150C180 -190 156 -220 150 -262Z',
        flaeche(
          '#C99468',
          'M216 -190C270 -160 292 -40 276 80C268 130 244 150 234 120C226 60 256 -60 216 -190Z',
        ),
        glanz('M196 -262C236 -264 268 -230 284 -180', 9, 0.3),
      ),
    ),
  },
  edelweisskranz: {
    name: 'Haarkranz',
    box: [-290, -330, 580, 330],
    svg:
      linie('M236 -130C262 -96 244 -60 258 -10', TINTE, 21) +
      linie('M236 -130C262 -96 244 -60 258 -10', ROT, 11) +
      linie('M226 -124C236 -86 214 -56 224 -14', TINTE, 21) +
      linie('M226 -124C236 -86 214 -56 224 -14', WEISS, 11) +
      baender(GRUEN, 20, 'M-246 -124C-200 -320 200 -320 246 -124') +
      [-210, -150, -70, 0, 74, 154, 214]
        .map((x, i) =>
          blatt(x, -300 + (x / 246) ** 2 * 168 + (i % 2 ? 16 : -4), x * 0.28 + (i % 2 ? 40 : -24)),
        )
        .join('') +
      [
        [-178, -206, ROT],
        [-34, -290, BLAU],
        [36, -284, ROT],
        [176, -208, BLAU],
        [-240, -118, BLAU],
        [240, -122, ROT],
      ]
        .map(([x, y, farbe]) => kugel(String(farbe), Number(x), Number(y), 14))
        .join('') +
      [
        [-214, -162],
        [-104, -256],
        [104, -256],
        [214, -162],
      ]
        .map(([x, y]) => EDELWEISS(x!, y!, 46))
        .join(''),
  },
  eierhaarreif: {
    name: 'Oster-Haarreif',
    box: [-260, -560, 520, 450],
    svg:
      feder(-92, -130) +
      feder(92, 130) +
      reif(PINK) +
      osterei(-132, BLAU, GELB, -10) +
      osterei(132, '#58C27D', PINK, 10),
  },
  wunderkerzen: {
    name: 'Wunderkerzen',
    box: [-280, -600, 560, 480],
    svg:
      baender('#B9BFCC', 13, 'M-104 -266L-168 -410', 'M0 -284V-470', 'M104 -266L168 -410') +
      gestellt(0, -10, 0, reif(SCHWARZ)) +
      funken(-180, -440, 82) +
      funken(180, -440, 82) +
      funken(0, -502, 82),
  },
  lichterkette: {
    name: 'Lichterkette',
    box: [-270, -345, 540, 240],
    svg:
      baender('#2F5D3A', 16, 'M-238 -176C-170 -350 170 -350 238 -176') +
      Array.from({ length: 9 }, (_, i) => {
        // Nine lamps 56 apart, from -224 to 224, with the fifth exactly in the middle. The
        // outermost stay 14 short of the cable's ends at 238.
        const x = -224 + i * 56;
        // A parabola stands in for the cable's curve, which gives no height directly for an x. It
        // is -304 in the middle, where the cable peaks at -306.5, and would meet the cable's ends
        // at -176 only roughly, with -168. The first lamp gets -304 + 0.886 * 136, about -183.5.
        const y = -304 + (x / 238) ** 2 * 136;
        // The colours repeat after four lamps, so the first, the middle and the last are all pink.
        // The remainder keeps the index within the four entries.
        return birne(x, Math.round(y), [PINK, GELB, MINT, BLAU][i % 4]!);
      }).join(''),
  },
  spinnenreif: {
    name: 'Spinnen-Haarreif',
    box: [-300, -320, 600, 410],
    svg:
      linie('M-240 -130V10M240 -130V-10', SPINNWEB, 7) +
      linie(
        'M0 -300L-210 -176M0 -300L-120 -150M0 -300V-140M0 -300L120 -150M0 -300L210 -176M-74 -260Q-58 -226 -46 -236Q-22 -206 0 -224Q22 -206 46 -236Q58 -226 74 -260M-150 -212Q-112 -170 -90 -194Q-44 -150 0 -176Q44 -150 90 -194Q112 -170 150 -212',
        SPINNWEB,
        7,
      ) +
      reif(SCHWARZ) +
      spinne(0, -250, 40) +
      spinne(-240, 24, 26) +
      spinne(240, 4, 26),
  },
  herzreif: {
    name: 'Herz-Haarreif',
    box: [-260, -560, 520, 450],
    svg:
      feder(-92, -130) +
      feder(92, 130) +
      reif(ROT) +
      [-1, 1]
        .map((s) =>
          gestellt(
            s * 136,
            -474,
            s * 10,
            koerper(
              PINK,
              herz(0, 0, 72),
              schatten('M0 70C90 20 90 -60 40 -50C60 0 30 40 0 70Z', 0.18),
              glanz('M-44 -14C-46 -32 -34 -42 -22 -42', 11, 0.75),
            ),
          ),
        )
        .join(''),
  },
  kopfhoerer: {
    name: 'Kopfhörer',
    box: [-325, -400, 650, 520],
    svg:
      baender(SCHWARZ, 46, 'M-268 -60C-300 -470 300 -470 268 -60') +
      glanz('M-236 -220C-200 -330 -110 -366 -20 -368', 8, 0.35) +
      beidseits(
        form(MINT, 'M222 -84C204 -40 204 44 222 88H256V-84Z') +
          koerper(
            VIOLETT,
            'M246 -100C300 -100 318 -50 318 2C318 54 300 104 246 104Z',
            schatten('M246 60C290 60 300 20 318 2V110H246Z'),
            linie('M276 -50V50', WEISS, 8, 0.7),
          ),
      ),
  },
  schleier: {
    name: 'Brautschleier',
    box: [-345, -330, 690, 720],
    svg:
      '<defs><linearGradient id="tuell" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#fff" stop-opacity=".62"/><stop offset="1" stop-color="#fff" stop-opacity=".3"/></linearGradient></defs>' +
      beidseits(
        flaeche('url(#tuell)', TUELL) +
          // Folds, where the tulle lies double.
          flaeche(
            '#fff',
            'M150 -250C244 -170 252 60 262 372L238 378C240 120 236 -120 150 -250ZM200 -256C284 -130 296 140 318 366L292 372C284 130 276 -100 200 -256Z',
            0.32,
          ) +
          linie(TUELL, TINTE, 4, 0.3) +
          linie('M214 374q10 14 22 2q10 14 24 1q10 13 24 -1q10 12 24 -3q8 8 22 -5', WEISS, 8, 0.95),
      ) +
      baender(WEISS, 26, 'M-196 -202C-120 -268 120 -268 196 -202') +
      [-150, -104, -56, 56, 104, 150]
        .map((x) => kugel(WEISS, x, Math.round(-256 + (x / 196) ** 2 * 46), 11))
        .join('') +
      GOLD +
      form(AUS_GOLD, stern(0, -262, 42, 15, 4), 6),
  },
};
