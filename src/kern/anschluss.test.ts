import assert from 'node:assert/strict';
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer, type Server } from 'node:net';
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

async function besetzen(port = 0): Promise<[Server, number]> {
  const fremd = createServer((socket) => socket.destroy()).listen(port, '0.0.0.0');
  await once(fremd, 'listening');
  after(() => fremd.close());
  return [fremd, (fremd.address() as { port: number }).port];
}

test('one data folder has one server, whatever the ports say', async () => {
  const ordner = tempordner();
  const [, port] = await besetzen();
  const erster = starten(ordner, port);
  const [{ port: ausweich }] = await once(erster, 'message');
  assert.notEqual(ausweich, port);

  const [, anderswo] = await besetzen();
  assert.deepEqual(await once(starten(ordner, anderswo), 'exit'), [0, null]);

  erster.kill('SIGKILL');
  const [{ port: danach }] = await once(starten(ordner, port), 'message');
  assert.ok(danach > port, 'a crash leaves the folder free');
});
