/*
 * Checks how far down a sheet the photo reaches, for layouts with cells and without, and for
 * titles low and high on the sheet.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Layout, Vorlage } from '../../../vorlagen/gemeinsam/vorlage.ts';
import { fotoplatz } from './fotoplatz.ts';

const blatt = (layout: Partial<Layout> | null, mehr: Partial<Vorlage> = {}) =>
  ({ kind: 'single', format: 'postkarte-4x6', layout, ...mehr }) as Vorlage;
const unten = (vorlage: Vorlage) => {
  const { h, y } = fotoplatz(vorlage);
  // Rounded, since sums of fractions seldom compare exactly.
  return Number((y + h).toFixed(2));
};

test('the label ends above the names, wherever a sheet has them', () => {
  // The second cell is the larger one and overhangs both sides by 0.1, so it is cut to x 0 and
  // width 1.
  const cells = [
    { x: 0.5, y: 0.9, w: 0.1, h: 0.1 },
    { x: -0.1, y: 0, w: 1.2, h: 0.8 },
  ];
  const name = { x: 0.5, y: 0.75, size: 0 };
  assert.deepEqual(fotoplatz(blatt({ cells })), { x: 0, y: 0, w: 1, h: 0.8 });
  assert.equal(unten(blatt({ cells, texts: { title: name } })), 0.75);
  // A title at 0.1 lies above 0.48, which is 60 % of the cell's height, and so does not shorten
  // the photo.
  assert.equal(unten(blatt({ cells, texts: { title: { ...name, y: 0.1 } } })), 0.8);
  assert.ok(unten(blatt(null)) < 0.95);
  assert.equal(unten(blatt(null, { fullBleed: true })), 1);
});
