/*
 * Tests the list of current faults and the warnings of an unattended booth through their HTTP
 * routes. Faults are planted straight into the state objects of the box, which the list reads anew
 * at each request, and the ages are shifted by hand instead of waiting.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { bis } from '../../test/bis.ts';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { erlauben } from '../kern/wiederanlauf.ts';

test('what is wrong now, each with the next step, and only while it is fresh', async () => {
  const b = await testbox();
  const arten = async () =>
    (await b.fragen('GET', '/api/stoerungen')).antwort.stoerungen.map(
      (s: { art: string }) => s.art,
    );
  assert.deepEqual((await b.fragen('GET', '/api/stoerungen')).antwort, {
    zahl: 0,
    inOrdnung: true,
    stoerungen: [],
  });
  // Leaves one crash on record in the data folder, which is where the list looks for it.
  erlauben(b.daten.ordner, 'programm', 'x');
  const ausfall = { zeit: Date.now(), name: 'DS620', grund: 'x', ersetztDurch: 'QW410' };
  Object.assign(b.auftraege.druckerAusfall, ausfall);
  Object.assign(b.kamera.kameraAusfaelle, { zahl: 2, zuletzt: Date.now() });
  assert.deepEqual(await arten(), ['kamera', 'drucker', 'absturz']);
  const texte = b.stoerungen.stoerungen().map(({ text }) => text);
  assert.equal(texte[1], 'Drucker „DS620" druckt nicht. „QW410" hat übernommen.');
  // Sixteen minutes lie just outside the window of fifteen, once in the past and once in the
  // future. The crash has no such limit here and remains.
  b.auftraege.druckerAusfall.zeit = Date.now() - 16 * 60_000;
  b.kamera.kameraAusfaelle.zuletzt = Date.now() + 16 * 60_000;
  assert.deepEqual(await arten(), ['absturz']);
});

test('a booth without anybody beside it warns, once for each matter', async () => {
  const b = await testbox({ settings: { ohneBetreuer: { an: true } } });
  const warnen = (art: string, wert: unknown, text = 'x'.repeat(500)) =>
    b.fragen('POST', '/api/betreuer-warnung', { art, wert, text });
  assert.equal((await warnen('hunger', 1)).status, 400);
  // The second papier warning replaces the first and moves to the front, and 'leer' is no number
  // and becomes 0. Texts of 500 characters are cut to 200.
  await warnen('papier', 12);
  await warnen('akku', 'leer');
  await warnen('papier', 3);
  const { an, warnungen } = (await b.fragen('GET', '/api/betreuer-warnung')).antwort;
  assert.equal(an, true);
  assert.deepEqual(
    warnungen.map((w: { art: string; wert: number; text: string }) => [
      w.art,
      w.wert,
      w.text.length,
    ]),
    [
      ['papier', 3, 200],
      ['akku', 0, 200],
    ],
  );
  assert.equal(
    (await b.fragen('DELETE', '/api/betreuer-warnung', undefined, VON_AUSSEN)).status,
    401,
  );
  // Seen are those that stood on the page, and not what came in since.
  const { zeit } = warnungen[0];
  // The deletion keeps what is strictly later than zeit. Without this wait, the next warning could
  // carry the same millisecond and vanish with the others.
  await bis(() => new Date().toISOString() > zeit);
  await warnen('sprache', 0);
  await b.fragen('DELETE', `/api/betreuer-warnung?bis=${zeit}`);
  const neue = (await b.fragen('GET', '/api/betreuer-warnung')).antwort.warnungen;
  assert.deepEqual(
    neue.map(({ art }: { art: string }) => art),
    ['sprache'],
  );
  // Without a time, the whole list goes.
  await b.fragen('DELETE', '/api/betreuer-warnung');
  assert.deepEqual((await b.fragen('GET', '/api/betreuer-warnung')).antwort.warnungen, []);
});
