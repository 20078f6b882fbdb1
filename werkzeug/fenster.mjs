// npm run fenster                          the booth in a window of its own
// npm run fenster -- --klick "Text"        clicks an entry of its menu; without a text, lists them
// npm run fenster -- --beenden             ends it
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync } from 'node:fs';
import { text } from 'node:stream/consumers';
import { browserHolen, fensterbrowser } from './browser.mjs';
import { boxumgebung, WURZEL } from './einrichten.mjs';
import { frischBauen } from './frisch.mjs';

/** A display that nobody sees. It stays while the booth restarts, and ends after it. */
async function bildschirmOhneBild() {
  const xvfb = spawn(
    'Xvfb',
    ['-displayfd', '3', '-screen', '0', '1920x1080x24', '-nolisten', 'tcp', '-terminate', '120'],
    { detached: true, stdio: ['ignore', 'ignore', 'ignore', 'pipe'] },
  );
  xvfb.on('error', () => {
    console.error('No display. Log in to a desktop, or install Xvfb.');
    process.exit(1);
  });
  const nummer = await text(/** @type {import('node:stream').Readable} */ (xvfb.stdio[3]));
  xvfb.unref();
  return `:${nummer.trim()}`;
}

const argumente = process.argv.slice(2);
const programm = `${WURZEL}dist/huelle/fenster.js`;
if (argumente.length === 0 || !existsSync(programm)) await frischBauen(programm);
browserHolen();
/** @type {NodeJS.ProcessEnv} */
const env = { ...boxumgebung(), VELMARIS_FENSTERBROWSER: fensterbrowser() };
const ohneBild = process.platform === 'linux' && !env.DISPLAY && !env.WAYLAND_DISPLAY;
if (ohneBild && argumente.length === 0) env.DISPLAY = await bildschirmOhneBild();

const box = spawn(process.execPath, [programm, ...argumente], { stdio: 'inherit', env });
for (const signal of /** @type {const} */ (['SIGINT', 'SIGTERM']))
  process.on(signal, () => box.kill(signal));
const [code] = await once(box, 'exit');
process.exit(code ?? 0);
