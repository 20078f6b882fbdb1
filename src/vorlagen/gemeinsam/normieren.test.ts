/*
 * Pins down how untrusted template data becomes a stored template: which fields survive, which
 * defaults step in, and what is refused outright. Two small helpers supply the least valid input,
 * so that a case states only the field it is about. The cases share no changing state and can run
 * in any order.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { formatVon } from './formate.ts';
import { bildQuelle, sanitizeLayout, vorlageNormieren } from './normieren.ts';

const BILD = 'data:image/png;base64,AAAA';
/**
 * `rest` is spread last, so a case can override even the name or kind.
 */
const streifen = (rest = {}) => vorlageNormieren({ name: 'Fest', kind: 'strip', ...rest })!;

test('a template is rebuilt field by field, always in the same order', () => {
  // The keys are shuffled on purpose, and an unknown one is mixed in, to show that the order comes
  // from the normaliser and not from the input.
  const vorlage = vorlageNormieren({
    kind: 'strip',
    herkunft: 'fremd',
    layout: { extras: [{ art: 'form', z: '7' }], cells: [{}], qr: {}, texts: { line1: {} } },
    format: 'lesezeichen',
    shots: '8',
    name: 'Ein Fest',
    id: 'mein-fest',
    line1: null,
    accent: 'rot',
  });
  // Compared as text because deepEqual ignores the order of keys, while stored templates depend on
  // it.
  assert.equal(
    JSON.stringify(vorlage),
    '{"id":"mein-fest","name":"Ein Fest","kind":"strip","bg":"#f6f1e7","fg":"#12100d",' +
      '"accent":"#6b6355","title":"Velmaris","line1":"","line2":"","overlay":null,"bgImage":null,' +
      '"shots":4,"format":"lesezeichen","fullBleed":false,"rounded":false,"layout":{' +
      '"cells":[{"x":0.05,"y":0.05,"w":0.9,"h":0.25,"z":10,"r":0,"rahmen":null,"rahmenB":0,' +
      '"schatten":false}],' +
      '"texts":{"line1":{"x":0.5,"y":0.9,"size":40,"z":21,"r":0,"font":"sans","color":null,' +
      '"bold":false}},"images":[],' +
      '"qr":{"x":0.75,"y":0.05,"s":0.18,"z":40,"dark":"#141210","light":"#f6f1e7","url":"",' +
      '"kind":"gallery","fields":{}},' +
      '"extras":[{"x":0.1,"y":0.1,"w":0.3,"h":0.1,"z":7,"r":0,"art":"form","figur":"rechteck",' +
      '"fill":"#12100d","stroke":null,"strichB":4,"radius":0,"schatten":false}]}}',
  );
  // A second pass must change nothing, the id included.
  assert.deepEqual(vorlageNormieren(vorlage), vorlage, 'a stored template stays as it is');
});

test('a template without name or of an unknown kind is refused', () => {
  for (const wert of [null, {}, { kind: 'strip' }, { name: '', kind: 'strip' }, { name: 'Ja' }]) {
    assert.equal(vorlageNormieren(wert), null);
  }
  assert.equal(vorlageNormieren({ name: 'Ja', kind: 'gif' }), null);
});

test('shots belong to strips and lie between 2 and 4', () => {
  // Zero counts as not given and yields the default 3, whereas -1 is a number below the range and
  // is raised to 2.
  const faelle = [
    ['8', 4],
    ['x', 3],
    [0, 3],
    [-1, 2],
    [undefined, 3],
  ];
  for (const [gegeben, erwartet] of faelle) {
    assert.equal(streifen({ shots: gegeben }).shots, erwartet, String(gegeben));
  }
  // The key itself must be absent; `shots: undefined` would fail here.
  assert.ok(!('shots' in vorlageNormieren({ name: 'Ja', kind: 'single', shots: 3 })!));
});

test('a template without id gets a new one; an unknown format is left out', () => {
  // `constructor` is inherited by every plain object, so a careless key lookup would take it for a
  // format.
  const vorlage = streifen({ format: 'constructor' });
  assert.match(vorlage.id, /^tpl_[0-9a-f]{8}$/);
  assert.ok(!('format' in vorlage));
  assert.equal(formatVon(vorlage).kurz, 'Streifen 5×15 cm');
  assert.equal(formatVon(null).b, 1800);
  assert.equal(formatVon({ kind: 'single', format: 'lesezeichen' }).h, 2100);
});

test('texts are cut without leaving half an emoji', () => {
  // The emoji takes two UTF-16 units, at places 40 and 41. A plain cut at 40 would keep half of
  // it, so it goes entirely and 39 letters remain.
  assert.equal(streifen({ title: `${'a'.repeat(39)}🎉` }).title, 'a'.repeat(39));
});

test('pictures come with the template or with the program', () => {
  for (const gut of [BILD, '/vorlagen/rahmen-1.png']) assert.equal(bildQuelle(gut), gut);
  // Refused in turn: another host, a subfolder, a missing file name, more than six million
  // characters, and no text at all.
  const schlecht = [
    'https://example.com/a.png',
    '/vorlagen/a/b.png',
    '/vorlagen/',
    `data:image/png;${'A'.repeat(6_000_000)}`,
    null,
  ];
  for (const wert of schlecht) assert.equal(bildQuelle(wert), null);
});

/**
 * One empty cell is the least that sanitizeLayout accepts; without it the result would be null.
 */
const layout = (rest: object, eigene: string[] = []) =>
  sanitizeLayout({ cells: [{}], ...rest }, eigene)!;

test('lists of a layout are cut first and sorted out then, and keep their layers', () => {
  assert.equal(sanitizeLayout({ cells: [] }), null);
  assert.equal(sanitizeLayout({ cells: 'viele' }), null);
  assert.equal(layout({ cells: Array(13).fill({}) }).cells.length, 12);
  // A null cell throws instead of being dropped.
  assert.throws(() => layout({ cells: [{}, null] }));

  // Seven are cut to six, then the foreign one falls out, leaving five. Layers are counted after
  // that, so they run from 30 without a gap.
  const images = Array(7).fill({ src: BILD });
  images[1] = { src: 'https://example.com/a.png' };
  assert.deepEqual(
    layout({ images }).images.map((b) => b.z),
    [30, 31, 32, 33, 34],
  );
  // Twenty are cut to sixteen and one unknown kind falls out. Unlike pictures, the rest keep the
  // layer of their original place, hence 50 and then 52.
  const extras = Array(20).fill({ art: 'text' });
  extras[1] = { art: 'video' };
  const ebenen = layout({ extras }).extras.map((e) => e.z);
  assert.deepEqual([ebenen.length, ebenen[0], ebenen[1]], [15, 50, 52]);
});

test('numbers are read as written, clamped, or replaced by the default', () => {
  // Null reads as 0, so `x` becomes 0 and `w` is raised to its minimum 0.05; only unreadable text
  // such as 'hoch' brings the default.
  const { cells, qr } = layout({
    cells: [{ x: null, w: null, z: '7', r: 999, h: 'hoch' }],
    qr: { s: 0.9, light: null, fields: { a: 1, b: null } },
  });
  const { x, w, z, r, h } = cells[0]!;
  assert.deepEqual({ x, w, z, r, h }, { x: 0, w: 0.05, z: 7, r: 180, h: 0.25 });
  assert.deepEqual([qr!.s, qr!.light, qr!.fields], [0.6, null, { a: '1', b: '' }]);
  assert.equal(layout({ qr: { light: 'white' } }).qr!.light, '#f6f1e7');
});

test('a layout may use an operator font only while it exists', () => {
  // `toString` is an inherited property name and must not pass as a typeface. The list of operator
  // fonts holds bare names, without the `eigen:` prefix.
  const texts = { title: { font: 'eigen:Hausschrift' }, line1: { font: 'toString' } };
  assert.equal(layout({ texts }, ['Hausschrift']).texts.title!.font, 'eigen:Hausschrift');
  assert.equal(layout({ texts }).texts.title!.font, 'serif');
  assert.equal(layout({ texts }).texts.line1!.font, 'sans');
});
