/*
 * Checks the table of worlds against the occasions, the stylesheet of the looks and the functions
 * that read the table. The tests run on the real data, so adding or recolouring a world can change
 * the lists and counts expected here. Lookups are also tried with names that every plain object
 * inherits. The stylesheet is read by a relative path, so the tests have to be started in the
 * project root.
 */
import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { kontrast } from '../../gemeinsam/farbe.ts';
import { ANLAESSE } from './anlaesse.ts';
import { KENNZEICHEN, zeichenSvg } from './kennzeichen.ts';
import { MUSTER, musterBild } from './muster.ts';
import { WELTEN } from './welt-tabelle.ts';
import { fuer, palette, rufe, werte } from './welten.ts';

/**
 * Joins the ids of the matching worlds in table order, so a failed comparison names the worlds
 * concerned. Expected lists must keep that order too.
 */
const mit = (passt: (p: ReturnType<typeof palette>) => boolean) =>
  Object.entries(WELTEN)
    .filter(([, w]) => passt(palette(w)))
    .map(([id]) => id)
    .join(' ');

test('every occasion has its world, in the order of the occasions', () => {
  assert.deepEqual(
    Object.keys(WELTEN),
    ANLAESSE.map((a) => a.id),
  );
});

test('texts take the ink that stands out from their ground', () => {
  assert.equal(
    mit((p) => p.hellerGrund),
    'kindergeburtstag taufe jga sommerfest ueberraschungsparty polterabend babyparty kommunion ' +
      'einweihung tag-der-offenen-tuer richtfest betriebsausflug ostern schlagerparty muttertag',
  );
  // The stylesheet of the looks names these worlds too.
  const stil = readFileSync('src/gaeste/seite/optiken.css', 'utf8');
  // Catches only selectors that open an indented line. Their order in the stylesheet has to follow
  // the table, as the ids are compared as one string.
  const dunklerKnopf = [...stil.matchAll(/^ +\[data-welt="([^"]+)"/gm)]
    .map(([, id]) => id)
    .join(' ');
  // Notices when the stylesheet is laid out anew and the expression finds too few or too many
  // lines.
  assert.equal(dunklerKnopf.split(' ').length, 8);
  assert.equal(
    mit((p) => p.t === '#FFFFFF'),
    dunklerKnopf,
  );
  // On a light ground no word has the button's colour.
  const blass = mit((p) => !p.hellerGrund && kontrast(p.k, p.g) < 3);
  // Fits exactly one world: the ids of two would land in a single attribute value, which the
  // stylesheet does not contain.
  assert.match(stil, new RegExp(`"hell"\\], \\[data-welt="${blass}"\\]`));
  assert.equal(
    mit((p) => kontrast(p.g, p.h) < 4.5 || kontrast(p.k, p.t) < 4.5),
    '',
  );
});

test('contrast runs from 1 to 21', () => {
  assert.equal(kontrast('#7A0E1A', '#7A0E1A'), 1);
  assert.equal(Math.round(kontrast('#000000', '#ffffff') * 1000) / 1000, 21);
});

test('a world fills the places of a look', () => {
  const dunkel = werte(fuer('krimi-dinner')!);
  assert.equal(dunkel['--k-tinte'], '#14141A');
  assert.equal(dunkel['--vl-on-dark'], '#FFFFFF');
  assert.equal(dunkel['--k-versal'], 'none');
  assert.equal(werte(fuer('csd')!)['--k-versal'], 'uppercase');
  // On the light ground of taufe the first value counts, with dark ink; a dark ground would give
  // rgba(255,255,255,.4).
  assert.equal(werte(fuer('taufe')!)['--vl-line-dark'], 'rgba(20,20,26,.45)');
  // Every plain object inherits 'constructor'. The lookup must not return that, so that the
  // fallback to archivo applies.
  const fremd = { ...fuer('taufe')!, schrift: 'constructor' };
  assert.equal(werte(fremd)['--vl-font-display'], "'Archivo', system-ui, sans-serif");
});

test('unknown ids find no world and no calls, and nobody changes the table', () => {
  for (const id of ['', 'HOCHZEIT', '__proto__', 'toString', undefined]) {
    assert.equal(fuer(id), null);
    assert.deepEqual(rufe(id), []);
  }
  // Empties the copy that rufe spreads for each caller; the table keeps its two calls.
  rufe('hochzeit').length = 0;
  assert.equal(rufe('hochzeit').length, 2);
});

test('every world finds its pattern and its sign, drawn in nothing but colours', () => {
  for (const [id, welt] of Object.entries(WELTEN)) {
    // Without a match the tile becomes an empty text, and the next check fails with the world's
    // id.
    const bild = /^url\("data:image\/svg\+xml,([^"]+)"\)$/.exec(musterBild(welt))?.[1];
    const kachel = decodeURIComponent(bild ?? '');
    assert.match(
      kachel,
      /^<svg xmlns="http:\/\/www.w3.org\/2000\/svg" width="\d+" height="\d+">/,
      id,
    );
    const zeichen = zeichenSvg(welt);
    assert.match(zeichen, /viewBox="0 0 1600 900" preserveAspectRatio="xMidYMid slice"/, id);
    assert.doesNotMatch(kachel + zeichen, /NaN|undefined|Infinity/, id);
    // A pattern travels to every guest's phone, a sign stands on a booth of modest power.
    assert.ok(kachel.length < 4000 && zeichen.length < 12_000, id);
  }
  assert.equal(Object.keys(MUSTER).length, 39);
  assert.equal(Object.keys(KENNZEICHEN).length, 35);
});

test('a world with an unknown pattern or sign shows nothing there', () => {
  const fremd = { ...WELTEN.gala, muster: 'constructor', zeichen: '__proto__' };
  assert.equal(musterBild(fremd), '');
  assert.equal(zeichenSvg(fremd), '');
});
