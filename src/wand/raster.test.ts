/*
 * Pins down how photos are spread over the fields of a mosaic wall and what is forecast about it.
 * Cells become a raster with a fixed shuffled order, and Belegung hands out its fields one by one,
 * by wish or by that order. Exact numbers are expected throughout, so a changed shuffle fails here
 * even if it is just as random.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ausZellen, Belegung, feldName, prognose, spaltenzahl } from './gemeinsam/raster.ts';
import { vollGegen } from './seite/uhrzeit.ts';

const voll = (cols: number, rows: number) =>
  ausZellen(
    cols,
    rows,
    Array.from({ length: cols * rows }, () => ({ active: true })),
  );

test('every device shuffles the fields alike', () => {
  const { order } = voll(12, 6);
  assert.deepEqual(order.slice(0, 12), [60, 5, 4, 15, 19, 23, 31, 9, 62, 14, 1, 0]);
  // As many different values as fields, 120 × 100: no field is drawn twice.
  assert.equal(new Set(voll(120, 100).order).size, 12_000);
});

test('fields are named like those of a chessboard', () => {
  // An index counts row by row: 1091 = 27 × 40 + 11 is the 28th row, AB, and its 12th column.
  const namen = [0, 39, 40, 91, 1040, 1091].map((i) => feldName(i, 40));
  assert.deepEqual(namen, ['A1', 'A40', 'B1', 'C12', 'AA1', 'AB12']);
  // Takes the first field of row z and cuts off its column number 1, so only the row letters are
  // compared.
  const zeilen = [26, 27, 52, 53, 702, 703].map((z) => feldName((z - 1) * 12, 12).slice(0, -1));
  assert.deepEqual(zeilen, ['Z', 'AA', 'AZ', 'BA', 'ZZ', 'AAA']);
});

test('a photo gets the field that it wishes while that is free, and a full wall goes on', () => {
  const raster = ausZellen(12, 6, [
    { active: false },
    ...Array.from({ length: 71 }, () => ({ active: true })),
  ]);
  const b = new Belegung(raster);
  const [erstes, zweites, drittes] = raster.order;
  assert.equal(b.setze({ platz: zweites }), zweites);
  // The wish is taken by now, so the photo gets the first free field of the order instead.
  assert.equal(b.setze({ platz: zweites }), erstes);
  assert.equal(b.setze({ platz: 0 }), drittes, 'field 0 is no part of the motif');
  assert.equal(b.setze({ platz: 2.5 }), raster.order[3]);
  // 71 of the 72 cells are active. After that, setting starts again at the head of the order, and
  // the count stays at 71.
  while (b.gefuellt() < 71) b.setze({});
  assert.deepEqual([b.setze({}), b.setze({}), b.gefuellt()], [erstes, zweites, 71]);
  assert.equal(b.naechstesFreiesBei(3, 3), null);
  assert.equal(new Belegung(raster).naechstesFreiesBei(0, 0), 1);
  assert.equal(new Belegung(ausZellen(12, 6, [])).setze({}), null);
});

test('on a board that holds, a photo keeps its field whatever comes before it or is deleted', () => {
  const raster = voll(12, 6);
  const [erstes, zweites] = raster.order;
  const aufDerTafel = (...fotos: { platz?: number }[]) => {
    // Belegung is given all photos beforehand, so the first one, without a wish, leaves the field
    // alone that the second wishes for.
    const b = new Belegung(raster, fotos);
    return fotos.map((foto) => b.setze(foto));
  };
  assert.deepEqual(aufDerTafel({}, { platz: erstes! }), [zweites, erstes]);
  assert.deepEqual(aufDerTafel({ platz: 5 }, { platz: 5 }), [5, 5], 'the newer sticker is on top');
});

test('the forecast looks at the last 40 minutes', () => {
  const jetzt = 1_800_000_000_000;
  const vor = (...minuten: number[]) => minuten.map((m) => jetzt - m * 60_000);
  // The photos of 45 and 300 minutes ago do not count. At 6 an hour, 100 free fields take 1000
  // minutes, which are 60,000,000 ms.
  assert.deepEqual(prognose(vor(30, 20, 10, 45, 300), 100, jetzt), {
    proStunde: 6,
    vollUm: jetzt + 60_000_000,
  });
  assert.deepEqual(prognose(vor(30, 20, 40), 100, jetzt), { proStunde: 0, vollUm: null });
  assert.equal(prognose(vor(1, 2, 3), 0, jetzt).vollUm, jetzt);

  // At four in the morning, "voll gegen 04:00" would be tomorrow's four.
  const inStunden = (h: number) => vollGegen(Date.now() + h * 3_600_000);
  assert.match(inStunden(3), /^\d\d:\d\d$/);
  assert.deepEqual([inStunden(24), vollGegen(null)], ['', '']);
});

test('column wishes stay within what a wall can show', () => {
  // What is no usable number falls back to 40; others are cut to whole numbers between 12 and 120.
  assert.deepEqual([0, 'x', undefined, 5, 500, 41.9].map(spaltenzahl), [40, 40, 40, 12, 120, 41]);
});
