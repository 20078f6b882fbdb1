// npm start: installs, builds and runs the booth on the data folder daten/.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync } from 'node:fs';
import { browserHolen } from './browser.mjs';
import { boxumgebung, DATENORDNER, WURZEL } from './einrichten.mjs';
import { frischBauen } from './frisch.mjs';

const programm = `${WURZEL}dist/server.js`;
await frischBauen(programm);

if (process.env.VL_GESICHT_RECHNER === 'chromium') browserHolen();

mkdirSync(DATENORDNER, { recursive: true });
/**
 * The "ipc" entry opens the channel on which the box reports its port; without it the message
 * handler below would never run.
 */
const box = spawn(process.execPath, ['--enable-source-maps', programm], {
  stdio: ['inherit', 'inherit', 'inherit', 'ipc'],
  env: boxumgebung(),
});
// A listener replaces Node's default of ending at once on these signals, so this process outlives
// the box and can pass on its exit code.
for (const signal of /** @type {const} */ (['SIGINT', 'SIGTERM']))
  process.on(signal, () => box.kill(signal));

box.on('message', async (/** @type {{ port: number }} */ { port }) => {
  const basis = `http://localhost:${port}/`;
  const { eingerichtet } = await (await fetch(`${basis}api/settings`)).json();
  // A new box begins with its set-up.
  const adresse = eingerichtet ? basis : `${basis}installer.html`;
  console.log(`\n  Open ${adresse} (data folder: ${DATENORDNER})\n`);
  const desktop =
    process.platform === 'win32' ||
    process.platform === 'darwin' ||
    process.env.DISPLAY ||
    process.env.WAYLAND_DISPLAY;
  if (!desktop || process.env.CI || !process.stdout.isTTY) return;
  // On linux the lookup gives undefined, so befehl becomes xdg-open and argumente stays empty.
  const [befehl, ...argumente] = {
    win32: ['rundll32', 'url.dll,FileProtocolHandler'],
    darwin: ['open'],
  }[process.platform] ?? ['xdg-open'];
  // A missing command arrives as an error event, which without a listener would end this process
  // and leave the box behind.
  spawn(befehl, [...argumente, adresse], { stdio: 'ignore', detached: true })
    .on('error', () => {})
    .unref();
});
/**
 * The code is null when a signal ended the box, which counts as 0 here.
 */
const [code] = await once(box, 'exit');
process.exit(code ?? 0);
