/*
 * Checks the page on which the operator builds AI styles, first through its functions and then in
 * a browser. The first two tests call `ersetzt`, `szeneMit` and `vorschauVon` directly. The other
 * two open the page of a test box and look at what it says and what reaches the box. In the long
 * test the steps build on one another, from an empty draft to a style that is saved, renamed and
 * deleted.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { bis } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite, uhrAnhalten } from '../../test/browser.ts';
import { entwurfAus, ersetzt, szeneMit, vorschauVon } from './seite/baukasten/stil.ts';

test('a style takes the place of its namesake, and how it was built goes and comes with it', () => {
  const stil = (name: string) => ({ name, prompt: 'p' });
  const gebaut = { motiv: 'a couple' };
  const alt = { stile: [stil('A'), stil('B'), stil('C')], bausteine: { A: gebaut, weg: gebaut } };
  // `B` is to be taken out and `C` makes way for the new style of the same name, so three styles
  // become two.
  const neu = ersetzt(alt, ['B'], { name: 'C', entwurf: entwurfAus(gebaut) });
  assert.deepEqual(neu.stile, [
    stil('A'),
    {
      name: 'C',
      prompt:
        'classical oil painting portrait of a couple, in a clean photo studio, keep the faces recognizable, high detail',
    },
  ]);
  // Leftovers of styles that are gone would take the places of new ones.
  assert.deepEqual(Object.keys(neu.bausteine), ['A', 'C']);
});

test('a place for an answer stays whole in a long scene and shows the first answer', () => {
  // The rule for `szene` cuts at 80 characters too, so a full scene has to give up some of its own
  // text for the place.
  const szene = szeneMit('x'.repeat(80), 'ort');
  assert.equal(szene.length, 80);
  assert.equal(szeneMit(szene, 'ort'), szene);
  // The blank before the first comma is no answer, so `Rom` comes first. Nobody asks for `wem`, so
  // its place stays visible as `{wem}`.
  const fragen = [{ id: 'ort', frage: 'Wo?', antworten: ' , Rom ,Bonn' }];
  const stuecke = vorschauVon({ ...entwurfAus(), szene: 'in {ort} mit {wem}', fragen });
  assert.deepEqual(
    stuecke.filter(({ platz }) => platz),
    [
      { text: 'Rom', platz: '{ort}' },
      { text: '{wem}', platz: '{wem}' },
    ],
  );
});

test('the operator builds a style with a question, renames it and takes it away again', async () => {
  const b = await testbox();
  const { seite, fehler } = await neueSeite();
  const knopf = (name: string) => seite.getByRole('button', { name, exact: true });
  const status = (text: string) => seite.locator('#status', { hasText: text }).waitFor();
  await uhrAnhalten(seite);
  await seite.goto(`${b.basis}/ki-baukasten.html`);

  await status('„Comic-Held“ wurde von Hand geschrieben.');
  await knopf('+ Neuer Stil').click();
  await knopf('Stil speichern').click();
  await status('Bitte einen Namen für den Knopf angeben.');
  await seite.getByLabel('Name auf dem Knopf').fill('Reise <3');
  await knopf('Gästefrage hinzufügen').click();
  await knopf('Gästefrage hinzufügen').click();
  // Two questions are the limit, as in the rule for `fragen`.
  assert.ok(await knopf('Gästefrage hinzufügen').isDisabled());
  // With one question left, each label below fits a single field again; Playwright refuses to fill
  // when there are two.
  await knopf('Frage entfernen').last().click();
  await seite.getByLabel('Platzhalter', { exact: true }).fill('Wo Hin!');
  await knopf('{wohin} in die Szene einsetzen').click();
  // One answer is no choice. The rule for `fragen` drops such a question, so the page has to
  // complain before it saves.
  await seite.getByLabel('Antworten').fill('Rom');
  await knopf('Stil speichern').click();
  await status('Jede Gästefrage braucht');
  await seite.getByLabel('Antworten').fill('Rom, Bonn,');
  await knopf('Stil speichern').click();
  // `<` turns into a blank and two blanks into one, so `Reise <3` is stored as `Reise 3`, also as
  // the key in `bausteine`.
  await status('Stil „Reise 3“ gespeichert.');
  const { aiArt, kiDienst } = b.settings;
  assert.match(aiArt.stile.at(-1)?.prompt ?? '', /in a clean photo studio in \{wohin\}/);
  assert.deepEqual(kiDienst.bausteine['Reise 3']?.fragen, [
    { id: 'wohin', frage: 'Wohin träumst du dich?', optionen: ['Rom', 'Bonn'] },
  ]);

  // Meanwhile the studio adds one.
  const stile = [...aiArt.stile, { name: 'Nebenan', prompt: 'x' }];
  // Goes past the open page, which loaded its styles before `Nebenan` came. The next save must not
  // write that old list back.
  await b.fragen('PUT', '/api/settings', { aiArt: { stile } });
  await seite.getByLabel('Name auf dem Knopf').fill('Aquarell');
  await knopf('Stil speichern').click();
  await status('Stil „Aquarell“ gespeichert.');
  assert.deepEqual(b.settings.aiArt.stile.map(({ name }) => name).slice(-2), [
    'Nebenan',
    'Aquarell',
  ]);
  // The first press turns the button into a question, the second one deletes. Neither the old name
  // nor the new one may leave its parts in `bausteine`.
  await knopf('Stil löschen').click();
  await knopf('Wirklich löschen?').click();
  await status('Stil „Aquarell“ gelöscht.');
  assert.deepEqual(b.settings.kiDienst.bausteine, {});

  await seite.getByLabel('KI-Porträts je Feier').fill('55');
  await knopf('Kontingent speichern').click();
  await status('Kontingent gespeichert');
  const gespeichert = () => seite.waitForResponse((r) => r.request().method() === 'PUT');
  const kennzeichnung = seite.getByLabel('Text der Kennzeichnung');
  // The rule puts the preset in place of an empty text, and the field has to show it after the
  // save.
  await kennzeichnung.fill('');
  // Listening starts before the blur that sends the text, or a quick answer could be missed.
  await Promise.all([gespeichert(), kennzeichnung.blur()]);
  await bis(async () => (await kennzeichnung.inputValue()) === 'Mit KI erstellt');
  await Promise.all([gespeichert(), seite.getByRole('switch', { name: 'Warte-QR' }).click()]);
  assert.deepEqual([b.settings.kiDienst.proFeier, b.settings.kiDienst.warteQr], [55, false]);
  assert.deepEqual(fehler, []);
});

test('without the styles of the box nothing is stored over them', async () => {
  const b = await testbox();
  const { seite } = await neueSeite();
  const geschrieben: string[] = [];
  seite.on('request', (r) => r.method() === 'PUT' && geschrieben.push(r.url()));
  // While this is unset the route aborts and loading fails; once it is set, the retry gets it.
  let antwort: object | undefined;
  await seite.route('**/api/settings?geraet=1', (r) =>
    antwort ? r.fulfill({ json: antwort }) : r.abort(),
  );
  await seite.goto(`${b.basis}/ki-baukasten.html`);
  await seite.getByText('Das ließ sich nicht laden').waitFor();
  // What other devices are told of the AI settings
  antwort = { aiArt: { enabled: true, endpoint: '', key: '' }, kiDienst: {} };
  await seite.getByRole('button', { name: 'Nochmal versuchen' }).click();
  await seite.getByLabel('Name auf dem Knopf').fill('Neu');
  await seite.getByRole('button', { name: 'Stil speichern' }).click();
  await seite.locator('#status', { hasText: 'nur direkt an der Box' }).waitFor();
  // The answer held no `stile`. A list made from it would contain just the new style and wipe out
  // those on the box.
  assert.deepEqual(geschrieben, []);
});
