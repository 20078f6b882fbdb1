/*
 * Checks the editor from the inside out: first its history and the merging of two versions as
 * plain functions, then the whole page in a browser against a testbox. The browser tests wait for
 * visible text or for the stored draft, not for a span of time, and their steps go on from the
 * state that the earlier ones left behind.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { bis } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import { neueSeite, zweimalDruecken } from '../../test/browser.ts';
import { vorgabe } from './gemeinsam/vorgabe.ts';
import { zusammenfuehren } from './gemeinsam/zusammenfuehren.ts';
import { verlauf } from './seite/editor/verlauf.ts';

// 'bc' at 1600 takes the place of 'b' from 1000, while 'bcd' at 2300 is a step of its own; going
// back therefore gives 'bc', then 'a', then nothing.
test('words typed in one go are one step back, and the first change never hides the beginning', () => {
  const v = verlauf('a');
  const tippen = (stand: string, jetzt: number) => v.merken(stand, true, jetzt);
  tippen('b', 1_000);
  tippen('bc', 1_600);
  tippen('bcd', 2_300);
  assert.deepEqual([v.schritt(-1), v.schritt(-1), v.schritt(-1)], ['bc', 'a', undefined]);
  assert.equal(v.schritt(1), 'bc');
  tippen('x', 2_400);
  assert.equal(v.kann(1), false, 'a new change ends what could be done again');
  assert.equal(v.schritt(-1), 'bc');
  // The second argument is `false`, so these do not count as typed in one go. 79 steps back mean
  // 80 states within reach, the current one included; '0' is a non-empty string and would not end
  // the loop.
  for (let i = 0; i < 90; i++) v.merken(String(i), false);
  let weit = 0;
  while (v.schritt(-1)) weit++;
  assert.equal(weit, 79);
});

test('two windows keep what each of them wrote', () => {
  const w = (titel: string, fragen: string[], abschnitte: string[]) => ({
    texte: { titel, unter: '' },
    fragen: fragen.map((f) => ({ f })),
    abschnitte: abschnitte.map((id) => ({ id, an: true })),
  });
  const basis = w('alt', ['eins', 'zwei'], ['a', 'b']);
  const meins = w('neu', ['eins', 'zwei!'], ['b', 'a']);
  const ihres = { ...w('alt', ['eins?', 'zwei'], ['a', 'b', 'c']), stil: 'samt' };
  // The first question comes from their side, the second from the own one, and the headline
  // changed only here. Both sides changed the sections, and there the own list wins whole: 'c'
  // does not appear. `stil` has no value on the own side or in the base, so 'samt' is kept.
  assert.deepEqual(zusammenfuehren(basis, { ...meins, stil: undefined }, ihres), {
    ...w('neu', ['eins?', 'zwei!'], ['b', 'a']),
    stil: 'samt',
  });
});

test('the operator writes the website beside its preview, and no window loses a sentence', async () => {
  const webseite = { ...vorgabe(), texte: { ...vorgabe().texte, titel: 'Live' } };
  const { basis, fragen } = await testbox({
    settings: { boxNurFotobox: false, webseite, vermietung: { name: 'Blitz & Co' } },
  });
  const { seite, fehler } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  const entwurf = async () => (await fragen('GET', '/api/webseite/entwurf')).antwort.entwurf;
  const feld = (s: Page, name: string) => s.getByRole('textbox', { name });
  const oeffnen = async (s: Page) => {
    await s.goto(`${basis}/webseiten-editor.html`);
    await s.getByRole('button', { name: 'Kopfbereich' }).click();
    await s.frameLocator('#vorschau').locator('h1').waitFor();
    return feld(s, 'Große Überschrift');
  };
  // `exact` matters: without it 'Neu gedacht' would also match a longer headline that begins with
  // it.
  const steht = (s: Page, text: string) =>
    s
      .frameLocator('#vorschau')
      .getByRole('heading', { level: 1, name: text, exact: true })
      .waitFor();

  let titel = await oeffnen(seite);
  await steht(seite, 'Live');
  await titel.fill('Neu gedacht');
  await steht(seite, 'Neu gedacht');
  await seite.getByRole('button', { name: /^Rückgängig/ }).click();
  await steht(seite, 'Live');
  await seite.keyboard.press('Control+Shift+Z');
  await steht(seite, 'Neu gedacht');

  // The tab closes in the middle of a sentence.
  await titel.fill('Neu gedacht, und mitten im');
  const zweite = await seite.context().newPage();
  // With `runBeforeUnload` the call to `close` does not wait for the page to be gone, so the event
  // is awaited too, and its listener is set before the closing begins.
  await Promise.all([seite.waitForEvent('close'), seite.close({ runBeforeUnload: true })]);
  await bis(async () => (await entwurf())?.webseite.texte.titel === 'Neu gedacht, und mitten im');
  titel = await oeffnen(zweite);
  assert.equal(await titel.inputValue(), 'Neu gedacht, und mitten im');

  // Two windows write at the same time, each without having seen the other's words.
  const dritte = await zweite.context().newPage();
  // The pattern ends at `webseite`, so requests for the draft still pass. It holds for the second
  // window alone; the third loads as usual.
  await zweite.route('**/api/webseite', (weg) => weg.abort());
  await oeffnen(dritte);
  await feld(dritte, 'Zeile darunter').fill('Aus dem dritten Fenster');
  await dritte.getByText(/^Entwurf gesichert \d/).waitFor();
  await titel.fill('Aus dem zweiten');
  await zweite.unroute('**/api/webseite');
  await zweite.getByText('In einem anderen Fenster ging es weiter.').waitFor();
  await zweite.getByText(/^Entwurf gesichert \d/).waitFor();
  const { titel: t, unter } = (await entwurf()).webseite.texte;
  assert.deepEqual([t, unter], ['Aus dem zweiten', 'Aus dem dritten Fenster']);

  const frage = await zweimalDruecken(zweite.locator('#ruecksetzen:enabled'));
  assert.equal(frage, 'Wirklich zurücksetzen?');
  await steht(zweite, 'Live');
  await zweite.getByText('Gespeichert, noch nicht im Internet').waitFor();

  // The third window stores and publishes its line without having seen the new headline.
  const veroeffentlichen = async (s: Page) => {
    await s.getByRole('button', { name: 'Veröffentlichen', exact: true }).click();
    await s.locator('#meldung').getByText('Gespeichert.').waitFor();
  };
  // Loaded before the second window publishes, so this one still has 'Live' as its headline;
  // publishing from here must not bring that back.
  await oeffnen(dritte);
  await titel.fill('Veröffentlicht');
  await veroeffentlichen(zweite);
  await feld(dritte, 'Zeile darunter').fill('Und weiter');
  await bis(async () => (await entwurf())?.webseite.texte.unter === 'Und weiter');
  await veroeffentlichen(dritte);
  const { texte } = (await fragen('GET', '/api/webseite')).antwort.webseite;
  assert.deepEqual([texte.titel, texte.unter], ['Veröffentlicht', 'Und weiter']);
  assert.deepEqual(fehler, []);
});

test('a website begins with a template, and one that could not be read is never stored as an empty one', async () => {
  const { basis } = await testbox({ settings: { boxNurFotobox: false } });
  const { seite } = await neueSeite();
  const titel = seite.frameLocator('#vorschau').getByRole('heading', { level: 1 });
  await seite.goto(`${basis}/webseiten-editor.html`);
  await seite.getByRole('button', { name: /^Kreativ/ }).click();
  await titel.getByText('Party').waitFor();
  await seite.getByRole('button', { name: /^Rückgängig/ }).click();
  await titel.getByText('Fotobox mieten').waitFor();
  await seite.getByRole('button', { name: /^Wiederholen/ }).click();
  await seite.getByText(/^Entwurf gesichert \d/).waitFor();

  // Collected only from here on, after the template's draft was stored, so the list has to stay
  // empty through the failures and the retry.
  const geschrieben: string[] = [];
  seite.on('request', (r) => {
    if (r.method() !== 'GET' && r.url().includes('/api/webseite')) geschrieben.push(r.url());
  });
  const weg = 'Die Daten ließen sich nicht laden. Läuft die Box?';
  // The last case comes with status 200 but is no JSON, so the status alone would not reveal it.
  for (const [antwort, satz] of [
    [{ status: 401 }, 'Die Gerätekennung fehlt oder stimmt nicht.'],
    [{ status: 500 }, weg],
    [{ body: '<h1>Anmelden</h1>' }, weg],
  ] as const) {
    await seite.route('**/api/webseite/entwurf', (route) => route.fulfill(antwort));
    await seite.goto(`${basis}/webseiten-editor.html`);
    if ('status' in antwort && antwort.status === 401) {
      await seite.getByRole('button', { name: 'Abbrechen' }).click();
    }
    // The sentence has to be there first: `count` does not wait, and before the page is drawn it
    // would be 0 in any case.
    await seite.getByText(satz).waitFor();
    assert.equal(await seite.getByRole('textbox').count(), 0, 'nothing to write into');
    await seite.unroute('**/api/webseite/entwurf');
  }
  // The failing route is gone by now, so the retry reaches the box and finds the template's draft
  // stored at the start, with 'Party' in its heading.
  await seite.getByRole('button', { name: 'Erneut versuchen' }).click();
  await titel.getByText('Party').waitFor();
  assert.deepEqual(geschrieben, []);
});
