/** Whole things that somebody carries on the head, and hair. */
import { n } from '../../../anlaesse/gemeinsam/zeichnen.ts';
import { gespiegelt } from '../../../anlaesse/seite/figuren/formen.ts';
import type { Tabelle, Teil } from '../teil.ts';
import {
  AUS_GOLD,
  BLAU,
  flaeche,
  form,
  GELB,
  GOLD,
  GRUEN,
  glanz,
  koerper,
  kreisbogen,
  kugel,
  linie,
  MINT,
  PINK,
  ROT,
  STRICH,
  schatten,
  stern,
  TINTE,
  VIOLETT,
  WEISS,
} from './hand.ts';

/**
 * Shared by the wig and the sprinkles, which both pick by index modulo the length. The wig moves
 * on by three colours from curl to curl, which reaches all five only because 3 does not divide the
 * length; with six colours a row would alternate between just two.
 */
const LOCKEN = [PINK, GELB, MINT, VIOLETT, BLAU];

/** Rows of curls: how far out, how large, and between which angles. */
const LOCKENREIHEN = [
  { weit: 1, r: 62, von: 200 },
  { weit: 0.82, r: 55, von: 194 },
  { weit: 0.62, r: 46, von: 140 },
] as const;

/**
 * The wig, from one ear over the head to the other. Its curls share one line around them all, so
 * that they are hair and no chain of balls; every third lies on top.
 */
const locken = (): string => {
  // Curls stand 11 degrees apart, and the count is chosen so that a row ends about as far beyond
  // the crown, at 90 degrees, as it began before it. From 200 this gives 110 / 5.5 + 1 = 21 curls,
  // down to -20 degrees; the other rows get 19 and 10. The flat list keeps the rows in order,
  // outermost first, and its index later decides the layer of a curl.
  const alle = LOCKENREIHEN.flatMap(({ weit, r, von }, reihe) =>
    Array.from({ length: Math.floor((von - 90) / 5.5) + 1 }, (_, i) => {
      const w = ((von - 11 * i) * Math.PI) / 180;
      const x = Math.round(Math.cos(w) * 270 * weit);
      // Sine is negated because y grows downwards in SVG. The rows are ellipses around (0, -70),
      // 270 wide and 300 high to each side, shrunk by `weit`. The first curl, at 200 degrees,
      // lands at (-254, 33) beside the face; the one at 90 degrees lands at (0, -370) on the
      // crown.
      const y = Math.round(-Math.sin(w) * 300 * weit - 70);
      // The row number shifts the pattern by one, so that the rows do not all begin with the same
      // colour. The outer row runs pink, violet, yellow, blue, mint and then repeats.
      return { x, y, r, farbe: LOCKEN[(3 * i + reihe) % LOCKEN.length]! };
    }),
  );
  // A curl is a disc without an outline of its own plus two open arcs as its swirl. Their points
  // and radii are shares of `r`, so the swirl fits the 62, 55 and 46 of the three rows alike: the
  // large arc, at 0.86 of the radius, stays just inside the rim.
  const locke = ({ x, y, r, farbe }: (typeof alle)[number]) =>
    flaeche(farbe, kreisbogen(x, y, r)) +
    linie(
      `M${n(x - r * 0.7)} ${n(y + r * 0.5)}A${n(r * 0.86)} ${n(r * 0.86)} 0 1 1 ${n(x + r * 0.8)} ${n(y + r * 0.2)}M${n(x - r * 0.3)} ${n(y + r * 0.2)}a${n(r * 0.38)} ${n(r * 0.38)} 0 1 1 ${n(r * 0.6)} ${n(r * 0.1)}`,
      TINTE,
      6,
      0.45,
    );
  // All circles form one path that is stroked beneath the discs. The discs hide every part of the
  // stroke that falls inside the wig, and only the outer edge stays visible. The radius is 2
  // smaller than the disc's, so the stroke starts under the colour and no gap can open between
  // them.
  const umriss = alle.map(({ x, y, r }) => kreisbogen(x, y, r - 2)).join('');
  // What is drawn later lies on top. Indices 0, 3, 6 come first, then 2, 5, 8, and 1, 4, 7 last,
  // so neighbours in a row are never in the same layer and overlap by turns instead of like roof
  // tiles.
  const lagen = [0, 2, 1].flatMap((lage) => alle.filter((_, i) => i % 3 === lage));
  return linie(umriss, TINTE, 2 * STRICH) + lagen.map(locke).join('');
};

/**
 * Only `x` can be chosen; the heights belong to the cake hat. The stick reaches from -474 down to
 * -418, while the icing begins at -440, so the cake must be drawn after the candles to cover their
 * feet.
 */
const kerze = (x: number, farbe: string): string =>
  form(farbe, `M${x - 9} -474h18v56h-18z`, 5) +
  form(
    '#FFB020',
    `M${x} -530C${x + 20} -504 ${x + 14} -482 ${x} -482C${x - 14} -482 ${x - 20} -504 ${x} -530Z`,
    5,
  ) +
  flaeche('#FFF3C4', kreisbogen(x, -494, 5));

/**
 * Each point is the upper end of a sprinkle, not its middle. From there it runs 8 down and 9 to
 * the left for even indices, to the right for odd ones. A sixth sprinkle starts again with the
 * first colour.
 */
const streusel = (punkte: readonly (readonly [number, number])[]): string =>
  punkte
    .map(([x, y], i) => linie(`M${x} ${y}l${i % 2 ? 9 : -9} 8`, LOCKEN[i % LOCKEN.length], 7))
    .join('');

/**
 * The order inside `svg` is the order of painting: the eggshell of `kuekenhut` comes last and
 * hides the lower edge of the chick. The box becomes the viewBox, so anything beyond it is cut
 * off, strokes included. The leftmost disc of `peruecke` ends at -332 and the box at -345, which
 * leaves 13 units for the outline; larger curls need a larger box. `locken()` runs while this
 * table is built, so it and its constants have to stand above it.
 */
export const AUFSAETZE: Tabelle<Teil> = {
  kuekenhut: {
    name: 'Küken',
    box: [-210, -520, 420, 330],
    svg:
      linie('M0 -500C-8 -514 -20 -514 -26 -508M2 -500C6 -514 16 -514 22 -508', TINTE, 7) +
      koerper(
        '#FFD54A',
        gespiegelt('M0 -502C80 -502 122 -446 128 -380L140 -270L0 -240'),
        schatten('M40 -502C110 -440 110 -340 90 -240H160V-502Z', 0.12),
        flaeche('#FF9DB8', `${kreisbogen(-74, -386, 15)}${kreisbogen(74, -386, 15)}`, 0.7),
        glanz('M-84 -430C-72 -456 -52 -472 -30 -478', 11, 0.7),
      ) +
      flaeche(TINTE, `${kreisbogen(-42, -414, 11)}${kreisbogen(42, -414, 11)}`) +
      form('#FF8A1F', 'M-26 -396Q0 -412 26 -396L0 -366Z', 6) +
      koerper(
        WEISS,
        'M-196 -326L-150 -288L-108 -334L-62 -286L-18 -330L30 -284L76 -330L118 -290L158 -332L196 -318C196 -236 110 -197 0 -197C-110 -197 -196 -236 -196 -326Z',
        schatten('M-200 -250C-100 -200 100 -200 200 -270V-190H-200Z', 0.14),
        glanz('M-160 -266C-146 -244 -126 -230 -100 -222', 9, 0.9),
      ),
  },
  tortenhut: {
    name: 'Tortenhut',
    box: [-200, -540, 400, 345],
    svg:
      kerze(-58, PINK) +
      kerze(0, VIOLETT) +
      kerze(58, MINT) +
      koerper(
        '#FF9EBB',
        'M-112 -414Q0 -440 112 -414V-300H-112Z',
        form(
          WEISS,
          'M-120 -440H120V-386Q104 -360 88 -386Q72 -346 52 -384Q34 -364 16 -386Q-4 -342 -24 -386Q-44 -362 -60 -386Q-80 -350 -96 -386Q-110 -372 -120 -386Z',
          5,
        ),
        streusel([
          [-88, -336],
          [-40, -344],
          [6, -334],
          [54, -342],
          [92, -334],
        ]),
        schatten('M60 -440H130V-290H40Z', 0.1),
      ) +
      koerper(
        '#A9DDFF',
        'M-186 -304Q0 -338 186 -304V-222Q0 -180 -186 -222Z',
        form(
          WEISS,
          'M-200 -340H200V-282Q176 -252 152 -280Q126 -240 98 -278Q70 -252 44 -276Q14 -234 -14 -276Q-44 -250 -70 -278Q-98 -240 -126 -280Q-156 -252 -200 -284Z',
          5,
        ),
        streusel([
          [-156, -236],
          [-96, -226],
          [-36, -222],
          [26, -222],
          [88, -228],
          [146, -238],
        ]),
        schatten('M110 -340H200V-190H80Z', 0.1),
      ),
  },
  christbaum: {
    name: 'Tannenbaum',
    box: [-190, -640, 380, 450],
    svg:
      GOLD +
      koerper(
        '#2F8F56',
        gespiegelt('M0 -580L84 -462L54 -464L128 -356L92 -358L180 -222C120 -202 60 -197 0 -197'),
        schatten('M0 -580L90 -462L54 -464L128 -356L92 -358L190 -200H60C80 -300 60 -440 0 -580Z'),
        linie(
          'M-60 -452Q0 -420 66 -470M-110 -340Q10 -296 116 -372M-160 -224Q20 -208 160 -270',
          '#F2B92E',
          11,
        ),
        glanz('M-30 -508L-56 -470M-72 -412L-98 -374', 9, 0.35),
      ) +
      kugel(PINK, -30, -396, 17) +
      kugel(GELB, 48, -410, 15) +
      kugel(BLAU, 54, -300, 18) +
      kugel(ROT, -76, -276, 18) +
      kugel(MINT, -4, -252, 16) +
      kugel(PINK, 112, -236, 16) +
      form(AUS_GOLD, stern(0, -584, 50, 22)),
  },
  kuerbishut: {
    name: 'Kürbis',
    box: [-230, -500, 460, 300],
    svg:
      koerper(
        GRUEN,
        'M-22 -420C-20 -452 -34 -474 -50 -482L-8 -494C18 -478 26 -450 24 -420Z',
        schatten('M0 -494C20 -470 22 -440 16 -410H40V-494Z'),
      ) +
      koerper(
        '#F58A1F',
        gespiegelt(
          'M0 -424C36 -446 84 -444 112 -426C178 -432 222 -384 222 -320C222 -250 172 -204 112 -212C76 -202 36 -202 0 -210',
        ),
        linie(
          'M-112 -426C-160 -360 -158 -270 -112 -212M112 -426C160 -360 158 -270 112 -212M-30 -424C-56 -360 -56 -270 -30 -208M30 -424C56 -360 56 -270 30 -208',
          TINTE,
          6,
          0.28,
        ),
        schatten('M130 -430C180 -360 170 -260 110 -200H230V-430Z', 0.16),
        glanz('M-192 -336C-190 -372 -170 -398 -144 -408', 12, 0.5),
      ) +
      form(
        '#FFE27A',
        'M-112 -316L-70 -370L-36 -316ZM112 -316L70 -370L36 -316ZM-124 -284L-92 -272L-70 -290L-36 -266L0 -288L36 -266L70 -290L92 -272L124 -284C104 -236 60 -224 0 -224C-60 -224 -104 -236 -124 -284Z',
        9,
      ),
  },
  peruecke: { name: 'Lockenperücke', box: [-345, -440, 690, 560], svg: locken() },
  rockfrisur: {
    name: 'Rockmähne',
    box: [-330, -470, 660, 720],
    svg:
      koerper(
        '#4A3228',
        gespiegelt(
          'M0 -432C70 -478 190 -446 226 -366C272 -338 286 -276 274 -226C316 -178 308 -110 286 -72C326 -22 318 44 294 86C326 130 312 190 324 240C300 232 288 214 282 190C284 214 276 234 262 246C244 230 236 206 236 180C232 200 222 214 206 222C198 196 202 168 212 140C190 96 214 40 200 -6C216 -60 196 -112 168 -150C140 -196 70 -212 0 -268',
        ),
        linie(
          gespiegelt(
            'M24 -420C120 -400 196 -330 214 -226C248 -170 244 -110 232 -66C266 -10 250 60 244 96C262 130 250 160 262 230M60 -300C140 -270 200 -200 226 -110M250 -330C256 -280 250 -240 274 -226M262 -170C280 -130 270 -90 286 -72M276 0C288 40 276 66 294 86',
          ),
          TINTE,
          7,
          0.45,
        ),
        linie(
          gespiegelt(
            'M40 -380C130 -350 176 -290 192 -226M222 -300C246 -240 268 -190 262 -130M262 -40C284 20 262 70 276 150M222 -20C232 30 214 80 228 130',
          ),
          '#8A6248',
          9,
          0.7,
        ),
      ) + linie('M0 -432C-8 -380 6 -320 0 -268', TINTE, 6, 0.6),
  },
};
