/*
 * Tests the search and the legibility check of the design catalogue on small invented entries.
 * Each entry comes from one complete base design and changes only the fields its case is about.
 * The search test compares the ids it finds, while the legibility test resolves an entry's colours
 * and compares the weakest contrast and the contrast required.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { aufloesen, type KatalogEintrag } from './katalog.ts';
import { gefiltert, type Katalogfilter, OHNE_FILTER } from './katalogsuche.ts';
import { schwaechsteZeile } from './lesbarkeit.ts';

/**
 * The spread replaces whole top-level fields. A case that changes a text must therefore hand over
 * a complete `layout`, as the one with large type does.
 */
const entwurf = (rest: Partial<KatalogEintrag> = {}): KatalogEintrag => ({
  id: 'a',
  name: 'Hochzeit Gold',
  anlass: 'hochzeit',
  anlassName: 'Hochzeit',
  stil: 'klassisch',
  kind: 'strip',
  format: 'streifen-2x6',
  fotos: 3,
  farben: { bg: '#ffffff', fg: '#222222', accent: '#777777' },
  title: '{event}',
  line1: '{date}',
  line2: '',
  layout: {
    cells: [{ x: 0, y: 0, w: 1, h: 0.5 }],
    texts: {
      title: { x: 0.5, y: 0.9, size: 40, color: '@fg' },
      line1: { x: 0.5, y: 0.95, size: 40, color: '@accent' },
    },
    images: [],
    qr: null,
    extras: [],
  },
  ...rest,
});

test('designs are found by occasion, format, style, number of photos and free words', () => {
  const alle = [
    entwurf(),
    entwurf({ id: 'b', kind: 'single', format: 'hoch-4x6', fotos: 1 }),
    entwurf({ id: 'c', name: 'Ball', anlass: 'karneval', anlassName: 'Karneval' }),
  ];
  // Every word must match, though not in the same field: "gold" fits the names of a and b,
  // "streifen" only the formats of a and c, which leaves a.
  const faelle: [Partial<Katalogfilter>, string][] = [
    [{}, 'abc'],
    [{ suche: ' GOLD  streifen' }, 'a'],
    [{ suche: '10×15 hoch' }, 'b'],
    [{ suche: 'gold messe' }, ''],
    [{ fotos: '3', stil: 'klassisch' }, 'ac'],
    [{ anlass: 'hochzeit', format: 'hoch-4x6' }, 'b'],
    // An occasion without designs of its own gets those of its nearest relative.
    [{ anlass: 'fasching' }, 'c'],
  ];
  for (const [filter, ids] of faelle) {
    const gefunden = gefiltert(alle, { ...OHNE_FILTER, ...filter });
    assert.equal(gefunden.map(({ id }) => id).join(''), ids, JSON.stringify(filter));
  }
});

test('the line that is hardest to read decides, large ones may be weaker', () => {
  const urteil = (eintrag: KatalogEintrag, farben: Record<string, string> = {}) => {
    const { kontrast, noetig } = schwaechsteZeile(aufloesen(eintrag, { farben }), eintrag, farben);
    // Rounded to one decimal because #777777 on white gives about 4.48, which counts as 4.5 here.
    return [Math.round(kontrast * 10) / 10, noetig];
  };
  assert.deepEqual(urteil(entwurf()), [4.5, 4.5]);
  assert.deepEqual(urteil(entwurf(), { accent: '#bbbbbb' }), [1.9, 4.5]);
  // Only the title lies on the band, so it becomes the weakest line although line1 has just about
  // 4.5 on the paper.
  const band = entwurf({ textGrund: { title: 'band', line1: 'bg', line2: 'bg' } });
  assert.deepEqual(urteil(band, { fg: '#888888' }), [1.3, 4.5], 'grey on the grey band');

  // With artwork, a line in the colour of the paper stands on a sticker and is not judged.
  const kunst = [{ z: 1, svg: '<svg/>' }];
  const texts = { title: { x: 0.5, y: 0.9, size: 120, color: '@accent' } };
  const gross = entwurf({ kunst, layout: { ...entwurf().layout, texts } });
  assert.deepEqual(urteil(gross), [4.5, 3]);
  // The only line is now almost white and drops out, which leaves 21, the highest ratio there is,
  // and the stricter demand of 4.5.
  assert.deepEqual(urteil(gross, { accent: '#f8f8f8' }), [21, 4.5]);
});
