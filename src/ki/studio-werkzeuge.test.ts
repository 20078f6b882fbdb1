/*
 * Drives the studio page in a browser and checks what reaches the settings of a test box. `studio`
 * starts both but leaves the opening to the tests, because routes that should catch the first
 * requests have to be set before the page loads. The tests press buttons and digit keys, which
 * switch between the tools, wait with `gespeichert()` for the delayed saving, and then read
 * `b.settings` directly; read too early, it could still hold the old values. The first test needs
 * no browser, since it asks the recipe lists themselves.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbild } from '../../test/bilder.ts';
import { testbox } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import { GRUPPEN, KOSTUEME } from '../masken/gemeinsam/kostueme.ts';
import { fuerAnlass } from '../masken/gemeinsam/wahl.ts';
import { REZEPTE, rezepteFuer } from './seite/studio/rezepte.ts';

test('every occasion has six to eight recipes, its own first', () => {
  const faelle = {
    '': ['frisch', 'standesamt', 'schleier', 'verliebt', 'hofstaat', 'bleistift'],
    halloween: ['frisch', 'gruselkabinett', 'bescherung', 'standesamt', 'schleier', 'verliebt'],
    hochzeit: ['frisch', 'standesamt', 'schleier', 'verliebt', 'hofstaat', 'polterabend'],
  };
  for (const [anlass, soll] of Object.entries(faelle)) {
    const ids = rezepteFuer(anlass).map(({ id }) => id);
    // Order counts as much as choice: for Halloween 'gruselkabinett' has to stand right behind
    // 'frisch'. The third argument names the occasion in a failure.
    assert.deepEqual(ids, soll, anlass);
  }
  for (const { auflage, id } of REZEPTE) {
    assert.ok(!auflage.kostuem || KOSTUEME[auflage.kostuem], id);
    assert.ok(!auflage.gruppe || GRUPPEN[auflage.gruppe], id);
  }
});

/** Without a photo on the stage: what is offered does not depend on how it is drawn. */
async function studio(optionen: Parameters<typeof testbox>[0] = {}) {
  const b = await testbox(optionen);
  const { seite, fehler } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  // Without `exact`, Playwright matches parts of a name and ignores case, so 'Aus' could hit other
  // buttons as well.
  const knopf = (name: string) => seite.getByRole('button', { name, exact: true });
  /** Changes are stored by themselves a moment later, and until then the page says so. */
  const gespeichert = () => seite.locator('.k-speicherstand[data-stand="gut"]').waitFor();
  return { b, seite, fehler, knopf, gespeichert };
}

test('what is tried on the photo is offered to guests with one press, beside what they had', async () => {
  const { b, seite, fehler, knopf, gespeichert } = await studio({
    settings: { anlass: 'hochzeit' },
  });
  await seite.goto(`${b.basis}/ki-studio.html`);
  assert.ok(await knopf('So den Gästen anbieten').isDisabled());
  await knopf('Standesamt 1925 aufs Foto legen').click();
  await seite
    .getByText(
      'Schaltet ein: Haut 30 % auf jedem Foto, „Altes Foto“ in der Filterreihe, „Gentleman“',
    )
    .waitFor();
  await seite.keyboard.press('4');
  await knopf('Pirat aufs Foto setzen').click();
  // On and off again: the tile stays under the finger, and the focus on it.
  await knopf('„Hexe“ den Gästen anbieten').press('Space');
  // Goes to whatever has the focus, not to a named button. It takes the witch back only if the
  // tile kept the focus after the first press.
  await seite.keyboard.press('Space');
  await seite.keyboard.press('1');
  await knopf('So den Gästen anbieten').click();
  await gespeichert();
  const { beauty, masken } = b.settings;
  assert.deepEqual([beauty.enabled, beauty.staerke], [true, 0.3]);
  // 'pirat' is appended to the wedding selection instead of replacing it, and the witch, switched
  // on and off, leaves no trace.
  assert.deepEqual(masken.auswahl, [...fuerAnlass('hochzeit'), 'pirat']);
  assert.deepEqual([masken.enabled, masken.looks], [true, ['altfoto']]);

  await seite.keyboard.press('6');
  await seite.getByText('30 % auf jedem Foto').waitFor();
  await knopf('Hautglättung ändern').click();
  // Changes the strength on the photo, whereas the switch after it changes a setting. So the
  // stored block takes up `nurGesichter: false` and keeps 0.3.
  await knopf('Aus').click();
  await seite.getByRole('switch', { name: 'Nur um Gesichter' }).click();
  await gespeichert();
  // Off on the photo is not off for the guests.
  assert.deepEqual(b.settings.beauty, { enabled: true, staerke: 0.3, nurGesichter: false });
  assert.deepEqual(fehler, []);
});

test('a picture of the operator becomes a costume, and leaves with its file', async () => {
  const { b, seite, fehler, knopf, gespeichert } = await studio();
  await seite.goto(`${b.basis}/ki-studio.html`);
  await seite.keyboard.press('4');
  await seite.getByText('Eigenes Bild als Kostüm').click();
  await knopf('Bild wählen').click();
  await gesagt(seite, 'Erst einen Namen für den Knopf eingeben');
  await seite.getByLabel('Name auf dem Knopf').fill('Firmenhut');
  await seite.getByLabel('Platz am Kopf').selectOption('Vor die Augen');
  // Waiting starts before the click and is awaited after it; begun later, it could miss the event.
  const auswahl = seite.waitForEvent('filechooser');
  await knopf('Bild wählen').click();
  const hutbild = { name: 'hut.png', mimeType: 'image/png', buffer: await testbild() };
  await (await auswahl).setFiles(hutbild);
  await gespeichert();
  const [hut] = b.settings.masken.eigene;
  assert.deepEqual([hut?.name, hut?.platz], ['Firmenhut', 'augen']);

  await knopf('„Firmenhut“ entfernen').click();
  // The page may still show the good state of the upload. Waiting for the button to go keeps
  // `gespeichert()` from being content with that one.
  await knopf('„Firmenhut“ entfernen').waitFor({ state: 'detached' });
  await gespeichert();
  assert.deepEqual(b.settings.masken.eigene, []);
  // `hut` still holds the entry from before the removal, so its file name can be asked for: 404
  // shows that the file went too.
  assert.equal((await fetch(`${b.basis}/eigene-bilder/${hut?.datei}`)).status, 404);
  assert.deepEqual(fehler, []);
});

test('what the box did not tell is never stored over', async () => {
  const eigene = [{ id: 'eigen-1', name: 'Hut', datei: 'hut.png', platz: 'kopf' }];
  const stile = [{ name: 'Meiner', prompt: 'mine' }];
  const { b, seite, fehler, gespeichert } = await studio({
    settings: { masken: { eigene }, aiArt: { stile, hinweis: 'Mein Satz' } },
  });
  // A copy, since `b.settings` changes while the test runs and would otherwise be compared with
  // itself.
  const { masken, aiArt } = structuredClone(b.settings);
  // As long as this is unset the settings request fails; once filled, the same route answers with
  // it.
  let antwort: object | undefined;
  await seite.route('**/api/settings?geraet=1', (r) =>
    antwort ? r.fulfill({ json: antwort }) : r.abort(),
  );
  // Fails a single time, so that the retry in the middle gets the photos while the settings stay
  // out of reach.
  await seite.route('**/api/photos', (r) => r.abort(), { times: 1 });
  await seite.goto(`${b.basis}/ki-studio.html`);
  const nochmal = (wo: string) => seite.locator(`${wo} >> text="Nochmal versuchen"`);
  await nochmal('#mitte').click();
  await nochmal('#mitte').waitFor({ state: 'detached' });
  await seite.keyboard.press('4');
  const schalter = seite.getByRole('switch', { name: 'Verkleiden anbieten' });
  await schalter.click();
  await seite.keyboard.press('Control+s');
  await seite.getByText('Nicht gespeichert').first().waitFor();
  assert.deepEqual([b.settings.masken, b.settings.aiArt], [masken, aiArt]);

  // Another device hears of the AI settings only whether they are on.
  antwort = { ...b.settings, aiArt: { enabled: false, endpoint: '', key: '' } };
  await nochmal('#pult').click();
  await nochmal('#pult').waitFor({ state: 'detached' });
  await schalter.click();
  await gespeichert();
  await seite.keyboard.press('5');
  await seite.getByText('nur direkt an der Box').waitFor();
  await seite.getByRole('switch', { name: 'Kunst anbieten' }).click();
  await gespeichert();
  assert.deepEqual(b.settings.masken, { ...masken, enabled: true });
  // The page was told neither `stile` nor `hinweis`. Both must survive; sending back the whole
  // block as the page knows it would have lost them.
  assert.deepEqual(b.settings.aiArt, { ...aiArt, enabled: true });
  assert.deepEqual(fehler, []);
});

test('a style keeps its questions under a new name, and its neighbour from another page', async () => {
  const fragen = [{ id: 'ort', frage: 'Wo?', optionen: ['Rom', 'Bonn'] }];
  const { b, seite, gespeichert } = await studio({
    settings: {
      aiArt: { stile: [{ name: 'Reise', prompt: 'in {ort}' }] },
      kiDienst: { bausteine: { Reise: { fragen } } },
    },
  });
  await seite.goto(`${b.basis}/ki-studio.html`);
  await seite.keyboard.press('5');
  await seite.getByRole('button', { name: '„Reise“ bearbeiten' }).click();
  const stile = [...b.settings.aiArt.stile, { name: 'Nebenan', prompt: 'x' }];
  // Sent past the open page, which was loaded with 'Reise' alone. Storing that old list with the
  // new name would drop 'Nebenan'.
  await b.fragen('PUT', '/api/settings', { aiArt: { stile } });
  const name = seite.getByLabel('Name auf dem Knopf');
  await name.fill('Weite Reise ');
  await name.blur();
  await gespeichert();
  assert.deepEqual(
    b.settings.aiArt.stile.map((stil) => stil.name),
    ['Weite Reise', 'Nebenan'],
  );
  // `bausteine` is keyed by the name of the style, so renaming has to move the questions to the
  // new key.
  assert.deepEqual(b.settings.kiDienst.bausteine['Weite Reise']?.fragen, fragen);
});
