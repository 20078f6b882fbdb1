/*
 * Feeds damaged, foreign and oversized records to the two cleaning functions and compares what is
 * left. The first test covers the record as a whole, the second the list of sections.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ABSCHNITTE } from './tabellen.ts';
import { webseiteAbschnitteSaeubern, webseiteSaeubern } from './webseite.ts';

test('a website is built from what fits, with every fixed section once', () => {
  const leer = webseiteSaeubern({});
  // An empty list still yields the fixed sections in table order, all of them switched off.
  assert.deepEqual(
    leer.abschnitte,
    ABSCHNITTE.map(({ id }) => ({ id, an: false })),
  );
  // The font differs from that of `vorgabe`, which starts a new website with `fraunces`.
  assert.deepEqual(leer.eigen, { grund: '#F6F1EA', akzent: '#2F5D50', schrift: 'archivo' });

  // `constructor` exists on plain objects, so a lookup by key alone would take it for a known
  // layout.
  const seite = webseiteSaeubern({
    layout: 'constructor',
    eigen: { grund: 'red', akzent: '#abcdef' },
    texte: { titel: '<b>Hallo</b>', fremd: 1 },
    bilder: { logo: '../x/logo.png', galerie: ['a b.jpg', 'c:\\bild.jpg', '..'] },
    bildtexte: { 'bild.jpg': 'Ein <i>Paar</i>', 'a b.jpg': 'weg', 'leer.jpg': '' },
    fragen: [{ f: 'Wie lange?' }, {}],
    domain: ' WWW.Nordlicht.de ',
  });
  assert.equal(seite.layout, 'klassisch');
  assert.deepEqual([seite.eigen.grund, seite.eigen.akzent], ['#F6F1EA', '#ABCDEF']);
  assert.equal(seite.texte.titel, 'bHallo/b');
  assert.ok(!('fremd' in seite.texte));
  // Paths are cut down to the file name, with either kind of slash; names with a space or of dots
  // alone are dropped.
  assert.deepEqual([seite.bilder.logo, seite.bilder.galerie], ['logo.png', ['bild.jpg']]);
  assert.deepEqual(seite.bildtexte, { 'bild.jpg': 'Ein iPaar/i' });
  assert.equal(seite.fragen.length, 1);
  assert.equal(seite.domain, 'www.nordlicht.de');
  // A cleaned record passes through unchanged, so reading and saving again loses nothing.
  assert.deepEqual(webseiteSaeubern(seite), seite);
});

test('extra sections come in their order, twenty at most, each with its own content', () => {
  const [anlaesse, kontakt] = webseiteAbschnitteSaeubern([
    {
      id: 'anlaesse-abc',
      typ: 'anlaesse',
      liste: ['hochzeit', 'toString'],
      bilder: { hochzeit: 'x/paar.jpg', toString: 'y.jpg' },
    },
    { id: 'kontakt' },
    { id: 'kontakt', an: false },
    { id: 'stimmen-abc', typ: 'freitext' },
  ]);
  assert.deepEqual(anlaesse, {
    id: 'anlaesse-abc',
    typ: 'anlaesse',
    an: true,
    titel: '',
    text: '',
    liste: ['hochzeit'],
    bilder: { hochzeit: 'paar.jpg' },
  });
  // When a fixed section comes twice the first one counts, so the later `an: false` has no effect.
  assert.deepEqual(kontakt, { id: 'kontakt', an: true });
  const viele = Array.from({ length: 30 }, (_, i) => ({
    id: `freitext-a${i + 10}`,
    typ: 'freitext',
  }));
  // The limit of twenty applies to extra sections alone; the fixed ones are added on top.
  assert.equal(webseiteAbschnitteSaeubern(viele).length, 20 + ABSCHNITTE.length);
});
