/*
 * Checks the help texts from two sides. The first three tests work on the data and the search
 * functions alone and tie the answers to the settings tables and the menu, so a label renamed
 * there fails here until the answer follows. The other three open the help pages in a browser and
 * end by requiring that the page reported no errors. Several counts of articles and topics are
 * written out in the page tests, so a new article means changing them as well.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';
import { VLMenue } from '../cockpit/seite/menue.ts';
import { EINFACH, SEITENBEREICHE } from '../einstellungen/seite/zeilen/tabellen.ts';
import { GERUEST } from './gemeinsam/daten.ts';
import { hilfeFinden, hilfezahl, vlHilfe, zerlegen } from './gemeinsam/hilfe.ts';

const WEB = { settings: { werbeseitenAufBox: true } };
const EINSTELLUNGEN = 'Booth-Einstellungen';
/**
 * Used in two ways: as a name that answers may quote, and as the quote that an answer needs when
 * its row is not in EINFACH.
 */
const ALLE_ZEIGEN = 'Alle zeigen';

test('what an answer quotes is called so in the settings or the menu', () => {
  // The names written out here are accepted as they stand; the rest follows the tables by itself.
  const namen = new Set([
    ALLE_ZEIGEN,
    'Event-Check',
    'Auswahl',
    'Ändern',
    'Beenden',
    'Fotos ansehen',
    'USB-Paket für den Kunden',
    'Velmaris beenden',
    ...SEITENBEREICHE.flatMap(({ name, tabs, karten }) => [
      name,
      ...tabs,
      ...karten.flatMap(({ zeilen }) => zeilen.map(({ label }) => label)),
    ]),
    ...VLMenue.box.flatMap(({ name, punkte }) => [name, ...punkte.map((p) => p.name)]),
  ]);
  // One list of quotes per article, because the later checks ask which names occur together in the
  // same answer. Only text between „ and “ counts as a quote.
  const antworten = vlHilfe.flatMap(({ artikel }) =>
    artikel.map(({ a }) => [...a.matchAll(/„([^“]+)“/g)].map(([, name]) => name!)),
  );
  const zitate = antworten.flat();
  // Without this, a pattern that matches nothing would leave an empty list and the next check
  // would pass.
  assert.ok(zitate.length > 40);
  assert.deepEqual(
    zitate.filter((name) => !namen.has(name)),
    [],
  );
  const bereiche = SEITENBEREICHE.map(({ name }) => name);
  // Each a is a list of quotes, so includes compares whole names and not parts of a text.
  assert.deepEqual(
    antworten.filter((a) => bereiche.some((b) => a.includes(b)) && !a.includes(EINSTELLUNGEN)),
    [],
    'the menu has none of these areas',
  );
  const verdeckt = SEITENBEREICHE.flatMap(({ name, karten }) =>
    karten
      .flatMap(({ zeilen }) => zeilen)
      .flatMap(({ id, label }) => (EINFACH.has(id) ? [] : [[name, label] as const])),
  );
  assert.deepEqual(
    verdeckt.filter(([bereich, zeile]) =>
      antworten.some((a) => a.includes(bereich) && a.includes(zeile) && !a.includes(ALLE_ZEIGEN)),
    ),
    [],
    'an answer has to say how its row comes into view',
  );
  assert.deepEqual(
    [hilfezahl(vlHilfe), vlHilfe.length],
    [GERUEST.hilfeArtikel, GERUEST.hilfeKategorien],
  );
});

test('the search takes a text as it was typed, and forgives only when nothing holds it', () => {
  const gruppen = [
    { name: 'A', artikel: [{ q: 'Papier?', a: 'Rolle größer wählen' }] },
    { name: 'B', artikel: [{ q: 'Rolle', a: 'Drucker und Papierfach' }] },
  ];
  // The first entry is the search, the others are the groups expected, in order; a lone entry
  // expects none. 'papier? rolle' finds its words across question and answer, and 'Druckre' still
  // reaches Drucker.
  for (const [suche, ...gefunden] of [
    ['', 'A', 'B'],
    [' ROLLE ', 'A', 'B'],
    ['papier? rolle', 'A'],
    ['groesser', 'A'],
    ['fach drucker', 'B'],
    ['Druckre', 'B'],
    ['??'],
    ['Quittenmus'],
  ]) {
    const namen = hilfeFinden(gruppen, suche!).map(({ name }) => name);
    assert.deepEqual(namen, gefunden, suche);
  }
  // Hits sit at the odd places and keep their own spelling; the empty strings hold that rhythm
  // when a hit comes first or two touch.
  assert.deepEqual(zerlegen('Papierpapier <b>', 'PAPIER'), ['', 'Papier', '', 'papier', ' <b>']);
});

test('who asks in a sentence, or in words of his own, is answered', () => {
  const fragen = [
    ['warum druckt sie nicht', 'Welche Drucker findet die Box?'],
    ['Fotos für das Brautpaar', 'Wie lange bleiben die Bilder online?'],
    ...['sperren', 'Feier beenden', 'Programm beenden', 'herunterfahren'].map((frage) => [
      frage,
      'Was ist vor und nach der Feier zu tun?',
    ]),
  ];
  for (const [frage, antwort] of fragen) {
    // The expected article has to come first in the first group; if nothing is found, the value is
    // undefined and the comparison fails.
    assert.equal(hilfeFinden(vlHilfe, frage!)[0]?.artikel[0]?.q, antwort, frage);
  }
});

test('the operator chooses a topic or searches all of them', async () => {
  const b = await testbox(WEB);
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/hilfe.html`);
  const treffer = (text: string) =>
    seite.locator('#treffer').getByText(text, { exact: true }).waitFor();
  const reiter = (name: string) => seite.getByRole('tab', { name });
  const artikel = seite.locator('.hi-art');
  const suche = seite.getByLabel('Hilfe durchsuchen');
  await treffer('3 Antworten');

  // The page opens on the first topic. One step left leads to Alle, and another wraps round to the
  // last topic, Abo.
  await reiter('Erste Schritte').press('ArrowLeft');
  await treffer('24 Antworten in 6 Themen');
  assert.equal(await seite.locator('.hi-gruppe').count(), 6);
  await reiter('Alle').press('ArrowLeft');
  await treffer('4 Antworten');
  assert.equal(await reiter('Abo').getAttribute('aria-selected'), 'true');

  await suche.fill('countdown');
  // Typing leaves the chosen topic and searches all of them.
  assert.equal(await reiter('Alle').getAttribute('aria-selected'), 'true');
  const offen = await artikel.evaluateAll((alle: HTMLDetailsElement[]) => alle.map((a) => a.open));
  assert.deepEqual(
    offen,
    offen.map((_, n) => n === 0),
  );
  const worte = await seite.locator('mark').allTextContents();
  assert.ok(worte.length > 0 && worte.every((wort) => wort.toLowerCase() === 'countdown'));
  // The blanks are trimmed, and the tag has to appear as plain text in the message.
  await suche.fill(' <b>Quittenmus ');
  await seite.getByText('Nichts gefunden zu „<b>Quittenmus“.').waitFor();
  await treffer('0 Antworten');

  await seite.goto(`${b.basis}/hilfe.html?q=Selfie`);
  // innerText rejects a locator with several matches, so this also requires exactly one open
  // article.
  assert.match(await seite.locator('.hi-art[open]').innerText(), /Selfie/);
  // Blocks the script with the texts, then reloads: the page has to say so without raising an
  // error.
  await seite.route('**/vl/hilfe-inhalt.js', (r) => r.abort());
  await seite.reload();
  await seite.getByText('Die Hilfetexte konnten nicht geladen werden').waitFor();
  assert.deepEqual(fehler, []);
});

test('visitors read the help centre with and without scripts', async () => {
  const b = await testbox(WEB);
  const { seite: ohne } = await neueSeite({ javaScriptEnabled: false });
  await ohne.goto(`${b.basis}/hilfe`);
  await ohne.getByText('Jede Box kostet 39').waitFor();

  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/hilfe`);
  const stand = (text: string) =>
    seite.locator('[data-vl-aus="trefferT"]').getByText(text, { exact: true }).waitFor();
  const suche = seite.getByLabel('Hilfe durchsuchen');
  const offene = seite.locator('.artb[aria-expanded="true"]');
  await stand('24 Artikel');
  await seite.getByRole('button', { name: 'Druck und Vorlagen' }).press('Enter');
  await stand('4 Artikel');
  await seite.getByRole('button', { name: 'zwei Streifen' }).press('Enter');
  await seite.getByText('schaltest „Zwei Streifen pro Blatt“ ein').waitFor();
  // Focus must still be on the button after its article has opened, or keyboard users would lose
  // their place.
  assert.ok(await offene.evaluate((knopf) => knopf === document.activeElement));
  // Here the search stays inside the chosen topic; once it is emptied, the same 4 articles return,
  // all closed.
  await suche.fill('Selfie');
  await seite.getByText('Dazu steht hier nichts.').waitFor();
  await seite.getByRole('button', { name: 'Suche leeren' }).click();
  await stand('4 Artikel');
  assert.equal(await offene.count(), 0);
  assert.deepEqual(fehler, []);
});

test('each article of the older help page has its own address', async () => {
  const b = await testbox(WEB);
  const { seite, fehler } = await neueSeite();
  await seite.goto(`${b.basis}/help.html`);
  const titel = (name: string) => seite.getByRole('heading', { level: 1, name }).waitFor();
  await titel('System starten & Cockpit');
  assert.equal(await seite.locator('#pfad').innerText(), 'Anleitungen › Erste Schritte');
  const suche = seite.getByPlaceholder('Suchen …');
  await suche.fill(' DRUCKER ');
  await seite.locator('.art-link', { hasText: 'Drucker einrichten' }).click();
  await titel('Drucker einrichten');
  assert.equal(new URL(seite.url()).hash, '#print');
  await suche.fill('Quittenmus');
  assert.equal(await seite.locator('.art-link').count(), 0);
  // A search without hits empties the list but leaves the article being read in place.
  await titel('Drucker einrichten');
  assert.deepEqual(fehler, []);
});
