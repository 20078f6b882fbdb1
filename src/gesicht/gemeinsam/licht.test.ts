/*
 * Checks the hints on light and position with made-up pictures and boxes, and the search scales
 * with three picture sizes.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { faktoren } from './gesichter.ts';
import { LICHTPROBE, lagerat, lichtrat } from './licht.ts';

/** A grey picture whose middle has a brightness of its own. */
function bild(rand: number, mitte: number): number[] {
  return Array.from({ length: 4 * LICHTPROBE ** 2 }, (_, i) => {
    const punkt = Math.floor(i / 4);
    const [x, y] = [punkt % LICHTPROBE, Math.floor(punkt / LICHTPROBE)];
    // The same rectangle, edges included, as the middle in licht.ts; both have to change together.
    return x >= 15 && x <= 33 && y >= 11 && y <= 35 ? mitte : rand;
  });
}

test('a guest is told what is wrong with the light, and where to go with the face', () => {
  // For 250 around 120 the mean is about 223, and 120 lies below 0.62 of it, so it is backlight.
  // 110 around 40 has a mean of about 96, too low for that hint.
  const LICHT: [number, number, string][] = [
    [40, 60, 'Zu dunkel'],
    [250, 120, 'Gegenlicht'],
    [240, 240, 'Zu hell'],
    [110, 40, ''],
    [150, 140, ''],
  ];
  for (const [rand, mitte, anfang] of LICHT) {
    assert.equal(lichtrat(bild(rand, mitte)).split('. ')[0], anfang, `${rand}/${mitte}`);
  }
  // The viewfinder shows the middle square of a wide picture.
  const LAGE: [number, number, number, string][] = [
    [640, 340, 360, ''],
    [640, 340, 180, 'Etwas näher ran'],
    [640, 340, 600, 'Ein kleines Stück weiter weg'],
    [360, 340, 360, 'Gesicht in die Mitte'],
  ];
  for (const [x, y, s, rat] of LAGE) {
    const kasten = { x: x - s / 2, y: y - s / 2, width: s, height: s };
    assert.equal(lagerat(kasten, [1280, 720]), rat);
  }
});

test('a picture is searched at the scales at which its faces may be', () => {
  assert.deepEqual(faktoren([640, 480]), [1]);
  // 640 / 1000 gives 0.64; the closer look at 1.8 times that is capped at 1.
  assert.deepEqual(faktoren([750, 1000]), [0.64, 1]);
  assert.deepEqual(faktoren([320, 240]), [1, 1.2]);
});
