/*
 * Runs a real Node process that leaves a child behind and checks that `programm` still settles.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { programm } from './programm.ts';

test('a program is done when it ends, also when something that it started runs on', async () => {
  const skript = `const { spawn } = require('node:child_process');
    const licht = spawn(process.execPath, ['-e', 'setInterval(() => {}, 1000)'], { stdio: 'inherit' });
    require('node:fs').writeSync(1, String(licht.pid));
    process.exit(0);`;
  const { ausgabe, code } = await programm(process.execPath, ['-e', skript]);
  // The output is the child's pid; without this kill it would outlive the test.
  process.kill(Number(ausgabe));
  assert.equal(code, 0);
});
