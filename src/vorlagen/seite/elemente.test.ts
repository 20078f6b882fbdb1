/*
 * Tests the drawing of free elements without a canvas, by comparing the calls made on a recording
 * context with lines of text. gezeichnet lays an element over a default box, runs zeichneExtra on
 * it and returns the calls between save and restore. On the default sheet of 1000 by 1000 that box
 * is 200 pixels square with its middle at 100, which is where most expected numbers come from.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { FormElement, FreiesElement } from '../gemeinsam/vorlage.ts';
import { type Bildquelle, zeichneExtra } from './elemente.ts';

/** A context that writes down what it is told, in place of drawing it. */
function mitschrift(): { ctx: CanvasRenderingContext2D; schritte: string[] } {
  const schritte: string[] = [];
  // Holds whatever the code assigns to the context. measureText reads the size from the second
  // word of the font, so "Hallo" at 30 is 75 wide.
  const zustand: Record<string, unknown> = {
    // Every letter is half as wide as the type is large.
    measureText: (text: string) => ({
      width: (text.length * Number.parseInt(String(zustand.font).split(' ')[1]!, 10)) / 2,
    }),
  };
  // A name that has been set returns its value; any other becomes a function that records its
  // call. Assignments leave no line, so the fill colour is written down after each fill.
  const ctx = new Proxy(zustand, {
    get: (_, name: string) =>
      zustand[name] ??
      ((...werte: unknown[]) => {
        // Drops pictures and arrays, which have no readable text form; drawImage thus shows only
        // its numbers.
        const zahlen = werte.filter((w) => typeof w !== 'object');
        schritte.push([name, ...zahlen].join(' '));
        if (name === 'fill') schritte.push(`  in ${zustand.fillStyle}`);
      }),
  });
  return { ctx: ctx as unknown as CanvasRenderingContext2D, schritte };
}

function gezeichnet(element: object, inhalt?: string | Bildquelle | null, W = 1000): string[] {
  const { ctx, schritte } = mitschrift();
  const ganz = { x: 0, y: 0, w: 0.2, h: 0.2, ...element } as FreiesElement;
  zeichneExtra(ctx, ganz, W, 1000, { fg: '#111111', accent: '#222222' }, () => inhalt);
  // Takes off the outer pair and at the same time proves that the context is restored, even when
  // nothing was drawn.
  assert.deepEqual([schritte.shift(), schritte.pop()], ['save', 'restore']);
  return schritte;
}

test('shapes', () => {
  const form = { art: 'form', figur: 'rechteck' } satisfies Partial<FormElement>;
  // A line of thickness 0 falls back to 4 and sits around the middle: 100 − 2 = 98. The radius of
  // 300 is held to half the shorter side, 40 / 2 = 20.
  const faelle: [object, string][] = [
    [{ figur: 'linie', strichB: 0 }, 'rect 0 98 200 4'],
    [{ figur: 'linie', strichB: 12 }, 'rect 0 94 200 12'],
    [{ w: 0.1, h: 0.04, radius: 300 }, 'roundRect 0 0 100 40 20'],
    [{ figur: 'ellipse' }, `ellipse 100 100 100 100 0 0 ${2 * Math.PI}`],
  ];
  for (const [rest, erwartet] of faelle) {
    assert.ok(gezeichnet({ ...form, ...rest }).includes(erwartet), erwartet);
  }
  // Without a fill a line still takes the foreground colour, while a rectangle stays unfilled.
  assert.ok(gezeichnet({ ...form, figur: 'linie', fill: null }).includes('  in #111111'));
  assert.ok(!gezeichnet({ ...form, fill: null }).includes('fill'));
});

test('texts stay inside their box, an empty one draws nothing', () => {
  const text = { art: 'text', inhalt: '', size: 30 };
  assert.deepEqual(gezeichnet({ ...text, align: 'right' }, 'Hallo'), [
    'fillText Hallo 200 100 200',
  ]);
  assert.deepEqual(gezeichnet({ ...text }, 'Hallo'), ['fillText Hallo 100 100 200']);
  assert.deepEqual(gezeichnet(text, ''), []);
  // The box is 100 high around y 100. Size 100 shrinks to 40, where each ten-letter line is
  // exactly 200 wide; the lines then stand 22 above and below the middle. The "&" moves down with
  // the second name.
  const lang = { ...text, size: 100, h: 0.1, y: 0.05 };
  const zeilen = ['fillText Anna-Maria 100 78 200', 'fillText & Johannes 100 122 200'];
  assert.deepEqual(gezeichnet(lang, 'Anna-Maria & Johannes'), zeilen);
  // A single word cannot wrap, so it only gets smaller and stays on one line.
  assert.deepEqual(gezeichnet(lang, 'Donaudampfer'), ['fillText Donaudampfer 100 100 200']);
});

test('a signature keeps its proportions', () => {
  const bild = { width: 400, height: 100 } as HTMLCanvasElement;
  const gast = { art: 'gast', was: 'unterschrift' };
  // 400 by 100 is halved to fit the width of 200, and the remaining height is shared: (200 − 50) /
  // 2 = 75.
  assert.deepEqual(gezeichnet(gast, bild), ['drawImage 0 75 200 50']);
  assert.deepEqual(gezeichnet(gast, null), []);
});
