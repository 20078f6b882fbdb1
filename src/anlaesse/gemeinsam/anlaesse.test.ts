/*
 * Checks the tables of occasions, guest texts and print sheets against one another, then the
 * settings made from them. The sweeping tests walk whole tables, so a new entry is covered without
 * a new test; the others pin single occasions down to exact values. They share no state and may
 * run in any order.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
  CHEESE_ARTEN,
  COUNTDOWN_STYLES,
  PARTIKEL_STILE,
  TEXTANIM_STYLES,
} from '../../animationen/gemeinsam/kennungen.ts';
import { ANLAESSE, einstellungen, finde, GRUPPEN, motive, NAMEN } from './anlaesse.ts';
import { TEXTE } from './anlass-texte.ts';
import { druck } from './druck-anlass.ts';
import { rufe } from './welten.ts';

test('every occasion is there once, and its group too', () => {
  assert.equal(new Set(ANLAESSE.map((a) => a.id)).size, 80);
  assert.deepEqual(new Set(ANLAESSE.map((a) => a.gruppe)), new Set(GRUPPEN.map(([id]) => id)));
});

test('operators read a name for everything that a setting may choose, in the same order', () => {
  // Object.keys keeps the order of insertion and deepEqual compares lists place by place, so a
  // name in the wrong position fails just as a missing one does.
  assert.deepEqual(Object.keys(NAMEN.countdown), COUNTDOWN_STYLES);
  assert.deepEqual(Object.keys(NAMEN.textStil), TEXTANIM_STYLES);
  assert.deepEqual(Object.keys(NAMEN.cheese), CHEESE_ARTEN);
  assert.deepEqual(Object.keys(NAMEN.partikel), PARTIKEL_STILE);
});

test('guest texts fit their places and no two occasions share a call', () => {
  // Longest allowed text per field, counted in characters including spaces.
  const grenzen = { name: 29, schluss: 23, unterzeile: 37, text: 27 } as const;
  // Collected across all occasions, so a call repeated within one occasion fails as well.
  const gerufen = new Set<string>();
  for (const [id, texte] of Object.entries(TEXTE)) {
    for (const [feld, grenze] of Object.entries(grenzen)) {
      const text = texte[feld as keyof typeof grenzen];
      assert.ok(text && text.length <= grenze && text === text.trim(), `${id}: ${feld}`);
    }
    assert.doesNotMatch(texte.unterzeile, /[.!]$/, id);
    for (const ruf of texte.rufe) {
      assert.ok(ruf.length <= 39 && !gerufen.has(ruf), ruf);
      gerufen.add(ruf);
    }
  }
});

test('an occasion is found by exactly its id', () => {
  assert.equal(finde('hochzeit')?.name, 'Hochzeit');
  // Ids are compared strictly: case and spaces count, and names that every object inherits find
  // nothing.
  for (const id of ['', 'Hochzeit', ' hochzeit', '__proto__', 'constructor', undefined, null, 0])
    assert.equal(finde(id), null);
});

test('choosing an occasion writes its settings and leaves the name of the event alone', () => {
  // The group "firma" supplies the picture's entrance and the goodbye; the accent is the third
  // colour of the occasion's world.
  assert.deepEqual(einstellungen(finde('firmenfeier')!), {
    motiv: { liste: ['glas', 'stern', 'zahnrad', 'krone'] },
    ergebnisAnim: 'stapel',
    abschluss: { art: 'welle', text: 'Danke und bis gleich' },
    lockruf: { texte: rufe('firmenfeier') },
    anlass: 'firmenfeier',
    optik: 'studio',
    willkommen: { szene: 'ruhig', unterzeile: 'Das Team im Bild', tempo: 1 },
    attract: { hint: 'BERÜHREN ZUM STARTEN' },
    countdownStyle: 'sektturm',
    countdown: 4,
    countdownDesign: {
      zahl: '',
      akzent: '#7FD1B9',
      schrift: '',
      groesse: 1,
      symbol: 'lachen',
      schluss: 'Bitte lächeln!',
      cheese: 'korken',
    },
    partikel: { enabled: false },
    textAnim: { enabled: true, style: 'slide', text: 'Bitte lächeln!' },
  });
  assert.deepEqual(einstellungen(finde('hochzeit')!).partikel, { enabled: true, stil: 'herzen' });
});

test('an occasion without a world gets the figures of its kind', () => {
  // This id has neither a world nor a matching fragment, so the group decides.
  assert.deepEqual(motive({ id: 'constructor', gruppe: 'motto' }), ['stern', 'note', 'krone']);
});

test('the print library has sheets for every occasion', () => {
  const faelle = { fasching: 'karneval', maifest: 'oktoberfest', hochzeit: 'hochzeit', '': '' };
  for (const [id, erwartet] of Object.entries(faelle)) assert.equal(druck(id), erwartet);
  // An id without a related print occasion comes back unchanged.
  assert.equal(druck('__proto__'), '__proto__');
  assert.equal(druck(undefined), '');
  assert.equal(new Set(ANLAESSE.map((a) => druck(a.id))).size, 24);
});
