/*
 * Checks the search for windows in a frame picture and the text built for each tried kind of QR
 * code. The pictures are made here from lists of windows, run through the search and scaled back
 * to pixels, so the expected boxes read as plain numbers. Both tests walk a table of cases.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { loecherFinden } from './loecher.ts';
import { buildQrPayload } from './qr-inhalt.ts';

type Fenster = [x: number, y: number, w: number, h: number];

/** A picture of 200 × 300 pixels with cut-out windows. */
function rahmen(...fenster: Fenster[]): ImageData {
  const data = new Uint8ClampedArray(200 * 300 * 4).fill(255);
  for (const [x, y, w, h] of fenster) {
    for (let i = 0; i < w * h; i++) {
      // Runs through the window row by row and sets only the alpha byte: for a window at 20, 110
      // that is 160 wide, i = 165 hits column 25 of row 111.
      data[4 * ((y + Math.floor(i / w)) * 200 + x + (i % w)) + 3] = 0;
    }
  }
  return { width: 200, height: 300, data } as unknown as ImageData;
}

const gefunden = (...fenster: Fenster[]) =>
  loecherFinden(rahmen(...fenster)).map(({ x, y, w, h }) =>
    [x * 200, y * 300, w * 200, h * 300].map(Math.round),
  );

test('the windows of a frame become photo places, in reading order', () => {
  // The four strips join into one region of 4900 pixels, far less than 70% of its box of 60000.
  // The cut of 20 × 20 has 400 pixels, where 720 are the least.
  const rand: Fenster[] = [
    [0, 0, 200, 5],
    [0, 295, 200, 5],
    [0, 0, 5, 300],
    [195, 0, 5, 300],
  ];
  // In the second case the tops lie at 24/300 and 18/300, only 0.02 apart, so they count as one
  // row and x decides.
  const faelle: [string, Fenster[], number[][]][] = [
    [
      'each reaches a little under its edge',
      [
        [20, 110, 160, 70],
        [20, 20, 160, 70],
      ],
      [
        [18, 18, 164, 74],
        [18, 108, 164, 74],
      ],
    ],
    [
      'side by side, the left one goes first even if it hangs lower',
      [
        [110, 20, 70, 70],
        [20, 26, 70, 70],
      ],
      [
        [18, 24, 74, 74],
        [108, 18, 74, 74],
      ],
    ],
    ['a border around the sheet and small cuts are no windows', [...rand, [50, 50, 20, 20]], []],
    ['nor is a sheet without any picture', [[0, 0, 200, 300]], []],
  ];
  for (const [was, fenster, soll] of faelle) assert.deepEqual(gefunden(...fenster), soll, was);
  // Gaps of at least ten pixels keep the fourteen windows apart, and each is big enough, so only
  // the upper limit can bring them down to twelve.
  const viele = Array.from(
    { length: 14 },
    (_, i): Fenster => [10 + (i % 2) * 95, 4 + Math.floor(i / 2) * 42, 85, 30],
  );
  assert.equal(gefunden(...viele).length, 12);
});

test('a code says what phones understand', () => {
  const faelle: [Parameters<typeof buildQrPayload>, string][] = [
    [['gallery', { url: 'https://alt.example' }], ''],
    [['wifi', { ssid: 'Gäste;1', pass: 'a:b' }], 'WIFI:T:WPA;S:Gäste\\;1;P:a\\:b;;'],
    [['vcard', { name: 'Ida' }], 'BEGIN:VCARD\nVERSION:3.0\nFN:Ida\nEND:VCARD'],
    [['email', { to: 'a@b.de', subject: 'Grüße!' }], 'mailto:a@b.de?subject=Gr%C3%BC%C3%9Fe!'],
    [['tel', { num: '+49 170 123' }], 'tel:+49170123'],
    [['sms', { num: '+49 170', text: 'Hallo' }], 'SMSTO:+49170:Hallo'],
    [['whatsapp', { num: '+49 (170) 12' }], 'https://wa.me/4917012'],
  ];
  for (const [frage, soll] of faelle) assert.equal(buildQrPayload(...frage), soll);
});
