/*
 * Checks tile layout and gap filling on fixed numbers. Two tests let `kachelplan` arrange tiles
 * around a blocked corner, first on one page, then across several; the third has `fuellerWaehlen`
 * pick photos for three gaps.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { kachelplan } from './gemeinsam/kachelplan.ts';
import { fuellerWaehlen } from './gemeinsam/luecken.ts';

/**
 * This corner reaches past the wall's edge (1706 + 174 = 1880, the wall ends at 1868), so a tile
 * clears it only by ending left of it or above it.
 */
const QR = { x: 1706, y: 774, b: 174, h: 206 };

test('all photos fit on the wall, large as long as they are few, and none below the code', () => {
  for (const verhaeltnis of [1, 1.12]) {
    let vorher = Number.POSITIVE_INFINITY;
    for (const anzahl of [1, 2, 3, 5, 20, 60, 200, 300]) {
      const mass = { anzahl, breite: 1868, hoehe: 940, verhaeltnis, frei: QR };
      const { b, h, plaetze, seiten } = kachelplan(mass);
      assert.equal(seiten, 1);
      assert.equal(plaetze.length, anzahl);
      assert.ok(b <= vorher && b >= 56, `${anzahl}: ${b}`);
      vorher = b;
      for (const [x, y] of plaetze) {
        assert.ok(x >= 0 && y >= 0 && x + b <= 1868.01 && y + h <= 940.01);
        assert.ok(x + b <= QR.x || y + h <= QR.y, `${anzahl}: below the code`);
      }
    }
  }
});

test('photos that do not fit pass by on full pages, also beside the code', () => {
  // Even 14 columns of the smallest tiles hold just 126 photos here. Five columns of 186.4 leave
  // 14 places beside the code, so 200 photos make 15 pages of 13 or 14.
  const [breite, hoehe] = [972, 628];
  const frei = { x: 810, y: 470, b: 174, h: 206 };
  const plan = kachelplan({ anzahl: 200, breite, hoehe, verhaeltnis: 1, frei });
  assert.equal(plan.plaetze.length, 200);
  assert.ok(plan.b >= 170);
  const seiten = Array.from({ length: plan.seiten }, (_, n) =>
    plan.plaetze.filter(([, y]) => Math.floor(y / hoehe) === n),
  );
  const voll = seiten.map((plaetze) => plaetze.length);
  assert.ok(Math.max(...voll) - Math.min(...voll) <= 1, `${voll}`);
  for (const [n, plaetze] of seiten.entries()) {
    assert.ok(plaetze.some(([x]) => x + plan.b > frei.x));
    for (const [x, y] of plaetze) {
      const unten = y - n * hoehe + plan.h;
      assert.ok(unten <= hoehe && (x + plan.b <= frei.x || unten <= frei.y));
    }
  }
});

test('gaps take the photos whose colours fit, and none of them everywhere', () => {
  const fotos = [
    [250, 0, 0],
    [0, 0, 250],
    [0, 40, 250],
  ] as const;
  // After one use photo 1 costs the last gap 25 + 1800, so photo 2 wins with 40² + 25 = 1625.
  assert.deepEqual(
    fuellerWaehlen(
      [
        [255, 0, 0],
        [0, 0, 255],
        [0, 0, 255],
      ],
      fotos,
    ),
    [0, 1, 2],
  );
});
