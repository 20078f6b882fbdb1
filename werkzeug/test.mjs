// npm test              style, types, build, then every test
// npm test -- fotos      only the tests whose path contains "fotos", once, without the checks before
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { browserHolen } from './browser.mjs';
import { dateienUnter } from './dateien.mjs';
import { lauf, paketeHolen, WURZEL } from './einrichten.mjs';

const auswahl = process.argv.slice(2);
const beginn = performance.now();
const schritt = (was) =>
  console.log(`— ${was} (${((performance.now() - beginn) / 1000).toFixed(1)} s)`);

paketeHolen();
browserHolen();
const { bauen, skripteBauen } = await import('./bau.mjs');

if (auswahl.length === 0) {
  schritt('style and types');
  lauf(process.execPath, ['werkzeug/check.mjs']);
}
schritt('build');
await bauen();
const tests = ['src', 'test']
  .flatMap((ordner) => dateienUnter(ordner, (d) => d.endsWith('.test.ts')))
  .filter((d) => auswahl.length === 0 || auswahl.some((a) => d.includes(a)));
if (tests.length === 0) {
  console.error(`No test matches ${auswahl.join(' ')}.`);
  process.exit(1);
}
await skripteBauen(tests, '.', 'dist/test');

const gebaut = (test) => `dist/test/${test.replace(/\.ts$/, '.mjs')}`;

/** Runs test files; answers those that failed, with the names of their tests. */
function durchlauf(tests, zugleich) {
  const liste = `${WURZEL}dist/test/gescheitert`;
  const { status } = spawnSync(
    process.execPath,
    [
      '--enable-source-maps',
      '--test',
      '--test-reporter=spec',
      '--test-reporter-destination=stdout',
      `--test-reporter=${new URL('gescheiterte.mjs', import.meta.url)}`,
      `--test-reporter-destination=${liste}`,
      // Only what hangs takes so long, however slow the machine is.
      '--test-timeout=1200000',
      `--test-concurrency=${zugleich}`,
      ...tests.map((test) => WURZEL + gebaut(test)),
    ],
    { cwd: WURZEL, stdio: 'inherit' },
  );
  if (status === 0) return [];
  const zeilen = existsSync(liste) ? readFileSync(liste, 'utf8').trim().split('\n') : [];
  const fehlschlaege = zeilen.map((zeile) => zeile.split('\t'));
  // A failed test is told by its source, a file that never ended by what was run.
  const gescheitert = tests.map((test) => ({
    test,
    namen: fehlschlaege
      .filter(([datei]) => datei.endsWith(test) || datei.endsWith(gebaut(test)))
      .map(([, name]) => name),
  }));
  const bekannt = gescheitert.filter(({ namen }) => namen.length > 0);
  return bekannt.length > 0 ? bekannt : gescheitert;
}

/** Tests that failed at first. One that passed later races with its page, or the page with itself. */
const wiederholt = [];

function wiederholteNennen() {
  if (wiederholt.length === 0) return;
  console.log('\nNeeded a second try:');
  for (const { test, namen } of wiederholt) {
    for (const name of namen.length > 0 ? namen : ['(the whole file)']) {
      console.log(`  ${test}: ${name}`);
    }
  }
}

/** What fails in the whole run, beside many other browsers, gets two more tries alone: a fault fails there too. */
function pruefen(tests, zugleich) {
  if (tests.length === 0) return;
  schritt(`${tests.length} test files`);
  let gescheitert = durchlauf(tests, zugleich);
  if (gescheitert.length > 0 && auswahl.length > 0) process.exit(1);
  wiederholt.push(...gescheitert);
  for (let versuch = 0; gescheitert.length > 0 && versuch < 2; versuch++) {
    schritt(`${gescheitert.length} of them once more, alone`);
    gescheitert = durchlauf(
      gescheitert.map(({ test }) => test),
      1,
    );
  }
  if (gescheitert.length === 0) return;
  wiederholteNennen();
  process.exit(1);
}

// A recorder runs in real time: beside many other browsers it loses pictures, or the whole clip.
const echtzeit = (d) => d.endsWith('.echtzeit.test.ts');
// A browser keeps two cores busy; more at once take as long and wait for one another.
pruefen(
  tests.filter((d) => !echtzeit(d)),
  Math.ceil(availableParallelism() / 2),
);
pruefen(tests.filter(echtzeit), 2);
wiederholteNennen();
