/*
 * Checks the looks of the camera on three levels: which housing and film are chosen, which numbers
 * the tone curves give, and which pixels end up on a canvas. The first two tests call plain
 * functions; the third opens the sample page in a browser and calls window.VlEinweg there. Many
 * expected values are exact, so a deliberate change to a film or housing has to be made here as
 * well.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import { FILMSORTEN } from './gemeinsam/filmsorten.ts';
import { gehaeuse } from './gemeinsam/gehaeuse.ts';
import { vorschlag } from './gemeinsam/vorschlag.ts';
import { kurve, stempeltext } from './seite/filmsorte.ts';
import type {} from './seite/vl-einweg.ts';

test('an occasion suggests its housing and film, and an own colour brings readable text', () => {
  for (const [anlass, optik, erwartet] of [
    ['hochzeit', 'samt', 'edel tageslicht'],
    ['geburtstag', 'konfetti', 'klassik blitz'],
    ['ostern', 'schlicht', 'klassik tageslicht'],
  ] as const) {
    // Joining the values relies on the order of the fields: housing first, then film.
    assert.equal(Object.values(vorschlag(anlass, optik)).join(' '), erwartet);
  }
  // These two greys are one step apart and pin the point where the text turns from white to dark.
  assert.equal(gehaeuse('eigen', '#969696').schrift, '#ffffff');
  assert.equal(gehaeuse('eigen', '#979797').schrift, '#141414');
  // A colour word instead of a hex value falls back to the default ground.
  assert.equal(gehaeuse('eigen', 'red').grund, '#3d5afe');
  assert.equal(gehaeuse('nacht', '#979797').name, 'Nacht');
  // Every plain object inherits 'constructor', so a careless lookup would find something under
  // that name.
  assert.equal(gehaeuse('constructor').name, 'Klassik');
});

test('a film bends light and shadow softly', () => {
  const rot = kurve(FILMSORTEN.tageslicht.r);
  // Black is lifted from 0 to 18 and white lowered from 255 to 248, so neither end stays pure.
  assert.deepEqual(
    [0, 16, 32, 64, 128, 255].map((i) => rot[i]),
    [18, 29, 46, 74, 140, 248],
  );
  assert.equal(kurve(FILMSORTEN.sommer.b)[32], 45);
  // Months count from 0 in Date, so the 2 is March and is stamped as 03.
  assert.equal(stempeltext(new Date(2027, 2, 5)), "05 03 '27");
});

test('a film is in the pixels, the date too, and nothing of it stays behind on the canvas', async () => {
  const basis = await seitenServer();
  const { seite } = await neueSeite();
  await seite.goto(`${basis}/muster/einwegkamera.html`);
  const bilder = await seite.evaluate(() => {
    // Runs inside the page, where the imports of this test do not exist, and therefore returns
    // plain numbers and text.
    const entwickeln = (film: string, angaben = {}) => {
      const stift = document.createElement('canvas').getContext('2d')!;
      stift.fillStyle = '#c08040';
      stift.fillRect(0, 0, 300, 150);
      window.VlEinweg.anwenden(stift, 300, 150, film, angaben);
      const { data } = stift.getImageData(0, 0, 300, 150);
      // Four bytes belong to each pixel; the slice leaves out the fourth, its opacity.
      const punkte = Array.from({ length: 300 * 150 }, (_, i) => [...data.slice(4 * i, 4 * i + 3)]);
      const danach = [stift.globalAlpha, stift.globalCompositeOperation, stift.shadowBlur];
      return {
        danach: danach.join(' '),
        bunt: punkte.filter(([r, g, b]) => r !== g || g !== b).length,
        anders: punkte.filter((farben) => `${farben}` !== '192,128,64').length,
        randUndMitte: [0, 75 * 300 + 150].map((i) => punkte[i]!.reduce((a, b) => a + b)),
      };
    };
    return {
      pur: entwickeln('pur'),
      unbekannt: entwickeln('toString', { datum: new Date() }),
      silber: entwickeln('silber'),
      blitz: entwickeln('blitz'),
      leck: entwickeln('pur', { leck: 1, seite: 0 }),
    };
  });
  assert.equal(bilder.pur.anders, 0);
  // The film name 'toString' is inherited by objects too and must act like no film, so of 45,000
  // pixels only those under the date differ.
  assert.ok(bilder.unbekannt.anders > 50 && bilder.unbekannt.anders < 5000, 'only the stamp');
  assert.equal(bilder.silber.bunt, 0);
  const [ecke, mitte] = bilder.blitz.randUndMitte as [number, number];
  assert.ok(ecke < 0.8 * mitte, `${ecke} at the edge, ${mitte} in the middle`);
  const [linksOben] = bilder.leck.randUndMitte as [number, number];
  // The plain ground adds up to 384, so the corner has to exceed 414.
  assert.ok(linksOben > 192 + 128 + 64 + 30, 'light got in at the left');
  for (const { danach } of Object.values(bilder)) assert.equal(danach, '1 source-over 0');
});
