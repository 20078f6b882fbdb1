/*
 * Tries the two template scripts on small pages made for each test: one fills a list from a
 * pattern when the page's code asks for it, the other runs a whole component with state.
 * `seiteMit` serves the markup and opens it, and the tests then look only at what the browser
 * shows. The empty type imports bring in the global declarations, such as `window.vlSchleife`,
 * without running the scripts here.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { neueSeite, seitenServer } from '../../test/browser.ts';
import type {} from './public/vl/dc.klassisch.ts';
import type {} from './public/vl/schleife.klassisch.ts';

async function seiteMit(inhalt: string) {
  const basis = await seitenServer((app) => {
    app.get('/probe', (_, r) => {
      r.send(`<!doctype html><meta charset="utf-8"><body>${inhalt}`);
    });
  });
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${basis}/probe`);
  return { seite, fehler };
}

test('a list is written from its pattern: values as text, inner lists, branches, clicks on entries', async () => {
  const { seite } = await seiteMit(`<ul><sc-for data-vl-attr-list="module" as="m">
    <li title="{{ m.name }}">{{m.name}}<sc-if value="{{ m.neu }}"><b>neu</b></sc-if><sc-for list="{{ m.orte }}" as="w"><i>{{ w.text }}/{{ m.preis }}</i></sc-for><sc-for list="{{ m.fehlt }}"><i>nie</i></sc-for>{{ x.name }}</li>
  </sc-for></ul><script src="/vl/schleife.js"></script>`);
  const zeilen = seite.locator('li');
  assert.equal(await zeilen.count(), 0);
  // The first entry has markup in its name, the second has the edge values: the string '0' keeps
  // `sc-if` closed and an empty `orte` writes nothing. The missing `fehlt` gives no entries
  // either, while `x.name`, which belongs to no loop, stays as it was typed.
  const liste = [
    { name: '<b>"A" & B</b>', neu: '1', orte: ['Wand', 'Handy'], preis: 19 },
    { name: 'C', neu: '0', orte: [], preis: 0 },
  ];
  const geklickt = await seite.evaluate((eintraege) => {
    const gehoert: string[] = [];
    // A second handler for the same list replaces the first, so 'old' must not turn up in the
    // result.
    window.vlSchleife.beiKlick('module', () => gehoert.push('old'));
    window.vlSchleife.beiKlick('module', (e, i) => gehoert.push(`${e.preis} ${i}`));
    const zahl = window.vlSchleife.fuellen('module', eintraege);
    document.querySelectorAll<HTMLElement>('li')[1]!.click();
    return [zahl, ...gehoert, window.vlSchleife.fuellen('unbekannt', eintraege)];
  }, liste);
  // Two entries written, then the click on the second with its price 0 and index 1, then 0 for a
  // list that the page does not have.
  assert.deepEqual(geklickt, [2, '0 1', 0]);
  assert.deepEqual(await zeilen.allTextContents(), [
    '<b>"A" & B</b>neuWand/19Handy/19{{ x.name }}',
    'C{{ x.name }}',
  ]);
  assert.equal(await zeilen.first().getAttribute('title'), '<b>"A" & B</b>');
  await zeilen.first().focus();
  assert.equal(await zeilen.first().getAttribute('role'), 'button');
});

test('a template page runs its component; a broken place stays empty and harms no other', async () => {
  const { seite, fehler } = await seiteMit(`<x-dc>
    <sc-for list="{{ reiter }}" as="r"><button onClick="{{ r.go }}" disabled="{{ voll }}">{{ i }} {{ r.name }}</button></sc-for>
    <p id="stand">{{ zahl }}{{ kaputt.hier }}</p><sc-if value="{{ zahl > 1 }}"><em>mehr als eins</em></sc-if>
    <input value="{{ zahl }}"></x-dc>
    <script src="/vl/dc.js"></script>
    <script type="text/x-dc">class Component extends DCLogic {
      state = { zahl: 0 };
      mehr = () => this.setState((s) => ({ zahl: s.zahl + 1 }));
      renderVals(s) { return { voll: s.zahl > 2, reiter: [{ name: '<i>Mehr</i>', go: this.mehr }] }; }
    }</script>`);
  const knopf = seite.getByRole('button', { name: '0 <i>Mehr</i>' });
  assert.ok(await seite.locator('em').isHidden());
  // `voll` turns true only at 3, so the button stays enabled for all three clicks and is disabled
  // after the last.
  for (let n = 0; n < 3; n++) await knopf.click();
  // `kaputt.hier` stands in the same paragraph and leaves nothing behind, neither text nor, as the
  // end of the test checks, an error.
  assert.equal(await seite.locator('#stand').textContent(), '3');
  assert.equal(await seite.locator('input').inputValue(), '3');
  assert.ok(await seite.locator('em').isVisible());
  assert.ok(await knopf.isDisabled());
  assert.deepEqual(fehler, []);
});
