/*
 * Paints small pictures straight into byte arrays and runs the editor's seeing, framing and colour
 * functions on them, with no browser and no image files. Boxes given as position and size become
 * pixels, the pixels go to the function under test, and the results are compared with numbers that
 * can be worked out by hand. Several cases sit right at a threshold, so a small change of a limit
 * shows up here. The tests share only the helpers and constants at the top, and their order
 * doesn't matter.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { lesbarkeit } from '../../../gaeste/gemeinsam/lesbarkeit.ts';
import type { Farbton, Kasten, Pixelbild } from './bild.ts';
import { grundFinden } from './grund.ts';
import { bildmarkeFinden, inhaltKasten } from './inhalt.ts';
import { brauchtHelle, knopffarbe, pruefwerte, umhellen } from './pruefung.ts';
import { getippt, gezogen } from './rahmen.ts';

/** A transparent picture with boxes on it. */
function bild(width: number, height: number, kaesten: [Kasten, Farbton][]): Pixelbild {
  // A new array is all zeros, so a pixel that no box covers has alpha 0.
  const data = new Uint8ClampedArray(width * height * 4);
  // Later boxes paint over earlier ones, so a ground has to come first in the list.
  for (const [{ x, y, b, h }, farbe] of kaesten) {
    for (let zeile = y; zeile < y + h; zeile++) {
      for (let spalte = x; spalte < x + b; spalte++) {
        data.set([...farbe, 255], (zeile * width + spalte) * 4);
      }
    }
  }
  return { width, height, data };
}
const kasten = (x: number, y: number, b: number, h: number): Kasten => ({ x, y, b, h });
const WEISS: Farbton = [255, 255, 255];
const SCHWARZ: Farbton = [0, 0, 0];
const GANZ = kasten(0, 0, 100, 100);

test('the ground is told by the edge', () => {
  /** White, but for so many of the 400 places along the edge. */
  const ohne = (stellen: number) =>
    grundFinden(
      bild(100, 100, [
        [GANZ, WEISS],
        [kasten(1, 99, stellen, 1), [200, 0, 0]],
      ]),
    );
  // 80 red places leave 320 of 400 white, which is 0.8 and still enough; 81 leave 0.7975 and the
  // colour is gone. The red starts at x = 1 to stay off the corner, which belongs to two sides.
  assert.deepEqual(ohne(80), { durchsichtig: false, farbe: WEISS, anteil: 0.8 });
  assert.equal(ohne(81).farbe, null);
  // The top row and half of each side are white, 200 of 400 places: too few for a colour, too many
  // for a transparent ground.
  const halb = grundFinden(bild(100, 100, [[kasten(0, 0, 100, 50), WEISS]]));
  assert.deepEqual([halb.durchsichtig, halb.farbe], [false, null]);
  assert.equal(grundFinden(bild(100, 100, [[kasten(5, 5, 90, 90), WEISS]])).durchsichtig, true);
});

test('a sign left of the lettering is found when it can stand alone', () => {
  const finden = (...kaesten: Kasten[]) => {
    const b = bild(
      200,
      100,
      kaesten.map((k) => [k, SCHWARZ]),
    );
    return bildmarkeFinden(b, inhaltKasten(b));
  };
  // The word begins at x = 60. A sign 30 wide from x = 10 ends before 40 and leaves 20 empty
  // columns; one 47 wide leaves only 3.
  const schrift = kasten(60, 20, 120, 40);
  assert.deepEqual(finden(kasten(10, 25, 30, 30), schrift), kasten(10, 25, 30, 30));
  assert.equal(finden(kasten(10, 25, 47, 30), schrift), null, 'too near');
  assert.equal(finden(kasten(10, 25, 10, 30), schrift), null, 'a line, no sign');
  assert.equal(finden(kasten(10, 0, 30, 100), schrift), null, 'as high as wide');
  assert.equal(finden(schrift), null, 'one piece');
  const nichts = inhaltKasten(bild(20, 10, []));
  assert.deepEqual(nichts, { x: 0, y: 0, b: 20, h: 10, leer: true });
});

test('the frame never leaves the picture and never vanishes', () => {
  const flaeche = { width: 100, height: 100 };
  const start = kasten(20, 20, 40, 40);
  // Without a handle the frame moves and keeps its size. With one, the opposite corner stays put:
  // for "nw" the lower edge remains at 60, so the top stops at 52 and 8 pixels of height are left.
  const faelle: [Parameters<typeof gezogen>[1], [number, number], Kasten][] = [
    [null, [-50, 10], kasten(0, 30, 40, 40)],
    [null, [500, 0], kasten(60, 20, 40, 40)],
    ['nw', [-50, 100], kasten(0, 52, 60, 8)],
    ['se', [500, -100], kasten(20, 20, 80, 8)],
    ['ne', [5, -5], kasten(20, 15, 45, 45)],
  ];
  for (const [griff, weg, soll] of faelle) {
    assert.deepEqual(gezogen(start, griff, weg, flaeche), soll, `${griff} ${weg}`);
  }
  const taste = (key: string, shiftKey = false) =>
    getippt(start, { key, shiftKey, altKey: false }, flaeche);
  assert.deepEqual(taste('ArrowLeft'), kasten(19, 20, 40, 40));
  assert.deepEqual(taste('ArrowDown', true), kasten(20, 20, 40, 41));
  assert.equal(taste('Tab'), null);
});

test('the check knows dark logos, colours that carry dark text, and turns dark into light', () => {
  const grau = pruefwerte(bild(100, 100, [[kasten(0, 0, 50, 100), [90, 90, 100]]]));
  assert.deepEqual([grau.transparent, brauchtHelle(grau), grau.farbe], [true, true, '']);
  const kastig = pruefwerte(bild(100, 100, [[kasten(0, 0, 100, 92), SCHWARZ]]));
  assert.equal(brauchtHelle(kastig), false, 'a solid box stays as it is');
  const gelb = pruefwerte(bild(100, 100, [[GANZ, [255, 200, 87]]]));
  assert.equal(gelb.farbe, '#ffc857');

  // Lightness is mirrored by adding one amount to each channel: 255 - (20 + 160) = 75, so 20, 40,
  // 160 become 95, 115, 235. The array is changed in place.
  const { data } = bild(1, 1, [[kasten(0, 0, 1, 1), [20, 40, 160]]]);
  umhellen({ width: 1, height: 1, data });
  // The same blue, as light as it was dark
  assert.deepEqual([...data], [95, 115, 235, 255]);
});

test("every usual colour of a logo becomes one that the guests' buttons can have", () => {
  const farben =
    '#ffc857 #e30613 #c8102e #009640 #1428a0 #0050a0 #00a1e0 #5c2d91 #8b5a2b #ff6600 #7a0e1a #2f5d50';
  // Three dark grounds and a light one; the guests' own check of legibility decides, not a copy of
  // its limits.
  for (const grund of ['#1A1A1E', '#0B2A5B', '#4A1218', '#F6F1E7']) {
    for (const farbe of farben.split(' ')) {
      const knopf = knopffarbe(farbe, grund);
      const { abstandGut, knopfGut } = lesbarkeit({ grund, knopf });
      assert.ok(abstandGut && knopfGut, `${farbe} on ${grund}: ${knopf}`);
    }
  }
  assert.equal(knopffarbe('#ffc857', '#1A1A1E'), '#ffc857', 'a light one stays');
});
