/*
 * Checks the way from catalogue entries to stored templates. The first two tests run the whole
 * real catalogue through `blattAufloesen`, one for stable storage and one for contrast. The others
 * use fixed colours or the small entry from `entwurf`, to pin down `lesbar` and what `aufloesen`
 * makes of adjustments and artwork.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { gemischt, kontrast, lesbar } from '../../gemeinsam/farbe.ts';
import { anlassKatalog } from './anlassdruck.ts';
import { aufloesen, blattAufloesen, type KatalogEintrag } from './katalog.ts';
import { neutralesPaar } from './neutral.ts';
import { vorlageNormieren } from './normieren.ts';

const KATALOG = [...neutralesPaar('papier'), ...neutralesPaar('graphit'), ...anlassKatalog()];

test('every sheet survives being saved without a change', () => {
  // The count is fixed on purpose of the check: adding or dropping a sheet means changing it here.
  assert.equal(KATALOG.length, 164);
  for (const eintrag of KATALOG) {
    const blatt = blattAufloesen(eintrag);
    const gespeichert = vorlageNormieren(blatt)!;
    // Comparing the JSON text also catches a changed key order, which `deepEqual` would let pass.
    assert.equal(JSON.stringify(gespeichert.layout), JSON.stringify(blatt.layout), blatt.id);
    // Laying the sheet over the saved one must change nothing. Saving may thus add fields, but not
    // alter or drop one.
    assert.deepEqual({ ...gespeichert, ...blatt }, gespeichert, blatt.id);
  }
});

test('every text on a sheet can be read', () => {
  // Failures are gathered from all sheets, so one run lists every weak colour with its sheet.
  const schwach = KATALOG.map(blattAufloesen).flatMap(({ id, bg, fg, accent, layout }) => {
    const { texts, extras } = layout!;
    const zeilen = [
      ...Object.entries(texts).map(([zeile, t]) => ({
        farbe: t.color ?? (zeile === 'title' ? fg : accent),
        size: t.size,
      })),
      // A short call stands in white icing on gingerbread, everything else on the paper.
      ...extras.flatMap((e) =>
        e.art === 'text' && e.inhalt.startsWith('{')
          ? [{ farbe: e.color ?? fg, size: e.size }]
          : [],
      ),
    ];
    // Without this, a sheet that yields no lines would pass unnoticed.
    assert.ok(zeilen.length >= 2, id);
    // Large text from size 100 needs a contrast of 3, smaller text 4.5.
    return zeilen
      .filter(({ farbe, size }) => kontrast(farbe, bg) < (size >= 100 ? 3 : 4.5))
      .map(({ farbe }) => `${id}: ${farbe} on ${bg}`);
  });
  assert.deepEqual(schwach, []);
});

test('a weak text colour is darkened just enough, one on a band of its own stays', () => {
  const papier = '#faf6ef';
  assert.equal(lesbar('#c9a227', papier, 40), gemischt('#c9a227', '#000000', 0.4));
  // The larger size needs less contrast, so a quarter of black is enough instead of 0.4.
  assert.equal(lesbar('#c9a227', papier, 120), gemischt('#c9a227', '#000000', 0.25));
  // White has hardly any contrast to this paper and still comes back unchanged, so a result of
  // `lesbar` need not be readable on the ground passed in.
  assert.equal(lesbar('#ffffff', papier, 40), '#ffffff');
  assert.equal(lesbar('#000000', papier, 40), '#000000');
});

/**
 * Gives a new entry on each call. `rest` replaces whole top-level fields, so a test that changes
 * part of the layout must spread the old one.
 */
const entwurf = (rest: Partial<KatalogEintrag> = {}): KatalogEintrag => ({
  id: 'design',
  name: 'Design',
  kind: 'strip',
  format: 'hoch-4x6',
  farben: { bg: '#ffffff', fg: '#222222', accent: '#ddaa00', band: '#ddaa00', flaeche: '#eeeeee' },
  title: '{event}',
  line1: '{date}',
  line2: '',
  layout: {
    cells: [
      { x: 0, y: 0, w: 1, h: 0.5, rahmen: '@accent' },
      { x: 0, y: 0.5, w: 1, h: 0.5 },
    ],
    texts: { title: { x: 0.5, y: 0.9, size: 40, color: '@bandText' } },
    images: [],
    qr: null,
    extras: [
      { x: 0, y: 0, w: 1, h: 1, art: 'form', figur: 'rechteck', fill: '@flaeche' },
      { x: 0, y: 0, w: 1, h: 1, art: 'text', inhalt: '{event}', size: 40 },
    ],
  },
  ...rest,
});

test('a design takes the colours, texts and logo of the operator', () => {
  const vorlage = aufloesen(entwurf({ logo: { x: 0.7, y: 0.7, w: 0.2, h: 0.2 } }), {
    farben: { accent: '#003366', bg: 'rot' },
    title: 'Jola & Fenn',
    logo: { src: 'data:image/png;base64,AA', b: 400, h: 100 },
  });
  const { cells, texts, images, extras } = vorlage.layout!;
  // `rot` is no valid colour value, so the entry's own white stays. The entry names no `shots`, so
  // its two cells are counted.
  assert.deepEqual([vorlage.bg, vorlage.title, vorlage.shots], ['#ffffff', 'Jola & Fenn', 2]);
  assert.deepEqual([cells[0]?.rahmen, cells[1]?.rahmen], ['#003366', null]);
  assert.equal(texts.title?.color, '#FFFFFF', 'white on a dark band');
  // The surface is mixed anew from 16 % accent in the paper: red is 0.84 · 255 = 214, or d6. The
  // entry's own `#eeeeee` is dropped.
  assert.deepEqual(extras[0]?.art === 'form' && extras[0].fill, '#d6dee7');
  // The free text equals the entry's title, so it takes the new title too.
  assert.equal(extras[1]?.art === 'text' && extras[1].inhalt, 'Jola & Fenn');
  const { x, y, w, h } = images[0]!;
  const gerundet = [x * 1200, y * 1800, w * 1200, h * 1800].map(Math.round);
  // The field is 240 × 360 and the logo 400 × 100, so the factor is min(0.6, 3.6) = 0.6. The
  // result, 240 × 60, sits at the lower right: y = 1260 + 360 − 60 = 1560.
  assert.deepEqual(gerundet, [840, 1560, 240, 60]);
});

test('artwork is coloured by role, and its texts are made readable on their own ground', () => {
  const { layout, farben } = entwurf();
  // Artwork switches on the contrast correction in `aufloesen`. The title's near-black has to be
  // lifted against its own dark ground, while `line1` is measured against the white paper.
  const eintrag = entwurf({
    kunst: [{ z: 3, svg: '<svg fill="@bandText" stroke="@bg" color="@drei">ü</svg>' }],
    farben: { ...farben, zwei: '#202020' },
    layout: {
      ...layout,
      texts: {
        title: { x: 0.5, y: 0.9, size: 40, color: '@fg', grund: 'zwei' } as never,
        line1: { x: 0.5, y: 0.9, size: 40, color: '@accent' },
      },
    },
  });
  const { texts, images } = aufloesen(eintrag).layout!;
  assert.ok(kontrast(texts.title!.color!, '#202020') > 5);
  assert.ok(kontrast(texts.line1!.color!, '#ffffff') > 5);
  assert.ok(!('grund' in texts.title!));
  const svg = Buffer.from(images[0]!.src.split(',')[1]!, 'base64').toString();
  assert.equal(svg, '<svg fill="#14110F" stroke="#ffffff" color="#000000">ü</svg>');
});
