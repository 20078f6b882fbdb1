/*
 * Checks the gallery's calculations without a browser: where pictures lie, how an evening falls
 * into chapters and which colours a look yields. The layouts are tried in many combinations
 * against rules that must hold for each, while chapters and chosen colours are compared with exact
 * results.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { kontrast } from '../gemeinsam/farbe.ts';
import { anordnen } from './gemeinsam/anordnung.ts';
import { effektFuer, GALERIEOPTIKEN, galerieoptikWerte } from './gemeinsam/galerieoptiken.ts';
import { LAYOUTS, type Layout } from './gemeinsam/gestalt.ts';
import { kapitelVon } from './gemeinsam/kapitel.ts';

/**
 * Very narrow, very wide and missing values stand among ordinary ones. They repeat by index, so 41
 * pictures go round five times and begin again, while the missing value first turns up with nine
 * pictures.
 */
const FORMATE = [0.667, 1.5, 1.333, 1, 0.2, 1.778, undefined, 5];

test('in every layout the pictures fill the page side by side, and none lies on another', () => {
  for (const art of Object.keys(LAYOUTS) as Layout['art'][]) {
    for (const breite of [300, 366, 720, 1344]) {
      for (const zahl of [1, 2, 3, 4, 9, 41]) {
        const bilder = Array.from({ length: zahl }, (_, i) => ({ v: FORMATE[i % FORMATE.length] }));
        const wunsch = { breite, layout: { art, abstand: 'normal' as const } };
        const { felder, hoehe } = anordnen(bilder, wunsch);
        const wo = `${art}, ${zahl} at ${breite}`;
        assert.equal(felder.length, zahl);
        for (const [i, a] of felder.entries()) {
          assert.ok(a.b > 40 && a.h > 40, `${wo}: a picture is too small`);
          // Half a unit of tolerance at the sides and the bottom leaves room for rounding; the top
          // edge has none.
          const drin =
            a.x > -0.5 && a.x + a.b < breite + 0.5 && a.y >= 0 && a.y + a.h < hoehe + 0.5;
          assert.ok(drin, `${wo}: a picture sticks out`);
          // Looks at the later pictures alone, so each pair is compared once.
          const ueberdeckt = felder.slice(i + 1).some((b) => {
            // A picture that ends at 100.4 still counts as beside one that begins at 100, since
            // 100.4 is within 100 + 0.5.
            const nebeneinander = a.x + a.b <= b.x + 0.5 || b.x + b.b <= a.x + 0.5;
            return !nebeneinander && a.y + a.h > b.y + 0.5 && b.y + b.h > a.y + 0.5;
          });
          assert.ok(!ueberdeckt, `${wo}: two pictures overlap`);
        }
      }
    }
  }
});

test('the evening is parted by its hours, and goes on after midnight', () => {
  const am = (tag: number, ...uhrzeiten: string[]) =>
    uhrzeiten.map((uhr) => ({ time: new Date(`2026-06-${tag}T${uhr}:00`).getTime() }));
  // Sorts newest first, as the expected results need. '4 Am Abend 4' reads: from index 4 on, by
  // this name, four pictures.
  const namen = (...tage: { time: number }[][]) => {
    const bilder = tage.flat().sort((a, b) => b.time - a.time);
    return kapitelVon(bilder).map(({ ab, name, zahl }) => `${ab} ${name} ${zahl}`);
  };
  const abends = am(13, '20:10', '20:20', '20:30', '20:50');
  const nachts = am(13, '21:10', '22:20', '23:40');
  // Seven pictures between 20:10 and 23:40 get no chapters. With an eighth at 01:30 there are two
  // of four, and the night reaches back to 21:10.
  assert.deepEqual(namen(abends, nachts), []);
  assert.deepEqual(namen(abends, nachts, am(14, '01:30')), ['0 In der Nacht 4', '4 Am Abend 4']);
  assert.deepEqual(namen(abends, am(13, '21:10', '21:20'), am(14, '00:10', '00:20')), [
    '0 Nach Mitternacht 4',
    '4 Am Abend 4',
  ]);
  // Once a second day has its own chapter, the weekday goes before each name. The indexes add up:
  // 3 at noon, 3 at night, 4 in the evening.
  assert.deepEqual(namen(abends, nachts, am(14, '12:00', '12:10', '12:20')), [
    '0 Sonntag · Am Mittag 3',
    '3 Samstag · In der Nacht 3',
    '6 Samstag · Am Abend 4',
  ]);
});

test('every look is readable, also one of two colours that an operator chose', () => {
  for (const [name, optik] of Object.entries(GALERIEOPTIKEN)) {
    const werte = galerieoptikWerte(name);
    // A light grey that shows the ground through it is as readable as its share allows.
    const paare = [
      ['--g-text', '--g-grund'],
      ['--g-akzent-text', '--g-akzent'],
    ].map(([a = '', b = '']) => kontrast(werte[a]!, werte[b]!));
    // The weaker of the two pairs decides, so a readable text cannot make up for an unreadable
    // button.
    assert.ok(Math.min(...paare) >= 4.5, `${name}: ${paare}`);
    assert.equal(effektFuer('auto', name), optik.effekt);
  }
  const eigene = (grund: string, knopf: string) =>
    galerieoptikWerte('eigen', { grund, knopf, schrift: 'anton', versal: true });
  const gelesen = (werte: Record<string, string>) =>
    ['--g-text', '--g-flaeche', '--g-akzent-text', '--g-gewicht'].map((wert) => werte[wert]);
  // The text colour follows from the ground beneath it: dark on white and yellow, white on black
  // and blue.
  assert.deepEqual(gelesen(eigene('#FFFFFF', '#FFFF00')), ['#1A1A1E', '#FFFFFF', '#1A1A1E', '400']);
  assert.deepEqual(gelesen(eigene('#000000', '#0000FF')), ['#FFFFFF', '#000000', '#FFFFFF', '400']);
  // The short form '#FFF' does not count as a colour here, and one bad colour drops the whole
  // choice, even though the button's colour is well formed.
  assert.deepEqual(eigene('#FFF', '#FFFF00'), galerieoptikWerte('konfetti'));
});
