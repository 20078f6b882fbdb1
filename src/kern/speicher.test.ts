/*
 * Puts the JSON stores and the whole-file writer through crashes, damaged text, held files and
 * simultaneous writes, in fresh temporary folders, and then looks at what is on the disk. The file
 * has two roles: started with `SPEICHER_PROBE`, it saves without end and never reaches the tests;
 * otherwise it registers them, and the first one starts it again in the other role. Held files are
 * played by links, folders and errors, long waits by replaced clocks and pauses.
 */
import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmdirSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { fileURLToPath } from 'node:url';
import { tempordner } from '../../test/box.ts';
import { dateiSchreiben, datenordner, halbesEntfernen } from './speicher.ts';

const schreiber = process.env.SPEICHER_PROBE;
if (schreiber) {
  // The victim of the test below: saves one state after the other and says which were accepted.
  const daten = datenordner(schreiber);
  const datei = daten.pfad('probe.json');
  const { n } = daten.loadJson(datei, { n: 0 });
  for (let i = n + 1; ; i++) {
    daten.saveJson(datei, { n: i, last: 'x'.repeat(20_000) });
    // Printed only after `saveJson` has returned, so each number on the pipe stands for a state
    // that must survive the kill.
    process.stdout.write(`${i}\n`);
  }
}

test('a process killed in the middle of writing leaves the last accepted state', async () => {
  async function steckerZiehen() {
    const ordner = tempordner();
    const kind = spawn(process.execPath, [fileURLToPath(import.meta.url)], {
      env: { ...process.env, SPEICHER_PROBE: ordner, NODE_TEST_CONTEXT: undefined },
      stdio: ['ignore', 'pipe', 'inherit'],
    });
    let gesagt = '';
    kind.stdout.on('data', (stueck) => {
      gesagt += stueck;
    });
    await once(kind.stdout, 'data');
    setTimeout(() => kind.kill('SIGKILL'), Math.random() * 30);
    // `close` comes after the pipe has ended; `exit` could come before the last numbers are read.
    await once(kind, 'close');
    // The output ends in a line break, so the last piece is empty: after 1 and 2 the pieces are 1,
    // 2 and nothing, and the one before last is 2.
    const angenommen = Number(gesagt.split('\n').at(-2));
    const daten = datenordner(ordner);
    const { n, last } = daten.loadJson(daten.pfad('probe.json'), { n: -1, last: '' });
    // The kill may fall between the rename and the output: 7 accepted and 8 found is right, 6
    // found would be a loss.
    assert.ok(n >= angenommen, `accepted ${angenommen}, found ${n}`);
    assert.equal(last.length, 20_000);
    assert.deepEqual(daten.selbstreparaturen, []);
  }
  await Promise.all(Array.from({ length: 12 }, steckerZiehen));
});

test('a damaged store comes back from its backup, or is set aside', () => {
  // An empty file is no JSON and so counts as damaged. The default is a string, so no kind is
  // compared and the list `[1]` is accepted from the backup.
  const faelle = [
    { datei: '', sicherung: '{"gut":1}', ergebnis: { gut: 1 }, wie: 'Sicherung eingespielt' },
    { datei: '{"ab', sicherung: '[1]', ergebnis: [1], wie: 'Sicherung eingespielt' },
    { datei: '{"ab', sicherung: '{"a', ergebnis: 'vorgabe', wie: 'auf Vorgaben zurück' },
    { datei: '{"ab', sicherung: null, ergebnis: 'vorgabe', wie: 'auf Vorgaben zurück' },
  ];
  for (const { datei, sicherung, ergebnis, wie } of faelle) {
    const daten = datenordner(tempordner());
    const pfad = daten.pfad('x.json');
    writeFileSync(pfad, datei);
    if (sicherung !== null) writeFileSync(`${pfad}.bak`, sicherung);
    assert.deepEqual(daten.loadJson<unknown>(pfad, 'vorgabe'), ergebnis);
    assert.equal(readFileSync(`${pfad}.kaputt`, 'utf8'), datei);
    assert.equal(existsSync(pfad), ergebnis !== 'vorgabe');
    assert.deepEqual(
      daten.selbstreparaturen.map((r) => [r.was, r.wie]),
      [['x.json', wie]],
    );
  }
});

test('a store of the wrong kind is damaged, and a backup counts also where nothing can be written', () => {
  const daten = datenordner(tempordner());
  for (const [datei, vorgabe] of [
    ['null', {}],
    ['[]', {}],
    ['{}', []],
    ['7', []],
  ] as const) {
    const pfad = daten.pfad('x.json');
    writeFileSync(pfad, datei);
    assert.equal(daten.loadJson<unknown>(pfad, vorgabe), vorgabe, datei);
  }
  const pfad = daten.pfad('y.json');
  writeFileSync(pfad, '{"drucker"');
  writeFileSync(`${pfad}.bak`, '{"drucker":"DS620"}');
  // A folder in the way makes the copy to `.kaputt` fail; `loadJson` still has to answer with the
  // backup.
  mkdirSync(join(`${pfad}.kaputt`, 'belegt'), { recursive: true });
  assert.deepEqual(daten.loadJson(pfad, {}), { drucker: 'DS620' });
});

test('the backup holds the state before the last, and never a damaged one', () => {
  const daten = datenordner(tempordner());
  const pfad = daten.pfad('x.json');
  assert.equal(daten.loadJson(pfad, 7), 7);
  for (const wert of [1, 2, 3]) daten.saveJson(pfad, wert);
  assert.equal(readFileSync(`${pfad}.bak`, 'utf8'), '2');
  // The size goes from 1 byte to 7, so the stamp of the last own write no longer fits and
  // `saveJson` parses the file before it may become the backup.
  writeFileSync(pfad, '{kaputt');
  daten.saveJson(pfad, 4);
  assert.equal(readFileSync(`${pfad}.bak`, 'utf8'), '2');
  assert.deepEqual(readdirSync(daten.ordner).sort(), ['x.json', 'x.json.bak']);
});

test('a store that another program holds for a moment is neither missing nor lost', (t) => {
  const daten = datenordner(tempordner());
  const pfad = daten.pfad('x.json');
  // The other program lets go while the box waits for it.
  let loslassen = () => {};
  // `loadJson` and `saveJson` block, so the pause between two tries is the only moment in which
  // the test can act.
  t.mock.method(Atomics, 'wait', () => {
    loslassen();
    return 'timed-out';
  });

  writeFileSync(`${pfad}.echt`, '{"drucker":"DS620"}');
  symlinkSync('x.json', pfad); // leads to itself: there, but not to be read
  loslassen = () => renameSync(`${pfad}.echt`, pfad);
  assert.deepEqual(daten.loadJson(pfad, {}), { drucker: 'DS620' });

  rmSync(pfad);
  mkdirSync(join(pfad, 'belegt'), { recursive: true }); // not to be replaced
  loslassen = () => rmSync(pfad, { recursive: true });
  daten.saveJson(pfad, { drucker: 'DS820' });
  assert.deepEqual(daten.loadJson(pfad, {}), { drucker: 'DS820' });
});

test('what an earlier run left half written goes; what this one is writing stays', async () => {
  const ordner = tempordner();
  const rahmen = join(ordner, 'roh', 'a.jpg');
  mkdirSync(rahmen, { recursive: true });
  // The first name carries the mark of another run, `012345`; the second lacks the twelve hex
  // digits and must stay.
  for (const name of ['0.jpg.0123456789ab.tmp', 'of another program.tmp']) {
    writeFileSync(join(rahmen, name), 'half');
  }
  // The callback runs when the temporary file is complete but not yet renamed, so the sweep meets
  // a file of this very run; were it deleted, the rename would fail.
  await dateiSchreiben(join(rahmen, '1.jpg'), 'whole', async (von, nach) => {
    await halbesEntfernen(ordner);
    renameSync(von, nach);
  });
  assert.deepEqual(readdirSync(rahmen).sort(), ['1.jpg', 'of another program.tmp']);
});

test('a photo that a virus scanner holds for seconds is stored', async (t) => {
  const datei = join(tempordner(), 'bild.jpg');
  let jetzt = 0;
  t.mock.method(performance, 'now', () => jetzt);
  // Patience ends at 10000 on this clock. The first try fails at 3000, the second succeeds at
  // 6000; with the usual 1000 the first error would be final.
  await dateiSchreiben(datei, 'a picture', (von, nach) => {
    jetzt += 3000;
    if (jetzt < 6000) throw Object.assign(new Error('held'), { code: 'EPERM' });
    renameSync(von, nach);
  });
  assert.equal(readFileSync(datei, 'utf8'), 'a picture');
});

test('a store that stays unreadable is set aside before the first save', () => {
  const daten = datenordner(tempordner());
  const gesichert = daten.pfad('gesichert.json');
  // A folder cannot be read as a file, and the error is not `ENOENT`, so the store counts as
  // unreadable, not as missing.
  mkdirSync(gesichert);
  writeFileSync(`${gesichert}.bak`, '{"drucker":"DS620"}');
  assert.deepEqual(daten.loadJson(gesichert, {}), { drucker: 'DS620' });
  // Once readable again, the old text is copied to `.kaputt`; if it is still a folder, the copy
  // fails and it is moved there.
  for (const wiederLesbar of [true, false]) {
    const pfad = daten.pfad(`${wiederLesbar}.json`);
    mkdirSync(pfad);
    assert.deepEqual(daten.loadJson(pfad, {}), {});
    if (wiederLesbar) {
      rmdirSync(pfad);
      writeFileSync(pfad, '{"drucker":"DS620"}');
    }
    daten.saveJson(pfad, { neu: true });
    assert.deepEqual(daten.loadJson(pfad, {}), { neu: true });
    if (wiederLesbar) assert.equal(readFileSync(`${pfad}.kaputt`, 'utf8'), '{"drucker":"DS620"}');
    else assert.ok(existsSync(`${pfad}.kaputt`));
  }
});

test('two requests that write the same file leave one of them, whole', async () => {
  const ordner = tempordner();
  const datei = join(ordner, 'bild.jpg');
  const inhalte = ['a', 'b', 'c', 'd'].map((zeichen) => zeichen.repeat(2_000_000));
  // Each call writes under its own random temporary name; which rename comes last is open, but no
  // mixture can result.
  await Promise.all(inhalte.map((inhalt) => dateiSchreiben(datei, inhalt)));
  assert.ok(inhalte.includes(readFileSync(datei, 'utf8')));
  assert.deepEqual(readdirSync(ordner), ['bild.jpg']);
});
