/*
 * Tests how errors are collected, from cleaning their texts to the file they end up in. Most tests
 * start a box of their own, feed its collector directly or through requests, and then look at the
 * entries, the file or the support answer. Several restart the box to see what survives. The last
 * test adds listeners to the test process itself and has to clear up after itself.
 */
import assert from 'node:assert/strict';
import type { EventEmitter } from 'node:events';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { hostname, userInfo } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';
import { tempordner, testbox, VON_AUSSEN } from '../../test/box.ts';
import { bereinigen } from './bereinigen.ts';
import type { Stoerung } from './gemeinsam/stoerung.ts';
import { prozessfehlerSammeln } from './prozessfehler.ts';
import { supportstand } from './stand.ts';
import { wache } from './wache.ts';

test('nothing personal stays in a text', () => {
  // Takes the machine's or the user's own name, whichever first has three characters or more. If
  // neither has, the ellipsis stands in, and its row below holds without testing anything.
  const eigener = [hostname(), userInfo().username].find((name) => name.length >= 3) ?? '…';
  // Each pair is a text and what must be left of it. The second row has doubled backslashes, as
  // paths look inside JSON, and the last one shows that a missing text becomes an empty one.
  const faelle = [
    ['C:\\Users\\Erika Muster\\x.js', 'C:\\Users\\…\\x.js'],
    ['"D:\\\\Benutzer\\\\erika\\\\x"', '"D:\\\\Benutzer\\\\…\\\\x"'],
    ['/home/erika/box/x.js', '/home/…/box/x.js'],
    ['Mail an erika.muster+box@post.example.de ging nicht', 'Mail an [E-Mail] ging nicht'],
    ['Schlüssel VELMARIS-0A1B2C3D', 'Schlüssel [Schlüssel]'],
    ['authorization: Bearer abcdefgh.ijk', 'authorization: Bearer [Schlüssel]'],
    ['GET /x?a=1&token=geheim&b=2', 'GET /x?a=1&token=[…]&b=2'],
    ['{"passwort": "geheim", "b": 2}', '{"passwort": "[…]", "b": 2}'],
    ['pin=1234', 'pin=[…]'],
    ['Foto 0123456789abcdef01234567 fehlt', 'Foto [Kennung] fehlt'],
    [`sig ${'aZ9_'.repeat(12)}==`, 'sig [Kennung]'],
    ['bild data:image/png;base64,iVBORw0KGgo= da', 'bild [Daten] da'],
    [`Rechner ${eigener.toUpperCase()} weg`, 'Rechner … weg'],
    [undefined, ''],
  ];
  for (const [text, rein] of faelle) assert.equal(bereinigen(text), rein);
  assert.equal(bereinigen('a b c d e', 3), 'a b …');
  // A key that the reading limit cuts in two is none any more, and must not show its first half.
  const viel = `${'wort '.repeat(1599)}VELMARIS-0A1B2C3D4E5F`;
  // The filler is 1599 times 5, or 7995 characters, and the key takes the next 21, so a cut soon
  // after its start leaves only a piece of it. The output limit of a million is far too high to do
  // the cutting.
  assert.doesNotMatch(bereinigen(viel, 1e6), /VELM/);
});

test('the same error counts, however often it comes', async () => {
  const b = await testbox();
  for (let i = 0; i < 1000; i++) {
    // File name, duration and line number differ in every round, yet all must fall into one entry.
    // Only round 5 is critical, and the 994 milder ones after it must not lower the entry again.
    b.sammler.erfassen({
      text: `Bild "foto${i}.jpg" nach ${i} ms nicht da`,
      stapel: `Error: x\n    at laden (/srv/a/box.js:${i}:7)`,
      schwere: i === 5 ? 'kritisch' : 'info',
    });
  }
  const [eintrag, ...weitere] = b.sammler.eintraege();
  assert.deepEqual([eintrag?.zahl, eintrag?.schwere, weitere.length], [1000, 'kritisch', 0]);

  // Turning this object into a string throws a TypeError, because its toString is no function and
  // its valueOf gives back the object.
  const kaputt = { toString: null } as unknown;
  assert.equal(
    b.sammler.erfassen({ text: kaputt }),
    null,
    'nothing that it is given makes it throw',
  );

  const danach = await b.neustart();
  assert.equal(danach.sammler.eintraege()[0]?.zahl, 1000);
});

test('memory and file stay bounded, and the newest errors stay', async () => {
  const b = await testbox();
  // Writes a number in letters, 599 as "fjj". Errors that differ only in digits count as the same
  // one, so with plain numbers the 600 would not become separate entries.
  const buchstaben = (i: number) => String(i).replace(/\d/g, (z) => 'abcdefghij'[Number(z)]!);
  for (let i = 0; i < 600; i++) {
    // Makes 1400 characters but 2100 bytes, as ä takes two in UTF-8. Five hundred such stacks kept
    // whole would be 1,050,000 bytes, just over the 1,048,576 that the file may have.
    const lang = 'ä '.repeat(700);
    b.sammler.erfassen({ text: `Fehler ${buchstaben(i)}`, stapel: lang, zeit: 1000 + i });
  }
  assert.equal(b.sammler.eintraege().length, 500);
  b.sammler.jetztSchreiben();
  const text = readFileSync(b.daten.pfad('config', 'fehler.jsonl'), 'utf8');
  assert.ok(Buffer.byteLength(text) <= 1024 * 1024);
  // The last line must be the newest error, number 599; room is made at the cost of older ones.
  assert.match(text.trim().split('\n').at(-1)!, /Fehler fjj"/);
});

test('failed requests are told with the steps before them, without what they carried', async () => {
  const b = await testbox();
  await b.fragen('POST', '/api/control?key=geheim', { action: 'home' });
  // Sent with fetch itself, so that the body can be broken JSON and the request fails.
  await fetch(`${b.basis}/api/photos/velmaris_1_ab`, {
    method: 'DELETE',
    headers: { 'Content-Type': 'application/json' },
    body: '{kaputt',
  });
  const { quelle, art, text, schritte } = b.sammler.eintraege()[0]!;
  assert.deepEqual([quelle, art], ['server', 'route']);
  // The route's pattern stands in the text, not the photo's name from the address.
  assert.match(text, /^DELETE \/api\/photos\/:id: /);
  // The earlier request is told as a step without its query, so the key in it is gone. The failed
  // request is not a step of its own.
  assert.deepEqual(
    schritte.map(({ t }) => t),
    ['POST /api/control'],
  );
});

test('page errors come from every device, but only so many a minute', async (t) => {
  const b = await testbox();
  t.mock.method(performance, 'now', () => 0); // all within the minute, however slow the machine is
  const melden = (text: string) =>
    b.fragen(
      'POST',
      '/api/support/fehler',
      { text, seite: '/booth.html?key=x#y', ort: '/booth.js:1:2', schritte: ['Seite /a'] },
      VON_AUSSEN,
    );
  const antworten = [];
  for (let i = 0; i < 31; i++) antworten.push((await melden(`Nummer ${i}`)).status);
  // Counted from zero, these are the 30th report, which is still taken, and the 31st, which is
  // turned away.
  assert.deepEqual([antworten[29], antworten[30]], [200, 429]);
  const { antwort } = await b.fragen('GET', '/api/support/stand');
  assert.equal(antwort.eintraege.length, 1);
  // The thirty texts differ only in their number and make one entry, which keeps the first text.
  // The page's address has lost its query and hash.
  assert.equal(antwort.eintraege[0].zahl, 30);
  assert.equal(antwort.eintraege[0].text, '/booth.html: Nummer 0');
  // A device outside may report errors but not read them.
  assert.equal((await b.fragen('GET', '/api/support/stand', undefined, VON_AUSSEN)).status, 401);
});

test('crashes and hangs that others wrote down are read once', async () => {
  const ordner = tempordner();
  mkdirSync(join(ordner, 'config'));
  mkdirSync(join(ordner, 'app'));
  const zeit = Date.now() - 5000;
  const anlaeufe = [{ zeit, art: 'programm', grund: 'Speicher von erika@post.example' }];
  writeFileSync(join(ordner, 'config', 'wiederanlauf.json'), JSON.stringify({ anlaeufe }));
  // Only the middle line may become an entry: the first has no time, and the last tells of no
  // restart.
  writeFileSync(
    join(ordner, 'config', 'waechter.log'),
    'ohne Zeit neu gestartet\n2026-01-02T03:04:05.678Z App neu gestartet\n2026-01-02T03:04:06Z wacht\n',
  );
  writeFileSync(join(ordner, 'app', 'rueckfall.log'), '2026-01-02T03:04:05Z 1.2.3 wirft\n');

  // Started only now, with the files already in its folder, as after a crash.
  const b = await testbox({ ordner });
  const { antwort } = await b.fragen('GET', '/api/support/stand');
  assert.deepEqual(
    antwort.eintraege.map((e: { art: string; zahl: number }) => [e.art, e.zahl]),
    [
      ['absturz', 1],
      ['haenger', 1],
      ['update-rueckfall', 1],
    ],
  );
  assert.deepEqual(antwort.absturz, { zeit, grund: 'Speicher von [E-Mail]', gesehen: false });
  await b.fragen('POST', '/api/support/absturz-gesehen');

  // The same files are still there after the restart. Counts that stay at one show that they were
  // not taken in twice, and the crash stays marked as seen.
  const danach = (await (await b.neustart()).fragen('GET', '/api/support/stand')).antwort;
  assert.equal(danach.absturz, null);
  assert.ok(danach.eintraege.every((e: { zahl: number }) => e.zahl === 1));
});

test('what is wrong with the box is told when it begins, not every minute', async () => {
  const b = await testbox();
  let liste: Partial<Stoerung>[] = [];
  let pruefen = async () => {};
  wache(
    {
      daten: b.daten,
      plan: {
        ...b.plan,
        // Keeps the task instead of setting a timer, so the test can run each check itself.
        alle: (_, aufgabe) => {
          pruefen = aufgabe as typeof pruefen;
        },
      },
      sammler: b.sammler,
      stoerungen: { stoerungen: () => liste as Stoerung[], beiWarnung: () => {} },
    },
    supportstand(b),
  );
  const drucker = { art: 'drucker', text: '„B" hat übernommen.' } as const;
  // Four checks in a row: the printer trouble begins, goes on, ends and begins again. That makes
  // two beginnings and so a count of 2. The absturz in the last round must add no entry.
  for (const stand of [[drucker], [drucker], [], [drucker, { art: 'absturz' } as const]]) {
    liste = stand;
    await pruefen();
  }
  // Entries of the kind platz are left out, so they cannot change the result.
  const [eintrag, ...weitere] = b.sammler.eintraege().filter(({ art }) => art !== 'platz');
  assert.deepEqual(
    [eintrag?.zahl, eintrag?.behoben, weitere.length],
    [2, 'automatisch: Ersatzdrucker übernimmt', 0],
  );
});

test('an error that nobody caught is on the disk before the process ends', async (t) => {
  const b = await testbox();
  prozessfehlerSammeln(b.sammler);
  // The listener belongs to the whole process and would outlive this test.
  t.after(() => process.removeAllListeners('uncaughtExceptionMonitor'));
  const datei = b.daten.pfad('config', 'fehler.jsonl');
  // Calls the listeners as Node would, but without a real uncaught error, which would end the test
  // run.
  const werfen = (fehler: Error) =>
    (process as EventEmitter).emit('uncaughtExceptionMonitor', fehler, 'uncaughtException');
  werfen(new Error('Alles vorbei'));
  // Read with no await in between, so only a write that was finished at once can pass.
  assert.match(readFileSync(datei, 'utf8'), /"art":"ausnahme","schwere":"kritisch".*Alles vorbei/);

  // A full disk is left alone; counting goes on in memory.
  werfen(Object.assign(new Error('voll'), { code: 'ENOSPC' }));
  // The full disk reported just before makes every write return early, so this error reaches
  // memory alone. The three entries are the first error, the full disk and this one.
  werfen(new Error('Danach'));
  assert.doesNotMatch(readFileSync(datei, 'utf8'), /Danach/);
  assert.equal(b.sammler.eintraege().length, 3);
});
