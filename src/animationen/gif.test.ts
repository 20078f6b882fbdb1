/*
 * Tests the GIF encoder at two levels. The first tests call the encoding functions directly, with
 * made-up pixels; the last one runs the finished script in a browser page, with canvases and
 * addresses as its input. Both read the finished bytes back through `lesen`, which uses a foreign
 * decoder, so that an error shared by writing and reading cannot hide.
 */
import assert from 'node:assert/strict';
import { createRequire } from 'node:module';
import { resolve } from 'node:path';
import { test } from 'node:test';
import type SharpModul from 'sharp';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import { farbtafel, gif, zuordnung } from './gemeinsam/gif.ts';
import { mulberry32 } from './gemeinsam/zufall.ts';
import type { GifEncoder, GifOptionen } from './public/gif.ts';

/**
 * Resolved from the package in the working directory, not from this file's place, so the tests
 * have to be started where `package.json` lies.
 */
const sharp: typeof SharpModul = createRequire(resolve('package.json'))('sharp');

/** Another program's reading of a GIF: every frame's pixels, red, green and blue. */
async function lesen(teile: readonly Uint8Array[]) {
  const bytes = Buffer.concat(teile);
  const { pages = 1, delay, loop } = await sharp(bytes).metadata();
  // With `pages: -1` the decoder stacks all frames into one tall picture. Its height and its data
  // are therefore divided by the number of frames; without alpha each pixel takes three bytes.
  const { data, info } = await sharp(bytes, { pages: -1 })
    .removeAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  const laenge = data.length / pages;
  const bilder = Array.from({ length: pages }, (_, i) =>
    data.subarray(i * laenge, (i + 1) * laenge),
  );
  return { bilder, delay, loop, breite: info.width, hoehe: info.height / pages };
}

/** Pixels from colours, one after another. */
const pixel = (farben: readonly number[]) =>
  new Uint8ClampedArray(farben.flatMap((f) => [f >> 16, (f >> 8) & 255, f & 255, 255]));

test('another decoder reads back every pixel, also of frames that use up all codes', async () => {
  // The fixed seed gives the same noise in every run. Noise hardly repeats, so it uses up the
  // codes quickly, while the flat frame between tests long runs of one colour.
  const r = mulberry32(1);
  const masse = { breite: 200, hoehe: 150, msProBild: 185 };
  const bunt = () => pixel(Array.from({ length: 200 * 150 }, () => r() * 0xffffff));
  const glatt = pixel(Array<number>(200 * 150).fill(0xc08040));
  const frames = [bunt(), glatt, bunt()];
  const gelesen = await lesen(gif(frames, [0, 1, 2, 1], masse));
  assert.deepEqual([gelesen.breite, gelesen.hoehe, gelesen.loop], [200, 150, 0]);
  // A GIF counts time in hundredths of a second: 185 ms is 18.5 of them and is rounded up to 19.
  assert.deepEqual(gelesen.delay, [190, 190, 190, 190]);

  // The expected pixels come from the same table and mapping that the encoder offers. This test
  // therefore judges the packing and the order of frames, not how well the colours were chosen.
  const tafel = farbtafel(frames);
  const soll = frames.map(zuordnung(tafel)).map((farben) => {
    const bild = Buffer.alloc(3 * farben.length);
    for (const [i, farbe] of farben.entries()) {
      bild.set(tafel.subarray(3 * farbe, 3 * farbe + 3), 3 * i);
    }
    return bild;
  });
  for (const [i, nr] of [0, 1, 2, 1].entries()) {
    assert.ok(gelesen.bilder[i]?.equals(soll[nr]!), `frame ${i}`);
  }
});

test('the colour table halves the widest bucket at its middle', () => {
  // Every eighth pixel counts; the others are of a colour that must not show.
  const jedes8 = (farben: readonly number[]) =>
    pixel(farben.flatMap((f) => [f, ...Array<number>(7).fill(0x00ff00)]));
  // One colour alone still gives a table of two, filled up with zeros. In the second case the
  // upper half, 0x200020 and 0x300010, is split once more.
  const faelle: [farben: number[], tafel: number[]][] = [
    [[0x102030], [0x10, 0x20, 0x30, 0, 0, 0]],
    // Red and blue differ alike: red is split, and with three samples the lower half gets one.
    [
      [0x300010, 0x100030, 0x200020],
      [0x10, 0, 0x30, 0x20, 0, 0x20, 0x30, 0, 0x10],
    ],
  ];
  for (const [farben, tafel] of faelle) {
    assert.deepEqual([...farbtafel([jedes8(farben)])], tafel);
  }
});

declare const VelmarisGif: GifEncoder;

test('pictures of any shape become one GIF, forward and back', async () => {
  const { seite } = await neueSeite();
  await seite.goto(`${await seitenServer()}/offline.html`);
  await seite.addScriptTag({ url: '/gif.js', type: 'module' });
  await seite.waitForFunction(() => 'VelmarisGif' in window);
  const bauen = async (zahl: number, optionen: GifOptionen) => {
    // The inner function runs in the page and sees nothing of this scope, so its arguments are
    // handed over and the file comes back as plain numbers.
    const bytes = await seite.evaluate(
      async ([zahl, optionen]) => {
        const bilder = Array.from({ length: zahl }, (_, i) => {
          const bild = document.createElement('canvas');
          [bild.width, bild.height] = [40, 20];
          const stift = bild.getContext('2d')!;
          stift.fillStyle = `rgb(${40 * i} 0 0)`;
          stift.fillRect(0, 0, 40, 20);
          // An address is as good as a canvas.
          return i === 1 ? bild.toDataURL() : bild;
        });
        const datei = await VelmarisGif.bauen(bilder, optionen);
        return [...new Uint8Array(await datei.arrayBuffer())];
      },
      [zahl, optionen] as const,
    );
    return lesen([Uint8Array.from(bytes)]);
  };

  const { bilder, delay } = await bauen(6, { breite: 100, hoehe: 100, pingpong: true });
  // The red value at the centre names the picture: picture 3 was filled with 120, and 120 / 40 is
  // 3.
  const mitte = (bild: Buffer) => bild[3 * (50 * 100 + 50)]! / 40;
  assert.deepEqual(bilder.map(mitte), [0, 1, 2, 3, 4, 5, 4, 3, 2, 1]);
  assert.equal(delay?.[0], 400);
  // 40 × 20 is enlarged 2.5 times to 100 × 50, which leaves 25 white rows above and below. The
  // black picture thus fills rows 25 to 74.
  const zeilen = [0, 24, 25, 74, 75, 99].map((y) => bilder[0]!.readUIntBE(3 * 100 * y, 3));
  assert.deepEqual(zeilen, [0xffffff, 0xffffff, 0, 0, 0xffffff, 0xffffff]);

  // Values that are too small are raised to 2 pixels and 20 ms, and two pictures have nothing
  // between them to show on the way back.
  const kurz = await bauen(2, { breite: 1, pingpong: true, msProBild: 5 });
  assert.deepEqual([kurz.bilder.length, kurz.breite, kurz.hoehe, kurz.delay?.[0]], [2, 2, 480, 20]);

  await assert.rejects(bauen(0, {}), /Keine Bilder für das GIF/);
  const kaputt = seite.evaluate(async () => void (await VelmarisGif.bauen(['data:,nichts'])));
  await assert.rejects(kaputt, /Bild konnte nicht geladen werden/);
});
