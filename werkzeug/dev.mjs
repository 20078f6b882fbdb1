// npm run dev: rebuilds and restarts the server whenever a source file changes.
import { spawn } from 'node:child_process';
import { mkdirSync, watch } from 'node:fs';
import { boxumgebung, DATENORDNER, paketeHolen, WURZEL } from './einrichten.mjs';

paketeHolen();
const { bauen } = await import('./bau.mjs');
mkdirSync(DATENORDNER, { recursive: true });

let box;
let laeuft = false;
let nochmal = false;

async function neu() {
  if (laeuft) {
    nochmal = true;
    return;
  }
  laeuft = true;
  try {
    await bauen({ minify: false });
    if (box && box.exitCode === null) {
      const ende = new Promise((fertig) => box.once('exit', fertig));
      box.kill();
      await ende;
    }
    box = spawn(process.execPath, ['--enable-source-maps', `${WURZEL}dist/server.js`], {
      stdio: 'inherit',
      env: boxumgebung(),
    });
  } catch (fehler) {
    console.error(String(fehler));
  }
  laeuft = false;
  if (nochmal) {
    nochmal = false;
    neu();
  }
}

let pause;
watch(`${WURZEL}src`, { recursive: true }, () => {
  clearTimeout(pause);
  pause = setTimeout(neu, 150);
});
await neu();
