/** Glasses and masks before the eyes. */
import { gespiegelt } from '../../../anlaesse/seite/figuren/formen.ts';
import type { Tabelle, Teil } from '../teil.ts';
import {
  AUS_GOLD,
  baender,
  beidseits,
  flaeche,
  form,
  GELB,
  GOLD,
  glanz,
  herz,
  koerper,
  kreisbogen,
  linie,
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
import { ziffern } from './ziffern.ts';

/** A glass that shows the eyes behind it, and its rim. */
const glas = (d: string, farbe: string, deckkraft: number, rand: string, breite: number): string =>
  flaeche(farbe, d, deckkraft) + linie(d, TINTE, breite + 7) + linie(d, rand, breite - 5);

/**
 * The point is the lower end of the longer stroke; the gleam reaches 40 units to the right of it
 * and 30 above, or 28 and 21 at a `mass` of 0.7. The 9 for the stroke is not scaled. Each glass
 * gets its own call rather than a mirrored one, so that both gleams lean the same way.
 */
const spiegelung = (x: number, y: number, mass = 1): string =>
  glanz(
    `M${x} ${y}l${26 * mass} ${-30 * mass}M${x + 24 * mass} ${y + 4}l${16 * mass} ${-18 * mass}`,
    9,
    0.6,
  );

/**
 * Only the right glass, with all its points at positive x; `beidseits` is what makes a pair of it.
 */
const TROPFEN = 'M30 -42C60 -60 160 -60 186 -46C206 -30 184 70 116 74C56 76 24 6 30 -42Z';
/**
 * Also a right glass only, from x 22 to 184. With the width 25 that `nerdbrille` passes, `glas`
 * lays an ink stroke of 32 under a rim of 20, which leaves 6 units of ink on each side. The ink
 * thus reaches 16 beyond this path, to x 6 at the nose and 200 at the temple.
 */
const KASTEN = 'M46 -56H160Q184 -56 184 -32V26Q184 54 156 54H52Q26 54 24 28L22 -32Q22 -56 46 -56Z';

/** Turn of the year: from October on, the glasses show the year that is coming. */
const heute = new Date();
/**
 * Months count from 0, so 9 is October; in January the plain year is already the right one. The
 * year is taken once, by the device's local clock, when the module loads: a page left open keeps
 * its number until it is reloaded.
 */
const NEUJAHR = String(heute.getFullYear() + (heute.getMonth() >= 9 ? 1 : 0));

/**
 * Each piece becomes an SVG document of its own, which is why `pilotenbrille` and `nietenbrille`
 * can both call their gradient `g`, and why a gradient has to be defined in the very piece that
 * uses it. Bridges and temples come before the glasses, so that the rims cover their ends. The
 * eight studs of `nietenbrille` run from -189 in steps of 54 to 189, evenly about the middle;
 * another number of studs needs another start or step.
 */
export const BRILLEN: Tabelle<Teil> = {
  herzbrille: {
    name: 'Herzbrille',
    box: [-245, -90, 490, 180],
    svg:
      baender(PINK, 18, 'M-26 -14Q0 -32 26 -14', 'M-176 -30L-230 -41', 'M176 -30L230 -41') +
      [-100, 100].map((x) => glas(herz(x, 5, 78), PINK, 0.42, PINK, 13)).join('') +
      spiegelung(-148, 0) +
      spiegelung(52, 0),
  },
  sternbrille: {
    name: 'Sternbrille',
    box: [-250, -110, 500, 220],
    svg:
      GOLD +
      baender('#F2B92E', 18, 'M-30 -20Q0 -36 30 -20') +
      [-100, 100]
        .map((x) => {
          // The even-odd rule turns the circle of radius 40 into a hole in the star. Its stroke of
          // 7 reaches 3.5 inwards, to 36.5, and the dark glass of radius 37 is painted after it,
          // so the two just overlap and no gap shows.
          const zacken = stern(x, 6, 105, 54);
          return (
            `<path fill-rule="evenodd" d="${zacken}${kreisbogen(x, 6, 40)}" fill="${AUS_GOLD}" stroke="${TINTE}" stroke-width="7" stroke-linejoin="round"/>` +
            flaeche('#1B1030', kreisbogen(x, 6, 37), 0.72) +
            spiegelung(x - 22, 14, 0.7)
          );
        })
        .join('') +
      glanz('M-114 -56L-102 -82M86 -56L98 -82', 7, 0.8),
  },
  pilotenbrille: {
    name: 'Sonnenbrille',
    box: [-245, -70, 490, 160],
    svg:
      '<defs><linearGradient id="g" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#241A3A"/><stop offset="1" stop-color="#7A5BA8"/></linearGradient></defs>' +
      baender(
        '#F2B92E',
        14,
        'M-36 -44Q0 -56 36 -44',
        'M-32 -12Q0 -24 32 -12',
        'M-192 -34L-232 -43',
        'M192 -34L232 -43',
      ) +
      beidseits(glas(TROPFEN, 'url(#g)', 0.93, '#F2B92E', 13)) +
      spiegelung(-156, 10) +
      spiegelung(62, 10),
  },
  nerdbrille: {
    name: 'Nerdbrille',
    box: [-245, -75, 490, 150],
    svg:
      baender(SCHWARZ, 24, 'M-26 -18Q0 -32 26 -18', 'M-182 -34L-230 -40', 'M182 -34L230 -40') +
      beidseits(glas(KASTEN, '#CFEAFF', 0.24, SCHWARZ, 25) + linie('M196 -38h8', '#DDE3EE', 8)) +
      glanz('M-166 -58H-70M40 -58H136', 5, 0.35) +
      spiegelung(-150, 14) +
      spiegelung(56, 14),
  },
  lesebrille: {
    name: 'Lesebrille',
    box: [-240, 10, 480, 120],
    svg:
      baender('#8A5A33', 15, 'M-34 48Q0 30 34 48', 'M-176 42L-230 24', 'M176 42L230 24') +
      beidseits(
        glas(
          'M30 42H180C184 92 150 118 106 118C60 118 26 92 30 42Z',
          '#E8F4FF',
          0.22,
          '#8A5A33',
          15,
        ),
      ) +
      spiegelung(-142, 88, 0.7) +
      spiegelung(66, 88, 0.7),
  },
  jahresbrille: {
    name: 'Neujahrsbrille',
    box: [-260, -250, 520, 330],
    schrift: true,
    svg:
      GOLD +
      baender(
        '#F2B92E',
        18,
        'M-32 -10Q0 -28 32 -10',
        'M-172 -20L-238 -34',
        'M172 -20L238 -34',
        'M-100 -72V-104',
        'M100 -72V-104',
      ) +
      [-100, 100].map((x) => glas(kreisbogen(x, 0, 66), '#1B1030', 0.62, '#F2B92E', 18)).join('') +
      spiegelung(-136, 12) +
      spiegelung(64, 12) +
      ziffern(NEUJAHR, -105, 120, 236) +
      [
        [-226, -90],
        [226, -90],
        [0, -74],
      ]
        .map(([x, y]) => form(AUS_GOLD, stern(x!, y!, 21, 9), 5))
        .join(''),
  },
  nietenbrille: {
    name: 'Rockbrille',
    box: [-245, -75, 490, 150],
    svg:
      '<defs><linearGradient id="g" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#1B1030"/><stop offset="1" stop-color="#4B4560"/></linearGradient></defs>' +
      koerper(
        'url(#g)',
        gespiegelt('M0 -58L206 -62C236 -62 238 -40 228 -16C212 40 170 66 110 62C60 58 36 26 0 16'),
        glanz('M-196 4L-150 -36M-164 16L-130 -14M60 4L106 -36', 12, 0.3),
      ) +
      Array.from({ length: 8 }, (_, i) => scheibe('#DDE3EE', -189 + i * 54, -48, 11, 5)).join(''),
  },
  maskenball: {
    name: 'Ballmaske',
    box: [-290, -170, 560, 260],
    svg:
      koerper(
        PINK,
        'M178 -40C170 -110 206 -158 256 -162C270 -110 240 -60 196 -24Z',
        linie('M184 -34Q206 -100 250 -152', TINTE, 5, 0.4),
      ) +
      koerper(
        GELB,
        'M196 -28C206 -80 236 -104 262 -100C266 -60 240 -20 204 -6Z',
        linie('M202 -16Q224 -64 256 -92', TINTE, 5, 0.4),
      ) +
      augenmaske(
        VIOLETT,
        'M0 -44C50 -86 150 -96 226 -66C244 -10 204 76 120 78C60 78 40 44 0 36',
        '#F2B92E',
      ) +
      GOLD +
      form(AUS_GOLD, 'M0 -62L16 -38L0 -10L-16 -38Z', 6),
  },
  heldenmaske: {
    name: 'Heldenmaske',
    box: [-245, -95, 490, 175],
    svg: augenmaske(ROT, 'M0 -46C60 -74 150 -90 236 -76C226 0 196 72 116 72C64 72 36 44 0 40'),
  },
  augenklappe: {
    name: 'Augenklappe',
    box: [-250, -160, 500, 230],
    svg:
      baender(SCHWARZ, 20, 'M-236 -30L-170 -48M-50 -66C60 -92 160 -122 236 -144') +
      koerper(
        SCHWARZ,
        'M-182 -58C-140 -82 -70 -84 -28 -70C-14 0 -50 62 -98 62C-150 62 -190 10 -182 -58Z',
        linie(
          'M-168 -46C-136 -64 -76 -68 -42 -56C-34 0 -62 48 -98 48C-136 48 -172 4 -168 -46Z',
          WEISS,
          4,
          0.35,
        ),
        glanz('M-152 -22C-146 6 -134 22 -122 30', 9, 0.3),
      ),
  },
};

/** A mask around both eyes, which stay free. */
function augenmaske(farbe: string, haelfte: string, rand?: string): string {
  // Both callers hand in the right half of the outline, starting and ending on the middle line at
  // x = 0. As a function declaration this can be called by the table above it, which is built
  // first.
  const aussen = gespiegelt(haelfte);
  // `s` flips only the x values: the right hole lies between 44 and 164, the left one between -164
  // and -44. Mirroring also reverses the direction in which the hole is drawn, so under the
  // default fill rule one of the two could be filled; the even-odd rule below does not depend on
  // direction.
  const loecher = [-1, 1]
    .map(
      (s) =>
        `M${s * 44} 4C${s * 60} -38 ${s * 134} -44 ${s * 164} -8C${s * 144} 36 ${s * 70} 42 ${s * 44} 4Z`,
    )
    .join('');
  const d = `${aussen}${loecher}`;
  // Outline and holes are one path, so rim and ink run around the eyes too. The ink has to follow
  // the wider rim or it would vanish beneath it. Without `rand`, as for `heldenmaske`, only the
  // ink is drawn.
  return (
    `<path fill-rule="evenodd" d="${d}" fill="${farbe}"/>` +
    (rand ? linie(d, rand, 21) : '') +
    linie(d, TINTE) +
    schatten('M60 56C120 80 180 50 206 -10C190 60 150 76 110 74C90 74 74 66 60 56Z', 0.22) +
    glanz('M-196 -50C-160 -66 -120 -68 -84 -62', 9, 0.45)
  );
}
