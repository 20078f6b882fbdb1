/** What sits in the face or hangs below it: noses, beards, teeth, paint. */
import { gespiegelt } from '../../../anlaesse/seite/figuren/formen.ts';
import type { Tabelle, Teil } from '../teil.ts';
import {
  BLAU,
  beidseits,
  flaeche,
  form,
  GELB,
  glanz,
  herz,
  koerper,
  kreisbogen,
  kugel,
  linie,
  PINK,
  ROT,
  SCHWARZ,
  schatten,
  TINTE,
  WEISS,
} from './hand.ts';

/**
 * One drawing for two ids. The ball is centred at y 135 in a box from 75 to 195, so a radius of 52
 * leaves 8 units on every side for the outline; a larger nose needs larger boxes in both entries.
 * The stock in raster.ts goes by id, so each of the two still gets a canvas of its own, 168 pixels
 * square.
 */
const NASE = kugel(ROT, 0, 135, 52);

/**
 * `beidseits` and `gespiegelt` are given the right side only, as with the whiskers from x 76 to
 * 262, so a change there shows on both sides; `blitz` uses neither and stays on one cheek.
 * `vampirzaehne` has a lip but no `offen`, so unlike `zunge` it is not tied to an open mouth. In
 * `rauschebart` the even-odd rule cuts the mouth out between -78 and 78, and the moustache is
 * painted after the beard to lie over it. `textLength` holds the word on `lebkuchenherz` to 142
 * units, whichever of the listed fonts the device has.
 */
export const GESICHT: Tabelle<Teil> = {
  rotenase: { name: 'Rote Nase', box: [-60, 75, 120, 120], svg: NASE },
  clownsnase: { name: 'Clownsnase', box: [-60, 75, 120, 120], svg: NASE },
  schnurrhaare: {
    name: 'Schnurrhaare',
    box: [-270, 80, 540, 150],
    svg:
      beidseits(
        linie(
          'M76 142C140 122 200 112 258 114M80 162C150 156 206 158 262 168M76 182C130 190 190 204 246 222',
          TINTE,
          11,
          0.35,
        ) +
          linie(
            'M76 140C140 120 200 110 258 112M80 160C150 154 206 156 262 166M76 180C130 188 190 202 246 220',
            WEISS,
            7,
          ),
      ) +
      form(PINK, 'M-30 112Q0 98 30 112C34 128 14 146 0 152C-14 146 -34 128 -30 112Z') +
      glanz('M-16 116Q-8 111 2 111', 6, 0.8),
  },
  hundenase: {
    name: 'Hundenase',
    box: [-85, 70, 170, 120],
    svg: koerper(
      SCHWARZ,
      gespiegelt('M0 78C50 76 78 92 78 116C78 150 36 180 0 182'),
      flaeche(
        TINTE,
        `${kreisbogen(-32, 132, 15, 11)}${kreisbogen(32, 132, 15, 11)}M-4 140H4V182H-4Z`,
      ),
      glanz('M-44 100C-30 90 -8 88 10 90', 12, 0.65),
    ),
  },
  zunge: {
    name: 'Zunge',
    box: [-70, 210, 140, 190],
    anker: 'unterlippe',
    offen: true,
    svg: koerper(
      '#FF7D9C',
      gespiegelt('M0 216C30 214 48 218 54 228C62 290 64 394 0 394'),
      linie('M0 222V344', '#C9476B', 8),
      schatten('M-60 214H60V242Q0 256 -60 242Z', 0.2),
      glanz('M-34 300C-34 334 -28 352 -18 364', 9, 0.6),
    ),
  },
  zwirbelbart: {
    name: 'Zwirbelbart',
    box: [-200, 130, 400, 110],
    svg: koerper(
      '#3B2A24',
      gespiegelt(
        'M0 172C20 150 64 154 92 178C124 204 164 200 168 176C170 162 154 156 144 164C142 146 172 134 186 150C206 184 166 232 108 226C64 224 24 212 0 196',
      ),
      linie('M-14 182C-50 176 -80 200 -120 208M14 182C50 176 80 200 120 208', '#8A6A58', 5, 0.7),
    ),
  },
  vampirzaehne: {
    name: 'Vampirzähne',
    box: [-70, 200, 140, 80],
    anker: 'oberlippe',
    svg: beidseits(
      form(WEISS, 'M30 205C38 202 50 202 58 206C58 226 52 244 45 254C37 244 30 226 30 205Z', 4),
    ),
  },
  skelett: {
    name: 'Skelett',
    box: [-245, -210, 490, 600],
    svg:
      `<path fill="#F7F3EA" fill-opacity=".72" stroke="${TINTE}" stroke-width="7" stroke-linejoin="round" d="${gespiegelt('M0 -204C150 -204 238 -120 236 10C234 80 206 110 196 150C196 220 176 300 130 348C90 384 40 384 0 384')}"/>` +
      beidseits(
        form(SCHWARZ, 'M40 4C40 -56 92 -76 136 -62C178 -48 184 14 158 48C126 80 48 68 40 4Z') +
          linie(
            'M196 150C170 168 150 196 146 232M60 -130C100 -140 150 -124 176 -96',
            TINTE,
            7,
            0.4,
          ),
      ) +
      form(SCHWARZ, 'M0 92L30 146Q14 160 0 144Q-14 160 -30 146Z') +
      flaeche(WEISS, gespiegelt('M0 184C60 184 104 190 116 202C108 236 60 246 0 246')) +
      linie(
        'M-116 206Q0 224 116 206M-84 188V238M-50 184V244M-17 184V246M17 184V246M50 184V244M84 188V238',
        TINTE,
        6,
      ) +
      linie(gespiegelt('M0 184C60 184 104 190 116 202C108 236 60 246 0 246'), TINTE, 7) +
      linie('M-120 -170C-100 -150 -112 -130 -92 -112', TINTE, 6, 0.5),
  },
  rauschebart: {
    name: 'Rauschebart',
    box: [-265, 115, 530, 380],
    svg:
      `<path fill-rule="evenodd" fill="${WEISS}" stroke="${TINTE}" stroke-width="7" stroke-linejoin="round" d="M-252 122C-226 150 -190 176 -120 178C-60 180 60 180 120 178C190 176 226 150 252 122C270 220 250 300 214 352C212 396 170 420 146 424C124 470 50 488 0 488C-50 488 -124 470 -146 424C-170 420 -212 396 -214 352C-250 300 -270 220 -252 122ZM-78 212C-40 250 40 250 78 212C40 200 -40 200 -78 212Z"/>` +
      linie(
        'M-200 250C-190 310 -170 350 -150 372M-120 290C-110 350 -90 400 -64 430M0 300V440M120 290C110 350 90 400 64 430M200 250C190 310 170 350 150 372M-60 290C-56 330 -50 360 -40 390M60 290C56 330 50 360 40 390',
        '#CFC8D8',
        8,
      ) +
      koerper(
        WEISS,
        gespiegelt(
          'M0 164C40 146 100 158 130 184C152 200 176 200 192 190C182 226 130 236 92 224C54 214 24 204 0 196',
        ),
        linie('M-20 182C-60 180 -96 198 -140 206M20 182C60 180 96 198 140 206', '#CFC8D8', 7),
      ),
  },
  falten: {
    name: 'Falten',
    box: [-245, -200, 490, 450],
    svg:
      linie(
        'M-110 -150Q0 -172 110 -150M-130 -122Q0 -144 130 -122M-90 -178Q0 -194 90 -178',
        '#6B4226',
        7,
        0.42,
      ) +
      beidseits(
        linie(
          'M176 -12L216 -34M180 4H224M176 20L214 42M54 46Q100 70 148 44M64 62Q100 82 138 60M62 130C100 160 112 196 110 240M176 110C170 150 160 180 140 206',
          '#6B4226',
          7,
          0.42,
        ) +
          koerper(
            '#C9C6CF',
            'M34 -72C70 -108 130 -112 178 -84C190 -76 184 -64 172 -66C130 -84 84 -76 48 -52C34 -46 26 -60 34 -72Z',
            linie('M60 -72l14 -20M92 -82l10 -20M124 -84l6 -18M150 -78l4 -14', '#8F8B98', 5),
          ),
      ),
  },
  lebkuchenherz: {
    name: 'Lebkuchenherz',
    box: [-175, 330, 350, 300],
    schrift: true,
    svg:
      linie('M-148 342C-120 382 -60 416 0 428C60 416 120 382 148 342', TINTE, 17) +
      linie('M-148 342C-120 382 -60 416 0 428C60 416 120 382 148 342', ROT, 8) +
      koerper('#8B4F2A', herz(0, 506, 122), glanz('M-92 470C-90 446 -72 434 -54 434', 10, 0.3)) +
      `<path d="${herz(0, 505, 104)}" fill="none" stroke="${WEISS}" stroke-width="12" stroke-linecap="round" stroke-dasharray=".1 19"/>` +
      `<text x="0" y="528" text-anchor="middle" textLength="142" lengthAdjust="spacingAndGlyphs" font-family="Georgia,'Times New Roman',serif" font-style="italic" font-weight="700" font-size="56" fill="${WEISS}">Servus</text>` +
      [
        [-24, 560, PINK],
        [0, 572, GELB],
        [24, 560, BLAU],
      ]
        .map(([x, y, farbe]) => flaeche(String(farbe), kreisbogen(Number(x), Number(y), 8)))
        .join(''),
  },
  blitz: {
    name: 'Blitz',
    box: [140, 60, 90, 165],
    svg: form(GELB, 'M196 66L148 152H178L162 218L224 124H192L214 70Z', 8),
  },
};
