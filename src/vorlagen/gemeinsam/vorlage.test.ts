/*
 * Checks the pure helpers behind a print template: layer order, which photo a cell shows,
 * placeholder and date text, font descriptions, the width of a text line and the free place for
 * what guests give. Each test calls its helper with small layouts built on the spot and compares
 * plain values, so neither a canvas nor a box is needed. Positions in these layouts are fractions
 * of the sheet, while text sizes are print pixels.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { FORMATE } from './formate.ts';
import { neutralesPaar } from './neutral.ts';
import { gaestePlatz, zeilenbreite } from './plaetze.ts';
import { schriftenDerVorlage, schriftFunktion } from './schriften.ts';
import { druckDatum, ebenenVon, fotoDerZelle, gefuellt, type Layout } from './vorlage.ts';

const LEER: Layout = { cells: [], texts: {}, images: [], qr: null, extras: [] };
const KASTEN = { x: 0, y: 0, w: 1, h: 1 };

test('elements lie in the order of their layers, photos below at equal height', () => {
  const layout: Layout = {
    ...LEER,
    extras: [{ ...KASTEN, art: 'form', figur: 'linie', z: 11 }],
    cells: [KASTEN, KASTEN],
    texts: { line1: { x: 0, y: 0, size: 20, z: 5 }, title: { x: 0, y: 0, size: 20 } },
  };
  // Own layers win over defaults: line1 drops to 5, while the title keeps 20 and the cells 10 and
  // 11. The line figure shares layer 11 with the second cell and lands above it, because cells
  // enter the list first and the sort is stable.
  assert.deepEqual(
    ebenenVon(layout).map((e) => `${e.art} ${e.z}`),
    ['text 5', 'zelle 10', 'zelle 11', 'frei 11', 'text 20'],
  );
});

test('a double sheet repeats the series, any other fills up with the last photo', () => {
  const fotos = (zellen: number, n: number) =>
    Array.from({ length: zellen }, (_, i) => fotoDerZelle(i, zellen, n)).join('');
  // Eight cells are a whole multiple of four photos, so cell 4 shows 4 % 4 = 0 again. Five cells
  // and two photos leave a remainder, so every cell from index 1 on shows photo 1.
  assert.equal(fotos(8, 4), '01230123');
  assert.equal(fotos(5, 2), '01111');
});

test('placeholders are filled everywhere, the unknown stay', () => {
  // A value goes in literally: `$&` must not act as a replacement pattern, and a `{date}` inside a
  // value is not filled in a second pass.
  assert.equal(
    gefuellt('{event}, {event} {date}', { event: '$& {date}' }),
    '$& {date}, $& {date} {date}',
  );
});

test('after midnight a sheet still carries the day of the party', (t) => {
  const um = (stunde: number) => {
    // The mocked clock has to be reset before it can be enabled again for the next hour.
    t.mock.timers.reset();
    t.mock.timers.enable({ apis: ['Date'], now: new Date(2026, 7, 25, stunde) });
    return druckDatum();
  };
  assert.deepEqual([um(1), um(5), um(6)], ['24.8.2026', '24.8.2026', '25.8.2026']);
  assert.equal(druckDatum('2026-08-03'), '3.8.2026');
});

test('font keys give the description that a canvas takes', () => {
  const faelle: [string, number, boolean, string][] = [
    ['sans', 40, false, '400 40px "Space Grotesk", sans-serif'],
    ['serif', 64, true, 'italic 700 64px Fraunces, Georgia, serif'],
    ['schreib', 20, true, '400 20px "Pinyon Script", cursive'],
    ['eigen:Haus"schrift', 30, true, '700 30px "Hausschrift", sans-serif'],
  ];
  for (const [key, groesse, fett, erwartet] of faelle) {
    assert.equal(schriftFunktion(key)?.(groesse, fett), erwartet);
  }
  // `toString` exists on every plain object, so a bare lookup by key would find an inherited
  // function instead of null.
  for (const fremd of ['toString', '', undefined]) assert.equal(schriftFunktion(fremd), null);
});

test('a template waits for its print fonts and operator fonts, each once', () => {
  const zeile = { x: 0, y: 0, size: 20 };
  const layout: Layout = {
    ...LEER,
    texts: { title: { ...zeile, font: 'serif' }, line1: { ...zeile, font: 'hand', bold: true } },
    extras: [
      { ...KASTEN, art: 'text', inhalt: 'a', size: 20, font: 'hand', bold: true },
      { ...KASTEN, art: 'gast', was: 'antwort', font: 'eigen:Haus' },
      { ...KASTEN, art: 'form', figur: 'linie' },
    ],
  };
  assert.deepEqual(schriftenDerVorlage({ layout }), ['700 40px Caveat, cursive', '40px "Haus"']);
  assert.deepEqual(schriftenDerVorlage(null), []);
});

test('a text line is no longer than its place allows, to the nearer edge', () => {
  const faelle: [x: number, y: number, r: number, breite: number][] = [
    [0.5, 0.95, 0, 1584],
    [0.16, 0.95, 0, 507],
    [0.92, 0.95, 0, 253],
    [0.05, 0.5, 90, 1056],
    [0, 0.5, 0, 180],
    // Along an edge, a line has the sheet's whole length.
    [0.5, 0, 0, 1584],
    [0.5, 1, 180, 1584],
    [1, 0.5, 90, 1056],
  ];
  for (const [x, y, r, breite] of faelle) {
    // The expected widths are 88 % of twice the distance to the nearer edge: at x = 0.16 that is 2
    // × 0.16 × 1800 × 0.88 ≈ 507. A centre on the left edge still gets 180, a tenth of the length.
    assert.equal(Math.round(zeilenbreite({ x, y, r, size: 50 }, 1800, 1200)), breite);
  }
});

test('answer and signature go where the sheet is free', () => {
  const rund = (wert?: number | null) => wert && Math.round(wert * 1000) / 1000;
  const leer = gaestePlatz(null, 1800, true, true);
  assert.equal(rund(leer.antwort), 0.922);
  assert.deepEqual([rund(leer.unterschrift?.y), rund(leer.unterschrift?.hoehe)], [0.819, 0.07]);

  const voll = (titelHoehe: number, fotosBis: number) => ({
    cells: [{ ...KASTEN, h: fotosBis }],
    texts: {
      title: { x: 0.5, y: titelHoehe, size: 60 },
      line2: { x: 0.5, y: 0.966, size: 28 },
    },
  });
  // No room below the last line: the answer moves between photos and title, the signature above it.
  const darueber = gaestePlatz(voll(0.9, 0.78), 1800, true, true);
  assert.equal(rund(darueber.antwort), 0.863);
  assert.equal(rund(darueber.unterschrift?.hoehe), 0.056);
  // No room there either: the answer is left out and the designer reads why.
  const keiner = gaestePlatz(voll(0.9, 0.86), 1800, true, true);
  assert.deepEqual([keiner.antwort, keiner.unterschrift], [null, null]);
  assert.match(keiner.hinweis, /kein freier Platz/);
  assert.equal(gaestePlatz(voll(0.9, 0.86), 1800, false, true).hinweis, '');
});

test('on the neutral sheets, which leave it to the box, the answer crosses no text', () => {
  for (const { id, layout, format } of neutralesPaar('papier')) {
    const { h } = FORMATE[format];
    const { antwort } = gaestePlatz(layout, h, true, true);
    for (const e of layout.extras) {
      if (e.art !== 'text') continue;
      // Distance between the two centre lines; it must cover half the text's height plus 0.012 of
      // the sheet.
      const abstand = Math.abs(e.y + e.h / 2 - antwort!);
      assert.ok(abstand >= e.size / 2 / h + 0.012, `${id}: ${e.inhalt}`);
    }
  }
});
