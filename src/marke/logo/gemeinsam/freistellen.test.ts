/*
 * Draws pictures from formulas, so that the right result is known beforehand, and holds the cut
 * against it. The first test mixes logo and ground by a coverage table, cuts with the colour that
 * grundFinden reports, and lays the result on another ground, where it must match a direct mix by
 * the same table. The second reads one corner pixel at two strengths; the third hands its cut-out
 * on to umhellen. All pictures are B by H and indexed row by row.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Farbton, Pixelbild } from './bild.ts';
import { freistellen } from './freistellen.ts';
import { grundFinden } from './grund.ts';
import { umhellen } from './pruefung.ts';

const [B, H] = [240, 160];

/** How much of a pixel a disc with a hole covers, from 0 to 1. */
function deckung(x: number, y: number): number {
  let zahl = 0;
  for (let k = 0; k < 64; k++) {
    // Samples an 8 by 8 grid inside the pixel: k = 13 lies 5/8 across and 1/8 down.
    const r = Math.hypot(x + (k % 8) / 8 - 120, y + Math.floor(k / 8) / 8 - 80);
    if (r < 50 && r > 20) zahl++;
  }
  return zahl / 64;
}

const DECKUNG = Array.from({ length: B * H }, (_, i) => deckung(i % B, Math.floor(i / B)));

type Ort = (x: number, y: number) => Farbton;

function bildAus(ort: Ort): Pixelbild {
  const data = new Uint8ClampedArray(B * H * 4);
  for (let i = 0; i < B * H; i++) data.set([...ort(i % B, Math.floor(i / B)), 255], i * 4);
  return { width: B, height: H, data };
}

const gemischt = (a: Farbton, b: Farbton, teil: number) =>
  a.map((kanal, k) => kanal * teil + b[k]! * (1 - teil)) as unknown as Farbton;

/** Paper, brighter at the upper left, with a grain. */
const papier: Ort = (x, y) => {
  // The grain depends on the place alone, so every run draws the same paper; it adds from -6 to
  // just under 6.
  const korn = Math.sin(x * 12.9898 + y * 78.233) * 43758.5453;
  const hell = 240 - 25 * (x / B) - 20 * (y / H) ** 2 + 12 * (korn - Math.floor(korn) - 0.5);
  return [hell, hell * 0.98, hell * 0.93];
};

const DUNKEL: Farbton = [20, 20, 26];
const HELL: Farbton = [255, 255, 255];

test('a logo keeps clean edges on any ground, and its hole until it is asked for', () => {
  const faelle: [string, logo: Farbton, grund: Ort, anderswo: Farbton, mittlererFehler: number][] =
    [
      ['black on white', [20, 20, 26], () => [255, 255, 255], [255, 200, 87], 0.3],
      ['pale on white', [255, 214, 120], () => [255, 255, 255], DUNKEL, 0.5],
      ['white on colour', [255, 255, 255], () => [31, 111, 235], DUNKEL, 0.3],
      ['red on paper', [190, 20, 60], papier, HELL, 1.5],
    ];
  for (const [name, logo, grund, anderswo, hoechstens] of faelle) {
    const bild = bildAus((x, y) => gemischt(logo, grund(x, y), DECKUNG[y * B + x]!));
    const { farbe } = grundFinden(bild);
    // Null when less than 80 % of the edge samples are near one colour; the cut needs one.
    assert.ok(farbe, name);
    const frei = freistellen(bild, { farbe, streng: 40, innen: true });
    let [fehler, groesster] = [0, 0];
    for (let i = 0; i < B * H; i++) {
      const soll = gemischt(logo, anderswo, DECKUNG[i]!);
      const [r = 0, g = 0, b = 0, a = 0] = frei.data.subarray(i * 4, i * 4 + 4);
      const ist = gemischt([r, g, b], anderswo, a / 255);
      const weite = Math.hypot(...ist.map((kanal, k) => kanal - soll[k]!));
      fehler += weite / (B * H);
      // One pixel that is off by 80 adds only about 0.002 to the mean, so the worst one has a
      // limit of its own.
      groesster = Math.max(groesster, weite);
    }
    assert.ok(fehler < hoechstens, `${name}: ${fehler}`);
    assert.ok(groesster < 80, `${name}: a fringe of ${groesster}`);

    // Without `innen` the ground is followed from the picture's edge, and the closed ring keeps it
    // out of the hole.
    const mitLoch = freistellen(bild, { farbe, streng: 40, innen: false });
    const an = (x: number, y: number) => (y * B + x) * 4;
    assert.equal(mitLoch.data[an(5, 5) + 3], 0);
    assert.deepEqual(
      mitLoch.data.subarray(an(120, 80), an(121, 80)),
      bild.data.subarray(an(120, 80), an(121, 80)),
    );
  }
});

test('more of the ground goes the stricter the cut', () => {
  // A pale stamp that touches the picture's edge
  const bild = bildAus((x) => (x < 60 ? [232, 232, 232] : [255, 255, 255]));
  const bleibt = (streng: number) =>
    freistellen(bild, { farbe: [255, 255, 255], streng, innen: false }).data[3];
  // The stamp is √(3 · 23²) ≈ 39.8 from white, and without grain the limit is 0.6 · streng: 6
  // keeps it, 66 takes it.
  assert.deepEqual([bleibt(10), bleibt(110)], [255, 0]);
});

test('white letters on a plate stay white, cut out and on dark surfaces; free ones change', () => {
  const weiss = HELL;
  const blau: Farbton = [18, 48, 107];
  const liegt = (x: number, y: number, [l, o, r, u]: number[]) =>
    x >= l! && x < r! && y >= o! && y < u!;
  /** An H, and a square O with its hole. */
  const buchstaben = (x: number, y: number, links: number) =>
    (liegt(x, y, [links, 50, links + 30, 110]) &&
      !liegt(x, y, [links + 10, 50, links + 20, 72]) &&
      !liegt(x, y, [links + 10, 88, links + 20, 110])) ||
    (liegt(x, y, [links + 40, 50, links + 80, 110]) &&
      !liegt(x, y, [links + 52, 62, links + 68, 98]));
  const bild = bildAus((x, y) => {
    if (liegt(x, y, [10, 20, 120, 140])) return buchstaben(x, y, 25) ? weiss : blau;
    return buchstaben(x, y, 140) ? blau : weiss;
  });
  const frei = freistellen(bild, { farbe: weiss, streng: 40, innen: true });
  const an = (x: number, y: number) => [
    ...frei.data.subarray((y * B + x) * 4, (y * B + x) * 4 + 4),
  ];
  // A function, because umhellen changes the pixels of `frei` in place and the same spots are read
  // before and after.
  const stellen = () => ({
    tafel: an(15, 80),
    darauf: an(45, 80),
    loch: an(85, 80),
    frei: an(160, 80),
    freiesLoch: an(200, 80)[3],
  });
  const vorher = { tafel: [...blau, 255], darauf: [...weiss, 255], loch: [...blau, 255] };
  assert.deepEqual(stellen(), { ...vorher, frei: [...blau, 255], freiesLoch: 0 });
  assert.ok(umhellen(frei));
  // The free blue moves by 255 - 107 - 18 = 130 in each channel, which makes 148, 178, 237.
  assert.deepEqual(stellen(), { ...vorher, frei: [148, 178, 237, 255], freiesLoch: 0 });
});
