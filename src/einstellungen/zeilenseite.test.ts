/*
 * Tests the search for rows directly, and the settings page through a browser against a test box.
 * Each browser test starts a box of its own with the settings it needs, so none depends on what
 * another one saved. The usual path is to open the page, search for a row, change it and save,
 * then to compare `box.settings` with what was expected. The message is awaited before that
 * comparison, because saving goes on after the click.
 */
import assert from 'node:assert/strict';
import { existsSync, readFileSync } from 'node:fs';
import { test } from 'node:test';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import { schwacheTexte } from '../../test/kontrast.ts';
import { tagPlus, tagVon } from '../gemeinsam/tage.ts';
import { BEREICHE } from './gemeinsam/bereiche.ts';
import { zeilenFinden } from './gemeinsam/zeilensuche.ts';

test('rows are found by their words, by other words for them, and each by its own label', () => {
  const karten = (suche: string) =>
    zeilenFinden(BEREICHE, suche).map(([{ id }, karte]) => `${id}.${karte.id}`);
  const druck = ['druck.hauptdrucker', 'druck.zweitdrucker', 'druck.limits'];
  // The blanks around the word belong to the case: they must not change what is found.
  assert.deepEqual(karten(' Papier '), druck);
  assert.deepEqual(karten('kopien druck'), ['druck.hauptdrucker']);
  assert.deepEqual(karten('Druckgrenze'), ['druck.limits'], 'as a refused print calls it');
  assert.deepEqual(karten('gibtsnicht'), []);
  for (const { karten: alle } of BEREICHE) {
    for (const { id, label } of alle.flatMap(({ zeilen }) => zeilen)) {
      const treffer = zeilenFinden(BEREICHE, label).flatMap(([, { zeilen }]) => zeilen);
      // Only asks that the row is among the hits, since other rows may share its words.
      assert.ok(
        treffer.some((zeile) => zeile.id === id),
        id,
      );
    }
  }
});

async function geoeffnet(box: Testbox, adresse: string, optionen = {}) {
  const { seite, fehler } = await neueSeite(optionen);
  await seite.goto(`${box.basis}/${adresse}`);
  // The address being loaded does not mean that the cards are drawn; what follows needs them.
  await seite.locator('#karten .karte').first().waitFor();
  const speichern = async (text: string) => {
    // Without `exact`, the name would also match longer button names that contain this word.
    await seite.getByRole('button', { name: 'Speichern', exact: true }).click();
    await gesagt(seite, text);
  };
  // Filling replaces the former search, so one search never narrows the next.
  const suchen = (wort: string) => seite.getByPlaceholder('Einstellung suchen').fill(wort);
  return { seite, fehler, speichern, suchen };
}

test('the page stores the row that somebody touched, wherever it stands, and nothing else', async () => {
  const box = await testbox({
    settings: { druck: { versatzH: 1.5 }, mosaicStrength: 0.555, cloud: { enabled: true } },
  });
  // Gives an empty string while there is no file, so that a save that writes nothing can be told
  // from one that creates it.
  const datei = () => {
    const pfad = box.daten.pfad('config', 'settings.json');
    return existsSync(pfad) ? readFileSync(pfad, 'utf8') : '';
  };
  const { seite, fehler, speichern, suchen } = await geoeffnet(box, 'einstellungen.html#druck');
  assert.deepEqual(await schwacheTexte(seite), []);
  // A copy, because the box's own settings change during the test and would take the earlier state
  // with them.
  const vorher = [datei(), structuredClone(box.settings)] as const;
  await speichern('Einstellungen gespeichert');
  // Saving with nothing touched reports success, yet the file stays the same to the letter.
  assert.equal(datei(), vorher[0]);

  // The print button stands in two cards: the second one follows the first.
  await seite.getByText('Drucken-Knopf zeigen', { exact: true }).click();
  await suchen('kanäle drucken');
  await seite.getByRole('switch', { name: 'Drucken', checked: false }).waitFor();
  // Somebody else changes another block meanwhile.
  await box.fragen('PUT', '/api/settings', { ticker: { text: 'Hallo' } });
  // The page was loaded before the ticker changed. If it sent all settings instead of the touched
  // one, the old ticker text would come back here.
  await speichern('Einstellungen gespeichert');
  // The expected object is built from the state before the first change, which has no `spec`, so
  // it is taken out here.
  const { spec: _, ...nachher } = structuredClone(box.settings);
  assert.deepEqual(nachher, {
    ...vorher[1],
    offer: { ...vorher[1].offer, print: false },
    ticker: { ...vorher[1].ticker, text: 'Hallo' },
  });

  await suchen('kiosk-pin');
  // Three digits, one fewer than the least allowed.
  await seite.getByLabel('Kiosk-PIN').fill('123');
  await speichern('PIN muss 4–12 Ziffern haben');
  // Emptied again, or the refused PIN would also stop the next save.
  await seite.getByLabel('Kiosk-PIN').fill('');

  // What a button ended does not come back with the next save.
  await suchen('web-adresse');
  // Has to be registered before the click that opens the dialog; one that nobody listens for is
  // dismissed.
  seite.once('dialog', (frage) => frage.accept());
  await seite.getByRole('button', { name: 'Freigabe beenden' }).click();
  await seite.getByRole('switch', { name: 'Über Internet freigeben', checked: false }).waitFor();
  await speichern('Einstellungen gespeichert');
  assert.equal(box.settings.cloud.enabled, false);
  assert.deepEqual(fehler, []);
});

test('what the box does not say is neither a value nor a refusal', async () => {
  const box = await testbox({ settings: { printer2: 'Kodak 605' } });
  const { seite } = await neueSeite();
  // Set before the page opens, so that already its first question about the devices gets no
  // answer.
  await seite.route('**/api/settings?geraet=1', (r) => r.abort());
  await seite.goto(`${box.basis}/einstellungen.html#druck.zweitdrucker`);
  const zweiter = seite.locator('.feld', { hasText: 'Gerät' }).locator('output');
  await seite.getByRole('switch', { name: 'Schnittlinie' }).waitFor();
  // A second printer is configured, but the page could not learn anything about it and shows the
  // dash for an unknown value.
  assert.equal(await zweiter.textContent(), '—');

  // Only reading is cut off. Other methods still reach the box, so the save succeeds while the
  // page cannot read the result back.
  await seite.route('**/api/einstellungen/spec', (r) =>
    r.request().method() === 'GET' ? r.abort() : r.continue(),
  );
  await seite.getByRole('switch', { name: 'Schnittlinie' }).click();
  await seite.getByRole('button', { name: 'Speichern', exact: true }).click();
  await gesagt(seite, 'Einstellungen gespeichert');
  // The switch must keep its new position and not fall back for lack of an answer.
  await seite.getByRole('switch', { name: 'Schnittlinie', checked: false }).waitFor();
  assert.equal(box.settings.druck.schnittlinie, false);
});

test('what nothing obeys yet has no switch, in none of the consoles', async () => {
  // Both values are stored as true, so the end of the test can tell whether saving another row
  // leaves resting ones alone.
  const box = await testbox({
    settings: { netz: { codeSchutz: true }, gaesteRechte: { moderation: true } },
  });
  const { seite, suchen, speichern } = await geoeffnet(box, 'einstellungen.html');
  for (const zeile of ['Mit Zugangscode schützen', 'Moderation vor Anzeige', 'Sperrbildschirm']) {
    await suchen(zeile);
    const ruhend = seite.locator('.ruhend', { hasText: zeile }).first();
    await ruhend.getByText('Hat noch keine Wirkung.').waitFor();
    // The wait above proves that the row is there, so a count of 0 means no switch rather than no
    // row.
    assert.equal(await seite.getByRole('switch', { name: zeile }).count(), 0);
  }
  await suchen('Cheese-Moment');
  await seite.getByLabel('Cheese-Moment').selectOption('Sektkorken');
  await speichern('Einstellungen gespeichert');
  const { countdownDesign, gaesteRechte, netz } = box.settings;
  assert.deepEqual(
    [countdownDesign.cheese, gaesteRechte.moderation, netz.codeSchutz],
    ['korken', true, true],
  );
});

test('a sheet is saved with the other rows, also while a party is planned', async () => {
  const box = await testbox();
  // Two days ahead, so that the party is planned but not yet today.
  const datum = tagPlus(tagVon(), 2);
  await box.fragen('POST', '/api/projekte', { name: 'Lena & Tom', datum });
  const { seite, speichern } = await geoeffnet(box, 'einstellungen.html#design-white-label');
  // Takes the second template of this kind, as the first might already be the active one and
  // choosing it would change nothing.
  const [, ziel] = box.vorlagen.liste.filter(({ kind }) => kind === 'single');
  await seite.getByLabel('Aktive Vorlage').selectOption(ziel!.name);
  await speichern('Einstellungen gespeichert');
  // The row offers names, but the setting holds the id.
  assert.equal(box.settings.active.single, ziel!.id);
});

test('another device needs the key, and hears what only the box itself may change', async () => {
  const box = await testbox({ settings: { fernsteuerung: { apiPasswort: 'Rose' } } });
  const { seite, speichern, suchen } = await geoeffnet(box, 'einstellungen.html', {
    extraHTTPHeaders: VON_AUSSEN,
    viewport: { width: 390, height: 844 },
  });
  // Must equal the `apiPasswort` given to the box above.
  await seite.getByLabel('Gerätekennung').last().fill('Rose');
  await seite.getByRole('button', { name: 'Übernehmen' }).click();
  await suchen('kiosk-pin');
  await seite.getByLabel('Kiosk-PIN').fill('4711');
  await seite.getByRole('button', { name: 'Speichern', exact: true }).click();
  await gesagt(seite, 'nur am Rechner der Box');
  // The refusal has to come from the box: the setting is still empty, whatever the page shows.
  assert.equal(box.settings.kiosk.pin, '');

  await suchen('danke');
  await seite.getByLabel('Danke').fill('Merci');
  // The refused PIN was not cleared by hand, and still must not keep this permitted change from
  // being saved.
  await speichern('Einstellungen gespeichert');
  assert.equal(box.settings.texte['ergebnis.danke'], 'Merci');
});

test('the camera runs for its own preview alone', async () => {
  const box = await testbox();
  const { seite } = await geoeffnet(box, 'einstellungen.html', {
    viewport: { width: 1400, height: 900 },
  });
  // Waits for a live camera track and hands back a handle to that very track, so its end can be
  // seen even after the video element is gone.
  const spur = async () => {
    const laufende = await seite.waitForFunction(() => {
      const strom = document.querySelector('video')?.srcObject as MediaStream | null | undefined;
      return strom?.getTracks().find(({ readyState }) => readyState === 'live');
    });
    await seite.getByText('640 × 480').waitFor();
    return laufende;
  };
  const zuende = (eine: Awaited<ReturnType<typeof spur>>) =>
    seite.waitForFunction((s) => s?.readyState === 'ended', eine);
  const erste = await spur();
  // A tablet that is held upright has no room for the preview.
  await seite.setViewportSize({ width: 900, height: 1400 });
  await zuende(erste);
  await seite.setViewportSize({ width: 1400, height: 900 });
  // A track that has ended never becomes live again, so this one must be new.
  const zweite = await spur();
  await seite.getByRole('button', { name: 'Druck', exact: false }).first().click();
  await seite.getByRole('img', { name: 'Druckbild der Vorlage' }).waitFor();
  await zuende(zweite);
});

test('templates and texts come in from files, as the box itself writes them', async () => {
  const box = await testbox({ settings: { texte: { 'ergebnis.danke': 'Alt' } } });
  const { seite, suchen } = await geoeffnet(box, 'einstellungen-uebersicht.html#sprache-texte');
  // The overview's address leads to the settings page and keeps the part after the hash.
  assert.equal(seite.url(), `${box.basis}/einstellungen.html#sprache-texte`);
  const einspielen = async (knopf: string, inhalt: unknown, meldung: string) => {
    await suchen(knopf);
    // Starts waiting before the click and is awaited after it; otherwise the event could pass
    // unseen.
    const wahl = seite.waitForEvent('filechooser');
    await seite.getByRole('button', { name: knopf }).click();
    const buffer = Buffer.from(JSON.stringify(inhalt));
    await (await wahl).setFiles({ name: 'datei.json', mimeType: 'application/json', buffer });
    await gesagt(seite, meldung);
  };
  const vorlage = { name: 'Scheunenfest', kind: 'single' };
  const datei = { marke: 'velmaris-vorlage', version: 1, vorlage };
  await einspielen('Vorlage importieren', datei, 'Vorlage „Scheunenfest" eingespielt');
  const namen = () => box.vorlagen.liste.map(({ name }) => name);
  assert.ok(namen().includes(vorlage.name));
  // The other box changed the same ready-made template as this one.
  const [fertige] = box.vorlagen.liste;
  // Same id as a template of this box but another name: it must come in as a separate one, and the
  // name already there must survive.
  const andere = { ...datei, vorlage: { ...vorlage, id: fertige!.id } };
  await einspielen('Vorlage importieren', andere, 'Vorlage „Scheunenfest (geladen)" eingespielt');
  assert.ok(namen().includes(fertige!.name));

  const sprachdatei = 'Sprachdatei importieren';
  // Both are valid JSON, but a list and a template file are not a set of texts.
  for (const fremd of [['Danke'], datei]) {
    await einspielen(sprachdatei, fremd, 'Das ist keine Sprachdatei (erwartet: JSON-Objekt)');
  }
  seite.once('dialog', (frage) => frage.accept());
  await einspielen(sprachdatei, { 'mail.betreff': 'Eure Bilder' }, '1 Texte eingespielt');
  // The import replaces the texts as a whole: 'ergebnis.danke' from the start is gone, not merged.
  assert.deepEqual(box.settings.texte, { 'mail.betreff': 'Eure Bilder' });
  await suchen('danke');
  // The open page follows without being loaded again.
  assert.equal(await seite.getByLabel('Danke').inputValue(), '');
});
