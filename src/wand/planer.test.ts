/*
 * Checks the mosaic planner on two levels: the arithmetic of rechnen by itself, and the finished
 * page in a browser against a running test box. The first test walks a table of inputs and
 * compares just the results each row names. The second is one long story in which every step
 * builds on the state left by the one before: columns, then the board, then lucky fields, then a
 * photo set by hand. Its steps can therefore not be reordered or run singly.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';
import { rechnen } from './gemeinsam/rechner.ts';

// Each row holds the input, the expected part of the result and, if needed, a coverage function as
// second argument. The first row fits together as 18 columns times 12 rows = 216 fields, on a
// board of 90 by 60. Text such as '20' and an empty guest count are inputs too; with nothing
// expected, the time until full is null, not zero.
test('the mosaic is as large as the expected photos and the wall allow', () => {
  const faelle: [Parameters<typeof rechnen>[0], object, (() => number)?][] = [
    [
      { kachel: 'viel' },
      {
        erwartet: 240,
        spalten: 18,
        zeilen: 12,
        drucke: 216,
        tafelBreite: 90,
        tafelHoehe: 60,
        vollNachStunden: 4.5,
        zuKlein: false,
        wandBegrenzt: false,
      },
    ],
    [
      { gaeste: 300, jeGast: 3 },
      { felder: 384, vollNachStunden: 2.1, wandBegrenzt: true },
    ],
    [{ gaeste: '20' }, { felder: 96, fuellung: 42, vollNachStunden: 12, zuKlein: true }],
    [
      { gaeste: '', jeGast: 0 },
      { erwartet: 0, vollNachStunden: null },
    ],
    [
      { breite: 50, hoehe: 20 },
      { passt: false, erwartet: 240 },
    ],
    [{}, { spalten: 24, felder: 192 }, () => 0.5],
  ];
  for (const [angaben, soll, deckung] of faelle) {
    const ist = rechnen(angaben, deckung);
    // Laying soll over ist changes nothing exactly when every named value already agrees, so a row
    // may leave out results it does not care about. The input serves as the message, which tells
    // the failing row.
    assert.deepEqual({ ...ist, ...soll }, ist, JSON.stringify(angaben));
  }
});

test('an operator plans a mosaic, prints its board and sets photos by hand', async () => {
  // 240 by 160 is 3 to 2, the same shape as the 18 by 12 fields expected further down.
  const farbe = { breite: 240, hoehe: 160 };
  const logo = alsDatenadresse(await testbild('png', farbe), 'image/png');
  const b = await testbox({ settings: { logo } });
  const image = alsDatenadresse(await testbild());
  for (let i = 0; i < 2; i++) await b.fragen('POST', '/api/photos', { image });

  const { seite, fehler } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  // Installed before the page's own scripts run, so printing opens no dialog and leaves a mark on
  // the body that the test can wait for.
  await seite.addInitScript(() => {
    window.print = () => document.body.setAttribute('data-gedruckt', '');
  });
  // Waits for the exact text, so an earlier message still standing there does not end the wait.
  const meldung = (text: string) =>
    seite.waitForFunction((t) => document.getElementById('meldung')?.textContent === t, text);
  const stumm = () => seite.route('**/api/photos', (anfrage) => anfrage.abort());

  await stumm();
  await seite.goto(`${b.basis}/mosaik-planer.html`);
  await meldung('Konnte nicht laden: keine Antwort');
  assert.equal(await seite.getByText('Glücksfelder speichern').count(), 0);
  await seite.unroute('**/api/photos');
  await meldung('');

  await stumm();
  await seite.getByRole('button', { name: 'Spalten für die Wand übernehmen' }).click();
  await meldung('Die Wand hat jetzt 18 Spalten. Danach die Tafel festlegen.');
  await seite.unroute('**/api/photos');
  assert.equal(await seite.isDisabled('text=Wand hat schon 18 Spalten'), true);

  await seite.getByRole('tab', { name: 'Tafel und Glücksfelder' }).click();
  await seite.getByRole('button', { name: 'Tafel festlegen' }).click();
  await meldung('Tafel festgelegt: 216 Felder, 2 Fotos haben ihr Feld.');
  await seite.getByRole('button', { name: 'Als PDF drucken' }).click();
  await seite.waitForSelector('[data-gedruckt]');
  assert.equal(await seite.locator('#blaetter > section').count(), 18);

  // Turns a field number into the middle of its square. Field 20 is column 2, row 1; on a picture
  // 900 wide a field measures 50, so the click lands at 125, 75. The height uses the same measure
  // because the fields are square.
  const feldklick = async (id: string, feld: number) => {
    const { width = 0 } = (await seite.locator(id).boundingBox()) ?? {};
    const z = width / 18;
    const position = { x: ((feld % 18) + 0.5) * z, y: (Math.floor(feld / 18) + 0.5) * z };
    await seite.click(id, { position });
  };
  await feldklick('#tafelbild', 20);
  // What others change meanwhile does not undo the choice.
  const gelesen = seite.waitForResponse('**/api/mosaik/tafel');
  // The wait for the response begins before this change, or a quick answer could be missed.
  await b.fragen('PUT', '/api/settings', { ticker: { enabled: true } });
  await gelesen;
  await seite.getByRole('button', { name: 'Glücksfelder speichern' }).click();
  await meldung('1 Glücksfelder gespeichert. Die Wand zeigt sie sofort.');
  assert.deepEqual((await b.fragen('GET', '/api/mosaik/tafel')).antwort.gluecksfelder, [20]);

  await seite.getByRole('tab', { name: 'Während des Fests' }).click();
  await feldklick('#livebild', 0);
  await meldung('Erst oben ein Foto wählen, dann das Feld antippen.');
  await seite.click('.streifen > button');
  await feldklick('#livebild', 0);
  await meldung('Foto sitzt jetzt auf A1.');
  await seite.locator('.streifen > button:first-child', { hasText: 'A1' }).waitFor();
  assert.deepEqual(fehler, []);
});
