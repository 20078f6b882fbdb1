/*
 * Pins how figures are chosen: first by a fragment of the id, then by the group, and last a fixed
 * trio. It also covers the filter that a motion applies to a list from outside.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { fuerAnlass, fuerBewegung } from './figuren-wahl.ts';

test('an occasion gets figures by its id, then by its group', () => {
  const faelle: [string | undefined, string | undefined, string][] = [
    ['kindergeburtstag', 'privat', 'ballon stern geschenk'],
    ['geburtstag', 'privat', 'ballon geschenk stern'],
    ['kommunion', 'privat', 'stern herz blume'],
    ['maifest', 'tradition', 'krug blume herz'],
    ['jga', 'privat', 'ballon herz stern'],
    ['zirkus', 'motto', 'stern note krone'],
    ['HOCHZEIT', 'firma', 'stern krone glas'],
    ['', 'constructor', 'stern ballon herz'],
    [undefined, undefined, 'stern ballon herz'],
  ];
  for (const [id, gruppe, erwartet] of faelle)
    assert.equal(fuerAnlass(id, gruppe).join(' '), erwartet, `${id} in ${gruppe}`);
});

test('the caller may change the figures it got', () => {
  // Emptying the returned list must not reach the rule table, or later calls would get nothing.
  fuerAnlass('hochzeit').length = 0;
  assert.equal(fuerAnlass('hochzeit').length, 3);
});

test('a motion shows at most four figures that exist, else stars', () => {
  // Unknown names drop out before the cut to four, while a repeated figure stays and counts twice.
  assert.deepEqual(fuerBewegung(['kamera', 'drache', 'herz', 'herz', 'toString', 'glas', 'ei']), [
    'kamera',
    'herz',
    'herz',
    'glas',
  ]);
  assert.deepEqual(fuerBewegung(['drache']), ['stern']);
  assert.deepEqual(fuerBewegung(undefined), ['stern']);
});
