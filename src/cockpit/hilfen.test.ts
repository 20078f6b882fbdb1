/*
 * Checks two aids for the operator: the hints and command search in the frame of a page, and the
 * traffic lights that say whether a party can start. The first test works in a browser on a real
 * test box, whose untouched settings already give it hints to show. The second needs neither,
 * since zeilenVon turns plain data into lines; it feeds in small situations and reads back the
 * lines that are not green.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';
import { type Lage, zeilenVon } from './seite/startklar/pruefen.ts';

test('the bell counts what the box noticed, and the command search finds it beside the pages', async () => {
  const b = await testbox();
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/box.html`);
  const glocke = seite.locator('.md-glocke');
  // Four hints come from a box with default settings. Putting one off lowers the count to three,
  // so a new default hint changes both numbers here.
  await seite.getByRole('button', { name: '4 Hinweise' }).click();
  const tafel = seite.getByRole('dialog', { name: 'Hinweise der Box' });
  await tafel.getByRole('button', { name: 'Später' }).first().click();
  await seite.getByRole('button', { name: '3 Hinweise' }).waitFor();
  assert.ok(await tafel.isVisible(), 'putting a hint off leaves the others open');
  assert.equal(await seite.getAttribute('.md-zahl', 'data-art'), 'fehler');
  await seite.keyboard.press('Escape');
  // Closing with Escape hands the focus back to the bell that opened the panel.
  assert.ok(await glocke.evaluate((e) => e === document.activeElement));

  const suche = seite.getByRole('dialog', { name: 'Befehlssuche' });
  const gewaehlt = () => suche.locator('[aria-selected="true"] > b').textContent();
  await seite.keyboard.press('Control+k');
  // With nothing typed yet, the search already offers what the box has noticed, here the missing
  // printer.
  await suche.getByText('Kein Drucker gewählt').waitFor();
  assert.equal(await suche.getByRole('option').count(), 9);
  // The same keys that open the search close it again.
  await seite.keyboard.press('Control+k');
  assert.equal(await suche.count(), 0);

  await seite.keyboard.press('Control+k');
  // The leading space and the capitals must make no difference to what is found.
  await seite.keyboard.type(' GESTALTEN');
  assert.equal(await gewaehlt(), 'Vorlagen');
  await seite.keyboard.press('ArrowUp');
  assert.equal(await gewaehlt(), 'Farb-Looks');
  await seite.getByRole('combobox').fill('xyz');
  await suche.getByText('Nichts gefunden.').waitFor();
  await seite.keyboard.press('Enter');
  // Enter without a hit closes the search and stays on the page.
  assert.deepEqual([await suche.count(), new URL(seite.url()).pathname], [0, '/box.html']);

  await seite.keyboard.press('Control+k');
  // Words that someone might type, each with the title that must be among the hits; it need not be
  // the first. Some share no word with their title, such as "Passwort", so they depend on more
  // than the title being searched.
  const worte: [string, RegExp][] = [
    ['Drucker', /^Druck · /],
    ['Passwort', /^Update & Support$/],
    ['Update', /^Update & Support$/],
    ['Diashow', /^Bildschirme & QR$/],
    ['Statistik', /^Auswertung$/],
    ['neuer Computer', /^Datenordner$/],
    ['Folien', /^Folien & Werbung$/],
    ['Event-Seite', /^Event-Seiten$/],
    ['Filter', /^Farb-Looks$/],
    ['PIN ändern', /^PIN ändern$/],
    ['Bilder USB-Stick', /^Heutiges Projekt$/],
  ];
  for (const [wort, titel] of worte) {
    await seite.getByRole('combobox').fill(wort);
    await suche.getByText(titel).first().waitFor();
  }
  await seite.getByRole('combobox').fill('erste schritte');
  await seite.keyboard.press('Enter');
  await seite.waitForURL('**/onboarding.html');
  assert.deepEqual(fehler, []);
});

// Nothing here waits or loads: a situation goes in, lines come out.
test('each point of a party gets its light, and none that nobody can judge', () => {
  const punkt = (titel: string, ok: boolean, stand = 'so') => ({ titel, ok, stand });
  const start = (was: string, stand: 'gut' | 'achtung' | 'fehlt') => ({
    bereitschaft: [{ was, stand, text: '900 MB frei' }],
  });
  // Printing counts as switched on unless a case says otherwise.
  const box = (check: ReturnType<typeof punkt>[], printing = true): Lage['auswertung'] => ({
    check,
    s: { printing },
  });
  // The starting point has no coloured line: what is null cannot be judged and must not raise a
  // warning.
  const leer: Lage = { auswertung: null, start: null, sync: { online: true }, status: null };
  // Each case names what differs from the starting point and the lines that then are not green.
  // Missing storage is red but a missing print format just yellow, and with printing off the
  // points about printer, paper and format raise nothing.
  const faelle: [Partial<Lage>, string[]][] = [
    [{}, []],
    [{ sync: null }, ['Netz gelb']],
    [{ status: { warteschlange: 1 } }, ['Upload gelb']],
    [{ start: start('Speicherplatz', 'fehlt') }, ['Speicher rot']],
    [{ start: start('Speicherplatz', 'achtung') }, ['Speicher gelb']],
    [{ start: start('Druckformat', 'fehlt') }, ['Druckformat gelb']],
    [{ start: start('Druckformat', 'fehlt'), auswertung: box([], false) }, []],
    [
      { auswertung: box([punkt('Kamera liefert Bilder', false), punkt('Drucker bereit', false)]) },
      ['Kamera rot', 'Drucker rot'],
    ],
    [
      { auswertung: box([punkt('Drucker bereit', false), punkt('Papier reicht', false)], false) },
      [],
    ],
    [
      { auswertung: box([punkt('Papier reicht', false), punkt('Event benannt', true)]) },
      ['Papier gelb'],
    ],
  ];
  for (const [anders, offen] of faelle) {
    // The spread replaces whole fields, so a case that sets auswertung keeps the other three from
    // the starting point.
    const zeilen = zeilenVon({ ...leer, ...anders });
    const farbig = zeilen.filter(({ ampel }) => ampel !== 'gruen');
    assert.deepEqual(
      farbig.map(({ was, ampel }) => `${was} ${ampel}`),
      offen,
    );
  }
  // With printing off, the failed paper check gives way to one line that says so, and points
  // without data get no line at all.
  const ohneDruck = zeilenVon({ ...leer, auswertung: box([punkt('Papier reicht', false)], false) });
  assert.deepEqual(
    ohneDruck.map(({ text }) => text),
    [
      'Druck ist aus. Gäste teilen per QR.',
      'Mit dem Cockpit verbunden',
      'Nichts in der Warteschlange',
    ],
  );
});
