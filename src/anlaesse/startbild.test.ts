/*
 * Follows the start screen's settings from plain functions to the finished editor. The first tests
 * check what an occasion may replace, what a save sends and what a package file may contain, all
 * without a browser. The last one works the editor page against a test box, from a failed load
 * through undo to a save, and then asks the box what it has kept. Its steps build on each other,
 * so their order matters.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';
import { DEFAULT_SETTINGS } from '../einstellungen/gemeinsam/vorgaben.ts';
import { einstellungen, finde } from './gemeinsam/anlaesse.ts';
import { ausEinstellungen, auspacken, koerper, mitAnlass, paket } from './gemeinsam/startbild.ts';
import { rufe } from './gemeinsam/welten.ts';

/**
 * What an empty device record and the defaults result in. The tests spread it into copies and
 * compare against it, so it must stay unchanged.
 */
const neu = ausEinstellungen({}, DEFAULT_SETTINGS);

test('an occasion dresses the start screen and leaves what is the operator’s', () => {
  const eigenes = {
    ...neu,
    attract: { headline: 'Anna & Jonas', hint: '' },
    lockruf: { enabled: true, pause: 20, texte: ['Huhu'] },
  };
  // The occasion brings its three figures, while a headline and calls written by the operator
  // stay.
  const s = mitAnlass(eigenes, finde('oktoberfest')!);
  assert.equal(s.motiv.liste.length, 3);
  assert.deepEqual([s.attract.headline, s.lockruf], ['Anna & Jonas', eigenes.lockruf]);
  // The look goes on deciding the countdown's colours and typeface.
  const { zahl, akzent, schrift } = s.countdownDesign;
  assert.deepEqual([zahl, akzent, schrift], ['', '', '']);

  // What the last occasion brought goes with it.
  const hochzeit = { ...neu, ...einstellungen(finde('hochzeit')!), lockruf: neu.lockruf };
  // These are the occasion's own calls, not the operator's, so the next occasion may clear them,
  // unlike 'Huhu' above.
  hochzeit.lockruf = { ...neu.lockruf, texte: rufe('hochzeit').slice(0, 3) };
  const danach = mitAnlass(
    ausEinstellungen(hochzeit as typeof neu, DEFAULT_SETTINGS),
    finde('gala')!,
  );
  assert.deepEqual([danach.lockruf.texte, danach.countdownDesign.akzent], [[], '']);
});

test('the name of the business is no line of its own, whatever is saved', () => {
  const zeile = (headline: string) => {
    const geraet = { brandName: 'Fotofee', attract: { headline, hint: '' } };
    const s = ausEinstellungen(geraet, DEFAULT_SETTINGS);
    // The same state on both sides: nothing counts as changed, and the headline is sent all the
    // same.
    return koerper(s, s).attract.headline;
  };
  // An empty headline and one that equals the brand name both come out empty.
  assert.deepEqual(['', 'Fotofee', 'Anna & Jonas'].map(zeile), ['', '', 'Anna & Jonas']);
});

test('saving sends pictures only when they changed, and empties texts that are empty', () => {
  const s = { ...neu, texte: { a: ' Los ', b: '  ' } };
  // Pictures and own colours equal those in neu, so their keys are missing altogether. The text is
  // trimmed, and the one made of blanks is dropped.
  const ruhig = koerper(s, neu);
  assert.deepEqual(
    [ruhig.texte, 'schirme' in ruhig, 'optikEigen' in ruhig],
    [{ a: 'Los' }, false, false],
  );
  const bild = { ...s.schirme, attract: { farbe: '', hintergrund: 'data:image/jpeg;base64,x' } };
  // One changed picture sends both screens. An empty colour is left out, but an empty background
  // goes along as an empty string.
  assert.deepEqual(koerper({ ...s, schirme: bild }, neu).schirme, {
    attract: { hintergrund: 'data:image/jpeg;base64,x' },
    start: { hintergrund: '' },
  });
});

test('a package carries the start screen and nothing else', () => {
  const datei = paket({ anlass: 'gala', offer: DEFAULT_SETTINGS.offer, countdown: 4 }, new Date(0));
  // The offer is a setting, too, but not one of the start screen, so it doesn't get into the file.
  assert.deepEqual(datei.werte, { anlass: 'gala', countdown: 4 });
  // Reading filters as well: a key written into the file afterwards doesn't come out again.
  const mehr = { ...datei, werte: { ...datei.werte, betreiberPin: '0000' } };
  assert.deepEqual(auspacken(JSON.stringify(mehr)), datei.werte);
  // Refused are a list, a file of another kind, and one of the right kind that has no values.
  for (const fremd of ['[]', '{"art":"velmaris-vorlage","werte":{}}', `{"art":"${datei.art}"}`])
    assert.throws(() => auspacken(fremd), /keine Startbildschirm-Datei/);
});

test('the editor changes the device, one step at a time, and never without knowing it', async () => {
  // This text is not touched in the editor; the end of the test looks whether it has survived.
  const box = await testbox({ settings: { texte: { 'countdown.cheese': 'Spaghetti' } } });
  const { seite, fehler } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  const knopf = (name: string) => seite.getByRole('button', { name, exact: true });
  // Waiting for the message also keeps the test in step with the page.
  const sagt = (text: string) => seite.locator('.sichern p', { hasText: text }).waitFor();
  const adresse = `${box.basis}/willkommen-editor.html`;

  // Somebody who presses "save" before anything is known would erase the operator's texts.
  await seite.route('**/api/settings?geraet=1', (anfrage) => anfrage.abort());
  await seite.goto(adresse);
  await sagt('Die Einstellungen ließen sich nicht laden.');
  assert.ok(await knopf('Speichern').isDisabled());
  // The shortcut must be as idle as the button. A save at this point would show at the end as a
  // lost 'countdown.cheese'.
  await seite.keyboard.press('Control+s');
  // The page asks again by itself.
  await seite.unroute('**/api/settings?geraet=1');

  await knopf('Hochzeit').click();
  await sagt('Anlass übernommen, noch nicht gespeichert.');
  const vorschau = seite.frameLocator('#vorschau').locator('body[data-welt="hochzeit"]');
  await vorschau.locator('#attractAnim', { hasText: 'Auf das Brautpaar!' }).waitFor();
  // What follows within a moment belongs to the same step, until the page has kept it.
  await seite.waitForFunction(() =>
    localStorage.getItem('vl-we-entwurf')?.includes('"anlass":"hochzeit"'),
  );
  // The draft is stored by now, so this click is a step of its own and a single undo leads back to
  // the wedding. Without the wait, both clicks could count as one step.
  await knopf('Geburtstag').click();
  await seite.keyboard.press('Control+z');
  await sagt('Rückgängig gemacht, noch nicht gespeichert.');
  assert.equal(await knopf('Hochzeit').getAttribute('aria-pressed'), 'true');

  await seite.locator('#schritte button', { hasText: 'Aufnahme' }).click();
  // One figure more than the three that the occasion has brought, so the editor refuses it.
  await knopf('Kronen').click();
  await sagt('Drei Figuren sind das Höchste.');
  await seite.locator('#schritte button', { hasText: 'Ergebnis' }).click();
  // The first two buttons go; the third click is refused because it would take the last one. That
  // is why just 'drucken' is saved below.
  for (const name of ['Behalten & teilen', 'Nochmal', 'Drucken'])
    await seite.locator('.knopfzeile label', { hasText: name }).click();
  await sagt('Mindestens ein Knopf muss bleiben');

  // Meanwhile somebody at another device has changed what nobody touches here.
  await box.fragen('PUT', '/api/settings', { gaststil: 'papier', willkommen: { fotos: false } });
  await knopf('Speichern').click();
  await sagt('Gespeichert. Die Box zeigt es beim nächsten Laden.');
  const { antwort } = await box.fragen('GET', '/api/settings?geraet=1');
  // The other device's two values stand beside those chosen here, so a save doesn't write back
  // what the editor loaded at the start.
  assert.deepEqual(
    [antwort.anlass, antwort.gaststil, antwort.willkommen.fotos, antwort.aktionen, antwort.texte],
    [
      'hochzeit',
      'papier',
      false,
      { liste: ['drucken'], gross: 'drucken' },
      { 'countdown.cheese': 'Spaghetti' },
    ],
  );
  assert.deepEqual(fehler, []);
});
