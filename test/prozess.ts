import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';

/** A box in a process of its own, for tests that pull its plug. */
export async function serverStarten(
  ordner: string,
): Promise<{ kind: ChildProcess; basis: string }> {
  const kind = spawn(process.execPath, ['dist/server.js'], {
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
    env: {
      ...process.env,
      VELMARIS_DATA_DIR: ordner,
      VELMARIS_ZENTRALE: 'aus',
      PORT: String(20_000 + Math.floor(Math.random() * 40_000)),
    },
  });
  const [{ port }] = await once(kind, 'message');
  return { kind, basis: `http://127.0.0.1:${port}` };
}
