/*
 * Builds the two neutral catalogue entries, a card and a three-photo strip, for one of two colour
 * schemes. The exported function lays out photo cells and free texts, then hands each layout to a
 * helper that adds the palette, the placeholders and a paper grain drawn at the format's own size.
 * Nothing is kept between calls.
 */
import { textfeld, zelle } from './bausteine.ts';
import { FORMATE } from './formate.ts';
import type { KatalogEintrag } from './katalog.ts';

// What a box prints while no occasion is chosen: the photo, the name and the day, and nothing else.

const STELLUNG = {
  papier: {
    name: 'Neutral Papier',
    farben: {
      bg: '#F4F2EE',
      fg: '#1F1E1C',
      accent: '#6C6862',
      deko: '#FFFFFF',
      zwei: '#E6E2DB',
      drei: '#D9D4CB',
    },
    korn: 0.05,
  },
  graphit: {
    name: 'Neutral Graphit',
    farben: {
      bg: '#1E1D1B',
      fg: '#F2F0EB',
      accent: '#A8A39A',
      deko: '#2A2926',
      zwei: '#33312E',
      drei: '#3D3B37',
    },
    korn: 0.08,
  },
} as const;
export type Stellung = keyof typeof STELLUNG;

/** The paper with a grain that is felt more than seen. */
function papierkorn(w: number, h: number, staerke: number): string {
  // The first three rows hold only constants, so every pixel gets the same brown-grey and the
  // noise survives in the alpha row alone. A strength of 0.05 thus caps the grain at 5 % opacity.
  const matrix = `0 0 0 0 0.5 0 0 0 0 0.45 0 0 0 0 0.4 0 0 0 ${staerke} 0`;
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${w}" height="${h}" viewBox="0 0 ${w} ${h}">` +
    '<filter id="k" x="0" y="0" width="100%" height="100%">' +
    '<feTurbulence type="fractalNoise" baseFrequency="0.9" numOctaves="2" stitchTiles="stitch"/>' +
    `<feColorMatrix values="${matrix}"/></filter>` +
    `<rect width="${w}" height="${h}" fill="@bg"/>` +
    `<rect width="${w}" height="${h}" filter="url(#k)"/></svg>`
  );
}

/**
 * `art` settles id, kind and shots while `format` settles the size, so callers must pass a
 * matching pair. `title` and `line1` repeat the content of the free texts: schwaechsteZeile finds
 * those by equal text and would pass over a line whose wording differs.
 */
function blatt(
  stellung: Stellung,
  art: 'Karte' | 'Streifen',
  format: 'postkarte-4x6' | 'streifen-2x6',
  layout: Pick<KatalogEintrag['layout'], 'cells' | 'extras'>,
  logo: KatalogEintrag['logo'],
): KatalogEintrag {
  const { name, farben, korn } = STELLUNG[stellung];
  const { b, h } = FORMATE[format];
  // Spreading `false` adds nothing, so a card has no `shots` key at all. The 3 must agree with the
  // number of cells the strip is given.
  return {
    id: `vl-neutral-${stellung}-${art.toLowerCase()}`,
    name: `${name} · ${art}`,
    anlass: 'neutral',
    kind: art === 'Karte' ? 'single' : 'strip',
    format,
    ...(art === 'Streifen' && { shots: 3 }),
    farben,
    title: '{event}',
    line1: '{date}',
    line2: '',
    layout: { cells: layout.cells, texts: {}, images: [], qr: null, extras: layout.extras },
    logo,
    kunst: [{ z: 1, svg: papierkorn(b, h, korn) }],
  };
}

/** Card and strip in light paper or dark graphite. */
export function neutralesPaar(stellung: Stellung): KatalogEintrag[] {
  const { fg, accent } = STELLUNG[stellung].farben;
  const name = { z: 40, font: 'versal', color: fg };
  const tag = { z: 41, font: 'sans', color: accent };
  // Strip cells start every 0.27 and are 0.255 high, which leaves gaps of 0.015; the last runs
  // from 0.565 to 0.82, just above the name at 0.84.
  return [
    blatt(
      stellung,
      'Karte',
      'postkarte-4x6',
      {
        cells: [zelle([0.025, 0.0375, 0.95, 0.81])],
        extras: [
          textfeld('{event}', [0.027, 0.87, 0.62, 0.09], { ...name, size: 64, align: 'left' }),
          textfeld('{date}', [0.62, 0.875, 0.353, 0.08], { ...tag, size: 32, align: 'right' }),
        ],
      },
      { x: 0.66, y: 0.87, w: 0.19, h: 0.09, r: 0 },
    ),
    blatt(
      stellung,
      'Streifen',
      'streifen-2x6',
      {
        cells: [0, 1, 2].map((i) => zelle([0.06, 0.025 + 0.27 * i, 0.88, 0.255], { z: 10 + i })),
        extras: [
          textfeld('{event}', [0.06, 0.84, 0.88, 0.06], { ...name, size: 58 }),
          textfeld('{date}', [0.06, 0.905, 0.88, 0.04], { ...tag, size: 28 }),
        ],
      },
      { x: 0.2, y: 0.945, w: 0.6, h: 0.04, r: 0 },
    ),
  ];
}
