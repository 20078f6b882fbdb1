/*
 * Checks the skin smoothing and the art styles on small pictures of one or two flat colours, where
 * a single pixel can be compared byte for byte. `bild` builds a picture, the code under test
 * changes it in place, and `bei` reads one pixel back. The alpha of 200, neither clear nor opaque,
 * is part of those comparisons, so a change to the transparency fails too.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { gesichtsbereich, hautGlaetten, hautton } from './haut.ts';
import { KUNSTSTILE } from './kunststile.ts';

const HAUT = [224, 172, 150];

/** A picture of one colour, with another one in the columns from `ab` on. */
function bild(width: number, height: number, farbe: number[], andere = farbe, ab = width) {
  const data = new Uint8ClampedArray(width * height * 4);
  for (let i = 0; i < width * height; i++)
    data.set([...(i % width < ab ? farbe : andere), 200], 4 * i);
  return { data, width, height, x: 0, y: 0, b: width, h: height };
}
const bei = ({ data, width }: ReturnType<typeof bild>, x: number, y: number) => [
  ...data.subarray(4 * (y * width + x), 4 * (y * width + x) + 4),
];

test('skin is smoothed, and nothing else', () => {
  assert.equal(hautton(60, 90, 200), 0);
  assert.equal(hautton(HAUT[0]!, HAUT[1]!, HAUT[2]!), 1);
  const weich = bild(40, 40, [230, 180, 158]).data;
  // Covers columns and rows 10 to 19: pixel (15, 15) lies within it, (35, 35) well away.
  const gesicht = { x: 10, y: 10, b: 10, h: 10 };

  const haut = bild(40, 40, HAUT);
  hautGlaetten(haut, weich, 1, [gesicht]);
  assert.notDeepEqual(bei(haut, 15, 15), [...HAUT, 200]);
  assert.deepEqual(bei(haut, 35, 35), [...HAUT, 200], 'skin away from the face stays');
  const nochmal = bild(40, 40, HAUT);
  hautGlaetten(nochmal, weich, 1, [gesicht]);
  assert.deepEqual(nochmal.data, haut.data, 'the grain is the same each time');

  // An eye: the soft copy has another colour than the pixel.
  const auge = bild(40, 40, HAUT);
  hautGlaetten(auge, bild(40, 40, [60, 40, 30]).data, 0.6, []);
  assert.deepEqual(bei(auge, 15, 15), [...HAUT, 200]);

  const wand = bild(40, 40, [60, 90, 200]);
  hautGlaetten(wand, weich, 1, []);
  assert.deepEqual(bei(wand, 15, 15), [60, 90, 200, 200]);
});

test('a face at the edge of the picture asks for no pixel outside it', () => {
  // The face would span -20 to 40 across and 90 to 150 down. The area reaches beyond it to the
  // right (62) and above (57), but is cut at 0 on the left and at 57 + 43 = 100, the picture's
  // height. Without a face it is the whole picture.
  assert.deepEqual(gesichtsbereich([{ x: -20, y: 90, b: 60, h: 60 }], 200, 100), {
    x: 0,
    y: 57,
    b: 62,
    h: 43,
  });
  assert.deepEqual(gesichtsbereich([], 200, 100), { x: 0, y: 0, b: 200, h: 100 });
});

test('the art styles give the colours that they promise, and keep what is transparent', () => {
  const malen = (id: string, muster: ReturnType<typeof bild>) => {
    KUNSTSTILE.find((stil) => stil.id === id)!.malen(muster);
    return muster;
  };
  const schwarz = [0, 0, 0];
  const weiss = [255, 255, 255];
  const faelle: [string, number[], number[]][] = [
    ['pop', [120, 120, 120], [85, 85, 85]],
    ['duo', schwarz, [18, 16, 13]],
    ['duo', weiss, [255, 200, 87]],
    ['night', schwarz, [0, 30, 90]],
    ['night', weiss, [255, 255, 60]],
    ['aquarell', weiss, [255, 252, 246]],
    ['oil', weiss, [252, 252, 252]],
  ];
  for (const [id, vorher, nachher] of faelle) {
    assert.deepEqual(bei(malen(id, bild(9, 9, vorher)), 4, 4), [...nachher, 200], id);
  }
  // Ink only where the picture itself has an edge
  const comic = malen('comic', bild(12, 9, schwarz, weiss, 6));
  // Columns 0 to 5 are black and 6 to 11 white. Column 6 touches the edge and turns to ink; column
  // 9 is three further on and stays white.
  assert.deepEqual(bei(comic, 6, 4), [20, 18, 15, 200]);
  assert.deepEqual(bei(comic, 9, 4), [255, 255, 255, 200]);
});
