/*
 * Counts events through the box's routes and directly, then compares the answers, the memory and
 * `stats.json`. The cases cover the change of day, a file that cannot be replaced for a while, the
 * limit on new kinds, and prints reported from outside.
 */
import assert from 'node:assert/strict';
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { mock, test } from 'node:test';
import { tempordner, testbox, VON_AUSSEN } from '../../test/box.ts';

test('events are counted by kind and party, past midnight too, and are on the disk when the answer comes', async () => {
  const ordner = tempordner();
  const datei = join(ordner, 'config', 'stats.json');
  const tage = Array.from({ length: 20 }, (_, i) => `2026-03-${String(i + 1).padStart(2, '0')}`);
  // Written latest day first, so the answer is right only if the route sorts the days.
  const days = Object.fromEntries(tage.reverse().map((tag) => [tag, { print: 2 }]));
  mkdirSync(join(ordner, 'config'));
  writeFileSync(datei, JSON.stringify({ days }));
  mock.timers.enable({ apis: ['Date'], now: new Date('2026-03-21T23:30') });
  const b = await testbox({ ordner });
  const zaehlen = (type?: unknown) => b.fragen('POST', '/api/stats/event', { type });

  for (const falsch of ['Share', '', undefined, 'a1']) {
    const { status, antwort } = await zaehlen(falsch);
    assert.deepEqual([status, antwort], [400, { error: 'Ungültiger Typ' }]);
  }
  // `day` is also a field of the answer and `constructor` a property that plain objects inherit;
  // the forty letters are cut to thirty.
  for (const type of ['share', 'day', 'constructor', 'x'.repeat(40)]) await zaehlen(type);
  // Half past three on the 22nd still belongs to the 21st, so nine more make ten shares.
  mock.timers.setTime(new Date('2026-03-22T03:30').getTime());
  await Promise.all(Array.from({ length: 9 }, () => zaehlen('share')));
  const gezaehlt = { share: 10, day: 1, constructor: 1, ['x'.repeat(30)]: 1 };
  assert.deepEqual(JSON.parse(readFileSync(datei, 'utf8')).days['2026-03-21'], gezaehlt);

  const { totals, last14, last30 } = (await b.fragen('GET', '/api/stats')).antwort;
  assert.deepEqual(totals, { print: 40, ...gezaehlt });
  // Twenty days from the file and the 21st: the last fourteen begin on the 8th, and thirty are not
  // there yet.
  assert.deepEqual([last14.length, last14[0].day, last30.length], [14, '2026-03-08', 21]);
  // The date wins over the count of the kind `day`.
  assert.deepEqual(last14.at(-1), { ...gezaehlt, day: '2026-03-21' });
  assert.equal(b.statistik.druckeGesamt(), 40);
  mock.timers.reset();
});

test('a virus scanner that holds the file for a moment costs no count', async (t) => {
  const b = await testbox();
  t.mock.method(performance, 'now', () => 0); // patience does not end, however slow the machine is
  const datei = b.daten.pfad('config', 'stats.json');
  await b.statistik.recordStat('print');
  rmSync(datei);
  mkdirSync(join(datei, 'belegt'), { recursive: true }); // not to be replaced
  // Fires only if the wait inside `recordStat` leaves the event loop free.
  setTimeout(() => rmSync(datei, { recursive: true }), 150);
  await b.statistik.recordStat('print');
  assert.deepEqual(JSON.parse(readFileSync(datei, 'utf8')), b.statistik.stats);
});

test('a phone invents no end of new kinds, and the known ones still count', async () => {
  const b = await testbox();
  const zaehlen = async (type: string) =>
    (await b.fragen('POST', '/api/stats/event', { type })).status;
  const buchstabe = (i: number) => String.fromCharCode(97 + i);
  await zaehlen('share');
  // The names run `aa`, `ba` and so on, all different up to 26 × 26; `share` already takes one of
  // the hundred places of the day, so the refusal comes long before.
  for (let i = 0; (await zaehlen(buchstabe(i % 26) + buchstabe(Math.floor(i / 26)))) !== 429; i++) {
    assert.ok(i < 26 * 26);
  }
  assert.equal(await zaehlen('share'), 200);
});

test('no phone takes paper off the roll that nobody printed on', async () => {
  const b = await testbox();
  const status = async (type: string) =>
    (await b.fragen('POST', '/api/stats/event', { type }, VON_AUSSEN)).status;
  assert.deepEqual([await status('print'), await status('share')], [403, 200]);
  assert.equal(b.statistik.druckeGesamt(), 0);
});
