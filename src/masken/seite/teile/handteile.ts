/** Things to hold, drawn for a hand with the fingers up. They carry no words: the live picture is mirrored. */
import { gespiegelt } from '../../../anlaesse/seite/figuren/formen.ts';
import type { Handteil, Tabelle } from '../teil.ts';
import {
  AUS_GOLD,
  baender,
  flaeche,
  form,
  funken,
  GOLD,
  GRUEN,
  gestellt,
  glanz,
  koerper,
  kreisbogen,
  linie,
  PINK,
  ROT,
  SCHWARZ,
  schatten,
  stern,
  TINTE,
  WEISS,
} from './hand.ts';

/**
 * Later strings in an entry paint over earlier ones, so their order is the layering: the mug's
 * handle comes before the body that hides its ends, and the foam comes last to cover the rim. A
 * box reads left, top, width, height and has to hold the strokes too. The sparkler's burst has its
 * centre at -278 with radius 76; its longest rays end 71 out plus 4.5 of line, at -353.5, just
 * inside the top of -360. The wand needs GOLD ahead of the star, because AUS_GOLD only refers to
 * the gradient defined there.
 */
export const HANDTEILE: Tabelle<Handteil> = {
  bierkrug: {
    name: 'Bierkrug',
    box: [-95, -200, 215, 300],
    aufrecht: true,
    svg:
      baender('#E8D9B8', 26, 'M64 -90C116 -96 116 44 64 40') +
      koerper(
        '#F0A52B',
        'M-76 -140H72L66 84Q-2 102 -70 84Z',
        linie('M-42 -110L-38 70M0 -110V74M40 -110L36 70', '#FFD98A', 13, 0.8),
        schatten('M30 -140H80V100H24Z', 0.14),
        glanz('M-62 -96L-58 20', 8, 0.6),
      ) +
      koerper(
        WEISS,
        'M-84 -136C-98 -166 -64 -190 -40 -176C-24 -200 16 -200 28 -178C56 -194 92 -168 78 -138C74 -112 50 -116 44 -126C34 -100 8 -104 2 -124C-8 -84 -36 -88 -40 -122C-54 -108 -80 -114 -84 -136Z',
        schatten('M-90 -140Q0 -120 90 -150V-100H-90Z', 0.08),
      ),
  },
  sektglas: {
    name: 'Sektglas',
    box: [-70, -300, 140, 390],
    aufrecht: true,
    svg:
      baender('#E4EAF2', 16, 'M0 -84V70') +
      form('#E4EAF2', 'M-48 80Q-40 64 0 62Q40 64 48 80Z', 6) +
      flaeche('#F4F8FF', 'M-46 -290H46C50 -190 44 -100 0 -84C-44 -100 -50 -190 -46 -290Z', 0.4) +
      flaeche('#F6CE6B', 'M-47 -230H47C46 -160 40 -100 0 -84C-40 -100 -46 -160 -47 -230Z', 0.9) +
      [
        [-16, -130],
        [10, -150],
        [-4, -180],
        [20, -200],
        [-24, -206],
      ]
        .map(([x, y]) => flaeche('#fff', kreisbogen(x!, y!, 6), 0.85))
        .join('') +
      linie('M-46 -290H46C50 -190 44 -100 0 -84C-44 -100 -50 -190 -46 -290Z') +
      glanz('M-28 -270C-30 -210 -28 -170 -20 -140', 9, 0.8),
  },
  mikro: {
    name: 'Mikrofon',
    box: [-60, -200, 120, 340],
    svg:
      koerper(
        SCHWARZ,
        'M-32 -92H32L20 122Q0 134 -20 122Z',
        glanz('M-18 -70L-10 100', 7, 0.4),
        linie('M-4 -30H14', ROT, 9),
      ) +
      koerper(
        '#B9BFCC',
        kreisbogen(0, -140, 52),
        linie(
          'M-60 -170L60 -110M-60 -140L60 -80M-60 -200L60 -140M60 -170L-60 -110M60 -140L-60 -80M60 -200L-60 -140',
          TINTE,
          4,
          0.4,
        ),
        glanz('M-32 -150A34 34 0 0 1 -8 -174', 9, 0.9),
      ) +
      form('#6F7686', 'M-48 -108H48V-88H-48Z', 6),
  },
  wunderkerze: {
    name: 'Wunderkerze',
    box: [-80, -360, 160, 440],
    svg: baender('#B9BFCC', 14, 'M0 70V-270') + funken(0, -278, 76),
  },
  luftballon: {
    name: 'Luftballon',
    box: [-110, -520, 220, 600],
    aufrecht: true,
    svg:
      linie('M0 -262C22 -180 -22 -90 0 70', TINTE, 9, 0.45) +
      linie('M0 -262C22 -180 -22 -90 0 70', WEISS, 5) +
      form(PINK, 'M0 -282L17 -256H-17Z', 6) +
      koerper(
        PINK,
        gespiegelt('M0 -512C70 -512 104 -460 102 -402C100 -340 50 -290 0 -278'),
        schatten('M60 -512C90 -420 70 -330 0 -278H110V-512Z', 0.16),
        glanz('M-66 -410C-66 -446 -48 -470 -26 -478', 14, 0.7),
      ),
  },
  rose: {
    name: 'Rose',
    box: [-90, -300, 180, 380],
    svg:
      baender(GRUEN, 18, 'M0 64C-6 -20 4 -100 0 -180') +
      form(GRUEN, 'M2 -60C30 -104 70 -104 84 -92C72 -60 40 -44 2 -60Z', 6) +
      form(GRUEN, 'M-2 -100C-30 -140 -66 -138 -82 -126C-70 -94 -36 -82 -2 -100Z', 6) +
      koerper(
        ROT,
        gespiegelt('M0 -294C46 -300 80 -264 78 -226C76 -180 40 -160 0 -160'),
        schatten('M0 -160C60 -170 80 -220 60 -290H90V-150Z'),
        linie(
          'M-78 -236C-40 -190 40 -190 78 -236M-44 -262C-30 -216 30 -216 44 -262M-18 -250C-18 -272 20 -272 18 -250C16 -236 -4 -236 -4 -250',
          TINTE,
          6,
          0.6,
        ),
        glanz('M-58 -236C-56 -256 -46 -268 -34 -274', 8, 0.5),
      ),
  },
  laterne: {
    name: 'Laterne',
    box: [-60, -320, 280, 400],
    aufrecht: true,
    svg:
      baender('#8A5A33', 18, 'M0 64V-200C0 -286 70 -306 132 -288') +
      linie('M132 -284V-236', TINTE, 6) +
      flaeche('#FFD98A', kreisbogen(132, -150, 84), 0.35) +
      koerper(
        '#FF9A3D',
        kreisbogen(132, -150, 68, 74),
        flaeche('#FFE9A8', kreisbogen(132, -144, 36, 44), 0.9),
        linie(
          'M60 -196Q132 -172 204 -196M56 -150Q132 -128 208 -150M60 -106Q132 -84 204 -106',
          TINTE,
          5,
          0.45,
        ),
      ) +
      form(SCHWARZ, 'M104 -236H160V-218H104Z', 5) +
      form(SCHWARZ, 'M104 -84H160V-66H104Z', 5),
  },
  zauberstab: {
    name: 'Zauberstab',
    box: [-80, -340, 160, 420],
    svg:
      GOLD +
      baender(SCHWARZ, 24, 'M0 60V-250') +
      baender(WEISS, 24, 'M0 64V30') +
      form(AUS_GOLD, stern(0, -258, 74, 34)) +
      glanz('M-14 -290L-4 -310', 8, 0.8) +
      [
        [-56, -176, 0],
        [58, -190, 20],
      ]
        .map(([x, y, grad]) => gestellt(x!, y!, grad!, form('#FFF3C4', stern(0, 0, 20, 7, 4), 4)))
        .join(''),
  },
};
