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
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { test } from 'node:test';
import { fileURLToPath } from 'node:url';
import { Worker } from 'node:worker_threads';
import { tempordner } from '../../test/box.ts';
import { datenordner } from './speicher.ts';

const schreiber = process.env.SPEICHER_PROBE;
if (schreiber) {
  // The victim of the test below: saves one state after the other and says which were accepted.
  const daten = datenordner(schreiber);
  const datei = daten.pfad('probe.json');
  const { n } = daten.loadJson(datei, { n: 0 });
  for (let i = n + 1; ; i++) {
    daten.saveJson(datei, { n: i, last: 'x'.repeat(20_000) });
    process.stdout.write(`${i}\n`);
  }
}

test('a process killed in the middle of writing leaves the last accepted state', async () => {
  const ordner = tempordner();
  for (let runde = 0; runde < 12; runde++) {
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
    await once(kind, 'close');
    const angenommen = Number(gesagt.split('\n').at(-2));
    const daten = datenordner(ordner);
    const { n, last } = daten.loadJson(daten.pfad('probe.json'), { n: -1, last: '' });
    assert.ok(n >= angenommen, `accepted ${angenommen}, found ${n}`);
    assert.equal(last.length, 20_000);
    assert.deepEqual(daten.selbstreparaturen, []);
  }
});

test('a damaged store comes back from its backup, or is set aside', () => {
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

test('the backup holds the state before the last, and never a damaged one', () => {
  const daten = datenordner(tempordner());
  const pfad = daten.pfad('x.json');
  assert.equal(daten.loadJson(pfad, 7), 7);
  for (const wert of [1, 2, 3]) daten.saveJson(pfad, wert);
  assert.equal(readFileSync(`${pfad}.bak`, 'utf8'), '2');
  writeFileSync(pfad, '{kaputt');
  daten.saveJson(pfad, 4);
  assert.equal(readFileSync(`${pfad}.bak`, 'utf8'), '2');
  assert.deepEqual(readdirSync(daten.ordner).sort(), ['x.json', 'x.json.bak']);
});

test('a store that cannot be read for a moment is not taken for a missing one', () => {
  const daten = datenordner(tempordner());
  const pfad = daten.pfad('x.json');
  writeFileSync(`${pfad}.echt`, '{"drucker":"DS620"}');
  mkdirSync(pfad); // reading fails, as it does while another program holds the file
  const freigeben = `
    const { rmdirSync, renameSync } = require('node:fs');
    setTimeout(() => { rmdirSync(${JSON.stringify(pfad)});
      renameSync(${JSON.stringify(`${pfad}.echt`)}, ${JSON.stringify(pfad)}); }, 200);`;
  new Worker(freigeben, { eval: true });
  assert.deepEqual(daten.loadJson(pfad, {}), { drucker: 'DS620' });
});

test('a store that stays unreadable is set aside before the first save', () => {
  const daten = datenordner(tempordner());
  const pfad = daten.pfad('x.json');
  mkdirSync(pfad);
  assert.deepEqual(daten.loadJson(pfad, {}), {});
  rmdirSync(pfad);
  writeFileSync(join(daten.ordner, 'alt'), '{"drucker":"DS620"}');
  renameSync(join(daten.ordner, 'alt'), pfad);
  daten.saveJson(pfad, { neu: true });
  assert.equal(readFileSync(`${pfad}.kaputt`, 'utf8'), '{"drucker":"DS620"}');
});
