import { ANLAESSE } from '../../anlaesse/gemeinsam/anlaesse.ts';
import { fuer, palette } from '../../anlaesse/gemeinsam/welten.ts';
import { zeile, zelle } from './bausteine.ts';
import type { KatalogEintrag } from './katalog.ts';

/** The designs of the occasions: a card and a strip each. */
export const anlassKatalog = (): KatalogEintrag[] =>
  ANLAESSE.flatMap(({ id, name }) => {
    const welt = fuer(id);
    if (!welt) return [];
    const { g, f, k, z, h } = palette(welt);
    const gemeinsam = {
      anlass: id,
      farben: { bg: g, fg: h, accent: k, deko: f, zwei: z, drei: h },
      title: '{event}',
      line1: '{date}',
      line2: '',
    };
    const texte = (y: number, size: number) => ({
      title: zeile(0.5, y, { size, font: 'serif' }),
      line1: zeile(0.5, y + 0.055, { size: 30, color: '@accent', z: 41 }),
    });
    return [
      {
        ...gemeinsam,
        id: `anl-${id}-karte`,
        name: `${name} · Karte`,
        kind: 'single',
        format: 'postkarte-4x6',
        layout: {
          cells: [zelle([0.04, 0.06, 0.92, 0.76])],
          texts: texte(0.885, 70),
          images: [],
          qr: null,
          extras: [],
        },
      },
      {
        ...gemeinsam,
        id: `anl-${id}-streifen`,
        name: `${name} · Streifen`,
        kind: 'strip',
        format: 'streifen-2x6',
        shots: 3,
        layout: {
          cells: [0, 1, 2].map((i) => zelle([0.06, 0.025 + 0.27 * i, 0.88, 0.255], { z: 10 + i })),
          texts: texte(0.875, 60),
          images: [],
          qr: null,
          extras: [],
        },
      },
    ];
  });
