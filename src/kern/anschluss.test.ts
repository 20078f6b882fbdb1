import assert from 'node:assert/strict';
import { type ChildProcess, execFileSync, spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:net';
import { after, test } from 'node:test';
import { tempordner } from '../../test/box.ts';

function starten(ordner: string, port: number): ChildProcess {
  const kind = spawn(process.execPath, ['dist/server.js'], {
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
    env: {
      ...process.env,
      VELMARIS_DATA_DIR: ordner,
      VELMARIS_ZENTRALE: 'aus',
      PORT: String(port),
    },
  });
  after(() => kind.kill('SIGKILL'));
  return kind;
}

/** The port on which it listens. */
async function bereit(kind: ChildProcess): Promise<number> {
  const [nachricht] = await Promise.race([once(kind, 'message'), once(kind, 'exit')]);
  assert.ok(nachricht?.port, 'it ended at once');
  return nachricht.port;
}

/** Another program on a port where no test's box has its own; whoever meets one of those gives way. */
async function besetzen(): Promise<number> {
  const port = 10_000 + Math.floor(Math.random() * 1000) * 20;
  const fremd = createServer((socket) => socket.destroy()).listen(port, '0.0.0.0');
  await once(fremd, 'listening');
  after(() => fremd.close());
  return port;
}

/** What a start by hand goes by: it builds the pages anew only while no guest is using them. */
function laeuftSchon(ordner: string): string {
  const frage =
    "import('./werkzeug/frisch.mjs').then(async (m) => process.exit(console.log(await m.laeuftSchon())))";
  const env = { ...process.env, VELMARIS_DATA_DIR: ordner };
  return execFileSync(process.execPath, ['-e', frage], { env, encoding: 'utf8' }).trim();
}

test('one data folder has one server, whatever the ports say', async () => {
  const ordner = tempordner();
  const port = await besetzen();
  const erster = starten(ordner, port);
  assert.equal(await bereit(erster), port + 1);
  assert.deepEqual(await once(starten(ordner, await besetzen()), 'exit'), [0, null]);
  assert.equal(laeuftSchon(ordner), 'true');
  assert.equal(await bereit(starten(tempordner(), port)), port + 2, 'another box is no reason');

  erster.kill('SIGKILL');
  await once(erster, 'exit');
  assert.equal(laeuftSchon(ordner), 'false');
  assert.equal(await bereit(starten(ordner, port)), port + 1, 'a crash leaves the folder free');
});
